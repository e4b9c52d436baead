#pragma once

#include <string>

#include "control/listed_ctrl.h"

// "CC_CONTEXT": lets the machine's data flow to a group of forms, or holds it back, whether their widgets are
// shown or not.
class ContextControl : public ListedCtrl
{
public:
    ContextControl(CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name);

    using ListedCtrl::PropSet;
    bool PropSet(const std::string& key, const std::string& value) override;

private:
    void SetAllPfs(bool activate);

    std::string m_forms; // names with ";" between them
};
