// What the example's panel shows of the printed sheet.
#include "foundation/utils.h"
#include "support/operator.h"
#include "support/panel_run.h"

#include <gtest/gtest.h>

#include <cstdio>

TEST(Sheet, ShowsWhereMarksAndFaultsLie)
{
    const ExampleRun run(kTableRests + R"(open samples
wait 300
picture waits
machine set samples.head_place value 1,head,200,0
wait 100
picture moved
press samples.back
wait 100
picture back
open faults
wait 300
picture faults
machine row faults.sheets RectTable f1219 RectName=scratch Rect=-253,-56,-139,-6 RectColor=slight / RectName=spot Rect=-15,-15,15,15 RectColor=slight
wait 100
picture moved_fault
end
)");
    EXPECT_EQ(run.errors, "");

    // A sheet is 720 mm wide.
    const Rect sheet = GetPlace("samples.sheet");
    const Picture waits = run.GetPicture("waits"), moved = run.GetPicture("moved");
    const Point middle(sheet.pos.x + sheet.dim.w / 2, sheet.pos.y + 2 + (sheet.dim.h - 38) / 2);
    const auto around = [&](double mm) {
        return Rect(middle.x + static_cast<int>(mm / 720 * (sheet.dim.w - 12)) - 15, middle.y - 15, 30, 30);
    };
    EXPECT_GT(waits.CountChanges(moved, around(-320)), 800);
    EXPECT_GT(waits.CountChanges(moved, around(200)), 800);
    EXPECT_EQ(waits.CountChanges(moved, around(0)), 0);
    EXPECT_GT(moved.CountChanges(run.GetPicture("back"), sheet), 10000);

    // The strip of the first faulty sheet. One of its two faults has moved.
    const Point list = GetPlace("faults.list").pos;
    const Picture before = run.GetPicture("faults"), after = run.GetPicture("moved_fault");
    const auto at = [&](double mm) {
        return Rect(list.x + 10 + static_cast<int>((mm / 720 + 0.5) * 1090) - 10, list.y + 323, 20, 20);
    };
    EXPECT_EQ(before.CountChanges(after, at(247)), 400);
    EXPECT_EQ(before.CountChanges(after, at(0)), 400);
    EXPECT_EQ(before.CountChanges(after, at(-180)), 0);
    EXPECT_EQ(before.At(at(247).GetCenter().x, at(247).GetCenter().y),
              after.At(at(0).GetCenter().x, at(0).GetCenter().y));
}

// Magenta lies off by 0.24 mm to the right and 0.15 mm upwards. The next sheet shows where it was moved, and
// is good again.
TEST(Sheet, ShowsAnInkThatLiesOffUntilItWasMoved)
{
    const Point mark = GetPlace("adjust.sheet").GetCenter();
    const auto at = [&mark](const char* step, int x, int y) {
        return step + (' ' + Point(mark.x + x, mark.y + y).GetString()) + '\n';
    };
    const ExampleRun run(
        "open register\nwait 200\npicture off\nclick 160,565\nopen adjust\nwait 200\n" + at("down", 0, 0) +
        at("move", -30, 19) +
        "up\nwait 100\npress adjust.commit\nwait 100\nopen register\nwait 200\npicture last\n"
        "machine run example/sheet/printing.txt\nwait 200\npicture next\nopen results\nwait 200\n"
        "picture doubtful\nmachine run example/inspection/printing.txt\nwait 200\npicture good\nend\n");
    EXPECT_EQ(run.errors, "");
    EXPECT_EQ(run.GetActions(), "register.marks select magenta\nadjust.offset deliver 24,505\n");
    const Point magenta = GetPlace("register.magenta").pos, cyan = GetPlace("register.cyan").pos;
    const auto look = [&](const char* picture) {
        const Picture seen = run.GetPicture(picture);
        return std::pair(seen.At(cyan.x + 5, cyan.y + 5), seen.At(magenta.x + 5, magenta.y + 5));
    };
    constexpr unsigned kGood = 0xd4d7da, kOff = 0xffc400;
    EXPECT_EQ(look("off"), std::pair(kGood, kOff));
    EXPECT_EQ(look("last"), std::pair(kGood, kOff));
    EXPECT_EQ(look("next"), std::pair(kGood, kGood));
    const Point lane = GetPlace("results.front1").GetCenter(),
                newest(lane.x, GetPlace("results.front1").pos.y + 16);
    EXPECT_EQ(run.GetPicture("doubtful").At(newest.x, newest.y), 0xffc400u);
    EXPECT_EQ(run.GetPicture("good").At(newest.x, newest.y), 0x96c49cu);
}

