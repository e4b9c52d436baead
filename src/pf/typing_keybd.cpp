#include "pf/typing_keybd.h"

#include "foundation/names.h"
#include "foundation/utils.h"

#include <algorithm>

TypingKeybd::TypingKeybd(const char* className, AppIf* app, const std::string& dialog,
                         std::span<const KeybdSetting> settings, const char* entry)
    : KeybdBase(className, app, dialog), m_settings(settings), m_entry(entry)
{
    HideHeadline();
}

bool TypingKeybd::GetValue(const std::string& key, std::string& value)
{
    return key == nKbdInputVal ? GetWidget(nValueWidget, m_entry, value) : KeybdBase::GetValue(key, value);
}

bool TypingKeybd::PropExists(const std::string& name)
{
    return KeybdBase::PropExists(name) || std::ranges::count(m_settings, name, &KeybdSetting::key);
}

// Another keyboard may have kept a form's dialog from opening: then the masking ends when the next form takes
// the keyboard. Not at the opening: a form may ask for the masked entry before it opens the dialog.
void TypingKeybd::PfAttach(PfBase* form, bool activate)
{
    if (!IsOpen())
        RestorePlan(false);
    KeybdBase::PfAttach(form, activate);
}

// Settings "key,value", each with ";" behind it but the last.
bool TypingKeybd::Init(const std::string& list)
{
    std::vector<std::string> settings;
    GetValueFromList(list, settings, cStringListSep);
    for (const std::string& setting : settings) {
        std::string key, value;
        SplitComponents(setting, key, value, cValListSep);
        if (PropExists(key)) // otherwise it may be the rest of a start text with a ";"
            SetValue(key, value);
    }
    return true;
}

void TypingKeybd::Set(const std::string& key, const std::string& value)
{
    const auto setting = std::ranges::find(m_settings, key, &KeybdSetting::key);
    if (setting == m_settings.end())
        return;
    if (setting->standard)
        SetForEntry(setting->widget, setting->attribute, value, setting->standard);
    else
        SetWidget(setting->widget, setting->attribute, value);
}

// The start text is what an operator typed before.
std::string_view TypingKeybd::Loggable(std::string_view key, std::string_view value)
{
    const bool isTyped = key == nKbdInputVal || value.find(nKbdInputVal) != std::string_view::npos;
    return isTyped ? std::string_view() : value;
}
