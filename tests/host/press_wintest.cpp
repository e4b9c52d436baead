// The example's panel in the hands of an operator.
#include "support/operator.h"
#include "support/panel_run.h"

#include <gmock/gmock.h>

#include <array>
#include <fstream>
#include <map>
#include <regex>
#include <set>

using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {

// Presses every place where a group or a page can have its key, so new pages are opened as well.
std::string OpenAllPages()
{
    std::string steps;
    for (int group = 80; group < 1280; group += 160) {
        steps += "click " + std::to_string(group) + ",985\n";
        for (int page = 80; page < 1280; page += 160)
            steps += "click " + std::to_string(page) + ",915\n";
    }
    return steps + "end\n";
}

// A free place in the text field of a dialog's keypad.
unsigned FieldColour(const Picture& picture)
{
    const Point keypad = GetPlace("keypad.Value").pos;
    return picture.At(keypad.x + 255, keypad.y + 11);
}

// The part of the screen that stays as it is while the press prints: further below, sheets are counted.
Rect Steady()
{
    return {0, 0, 1280, GetPlace("run.printed").pos.y};
}

} // namespace

// An order from its first sheet to the last one. The press stands whenever pages are compared.
TEST(Press, PrintsAnOrder)
{
    const auto look = [](const std::string& when) {
        std::string steps;
        for (const std::string page : {"density", "register", "results"})
            steps += "open " + page + "\nwait 200\npicture " + page + when + '\n';
        return steps;
    };
    const auto print = [](int seconds) {
        std::string steps;
        while (seconds-- > 0)
            steps += "machine run example/press/printing.txt\n";
        return steps;
    };
    const std::string start =
        "open run\npress run.start\ntype code.Value 471\npress code.Ok\nwait 10,10,96c49c\n";
    std::string lessCyan = "open density\n";
    for (int i = 0; i < 6; ++i)
        lessCyan += "step density.cyan_wanted down\n";
    const Point mark = GetPlace("adjust.sheet").GetCenter();

    const ExampleRun run(R"(open jobs
wait 200
click 500,300
wait 200
open card
press card.edit
wait 100
press card_order.copies
type keypad.Value C1600
press keypad.Ok
press card.commit
wait 100
open run
picture stopped
press run.start
type code.Value 1234
press code.Ok
picture wrong
type code.Value 471
press code.Ok
picture starting
wait 10,10,96c49c
picture running
press run.target
type keypad.Value 20000
press keypad.Ok
picture refused
type keypad.Value 9000
press keypad.Ok
picture faster
press run.target
type keypad.Value 8
press keypad.Cancel
picture kept
)" + print(1) + R"(press run.wash
press wash.no
press run.wash
press wash.yes
login
open settings
picture settings
press settings.air
type keypad.Value 6.1
press keypad.Ok
picture entered
press main.stop
open run
picture end
)" + lessCyan + look(" off") +
                         "open register\nclick 160,565\nopen adjust\nwait 200\ndown " + mark.GetString() +
                         "\nmove " + Point(mark.x - 30, mark.y + 19).GetString() +
                         "\nup\nwait 100\npress adjust.commit\nwait 100\n" + start + print(12) +
                         "machine run example/press/jam.txt\nwait 200\n" + look(" right") + R"(open run
wait 200
picture jam
press run.guards_left
wait 100
press run.guards_locked
press run.black_refill
wait 200
picture filled
)" + start + "machine set press.speed value 1440000\n" +
                         print(4) + "press main.stop\nwait 200\npicture complete\n" + look(" complete") +
                         "end\n");
    EXPECT_EQ(run.status, 0);
    EXPECT_EQ(run.errors, "");
    std::string steps;
    for (const char* density : {"1.550000", "1.500000", "1.450000", "1.400000", "1.350000", "1.300000"})
        steps += std::string("density.cyan.wanted setValue ") + density + '\n';
    EXPECT_EQ(run.GetActions(), "jobs.list select job8\n"
                                "card.order.open activate\ncard.paper.open activate\n"
                                "card.copies setValue 1600\n"
                                "card.order.commit activate\ncard.paper.commit activate\n"
                                "press.start activate\n"
                                "press.target setValue 20000\n"
                                "press.target setValue 9000\n"
                                "press.wash activate\n"
                                "settings.air setValue 6100.000000\n"
                                "press.stop activate\n" +
                                    steps +
                                    "register.marks select magenta\nadjust.offset deliver 24,505\n"
                                    "press.start activate\n"
                                    "press.guards select operator\npress.guards select locked\n"
                                    "ink.refill select black\n"
                                    "press.start activate\npress.stop activate\n");

    const Picture stopped = run.GetPicture("stopped"), running = run.GetPicture("running"),
                  faster = run.GetPicture("faster");
    const std::set<unsigned> states{stopped.At(10, 10), run.GetPicture("starting").At(10, 10),
                                    running.At(10, 10)};
    EXPECT_EQ(states.size(), 3u);
    EXPECT_EQ(stopped.CountChanges(run.GetPicture("end"), GetPlace("main.state")), 0);

    const unsigned error = FieldColour(run.GetPicture("wrong"));
    EXPECT_EQ(FieldColour(run.GetPicture("refused")), error);
    EXPECT_NE(FieldColour(faster), error);

    EXPECT_GT(running.CountChanges(faster, GetPlace("main.speed")), 0);
    EXPECT_GT(running.CountChanges(faster, GetPlace("run.target")), 0);
    EXPECT_EQ(faster.CountChanges(run.GetPicture("kept"), Steady()), 0);
    EXPECT_GT(run.GetPicture("settings").CountChanges(run.GetPicture("entered"), GetPlace("settings.air")),
              0);

    // Each page says the same about the sheets: they are off, or they are right.
    constexpr unsigned kAttention = 0xffc400, kRunning = 0x96c49c, kPanel = 0xd4d7da, kFault = 0xc81e1e;
    const Rect bar = GetPlace("density.cyan"), way = GetPlace("register.magenta"),
               lane = GetPlace("results.front1");
    const auto say = [&](const std::string& when) {
        return std::array{run.GetPicture("density" + when).At(bar.GetCenter().x, bar.pos.y + bar.dim.h - 20),
                          run.GetPicture("register" + when).At(way.pos.x + 5, way.pos.y + 5),
                          run.GetPicture("results" + when).At(lane.GetCenter().x, lane.pos.y + 16)};
    };
    EXPECT_EQ(say(" off"), (std::array{kAttention, kAttention, kAttention}));
    EXPECT_EQ(say(" right"), (std::array{kRunning, kPanel, kRunning}));
    EXPECT_EQ(say(" complete"), (std::array{kRunning, kPanel, kRunning}));

    const auto colour = [&run](const char* picture, const char* widget) {
        const Point corner = GetPlace(widget).pos;
        return run.GetPicture(picture).At(corner.x + 4, corner.y + 4);
    };
    EXPECT_EQ(colour("jam", "main.state"), kFault);
    EXPECT_EQ(colour("jam", "run.note"), kFault);
    EXPECT_EQ(colour("jam", "run.black_refill"), kAttention);
    EXPECT_NE(colour("filled", "run.black_refill"), kAttention);
    EXPECT_NE(colour("filled", "run.done"), kAttention);
    EXPECT_EQ(colour("complete", "run.done"), kAttention);
}

