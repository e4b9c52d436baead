#include "foundation/exceptions.h"

#include <iostream>

void ExTypes::PrintType(const char* module, const std::string& place) const
{
    std::cerr << module << m_text << place << std::endl;
}
