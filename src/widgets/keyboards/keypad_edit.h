#pragma once

#include <string>
#include <utility>
#include <vector>

// How the keys of the numeric keypad change the number in its display. The display carries it out.

inline constexpr int kKeypadCharacters = 12; // that the display holds

// What an edit mask such as "-###.##" allows. Every character is a digit, but for a "-" at the start and the
// first ".".
struct NumberLimits
{
    int intDigits = 0;
    int fracDigits = 0;
    bool hasSign = true;
    bool hasPoint = true;

    static NumberLimits FromMask(const std::string& mask);
};

// The display as it stands when a key is pressed.
struct NumberField
{
    std::string text;
    int cursor = 0;
    bool isAllSelected = false;
    bool isMasked = false; // holds a code, which may begin with zeros
};

inline constexpr char kClearKey[] = "C";
inline constexpr char kSignKey[] = "-";
inline constexpr char kPointKey[] = ".";

// The display's attributes and commands with their values.
using DisplaySettings = std::vector<std::pair<const char*, std::string>>;

// What is to be set on the display when this key is pressed: a digit, one of the keys above, or the name of a
// key, such as "sKeyBackspace". Nothing if the key is refused.
DisplaySettings EditNumber(const std::string& key, const NumberField& field, const NumberLimits& limits);
