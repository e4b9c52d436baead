#pragma once

#include <algorithm>
#include <array>
#include <cstddef>
#include <string>
#include <string_view>

class WidgetBase;

// Types of attributes
inline constexpr char nTInt[] = "AT_INT";
inline constexpr char nT2Ints[] = "AT_2INTS";
inline constexpr char nT4Ints[] = "AT_4INTS";
inline constexpr char nTDouble[] = "AT_DOUBLE";
inline constexpr char nTSelect[] = "AT_SELECT";
inline constexpr char nTColor[] = "AT_COLOR";
inline constexpr char nTFont[] = "AT_FONT";
inline constexpr char nTIcon[] = "AT_ICON";
inline constexpr char nTImageData[] = "AT_IMAGE_DATA";
inline constexpr char nTMbText[] = "AT_MBTEXT";
inline constexpr char nTAutoMbText[] = "AT_AUTO_MBTEXT";
inline constexpr char nTNumEditMask[] = "AT_NUM_EDIT_MASK";

// What there is to know of an attribute, a command or a callback without a widget at hand.
// Each exists once, as a constant: PropDim, CommSetZoomRect, CbGuiPressed.

struct PropDef
{
    const char* name = "";  // "AN_DIM"
    const char* type = "";  // "AT_2INTS"
    const char* range = ""; // told to whoever asks, never enforced

    constexpr std::string_view Name() const { return name; }
    friend constexpr bool operator==(const PropDef& a, const PropDef& b) { return a.Name() == b.Name(); }
};

struct CommDef
{
    const char* name = "";                                               // "CN_SET_ZOOM_RECT"
    void (*run)(WidgetBase& widget, const std::string& param) = nullptr; // null: the platform half does it

    constexpr std::string_view Name() const { return name; }
    friend constexpr bool operator==(const CommDef& a, const CommDef& b) { return a.Name() == b.Name(); }
};

struct CbDef
{
    const char* name = ""; // "CB_PRESSED"

    constexpr std::string_view Name() const { return name; }
    friend constexpr bool operator==(const CbDef& a, const CbDef& b) { return a.Name() == b.Name(); }
};

// Who gets the values of an attribute: a part of a composite widget, by its number in the order of AddPart,
// or one of these.
inline constexpr int kPanel = -1;         // the widget's own window
inline constexpr int kAllParts = -2;      // and not the window
inline constexpr int kPanelAndParts = -3; // everybody
inline constexpr int kOwnCode = -4;       // nobody: the class does something with it

// An attribute of a widget class. One that no other table has can be described in its row:
//     {{nRows, nTInt}, "1"},
struct WidgetPropDscr
{
    PropDef prop;
    const char* value = ""; // at first
    int part = kPanel;
    const char* partAttribute = nullptr; // what the parts call it; null: the same

    // What the class of a composite widget does with a new value, and what it answers when it is asked for
    // the present one. Null: nothing, and the last value.
    void (*set)(WidgetBase& widget, const std::string& value) = nullptr;
    std::string (*get)(const WidgetBase& widget) = nullptr;
};

// A class's attributes in ascending order of their names: the order in which a widget hands them to its
// platform half. Write the table in any order; a name given twice does not compile.
template <std::size_t N>
consteval std::array<WidgetPropDscr, N> PropTable(const WidgetPropDscr (&rows)[N])
{
    std::array<WidgetPropDscr, N> table;
    std::copy(rows, rows + N, table.begin());
    std::sort(table.begin(), table.end(),
              [](const auto& a, const auto& b) { return a.prop.Name() < b.prop.Name(); });
    const auto same = [](const auto& a, const auto& b) { return a.prop == b.prop; };
    if (std::adjacent_find(table.begin(), table.end(), same) != table.end())
        throw "an attribute stands twice in this table";
    return table;
}
