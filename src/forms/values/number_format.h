#pragma once

#include <algorithm>
#include <string>

#include "foundation/data_typ.h"

// How a number stands in a field of fixed width.
struct NumberFormat
{
    // The keys "field_mask" and "invalid_char". Only the mask's length and its first point count, and an
    // empty one leaves no width.
    void SetMask(const std::string& mask)
    {
        width = mask.size();
        decimals = mask.empty() ? 0 : MaskDecimals(mask);
    }
    void SetFill(const std::string& value) { fill = value.empty() ? ' ' : value.front(); }

    std::string Format(double number) const { return Align(FixedText(number, decimals)); }
    std::string Align(const std::string& text) const // on the right; a longer text is not cut
    {
        return std::string(width - std::min(width, text.size()), ' ') + text;
    }
    std::string GetEmpty() const { return std::string(width, fill); } // for a value that isn't there

    std::size_t width = 6;
    int decimals = 2;
    char fill = '-';
};
