#include "widgets/class_table.h"

#include "widget/widget_props.h"

constexpr PropDef PropMaxCharacters{nColumns, nTInt, "0,32767"}; // in a line
constexpr PropDef PropMaxLines{nRows, nTInt, "0,32767"};
constexpr PropDef PropDisplayPwMode{nDisplayPwMode, nTSelect, "S_YES,S_NO"};
constexpr PropDef PropCursorPosition{nDisplayCursorPos, nTInt, "0,32767"};
constexpr PropDef PropDisplaySelectAll{nDisplaySelectAll, nTSelect, "S_YES,S_NO"};

constexpr auto kDisplayProps = PropTable({
    {PropDim, "160,40"},
    {PropPos, "0,0"},
    {PropVisible, nYes},
    {PropState, nEnabled},
    {PropFillColor, "ColInputs"},
    {PropFont, "helv12"},
    {PropTooltipText, kDefaultTooltip},
    {PropMaxCharacters, "69"},
    {PropMaxLines, "3"},
    {PropAutoText, ""},
    {PropDisplayPwMode, nNo},
    {PropCursorPosition, "3"},
    {PropDisplaySelectAll, nNo},
});

constexpr CommDef CommSelectAll{nSelectAll};
constexpr CommDef CommDisplayKeyText{nCommDisplayKeyText};
constexpr CommDef CommDisplayAutoText{nCommAutoText};
constexpr CommDef CommDisplayErrorOn{nCommErrorOn};
constexpr CommDef CommDisplayClear{nCommDisplayClear};

constexpr CommDef kDisplayComms[] = {CommSelectAll, CommDisplayKeyText, CommDisplayAutoText,
                                     CommDisplayErrorOn, CommDisplayClear};

constexpr CbDef kDisplayCallbacks[] = {{nCBDisplayChanged}};

constinit const WidgetDscr DisplayWidget{
    .className = nCDisplay,
    .create = CreateWidget<WidgetBase>,
    .props = kDisplayProps,
    .comms = kDisplayComms,
    .callbacks = kDisplayCallbacks,
    .logName = "display",
};
