#pragma once

#include <chrono>
#include <memory>

#include <gdk-pixbuf/gdk-pixbuf.h>
#include <wx/colour.h>
#include <wx/gdicmn.h>

// The machine and the toolkit work until nothing is left to do.
void ProcessEvents();
void Rest(int milliseconds);
// Paints what has changed without waiting for the toolkit's next turn.
void PaintNow();

// False when something doesn't happen within half a minute, however slow the computer is.
template <class Condition>
bool WaitFor(Condition condition)
{
    using Clock = std::chrono::steady_clock;
    for (const auto end = Clock::now() + std::chrono::seconds(30); !condition(); ProcessEvents())
        if (Clock::now() > end)
            return false;
    return true;
}

// What is on the screen.
class Picture
{
public:
    explicit Picture(const wxRect& part);

    wxColour At(const wxPoint& point) const;
    bool operator==(const Picture& other) const; // of the same part

private:
    wxPoint m_origin;
    std::unique_ptr<GdkPixbuf, decltype(&g_object_unref)> m_pixels;
};
