#pragma once

#include <string>

class UnitDescriptor;

struct LimitTexts
{
    std::string min, max; // with the literal mark in front
};

// The limits of a number as a keyboard shows them, from the machine's information text "0,100". Blanks fill
// them up to the width on the right. Both are blank when the text doesn't give two numbers. The unit may be
// null.
LimitTexts GetLimitTexts(const std::string& info, int decimals, int width, const UnitDescriptor* unit);
