#include "platform/field_look.h"

#include <wx/image.h>

#include "foundation/utils.h"

wxFont SizedFont(const std::string& name, const wxFont& present)
{
    constexpr std::size_t kFamilyLength = 4;
    constexpr int kLargest = 2000; // from some size on the toolkit loses the texts of all windows
    const int size = name.size() > kFamilyLength ? ReadInt(std::string_view(name).substr(kFamilyLength)) : 0;
    return size > 0 && size <= kLargest ? wxFont(wxFontInfo(size)) : present;
}

void DrawDisabledVeil(wxDC& dc, const wxRect& area)
{
    wxImage tile(2, 2, false);
    tile.Clear(0xff);
    tile.InitAlpha();
    tile.SetAlpha(1, 0, wxALPHA_TRANSPARENT);
    tile.SetAlpha(0, 1, wxALPHA_TRANSPARENT);
    const wxDCPenChanger pen(dc, *wxTRANSPARENT_PEN);
    const wxDCBrushChanger brush(dc, wxBitmap(tile));
    dc.DrawRectangle(area);
}
