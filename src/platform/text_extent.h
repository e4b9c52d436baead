#pragma once

#include <wx/gdicmn.h>

class wxFont;
class wxString;

// What a text takes when a drawing item draws it.
struct TextExtent
{
    static TextExtent Of(const wxString& text, const wxFont& font);

    wxSize size;
    wxRect ink; // what it may colour, counted from its place. Slanted and accented letters leave the size.
};
