// An operator makes the press ready for the next job.
#include "support/operator.h"
#include "support/panel_run.h"

#include <gmock/gmock.h>

#include <regex>

namespace {

// The heading of the present page of a card
Rect Heading()
{
    return GetPlace("card_order.heading");
}

// The second row of the list begins with the poster.
std::string ChooseJob(int column, int row = 1)
{
    Point job = GetPlace("jobs.list").pos;
    job += Point(150 + 420 * column, 48 + 77 * row);
    return "open jobs\nwait 200\nclick " + job.GetString() + "\nwait 200\n";
}

constexpr char kTabInks[] = "click 380,790\n", kStepUp[] = "step density.cyan_wanted up\nwait 200\n";

} // namespace

TEST(Job, IsMadeReady)
{
    const ExampleRun run(
        std::string("login\nopen inch\nhold inch.right\nwait 500\npicture turning\nup\n") +
        "hold inch.zone2\nwait 100\npicture lit\nup\npress inch.blower\nwait 100\n"
        "picture inch\nhold inch.blower\nwait 1200\nup\n"
        "open view\npicture view\npress view.sheet\npicture touched\n"
        "open touch\npress touch.sheet\nwait 100\n"
        "open density\npicture density\n" +
        kStepUp + "picture denser\nmachine set density.cyan.wanted info 1,1.65\n" + kStepUp +
        "picture refused\n"
        "open card\nwait 100\npicture order\npress card.edit\nwait 100\npress card_order.copies\n"
        "type keypad.Value C0\npress keypad.Ok\npicture copies\npress card.commit\nwait 100\n"
        "picture kept\npress card.edit\nwait 100\npress card_order.copies\n"
        "type keypad.Value C9\npress keypad.Ok\npress card.cancel\nwait 100\npicture cancelled\n"
        "press card.next\npicture paper\npress card.next\npicture front\n"
        "press card.next\npicture back\npress card.prev\npicture front again\n" +
        "press card.prev\npicture paper again\n" + kTabInks + "picture front by tab\n" + ChooseJob(1) +
        "open card\nwait 100\npicture other job\nend\n");
    EXPECT_EQ(run.errors, "");
    // How often a held key reports depends on the time.
    EXPECT_EQ(std::regex_replace(run.GetActions(), std::regex("(inch.run deliver 1.000000\n)+"), "$1"),
              "inch.run deliver 1.000000\ninch.run deliver 0.000000\n"
              "inch.light deliver -180:-260:0:260\ninch.light deliver OFF\n"
              "inch.blower deliver ON\ninch.blower deliver OFF\n"
              "view.spot deliver 0,0\nview.items select position\n"
              "touch.lamp deliver 0,0\ntouch.reference setValue 0,0\ntouch.light activate\n"
              "density.cyan.wanted setValue 1.650000\ndensity.cyan.wanted setValue 1.700000\n"
              "card.order.open activate\ncard.paper.open activate\ncard.front.open activate\n"
              "card.back.open activate\ncard.copies setValue 0\n"
              "card.order.commit activate\ncard.paper.commit activate\ncard.inks.commit activate\n"
              "card.order.open activate\ncard.paper.open activate\ncard.front.open activate\n"
              "card.back.open activate\ncard.copies setValue 9\n"
              "card.order.cancel activate\ncard.paper.cancel activate\ncard.inks.cancel activate\n"
              "jobs.list select job5\n");

    const auto changes = [&run](const char* before, const char* after, const Rect& area) {
        return run.GetPicture(before).CountChanges(run.GetPicture(after), area) > 0;
    };
    EXPECT_TRUE(changes("turning", "inch", GetPlace("inch.motion")));
    EXPECT_TRUE(changes("lit", "inch", GetPlace("inch.lamp")));
    EXPECT_TRUE(changes("view", "touched", GetPlace("view.place")));
    EXPECT_TRUE(changes("density", "denser", GetPlace("density.cyan_wanted")));
    EXPECT_FALSE(changes("denser", "refused", GetPlace("density.cyan_wanted")));
    EXPECT_TRUE(changes("order", "kept", GetPlace("card_order.copies")));
    EXPECT_TRUE(changes("order", "kept", GetPlace("card.tabs"))) << "there is nothing to print now";
    EXPECT_FALSE(changes("order", "other job", GetPlace("card.tabs")));
    EXPECT_FALSE(changes("kept", "cancelled", Rect(0, 80, 1280, 800)));
    EXPECT_TRUE(changes("order", "paper", Heading()));
    EXPECT_TRUE(changes("front", "back", Heading()));
    EXPECT_FALSE(changes("front", "front again", Heading()));
    EXPECT_FALSE(changes("paper", "paper again", Heading()));
    EXPECT_FALSE(changes("front", "front by tab", Heading()));
}

