// Texts typed on the keyboards of the example's panel.
#include "support/operator.h"
#include "support/panel_run.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <map>

using testing::HasSubstr;
using testing::Not;

namespace {

// Keys of the English layout by their places on the keyboard
const std::map<std::string, Point> kKeys = {{"back", {873, 33}},   {"shift", {46, 228}}, {"caps", {40, 163}},
                                            {"AltGr", {580, 293}}, {"left", {770, 293}}, {"a", {113, 163}},
                                            {"e", {228, 98}},      {"n", {515, 228}},    {"t", {358, 98}},
                                            {"4", {284, 33}},      {",", {645, 228}},    {" ", {404, 293}},
                                            {"\\", {125, 228}},    {"'", {763, 163}},    {"z", {190, 228}},
                                            {"o", {618, 98}},      {"r", {293, 98}},     {"7", {479, 33}}};

std::string Press(const std::string& dialog, std::initializer_list<const char*> keys)
{
    const Point keyboard = GetPlace(dialog + ".Keybd").pos;
    std::string steps;
    for (const char* key : keys) {
        const Point& place = kKeys.at(key);
        steps += "click " + std::to_string(keyboard.x + place.x) + ',' +
                 std::to_string(keyboard.y + place.y) + '\n';
    }
    return steps;
}

} // namespace

TEST(Typing, BringsANameToTheMachineToTheLetter)
{
    const std::string keys =
        Press("job_name", {"shift", "t",     "e", "e",     "n", "back", ",",     " ", "caps", "n", "a",
                           "caps",  "AltGr", "4", "AltGr", "e", "\\",   "shift", "'", "left", "z"});
    const ExampleRun run(Operate("open name\npress name.job\nwait 300\npicture empty\n") + keys +
                         Operate("wait 200\npicture typed\npress job_name.Ok\nwait 200\nend\n"));
    EXPECT_EQ(run.errors, "");
    EXPECT_EQ(run.GetActions(), "name.job setValue Tee, NA€é\\z@\n");
    EXPECT_GT(run.GetPicture("empty").CountChanges(run.GetPicture("typed"), GetPlace("job_name.Value")), 100);
}

TEST(Typing, KeepsACodeToItself)
{
    std::string logs[2];
    for (const int i : {0, 1}) {
        const std::string wrong =
            i == 0 ? Press("sheets_code", {"a", "e"}) : Press("sheets_code", {"n", "t"});
        const ExampleRun run(Operate("open name\npress name.reset\nwait 300\n") + wrong +
                                 Operate("press sheets_code.Ok\nwait 200\n") +
                                 Operate("press sheets_code.Cancel\nwait 200\nend\n"),
                             "--verbose");
        EXPECT_EQ(run.GetActions(), "");
        logs[i] = run.GetSteadyOutput();
    }
    EXPECT_EQ(logs[0], logs[1]);

    const ExampleRun run(Operate("open name\npress name.reset\nwait 300\n") +
                         Press("sheets_code", {"shift", "z", "e", "r", "o", "7"}) +
                         Operate("press sheets_code.Ok\nwait 200\nend\n"));
    EXPECT_EQ(run.errors, "");
    EXPECT_EQ(run.GetActions(), "name.reset activate\n");
}
