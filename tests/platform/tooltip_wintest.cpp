/*
 * Drives a tooltip overlay on the screen with presses and judges it by screen pixels, told events
 * and properties. The fixture stacks a page, a red panel and the overlay: tinted red at a point
 * means that the overlay is there, pure red that it is gone or cut out. Press, Pixel and Popup
 * share coordinates counted from the overlay's corner. A help text is placed by the last press, so
 * the tests of its place press first and then set nTooltipShow.
 */
#include "support/widget_window.h"
#include "widgets/class_table.h"

#include <gtest/gtest.h>

namespace {

// A page with a red panel of 600 x 500 pixels, and over it, away from the screen's corner, the overlay: 400 x
// 300 pixels at 100,50. At its lower right 60 x 40 pixels are cut out.
class TooltipTest : public testing::Test
{
protected:
    TooltipTest()
    {
        WidgetBase* page = window.Make(WindowWidget, "page", {{nDimension, "600,500"}});
        panel =
            window.Make(ContainerWidget, "panel", {{nDimension, "600,500"}, {nFillColor, "255,0,0"}}, page);
        window.Dispatch();
        overlay = window.Make(TooltipWidget, "overlay",
                              {{nDimension, "400,300"},
                               {nPosition, "100,50"},
                               {nTooltipExcludePos, "340,260"},
                               {nTooltipExcludeDim, "60,40"}});
        overlay->PropSet(nTriggerEvent, nYes);
        window.Dispatch();
    }

    // From the overlay's corner.
    void Press(const wxPoint& point) { window.frame->Press(window.frame, point + wxPoint(100, 50)); }
    wxColour Pixel(const wxPoint& point) { return TestWindow::ScreenPixel(point + wxPoint(100, 50)); }

    // The help text's frame, seen from the overlay's corner.
    wxRect Popup()
    {
        // Events are handled first so that the popup has been painted, and then it is found by its
        // black frame. Without a popup the rectangle is empty.
        window.Dispatch(50);
        return PlaceOf(TestWindow::Picture({100, 50, 400, 300}), *wxBLACK);
    }

    WidgetWindow window{{&TooltipWidget, RealTooltip::create}, {&ShadeWidget, RealShade::create}};
    WidgetBase *panel, *overlay;
};

const wxColour kTinted(200, 0, 55); // red behind the overlay

} // namespace

TEST_F(TooltipTest, CatchesPressesButInItsCutOut)
{
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(Pixel({5, 5}), kTinted);
        // The cut-out starts at x 340, so 339 is the last tinted column.
        EXPECT_EQ(Pixel({339, 270}), kTinted);
        EXPECT_EQ(Pixel({350, 270}), *wxRED);
        Press({30 + 40 * i, 40});
        Press({30 + 40 * i, 40}); // arrives as a double click
        EXPECT_EQ(window.told.Take(), "overlay.CB_PRESSED;overlay.CB_PRESSED;");
        EXPECT_EQ(window.Get(overlay, nMousePos), i ? "70,40" : "30,40");
        // It stays in front.
        Press({350 + 20 * i, 270});
        EXPECT_EQ(window.told.Take("_PRESSED"), "panel.CB_PRESSED;");
    }
    overlay->PropSet(nTooltipExcludeDim, "0,0");
    EXPECT_EQ(Pixel({350, 270}), kTinted);
    // Added to 340 or 260 this no longer fits an int, yet the cut-out must simply run to the
    // overlay's edge.
    overlay->PropSet(nTooltipExcludeDim, "2147483647,2147483647");
    EXPECT_EQ(Pixel({330, 250}), kTinted);
    EXPECT_EQ(Pixel({350, 270}), *wxRED);
    // With that size the cut-out now covers the whole overlay.
    overlay->PropSet(nTooltipExcludePos, "-5,-5");
    EXPECT_EQ(Pixel({5, 5}), *wxRED);
}

TEST_F(TooltipTest, PutsItsTextBesideThePress)
{
    // The popup normally ends 20 pixels above the press. Near the top it starts 20 below; nine
    // lines fit neither way and end at the overlay's bottom, 300. Pressed at (320, 299) it would
    // span x 244 to 395 and reach into the cut-out, so it ends at the cut-out's top, 260.
    enum Row { kAbove, kBelow, kAtTheEnd, kOffTheCutOut };
    // x is the press less half the width of 152, held within the overlay: 200 gives 124, 20 gives
    // 0, and 390 gives 400 - 152 = 248.
    const struct
    {
        wxPoint press;
        int lines, x;
        Row row;
    } cases[] = {
        {{200, 150}, 1, 124, kAbove},        {{20, 150}, 1, 0, kAbove},    {{390, 150}, 1, 248, kAbove},
        {{200, 30}, 1, 124, kBelow},         {{200, 290}, 1, 124, kAbove}, {{200, 150}, 9, 124, kAtTheEnd},
        {{320, 299}, 1, 244, kOffTheCutOut},
    };
    for (const auto& [press, lines, x, row] : cases) {
        SCOPED_TRACE(std::to_string(press.x) + ',' + std::to_string(press.y));
        Press(press);
        std::string text = "\\Help";
        for (int line = 1; line < lines; ++line)
            text += "<br>Help";
        overlay->PropSet(nTooltipShow, text);
        const wxRect popup = Popup();
        EXPECT_EQ(popup.width, 152);
        EXPECT_EQ(popup.x, x);
        EXPECT_EQ(popup.y, row == kAbove   ? press.y - 20 - popup.height
                           : row == kBelow ? press.y + 20
                                           : (row == kAtTheEnd ? 300 : 260) - popup.height);
    }
}