// While a stored job is loaded, the operator presses another one and looks for more, or chooses one of the
// day. The first one stays in the list when another comes.
TEST(Job, IsTheOneThatWasAskedFor)
{
    const Point first = GetPlace("stored.list").pos;
    const auto press = [&first](int column) {
        return "click " + std::to_string(first.x + 150 + 366 * column) + ',' + std::to_string(first.y + 40) +
               "\nwait 200\n";
    };
    const std::string load = "open stored\nwait 200\n" + press(0) + "press stored.load\n",
                      loaded = "wait 4200\nopen run\nwait 200\n";
    const ExampleRun run(load + press(1) + "press stored.letters_s\n" + loaded +
                         "open stored\npress stored.letters_all\nopen run\n"
                         "machine set job.printed value 7\nwait 200\n"
                         "picture loaded\nmachine set job.name value \\Bakery calendar, autumn\nwait 200\n"
                         "picture asked for\n" +
                         load + ChooseJob(1) + "open run\nwait 200\npicture chosen\n" + loaded +
                         "picture later\nopen stored\nwait 200\n" + press(1) + "press stored.load\n" +
                         loaded + ChooseJob(2, 5) + "open run\nwait 200\npicture first\nend\n");
    EXPECT_EQ(run.errors, "");
    EXPECT_EQ(run.GetActions(), "stored.jobs select s1\nstored.load activate\nstored.jobs select s2\n"
                                "stored.letters select s\nstored.letters select all\n"
                                "stored.jobs select s1\nstored.load activate\njobs.list select job5\n"
                                "stored.jobs select s2\nstored.load activate\njobs.list select 18\n");
    const Rect name = GetPlace("run.name");
    EXPECT_EQ(run.GetPicture("loaded").CountChanges(run.GetPicture("asked for"), name), 0);
    EXPECT_GT(run.GetPicture("loaded").CountChanges(run.GetPicture("chosen"), name), 0);
    EXPECT_EQ(run.GetPicture("chosen").CountChanges(run.GetPicture("later"), name), 0);
    EXPECT_EQ(run.GetPicture("loaded").CountChanges(run.GetPicture("first"), GetPlace("run.job")), 0)
        << "with its printed sheets";
}

// Each job has its own data, and finds them again. Its name is no longer than all pages can show.
TEST(Job, IsTheSameOnEachPage)
{
    const std::string pages[] = {"run", "name", "card"};
    std::string words;
    const auto look = [&](const std::string& when) {
        for (const std::string& page : pages)
            words += "open " + page + "\nwait 200\npicture " + page + when + '\n';
    };
    look(" before");
    words +=
        "open name\npress name.job\ntype job_name.Keybd calendarfortheyearaftertheyear\npress job_name.Ok\n";
    look(" renamed");
    words += ChooseJob(1);
    look(" other");
    words += "destroy\nstart\nwait 300\n" + ChooseJob(0);
    look(" again");
    const ExampleRun run(words + "end\n");
    EXPECT_EQ(run.errors, "");
    EXPECT_EQ(run.GetActions(),
              "job.name setValue \\calendarfortheyearaftert\njobs.list select job5\njobs.list select job4\n");

    const Rect workspace(0, 80, 1280, 800);
    for (const std::string& page : pages) {
        SCOPED_TRACE(page);
        const Picture renamed = run.GetPicture(page + " renamed");
        EXPECT_EQ(renamed.CountChanges(run.GetPicture(page + " before"), workspace) > 0, page != "card");
        EXPECT_GT(renamed.CountChanges(run.GetPicture(page + " other"), workspace), 0);
        EXPECT_EQ(renamed.CountChanges(run.GetPicture(page + " again"), workspace), 0);
    }
}

