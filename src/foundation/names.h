#pragma once

// The texts that configuration files, widgets, forms and the run-time have in common. Where one text has two
// meanings, each meaning has its name. A name that one class and its platform half alone use stays in their
// header.

// Actions
inline constexpr char nThis[] = "THIS";
inline constexpr char nOpen[] = "OPEN";
inline constexpr char nOpenModal[] = "OPEN_MODAL";
inline constexpr char nClose[] = "CLOSE";
inline constexpr char nAdd[] = "+=";
inline constexpr char nSub[] = "-=";

// The base widget of every dialog
inline constexpr char nBase[] = "base";

// Attributes of most widgets
inline constexpr char nDimension[] = "AN_DIM";
inline constexpr char nPosition[] = "AN_POS";
inline constexpr char nVisible[] = "AN_VISIBLE";
inline constexpr char nState[] = "AN_STATE";
inline constexpr char nFillColor[] = "AN_FCOLOR";
inline constexpr char nTextColor[] = "AN_TCOLOR";
inline constexpr char nTopBorderColor[] = "AN_TOP_BORDER_COLOR";
inline constexpr char nBotBorderColor[] = "AN_BOT_BORDER_COLOR";
inline constexpr char nBorderType[] = "AN_BORDER_TYPE";
inline constexpr char nFont[] = "AN_FONT";
inline constexpr char nIcon[] = "AN_ICON";
inline constexpr char nImageData[] = "AN_IMAGE_DATA";
inline constexpr char nInputText[] = "AN_INPUT_TEXT";
inline constexpr char nAutoText[] = "AN_AUTO_TEXT";
inline constexpr char nTooltipText[] = "AN_TOOLTIP_TEXT";
inline constexpr char nHorizAlignment[] = "AN_HORIZ_ALIGN";
inline constexpr char nUnderline[] = "AN_UNDERLINE";
inline constexpr char nLabelMode[] = "AN_LABEL_MODE";
inline constexpr char nToggleState[] = "AN_TOGGLE_STATE";
inline constexpr char nActionDisplay[] = "AN_ACTION_DISPLAY";
inline constexpr char nFrameEnable[] = "AN_FRAME_ENABLE";
inline constexpr char nTimerEnable[] = "AN_TIMER_ENABLE";
inline constexpr char nLongpressedTime[] = "AN_LONGPRESSED_TIME";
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
inline constexpr char nIconPressed[] = "AN_ICON_PRESSED";
inline constexpr char nIconInactive[] = "AN_ICON_INACTIVE";
inline constexpr char nIconInactiveDo[] = "AN_ICON_INACTIVE_DO";
inline constexpr char nIconActive[] = "AN_ICON_ACTIVE";
inline constexpr char nIconActiveDo[] = "AN_ICON_ACTIVE_DO";
inline constexpr char nColorInactive[] = "AN_COLOR_INACTIVE";
inline constexpr char nColorActive[] = "AN_COLOR_ACTIVE";
inline constexpr char nFlashState[] = "AN_FLASH_STATE";
inline constexpr char nTimeFlash[] = "AN_TIME_FLASH";
inline constexpr char nLastButton[] = "AN_LAST_BUTTON";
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
inline constexpr char nTabMainIcon[] = "AN_MAIN_ICON";
inline constexpr char nTabStatusIcon[] = "AN_STATUS_ICON";
inline constexpr char nTabFont[] = "AN_FONT";
inline constexpr char nTabTextColor[] = "AN_TCOLOR";
inline constexpr char nTabText[] = "AN_AUTO_TEXT";
inline constexpr char nTabSelect[] = "AN_LINE_DISABLE";
inline constexpr char nRegMarkExternColor[] = "AN_COLOR_EXTERN";
inline constexpr char nRegMarkInternColor[] = "AN_COLOR_INTERN";
inline constexpr char nRegMarkTyp[] = "AN_REGMARK_TYP";
inline constexpr char nMarkWidth[] = "AN_REGMARK_WIDTH";
inline constexpr char nCIPrintUnitColor[] = "AN_COLOR_WORK";
inline constexpr char nCIPrintUnitIconState[] = "AN_ICON_STATE";
inline constexpr char nCIPrintUnitCIState[] = "AN_STATE_LABEL";
inline constexpr char nCIPrintUnitDisplayMode[] = "AN_DISPLAY_MODE";
inline constexpr char nCIPrintUnitItemColor[] = "AN_COLOR_CI";            // what lists of units send
inline constexpr char nCIPrintUnitItemActive[] = "AN_STATE_LABEL_ACTIVE"; // likewise
inline constexpr char nLineAlignment[] = "AN_ALIGN";
inline constexpr char nTooltipExcludePos[] = "AN_TOOLTIP_EXCLUDE_POS";
inline constexpr char nTooltipExcludeDim[] = "AN_TOOLTIP_EXCLUDE_DIM";

