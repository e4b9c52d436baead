#include "widgets/class_table.h"

#include "widget/widget_props.h"

constexpr PropDef PropTabTextColor{nTabTextColor, nTColor};
constexpr PropDef PropTabIconStatus{nTabStatusIcon, nTIcon};
constexpr PropDef PropTabIconMain{nTabMainIcon, nTIcon};
constexpr PropDef PropTabStatusText{nTabText, nTMbText}; // shown as it stands
constexpr PropDef PropTabStatusFont{nTabFont, nTFont};
constexpr PropDef PropLineDisable{nTabSelect, nTInt, "0,5"};

constexpr auto kTabProps = PropTable({
    {PropDim, "100,100"},
    {PropPos, "0,0"},
    {PropState, nEnabled},
    {PropVisible, nYes},
    {PropFillColor, "ColButton"},
    {PropTabTextColor, "ColText"},
    {PropTabIconStatus, ""},
    {PropTabIconMain, ""},
    {PropTabStatusText, ""},
    {PropTabStatusFont, "helv12"},
    {PropLineDisable, "0"},
});

constexpr CbDef kTabCallbacks[] = {CbGuiPressed};

constinit const WidgetDscr TabWidget{
    .className = nCTab,
    .create = CreateWidget<WidgetBase>,
    .props = kTabProps,
    .callbacks = kTabCallbacks,
};
