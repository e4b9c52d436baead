#include "support/config_dir.h"
#include "support/widget_window.h"
#include "widgets/class_table.h"

#include <gtest/gtest.h>

namespace {

// A white tab. "Red" is an icon of 60 x 60 pixels.
class TabTest : public testing::Test
{
protected:
    TabTest()
    {
        for (const auto& [name, colour] : {std::pair("Red", 0xff0000), {"SystemEmpty", 0xffffff}}) {
            files.WriteBmp(name, 60, 60, colour);
            pTheIconpool->AddValue(name, files.Path(name));
        }
        tab = window.Make(TabWidget, "tab", {{nDimension, "101,60"}, {nFillColor, "255,255,255"}});
    }

    wxImage Picture() { return window.frame->Picture(window.Native(tab)); }

    ConfigDir files;
    WidgetWindow window{{&TabWidget, RealTab::create}};
    WidgetBase* tab;
};

} // namespace

TEST_F(TabTest, LeavesOutOneLineOfItsFrame)
{
    const struct
    {
        const char *dim, *line, *shown;
    } cases[] = {
        {"101,60", "0", "top right left bottom "}, {"101,60", "1", "right left bottom "},
        {"101,60", "2", "top left bottom "},       {"101,60", "3", "top right bottom "},
        {"101,60", "4", "top right left "},        {"101,60", "5", "top right left bottom "},
        {"80,90", "2", "top left bottom "},        {"all", "none", "top right left bottom "},
    };
    for (const auto& [dim, line, shown] : cases) {
        SCOPED_TRACE(std::string(dim) + " without " + line);
        tab->PropSet(nDimension, dim);
        tab->PropSet(nTabSelect, line);
        const wxImage picture = Picture();
        const int right = picture.GetWidth() - 1, bottom = picture.GetHeight() - 1;
        std::string lines;
        for (const auto& [side, point] : {std::pair("top ", wxPoint(2, 0)),
                                          {"right ", {right, 2}},
                                          {"left ", {0, 2}},
                                          {"bottom ", {2, bottom}}})
            if (ColourAt(picture, point) == *wxBLACK)
                lines += side;
        EXPECT_EQ(lines, shown);
    }
}

TEST_F(TabTest, PutsItsIconsInTheMiddleAndInTheCorner)
{
    const struct
    {
        const char *attribute, *dim;
        wxRect place; // without what the frame covers
    } cases[] = {
        {nTabMainIcon, "101,60", {24, 4, 52, 52}},
        {nTabMainIcon, "130,70", {39, 9, 52, 52}},
        {nTabStatusIcon, "130,70", {1, 1, 19, 19}},
    };
    for (const auto& [attribute, dim, place] : cases) {
        SCOPED_TRACE(std::string(attribute) + ' ' + dim);
        tab->PropSet(nDimension, dim);
        tab->PropSet(attribute, "Red");
        const wxImage picture = Picture();
        wxRect ink =
            InkOf(picture.GetSubImage({1, 1, picture.GetWidth() - 2, picture.GetHeight() - 2}), *wxWHITE);
        ink.Offset(1, 1);
        EXPECT_EQ(ink, place);
        tab->PropSet(attribute, "");
    }
}

TEST_F(TabTest, ShowsItsTextAsItStandsInTheSizeOfTheFont)
{
    const auto ink = [this](const char* text, const char* font) {
        tab->PropSet(nTabText, text);
        tab->PropSet(nTabFont, font);
        return InkOf(Picture().GetSubImage({65, 1, 35, 50}), *wxWHITE);
    };
    const wxRect small = ink("H", "helv8"), large = ink("H", "OEM_20");
    EXPECT_GT(large.height, small.height);
    EXPECT_EQ(ink("H", "helv"), large) << "without a size the font stays";
    EXPECT_EQ(ink("H", "helvetica"), large);
    EXPECT_EQ(ink("H", "helv50000"), large) << "no screen could show it";
    EXPECT_GT(ink("\\H", "helv8").width, small.width);
    tab->PropSet(nTabTextColor, "COL_TRANSPARENT");
    EXPECT_TRUE(ink("H", "helv8").IsEmpty()) << "white on white";
}

TEST_F(TabTest, ReportsThePressAlone)
{
    tab->PropSet(nTabMainIcon, "Red");
    for (const char* state : {nLocked, nEnabled, nDisabled, nEnabled}) {
        SCOPED_TRACE(state);
        tab->PropSet(nState, state);
        const bool enabled = state == std::string(nEnabled);
        window.Hold(tab, {5, 5}); // all but the first arrive as double clicks
        EXPECT_EQ(window.told.Take(), enabled ? "tab.CB_PRESSED;" : "");
        window.Release();
        EXPECT_EQ(window.told.Take(), "");
        EXPECT_EQ(window.Pixel(tab, {50, 30}) == *wxRED, enabled) << "else it is pale";
    }
}
