#include "platform/real_widgets.h"
#include "platform/xop.h"

#include <wx/panel.h>

namespace {

class PlatformWxResultBar : public wxPanel
{
public:
    PlatformWxResultBar(wxWindow* parent, const XopOwner&) : wxPanel(parent, wxID_ANY) {}
};

constexpr XopDscr<PlatformWxResultBar> kResultBar{.name = "XopResultBar"};

} // namespace

RealWidgetBase* RealResultBar::create(WidgetBase* widget)
{
    return new Xop<PlatformWxResultBar>(widget, kResultBar);
}
