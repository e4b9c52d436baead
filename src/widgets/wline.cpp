#include "widgets/class_table.h"

#include "widget/widget_props.h"

constexpr PropDef PropLineAlignment{
    nLineAlignment, nTSelect,
    "S_LINE_ALIGN_HORIZONTAL,S_LINE_ALIGN_VERTICAL,S_LINE_ALIGN_UP_DOWN,S_LINE_ALIGN_DOWN_UP"};
constexpr PropDef PropLineLineWidth{nLineLineWidth, nTInt, "1,100"};
constexpr PropDef PropLineWithArrows{nLineWithArrows, nTSelect, "S_YES,S_NO"};

constexpr auto kLineProps = PropTable({
    {PropDim, "100,100"},
    {PropPos, "0,0"},
    {PropTextColor, "ColText"},
    {PropFillColor, "ColButton"},
    {PropLineAlignment, nLineAlignHorizontal},
    {PropLineType, nLineSolid},
    {PropLineLineWidth, "1"},
    {PropLineWithArrows, nNo},
    {PropState, nEnabled},
});

constinit const WidgetDscr LineWidget{
    .className = nCLine,
    .create = CreateWidget<WidgetBase>,
    .props = kLineProps,
    .callbacks = kClickCallbacks,
};
