#include "foundation/guest_frame.h"

#include <gtk/gtk.h>

#include <wx/textentry.h>

namespace {

// What is typed belongs to the host's window until the operator presses in the interface.
bool MayTakeFocus()
{
    bool hasHost = false;
    for (wxWindow* window : wxTopLevelWindows) {
        const bool isGuest = dynamic_cast<GuestFrame*>(window);
        if (isGuest && gtk_window_is_active(GTK_WINDOW(window->GetHandle())))
            return true;
        hasHost |= !isGuest && window->IsShown();
    }
    return !hasHost;
}

} // namespace

GuestFrame::GuestFrame(wxWindow* parent, const wxString& title, const wxPoint& position, const wxSize& size,
                       long style)
    : wxFrame(parent, wxID_ANY, title, position, size, style)
{
    // Otherwise the toolkit waits for the window manager before it shows the frame, and until then no screen
    // copy can have it.
    m_deferShow = false;
    Bind(wxEVT_CLOSE_WINDOW, [](wxCloseEvent&) {});

    // Only a field needs an input method. With XIM the display would learn of any other window as it is
    // pressed, and the pointer would seem to leave it.
    Bind(wxEVT_CREATE, [](wxWindowCreateEvent& event) {
        event.Skip();
        wxWindow* const window = event.GetWindow();
        if (window->m_imContext && !dynamic_cast<wxTextEntryBase*>(window))
            gtk_im_context_set_client_window(window->m_imContext, nullptr);
    });

    // The display tells late that a frame has appeared. One that is hidden again by then would count as
    // shown, and stay off the screen the next time.
    const auto isLate = +[](GtkWidget* frame, GdkEvent* event, gpointer) -> gboolean {
        return event->type == GDK_MAP && !gtk_widget_get_visible(frame);
    };
    g_signal_connect(GetHandle(), "event", G_CALLBACK(isLate), nullptr);
}

GuestFrame::~GuestFrame()
{
    Unrealize(this);
}

bool GuestFrame::Show(bool show)
{
    // The toolkit sets it back when the frame has appeared.
    if (show && !MayTakeFocus())
        gtk_window_set_focus_on_map(GTK_WINDOW(GetHandle()), FALSE);
    return wxFrame::Show(show);
}

void GuestFrame::Raise()
{
    if (MayTakeFocus())
        wxFrame::Raise();
    else if (GdkWindow* const window = gtk_widget_get_window(GetHandle()))
        gdk_window_raise(window);
}

void Unrealize(wxWindow* window)
{
    gtk_widget_unrealize(window->GetHandle());
}
