/*
 * Drives the sheet display widget in a real window and judges it by single pixels of a picture, by
 * the values it gives back and by the callbacks it reports. The fixture makes a sheet of known
 * geometry: a place in sheet units becomes a pixel when it is halved and added to the centre
 * 171,126. The probes are reckoned that way until a test changes the size, the zoom or
 * nRectCenter. Items go in as comma-separated texts and are changed by commands. window.told
 * gathers the callbacks until Take empties it, so a step must take its own before the next one is
 * judged.
 */
#include "foundation/data_typ.h"
#include "foundation/iconpool.h"
#include "platform/real_widgets.h"
#include "support/config_dir.h"
#include "support/log_catcher.h"
#include "support/widget_window.h"
#include "widgets/class_table.h"
#include "zeq/image.h"

#include <gtest/gtest.h>

#include <utility>

namespace {

// The same grey that the fixture sets as nFillColor. It differs from the white sheet, so a probe
// can tell a pixel beside the sheet from one on it.
const wxColour kGround(200, 200, 200);
const wxColour kOrange(255, 128, 0);

// A sheet of 600 x 300 units, each half a pixel, in a window of 342 x 252 pixels. Its frame stands at 20,50
// and its centre at 171,126. The icons have 10 x 10 pixels in the colour of their name.
class SheetDisplayTest : public testing::Test
{
protected:
    SheetDisplayTest()
    {
        // The first element spells out std::pair to give the list its type; the braces behind it
        // could not be deduced on their own.
        for (const auto& [name, colour] :
             {std::pair("Green", 0x00ff00), {"Blue", 0x0000ff}, {"Orange", 0xff8000}}) {
            files.WriteBmp(name, 10, 10, colour);
            pTheIconpool->AddValue(name, files.Path(name));
        }
        DtIcon::m_pIconpool = pTheIconpool;
        pTheColorMng->AddValue("ColRed", "0xff0000");
        sheet = window.Make(SheetDisplayWidget, "sheet",
                            {{nDimension, "342,252"},
                             {nFillColor, "200,200,200"},
                             {nSheetDisplaySheetColor, "255,255,255"},
                             {nSheetDisplaySheetDimension, "600,300"}});
        // Drops what the making itself reported, so that the first Take in a test holds nothing
        // but what the test caused.
        window.told.Take();
    }
    // The pointer is static and would outlive the fixture. This body runs before the members are
    // destroyed, so the window goes while the pointer is already null.
    ~SheetDisplayTest() override { DtIcon::m_pIconpool = nullptr; }

    // The text is name, type, x, y, width, height, icon, opacity, fill colour, fill type, line
    // colour, line type, line width, text. Fields may be left empty or cut off at the end;
    // defaults then stand in, as the bare "IT_RECT" shows with 20 x 20 units at 10,10.
    void Add(const std::string& text) { sheet->DoCommand(nSheetDisplayAddItem, text); }
    wxImage Picture() { return window.frame->Picture(WidgetWindow::Native(sheet)); }

    // Declared before the window and therefore destroyed after it.
    ConfigDir files;
    WidgetWindow window{{&SheetDisplayWidget, RealSheetDisplay::create}};
    WidgetBase* sheet;
};

// Goes directly behind the height. The two leading commas leave the icon empty; then come full
// opacity, a solid red fill and a red line, so that a probe on the edge is red as well.
const std::string kRed = ",,255,ColRed,S_FILL_SOLID,ColRed";
// Full blocks fill their whole character cell, so a single probed pixel cannot fall into a gap
// inside a letter.
const std::string kBlocks = "\u2588\u2588\u2588";

} // namespace

