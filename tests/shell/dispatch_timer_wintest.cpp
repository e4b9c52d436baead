#include <stdexcept>

#include <gtest/gtest.h>
#include <wx/app.h>
#include <wx/evtloop.h>

#include "shell/class_list.h"
#include "support/log_catcher.h"
#include "support/test_window.h"
#include "zeq/kernel.h"

// What the machine brings about may delete a window whose event yields, and may fail: the screens go on.
TEST(DispatchTimer, RestsDuringAYieldAndOutlivesAFailure)
{
    const ClassList classes;
    static constexpr auto work = [] {
        TestWindow::Dispatch(50); // yields
        TestWindow::PassTime(50);
    };
    kernel_event last{nullptr, [](void*, void*) { wxTheApp->ExitMainLoop(); }};
    kernel_event failing{&last, [](void* next, void*) {
                             EXPECT_FALSE(wxEventLoopBase::GetActive()->IsYielding());
                             kernel_event_trigger(nullptr, static_cast<kernel_event*>(next), nullptr);
                             wxTheApp->CallAfter(work);
                             throw std::length_error("too long");
                         }};
    kernel_event_trigger(nullptr, &failing, nullptr);
    wxTheApp->CallAfter(work);
    LogCatcher log;
    wxTheApp->MainLoop();
    EXPECT_EQ(log.Take(), "DispatchTimer: too long\n");
}
