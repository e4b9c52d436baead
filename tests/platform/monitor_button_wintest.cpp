/*
 * Checks a button that shows a small work area split into parts: which callbacks a press on a part
 * sends, how marks and icons are drawn, and what closing, hiding or disabling does to them. A
 * press only reports; marks are set and removed through attributes. The fixture paints marks and
 * icons in plain colours, so the tests find them by colour in a picture of the frame and compare
 * the callbacks gathered in window.told.
 */
#include "foundation/names.h"
#include "support/config_dir.h"
#include "support/widget_window.h"
#include "widget/widget_socket.h"
#include "widgets/wmonitorbutton.h"

#include <gtest/gtest.h>

namespace {

// 220 x 120 pixels with a work area of 200 x 100. Areas are white, marked ones blue. "Red" is an icon of
// 20 x 20 pixels, "Green" one of 400 x 100.
class MonitorButtonTest : public testing::Test
{
protected:
    MonitorButtonTest()
    {
        files.WriteBmp("Red", 20, 20, 0xff0000);
        files.WriteBmp("Green", 400, 100, 0x00ff00);
        files.WriteBmp("SystemEmpty", 1, 1, 0xffffff);
        for (const char* name : {"Red", "Green", "SystemEmpty"})
            pTheIconpool->AddValue(name, files.Path(name));
        button = window.Make(MonitorButtonWidget::Dscr, "button",
                             {{nDimension, "220,120"},
                              {nMonitorButtonDim, "200,100"},
                              {nFillColor, "192,192,192"},
                              {nColorInactive, "255,255,255"},
                              {nColorActive, "0,0,255"}});
    }

    wxColour Pixel(const wxPoint& point) { return window.Pixel(button, point); }
    wxRect PlaceOf(const wxColour& colour)
    {
        // Gives the box around all pixels of that colour, so two icons of one colour yield one box
        // around both. The leading :: is needed because this method hides the free function of the
        // same name.
        return ::PlaceOf(window.frame->Picture(window.Native(button)), colour);
    }

    ConfigDir files;
    WidgetWindow window{{&MonitorButtonWidget::Dscr, RealMonitorButton::create}};
    WidgetBase* button;
};

const char kSelect[] = "button.CB_MONITORBUTTON_SELECT;";
// Pressing a marked area tells both, the selection first.
const char kBoth[] = "button.CB_MONITORBUTTON_SELECT;button.CB_MONITORBUTTON_DESELECT;";

} // namespace

TEST_F(MonitorButtonTest, TellsThePressedAreaAndLeavesItsMarkAlone)
{
    button->PropSet(nMonitorButtonSplitMode, nSplitVertical);
    // Before any press the last button is the full area, even in a mode that does not show it.
    EXPECT_EQ(window.Get(button, nLastButton), nFull);
    window.Press(button, {50, 50});
    EXPECT_EQ(window.told.Take(), kSelect);
    EXPECT_EQ(window.Get(button, nLastButton), nLeft);
    EXPECT_EQ(Pixel({50, 50}), *wxWHITE);

    button->PropSet(nSelectButton, nRight);
    EXPECT_EQ(Pixel({150, 50}), *wxBLUE);
    window.Press(button, {150, 50});
    EXPECT_EQ(window.told.Take(), kBoth);
    EXPECT_EQ(window.Get(button, nLastButton), nRight);
    EXPECT_EQ(Pixel({150, 50}), *wxBLUE);

    // The client of the first callback may answer it at once.
    window.react["button.CB_MONITORBUTTON_SELECT"] = [&] { button->PropSet(nDeselectButton, nRight); };
    // The mark is gone by the time the first callback returns, yet the second is still told: what
    // to tell was settled when the press ended.
    window.Press(button, {180, 30});
    EXPECT_EQ(window.told.Take(), kBoth);
    EXPECT_EQ(Pixel({150, 50}), *wxWHITE);

    // 111 lies in the gap from 108 to 112. Such a press also leaves the last button as it was.
    window.Press(button, {111, 50}); // between the areas
    EXPECT_EQ(window.told.Take(), "");
    EXPECT_EQ(window.Get(button, nLastButton), nRight);
}

TEST_F(MonitorButtonTest, APressThatEndsElsewhereSelectsNothing)
{
    button->PropSet(nIconButton, "S_FULL,Red");
    // While pressed, the icon sits 4 pixels further right and down.
    const wxRect atRest(100, 50, 20, 20), pressed(104, 54, 20, 20);
    EXPECT_EQ(PlaceOf(*wxRED), atRest);
    window.Hold(button, {50, 50});
    EXPECT_EQ(PlaceOf(*wxRED), pressed);
    window.Move(button, {50, 200});
    EXPECT_EQ(PlaceOf(*wxRED), atRest);
    window.Release();
    EXPECT_EQ(window.told.Take(), "");

    window.Hold(button, {150, 50});
    window.Move(button, {150, 200});
    // Leaving the button only suspends the press: back inside with the button held, the release
    // selects as usual.
    window.Move(button, {150, 50}); // still held
    window.Release();
    EXPECT_EQ(window.told.Take(), kSelect);

    window.Hold(button, {50, 50});
    button->Hide(false);
    // Showing the button again does not revive the press, so the later release tells nothing.
    button->Show(false);
    EXPECT_EQ(PlaceOf(*wxRED), atRest);
    window.Release();
    EXPECT_EQ(window.told.Take(), "");
}

