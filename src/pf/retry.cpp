/*
 * Lets refused requests wait in one queue behind a single kernel timer, which is armed for the
 * front entry. Later puts a request in, End takes it out, and Ask runs those that are due.
 */
#include "pf/retry.h"

#include "zeq/kernel.h"

#include <deque>

// One for all that wait. Each waits equally long: the first one is due first.
class Retry::Timer : private tmr
{
public:
    static constexpr int kPause = 1000;

    Timer()
    {
        tmr_init(this, this, [](void* timer, void*) { static_cast<Timer*>(timer)->Ask(); });
    }
    ~Timer() { tmr_term(this); }

    void Add(Retry* retry)
    {
        m_waiting.push_back(retry);
        if (m_waiting.size() == 1)
            Arm();
    }
    void Remove(Retry* retry)
    {
        std::erase(m_waiting, retry);
        // If others remain the timer stays as it is. It may then go off early; Ask finds nothing
        // due and arms it again.
        if (m_waiting.empty())
            kernel_timer_disarm(this);
    }

private:
    static int GetRest(const Retry& retry)
    {
        // The signed difference survives a clock overflow: due at 200 with the clock at 0xFFFFFF00
        // gives 456.
        return static_cast<std::int32_t>(retry.m_due - platform_getclock());
    }
    void Arm()
    {
        period = GetRest(*m_waiting.front());
        kernel_timer_arm(this);
    }
    // Whoever is asked for may go in the call, and others with it.
    void Ask()
    {
        while (!m_waiting.empty() && GetRest(*m_waiting.front()) <= 0) {
            Retry* const retry = m_waiting.front();
            m_waiting.pop_front();
            retry->m_isWaiting = false;
            // A copy, because the call may destroy the Retry and its own function with it.
            const auto ask = retry->m_ask;
            ask();
        }
        if (!m_waiting.empty())
            Arm();
    }

    std::deque<Retry*> m_waiting;
};

Retry::Timer& Retry::GetTimer()
{
    static Timer timer;
    return timer;
}

bool Retry::Later()
{
    if (!m_isWaiting) {
        m_isWaiting = true;
        m_due = platform_getclock() + Timer::kPause;
        GetTimer().Add(this);
    }
    return !std::exchange(m_isRefused, true);
}

void Retry::End()
{
    m_isRefused = false;
    if (std::exchange(m_isWaiting, false))
        GetTimer().Remove(this);
}
