#include "widgets/class_table.h"

#include "widget/widget_props.h"

constexpr auto kShadeProps = PropTable({
    {PropVisible, nYes},
    {PropDim, "100,100"},
    {PropPos, "0,0"},
    {PropShadePos, "0,0"},
});

constexpr CommDef kShadeComms[] = {CommTrigger};

constinit const WidgetDscr ShadeWidget{
    .className = nCShade,
    .create = CreateWidget<WidgetBase>,
    .props = kShadeProps,
    .comms = kShadeComms,
    .callbacks = kClickCallbacks,
    .logName = "shade",
};
