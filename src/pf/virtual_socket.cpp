#include "pf/virtual_socket.h"

#include "foundation/names.h"
#include "foundation/utils.h"
#include "pf/app_if.h"
#include "pf/runtime_if.h"

namespace {

constexpr char nParentDlg[] = "parent_dlg";

} // namespace

VirtualSocket::VirtualSocket(AppIf* app, const std::string& dialog) : m_app(app), m_dialog(dialog)
{
    Register(app->GetRuntime()->GetSocketreg(), app->GetFullName() + cComponentSep + dialog);
}

bool VirtualSocket::SetValue(const std::string& key, const std::string& value)
{
    if (key == nParentDlg) {
        m_parent = value;
        return true;
    }
    if (key == nVisible && value == nYes)
        return m_app->OpenDlg(m_dialog, m_parent, false);
    if (key == nVisible && value == nNo)
        return m_app->CloseDlg(m_dialog);
    return false;
}

bool VirtualSocket::GetValue(const std::string& key, std::string& value)
{
    if (key != nParentDlg)
        return false;
    value = m_parent;
    return true;
}

bool VirtualSocket::PropExists(const std::string& name)
{
    return name == nVisible || name == nParentDlg;
}