TEST_F(SheetDisplayTest, FitsTheSheetAnewForNewSizesOnly)
{
    const std::string resized = "sheet.CB_RESIZED;";
    // The rows build on each other. With a border of 20 the width leaves 342 - 40 = 302 pixels,
    // frame included. A border of 70 changes nothing by itself; it counts when the sheet is next
    // fitted, and then 342 - 140 = 202 pixels remain. A lone "100" makes a square sheet, while a
    // lone "242" leaves the widget's size alone.
    const struct
    {
        const char *attribute, *value;
        std::string told;
        const char* size;
        wxPoint corner;
    } cases[] = {
        {nSheetDisplaySheetDimension, "600,300", "", "302,152", {20, 50}},
        {nDimension, "342,252", "", "302,152", {20, 50}},
        {nDimension, "242", "", "302,152", {20, 50}},
        {nBorderSize, "70", "", "302,152", {20, 50}},
        {nSheetDisplaySheetDimension, "600,300", resized, "202,102", {70, 75}},
        {nSheetDisplaySheetDimension, "100", resized, "202,202", {70, 25}},
        {nDimension, "182,202", resized, "42,42", {70, 80}},
    };
    for (const auto& [attribute, value, told, size, corner] : cases) {
        SCOPED_TRACE(std::string(attribute) + '=' + value);
        sheet->PropSet(attribute, value);
        EXPECT_EQ(window.told.Take(), told);
        EXPECT_EQ(window.Get(sheet, nSheetDisplaySheetPixelDimension), size);
        const wxImage picture = Picture();
        // The frame is one pixel wide: its left side is black, the pixel diagonally inside the
        // corner is sheet, and the one diagonally outside is ground.
        EXPECT_EQ(ColourAt(picture, corner + wxPoint(0, 5)), *wxBLACK);
        EXPECT_EQ(ColourAt(picture, corner + wxPoint(1, 1)), *wxWHITE);
        EXPECT_EQ(ColourAt(picture, corner - wxPoint(1, 1)), kGround);
    }
}

TEST_F(SheetDisplayTest, ShowsItsImageWithOneRepaint)
{
    datacont image;
    // 600 x 150 pixels shrink to 300 x 75 in a sheet of 300 x 150. Centred on 126, the image
    // covers about 89 to 163, so row 80 stays white; stretched to the whole sheet it would be
    // black there.
    image_redef(&image.picture, 3, 600, 150);
    sheet->PropSet(nSheetDisplaySheetImage, &image);
    const wxImage picture = Picture();
    EXPECT_EQ(ColourAt(picture, {25, 126}), *wxBLACK);
    EXPECT_EQ(ColourAt(picture, {171, 80}), *wxWHITE) << "it keeps its proportions";

    int paints = 0;
    // This handler is bound last and so called first. Skip passes the event on to the widget's own
    // handler, without which nothing would be drawn and the area would stay invalid.
    WidgetWindow::Native(sheet)->Bind(wxEVT_PAINT, [&](wxPaintEvent& event) {
        ++paints;
        event.Skip();
    });
    // Nothing changes between the two calls, yet switching updates on again must repaint once, and
    // must not count as a resize.
    sheet->UpdateEnable(false);
    sheet->UpdateEnable(true);
    window.Dispatch(100);
    EXPECT_EQ(paints, 1);
    EXPECT_EQ(window.told.Take(), "");
}

TEST_F(SheetDisplayTest, PlacesItemsInSheetUnits)
{
    // An item at -200,-80 with 80 x 40 units has its centre at 71,86 and covers 51 to 91 by 76 to
    // 96. Opacity 128 over white leaves 255 - 128 = 127 of green and blue. The tall item at
    // 200,-150 reaches from 31 to 71, but shows only from the sheet's frame at 50 downwards,
    // whereas an item to the left of the sheet is drawn on the ground.
    const struct
    {
        std::string item;
        wxPoint probe;
        wxColour colour;
    } cases[] = {
        {"IT_RECT", {171, 131}, *wxBLACK}, // 20 x 20 at 10,10
        {"IT_RECT,-200,-80,80,40" + kRed, {52, 95}, *wxRED},
        {"IT_RECT,-100,-80,80,40,,128,ColRed", {110, 90}, wxColour(255, 127, 127)},
        {"IT_RECT,0,-80,80,40,Green", {171, 86}, *wxGREEN},
        {"IT_RECT,100,-80,80,40,,,ColRed,S_FILL_TRANSPARENT,ColRed,S_LINE_SOLID,5", {202, 86}, *wxRED},
        {"IT_CROSSHAIR,-200,40,80,80,,,,,ColRed,S_LINE_SOLID,3", {53, 146}, *wxRED},
        // A literal text may hold ",". Behind it stands a colour.
        {"IT_RECT,100,40,200,40,,,ColRed,,,S_LINE_TRANSPARENT,1,\\" + kBlocks + ',' + kBlocks + ",ColRed",
         {244, 146},
         *wxBLACK},
        // Beside the sheet, and above it.
        {"IT_RECT,-326,0,20,20" + kRed, {5, 126}, *wxRED},
        {"IT_RECT,200,-150,40,80" + kRed, {271, 52}, *wxRED},
        {"IT_RECT,200,-150,40,80" + kRed, {271, 48}, kGround},
        {"IT_STAR,0,100,80,80" + kRed, {171, 176}, *wxWHITE},
    };
    int number = 0;
    for (const auto& row : cases)
        Add("item" + std::to_string(++number) + ',' + row.item);
    // Both texts would paint 171,176 red, the very pixel that the IT_STAR row expects to be white.
    // That one probe therefore covers the unknown type, the taken name and the name of the sheet's
    // own item.
    Add("item1,IT_RECT,0,100,80,80" + kRed); // the name is taken
    Add("SheetSheetRect,IT_RECT,0,100,80,80" + kRed);
    const wxImage picture = Picture();
    for (const auto& [item, probe, colour] : cases)
        EXPECT_EQ(ColourAt(picture, probe), colour) << item;
}

