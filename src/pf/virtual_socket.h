#pragma once

#include <string>

#include "pf/pfsocket.h"

class AppIf;

// The socket of a dialog that is shown inside another one. A presentation form shows and hides it like a
// widget, and names the dialog around it with "parent_dlg". The application owns the socket.
class VirtualSocket : public PfSocket
{
public:
    VirtualSocket(AppIf* app, const std::string& dialog);

    using PfSocket::GetValue;
    using PfSocket::SetValue;
    bool SetValue(const std::string& key, const std::string& value) override;
    bool GetValue(const std::string& key, std::string& value) override;
    bool PropExists(const std::string& name) override;
    void Enable() override {}
    void Disable() override {}

    void ActivateCallback(const std::string&) override {}
    void DeactivateCallback(const std::string&) override {}
    bool CbExists(const std::string&) override { return false; }

private:
    AppIf* const m_app;
    const std::string m_dialog;
    std::string m_parent;
};
