/*
 * Shows the keys of the text keyboard and reports what they type. A press goes to the modes, which
 * may also change the locks in the layout; then the key text is stored, the keys are refreshed and
 * the callback is raised. A new layout takes a similar path: read it, leave the modes that can't
 * be ended, refresh. GetFace and GetLegends only compute from layout and modes, and
 * RefreshKeyboard writes their results to the keys.
 */
#include "widgets/keyboards/wkeybascii.h"

#include "foundation/exceptions.h"
#include "foundation/logger.h"
#include "widgets/class_rows.h"
#include "widgets/key_names.h"

#include <algorithm>
#include <iterator>

namespace {

constexpr char nSmallCharPrivileg[] = "AN_SMALL_CHAR_PRIVILEG";

constexpr PropDef PropKeybAsciiKeyText{nKeyToken, nTMbText};
constexpr PropDef PropKeybAsciiFilename{nIniFile, nTMbText};
constexpr PropDef PropKeybAsciiSetNormalMode{"AN_SMALL_CHAR", nTSelect, "S_YES,S_NO"}; // without effect
constexpr PropDef PropKeybAsciiNormalModePrivileged{nSmallCharPrivileg, nTSelect, "S_YES,S_NO"};

constexpr CbDef CbKeyboard{nCBKeyboard};
constexpr CbDef kCallbacks[] = {CbKeyboard};

// The keys that can show a picture in place of their texts
constexpr struct
{
    int key;
    const char* face;
    const char* pageFace = nullptr; // while the arrows turn pages
} kSymbols[] = {
    {13, "keyBack"},
    {14, "keyTab"},
    {kCapsLockKey, "keyCapsLock"},
    {40, "keyReturn"},
    {kShiftKey, "keyShift"},
    {54, "keyCurUp", "keyPageUp"},
    {64, "keyCurLeft", "keyHome"},
    {65, "keyCurDown", "keyPageDown"},
    {66, "keyCurRight", "keyEnd"},
};

// The index of a row is also the number of its layer, on which GetLegends relies.
constexpr struct
{
    const char *text, *font, *color;
    int bit; // in the `others` of the current layer
} kSmallTexts[] = {{nNormalText, nNormalFont, nNormalColor, 1},
                   {nShiftText, nShiftFont, nShiftColor, 2},
                   {nAltGrText, nAltGrFont, nAltGrColor, 4}};

constexpr char kBlank[] = " ";

} // namespace

struct KeybAsciiWidget::Table
{
    static constexpr auto props = PropTable<KeybAsciiWidget>({
        {PropDim, "915,331"},
        {PropPos, "0,0"},
        {PropVisible, nYes},
        {PropFillColor, "192,192,192"},
        {PropTooltipText, kDefaultTooltip},
        {PropKeybAsciiKeyText, "", [](auto& keyboard, auto& value) { keyboard.m_keyText = value; }},
        {PropKeybAsciiFilename, "", [](auto& keyboard, auto& value) { keyboard.SetIniFile(value); }},
        {PropKeybAsciiSetNormalMode, nNo},
        {PropKeybAsciiNormalModePrivileged, nYes,
         [](auto& keyboard, auto& value) { keyboard.m_modes.SetNormalPrivileged(value != nNo); }},
        {PropKeybCallbackMode, nCBActivated},
    });
};

constinit const WidgetDscr KeybAsciiWidget::Dscr{
    .className = "WC_KEYB_ASCII",
    .create = CreateWidget<KeybAsciiWidget>,
    .props = Table::props,
    .callbacks = kCallbacks,
    .logName = "ascii kbd",
};

std::string KeybAsciiWidget::GetFace(int key, const KeyboardLayout& layout, const KeyboardModes& modes)
{
    const auto symbol = std::ranges::find(kSymbols, key, [](const auto& row) { return row.key; });
    // A picture needs both a row in the table and the symbol flag of the current layer; otherwise
    // the plain face for the key's size is shown.
    if (symbol == std::end(kSymbols) || !layout.keys[key].layer[modes.GetLayer()].symbol)
        return PlainFace(layout.keys[key].place.dim);
    return symbol->pageFace && modes.IsPage() ? symbol->pageFace : symbol->face;
}