// Whoever hears of the selection may go to another page, and come back.
TEST_F(MonitorButtonTest, TellsNothingMoreOnceItIsClosed)
{
    int x = 50;
    for (const bool opensAgain : {false, true}) {
        // The mark makes a second callback due, so the missing deselection shows that closing
        // withheld it.
        button->PropSet(nSelectButton, nFull);
        // Refers to the opensAgain of this round, so it must be replaced before the next press.
        window.react["button.CB_MONITORBUTTON_SELECT"] = [&] {
            button->Unactivate();
            if (opensAgain) {
                button->Activate();
                button->Show(false);
            }
        };
        window.Press(button, {x, 50});
        window.Dispatch();
        EXPECT_EQ(window.told.Take(), kSelect);
        // The next press lands 100 pixels away, too far to be joined with this one into a double
        // click.
        x = 150;
        button->Activate();
        button->Show(false);
        window.Dispatch(50);
    }
}

// Icons are centred and shrunk to fit: 400 x 100 in the upper half of 200 x 48 becomes 192 x 48,
// at 10 + (200 - 192) / 2 = 14. Text after a second comma is ignored, and an area name must match
// exactly, with no space before it. In the inset mode the outer icon stands 15 pixels from the
// corner.
TEST_F(MonitorButtonTest, PutsIconsIntoItsAreas)
{
    const struct
    {
        const char *splitMode, *icon;
        wxColour colour;
        wxRect place;
    } cases[] = {
        {nSplitFullScreen, "S_FULL,Red", *wxRED, {100, 50, 20, 20}},
        {nSplitVertical, "S_RIGHT,Red,more", *wxRED, {152, 50, 20, 20}},
        {nSplitHorizontal, "S_UPPER,Green", *wxGREEN, {14, 10, 192, 48}},
        {nSplitCross, "S_LOWERLEFT,Green", *wxGREEN, {10, 74, 98, 25}},
        {nSplitPip, "S_OUTER,Red", *wxRED, {25, 25, 20, 20}},
        {nSplitPip, "S_INNER,Red", *wxRED, {25, 25, 140, 53}}, // both
        {nSplitPip, " S_INNER,Green", *wxGREEN, {}},
        {nSplitPip, "s_inner,Green", *wxGREEN, {}},
    };
    for (const auto& [splitMode, icon, colour, place] : cases) {
        SCOPED_TRACE(icon);
        button->PropSet(nMonitorButtonSplitMode, splitMode);
        button->PropSet(nIconButton, icon);
        EXPECT_EQ(PlaceOf(colour), place);
    }
    // A new work area takes the frames along, but only the outer icon.
    button->PropSet(nMonitorButtonPos, "0,0");
    // The outer icon moves to 15,15 while the inner one still ends at 165,78, which gives 150 x
    // 63.
    EXPECT_EQ(PlaceOf(*wxRED), wxRect(15, 15, 150, 63));
}

// Locking after disabling stays pale, while locking an enabled button does not: the paleness lasts
// until the button is enabled again. An empty value for selectable counts as yes.
TEST_F(MonitorButtonTest, LosesItsMarksWhenItCantBePressed)
{
    const struct
    {
        const char *attribute, *value;
        bool takesPresses, isPale;
    } cases[] = {
        {nState, nDisabled, false, true}, {nState, nLocked, false, true},  {nState, nEnabled, true, false},
        {nState, nLocked, false, false},  {nState, nEnabled, true, false}, {nSelectable, nNo, false, false},
        {nSelectable, "", true, false},
    };
    button->PropSet(nMonitorButtonMainIcon, "Green");
    button->PropSet(nMonitorButtonPos, "10,60"); // the picture shows above
    int x = 50;
    for (const auto& [attribute, value, takesPresses, isPale] : cases) {
        SCOPED_TRACE(std::string(attribute) + ' ' + value);
        button->PropSet(nSelectButton, nFull);
        button->PropSet(attribute, value);
        EXPECT_EQ(Pixel({50, 80}) == *wxBLUE, takesPresses);
        EXPECT_NE(Pixel({50, 50}) == *wxGREEN, isPale);
        // Switches between 100 and 50, so that presses in a row do not become double clicks.
        window.Press(button, {x = 150 - x, 100});
        EXPECT_EQ(window.told.Take(), takesPresses ? kBoth : "");
    }
}

TEST_F(MonitorButtonTest, StandsOddSettings)
{
    button->SetSocket(std::make_unique<WidgetPfSocket>(button));
    EXPECT_TRUE(button->GetSocket()->SetValue("CN_REMOVE_ITEM", std::string("camera 1")));
    button->PropSet(nSelectButton, "S_NOWHERE");
    button->PropSet(nMonitorButtonSplitMode, nSplitPip);
    EXPECT_EQ(PlaceOf(*wxBLUE).GetPosition(), wxPoint(111, 36)) << "an unknown area is the inset";
    for (const char* dim : {"30,30", "0,0", "-2147483648,2147483647", "2147483647", "", "wide"}) {
        SCOPED_TRACE(dim);
        button->PropSet(nMonitorButtonDim, dim);
        button->PropSet(nMonitorButtonPos, dim);
        button->PropSet(nIconButton, "S_INNER,Red");
        for (const char* mode :
             {nSplitFullScreen, nSplitVertical, nSplitHorizontal, nSplitCross, nSplitPip, "M_ANY"}) {
            button->PropSet(nMonitorButtonSplitMode, mode);
            // The colour does not matter here; reading it makes the button draw itself with these
            // settings.
            Pixel({0, 0});
        }
    }
    EXPECT_EQ(Pixel({0, 0}), wxColour(192, 192, 192));
}
