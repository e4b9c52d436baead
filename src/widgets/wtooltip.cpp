#include "widgets/class_table.h"

#include "widget/widget_container.h"
#include "widget/widget_props.h"

constexpr PropDef PropMousePos{nMousePos, nT2Ints};            // of the last press, from the overlay's corner
constexpr PropDef PropExcludePos{nTooltipExcludePos, nT2Ints}; // from there too
constexpr PropDef PropExcludeDim{nTooltipExcludeDim, nT2Ints};

constexpr auto kTooltipProps = PropTable({
    {PropVisible, nYes},
    {PropDim, "100,100"},
    {PropPos, "0,0"},
    {PropMousePos, "0,0"},
    {PropExcludePos, "0,0"},
    {PropExcludeDim, "0,0"},
});

constexpr CommDef kTooltipComms[] = {CommTrigger, {nTooltipShow}, {nTooltipHide}};
constexpr CbDef kTooltipCallbacks[] = {CbGuiPressed};

constinit const WidgetDscr TooltipWidget{
    .className = nCTooltip,
    .create = CreateWidget<WidgetContainer>,
    .props = kTooltipProps,
    .comms = kTooltipComms,
    .callbacks = kTooltipCallbacks,
    .logName = "tooltip",
};
