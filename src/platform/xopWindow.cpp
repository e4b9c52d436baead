#include "foundation/data_typ.h"
#include "platform/real_widgets.h"
#include "platform/window_stack.h"
#include "platform/xop.h"

#include <wx/dcclient.h>
#include <wx/frame.h>

namespace {

// A frame that floats on the frame of its parent window.
class PlatformWxWindow : public wxFrame
{
public:
    PlatformWxWindow(wxWindow* parent, const XopOwner&)
        // Without a position of its own the window manager would choose one instead of 0,0.
        : wxFrame(parent, wxID_ANY, "", wxPoint(0, 0), wxDefaultSize,
                  wxBORDER_SIMPLE | wxCLIP_CHILDREN | wxFRAME_FLOAT_ON_PARENT)
    {
        // Otherwise the toolkit waits for the window manager before it shows the frame, and until then no
        // screen copy can have it.
        m_deferShow = false;
        SetBackgroundStyle(wxBG_STYLE_PAINT);
        // Each painting asks for them, also that of a single child, and for a frame without its own ones the
        // toolkit makes a window each time to look them up.
        SetOwnFont(GetFont());
        SetOwnForegroundColour(GetForegroundColour());
        // Frames stand in each other, and each widget below asks all of them again and again for its state.
        SetExtraStyle(GetExtraStyle() | wxWS_EX_BLOCK_EVENTS);
        Bind(wxEVT_PAINT, &PlatformWxWindow::OnPaint, this);
        // The toolkit would stretch an only child over the whole frame.
        Bind(wxEVT_SIZE, [](wxSizeEvent&) {});
        // A press in a frame brings it to the front where no window manager keeps the order.
        Bind(wxEVT_ACTIVATE, [this](wxActivateEvent& event) {
            event.Skip();
            if (event.GetActive())
                RaiseFloatingSoon(this);
        });
        // Only its widget takes a frame away.
        Bind(wxEVT_CLOSE_WINDOW, [](wxCloseEvent&) {});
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

    // Under a window manager the toolkit may answer 0,0.
    void DoGetPosition(int* x, int* y) const override
    {
        if (x)
            *x = m_position.x;
        if (y)
            *y = m_position.y;
    }

    void DoSetSize(int x, int y, int width, int height, int flags) override
    {
        const bool minusOne = flags & wxSIZE_ALLOW_MINUS_ONE;
        if (x != wxDefaultCoord || minusOne)
            m_position.x = x;
        if (y != wxDefaultCoord || minusOne)
            m_position.y = y;
        wxFrame::DoSetSize(x, y, width, height, flags);
    }

    wxPoint m_position;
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
