#pragma once

#include <functional>
#include <memory>
#include <string>

#include <wx/event.h>
#include <wx/timer.h>
#include <wx/weakref.h>

#include "foundation/geometry.h"

struct PropDef;
class wxFrame;
class wxStaticText;
class wxWindow;

// False for a press that was told before. The toolkit may tell a fast second or third one twice, and the
// second time to the window that the first has opened.
bool IsNewPress(const wxMouseEvent& event);

// Makes presses out of the mouse events of a window, with repetition, long press and the popups that show
// them. The window holds it as a member. Who hears of a press may hide, disable or take down the window.
class WidgetEvtGen : public wxEvtHandler
{
public:
    enum Code {
        Pressed,
        PressedLong,
        Activated,     // after Released, when the button went up on the window
        ActivatedLong, // after ReleasedLong, likewise
        Released,
        ReleasedLong,
        Repeated, // right after Pressed, then every 151 ms
        Moved,    // while pressed
    };

    WidgetEvtGen(wxWindow* window, std::function<void(int code)> report);
    ~WidgetEvtGen() override;

    // "AN_TIMER_ENABLE", "AN_ACTION_DISPLAY" or "AN_LONGPRESSED_TIME"; others change nothing.
    void Set(const PropDef& prop, const std::string& value);
    // Disabled at first. Disabling stops the repetition; the press lasts until its release or EndPress().
    void SetEnabled(bool enabled);
    bool IsPressed() const { return m_pressed; }
    bool IsLongPress() const { return m_pressed && m_isLong; }
    // As if the pointer had left the window.
    void EndPress() { EndPress(false); }

    // In the window's coordinates. They stay until the next press.
    const Point& GetPressPoint() const { return m_pressPoint; }
    const Point& GetPresentPoint() const { return m_presentPoint; }
    const Rect& GetSweptRect() const { return m_sweptRect; } // 1 x 1 until the pointer moves

private:
    void OnDown(wxMouseEvent& event);
    void OnUp(wxMouseEvent& event);
    void OnMotion(wxMouseEvent& event);
    void OnShow(wxShowEvent& event);
    void OnRepeatTimer();
    void OnLongTimer();
    void Start(std::unique_ptr<wxTimer>& timer, int milliseconds, void (WidgetEvtGen::*call)());

    void EndPress(bool activate);
    void EndRepetition();
    void StopTimers();
    void ReportHidden();
    void ShowPopup();
    void HidePopup();

    wxWindow* m_window;
    std::function<void(int)> m_report;
    // Made when they are needed: a screen has hundreds of windows that nobody presses.
    std::unique_ptr<wxTimer> m_repeatTimer; // also ends the activity popup
    std::unique_ptr<wxTimer> m_longTimer;
    wxWeakRef<wxFrame> m_popup;
    wxStaticText* m_countdownText = nullptr; // in the popup
    Point m_pressPoint;
    Point m_presentPoint;
    Rect m_sweptRect;
    int m_step = 450;    // ms
    int m_countdown = 0; // steps until the long press
    bool m_enabled = false;
    bool m_pressed = false;
    bool m_isLong = false;
    bool m_hiddenWhilePressed = false; // not yet reported
    bool m_timesLong = false;
    bool m_showsCountdown = false;
    bool m_showsActivity = false; // in place of repetition and long press
};