TEST_F(TooltipTest, TheTextGoesWhenItIsPressedAndWithTheOverlay)
{
    const auto show = [&](const wxPoint& press) {
        Press(press);
        overlay->PropSet(nTooltipShow, "\\Help");
        EXPECT_FALSE(Popup().IsEmpty());
        // Drops the press's own event, so that a later Take shows only what came after.
        window.told.Take();
    };
    show({200, 150});
    // The popup ends at 150 - 20 = 130, so this hits it. Such a press isn't told and leaves
    // nMousePos at the press before.
    Press({200, 110});
    EXPECT_TRUE(Popup().IsEmpty());
    EXPECT_EQ(window.told.Take(), "");
    EXPECT_EQ(window.Get(overlay, nMousePos), "200,150");

    for (const char* text : {"\\", ""}) {
        show({text[0] ? 100 : 300, 150});
        overlay->PropSet(nTooltipShow, text);
        EXPECT_TRUE(Popup().IsEmpty());
    }

    show({200, 250});
    overlay->PropSet(nVisible, nNo);
    EXPECT_EQ(Pixel({200, 220}), *wxRED);
    // In one call: the popup, which stood in front, must not take the new overlay along.
    overlay->PropSet(nVisible, nYes);
    show({200, 250});
    overlay->PropSet(nVisible, nNo);
    overlay->PropSet(nVisible, nYes);
    overlay->PropSet(nTriggerEvent, nYes);
    window.Dispatch(50);
    EXPECT_EQ(Pixel({200, 220}), kTinted);
}

TEST_F(TooltipTest, ATextMayHaveASlipInItsTable)
{
    overlay->PropSet(nTooltipShow,
                     "\\<table cellspacing=0><tr><td colspan=2000000000>Help</td></tr></table>");
    EXPECT_FALSE(Popup().IsEmpty());
}

TEST_F(TooltipTest, AModalDialogStandsAboveIt)
{
    WidgetBase* dialog = window.Make(
        WindowWidget, "dialog", {{nDimension, "100,100"}, {nPosition, "150,100"}, {nFillColor, "0,0,255"}},
        panel->GetParent());
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(Pixel({60, 60}), *wxBLUE);
        EXPECT_EQ(Pixel({20, 60}), kTinted);
        Press({350 + 20 * i, 270});
    }
    window.root->DestroyChild(dialog);
}

TEST_F(TooltipTest, IsSeenBehindAModalDialogWithItsCutOut)
{
    WidgetBase* backdrop =
        window.Make(WindowWidget, "backdrop", {{nDimension, "600,500"}}, panel->GetParent());
    WidgetBase* shade = window.Make(ShadeWidget, "shade", {{nDimension, "600,500"}}, backdrop);
    shade->PropSet(nTriggerEvent, nYes);
    // The shade darkens what is below to about five eighths: 200 becomes 125 and 255 becomes 160.
    // Two different colours show that the overlay and its cut-out are both still seen.
    EXPECT_EQ(Pixel({5, 5}), wxColour(125, 0, 35));
    EXPECT_EQ(Pixel({350, 270}), wxColour(160, 0, 0));
}

TEST_F(TooltipTest, MayGoWhenItIsPressed)
{
    window.react["overlay.CB_PRESSED"] = [&] {
        overlay->PropSet(nTooltipShow, "\\Help");
        overlay->PropSet(nVisible, nNo);
    };
    Press({200, 150});
    EXPECT_EQ(Pixel({200, 150}), *wxRED);
    overlay->PropSet(nVisible, nYes);
    // The overlay is destroyed while its own press is being told, so the pointer is dead after
    // this press.
    window.react["overlay.CB_PRESSED"] = [&] { pTheWidgetFactory->Destroy(overlay); };
    Press({100, 150});
    window.Dispatch();
    EXPECT_EQ(Pixel({200, 150}), *wxRED);
}

TEST_F(TooltipTest, GoesWithTheDialogInFrontAndComesBack)
{
    overlay->PropSet(nVisible, nNo);
    WidgetBase* dialog = window.Make(WindowWidget, "dialog", {{nDimension, "100,100"}}, panel->GetParent());
    overlay->PropSet(nVisible, nYes);
    overlay->PropSet(nTooltipShow, "\\Help");
    dialog->Unactivate();
    window.Dispatch();
    // A text set while the overlay is away must not bring it back.
    overlay->PropSet(nTooltipShow, "\\Help");
    EXPECT_EQ(Pixel({200, 150}), *wxRED);
    overlay->PropSet(nVisible, nNo);
    overlay->PropSet(nVisible, nYes);
    overlay->PropSet(nTriggerEvent, nYes);
    EXPECT_EQ(Pixel({200, 150}), kTinted);
}
