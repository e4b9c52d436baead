#include "widgets/class_table.h"

#include "widget/widget_props.h"

constexpr PropDef PropSheetDspSheetDim{nSheetDisplaySheetDimension, nT2Ints};
constexpr PropDef PropSheetDspSheetCol{nSheetDisplaySheetColor, nTColor};
constexpr PropDef PropSheetDspSelPos{nSheetDisplaySelectPosition, nT2Ints};
constexpr PropDef PropSheetDspActPos{nSheetDisplayActPosition, nT2Ints};
constexpr PropDef PropSheetDspIconOutLeft{nSheetDisplayIconOutsideLeft, nTIcon};
constexpr PropDef PropSheetDspIconOutRight{nSheetDisplayIconOutsideRight, nTIcon};
constexpr PropDef PropSheetDspSheetPixel{nSheetDisplaySheetPixelDimension, nT2Ints};
constexpr PropDef PropSheetDspDelRectOutside{nSheetDisplayDelRectOutside, nTSelect};
constexpr PropDef PropSheetDspRectCenter{nRectCenter, nTSelect};
constexpr PropDef PropSheetDspSheetImage{nSheetDisplaySheetImage, nTImageData};
constexpr PropDef PropSheetDspBorderSize{nBorderSize, nTInt};

constexpr auto kSheetDisplayProps = PropTable({
    {PropDim, "300,250"},
    {PropPos, "0,0"},
    {PropState, nEnabled},
    {PropFillColor, "ColRed"},
    {PropTooltipText, kDefaultTooltip},
    {PropSheetDspSheetDim, "300,500"},
    {PropSheetDspSheetCol, "ColWhite"},
    {PropSheetDspSelPos, "0,0"},
    {PropSheetDspActPos, "0,0"},
    {PropSheetDspIconOutLeft, ""},
    {PropSheetDspIconOutRight, ""},
    {PropSheetDspSheetPixel, "0,0"},
    {PropSheetDspDelRectOutside, nNo},
    {PropSheetDspRectCenter, nYes},
    {PropSheetDspSheetImage, ""},
    {PropSheetDspBorderSize, "20"},
});

constexpr CommDef CommSheetDspAddItem{nSheetDisplayAddItem};
constexpr CommDef CommSheetDspRemoveItem{nSheetDisplayRemoveItem};
constexpr CommDef CommSheetDspItemPos{nSheetDisplayItemPos};
constexpr CommDef CommSheetDspItemDim{nSheetDisplayItemDim};
constexpr CommDef CommSheetDspItemImg{nSheetDisplayItemImage};
constexpr CommDef CommSheetDspItemFCol{nSheetDisplayItemFill};
constexpr CommDef CommSheetDspItemLCol{nSheetDisplayItemLineColor};
constexpr CommDef CommSheetDspItemLType{nSheetDisplayItemLineType};
constexpr CommDef CommSheetDspItemLWidth{nSheetDisplayItemLineWidth};
constexpr CommDef CommSheetDspItemText{nSheetDisplayItemText};
constexpr CommDef CommSheetDspItemToFront{nSheetDisplayItemToFront};
constexpr CommDef CommSheetDspItemToBack{nSheetDisplayItemToBack};
constexpr CommDef CommSheetDspSetZoomRect{nSheetDisplaySetZoomRect};

constexpr CommDef kSheetDisplayComms[] = {
    CommSheetDspAddItem,     CommSheetDspRemoveItem, CommSheetDspItemPos,     CommSheetDspItemDim,
    CommSheetDspItemImg,     CommSheetDspItemFCol,   CommSheetDspItemLCol,    CommSheetDspItemLType,
    CommSheetDspItemLWidth,  CommSheetDspItemText,   CommSheetDspItemToFront, CommSheetDspItemToBack,
    CommSheetDspSetZoomRect,
};
constexpr CbDef kSheetDisplayCallbacks[] = {CbGuiMoved, CbGuiSelected, CbGuiResized, CbGuiReleased};

constinit const WidgetDscr SheetDisplayWidget{
    .className = "WC_SHEET_DISPLAY",
    .create = CreateWidget<WidgetBase>,
    .props = kSheetDisplayProps,
    .comms = kSheetDisplayComms,
    .callbacks = kSheetDisplayCallbacks,
    .logName = "SheetDisplay",
};
