// What holds for all charts.
#include "widgets/charts/chart_test.h"

#include <functional>

namespace {

// Each chart with something on it that nobody sends again.
const struct
{
    // Kept as a reference, so that a test can recognise a class by comparing addresses.
    const WidgetDscr& dscr;
    const char* dim;
    // The order counts: a table gets its columns and lines before the data and look of a field in
    // them.
    ChartSteps steps;
} kShown[] = {
    {BarWidget::Dscr,
     "200,20",
     {{"AN_ORIENTATION", "S_HORIZONTAL"},
      {"AN_POS_ALIGN", "S_CIRCULAR"},
      {"AN_BAR_POS", "1"},
      {"AN_BAR_COLOR", "ColRed"}}},
    {RangeBarWidget::Dscr,
     "40,200",
     {{"CN_ADD_RANGE", "low,0,0,0,255"},
      {"CN_ADD_RANGE", "high,10,255,0,0"},
      {"CN_ADD_MARKER", "limit,30,0,255,0,S_LINE_SOLID,5"}}},
    {ScaleWidget::Dscr, "300,60", {{"AN_TCOLOR", "255,0,0"}, {"AN_LINE_COLOR", "0,0,255"}}},
    {TableWidget::Dscr,
     "300,200",
     {{"CN_ADD_COLUMN", "unit,S_YES,100,ColText,ColWhite,helv12"},
      {"CN_ADD_COLUMN", "ink,S_YES,150,ColText,ColWhite,helv12"},
      {"CN_ADD_LINE", "head"},
      {"CN_ADD_LINE", "1"},
      {"CN_SET_FIELD_DATA", "1,ink,\\1,5,Green"},
      {"CN_SET_FIELD_LOOK", "1,unit,ColWhite,ColRed,helv12"}}},
    {TrendWidget::Dscr,
     "300,200",
     {{"CN_ADD_LINE", "top,ColRed,S_LINE_SOLID,0.9"}, {"CN_ADD_LINE", "low,ColBlue,S_LINE_SOLID,0"}}},
    {ZorLaneWidget::Dscr, "20,200", {{"AN_ARROW_ICON", "Green"}}},
    {ImageDisplayWidget::Dscr,
     "200,150",
     {{"CN_ADD_ITEM", "a,IT_RECT,9,9,40,20,,255,ColRed,S_FILL_SOLID,ColRed,S_LINE_SOLID,1,\\1,5,ColGreen"},
      {"CN_ADD_ITEM", "b,IT_CROSSHAIR,99,50,40,20,,ColBlue,S_LINE_SOLID,1,,,,\\2,ColGreen"}}},
};

} // namespace

class EachChart : public ChartTest
{
};

// Compares a picture taken before the chart is closed with one taken after it was opened again.
// Nothing is sent in between, so the chart must keep all it needs to draw itself.
TEST_F(EachChart, LooksTheSameWhenItIsShownAgain)
{
    for (const auto& [dscr, dim, steps] : kShown) {
        SCOPED_TRACE(dscr.className);
        if (&dscr == &ImageDisplayWidget::Dscr)
            continue; // its marks are sent again
        WidgetBase* chart = Make(dscr, dim, steps);
        const wxImage before = Picture(chart);
        // Two blank pictures would also be equal, so there must first be something on the white
        // ground.
        EXPECT_FALSE(InkOf(before, *wxWHITE).IsEmpty());
        // Closes and reopens the chart, then hides it before the second picture is requested; the
        // check covers both kinds of disappearing.
        chart->Unactivate();
        chart->Activate();
        chart->Show(false);
        EXPECT_EQ(CountChanges(before, Picture(chart)), 0);
        EXPECT_EQ(log.Take(), "");
        // The next class uses the same child name in the same window, so this chart has to go
        // first.
        window.root->DestroyChild(chart);
    }
}

// Whatever an attribute or a command holds: nothing breaks, and with the old values the old picture is back.
TEST_F(EachChart, StandsAnyInput)
{
    // Empty and missing fields, text in place of numbers, negative sizes, and numbers beyond 32
    // bits or close to the limit of a double. The last two look like real image items, so that
    // they get past the check of the item type.
    const std::string values[] = {"",
                                  ",",
                                  ",,,,,,,,,,,,,,,,,,",
                                  "x",
                                  "0",
                                  "0,0",
                                  "-5,-5",
                                  "-99999999999,-99999999999",
                                  "1e30",
                                  "-1e30",
                                  "99999999999,99999999999,99999999999,99999999999",
                                  "a,1e308,-1e308,x,y,z,w",
                                  "0,0x10,1000000,ColRed",
                                  "\\,,,,,,,,,,,,,,,,,,,",
                                  "1,2,3,4,5,6,7,8,9,10,11,12,13,14,15",
                                  "a,IT_RECT,1e30,-99999999999,99999999999,0,,,,,,,,\\x,ColRed",
                                  "b,IT_CROSSHAIR,99999999999,0,-5,-5,,,,,,,,\\x,ColRed"};
    for (const auto& [dscr, dim, steps] : kShown) {
        SCOPED_TRACE(dscr.className);
        WidgetBase* chart = Make(dscr, dim, steps);
        const wxImage before = Picture(chart);
        // Goes through the attributes the class itself describes, so a new one is covered without
        // a change here.
        for (const WidgetPropDscr& row : dscr.props) {
            if (row.prop.Name() == nVisible)
                continue;
            // Read before the first wrong value, since it is what has to bring the old picture
            // back.
            const std::string value = window.Get(chart, row.prop.name);
            for (const std::string& wrong : values) {
                // The result is ignored on purpose: the chart may refuse or accept the value.
                // Reading it back and dispatching events after each one lets trouble show up at
                // once, not after a later value has replaced it.
                chart->PropSet(row.prop.name, wrong);
                window.Get(chart, row.prop.name);
                TestWindow::Dispatch();
            }
            chart->PropSet(row.prop.name, value);
        }
        // This comparison has to stand before the commands. Attributes were put back one by one,
        // but what a command adds or removes is not undone.
        EXPECT_EQ(CountChanges(before, Picture(chart)), 0);
        for (const CommDef& command : dscr.comms)
            for (const std::string& wrong : values)
                chart->DoCommand(command.name, wrong);
        window.Dispatch();
        window.root->DestroyChild(chart);
    }
}

