/*
 * Follows the overlay that explains widgets: switching the mode on creates it under the root
 * widget, and a press on it looks up the widget below and shows its help. Recording halves stand
 * in for the real windows, note each call and supply the mouse position. The position of the press
 * is relative to the run-time's origin, which is added before the lookup.
 */
#include "control/tooltip_ctrl.h"

#include "control_test.h"
#include "support/recording_half.h"
#include "widgets/class_table.h"
#include "widgets/containers.h"
#include "zeq/kernel.h"

namespace {

class Tooltip : public ControlTest
{
protected:
    // The overlay becomes a child of this root, so the run-time needs it before a control is
    // switched on.
    Tooltip() { runtime.root = &root; }

    // What the overlay was told, but for its debug lines.
    std::string Set(CtrlBase& control, const std::string& name, const std::string& value)
    {
        EXPECT_TRUE(control.PropSet(name, value));
        return told.Take("TOOLTIP");
    }
    // Valid only while the mode is on, since without an overlay the root has no child to
    // dereference.
    WidgetBase& Overlay() { return *root.GetFirstChild(); }
    std::string Press(const std::string& place)
    {
        // The position is prepared first, because the control asks for it while it handles the
        // press.
        RecordingHalf::Of(Overlay()).answers["AN_MOUSE_POS"] = place;
        Overlay().LocalCallback("CB_PRESSED");
        return told.Take("TOOLTIP");
    }

    LogCatcher output;
    // Declared before root, so the halves are there when the root is built and are still there
    // when it is destroyed.
    RecordingHalves halves{&TooltipWidget, &LabelWidget, &ContainerWidget, &RootWidget::Dscr};
    RootWidget root{nullptr, "x.root"};
};

} // namespace

TEST_F(Tooltip, LiesOnTheScreenWhileHelpIsOn)
{
    runtime.origin = {10, 20};
    auto control =
        Make<TooltipControl>("AN_DIM = 1280,1024\nAN_EXCLUDE_POS = 960,0\nAN_EXCLUDE_DIM = 320,80");
    // Already off: nothing is created or hidden.
    EXPECT_EQ(Set(*control, "AN_TOOLTIP_MODE", "S_NO"), "");
    EXPECT_EQ(Get(*control, "AN_TOOLTIP_MODE"), "S_NO");

    // In the second round the mode is on already. The old overlay has to be destroyed before the
    // new one is created, and the new one gets all its settings before it is shown.
    for (int time = 0; time < 2; ++time) {
        SCOPED_TRACE(time);
        std::string calls = Set(*control, "AN_TOOLTIP_MODE", "S_YES");
        // A new window each time, in front of what is there now
        const auto create = calls.find("TOOLTIP.Create;");
        ASSERT_NE(create, std::string::npos);
        EXPECT_EQ(calls.substr(0, create), time ? "TOOLTIP.Destroy;" : "");
        for (const char* part : {"AN_DIM=1280,1024", "AN_POS=10,20", "AN_TOOLTIP_EXCLUDE_POS=960,0",
                                 "AN_TOOLTIP_EXCLUDE_DIM=320,80"})
            EXPECT_NE(calls.find(part, create), std::string::npos) << part;
        EXPECT_TRUE(calls.ends_with("TOOLTIP.CN_TRIGGER(S_YES);TOOLTIP.Show;")) << calls;
        EXPECT_EQ(Get(*control, "AN_TOOLTIP_MODE"), "S_YES");
    }
    // One line for both rounds: switching on again does not write a second one.
    EXPECT_EQ(output.Take(), "yes\n");
    EXPECT_EQ(Set(*control, "AN_DIM", "500,400"), "TOOLTIP.AN_DIM=500,400;");
    EXPECT_EQ(Set(*control, "AN_TOOLTIP_MODE", "S_NO"), "TOOLTIP.CN_TOOLTIP_HIDE(S_YES);TOOLTIP.Hide;");
    EXPECT_EQ(Get(*control, "AN_TOOLTIP_MODE"), "S_NO");

    Set(*control, "AN_TOOLTIP_MODE", "S_YES");
    // Kept now, because after the reset the root has no child left while the widget itself still
    // exists.
    WidgetBase& overlay = Overlay();
    control.reset();
    EXPECT_EQ(told.Take("TOOLTIP"), "TOOLTIP.Hide;TOOLTIP.Destroy;");
    overlay.LocalCallback("CB_PRESSED"); // it is deleted later
    EXPECT_FALSE(root.HasChildren());
    // Lets the delayed deletion happen before the fixture goes.
    zeq::runKernelEvents();
}

TEST_F(Tooltip, ExplainsTheWidgetBelow)
{
    NamedObj dialog(nullptr, "panel.main");
    const std::unique_ptr<WidgetBase> label(pTheWidgetFactory->Create("WC_LABEL", &dialog, "speed")),
        container(pTheWidgetFactory->Create("WC_CONTAINER", &dialog, "group"));
    label->PropSet("AN_TOOLTIP_TEXT", "TXT_HELP");
    runtime.origin = {100, 0};
    // With the origin at 100,0 a press at 5,7 meets the label at 105,7 and one at 10,7 the
    // container. The container has no help, so an empty text is shown. At 11,7 there is no widget
    // and "5" is no position: neither shows anything.
    runtime.widgets = {{{105, 7}, label.get()}, {{110, 7}, container.get()}};
    const auto control = Make<TooltipControl>("AN_TOOLTIP_MODE = S_YES");
    output.Take();
    told.Take();
    EXPECT_EQ(Press("5,7"), "TOOLTIP.CN_TOOLTIP_SHOW(TXT_HELP);");
    EXPECT_EQ(Press("10,7"), "TOOLTIP.CN_TOOLTIP_SHOW();");
    EXPECT_EQ(Press("11,7"), "");
    EXPECT_EQ(Press("5"), "");
    // From here the full name is shown in place of the help text.
    Set(*control, "AN_SHOW_NAME", "S_YES");
    EXPECT_EQ(Press("5,7"), "TOOLTIP.CN_TOOLTIP_SHOW(\\panel.main.speed);");
    EXPECT_EQ(output.Take(), "");
}

TEST_F(Tooltip, StaysOffWithoutAnOverlay)
{
    // Without these classes no overlay can be made, so the mode stays off although the section
    // asks for it.
    pTheWidgetFactory->Unregister("WC_TOOLTIP");
    pTheWidgetFactory->Unregister("WC_BUTTON");
    const auto control = Make<TooltipControl>("AN_TOOLTIP_MODE = S_YES");
    EXPECT_EQ(Get(*control, "AN_TOOLTIP_MODE"), "S_NO");
}
