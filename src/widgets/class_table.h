#pragma once

#include "foundation/names.h"
#include "widget/widget_base.h"

// Widget classes that are nothing but their descriptions.

// A text, a picture or both. Most composite widgets are made of labels.
extern const WidgetDscr LabelWidget;

// A push button. The factory makes one also for a class name that nobody knows.
extern const WidgetDscr ButtonWidget;

// A push button that can flash between two pictures.
extern const WidgetDscr FlashButtonWidget;

// Shows an image that a form hands over.
extern const WidgetDscr ImageLabelWidget;

// A canvas for named drawing items, which commands add, change and remove.
extern const WidgetDscr ItemPainterWidget;

// The printed sheet with items on it, in sheet units around its centre.
extern const WidgetDscr SheetDisplayWidget;

// One key of an on-screen keyboard.
extern const WidgetDscr KeyWidget;

// The text field of the on-screen keyboards.
extern const WidgetDscr DisplayWidget;

// A straight line through its rectangle.
extern const WidgetDscr LineWidget;

// One tab of a tab line.
extern const WidgetDscr TabWidget;

// A darkened copy of what lies behind it on the screen: the backdrop of modal dialogs.
extern const WidgetDscr ShadeWidget;

// A ring or a frame with a short text in it: a register mark as the printed sheet has it.
extern const WidgetDscr RegMarkWidget;

// A bar of three segments: how many results were faulty, doubtful and good.
extern const WidgetDscr ResultBarWidget;

// Shows a page of HTML, which commands scroll.
extern const WidgetDscr HtmlWidget;

// Lies over the screen, catches the presses that go there, and shows a help text beside the last one.
extern const WidgetDscr TooltipWidget;

// Names that these classes share with their platform halves alone
inline constexpr char nFlashColor[] = "S_FLASH_COLOR";
inline constexpr char nIconFlash1[] = "AN_ICON_FLASH_1"; // of the second phase
inline constexpr char nIconFlash2[] = "AN_ICON_FLASH_2"; // of the first phase
inline constexpr char nLineLineWidth[] = "AN_LINE_WIDTH";
inline constexpr char nLineLineColor[] = "AN_TCOLOR";
inline constexpr char nLineWithArrows[] = "AN_ARROWS";

// Of the result bar
inline constexpr char nResultBarMode[] = "AN_TEXT_MODE";
inline constexpr char nResultBarNoText[] = "S_NO_TEXT";
inline constexpr char nResultBarAbsolutValue[] = "AN_ABSOLUT";
inline constexpr char nResultBarErrorColor[] = "AN_COLOR_ERROR";
inline constexpr char nResultBarWarningColor[] = "AN_COLOR_WARNING";
inline constexpr char nResultBarOkColor[] = "AN_COLOR_OK";
inline constexpr char nResultBarErrorValue[] = "AN_ERROR_VALUE";
inline constexpr char nResultBarWarningValue[] = "AN_WARNING_VALUE";
inline constexpr char nResultBarOkValue[] = "AN_OK_VALUE";
inline constexpr char nResultBarEmptyDescription[] = "AN_EMPTY_DESCRIPTION";

// Of the HTML view
inline constexpr char nHtmlURL[] = "AN_URL";
inline constexpr char nHtmlPosX[] = "AN_POS_X"; // of the visible part's middle, 0 to 1
inline constexpr char nHtmlPosY[] = "AN_POS_Y";
inline constexpr char nHtmlSliderLengthHor[] = "AN_SLIDER_HOR"; // the visible part, 0 to 1
inline constexpr char nHtmlSliderLengthVer[] = "AN_SLIDER_VER";
inline constexpr char nHtmlScrollX[] = "CN_SCROLL_X"; // by pixels
inline constexpr char nHtmlScrollY[] = "CN_SCROLL_Y";
inline constexpr CbDef CbHtmlRefresh{nCBHtmlRefresh}; // the page, its size or the view's has changed

inline constexpr PropDef PropShadePos{nShadePos, nT2Ints}; // on the screen
inline constexpr CommDef CommTrigger{nTriggerEvent};       // copies the screen anew
