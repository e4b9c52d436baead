// Filling a table, and moving the marks of an image, until they are painted.
#include "bench/bench.h"
#include "bench/toolkit.h"
#include "foundation/data_typ.h"
#include "foundation/iconpool.h"
#include "foundation/names.h"
#include "shell/class_list.h"
#include "widget/widget_fact.h"
#include "widgets/containers.h"
#include "zeq/image.h"

#include <wx/frame.h>

#include <memory>
#include <string>

namespace {

// The columns come first, as the data of a cell names its line and then its column. One filling
// takes 8 + 200 + 1,600 = 1,808 commands.
void FillTable(WidgetBase& table)
{
    for (int column = 0; column < 8; ++column)
        table.DoCommand(nAddColumn, std::to_string(column) + ",S_YES,100,ColText,ColWhite,helv12");
    for (int line = 0; line < 200; ++line) {
        const std::string name = std::to_string(line);
        table.DoCommand(nAddLine, name);
        for (int column = 0; column < 8; ++column)
            table.DoCommand(nSetFieldData, name + ',' + std::to_string(column) + ",\\" + name + ',');
    }
}

// Runs between two fillings and takes the columns away by the names FillTable() gave them, so that
// the next one can add them again.
void EmptyTable(WidgetBase& table)
{
    for (int column = 0; column < 8; ++column)
        table.DoCommand(nRemoveColumn, std::to_string(column));
}

// Twenty marks in a row, slightly scattered. Mark 25 is at x = 5 * 49 + 4 * 4 = 261 and y = 45 + 3
// * 3 = 54. With 300 marks the furthest edges are at most 975 and 675, so they fit both sizes used
// below.
void AddMarks(WidgetBase& display, int count)
{
    for (int i = 0; i < count; ++i)
        display.DoCommand(nAddItem, std::to_string(i) + ",IT_RECT," +
                                        std::to_string(i % 20 * 49 + i % 7 * 4) + ',' +
                                        std::to_string(i / 20 * 45 + i % 11 * 3) +
                                        ",20,15,,255,ColRed,S_FILL_SOLID,ColRed,S_LINE_SOLID,1,\\" +
                                        std::to_string(i) + ",ColWhite");
}

int Measure()
{
    Bench bench;
    auto* frame = new wxFrame(nullptr, wxID_ANY, "", {0, 0}, {1000, 700}, wxBORDER_NONE);
    frame->Show();
    {
        // What is declared here goes in reverse order at the end of the block: the root widget
        // before the class list, and both before the frame they were made with is destroyed.
        const ClassList classes;
        DtIcon::m_pIconpool = pTheIconpool;
        RootWidget root(nullptr, "root", frame);
        // The class name serves as the widget's name as well. The size is set before the widget is
        // activated.
        const auto make = [&root](const char* className) {
            WidgetBase* widget = pTheWidgetFactory->Create(className, nullptr, className);
            root.AddChild(widget);
            widget->PropSet(nDimension, "1000,700");
            widget->Activate();
            return widget;
        };

        const auto paint = [frame] {
            frame->Update(); // without waiting for the toolkit's next frame
            Settle();
        };

        WidgetBase* table = make("WC_TABLE");
        table->Show(false);
        Settle(100);
        bench.Run(
            "fill a table of 8 columns and 200 lines", 80,
            [&] {
                FillTable(*table);
                paint();
            },
            [&] {
                EmptyTable(*table);
                Settle(100);
            });
        // Both widgets are as large as the frame, so the table makes way for the image.
        table->Hide(false);

        datacont picture;
        image_redef(&picture.picture, 3, 1000, 700);
        WidgetBase* display = make("WC_IMAGE_DISPLAY");
        display->PropSet(nImageData, &picture);
        display->Show(false);
        AddMarks(*display, 300);
        Settle(100);
        bool isSmall = false;
        const auto resize = [&] {
            // The size alternates, so each run brings a real change; the same size twice would
            // leave the marks where they are.
            display->PropSet(nDimension, (isSmall = !isSmall) ? "980,680" : "1000,700");
            paint();
        };
        bench.Run("move 300 labelled marks to a new size", 20, resize, [] { Settle(100); });
    }
    frame->Destroy();
    return bench.Failures();
}

} // namespace

int main(int argc, char* argv[])
{
    return RunWithToolkit(argc, argv, Measure);
}