// Attributes of text displays and keyboards
inline constexpr char nDisplayPwMode[] = "AN_PW_MODE";
inline constexpr char nDisplayCursorPos[] = "AN_CURSOR_POS";
inline constexpr char nDisplaySelectAll[] = "AN_SELECT_ALL";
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
inline constexpr char nItemDimension[] = "AN_ITEM_DIM";
inline constexpr char nSelectable[] = "AN_SELECTABLE";
inline constexpr char nSelItem[] = "AN_SEL_ITEM";
inline constexpr char nLastSelect[] = "AN_LAST_SELECT";
inline constexpr char nHorItemCnt[] = "AN_HOR_ITEM_CNT";
inline constexpr char nVerItemCnt[] = "AN_VER_ITEM_CNT";
inline constexpr char nVerItemOffset[] = "AN_VER_ITEM_OFFSET";
inline constexpr char nPartialItems[] = "AN_PARTIAL_ITEMS";
inline constexpr char nIconUp[] = "AN_ICON_UP_INACTIV";
inline constexpr char nIconUpActiv[] = "AN_ICON_UP_ACTIV";
inline constexpr char nIconDown[] = "AN_ICON_DOWN_INACTIV";
inline constexpr char nIconDownActiv[] = "AN_ICON_DOWN_ACTIV";
inline constexpr char nIconLeft[] = "AN_ICON_LEFT_INACTIV";
inline constexpr char nIconLeftActiv[] = "AN_ICON_LEFT_ACTIV";
inline constexpr char nIconRight[] = "AN_ICON_RIGHT_INACTIV";
inline constexpr char nIconRightActiv[] = "AN_ICON_RIGHT_ACTIV";

