#include "foundation/exceptions.h"

#include <iostream>

void ExTypes::PrintType(const char* module) const
{
    std::cerr << module << m_text << std::endl;
}
