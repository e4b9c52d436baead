#include "platform/click_gen.h"
#include "platform/looks.h"
#include "platform/real_widgets.h"
#include "platform/wexDrObjs.h"
#include "platform/xop.h"

#include <wx/dcclient.h>
#include <wx/panel.h>

namespace {

// Shows the image that it is given in the middle of its area.
class PlatformWxImageLabel : public wxPanel
{
public:
    PlatformWxImageLabel(wxWindow* parent, const XopOwner& owner)
        : wxPanel(parent, wxID_ANY, wxDefaultPosition, wxDefaultSize, wxBORDER_NONE | wxTAB_TRAVERSAL),
          m_press(this, [this, owner](ClickGen::Code code) {
              if (m_enabled)
                  owner.TriggerPress(code);
          })
    {
        Bind(wxEVT_PAINT, [this](wxPaintEvent&) {
            wxPaintDC dc(this);
            m_image.Draw(dc);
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
    ClickGen m_press;
    DrObjImage m_image{0, 0, 1, 1, {}, false, true, true};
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
