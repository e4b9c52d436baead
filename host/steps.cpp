#include "host/steps.h"

#include "foundation/values.h"
#include "host/options.h"
#include "host/panel.h"
#include "shell/kav_api.h"
#include "zeq/machine.h"

#include <algorithm>
#include <fstream>
#include <map>
#include <string_view>

namespace {

using Run = std::function<void(Panel&)>;

Run Define(const std::string& value)
{
    const Str text(value);
    Mstr items;
    mstr_from_str(&items, &text);
    if (items.count != 5)
        throw UsageError("five items expected");
    return [items, factor1 = ReadFactor(str_text(&items.elm[3])),
            factor2 = ReadFactor(str_text(&items.elm[4]))](Panel& panel) {
        const auto item = [&](int index) { return str_text(&items.elm[index]); };
        kav_define_unit(panel.GetHandle(), item(0), item(1), item(2), factor1, factor2);
    };
}

// Makes a step of its value. Throws UsageError for a value of another form.
using Reader = Run (*)(const std::string& value);

// Steps without a value
const std::map<std::string_view, void (*)(Panel&)> kPlainSteps = {
    {"up", [](Panel& panel) { panel.Release(); }},
    {"units", [](Panel& panel) { kav_define_unit_complete(panel.GetHandle()); }},
    {"start", [](Panel& panel) { panel.Start(); }},
    {"destroy", [](Panel& panel) { panel.Destroy(); }},
    {"end", [](Panel& panel) { panel.End(0); }},
};

const std::map<std::string_view, Reader> kSteps = {
    {"down",
     [](const std::string& value) -> Run {
         return [point = ReadPoint(value)](Panel& panel) { panel.Press(point); };
     }},
    {"move",
     [](const std::string& value) -> Run {
         return [point = ReadPoint(value)](Panel& panel) { panel.Move(point); };
     }},
    {"wait",
     [](const std::string& value) -> Run {
         if (value.find(',') != std::string::npos)
             return [pixel = ReadPixel(value)](Panel& panel) { panel.WaitFor(pixel); };
         return [time = ReadTime(value)](Panel& panel) { panel.SetPause(time); };
     }},
    {"picture",
     [](const std::string& value) -> Run { return [=](Panel& panel) { panel.TakePicture(value); }; }},
    {"machine", [](const std::string& value) -> Run { return [=](Panel&) { zeq::machine(value); }; }},
    {"unit", Define},
    {"languages",
     [](const std::string& value) -> Run { return [=](Panel& panel) { panel.SetLanguages(value); }; }},
    {"keyboards",
     [](const std::string& value) -> Run { return [=](Panel& panel) { panel.SetKeyboards(value); }; }},
    {"machstate",
     [](const std::string& value) -> Run {
         return [state = ReadTime(value)](Panel& panel) { kav_set_machstate(panel.GetHandle(), state); };
     }},
    {"direction",
     [](const std::string& value) -> Run {
         return [dir = ReadDirection(value)](Panel& panel) { kav_set_dspldir(panel.GetHandle(), dir); };
     }},
    {"gamma",
     [](const std::string& value) -> Run {
         return [gamma = ReadFactor(value)](Panel& panel) { kav_set_gamma(panel.GetHandle(), gamma); };
     }},
};

void AddStep(std::vector<Step>& steps, const std::string& word, const std::string& value)
{
    if (word == "click") {
        AddStep(steps, "down", value);
        AddStep(steps, "up", "");
    } else if (const auto plain = kPlainSteps.find(word); plain != kPlainSteps.end()) {
        if (!value.empty())
            throw UsageError("no value expected");
        steps.push_back({word, plain->second});
    } else if (const auto step = kSteps.find(word); step != kSteps.end()) {
        steps.push_back({word, step->second(value)});
    } else {
        throw UsageError("unknown step");
    }
}

} // namespace

std::vector<Step> ReadSteps(const std::string& file)
{
    std::ifstream stream(file);
    if (!stream)
        throw UsageError("can't read " + file);
    std::vector<Step> steps;
    int number = 0;
    for (std::string line; std::getline(stream, line);) {
        // Some editors write a mark before the first line, and "\r" at the end of each.
        if (++number == 1 && line.starts_with("\xef\xbb\xbf"))
            line.erase(0, 3);
        if (line.ends_with('\r'))
            line.pop_back();
        if (line.empty() || line[0] == '#')
            continue;
        const std::size_t blank = std::min(line.find(' '), line.size());
        try {
            AddStep(steps, line.substr(0, blank), line.substr(std::min(blank + 1, line.size())));
        } catch (const UsageError& error) {
            throw UsageError(file + ":" + std::to_string(number) + ": " + line + ": " + error.what());
        }
    }
    if (stream.bad())
        throw UsageError("can't read " + file); // a folder can be opened, too
    return steps;
}
