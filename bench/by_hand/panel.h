#pragma once

#include <functional>
#include <memory>
#include <string>

#include <wx/colour.h>
#include <wx/gdicmn.h>

// A panel of labels and buttons that exists twice: made with the library, and written by hand. What both must
// do is written here once.
//
// Every tenth label shows the value "on" or "off" of an interactor in its colour. A press on a button
// triggers an activator.
struct PanelPlan
{
    static constexpr int kButtons = 4;
    // Thousands of windows in one parent cost the toolkit more with each window.
    static constexpr int kLabelsInContainer = 100;

    const int labels; // a multiple of 100, 10,000 at most

    int Containers() const { return labels / kLabelsInContainer; }
    // Up to a hundred labels are as large as an operator needs them.
    wxSize LabelCell() const { return labels > kLabelsInContainer ? wxSize(12, 9) : wxSize(120, 90); }
    wxRect Container(int container) const // on the screen
    {
        const wxSize size = 10 * LabelCell();
        return {{container % 10 * size.x, container / 10 * size.y}, size};
    }
    wxRect Label(int label) const // in its container
    {
        const wxSize cell = LabelCell();
        return {{label % 10 * cell.x, label / 10 % 10 * cell.y}, cell - wxSize(1, 1)};
    }
    static wxRect Button(int button) { return {button * 200, 920, 180, 60}; } // on the screen

    static bool ShowsValue(int label) { return label % 10 == 9; }
    static std::string ValueName(int label) { return "value" + std::to_string(label); }
    static std::string ActivatorName(int button) { return "button" + std::to_string(button); }
    static std::string LabelText(int label) { return "Label " + std::to_string(label); }

    static constexpr int kTextSize = 8;
    static inline const wxColour kGround{120, 120, 120}, kLabel{200, 200, 200}, kOn{0, 160, 0},
        kOff{220, 160, 0};
};

class Panel
{
public:
    virtual ~Panel() = default;
};

// Puts the panel on the screen. What a machine has before it starts, such as the configuration, is there.
using PanelMaker = std::function<std::unique_ptr<Panel>()>;

PanelMaker ByHand(const PanelPlan& plan);
PanelMaker WithLibrary(const PanelPlan& plan);
// The same for a dialog "dlg" of any widgets, with its forms. The plan's colours are there by their names.
PanelMaker WithLibrary(const std::string& widgets, const std::string& forms);
