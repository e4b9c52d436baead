#include "platform/real_widgets.h"
#include "platform/xop.h"

#include <wx/panel.h>

namespace {

class PlatformWxTooltip : public wxPanel
{
public:
    PlatformWxTooltip(wxWindow* parent, const XopOwner&) : wxPanel(parent, wxID_ANY) {}
};

constexpr XopDscr<PlatformWxTooltip> kTooltip{.name = "XopTooltip"};

} // namespace

RealWidgetBase* RealTooltip::create(WidgetBase* widget)
{
    return new Xop<PlatformWxTooltip>(widget, kTooltip);
}
