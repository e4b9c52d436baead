#include "platform/looks.h"

#include "foundation/data_typ.h"
#include "foundation/prop_dt.h"
#include "foundation/utils.h"
#include "foundation/wxplatform.h"

wxColour PoolColour(const std::string& text)
{
    return TRV_Color_t(PropDtColor::GetColor(text), "");
}

wxImage PoolIcon(const std::string& name)
{
    const wxImage* icon = DtIcon::GetIcon(name);
    return icon ? *icon : wxImage();
}

wxColour WidgetColour(const std::string& text, const wxColour& transparent)
{
    if (text == "COL_TRANSPARENT")
        return transparent;
    int red = 0, green = 0, blue = 0;
    DtColor::StrToValue(PropDtColor::GetColor(text), red, green, blue);
    if (red == -1 && green == -1 && blue == -1)
        return transparent;
    return wxColour(red & 0xff, green & 0xff, blue & 0xff);
}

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
