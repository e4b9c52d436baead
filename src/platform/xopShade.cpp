/*
 * Paints a stored copy of a screen area onto a panel. The position property only stores the screen
 * origin; the trigger command then takes the copy, in the size the panel has at that moment.
 * Position and size must therefore be set before the trigger, and a later change of either takes
 * no new copy.
 */
#include "foundation/data_typ.h"
#include "platform/real_widgets.h"
#include "platform/screen_copy.h"
#include "platform/xop.h"

#include <wx/panel.h>

namespace {

// Shows a darkened picture of what a modal dialog covers. It reports nothing.
class PlatformWxShade : public wxPanel
{
public:
    PlatformWxShade(wxWindow* parent, const XopOwner&)
        : wxPanel(parent, wxID_ANY, wxDefaultPosition, wxDefaultSize, wxBORDER_NONE | wxTAB_TRAVERSAL)
    {
        // Keeps wxWidgets from erasing the background before the paint handler runs.
        SetBackgroundStyle(wxBG_STYLE_PAINT);
        Bind(wxEVT_PAINT, [this](wxPaintEvent&) { m_copy.Paint(this); });
    }

    void Grab() { m_copy.Grab({m_source, Dim(GetSize().x, GetSize().y)}, wxGetTopLevelParent(this)); }

    Point m_source; // on the screen

private:
    ScreenCopy m_copy{160, *wxBLACK};
};

constexpr XopSetter<PlatformWxShade> kProps[] = {
    {nShadePos,
     [](auto& shade, auto& text) { Dt2Ints::StrToValue(text, shade.m_source.x, shade.m_source.y); }},
};

constexpr XopSetter<PlatformWxShade> kComms[] = {
    {nTriggerEvent, [](auto& shade, auto&) { shade.Grab(); }},
};

constexpr XopDscr<PlatformWxShade> kShade{.name = "XopShade", .props = kProps, .comms = kComms};

} // namespace

RealWidgetBase* RealShade::create(WidgetBase* widget)
{
    return new Xop<PlatformWxShade>(widget, kShade);
}
