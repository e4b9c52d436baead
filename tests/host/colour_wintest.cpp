// The colour pages of the example.
#include <gtest/gtest.h>

#include "support/operator.h"
#include "support/panel_run.h"

TEST(Colour, IsJudgedByTheLastMeasurementAndTheToleranceInForce)
{
    const ExampleRun run(Operate("open measure\nwait 200\npicture good\n"
                                 "press measure.take\nwait 300\npicture near\n"
                                 "machine set measure.tolerance value 200\nwait 200\npicture tighter\n"
                                 "machine set measure.device value S_NO\nwait 200\npicture away\nend\n"));
    EXPECT_EQ(run.errors, "");
    // The lower end of the bar for delta E
    const Rect display = GetPlace("measure.display");
    const Point bar(display.pos.x + 470 - 29 * 780 / 60 + 26, display.pos.y + 390 + 25 * 780 / 60 - 10);
    const auto at = [&](const char* picture) { return run.GetPicture(picture).At(bar.x, bar.y); };
    EXPECT_EQ(at("good"), 0x96ffaau);
    EXPECT_EQ(at("near"), 0xffffaau);
    EXPECT_EQ(at("tighter"), 0xffaaaau);
    EXPECT_EQ(at("away"), 0xc4c8ccu);
}

TEST(Colour, PlaneShowsItsItemsAndFollowsTheZoom)
{
    const ExampleRun run(
        Operate("open canvas\nwait 200\npicture whole\nhold canvas.half\nwait 200\npicture half\n"
                "up\nwait 200\npicture again\nopen help\nopen canvas\nwait 200\npicture back\nend\n"));
    EXPECT_EQ(run.errors, "");
    const Rect plane = GetPlace("canvas.plane");
    const Point middle = plane.GetCenter();
    const Picture whole = run.GetPicture("whole"), half = run.GetPicture("half");
    const Point field(middle.x + 200, middle.y + 140);
    EXPECT_EQ(whole.At(field.x, field.y), 0xc81e78u);
    EXPECT_EQ(half.At(field.x, field.y), 0xd4d7dau);
    EXPECT_EQ(half.At(middle.x + 100, middle.y + 70), 0xc81e78u);
    EXPECT_EQ(whole.CountChanges(run.GetPicture("again"), plane), 0);
    EXPECT_EQ(whole.CountChanges(run.GetPicture("back"), plane), 0);
}
