#pragma once

#include "foundation/names.h"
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
inline constexpr char nMonitorButtonSplitMode[] = "AN_SPLIT_MODE";
inline constexpr char nSplitFullScreen[] = "M_FULL_SCREEN";
inline constexpr char nSplitVertical[] = "M_VERTICAL_MODE"; // side by side
inline constexpr char nSplitHorizontal[] = "M_HORIZONTAL_MODE";
inline constexpr char nSplitCross[] = "M_CROSS_MODE";
inline constexpr char nSplitPip[] = "M_PIP_MODE"; // a picture in a picture

inline constexpr CbDef CbMonitorButtonSelect{nCBMonitorButtonSelect};
inline constexpr CbDef CbMonitorButtonDeSelect{nCBMonitorButtonDeSelect};