TEST_F(SheetDisplayTest, ChangesItems)
{
    // The item at -200,-80 covers 51 to 91 by 66 to 106, and the others lie likewise. Position and
    // size without values fall back to 10,10 and 20 x 20: the left edge is then at 176 - 20 = 156,
    // or at 71 - 5 = 66. The text is probed at 205, beyond the item's right edge at 191.
    const struct
    {
        const char* item; // a white rectangle of 40 x 40 pixels at this place
        const char *command, *values;
        wxPoint probe;
        wxColour colour;
    } cases[] = {
        {"-200,-80", nSheetDisplayItemFill, "ColRed,S_FILL_SOLID,255", {60, 76}, *wxRED},
        {"-200,-80", nSheetDisplayItemFill, "ColRed,S_FILL_SOLID", {60, 76}, *wxWHITE},
        {"-100,-80", nSheetDisplayItemLineColor, "ColRed", {101, 86}, *wxRED},
        {"0,-80", nSheetDisplayItemLineWidth, "9", {154, 86}, *wxBLACK},
        {"100,-80", nSheetDisplayItemLineType, "S_LINE_TRANSPARENT", {201, 86}, *wxWHITE},
        {"200,-80", nSheetDisplayItemImage, "Green", {271, 86}, *wxGREEN},
        {"-200,80", nSheetDisplayItemPos, "-100,80", {101, 166}, *wxBLACK},
        {"-200,80", nSheetDisplayItemPos, "", {156, 131}, *wxBLACK},
        {"-200,80", nSheetDisplayItemDim, "20,80", {66, 166}, *wxBLACK},
        {"-200,80", nSheetDisplayItemDim, "", {66, 166}, *wxBLACK},
        {"0,80", nSheetDisplayItemText, "\\\u2588\u2588\u2588,\u2588\u2588\u2588", {205, 166}, *wxBLACK},
        {"0,80", nSheetDisplayRemoveItem, "", {151, 166}, *wxWHITE},
    };
    LogCatcher log;
    for (const auto& [item, command, values, probe, colour] : cases) {
        SCOPED_TRACE(std::string(command) + ' ' + values);
        Add("item,IT_RECT," + std::string(item) + ",80,80");
        sheet->DoCommand(command, *values ? std::string("item,") + values : "item");
        EXPECT_EQ(ColourAt(Picture(), probe), colour);
        // Frees the name for the next row. After the last row the item is gone already, and
        // removing it again logs nothing.
        sheet->DoCommand(nSheetDisplayRemoveItem, "item");
    }
    // The one line comes from the fill without an opacity; it also proves that the other commands
    // logged nothing.
    EXPECT_EQ(log.Take(), "XopSheetDisplay::ModifyItemFParam failed -> needs 3 parameters - ignored\n");
}

TEST_F(SheetDisplayTest, PlacesItemsByTheirCentreOrTheirCorner)
{
    Add("rect,IT_RECT,0,0,80,80" + kRed);
    Add("cross,IT_CROSSHAIR,-200,0,80,80" + kRed + ",S_LINE_SOLID,3");
    EXPECT_EQ(window.Pixel(sheet, {152, 107}), *wxRED);
    EXPECT_EQ(window.Pixel(sheet, {71, 126}), *wxRED);
    // This applies to items already placed. The point 0,0 becomes the upper left corner, so the
    // rectangle moves from 151..191 to 171..211, and the middle of the cross from 71,126 to
    // 91,146.
    sheet->PropSet(nRectCenter, nNo);
    EXPECT_EQ(window.Pixel(sheet, {210, 160}), *wxRED);
    EXPECT_EQ(window.Pixel(sheet, {152, 107}), *wxWHITE);
    EXPECT_EQ(window.Pixel(sheet, {91, 146}), *wxRED);
}