// Attributes of tables, bars, trends and sheet views
inline constexpr char nSelColumn[] = "AN_SEL_COLUMN";
inline constexpr char nSelLine[] = "AN_SEL_LINE";
inline constexpr char nValue[] = "AN_VALUE";
inline constexpr char nMinVal[] = "AN_MIN_VAL";
inline constexpr char nMaxVal[] = "AN_MAX_VAL";
inline constexpr char nWidthOffset[] = "AN_WIDTH_OFFSET";
inline constexpr char nBarOrigin[] = "AN_BAR_ORIGIN";
inline constexpr char nBarPos[] = "AN_BAR_POS";
inline constexpr char nBarSize[] = "AN_BAR_SIZE";
inline constexpr char nCanvas[] = "AN_CANVAS";
inline constexpr char nRangeMin[] = "AN_RANGE_MIN";
inline constexpr char nRangeMax[] = "AN_RANGE_MAX";
inline constexpr char nScalePoints[] = "AN_SCALE_POINTS";
inline constexpr char nSectionCount[] = "AN_SECTION_COUNT";
inline constexpr char nQualityPoints[] = "AN_QUALITY_POINTS";
inline constexpr char nNumDisplayValue[] = "AN_NUM_DISPLAY_VALUE";
inline constexpr char nBorderSize[] = "AN_BORDER_SIZE";
inline constexpr char nRectCenter[] = "AN_RECT_CENTER";
inline constexpr char nPosDisplayBmpMode[] = "AN_BMP_MODE";
inline constexpr char nPosDisplaySheetDimension[] = "AN_SHEET_DIM";
inline constexpr char nErrorDisplayTextCenter[] = "AN_AUTO_TEXT_CENTER";
inline constexpr char nErrorDisplayImageDataLeft[] = "AN_IMAGE_DATA_LEFT";
inline constexpr char nErrorDisplayImageDataCenter[] = "AN_IMAGE_DATA_CENTER";
inline constexpr char nErrorDisplayImageDataRight[] = "AN_IMAGE_DATA_RIGHT";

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
inline constexpr char nCommDisplayClear[] = "CN_CLEAR";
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
inline constexpr char nAddMarker[] = "CN_ADD_MARKER";
inline constexpr char nRemMarker[] = "CN_REM_MARKER";
inline constexpr char nAddRange[] = "CN_ADD_RANGE";
inline constexpr char nRemRange[] = "CN_REM_RANGE";
inline constexpr char nAddSequence[] = "CN_ADD_SEQUENCE";
inline constexpr char nSequenceRemoveAll[] = "CN_SEQUENCE_REMOVE_ALL";
inline constexpr char nLineClear[] = "CN_LINE_CLEAR";
inline constexpr char nLineRemove[] = "CN_LINE_REMOVE";
inline constexpr char nLaneClear[] = "CN_LANE_CLEAR";
inline constexpr char nQualityColor[] = "CN_QUALITY_COLOR";
inline constexpr char nErrorDisplayAddRect[] = "CN_ADD_RECT";

// Item painter: attributes, commands, item types and their modifiers
inline constexpr char nItemPainterSelectPosition[] = "AN_SELECT_POS";
inline constexpr char nItemPainterSelectRect[] = "AN_SELECT_RECT";
inline constexpr char nItemPainterCanvasDimension[] = "AN_CANVAS_DIM";
inline constexpr char nItemPainterAddItem[] = "CN_ADD_ITEM";
inline constexpr char nItemPainterRemoveItem[] = "CN_REMOVE_ITEM";
inline constexpr char nItemPainterRemoveAll[] = "CN_REMOVE_ALL";
inline constexpr char nItemPainterModifyItem[] = "CN_MODIFY_ITEM";
inline constexpr char nItemPainterItemToFront[] = "CN_ITEM_TO_FRONT";
inline constexpr char nItemPainterItemToBack[] = "CN_ITEM_TO_BACK";
inline constexpr char nItemPainterSetZoomRect[] = "CN_SET_ZOOM_RECT";
inline constexpr char nItemPainterSetClipRect[] = "CN_SET_CLIP_RECT";
inline constexpr char nItemPainterTypeCircle[] = "IP_TYPE_CIRCLE";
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
inline constexpr char nItemPainterModPos[] = "IP_MOD_POS";
inline constexpr char nItemPainterModDim[] = "IP_MOD_DIM";
inline constexpr char nItemPainterModLength[] = "IP_MOD_LENGTH";
inline constexpr char nItemPainterModRotation[] = "IP_MOD_ROTATION";
inline constexpr char nItemPainterModRadius[] = "IP_MOD_RADIUS";
inline constexpr char nItemPainterModFillBrush[] = "IP_MOD_FILL_BRUSH";
inline constexpr char nItemPainterModFillCol[] = "IP_MOD_FILL_COL";
inline constexpr char nItemPainterModFillStyle[] = "IP_MOD_FILL_STYLE";
inline constexpr char nItemPainterModLinePen[] = "IP_MOD_LINE_PEN";
inline constexpr char nItemPainterModLineCol[] = "IP_MOD_LINE_COL";
inline constexpr char nItemPainterModLineStyle[] = "IP_MOD_LINE_STYLE";
inline constexpr char nItemPainterModLineWidth[] = "IP_MOD_LINE_WIDTH";
inline constexpr char nItemPainterModLineCoord[] = "IP_MOD_LINE_COORD";
inline constexpr char nItemPainterModTriangleCoord[] = "IP_MOD_TRIANGLE_COORD";
inline constexpr char nItemPainterModPolygonCoord[] = "IP_MOD_POLYGON_COORD";
inline constexpr char nItemPainterModText[] = "IP_MOD_TEXT";
inline constexpr char nItemPainterModTextFont[] = "IP_MOD_TEXT_FONT";
inline constexpr char nItemPainterModTextStyle[] = "IP_MOD_TEXT_STYLE";
inline constexpr char nItemPainterModTextCol[] = "IP_MOD_TEXT_COL";
inline constexpr char nItemPainterModImage[] = "IP_MOD_IMAGE";
inline constexpr char nItemPainterModState[] = "IP_MOD_STATE";
inline constexpr char nItemPainterModAutoScale[] = "IP_MOD_AUTO_SCALE";
inline constexpr char nItemPainterModPointData[] = "IP_MOD_POINT_DATA";

