/*
 * Times a wexItemPainter with 500 texts: painting them unchanged, with new texts, and zoomed. A
 * handler counts the paint events, as the times mean nothing if the window wasn't painted.
 */
#include "bench/bench.h"
#include "bench/toolkit.h"
#include "platform/wexDrObjs.h"
#include "platform/wexItemPainter.h"

#include <wx/frame.h>

// A table of 500 cells on a canvas of 1000 x 700 pixels.
static int Measure()
{
    auto* frame = new wxFrame(nullptr, wxID_ANY, "", {0, 0}, {1000, 700}, wxBORDER_NONE);
    auto* painter = new wexItemPainter(frame, wxID_ANY, {0, 0}, {1000, 700});
    frame->Show();
    // Ten cells in a line and 50 lines fill the canvas. Item 123 is at 300, 168. Its number is
    // also the name by which ItemModify() finds it.
    for (int i = 0; i < 500; ++i)
        painter->ItemAdd(std::to_string(i),
                         std::make_unique<DrObjTRect>(
                             i % 10 * 100, i / 10 * 14, 100, 14, kAlignCenter, *wxWHITE_BRUSH, *wxBLACK_PEN,
                             "Cell " + std::to_string(i), *wxNORMAL_FONT, *wxBLACK, true),
                         true);
    int paints = 0;
    painter->Bind(wxEVT_PAINT, [&](wxPaintEvent& event) {
        ++paints;
        // Without this the event would end here and the painter wouldn't draw.
        event.Skip();
    });
    Settle(100);

    Bench bench;
    const auto repaint = [&] {
        painter->Refresh();
        painter->Update();
    };
    // The paints from showing the window don't count.
    paints = 0;
    bench.Run("repaint 500 framed texts", 30, repaint);
    int turn = 0;
    bench.Run("change each of them", 30, [&] {
        // Gives each item another text than in the run before.
        ++turn;
        for (int i = 0; i < 500; ++i)
            painter->ItemModify(std::to_string(i), DrObjModText(std::to_string(i + turn)));
        painter->Update();
    });
    painter->SetZoomRect({0, 0, 900, 600});
    bench.Run("the same, zoomed", 60, repaint);
    if (paints < 20)
        return 1; // measured nothing
    frame->Destroy();
    return bench.Failures();
}

int main(int argc, char* argv[])
{
    return RunWithToolkit(argc, argv, Measure);
}