KeybAsciiWidget::Values KeybAsciiWidget::GetLegends(int key, const KeyboardLayout& layout,
                                                    const KeyboardModes& modes)
{
    const auto& layers = layout.keys[key].layer;
    const int current = modes.GetLayer();
    const KEY_LAYER& layer = layers[current];
    if (layer.symbol)
        return {{nKeyText, ""}, {nShiftText, ""}, {nNormalText, ""}, {nAltGrText, ""}};

    // fonts[0] belongs to the small texts. A font number other than 2 or 3 falls back to 1, which
    // also keeps the index in range.
    Values values{{nKeyFont, layout.fonts[layer.font == 2 || layer.font == 3 ? layer.font : 1]},
                  {nKeyText, layer.text}};
    if (layer.text != kBlank) {
        // Shift and AltGr wear the colour of the layer they lead to: shift has colour 1 while it
        // is off and 0 while it is on, AltGr 2 and 0.
        const int color = key == kShiftKey   ? !modes.IsShift()
                          : key == kAltGrKey ? (modes.IsAltGr() ? 0 : 2)
                                             : current;
        values.emplace_back(nKeyColor, layout.colors[color]);
    }
    for (int i = 0; i < static_cast<int>(std::size(kSmallTexts)); ++i) {
        const auto& [text, font, color, bit] = kSmallTexts[i];
        // In the shift layer with others = 5, the normal text (1) and the AltGr text (4) are
        // shown. A text that isn't shown is set to empty, since an attribute left out would keep
        // its old value.
        values.emplace_back(text, i != current && layer.others & bit ? layers[i].text : "");
        if (i == current)
            continue;
        values.emplace_back(font, layout.fonts[0]);
        if (layers[i].text != kBlank || i == 2)
            values.emplace_back(color, layout.colors[i]);
    }
    return values;
}

KeybAsciiWidget::KeybAsciiWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name)
    : OnScreenKeyboard(dscr, owner, name)
{
    // AddKey numbers from 0, so the number of a key is its index in the layout.
    for (const KEY_DESCRIPTION& key : m_layout.keys)
        AddKey(key.place);
}

bool KeybAsciiWidget::PropValGet(const PropDef& prop, std::string& value)
{
    if (prop != PropKeybAsciiKeyText)
        return OnScreenKeyboard::PropValGet(prop, value);
    value = m_keyText;
    return false;
}

void KeybAsciiWidget::SetIniFile(const std::string& directory)
{
    try {
        m_layout.Read(directory);
    } catch (const FatalException& error) {
        ErrLog() << "KeybAsciiWidget::SetIniFile(): failed with " << directory << endl;
        error.Print();
    }
    // Runs after a failure too, because part of the new layout may be in place. The modes come
    // before the refresh, which shows them.
    m_modes.LeaveDeadEnds(m_layout);
    RefreshKeyboard();
}

void KeybAsciiWidget::CheckActivateKey(int key)
{
    const KeyPress press = m_modes.Press(key, m_layout);
    // The page key and a refused shift or caps lock give no token; the last text then stays.
    if (press.token)
        m_keyText = *press.token;
    RefreshKeyboard();
    // The callback comes last: the new text must be ready when the application asks for it, and no
    // member should be touched once the dialog may be closed.
    if (press.isReported)
        LocalCallback(nCBKeyboard); // may close the dialog
}

void KeybAsciiWidget::RefreshKeyboard()
{
    for (int key = 0; key < KeyboardLayout::kKeys; ++key) {
        const KEY_DESCRIPTION& description = m_layout.keys[key];
        SetKey(key, nVisible, description.present ? nYes : nNo);
        SetFace(key, GetFace(key, m_layout, m_modes));
        if (!description.present)
            continue;
        SetKey(key, nState, description.layer[m_modes.GetLayer()].enabled ? nEnabled : nLocked);
        SetKey(key, nToggleState, m_modes.IsActive(key) ? nStateActive : nStateInactive);
        for (const auto& [attribute, value] : GetLegends(key, m_layout, m_modes))
            SetKey(key, attribute, value);
    }
}