TEST(Press, StandsWhereTheHostWantsIt)
{
    const ExampleRun run("picture moved\nend\n", "--origin 150,60");
    const Picture moved = run.GetPicture("moved");
    EXPECT_EQ(moved.At(145, 100), 0u);
    EXPECT_NE(moved.At(155, 100), 0u);
    EXPECT_EQ(moved.At(300, 55), 0u);
    EXPECT_NE(moved.At(300, 65), 0u);
}

// Start is locked until the sheet can have been taken out, and while a guard is open.
TEST(Press, StartsAfterAJamWhenItsGuardsAreLocked)
{
    const std::string start = "press run.start\ntype code.Value 471\npress code.Ok\n",
                      jam = "machine run example/press/jam.txt\nwait 200\n";
    const ExampleRun run(
        "wait 200\npicture ready\n" + start + "wait 10,10,96c49c\npress run.target\n" + jam +
        "picture jam\npress run.start\npress run.guards_locked\nwait 200\npicture still\n"
        "open units\nopen run\npress run.guards_left\nwait 200\n"
        "picture open\npress run.start\npress run.guards_locked\nwait 200\npicture locked\n" +
        start + "end\n");
    EXPECT_EQ(run.errors, "");
    EXPECT_EQ(run.GetActions(), "press.start activate\npress.guards select locked\n"
                                "press.guards select operator\n"
                                "press.guards select locked\npress.start activate\n");
    const Rect note = GetPlace("run.note"), start_key = GetPlace("run.start");
    const Picture ready = run.GetPicture("ready"), jammed = run.GetPicture("jam"),
                  locked = run.GetPicture("locked");
    EXPECT_GT(jammed.CountChanges(ready, note), 0) << "and no keypad covers what to do";
    EXPECT_EQ(jammed.CountChanges(run.GetPicture("still"), note), 0) << "the sheet hasn't been taken out";
    EXPECT_GT(jammed.CountChanges(run.GetPicture("open"), note), 0);
    EXPECT_EQ(locked.CountChanges(ready, note), 0);
    EXPECT_EQ(locked.CountChanges(ready, start_key), 0);
}

