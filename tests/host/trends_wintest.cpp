// Curves and lanes on the example's pages.
#include "support/operator.h"
#include "support/panel_run.h"

#include <gtest/gtest.h>

namespace {

// Enough for a piece of a curve that stands out while the press adds its own values.
std::string Repeat(const std::string& value)
{
    // The first value stands without a comma and the loop adds 39 more, which makes 40 with no
    // comma at the end.
    std::string values = value;
    for (int i = 1; i < 40; ++i)
        values += ',' + value;
    return values;
}

} // namespace

TEST(Trends, GoOnAndShowWhatIsChosen)
{
    // The keys are pressed in the order speed, temperature, speed before "again" is taken, so the
    // last one pressed has to win over the others.
    const ExampleRun run(
        "open trend\nwait 200\npicture speed\n"
        "machine add press.course Speed=" +
        Repeat("9000") + " Temperature=" + Repeat("200") +
        "\n"
        "wait 200\npicture faster\npress trend.temperature\nwait 200\npicture temperature\n"
        "press trend.speed\npress trend.temperature\npress trend.speed\nwait 200\npicture again\n"
        "open course\nwait 200\npicture densities\n"
        "machine add course.densities Sheet=1600 Black=2.4 Cyan=1.4 Magenta=1.3 Yellow=1.2\n"
        "wait 200\npicture black\nmachine add course.densities Magenta=" +
        Repeat("0.24") + "\nwait 200\npicture missing\nend\n");
    EXPECT_EQ(run.errors, "");
    const Rect curve = GetPlace("trend.curve");
    // A speed of 9000 lies 6000 below 15000, and rows count from the top, hence 6000/15000 or 40 %
    // of the height. The column is 20 inside the right edge, where the newest values stand.
    const int right = curve.pos.x + curve.dim.w - 20, y = curve.pos.y + curve.dim.h * 6000 / 15000;
    // Searches seven rows around the expected one for a colour other than that near the top of the
    // same column. The margin of 3 allows for rounding and the line's width.
    const auto hasCurve = [&](const std::string& picture, int row) {
        const Picture shown = run.GetPicture(picture);
        for (int near = row - 3; near <= row + 3; ++near)
            if (shown.At(right, near) != shown.At(right, curve.pos.y + 5))
                return true;
        return false;
    };
    EXPECT_FALSE(hasCurve("speed", y));
    EXPECT_TRUE(hasCurve("faster", y));
    EXPECT_FALSE(hasCurve("temperature", y));
    // A temperature of 200 is expected a fifth of the height above the bottom.
    EXPECT_TRUE(hasCurve("temperature", curve.pos.y + curve.dim.h * 20 / 25));
    EXPECT_TRUE(hasCurve("again", y));

    const Picture black = run.GetPicture("black"), densities = run.GetPicture("densities");
    EXPECT_GT(black.CountChanges(densities, GetPlace("course.curves")), 0);
    EXPECT_GT(black.CountChanges(densities, GetPlace("course.sheet_scale")), 0);
    // New values move the scale of sheets on, but the scale of densities must stand still.
    EXPECT_EQ(black.CountChanges(densities, GetPlace("course.density_scale")), 0);
    const Rect curves = GetPlace("course.curves");
    // A strip 20 wide and 7 high around 88 % of the height, near the bottom, where the low magenta
    // values must appear.
    const Rect nearlyNone(curves.pos.x + curves.dim.w - 40, curves.pos.y + curves.dim.h * 88 / 100 - 3, 20,
                          7);
    EXPECT_GT(run.GetPicture("missing").CountChanges(black, nearlyNone), 0);
}
