#pragma once

#include <wx/html/htmlwin.h>

// A window for pages and texts of HTML that bears their slips: a damaged picture is left out, and a span in a
// table ends somewhere.
class HtmlView : public wxHtmlWindow
{
public:
    HtmlView(wxWindow* parent, const wxPoint& position, long style);

    bool LoadPage(const wxString& location) override;
};
