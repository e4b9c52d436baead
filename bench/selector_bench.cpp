// A selector with a long list: filling and scrolling it.
#include "bench/bench.h"
#include "bench/toolkit.h"
#include "foundation/names.h"
#include "pf/pfsocket.h"
#include "shell/class_list.h"
#include "widget/real_widget_base.h"
#include "widget/widget_fact.h"
#include "widgets/containers.h"

#include <wx/frame.h>

#include <string>

namespace {

constexpr int kItems = 4000; // with a window for each, the toolkit would need seconds

int Measure()
{
    const ClassList classes;
    auto* frame = new wxFrame(nullptr, wxID_ANY, "", {0, 0}, {1000, 700}, wxBORDER_NONE);
    frame->Show();
    RootWidget root(nullptr, "root", frame);
    WidgetBase* selector = pTheWidgetFactory->Create("WC_SELECTOR", nullptr, "selector");
    for (const auto& [name, value] :
         {std::pair(nDimension, "950,630"), {"AN_ITEM_DIM", "300,70"}, {"AN_ITEM_CLASS", nCLabel}})
        selector->PropSet(name, value);
    root.AddChild(selector);
    selector->Activate();
    selector->Show(false);
    Settle();
    const auto paint = [frame] {
        frame->Update(); // without waiting for the toolkit's next frame
        Settle();
    };

    const auto fill = [selector, paint] {
        selector->PropSet(nRefresh, nNo);
        for (int i = 0; i < kItems; ++i) {
            const std::string name = "Job " + std::to_string(i);
            selector->PropSet("AN_ITEM_INIT", "AN_FONT:helv18;AN_AUTO_TEXT:\\" + name);
            selector->PropSet(nAddItem, name);
        }
        selector->PropSet(nViewItemFirst, "Job 0");
        selector->PropSet(nRefresh, nYes);
        paint();
    };
    const auto clear = [selector] {
        selector->PropSet(nRemoveAll, "");
        Settle(15);
    };
    Bench bench;
    bench.Run("fill a selector with 4,000 labels", 100, fill, clear);
    fill();
    Settle(100); // a frame of the toolkit is under way, in which nothing else is painted
    int paints = 0;
    for (wxWindow* label : selector->GetReal()->GetPointer()->GetChildren())
        label->Bind(wxEVT_PAINT, [&paints](wxPaintEvent& event) {
            ++paints;
            event.Skip();
        });
    int turn = 0;
    bench.Run("change 10 of them, as forms do", 1, [&] {
        ++turn;
        for (int i = 0; i < 10; ++i) {
            selector->PropSet(nRefresh, nNo);
            selector->GetChildSocket("Job " + std::to_string(i))
                ->SetValue("AN_AUTO_TEXT", "\\" + std::to_string(turn));
            selector->PropSet(nRefresh, nYes);
        }
        paint();
    });
    if (paints < 100)
        return 1; // measured nothing
    int first = 0;
    paints = 0;
    bench.Run("scroll it by a row", 10, [&] {
        selector->PropSet(nViewItemFirst, "Job " + std::to_string(first += 3));
        paint();
    });
    return paints >= 10 * 3 ? bench.Failures() : 1; // otherwise it has measured nothing
}

} // namespace

int main(int argc, char* argv[])
{
    return RunWithToolkit(argc, argv, Measure);
}