// The keys go on while they are held.
TEST(Sheet, IsAdjustedWithTheKeys)
{
    const ExampleRun run("open adjust\nhold adjust.up\nwait 1500\nup\npress adjust.reset_y\n"
                         "hold adjust.left\nwait 1500\nup\npress adjust.commit\nwait 100\nend\n");
    EXPECT_EQ(run.errors, "");
    int steps = 0, along = -1;
    EXPECT_EQ(std::sscanf(run.GetActions().c_str(), "adjust.offset deliver %d,%d", &steps, &along), 2);
    EXPECT_GT(steps, 3);
    EXPECT_EQ(along, 0);
}

// The poster has sheets, the job that is chosen then has none until it is printed, and never a picture. What
// was measured on the poster comes back with it, the picture also when its sheets are counted anew.
TEST(Sheet, BelongsToTheJobThatIsPrinted)
{
    const std::string look =
        "open density\nwait 200\npicture density%\nopen measure\nwait 200\npicture measure%\n"
        "open view\nwait 200\npicture view%\nopen register\nwait 200\npicture register%\n"
        "open results\nwait 200\npicture results%\n"
        "open queue\nwait 200\npicture queue%\npress queue.place\nwait 100\n";
    const std::string wineList = "open jobs\nwait 200\nclick 500,300\nwait 200\n",
                      poster = "open jobs\nwait 200\nclick 150,200\nwait 200\n";
    const std::string print = "open run\npress run.start\ntype code.Value 471\npress code.Ok\nwait 4000\n"
                              "press main.stop\nopen view\nwait 200\n";
    const ExampleRun run(kTableRests + ReplaceAll(look, "%", "1") + wineList + ReplaceAll(look, "%", "2") +
                         poster + ReplaceAll(look, "%", "3") + wineList + print +
                         "picture no\nopen results\nwait 200\npicture counted\n" + poster +
                         "machine run example/job/unprinted.txt\n" + print + "picture again\n" + wineList +
                         "open results\nwait 200\npicture kept\nend\n");
    EXPECT_EQ(run.errors, "");
    EXPECT_EQ(run.GetActions(),
              "queue.next setValue 3\njobs.list select job8\njobs.list select job4\n"
              "queue.next setValue 3\njobs.list select job8\npress.start activate\npress.stop activate\n"
              "jobs.list select job4\npress.start activate\npress.stop activate\n"
              "jobs.list select job8\n");
    EXPECT_EQ(run.GetPicture("view1").CountChanges(run.GetPicture("again"), GetPlace("view.sheet")), 0);
    EXPECT_EQ(run.GetPicture("view2").CountChanges(run.GetPicture("no"), GetPlace("view.sheet")), 0);
    const Rect counts = GetPlace("results.job_counts");
    EXPECT_GT(run.GetPicture("results2").CountChanges(run.GetPicture("counted"), counts), 0);
    EXPECT_EQ(run.GetPicture("counted").CountChanges(run.GetPicture("kept"), counts), 0);
    for (const auto& [page, widget] : {std::pair("density", "density.cyan"),
                                       {"measure", "measure.display"},
                                       {"view", "view.sheet"},
                                       {"register", "register.magenta"},
                                       {"results", "results.front1"},
                                       {"queue", "queue.place"}}) {
        const auto picture = [&, name = std::string(page)](const char* time) {
            return run.GetPicture(name + time);
        };
        EXPECT_GT(picture("1").CountChanges(picture("2"), GetPlace(widget)), 1000) << page;
        EXPECT_LT(picture("1").CountChanges(picture("3"), GetPlace(widget)), 100)
            << page; // one more measurement
    }
}
