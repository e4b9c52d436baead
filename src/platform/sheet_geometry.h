#pragma once

#include "foundation/geometry.h"

// Where an item lies, seen from the sheet.
enum class SheetSide { On, Left, Right };

// The place of the printed sheet in its window. Sheet coordinates count from the centre of the sheet.
struct SheetGeometry
{
    static constexpr int kOutline = 1; // width in pixels

    RectD frame{0, 0, 1, 1}; // in pixels, with the outline
    double scale = 1;        // pixels for each sheet unit

    // The sheet as large as the window allows, and in its middle. The border stays free at either side. A
    // sheet that fits at its own size fills the window.
    static SheetGeometry Fit(const Dim& window, const Dim& sheet, int border);

    Rect GetFrame() const;
    // Items may lie beside the sheet, but not above or below it.
    Rect GetItemArea(int windowWidth) const;

    // From sheet coordinates to pixels, moved by so many times its own size.
    Rect ToPixels(const Rect& rect, double shift = 0) const;
    Point ToSheet(double x, double y) const; // from pixels

    // An item that reaches the middle of a border, with its centre or with the x of its place, lies beside
    // the sheet: its place moves to that line.
    SheetSide MoveToBorder(Rect& place, bool byCentre, int border) const;

    bool operator==(const SheetGeometry& other) const
    {
        return frame == other.frame && geometry::Equal(scale, other.scale);
    }
};
