#include "foundation/main_frame.h"

#include "foundation/guest_frame.h"

#include <gtk/gtk.h>
#include <wx/imaggif.h>
#include <wx/imagjpeg.h>
#include <wx/imagpng.h>

namespace {

// An instance shows it for as long as it has it, but no pixel of it.
class MyFrame : public GuestFrame
{
public:
    MyFrame() : GuestFrame(nullptr, "Main Window", wxDefaultPosition, {10, 10}, wxBORDER_NONE)
    {
        cairo_region_t* const nothing = cairo_region_create();
        gtk_widget_shape_combine_region(GetHandle(), nothing);
        cairo_region_destroy(nothing);
        gtk_window_set_accept_focus(GTK_WINDOW(GetHandle()), FALSE); // from a window manager
    }

    // Where there is none, it would take the keyboard from the window that has it.
    void Raise() override {}
};

MyFrame* FindUnused()
{
    for (wxWindow* window : wxTopLevelWindows)
        if (auto* const frame = dynamic_cast<MyFrame*>(window);
            frame && !frame->IsShown() && !wxPendingDelete.Member(frame))
            return frame;
    return nullptr;
}

} // namespace

TRV_Widget_t* create_main_window()
{
    MyFrame* frame = FindUnused();
    if (!frame)
        frame = new MyFrame;

    // A handler that is there already stays, and the new one is dropped.
    wxImage::AddHandler(new wxJPEGHandler);
    wxImage::AddHandler(new wxGIFHandler);
    wxImage::AddHandler(new wxPNGHandler);
    return frame;
}

TRV_Widget_t* install_screen_saver_region(void*)
{
    return nullptr;
}

void remove_screen_saver_region(TRV_Widget_t*) {}
