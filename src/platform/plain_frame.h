#pragma once

#include "foundation/guest_frame.h"

// A frame that its widget alone places. Only a window manager may put the lowest one, the panel, somewhere
// else: then all that float on it follow, and their positions count as if it hadn't.
class PlainFrame : public GuestFrame
{
public:
    PlainFrame(wxWindow* parent, long style);

    // How far the panel that this window belongs to was moved.
    static wxPoint GetShift(const wxWindow* window);

private:
    static const PlainFrame* FindPanel(const wxWindow* window);

    void DoGetPosition(int* x, int* y) const override;
    void DoSetSize(int x, int y, int width, int height, int flags) override;
    void CheckShift();

    wxPoint m_position;
    wxPoint m_shift; // of a panel
};
