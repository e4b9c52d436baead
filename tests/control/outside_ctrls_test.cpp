// The controls for other programs and their windows.
#include "control/outside/program_ctrl.h"
#include "control/outside/saver_ctrl.h"
#include "control/outside/window_ctrl.h"
#include "control_test.h"
#include "zeq/kernel.h"

#include <cstdlib>

namespace {

// Plays the desktop for the controls: windows are entered by hand, and what the controls do to
// them is read back as text. Searches run on the kernel's clock, so nothing happens between two
// calls of zeq::advance.
class OutsideCtrls : public ControlTest
{
protected:
    // The new window goes to the front of the list, so a search by class meets it before older
    // ones. All of them have the class Saver and the title s, and differ in number and process.
    void Open(OutsideWindow window, int process)
    {
        runtime.outside.windows.insert(runtime.outside.windows.begin(), {window, "Saver", "s", process});
    }
    // Take empties the record, so the result also holds whatever was told since the last Take.
    // Clear it first where that matters.
    std::string Set(CtrlBase& control, const std::string& name, const std::string& value)
    {
        EXPECT_TRUE(control.PropSet(name, value));
        return told.Take();
    }

    LogCatcher log;
};

constexpr char kNotepad[] = "program_name = notes\nprogram_path = /opt/\nAN_POS = 5,10";
// The time between two searches for a window. Tests count searches by advancing the clock in
// multiples of it.
constexpr int kInterval = 250;

} // namespace

TEST_F(OutsideCtrls, WindowIsFoundAnewForEachRequest)
{
    // Two lines are expected because the position and the dimension in the section each look for
    // the window.
    const std::string missing = "WindowControl::PropSet(Saver,) - window not found\n";
    const auto control = Make<WindowControl>("window_class = Saver\nAN_POS = 10,20\nAN_DIM = 300,200");
    EXPECT_EQ(log.Take(), missing + missing);
    Open(7, 1);
    // Position and dimension were kept although no window was there, and are applied as soon as it
    // is shown.
    EXPECT_EQ(Set(*control, "AN_VISIBLE", "S_YES"), "Show 7;SetPos 7 10,20;SetDim 7 300,200;ToTop 7;");
    // One number is no position: the earlier 10,20 stays and is set again.
    EXPECT_EQ(Set(*control, "AN_POS", "12"), "SetPos 7 10,20;");
    // Window 8 now lies before 7 and gets the request, which shows that the control does not hold
    // on to the window it found last.
    Open(8, 1);
    EXPECT_EQ(Set(*control, "AN_VISIBLE", "S_NO"), "ToBottom 8;Hide 8;");
    EXPECT_EQ(Set(*Make<WindowControl>("window_class = Saver"), "AN_VISIBLE", "S_YES"), "Show 8;ToTop 8;");

    EXPECT_EQ(log.Take(), "");
    // The title has to match as well now, and the open windows are titled s. Both requests
    // together log one line.
    Set(*control, "window_title", "other");
    EXPECT_FALSE(control->PropSet("AN_OTHER", ""));
    EXPECT_EQ(log.Take(), "WindowControl::PropSet(Saver,other) - window not found\n");
}

TEST_F(OutsideCtrls, ProgramIsStartedAsConfigured)
{
    setenv("PROGRAM_TEST", "/env", 1);
    // The record reads path, command line and working directory, parted by bars. With
    // extend_search the path stays empty and the name moves into the command line, unless options
    // replace it. The value of env_path goes before the path with a slash, so /env and /opt/ give
    // /env//opt/notes. Without a program name the request is accepted but nothing is started.
    const struct
    {
        const char *section, *started;
    } cases[] = {
        {"working_dir = /tmp", "Start /opt/notes||/tmp;"},
        {"extend_search = S_YES", "Start |notes|;"},
        {"env_path = PROGRAM_TEST\noptions = notes -x", "Start /env//opt/notes|notes -x|;"},
        {"env_options = PROGRAM_TEST\nextend_search = S_YES", "Start |/env|;"},
        {"program_name = ", ""},
    };
    for (const auto& [section, started] : cases) {
        SCOPED_TRACE(section);
        const auto control = Make<ProgramControl>(std::string(kNotepad) + '\n' + section);
        EXPECT_EQ(Set(*control, "AN_RUNNING", "S_YES"), started);
    }
    EXPECT_EQ(log.Take(), "");
    // A variable that does not exist is logged when the control is made, before any start.
    Make<ProgramControl>("env_options = PROGRAM_NONE");
    EXPECT_EQ(log.Take(), "getenv(->PROGRAM_NONE<-) failed - does not exist\n");
    unsetenv("PROGRAM_TEST");

    // A failed start gives two log lines, yet PropSet still accepts the request, as Set checks.
    runtime.outside.startError = 2;
    Set(*Make<ProgramControl>(kNotepad), "AN_RUNNING", "S_YES");
    EXPECT_EQ(log.Take(), "ProgramControl::PropSet(/opt/notes) failed extend_search=0 - errorcode=2\n"
                          "ProgramControl::PropSet() failure - unable to create process ->notes<-\n");
}

