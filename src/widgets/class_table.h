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

// Names that these classes share with their platform halves, and with the widgets that are made of them

// Of buttons
inline constexpr char nIconPressed[] = "AN_ICON_PRESSED";
inline constexpr char nTimeFlash[] = "AN_TIME_FLASH";
inline constexpr char nFlashColor[] = "S_FLASH_COLOR";
inline constexpr char nIconFlash1[] = "AN_ICON_FLASH_1"; // of the second phase
inline constexpr char nIconFlash2[] = "AN_ICON_FLASH_2"; // of the first phase

// Of the line
inline constexpr char nLineAlignment[] = "AN_ALIGN";
inline constexpr char nLineAlignHorizontal[] = "S_LINE_ALIGN_HORIZONTAL";
inline constexpr char nLineAlignVertical[] = "S_LINE_ALIGN_VERTICAL";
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

// Of the tab
inline constexpr char nTabMainIcon[] = "AN_MAIN_ICON";
inline constexpr char nTabStatusIcon[] = "AN_STATUS_ICON";
inline constexpr char nTabFont[] = "AN_FONT";
inline constexpr char nTabTextColor[] = "AN_TCOLOR";
inline constexpr char nTabText[] = "AN_AUTO_TEXT";
inline constexpr char nTabSelect[] = "AN_LINE_DISABLE";

// Of the register mark
inline constexpr char nRegMarkExternColor[] = "AN_COLOR_EXTERN";
inline constexpr char nRegMarkInternColor[] = "AN_COLOR_INTERN";
inline constexpr char nRegMarkTyp[] = "AN_REGMARK_TYP";
inline constexpr char nMarkWidth[] = "AN_REGMARK_WIDTH";
inline constexpr char nRegMarkCircle[] = "S_CIRCLE";
inline constexpr char nRegMarkRect[] = "S_RECT";

// Of the text field
inline constexpr char nDisplayCursorPos[] = "AN_CURSOR_POS";
inline constexpr char nDisplaySelectAll[] = "AN_SELECT_ALL";
inline constexpr char nCommDisplayClear[] = "CN_CLEAR";
inline constexpr char nCBDisplayChanged[] = "CB_DISPLAY_CHANGED";

// Of the sheet display
inline constexpr char nSheetDisplaySheetColor[] = "AN_SHEET_COLOR";
inline constexpr char nSheetDisplaySelectPosition[] = "AN_SELECT_POS";
inline constexpr char nSheetDisplaySheetImage[] = "AN_SHEET_IMAGE";
inline constexpr char nSheetDisplayDelRectOutside[] = "AN_DEL_RECT_OUTSIDE";
inline constexpr char nSheetDisplayIconOutsideLeft[] = "AN_ICON_OUTSIDE_LEFT";
inline constexpr char nSheetDisplayIconOutsideRight[] = "AN_ICON_OUTSIDE_RIGHT";
inline constexpr char nSheetDisplaySheetPixelDimension[] = "AN_SHEET_PIXEL_DIM";
inline constexpr char nSheetDisplayAddItem[] = "CN_ADD_ITEM";
inline constexpr char nSheetDisplayRemoveItem[] = "CN_REMOVE_ITEM";
inline constexpr char nSheetDisplayItemPos[] = "CN_ITEM_POS";
inline constexpr char nSheetDisplayItemDim[] = "CN_ITEM_DIM";
inline constexpr char nSheetDisplayItemImage[] = "CN_ITEM_IMAGE";
inline constexpr char nSheetDisplayItemFill[] = "CN_ITEM_FILL";
inline constexpr char nSheetDisplayItemLineColor[] = "CN_ITEM_LINECOLOR";
inline constexpr char nSheetDisplayItemLineType[] = "CN_ITEM_LINETYPE";
inline constexpr char nSheetDisplayItemLineWidth[] = "CN_ITEM_LINEWIDTH";
inline constexpr char nSheetDisplayItemText[] = "CN_ITEM_TEXT";
inline constexpr char nSheetDisplayItemToFront[] = "CN_ITEM_TO_FRONT";
inline constexpr char nSheetDisplayItemToBack[] = "CN_ITEM_TO_BACK";
inline constexpr char nRectCenter[] = "AN_RECT_CENTER";
inline constexpr char nBorderSize[] = "AN_BORDER_SIZE";

// Of the HTML view
inline constexpr char nHtmlURL[] = "AN_URL";
inline constexpr char nHtmlPosX[] = "AN_POS_X"; // of the visible part's middle, 0 to 1
inline constexpr char nHtmlPosY[] = "AN_POS_Y";
inline constexpr char nHtmlSliderLengthHor[] = "AN_SLIDER_HOR"; // the visible part, 0 to 1
inline constexpr char nHtmlSliderLengthVer[] = "AN_SLIDER_VER";
inline constexpr char nHtmlScrollX[] = "CN_SCROLL_X"; // by pixels
inline constexpr char nHtmlScrollY[] = "CN_SCROLL_Y";
inline constexpr CbDef CbHtmlRefresh{"CB_HTML_REFRESH"}; // the page, its size or the view's has changed

inline constexpr PropDef PropShadePos{nShadePos, nT2Ints}; // on the screen
inline constexpr CommDef CommTrigger{nTriggerEvent};       // copies the screen anew
