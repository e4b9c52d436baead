#include "widgets/class_table.h"

#include "widget/widget_props.h"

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
    .className = "WC_FLASH_BUTTON",
    .create = CreateWidget<WidgetBase>,
    .props = kFlashButtonProps,
    .callbacks = kButtonCallbacks,
    .logName = "FlashButton",
};
