// What the example's panel shows of the printed sheet.
#include "support/operator.h"
#include "support/panel_run.h"

#include <gtest/gtest.h>

#include <cstdio>

namespace {

const std::string kWineList = "open jobs\nwait 200\nclick 500,300\nwait 200\n",
                  kPoster = "open jobs\nwait 200\nclick 150,200\nwait 200\n";

std::string Look(const std::string& page, const std::string& time)
{
    return "open " + page + "\nwait 200\npicture " + page + time + '\n';
}

} // namespace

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

// A move that wasn't confirmed stays while the same ink is chosen again, and isn't made with another one.
TEST(Sheet, IsAdjustedAnewForAnotherInk)
{
    const std::string move = "open adjust\npress adjust.left\npress adjust.left\n",
                      confirm = "open adjust\npress adjust.commit\nwait 100\n",
                      magenta = "open register\nwait 200\nclick 160,565\nwait 100\n",
                      cyan = "open register\nwait 200\nclick 160,405\nwait 100\n";
    const ExampleRun run(magenta + move + magenta + confirm + move + cyan + confirm + "end\n");
    EXPECT_EQ(run.errors, "");
    EXPECT_EQ(run.GetActions(), "register.marks select magenta\nregister.marks select magenta\n"
                                "adjust.offset deliver 2,0\n"
                                "register.marks select cyan\nadjust.offset deliver 0,0\n");
}

// Two rows of doubtful sheets, with good ones behind each. An ink that isn't printed can't lie off.
TEST(Sheet, IsCountedAmongTheLastHundred)
{
    const struct
    {
        const char* picture;
        int sheets;
        const char* magenta; // how far it lies off
        const char* prints;  // its unit: 1 or 0
        int doubtful;        // percent of the last hundred, or of all while there are less
    } cases[] = {{"off", 50, "0.24,0", "1", 100},
                 {"right", 25, "0,0", "1", 67},
                 {"again", 25, "0.24,0", "1", 75},
                 {"good", 50, "0,0", "1", 25},
                 {"unprinted", 25, "0.24,0", "0", 25}};
    std::string steps = kWineList + "open results\n";
    for (const auto& [picture, sheets, magenta, prints, doubtful] : cases)
        steps += "machine set press.speed value " + std::to_string(sheets * 3600) +
                 "\nmachine let register.inks/magenta/Next " + magenta +
                 "\nmachine let ink.units/U3/Prints " + prints +
                 "\nmachine run example/press/printing.txt\n"
                 "machine forget after 1000 run printing.txt\nwait 200\npicture " +
                 picture + '\n';
    const ExampleRun run(steps + Look("register", "") + "end\n");
    EXPECT_EQ(run.errors, "");
    const Rect bar = GetPlace("results.last");
    for (const auto& [picture, sheets, magenta, prints, doubtful] : cases) {
        SCOPED_TRACE(picture);
        const Picture seen = run.GetPicture(picture);
        int height = 0;
        for (int y = 0; y < bar.dim.h; ++y)
            height += seen.At(bar.pos.x + 20, bar.pos.y + y) == 0xffc400;
        EXPECT_NEAR(height * 100 / bar.dim.h, doubtful, 4);
    }
    const Point magenta = GetPlace("register.magenta").pos;
    EXPECT_EQ(run.GetPicture("register").At(magenta.x + 5, magenta.y + 5), 0xd4d7dau);
}

// The poster has sheets, the job that is chosen then has none. What was measured on the poster comes back
// with it while the press stands.
TEST(Sheet, BelongsToTheJobThatIsChosen)
{
    const std::pair<std::string, const char*> pages[] = {
        {"density", "density.cyan"},      {"measure", "measure.display"}, {"view", "view.sheet"},
        {"register", "register.magenta"}, {"results", "results.front1"},  {"faults", "faults.list"},
        {"queue", "queue.place"}};
    const auto look = [&](const std::string& time) {
        std::string steps;
        for (const auto& page : pages)
            steps += Look(page.first, time);
        return steps + "press queue.place\nwait 100\n";
    };
    const ExampleRun run(kTableRests + look("1") + kWineList + look("2") + kPoster + look("3") + "end\n");
    EXPECT_EQ(run.errors, "");
    EXPECT_EQ(run.GetActions(), "queue.next setValue 3\njobs.list select job8\njobs.list select job4\n"
                                "queue.next setValue 3\n");
    for (const auto& [page, widget] : pages) {
        const Picture first = run.GetPicture(page + '1');
        EXPECT_GT(first.CountChanges(run.GetPicture(page + '2'), GetPlace(widget)), 1000) << page;
        EXPECT_EQ(first.CountChanges(run.GetPicture(page + '3'), GetPlace(widget)), 0) << page;
    }
}

// Once the press has started, the poster's last sheets are no longer those that lie there. Its faults and the
// counts of each job stay known. Only the poster has a picture.
TEST(Sheet, IsGoneWhenTheJobIsChosenAgainAfterPrinting)
{
    const std::string start = "open run\npress run.start\ntype code.Value 471\npress code.Ok\n",
                      stop = "press main.stop\n", print = start + "wait 4000\n" + stop;
    const auto look = [](const std::string& time) {
        return Look("density", time) + Look("view", time) + Look("queue", time) + Look("results", time);
    };
    const ExampleRun run(kTableRests + Look("view", "") + Look("faults", "") + start + stop + kWineList +
                         look("1") + print + Look("view", "_printed") + Look("results", "_printed") +
                         kPoster + start + stop + "wait 3000\n" + look("2") + Look("faults", "2") + print +
                         Look("view", "_again") + kWineList + Look("results", "_kept") + "end\n");
    EXPECT_EQ(run.errors, "");
    const auto changes = [&run](const char* before, const char* after, const char* widget) {
        return run.GetPicture(before).CountChanges(run.GetPicture(after), GetPlace(widget));
    };
    EXPECT_EQ(changes("density1", "density2", "density.inks"), 0);
    EXPECT_EQ(changes("view1", "view2", "view.densities"), 0);
    EXPECT_EQ(changes("queue1", "queue2", "queue.place"), 0);
    EXPECT_GT(changes("view1", "view_printed", "view.black"), 0) << "a density that nobody has measured";
    EXPECT_EQ(changes("results1", "results2", "results.front1"), 0);
    EXPECT_EQ(changes("faults", "faults2", "faults.list"), 0);

    EXPECT_EQ(changes("view1", "view_printed", "view.sheet"), 0);
    EXPECT_EQ(changes("view1", "view2", "view.sheet"), 0) << "stopped before its first sheet";
    EXPECT_EQ(changes("view", "view_again", "view.sheet"), 0);

    EXPECT_GT(changes("results1", "results_printed", "results.job_doubtful"), 0);
    EXPECT_GT(changes("results1", "results_printed", "results.job_doubtful_share"), 0);
    EXPECT_EQ(changes("results_printed", "results_kept", "results.job_counts"), 0);
}
