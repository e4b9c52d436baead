#include "platform/click_gen.h"

#include <wx/window.h>

#include <utility>

ClickGen::ClickGen(wxWindow* window, std::function<void(Code)> report)
    : m_window(window), m_report(std::move(report))
{
    window->Bind(wxEVT_LEFT_DOWN, &ClickGen::OnDown, this);
    window->Bind(wxEVT_LEFT_DCLICK, &ClickGen::OnDown, this);
    window->Bind(wxEVT_LEFT_UP, &ClickGen::OnUp, this);
    window->Bind(wxEVT_LEAVE_WINDOW, &ClickGen::OnLeave, this);
    window->Bind(wxEVT_SHOW, &ClickGen::OnShow, this);
}

void ClickGen::OnDown(wxMouseEvent& event)
{
    event.Skip();
    if (!IsNewPress(event))
        return;
    m_pressPoint = event.GetPosition();
    m_isPressed = m_hasStayed = true;
    m_report(Pressed);
}

void ClickGen::OnUp(wxMouseEvent& event)
{
    // The toolkit tells the window that was pressed, wherever the pointer is by now.
    if (!m_window->GetClientRect().Contains(event.GetPosition())) {
        GiveUp();
        return;
    }
    m_isPressed = false;
    const bool activates = std::exchange(m_hasStayed, false);
    m_report(Released);
    if (activates)
        m_report(Activated);
}

void ClickGen::OnLeave(wxMouseEvent& event)
{
    event.Skip();
    if (std::exchange(m_hasStayed, false))
        m_report(Left);
}

// A hidden window may not be told that the pointer has left it.
void ClickGen::OnShow(wxShowEvent& event)
{
    event.Skip();
    GiveUp();
}

void ClickGen::GiveUp()
{
    m_hasStayed = false;
    if (std::exchange(m_isPressed, false))
        m_report(GivenUp);
}
