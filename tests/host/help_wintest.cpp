// Cameras, results and help in the example's panel.
#include "support/operator.h"
#include "support/panel_run.h"

#include <gmock/gmock.h>

TEST(Help, LeavesThePressInTheOperatorsHands)
{
    const ExampleRun run(R"(picture idle
press run.start
type code.Value 471
press code.Ok
wait 10,10,96c49c
open monitor
wait 100
picture monitor
press monitor.delivery
wait 100
picture chosen
open results
wait 100
picture few
machine forget after 1000 run printing.txt
machine set results.last_faulty value 900
wait 100
picture many
press main.ask
wait 100
picture help
click 640,600
wait 100
picture text
press main.stop
wait 100
picture stopped
press main.ask
wait 100
picture end
end
)");
    EXPECT_EQ(run.errors, "");
    EXPECT_THAT(run.GetActions(), testing::HasSubstr("monitor.cameras select delivery\n"));
    EXPECT_THAT(run.GetActions(), testing::EndsWith("press.stop activate\n"));

    const auto changes = [&run](const char* before, const char* after, const Rect& area) {
        return run.GetPicture(before).CountChanges(run.GetPicture(after), area);
    };
    EXPECT_GT(changes("monitor", "chosen", GetPlace("monitor.screen")), 0);
    const Point bar = GetPlace("results.last").pos;
    EXPECT_NE(run.GetPicture("few").At(bar.x + 20, bar.y + 75), 0xc81e1eu);
    EXPECT_EQ(run.GetPicture("many").At(bar.x + 20, bar.y + 75), 0xc81e1eu);

    const Rect page(0, 80, 1280, 800), aboveThePress(450, 490, 50, 60);
    EXPECT_EQ(changes("many", "help", page), page.dim.w * page.dim.h);
    EXPECT_GT(changes("help", "text", aboveThePress), 0) << "as large as the page's own text";
    EXPECT_EQ(changes("text", "stopped", page), 0) << "help stays";
    EXPECT_EQ(changes("stopped", "idle", GetPlace("main.state")), 0) << "and what the press does is seen";
    EXPECT_EQ(changes("many", "end", GetPlace("results.sheet")), 0);
}

TEST(Inspection, ForgetsTheFaultsOfSheetsThatAreCountedAnew)
{
    // The job beside the poster is chosen, and then the poster again.
    Point poster = GetPlace("jobs.list").pos, other = poster;
    poster += Point(160, 125);
    other += Point(475, 125);
    const std::string reset =
        "open name\npress name.reset\ntype sheets_code.Keybd shift zero7\npress sheets_code.Ok\n";
    const auto view = [](const std::string& time) { return "open view\nwait 300\npicture " + time + '\n'; };
    const ExampleRun run(R"(open faults
wait 300
picture faults
open camera
wait 300
picture camera
)" + view("view") + reset +
                         view("anew") +
                         "open run\npress run.start\ntype code.Value 471\npress code.Ok\nwait 4000\n" +
                         reset + view("printing") + "press main.stop\n" + reset + R"(open jobs
click )" + other.GetString() +
                         "\nwait 100\nclick " + poster.GetString() + R"(
open faults
wait 300
picture none
open camera
wait 300
picture nothing
open results
wait 300
picture results
end
)");
    EXPECT_EQ(run.errors, "");
    const auto isGround = [&run](const char* picture, const char* widget) {
        const Rect place = GetPlace(widget);
        return run.GetPicture(picture).At(place.pos.x + 40, place.pos.y + 60) ==
               run.GetPicture(picture).At(place.pos.x + 2, place.pos.y + place.dim.h - 2);
    };
    EXPECT_FALSE(isGround("faults", "faults.list"));
    EXPECT_TRUE(isGround("none", "faults.list"));
    EXPECT_FALSE(isGround("camera", "camera.picture"));
    EXPECT_TRUE(isGround("nothing", "camera.picture"));
    EXPECT_TRUE(isGround("results", "results.job"));
    const Picture sheet = run.GetPicture("view");
    EXPECT_GT(sheet.CountChanges(run.GetPicture("anew"), GetPlace("view.sheet")), 1000);
    EXPECT_EQ(sheet.CountChanges(run.GetPicture("printing"), GetPlace("view.sheet")), 0);
}
