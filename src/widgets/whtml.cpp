#include "widgets/class_table.h"

#include "widget/widget_props.h"

constexpr PropDef PropHtml{nHtmlURL, nTMbText};
constexpr PropDef PropHtmlSliderPosX{nHtmlPosX, nTDouble, "0,1"};
constexpr PropDef PropHtmlSliderPosY{nHtmlPosY, nTDouble, "0,1"};
constexpr PropDef PropHtmlSliderSizeHor{nHtmlSliderLengthHor, nTDouble, "0,1"};
constexpr PropDef PropHtmlSliderSizeVer{nHtmlSliderLengthVer, nTDouble, "0,1"};

constexpr auto kHtmlProps = PropTable({
    {PropDim, "100,100"},
    {PropPos, "0,0"},
    {PropVisible, nYes},
    {PropTooltipText, kDefaultTooltip},
    {PropHtml, ""},
    {PropHtmlSliderPosX, "0.5"},
    {PropHtmlSliderSizeVer, "0.3"},
    {PropHtmlSliderPosY, "0.5"},
    {PropHtmlSliderSizeHor, "0.3"},
    {PropState, nEnabled},
});

constexpr CommDef kHtmlComms[] = {{nHtmlScrollX}, {nHtmlScrollY}};
constexpr CbDef kHtmlCallbacks[] = {CbGuiPressed, CbHtmlRefresh};

constinit const WidgetDscr HtmlWidget{
    .className = "WC_HTML",
    .create = CreateWidget<WidgetBase>,
    .props = kHtmlProps,
    .comms = kHtmlComms,
    .callbacks = kHtmlCallbacks,
};
