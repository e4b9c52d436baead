// The colour pages of the example.
#include "foundation/utils.h"
#include "support/operator.h"
#include "support/panel_run.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

namespace {

// The display of a measurement keeps together in its middle: places are sixtieths of its smaller side from
// there. The reference stands at 6,3, and 16.5 are the tolerance.
unsigned At(const Picture& picture, const std::string& display, double x, double y)
{
    const Rect place = GetPlace(display);
    const double share = std::min(place.dim.w, place.dim.h) / 60.0;
    const Point middle = place.GetCenter();
    return picture.At(middle.x + std::lround(x * share), middle.y + std::lround(y * share));
}

unsigned BarE(const Picture& picture, const std::string& display)
{
    return At(picture, display, -27, 24);
}

constexpr unsigned kGood = 0x96ffaa, kNearly = 0xffffaa, kBad = 0xffaaaa;

} // namespace

TEST(Colour, IsJudgedByTheLastMeasurementAndTheToleranceInForce)
{
    const std::string page = "measure.display", large = "closeup.display";
    const ExampleRun run(R"(open measure
wait 200
picture good
machine set measure.measured value
wait 200
picture missing
machine set density.magenta value 1.54
press measure.take
wait 200
picture near
press measure.limit
type keypad.Value 2.0
press keypad.Ok
wait 200
picture tighter
press measure.display
wait 200
picture large
press closeup.display
press measure.display
wait 200
picture again
press closeup.close
press measure.cmc
press measure.display
wait 200
picture cmc
machine set press.state value TXT_STATE_STARTING
wait 200
picture starting
press closeup.close
press measure.ab
machine set measure.device value AWAY
wait 200
picture away
press measure.display
wait 200
picture covered
end
)");
    EXPECT_EQ(run.errors, "");
    EXPECT_EQ(run.GetActions(), "measure.take activate\n"
                                "measure.limit setValue 200.000000\n"
                                "measure.by_cmc activate\n"
                                "measure.by_ab activate\n");
    const Picture tighter = run.GetPicture("tighter"), first = run.GetPicture("large");
    EXPECT_EQ(BarE(run.GetPicture("good"), page), kGood);
    EXPECT_EQ(BarE(run.GetPicture("near"), page), kNearly);
    EXPECT_EQ(BarE(tighter, page), kBad);

    // The first measured point lies 0.3 to the left and 0.24 above, and goes with its value.
    EXPECT_EQ(At(run.GetPicture("good"), page, 6 - 1.98, 3 - 1.58), 0x000000u);
    EXPECT_EQ(At(run.GetPicture("missing"), page, 6 - 1.98, 3 - 1.58), 0xffffffu);
    // The next one lies 1.35 to the right and 1.08 below.
    EXPECT_EQ(At(tighter, page, 6 + 11.14, 3 + 8.91), 0x000000u);
    EXPECT_EQ(At(first, large, 6 + 11.14, 3 + 8.91), 0x000000u);
    EXPECT_EQ(BarE(first, large), kBad);
    EXPECT_EQ(first.CountChanges(run.GetPicture("again")), 0);
    EXPECT_EQ(At(run.GetPicture("cmc"), large, 6 + 6.96, 3 + 5.57), 0x000000u);
    EXPECT_EQ(BarE(run.GetPicture("cmc"), large), kGood);
    EXPECT_GT(run.GetPicture("cmc").CountChanges(run.GetPicture("starting"), GetPlace("closeup.state")), 0);

    const Picture away = run.GetPicture("away");
    EXPECT_EQ(BarE(away, page), 0xd4d7dau);
    EXPECT_EQ(away.CountChanges(run.GetPicture("covered")), 0);
}

// A cross marks an earlier measurement. The first sheet of a job has none.
TEST(Colour, IsMeasuredAnewForEachJob)
{
    const std::string look = "open measure\nwait 200\npicture ";
    const ExampleRun run(look + "poster\nopen jobs\nwait 200\nclick 500,300\nwait 200\n" +
                         "machine run example/colour/printing.txt\n" + look + "first\nend\n");
    EXPECT_EQ(run.errors, "");
    // The poster's cross lies 1 to the left and 0.7 above.
    EXPECT_NE(At(run.GetPicture("poster"), "measure.display", 6 - 6.5, 3 - 4.55), 0xffffffu);
    EXPECT_EQ(At(run.GetPicture("first"), "measure.display", 6 - 6.5, 3 - 4.55), 0xffffffu);
}

// Too much magenta is wanted: some sheets later each page says so. Until then they have too little of it.
TEST(Colour, FollowsTheWantedDensityOnAllPages)
{
    const std::string look =
        "open density\nwait 200\npicture density%\nopen measure\nwait 200\npicture measure%\n"
        "open course\nwait 200\npicture course%\nopen view\nwait 200\npicture view%\n";
    std::string sheets;
    for (int i = 0; i < 12; ++i)
        sheets += "machine run example/colour/printing.txt\nmachine run example/sheet/printing.txt\n";
    const std::string step = "step density.magenta_wanted up\nwait 100\n";
    const ExampleRun run(ReplaceAll(look, "%", "1") + "open density\n" + step + step + step +
                         "picture wanted\nopen measure\nwait 200\npicture little\n" + sheets +
                         ReplaceAll(look, "%", "2") + "end\n");
    EXPECT_EQ(run.errors, "");
    EXPECT_EQ(run.GetActions(),
              "density.magenta.wanted setValue 1.500000\ndensity.magenta.wanted setValue 1.550000\n"
              "density.magenta.wanted setValue 1.600000\n");
    const Rect bar = GetPlace("density.magenta");
    const Point ink(bar.GetCenter().x, bar.pos.y + bar.dim.h - 20);
    EXPECT_EQ(run.GetPicture("density1").At(ink.x, ink.y), 0x96c49cu);
    EXPECT_EQ(run.GetPicture("wanted").At(ink.x, ink.y), 0xffc400u);
    EXPECT_EQ(run.GetPicture("density2").At(ink.x, ink.y), 0x96c49cu);
    EXPECT_EQ(BarE(run.GetPicture("measure1"), "measure.display"), kGood);
    EXPECT_EQ(BarE(run.GetPicture("little"), "measure.display"), kBad);
    EXPECT_EQ(BarE(run.GetPicture("measure2"), "measure.display"), kGood);
    for (const auto& [page, widget] : {std::pair("course", "course.curves"), {"view", "view.magenta"}})
        EXPECT_GT(run.GetPicture(page + std::string("1"))
                      .CountChanges(run.GetPicture(page + std::string("2")), GetPlace(widget)),
                  0)
            << page;
}

TEST(Colour, PlaneShowsItsItemsAndFollowsTheZoom)
{
    const ExampleRun run(
        "open canvas\nwait 200\npicture whole\nhold canvas.half\nwait 200\npicture half\n"
        "up\nwait 200\npicture again\nopen help\nopen canvas\nwait 200\npicture back\nend\n");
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
