#include "pf/keybd_socket.h"

#include "foundation/names.h"

namespace {

// The keypad takes no digit without a mask, and keeps the one before when it gets an empty one.
constexpr char kAnyDigits[] = "999999999999";

constexpr KeybdSetting kSettings[] = {
    {nEditMask, nValueWidget, nEditMask, kAnyDigits},
    {nKbdInputVal, nValueWidget, nDisplayText},
    {nKbdMin, "MinText", nAutoText, ""},
    {nKbdMax, "MaxText", nAutoText, ""},
    {nKbdPassword, nValueWidget, nDisplayPwMode, nNo},
    {nKbdErr, nValueWidget, nCommErrorOn},
};

} // namespace

KeybdPfSocket::KeybdPfSocket(AppIf* app, const std::string& dialog)
    : TypingKeybd("KeybdPfSocket", app, dialog, kSettings, nDisplayText)
{
}

void KeybdPfSocket::DialogClosing()
{
    ForgetHeadline();
    KeybdBase::DialogClosing();
}

// Some forms set an empty mask, and others none.
void KeybdPfSocket::Set(const std::string& key, const std::string& value)
{
    std::string mask;
    if (key == nKbdInputVal && GetWidget(nValueWidget, nEditMask, mask) && mask.empty())
        Set(nEditMask, {});
    if (key == nEditMask && value.empty())
        TypingKeybd::Set(key, RememberPlan(nValueWidget, nEditMask, kAnyDigits));
    else
        TypingKeybd::Set(key, value);
}