TEST_F(OutsideCtrls, ProgramIsFollowedWhenItRunsAlready)
{
    const std::string refused = "ProgramControl::PropSet() failure - unable to create process ->notes<-\n";
    // Two settings work together: force_new_instance decides whether a second program is started,
    // control_new_instance whether the control keeps to the one it started. With the first alone
    // set to S_NO there is nothing it may follow, and the request fails. AN_VISIBLE was never set,
    // so a window that is taken over goes to the bottom and is minimised.
    const struct
    {
        const char *section, *told;
        std::string lines;
    } cases[] = {
        {"", "Start /opt/notes||;", ""}, // and its own window is still to come
        {"control_new_instance = S_NO", "Start /opt/notes||;ToBottom 7;Minimise 7;", ""},
        {"force_new_instance = S_NO", "", refused},
        {"force_new_instance = S_NO\ncontrol_new_instance = S_NO", "ToBottom 7;Minimise 7;", ""},
    };
    // The program runs already as process 5 and owns window 7.
    runtime.outside.processes["notes"] = 5;
    Open(7, 5);
    for (const auto& [section, expected, lines] : cases) {
        SCOPED_TRACE(section);
        told.Take(); // the control before has ended what it followed
        const auto control = Make<ProgramControl>(std::string(kNotepad) + '\n' + section);
        EXPECT_EQ(Set(*control, "AN_RUNNING", "S_YES"), expected);
        EXPECT_EQ(log.Take(), lines);
    }
}

// What is set until the window is there is done then.
TEST_F(OutsideCtrls, ProgramMayTakeItsTimeToOpenAWindow)
{
    // The pairs in before are set ahead of the start, those in meanwhile after five searches in
    // vain. The last value counts: 1,2 replaces the configured 5,10, and S_NO takes back S_YES. A
    // wish to be visible that comes after the start also activates the window, one from before
    // does not. S_NO for AN_RUNNING is held too, and ends the program once its window appears.
    const struct
    {
        std::vector<std::pair<const char*, const char*>> before, meanwhile;
        const char* told;
    } cases[] = {
        {{}, {}, "ToBottom 7;Minimise 7;"},
        {{{"AN_VISIBLE", "S_YES"}}, {}, "Show 7;SetPos 7 5,10;ToTop 7;"},
        {{}, {{"AN_VISIBLE", "S_YES"}, {"AN_POS", "1,2"}}, "Show 7;SetPos 7 1,2;ToTop 7;Activate 7;"},
        {{{"AN_VISIBLE", "S_YES"}}, {{"AN_VISIBLE", "S_NO"}}, "ToBottom 7;Minimise 7;"},
        {{}, {{"AN_RUNNING", "S_NO"}}, "Quit 7;"},
    };
    for (const auto& [before, meanwhile, expected] : cases) {
        SCOPED_TRACE(expected);
        // Window 7 of the case before belongs to an earlier process and must not be met again.
        runtime.outside.windows.clear();
        const auto control = Make<ProgramControl>(kNotepad);
        for (const auto& [name, value] : before)
            Set(*control, name, value);
        Set(*control, "AN_RUNNING", "S_YES");
        zeq::advance(5 * kInterval);
        for (const auto& [name, value] : meanwhile)
            EXPECT_EQ(Set(*control, name, value), "");
        Open(7, runtime.outside.lastProcess);
        zeq::advance(kInterval);
        EXPECT_EQ(told.Take(), expected);
        // Once the window is found the wishes are used up, and more time brings no second round.
        zeq::advance(5 * kInterval);
        EXPECT_EQ(told.Take(), "");
    }
}

