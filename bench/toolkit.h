#ifndef BENCH_TOOLKIT_H
#define BENCH_TOOLKIT_H

#include <cstdlib>

#include <gtk/gtk.h>
#include <wx/app.h>
#include <wx/evtloop.h>
#include <wx/init.h>

#include "zeq/kernel.h"

// Until the screen shows what has been done, and windows that were taken down are gone.
inline void Settle(int milliseconds = 0)
{
    const gint64 end = g_get_monotonic_time() + 1000 * milliseconds;
    do {
        gdk_display_sync(gdk_display_get_default());
        wxEventLoopBase::GetActive()->Yield();
        zeq::dispatch(); // which the run-time does in the toolkit's main loop only
    } while (g_get_monotonic_time() < end);
}

// The measurements' failures, or 1 when the toolkit can't start.
inline int RunWithToolkit(int argc, char* argv[], int (*measure)())
{
    setenv("GDK_BACKEND", "x11", 1); // as the host program does
    wxApp::SetInstance(new wxApp);
    if (!wxEntryStart(argc, argv) || !wxTheApp->CallOnInit())
        return 1;
    wxTheApp->SetExitOnFrameDelete(false);
    int failures;
    {
        wxGUIEventLoop loop;
        const wxEventLoopActivator active(&loop);
        failures = measure();
    }
    wxTheApp->OnExit();
    wxEntryCleanup();
    return failures;
}

#endif
