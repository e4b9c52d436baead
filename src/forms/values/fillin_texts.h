#pragma once

#include <optional>
#include <string>

#include "pf/limit_texts.h"
#include "pf/unit_descriptor.h"

// How the value of a fill-in is written: for the operator with the mark that a widget or a keyboard needs, in
// the unit that the host has defined, and for the machine.
class FillinTexts
{
public:
    void SetMask(const std::string& mask); // decimals and width; an empty one leaves both as they are

    std::string GetShown(const std::string& value) const;
    LimitTexts GetLimits(const std::string& info) const;
    // As the machine gets it. None when there is no number that could be converted from the unit: a 0 would be
    // a value that nobody has entered.
    std::optional<std::string> GetEntered(const std::string& entry) const;

    std::string type = "double";        // "string" is a language key, any other a literal text
    std::optional<UnitDescriptor> unit; // a copy: the host may define it anew during an entry

private:
    bool IsNumber() const;

    int m_decimals = 2;
    int m_width = 8;
};
