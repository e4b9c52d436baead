#pragma once

#include "widget/widget_base.h"

// The picture of a monitor whose areas can be pressed. Who drives it marks areas and gives them icons.
class MonitorButtonWidget : public WidgetBase
{
public:
    static const WidgetDscr Dscr;

    using WidgetBase::WidgetBase;
    bool DoCommand(const std::string& name, const std::string& param) override;
};

inline constexpr char nMonitorButtonMainIcon[] = "AN_ICON_MONITOR";
inline constexpr char nMonitorButtonDim[] = "AN_WORKAREA_DIM"; // of the part that is divided into areas
inline constexpr char nMonitorButtonPos[] = "AN_WORKAREA_POS";
inline constexpr char nLastButton[] = "AN_LAST_BUTTON";
inline constexpr char nMonitorButtonSplitMode[] = "AN_SPLIT_MODE";
inline constexpr char nSplitFullScreen[] = "M_FULL_SCREEN";
inline constexpr char nSplitVertical[] = "M_VERTICAL_MODE"; // side by side
inline constexpr char nSplitHorizontal[] = "M_HORIZONTAL_MODE";
inline constexpr char nSplitCross[] = "M_CROSS_MODE";
inline constexpr char nSplitPip[] = "M_PIP_MODE"; // a picture in a picture

// The areas
inline constexpr char nFull[] = "S_FULL";
inline constexpr char nLeft[] = "S_LEFT";
inline constexpr char nRight[] = "S_RIGHT";
inline constexpr char nUpper[] = "S_UPPER";
inline constexpr char nLower[] = "S_LOWER";
inline constexpr char nUpperLeft[] = "S_UPPERLEFT";
inline constexpr char nUpperRight[] = "S_UPPERRIGHT";
inline constexpr char nLowerLeft[] = "S_LOWERLEFT";
inline constexpr char nLowerRight[] = "S_LOWERRIGHT";
inline constexpr char nOuter[] = "S_OUTER";
inline constexpr char nInner[] = "S_INNER";

inline constexpr CbDef CbMonitorButtonSelect{"CB_MONITORBUTTON_SELECT"};
inline constexpr CbDef CbMonitorButtonDeSelect{"CB_MONITORBUTTON_DESELECT"};
