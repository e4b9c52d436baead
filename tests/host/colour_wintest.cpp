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
