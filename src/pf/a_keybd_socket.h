#pragma once

#include <string>

#include "pf/typing_keybd.h"

// The text keyboard. It carries each key from the on-screen keyboard to the display.
class AsciiKeybdPfSocket : public TypingKeybd
{
public:
    AsciiKeybdPfSocket(AppIf* app, const std::string& dialog);

    bool PropExists(const std::string& name) override;

private:
    void Set(const std::string& key, const std::string& value) override;
    void WidgetCb(const std::string& widget, const std::string& event) override;
};
