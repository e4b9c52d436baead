/*
 * Runs the panel as a program, on small configurations or on the example, and checks what it
 * leaves behind: exit status, error text, output and pixels. A test writes dialogs, a state
 * machine and forms into an AppConfig, then hands PanelRun the arguments, the operator's steps
 * and, where needed, a script for the simulated machine. The run is over once the PanelRun exists,
 * so environment and configuration must be ready before it. Pictures are named in the steps and
 * fetched by the same names. Clicks are plain window coordinates and depend on the positions in
 * the dialogs.
 */
#include "support/panel_run.h"

#include <gmock/gmock.h>

#include <cstdio>
#include <cstdlib>
#include <regex>
#include <set>

using testing::HasSubstr;

namespace {

// A dialog and a modal one, with a key each that opens and closes it.
struct ModalConfig : AppConfig
{
    ModalConfig()
        : AppConfig({{"dlg", R"(
                [DIALOG]
                AN_FCOLOR = 0,0,200
                [WC_CONTAINER = open]
                parent = base
                AN_POS = 300,0
                AN_DIM = 100,50
)"},
                     {"top", R"(
                [DIALOG]
                AN_DIM = 200,100
                [WC_CONTAINER = close]
                parent = base
                AN_POS = 0,0
                AN_DIM = 100,50
                AN_FCOLOR = 0,200,0
)"}},
                    R"(
                [CLUSTER = A]
                startcluster = S_YES
                entry_action = OPEN:THIS,dlg
                [TRANSITION]
                sm_event = dlg.open.CB_ACTIVATED
                old_cluster = A
                new_cluster = A
                action = OPEN_MODAL:THIS,top
                [TRANSITION]
                sm_event = top.close.CB_ACTIVATED
                old_cluster = A
                new_cluster = A
                action = CLOSE:top
)")
    {
    }
};
// The open key covers 300 to 400 by 0 to 50, and this is its middle.
constexpr char kOpen[] = "click 350,25\n";
// The middle of the close key is 50,25 within its dialog, whose corner comes to stand at 100,100.
// A change to the key's place or size has to be followed here.
constexpr char kClose[] = "click 150,125\n";

} // namespace

TEST(Panel, ShowsItselfOnXWhateverTheDesktopPrefers)
{
    // Set before the run so that the panel inherits it; the 1 replaces a value that is there
    // already. It is removed straight after the run, so that later tests in this process do not
    // start with it.
    setenv("GDK_BACKEND", "wayland", 1);
    const PanelRun run(ModalConfig().Path(), "wait 100\npicture panel\nend\n");
    unsetenv("GDK_BACKEND");
    EXPECT_EQ(run.status, 0) << run.errors;
    EXPECT_EQ(run.GetPicture("panel").At(100, 100), 0x0000c8u);
}

TEST(Panel, OpensAModalDialogOverADarkenedPictureAndClosesItAgain)
{
    const ModalConfig config;
    const PanelRun run(config.Path(), std::string("picture before\n") + kOpen + "picture modal\n" + kClose +
                                          "picture after\n" + kOpen + "picture again\nend\n");
    EXPECT_EQ(run.status, 0);
    EXPECT_EQ(run.errors, "");
    const Picture before = run.GetPicture("before"), modal = run.GetPicture("modal");
    EXPECT_EQ(before.At(50, 50), 0x0000c8u);
    // The blue of 200 falls to 125, five eighths of it. As whole pictures are compared below,
    // closing must bring back the full colour, and a second opening must darken it by the same
    // amount.
    EXPECT_EQ(modal.At(50, 50), 0x00007du);
    EXPECT_EQ(modal.At(150, 125), 0x00c800u);
    EXPECT_EQ(before.CountChanges(run.GetPicture("after")), 0);
    EXPECT_EQ(modal.CountChanges(run.GetPicture("again")), 0);
}

TEST(Panel, StartsAfreshWhateverWasOpen)
{
    const std::string restart = "destroy\nunits\nstart\n"; // a null handle does nothing
    const ModalConfig config;
    // The restarts meet three situations: nothing opened, the modal dialog open, and the modal
    // dialog opened and closed again. Each must end in the picture of the first start.
    const PanelRun run(config.Path(), "start\npicture first\n" + restart + "picture second\n" + kOpen +
                                          restart + "picture third\n" + kOpen + kClose + restart +
                                          "picture fourth\ndestroy\npicture gone\nend\n");
    EXPECT_EQ(run.status, 0);
    EXPECT_EQ(run.errors, "");
    const Picture first = run.GetPicture("first");
    for (const char* name : {"second", "third", "fourth"})
        EXPECT_EQ(first.CountChanges(run.GetPicture(name)), 0) << name;
    EXPECT_EQ(run.GetPicture("gone").At(5, 5), 0x000000u) << "the main frame is hidden";
}

// The machine is slow, and would go on for ever with what the press has begun.
TEST(Panel, EndsAPressBeforeTheInterfaceGoes)
{
    const AppConfig config({{"dlg", R"([DIALOG]
[WC_BUTTON = jog]
parent = base
AN_DIM = 100,100
[WC_CONTAINER = lamp]
parent = base
AN_POS = 100,0
AN_DIM = 100,100
)"}},
                           "", R"([pfPointerCbList = jog]
iact_name = jog
object_name = app.dlg.jog
val_cb_ass = go,stop,CB_PRESSED,CB_RELEASED,AN_STATE
[pfStrDisplay = lamp]
iact_name = lamp
object_name = app.dlg.lamp
val_prop_name = AN_FCOLOR
)");
    // destroy comes while the button is down and jog is held, so the freeing of jog has to be
    // arranged before it. up follows destroy, so the stop cannot stem from the finger. The lamp's
    // value lives in the machine and outlasts the restart: go made it green, and red in the last
    // picture shows that stop was delivered.
    const PanelRun run(
        config.Path(),
        "start\ndown 50,50\npicture held\nmachine hold jog\nmachine after 200 free jog\ndestroy\nup\n"
        "start\npicture gone\nend\n",
        "new ipointer jog\nnew istrdisplay lamp\non jog deliver go do set lamp value 0,200,0\n"
        "on jog deliver stop do set lamp value 200,0,0");
    EXPECT_EQ(run.errors, "");
    EXPECT_EQ(run.GetPicture("held").At(150, 50), 0x00c800u);
    EXPECT_EQ(run.GetPicture("gone").At(150, 50), 0xc80000u);
}

TEST(Panel, WritesTheSameLinesAtEachStart)
{
    const PanelRun run("--verbose example", "start\ndestroy\nstart\ndestroy\nend\n");
    const std::string lines = run.GetSteadyOutput();
    // Two equal rounds must give two equal halves. Two empty halves would be equal too, which is
    // why a known line is looked for as well.
    EXPECT_EQ(lines.substr(0, lines.size() / 2), lines.substr(lines.size() / 2));
    EXPECT_THAT(lines, HasSubstr("Kav::Init(panel)\n"));
}

TEST(Panel, NamesWhatIsWrongBeforeAnythingStarts)
{
    const struct
    {
        const char *arguments, *steps, *machine, *error;
    } cases[] = {
        {"--nonsense example", "", "", "unknown option --nonsense"},
        {"--for -1 example", "", "", "--for: out of range: -1"},
        {"example --origin 5", "", "", "--origin: no point: 5"},
        {"example --gamma", "", "", "--gamma needs a value"},
        {"", "", "", "usage"},
        {"example", "units\njump 3\n", "", ":2: jump 3: unknown step"},
        {"example", "wait 5s\n", "", ":1: wait 5s: no number: 5s"},
        {"example", "unit mm,TXT_MM,,1\n", "", "five items expected"},
        {"example", "", "new nonsense x", "nonsense"},
    };
    for (const auto& [arguments, steps, machine, error] : cases) {
        SCOPED_TRACE(error);
        const PanelRun run(arguments, steps, machine);
        EXPECT_EQ(run.status, 2);
        EXPECT_EQ(run.output, "");
        EXPECT_THAT(run.errors, HasSubstr(error));
    }
    // This step is well formed and fails on a name that the machine does not have. It stands
    // outside the table because nothing is asked of its output.
    const PanelRun run("example", "machine set nobody value 1\n");
    EXPECT_EQ(run.status, 2);
    EXPECT_THAT(run.errors, HasSubstr("nobody"));
}

TEST(Panel, EndsWithStatusOneWhenTheStartFails)
{
    const AppConfig config({{"dlg", "[WC_CONTAINER = a]\n"}});
    // The script is empty and the start fails all the same, so a start does not need a step of its
    // own.
    const PanelRun refused(config.Path(), "");
    EXPECT_EQ(refused.status, 1);
    EXPECT_THAT(refused.errors, HasSubstr("parent missing for widget a\n"));
    EXPECT_THAT(refused.errors, HasSubstr("Kav::Init() ProcessConfig failure\nKAV->Init() failure\n"));

    // No destroy stands between the two starts, so the names of the first are still taken when the
    // second adds its controls.
    const PanelRun twice("example", "start\nstart\n");
    EXPECT_EQ(twice.status, 1);
    EXPECT_THAT(twice.errors,
                HasSubstr("Kav::AddControl failure - ambiguous name in '[CC_ACCESS = access]'\n"));

    const PanelRun missing("nowhere", "");
    EXPECT_EQ(missing.status, 1);
    EXPECT_THAT(missing.errors, HasSubstr("kav_create1\n"));
    EXPECT_THAT(missing.errors, HasSubstr("File ->nowhere/icon.txt<- open failed"));
}

TEST(Panel, GoesOnAfterAFaultyStateMachine)
{
    // For a press, 1 equals 2 fails and 1 equals 1 holds, so the way leads to Nowhere, which is
    // not defined. The press must leave the dialog blue, and the release must still find cluster A
    // active to turn it green.
    const AppConfig config({{"dlg", "[DIALOG]\nAN_FCOLOR = 0,0,255\n"}}, R"(
        [CLUSTER = A]
        startcluster = S_YES
        entry_action = OPEN:THIS,dlg
        [TRANSITION]
        sm_event = dlg.base.CB_PRESSED
        old_cluster = A
        condition = 1,2,OP_EQUAL
        new_cluster = A
        condition = 1,1,OP_EQUAL
        new_cluster = Nowhere
        [TRANSITION]
        sm_event = dlg.base.CB_RELEASED
        old_cluster = A
        new_cluster = A
        action = dlg.base.AN_FCOLOR:0,255,0
)");
    const PanelRun run(config.Path(), "down 50,50\npicture pressed\nup\npicture released\nend\n");
    EXPECT_EQ(run.status, 0);
    EXPECT_EQ(run.errors, "StateMachine: GetCluster:  Nowhere missing in state machine ->app<-\n");
    EXPECT_EQ(run.GetPicture("pressed").At(50, 50), 0x0000ffu);
    EXPECT_EQ(run.GetPicture("released").At(50, 50), 0x00ff00u);
}

// Whatever a press does to the dialog in which it is going on, the next press works.
TEST(Panel, LetsAPressTakeItsOwnDialogAway)
{
    const AppConfig config(
        {{"dlg", "[DIALOG]\nAN_FCOLOR = 0,0,255\n"}, {"top", "[DIALOG]\nAN_DIM = 100,100\n"}},
        R"(
        [CLUSTER = A]
        startcluster = S_YES
        entry_action = OPEN:THIS,dlg
        [TRANSITION]
        sm_event = dlg.base.CB_PRESSED
        old_cluster = A
        new_cluster = A
        action = CLOSE:dlg
        action = OPEN:THIS,dlg
        [TRANSITION]
        sm_event = top.base.CB_PRESSED
        old_cluster = A
        new_cluster = A
        action = AN_VISIBLE:S_NO
        action = CLOSE:top
        action = AN_VISIBLE:S_YES
        [TRANSITION]
        sm_event = dlg.base.CB_RELEASED
        old_cluster = A
        new_cluster = A
        action = OPEN_MODAL:THIS,top
)");
    std::string steps = "picture before\n";
    // In each round the first press closes and reopens dlg, and its release opens top. The second
    // press hits top, which goes while the application is hidden. The release after that must not
    // open top again, or it would stand in the last picture.
    for (int i = 0; i < 10; ++i)
        steps += "click 50,50\nclick 200,150\n";
    const PanelRun run(config.Path(), steps + "picture after\nend\n");
    EXPECT_EQ(run.status, 0);
    // The message is cut out as often as it comes, so its number is left open; any other text
    // fails the test.
    EXPECT_EQ(std::regex_replace(run.errors, std::regex("Create before destroyed\n"), ""), "");
    EXPECT_EQ(run.GetPicture("before").CountChanges(run.GetPicture("after")), 0);
}

// By the machine or by an action. What changes meanwhile is seen afterwards, and a key in it works.
TEST(Panel, GoesOnWithWhatWasFoldedAway)
{
    // There are two ways to fold. The size form sets AN_DIM of inner from the machine, and the
    // fold key sets that of panel, its parent, by an action. The lamp and the stop key lie in
    // inner, so both ways take them off the screen.
    const AppConfig config({{"dlg", R"([DIALOG]
AN_FCOLOR = 0,0,255
[WC_CONTAINER = panel]
parent = base
AN_DIM = 200,100
AN_FCOLOR = 0,0,255
[WC_CONTAINER = inner]
parent = panel
AN_DIM = 200,100
[WC_CONTAINER = lamp]
parent = inner
AN_DIM = 100,100
[WC_BUTTON = stop]
parent = inner
AN_POS = 100,0
AN_DIM = 100,100
[WC_CONTAINER = level]
parent = base
AN_POS = 0,200
AN_DIM = 0,0
AN_FCOLOR = 255,0,0
[WC_CONTAINER = fold]
parent = base
AN_POS = 300,0
AN_DIM = 100,100
)"}},
                           R"([CLUSTER = A]
startcluster = S_YES
entry_action = OPEN:THIS,dlg
[TRANSITION]
sm_event = dlg.fold.CB_PRESSED
old_cluster = A
new_cluster = A
action = dlg.panel.AN_DIM:0,0
[TRANSITION]
sm_event = dlg.fold.CB_RELEASED
old_cluster = A
new_cluster = A
action = dlg.panel.AN_DIM:200,100
)",
                           R"([pfStrDisplay = size]
iact_name = size
object_name = app.dlg.inner
val_prop_name = AN_DIM
[pfStrDisplay = lamp]
iact_name = lamp
object_name = app.dlg.lamp
val_prop_name = AN_FCOLOR
[pfStrDisplay = level]
iact_name = level
object_name = app.dlg.level
val_prop_name = AN_DIM
[pfActivator = stop]
iact_name = stop
object_name = app.dlg.stop
user_action = PRESSED_SHORT
)");
    // The place of stop is clicked three times, but the first click comes while it is folded away,
    // so two activations are expected. The lamp gets a new colour during each folding, to be seen
    // after the unfolding. A level of 0,50 shows that one side of zero is enough to hide a widget.
    const PanelRun run(
        config.Path(), R"(machine set level value 50,50
picture first
machine set level value 0,50
machine set size value 0,0
machine set lamp value 0,200,0
picture folded
click 150,50
machine set level value 80,50
machine set size value 200,100
picture back
click 150,50
down 350,50
machine set lamp value 200,0,0
picture folded_again
up
picture back_again
click 150,50
end
)",
        "new istrdisplay size\nset size value 200,100\nnew istrdisplay lamp\n"
        "set lamp value 0,100,0\nnew istrdisplay level\nset level value 0,0\nnew iactivator stop\n");
    EXPECT_EQ(run.errors, "");
    // Probes the lamp and two places of level. At a width of 50 the place at 45 is red and the one
    // at 75 is not; at 80 both are. In the folded state each probe finds the blue of the dialog.
    const auto look = [&](const char* picture) {
        const Picture seen = run.GetPicture(picture);
        char text[80];
        std::snprintf(text, sizeof text, "%06x %06x %06x", seen.At(50, 50), seen.At(45, 225),
                      seen.At(75, 225));
        return std::string(text);
    };
    EXPECT_EQ(look("first"), "006400 ff0000 0000ff");
    EXPECT_EQ(look("folded"), "0000ff 0000ff 0000ff");
    EXPECT_EQ(look("back"), "00c800 ff0000 ff0000");
    EXPECT_EQ(look("folded_again"), "0000ff ff0000 ff0000");
    EXPECT_EQ(look("back_again"), "c80000 ff0000 ff0000");
    EXPECT_EQ(run.GetActions(), "stop activate\nstop activate\n");
}
