#pragma once

#include <string>

#include "control/listed_ctrl.h"

// "CC_LOCALE": tells state machines the default language that the host has set.
class LocaleControl : public ListedCtrl
{
public:
    LocaleControl(CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name);

    using ListedCtrl::PropGet;
    using ListedCtrl::PropSet;
    bool PropSet(const std::string&, const std::string&) override { return false; }
    bool PropGet(const std::string& attribute, std::string& value) override;
};