// Sheet display: attributes, item types and commands
inline constexpr char nSheetDisplaySheetDimension[] = "AN_SHEET_DIM";
inline constexpr char nSheetDisplaySheetColor[] = "AN_SHEET_COLOR";
inline constexpr char nSheetDisplayActPosition[] = "AN_ACT_POS";
inline constexpr char nSheetDisplaySelectPosition[] = "AN_SELECT_POS";
inline constexpr char nSheetDisplaySheetImage[] = "AN_SHEET_IMAGE";
inline constexpr char nSheetDisplayDelRectOutside[] = "AN_DEL_RECT_OUTSIDE";
inline constexpr char nSheetDisplayIconOutsideLeft[] = "AN_ICON_OUTSIDE_LEFT";
inline constexpr char nSheetDisplayIconOutsideRight[] = "AN_ICON_OUTSIDE_RIGHT";
inline constexpr char nSheetDisplaySheetPixelDimension[] = "AN_SHEET_PIXEL_DIM";
inline constexpr char nSheetDisplayItRect[] = "IT_RECT";
inline constexpr char nSheetDisplayItCrosshair[] = "IT_CROSSHAIR";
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
inline constexpr char nSheetDisplaySetZoomRect[] = "CN_SET_ZOOM_RECT";

// Callbacks
inline constexpr char nCBPressed[] = "CB_PRESSED";
inline constexpr char nCBReleased[] = "CB_RELEASED";
inline constexpr char nCBActivated[] = "CB_ACTIVATED";
inline constexpr char nCBPressedLong[] = "CB_PRESSED_LONG";
inline constexpr char nCBReleasedLong[] = "CB_RELEASED_LONG";
inline constexpr char nCBActivatedLong[] = "CB_ACTIVATED_LONG";
inline constexpr char nCBRepeated[] = "CB_REPEATED";
inline constexpr char nCBRealized[] = "CB_REALIZED";
inline constexpr char nCBUnrealized[] = "CB_UNREALIZED";
inline constexpr char nCBMoved[] = "CB_MOVED";
inline constexpr char nCBResized[] = "CB_RESIZED";
inline constexpr char nCBSelected[] = "CB_SELECTED";
inline constexpr char nCBValChg[] = "CB_VAL_CHG";
inline constexpr char nCBDisplayChanged[] = "CB_DISPLAY_CHANGED";
inline constexpr char nCBKeyboard[] = "CB_KEYBOARD";
inline constexpr char nCBMonitorButtonSelect[] = "CB_MONITORBUTTON_SELECT";
inline constexpr char nCBMonitorButtonDeSelect[] = "CB_MONITORBUTTON_DESELECT";
inline constexpr char nCBTablineSelect[] = "CB_TABLINE_SELECT";
inline constexpr char nCBRegfieldSelection[] = "CB_REGFIELD_SELECTION";
inline constexpr char nCBHtmlRefresh[] = "CB_HTML_REFRESH";

