#pragma once

#include <cstdint>
#include <optional>

#include "foundation/geometry.h"

// Where the selectors put their items and buttons. All sizes come from texts and may be anything: the
// reckoning is in 64 bits, and what comes out fits a window's coordinates.
namespace selector_layout {

using Number = std::int64_t;

// Cut off at the range of 16 bits.
Point LimitedPoint(Number x, Number y);

// How many items with a gap between them a length has room for.
struct Room
{
    Number items = 0;
    bool partial = false; // a part of one more shows
};
Room CalcRoom(Number length, Number item, Number gap);

// ---- Selector: a grid of equal cells

struct GridSizes
{
    Dim area, item;
    int spaceHorizontal = 20, spaceVertical = 20;
    bool isFixed = false; // these spaces are the gaps; otherwise the gaps share what is free
};

struct Grid
{
    Number columns = 1, horizontalGap = 20, verticalGap = 20;

    // The cell of an item, counted from the one in the first cell; below 0 it lies above the area.
    Point Cell(Number place, const Dim& item) const;
};
Grid CalcGrid(const GridSizes& sizes);

// ---- Insert selector: a column above and below a rectangle in the middle

struct InsertColumn
{
    Dim area, rectangle, item;
    int space = 1;

    Point RectanglePlace() const;
    // below: the item that stands right below the rectangle.
    Point ItemPlace(Number position, Number below) const;
    Room RoomAbove() const;
};

// ---- Push selector: a row between two step buttons. All lengths are along the row.

enum class RowAlign { Start, Centre, End }; // at the end, the row runs backwards

struct Row
{
    Number length, item, space;
    RowAlign align = RowAlign::Start;

    bool HasRoomFor(Number items) const;
};

// The part of a row that shows, between the buttons if there are any.
struct RowWindow
{
    Number visible = 0;
    Number gap = 0, offset = 0; // between two items; before the first one

    Number Place(const Row& row, Number item) const; // counted from the first visible one
};
RowWindow CalcWindow(const Row& row, Number items); // from the first visible one to the end
Number LastWindow(const Row& row, Number items);    // the first item of the window that ends with the last
Number PageStep(const Row& row);                    // how many items a whole page has, at least 1

// ---- Step selector: an item, two buttons and a text in a row or a column

struct StepPlaces
{
    Rect item;
    Point leftUp, rightDown;
    std::optional<Rect> specification;
};
// specification: 0 to 8, as "AN_SPECIFICATION" counts them.
StepPlaces CalcStepPlaces(const Dim& area, bool isVertical, int specification);

inline constexpr int kStepButton = 52; // width and height of the step buttons

// ---- Register field: marks as on the sheet

struct MarkField
{
    Dim area;
    int mark = 0;          // width and height of a mark
    int title = 0;         // height of the strip below
    Point lowest, highest; // coordinates in the register: all marks together fill the area

    Point Place(const Point& inRegister) const; // of the mark's corner
};

} // namespace selector_layout
