// Who may do what at the example's panel, and what else its controls do there.

#include "support/operator.h"
#include "support/panel_run.h"

#include <gmock/gmock.h>

using testing::HasSubstr;
using testing::Not;

namespace {

constexpr unsigned kWhite = 0xffffff;

unsigned Ground(const PanelRun& run, const char* picture, const char* widget)
{
    const Point corner = GetPlace(widget).pos;
    return run.GetPicture(picture).At(corner.x + 3, corner.y + 3);
}

} // namespace

TEST(Operators, HaveRightsOfTheirOwn)
{
    const ExampleRun run(R"(open settings
picture printer
press settings.air
type keypad.Value 5
press keypad.Ok
login technician 1234
picture wrong
type password.Keybd 8642
press password.Ok
picture login
open programs
open settings
picture technician
press settings.air
type keypad.Value 6.1
press keypad.Ok
press main.ask
wait 100
picture help
press settings.air
wait 100
picture text
press main.ask
press main.operator
wait 100
picture back
press settings.air
type keypad.Value 5
press keypad.Ok
picture end
press main.System
press programs.log
end
)");
    EXPECT_EQ(run.errors, "");
    EXPECT_THAT(run.output, Not(HasSubstr("LOGGING ON"))) << "on the page that the technician has left";
    EXPECT_EQ(run.GetActions(), "settings.air setValue 6100.000000\n");
    EXPECT_NE(Ground(run, "printer", "settings.air"), kWhite);
    EXPECT_EQ(Ground(run, "technician", "settings.air"), kWhite);
    EXPECT_NE(Ground(run, "back", "settings.air"), kWhite);

    const auto changes = [&run](const char* before, const char* after, const Rect& area) {
        return run.GetPicture(before).CountChanges(run.GetPicture(after), area);
    };
    const Rect name = GetPlace("main.operator");
    const Point entry = GetPlace("password.Value").pos;
    EXPECT_NE(run.GetPicture("wrong").At(entry.x + 255, entry.y + 11), kWhite) << "refused";
    EXPECT_GT(changes("printer", "login", name), 0);
    EXPECT_EQ(changes("printer", "back", name), 0);
    EXPECT_GT(changes("help", "text", {0, 80, 1280, 800}), 0);
    EXPECT_EQ(changes("back", "end", {0, 0, 1280, 1024}), 0);
}

// The group's key brings back the page that the technician has left, but only for a moment: too short for a
// picture of his notes, so the errors tell when they are asked for.
TEST(Operators, DontSeeTheNotesOfTheTechnician)
{
    const ChangedExample example("dialog/press.stg", "notebook.AN_VISIBLE:S_YES", "notebook.AN_ASKED:S_YES");
    const ExampleRun run("login\nopen programs\npress main.operator\npress main.System\nend\n", "",
                         example.Path());
    EXPECT_EQ(run.errors, "App::PropSet(AN_ASKED S_YES failed\nApp::PropSet(notebook.AN_ASKED) failed\n")
        << "once, for himself";
}

TEST(Operators, AreToldToChooseTheirName)
{
    const ExampleRun run(R"(open login
press login.password
picture asked
type password.Keybd 8642
press password.Ok
picture refused
press password.Cancel
login
press login.password
picture again
end
)");
    EXPECT_EQ(run.errors, "");
    const Rect prompt = GetPlace("password.prompt");
    EXPECT_GT(run.GetPicture("asked").CountChanges(run.GetPicture("refused"), prompt), 0);
    EXPECT_EQ(run.GetPicture("asked").CountChanges(run.GetPicture("again"), prompt), 0);
}

TEST(Operators, LeaveNoPasswordInTheDebugLog)
{
    const ExampleRun run("login technician 1357\ntype password.Keybd 8642\npress password.Ok\n"
                         "open run\nend\n",
                         "--verbose");
    const std::string output = run.GetSteadyOutput();
    EXPECT_THAT(output, HasSubstr("EV_ACC_LEVEL_CHG"));
    for (const char* secret : {"8642", "1357", "quibdenk"})
        EXPECT_THAT(output, Not(HasSubstr(secret)));
}

// Whatever is going on, the next start is like the first.
TEST(Operators, LeaveNothingBehindWhenTheInterfaceGoes)
{
    const ExampleRun run(R"(picture first
login
open programs
press programs.notes
wait 900,600,ffffff
picture notes
press programs.hold
wait 400
picture pressed
login foreman 1
destroy
start
wait 300
picture second
press main.ask
wait 200
destroy
start
wait 300
picture third
end
)");
    EXPECT_EQ(run.errors, "");
    EXPECT_EQ(run.GetPicture("first").CountChanges(run.GetPicture("second")), 0);
    EXPECT_EQ(run.GetPicture("first").CountChanges(run.GetPicture("third")), 0);
    const Point notes(900, 600);
    EXPECT_EQ(run.GetPicture("notes").At(notes.x, notes.y), kWhite);
    EXPECT_EQ(run.GetPicture("pressed").At(notes.x, notes.y), kWhite) << "a press on the panel is behind it";
}

