#pragma once

#include "foundation/geometry.h"
#include "widgets/item_canvas.h"

#include <array>
#include <optional>
#include <string>

// The commands of both displays
inline constexpr char nRectDimension[] = "CN_RECT_DIM";
inline constexpr char nRectPosition[] = "CN_RECT_POS";
inline constexpr char nRectColor[] = "CN_RECT_COLOR";
inline constexpr char nRemoveRect[] = "CN_REMOVE_RECT";

// What the displays of a printed sheet share. Places on the sheet count in its own units from its centre, and
// may be of any size.

// Where the sides of a sheet are drawn on the painter of a position display. The back is empty unless it is
// shown.
struct SheetAreas
{
    Rect front, back;
};
SheetAreas PlaceSheets(const Dim& display, const Dim& sheet, bool withBack);

// The parts of a position display.
struct PosDisplayPlaces
{
    Rect painter, text, iconLeft, iconRight;
};
PosDisplayPlaces PlacePosDisplay(const Dim& dim, bool withIcon);

// The parts of an error display. The picture of a column stands within its frame.
struct ErrorDisplayPlaces
{
    std::array<Rect, 5> lines; // top, bottom, left, right, above the strip
    Rect icon;
    std::array<Rect, 3> texts, columns;
    Rect picture;
    Rect strip;
};
ErrorDisplayPlaces PlaceErrorDisplay(const Dim& dim, bool withIcon);

// A mark on the sheet: the place of its middle, and its size.
struct SheetMark
{
    Point pos;
    Dim dim;
};

// What is seen of a mark on a side's area. The sheet goes round a cylinder: what reaches over its top or
// bottom edge is seen at the other one.
using MarkPlaces = std::array<std::optional<Rect>, 2>;
MarkPlaces PlaceMark(const SheetMark& mark, const Dim& sheet, const Rect& area);

// The band of a fault on the strip below the pictures, which shows only where across the sheet it lies.
std::optional<Rect> PlaceBand(const SheetMark& fault, const Dim& sheet, const Rect& strip);

// A size of the sheet as it was written. No side is below 2; a text without two numbers leaves it as it is.
// True for another size than before.
bool ReadSheetDim(const std::string& text, Dim& sheet);

// A part whose own colour is "ColTransparent" takes that of its display.
const std::string& ColourOfPart(const std::string& own, const std::string& display);

// A rectangle that stands on a painter only while there is something to see of it.
class MarkItem
{
public:
    struct Look
    {
        std::string fill, line, lineType;
    };

    explicit MarkItem(std::string name) : m_name(std::move(name)) {}

    void Show(ItemCanvas& canvas, const std::optional<Rect>& place, const Look& look);
    void SetFill(ItemCanvas& canvas, const std::string& color);
    void SetLine(ItemCanvas& canvas, const char* modifier, const std::string& value);
    void ToFront(ItemCanvas& canvas);
    void Forget() { m_isShown = false; } // the painter has lost its items

private:
    std::string m_name;
    bool m_isShown = false;
};
