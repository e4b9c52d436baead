#pragma once

#include <string>
#include <vector>

#include <wx/gdicmn.h>

#include "bench/by_hand/panel.h"
#include "bench/by_hand/results.h"
#include "zeq/record.h"

// A screen of many things, of which ten change at a time. As the panel of labels it exists twice.
struct Screen
{
    const char* name;
    int things;
    std::string machine;             // the commands that set it up
    std::string (*change)(int turn); // from 1
    wxRect watched;                  // this part of it looks different after each change
    PanelMaker byHand, library;

    const PanelMaker& MakerOf(const std::string& side) const { return side == kLibrary ? library : byHand; }
};

const std::vector<Screen>& GetScreens();
const Screen* FindScreen(const std::string& name); // null: none

// A table of numbers that goes on below the screen.
struct TablePlan
{
    static constexpr int kLines = 200, kColumns = 8;
    static constexpr rcrdattrdef kFields[] = {
        {"C0", "string"}, {"C1", "string"}, {"C2", "string"}, {"C3", "string"},       {"C4", "string"},
        {"C5", "string"}, {"C6", "string"}, {"C7", "string"}, {"ItemName", "string"}, {nullptr, nullptr}};

    // Line 0 is the headline, with the names of the fields. Cells share their borders.
    static constexpr int kCellWidth = 100, kCellHeight = 25;
    static wxRect Cell(int line, int column)
    {
        return {column * (kCellWidth - 1), line * (kCellHeight - 1), kCellWidth, kCellHeight};
    }
};

// Marks on a sheet, whose units are the screen's pixels. They count from its centre.
struct MarksPlan
{
    static constexpr int kMarks = 300;
    static constexpr rcrdattrdef kFields[] = {
        {"ItemName", "string"}, {"Text", "string"}, {"Rect", "drect"}, {nullptr, nullptr}};
};

PanelMaker TableByHand();
PanelMaker MarksByHand();
