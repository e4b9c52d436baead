#include "widgets/class_table.h"

#include "widget/widget_props.h"

constexpr auto kImageLabelProps = PropTable({
    {PropFillColor, "ColButton"},
    {PropDim, "10,10"},
    {PropPos, "0,0"},
    {PropVisible, nYes},
    {PropImage, ""},
    {PropState, nEnabled},
    {PropTooltipText, kDefaultTooltip},
    {PropAutoZoom, nNo},
});

constinit const WidgetDscr ImageLabelWidget{
    .className = "WC_IMAGE_LABEL",
    .create = CreateWidget<WidgetBase>,
    .props = kImageLabelProps,
    .callbacks = kClickCallbacks,
    .logName = "imagelabel",
};
