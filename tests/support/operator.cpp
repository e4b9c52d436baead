#include "support/operator.h"

#include "foundation/cfg_rdr.h"
#include "foundation/names.h"

#include <gtest/gtest.h>

#include <functional>
#include <map>
#include <sstream>
#include <vector>

namespace {

struct Widget
{
    std::string parent; // empty: it is the dialog itself
    Rect area;          // in its parent
};
using Plan = std::map<std::string, Widget>;
using Entries = std::multimap<std::string, std::string>;

void ForEachSection(const std::string& file,
                    const std::function<void(const std::string&, const std::string&, const Entries&)>& use)
{
    FileReader source("example/" + file);
    ConfigReader reader(source);
    for (std::string kind, name; reader.ReadNextSection(kind, name);) {
        Entries entries;
        for (std::string key, value; reader.ReadNextEntry(key, value);)
            entries.emplace(key, value);
        use(kind, name, entries);
    }
}

std::string Find(const Entries& entries, const std::string& key)
{
    const auto found = entries.find(key);
    return found == entries.end() ? "" : found->second;
}

Plan ReadPlan(const std::vector<std::string>& files)
{
    Plan plan;
    for (const std::string& file : files)
        ForEachSection(file, [&](const std::string& kind, const std::string& name, const Entries& entries) {
            plan[kind == "DIALOG" ? nBase : name] = {
                Find(entries, "parent"), Rect(Find(entries, nPosition), Find(entries, nDimension))};
        });
    return plan;
}

// A page fills the workspace, all others stand in the middle of the screen.
Point GetOrigin(const std::string& type, const Dim& dim)
{
    return type == "S_VIRTUAL" ? Point(0, 80) : Point((1280 - dim.w) / 2, (1024 - dim.h) / 2);
}

std::map<std::string, Plan> ReadDialogs()
{
    std::map<std::string, std::vector<std::string>> files;
    ForEachSection("dialog/kav.stg",
                   [&](const std::string&, const std::string& name, const Entries& entries) {
                       for (auto [file, end] = entries.equal_range("pic_file"); file != end; ++file)
                           files[name].push_back(file->second);
                   });
    std::map<std::string, Plan> dialogs;
    ForEachSection("dialog/press.stg", [&](const std::string& kind, const std::string&, const Entries& list) {
        if (kind != "DLG_LIST_START")
            return;
        for (const auto& [plan, nameAndType] : list) {
            const auto comma = nameAndType.find(',');
            Plan& dialog = dialogs[nameAndType.substr(0, comma)] = ReadPlan(files[plan]);
            Rect& area = dialog[nBase].area;
            area.pos = GetOrigin(comma == std::string::npos ? "" : nameAndType.substr(comma + 1), area.dim);
        }
    });
    return dialogs;
}

const Widget* FindWidget(const std::string& dialog, const std::string& name)
{
    static const std::map<std::string, Plan> dialogs = ReadDialogs();
    if (const auto plan = dialogs.find(dialog); plan != dialogs.end())
        if (const auto widget = plan->second.find(name); widget != plan->second.end())
            return &widget->second;
    ADD_FAILURE() << "no widget " << dialog << '.' << name;
    return nullptr;
}

std::string At(const Point& place, const std::string& step)
{
    return step + ' ' + place.GetString() + '\n';
}

// The key of a group is named as the container of its pages' keys.
std::string OpenPage(const std::string& page)
{
    const Widget* const key = FindWidget("main", page);
    const std::string pages = key ? key->parent : "";
    const std::string group = "main." + pages.substr(0, pages.find("Pages"));
    return At(GetPlace(group).GetCenter(), "click") + At(GetPlace("main." + page).GetCenter(), "click");
}

std::string Press(const std::string& widget)
{
    return At(GetPlace(widget).GetCenter(), "click");
}

// The arrows stand at the ends.
std::string StepAlong(const std::string& selector, const std::string& way)
{
    const Rect place = GetPlace(selector);
    const int toEnd = place.dim.h / 2 - 30;
    return At({place.GetCenter().x, place.GetCenter().y + (way == "up" ? -toEnd : toEnd)}, "click");
}

using Keys = std::map<std::string, Point>; // their places on the keyboard, by what is on them

Keys GetTextKeys()
{
    Keys keys = {{"back", {873, 33}},   {"caps", {40, 163}},   {"shift", {46, 228}}, {"page", {882, 228}},
                 {"space", {404, 293}}, {"AltGr", {580, 293}}, {"left", {770, 293}}};
    const std::pair<const char*, Point> rows[] = {{"1234567890-=", {89, 33}},
                                                  {"qwertyuiop[]#", {98, 98}},
                                                  {"asdfghjkl;'", {113, 163}},
                                                  {"\\zxcvbnm,./", {125, 228}}};
    for (auto [row, place] : rows)
        for (; *row; ++row, place.x += 65)
            keys.emplace(std::string(1, *row), place);
    return keys;
}

std::string Type(const std::string& keyboard, const std::string& text)
{
    static const Keys digits = {{"7", {40, 160}},  {"8", {110, 160}}, {"9", {180, 160}}, {"C", {250, 160}},
                                {"4", {40, 230}},  {"5", {110, 230}}, {"6", {180, 230}}, {"1", {40, 300}},
                                {"2", {110, 300}}, {"3", {180, 300}}, {"0", {75, 370}},  {".", {180, 370}}};
    static const Keys letters = GetTextKeys();
    const Keys& keys = keyboard.ends_with(".Keybd") ? letters : digits;
    const std::size_t length = keys.contains(text) ? text.size() : 1;
    std::string steps;
    for (std::size_t i = 0; i < text.size(); i += length) {
        Point place = GetPlace(keyboard).pos;
        place += keys.at(text.substr(i, length));
        steps += At(place, "click");
    }
    return steps;
}

// The accounts stand in a column, in the order of their file.
std::string LogIn(const std::string& account, const std::string& password)
{
    Point place = GetPlace("login.operators").GetCenter();
    place.y = GetPlace("login.operators").pos.y + 45;
    int number = 0, chosen = -1;
    ForEachSection("acc_ctrl.txt", [&](const std::string&, const std::string& name, const Entries&) {
        if (name == account)
            chosen = number;
        ++number;
    });
    EXPECT_GE(chosen, 0) << "no account " << account;
    place.y += 80 * chosen;
    return OpenPage("login") + At(place, "click") + Press("login.password") +
           Type("password.Keybd", password) + Press("password.Ok");
}

} // namespace

Rect GetPlace(const std::string& widget)
{
    const auto dot = widget.find('.');
    const std::string dialog = widget.substr(0, dot);
    const Widget* part = FindWidget(dialog, widget.substr(dot + 1));
    Rect place = part ? part->area : Rect();
    while (part && !part->parent.empty()) {
        part = FindWidget(dialog, part->parent);
        if (part)
            place.pos += part->area.pos;
    }
    return place;
}

std::string Operate(const std::string& words)
{
    std::istringstream lines(words);
    std::string steps;
    for (std::string line; std::getline(lines, line);) {
        std::istringstream stream(line);
        std::string word, widget, text;
        stream >> word >> widget >> text;
        if (word == "open")
            steps += OpenPage(widget);
        else if (word == "press")
            steps += Press(widget);
        else if (word == "step")
            steps += StepAlong(widget, text);
        else if (word == "hold")
            steps += At(GetPlace(widget).GetCenter(), "down");
        else if (word == "type")
            do
                steps += Type(widget, text);
            while (stream >> text);
        else if (word == "login")
            steps += widget.empty() ? LogIn("technician", "8642") : LogIn(widget, text);
        else
            steps += line + '\n';
    }
    return steps;
}
