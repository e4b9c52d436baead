#include "pf/keybd_socket.h"

#include "foundation/names.h"

namespace {

constexpr KeybdSetting kSettings[] = {
    {nEditMask, nValueWidget, nEditMask, ""},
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
    TypingKeybd::DialogClosing();
}
