// Texts typed on the keyboards of the example's panel.
#include "support/operator.h"
#include "support/panel_run.h"

#include <gtest/gtest.h>

#include <regex>

// Shift holds for one letter and "back" takes the n away, which leaves Tee. The letters between
// the two caps come out large. "left" steps before the @, so the z lands between it and the
// backslash.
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
    EXPECT_EQ(run.GetActions(), "job.name setValue \\Tee, NA€é\\z@\n");
    EXPECT_GT(run.GetPicture("empty").CountChanges(run.GetPicture("typed"), GetPlace("job_name.Value")), 100);
}

// The same keys are typed twice, first without shift. The refused code must bring no action and
// leave the keyboard open, since the second try doesn't press name.reset again.
TEST(Typing, BringsACodeWithLetters)
{
    const ExampleRun run(R"(open name
press name.reset
wait 300
type sheets_code.Keybd zero7
press sheets_code.Ok
wait 200
picture refused
type sheets_code.Keybd shift zero7
press sheets_code.Ok
wait 200
end
)");
    EXPECT_EQ(run.errors, "");
    EXPECT_EQ(run.GetActions(), "job.reset activate\n");
    const Point entry = GetPlace("sheets_code.Value").pos;
    EXPECT_EQ(run.GetPicture("refused").At(entry.x + 500, entry.y + 10), 0xff0000u);
}

TEST(Typing, KeepsACodeToItself)
{
    // A small panel of its own with fixed positions, so that the test can click keys by their
    // coordinates.
    const AppConfig config({{"main", R"([DIALOG]
[WC_BUTTON = start]
parent = base
AN_POS = 0,0
AN_DIM = 100,50
)"},
                            {"code", R"([DIALOG]
AN_DIM = 400,300
[WC_LABEL = Headline]
parent = base
[WC_LABEL = Icon]
parent = base
[WC_DISPLAY = Value]
parent = base
AN_DIM = 290,50
[WC_BUTTON = Ok]
parent = base
AN_POS = 300,0
AN_DIM = 50,50
[WC_BUTTON = Cancel]
parent = base
AN_POS = 350,0
AN_DIM = 50,50
[WC_KEYB_ASCII = Keybd]
parent = base
AN_POS = 0,50
AN_INI_FILE = example/keyboard/English
)"}},
                           "",
                           "[pfActivator = start]\niact_name = m.start\nobject_name = app.main.start\n"
                           "user_action = PRESSED_SHORT\nkeyb_name = app.code\nsecret = saw\n");
    const std::string application = config.Read("app.stg"), dialog = "code = code";
    // The flag is added to the file that the configuration has written. If the entry weren't found
    // there, regex_replace would leave the text as it is.
    config.Write("app.stg",
                 std::regex_replace(application, std::regex(dialog), dialog + ",S_ASCII_KEYBOARD"));
    // Neighbouring keys are 65 apart, and the lower row is 65 down and 15 to the right. The last
    // click is the middle of Ok, which is 50 wide and starts at 300,0.
    const std::string q = "click 98,148\n", w = "click 163,148\n", a = "click 113,213\n",
                      s = "click 178,213\n", ok = "click 325,25\n";
    // Each code gets a run of its own with verbose output. The first click opens the keyboard, and
    // "destroy" ends the interface whether the code was taken or not.
    const auto type = [&](const std::string& code) {
        return PanelRun(config.Path() + " --verbose",
                        "wait 300\nclick 50,25\nwait 300\n" + code + ok + "destroy\nend\n",
                        "new iactivator m.start");
    };
    // Both wrong codes have three letters like the right one, so only which letters they are can
    // make the outputs differ.
    const PanelRun wrong = type(q + w + a), other = type(s + s + q), right = type(s + a + w);
    EXPECT_EQ(wrong.GetSteadyOutput(), other.GetSteadyOutput());
    EXPECT_EQ(wrong.GetActions() + other.GetActions(), "");
    EXPECT_EQ(wrong.status, 0) << "the interface went with the keyboard open";
    EXPECT_EQ(right.GetActions(), "m.start activate\n");
}
