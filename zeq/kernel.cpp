#include "zeq/kernel.h"

#include "zeq/agenda.h"

#include <algorithm>
#include <chrono>
#include <map>
#include <optional>
#include <unordered_map>
#include <vector>

namespace zeq {

bool Working::s_now = false;

namespace {

struct WaitingEvent
{
    const kernel_event* event;
    kernel_event call;
    void* argument;
    Appointment due;
};

struct Agenda
{
    std::map<Appointment, Step> steps;
    std::uint64_t number = 0;
    std::optional<std::int64_t> stopped; // the clock's time since the first `advance`

    std::vector<WaitingEvent> events; // in the order in which they were triggered
    std::unordered_map<const tmr*, Appointment> timers;
};

// Never destroyed: static destructors of the users still end their ports, events and timers.
Agenda& TheAgenda()
{
    static Agenda& agenda = *new Agenda;
    return agenda;
}

std::int64_t Clock()
{
    using namespace std::chrono;
    const auto& stopped = TheAgenda().stopped;
    return stopped ? *stopped : duration_cast<milliseconds>(steady_clock::now().time_since_epoch()).count();
}

// Does the first step if it is due by then; false: none is.
bool DoNext(std::int64_t now, int& done)
{
    auto& steps = TheAgenda().steps;
    if (steps.empty() || steps.begin()->first.first > now)
        return false;
    const auto next = steps.extract(steps.begin());
    done += next.mapped()() ? 1 : 0;
    return true;
}

void RunEvent(std::vector<WaitingEvent>::iterator waiting)
{
    const WaitingEvent event = *waiting;
    TheAgenda().events.erase(waiting);
    const Working working;
    event.call.function(event.call.context, event.argument);
}

auto FindEvent(const kernel_event* event)
{
    return std::ranges::find(TheAgenda().events, event, &WaitingEvent::event);
}

void Fire(tmr* timer)
{
    TheAgenda().timers.erase(timer);
    timer->state = 0;
    timer->function(timer->context, timer);
}

} // namespace

Appointment Schedule(std::int32_t ms, Step step)
{
    Agenda& agenda = TheAgenda();
    const Appointment due{Clock() + std::max(ms, 0), ++agenda.number};
    agenda.steps.emplace(due, std::move(step));
    return due;
}

void Cancel(const Appointment& appointment)
{
    TheAgenda().steps.erase(appointment);
}

int dispatch()
{
    constexpr int kMost = 1000;
    if (Working::Now())
        return 0;
    const Working working;
    int done = 0;
    while (done < kMost && DoNext(Clock(), done)) {
    }
    return done;
}

void advance(int ms)
{
    if (Working::Now())
        return;
    const Working working;
    Agenda& agenda = TheAgenda();
    const std::int64_t target = Clock() + std::max(ms, 0);
    agenda.stopped = target - std::max(ms, 0);
    int done = 0;
    do {
        if (!agenda.steps.empty())
            agenda.stopped = std::clamp(agenda.steps.begin()->first.first, *agenda.stopped, target);
    } while (DoNext(target, done));
    agenda.stopped = target;
}

void runKernelEvents()
{
    auto& events = TheAgenda().events;
    while (!events.empty()) {
        Cancel(events.front().due);
        RunEvent(events.begin());
    }
}

} // namespace zeq

using namespace zeq;

std::uint32_t platform_getclock()
{
    return static_cast<std::uint32_t>(Clock());
}

int kernel_event_trigger(void*, kernel_event* event, void* argument)
{
    if (!event || !event->function)
        return -1;
    auto& events = TheAgenda().events;
    if (FindEvent(event) == events.end())
        events.push_back({event, *event, argument, Schedule(0, [event] {
                              const auto waiting = FindEvent(event);
                              if (waiting == TheAgenda().events.end())
                                  return false;
                              RunEvent(waiting);
                              return true;
                          })});
    return 0;
}

int kernel_event_kill(void*, kernel_event* event)
{
    auto& events = TheAgenda().events;
    if (const auto waiting = FindEvent(event); waiting != events.end()) {
        Cancel(waiting->due);
        events.erase(waiting);
    }
    return 0;
}

void tmr_init(tmr* timer, void* context, void (*function)(void* context, void* timer))
{
    kernel_timer_disarm(timer); // an earlier one at this address may have gone without its `tmr_term`
    *timer = {0, 10'000, context, function};
}

void tmr_term(tmr* timer)
{
    kernel_timer_disarm(timer);
}

int kernel_timer_arm(tmr* timer)
{
    if (!timer || !timer->function)
        return -1;
    kernel_timer_disarm(timer);
    TheAgenda().timers[timer] = Schedule(std::max(timer->period, 1), [timer] {
        Fire(timer);
        return true;
    });
    timer->state = 1;
    return 0;
}

int kernel_timer_disarm(tmr* timer)
{
    if (!timer)
        return -1;
    auto& timers = TheAgenda().timers;
    if (const auto armed = timers.find(timer); armed != timers.end()) {
        Cancel(armed->second);
        timers.erase(armed);
    }
    timer->state = 0;
    return 0;
}