// A callback may close, reopen or delete the dialog while the chart that raised it is still at
// work. Every case is run with each end that suits it, and the chart must not rely on its window
// or itself after the callback returns.
TEST_F(EachChart, MayCloseItsDialogFromACallback)
{
    const struct
    {
        const WidgetDscr& dscr;
        const char* event;
        ChartSteps steps; // the last one raises it; none: a press does
    } cases[] = {
        {TableWidget::Dscr, nCBSelected, {}},
        {TrendWidget::Dscr, nCBResized, {{"AN_DIM", "90,90"}}},
        {ScaleWidget::Dscr, nCBResized, {{"AN_DIM", "90,90"}}},
        {ScaleWidget::Dscr, nCBResized, {{"AN_DISTANCE", "9"}}},
        {ImageDisplayWidget::Dscr, nCBResized, {{"AN_DIM", "90,90"}}},
        {ImageDisplayWidget::Dscr, nCBPressed, {}},
        {ImageDisplayWidget::Dscr, nCBReleased, {}},
        {ImageDisplayWidget::Dscr, nCBActivated, {}},
        {RangeBarWidget::Dscr, nCBPressed, {}},
        {RangeBarWidget::Dscr, nCBActivated, {}},
        {ZorLaneWidget::Dscr, nCBPressed, {}},
        {ZorLaneWidget::Dscr, nCBActivated, {}},
    };
    // Closed and ClosedWhileItOpens do the same in the callback. They differ in when it comes: in
    // the second, the dialog's Activate is still running.
    enum { Closed, OpenedAgain, Deleted, ClosedWhileItOpens };
    // Lives outside the loops, because its x alternates between 20 and 80 across all presses.
    wxPoint point(20, 20);
    for (const auto& [dscr, event, steps] : cases)
        for (const int end : {Closed, OpenedAgain, Deleted, ClosedWhileItOpens}) {
            SCOPED_TRACE(dscr.className + (' ' + std::string(event)) + ' ' + std::to_string(end));
            // A press needs an open dialog, so cases without steps cannot be raised while it
            // opens.
            if (end == ClosedWhileItOpens && steps.empty())
                continue;
            WidgetBase* dialog = window.Make(ContainerWidget, "dialog", {{nDimension, "300,300"}});
            WidgetBase* chart = window.Make(dscr, "chart", {{nDimension, "100,100"}}, dialog);
            // An empty table has nothing to select. The line height equals the height of the
            // chart, 100, to give the press a large target.
            if (&dscr == &TableWidget::Dscr)
                Send(chart, {{"CN_ADD_COLUMN", "a"}, {"CN_ADD_LINE", "1"}, {"AN_LINE_HEIGHT", "100"}});
            // The dialog is closed before the callback is set, so that only the later Activate can
            // raise the event.
            if (end == ClosedWhileItOpens)
                dialog->Unactivate();
            bool isRaised = false;
            window.react["chart." + std::string(event)] = [&] {
                window.react.clear();
                isRaised = true;
                // Closing comes first for all four ends; deleting and reopening build on a closed
                // dialog.
                dialog->Unactivate();
                if (end == Deleted)
                    pTheWidgetFactory->Destroy(dialog);
                if (end == OpenedAgain) {
                    dialog->Activate();
                    dialog->Show(true);
                }
            };
            if (end == ClosedWhileItOpens)
                dialog->Activate();
            else if (steps.empty())
                window.Press(chart, point);
            else
                Send(chart, steps);
            point.x = 100 - point.x; // or the next press would be a double click
            window.Dispatch();
            // Without this check a case whose event never came would pass without having closed
            // anything.
            EXPECT_TRUE(isRaised);
            // A reopened dialog has to be usable, not just alive: it takes another press and is
            // drawn once more.
            if (end == OpenedAgain) {
                window.Press(chart, point);
                point.x = 100 - point.x;
                Picture(chart);
            }
            // In the Deleted case the callback has already destroyed the dialog, and the chart
            // with it.
            if (end != Deleted)
                window.root->DestroyChild(dialog);
        }
}
