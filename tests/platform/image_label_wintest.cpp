#include "support/widget_window.h"
#include "widgets/class_table.h"
#include "zeq/image.h"

#include <gtest/gtest.h>

namespace {

class ImageLabelTest : public testing::Test
{
protected:
    // A black image.
    void SetImage(int width, int height)
    {
        datacont image;
        image_redef(&image.picture, 3, width, height);
        label->PropSet(nImageData, &image);
    }
    wxImage Picture() { return window.frame->Picture(window.Native(label)); }

    WidgetWindow window{{&ImageLabelWidget, RealImageLabel::create}};
    WidgetBase* label =
        window.Make(ImageLabelWidget, "label",
                    {{nDimension, "100,100"}, {nPosition, "20,20"}, {nFillColor, "255,255,255"}});
};

const std::string kTap = "label.CB_PRESSED;label.CB_RELEASED;label.CB_ACTIVATED;";

} // namespace

TEST_F(ImageLabelTest, CutsOrReducesTheImageToItsSize)
{
    const struct
    {
        int width, height;
        const char* dim;
        wxRect reduced, cut;
    } cases[] = {
        {200, 100, "100,100", {0, 25, 100, 50}, {0, 0, 100, 100}},
        {50, 30, "100,100", {25, 35, 50, 30}, {25, 35, 50, 30}},
        {200, 100, "40,60", {0, 20, 40, 20}, {0, 0, 40, 60}},
        {0, 0, "40,60", {}, {}},
    };
    for (const auto& [width, height, dim, reduced, cut] : cases) {
        SCOPED_TRACE(std::to_string(width) + " x " + std::to_string(height) + " in " + dim);
        SetImage(width, height);
        label->PropSet(nDimension, dim);
        label->PropSet(nAutoZoom, nYes);
        EXPECT_EQ(InkOf(Picture(), *wxWHITE), reduced);
        label->PropSet(nAutoZoom, nNo);
        EXPECT_EQ(InkOf(Picture(), *wxWHITE), cut);
    }
}

TEST_F(ImageLabelTest, ReportsATapThatStaysOnIt)
{
    window.Press(label, {10, 10});
    window.Press(label, {10, 10}); // arrives as a double click
    EXPECT_EQ(window.told.Take(), kTap + kTap);

    window.Hold(label, {10, 10});
    window.Move(label, {-10, 10});
    window.Release();
    EXPECT_EQ(window.told.Take(), "label.CB_PRESSED;");

    window.Hold(label, {10, 10});
    window.Move(label, {-10, 10});
    window.Move(label, {10, 10});
    window.Release();
    EXPECT_EQ(window.told.Take(), "label.CB_PRESSED;label.CB_RELEASED;");
}

TEST_F(ImageLabelTest, LooksAndListensAsItsStateSays)
{
    SetImage(100, 100);
    const struct
    {
        const char* state;
        bool enabled;
    } cases[] = {{nLocked, true}, {nDisabled, false}, {nLocked, false}, {nEnabled, true}};
    for (const auto& [state, enabled] : cases) {
        SCOPED_TRACE(state);
        label->PropSet(nState, state);
        EXPECT_EQ(window.Pixel(label, {50, 50}) == *wxBLACK, enabled) << "else it is pale";
        window.Press(label, {10, 10});
        EXPECT_EQ(window.told.Take(), enabled ? kTap : "");
    }

    // The state counts at the moment of each event.
    label->PropSet(nState, nDisabled);
    window.Hold(label, {10, 10});
    label->PropSet(nState, nEnabled);
    window.Release();
    EXPECT_EQ(window.told.Take(), "label.CB_RELEASED;label.CB_ACTIVATED;");
}