TEST_F(SheetDisplayTest, MarksItemsBesideTheSheet)
{
    sheet->PropSet(nSheetDisplayIconOutsideLeft, "Blue");
    sheet->PropSet(nSheetDisplayDelRectOutside, nYes);
    Add("item,IT_RECT,-1000,0,40,40,Green,255,ColRed,S_FILL_SOLID,ColRed");
    // The rows build on each other. A marked item shows an icon 10 pixels from the window's edge
    // instead of its rectangle. The item at -320 has its centre at 171 - 160 = 11, which is 9
    // pixels from the frame: a border of 20 still lets it stand, one of 16 has it marked.
    const struct
    {
        const char *name, *value;
        wxPoint centre;
        wxColour icon, fill;
    } cases[] = {
        {nSheetDisplayItemPos, "item,-400,0", {10, 126}, *wxBLUE, kGround},
        {nSheetDisplayItemFill, "item,0x00ffff,S_FILL_SOLID,255", {10, 126}, *wxBLUE, kGround},
        {nSheetDisplayItemPos, "item,400,0", {332, 126}, *wxGREEN, kGround}, // no icon for this side
        {nSheetDisplayIconOutsideRight, "Orange", {332, 126}, kOrange, kGround},
        {nSheetDisplayItemPos, "item,200,0", {271, 126}, *wxGREEN, *wxCYAN},
        {nSheetDisplayItemPos, "item,-320,0", {11, 126}, *wxGREEN, *wxCYAN}, // not far enough
        {nBorderSize, "16", {11, 126}, *wxBLUE, kGround},
        {nSheetDisplayDelRectOutside, nNo, {11, 126}, *wxGREEN, *wxCYAN},
    };
    for (const auto& [name, value, centre, icon, fill] : cases) {
        SCOPED_TRACE(std::string(name) + ' ' + value);
        // Commands are accepted as properties too, which lets one table hold both.
        sheet->PropSet(name, value);
        const wxImage picture = Picture();
        EXPECT_EQ(ColourAt(picture, centre), icon);
        // Eight pixels below the centre lies outside the icon, which reaches 5, but inside the
        // rectangle, which reaches 10.
        EXPECT_EQ(ColourAt(picture, centre + wxPoint(0, 8)), fill);
    }
}

TEST_F(SheetDisplayTest, KeepsTheSheetBehindItsItems)
{
    Add("red,IT_RECT,0,0,80,80" + kRed);
    Add("green,IT_RECT,0,0,80,80,,255,0x00ff00");
    EXPECT_EQ(window.Pixel(sheet, {171, 126}), *wxGREEN);
    sheet->DoCommand(nSheetDisplayItemToBack, "green");
    EXPECT_EQ(window.Pixel(sheet, {171, 126}), *wxRED);
    // With red gone, green must appear and not white: moving to the back stops in front of the
    // sheet.
    sheet->DoCommand(nSheetDisplayRemoveItem, "red");
    EXPECT_EQ(window.Pixel(sheet, {171, 126}), *wxGREEN);
    Add("red,IT_RECT,0,0,80,80" + kRed);
    sheet->DoCommand(nSheetDisplayItemToFront, "green");
    EXPECT_EQ(window.Pixel(sheet, {171, 126}), *wxGREEN);
}

TEST_F(SheetDisplayTest, ReportsPressesInSheetUnits)
{
    window.Hold(sheet, {171, 126});
    EXPECT_EQ(window.told.Take(), "sheet.CB_SELECTED;");
    // 10 pixels left and 10 down are -20,20 in units of half a pixel. The place of the press is
    // kept apart from the present one and stays 0,0.
    window.Move(sheet, {161, 136});
    EXPECT_EQ(window.told.Take(), "sheet.CB_MOVED;");
    EXPECT_EQ(window.Get(sheet, nSheetDisplaySelectPosition), "0,0");
    EXPECT_EQ(window.Get(sheet, nSheetDisplayActPosition), "-20,20");
    window.Release();
    EXPECT_EQ(window.told.Take(), "sheet.CB_RELEASED;");

    // The right half of the sheet, twice as large.
    Add("item,IT_RECT,200,0,80,80" + kRed);
    sheet->DoCommand(nSheetDisplaySetZoomRect, "0,0,1"); // too short
    EXPECT_EQ(window.Pixel(sheet, {271, 126}), *wxRED);
    // 342 units now fill 342 pixels, so the item is 80 pixels wide and begins at about 160. Pixel
    // 155 lies just before it.
    sheet->DoCommand(nSheetDisplaySetZoomRect, "0,-126,342,252");
    EXPECT_EQ(window.Pixel(sheet, {201, 126}), *wxRED);
    EXPECT_EQ(window.Pixel(sheet, {155, 126}), *wxWHITE);
    window.Press(sheet, {201, 126});
    EXPECT_EQ(window.Get(sheet, nSheetDisplaySelectPosition), "200,0");
    // In another size it shows the same part.
    sheet->DoCommand(nSheetDisplaySetZoomRect, "100,-40,100,80");
    for (const auto& [dim, middle] : {std::pair("342,252", wxPoint(171, 126)), {"642,452", {321, 226}}}) {
        sheet->PropSet(nDimension, dim);
        window.Press(sheet, middle);
        EXPECT_EQ(window.Get(sheet, nSheetDisplaySelectPosition), "150,0") << dim;
    }

    window.told.Take();
    sheet->PropSet(nState, nLocked);
    window.Press(sheet, {171, 126});
    EXPECT_EQ(window.told.Take(), "");
}

