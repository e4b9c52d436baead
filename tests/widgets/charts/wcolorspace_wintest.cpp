/*
 * Checks a canvas of simple shapes by single pixels. Items arrive as comma-separated text with a
 * name, a type, a place counted from the middle of the canvas, a size, an angle and colours; later
 * commands find them by name. Do sends one such command and At reads a pixel back, on a canvas of
 * 200 by 100 whose middle is 100,50. The picture of the empty canvas is the yardstick for whether
 * removed items leave something behind.
 */
#include "widgets/charts/chart_test.h"

namespace {

// The fields between the outline's colour and the arrows' colours.
const std::string kPlain = ",1,0,0,0,0,0", kZoomed = ",1,0,0,1,1,0", kWithArrows = ",1,0,0,0,0,-1";
// These pieces begin with their comma, so they can be appended to an item's text one after the
// other.
const std::string kRed = ",255,0,0", kGreen = ",0,255,0", kBlue = ",0,0,255";

// Type 1 is placed by its centre and its size means radii, whereas a rectangle, type 2, is placed
// by its upper left corner.
std::string Ellipse(const std::string& name, const std::string& place, const std::string& rest)
{
    return name + ",1," + place + ",0" + kRed + kRed + rest;
}

class ColorSpaceTest : public ChartTest
{
protected:
    wxColour At(int x, int y) { return window.Pixel(canvas, {x, y}); }
    void Do(const std::string& name, const std::string& value) { Send(canvas, {{name, value}}); }

    WidgetBase* canvas = Make(ColorSpaceWidget::Dscr, "200,100");
    // Has to stay below canvas: members are initialised in the order of their declaration, and
    // this one draws it.
    const wxImage empty = Picture(canvas);
};

} // namespace

TEST_F(ColorSpaceTest, DrawsItemsAroundItsMiddle)
{
    Do(nAddItem, "rect,2,10,10,20,10,0" + kGreen + kGreen + kPlain);
    // 10,10 from the middle is 110,60, so the rectangle reaches to 130,70.
    EXPECT_EQ(At(115, 65), *wxGREEN);
    Do(nAddItem, "rect,2,-90,-40,20,10,0" + kRed + kRed + kPlain); // the name is taken
    EXPECT_EQ(At(15, 15), *wxWHITE);
    Do(nAddItem, Ellipse("dot", "-50,0,10,5", kZoomed));
    // The centre is at 50,50. This point is 8 pixels from it, inside a radius of 10 but outside a
    // mere diameter of 10.
    EXPECT_EQ(At(42, 50), *wxRED);
    Do(nAddItem, "cross,4,50,-20,9,9,0" + kBlue + kBlue + kPlain);
    EXPECT_EQ(At(150, 30), *wxBLUE);
    Do(nAddItem, "ring,1,0,0,8,8,0,-1,-1,-1,0,0,0,1"); // without filling
    EXPECT_EQ(At(100, 50), *wxWHITE);
    Do(nAddItem, "white,2,11,11,5,5"); // colours that the text doesn't reach
    EXPECT_EQ(At(113, 63), *wxWHITE);

    for (const char* zoom : {"S_2", "2"}) {
        Do("AN_ZOOM", zoom);
        EXPECT_EQ(At(75, 50), *wxRED);
        // Zoom 2 halves place and size: the centre moves from -50 to -25, thus to 75, and the
        // radius shrinks to 5. At 7 pixels from the centre an unscaled ellipse would still be red.
        EXPECT_EQ(At(82, 50), *wxWHITE);
        // Read at 67 and not at 65 as before, because the white rectangle now covers 61 to 66.
        EXPECT_EQ(At(115, 67), *wxGREEN); // follows no zoom
        for (const char* unknown : {"S_0", "S_9", "0", "-3", "", "S_"})
            Do("AN_ZOOM", unknown);
        // Unknown zooms leave the last valid one in force.
        EXPECT_EQ(At(75, 50), *wxRED);
        Do("AN_ZOOM", "S_1");
        EXPECT_EQ(At(42, 50), *wxRED);
    }
    Do(nDimension, "300,100");
    // The middle has moved from 100 to 150, and the items go with it.
    EXPECT_EQ(At(100, 50), *wxRED);
    EXPECT_EQ(log.Take(), "");
}

