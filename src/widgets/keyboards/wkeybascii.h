#pragma once

#include "widgets/keyboards/keyb_modes.h"
#include "widgets/keyboards/on_screen_keyboard.h"

#include <utility>
#include <vector>

// The text keyboard: capitals, signs and accents in three layers, in the layout of a language. Each key that
// types something raises "CB_KEYBOARD"; "AN_KEY_T" then tells what.
class KeybAsciiWidget : public OnScreenKeyboard
{
public:
    static const WidgetDscr Dscr;

    // The attributes by which a key shows its texts, in the order of the layers. Those not named stay.
    using Values = std::vector<std::pair<const char*, std::string>>;
    static Values GetLegends(int key, const KeyboardLayout& layout, const KeyboardModes& modes);
    static std::string GetFace(int key, const KeyboardLayout& layout, const KeyboardModes& modes);

    KeybAsciiWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name);

protected:
    using OnScreenKeyboard::PropValGet;
    bool PropValGet(const PropDef& prop, std::string& value) override;
    void CheckActivateKey(int key) override;

private:
    struct Table;

    void SetIniFile(const std::string& directory);
    void RefreshKeyboard();

    KeyboardLayout m_layout;
    KeyboardModes m_modes;
    std::string m_keyText; // never a stored attribute: it may be part of a password
};
