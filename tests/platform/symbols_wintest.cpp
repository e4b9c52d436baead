#include "support/config_dir.h"
#include "support/log_catcher.h"
#include "support/widget_window.h"
#include "widget/widget_socket.h"
#include "widgets/class_table.h"
#include "widgets/wciprintunit.h"

#include <gtest/gtest.h>

// Print units and register marks, as the operator sees and presses them.

namespace {

class SymbolTest : public testing::Test
{
protected:
    SymbolTest()
    {
        for (const auto& [name, colour] : {std::pair("Green", 0x00ff00), {"Yellow", 0xffff00}}) {
            files.WriteBmp(name, 60, 60, colour);
            pTheIconpool->AddValue(name, files.Path(name));
        }
    }

    // 100 x 100 pixels in red and blue on a white panel.
    WidgetBase* Make(const WidgetDscr& dscr)
    {
        WidgetBase* panel =
            window.Make(ContainerWidget, "panel", {{nDimension, "200,200"}, {nFillColor, "255,255,255"}});
        return window.Make(
            dscr, "symbol",
            {{nDimension, "100,100"},
             {dscr.className == nCRegMark ? nRegMarkExternColor : nCIPrintUnitColor, "255,0,0"},
             {dscr.className == nCRegMark ? nRegMarkInternColor : nFillColor, "0,0,255"}},
            panel);
    }
    wxImage Picture(const WidgetBase* widget) { return window.frame->Picture(window.Native(widget)); }

    // The colours on the way from the middle of the left edge to the middle: "W" white, "R" red and so on,
    // each with the x where it begins. What is neither is an edge between two.
    static std::string Way(const wxImage& picture)
    {
        std::string way;
        for (int x = 0; x < picture.GetWidth() / 2; ++x) {
            const wxColour colour = ColourAt(picture, {x, picture.GetHeight() / 2});
            const char* name = colour == *wxWHITE  ? "W"
                               : colour == *wxRED  ? "R"
                               : colour == *wxBLUE ? "B"
                                                   : "";
            if (*name && (way.empty() || way.find_last_of(name) != way.find_last_of("WRB")))
                way += name + std::to_string(x) + ' ';
        }
        return way;
    }

    ConfigDir files;
    WidgetWindow window{{&RegMarkWidget, RealRegMark::create},
                        {&CiPrintUnitWidget::Dscr, RealCiPrint::create}};
};

} // namespace

TEST_F(SymbolTest, RegisterMarksAreRingsOrFrames)
{
    const struct
    {
        const char *type, *width, *dim, *way;
    } cases[] = {
        {nRegMarkCircle, "10", "100,100", "W0 R2 B13 "},
        {nRegMarkRect, "10", "100,100", "W0 R2 B13 "},
        {"S_STAR", "10", "100,100", "W0 R2 B13 "},
        {nRegMarkRect, "-5", "100,100", "W0 R2 B3 "},
        {nRegMarkRect, "60", "100,100", "W0 R2 "},
        {nRegMarkCircle, "2147483647", "100,100", "W0 R2 "},
        {nRegMarkCircle, "10", "4,4", "W0 "},
        {nRegMarkRect, "10", "4,4", "W0 "},
    };
    WidgetBase* mark = Make(RegMarkWidget);
    for (const auto& [type, width, dim, way] : cases) {
        SCOPED_TRACE(std::string(type) + ' ' + width + ' ' + dim);
        mark->PropSet(nRegMarkTyp, type);
        mark->PropSet(nMarkWidth, width);
        mark->PropSet(nDimension, dim);
        EXPECT_EQ(Way(Picture(mark)), way);
    }
}

TEST_F(SymbolTest, TheCaptionStandsOverTheMiddle)
{
    for (const WidgetDscr* dscr : {&RegMarkWidget, &CiPrintUnitWidget::Dscr}) {
        WidgetBase* symbol = Make(*dscr);
        for (const auto& [attribute, value] : {std::pair(nRegMarkExternColor, "255,255,255"),
                                               {nRegMarkInternColor, "255,255,255"},
                                               {nCIPrintUnitColor, "255,255,255"},
                                               {nFillColor, "COL_TRANSPARENT"}})
            if (symbol->PropExists(attribute))
                symbol->PropSet(attribute, value);
        int height = 0;
        for (const char* font : {"helv8", "helv14", "helv24"})
            for (const char* text : {"\\H", "\\HH", "\\HHH"}) {
                SCOPED_TRACE(std::string(dscr->className) + ' ' + font + ' ' + text);
                symbol->PropSet(nFont, font);
                symbol->PropSet(nAutoText, text);
                const wxRect ink = InkOf(Picture(symbol), *wxWHITE);
                EXPECT_NEAR(ink.x + ink.width / 2., 50, 2.5);
                EXPECT_GE(ink.height, height);
                height = ink.height;
            }
        EXPECT_GT(height, 15);
    }
}

