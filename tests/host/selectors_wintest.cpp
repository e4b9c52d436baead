// Lists that the operator chooses from, in the example's panel.
#include "support/operator.h"
#include "support/panel_run.h"

#include <gtest/gtest.h>

namespace {

const Rect kRow{645, 645, 630, 150}, kBelowPlace{15, 485, 450, 150}, kHeadline{15, 90, 470, 70};

} // namespace

TEST(Selectors, BringTheOperatorsChoiceToTheMachine)
{
    const std::string nextPage = "click 1239,720\n";
    std::string lastPage;
    for (int page = 0; page < 5; ++page)
        lastPage += nextPage;
    const ExampleRun run(
        kTableRests + "open queue\nwait 300\npicture queue\n" + lastPage + "picture end\n" + nextPage +
        "picture still\nclick 240,435\nwait 100\npicture inserted\n"
        "open density\nwait 300\npicture density\nstep density.cyan_wanted up\nwait 100\npicture stepped\n"
        "open card\nwait 300\npicture card\nclick 230,790\nwait 100\npicture turned\n"
        "open register\nwait 300\npicture register\nclick 160,245\nwait 100\npicture picked\n"
        "click 20,770\nwait 100\npicture nearest\nend\n");
    EXPECT_EQ(run.errors, "");
    EXPECT_EQ(run.GetActions(),
              "queue.next setValue 3\n"
              "density.cyan.wanted setValue 1.650000\n"
              "register.marks select black\n"
              "register.marks select yellow\n"); // the nearest mark
    const auto changes = [&run](const char* before, const char* after, const Rect& area) {
        return run.GetPicture(before).CountChanges(run.GetPicture(after), area) > 0;
    };
    EXPECT_TRUE(changes("queue", "end", kRow));
    EXPECT_FALSE(changes("end", "still", kRow)) << "the last sheet has been reached";
    EXPECT_TRUE(changes("still", "inserted", kBelowPlace));
    EXPECT_TRUE(changes("density", "stepped", GetPlace("density.cyan_wanted")));
    EXPECT_TRUE(changes("card", "turned", kHeadline));
    EXPECT_TRUE(changes("picked", "nearest", GetPlace("register.chosen")));
}