TEST_F(SheetDisplayTest, BadTextsHarmNothing)
{
    // The limits of a 32-bit int, where adding, halving about a centre or scaling can overflow.
    const std::string huge = "-2147483648,2147483647,2147483647,2147483647";
    const std::string texts[] = {"", ",", ",,,,,,,,,,,,,,,", "?,?,?,?", "\\,", huge};
    const LogCatcher log;
    ListRdr<std::string> commands;
    // Asking the widget for its commands brings new ones into this test by themselves.
    sheet->QueryCommList(commands);
    for (const char* marks : {nYes, nNo}) {
        sheet->PropSet(nSheetDisplayDelRectOutside, marks);
        int number = 0;
        for (const std::string type : {",IT_RECT,", ",IT_CROSSHAIR,"})
            for (const std::string& command : commands)
                for (const std::string& text : texts) {
                    const std::string name = marks + std::to_string(++number);
                    Add(name + type + text);
                    // The second item exists with extreme numbers when the command reaches it by
                    // name; the next call passes the bad text alone, where the item's name should
                    // be.
                    Add(name + '!' + type + huge);
                    sheet->DoCommand(command, name + "!," + text);
                    sheet->DoCommand(command, text);
                }
        Picture();
    }
    for (const char* attribute : {nSheetDisplaySheetDimension, nDimension, nBorderSize,
                                  nSheetDisplaySheetColor, nSheetDisplayIconOutsideLeft, nRectCenter})
        for (const std::string& text : texts) {
            sheet->PropSet(attribute, text);
            // Lets the repaint happen before the next value replaces this one.
            window.Dispatch(20);
            window.Get(sheet, nSheetDisplayActPosition);
        }
}

TEST_F(SheetDisplayTest, MayCloseItselfAndOpenAgainInItsCallbacks)
{
    const auto open = [this] {
        sheet->Activate();
        sheet->Show(false);
    };
    for (const char* callback : {"CB_RESIZED", "CB_SELECTED", "CB_MOVED", "CB_RELEASED"})
        for (const bool reopens : {false, true}) {
            SCOPED_TRACE(callback);
            Add("item,IT_RECT,0,0,80,80" + kRed);
            // Even the sheet's own item can be removed and its name given to an ordinary one.
            // Opening again must bring the real sheet back.
            sheet->DoCommand(nSheetDisplayRemoveItem, "SheetSheetRect");
            Add("SheetSheetRect,IT_RECT,200,0,80,80" + kRed);
            int calls = 0;
            window.react = {{std::string("sheet.") + callback, [&] {
                                 ++calls;
                                 sheet->Unactivate();
                                 if (reopens)
                                     open();
                             }}};
            // The value differs from the one of the round before, so that CB_RESIZED is reported
            // each time.
            sheet->PropSet(nSheetDisplaySheetDimension, reopens ? "600,300" : "300,300");
            // Goes on with the mouse only as far as the awaited callback needs. The release comes
            // in any case once the button was pressed, even if the window has closed meanwhile.
            if (!calls) {
                window.Hold(sheet, {171, 126});
                if (!calls)
                    window.Move(sheet, {181, 126});
                window.Release();
            }
            // The reaction refers to the local counter, and the events dispatched next must not
            // close the sheet once more.
            window.react.clear();
            window.Dispatch();
            EXPECT_EQ(calls, 1);
            EXPECT_EQ(WidgetWindow::Native(sheet) != nullptr, reopens);

            // The items have gone with their window, and the sheet is there again.
            if (!reopens)
                open();
            EXPECT_EQ(window.Pixel(sheet, {171, 126}), *wxWHITE);
            Add("item,IT_RECT,0,0,80,80" + kRed);
            EXPECT_EQ(window.Pixel(sheet, {171, 126}), *wxRED);
            sheet->DoCommand(nSheetDisplayRemoveItem, "item");
        }
}
