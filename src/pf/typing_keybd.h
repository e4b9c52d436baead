#pragma once

#include <span>
#include <string>

#include "pf/keybd_base.h"

// A key of a keyboard socket, and the attribute or command of the dialog's widget that gets its value.
struct KeybdSetting
{
    const char* key;
    const char* widget;
    const char* attribute;
    // Null when the setting lasts. Any other ends with the entry: then the value of the dialog's plan holds
    // again, or this one if the plan has none.
    const char* standard = nullptr;
};

// The socket of a dialog in which the operator types a number or a text. It keeps no copy of what is typed,
// and shows none of it in the log.
class TypingKeybd : public KeybdBase
{
public:
    using KeybdBase::GetValue;
    bool GetValue(const std::string& key, std::string& value) override;
    bool PropExists(const std::string& name) override;
    void PfAttach(PfBase* form, bool activate) override;

protected:
    // The entry is the attribute of "Value" that has the typed text.
    TypingKeybd(const char* className, AppIf* app, const std::string& dialog,
                std::span<const KeybdSetting> settings, const char* entry);

    bool Init(const std::string& list) override;
    void Set(const std::string& key, const std::string& value) override;
    std::string_view Loggable(std::string_view key, std::string_view value) override;

private:
    const std::span<const KeybdSetting> m_settings;
    const char* const m_entry;
};
