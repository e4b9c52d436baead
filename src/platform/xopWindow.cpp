#include "foundation/data_typ.h"
#include "platform/plain_frame.h"
#include "platform/real_widgets.h"
#include "platform/xop.h"

#include <wx/dcclient.h>

namespace {

// A frame that floats on the frame of its parent window.
class PlatformWxWindow : public PlainFrame
{
public:
    PlatformWxWindow(wxWindow* parent, const XopOwner&)
        : PlainFrame(parent, wxBORDER_SIMPLE | wxCLIP_CHILDREN | wxFRAME_FLOAT_ON_PARENT)
    {
        SetBackgroundStyle(wxBG_STYLE_PAINT);
        // Each painting asks for them, also that of a single child, and for a frame without its own ones the
        // toolkit makes a window each time to look them up.
        SetOwnFont(GetFont());
        SetOwnForegroundColour(GetForegroundColour());
        // Frames stand in each other, and each widget below asks all of them again and again for its state.
        SetExtraStyle(GetExtraStyle() | wxWS_EX_BLOCK_EVENTS);
        Bind(wxEVT_PAINT, &PlatformWxWindow::OnPaint, this);
    }

    void SetAlpha(int alpha)
    {
        m_alpha = alpha;
        SetTransparent(alpha == 0 ? 1 : alpha & 0xff);
        Refresh();
    }

private:
    void OnPaint(wxPaintEvent&)
    {
        wxPaintDC dc(this);
        if (m_alpha == 0)
            return;
        dc.SetBackground(GetBackgroundColour());
        dc.Clear();
    }

    int m_alpha = 255;
};

constexpr XopSetter<PlatformWxWindow> kProps[] = {
    {nWindowAlpha,
     [](auto& frame, auto& text) {
         int alpha = 0;
         frame.SetAlpha(DtInt::StrToValue(text, alpha));
     }},
};

constexpr XopDscr<PlatformWxWindow> kWindow{.name = "XopWindow", .props = kProps};

} // namespace

RealWidgetBase* RealWindow::create(WidgetBase* widget)
{
    return new Xop<PlatformWxWindow>(widget, kWindow);
}
