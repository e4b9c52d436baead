#pragma once

#include "foundation/geometry.h"

// The machine's values may be of any size, and charts turn them into places on the screen. So places and
// lengths are worked out in double, rounded there if need be, and become whole pixels here, as the last step.

// A pixel as far away as is needed, and no farther: NaN gives 0. What is added to or taken from another
// number goes through this first, or the other number would be lost in it.
double WithinReach(double pixels);

// Cuts the fraction off. Nothing lies farther than 500,000 pixels away.
int ToPixel(double pixels);

// Cuts the four numbers, then the rectangle where it reaches too far. The rest of it keeps its place.
Rect ToPixels(double x, double y, double w, double h);

// Where a line from the rectangle's position ends.
Point FarCorner(const Rect& rect);

// The direction in which a chart's values grow.
enum class Direction { Horizontal, Vertical };
Direction ReadDirection(const std::string& text); // horizontal, unless it is "S_VERTICAL"

// The same for what lies along a chart: from its start so far along, and so far across.
Rect PlaceAlong(Direction direction, double start, double length, double across, double thickness);
