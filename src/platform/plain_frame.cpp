#include "platform/plain_frame.h"

#include "platform/window_stack.h"

#include <wx/gdicmn.h>

#include <algorithm>

PlainFrame::PlainFrame(wxWindow* parent, long style)
    // Without a position of its own the window manager would choose one instead of 0,0.
    : GuestFrame(parent, "", wxPoint(0, 0), wxDefaultSize, style)
{
    // The toolkit would stretch an only child over the whole frame.
    Bind(wxEVT_SIZE, [](wxSizeEvent&) {});
    Bind(wxEVT_MOVE, [this](wxMoveEvent& event) {
        event.Skip();
        CheckShift();
    });
    // A press in a frame brings it to the front where no window manager keeps the order.
    Bind(wxEVT_ACTIVATE, [this](wxActivateEvent& event) {
        event.Skip();
        if (event.GetActive())
            RaiseFloatingSoon(this);
    });
}

wxPoint PlainFrame::GetShift(const wxWindow* window)
{
    const PlainFrame* const panel = FindPanel(window);
    return panel ? panel->m_shift : wxPoint();
}

const PlainFrame* PlainFrame::FindPanel(const wxWindow* window)
{
    const PlainFrame* panel = nullptr;
    for (; window; window = window->GetParent())
        if (const auto* frame = dynamic_cast<const PlainFrame*>(window))
            panel = frame;
    return panel;
}

void PlainFrame::CheckShift()
{
    wxPoint place;
    GuestFrame::DoGetPosition(&place.x, &place.y);
    if (FindPanel(this) != this || place - m_position == m_shift)
        return;
    m_shift = place - m_position;
    for (wxWindow* window : wxTopLevelWindows)
        if (auto* frame = dynamic_cast<PlainFrame*>(window); frame != this && FindPanel(frame) == this)
            frame->SetSize(frame->GetRect(), wxSIZE_ALLOW_MINUS_ONE);
}

// Under a window manager the toolkit may answer 0,0.
void PlainFrame::DoGetPosition(int* x, int* y) const
{
    if (x)
        *x = m_position.x;
    if (y)
        *y = m_position.y;
}

void PlainFrame::DoSetSize(int x, int y, int width, int height, int flags)
{
    const bool minusOne = flags & wxSIZE_ALLOW_MINUS_ONE;
    if (x != wxDefaultCoord || minusOne)
        m_position.x = x;
    if (y != wxDefaultCoord || minusOne)
        m_position.y = y;
    const wxPoint shift = FindPanel(this) == this ? wxPoint() : GetShift(this);
    // The screen stands still for minutes while it gets ready for a frame of tens of thousands of pixels.
    const wxSize largest = 2 * wxGetDisplaySize();
    GuestFrame::DoSetSize(m_position.x + shift.x, m_position.y + shift.y, std::min(width, largest.x),
                          std::min(height, largest.y), flags | wxSIZE_ALLOW_MINUS_ONE);
    CheckShift();
}
