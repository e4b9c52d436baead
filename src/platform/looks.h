#pragma once

#include <string>

#include <wx/colour.h>
#include <wx/dc.h>
#include <wx/font.h>
#include <wx/image.h>

// What the windows make of configured colours, icons and fonts, and the veil of the disabled ones.

// The colour of a name or value, opaque; parts that the value doesn't give are 0.
wxColour PoolColour(const std::string& text);
// The same for widgets that know "COL_TRANSPARENT": it is what they make of it.
wxColour WidgetColour(const std::string& text, const wxColour& transparent);

// What the icon pool has for a name; invalid only without a pool.
wxImage PoolIcon(const std::string& name);

// The toolkit's own face in the size that a font name has behind its fourth character: "helv12" gives 12
// points. A name without a size keeps the present font, and so does a size that no screen could show.
wxFont SizedFont(const std::string& name, const wxFont& present);

// What lies over a disabled field or key: every second pixel white, the others clear.
void DrawDisabledVeil(wxDC& dc, const wxRect& area);
