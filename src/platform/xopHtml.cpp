#include "platform/real_widgets.h"
#include "platform/xop.h"

#include <wx/panel.h>

namespace {

class PlatformWxHtml : public wxPanel
{
public:
    PlatformWxHtml(wxWindow* parent, const XopOwner&) : wxPanel(parent, wxID_ANY) {}
};

constexpr XopDscr<PlatformWxHtml> kHtml{.name = "XopHtml"};

} // namespace

RealWidgetBase* RealHtml::create(WidgetBase* widget)
{
    return new Xop<PlatformWxHtml>(widget, kHtml);
}
