#pragma once

#include <string>

#include "pf/typing_keybd.h"

// The numeric keypad: with an edit mask and the limits of the number.
class KeybdPfSocket : public TypingKeybd
{
public:
    KeybdPfSocket(AppIf* app, const std::string& dialog);

    void DialogClosing() override;

private:
    void Set(const std::string& key, const std::string& value) override;
};
