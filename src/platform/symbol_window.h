#pragma once

#include "foundation/names.h"
#include "platform/looks.h"
#include "platform/painted_window.h"
#include "platform/xop.h"

#include <array>
#include <string>

// What print units and register marks have in common: shapes on the parent's ground, and a short text over
// their middle.
class SymbolWindow : public PaintedWindow
{
public:
    using PaintedWindow::PaintedWindow;

    std::string m_text;
    wxFont m_font{wxFontInfo(14)};
    wxColour m_textColour;

protected:
    std::unique_ptr<DrObjBase> Ground(const wxRect& box) const;
    // A text larger than its box spreads to both sides.
    std::unique_ptr<DrObjBase> Caption(const Rect& box) const;
};

inline wxColour SymbolColour(const std::string& text)
{
    return WidgetColour(text, *wxWHITE);
}

template <class Window>
constexpr auto kSymbolProps = std::to_array<XopSetter<Window>>({
    {nAutoText, [](auto& symbol, auto& text) { symbol.Set(symbol.m_text, text); }},
    {nFont, [](auto& symbol, auto& font) { symbol.Set(symbol.m_font, SizedFont(font, symbol.m_font)); }},
    {nTextColor, [](auto& symbol, auto& colour) { symbol.Set(symbol.m_textColour, SymbolColour(colour)); }},
});
