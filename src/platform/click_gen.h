#pragma once

#include <functional>

#include <wx/event.h>
#include <wx/gdicmn.h>

#include "platform/widget_evt_gen.h"

// Makes presses out of the mouse events of a window that doesn't tell long ones from short ones. The window
// holds it as a member. Who hears of a press may hide or take down the window.
class ClickGen : public wxEvtHandler
{
public:
    // Those that WidgetEvtGen has as well are the same there.
    enum Code {
        Pressed = WidgetEvtGen::Pressed,
        Activated = WidgetEvtGen::Activated, // after Released, unless the pointer had left the window
        Released = WidgetEvtGen::Released,   // on the window
        Left = -1,                           // the pointer, while pressed; it may come back
        GivenUp = -2,                        // released elsewhere, or hidden: nothing comes of this press
    };

    ClickGen(wxWindow* window, std::function<void(Code code)> report);

    // In the window's coordinates. It stays until the next press.
    const wxPoint& GetPressPoint() const { return m_pressPoint; }

private:
    void OnDown(wxMouseEvent& event);
    void OnUp(wxMouseEvent& event);
    void OnLeave(wxMouseEvent& event);
    void OnShow(wxShowEvent& event);
    void GiveUp();

    wxWindow* m_window;
    std::function<void(Code)> m_report;
    wxPoint m_pressPoint;
    bool m_isPressed = false;
    bool m_hasStayed = false; // the pointer, since the press
};
