#pragma once

#include "widgets/keyboards/keypad_edit.h"
#include "widgets/keyboards/on_screen_keyboard.h"

// The numeric keypad: a display and the keys that edit the number in it. It raises no callbacks. Whoever uses
// it reads the number from "AN_DISPLAY_T".
class KeybNumberWidget : public OnScreenKeyboard
{
public:
    static const WidgetDscr Dscr;

    KeybNumberWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name);

protected:
    using OnScreenKeyboard::PropValGet;
    bool PropValGet(const PropDef& prop, std::string& value) override;
    void CheckActivateKey(int key) override;

private:
    struct Table;

    void SetEditMask(const std::string& mask);
    void LockKeys();
    std::string GetDisplay(const char* attribute) const;

    WidgetBase* const m_pDisplay; // null if the factory had none
    NumberLimits m_limits;
    bool m_isEnabled = true;
    bool m_isMasked = false;
    bool m_selectAllInput = true;
};
