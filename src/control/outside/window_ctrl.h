#pragma once

#include <string>

#include "control/listed_ctrl.h"
#include "control/outside/window_place.h"

// "CC_WINDOW": shows, hides and places a window of another program, which it looks for anew each time.
class WindowControl : public ListedCtrl
{
public:
    WindowControl(CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name);

    using ListedCtrl::PropSet;
    bool PropSet(const std::string& key, const std::string& value) override;

private:
    std::string m_class;
    std::string m_title; // empty: any
    WindowPlace m_place;
};
