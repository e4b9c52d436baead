#pragma once

#include <array>

#include "foundation/geometry.h"

// Where the parts of print units and register marks stand in a window of a given size. A radius or a side
// below 1 belongs to a part that has no room: it isn't drawn.

// A rectangle without its upper left corner.
struct CutPlate
{
    int left, top, right, bottom;
    int cut; // where the slanted edge ends: x on the upper edge, y on the left one

    bool HasRoom() const;
    std::array<Point, 5> Corners() const;
};

// What stands on the shapes of a print unit.
struct UnitSigns
{
    Rect icon, text; // one in place of the other
    Rect stateIcon;
};

// A disc in a ring.
struct CiDesign : UnitSigns
{
    explicit CiDesign(const Dim& window);

    Point centre;
    int outerRadius, innerRadius;
};

// Three plates on each other.
struct DwDesign : UnitSigns
{
    explicit DwDesign(const Dim& window);

    CutPlate frame, body, face;
};

// A ring or a frame of this width around its inner part.
struct RegMarkShape
{
    RegMarkShape(const Dim& window, int width);

    Point centre;
    int outerRadius, innerRadius;
    Rect outer, inner;
    Rect text;
};
