// Tables, bars and lane strips on the example's pages.
#include <gtest/gtest.h>

#include "support/operator.h"
#include "support/panel_run.h"

namespace {

// The place of a field in the table of inks.
Rect Field(int column, int line)
{
    constexpr int kEdges[] = {0, 79, 278, 453, 629};
    const Point table = GetPlace("ink.table").pos;
    return {table.x + kEdges[column], table.y + 77 * line, kEdges[column + 1] - kEdges[column], 77};
}

std::string Press(const Rect& place)
{
    return "click " + place.GetCenter().GetString() + '\n';
}

} // namespace

TEST(Charts, FollowTheMachine)
{
    const ExampleRun run(Operate("open ink\npicture ink\n" + Press(Field(2, 2)) + "picture cyan\n" +
                                 Press(Field(3, 4)) + "picture yellow\n" + Press(Field(2, 2)) +
                                 "picture again\n"
                                 "machine run example/press/used.txt\nwait 200\npicture used\n"
                                 "open results\nwait 200\npicture good\n"
                                 "machine add results.lanes Front1=2\nwait 200\npicture faulty\n"
                                 "open ink\nwait 200\npicture back\nend\n"));
    EXPECT_EQ(run.errors, "");
    const Picture ink = run.GetPicture("ink"), cyan = run.GetPicture("cyan"), used = run.GetPicture("used");

    // A press tells which field it was.
    const Rect unit = GetPlace("ink.chosen_unit"), value = GetPlace("ink.chosen_value");
    EXPECT_GT(cyan.CountChanges(ink, unit), 0);
    EXPECT_GT(cyan.CountChanges(run.GetPicture("yellow"), unit), 0);
    EXPECT_GT(cyan.CountChanges(run.GetPicture("yellow"), value), 0);
    EXPECT_EQ(cyan.CountChanges(run.GetPicture("again")), 0);

    // Ink that runs low changes its number and the length and the colour of its bar, and nothing else.
    const Rect bar = GetPlace("ink.black");
    const int x = bar.pos.x + 10, bottom = bar.pos.y + bar.dim.h - 1;
    EXPECT_EQ(cyan.At(x, bottom - 5), 0xffc400u);
    EXPECT_EQ(cyan.At(x, bottom - 45), 0xffc400u);
    EXPECT_EQ(used.At(x, bottom - 5), 0xc81e1eu);
    EXPECT_EQ(used.At(x, bottom - 45), ink.At(x, bar.pos.y));
    EXPECT_GT(used.CountChanges(cyan, Field(2, 1)), 0);
    EXPECT_EQ(used.CountChanges(cyan), used.CountChanges(cyan, Field(2, 1)) + used.CountChanges(cyan, bar));
    EXPECT_EQ(used.CountChanges(run.GetPicture("back")), 0);

    const Rect lane = GetPlace("results.front1");
    const Point newest(lane.pos.x + lane.dim.w / 2, lane.pos.y + 16);
    EXPECT_EQ(run.GetPicture("good").At(newest.x, newest.y), 0x96c49cu);
    EXPECT_EQ(run.GetPicture("faulty").At(newest.x, newest.y), 0xc81e1eu);
}