TEST_F(OutsideCtrls, ProgramWithoutAWindowIsGivenUp)
{
    const auto control = Make<ProgramControl>(kNotepad);
    Set(*control, "AN_RUNNING", "S_YES");
    // Half of a search, to show that the next start counts from the beginning: 50 and 99 intervals
    // would together be past the limit of 101 searches, but nothing is logged yet.
    zeq::advance(50 * kInterval);
    runtime.outside.searches = 0;
    Set(*control, "AN_RUNNING", "S_YES"); // ends the search before it
    zeq::advance(99 * kInterval);
    EXPECT_EQ(log.Take(), "");
    zeq::advance(10 * kInterval);
    EXPECT_EQ(log.Take(), "Failure finding window for process notes\n");
    EXPECT_EQ(runtime.outside.searches, 101);

    // In batch mode no window is expected, so not one search is made.
    runtime.outside.searches = 0;
    Set(*control, "batch_mode", "S_YES");
    Set(*control, "AN_RUNNING", "S_YES");
    zeq::advance(110 * kInterval);
    EXPECT_EQ(runtime.outside.searches, 0);
}

TEST_F(OutsideCtrls, ProgramOfAnotherIsLeftAlone)
{
    auto control = Make<ProgramControl>(std::string(kNotepad) + "\nAN_VISIBLE = S_YES");
    Set(*control, "AN_RUNNING", "S_YES");
    Open(7, runtime.outside.lastProcess);
    zeq::advance(kInterval);
    told.Take();
    EXPECT_EQ(Set(*control, "AN_VISIBLE", "S_YES"), "Show 7;SetPos 7 5,10;ToTop 7;Activate 7;");
    runtime.outside.windows.clear();
    // The number is the same but the process is not, so the requests are accepted and the window
    // is left alone.
    Open(7, 1); // the operator has closed it, and the next program got the number
    for (const char* name : {"AN_VISIBLE", "AN_POS", "AN_DIM", "AN_RUNNING"})
        EXPECT_EQ(Set(*control, name, "S_NO"), "") << name;

    Set(*control, "AN_RUNNING", "S_YES");
    // The clock is not advanced after this, so only a last look while the control is destroyed can
    // find window 9 and end it.
    Open(9, runtime.outside.lastProcess); // the search will not find it any more
    control.reset();
    EXPECT_EQ(told.Take(), "Quit 9;");
    // This one has started nothing and has nothing to end.
    Make<ProgramControl>(kNotepad);
    EXPECT_EQ(told.Take(), "");
}

TEST_F(OutsideCtrls, SaverIsToldWhenToDarkenTheScreens)
{
    // Two of the five lines are kept, those for 3 and 4. The third repeats a number, the fourth is
    // above 10, and the last has two values where three are needed. The -1 for number 4 is sent as
    // 1.
    constexpr char kSection[] = R"(window_class = Saver
mach_retrigger = 5
configure = 3,120,S_USER_ON,S_MACH_ON
configure = 4,-1,x
configure = 3,1,x
configure = 11,1,x
configure = 5,1)";
    auto control = Make<SaverControl>(kSection);
    EXPECT_EQ(log.Take(), "SaverControl::PropSet failed 3 exists\n"
                          "SaverControl::PropSet failed 11 out of range[1..10]\n"
                          "SaverControl::PropSet failed configure needs at least 3 values\n");
    zeq::advance(20 * kInterval);
    EXPECT_EQ(told.Take(), "");
    Open(7, 1); // the saver comes later than the panel
    zeq::advance(kInterval);
    EXPECT_EQ(told.Take(), "Post 7 1024,3,120;Post 7 1024,4,1;");

    // The repeat comes exactly 10000 after the window was found, and for number 3 alone, the one
    // with S_MACH_ON. While the machine state is off it is left out, and it comes back with the
    // next period after the state is on again.
    zeq::advance(9999);
    EXPECT_EQ(told.Take(), "");
    zeq::advance(1);
    EXPECT_EQ(told.Take(), "Post 7 1025,3,0;");
    runtime.machState = false;
    zeq::advance(10000);
    EXPECT_EQ(told.Take(), "");
    runtime.machState = true;
    zeq::advance(10000);
    EXPECT_EQ(told.Take(), "Post 7 1025,3,0;");
    // At its end the control sends a zero for each of the two numbers it had configured.
    control.reset();
    EXPECT_EQ(told.Take(), "Post 7 1024,3,0;Post 7 1024,4,0;");

    runtime.outside.windows.clear();
    control = Make<SaverControl>(kSection);
    // By now the search has been given up, so a window that opens later gets neither the settings
    // nor the repeats.
    zeq::advance(101 * kInterval);
    Open(7, 1); // too late
    zeq::advance(60000);
    EXPECT_EQ(told.Take(), "");
}
