#include "widgets/class_table.h"

#include "widget/widget_props.h"
#include "widgets/key_names.h"

constexpr PropDef PropKeyIconInactive{nIconInactive, nTIcon};
constexpr PropDef PropKeyIconInactiveDo{nIconInactiveDo, nTIcon};
constexpr PropDef PropKeyIconActive{nIconActive, nTIcon};
constexpr PropDef PropKeyIconActiveDo{nIconActiveDo, nTIcon};
constexpr PropDef PropKeyKeyText{nKeyText, nTMbText};
constexpr PropDef PropKeyKeyFont{nKeyFont, nTFont};
constexpr PropDef PropKeyKeyColor{nKeyColor, nTColor};
constexpr PropDef PropKeyShiftText{nShiftText, nTMbText};
constexpr PropDef PropKeyShiftFont{nShiftFont, nTFont};
constexpr PropDef PropKeyShiftColor{nShiftColor, nTColor};
constexpr PropDef PropKeyNormalText{nNormalText, nTMbText};
constexpr PropDef PropKeyNormalFont{nNormalFont, nTFont};
constexpr PropDef PropKeyNormalColor{nNormalColor, nTColor};
constexpr PropDef PropKeyAltGrText{nAltGrText, nTMbText};
constexpr PropDef PropKeyAltGrFont{nAltGrFont, nTFont};
constexpr PropDef PropKeyAltGrColor{nAltGrColor, nTColor};

constexpr auto kKeyProps = PropTable({
    {PropDim, "100,100"},
    {PropPos, "0,0"},
    {PropState, nEnabled},
    {PropToggleState, nStateInactive},
    {PropVisible, nYes},
    {PropKeyIconInactive, ""},
    {PropKeyIconInactiveDo, ""},
    {PropKeyIconActive, ""},
    {PropKeyIconActiveDo, ""},
    {PropKeyKeyText, ""},
    {PropKeyKeyFont, "helv12"},
    {PropKeyKeyColor, "ColText"},
    {PropKeyShiftText, ""},
    {PropKeyShiftFont, "helv12"},
    {PropKeyShiftColor, "ColText"},
    {PropKeyNormalText, ""},
    {PropKeyNormalFont, "helv12"},
    {PropKeyNormalColor, "ColText"},
    {PropKeyAltGrText, ""},
    {PropKeyAltGrFont, "helv12"},
    {PropKeyAltGrColor, "ColText"},
});

constexpr CbDef kKeyCallbacks[] = {CbGuiReleased, CbGuiActivated};
// The on-screen keyboards listen to these as well.
constexpr CbDef kKeyQuietCallbacks[] = {CbGuiPressed, CbGuiRepeated};

constinit const WidgetDscr KeyWidget{
    .className = nCKey,
    .create = CreateWidget<WidgetBase>,
    .props = kKeyProps,
    .callbacks = kKeyCallbacks,
    .quietCallbacks = kKeyQuietCallbacks,
    .logName = "Key",
};
