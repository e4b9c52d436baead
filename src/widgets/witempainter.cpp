#include "widgets/class_table.h"

#include "widget/widget_props.h"
#include "widgets/item_names.h"

constexpr PropDef PropItemPainterSelPos{nItemPainterSelectPosition, nT2Ints};
constexpr PropDef PropItemPainterSelRect{nItemPainterSelectRect, nT4Ints};
constexpr PropDef PropItemPainterRefresh{nRefresh, nTSelect};
constexpr PropDef PropItemPainterCanvasDim{nItemPainterCanvasDimension, nT2Ints};

constexpr auto kItemPainterProps = PropTable({
    {PropDim, "300,250"},
    {PropPos, "0,0"},
    {PropState, nEnabled},
    {PropImage, ""},
    {PropFillColor, "ColRed"},
    {PropTooltipText, kDefaultTooltip},
    {PropTimerEnable, nNo},
    {PropActionDisplay, nCountdown},
    {PropLongpressedTime, "1500"},
    {PropItemPainterSelPos, "0,0"},
    {PropItemPainterSelRect, "0,0,1,1"},
    {PropItemPainterRefresh, nYes},
    {PropAutoZoom, nYes},
    {PropItemPainterCanvasDim, "0,0"},
});

constexpr CommDef CommItemPainterAddItem{nItemPainterAddItem};
constexpr CommDef CommItemPainterRemoveItem{nItemPainterRemoveItem};
constexpr CommDef CommItemPainterRemoveAll{nItemPainterRemoveAll};
constexpr CommDef CommItemPainterModifyItem{nItemPainterModifyItem};
constexpr CommDef CommItemPainterItemToFront{nItemPainterItemToFront};
constexpr CommDef CommItemPainterItemToBack{nItemPainterItemToBack};
constexpr CommDef CommSetClipRect{nItemPainterSetClipRect};

constexpr CommDef kItemPainterComms[] = {CommItemPainterAddItem,
                                         CommItemPainterRemoveItem,
                                         CommItemPainterRemoveAll,
                                         CommItemPainterModifyItem,
                                         CommItemPainterItemToFront,
                                         CommItemPainterItemToBack,
                                         CommSetZoomRect,
                                         CommSetClipRect};
constexpr CbDef kItemPainterCallbacks[] = {CbGuiPressed,     CbGuiReleased,     CbGuiActivated,
                                           CbGuiPressedLong, CbGuiReleasedLong, CbGuiActivatedLong,
                                           CbGuiRepeated,    CbGuiResized};

constinit const WidgetDscr ItemPainterWidget{
    .className = nCItemPainter,
    .create = CreateWidget<WidgetBase>,
    .props = kItemPainterProps,
    .comms = kItemPainterComms,
    .callbacks = kItemPainterCallbacks,
    .logName = "ItemPainter",
};