// Unit 3 is off. What runs low asks for a refill until the operator reports it, on either page.
TEST(Press, UsesInkAndWaterThatTheOperatorRefills)
{
    std::string sheets = "machine let ink.units/U3/Prints 0\nmachine set ink.water value 30\n"
                         "machine set press.speed value 324000\n";
    for (int i = 0; i < 30; ++i)
        sheets += "machine run example/press/inks_used.txt\n";
    const ExampleRun run("wait 200\npicture before\n" + sheets + R"(wait 200
picture used
open units
wait 200
picture units
open run
press run.cyan_refill
press run.black_refill
press run.yellow_refill
wait 200
picture filled
open ink
wait 200
picture water
press ink.refill
wait 200
picture tank
end
)");
    EXPECT_EQ(run.errors, "");
    EXPECT_EQ(run.GetActions(),
              "ink.refill select black\nink.refill select yellow\nink.refill select water\n");

    const Picture before = run.GetPicture("before"), used = run.GetPicture("used"),
                  filled = run.GetPicture("filled");
    EXPECT_GT(used.CountChanges(before, GetPlace("run.cyan")), 0);
    EXPECT_EQ(used.CountChanges(before, GetPlace("run.magenta")), 0);
    const auto asks = [](const Picture& picture, const std::string& key) {
        const Point corner = GetPlace(key).pos;
        return picture.At(corner.x + 4, corner.y + 4) == 0xffc400;
    };
    const struct
    {
        const char* key;
        bool isLow, isLeftLow;
    } keys[] = {
        {"run.black_refill", true, false},    {"run.cyan_refill", false, false},
        {"run.magenta_refill", false, false}, {"run.yellow_refill", true, false},
        {"run.water_refill", true, true},
    };
    for (const auto& [key, isLow, isLeftLow] : keys) {
        SCOPED_TRACE(key);
        EXPECT_EQ(asks(used, key), isLow);
        EXPECT_EQ(asks(filled, key), isLeftLow);
    }
    const Rect bar = GetPlace("run.black"), tank = GetPlace("ink.water");
    const Point left = GetPlace("units.black_left").pos;
    EXPECT_EQ(used.At(bar.pos.x + 10, bar.pos.y + bar.dim.h - 2), 0xc81e1eu) << "nearly empty";
    EXPECT_EQ(run.GetPicture("units").At(left.x + 4, left.y + 4), 0xc81e1eu);
    EXPECT_TRUE(asks(run.GetPicture("units"), "units.yellow_left"));
    EXPECT_FALSE(asks(run.GetPicture("units"), "units.cyan_left"));
    EXPECT_EQ(filled.At(bar.pos.x + 10, bar.pos.y + 2), 0x868e96u) << "full";
    EXPECT_EQ(run.GetPicture("water").At(tank.pos.x + 10, tank.pos.y + 10), 0xffc400u);
    EXPECT_EQ(run.GetPicture("tank").At(tank.pos.x + tank.dim.w - 10, tank.pos.y + 10), 0x868e96u);
}

