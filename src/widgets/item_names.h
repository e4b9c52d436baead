/*
 * Holds the words that composite widgets and the item painter must agree on, as plain character
 * arrays that can be passed wherever a const char* or a string is wanted. A command word goes to
 * DoCommand by itself; the kind or the modifier is the second field of the parameter, behind the
 * item's name. The words are compared as text at run time, so a misspelt one compiles without
 * complaint.
 */
#pragma once

// What composite widgets draw with: the words of the item painter. The fields of each item stand in
// platform/item_texts.cpp.

// Attributes and commands of the painter
inline constexpr char nItemPainterSelectPosition[] = "AN_SELECT_POS";
inline constexpr char nItemPainterSelectRect[] = "AN_SELECT_RECT";
inline constexpr char nItemPainterCanvasDimension[] = "AN_CANVAS_DIM";
// The sheet display has its own constants with the same text for adding, removing and restacking
// items. They aren't tied to these, so a change here doesn't reach them.
inline constexpr char nItemPainterAddItem[] = "CN_ADD_ITEM";
inline constexpr char nItemPainterRemoveItem[] = "CN_REMOVE_ITEM";
// ItemCanvas::Clear sends this with an empty parameter, as no single item is meant.
inline constexpr char nItemPainterRemoveAll[] = "CN_REMOVE_ALL";
// The parameter is name, modifier and new values, such as "a,IP_MOD_RADIUS,5" for an item "a".
inline constexpr char nItemPainterModifyItem[] = "CN_MODIFY_ITEM";
inline constexpr char nItemPainterItemToFront[] = "CN_ITEM_TO_FRONT";
inline constexpr char nItemPainterItemToBack[] = "CN_ITEM_TO_BACK";
inline constexpr char nItemPainterSetClipRect[] = "CN_SET_CLIP_RECT";

// Kinds of items
inline constexpr char nItemPainterTypeCircle[] = "IP_TYPE_CIRCLE";
// The kind decides how the fields behind it are read, so values must be given in the order of that
// kind.
inline constexpr char nItemPainterTypeEllipse[] = "IP_TYPE_ELLIPSE";
inline constexpr char nItemPainterTypeTriangle[] = "IP_TYPE_TRIANGLE";
inline constexpr char nItemPainterTypePolygon[] = "IP_TYPE_POLYGON";
inline constexpr char nItemPainterTypeImage[] = "IP_TYPE_IMAGE";
inline constexpr char nItemPainterTypeLine[] = "IP_TYPE_LINE";
inline constexpr char nItemPainterTypeCross[] = "IP_TYPE_CROSS";
inline constexpr char nItemPainterTypeCrosshair[] = "IP_TYPE_CROSSHAIR";
inline constexpr char nItemPainterTypeText[] = "IP_TYPE_TEXT";
inline constexpr char nItemPainterTypeRect[] = "IP_TYPE_RECT";
inline constexpr char nItemPainterTypeTrect[] = "IP_TYPE_TRECT";
inline constexpr char nItemPainterTypeItrect[] = "IP_TYPE_ITRECT";
inline constexpr char nItemPainterTypePointList[] = "IP_TYPE_POINT_LIST";

// What can be changed of an item
inline constexpr char nItemPainterModPos[] = "IP_MOD_POS";
inline constexpr char nItemPainterModDim[] = "IP_MOD_DIM";
inline constexpr char nItemPainterModLength[] = "IP_MOD_LENGTH";
inline constexpr char nItemPainterModRotation[] = "IP_MOD_ROTATION";
inline constexpr char nItemPainterModRadius[] = "IP_MOD_RADIUS";
inline constexpr char nItemPainterModFillBrush[] = "IP_MOD_FILL_BRUSH";
// Through ItemCanvas::Modify a colour "255,0,0" arrives as the single field "0xff0000";
// ModifyAsTold sends the same text with its commas.
inline constexpr char nItemPainterModFillCol[] = "IP_MOD_FILL_COL";
inline constexpr char nItemPainterModFillStyle[] = "IP_MOD_FILL_STYLE";
inline constexpr char nItemPainterModLinePen[] = "IP_MOD_LINE_PEN";
inline constexpr char nItemPainterModLineCol[] = "IP_MOD_LINE_COL";
inline constexpr char nItemPainterModLineStyle[] = "IP_MOD_LINE_STYLE";
inline constexpr char nItemPainterModLineWidth[] = "IP_MOD_LINE_WIDTH";
inline constexpr char nItemPainterModLineCoord[] = "IP_MOD_LINE_COORD";
inline constexpr char nItemPainterModTriangleCoord[] = "IP_MOD_TRIANGLE_COORD";
inline constexpr char nItemPainterModPolygonCoord[] = "IP_MOD_POLYGON_COORD";
// All that follows this word is the text, commas included, so no further value can be put behind
// it.
inline constexpr char nItemPainterModText[] = "IP_MOD_TEXT";
inline constexpr char nItemPainterModTextFont[] = "IP_MOD_TEXT_FONT";
inline constexpr char nItemPainterModTextStyle[] = "IP_MOD_TEXT_STYLE";
inline constexpr char nItemPainterModTextCol[] = "IP_MOD_TEXT_COL";
inline constexpr char nItemPainterModImage[] = "IP_MOD_IMAGE";
inline constexpr char nItemPainterModState[] = "IP_MOD_STATE";
inline constexpr char nItemPainterModAutoScale[] = "IP_MOD_AUTO_SCALE";
inline constexpr char nItemPainterModPointData[] = "IP_MOD_POINT_DATA";

// The corner from which a point list counts
inline constexpr char nOriginLeftTop[] = "S_ORIGIN_LEFT_TOP";
inline constexpr char nOriginLeftBot[] = "S_ORIGIN_LEFT_BOT";
inline constexpr char nOriginRightTop[] = "S_ORIGIN_RIGHT_TOP";
inline constexpr char nOriginRightBot[] = "S_ORIGIN_RIGHT_BOT";
