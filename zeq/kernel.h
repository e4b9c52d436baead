#pragma once

#include <cstdint>

namespace zeq {

/// Does what is due: opens, answers, kernel events, timers, delayed machine commands and what these bring up,
/// at most 1000 steps. Returns their number; inside a callback it does nothing and returns 0.
///
/// Not to be called from a nested event loop: kernel events delete objects that could still be on the stack.
int dispatch();

/// For tests, in place of waiting: stops the clock at the first call, then moves it on by `ms`, doing
/// everything that falls due on the way in the order of time. `advance(0)` works until nothing is left to do.
void advance(int ms);

/// Runs the waiting kernel events now, until none is left.
void runKernelEvents();

} // namespace zeq

std::uint32_t platform_getclock(); ///< milliseconds

/// A function that runs once after it was triggered, from `zeq::dispatch`, never inside a call or a callback.
struct kernel_event
{
    void* context;
    void (*function)(void* context, void* argument);
};

int kernel_event_trigger(void* owner, kernel_event* event, void* argument); ///< while it waits: no effect
int kernel_event_kill(void* owner, kernel_event* event);                    ///< harmless when it doesn't wait

/// Fires once, `period` milliseconds after it was armed; its function may arm it again.
struct tmr
{
    int state;           ///< 0 = not armed
    std::int32_t period; ///< written by the owner while it is not armed; below 1 counts as 1
    void* context;
    void (*function)(void* context, void* timer);
};

void tmr_init(tmr* timer, void* context, void (*function)(void* context, void* timer)); ///< period 10 000
void tmr_term(tmr* timer);                                                              ///< disarms
int kernel_timer_arm(tmr* timer); ///< when it is armed the period starts anew
int kernel_timer_disarm(tmr* timer);
