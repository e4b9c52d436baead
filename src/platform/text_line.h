#pragma once

#include <wx/gdicmn.h>

class wxColour;
class wxDC;
class wxFont;
class wxString;

// What a text takes when it is drawn.
struct TextExtent
{
    static TextExtent Of(const wxString& text, const wxFont& font);

    wxSize size;
    wxRect ink; // what it may colour, counted from its place. Slanted and accented letters leave the size.
};

// As wxDC::DrawText() does, which takes twice as long because it measures the text as well.
void DrawTextLine(wxDC& dc, const wxString& text, const wxFont& font, const wxColour& colour,
                  const wxPoint& place);
