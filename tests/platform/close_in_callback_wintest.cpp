#include "support/log_catcher.h"
#include "support/widget_window.h"
#include "widgets/class_table.h"
#include "widgets/wciprintunit.h"
#include "widgets/wmultilabel.h"

#include <gtest/gtest.h>

// A press may close the dialog that was pressed, and open it again, within the same call.
TEST(CloseInCallback, EveryClassStandsIt)
{
    const struct
    {
        const WidgetDscr& dscr;
        std::vector<const char*> events;
    } cases[] = {
        {ImageLabelWidget, {nCBPressed, nCBReleased, nCBActivated}},
        {KeyWidget, {nCBPressed, nCBRepeated, nCBReleased, nCBActivated}},
        {TabWidget, {nCBPressed}},
        {MultiLabelWidget::Dscr, {nCBPressed, nCBActivated}},
        {CiPrintUnitWidget::Dscr, {nCBPressed, nCBReleased, nCBActivated}},
        {RegMarkWidget, {nCBPressed, nCBReleased}},
        {HtmlWidget, {nCBPressed}},
    };
    WidgetWindow window{{&ImageLabelWidget, RealImageLabel::create},
                        {&KeyWidget, RealKey::create},
                        {&TabWidget, RealTab::create},
                        {&CiPrintUnitWidget::Dscr, RealCiPrint::create},
                        {&RegMarkWidget, RealRegMark::create},
                        {&HtmlWidget, RealHtml::create},
                        {&LabelWidget, RealLabel::create},
                        {&MultiLabelWidget::Dscr, RealContainer::create}};
    LogCatcher log; // tells that windows wait for their end
    enum { Closed, OpenedAgain, Deleted };
    wxPoint point(10, 10);
    for (const auto& [dscr, events] : cases)
        for (const std::string event : events)
            for (const int end : {Closed, OpenedAgain, Deleted}) {
                SCOPED_TRACE(dscr.className + (' ' + event) + ' ' + std::to_string(end));
                WidgetBase* dialog = window.Make(ContainerWidget, "dialog", {{nDimension, "300,300"}});
                WidgetBase* widget = window.Make(dscr, "widget", {{nDimension, "100,100"}}, dialog);
                window.react["widget." + event] = [&] {
                    window.react.clear();
                    dialog->Unactivate();
                    if (end == Deleted)
                        pTheWidgetFactory->Destroy(dialog);
                    if (end == OpenedAgain) {
                        dialog->Activate();
                        dialog->Show(true);
                    }
                };
                // Near the last press it would be a double click.
                point.x = 60 - point.x;
                window.Hold(widget, point);
                if (event == nCBRepeated)
                    window.Dispatch(800);
                EXPECT_EQ(window.react.empty(), event == nCBPressed || event == nCBRepeated);
                window.Release();
                window.Dispatch();
                EXPECT_TRUE(window.react.empty());
                const std::string told = window.told.Take();
                if (end != OpenedAgain) {
                    EXPECT_TRUE(told.ends_with(event + ';')) << told;
                } else {
                    point.x = 60 - point.x;
                    window.Press(widget, point);
                    EXPECT_TRUE(window.told.Take().starts_with("widget.CB_PRESSED;"));
                }
                if (end != Deleted)
                    window.root->DestroyChild(dialog);
            }
}
