#include "foundation/data_typ.h"
#include "foundation/wxplatform.h"
#include "platform/dr_obj_tools.h"
#include "platform/html_view.h"
#include "platform/plain_frame.h"
#include "platform/real_widgets.h"
#include "platform/screen_copy.h"
#include "platform/widget_evt_gen.h"
#include "platform/window_stack.h"
#include "platform/xop.h"
#include "widgets/class_table.h"

#include <wx/region.h>
#include <wx/weakref.h>

#include <functional>

namespace {

// The frame to float on. On any other one the overlay would fall behind the front frame as soon as that is
// pressed. Popups of a press go too soon.
wxWindow* FrontFrame(wxWindow* otherwise)
{
    wxWindow* front = wxGetTopLevelParent(otherwise);
    ForEachFrame([&](wxWindow* frame) {
        if (!frame->HasFlag(wxFRAME_TOOL_WINDOW))
            front = frame;
    });
    return front;
}

// A text of HTML in a thin black frame.
class TextPopup : public PlainFrame
{
public:
    TextPopup(wxWindow* parent, const std::function<void()>& pressed)
        : PlainFrame(parent, wxBORDER_NONE | wxFRAME_FLOAT_ON_PARENT | wxFRAME_NO_TASKBAR),
          m_view(new HtmlView(this, {kBorder, kBorder},
                              wxHW_SCROLLBAR_NEVER | wxHW_NO_SELECTION | wxBORDER_NONE))
    {
        SetBackgroundColour(*wxBLACK);
        m_view->SetBorders(10);
        for (const auto& press : {wxEVT_LEFT_DOWN, wxEVT_LEFT_DCLICK})
            m_view->Bind(press, [pressed](wxMouseEvent&) { pressed(); });
    }

    void SetText(const std::string& text)
    {
        // A text is laid out in the present width, unless it sets its own.
        m_view->SetSize(150, 10);
        m_view->SetPage(TRV_String_t(text));
        const wxHtmlContainerCell* page = m_view->GetInternalRepresentation();
        m_view->SetSize(page->GetWidth(), page->GetHeight());
        SetSize(page->GetWidth() + 2 * kBorder, page->GetHeight() + 2 * kBorder);
    }

    // Above the point or, without room there, below it. On the cut-out it would take the presses that are
    // meant for the keys there.
    void PlaceAt(const wxPoint& point, const wxRect& area, const wxRect& cutOut)
    {
        constexpr int kDistance = 20;
        wxRect place(GetSize());
        place.x = std::min(std::max(point.x - place.width / 2, area.x), area.x + area.width - place.width);
        const int end = area.y + area.height - place.height;
        const int below = std::min(point.y + kDistance, end);
        for (const int y : {point.y - place.height - kDistance, below, cutOut.y + cutOut.height,
                            cutOut.y - place.height, below}) {
            place.y = y;
            if (y >= area.y && y <= end && !place.Intersects(cutOut))
                break;
        }
        SetSize(place, wxSIZE_ALLOW_MINUS_ONE);
    }

private:
    static constexpr int kBorder = 1;

    HtmlView* m_view;
};

// Covers the screen with a bluish copy of it, but for a rectangle where the windows below can still be
// pressed.
class PlatformWxTooltip : public PlainFrame
{
public:
    PlatformWxTooltip(wxWindow* parent, const XopOwner& owner)
        : PlainFrame(FrontFrame(parent),
                     wxBORDER_NONE | wxFRAME_SHAPED | wxFRAME_NO_TASKBAR | wxFRAME_FLOAT_ON_PARENT)
    {
        SetBackgroundStyle(wxBG_STYLE_PAINT);
        Bind(wxEVT_PAINT, [this](wxPaintEvent&) { m_copy.Paint(this); });
        for (const auto& press : {wxEVT_LEFT_DOWN, wxEVT_LEFT_DCLICK})
            Bind(press, [this, owner](wxMouseEvent& event) {
                if (!IsNewPress(event))
                    return;
                m_pressPoint = event.GetPosition();
                owner.Trigger(CbGuiPressed);
            });
        Bind(wxEVT_SHOW, [this](wxShowEvent& event) {
            event.Skip();
            if (!event.IsShown())
                HideText();
        });
    }

