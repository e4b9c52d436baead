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
    {"S_FILL_HATCH_CROSS", wxBRUSHSTYLE_CROSS_HATCH},
    {"S_FILL_HATCH_HORIZONTAL", wxBRUSHSTYLE_HORIZONTAL_HATCH},
    {"S_FILL_HATCH_VERTICAL", wxBRUSHSTYLE_VERTICAL_HATCH},
    {"S_FILL_HATCH_DIAG_FORWARD", wxBRUSHSTYLE_FDIAGONAL_HATCH},
    {"S_FILL_HATCH_DIAG_BACKWARD", wxBRUSHSTYLE_BDIAGONAL_HATCH},
    {"S_FILL_HATCH_DIAG_CROSS", wxBRUSHSTYLE_CROSSDIAG_HATCH},
    {"S_FILL_STIPPLED", wxBRUSHSTYLE_STIPPLE_MASK_OPAQUE},
};

constexpr Style kLineTypes[] = {
    {nLineTransparent, wxPENSTYLE_TRANSPARENT},
    {"S_LINE_SHORT_DASH", wxPENSTYLE_SHORT_DASH},
    {"S_LINE_DOT", wxPENSTYLE_DOT},
    {"S_LINE_DOT_DASH", wxPENSTYLE_DOT_DASH},
    {"S_LINE_USER_DASH", wxPENSTYLE_USER_DASH},
    {"S_LINE_LONG_DASH", wxPENSTYLE_LONG_DASH},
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