// Events
inline constexpr char nEvOk[] = "EV_OK";
inline constexpr char nEvCancel[] = "EV_CANCEL";
inline constexpr char nEvSelected[] = "EV_SELECTED";
inline constexpr char nEvStepSelectorSelChg[] = "EV_STEPSELECTOR_SEL_CHG";
inline constexpr char nEvAccLevelChg[] = "EV_ACC_LEVEL_CHG";

// Widget classes
inline constexpr char nCContainer[] = "WC_CONTAINER";
inline constexpr char nCWindow[] = "WC_WINDOW";
inline constexpr char nCImgView[] = "WC_IMGVIEW";
inline constexpr char nCLabel[] = "WC_LABEL";
inline constexpr char nCImageLabel[] = "WC_IMAGE_LABEL";
inline constexpr char nCMultiLabel[] = "WC_MULTILABEL";
inline constexpr char nCPictLabel[] = "WC_PICTLABEL";
inline constexpr char nCButton[] = "WC_BUTTON";
inline constexpr char nCFlashButton[] = "WC_FLASH_BUTTON";
inline constexpr char nCMonitorButton[] = "WC_MONITOR_BUTTON";
inline constexpr char nCKey[] = "WC_KEY";
inline constexpr char nCDisplay[] = "WC_DISPLAY";
inline constexpr char nCTooltip[] = "WC_TOOLTIP";
inline constexpr char nCLine[] = "WC_LINE";
inline constexpr char nCTab[] = "WC_TAB";
inline constexpr char nCShade[] = "WC_SHADE";
inline constexpr char nCHtml[] = "WC_HTML";
inline constexpr char nCRegMark[] = "WC_REGMARK";
inline constexpr char nCCIPrintUnit[] = "WC_CI_PRINT_UNIT";
inline constexpr char nCResultBar[] = "WC_RESULT_BAR";
inline constexpr char nCItemPainter[] = "WC_ITEMPAINTER";
inline constexpr char nCSheetDisplay[] = "WC_SHEET_DISPLAY";
inline constexpr char nCSelector[] = "WC_SELECTOR";
inline constexpr char nCPushSelector[] = "WC_PUSH_SELECTOR";
inline constexpr char nCInsSelector[] = "WC_INS_SELECTOR";
inline constexpr char nCStepSelector[] = "WC_STEP_SELECTOR";
inline constexpr char nCTabLine[] = "WC_TAB_LINE";
inline constexpr char nCRegfield[] = "WC_REGFIELD";
inline constexpr char nCHistory[] = "WC_HISTORY";
inline constexpr char nCTable[] = "WC_TABLE";
inline constexpr char nCTrend[] = "WC_TREND";
inline constexpr char nCScale[] = "WC_SCALE";
inline constexpr char nCRangeBar[] = "WC_RANGEBAR";
inline constexpr char nCBar[] = "WC_BAR";
inline constexpr char nCImageDisplay[] = "WC_IMAGE_DISPLAY";
inline constexpr char nCZorLane[] = "WC_ZOR_LANE";
inline constexpr char nCColorSpace[] = "WC_COLORSPACE";
inline constexpr char nCColorMeas[] = "WC_COLORMEAS";
inline constexpr char nCPosDisplay[] = "WC_POS_DISPLAY";
inline constexpr char nCErrorDisplay[] = "WC_ERROR_DISPLAY";
inline constexpr char nCKeybNumber[] = "WC_KEYB_NUMBER";
inline constexpr char nCKeybAscii[] = "WC_KEYB_ASCII";

