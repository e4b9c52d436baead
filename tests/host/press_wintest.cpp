// The example's panel in the hands of an operator.
#include <fstream>
#include <regex>
#include <set>
#include <span>
#include <sstream>

#include <gmock/gmock.h>

#include "support/panel_run.h"

using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {

struct Key
{
    std::string_view name;
    int x, y;
};

constexpr Key kKeys[] = {
    {"run", 80, 915},          {"settings", 240, 915},  {"start", 800, 160}, {"wash", 1120, 160},
    {"stop", 1200, 40},        {"speed", 400, 200},     {"air", 400, 120},   {"OK", 800, 640},
    {"Cancel", 800, 720},      {"Yes", 480, 632},       {"No", 800, 632},    {"page OK", 1120, 385},
    {"keypad stop", 880, 300}, {"wash stop", 880, 392},
};
// On a keypad
constexpr Key kDigits[] = {{"7", 40, 160},  {"8", 110, 160}, {"9", 180, 160}, {"C", 250, 160},
                           {"4", 40, 230},  {"5", 110, 230}, {"6", 180, 230}, {"1", 40, 300},
                           {"2", 110, 300}, {"3", 180, 300}, {"0", 75, 370},  {".", 180, 370}};

std::string Click(std::span<const Key> keys, std::string_view name, const Point& origin = {0, 0})
{
    const auto key = std::ranges::find(keys, name, &Key::name);
    if (key == keys.end())
        return "no key " + std::string(name) + '\n';
    return "click " + std::to_string(origin.x + key->x) + ',' + std::to_string(origin.y + key->y) + '\n';
}

// Steps in the operator's words: "press KEY"; "type DIGITS" on the keypad of a dialog, "type here DIGITS" on
// that of the settings page. Other lines are steps already.
std::string Operate(const std::string& words)
{
    std::istringstream lines(words);
    std::string steps;
    for (std::string line; std::getline(lines, line);) {
        const std::string press = "press ", type = "type ", typeHere = "type here ";
        const bool isHere = line.starts_with(typeHere);
        if (line.starts_with(press))
            steps += Click(kKeys, line.substr(press.size()));
        else if (line.starts_with(type))
            for (const char digit : line.substr((isHere ? typeHere : type).size()))
                steps += Click(kDigits, {&digit, 1}, isHere ? Point(650, 90) : Point(325, 345));
        else
            steps += line + '\n';
    }
    return steps;
}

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

const Rect kState{5, 5, 310, 70}, kSpeed{325, 5, 150, 70}; // in the status line
const Rect kTarget{325, 170, 150, 60}, kAir{325, 90, 150, 60};

// A free place in the text field of a dialog's keypad.
unsigned FieldColour(const Picture& picture)
{
    return picture.At(580, 356);
}

} // namespace

TEST(Press, ServesAShortShift)
{
    const ExampleRun run(Operate(R"(picture stopped
press start
type 1234
press OK
picture wrong
type C4711
press OK
picture starting
wait 2200
picture running
press speed
type 20000
press OK
picture refused
type C9000
press OK
picture faster
press speed
type 8
press Cancel
picture kept
press wash
press No
press wash
press Yes
press settings
picture settings
press air
type here 6.1
press page OK
picture entered
press stop
press run
picture end
end
)"));
    EXPECT_EQ(run.status, 0);
    EXPECT_EQ(run.errors, "");
    EXPECT_EQ(run.GetActions(), "press.start activate\n"
                                "press.target setValue 20000\n"
                                "press.target setValue 9000\n"
                                "press.wash activate\n"
                                "settings.air setValue 6100.000000\n"
                                "press.stop activate\n");

    const Picture stopped = run.GetPicture("stopped"), running = run.GetPicture("running"),
                  faster = run.GetPicture("faster");
    const std::set<unsigned> states{stopped.At(10, 10), run.GetPicture("starting").At(10, 10),
                                    running.At(10, 10)};
    EXPECT_EQ(states.size(), 3u);
    EXPECT_EQ(stopped.CountChanges(run.GetPicture("end"), kState), 0);

    const unsigned error = FieldColour(run.GetPicture("wrong"));
    EXPECT_EQ(FieldColour(run.GetPicture("refused")), error);
    EXPECT_NE(FieldColour(faster), error);

    EXPECT_GT(running.CountChanges(faster, kSpeed), 0);
    EXPECT_GT(running.CountChanges(faster, kTarget), 0);
    EXPECT_EQ(faster.CountChanges(run.GetPicture("kept")), 0);
    EXPECT_GT(run.GetPicture("settings").CountChanges(run.GetPicture("entered"), kAir), 0);
}

TEST(Press, StopsFromTheDialogsThatCoverItsStopKey)
{
    const std::string start = "press start\ntype 4711\npress OK\nwait 2200\n";
    const ExampleRun run(Operate(start + "press speed\npress keypad stop\npicture keypad\n" + start +
                                 "press wash\npress wash stop\npicture wash\nend\n"));
    EXPECT_EQ(run.errors, "");
    EXPECT_EQ(run.GetActions(), "press.start activate\npress.stop activate\n"
                                "press.start activate\npress.stop activate\n");
    // Neither dialog is left: it would be about a press that runs.
    EXPECT_EQ(run.GetPicture("keypad").CountChanges(run.GetPicture("wash")), 0);
}

TEST(Press, ShowsNoValueThatTheMachineDoesNotGive)
{
    const std::string close = "machine close press.speed\nmachine close press.target\nwait 100\n";
    const ExampleRun run(Operate("picture stopped\n" + close + R"(picture closed
machine open press.speed
machine open press.target
press start
type 4711
press OK
wait 2200
picture running
)" + close + "picture lost\nend\n"));
    EXPECT_EQ(run.errors, "");
    const Picture closed = run.GetPicture("closed"), lost = run.GetPicture("lost");
    EXPECT_GT(closed.CountChanges(run.GetPicture("stopped"), kSpeed), 0);
    EXPECT_GT(lost.CountChanges(run.GetPicture("running"), kTarget), 0);
    EXPECT_EQ(closed.CountChanges(lost, kSpeed), 0);
}

// Could a key be found in the debug log, then the log would differ with the code.
TEST(Press, KeepsTheCodeOutOfTheDebugLog)
{
    std::string logs[2];
    for (const int i : {0, 1}) {
        const std::string code = i == 0 ? "1234" : "9876";
        const ExampleRun run(
            Operate("press start\ntype " + code + "\npress OK\ntype C4711\npress OK\nwait 500\nend\n"),
            "--verbose");
        EXPECT_EQ(run.GetActions(), "press.start activate\n");
        EXPECT_THAT(run.output, Not(HasSubstr("4711")));
        logs[i] = run.GetSteadyOutput();
    }
    EXPECT_EQ(logs[0], logs[1]);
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
