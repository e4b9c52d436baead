#pragma once

#include <functional>
#include <utility>

#include "zeq/kernel.h"

// Looks for a window that another program has yet to open: at once, then every 250 ms. The panel works on
// meanwhile.
class WindowSearch
{
public:
    // look: true when the window is there. fail: after 101 times without it.
    WindowSearch(std::function<bool()> look, std::function<void()> fail)
        : m_look(std::move(look)), m_fail(std::move(fail))
    {
        tmr_init(&m_timer, this, [](void* search, void*) { static_cast<WindowSearch*>(search)->Look(); });
        m_timer.period = 250;
    }
    ~WindowSearch() { tmr_term(&m_timer); }
    WindowSearch(const WindowSearch&) = delete;
    WindowSearch& operator=(const WindowSearch&) = delete;

    void Start() // anew
    {
        Stop();
        m_left = 101;
        Look();
    }
    void Stop() { kernel_timer_disarm(&m_timer); }
    bool IsUnderWay() const { return m_timer.state != 0; }

private:
    void Look()
    {
        if (m_look())
            return;
        if (--m_left > 0)
            kernel_timer_arm(&m_timer);
        else
            m_fail();
    }

    const std::function<bool()> m_look;
    const std::function<void()> m_fail;
    int m_left = 0;
    tmr m_timer{};
};
