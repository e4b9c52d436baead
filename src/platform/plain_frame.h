#pragma once

#include <wx/frame.h>

// A frame that its widget alone places, shows and takes away.
class PlainFrame : public wxFrame
{
public:
    PlainFrame(wxWindow* parent, long style);

private:
    void DoGetPosition(int* x, int* y) const override;
    void DoSetSize(int x, int y, int width, int height, int flags) override;

    wxPoint m_position;
};
