#pragma once

#include <array>
#include <string>

#include "foundation/geometry.h"

// The three results of an inspection, in the order in which their segments stand on each other.
enum Result { kError, kWarning, kOk };
using ResultCounts = std::array<int, 3>; // none below 0

// Whole percentages that add up to 100.
ResultCounts WholePercentages(const ResultCounts& counts);

struct ResultBar
{
    enum Captions { kNone, kLeft, kOnBar, kRight };

    // What one result shows. Without a count it shows nothing.
    struct Part
    {
        Rect segment; // with a side below 1 there is none
        Rect caption;
        std::string text; // of the caption; may be empty
    };

    std::array<Part, 3> Parts() const;

    Dim window;
    ResultCounts counts{};
    Captions captions = kOnBar;
    bool showsCounts = false; // behind the percentages
    bool describesOk = false; // else the good results have no caption
    int fontSize = 14;        // in points
    int lineHeight = 20;      // of the font, in pixels
};
