#pragma once

#include <string>
#include <vector>

#include "control/event_tap.h"
#include "control/listed_ctrl.h"

// "CC_LOGGER": writes a line for each thing that operator and hardware do, to the standard output.
class LogCtrl : public ListedCtrl
{
public:
    LogCtrl(CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name);

    using ListedCtrl::PropSet;
    bool PropSet(const std::string& key, const std::string& value) override;

private:
    void SetLogging(bool on);
    void Event(const std::string& source, const std::string& event);

    EventTap<LogCtrl> m_tap{this, &LogCtrl::Event};
    bool m_isLogging = false;
    std::vector<std::string> m_excluded; // events
    std::string m_prefix = "LOGGER";
};
