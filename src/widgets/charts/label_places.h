#pragma once

#include "foundation/geometry.h"

#include <span>

// A mark with its label, in pixels.
struct LabelledMark
{
    Rect box;
    Dim label;   // 0 and 0 without a text
    Point place; // of the label
};

using LabelPlacing = void(std::span<LabelledMark> marks, const Rect& area);

// Puts each label inside its mark, if that is large, or on the first of its sides where it stays within the
// area and covers nothing else. It goes by the places that the labels behind it have so far.
LabelPlacing PlaceLabels;

// The same as often as there are marks, for when all have moved.
LabelPlacing SettleLabels;
