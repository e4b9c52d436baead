/*
 * Checks the arithmetic that places the parts of selectors, with plain numbers and no widgets.
 * Each test runs a table of sizes through one kind of layout, a grid, a column around a rectangle,
 * a row, step buttons or marks, and compares the places as text. Next to ordinary sizes the tables
 * hold areas that are too small, sizes of zero or below and, for the grid, the largest integers,
 * where nothing may divide by zero or overflow.
 */
#include "widgets/selectors/selector_layout.h"

#include <gtest/gtest.h>

#include <climits>

using namespace selector_layout;

namespace {

// Writes 2+ for two whole items and a part of a third.
std::string Text(const Room& room)
{
    return std::to_string(room.items) + (room.partial ? "+" : "");
}

} // namespace

TEST(SelectorLayout, PutsItemsInAGrid)
{
    // In the first case 300 - 2 * 90 leaves 120, shared as three gaps of 40, so the columns begin
    // at 40 and 170. With the flag set the gaps stay at 20 and a column that is cut off counts
    // too: the third runs from 240 to 330. Coordinates stop at 32767 and -32768.
    const struct
    {
        GridSizes sizes;
        Number columns;
        const char *room, *cells; // the cells -2 to 3
    } cases[] = {
        {{{300, 250}, {90, 90}}, 2, "2+", "40,-90 170,-90 40,20 170,20 40,130 170,130 "},
        {{{300, 250}, {90, 90}, 20, 20, true}, 3, "2+", "130,-90 240,-90 20,20 130,20 240,20 20,130 "},
        // What is free is shared, but a gap that comes out too large falls back.
        {{{300, 250}, {90, 70}}, 2, "2+", "40,-70 170,-70 40,20 170,20 40,110 170,110 "},
        {{{300, 250}, {90, 110}, 20, 10}, 2, "2", "40,-110 170,-110 40,15 170,15 40,140 170,140 "},
        {{{100, 90}, {200, 90}, 20, 0}, 1, "1", "-50,-180 -50,-90 -50,0 -50,90 -50,180 -50,270 "},
        {{{0, 0}, {0, 0}, 0, 0}, 1, "0", "0,0 0,0 0,0 0,0 0,0 0,0 "},
        {{{100, 100}, {-14, -20}}, 1, "0", "57,20 57,20 57,20 57,20 57,20 57,20 "},
        {{{INT_MAX, INT_MAX}, {INT_MAX, INT_MAX}, INT_MAX, INT_MAX, true},
         1,
         "0",
         "32767,-32768 32767,-32768 32767,32767 32767,32767 32767,32767 32767,32767 "},
    };
    for (const auto& [sizes, columns, room, cells] : cases) {
        SCOPED_TRACE(sizes.area.GetString() + ' ' + sizes.item.GetString());
        const Grid grid = CalcGrid(sizes);
        EXPECT_EQ(grid.columns, columns);
        EXPECT_EQ(Text(CalcRoom(sizes.area.h, sizes.item.h, grid.verticalGap)), room);
        std::string text;
        // Negative places lie in the rows above the first: with two columns, -1 is the right cell
        // of the row before, which needs division that rounds down.
        for (int place = -2; place < 4; ++place)
            text += grid.Cell(place, sizes.item).GetString() + ' ';
        EXPECT_EQ(text, cells);
    }
}

TEST(SelectorLayout, PutsItemsAboveAndBelowARectangle)
{
    // The rectangle sits in the middle: (250 - 40) / 2 = 105. The item above begins at 105 - 10 -
    // 90 = 5, the one below at 105 + 40 + 10 = 155. A part counts only when more than the gap is
    // left: at a height of 260 the rest is 10 and gives 1, at 262 it is 11 and gives 1+. An item
    // of -10 and a gap of 10 make a step of 0.
    const struct
    {
        InsertColumn column;
        const char *room, *places; // of the rectangle and of three items, the second one right below it
    } cases[] = {
        {{{300, 250}, {90, 40}, {90, 90}, 10}, "1", "105,105 105,5 105,155 105,255 "},
        {{{300, 260}, {90, 40}, {90, 90}, 10}, "1", "105,110 105,10 105,160 105,260 "},
        {{{300, 262}, {90, 40}, {90, 90}, 10}, "1+", "105,111 105,11 105,161 105,261 "},
        {{{300, 100}, {90, 400}, {90, 90}, 10}, "0", "105,-150 105,-250 105,260 105,360 "},
        {{{300, 250}, {90, 40}, {90, -10}, 10}, "0", "105,105 105,105 105,155 105,155 "},
    };
    for (const auto& [column, room, places] : cases) {
        SCOPED_TRACE(column.area.GetString());
        EXPECT_EQ(Text(column.RoomAbove()), room);
        std::string text = column.RectanglePlace().GetString() + ' ';
        for (int position = 0; position < 3; ++position)
            text += column.ItemPlace(position, 1).GetString() + ' ';
        EXPECT_EQ(text, places);
    }
}

