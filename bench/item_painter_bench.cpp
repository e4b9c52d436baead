#include "bench/bench.h"
#include "platform/wexDrObjs.h"
#include "platform/wexItemPainter.h"

#include <wx/app.h>
#include <wx/evtloop.h>
#include <wx/frame.h>
#include <wx/init.h>

// A table of 500 cells on a canvas of 1000 x 700 pixels.
int main()
{
    wxApp::SetInstance(new wxApp);
    const wxInitializer toolkit;
    if (!toolkit)
        return 1;
    wxGUIEventLoop loop;
    const wxEventLoopActivator activator(&loop);

    auto* frame = new wxFrame(nullptr, wxID_ANY, "", {0, 0}, {1000, 700}, wxBORDER_NONE);
    auto* painter = new wexItemPainter(frame, wxID_ANY, {0, 0}, {1000, 700});
    frame->Show();
    for (int i = 0; i < 500; ++i)
        painter->ItemAdd(std::to_string(i),
                         std::make_unique<DrObjTRect>(
                             i % 10 * 100, i / 10 * 14, 100, 14, kAlignCenter, *wxWHITE_BRUSH, *wxBLACK_PEN,
                             "Cell " + std::to_string(i), *wxNORMAL_FONT, *wxBLACK, true),
                         true);
    int paints = 0;
    painter->Bind(wxEVT_PAINT, [&](wxPaintEvent& event) {
        ++paints;
        event.Skip();
    });
    for (int i = 0; i < 10; ++i)
        loop.Yield();

    Bench bench;
    const auto repaint = [&] { painter->ItemModify("7", DrObjModTextCol(*wxRED), true); };
    paints = 0;
    bench.Run("repaint 500 framed texts", 30, repaint);
    painter->SetZoomRect({0, 0, 900, 600});
    bench.Run("the same, zoomed", 60, repaint);
    if (paints < 20)
        return 1; // measured nothing
    frame->Destroy();
    loop.Yield();
    return bench.Failures();
}
