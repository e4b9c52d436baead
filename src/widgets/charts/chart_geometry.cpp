#include "widgets/charts/chart_geometry.h"

#include "foundation/names.h"
#include "foundation/utils.h"

#include <algorithm>
#include <cmath>

namespace {

double Limited(double pixels, double limit)
{
    return std::isnan(pixels) ? 0 : std::clamp(pixels, -limit, limit);
}

// Painter and windows limit place and length one by one: a rectangle whose length was limited there would end
// too early.
void ToPixels(double start, double length, int& first, int& count)
{
    const double begin = std::trunc(WithinReach(start));
    first = ToPixel(begin);
    count = ToPixel(begin + std::trunc(WithinReach(length))) - first;
}

} // namespace

double WithinReach(double pixels)
{
    return Limited(pixels, 1e9); // leaves room for the fractions of both numbers
}

int ToPixel(double pixels)
{
    return ToInt(Limited(pixels, 500'000));
}

Rect ToPixels(double x, double y, double w, double h)
{
    Rect rect;
    ToPixels(x, w, rect.pos.x, rect.dim.w);
    ToPixels(y, h, rect.pos.y, rect.dim.h);
    return rect;
}

Point FarCorner(const Rect& rect)
{
    return {rect.pos.x + rect.dim.w, rect.pos.y + rect.dim.h};
}

Direction ReadDirection(const std::string& text)
{
    return text == nVertical ? Direction::Vertical : Direction::Horizontal;
}

Rect PlaceAlong(Direction direction, double start, double length, double across, double thickness)
{
    return direction == Direction::Horizontal ? ToPixels(start, across, length, thickness)
                                              : ToPixels(across, start, thickness, length);
}
