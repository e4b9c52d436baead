// An operator looks for a job in a list that is much longer than the screen.
#include "support/operator.h"
#include "support/panel_run.h"

#include <gtest/gtest.h>

// The script runs first and leaves pictures, actions and requests behind. The checks then compare
// pictures by name, so the steps can be judged in another order than they happened.
TEST(StoredJobs, ArePagedAndPrintedAgain)
{
    // A key that is held pages on. These are fourteen rows, of which nine are seen.
    std::string jobs = "s1";
    for (int job = 2; job <= 42; ++job)
        jobs += ",s" + std::to_string(job);
    // The key stays down for three seconds. The closing "up" lets go of it and is not the name of
    // a key, so hold("up") has the word twice with two meanings.
    const auto hold = [](const std::string& key) { return "hold stored." + key + "\nwait 3000\nup\n"; };
    const Rect list = GetPlace("stored.list"), load = GetPlace("stored.load");
    // A point 60 left of the list's right edge and 40 above its bottom, inside the lowest row.
    // Once the list has been paged to its end, that row is s42.
    const std::string lastItem = "click " + std::to_string(list.pos.x + list.dim.w - 60) + ',' +
                                 std::to_string(list.pos.y + list.dim.h - 40) + '\n';

    // The answer that would come after 4000 ms is forgotten and then run by hand, so the picture
    // "loading" is taken before it and the test needn't wait for it. The row's new state for s42
    // follows, and with it the load key has to go.
    const ExampleRun run("machine set stored.jobs items " + jobs + "\nopen stored\nwait 100\npicture top\n" +
                         hold("down") + "picture below\n" + lastItem +
                         "wait 100\npicture chosen\npress stored.load\nwait 100\npicture loading\n"
                         "machine forget after 4000 run loaded.txt\nmachine run example/job/loaded.txt\n"
                         "machine row stored.jobs state s42 ItemState=0\nwait 100\npicture none\n" +
                         hold("up") +
                         "picture up\npress stored.letters_s\nwait 300\npicture letter\n"
                         "machine set stored.jobs items s7,s8\nwait 100\npicture few\n"
                         "machine set stored.jobs items\nwait 100\npicture empty\nend\n");
    EXPECT_EQ(run.errors, "");
    // Paging is the panel's own affair and brings no action. Neither do the lists that the machine
    // sets afterwards.
    EXPECT_EQ(run.GetActions(), "stored.jobs select s42\nstored.load activate\nstored.letters select s\n");
    // The chosen job came with the last of the pieces.
    EXPECT_NE(run.requests.find("stored.jobs queryvalue s40,s41,s42\n"), std::string::npos) << run.requests;

    // A single differing pixel counts as a change, so EXPECT_FALSE demands that the area is the
    // same to the pixel.
    const auto changes = [&run](const char* before, const char* after, const Rect& area) {
        return run.GetPicture(before).CountChanges(run.GetPicture(after), area) > 0;
    };
    // The list and the mark of its place must move together. Paging back has to restore the very
    // picture of the start, which would fail if the list stopped a row short.
    for (const Rect& area : {list, GetPlace("stored.place")}) {
        EXPECT_TRUE(changes("top", "below", area));
        EXPECT_FALSE(changes("top", "up", area));
    }
    EXPECT_FALSE(changes("top", "below", load));
    EXPECT_TRUE(changes("below", "chosen", load)) << "the key comes with the choice";
    EXPECT_FALSE(changes("below", "none", load)) << "and goes with it";
    EXPECT_TRUE(changes("chosen", "loading", GetPlace("stored.loading"))) << "a lamp is lit meanwhile";
    EXPECT_TRUE(changes("up", "letter", list)) << "the jobs that begin with it";
    EXPECT_TRUE(changes("letter", "few", list));
    EXPECT_FALSE(changes("none", "empty", load));
}

