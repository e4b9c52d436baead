#include "foundation/data_typ.h"
#include "foundation/wxplatform.h"
#include "platform/looks.h"
#include "platform/real_widgets.h"
#include "platform/wexKey.h"
#include "platform/xop.h"
#include "widgets/key_names.h"

#include <wx/timer.h>

namespace {

// The key reports its presses and, while it is held, repetitions.
class PlatformWxKey : public wexKey
{
public:
    PlatformWxKey(wxWindow* parent, const XopOwner& owner)
        : wexKey(parent), m_owner(owner), m_repeatTimer(this)
    {
        Bind(
            wxEVT_TIMER, [this](wxTimerEvent&) { OnTimer(); }, m_repeatTimer.GetId());
    }

    void SetStateText(const std::string& state)
    {
        if (state != nEnabled)
            m_repeatTimer.Stop();
        SetState(state == nEnabled ? Enabled : state == nDisabled ? Disabled : Locked);
    }

private:
    static constexpr int kFirstDelay = 500; // ms, after which the repetition begins with its first period
    static constexpr int kPeriod = 200;

    void OnButtonUpDown(int down) override
    {
        if (down)
            m_repeatTimer.Start(kFirstDelay);
        else
            m_repeatTimer.Stop();
        m_owner.Trigger(down ? CbGuiPressed : CbGuiReleased);
    }

    void OnButtonActivated() override { m_owner.Trigger(CbGuiActivated); }

    void OnTimer()
    {
        if (m_repeatTimer.GetInterval() == kFirstDelay)
            m_repeatTimer.Start(kPeriod);
        else if (IsPressed()) // not hidden meanwhile
            m_owner.Trigger(CbGuiRepeated);
    }

    XopOwner m_owner;
    wxTimer m_repeatTimer;
};

template <wexKey::Picture picture>
void SetPicture(PlatformWxKey& key, const std::string& icon)
{
    if (const wxImage* image = DtIcon::GetIcon(icon))
        key.SetPicture(picture, wxBitmap(*image));
}

template <wexKey::Layer layer>
void SetText(PlatformWxKey& key, const std::string& text)
{
    key.SetText(layer, TRV_String_t(text));
}

template <wexKey::Layer layer>
void SetTextFont(PlatformWxKey& key, const std::string& font)
{
    key.SetTextFont(layer, TRV_Font_t(font));
}

template <wexKey::Layer layer>
void SetTextColour(PlatformWxKey& key, const std::string& colour)
{
    key.SetTextColour(layer, PoolColour(colour));
}

constexpr XopSetter<PlatformWxKey> kProps[] = {
    {nState, [](auto& key, auto& state) { key.SetStateText(state); }},
    {nToggleState, [](auto& key, auto& state) { key.SetToggleState(state != nStateInactive); }},
    {nIconInactive, SetPicture<wexKey::Normal>},
    {nIconInactiveDo, SetPicture<wexKey::Down>},
    {nIconActive, SetPicture<wexKey::Selected>},
    {nIconActiveDo, SetPicture<wexKey::SelectedDown>},
    {nKeyText, SetText<wexKey::KeyLayer>},
    {nKeyFont, SetTextFont<wexKey::KeyLayer>},
    {nKeyColor, SetTextColour<wexKey::KeyLayer>},
    {nShiftText, SetText<wexKey::ShiftLayer>},
    {nShiftFont, SetTextFont<wexKey::ShiftLayer>},
    {nShiftColor, SetTextColour<wexKey::ShiftLayer>},
    {nNormalText, SetText<wexKey::NormalLayer>},
    {nNormalFont, SetTextFont<wexKey::NormalLayer>},
    {nNormalColor, SetTextColour<wexKey::NormalLayer>},
    {nAltGrText, SetText<wexKey::AltGrLayer>},
    {nAltGrFont, SetTextFont<wexKey::AltGrLayer>},
    {nAltGrColor, SetTextColour<wexKey::AltGrLayer>},
};

constexpr XopDscr<PlatformWxKey> kKey{.name = "XopKey", .props = kProps};

} // namespace

RealWidgetBase* RealKey::create(WidgetBase* widget)
{
    return new Xop<PlatformWxKey>(widget, kKey);
}
