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

// Names that these classes share with their platform halves alone
inline constexpr char nFlashColor[] = "S_FLASH_COLOR";
inline constexpr char nIconFlash1[] = "AN_ICON_FLASH_1"; // of the second phase
inline constexpr char nIconFlash2[] = "AN_ICON_FLASH_2"; // of the first phase
inline constexpr char nLineLineWidth[] = "AN_LINE_WIDTH";
inline constexpr char nLineLineColor[] = "AN_TCOLOR";
inline constexpr char nLineWithArrows[] = "AN_ARROWS";

inline constexpr PropDef PropShadePos{nShadePos, nT2Ints}; // on the screen
inline constexpr CommDef CommTrigger{nTriggerEvent};       // copies the screen anew
