#include "widgets/class_table.h"

#include "widget/widget_props.h"

constexpr PropDef PropLabelMaxCharacters{nColumns, nTInt}; // for the keyboard that edits the text
constexpr PropDef PropLabelMaxLines{nRows, nTInt};

constexpr auto kLabelProps = PropTable({
    {PropFillColor, "ColButton"},
    {PropTextColor, "ColText"},
    {PropDim, "10,10"},
    {PropPos, "0,0"},
    {PropFont, "helv12"},
    {PropVisible, nYes},
    {PropIcon, ""},
    {PropLabelMode, nLmTextOnly},
    {PropUnderline, nNo},
    {PropHorizAlignment, nAlignTextLeft},
    {PropState, nEnabled},
    {PropLabelMaxCharacters, "48"},
    {PropLabelMaxLines, "1"},
    {PropAutoZoom, nNo},
    {PropAutoText, "\\LabelWidget"},
    {PropTooltipText, kDefaultTooltip},
    {PropTimerEnable, nNo},
    {PropActionDisplay, nCountdown},
    {PropLongpressedTime, "1500"},
});

constinit const WidgetDscr LabelWidget{
    .className = nCLabel,
    .create = CreateWidget<WidgetBase>,
    .props = kLabelProps,
    .callbacks = kPressCallbacks,
    .logName = "label",
};
