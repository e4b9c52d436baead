#pragma once

#include <string>

class RuntimeIf;
class StdCbBase;

// What the sockets of keyboard and virtual dialogs ask of their application.
class AppIf
{
public:
    virtual ~AppIf() = default;

    virtual std::string GetFullName() const = 0;
    virtual RuntimeIf* GetRuntime() = 0;
    virtual bool OpenDlg(const std::string& dialog, const std::string& parent, bool modal) = 0;
    virtual bool CloseDlg(const std::string& dialog) = 0;
    virtual bool PropSet(const std::string& path, const std::string& value) = 0;
    virtual bool PropGet(const std::string& path, std::string& value) = 0;
    virtual bool AttachDlgEvent(const std::string& dialog, const std::string& event, StdCbBase* client) = 0;
    virtual void DetachDlgEvent(const std::string& dialog, const std::string& event, StdCbBase* client) = 0;
};
