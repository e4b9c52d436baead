#include "widgets/wmonitorbutton.h"

#include "widget/widget_props.h"

namespace {

constexpr PropDef PropMonitorButtonMainIcon{nMonitorButtonMainIcon, nTIcon};
constexpr PropDef PropMonitorButtonDim{nMonitorButtonDim, nT2Ints, "0,30000,0,30000"};
constexpr PropDef PropMonitorButtonPos{nMonitorButtonPos, nT2Ints, "0,65535,0,65535"};
constexpr PropDef PropMonitorButtonSplitMode{
    nMonitorButtonSplitMode, nTSelect,
    "M_FULL_SCREEN,M_VERTICAL_MODE,M_HORIZONTAL_MODE,M_CROSS_MODE,M_PIP_MODE"};
constexpr PropDef PropMonitorButtonColorInactive{nColorInactive, nTColor};
constexpr PropDef PropMonitorButtonColorActive{nColorActive, nTColor};
constexpr PropDef PropMonitorButtonLastSelectButton{nLastButton, nTSelect,
                                                    "S_FULL,S_LEFT,S_RIGHT,S_UPPER,S_LOWER,S_UPPERLEFT,S_"
                                                    "UPPERRIGHT,S_LOWERLEFT,S_LOWERRIGHT,S_OUTER,S_INNER"};
constexpr PropDef PropMonitorButtonSelectable{nSelectable, nTSelect, "S_YES,S_NO"};

// Configurations set these, but nothing depends on them: areas neither toggle nor flash.
constexpr PropDef PropMonitorButtonToggleButton{"AN_TOGGLE_MODE", nTSelect, "S_YES,S_NO"};
constexpr PropDef PropMonitorButtonIconFlash{"AN_ICON_FLASH", nTIcon};
constexpr PropDef PropMonitorButtonYDiffFlashIcon{"AN_Y_DIFF_FLASHICON", nTInt, "0,32767"};
constexpr PropDef PropMonitorButtonTime{"AN_TIME_FLASH", nTInt, "0,32767"};
constexpr PropDef PropMonitorButtonFlashMode{"AN_FLASH_STATE", nTSelect, "S_INACTIVE,S_FLASH"};
constexpr PropDef PropMonitorButtonFlashLabelDim{"AN_FLASHLABEL_DIM", nT2Ints, "0,30000,0,30000"};
constexpr CommDef CommMonitorButtonAddFlashLabel{"CN_ADD_FLASHLABEL"};
constexpr CommDef CommMonitorButtonRemoveFlashLabel{"CN_REMOVE_FLASHLABEL"};

constexpr auto kProps = PropTable({
    {PropDim, "0,0"},
    {PropPos, "0,0"},
    {PropVisible, nYes},
    {PropState, nEnabled},
    {PropFillColor, "192,192,192"},
    {PropTooltipText, kDefaultTooltip},
    {PropMonitorButtonMainIcon, ""},
    {PropMonitorButtonDim, "50,50"},
    {PropMonitorButtonPos, "10,10"},
    {PropMonitorButtonSplitMode, nSplitFullScreen},
    {PropMonitorButtonColorInactive, "ColButton"},
    {PropMonitorButtonColorActive, "ColButtonSelected1"},
    {PropMonitorButtonLastSelectButton, nFull},
    {PropMonitorButtonToggleButton, nNo},
    {PropMonitorButtonSelectable, nYes},
    {PropMonitorButtonIconFlash, ""},
    {PropMonitorButtonYDiffFlashIcon, "154"},
    {PropMonitorButtonTime, "500"},
    {PropMonitorButtonFlashMode, nStateInactive},
    {PropMonitorButtonFlashLabelDim, "25,25"},
});

constexpr CommDef kComms[] = {{nIconButton},
                              {nSelectButton},
                              {nDeselectButton},
                              CommMonitorButtonAddFlashLabel,
                              CommMonitorButtonRemoveFlashLabel};
constexpr CbDef kCallbacks[] = {CbMonitorButtonSelect, CbMonitorButtonDeSelect};

} // namespace

constinit const WidgetDscr MonitorButtonWidget::Dscr{
    .className = "WC_MONITOR_BUTTON",
    .create = CreateWidget<MonitorButtonWidget>,
    .props = kProps,
    .comms = kComms,
    .callbacks = kCallbacks,
    .logName = "MonitorButton",
};

bool MonitorButtonWidget::DoCommand(const std::string& name, const std::string& param)
{
    // A list names the item that it has lost, but this button knows areas only.
    return name == nRemoveItem || WidgetBase::DoCommand(name, param);
}
