#include "widgets/class_table.h"

#include "widget/widget_props.h"

constexpr PropDef PropResultBarMode{nResultBarMode, nTSelect,
                                    "S_NO_TEXT,S_TEXT_LEFT,S_TEXT_CENTER,S_TEXT_RIGHT"};
constexpr PropDef PropResultBarAbsolutValue{nResultBarAbsolutValue, nTSelect};
constexpr PropDef PropResultBarErrorColor{nResultBarErrorColor, nTColor};
constexpr PropDef PropResultBarWarningColor{nResultBarWarningColor, nTColor};
constexpr PropDef PropResultBarOkColor{nResultBarOkColor, nTColor};
constexpr PropDef PropResultBarErrorValue{nResultBarErrorValue, nTInt};
constexpr PropDef PropResultBarWarningValue{nResultBarWarningValue, nTInt};
constexpr PropDef PropResultBarOkValue{nResultBarOkValue, nTInt};
constexpr PropDef PropResultBarErrorPercentage{"AN_ERROR_PERCENTAGE", nTInt};     // shows nothing
constexpr PropDef PropResultBarWarningPercentage{"AN_WARNING_PERCENTAGE", nTInt}; // shows nothing
constexpr PropDef PropResultBarEmptyDescription{nResultBarEmptyDescription, nTSelect};

constexpr auto kResultBarProps = PropTable({
    {PropDim, "10,10"},
    {PropPos, "0,0"},
    {PropVisible, nYes},
    {PropFillColor, "ColMainFrame"},
    {PropFont, "helv12b"},
    {PropTooltipText, kDefaultTooltip},
    {PropResultBarMode, nAlignTextCenter},
    {PropResultBarAbsolutValue, nYes},
    {PropResultBarErrorColor, "ColRed"},
    {PropResultBarWarningColor, "Yellow"},
    {PropResultBarOkColor, "ColGreen"},
    {PropResultBarErrorValue, "0"},
    {PropResultBarWarningValue, "0"},
    {PropResultBarOkValue, "0"},
    {PropResultBarErrorPercentage, "0"},
    {PropResultBarWarningPercentage, "0"},
    {PropResultBarEmptyDescription, nYes},
    {PropState, nEnabled},
});

constinit const WidgetDscr ResultBarWidget{
    .className = "WC_RESULT_BAR",
    .create = CreateWidget<WidgetBase>,
    .props = kResultBarProps,
};
