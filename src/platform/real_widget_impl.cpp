#include "platform/real_widget_impl.h"

#include "foundation/data_typ.h"
#include "foundation/guest_frame.h"
#include "foundation/names.h"
#include "platform/dr_obj_tools.h"
#include "platform/looks.h"
#include "platform/real_widgets.h"
#include "platform/window_stack.h"
#include "widget/widget_base.h"
#include "widget/widget_props.h"

#include <algorithm>
#include <iostream>

namespace {

// By the press generator's codes.
constexpr CbDef kPressCodes[] = {CbGuiPressed,  CbGuiPressedLong,  CbGuiActivated, CbGuiActivatedLong,
                                 CbGuiReleased, CbGuiReleasedLong, CbGuiRepeated};

} // namespace

RealWidgetBase* RealRoot::create(WidgetBase* widget)
{
    return new EmptyWidget(widget);
}

// Who hears that a window is shown or hidden may delete its half: these touch the window alone.
void EmptyWidget::Show()
{
    const wxWeakRef<wxWindow> window = nativeWindow;
    if (!window)
        return;
    const bool wasShown = window->IsShown();
    window->Show();
    // A frame that is shown again covers those that float on it.
    if (window && window->IsTopLevel() && !wasShown)
        BringToFront(window);
    if (window)
        TellShown(window, IsShownWithParents(window));
}

void EmptyWidget::Hide()
{
    const wxWeakRef<wxWindow> window = nativeWindow;
    if (window)
        window->Hide();
    if (window)
        TellShown(window, IsShownWithParents(window));
}

void EmptyWidget::ToFront()
{
    if (nativeWindow)
        BringToFront(nativeWindow);
}

void EmptyWidget::ToBack()
{
    if (nativeWindow)
        SendToBack(nativeWindow);
}

Rect EmptyWidget::GetCanvas()
{
    if (!nativeWindow)
        return {0, 0, 100, 100};
    const wxSize size = nativeWindow->GetClientSize();
    return {0, 0, size.x, size.y};
}

Point EmptyWidget::GetAbsPos()
{
    return nativeWindow ? ScreenPosition(nativeWindow) : Point();
}

RealWidgetImpl::~RealWidgetImpl()
{
    Destroy(false);
}

// Showing and hiding runs handlers inside the toolkit's work on the window, so it must outlast the call.
void RealWidgetImpl::Show()
{
    const CountedCall call(m_showCalls, m_link);
    EmptyWidget::Show();
}

void RealWidgetImpl::Hide()
{
    const CountedCall call(m_showCalls, m_link);
    EmptyWidget::Hide();
}

bool RealWidgetImpl::Create()
{
    if (nativeWindow && m_destroyPending)
        std::cout << "Create before destroyed\n";
    Destroy(true);

    nativeWindow = nullptr;
    m_link.reset(this, [](RealWidgetImpl*) {});
    if (!OnCreate())
        return false;
    m_destroyPending = false;
    m_realized = false;
    m_showCalls = 0;

    const Rect area = widget->GetArea();
    SetPlace(area.pos, area.dim);
    nativeWindow->SetLabel(wxString::FromUTF8(widget->GetName()));
    nativeWindow->Bind(wxEVT_SHOW, [present = std::weak_ptr(m_link)](wxShowEvent& event) {
        event.Skip();
        if (RealWidgetImpl* half = present.lock().get())
            half->ShowEvent(event.IsShown());
    });
    return true;
}

bool RealWidgetImpl::Destroy(bool deferred)
{
    if (!nativeWindow || m_destroyPending)
        return false;
    m_destroyPending = true;
    m_link.reset();
    nativeWindow->Hide();
    if (!nativeWindow)
        return true;
    wxWindow* window = nativeWindow;
    if (window->IsTopLevel()) {
        // The toolkit destroys a frame when it is idle, but at once together with its parent.
        if (window->GetParent())
            window->GetParent()->RemoveChild(window);
    } else if (deferred || m_showCalls > 0) {
        DestroyLater(window);
        return true;
    }
    nativeWindow = nullptr;
    // A widget's children go before it. One that is left may be in the middle of an event.
    if (window->IsTopLevel()) {
        window->Destroy();
    } else if (window->GetChildren().empty()) {
        Unrealize(window);
        window->Destroy();
    } else {
        DestroyLater(window);
    }
    return true;
}

void RealWidgetImpl::ShowEvent(bool realized)
{
    // The end of a press is told like hiding, in the middle of any work on windows.
    if (realized == m_realized || realized != IsShownWithParents(nativeWindow))
        return;
    m_realized = realized;
    Callback(realized ? nCBRealized : nCBUnrealized);
}

void RealWidgetImpl::PropValSet(const PropDef& prop, const std::string& value)
{
    if (!nativeWindow)
        return;
    Point position(nativeWindow->GetPosition().x, nativeWindow->GetPosition().y);
    Dim size(nativeWindow->GetSize().x, nativeWindow->GetSize().y);
    if (prop == PropDim) {
        const Dim border = OnGetBorderSize();
        size += border;
        Dt2Ints::StrToValue(value, size.w, size.h);
        size -= border;
        SetPlace(position, size);
    } else if (prop == PropPos) {
        Dt2Ints::StrToValue(value, position.x, position.y);
        SetPlace(position, size);
    } else if (prop == PropFillColor) {
        nativeWindow->SetBackgroundColour(WidgetColour(value, *wxCYAN));
        nativeWindow->Refresh();
    }
}

void RealWidgetImpl::SetPlace(const Point& position, const Dim& size)
{
    // The toolkit can't place a window that ends beyond the range of int.
    const wxRect place = LimitedBox(position.x, position.y, std::max(size.w, 0), std::max(size.h, 0));
    if (place != nativeWindow->GetRect())
        PlaceWindow(nativeWindow, place);
}

void XopOwner::Trigger(const CbDef& callback) const
{
    if (RealWidgetImpl* half = m_half.lock().get())
        half->TriggerCallback(callback);
}

void XopOwner::TriggerPress(int code) const
{
    if (code >= 0 && code < static_cast<int>(std::size(kPressCodes)))
        Trigger(kPressCodes[code]);
}
