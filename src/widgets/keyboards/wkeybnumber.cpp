/*
 * Puts a display above a block of keys and turns presses into changes of the number in it. The
 * display holds the number: CheckActivateKey reads text, cursor and selection afresh, lets
 * EditNumber work out the settings and passes them on. The keypad itself keeps the limits from the
 * edit mask and the flags for enabled and masked. LockKeys has to follow a change of the limits or
 * of the enabled flag, as it derives the state of the keys from both.
 */
#include "widgets/keyboards/wkeybnumber.h"

#include "foundation/utils.h"
#include "widgets/class_rows.h"
#include "widgets/class_table.h"
#include "widgets/key_names.h"

#include <iterator>

namespace {

constexpr PropDef PropKeybNumberCursorPos{nDisplayCursorPos, nTInt};
constexpr PropDef PropKeybNumberDisplayText{nDisplayText, nTMbText};
constexpr PropDef PropKeybNumberKeyText{nKeyToken, nTMbText};
constexpr PropDef PropEditMask{nEditMask, nTNumEditMask};
constexpr PropDef PropKeybNumberDisplayColor{"AN_DISPLAY_COLOR", nTColor};
constexpr PropDef PropKeybNumberSelectAllInput{"AN_SELECT_ALL_INPUT", nTSelect, "S_YES,S_NO"};
constexpr PropDef PropKeybNumberPwMode{nDisplayPwMode, nTSelect, "S_YES,S_NO"};

constexpr int kDisplay = 0; // a part

constexpr CommDef CommKeybNumberErrorOn{nCommErrorOn};

struct NUM_KEY_DESCRIPTION
{
    int x, y, w, h;
    const char* key;              // as EditNumber names it; empty: never enabled
    const char* symbol = nullptr; // the face of a key without a text
};

// The index of a row is the number of its key, since the constructor adds the keys in this order.
constexpr NUM_KEY_DESCRIPTION kKeys[] = {
    {10, 60, 60, 60, nKeyBackspace, "KeyBut_Back_60_60"},
    {80, 60, 60, 60, nKeyCursorEnd, "KeyBut_CurEnd_60_60"},
    {150, 60, 60, 60, nKeyCursorLeft, "KeyBut_CurLeft_60_60"},
    {220, 60, 60, 60, nKeyCursorRight, "KeyBut_CurRight_60_60"},
    {10, 130, 60, 60, "7"},
    {80, 130, 60, 60, "8"},
    {150, 130, 60, 60, "9"},
    {220, 130, 60, 60, kClearKey},
    {10, 200, 60, 60, "4"},
    {80, 200, 60, 60, "5"},
    {150, 200, 60, 60, "6"},
    {220, 200, 60, 60, kSignKey, "KeyBut_PlusMinus_60_60"},
    {10, 270, 60, 60, "1"},
    {80, 270, 60, 60, "2"},
    {150, 270, 60, 60, "3"},
    {220, 270, 60, 130, ""},
    {10, 340, 130, 60, "0"},
    {150, 340, 60, 60, kPointKey},
};
constexpr int kSign = 11;
constexpr int kPoint = 17;
// Compares addresses, not texts: it holds because the rows use the constants themselves. A row
// inserted further up breaks the build here instead of shifting the locks to the wrong keys.
static_assert(kKeys[kSign].key == kSignKey && kKeys[kPoint].key == kPointKey);

} // namespace

struct KeybNumberWidget::Table
{
    static constexpr auto props = PropTable<KeybNumberWidget>({
        {PropDim, "295,414"},
        {PropPos, "0,0"},
        {PropState, nEnabled, kDisplay,
         [](auto& keypad, auto& value) {
             // LockKeys reads the flag, so it has to be set first.
             keypad.m_isEnabled = value == nEnabled;
             keypad.LockKeys();
         }},
        {PropVisible, nYes},
        {PropFillColor, "ColButton"},
        {PropTooltipText, kDefaultTooltip},
        {PropKeybNumberCursorPos, "0", [](auto& keypad) { return keypad.GetDisplay(nDisplayCursorPos); }},
        {PropKeybNumberDisplayText, "", kDisplay, nCommAutoText,
         [](auto& keypad, auto&) {
             // With the whole text selected, the next digit replaces a preset number instead of
             // extending it.
             if (keypad.m_selectAllInput)
                 SetPart(keypad.m_pDisplay, nSelectAll, nYes);
         }},
        {PropKeybNumberKeyText, ""},
        {PropEditMask, "", [](auto& keypad, auto& value) { keypad.SetEditMask(value); }},
        {PropKeybNumberDisplayColor, "ColInputs", kDisplay, nFillColor},
        {PropKeybNumberSelectAllInput, nNo,
         [](auto& keypad, auto& value) { keypad.m_selectAllInput = value != nNo; }},
        {PropKeybCallbackMode, nCBActivated},
        {PropKeybNumberPwMode, nNo, kDisplay, nDisplayPwMode,
         [](auto& keypad, auto& value) { keypad.m_isMasked = value != nNo; }},
    });
    static constexpr auto comms = CommTable<KeybNumberWidget>({
        {CommKeybNumberErrorOn,
         [](auto& keypad, auto& isOn) {
             if (isOn == nYes) // the next key ends it
                 SetPart(keypad.m_pDisplay, nCommErrorOn, isOn);
         }},
    });
};

