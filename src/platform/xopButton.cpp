/*
 * Paints a push button from its face, frame and press state, and passes its press codes on to the
 * owner. The setters store a value and call ChangeFace(); Prepare() builds the items from the
 * stored values and from what m_press says at that moment, so the pressed look is kept nowhere
 * else. Being enabled concerns both the face and m_press, and SetEnabled() keeps the two in step.
 */
#include "platform/xopButton.h"

#include "foundation/data_typ.h"
#include "platform/looks.h"
#include "platform/real_widgets.h"
#include "widgets/class_table.h"

namespace {

constexpr int kFrameWidth = 2;

constexpr auto kProps =
    Joined(kButtonProps<PlatformWxButton>,
           std::to_array<XopSetter<PlatformWxButton>>({
               {nFrameEnable, [](auto& button, auto& text) { button.SetFrame(text == nYes); }},
               {nIconPressed, [](auto& button, auto& icon) { button.SetPressedIcon(icon); }},
           }));

constexpr XopDscr<PlatformWxButton> kButton{.name = "XopButton", .props = kProps};

} // namespace

RealWidgetBase* RealButton::create(WidgetBase* widget)
{
    return new Xop<PlatformWxButton>(widget, kButton);
}

PlatformWxButton::PlatformWxButton(wxWindow* parent, const XopOwner& owner)
    : FaceWindow(parent, [this, owner](int code) {
          // The owner comes last because it may take down the window in answer. Repeated and Moved
          // change nothing that Prepare() reads, so they skip ChangeFace().
          if (code != WidgetEvtGen::Repeated && code != WidgetEvtGen::Moved)
              ChangeFace();
          owner.TriggerPress(code);
      })
{
}

void PlatformWxButton::SetEnabled(bool enabled)
{
    ChangeFace().enabled = enabled;
    m_press.SetEnabled(enabled);
    // Disabling m_press stops only its repetition; without this the button would look held until
    // the release.
    if (!enabled)
        m_press.EndPress();
}

void PlatformWxButton::SetFrame(bool on)
{
    m_hasFrame = on;
    ChangeFace();
}

void PlatformWxButton::SetPressedIcon(const std::string& icon)
{
    m_pressedIcon = icon;
    ChangeFace();
}

FaceWindow::Items PlatformWxButton::Prepare(wxRect box) const
{
    Items items;
    Face face = GetFace();
    const bool isHeld = m_press.IsPressed();
    const wxRect whole = box;
    if (m_hasFrame)
        box.Deflate(kFrameWidth);
    if (m_press.IsLongPress()) {
        items.push_back(FilledRect(box, PoolColour("ColButtonSelected2")));
        if (const wxImage* icon = DtIcon::GetIcon(face.icon)) {
            // GetSubImage() needs a part that lies within the image: an icon of 120 x 30 in a box
            // of 96 x 36 is cut to 96 x 30.
            const wxRect part = wxRect(icon->GetSize()).Intersect(box.GetSize());
            if (!part.IsEmpty())
                items.push_back(std::make_unique<DrObjImage>(box.x, box.y, part.width, part.height,
                                                             icon->GetSubImage(part), true, false, true));
        }
    } else {
        if (isHeld && !m_pressedIcon.empty())
            face.icon = m_pressedIcon;
        // Only the copy becomes enabled: the veil at the end greys face and frame together, and
        // asks GetFace() for the real state.
        face.enabled = true;
        items.push_back(face.Item(box));
    }
    if (m_hasFrame) {
        // Over the face, whose text may be too long.
        const wxColour colour = PoolColour(face.fillColour);
        const wxColour light = colour.ChangeLightness(150), dark = colour.ChangeLightness(60);
        const int width = whole.width, height = whole.height;
        // Light from the top left makes the button stand out; swapped colours make a held one look
        // sunk.
        for (const wxRect& side : {wxRect(0, 0, width, kFrameWidth), wxRect(0, 0, kFrameWidth, height)})
            items.push_back(FilledRect(side, isHeld ? dark : light));
        for (const wxRect& side : {wxRect(0, height - kFrameWidth, width, kFrameWidth),
                                   wxRect(width - kFrameWidth, 0, kFrameWidth, height)})
            items.push_back(FilledRect(side, isHeld ? light : dark));
    }
    if (!GetFace().enabled) {
        const wxColour ground = GetParent()->GetBackgroundColour();
        items.push_back(FilledRect(whole, wxColour(ground.Red(), ground.Green(), ground.Blue(), 128)));
    }
    return items;
}
