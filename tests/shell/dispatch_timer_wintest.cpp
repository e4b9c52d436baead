#include "shell/class_list.h"
#include "support/log_catcher.h"
#include "support/test_window.h"
#include "zeq/kernel.h"

#include <glib.h>
#include <gtest/gtest.h>

#include <wx/app.h>
#include <wx/evtloop.h>

#include <functional>
#include <stdexcept>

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

// All windows get them, thousands on some panels.
TEST(DispatchTimer, SendsIdleEventsOnlyAfterTheMachineDidSomething)
{
    const ClassList classes;
    TestWindow* const frame = new TestWindow;
    int idleEvents = 0;
    frame->Bind(wxEVT_IDLE, [&](wxIdleEvent&) { ++idleEvents; });
    kernel_event event{nullptr, [](void*, void*) {}};
    int time = 0;
    std::function<void()> work = [&] {
        TestWindow::PassTime(1);
        if (++time == 100) { // the frame has settled
            idleEvents = 0;
        } else if (time == 300) {
            EXPECT_EQ(idleEvents, 0);
            kernel_event_trigger(nullptr, &event, nullptr);
        } else if (time == 350) {
            EXPECT_GT(idleEvents, 0);
            wxTheApp->ExitMainLoop();
        }
    };
    const unsigned source = g_idle_add_full(
        G_PRIORITY_LOW + 1, // after the toolkit's own idle work
        [](gpointer call) -> gboolean {
            (*static_cast<std::function<void()>*>(call))();
            return G_SOURCE_CONTINUE;
        },
        &work, nullptr);
    wxTheApp->MainLoop();
    g_source_remove(source);
    frame->Destroy();
}
