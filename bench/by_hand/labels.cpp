/*
 * Sets the same panel up for both sides and tells from single pixels whether it is painted.
 * SetUpMachine has to run before a maker from MakerOf is called, so that the panel finds its
 * objects. Then WaitForColour follows one label, and AreLabelsShown checks them all in one
 * picture.
 */
#include "bench/by_hand/labels.h"

#include "bench/by_hand/display.h"
#include "bench/by_hand/results.h"
#include "zeq/machine.h"

#include <cstdio>

namespace {

// A place of the label that its text leaves free.
wxPoint LabelPoint(const PanelPlan& plan, int label)
{
    // A label's place counts from its container: 4,6 in a container at 100,50 is 104,56 on the
    // screen.
    return plan.Container(label / PanelPlan::kLabelsInContainer).GetPosition() +
           plan.Label(label).GetPosition();
}

} // namespace

PanelMaker MakerOf(const std::string& side, const PanelPlan& plan)
{
    // Any side but kLibrary means the panel by hand.
    return side == kLibrary ? WithLibrary(plan) : ByHand(plan);
}

void SetUpMachine(const PanelPlan& plan)
{
    std::string commands = "reset\n";
    // Values start as on, the colour that AreLabelsShown expects.
    for (int i = 0; i < plan.labels; ++i)
        if (PanelPlan::ShowsValue(i))
            commands += "new istrdisplay " + PanelPlan::ValueName(i) + "\nset " + PanelPlan::ValueName(i) +
                        " value on\n";
    for (int i = 0; i < PanelPlan::kButtons; ++i)
        commands += "new iactivator " + PanelPlan::ActivatorName(i) + '\n';
    zeq::machine(commands);
}

bool WaitForColour(const PanelPlan& plan, int label, const wxColour& colour)
{
    return WaitFor([&, point = LabelPoint(plan, label)] {
        // WaitFor tests before it processes events, so a pending repaint is brought forward here.
        PaintNow();
        return Picture({point, wxSize(1, 1)}).At(point) == colour;
    });
}

bool AreLabelsShown(const PanelPlan& plan)
{
    const Picture picture(wxRect(0, 0, 1280, 1024));
    for (int i = 0; i < plan.labels; ++i)
        if (picture.At(LabelPoint(plan, i)) !=
            (PanelPlan::ShowsValue(i) ? PanelPlan::kOn : PanelPlan::kLabel)) {
            std::printf("label %d isn't painted\n", i);
            return false;
        }
    return true;
}
