#include "foundation/main_frame.h"

#include "foundation/logger.h"

#include <wx/colour.h>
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
    }
};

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

    auto* frame = new MyFrame(nullptr, wxID_ANY, "Main Window", wxDefaultPosition, {10, 10}, wxBORDER_NONE);
    frame->SetBackgroundColour(wxColour(255, 10, 10, 0));
    frame->SetBackgroundStyle(wxBG_STYLE_PAINT);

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
