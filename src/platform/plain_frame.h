#pragma once

#include "foundation/guest_frame.h"

// A frame that its widget alone places.
class PlainFrame : public GuestFrame
{
public:
    PlainFrame(wxWindow* parent, long style);

private:
    void DoGetPosition(int* x, int* y) const override;
    void DoSetSize(int x, int y, int width, int height, int flags) override;

    wxPoint m_position;
};
