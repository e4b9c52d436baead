#include "foundation/prop_dt.h"

#include "foundation/color_mng.h"
#include "foundation/font_mng.h"
#include "foundation/names.h"

#include <wx/brush.h>
#include <wx/pen.h>

#include <algorithm>
#include <span>
#include <string_view>

ColorMng* PropDtColor::m_pColMng = nullptr;
FontMng* PropDtFont::m_pFontMng = nullptr;

namespace {

struct Style
{
    std::string_view name;
    int value;
};

constexpr Style kFillStyles[] = {
    {nFillSolid, wxBRUSHSTYLE_SOLID},
    {nFillTransparent, wxBRUSHSTYLE_TRANSPARENT},
    {nFillHatchCross, wxBRUSHSTYLE_CROSS_HATCH},
    {nFillHatchHorizontal, wxBRUSHSTYLE_HORIZONTAL_HATCH},
    {nFillHatchVertical, wxBRUSHSTYLE_VERTICAL_HATCH},
    {nFillHatchDiagForward, wxBRUSHSTYLE_FDIAGONAL_HATCH},
    {nFillHatchDiagBackward, wxBRUSHSTYLE_BDIAGONAL_HATCH},
    {nFillHatchDiagCross, wxBRUSHSTYLE_CROSSDIAG_HATCH},
    {nFillStippled, wxBRUSHSTYLE_STIPPLE_MASK_OPAQUE},
};

constexpr Style kLineTypes[] = {
    {nLineTransparent, wxPENSTYLE_TRANSPARENT},
    {nLineShortDash, wxPENSTYLE_SHORT_DASH},
    {nLineDot, wxPENSTYLE_DOT},
    {nLineDotDash, wxPENSTYLE_DOT_DASH},
    {nLineUserDash, wxPENSTYLE_USER_DASH},
    {nLineLongDash, wxPENSTYLE_LONG_DASH},
};

int FindStyle(std::span<const Style> styles, std::string_view name, int otherwise)
{
    const auto style = std::ranges::find(styles, name, &Style::name);
    return style == styles.end() ? otherwise : style->value;
}

} // namespace

std::string PropDtColor::GetColor(const std::string& name)
{
    return m_pColMng ? m_pColMng->GetColor(name) : "0,0,0";
}

void PropDtFont::getDetails(const std::string& name, std::string& face, int& size)
{
    if (m_pFontMng) {
        m_pFontMng->getFontDetails(name, face, size);
        return;
    }
    face = "Tahoma";
    size = 12;
}

int PropFillStyle::StringToValue(const std::string& text)
{
    return FindStyle(kFillStyles, text, wxBRUSHSTYLE_TRANSPARENT);
}

int PropLineType::StringToValue(const std::string& text)
{
    return FindStyle(kLineTypes, text, wxPENSTYLE_SOLID);
}
