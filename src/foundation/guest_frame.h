#pragma once

#include <wx/frame.h>

// The base of all frames of the interface, which live in somebody else's program. Only the interface shows
// and destroys them: one close request would take every window away, so they ignore them.
class GuestFrame : public wxFrame
{
public:
    GuestFrame(wxWindow* parent, const wxString& title, const wxPoint& position, const wxSize& size,
               long style);
    ~GuestFrame() override;

    // Takes the keyboard only where a window of the host can't miss it.
    bool Show(bool show = true) override;
    void Raise() override;

    // The program ends with the last window that is shown.
    bool ShouldPreventAppExit() const override { return IsShown(); }
};

// To be called before a window is destroyed; frames of the interface do it themselves. Without it GTK 3.24.49
// tells the window's input method of changed settings also after its end, and the program crashes.
void Unrealize(wxWindow* window);
