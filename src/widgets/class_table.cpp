#include "widgets/class_table.h"

#include "widget/widget_props.h"

// What several classes have

constexpr CbDef kClickCallbacks[] = {CbGuiPressed, CbGuiReleased, CbGuiActivated};
constexpr PropDef PropAutoZoom{nAutoZoom, nTSelect};

// Label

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

// Buttons

constexpr CbDef kButtonCallbacks[] = {CbGuiPressed,      CbGuiReleased,      CbGuiActivated, CbGuiPressedLong,
                                      CbGuiReleasedLong, CbGuiActivatedLong, CbGuiRepeated};

constexpr PropDef PropIconPressed{nIconPressed, nTIcon};

constexpr auto kButtonProps = PropTable({
    {PropDim, "100,100"},
    {PropPos, "0,0"},
    {PropState, nEnabled},
    {PropVisible, nYes},
    {PropIcon, ""},
    {PropFont, "helv12"},
    {PropFillColor, "ColButton"},
    {PropTextColor, "ColText"},
    {PropAutoText, ""},
    {PropIconPressed, ""},
    {PropLabelMode, nLmImageOnly},
    {PropFrameEnable, nYes},
    {PropTooltipText, kDefaultTooltip},
    {PropTimerEnable, nNo},
    {PropActionDisplay, nCountdown},
    {PropLongpressedTime, "1500"},
});

constinit const WidgetDscr ButtonWidget{
    .className = nCButton,
    .create = CreateWidget<WidgetBase>,
    .props = kButtonProps,
    .callbacks = kButtonCallbacks,
    .logName = "button",
};

constexpr PropDef PropFlashButtonFlashMode{nFlashState, nTSelect};
constexpr PropDef PropFlashButtonTime{nTimeFlash, nTInt};
constexpr PropDef PropFlashButtonColorInactive{nColorInactive, nTColor};
constexpr PropDef PropFlashButtonColorActive{nColorActive, nTColor};
constexpr PropDef PropFlashButtonIconInactive{nIconInactive, nTIcon};
constexpr PropDef PropFlashButtonIconActive{nIconActive, nTIcon};
constexpr PropDef PropFlashButtonIconFlash_1{nIconFlash1, nTIcon};
constexpr PropDef PropFlashButtonIconFlash_2{nIconFlash2, nTIcon};

constexpr auto kFlashButtonProps = PropTable({
    {PropDim, "100,100"},
    {PropPos, "0,0"},
    {PropState, nEnabled},
    {PropVisible, nYes},
    {PropFont, "helv12"},
    {PropAutoText, "\\"},
    {PropLabelMode, nLmTextOnly},
    {PropTextColor, "0,0,0"},
    {PropTooltipText, kDefaultTooltip},
    {PropTimerEnable, nNo},
    {PropActionDisplay, nCountdown},
    {PropLongpressedTime, "1500"},
    {PropFlashButtonFlashMode, nStateInactive},
    {PropFlashButtonTime, "500"},
    {PropFlashButtonColorInactive, "ColButton"},
    {PropFlashButtonColorActive, "ColButtonSelected1"},
    {PropFlashButtonIconInactive, ""},
    {PropFlashButtonIconActive, ""},
    {PropFlashButtonIconFlash_1, ""},
    {PropFlashButtonIconFlash_2, ""},
});

constinit const WidgetDscr FlashButtonWidget{
    .className = nCFlashButton,
    .create = CreateWidget<WidgetBase>,
    .props = kFlashButtonProps,
    .callbacks = kButtonCallbacks,
    .logName = "FlashButton",
};

// Image label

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
    .className = nCImageLabel,
    .create = CreateWidget<WidgetBase>,
    .props = kImageLabelProps,
    .callbacks = kClickCallbacks,
    .logName = "imagelabel",
};

// Item painter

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

// Sheet display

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
    .className = nCSheetDisplay,
    .create = CreateWidget<WidgetBase>,
    .props = kSheetDisplayProps,
    .comms = kSheetDisplayComms,
    .callbacks = kSheetDisplayCallbacks,
    .logName = "SheetDisplay",
};

// Key

constexpr PropDef PropKeyIconInactive{nIconInactive, nTIcon};
constexpr PropDef PropKeyIconInactiveDo{nIconInactiveDo, nTIcon};
constexpr PropDef PropKeyIconActive{nIconActive, nTIcon};
constexpr PropDef PropKeyIconActiveDo{nIconActiveDo, nTIcon};
constexpr PropDef PropKeyKeyText{nKeyText, nTMbText};
constexpr PropDef PropKeyKeyFont{nKeyFont, nTFont};
constexpr PropDef PropKeyKeyColor{nKeyColor, nTColor};
constexpr PropDef PropKeyShiftText{nShiftText, nTMbText};
constexpr PropDef PropKeyShiftFont{nShiftFont, nTFont};
constexpr PropDef PropKeyShiftColor{nShiftColor, nTColor};
constexpr PropDef PropKeyNormalText{nNormalText, nTMbText};
constexpr PropDef PropKeyNormalFont{nNormalFont, nTFont};
constexpr PropDef PropKeyNormalColor{nNormalColor, nTColor};
constexpr PropDef PropKeyAltGrText{nAltGrText, nTMbText};
constexpr PropDef PropKeyAltGrFont{nAltGrFont, nTFont};
constexpr PropDef PropKeyAltGrColor{nAltGrColor, nTColor};

constexpr auto kKeyProps = PropTable({
    {PropDim, "100,100"},
    {PropPos, "0,0"},
    {PropState, nEnabled},
    {PropToggleState, nStateInactive},
    {PropVisible, nYes},
    {PropKeyIconInactive, ""},
    {PropKeyIconInactiveDo, ""},
    {PropKeyIconActive, ""},
    {PropKeyIconActiveDo, ""},
    {PropKeyKeyText, ""},
    {PropKeyKeyFont, "helv12"},
    {PropKeyKeyColor, "ColText"},
    {PropKeyShiftText, ""},
    {PropKeyShiftFont, "helv12"},
    {PropKeyShiftColor, "ColText"},
    {PropKeyNormalText, ""},
    {PropKeyNormalFont, "helv12"},
    {PropKeyNormalColor, "ColText"},
    {PropKeyAltGrText, ""},
    {PropKeyAltGrFont, "helv12"},
    {PropKeyAltGrColor, "ColText"},
});

constexpr CbDef kKeyCallbacks[] = {CbGuiReleased, CbGuiActivated};
// The on-screen keyboards listen to these as well.
constexpr CbDef kKeyQuietCallbacks[] = {CbGuiPressed, CbGuiRepeated};

constinit const WidgetDscr KeyWidget{
    .className = nCKey,
    .create = CreateWidget<WidgetBase>,
    .props = kKeyProps,
    .callbacks = kKeyCallbacks,
    .quietCallbacks = kKeyQuietCallbacks,
    .logName = "Key",
};

// Display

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

// Line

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

// Tab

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

// Shade

constexpr auto kShadeProps = PropTable({
    {PropVisible, nYes},
    {PropDim, "100,100"},
    {PropPos, "0,0"},
    {PropShadePos, "0,0"},
});

constexpr CommDef kShadeComms[] = {CommTrigger};

constinit const WidgetDscr ShadeWidget{
    .className = nCShade,
    .create = CreateWidget<WidgetBase>,
    .props = kShadeProps,
    .comms = kShadeComms,
    .callbacks = kClickCallbacks,
    .logName = "shade",
};
