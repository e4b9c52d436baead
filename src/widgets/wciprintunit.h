#pragma once

#include "widget/widget_base.h"

// One print unit of the press in its ink colour, with a caption or an icon and a mark for its state.
//
// A list of units sends colour and state under names of its own. Both change the attributes, so the last
// one counts, whoever sent it.
class CiPrintUnitWidget : public WidgetBase
{
public:
    static const WidgetDscr Dscr;

    using WidgetBase::WidgetBase;
    bool DoCommand(const std::string& name, const std::string& param) override;
};

inline constexpr char nCIPrintUnitColor[] = "AN_COLOR_WORK";
inline constexpr char nCIPrintUnitIconState[] = "AN_ICON_STATE";
inline constexpr char nCIPrintUnitCIState[] = "AN_STATE_LABEL";
inline constexpr char nCIPrintUnitDisplayMode[] = "AN_DISPLAY_MODE";
inline constexpr char nPrintUnitCI[] = "S_CI_DESIGN";
inline constexpr char nPrintUnitDW[] = "S_DW_DESIGN";