TEST(SampledSheets, ShowTheirMarksOrTheirPictures)
{
    const Rect list = GetPlace("samples.earlier");
    // The middle of the list is the second of three rows. After paging by one the rows are -2, -3
    // and -4, so the click chooses -3.
    const std::string second =
        "click " + std::to_string(list.GetCenter().x) + ',' + std::to_string(list.GetCenter().y) + '\n';
    // Three of the four are seen: however long the key is down, it pages once.
    const ExampleRun run(
        kTableRests +
        "machine set samples.earlier items -1,-2,-3,-4\nopen samples\nwait 300\npicture marks\n"
        "machine row samples.earlier RectTable -1 Rect=-40,-40,40,40 Side=sideFront Type=1\n"
        "wait 100\npicture moved\npress samples.down\nwait 100\npicture below\n" +
        second + "wait 100\npicture chosen\npress samples.pictures\nwait 100\npicture pictures\nend\n");
    EXPECT_EQ(run.errors, "");
    EXPECT_EQ(run.GetActions(), "samples.earlier select -3\n");
    // Every picture is compared with the one just before it, so each step has to show by itself.
    // More than 100 pixels must differ, which a small mark alone might not reach.
    for (const auto& [before, after] : {std::pair("marks", "moved"), std::pair("moved", "below"),
                                        std::pair("below", "chosen"), std::pair("chosen", "pictures")})
        EXPECT_GT(run.GetPicture(before).CountChanges(run.GetPicture(after), list), 100) << after;
    EXPECT_GT(run.GetPicture("moved").CountChanges(run.GetPicture("below"), GetPlace("samples.place")), 0);
}

// Sheets that are taken out in a hurry can have one number.
TEST(SampledSheets, StayChosenWhileOthersCome)
{
    const Rect list = GetPlace("samples.earlier");
    // Three rows fill the list, so a third of its height below the centre is the middle of the
    // third row.
    const Point second = list.GetCenter(), third(second.x, second.y + list.dim.h / 3);
    // The copy gives the sheets -1 and -2 the same number before the page is opened. The second is
    // chosen, then a new sheet arrives and pushes the rows down by one. A choice kept by number or
    // by row would end up on the wrong sheet.
    const ExampleRun run(kTableRests +
                         "machine copy samples.taken/-1/Sheet samples.taken/-2/Sheet\n"
                         "open samples\nwait 300\nclick " +
                         second.GetString() +
                         "\nwait 100\npicture chosen\nmachine run example/sheet/table.txt\n"
                         "wait 100\npicture later\nend\n");
    EXPECT_EQ(run.errors, "");
    // Reads one pixel, 10 right of the list's left edge at the height of the row. Since both
    // points lie on the centre line, half the width leads back to the edge.
    const auto ground = [&](const char* picture, const Point& sheet) {
        return run.GetPicture(picture).At(sheet.x - list.dim.w / 2 + 10, sheet.y);
    };
    // Chosen and plain ground must differ at all, or the two comparisons below would prove
    // nothing. They expect the colours to have changed places: the third row is now the chosen
    // one.
    EXPECT_NE(ground("chosen", second), ground("chosen", third));
    EXPECT_EQ(ground("later", third), ground("chosen", second));
    EXPECT_EQ(ground("later", second), ground("chosen", third));
}

TEST(WaitingSheets, MoveWithThePlaceForTheNextOne)
{
    const ExampleRun run(kTableRests + "open queue\nwait 300\npicture start\n"
                                       "press queue.down\nwait 100\npicture below\n"
                                       "press queue.up\nwait 100\npicture again\n"
                                       "press queue.back\nwait 100\npicture last\n"
                                       "press queue.down\nwait 100\npicture still\n"
                                       "press queue.up\nwait 100\n"
                                       "machine set queue.sheets cursor 3\nwait 100\npicture moved\nend\n");
    EXPECT_EQ(run.errors, "");
    // The place starts at 3: down asks for 4 and up for 3 again. After "back" it is at 9, the end,
    // where down sends nothing, and up then asks for 8.
    EXPECT_EQ(run.GetActions(), "queue.sheets setCursor 4\n"
                                "queue.sheets setCursor 3\n"
                                "queue.back activate\n"
                                "queue.sheets setCursor 8\n");
    const Rect list = GetPlace("queue.place"), bar = GetPlace("queue.bar");
    const auto changes = [&run](const char* before, const char* after, const Rect& area) {
        return run.GetPicture(before).CountChanges(run.GetPicture(after), area) > 0;
    };
    for (const Rect& area : {list, bar}) {
        EXPECT_TRUE(changes("start", "below", area));
        EXPECT_FALSE(changes("start", "again", area));
        EXPECT_TRUE(changes("again", "last", area));
        EXPECT_FALSE(changes("last", "still", area));
        // The machine sets the cursor to 3, where it was at the start, so the whole picture must
        // come back without a key.
        EXPECT_FALSE(changes("start", "moved", area)) << "the machine moves the place, too";
    }
}

