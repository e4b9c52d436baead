#pragma once

#include <string>

#include <wx/dc.h>
#include <wx/font.h>

// Looks that fields, keys, tabs and some controls share.

// The toolkit's own face in the size that a font name has behind its fourth character: "helv12" gives 12
// points. A name without a size keeps the present font, and so does a size that no screen could show.
wxFont SizedFont(const std::string& name, const wxFont& present);

// What lies over a disabled field or key: every second pixel white, the others clear.
void DrawDisabledVeil(wxDC& dc, const wxRect& area);
