#include "shell/dispatch_timer.h"

#include "foundation/exceptions.h"
#include "foundation/logger.h"
#include "zeq/kernel.h"

#include <glib.h>

#include <wx/app.h>
#include <wx/evtloop.h>

#include <exception>
#include <optional>

namespace {

// Not the toolkit's own timer: that one sends idle events to all windows each time.
class Timer
{
public:
    explicit Timer(unsigned milliseconds)
        : m_source(g_timeout_add(
              milliseconds,
              [](gpointer) -> gboolean {
                  Notify();
                  return G_SOURCE_CONTINUE;
              },
              nullptr))
    {
    }
    ~Timer() { g_source_remove(m_source); }
    Timer(const Timer&) = delete;

private:
    static void Notify()
    {
        const wxEventLoopBase* const loop = wxEventLoopBase::GetActive();
        if (!loop || loop != wxTheApp->GetMainLoop() || loop->IsYielding())
            return;
        if (DispatchTimer::Dispatch())
            wxWakeUpIdle(); // some of what has changed waits for it
    }

    const unsigned m_source;
};

std::optional<Timer> s_timer;

} // namespace

void DispatchTimer::ClassInit()
{
    s_timer.emplace(10);
}

void DispatchTimer::ClassDeinit()
{
    s_timer.reset();
}

bool DispatchTimer::Dispatch()
{
    try {
        return zeq::dispatch() > 0;
    } catch (const FatalException& error) {
        error.Print();
    } catch (const std::exception& error) { // it would end the process
        ErrLog() << "DispatchTimer: " << error.what() << endl;
    }
    return true;
}
