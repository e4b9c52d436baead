#include "platform/item_fields.h"

#include "foundation/names.h"
#include "foundation/prop_dt.h"
#include "platform/looks.h"

wxColour ItemFields::Colour(const std::string& alpha)
{
    return HasNext() ? TRV_Color_t(PropDtColor::GetColor(Text()), alpha) : *wxBLACK;
}

TRV_Pen_t ItemFields::Pen()
{
    if (!HasNext())
        return *wxBLACK_PEN;
    const std::string colour = Text();
    const std::string lineType = Text(nLineSolid);
    return {colour, lineType, Int(1)};
}

TRV_Brush_t ItemFields::Fill(const std::string& alpha)
{
    if (!HasNext())
        return *wxWHITE_BRUSH;
    const std::string colour = Text();
    return {colour, Text(nFillSolid), alpha};
}

wxFont ItemFields::Font()
{
    return HasNext() ? TRV_Font_t(Text()) : *wxNORMAL_FONT;
}

wxImage ItemFields::Icon()
{
    return HasNext() ? PoolIcon(Text()) : wxImage();
}

wxString ItemFields::WxText()
{
    return TRV_String_t(Text());
}

bool ItemFields::Flag(bool otherwise)
{
    return Text(otherwise ? nYes : "") == nYes;
}

std::optional<Rect> ItemFields::Box()
{
    if (!HasNext(4))
        return std::nullopt;
    return Rect{Int(), Int(), Int(), Int()}; // braces: in this order
}
