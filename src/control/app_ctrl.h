#pragma once

#include <string>

#include "control/listed_ctrl.h"
#include "pf/connection.h"

// "CC_APP": a flag that the machine sets and clears by the texts "ACTIVE" and "INACTIVE".
class AppControl : public ListedCtrl, private ConnectionOwner
{
public:
    AppControl(CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name);

    using ListedCtrl::PropGet;
    using ListedCtrl::PropSet;
    bool PropSet(const std::string& key, const std::string& value) override;
    bool PropGet(const std::string& attribute, std::string& value) override;
    void InitComplete() override;

private:
    void IfEnable(IactRep*) override {}
    void RequestInitData(IactRep* rep, bool newInit) override;
    bool GetEnabled(IactRep*) override { return true; }

    Connection<adaptStrDisplay> m_connection{this};
    bool m_flag = false;
};
