#include "foundation/utils.h"
#include "platform/click_gen.h"
#include "platform/dr_obj_tools.h"
#include "platform/looks.h"
#include "platform/monitor_areas.h"
#include "platform/painted_window.h"
#include "platform/real_widgets.h"
#include "platform/xop.h"
#include "widgets/wmonitorbutton.h"

#include <utility>

namespace {

class PlatformWxMonitorButton : public PaintedWindow
{
public:
    PlatformWxMonitorButton(wxWindow* parent, const XopOwner& owner)
        : PaintedWindow(parent), m_owner(owner), m_press(this, [this](ClickGen::Code code) { OnPress(code); })
    {
    }

    // Whoever locks the button or switches the selection off takes all marks away.
    void SetState(const std::string& state)
    {
        m_isEnabled = state == nEnabled;
        if (state == nEnabled || state == nDisabled)
            m_looksEnabled = m_isEnabled;
        if (!m_isEnabled)
            UnmarkAll();
        Change();
    }
    void SetSelectable(bool on)
    {
        m_isSelectable = on;
        if (!on)
            UnmarkAll();
    }

    // An unknown name stands for the inset.
    void Mark(const std::string& name, bool on)
    {
        Set(m_areas[FindMonitorArea(name).value_or(kMonitorAreas.size() - 1)].isMarked, on);
    }

    // "area,icon"
    void SetIcon(const std::string& text)
    {
        FieldReader fields(text);
        const auto index = FindMonitorArea(fields.Text());
        if (!index)
            return;
        Area& area = m_areas[*index];
        area.icon = PoolIcon(fields.Text());
        const wxSize size = area.icon.IsOk() ? area.icon.GetSize() : wxSize();
        const Rect place = kMonitorAreas[*index].Place(m_workArea);
        area.iconPlace.dim = {std::min(size.x, place.dim.w), std::min(size.y, place.dim.h)};
        area.iconPlace.pos = {place.pos.x + place.dim.w / 2 - area.iconPlace.dim.w / 2,
                              place.pos.y + place.dim.h / 2 - area.iconPlace.dim.h / 2};
        Change();
    }

    const char* GetLastPressed() const { return kMonitorAreas[m_lastPressed].name; }

    wxImage m_picture;
    wxColour m_ground, m_activeColour, m_inactiveColour;
    std::string m_splitMode;
    Rect m_workArea;

private:
    struct Area
    {
        bool isMarked = false;
        wxImage icon;
        Rect iconPlace; // of the work area at that time
    };

    void UnmarkAll()
    {
        for (Area& area : m_areas)
            area.isMarked = false;
        Change();
    }

    void OnPress(ClickGen::Code code)
    {
        if (code == ClickGen::Pressed) {
            if (!m_isEnabled || !m_isSelectable)
                return;
            const wxPoint& point = m_press.GetPressPoint();
            m_pressed = HitMonitorArea(m_splitMode, m_workArea, {point.x, point.y});
            m_showsPress = m_pressed.has_value();
            m_lastPressed = m_pressed.value_or(m_lastPressed);
            Change();
            return;
        }
        if (code == ClickGen::Activated)
            return;
        Set(m_showsPress, false);
        if (code == ClickGen::Left)
            return; // it may come back
        const auto pressed = std::exchange(m_pressed, {});
        if (code != ClickGen::Released || !pressed)
            return;
        // The first callback may change the mark.
        const bool wasMarked = m_areas[*pressed].isMarked;
        m_owner.Trigger(CbMonitorButtonSelect);
        if (wasMarked)
            m_owner.Trigger(CbMonitorButtonDeSelect);
    }

    Items Prepare(wxRect box) const override
    {
        Items items, icons;
        const auto image = [this](const Rect& place, const wxImage& picture) {
            return std::make_unique<DrObjImage>(place.pos.x, place.pos.y, place.dim.w, place.dim.h, picture,
                                                true, true, m_looksEnabled);
        };
        items.push_back(FilledRect(box, m_ground));
        items.push_back(image({0, 0, box.width, box.height}, m_picture));
        for (std::size_t i = 0; i < m_areas.size(); ++i) {
            if (m_splitMode != kMonitorAreas[i].splitMode)
                continue;
            const Area& area = m_areas[i];
            const auto [pos, dim] = kMonitorAreas[i].Place(m_workArea);
            if (dim.w > 0 && dim.h > 0)
                items.push_back(std::make_unique<DrObjRoundedRect>(
                    pos.x, pos.y, dim.w, dim.h, 12,
                    wxBrush(area.isMarked ? m_activeColour : m_inactiveColour), wxPen(*wxBLACK, 2)));
            Rect place = area.iconPlace;
            if (kMonitorAreas[i].name == std::string_view(nOuter))
                place.pos = {pos.x + 15, pos.y + 15}; // beside the inset
            if (m_showsPress && m_pressed == i)
                place.Shift({4, 4});
            icons.push_back(image(place, area.icon));
        }
        std::ranges::move(icons, std::back_inserter(items));
        return items;
    }

    XopOwner m_owner;
    std::array<Area, kMonitorAreas.size()> m_areas;
    std::optional<std::size_t> m_pressed; // waits for the release
    bool m_showsPress = false;            // until the pointer leaves
    std::size_t m_lastPressed = 0;
    bool m_isEnabled = false;
    bool m_looksEnabled = true;
    bool m_isSelectable = true;
    ClickGen m_press;
};

constexpr XopSetter<PlatformWxMonitorButton> kProps[] = {
    {nColorActive, [](auto& button, auto& colour) { button.Set(button.m_activeColour, PoolColour(colour)); }},
    {nColorInactive,
     [](auto& button, auto& colour) { button.Set(button.m_inactiveColour, PoolColour(colour)); }},
    {nFillColor, [](auto& button, auto& colour) { button.Set(button.m_ground, PoolColour(colour)); }},
    {nMonitorButtonDim,
     [](auto& button, auto& text) {
         const Dim dim(text);
         button.Set(button.m_workArea.dim, {LimitedPixel(dim.w), LimitedPixel(dim.h)});
     }},
    {nMonitorButtonMainIcon, [](auto& button, auto& icon) { button.Set(button.m_picture, PoolIcon(icon)); }},
    {nMonitorButtonPos,
     [](auto& button, auto& text) {
         const Point pos(text);
         button.Set(button.m_workArea.pos, {LimitedPixel(pos.x), LimitedPixel(pos.y)});
     }},
    {nMonitorButtonSplitMode, [](auto& button, auto& mode) { button.Set(button.m_splitMode, mode); }},
    {nSelectable, [](auto& button, auto& text) { button.SetSelectable(text != nNo); }},
    {nState, [](auto& button, auto& state) { button.SetState(state); }},
};

constexpr XopSetter<PlatformWxMonitorButton> kComms[] = {
    {nIconButton, [](auto& button, auto& text) { button.SetIcon(text); }},
    {nSelectButton, [](auto& button, auto& area) { button.Mark(area, true); }},
    {nDeselectButton, [](auto& button, auto& area) { button.Mark(area, false); }},
};

constexpr XopGetter<PlatformWxMonitorButton> kAnswers[] = {
    {nLastButton,
     [](auto& button, auto& text) {
         text = button.GetLastPressed();
         return true;
     }},
};

constexpr XopDscr<PlatformWxMonitorButton> kMonitorButton{
    .name = "XopMonitorButton", .props = kProps, .comms = kComms, .answers = kAnswers};

} // namespace

RealWidgetBase* RealMonitorButton::create(WidgetBase* widget)
{
    return new Xop<PlatformWxMonitorButton>(widget, kMonitorButton);
}
