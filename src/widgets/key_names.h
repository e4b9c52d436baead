#pragma once

// What the on-screen keyboards have in common with their keys and their text field.

// Attributes of a key. The first text is the key's own, the others are those of its layers.
inline constexpr char nIconInactiveDo[] = "AN_ICON_INACTIVE_DO";
inline constexpr char nIconActiveDo[] = "AN_ICON_ACTIVE_DO";
inline constexpr char nKeyText[] = "AN_KEY_TEXT";
inline constexpr char nKeyFont[] = "AN_KEY_FONT";
inline constexpr char nKeyColor[] = "AN_KEY_COLOR";
inline constexpr char nShiftText[] = "AN_SHIFT_TEXT";
inline constexpr char nShiftFont[] = "AN_SHIFT_FONT";
inline constexpr char nShiftColor[] = "AN_SHIFT_COLOR";
inline constexpr char nNormalText[] = "AN_NORMAL_TEXT";
inline constexpr char nNormalFont[] = "AN_NORMAL_FONT";
inline constexpr char nNormalColor[] = "AN_NORMAL_COLOR";
inline constexpr char nAltGrText[] = "AN_ALTGR_TEXT";
inline constexpr char nAltGrFont[] = "AN_ALTGR_FONT";
inline constexpr char nAltGrColor[] = "AN_ALTGR_COLOR";

// What a keyboard sends for its named keys
inline constexpr char nKeyBackspace[] = "sKeyBackspace";
inline constexpr char nKeyTabs[] = "sKeyTabs";
inline constexpr char nKeyShiftTabs[] = "sKeyShiftTabs";
inline constexpr char nKeyReturn[] = "sKeyReturn";
inline constexpr char nKeyShift[] = "sKeyShift";
inline constexpr char nKeyAltGr[] = "sKeyAltGr";
inline constexpr char nKeyEinfg[] = "sKeyEinfg";
inline constexpr char nKeyEntf[] = "sKeyEntf";
inline constexpr char nKeyCursorUp[] = "sKeyCursorUp";
inline constexpr char nKeyCursorDown[] = "sKeyCursorDown";
inline constexpr char nKeyCursorLeft[] = "sKeyCursorLeft";
inline constexpr char nKeyCursorRight[] = "sKeyCursorRight";
inline constexpr char nKeyCursorPgUp[] = "sKeyCursorPgUp";
inline constexpr char nKeyCursorPgDown[] = "sKeyCursorPgDown";
inline constexpr char nKeyCursorHome[] = "sKeyCursorHome";
inline constexpr char nKeyCursorEnd[] = "sKeyCursorEnd";
