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

// Before a window is destroyed; a frame of the interface does it for itself and all in it. GTK 3.24.49 tells the
// input method of a window of new settings until this call, also after its end, which crashes the program.
void Unrealize(wxWindow* window);
