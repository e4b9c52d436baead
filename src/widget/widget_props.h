/*
 * Pairs attribute names with the type of their values and, for some, with a text of number pairs
 * or of the comma-separated words of a choice; commands and callbacks are named constants too.
 * Widget classes can share these objects instead of repeating name, type and words. Being inline
 * and constexpr, they are one object for the whole program and ready before run-time
 * initialisation starts. The two arrays at the end copy callbacks, so they have to follow their
 * definitions.
 */
#pragma once

#include "foundation/names.h"
#include "widget/prop_base.h"

// What many widget classes share. PropLineType stands beside the structure of that name in
// foundation/prop_dt.h: PropLineType:: still finds the structure.

// Attributes
inline constexpr PropDef PropDim{nDimension, nT2Ints, "0,30000,0,30000"};
// Its numbers reach 65535 where those of PropDim stop at 30000, so the two texts can't stand in
// for each other.
inline constexpr PropDef PropPos{nPosition, nT2Ints, "0,65535,0,65535"};
inline constexpr PropDef PropVisible{nVisible, nTSelect, "S_YES,S_NO"};
inline constexpr PropDef PropState{nState, nTSelect, "S_ENABLED,S_DISABLED,S_LOCKED"};
inline constexpr PropDef PropFillColor{nFillColor, nTColor};
inline constexpr PropDef PropTextColor{nTextColor, nTColor};
inline constexpr PropDef PropBorderTopColor{"AN_TOP_BORDER_COLOR", nTColor};
inline constexpr PropDef PropBorderBotColor{"AN_BOT_BORDER_COLOR", nTColor};
inline constexpr PropDef PropBorder{"AN_BORDER_TYPE", nTSelect,
                                    "S_PRESSED_LOOK,S_RELEASED_LOOK,S_PICTURE_FRAME,S_NO"};
inline constexpr PropDef PropFont{nFont, nTFont};
inline constexpr PropDef PropIcon{nIcon, nTIcon};
inline constexpr PropDef PropImage{nImageData, nTImageData};
inline constexpr PropDef PropInputText{"AN_INPUT_TEXT", nTMbText};
inline constexpr PropDef PropAutoText{nAutoText, nTAutoMbText};
inline constexpr PropDef PropTooltipText{nTooltipText, nTAutoMbText};
// The double backslash is one character at run time: the text is 12 characters long.
inline constexpr char kDefaultTooltip[] = "\\Ein Tooltip"; // the text that most classes begin with
inline constexpr PropDef PropHorizAlignment{nHorizAlignment, nTSelect,
                                            "S_TEXT_LEFT,S_TEXT_CENTER,S_TEXT_RIGHT"};
// The words stand the other way round than in PropVisible, so a position in the list means
// something else here.
inline constexpr PropDef PropUnderline{nUnderline, nTSelect, "S_NO,S_YES"};
// S_TEXT_LEFT and S_TEXT_RIGHT are words of PropHorizAlignment too: a word has its meaning
// together with its attribute.
inline constexpr PropDef PropLabelMode{
    nLabelMode, nTSelect,
    "S_TEXT_ONLY,S_TEXT_TOP,S_TEXT_BOTTOM,S_TEXT_LEFT,S_TEXT_RIGHT,S_TEXT_INPLACE,S_IMAGE_ONLY"};
inline constexpr PropDef PropToggleState{nToggleState, nTSelect,
                                         "S_ACTIVE,S_INACTIVE,S_WAITING_ON,S_WAITING_OFF"};
inline constexpr PropDef PropActionDisplay{"AN_ACTION_DISPLAY", nTSelect, "S_NO,S_COUNTDOWN,S_SHOW_ACTIVITY"};
// This and the next two are selections without a list of words.
inline constexpr PropDef PropAutoZoom{nAutoZoom, nTSelect};
inline constexpr PropDef PropFrameEnable{nFrameEnable, nTSelect};
inline constexpr PropDef PropTimerEnable{"AN_TIMER_ENABLE", nTSelect};
inline constexpr PropDef PropLongpressedTime{"AN_LONGPRESSED_TIME", nTInt};
// Adjacent literals are joined with nothing between them, so S_LINE_ and DOT_DASH make one word; a
// space or comma at the seam would break it.
inline constexpr PropDef PropLineType{nLineType, nTSelect,
                                      "S_LINE_SOLID,S_LINE_TRANSPARENT,S_LINE_SHORT_DASH,S_LINE_DOT,S_LINE_"
                                      "DOT_DASH,S_LINE_USER_DASH,S_LINE_LONG_DASH"};
inline constexpr PropDef PropWorkspace{nWorkspace, nTSelect, "S_YES,S_NO"};
inline constexpr PropDef PropContainerSelPos{nContainerSelPos, nT2Ints};
inline constexpr PropDef PropContainerSelPosAbs{nContainerSelPosAbs, nT2Ints};
inline constexpr PropDef PropWindowAlpha{nWindowAlpha, nTInt};

// Commands
inline constexpr CommDef CommSetZoomRect{nItemPainterSetZoomRect};

// Callbacks that platform halves raise
inline constexpr CbDef CbGuiPressed{nCBPressed};
inline constexpr CbDef CbGuiReleased{nCBReleased};
inline constexpr CbDef CbGuiActivated{nCBActivated};
inline constexpr CbDef CbGuiPressedLong{nCBPressedLong};
inline constexpr CbDef CbGuiReleasedLong{nCBReleasedLong};
inline constexpr CbDef CbGuiActivatedLong{nCBActivatedLong};
inline constexpr CbDef CbGuiRepeated{nCBRepeated};
// This and the next two are in neither list below; whoever goes through those lists must name them
// separately.
inline constexpr CbDef CbGuiResized{nCBResized};
inline constexpr CbDef CbGuiSelected{nCBSelected};
inline constexpr CbDef CbGuiMoved{"CB_MOVED"};

// The seven press callbacks in the order in which widgets tell them.
inline constexpr CbDef kPressCallbacks[] = {CbGuiPressed,      CbGuiPressedLong, CbGuiReleased,
                                            CbGuiReleasedLong, CbGuiActivated,   CbGuiActivatedLong,
                                            CbGuiRepeated};

// Those of widgets that don't tell a long press from a short one.
inline constexpr CbDef kClickCallbacks[] = {CbGuiPressed, CbGuiReleased, CbGuiActivated};