TEST_F(ColorSpaceTest, ChangesItemsInPlace)
{
    Do(nAddItem, "line,3,0,0,50,0,0" + kBlue + kBlue + kPlain);
    EXPECT_EQ(At(90, 50), *wxWHITE);
    Do("CN_ITEM_POS", "line,-10,0"); // now through both points, from border to border
    EXPECT_EQ(At(5, 50), *wxBLUE);
    EXPECT_EQ(At(195, 50), *wxBLUE);
    Do("CN_ITEM_FILLCOLOR", "line" + kGreen);
    EXPECT_EQ(At(5, 50), *wxGREEN);

    Do(nAddItem, Ellipse("measid", "0,0,5,5", kPlain));
    Do(nAddItem, "over,2,-100,-50,200,100,0" + kBlue + kBlue + kPlain);
    Do("CN_ITEM_DIM", "measid,20,4");
    // A new size alone doesn't raise measid above the rectangle that covers the whole canvas.
    EXPECT_EQ(At(100, 50), *wxBLUE);
    Do("CN_ITEM_POS", "measid,0,0"); // comes to the front
    EXPECT_EQ(At(115, 50), *wxRED);
    Do("CN_ITEM_ANGLE", "measid,1.570796");
    // 1.570796 is a quarter turn in radians. The radius of 20 now points up and down, and 15
    // pixels to the side exceed the other one of 4.
    EXPECT_EQ(At(115, 50), *wxBLUE);
    EXPECT_EQ(At(100, 65), *wxRED);
    Do("CN_ITEM_FILLCOLOR", "measid" + kGreen);
    EXPECT_EQ(At(100, 50), *wxGREEN);
    Do("CN_ITEM_STROKECOLOR", "over" + kGreen);
    Do("CN_ITEM_STROKEWIDTH", "over,9");
    // An outline of width 1 would not reach this far in. The line is green at this height too, but
    // it lies beneath the rectangle.
    EXPECT_EQ(At(2, 50), *wxGREEN);
    for (const char* name : {"line", "measid", "over"})
        Do(nRemoveItem, name);
    EXPECT_EQ(CountChanges(empty, Picture(canvas)), 0);
}

TEST_F(ColorSpaceTest, LeavesNothingOfAnItemThatIsGone)
{
    const std::string colours = kRed + kGreen + kBlue + ",0,0,0";
    Do(nAddItem, "line,3,0,0,50,0,0" + kBlue + kBlue + kWithArrows + colours);
    Do("CN_ITEM_POS", "line,-50,0");
    // One pixel below a line of width 1, so this colour can come from its arrow alone.
    EXPECT_EQ(At(10, 51), *wxRED);     // the line's end
    EXPECT_EQ(At(189, 51), *wxGREEN); // its start
    Do("CN_ITEM_ARROWCOLOR", "line" + kGreen + kRed);
    EXPECT_EQ(At(10, 51), *wxGREEN);

    Do(nAddItem, "big,1,0,0,150,20,0,-1,-1,-1,0,0,0" + kWithArrows + colours);
    const wxImage withBig = Picture(canvas);
    EXPECT_GT(CountChanges(empty, withBig), 100);
    Do(nAddItem, "other,1,0,0,3,3,0" + kRed + kRed + kPlain);
    Do(nRemoveItem, "other"); // has no arrows, so those of the others stay
    EXPECT_EQ(CountChanges(withBig, Picture(canvas)), 0);
    Do(nRemoveItem, "big");
    EXPECT_EQ(At(10, 51), *wxGREEN);
    Do(nRemoveItem, "line");
    EXPECT_EQ(CountChanges(empty, Picture(canvas)), 0);
}

TEST_F(ColorSpaceTest, StartsEmptyEachTimeItIsShown)
{
    Do(nAddItem, Ellipse("dot", "0,0,10,10", kPlain));
    // Hiding drops the items, and their names are free again afterwards.
    Do(nVisible, nNo);
    Do(nRemoveItem, "dot"); // lost
    Do(nVisible, nYes);
    EXPECT_EQ(At(100, 50), *wxWHITE);
    Do(nAddItem, Ellipse("dot", "0,0,10,10", kPlain));
    EXPECT_EQ(At(100, 50), *wxRED);
}

TEST_F(ColorSpaceTest, SurvivesBadInput)
{
    // These are the limits of a 32-bit int, so adding the middle or a size to them overflows
    // unless the sum is made in a wider type.
    const std::string huge = "2147483647,-2147483648,2147483647,2147483647";
    for (const char* type : {"1", "2", "3", "4", "9", "x"})
        Do(nAddItem, std::string("i") + type + ',' + type + ',' + huge + ",1e300" + kRed + kRed +
                         ",1,0,0,1,1,1,1,2,3,4,5,6,7,8,9,10,11,12,13,14,15");
    Do(nAddItem, "");
    for (const char* command : {"CN_ITEM_POS", "CN_ITEM_DIM", "CN_ITEM_FILLCOLOR", "CN_ITEM_STROKECOLOR",
                                "CN_ITEM_STROKEWIDTH", "CN_ITEM_ANGLE", "CN_ITEM_ARROWCOLOR", nRemoveItem})
        for (const char* text : {"", "nobody,1,2", "i1", "i3,99999999999,-99999999999,x,,,,,,,,,,,,,,,"})
            Do(command, text);
    Do(nDimension, "0,0");
    // The old size has to be back, or the comparison with the empty picture would have no equal
    // canvas.
    Do(nDimension, "200,100");
    for (const char* type : {"1", "2", "3", "4", "9", "x", ""})
        Do(nRemoveItem, *type ? std::string("i") + type : "");
    EXPECT_EQ(CountChanges(empty, Picture(canvas)), 0);
}

TEST_F(ColorSpaceTest, ReportsPresses)
{
    window.Press(canvas, {5, 5});
    EXPECT_EQ(window.told.Take(), "chart.CB_PRESSED;chart.CB_ACTIVATED;");
}
