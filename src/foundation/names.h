#pragma once

// The texts that configuration files, widgets, forms and the run-time have in common. Where one text has two
// meanings, each meaning has its name. What one class alone uses stands in its file, and what it shares with
// its platform half or its relatives in a header beside it.

// The base widget of every dialog
inline constexpr char nBase[] = "base";

// Attributes of most widgets
inline constexpr char nDimension[] = "AN_DIM";
inline constexpr char nPosition[] = "AN_POS";
inline constexpr char nVisible[] = "AN_VISIBLE";
inline constexpr char nState[] = "AN_STATE";
inline constexpr char nFillColor[] = "AN_FCOLOR";
inline constexpr char nTextColor[] = "AN_TCOLOR";
inline constexpr char nFont[] = "AN_FONT";
inline constexpr char nIcon[] = "AN_ICON";
inline constexpr char nImageData[] = "AN_IMAGE_DATA";
inline constexpr char nAutoText[] = "AN_AUTO_TEXT";
inline constexpr char nTooltipText[] = "AN_TOOLTIP_TEXT";
inline constexpr char nHorizAlignment[] = "AN_HORIZ_ALIGN";
inline constexpr char nUnderline[] = "AN_UNDERLINE";
inline constexpr char nLabelMode[] = "AN_LABEL_MODE";
inline constexpr char nToggleState[] = "AN_TOGGLE_STATE";
inline constexpr char nFrameEnable[] = "AN_FRAME_ENABLE";
inline constexpr char nLineType[] = "AN_LINE_TYPE";
inline constexpr char nWorkspace[] = "AN_WORKSPACE";
inline constexpr char nContainerSelPos[] = "AN_SELECT_POS";
inline constexpr char nContainerSelPosAbs[] = "AN_SELECT_POS_ABS";
inline constexpr char nWindowAlpha[] = "AN_ALPHA";
inline constexpr char nAutoZoom[] = "AN_AUTO_ZOOM";
inline constexpr char nRefresh[] = "AN_REFRESH";
inline constexpr char nColumns[] = "AN_MAX_CHARACTERS";
inline constexpr char nRows[] = "AN_MAX_LINES";
inline constexpr char nMousePos[] = "AN_MOUSE_POS";
inline constexpr char nShadePos[] = "AN_SHADE_POS";
inline constexpr char nRunning[] = "AN_RUNNING";

// Attributes of buttons, keys, tabs and marks
inline constexpr char nIconInactive[] = "AN_ICON_INACTIVE";
inline constexpr char nIconActive[] = "AN_ICON_ACTIVE";
inline constexpr char nColorInactive[] = "AN_COLOR_INACTIVE";
inline constexpr char nColorActive[] = "AN_COLOR_ACTIVE";
inline constexpr char nFlashState[] = "AN_FLASH_STATE";
inline constexpr char nCIPrintUnitItemColor[] = "AN_COLOR_CI";            // what lists of units send
inline constexpr char nCIPrintUnitItemActive[] = "AN_STATE_LABEL_ACTIVE"; // likewise
inline constexpr char nTooltipExcludePos[] = "AN_TOOLTIP_EXCLUDE_POS";
inline constexpr char nTooltipExcludeDim[] = "AN_TOOLTIP_EXCLUDE_DIM";

// Attributes of text displays and keyboards
inline constexpr char nDisplayPwMode[] = "AN_PW_MODE";
inline constexpr char nDisplayText[] = "AN_DISPLAY_T";
inline constexpr char nKeyToken[] = "AN_KEY_T";
inline constexpr char nEditMask[] = "AN_EDIT_MASK";
inline constexpr char nIniFile[] = "AN_INI_FILE";
inline constexpr char nKbdErr[] = "AN_KBD_ERR";
inline constexpr char nKbdHeadline[] = "AN_KBD_HEADLINE";
inline constexpr char nKbdHeadlineDetail[] = "AN_KBD_HEADLINE_DETAIL";
inline constexpr char nKbdIcon[] = "AN_KBD_ICON";
inline constexpr char nKbdInputVal[] = "AN_KBD_INPUT_VAL";
inline constexpr char nKbdMax[] = "AN_KBD_MAX";
inline constexpr char nKbdMin[] = "AN_KBD_MIN";
inline constexpr char nKbdPassword[] = "AN_KBD_PASSWORD";
inline constexpr char nKbdTitleline[] = "AN_KBD_TITLELINE";

