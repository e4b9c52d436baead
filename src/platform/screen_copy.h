#pragma once

#include <wx/colour.h>

#include <memory>

#include "foundation/geometry.h"

class wxWindow;
struct _cairo_surface;

// The picture behind a window that covers others: a part of the screen as it was when it was taken, mixed
// with a colour.
class ScreenCopy
{
public:
    // Opacity 255 shows the copy alone, 0 the background.
    ScreenCopy(unsigned char opacity, const wxColour& background)
        : m_opacity(opacity), m_background(background)
    {
    }

    // Our own windows count as they are now, though the toolkit may not have painted them yet. leaveOut is a
    // frame that was shown too early to be missing by itself.
    void Grab(Rect area, const wxWindow* leaveOut = nullptr);

    // From a paint handler: covers the whole window, which has the background style wxBG_STYLE_PAINT.
    void Paint(wxWindow* window) const;

private:
    unsigned char m_opacity;
    wxColour m_background;
    std::shared_ptr<_cairo_surface> m_picture;
};
