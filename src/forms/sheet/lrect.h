#pragma once

#include <algorithm>

#include "foundation/geometry.h"
#include "zeq/geometry.h"

// A rectangle of whole numbers, held by two corners.
struct Lrect : lrect
{
    Lrect() : lrect{} {}
    Lrect(const lrect& rect) : lrect(rect) {}
    Lrect(int left, int top, int right, int bottom) : lrect{left, top, right, bottom} {}

    bool IsEmpty() const { return right == left || bottom == top; }
    int GetWidth() const { return right - left; }
    int GetHeight() const { return bottom - top; }
    Point center() const { return {(left + right) / 2, (top + bottom) / 2}; }

    void Include(const Point& point)
    {
        *this = {std::min(left, point.x), std::min(top, point.y), std::max(right, point.x),
                 std::max(bottom, point.y)};
    }
};