TEST(SelectorLayout, ShowsAPartOfARow)
{
    // From the start, items step by 90 + 10. Centred ones have twice the gap: 4 * 90 + 3 * 20 =
    // 420, and half of the 36 left over gives 18. From the end the first item is the rightmost, at
    // 456 - 10 - 90 = 356. A page is at least 1 even where nothing fits, so that paging still
    // moves on.
    const struct
    {
        Row row;
        Number items;
        const char* places;
        Number last, page; // where the last window begins; the items in a page
    } cases[] = {
        {{600, 90, 10}, 5, "10 110 210 310 410 ", 0, 5},
        {{456, 90, 10}, 6, "10 110 210 310 ", 2, 4},
        {{456, 90, 10, RowAlign::Centre}, 6, "18 128 238 348 ", 2, 3},
        {{456, 90, 10, RowAlign::End}, 6, "356 256 156 56 ", 2, 4},
        {{410, 90, 10}, 6, "10 110 210 ", 3, 3}, // four items with their gaps fill it exactly
        {{150, 90, 10, RowAlign::Centre}, 6, "30 ", 5, 1},
        {{50, 90, 10}, 6, "", 5, 1},
        {{-100, 90, 10}, 6, "", 5, 1},
        {{100, 0, 0}, 3, "0 0 0 ", 0, 1},
    };
    for (const auto& [row, items, places, last, page] : cases) {
        SCOPED_TRACE(std::to_string(row.length) + ' ' + std::to_string(int(row.align)));
        const RowWindow window = CalcWindow(row, items);
        std::string text;
        for (Number i = 0; i < window.visible; ++i)
            text += std::to_string(window.Place(row, i)) + ' ';
        EXPECT_EQ(text, places);
        EXPECT_EQ(LastWindow(row, items), last);
        EXPECT_EQ(PageStep(row), page);
    }
}

TEST(SelectorLayout, PutsAnItemBetweenOrBesideItsStepButtons)
{
    constexpr bool column = true, row = false;
    // The specification comes first for 1, 5 and 6, last for 2, 7 and 8, and is missing for 0, 3
    // and 4. The item lies between the buttons for 0 to 2, after both for 3, 5 and 7, and before
    // both for 4, 6 and 8. A row is a column with x and y exchanged. Sizes that would be negative
    // become 0.
    const struct
    {
        Dim area;
        bool isVertical;
        int specification;
        const char* places; // item, both buttons, specification
    } cases[] = {
        {{100, 300}, column, 0, "5,105,90,90 24,6 24,243 "},
        {{100, 300}, column, 1, "5,148,90,90 24,92 24,243 5,5,90,81"},
        {{100, 300}, column, 2, "5,62,90,90 24,6 24,159 5,214,90,81"},
        {{100, 300}, column, 3, "5,203,90,90 24,6 24,124 "},
        {{100, 300}, column, 4, "5,6,90,90 24,124 24,243 "},
        {{100, 300}, column, 5, "5,203,90,90 24,92 24,149 5,5,90,81"},
        {{100, 300}, column, 6, "5,91,90,90 24,185 24,243 5,5,90,81"},
        {{100, 300}, column, 7, "5,117,90,90 24,6 24,67 5,214,90,81"},
        {{100, 300}, column, 8, "5,6,90,90 24,101 24,159 5,214,90,81"},
        {{300, 100}, row, 2, "62,5,90,90 6,24 159,24 214,5,81,90"},
        {{300, 100}, row, 6, "91,5,90,90 187,24 243,24 5,5,81,90"},
        {{100, 200}, column, 2, "5,62,90,90 24,6 24,159 5,214,90,0"},
        {{5, 5}, row, 1, "67,5,0,0 11,-23 -52,-23 5,5,0,0"},
    };
    for (const auto& [area, isVertical, specification, text] : cases) {
        SCOPED_TRACE(area.GetString() + ' ' + std::to_string(specification));
        const StepPlaces places = CalcStepPlaces(area, isVertical, specification);
        EXPECT_EQ(places.item.GetString() + ' ' + places.leftUp.GetString() + ' ' +
                      places.rightDown.GetString() + ' ' +
                      (places.specification ? places.specification->GetString() : ""),
                  text);
    }
}

TEST(SelectorLayout, PutsMarksAsInTheRegister)
{
    // Both axes share the smaller scale: 82 - 32 leaves 50 for an extent of 100, which is a half.
    // Downwards 100 - 20 - 32 leaves 48, the marks need 40 / 2 = 20, and half of the remaining 28
    // puts the first at 14. The mark at 33,17 thus comes to 16,22.
    const struct
    {
        MarkField field;
        const char* places; // of marks at 0,0, at 100,0, at 100,40 and at 33,17
    } cases[] = {
        {{{82, 100}, 32, 20, {0, 0}, {100, 40}}, "0,14 50,14 50,34 16,22 "},
        {{{82, 100}, 32, 0, {0, 0}, {100, 40}}, "0,24 50,24 50,44 16,32 "},
        {{{82, 100}, 32, 20, {0, 0}, {0, 0}}, "25,24 25,24 25,24 25,24 "}, // one mark has no extent
        {{{10, 10}, 32, 0, {0, 0}, {100, 40}}, "-11,-11 -10,-11 -10,-11 -11,-11 "},
    };
    for (const auto& [field, places] : cases) {
        SCOPED_TRACE(field.area.GetString());
        std::string text;
        for (const Point& mark : {Point(0, 0), Point(100, 0), Point(100, 40), Point(33, 17)})
            text += field.Place(mark).GetString() + ' ';
        EXPECT_EQ(text, places);
    }
}