constinit const WidgetDscr KeybNumberWidget::Dscr{
    .className = "WC_KEYB_NUMBER",
    .create = CreateWidget<KeybNumberWidget>,
    .props = Table::props,
    .comms = Table::comms,
    .logName = "number kbd",
};

KeybNumberWidget::KeybNumberWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name)
    : OnScreenKeyboard(dscr, owner, name), m_pDisplay(AddPart(nCDisplay, "",
                                                              {{nPosition, "11,7"},
                                                               {nDimension, "269,45"},
                                                               {nFont, "helv24"},
                                                               {nColumns, std::to_string(kKeypadCharacters)},
                                                               {nRows, "1"}}))
{
    for (const auto& [x, y, w, h, text, symbol] : kKeys) {
        const int key = AddKey({x, y, w, h});
        SetFace(key, symbol ? symbol : PlainFace({w, h}));
        // A key with a picture gets no text, or the name of its key would be written on it.
        SetKey(key, nKeyText, symbol ? "" : text);
        SetKey(key, nKeyFont, "helv24");
        SetKey(key, nKeyColor, "0,0,0");
    }
    // Needs the keys, which SetKey finds by number, so it comes after the loop.
    LockKeys();
}

bool KeybNumberWidget::PropValGet(const PropDef& prop, std::string& value)
{
    if (prop == PropKeybNumberDisplayText) {
        // Asked from the display, as key presses change the text there without passing through
        // this attribute.
        value = GetDisplay(nAutoText);
        return !m_isMasked; // a code is for the asker alone
    }
    return OnScreenKeyboard::PropValGet(prop, value);
}

void KeybNumberWidget::CheckActivateKey(int key)
{
    // The state is taken as a whole before the first setting changes it.
    const NumberField field{WithoutMark(GetDisplay(nAutoText)), ReadInt(GetDisplay(nDisplayCursorPos)),
                            GetDisplay(nDisplaySelectAll) != nNo, m_isMasked};
    // The order counts: when a 7 replaces the zero of "0.5", the display gets the text ".5", then
    // cursor 0, then the digit.
    for (const auto& [name, value] : EditNumber(kKeys[key].key, field, m_limits))
        SetPart(m_pDisplay, name, value);
}

void KeybNumberWidget::SetEditMask(const std::string& mask)
{
    // An empty mask changes nothing; the limits in force stay.
    if (mask.empty())
        return;
    // The mask "###" allows neither sign nor point: key 11 loses its picture and key 17 its text,
    // and both are locked below.
    m_limits = NumberLimits::FromMask(mask);
    SetFace(kSign, m_limits.hasSign ? kKeys[kSign].symbol : PlainFace({kKeys[kSign].w, kKeys[kSign].h}));
    SetKey(kPoint, nKeyText, m_limits.hasPoint ? kPointKey : "");
    LockKeys();
}

void KeybNumberWidget::LockKeys()
{
    for (int key = 0; key < std::ssize(kKeys); ++key) {
        // Key 15 has an empty name and stays locked whatever the mask and the state; EditNumber
        // would take it for a digit.
        const bool isAllowed = key == kSign    ? m_limits.hasSign
                               : key == kPoint ? m_limits.hasPoint
                                               : *kKeys[key].key != '\0';
        SetKey(key, nState, m_isEnabled && isAllowed ? nEnabled : nLocked);
    }
}

std::string KeybNumberWidget::GetDisplay(const char* attribute) const
{
    // Stays empty if there is no display.
    std::string value;
    if (m_pDisplay)
        m_pDisplay->PropGet(attribute, value);
    return value;
}
