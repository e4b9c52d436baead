#include "platform/real_widgets.h"
#include "platform/xop.h"

#include <wx/panel.h>

namespace {

class PlatformWxCiPrint : public wxPanel
{
public:
    PlatformWxCiPrint(wxWindow* parent, const XopOwner&) : wxPanel(parent, wxID_ANY) {}
};

constexpr XopDscr<PlatformWxCiPrint> kCiPrint{.name = "XopCiPrint"};

} // namespace

RealWidgetBase* RealCiPrint::create(WidgetBase* widget)
{
    return new Xop<PlatformWxCiPrint>(widget, kCiPrint);
}
