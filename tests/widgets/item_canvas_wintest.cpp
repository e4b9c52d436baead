/*
 * Draws items through an ItemCanvas on a real painter widget and checks single pixels. Items are
 * addressed by the name given to Add, and each step changes what the steps before it have drawn.
 * An empty log at the end shows that the painter accepted all the messages.
 */
#include "widgets/item_canvas.h"

#include "support/log_catcher.h"
#include "support/widget_window.h"
#include "widgets/class_table.h"
#include "widgets/item_names.h"

#include <gtest/gtest.h>

namespace {

struct ItemCanvasTest : testing::Test
{
    wxColour At(int x, int y) { return window.Pixel(painter, {x, y}); }

    // These three members depend on one another in this order: the window makes the painter, and
    // the canvas draws on it.
    WidgetWindow window{{&ItemPainterWidget, RealItemPainter::create}};
    WidgetBase* painter = window.Make(ItemPainterWidget, "painter", {{nFillColor, "255,255,255"}});
    ItemCanvas canvas{painter};
    LogCatcher log; // the painter tells it when a text has too many fields
};

} // namespace

TEST_F(ItemCanvasTest, DrawsWhateverAValueHolds)
{
    const std::string red = "255,0,0";
    // The commas inside a value and inside the text must not be taken for separators between
    // fields.
    canvas.Add("box", nItemPainterTypeTrect,
               {Rect(10, 10, 80, 40), red, nFillSolid, red, nLineSolid, 1, "", "a,b", red}, "\u2588,\u2588");
    EXPECT_EQ(At(12, 12), *wxRED);
    EXPECT_EQ(At(85, 45), *wxRED);
    canvas.Modify("box", nItemPainterModFillCol, {"0,255,0", ""});
    EXPECT_EQ(At(12, 12), *wxGREEN);
    EXPECT_EQ(At(40, 30), *wxRED); // a letter
    // Without its text the box shows the fill where the red letter was.
    canvas.SetText("box", "");
    EXPECT_EQ(At(40, 30), *wxGREEN);
    canvas.ModifyAsTold("box", nItemPainterModFillCol, "0,0,255,255");
    canvas.Modify("box", nItemPainterModPos, {Point(100, 10)});
    canvas.Modify("box", nItemPainterModDim, {Dim(20, 20)});
    EXPECT_EQ(At(12, 12), *wxWHITE);
    EXPECT_EQ(At(110, 20), *wxBLUE);
    EXPECT_EQ(log.Take(), "");
}

TEST_F(ItemCanvasTest, OrdersAndRemovesItems)
{
    // Both items cover the same square, so the pixel at 5,5 shows the front one: at first green,
    // which is added last.
    for (const char* colour : {"255,0,0", "0,255,0"})
        canvas.Add(colour[0] == '2' ? "red" : "green", nItemPainterTypeRect,
                   {Rect(0, 0, 20, 20), "", colour, nFillSolid, colour, nLineSolid, 1});
    EXPECT_EQ(At(5, 5), *wxGREEN);
    canvas.ToFront("red");
    EXPECT_EQ(At(5, 5), *wxRED);
    canvas.ToBack("red");
    EXPECT_EQ(At(5, 5), *wxGREEN);
    canvas.Remove("green");
    EXPECT_EQ(At(5, 5), *wxRED);
    canvas.Clear();
    EXPECT_EQ(At(5, 5), *wxWHITE);
    canvas.Set(nDimension, "30,40");
    EXPECT_EQ(canvas.Get(nDimension), "30,40");
    EXPECT_EQ(log.Take(), "");
}
