#pragma once

#include <cstdint>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>

#include "zeq/geometry.h"

// A wrong option, step or machine command, or a file that can't be read or written. Its text names it.
struct UsageError : std::runtime_error
{
    using std::runtime_error::runtime_error;
};

struct Pixel // of the screen
{
    lpnt place{};
    unsigned colour = 0; // 0xrrggbb
};

struct Options
{
    Options(int argc, char* argv[]); // throws UsageError

    std::string name = "panel";
    std::string text = "texts.txt"; // relative to the directory
    std::string directory;
    lpnt origin{};
    bool verbose = false;
    double gamma = 1;
    std::int16_t direction = 0;
    std::optional<std::string> languages, keyboards; // "A,B"; the first is the default
    std::string machine;
    std::string steps;
    std::optional<int> time; // ms
};

// The value of an option or a step. Each throws UsageError for another form.
lpnt ReadPoint(std::string_view value);
Pixel ReadPixel(std::string_view value); // "X,Y,RRGGBB"
int ReadNumber(std::string_view value, int min, int max);
int ReadTime(std::string_view value);
double ReadFactor(std::string_view value);
std::int16_t ReadDirection(std::string_view value);
