#include "platform/wexKey.h"

#include "platform/looks.h"
#include "platform/widget_evt_gen.h"

#include <wx/dcclient.h>
#include <wx/settings.h>

#include <algorithm>

wxIMPLEMENT_DYNAMIC_CLASS(wexKey, wxWindow);

namespace {

constexpr int kMargin = 4; // of the texts in the corners

// Where a text starts to stand in the middle. One that nearly fills the key starts at its edge.
int Centred(int room, int length)
{
    return room - length >= 4 ? (room - length) / 2 : 2;
}

} // namespace

wexKey::wexKey()
{
    Init();
}

wexKey::wexKey(wxWindow* parent, wxWindowID id, const wxPoint& pos, const wxSize& size)
{
    Init();
    Create(parent, id, pos, size);
}

void wexKey::Init()
{
    for (Legend& legend : m_legends) {
        legend.font = wxFont(wxFontInfo(&legend == &m_legends[KeyLayer] ? 14 : 10));
        legend.colour = wxSystemSettings::GetColour(wxSYS_COLOUR_BTNTEXT);
    }
    // The events end here: a key must not take the focus from the field that it types into.
    Bind(wxEVT_LEFT_DOWN, &wexKey::OnButtonLeftDown, this);
    Bind(wxEVT_LEFT_DCLICK, &wexKey::OnButtonLeftDown, this);
    Bind(wxEVT_LEFT_UP, &wexKey::OnButtonLeftUp, this);
    Bind(wxEVT_LEAVE_WINDOW, [this](wxMouseEvent&) { EndPress(false); });
    Bind(wxEVT_SHOW, &wexKey::OnShow, this);
    Bind(wxEVT_PAINT, &wexKey::OnPaint, this);
}

bool wexKey::Create(wxWindow* parent, wxWindowID id, const wxPoint& pos, const wxSize& size)
{
    if (!wxWindow::Create(parent, id, pos, size, wxBORDER_NONE | wxFULL_REPAINT_ON_RESIZE))
        return false;
    SetBackgroundColour(wxSystemSettings::GetColour(wxSYS_COLOUR_WINDOW));
    return true;
}

void wexKey::SetState(State state)
{
    m_state = state;
    if (state == Disabled)
        m_pressed = false;
    Refresh();
}

void wexKey::SetToggleState(bool on)
{
    m_toggled = on;
    Refresh();
}

void wexKey::SetPicture(Picture picture, const wxBitmap& bitmap)
{
    m_pictures[picture] = bitmap;
    Refresh();
}

void wexKey::SetText(Layer layer, const wxString& text)
{
    m_legends[layer].text = text;
    Refresh();
}

void wexKey::SetTextFont(Layer layer, const wxFont& font)
{
    m_legends[layer].font = font;
    Refresh();
}

void wexKey::SetTextColour(Layer layer, const wxColour& colour)
{
    m_legends[layer].colour = colour;
    Refresh();
}

void wexKey::OnButtonLeftDown(wxMouseEvent& event)
{
    ReportHidden();
    if (m_state != Enabled || !IsNewPress(event))
        return;
    m_pressed = true;
    Refresh();
    OnButtonUpDown(1);
}

void wexKey::OnButtonLeftUp(wxMouseEvent& event)
{
    // The toolkit tells the window that was pressed, wherever the pointer is by now.
    EndPress(GetClientRect().Contains(event.GetPosition()));
}

void wexKey::EndPress(bool activate)
{
    if (!m_pressed)
        return;
    m_pressed = false;
    Refresh();
    if (m_state != Enabled)
        return;
    OnButtonUpDown(0);
    if (activate)
        OnButtonActivated();
}

// A hidden key may never hear of the release. The end of the press is told when whoever hides the key has
// finished.
void wexKey::OnShow(wxShowEvent& event)
{
    event.Skip();
    if (event.IsShown() || !m_pressed)
        return;
    m_pressed = false;
    m_hiddenWhilePressed = m_state == Enabled;
    CallAfter(&wexKey::ReportHidden);
}

void wexKey::ReportHidden()
{
    if (!m_hiddenWhilePressed)
        return;
    m_hiddenWhilePressed = false;
    OnButtonUpDown(0);
}

void wexKey::OnPaint(wxPaintEvent&)
{
    wxPaintDC dc(this);
    const wxBitmap& picture = m_pictures[(m_toggled ? Selected : Normal) + (m_pressed ? 1 : 0)];
    if (picture.IsOk())
        dc.DrawBitmap(picture, 0, 0);

    DrawKeyText(dc);
    const wxSize room = GetClientSize();
    for (const Layer layer : {ShiftLayer, NormalLayer, AltGrLayer}) {
        const Legend& legend = m_legends[layer];
        if (legend.text.empty())
            continue;
        dc.SetFont(legend.font);
        dc.SetTextForeground(legend.colour);
        const wxSize size = dc.GetTextExtent(legend.text);
        dc.DrawText(legend.text, layer == AltGrLayer ? room.x - kMargin - size.x : kMargin,
                    layer == ShiftLayer ? kMargin : room.y - kMargin - size.y);
    }

    if (m_state == Disabled)
        DrawDisabledVeil(dc, room);
}

void wexKey::DrawKeyText(wxDC& dc) const
{
    const Legend& legend = m_legends[KeyLayer];
    if (legend.text.empty())
        return;
    dc.SetFont(legend.font);
    dc.SetTextForeground(legend.colour);
    const wxSize room = GetClientSize();
    wxString second;
    const wxString first = legend.text.BeforeFirst('\n', &second);
    const wxSize size = dc.GetTextExtent(first);
    if (first.length() == legend.text.length()) {
        dc.DrawText(first, Centred(room.x, size.x), Centred(room.y, size.y));
        return;
    }
    dc.DrawText(first, Centred(room.x, size.x), Centred(room.y, 2 * size.y));
    const wxSize secondSize = dc.GetTextExtent(second);
    dc.DrawText(second, Centred(room.x, secondSize.x),
                std::max(secondSize.y + (room.y - 2 * secondSize.y) / 2, 2));
}
