/*
 * Numbers the keys in the order of AddKey and uses the number as the name of the part, so that the
 * source of a callback leads back to the key. ButtonPressed lets through the events that fit the
 * callback mode and hands the number to CheckActivateKey of the derived keyboard. Later changes to
 * a key go through SetKey.
 */
#include "widgets/keyboards/on_screen_keyboard.h"

#include "foundation/utils.h"
#include "widgets/key_names.h"

#include <algorithm>

int OnScreenKeyboard::AddKey(const Rect& area)
{
    constexpr CbDef kCallbacks[] = {CbGuiPressed, CbGuiReleased, CbGuiActivated, CbGuiRepeated};
    const int number = static_cast<int>(m_keys.size());
    WidgetBase* key = AddPart(nCKey, std::to_string(number), {}, kCallbacks);
    PlacePart(key, area);
    if (key)
        key->SetReportName(GetFullName());
    // A key that couldn't be made is kept as null, so that later numbers still match their places.
    m_keys.push_back(key);
    return number;
}

void OnScreenKeyboard::SetKey(int key, const std::string& attribute, const std::string& value)
{
    std::string before;
    // An attribute that can't be read back is set every time.
    if (m_keys[key] && !(m_keys[key]->PropGet(attribute, before) && before == value))
        SetPart(m_keys[key], attribute, value);
}

void OnScreenKeyboard::SetFace(int key, const std::string& face)
{
    SetKey(key, nIconInactive, face + "_En");
    SetKey(key, nIconInactiveDo, face + "_Down");
    SetKey(key, nIconActive, face + "_Sel");
    SetKey(key, nIconActiveDo, face + "_SelDown");
}

std::string OnScreenKeyboard::PlainFace(const Dim& key)
{
    return "KeyBut_" + std::to_string(key.w) + '_' + std::to_string(key.h);
}

void OnScreenKeyboard::PropValSet(const PropDef& prop, const std::string& value)
{
    if (prop == PropKeybCallbackMode) {
        const bool isSingle = value == nCBPressed || value == nCBReleased || value == nCBActivated;
        m_callbackMode = isSingle ? value : nCBRepeated;
    } else if (prop == PropDim) {
        // The size is the default from the class's own table, which therefore must list PropDim.
        const auto size = std::ranges::find(Description().props, prop, &WidgetPropDscr::prop);
        OpaqueContainerWidget::PropValSet(prop, size->value); // the keys don't move
    } else {
        OpaqueContainerWidget::PropValSet(prop, value);
    }
}

void OnScreenKeyboard::ButtonPressed(const std::string& source, const std::string& event)
{
    if (event == m_callbackMode || (event == nCBActivated && m_callbackMode == nCBRepeated))
        CheckActivateKey(ReadInt(source));
}
