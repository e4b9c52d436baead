#pragma once

#include "foundation/geometry.h"

#include <array>
#include <vector>

// Lines and ellipses on the a*b* canvas may reach beyond it. Arrows on its border show where they go on. All
// numbers are pixels from the upper left corner of the canvas.

// What lies so far from the middle of the canvas.
Point OnColorSpace(double x, double y, const Dim& canvas);

// Where a line meets the border of the canvas. A line that misses it has 0,0 twice.
struct BorderPoints
{
    Point start; // on the lower edge, or else on the right one
    Point end;   // on the upper edge, or else on the left one
};
BorderPoints CalculateLinePoints(double x1, double y1, double x2, double y2, const Dim& canvas);

// A triangle with its tip on the border.
struct DirectionArrow
{
    Point tip, second, third;
    int colour; // the number of its colour, from 0: upper right, upper left, lower left, lower right
};

// At the start and at the end of the line.
std::array<DirectionArrow, 2> DrawLineArrows(const BorderPoints& line, int strokeWidth);

// The arrows of one piece of an outline, one at each edge that it crosses.
std::vector<DirectionArrow> DrawEllArrows(double x1, double x2, double y1, double y2, const Dim& canvas,
                                          int strokeWidth);

// The angle is in radians and turns clockwise.
std::vector<DirectionArrow> CalculateEllArrows(const Point& centre, const Dim& radii, double angle,
                                               const Dim& canvas, int strokeWidth);
