#pragma once

#include <string>

#include "control/event_tap.h"
#include "control/listed_ctrl.h"
#include "zeq/kernel.h"

// "CC_TIMEOUT": raises "EV_TIMEOUT" once when operator and hardware have done nothing for some time.
class TimeoutControl : public ListedCtrl
{
public:
    TimeoutControl(CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name);
    ~TimeoutControl() override;

    using ListedCtrl::PropSet;
    bool PropSet(const std::string& key, const std::string& value) override;

private:
    void SetTime(int seconds);
    void Start();
    void Stop();
    void Timeout();
    void Event(const std::string& source, const std::string& event);

    tmr m_timer{};
    EventTap<TimeoutControl> m_tap{this, &TimeoutControl::Event};
};
