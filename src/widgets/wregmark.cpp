#include "widgets/class_table.h"

#include "widget/widget_props.h"

constexpr PropDef PropRegMarkExternColor{nRegMarkExternColor, nTColor};
constexpr PropDef PropRegMarkInternColor{nRegMarkInternColor, nTColor};
constexpr PropDef PropRegMarkTyp{nRegMarkTyp, nTSelect, "S_CIRCLE,S_RECT"};
constexpr PropDef PropRegMarkWidth{nMarkWidth, nTInt, "0,100:0,100"};

constexpr auto kRegMarkProps = PropTable({
    {PropDim, "100,100"},
    {PropPos, "0,0"},
    {PropVisible, nYes},
    {PropState, nEnabled},
    {PropFillColor, "0,0,0"},
    {PropAutoText, ""},
    {PropFont, "helv12"},
    {PropTextColor, "0,0,0"},
    {PropTooltipText, kDefaultTooltip},
    {PropRegMarkExternColor, "ColButton"},
    {PropRegMarkInternColor, "ColButton"},
    {PropRegMarkTyp, nRegMarkCircle},
    {PropRegMarkWidth, "1"},
});

constinit const WidgetDscr RegMarkWidget{
    .className = nCRegMark,
    .create = CreateWidget<WidgetBase>,
    .props = kRegMarkProps,
    .callbacks = kClickCallbacks,
};