TEST_F(SymbolTest, PrintUnitsHaveTwoDesigns)
{
    WidgetBase* unit = Make(CiPrintUnitWidget::Dscr);
    EXPECT_EQ(Way(Picture(unit)), "W0 R3 B13 ");
    unit->PropSet(nCIPrintUnitDisplayMode, "S_ANY");
    wxImage picture = Picture(unit);
    EXPECT_EQ(ColourAt(picture, {10, 10}), *wxWHITE) << "the corner is cut off";
    EXPECT_EQ(ColourAt(picture, {99, 1}), wxColour(150, 150, 150));
    EXPECT_EQ(ColourAt(picture, {50, 10}), *wxBLUE);
    EXPECT_EQ(ColourAt(picture, {50, 85}), *wxRED);

    // Nothing is left of a unit without room.
    for (const char* design : {nPrintUnitDW, nPrintUnitCI}) {
        unit->PropSet(nCIPrintUnitDisplayMode, design);
        unit->PropSet(nDimension, "3,1");
        picture = Picture(unit);
        EXPECT_EQ(ColourAt(picture, {1, 0}), *wxWHITE) << design;
    }
}

TEST_F(SymbolTest, PrintUnitsShowTextOrIconAndTheirState)
{
    WidgetBase* unit = Make(CiPrintUnitWidget::Dscr);
    unit->PropSet(nIcon, "Green");
    unit->PropSet(nCIPrintUnitIconState, "Yellow");
    const wxColour green(0, 255, 0), yellow(255, 255, 0);
    const struct
    {
        const char *attribute, *value;
        bool showsIcon, showsState;
    } cases[] = {
        {nLabelMode, "S_TEXT_ONLY", false, false}, {nLabelMode, "S_IMAGE_ONLY", true, false},
        {nLabelMode, "S_TEXT_TOP", true, false},   {nCIPrintUnitCIState, "S_ACTIVE", true, true},
        {nLabelMode, "S_TEXT_ONLY", false, true},  {nCIPrintUnitCIState, "S_ANY", false, false},
    };
    for (const auto& [attribute, value, showsIcon, showsState] : cases) {
        SCOPED_TRACE(value);
        unit->PropSet(attribute, value);
        for (const auto& [design, state] :
             {std::pair(nPrintUnitCI, wxPoint(50, 64)), {nPrintUnitDW, {60, 66}}}) {
            unit->PropSet(nCIPrintUnitDisplayMode, design);
            const wxImage picture = Picture(unit);
            EXPECT_EQ(ColourAt(picture, {45, 35}) == green, showsIcon) << design;
            EXPECT_EQ(ColourAt(picture, state) == yellow, showsState) << design;
        }
    }
}

// A list of print units knows neither the attributes' names nor whether the page is open.
TEST_F(SymbolTest, PrintUnitsTakeColourAndStateFromAList)
{
    WidgetBase* unit = Make(CiPrintUnitWidget::Dscr);
    unit->SetSocket(std::make_unique<WidgetPfSocket>(unit));
    LogCatcher log;
    const auto look = [&] {
        return window.Get(unit, nCIPrintUnitColor) + ' ' + window.Get(unit, nCIPrintUnitCIState);
    };
    for (const bool isShown : {true, false}) {
        if (!isShown)
            unit->Unactivate();
        const struct
        {
            const char *name, *value, *look;
        } cases[] = {
            {"AN_COLOR_CI", "0,255,0", "0,255,0 S_INACTIVE"},
            {"AN_STATE_LABEL_ACTIVE", "S_YES", "0,255,0 S_ACTIVE"},
            {"AN_STATE_LABEL_ACTIVE", "S_NO", "0,255,0 S_INACTIVE"},
            {"AN_STATE_LABEL", "S_ACTIVE", "0,255,0 S_ACTIVE"},
            {"CN_REMOVE_ITEM", "unit 1", "ColButton S_INACTIVE"},
        };
        for (const auto& [name, value, expected] : cases) {
            EXPECT_TRUE(unit->GetSocket()->SetValue(name, std::string(value)));
            EXPECT_EQ(look(), expected) << name;
            if (isShown && name == std::string("AN_COLOR_CI")) {
                EXPECT_EQ(ColourAt(Picture(unit), {6, 50}), wxColour(0, 255, 0));
            }
        }
    }
    EXPECT_EQ(log.Take(), "");
}

TEST_F(SymbolTest, TellPressesThatStayOnThem)
{
    const struct
    {
        const WidgetDscr& dscr;
        const char *tapped, *draggedOff, *cameBack;
    } cases[] = {
        {RegMarkWidget, "symbol.CB_PRESSED;symbol.CB_RELEASED;", "symbol.CB_PRESSED;",
         "symbol.CB_PRESSED;symbol.CB_RELEASED;"},
        {CiPrintUnitWidget::Dscr, "symbol.CB_PRESSED;symbol.CB_RELEASED;symbol.CB_ACTIVATED;",
         "symbol.CB_PRESSED;", "symbol.CB_PRESSED;symbol.CB_RELEASED;"},
    };
    for (const auto& [dscr, tapped, draggedOff, cameBack] : cases) {
        WidgetBase* symbol = Make(dscr);
        symbol->PropSet(nState, nDisabled); // changes nothing
        window.Press(symbol, {20, 20});
        EXPECT_EQ(window.told.Take(), tapped);
        window.Hold(symbol, {60, 60});
        window.Move(symbol, {150, 60});
        window.Release();
        EXPECT_EQ(window.told.Take(), draggedOff);
        window.Hold(symbol, {20, 20});
        window.Move(symbol, {150, 60});
        window.Move(symbol, {20, 20});
        window.Release();
        EXPECT_EQ(window.told.Take(), cameBack);
    }
}