// More copies are ordered, printed as well, and another job is chosen.
TEST(Job, IsCompleteWhenAllCopiesArePrinted)
{
    const auto print = [](const std::string& sheets) {
        return "machine set job.turns value " + sheets +
               "\nmachine run example/press/printing.txt\nwait 200\npicture " + sheets + '\n';
    };
    const ExampleRun run(print("11999") + print("12000") + R"(open card
wait 100
press card.edit
wait 100
press card_order.copies
type keypad.Value C12001
press keypad.Ok
press card.commit
open run
wait 200
picture more
)" + print("12001") +
                         "machine run example/press/running.txt\nwait 200\npicture running\n"
                         "machine run example/press/stop.txt\n" +
                         ChooseJob(1) + ChooseJob(0) + "open run\nwait 200\npicture next\nend\n");
    EXPECT_EQ(run.errors, "");
    EXPECT_THAT(run.GetActions(), testing::EndsWith("\njobs.list select job5\n"))
        << "a job that is done stays";
    const Point note = GetPlace("run.done").pos;
    const std::pair<const char*, bool> pictures[] = {{"11999", false}, {"12000", true},   {"more", false},
                                                     {"12001", true},  {"running", true}, {"next", false}};
    for (const auto& [picture, isComplete] : pictures) {
        SCOPED_TRACE(picture);
        EXPECT_EQ(run.GetPicture(picture).At(note.x + 5, note.y + 5) == 0xffc400, isComplete);
    }
    EXPECT_GT(run.GetPicture("12001").CountChanges(run.GetPicture("running"), GetPlace("run.done")), 0)
        << "the press has to be stopped first";
}

// The printer may not change the inks, and the next operator finds no edit of his.
TEST(Job, OpensToEachOperatorWhatHeMayChange)
{
    const std::string
        printer = "card.order.open activate\ncard.paper.open activate\n",
        inks = "card.front.open activate\ncard.back.open activate\n",
        cancel = "card.order.cancel activate\ncard.paper.cancel activate\ncard.inks.cancel activate\n";
    const std::string openInks = std::string("open card\nwait 100\n") + kTabInks;
    const ExampleRun run(openInks + "press card.edit\npress card.cancel\npress card.prev\npress card.edit\n" +
                         "login\nmachine close card.front.open\nmachine open card.front.open\n" + openInks +
                         "press card.edit\nend\n");
    EXPECT_EQ(run.errors, "");
    EXPECT_EQ(run.GetActions(), printer + cancel + printer + inks);

    const ExampleRun first("login\n" + openInks + "press card.edit\nend\n");
    EXPECT_EQ(first.errors, "");
    EXPECT_EQ(first.GetActions(), printer + inks) << "nobody has opened the page before";

    const ChangedExample changed("acc_ctrl.txt", "job_inks,S_ACC_READ,S_ACC_WRITE", "job_inks,S_ACC_READ");
    const ExampleRun without("login\n" + openInks +
                                 "press card.edit\npress main.operator\npress card.edit\nend\n",
                             "", changed.Path());
    EXPECT_EQ(without.errors, "");
    EXPECT_EQ(without.GetActions(), cancel + printer) << "not who he is counts, but what he may do";
}

// The operator leaves the page, or the panel is taken down, while the data are open or being committed.
TEST(Job, OutlivesItsPageInTheMiddleOfAnEdit)
{
    const std::string open = "card.order.open activate\ncard.paper.open activate\ncard.front.open activate\n"
                             "card.back.open activate\n";
    const ExampleRun run(R"(login
open card
press card.edit
open run
open card
picture edited
press main.card
press card.cancel
wait 100
press card.edit
machine hold card.paper.commit
press card.commit
open run
machine free card.paper.commit
open card
picture committed
press card.edit
destroy
start
languages English
login
open card
press card.edit
machine hold card.inks.commit
press card.commit
destroy
machine free card.inks.commit
start
open card
picture started
end
)");
    EXPECT_EQ(run.errors, "");
    EXPECT_EQ(
        run.GetActions(),
        open + "card.order.cancel activate\ncard.paper.cancel activate\ncard.inks.cancel activate\n" + open +
            "card.order.commit activate\ncard.paper.commit activate\ncard.inks.commit activate\n" + open +
            open + "card.order.commit activate\ncard.paper.commit activate\ncard.inks.commit activate\n");
    const Picture committed = run.GetPicture("committed");
    EXPECT_GT(committed.CountChanges(run.GetPicture("edited"), GetPlace("card.edit")), 0);
}
