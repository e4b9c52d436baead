// Tables, bars and lane strips on the example's pages.
#include "support/operator.h"
#include "support/panel_run.h"

#include <gtest/gtest.h>

namespace {

// The amount of ink that the first unit gets, in the table.
Rect Amount()
{
    const Point table = GetPlace("ink.table").pos;
    return {table.x + 297, table.y + 77, 143, 77};
}

} // namespace

TEST(Charts, FollowTheMachine)
{
    const ExampleRun run("wait 200\npicture run\nmachine set ink.black value 7\nwait 200\npicture used\n"
                         "open ink\nwait 200\npicture ink\n"
                         "machine let ink.units/U1/Amount 50 + 2\nwait 200\npicture more\n"
                         "open results\nwait 200\npicture doubtful\n"
                         "machine add results.lanes Front1=2\nwait 200\npicture faulty\n"
                         "open ink\nwait 200\npicture back\nend\n");
    EXPECT_EQ(run.errors, "");

    // Ink that runs low changes the length and the colour of its bar, an amount its number, and nothing else.
    const Picture full = run.GetPicture("run"), used = run.GetPicture("used");
    const Rect bar = GetPlace("run.black");
    const int x = bar.pos.x + 10, bottom = bar.pos.y + bar.dim.h - 1;
    EXPECT_EQ(full.At(x, bottom - 5), 0xffc400u);
    EXPECT_EQ(full.At(x, bottom - 45), 0xffc400u);
    EXPECT_EQ(used.At(x, bottom - 5), 0xc81e1eu);
    EXPECT_EQ(used.At(x, bottom - 45), full.At(x, bar.pos.y));
    EXPECT_EQ(used.CountChanges(full), used.CountChanges(full, bar));
    const Picture ink = run.GetPicture("ink"), more = run.GetPicture("more");
    EXPECT_GT(more.CountChanges(ink, Amount()), 0);
    EXPECT_EQ(more.CountChanges(ink), more.CountChanges(ink, Amount()));
    EXPECT_EQ(more.CountChanges(run.GetPicture("back")), 0);

    const Rect lane = GetPlace("results.front1");
    const Point newest(lane.pos.x + lane.dim.w / 2, lane.pos.y + 16);
    EXPECT_EQ(run.GetPicture("doubtful").At(newest.x, newest.y), 0xffc400u);
    EXPECT_EQ(run.GetPicture("faulty").At(newest.x, newest.y), 0xc81e1eu);
}
