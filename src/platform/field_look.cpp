#include "platform/field_look.h"

#include <wx/image.h>

#include "foundation/utils.h"

wxFont SizedFont(const std::string& name, const wxFont& present)
{
    constexpr std::size_t kFamilyLength = 4;
    const int size = name.size() > kFamilyLength ? ReadInt(std::string_view(name).substr(kFamilyLength)) : 0;
    return size > 0 ? wxFont(wxFontInfo(size)) : present;
}

wxBitmap DisabledVeil(const wxSize& size)
{
    if (size.x < 1 || size.y < 1)
        return {};
    wxImage veil(size, false);
    veil.Clear(0xff);
    veil.InitAlpha();
    for (int y = 0; y < size.y; ++y)
        for (int x = 0; x < size.x; ++x)
            veil.SetAlpha(x, y, (x + y) % 2 == 0 ? wxALPHA_OPAQUE : wxALPHA_TRANSPARENT);
    return wxBitmap(veil);
}
