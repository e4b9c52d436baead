// Lists that the machine keeps, on the example's pages.
#include "support/operator.h"
#include "support/panel_run.h"

#include <gtest/gtest.h>

namespace {

// The n-th job of the list, counted from 1.
Rect Job(int n)
{
    const Point list = GetPlace("jobs.list").pos;
    return {list.x + 10 + (n - 1) % 3 * 420, list.y + 10 + (n - 1) / 3 * 77, 410, 67};
}

// A cell of the table of inks: the units count from 1, the headline is 0.
Rect Cell(const std::string& column, int unit)
{
    const int x = column == "prints" ? 208 : column == "amount" ? 297 : 441;
    const Point table = GetPlace("ink.table").pos;
    return {table.x + x, table.y + 77 * unit, 143, 77};
}

std::string Press(const Rect& place)
{
    return "click " + place.GetCenter().GetString() + "\nwait 200\n";
}

// The buttons of a step selector stand at its ends.
std::string Step(const std::string& selector, int direction)
{
    const Rect place = GetPlace(selector);
    const int x = direction > 0 ? place.pos.x + place.dim.w - 30 : place.pos.x + 30;
    return Press(Rect(x, place.GetCenter().y, 1, 1));
}

} // namespace

TEST(Lists, AreChosenFromAndEdited)
{
    const ExampleRun run(
        "open jobs\nwait 300\npicture jobs\n" + Press(Job(6)) + "picture job\n" + Press(Job(1)) + // is done
        Step("jobs.paper", 1) + "picture recycled\n" + Step("jobs.programme", 1) +
        "machine on jobs.wash select thorough do refuse\n" + Step("jobs.programme", 1) +
        "picture refused\nmachine forget on jobs.wash select thorough do refuse\n" +
        Step("jobs.programme", 1) + "picture thorough\n" + Step("jobs.programme", 1) + // is the last one
        "machine set jobs.list items job3,job4,job21\nmachine row jobs.list - job21 "
        "Text=New\n"
        "machine set jobs.list enable 0\nwait 200\npicture fewer\n" +
        Press(Job(2)) + "machine set jobs.list enable 1\nopen ink\nwait 300\npicture ink\n" +
        Press(Cell("amount", 1)) + "type keypad.Value C60\npress keypad.Ok\nwait 300\npicture taken\n" +
        Press(Cell("water", 2)) +
        "type keypad.Value C88\npress keypad.Ok\nwait 300\npicture wrong\n"
        "type keypad.Value C33\npress keypad.Ok\nwait 300\npicture corrected\n" +
        Press(Cell("amount", 3)) + "type keypad.Value C1\npress keypad.Cancel\nwait 300\npicture given up\n" +
        Press(Cell("prints", 5)) +
        "press choice.Cancel\nwait 200\n"
        "open units\nwait 300\npicture units\npress units.cyan\nwait 200\npicture cyan\n"
        "open run\npress run.guards_left\nwait 200\npicture unlocked\n"
        "direction -1\nwait 200\npicture mirrored\npress run.guards_left\nwait 200\n"
        "open monitor\nwait 300\npress monitor.beside\nwait 100\npicture monitor\nclick 600,300\nwait 200\n"
        "picture camera\nopen register\nwait 300\nclick 160,405\nwait 200\nend\n");
    EXPECT_EQ(run.errors, "");
    EXPECT_EQ(run.GetActions(),
              "jobs.list select job6\n"
              "jobs.paper select recycled\njobs.wash select long\n"
              "jobs.wash select thorough\njobs.wash select thorough\n"
              "ink.units select U1.Amount\nink.cell setValue 60\nink.units select U1.Amount\n"
              "ink.units select U2.Water\nink.cell setValue 88\nink.cell setValue 33\n"
              "ink.units select U2.Water\nink.units select U3.Amount\n"
              "ink.units select U3.Amount\nink.units select U5.Prints\nink.units select U5.Prints\n"
              "units.line select cyan\npress.guards select operator\n"
              "press.guards select drive\nmonitor.layouts select beside\n"
              "monitor.areas select right\n"
              "register.marks select cyan\n");
    const auto changes = [&run](const char* before, const char* after, const Rect& area) {
        return run.GetPicture(before).CountChanges(run.GetPicture(after), area) > 0;
    };
    EXPECT_TRUE(changes("jobs", "job", Job(6)));
    EXPECT_TRUE(changes("jobs", "job", Job(4))) << "the one chosen before";
    EXPECT_TRUE(changes("job", "recycled", GetPlace("jobs.paper")));
    EXPECT_TRUE(changes("recycled", "refused", GetPlace("jobs.programme")));
    EXPECT_TRUE(changes("refused", "thorough", GetPlace("jobs.programme")));
    EXPECT_TRUE(changes("refused", "fewer", Job(17)));
    EXPECT_TRUE(changes("ink", "taken", Cell("amount", 1)));
    EXPECT_TRUE(changes("taken", "corrected", Cell("water", 2)));
    EXPECT_FALSE(changes("corrected", "given up", Cell("amount", 1)));
    EXPECT_TRUE(changes("units", "cyan", GetPlace("units.cyan")));
    EXPECT_TRUE(changes("unlocked", "mirrored", GetPlace("run.guards_left")));
    EXPECT_TRUE(changes("unlocked", "mirrored", GetPlace("run.guards_right"))) << "the same side";
    EXPECT_TRUE(changes("monitor", "camera", GetPlace("monitor.screen")));
}
