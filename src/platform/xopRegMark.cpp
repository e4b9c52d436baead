#include "platform/real_widgets.h"
#include "platform/xop.h"

#include <wx/panel.h>

namespace {

class PlatformWxRegMark : public wxPanel
{
public:
    PlatformWxRegMark(wxWindow* parent, const XopOwner&) : wxPanel(parent, wxID_ANY) {}
};

constexpr XopDscr<PlatformWxRegMark> kRegMark{.name = "XopRegMark"};

} // namespace

RealWidgetBase* RealRegMark::create(WidgetBase* widget)
{
    return new Xop<PlatformWxRegMark>(widget, kRegMark);
}
