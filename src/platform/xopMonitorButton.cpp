#include "platform/real_widgets.h"
#include "platform/xop.h"

#include <wx/panel.h>

namespace {

class PlatformWxMonitorButton : public wxPanel
{
public:
    PlatformWxMonitorButton(wxWindow* parent, const XopOwner&) : wxPanel(parent, wxID_ANY) {}
};

constexpr XopDscr<PlatformWxMonitorButton> kMonitorButton{.name = "XopMonitorButton"};

} // namespace

RealWidgetBase* RealMonitorButton::create(WidgetBase* widget)
{
    return new Xop<PlatformWxMonitorButton>(widget, kMonitorButton);
}
