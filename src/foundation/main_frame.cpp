#include "foundation/main_frame.h"

#include "foundation/logger.h"

#include <gtk/gtk.h>
#include <wx/frame.h>
#include <wx/imaggif.h>
#include <wx/imagjpeg.h>
#include <wx/imagpng.h>
#include <wx/log.h>

namespace {

// One close request would take every window away, so it ignores them.
class MyFrame : public wxFrame
{
public:
    MyFrame(wxWindow* parent, wxWindowID id, const wxString& title, const wxPoint& pos, const wxSize& size,
            long style)
        : wxFrame(parent, id, title, pos, size, style)
    {
        Bind(wxEVT_CLOSE_WINDOW, [](wxCloseEvent&) {});

        // An instance shows it for as long as it has it, but no pixel of it.
        cairo_region_t* const nothing = cairo_region_create();
        gtk_widget_shape_combine_region(GetHandle(), nothing);
        cairo_region_destroy(nothing);
    }
};

MyFrame* FindUnused()
{
    for (wxWindow* window : wxTopLevelWindows)
        if (auto* const frame = dynamic_cast<MyFrame*>(window);
            frame && !frame->IsShown() && !wxPendingDelete.Member(frame))
            return frame;
    return nullptr;
}

// The operator could neither answer a message box nor read the standard error output.
class ToolkitLog : public wxLog
{
    void DoLogRecord(wxLogLevel level, const wxString& message, const wxLogRecordInfo&) override
    {
        if (level <= wxLOG_Message)
            ErrLog() << message.utf8_string() << endl;
    }
};

void LogAssertion(const wxString& file, int line, const wxString& function, const wxString& condition,
                  const wxString& message)
{
    ErrLog() << file.utf8_string() << "(" << line << "): assertion \"" << condition.utf8_string()
             << "\" failed in " << function.utf8_string() << "(): " << message.utf8_string() << endl;
}

} // namespace

TRV_Widget_t* create_main_window()
{
    delete wxLog::SetActiveTarget(new ToolkitLog);
    wxSetAssertHandler(LogAssertion);

    MyFrame* frame = FindUnused();
    if (!frame)
        frame = new MyFrame(nullptr, wxID_ANY, "Main Window", wxDefaultPosition, {10, 10}, wxBORDER_NONE);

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