// Attributes of selectors
inline constexpr char nSelectable[] = "AN_SELECTABLE";
inline constexpr char nHorItemCnt[] = "AN_HOR_ITEM_CNT";
inline constexpr char nVerItemCnt[] = "AN_VER_ITEM_CNT";
inline constexpr char nPartialItems[] = "AN_PARTIAL_ITEMS";

// Attributes of tables, bars, trends and sheet views
inline constexpr char nValue[] = "AN_VALUE";
inline constexpr char nBarPos[] = "AN_BAR_POS";
inline constexpr char nBarSize[] = "AN_BAR_SIZE";
inline constexpr char nCanvas[] = "AN_CANVAS";
inline constexpr char nRangeMin[] = "AN_RANGE_MIN";
inline constexpr char nRangeMax[] = "AN_RANGE_MAX";
inline constexpr char nSectionCount[] = "AN_SECTION_COUNT";
inline constexpr char nQualityPoints[] = "AN_QUALITY_POINTS";
inline constexpr char nNumDisplayValue[] = "AN_NUM_DISPLAY_VALUE";
inline constexpr char nPosDisplayBmpMode[] = "AN_BMP_MODE";
inline constexpr char nPosDisplaySheetDimension[] = "AN_SHEET_DIM";
inline constexpr char nErrorDisplayTextCenter[] = "AN_AUTO_TEXT_CENTER";
inline constexpr char nErrorDisplayImageDataLeft[] = "AN_IMAGE_DATA_LEFT";
inline constexpr char nErrorDisplayImageDataCenter[] = "AN_IMAGE_DATA_CENTER";
inline constexpr char nErrorDisplayImageDataRight[] = "AN_IMAGE_DATA_RIGHT";
inline constexpr char nSheetDisplaySheetDimension[] = "AN_SHEET_DIM";
inline constexpr char nSheetDisplayActPosition[] = "AN_ACT_POS";

// Commands
inline constexpr char nTriggerEvent[] = "CN_TRIGGER";
inline constexpr char nTooltipShow[] = "CN_TOOLTIP_SHOW";
inline constexpr char nTooltipHide[] = "CN_TOOLTIP_HIDE";
inline constexpr char nAddItem[] = "CN_ADD_ITEM";
inline constexpr char nRemoveItem[] = "CN_REMOVE_ITEM";
inline constexpr char nRemoveAll[] = "CN_REMOVE_ALL";
inline constexpr char nSelectItem[] = "CN_SELECT_ITEM";
inline constexpr char nStateItem[] = "CN_STATE_ITEM";
inline constexpr char nViewItemFirst[] = "CN_VIEW_ITEM_FIRST";
inline constexpr char nSelectAll[] = "CN_SELECT_ALL";
inline constexpr char nCommAutoText[] = "CN_AUTO_TEXT";
inline constexpr char nCommErrorOn[] = "CN_ERROR_ON";
inline constexpr char nCommDisplayKeyText[] = "CN_KEY_T";
inline constexpr char nKbdInit[] = "CN_KBD_INIT";
inline constexpr char nIconButton[] = "CN_ICON_BUTTON";
inline constexpr char nSelectButton[] = "CN_SELECT_BUTTON";
inline constexpr char nDeselectButton[] = "CN_DESELECT_BUTTON";
inline constexpr char nAddTab[] = "CN_ADD_TAB";
inline constexpr char nRemoveTab[] = "CN_REMOVE_TAB";
inline constexpr char nSelectTab[] = "CN_SELECT_TAB";
inline constexpr char nEnableTab[] = "CN_ENABLE_TAB";
inline constexpr char nDisableTab[] = "CN_DISABLE_TAB";
inline constexpr char nCurPageTab[] = "CN_CUR_PAGE_TAB";
inline constexpr char nStatusImageTab[] = "CN_STATUS_IMAGE_TAB";
inline constexpr char nAddRegister[] = "CN_ADD_REGISTER";
inline constexpr char nSetColor[] = "CN_SET_COLOR";
inline constexpr char nSetLabel[] = "CN_SET_LABEL";
inline constexpr char nAddColumn[] = "CN_ADD_COLUMN";
inline constexpr char nRemoveColumn[] = "CN_REMOVE_COLUMN";
inline constexpr char nAddLine[] = "CN_ADD_LINE";
inline constexpr char nRemoveLine[] = "CN_REMOVE_LINE";
inline constexpr char nSetFieldData[] = "CN_SET_FIELD_DATA";
inline constexpr char nSetFieldLook[] = "CN_SET_FIELD_LOOK";
inline constexpr char nAddSequence[] = "CN_ADD_SEQUENCE";
inline constexpr char nSequenceRemoveAll[] = "CN_SEQUENCE_REMOVE_ALL";
inline constexpr char nLineClear[] = "CN_LINE_CLEAR";
inline constexpr char nLineRemove[] = "CN_LINE_REMOVE";
inline constexpr char nLaneClear[] = "CN_LANE_CLEAR";
inline constexpr char nQualityColor[] = "CN_QUALITY_COLOR";
inline constexpr char nErrorDisplayAddRect[] = "CN_ADD_RECT";
inline constexpr char nItemPainterSetZoomRect[] = "CN_SET_ZOOM_RECT";
inline constexpr char nSheetDisplaySetZoomRect[] = "CN_SET_ZOOM_RECT";

