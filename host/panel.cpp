// Shows the interface of a configuration directory, on a simulated machine.
#include "host/panel.h"

#include "foundation/values.h"
#include "shell/kav_api.h"
#include "zeq/machine.h"

#include <glib-unix.h>
#include <gtk/gtk.h>

#include <wx/evtloop.h>
#include <wx/log.h>

#include <algorithm>
#include <clocale>
#include <csignal>
#include <cstdlib>
#include <exception>
#include <filesystem>
#include <iostream>
#include <utility>

namespace {

constexpr int kPause = 50; // ms from step to step

// Through these the configuration finds files and programs, wherever they are.
void SetEnvironment(const Options& options)
{
    const auto set = [](const char* name, const std::filesystem::path& path) {
        setenv(name, std::filesystem::absolute(path).c_str(), 1);
    };
    set("PANEL_DIR", options.directory);
    set("PANEL_BIN", std::filesystem::read_symlink("/proc/self/exe").parent_path());
}

bool IsOnScreen(const Pixel& pixel)
{
    GdkPixbuf* const picture =
        gdk_pixbuf_get_from_window(gdk_get_default_root_window(), pixel.place.x, pixel.place.y, 1, 1);
    if (!picture)
        return false;
    const guint8* const bytes = gdk_pixbuf_read_pixels(picture);
    const bool isThere = (bytes[0] << 16 | bytes[1] << 8 | bytes[2]) == static_cast<int>(pixel.colour);
    g_object_unref(picture);
    return isThere;
}

} // namespace

Panel::Panel(const Options& options, std::vector<Step> steps) : m_options(options), m_steps(std::move(steps))
{
}

int Panel::OnRun()
{
    SetExitOnFrameDelete(false);
    g_object_set(gtk_settings_get_default(), "gtk-font-name", "Sans 10", "gtk-xft-dpi", 96 * 1024, nullptr);
    const GSourceFunc onSignal = [](gpointer panel) -> gboolean {
        static_cast<Panel*>(panel)->End(0);
        return G_SOURCE_CONTINUE;
    };
    g_unix_signal_add(SIGTERM, onSignal, this);
    g_unix_signal_add(SIGINT, onSignal, this);

    Create();
    if (std::ranges::find(m_steps, "start", &Step::word) == m_steps.end())
        Start();
    if (!m_hasEnded) {
        m_stepTimer.StartOnce(kPause);
        MainLoop();
    }
    Destroy();
    return m_status;
}

void Panel::Create()
{
    m_handle = kav_create(nullptr);
    if (m_options.languages)
        SetLanguages(*m_options.languages);
    if (m_options.keyboards)
        SetKeyboards(*m_options.keyboards);
}

void Panel::Start()
{
    if (!m_handle)
        Create();
    const Str name(m_options.name), text(m_options.text), directory(m_options.directory);
    kav_start(m_handle, &name, &text, &directory, &m_options.origin, m_options.verbose, m_options.gamma,
              m_options.direction);
    if (m_output.HasFailed())
        End(1);
    else if (!std::exchange(m_hasStarted, true) && m_options.time)
        m_endTimer.StartOnce(std::max(*m_options.time, 1));
}

void Panel::Destroy()
{
    if (m_handle)
        kav_destroy(std::exchange(m_handle, nullptr));
}

void Panel::End(int status)
{
    if (std::exchange(m_hasEnded, true))
        return;
    m_status = status;
    ExitMainLoop();
}

void Panel::Press(const lpnt& point)
{
    Move(point);
    m_hand.MouseDown();
}

void Panel::Move(const lpnt& point)
{
    m_hand.MouseMove(point.x, point.y);
}

void Panel::TakePicture(const std::string& file) const
{
    // What the steps before have brought about gets on the screen first. A new window takes several turns:
    // the display answers, then it is painted.
    for (int turn = 0; turn < 3; ++turn) {
        gdk_display_sync(gdk_display_get_default());
        wxEventLoopBase::GetActive()->Yield();
    }
    GdkWindow* const screen = gdk_get_default_root_window();
    GdkPixbuf* const picture =
        gdk_pixbuf_get_from_window(screen, 0, 0, gdk_window_get_width(screen), gdk_window_get_height(screen));
    const bool isWritten = picture && gdk_pixbuf_save(picture, file.c_str(), "png", nullptr, nullptr);
    if (picture)
        g_object_unref(picture);
    if (!isWritten)
        throw UsageError("can't write " + file);
}

void Panel::SetList(void (*set)(void*, const mstr*, const str*), const std::string& list)
{
    Mstr texts;
    const Str text(list);
    mstr_from_str(&texts, &text);
    const Str first = texts.count > 0 ? Str(texts.elm[0]) : Str();
    set(m_handle, &texts, &first);
}

void Panel::NextStep()
{
    if (m_hasEnded || m_next == m_steps.size())
        return;
    // On a busy machine the press before may still be on its way.
    gdk_display_sync(gdk_display_get_default());
    if (gdk_events_pending() || (m_awaited && !IsOnScreen(*m_awaited))) {
        m_stepTimer.StartOnce(kPause);
        return;
    }
    m_awaited.reset();
    SetPause(kPause);
    try {
        m_steps[m_next++].run(*this); // events run inside, but no further step
    } catch (const std::exception& error) {
        std::cerr << "panel: " << error.what() << '\n';
        End(2);
    }
    m_stepTimer.StartOnce(std::max(m_pause, 1));
}

int main(int argc, char* argv[])
{
    try {
        const Options options(argc, argv);
        SetEnvironment(options);
        std::vector<Step> steps;
        if (!options.steps.empty())
            steps = ReadSteps(options.steps);
        if (!options.machine.empty())
            zeq::machine("run " + options.machine);
        wxApp::SetInstance(new Panel(options, std::move(steps)));
    } catch (const std::exception& error) {
        std::cerr << "panel: " << error.what() << '\n';
        return 2;
    }
    // A desktop may prefer Wayland, where no window can be placed and no screen be read.
    setenv("GDK_BACKEND", "x11", 1);
    // In the locale "C" the input method XIM loses letters that are typed with a dead key.
    std::setlocale(LC_CTYPE, "C.UTF-8");
    // The panel looks the same on each desktop: a dark theme would write white on its white fields, and
    // larger texts wouldn't fit. Their size is set in OnRun().
    setenv("GTK_THEME", "Adwaita", 1);
    unsetenv("GDK_DPI_SCALE");
    delete wxLog::SetActiveTarget(new wxLogStderr); // without a display there is no message box either
    int count = 1;                                  // GTK would take some of our options for its own
    char* arguments[] = {argv[0], nullptr};
    const int status = wxEntry(count, arguments);
    return status < 0 ? 1 : status;
}
