// Tables, bars and lane strips on the example's pages.
#include <gtest/gtest.h>

#include "support/operator.h"
#include "support/panel_run.h"

namespace {

// The amount of ink that the first unit gets, in the table.
Rect Amount()
{
    const Point table = GetPlace("ink.table").pos;
    return {table.x + 337, table.y + 77, 143, 77};
}

} // namespace

TEST(Charts, FollowTheMachine)
{
    const ExampleRun run("open ink\nwait 200\npicture ink\n"
                         "machine set ink.black value 7\nmachine let ink.units/U1/Amount 50 + 2\nwait 200\npicture used\n"
                         "open results\nwait 200\npicture good\n"
                         "machine add results.lanes Front1=2\nwait 200\npicture faulty\n"
                         "open ink\nwait 200\npicture back\nend\n");
    EXPECT_EQ(run.errors, "");
    const Picture ink = run.GetPicture("ink"), used = run.GetPicture("used");

    // Ink that runs low changes its number and the length and the colour of its bar, and nothing else.
    const Rect bar = GetPlace("ink.black");
    const int x = bar.pos.x + 10, bottom = bar.pos.y + bar.dim.h - 1;
    EXPECT_EQ(ink.At(x, bottom - 5), 0xffc400u);
    EXPECT_EQ(ink.At(x, bottom - 45), 0xffc400u);
    EXPECT_EQ(used.At(x, bottom - 5), 0xc81e1eu);
    EXPECT_EQ(used.At(x, bottom - 45), ink.At(x, bar.pos.y));
    EXPECT_GT(used.CountChanges(ink, Amount()), 0);
    EXPECT_EQ(used.CountChanges(ink), used.CountChanges(ink, Amount()) + used.CountChanges(ink, bar));
    EXPECT_EQ(used.CountChanges(run.GetPicture("back")), 0);

    const Rect lane = GetPlace("results.front1");
    const Point newest(lane.pos.x + lane.dim.w / 2, lane.pos.y + 16);
    EXPECT_EQ(run.GetPicture("good").At(newest.x, newest.y), 0x96c49cu);
    EXPECT_EQ(run.GetPicture("faulty").At(newest.x, newest.y), 0xc81e1eu);
}
