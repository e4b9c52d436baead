#include "control/log_ctrl.h"

#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "pf/key_table.h"

#include <algorithm>
#include <ctime>
#include <iomanip>
#include <iostream>
#include <utility>

namespace {

constexpr char nLogging[] = "CN_LOGGING";
constexpr CtrlNames kNames = {{nLogging}, {}, {}};

} // namespace

LogCtrl::LogCtrl(CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : ListedCtrl(kNames, runtime, owner, name)
{
    DbgLog() << "LogCtrl::LogCtrl(" << name << ")" << endl;
}

bool LogCtrl::PropSet(const std::string& key, const std::string& value)
{
    return SetKey({}, key, value,
                  {{"prefix", m_prefix}, {"exclude_event", m_excluded}, {nLogging, [this](auto& on) {
                                                                             SetLogging(on == nYes);
                                                                         }}});
}

void LogCtrl::SetLogging(bool on)
{
    if (std::exchange(m_isLogging, on) == on)
        return;
    std::cout << "========== LOGGING " << (on ? "ON" : "OFF") << " ==========" << std::endl;
    if (on)
        m_tap.On();
    else
        m_tap.Off();
}

void LogCtrl::Event(const std::string& source, const std::string& event)
{
    if (std::ranges::count(m_excluded, event))
        return;
    std::string runtime, object;
    SplitComponents(source, runtime, object, cComponentSep);
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    std::cout << m_prefix << '(' << std::put_time(&local, "%Y/%m/%d %H:%M:%S") << ") obj=" << object
              << " ev=" << event << std::endl;
}