// The darkened copy behind a dialog goes on showing the press as it was.
TEST(Press, ShowsAJamInEachDialogThatIsOpen)
{
    const struct
    {
        const char *dialog, *open, *close;
    } cases[] = {
        {"keypad", "open settings\npress settings.air\n", "press keypad.Cancel\n"},
        {"choice", "open ink\nwait 300\nclick 260,200\n", "press choice.Cancel\n"},
        {"job_name", "open name\npress name.job\n", "press job_name.Cancel\n"},
        {"sheets_code", "press name.reset\n", "press sheets_code.Cancel\n"},
        {"closeup", "open measure\npress measure.display\n", "press closeup.close\n"},
        {"password", "open login\npress login.password\n", "press password.Cancel\n"},
    };
    std::string words = "login\n";
    for (const auto& [dialog, open, close] : cases) {
        const std::string picture = std::string("wait 300\npicture ") + dialog;
        words += std::string("machine run example/press/running.txt\nwait 200\n") + open + picture +
                 "\nmachine run example/press/jam.txt\n" + picture + " jammed\n" + close;
    }
    const ExampleRun run(words + "end\n");
    EXPECT_EQ(run.errors, "");
    for (const auto& [dialog, open, close] : cases) {
        SCOPED_TRACE(dialog);
        const Point state = GetPlace(std::string(dialog) + ".state").pos;
        EXPECT_EQ(run.GetPicture(dialog).At(state.x + 5, state.y + 5), 0x96c49cu);
        EXPECT_EQ(run.GetPicture(std::string(dialog) + " jammed").At(state.x + 5, state.y + 5), 0xc81e1eu);
    }
}

TEST(Press, StopsFromTheDialogsThatCoverItsStopKey)
{
    const std::string start = "press run.start\ntype code.Value 471\npress code.Ok\nwait 10,10,96c49c\n";
    const ExampleRun run(start + "press run.target\npress keypad.stop\npicture keypad\n" + start +
                         "press run.wash\npress wash.stop\npicture wash\nend\n");
    EXPECT_EQ(run.errors, "");
    EXPECT_EQ(run.GetActions(), "press.start activate\npress.stop activate\n"
                                "press.start activate\npress.stop activate\n");
    // Neither dialog is left: it would be about a press that runs.
    EXPECT_EQ(run.GetPicture("keypad").CountChanges(run.GetPicture("wash"), Steady()), 0);
}

TEST(Press, StopsFromTheDialogsOfOtherPages)
{
    const std::string start = "open run\npress run.start\ntype code.Value 471\npress code.Ok\n";
    const ExampleRun run(start +
                         "open measure\npress measure.display\npress closeup.stop\npress closeup.close\n" +
                         start + "open login\npress login.password\npress password.stop\nend\n");
    EXPECT_EQ(run.errors, "");
    EXPECT_EQ(run.GetActions(), "press.start activate\npress.stop activate\n"
                                "press.start activate\npress.stop activate\n");
}

TEST(Press, ShowsNoValueThatTheMachineDoesNotGive)
{
    const std::string close = "machine close press.speed\nmachine close press.target\nwait 100\n";
    const ExampleRun run("picture stopped\n" + close + R"(picture closed
machine open press.speed
machine open press.target
press run.start
type code.Value 471
press code.Ok
wait 10,10,96c49c
picture running
)" + close + "picture lost\nend\n");
    EXPECT_EQ(run.errors, "");
    const Picture closed = run.GetPicture("closed"), lost = run.GetPicture("lost");
    EXPECT_GT(closed.CountChanges(run.GetPicture("stopped"), GetPlace("main.speed")), 0);
    EXPECT_GT(lost.CountChanges(run.GetPicture("running"), GetPlace("run.target")), 0);
    EXPECT_EQ(closed.CountChanges(lost, GetPlace("main.speed")), 0);
}

