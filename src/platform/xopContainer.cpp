#include "platform/real_widgets.h"
#include "platform/widget_evt_gen.h"
#include "platform/window_stack.h"
#include "platform/xop.h"

#include <wx/panel.h>

namespace {

// The panel on which a container's children stand. It reports presses on its free surface.
class PlatformWxContainer : public wxPanel
{
public:
    PlatformWxContainer(wxWindow* parent, const XopOwner& owner)
        : wxPanel(parent, wxID_ANY, wxDefaultPosition, wxDefaultSize, wxCLIP_CHILDREN),
          m_press(this, [owner](int code) { owner.TriggerPress(code); })
    {
    }

    // The toolkit paints the colour by itself. The style sheet that it would add makes each of thousands of
    // panels slow to open and to destroy.
    bool SetBackgroundColour(const wxColour& colour) override
    {
        return wxWindowBase::SetBackgroundColour(colour);
    }

    WidgetEvtGen m_press;
};

constexpr XopSetter<PlatformWxContainer> kProps[] = {
    // The panel itself stays enabled: its children go on working.
    {nState, [](auto& panel, auto& state) { panel.m_press.SetEnabled(state == nEnabled); }},
};

constexpr XopGetter<PlatformWxContainer> kAnswers[] = {
    {nContainerSelPos,
     [](auto& panel, auto& text) {
         text = panel.m_press.GetPressPoint().GetString();
         return true;
     }},
    {nContainerSelPosAbs,
     [](auto& panel, auto& text) {
         Point point = ScreenPosition(&panel);
         text = (point += panel.m_press.GetPressPoint()).GetString();
         return true;
     }},
};

constexpr XopDscr<PlatformWxContainer> kContainer{
    .name = "XopContainer", .props = kProps, .answers = kAnswers};

} // namespace

RealWidgetBase* RealContainer::create(WidgetBase* widget)
{
    return new Xop<PlatformWxContainer>(widget, kContainer);
}