// What is being read stays.
TEST(Operators, AreLoggedOffAfterAWhile)
{
    const std::string help = "press main.headline\nwait 100\npicture help\n";
    const ExampleRun stay(help + "press main.ask\nwait 100\npress main.ask\nwait 100\npicture still\nend\n");
    EXPECT_EQ(stay.errors, "");
    EXPECT_EQ(stay.GetPicture("help").CountChanges(stay.GetPicture("still")), 0)
        << "help mode keeps the page";

    const ChangedExample hasty("dialog/kav.stg", "timeout_time = [0-9]+", "timeout_time = 2");
    const ExampleRun leave("picture first\nlogin\n" + help + "wait 3000\npicture later\nend\n", "",
                           hasty.Path());
    EXPECT_EQ(leave.errors, "");
    const Rect operatorName = GetPlace("main.operator"), page(0, 80, 1280, 800);
    EXPECT_GT(leave.GetPicture("first").CountChanges(leave.GetPicture("help"), operatorName), 0);
    EXPECT_EQ(leave.GetPicture("first").CountChanges(leave.GetPicture("later"), operatorName), 0);
    EXPECT_EQ(leave.GetPicture("help").CountChanges(leave.GetPicture("later"), page), 0);
}

TEST(Operators, EditATableWhileTheyHaveTheRight)
{
    const std::string table = "selector_obj = panel.press.ink.table\n";
    const ChangedExample example("dialog/pf.stg", table, table + "acc_area = settings\n");
    Point cell = GetPlace("ink.table").pos;
    cell += Point(369, 192);
    const std::string press = "wait 300\nclick " + cell.GetString() + "\nwait 200\n";
    const ExampleRun run("open ink\n" + press + "picture printer\nlogin\nopen ink\n" + press +
                             "press keypad.Cancel\nwait 200\npicture technician\npress main.operator\n" +
                             press + "picture locked\nend\n",
                         "", example.Path());
    EXPECT_EQ(run.errors, "");
    EXPECT_EQ(run.GetActions(), "ink.units select U2.Amount\nink.units select U2.Amount\n");
    const Rect place(cell.x - 70, cell.y + 42, 140, 70); // below the one that was pressed
    EXPECT_GT(run.GetPicture("printer").CountChanges(run.GetPicture("technician"), place), 0);
    EXPECT_EQ(run.GetPicture("printer").CountChanges(run.GetPicture("locked"), place), 0);
}

TEST(HelpMode, LeavesADialogThatOpensByItselfToTheOperator)
{
    const AppConfig config(
        {{"main",
          "[DIALOG]\nAN_DIM = 400,300\n[WC_BUTTON = help]\nparent = base\nAN_POS = 0,0\nAN_DIM = 50,50\n"
          "AN_TOOLTIP_TEXT = \\Key\n"},
         {"alarm",
          "[DIALOG]\nAN_DIM = 100,100\n[WC_BUTTON = ok]\nparent = base\nAN_POS = 0,0\nAN_DIM = 100,100\n"
          "AN_FCOLOR = Green\n"}},
        R"([CLUSTER = Start]
startcluster = S_YES
entry_action = OPEN:THIS,main
[TRANSITION]
sm_event = main.help.CB_ACTIVATED
old_cluster = Start
new_cluster = Start
action = help.AN_TOOLTIP_MODE:S_YES
[TRANSITION]
sm_event = jam.EV_VALUE_CHG
old_cluster = Start
new_cluster = Start
action = OPEN_MODAL:THIS,alarm
)",
        "[pfStrDisplay = jam]\niact_name = m.jam\nsm_control = S_YES\n"
        "[pfActivator = ok]\niact_name = m.ok\nobject_name = app.alarm.ok\nuser_action = PRESSED_SHORT\n");
    config.Write("colors.txt", "[C]\nGreen = 0,255,0\n");
    config.Write("dialog/kav.stg", "[CONTROL_LIST_START]\n[CC_TOOLTIP = help]\nAN_DIM = 400,300\n"
                                   "[CONTROL_LIST_END]\n" +
                                       config.Read("dialog/kav.stg"));
    const PanelRun run(config.Path(),
                       "wait 300\nclick 20,20\nwait 300\npicture help\nclick 20,20\nwait 300\npicture text\n"
                       "machine set m.jam value 1\nwait 500\npicture alarm\nclick 180,130\nwait 100\nend\n",
                       "new istrdisplay m.jam\nnew iactivator m.ok");
    EXPECT_EQ(run.errors, "");
    EXPECT_GT(run.GetPicture("help").CountChanges(run.GetPicture("text"), {0, 0, 400, 300}), 0);
    EXPECT_EQ(run.GetPicture("alarm").At(160, 190), 0x00ff00u);
    EXPECT_EQ(run.GetActions(), "m.ok activate\n");
}
