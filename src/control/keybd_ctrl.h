#pragma once

#include <memory>
#include <string>

#include "control/listed_ctrl.h"

// "CC_KEYBD_LANGUAGE": lets the operator choose the language of the text keyboard, whose layout lies in a
// folder of that name.
class KeyboardControl : public ListedCtrl
{
public:
    KeyboardControl(CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name);
    ~KeyboardControl() override;

    using ListedCtrl::PropSet;
    bool PropSet(const std::string& key, const std::string& value) override;
    void InitComplete() override;
    void Update() override;

private:
    class CtrlPf;
    std::unique_ptr<CtrlPf> m_form;
};