// Control classes
inline constexpr char nCtrlAccess[] = "CC_ACCESS";
inline constexpr char nCtrlApp[] = "CC_APP";
inline constexpr char nCtrlAssign[] = "CC_ASSIGN";
inline constexpr char nCtrlContext[] = "CC_CONTEXT";
inline constexpr char nCtrlHist[] = "CC_HIST";
inline constexpr char nCtrlKeybdLanguage[] = "CC_KEYBD_LANGUAGE";
inline constexpr char nCtrlLocale[] = "CC_LOCALE";
inline constexpr char nCtrlLogger[] = "CC_LOGGER";
inline constexpr char nCtrlProgram[] = "CC_PROGRAM";
inline constexpr char nCtrlSaver[] = "CC_SAVER";
inline constexpr char nCtrlTimeout[] = "CC_TIMEOUT";
inline constexpr char nCtrlTooltip[] = "CC_TOOLTIP";
inline constexpr char nCtrlWindow[] = "CC_WINDOW";

// Rule types
inline constexpr char nRuleFormat[] = "RT_FORMAT";
inline constexpr char nRuleBitmask[] = "RT_BITMASK";
inline constexpr char nRuleStrConvert[] = "RT_STR_CONVERT";
inline constexpr char nRuleDblRngConvert[] = "RT_DBL_RNG_CONVERT";
inline constexpr char nRuleTemplate[] = "RT_TEMPLATE";
inline constexpr char nRuleStrInterpret[] = "RT_STR_INTERPRET";
inline constexpr char nRuleGamma[] = "RT_GAMMA";

// Data types of attributes
inline constexpr char nTInt[] = "AT_INT";
inline constexpr char nT2Ints[] = "AT_2INTS";
inline constexpr char nT4Ints[] = "AT_4INTS";
inline constexpr char nTDouble[] = "AT_DOUBLE";
inline constexpr char nTSelect[] = "AT_SELECT";
inline constexpr char nTColor[] = "AT_COLOR";
inline constexpr char nTFont[] = "AT_FONT";
inline constexpr char nTIcon[] = "AT_ICON";
inline constexpr char nTImageData[] = "AT_IMAGE_DATA";
inline constexpr char nTMbText[] = "AT_MBTEXT";
inline constexpr char nTAutoMbText[] = "AT_AUTO_MBTEXT";
inline constexpr char nTNumEditMask[] = "AT_NUM_EDIT_MASK";

// Values
inline constexpr char nYes[] = "S_YES";
inline constexpr char nNo[] = "S_NO";
inline constexpr char nEnabled[] = "S_ENABLED";
inline constexpr char nDisabled[] = "S_DISABLED";
inline constexpr char nLocked[] = "S_LOCKED";
inline constexpr char nStateActive[] = "S_ACTIVE";
inline constexpr char nStateInactive[] = "S_INACTIVE";
inline constexpr char nStateWaitingOn[] = "S_WAITING_ON";
inline constexpr char nStateWaitingOff[] = "S_WAITING_OFF";
inline constexpr char nFlash[] = "S_FLASH";
inline constexpr char nCountdown[] = "S_COUNTDOWN";
inline constexpr char nShowActivity[] = "S_SHOW_ACTIVITY";
inline constexpr char nTransparent[] = "COL_TRANSPARENT";
inline constexpr char nAlignTextLeft[] = "S_TEXT_LEFT";
inline constexpr char nAlignTextCenter[] = "S_TEXT_CENTER";
inline constexpr char nAlignTextRight[] = "S_TEXT_RIGHT";
inline constexpr char nLmTextOnly[] = "S_TEXT_ONLY";
inline constexpr char nLmTextTop[] = "S_TEXT_TOP";
inline constexpr char nLmTextBottom[] = "S_TEXT_BOTTOM";
inline constexpr char nLmTextLeft[] = "S_TEXT_LEFT";
inline constexpr char nLmTextRight[] = "S_TEXT_RIGHT";
inline constexpr char nLmTextInplace[] = "S_TEXT_INPLACE";
inline constexpr char nLmImageOnly[] = "S_IMAGE_ONLY";
inline constexpr char nHorizontal[] = "S_HORIZONTAL";
inline constexpr char nVertical[] = "S_VERTICAL";
inline constexpr char nLineAlignHorizontal[] = "S_LINE_ALIGN_HORIZONTAL";
inline constexpr char nLineAlignVertical[] = "S_LINE_ALIGN_VERTICAL";
inline constexpr char nLineAlignUpDown[] = "S_LINE_ALIGN_UP_DOWN";
inline constexpr char nLineAlignDownUp[] = "S_LINE_ALIGN_DOWN_UP";
inline constexpr char nRegMarkCircle[] = "S_CIRCLE";
inline constexpr char nRegMarkRect[] = "S_RECT";
inline constexpr char nReleasedLook[] = "S_RELEASED_LOOK";