    void Grab()
    {
        const wxRect place = GetRect();
        m_copy.Grab({place.x, place.y, place.width, place.height}, this);
    }

    // Where the overlay is missing.
    void SetCutOut(const wxRect& cutOut)
    {
        m_cutOut = LimitedBox(cutOut.x, cutOut.y, cutOut.width, cutOut.height);
        UpdateShape();
    }
    const wxRect& GetCutOut() const { return m_cutOut; }

    void UpdateShape()
    {
        wxRegion shape(0, 0, GetSize().x, GetSize().y);
        shape.Subtract(m_cutOut);
        // An empty shape would be none, and the overlay a whole rectangle.
        SetShape(shape.IsEmpty() ? wxRegion(-1, -1, 1, 1) : shape);
        Refresh(false); // by painting alone a new shape reaches the screen
    }

    void ShowText(const std::string& text)
    {
        if (text.empty()) {
            HideText();
            return;
        }
        if (!m_popup)
            m_popup = new TextPopup(this, [this] { HideText(); });
        wxRect cutOut = m_cutOut;
        cutOut.Offset(GetPosition());
        m_popup->Hide();
        m_popup->SetText(text);
        m_popup->PlaceAt(GetPosition() + m_pressPoint, GetRect(), cutOut);
        m_popup->ShowWithoutActivating();
    }

    void HideText()
    {
        TextPopup* popup = m_popup;
        m_popup = nullptr;
        if (!popup)
            return;
        popup->Hide();
        popup->Destroy(); // when the press that it may be handling has ended
    }

    // From the overlay's corner.
    const wxPoint& GetPressPoint() const { return m_pressPoint; }

private:
    ScreenCopy m_copy{200, *wxBLUE};
    wxRect m_cutOut;
    wxPoint m_pressPoint;
    wxWeakRef<TextPopup> m_popup;
};

constexpr XopSetter<PlatformWxTooltip> kProps[] = {
    {nDimension, [](auto& overlay, auto&) { overlay.UpdateShape(); }},
    {nTooltipExcludeDim,
     [](auto& overlay, auto& text) {
         wxRect cutOut = overlay.GetCutOut();
         Dt2Ints::StrToValue(text, cutOut.width, cutOut.height);
         overlay.SetCutOut(cutOut);
     }},
    {nTooltipExcludePos,
     [](auto& overlay, auto& text) {
         wxRect cutOut = overlay.GetCutOut();
         Dt2Ints::StrToValue(text, cutOut.x, cutOut.y);
         overlay.SetCutOut(cutOut);
     }},
};

constexpr XopSetter<PlatformWxTooltip> kComms[] = {
    {nTriggerEvent, [](auto& overlay, auto&) { overlay.Grab(); }},
    {nTooltipShow, [](auto& overlay, auto& text) { overlay.ShowText(DtAutoMbText::GetText(text)); }},
    {nTooltipHide, [](auto& overlay, auto&) { overlay.HideText(); }},
};

constexpr XopGetter<PlatformWxTooltip> kAnswers[] = {
    {nMousePos,
     [](auto& overlay, auto& text) {
         text = Dt2Ints::ValueToStr(overlay.GetPressPoint().x, overlay.GetPressPoint().y);
         return true;
     }},
};

constexpr XopDscr<PlatformWxTooltip> kTooltip{
    .name = "XopTooltip", .props = kProps, .comms = kComms, .answers = kAnswers};

} // namespace

RealWidgetBase* RealTooltip::create(WidgetBase* widget)
{
    return new Xop<PlatformWxTooltip>(widget, kTooltip);
}