// The next sheet is put in at the front, and everything waits until it is dry.
TEST(WaitingSheets, DryAndAreMeasuredOneAfterTheOther)
{
    // Runs the script of the table the given number of times, one step of the press each, and
    // pauses once at the end for the panel to follow.
    const auto wait = [](int times) {
        std::string steps;
        while (times-- > 0)
            steps += "machine run example/sheet/table.txt\n";
        return steps + "wait 100\n";
    };
    // Six steps after the sheet is put in, the queue must look as it did. The seventh dries it,
    // and one more brings its measurement to the page of samples.
    const ExampleRun run(kTableRests + "open samples\nwait 200\npicture before\n" + wait(1) +
                         "picture after\nopen queue\npress queue.front\nwait 100\npicture queue\n"
                         "press queue.place\nwait 100\npicture put\n" +
                         wait(6) + "picture wet\n" + wait(1) +
                         "picture dry\nopen samples\nwait 200\npicture table\n" + wait(1) +
                         "picture measured\nopen queue\npress queue.back\nwait 100\npicture end\nend\n");
    EXPECT_EQ(run.errors, "");
    EXPECT_EQ(run.GetActions(), "queue.front activate\nqueue.next setValue 1\nqueue.back activate\n");
    // Takes the widget's name and looks its place up, as this test compares areas on two pages.
    const auto changes = [&run](const char* before, const char* after, const char* widget) {
        return run.GetPicture(before).CountChanges(run.GetPicture(after), GetPlace(widget)) > 0;
    };
    EXPECT_TRUE(changes("before", "after", "samples.sheet"));
    EXPECT_TRUE(changes("before", "after", "samples.earlier"));
    EXPECT_TRUE(changes("queue", "put", "queue.place"));
    EXPECT_FALSE(changes("put", "wet", "queue.place"));
    EXPECT_TRUE(changes("wet", "dry", "queue.place"));
    EXPECT_TRUE(changes("table", "measured", "samples.earlier"));

    // The upper 300 pixel rows of the list, where the view from the front and the view from the
    // end must differ.
    const Rect list = GetPlace("queue.place"), abovePlace(list.pos.x, list.pos.y, list.dim.w, 300);
    EXPECT_GT(run.GetPicture("queue").CountChanges(run.GetPicture("end"), abovePlace), 0)
        << "free places are seen: the sheets stand before them";
}

TEST(FaultySheets, LetOneOfTheirPicturesBeChosen)
{
    // The pictures of the first sheet that shows. It has three after one step, and two before.
    const Rect list = GetPlace("faults.list");
    // Columns count from 0 and are 361 apart with pictures 356 wide, which leaves a gap of 5.
    // Column 2 starts 15 + 722 = 737 right of the list's edge.
    const auto picture = [&list](int column) {
        return Rect(list.pos.x + 15 + column * 361, list.pos.y + 15, 356, 267);
    };
    const auto choose = [&](int column) { return "click " + picture(column).GetCenter().GetString() + '\n'; };
    // One step down puts f1215 first. Column 2 there is picture f1215.3, as the machine counts
    // from 1. The step up brings f1219 back for its first picture, and the last step down shows
    // f1215 again with nothing of its own chosen.
    const ExampleRun run("machine set faults.sheets items f1219,f1215,f1199\n"
                         "open faults\nwait 500\npress faults.down\nwait 200\npicture start\n" +
                         choose(2) + "wait 100\npicture right\n" + choose(1) +
                         "wait 100\npicture center\npress faults.up\nwait 100\n" + choose(0) +
                         "wait 100\npress faults.down\nwait 100\npicture other\nend\n");
    EXPECT_EQ(run.errors, "");
    EXPECT_EQ(run.GetActions(), "faults.sheets select f1215.3\n"
                                "faults.sheets select f1215.2\n"
                                "faults.sheets select f1219.1\n");
    const Picture start = run.GetPicture("start");
    // "start" was taken before any choice, so a difference from it inside a picture is the mark.
    const auto isMarked = [&](const char* name, int column) {
        return start.CountChanges(run.GetPicture(name), picture(column)) > 0;
    };
    for (int column = 0; column < 3; ++column) {
        SCOPED_TRACE(column);
        // The check covers all three columns, so that a new choice is also seen to take the mark
        // from the old one: in "center" column 2 must be plain again.
        EXPECT_EQ(isMarked("right", column), column == 2);
        EXPECT_EQ(isMarked("center", column), column == 1);
        EXPECT_FALSE(isMarked("other", column)) << "a picture of another sheet is chosen";
    }
}