// Areas of the monitor button
inline constexpr char nFull[] = "S_FULL";
inline constexpr char nLeft[] = "S_LEFT";
inline constexpr char nRight[] = "S_RIGHT";
inline constexpr char nUpper[] = "S_UPPER";
inline constexpr char nLower[] = "S_LOWER";
inline constexpr char nUpperLeft[] = "S_UPPERLEFT";
inline constexpr char nUpperRight[] = "S_UPPERRIGHT";
inline constexpr char nLowerLeft[] = "S_LOWERLEFT";
inline constexpr char nLowerRight[] = "S_LOWERRIGHT";
inline constexpr char nOuter[] = "S_OUTER";
inline constexpr char nInner[] = "S_INNER";

// Fill styles, line types and the corner where coordinates begin
inline constexpr char nFillSolid[] = "S_FILL_SOLID";
inline constexpr char nFillTransparent[] = "S_FILL_TRANSPARENT";
inline constexpr char nFillHatchCross[] = "S_FILL_HATCH_CROSS";
inline constexpr char nFillHatchHorizontal[] = "S_FILL_HATCH_HORIZONTAL";
inline constexpr char nFillHatchVertical[] = "S_FILL_HATCH_VERTICAL";
inline constexpr char nFillHatchDiagForward[] = "S_FILL_HATCH_DIAG_FORWARD";
inline constexpr char nFillHatchDiagBackward[] = "S_FILL_HATCH_DIAG_BACKWARD";
inline constexpr char nFillHatchDiagCross[] = "S_FILL_HATCH_DIAG_CROSS";
inline constexpr char nFillStippled[] = "S_FILL_STIPPLED";
inline constexpr char nLineSolid[] = "S_LINE_SOLID";
inline constexpr char nLineTransparent[] = "S_LINE_TRANSPARENT";
inline constexpr char nLineShortDash[] = "S_LINE_SHORT_DASH";
inline constexpr char nLineDot[] = "S_LINE_DOT";
inline constexpr char nLineDotDash[] = "S_LINE_DOT_DASH";
inline constexpr char nLineUserDash[] = "S_LINE_USER_DASH";
inline constexpr char nLineLongDash[] = "S_LINE_LONG_DASH";
inline constexpr char nOriginLeftTop[] = "S_ORIGIN_LEFT_TOP";
inline constexpr char nOriginLeftBot[] = "S_ORIGIN_LEFT_BOT";
inline constexpr char nOriginRightTop[] = "S_ORIGIN_RIGHT_TOP";
inline constexpr char nOriginRightBot[] = "S_ORIGIN_RIGHT_BOT";

// Kinds of dialogs
inline constexpr char nVirtual[] = "S_VIRTUAL";
inline constexpr char nKeyboard[] = "S_KEYBOARD";
inline constexpr char nAsciiKeyboard[] = "S_ASCII_KEYBOARD";
inline constexpr char nSelKeyboard[] = "S_SEL_KEYBOARD";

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
