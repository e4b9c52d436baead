// Texts typed on the keyboards of the example's panel.
#include "support/operator.h"
#include "support/panel_run.h"

#include <gtest/gtest.h>

TEST(Typing, BringsANameToTheMachineToTheLetter)
{
    const ExampleRun run(R"(open name
press name.job
wait 300
picture empty
type job_name.Keybd shift teen back , space caps na caps AltGr 4 AltGr e \ shift ' left z
wait 200
picture typed
press job_name.Ok
wait 200
end
)");
    EXPECT_EQ(run.errors, "");
    EXPECT_EQ(run.GetActions(), "name.job setValue Tee, NA€é\\z@\n");
    EXPECT_GT(run.GetPicture("empty").CountChanges(run.GetPicture("typed"), GetPlace("job_name.Value")), 100);
}

TEST(Typing, KeepsACodeToItself)
{
    std::string logs[2];
    for (const int i : {0, 1}) {
        const std::string wrong = i == 0 ? "ae" : "nt";
        const ExampleRun run(
            "open name\npress name.reset\nwait 300\ntype sheets_code.Keybd " + wrong +
                "\npress sheets_code.Ok\nwait 200\npress sheets_code.Cancel\nwait 200\nend\n",
            "--verbose");
        EXPECT_EQ(run.GetActions(), "");
        logs[i] = run.GetSteadyOutput();
    }
    EXPECT_EQ(logs[0], logs[1]);

    const ExampleRun run("open name\npress name.reset\nwait 300\ntype sheets_code.Keybd shift zero7\n"
                         "press sheets_code.Ok\nwait 200\nend\n");
    EXPECT_EQ(run.errors, "");
    EXPECT_EQ(run.GetActions(), "name.reset activate\n");
}