// The operator is faster than the machine: the second value waits when he leaves the page, and the third is
// entered before the page has its data.
TEST(Press, TellsTheMachineEachValueThatWasConfirmed)
{
    const AppConfig config({{"settings", R"([DIALOG]
AN_DIM = 400,300
[WC_KEYB_NUMBER = pad]
parent = base
AN_POS = 0,0
AN_STATE = S_DISABLED
[WC_LABEL = air]
parent = base
AN_POS = 300,0
AN_DIM = 100,50
[WC_BUTTON = ok]
parent = base
AN_POS = 300,50
AN_DIM = 100,50
[WC_BUTTON = leave]
parent = base
AN_POS = 300,250
AN_DIM = 100,50
)"},
                            {"other", "[DIALOG]\nAN_DIM = 400,300\n"}},
                           R"([CLUSTER = Settings]
startcluster = S_YES
entry_action = OPEN:THIS,settings
exit_action = CLOSE:settings
[CLUSTER = Other]
entry_action = OPEN:THIS,other
exit_action = CLOSE:other
[TRANSITION]
sm_event = settings.leave.CB_ACTIVATED
old_cluster = Settings
new_cluster = Other
[TRANSITION]
sm_event = other.base.CB_ACTIVATED
old_cluster = Other
new_cluster = Settings
)",
                           R"([pfStrFillin = air]
iact_name = air
object_name = app.settings.air
event_name = CB_ACTIVATED
obj_edit_field = app.settings.pad
AN_EDIT_MASK = 999
val_prop_name = AN_DISPLAY_T
obj_commit = app.settings.ok
)");
    const std::string leave = "click 350,275\n", free = "machine free air\n", hold = "machine hold air\n";
    const auto enter = [](const char* digit) {
        return std::string("click 350,25\nclick 250,160\nclick ") + digit + ",160\nclick 350,75\n";
    };
    const PanelRun run(config.Path(),
                       "wait 200\n" + hold + enter("40") + enter("110") + leave + free + hold + leave +
                           enter("180") + free + "wait 100\nend\n",
                       "new istrfillin air\nset air value 1");
    EXPECT_EQ(run.errors, "");
    EXPECT_EQ(run.GetActions(), "air setValue 7\nair setValue 8\nair setValue 9\n");
}

// Could a key be found in the debug log, then the log would differ with the code.
TEST(Press, KeepsTheCodeOutOfTheDebugLog)
{
    std::string logs[2];
    for (const int i : {0, 1}) {
        const std::string code = i == 0 ? "1234" : "9876";
        const ExampleRun run("press run.start\ntype code.Value " + code +
                                 "\npress code.Ok\ntype code.Value 471\npress code.Ok\nwait 500\nend\n",
                             "--verbose");
        EXPECT_EQ(run.GetActions(), "press.start activate\n");
        logs[i] = run.GetSteadyOutput(); // an address can hold any digits
        EXPECT_THAT(logs[i], Not(HasSubstr("471")));
    }
    EXPECT_EQ(logs[0], logs[1]);
}

// Some are dark, or have larger texts, or an input method for which the display learns of a window only as it
// takes the focus.
TEST(Press, LooksAndWorksTheSameOnEachDesktop)
{
    const std::string words = "open typing\npicture typing\nopen inch\npress inch.blower\nend\n";
    const ExampleRun usual(words);
    ConfigDir settings;
    settings.Write("gtk-3.0/settings.ini", "[Settings]\ngtk-application-prefer-dark-theme=1\n"
                                           "gtk-font-name=Sans 14\ngtk-xft-dpi=147456\ngtk-im-module=xim\n");
    const std::map<const char*, std::string> desktop = {
        {"GTK_THEME", "Adwaita:dark"}, {"GDK_DPI_SCALE", "1.5"}, {"XDG_CONFIG_HOME", settings.Path()}};
    for (const auto& [name, value] : desktop)
        setenv(name, value.c_str(), 1);
    const ExampleRun other(words);
    for (const auto& [name, value] : desktop)
        unsetenv(name);
    const Rect field = GetPlace("typing.text");
    EXPECT_EQ(other.GetPicture("typing").CountChanges(usual.GetPicture("typing"), field), 0);
    EXPECT_EQ(usual.GetActions(), "inch.blower deliver ON\n");
    EXPECT_EQ(other.GetActions(), usual.GetActions());
}

TEST(Press, OpensAllPagesWithoutAnError)
{
    EXPECT_EQ(ExampleRun(OpenAllPages()).errors, "");
}

TEST(Press, HasAllTextsOfItsPages)
{
    std::set<std::string> texts, missing;
    std::ifstream file("example/texts.txt");
    for (std::string line; std::getline(file, line);)
        if (line.starts_with('@'))
            texts.insert(line.substr(1, line.find(' ') - 1));
    const std::string output = ExampleRun(OpenAllPages(), "--verbose").output;
    const std::regex asked("suchtext=->(.*)<-");
    for (std::sregex_iterator found(output.begin(), output.end(), asked), end; found != end; ++found)
        if (!texts.contains(found->str(1)))
            missing.insert(found->str(1));
    EXPECT_THAT(missing, IsEmpty());
}
