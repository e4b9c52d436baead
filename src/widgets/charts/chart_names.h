#pragma once

// The words of the charts that no other family uses.

// Attributes of bars
inline constexpr char nBarAlignment[] = "AN_ORIENTATION";
inline constexpr char nBarInvers[] = "AN_INVERS";
inline constexpr char nBarVisible[] = "AN_BAR_VISIBLE";
inline constexpr char nBarColor[] = "AN_BAR_COLOR";
inline constexpr char nBarBorderColor[] = "AN_BAR_BORDER_COLOR";
inline constexpr char nBarPosAlign[] = "AN_POS_ALIGN";

// Where a bar's slider lies
inline constexpr char nBarMin[] = "S_MIN";
inline constexpr char nBarCenter[] = "S_CENTER";
inline constexpr char nBarCircular[] = "S_CIRCULAR";

// Where the labels of a scale stand, seen from its ticks
inline constexpr char nAlignHorizontalUp[] = "S_ALIGN_HORIZONTAL_UP";     // below
inline constexpr char nAlignHorizontalDown[] = "S_ALIGN_HORIZONTAL_DOWN"; // above
inline constexpr char nAlignVerticalLeft[] = "S_ALIGN_VERTICAL_LEFT";     // on the right
inline constexpr char nAlignVerticalRight[] = "S_ALIGN_VERTICAL_RIGHT";   // on the left

// Where the labels of a scale come from: its range, or whoever sends them
inline constexpr char nModeFix[] = "M_MODE_FIX";
inline constexpr char nModeDynamic[] = "M_MODE_DYNAMIC";

// Where the newest point of a lane strip stands
inline constexpr char nLaneAlignLeft[] = "S_LANE_ALIGN_LEFT";
inline constexpr char nLaneAlignRight[] = "S_LANE_ALIGN_RIGHT";
inline constexpr char nLaneAlignUp[] = "S_LANE_ALIGN_UP";
inline constexpr char nLaneAlignDown[] = "S_LANE_ALIGN_DOWN";

// Attributes and commands of the range bar
inline constexpr char nMinVal[] = "AN_MIN_VAL";
inline constexpr char nMaxVal[] = "AN_MAX_VAL";
inline constexpr char nWidthOffset[] = "AN_WIDTH_OFFSET";
inline constexpr char nBarOrigin[] = "AN_BAR_ORIGIN";
inline constexpr char nAddMarker[] = "CN_ADD_MARKER";
inline constexpr char nRemMarker[] = "CN_REM_MARKER";
inline constexpr char nAddRange[] = "CN_ADD_RANGE";
inline constexpr char nRemRange[] = "CN_REM_RANGE";

// Classes of which the colour measurement is made
inline constexpr char nCRangeBar[] = "WC_RANGEBAR";
inline constexpr char nCColorSpace[] = "WC_COLORSPACE";