// Callbacks
inline constexpr char nCBPressed[] = "CB_PRESSED";
inline constexpr char nCBReleased[] = "CB_RELEASED";
inline constexpr char nCBActivated[] = "CB_ACTIVATED";
inline constexpr char nCBActivatedLong[] = "CB_ACTIVATED_LONG";
inline constexpr char nCBPressedLong[] = "CB_PRESSED_LONG";
inline constexpr char nCBReleasedLong[] = "CB_RELEASED_LONG";
inline constexpr char nCBRepeated[] = "CB_REPEATED";
inline constexpr char nCBRealized[] = "CB_REALIZED";
inline constexpr char nCBUnrealized[] = "CB_UNREALIZED";
inline constexpr char nCBResized[] = "CB_RESIZED";
inline constexpr char nCBSelected[] = "CB_SELECTED";
inline constexpr char nCBValChg[] = "CB_VAL_CHG";
inline constexpr char nCBKeyboard[] = "CB_KEYBOARD";
inline constexpr char nCBTablineSelect[] = "CB_TABLINE_SELECT";

// Events
inline constexpr char nEvOk[] = "EV_OK";
inline constexpr char nEvCancel[] = "EV_CANCEL";
inline constexpr char nEvSelected[] = "EV_SELECTED";
inline constexpr char nEvAccLevelChg[] = "EV_ACC_LEVEL_CHG";

// Widget classes of which others are made, or that the run-time itself makes
inline constexpr char nCContainer[] = "WC_CONTAINER";
inline constexpr char nCWindow[] = "WC_WINDOW";
inline constexpr char nCLabel[] = "WC_LABEL";
inline constexpr char nCButton[] = "WC_BUTTON";
inline constexpr char nCKey[] = "WC_KEY";
inline constexpr char nCDisplay[] = "WC_DISPLAY";
inline constexpr char nCTooltip[] = "WC_TOOLTIP";
inline constexpr char nCLine[] = "WC_LINE";
inline constexpr char nCTab[] = "WC_TAB";
inline constexpr char nCShade[] = "WC_SHADE";
inline constexpr char nCRegMark[] = "WC_REGMARK";
inline constexpr char nCItemPainter[] = "WC_ITEMPAINTER";

// Values
inline constexpr char nYes[] = "S_YES";
inline constexpr char nNo[] = "S_NO";
inline constexpr char nEnabled[] = "S_ENABLED";
inline constexpr char nDisabled[] = "S_DISABLED";
inline constexpr char nLocked[] = "S_LOCKED";
inline constexpr char nStateActive[] = "S_ACTIVE";
inline constexpr char nStateInactive[] = "S_INACTIVE";
inline constexpr char nCountdown[] = "S_COUNTDOWN";
inline constexpr char nAlignTextLeft[] = "S_TEXT_LEFT";
inline constexpr char nAlignTextCenter[] = "S_TEXT_CENTER";
inline constexpr char nAlignTextRight[] = "S_TEXT_RIGHT";
inline constexpr char nLmTextOnly[] = "S_TEXT_ONLY";
inline constexpr char nLmTextInplace[] = "S_TEXT_INPLACE";
inline constexpr char nLmImageOnly[] = "S_IMAGE_ONLY";
inline constexpr char nVertical[] = "S_VERTICAL";
inline constexpr char nFillSolid[] = "S_FILL_SOLID";
inline constexpr char nFillTransparent[] = "S_FILL_TRANSPARENT";
inline constexpr char nLineSolid[] = "S_LINE_SOLID";
inline constexpr char nLineTransparent[] = "S_LINE_TRANSPARENT";
