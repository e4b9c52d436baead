#include "platform/window_stack.h"

#include "foundation/guest_frame.h"
#include "platform/plain_frame.h"
#include "zeq/kernel.h"

#include <gtk/gtk.h>
#include <wx/weakref.h>

#include <algorithm>
#include <utility>
#include <vector>

namespace {

// Never shown. Windows wait in it for their end, and pass through it on their way to the front.
wxWeakRef<GuestFrame> hiddenFrame;

wxFrame* HiddenFrame()
{
    if (!hiddenFrame)
        hiddenFrame =
            new GuestFrame(nullptr, "Hidden", wxDefaultPosition, wxDefaultSize, wxDEFAULT_FRAME_STYLE);
    return hiddenFrame;
}

// The toolkit keeps child windows in the order in which they were added. Here it is their stacking order, so
// a window that comes to the front moves to the end.
std::vector<wxWeakRef<wxWindow>> ChildrenOf(const wxWindow* parent)
{
    const wxWindowList& children = parent ? parent->GetChildren() : wxTopLevelWindows;
    return {children.begin(), children.end()};
}

// Whatever its size. The toolkit's own answer calls a window hidden that PlaceWindow has taken out of sight.
bool IsShownItself(const wxWindow* window)
{
    return window->wxWindowBase::IsShown();
}

// Of a window that the toolkit has taken off the screen or made anew: neither it nor any window in it hears
// the release of a press any more.
void EndPresses(wxWindow* window)
{
    TellShown(window, false);
}

void ForEachFrameBelow(const wxWindow* parent, const std::function<void(wxWindow*)>& call,
                       const wxWindow* leaveOut)
{
    for (wxWindow* child : ChildrenOf(parent)) {
        // The list without parent holds all frames.
        if (child == leaveOut || (!parent && child->GetParent()))
            continue;
        if (child->IsTopLevel() && child->IsShown())
            call(child);
        ForEachFrameBelow(child, call, leaveOut);
    }
}

void RaiseFloating(wxWindow* frame)
{
    // wxWindow::Raise would move the focus.
    const auto raise = [](wxWindow* floating) {
        if (GdkWindow* window = gtk_widget_get_window(floating->GetHandle()))
            gdk_window_raise(window);
    };
    ForEachFrameBelow(frame, raise, nullptr);
}

} // namespace

Point ScreenPosition(const wxWindow* window)
{
    wxPoint position = window->GetPosition();
    while (!window->IsTopLevel() && window->GetParent()) {
        window = window->GetParent();
        position += window->GetPosition() + window->GetClientAreaOrigin();
    }
    return {position.x, position.y};
}

Point PlaceOnScreen(Point position)
{
    wxPoint shift;
    ForEachFrame([&](const wxWindow* frame) {
        if (dynamic_cast<const PlainFrame*>(frame) && frame->GetRect().Contains(position.x, position.y))
            shift = PlainFrame::GetShift(frame);
    });
    return position += {shift.x, shift.y};
}

bool IsShownWithParents(const wxWindow* window)
{
    return IsShownItself(window) &&
           (window->IsTopLevel() || !window->GetParent() || IsShownWithParents(window->GetParent()));
}

void TellShown(wxWindow* window, bool shown)
{
    const wxWeakRef<wxWindow> alive(window);
    wxShowEvent event(window->GetId(), shown);
    event.SetEventObject(window);
    window->ProcessWindowEvent(event);
    if (!alive)
        return;
    for (const auto& child : ChildrenOf(window))
        if (child && !child->IsTopLevel())
            TellShown(child, shown && IsShownItself(child));
}

void PlaceWindow(wxWindow* window, const wxRect& place)
{
    window->SetSize(place, wxSIZE_ALLOW_MINUS_ONE);
    if (window->IsTopLevel())
        return;
    // The toolkit leaves a window without width or height where it was, and in sight.
    GtkWidget* const handle = window->GetHandle();
    const bool wasSeen = gtk_widget_get_mapped(handle);
    gtk_widget_set_child_visible(handle, !place.IsEmpty());
    if (wasSeen && place.IsEmpty())
        EndPresses(window);
}

void BringToFront(wxWindow* window)
{
    wxWindow* parent = window->GetParent();
    if (window->IsTopLevel()) {
        if (parent) {
            parent->GetChildren().DeleteObject(window);
            parent->GetChildren().Append(window);
        }
        if (window->IsShown())
            window->Raise();
        RaiseFloating(window);
        return;
    }
    if (parent->GetChildren().GetLast()->GetData() == window) {
        window->Raise();
        return;
    }
    // Raising alone changes who gets the press, not what is painted.
    const wxRect place = window->GetRect();
    window->Reparent(HiddenFrame());
    window->Reparent(parent);
    PlaceWindow(window, place);
    window->Raise();
    EndPresses(window);
}

void SendToBack(wxWindow* window)
{
    const bool isFrame = window->IsTopLevel();
    for (const auto& sibling : ChildrenOf(window->GetParent()))
        if (sibling && sibling != window && sibling->IsTopLevel() == isFrame)
            BringToFront(sibling);
}

void RaiseFloatingSoon(wxWindow* frame)
{
    static std::vector<wxWeakRef<wxWindow>> waiting;
    const GSourceFunc raise = [](gpointer) -> gboolean {
        const auto frames = std::exchange(waiting, {});
        const auto isWaiting = [&](const wxWindow* window) {
            return std::ranges::any_of(frames, [&](wxWindow* other) { return other == window; });
        };
        for (wxWindow* active : frames) {
            const wxWindow* parent = active ? active->GetParent() : nullptr;
            while (parent && !isWaiting(parent))
                parent = parent->GetParent();
            if (active && !parent)
                RaiseFloating(active);
        }
        return G_SOURCE_REMOVE;
    };
    // After the events that are there already, before the next painting
    if (waiting.empty())
        g_idle_add_full(GTK_PRIORITY_RESIZE, raise, nullptr, nullptr);
    waiting.emplace_back(frame);
}

void ForEachFrame(const std::function<void(wxWindow*)>& call, const wxWindow* leaveOut)
{
    ForEachFrameBelow(nullptr, call, leaveOut);
}

void DestroyLater(wxWindow* window)
{
    // Kernel timers rest while an event loop runs inside another one, which toolkit timers don't.
    static struct Timer : tmr
    {
        Timer()
        {
            tmr_init(this, nullptr, [](void*, void*) {
                if (hiddenFrame)
                    hiddenFrame->DestroyChildren();
            });
            period = 10;
        }
    } timer;

    window->Reparent(HiddenFrame());
    if (!timer.state)
        kernel_timer_arm(&timer);
}
