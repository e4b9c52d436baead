#include "platform/real_widgets.h"
#include "platform/wexDrObjs.h"
#include "platform/xop.h"

#include <wx/dcclient.h>
#include <wx/panel.h>

#include <utility>

namespace {

// Shows the image that it is given in the middle of its area.
class PlatformWxImageLabel : public wxPanel
{
public:
    PlatformWxImageLabel(wxWindow* parent, const XopOwner& owner)
        : wxPanel(parent, wxID_ANY, wxDefaultPosition, wxDefaultSize, wxBORDER_NONE | wxTAB_TRAVERSAL),
          m_owner(owner)
    {
        Bind(wxEVT_PAINT, [this](wxPaintEvent&) {
            wxPaintDC dc(this);
            m_image.Draw(dc);
        });
        Bind(wxEVT_LEFT_DOWN, &PlatformWxImageLabel::OnButtonLeftDown, this);
        Bind(wxEVT_LEFT_UP, &PlatformWxImageLabel::OnButtonLeftUp, this);
        Bind(wxEVT_LEAVE_WINDOW, [this](wxMouseEvent& event) {
            event.Skip();
            m_pressed = false;
        });
        Bind(wxEVT_SHOW, [this](wxShowEvent& event) {
            event.Skip();
            m_pressed = false; // a hidden window may not be told that the pointer has left it
        });
    }

    void Modify(const DrObjModBase& change)
    {
        m_image.Modify(change);
        Refresh();
    }

    void SetEnabled(bool enabled)
    {
        m_enabled = enabled;
        Modify(DrObjModState(enabled));
    }

private:
    void OnButtonLeftDown(wxMouseEvent& event)
    {
        event.Skip();
        m_pressed = true; // also while disabled: the label may be enabled before the release
        if (m_enabled)
            m_owner.Trigger(CbGuiPressed);
    }

    void OnButtonLeftUp(wxMouseEvent& event)
    {
        const bool pressed = std::exchange(m_pressed, false);
        // The toolkit tells the window that was pressed, wherever the pointer is by now.
        if (!GetClientRect().Contains(event.GetPosition()))
            return;
        if (m_enabled)
            m_owner.Trigger(CbGuiReleased);
        if (m_enabled && pressed)
            m_owner.Trigger(CbGuiActivated);
    }

    XopOwner m_owner;
    DrObjImage m_image{0, 0, 1, 1, {}, false, true, true};
    bool m_pressed = false;
    bool m_enabled = false;
};

constexpr XopSetter<PlatformWxImageLabel> kProps[] = {
    {nDimension, [](auto& label, auto&) { label.Modify(DrObjModDim(label.GetSize().x, label.GetSize().y)); }},
    {nFillColor,
     [](auto& label, auto& colour) {
         label.SetBackgroundColour(PoolColour(colour));
         label.Refresh();
     }},
    {nAutoZoom, [](auto& label, auto& text) { label.Modify(DrObjModImageAutoScale(text == nYes)); }},
    {nState,
     [](auto& label, auto& state) {
         if (state == nEnabled || state == nDisabled)
             label.SetEnabled(state == nEnabled);
     }},
};

constexpr XopDataSetter<PlatformWxImageLabel> kData[] = {
    {nImageData, [](auto& label, auto* image) { label.Modify(DrObjModImage(TRV_Image_t(image))); }},
};

constexpr XopDscr<PlatformWxImageLabel> kImageLabel{.name = "XopImageLabel", .props = kProps, .data = kData};

} // namespace

RealWidgetBase* RealImageLabel::create(WidgetBase* widget)
{
    return new Xop<PlatformWxImageLabel>(widget, kImageLabel);
}
