/*
 * Counts down a configured time on a kernel timer and raises an event when it runs out. Meanwhile
 * an event tap reports what happens elsewhere, and each report arms the timer again. Start and
 * Stop switch tap and timer together, so that later events don't arm a stopped timer.
 */
#include "control/timeout_ctrl.h"

#include "control/seconds.h"
#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "pf/key_table.h"

#include <iostream>

namespace {

constexpr char nTime[] = "timeout_time";
constexpr char nStart[] = "CN_START_TIMER";
constexpr char nEvTimeout[] = "EV_TIMEOUT";
constexpr CtrlNames kNames = {{nTime, nStart}, {nTime, nStart}, {nEvTimeout}};

} // namespace

TimeoutControl::TimeoutControl(CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : ListedCtrl(kNames, runtime, owner, name)
{
    DbgLog() << "TimeoutControl::TimeoutControl(" << name << ")" << endl;
    // The timer holds a bare pointer to this object, so the destructor has to end it.
    tmr_init(&m_timer, this, [](void* control, void*) { static_cast<TimeoutControl*>(control)->Timeout(); });
    m_timer.period = 0; // until a time is configured
}

TimeoutControl::~TimeoutControl()
{
    tmr_term(&m_timer);
}

bool TimeoutControl::PropSet(const std::string& key, const std::string& value)
{
    return SetKey({}, key, value,
                  {{nTime, [this](auto& seconds) { SetTime(ReadInt(seconds)); }},
                   {nStart, [this](auto& on) { on == nYes ? Start() : Stop(); }}});
}

void TimeoutControl::SetTime(int seconds)
{
    // A refused time leaves the old period in place, and so does a timer state other than 0,
    // without a message. 30 seconds become a period of 30000.
    if (seconds < 1)
        ErrLog() << "TimeoutControl::PropSet failed time==0" << endl;
    else if (m_timer.state == 0)
        m_timer.period = ToPeriod(seconds);
}

void TimeoutControl::Start()
{
    if (m_timer.period == 0) {
        ErrLog() << "TimeoutControl::Start failed - no " << nTime << endl;
        return;
    }
    m_tap.On();
    kernel_timer_arm(&m_timer);
}

void TimeoutControl::Stop()
{
    kernel_timer_disarm(&m_timer);
    m_tap.Off();
}

void TimeoutControl::Timeout()
{
    std::cout << "Timeout" << std::endl;
    // Stopped before the callback, so that a handler can start the control again without being
    // undone here.
    Stop();
    LocalCallback(GetFullName(), nEvTimeout);
}

void TimeoutControl::Event(const std::string& source, const std::string& event)
{
    std::cout << "Event obj=" << source << " ev=" << event << std::endl;
    kernel_timer_arm(&m_timer); // anew
}
