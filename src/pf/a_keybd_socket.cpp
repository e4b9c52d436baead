#include "pf/a_keybd_socket.h"

#include "foundation/names.h"

namespace {

constexpr char nKeybdWidget[] = "Keybd";

constexpr KeybdSetting kSettings[] = {
    {nColumns, nValueWidget, nColumns, ""},
    {nRows, nValueWidget, nRows, ""},
    {nKbdInputVal, nValueWidget, nCommAutoText},
    {nKbdErr, nValueWidget, nCommErrorOn},
    {nKbdPassword, nValueWidget, nDisplayPwMode, nNo},
};

} // namespace

AsciiKeybdPfSocket::AsciiKeybdPfSocket(AppIf* app, const std::string& dialog)
    : TypingKeybd("AsciiKeybdPfSocket", app, dialog, kSettings, nAutoText)
{
    AttachWidget(nKeybdWidget, nCBKeyboard);
}

bool AsciiKeybdPfSocket::PropExists(const std::string& name)
{
    return name == nKbdTitleline || TypingKeybd::PropExists(name);
}

void AsciiKeybdPfSocket::Set(const std::string& key, const std::string& value)
{
    if ((key == nColumns || key == nRows) && value.empty())
        return; // the limit stays

    TypingKeybd::Set(key, value);
    if (key == nKbdInputVal) {
        SetWidget(nValueWidget, nSelectAll, nYes);
    } else if (key == nKbdTitleline) {
        SetForEntry(nHeadlineWidget, nVisible, nYes, nNo);
        SetWidget(nHeadlineWidget, nAutoText, value);
        SetWidget(nIconWidget, nVisible, nNo);
    }
}

void AsciiKeybdPfSocket::WidgetCb(const std::string& widget, const std::string& event)
{
    const bool isKey = widget == WidgetPath(nKeybdWidget);
    TypingKeybd::WidgetCb(widget, event); // a button may end this socket, a key doesn't
    if (!isKey)
        return;
    std::string key;
    GetWidget(nKeybdWidget, nKeyToken, key);
    SetWidget(nValueWidget, nCommDisplayKeyText, key);
}
