#include "platform/symbol_layout.h"

#include <algorithm>

namespace {

constexpr int kTextSize = 20;
constexpr int kStateIconSize = 20;

int ShorterSide(const Dim& window)
{
    return std::min(window.w, window.h);
}

Rect Square(int x, int y, int side)
{
    return {x, y, side, side};
}

} // namespace

bool CutPlate::HasRoom() const
{
    return left < right && top < bottom && std::max(left, top) <= cut && cut <= std::min(right, bottom);
}

std::array<Point, 5> CutPlate::Corners() const
{
    return {{{cut, top}, {right, top}, {right, bottom}, {left, bottom}, {left, cut}}};
}

CiDesign::CiDesign(const Dim& window)
    : centre(window.w / 2, window.h / 2), outerRadius(ShorterSide(window) / 2 - 2),
      innerRadius(4 * outerRadius / 5)
{
    const int iconShift = 2 * innerRadius / 3;
    icon = Square(centre.x - iconShift, centre.y - iconShift, 4 * innerRadius / 3);
    text = Square(centre.x - 10, centre.y - 13, kTextSize);
    stateIcon = Square(centre.x - 10, centre.y - 3 + outerRadius / 8, kStateIconSize);
}

DwDesign::DwDesign(const Dim& window)
{
    const int cut = 4 * ShorterSide(window) / 10;
    const int faceEnd = 3 * window.h / 4;
    frame = {0, 0, window.w - 1, window.h - 1, cut};
    body = {2, 2, window.w - 3, window.h - 3, cut};
    face = {5, 5, window.w - 6, faceEnd, cut + 1};

    const Point middle(window.w / 2, (faceEnd - 5) / 2);
    icon = Square(middle.x - 19, middle.y - 13, 37);
    text = Square(middle.x - 9, middle.y - 6, kTextSize);
    stateIcon = Square(middle.x - 2, faceEnd - 21, kStateIconSize);
}

RegMarkShape::RegMarkShape(const Dim& window, int width)
    : centre(window.w / 2, window.h / 2), outerRadius(ShorterSide(window) / 2 - 2),
      innerRadius(outerRadius - width), outer(2, 2, window.w - 4, window.h - 4),
      inner(width + 2, width + 2, outer.dim.w - 2 * width, outer.dim.h - 2 * width),
      text(Square(centre.x - 9, centre.y - 10, kTextSize))
{
}
