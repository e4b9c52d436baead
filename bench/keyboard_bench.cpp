// The text keyboard of the example: opening its dialog, and changing between small letters and capitals.
#include "bench/bench.h"
#include "bench/interface.h"
#include "bench/toolkit.h"

#include <wx/eventfilter.h>
#include <wx/toplevel.h>

#include <cstdlib>
#include <string>

namespace {

constexpr int kKeys = 66, kLetters = 47; // on the screen; those that a shift changes

// Sees each key that is painted.
class PaintedKeys : public wxEventFilter
{
public:
    PaintedKeys() { wxEvtHandler::AddFilter(this); }
    ~PaintedKeys() override { wxEvtHandler::RemoveFilter(this); }

    int FilterEvent(wxEvent& event) override
    {
        if (event.GetEventType() != wxEVT_PAINT)
            return Event_Skip;
        auto* const window = static_cast<wxWindow*>(event.GetEventObject());
        if (window->GetParent() && window->GetParent()->GetSize() == wxSize(915, 331)) {
            ++count;
            keyboard = window->GetParent();
        }
        return Event_Skip;
    }

    int count = 0;
    wxWindow* keyboard = nullptr;
};

void Paint()
{
    for (wxWindow* window : wxTopLevelWindows)
        window->Update(); // without waiting for the toolkit's next frame
    Settle();
}

void PressShift(const wxWindow* keyboard)
{
    for (wxWindow* key : keyboard->GetChildren())
        if (key->GetPosition() == wxPoint(5, 200))
            for (const wxEventType type : {wxEVT_LEFT_DOWN, wxEVT_LEFT_UP}) {
                wxMouseEvent event(type);
                key->ProcessWindowEvent(event);
            }
}

int Measure()
{
    Bench bench;
    PaintedKeys painted;
    bool isComplete = true;
    // All keys have to be painted within what is measured, and none later.
    const auto check = [&](int keys) {
        isComplete = isComplete && painted.count >= keys;
        const int before = painted.count;
        Settle(100);
        isComplete = isComplete && painted.count == before;
        painted.count = 0;
    };

    setenv("PANEL_DIR", "example/", 0); // as the host program does
    setenv("PANEL_BIN", "", 0);
    Interface panel("example");
    panel.Set("press.job_name.Keybd.AN_INI_FILE", "example/keyboard/English");
    Settle(100);
    const auto open = [&] {
        panel.Set("press.OPEN_MODAL", "THIS,job_name");
        Paint();
    };
    bench.Run("open the dialog of the text keyboard", 50, open, [&] {
        check(kKeys);
        panel.Set("press.CLOSE", "job_name");
        Settle(15);
    });

    open();
    check(kKeys);
    const auto change = [&] {
        PressShift(painted.keyboard);
        Paint();
    };
    bench.Run("change its layer", 20, change, [&] { check(kLetters); });
    if (!isComplete)
        std::puts("Not all keys were painted in time.");
    return isComplete ? bench.Failures() : 1;
}

} // namespace

int main(int argc, char* argv[])
{
    return RunWithToolkit(argc, argv, Measure);
}
