#include "shell/dispatch_timer.h"

#include <exception>
#include <memory>

#include <wx/app.h>
#include <wx/evtloop.h>
#include <wx/timer.h>

#include "foundation/exceptions.h"
#include "foundation/logger.h"
#include "zeq/kernel.h"

namespace {

class Timer : public wxTimer
{
    void Notify() override
    {
        const wxEventLoopBase* const loop = wxEventLoopBase::GetActive();
        if (!loop || loop != wxTheApp->GetMainLoop() || loop->IsYielding())
            return;
        try {
            zeq::dispatch();
        } catch (const FatalException& error) {
            error.Print();
        } catch (const std::exception& error) { // the toolkit would end the process
            ErrLog() << "DispatchTimer: " << error.what() << endl;
        }
    }
};

std::unique_ptr<Timer> s_timer;

} // namespace

void DispatchTimer::ClassInit()
{
    s_timer = std::make_unique<Timer>();
    s_timer->Start(10);
}

void DispatchTimer::ClassDeinit()
{
    s_timer.reset();
}
