/*
 * Keeps the toolkit, the display server and the machine moving while a bench waits, and reads the
 * screen back to see what has arrived. ProcessEvents is one round of all three; Rest and WaitFor
 * repeat it. PaintNow runs ahead of the toolkit's next turn, so a Picture taken after it can show
 * a change at once.
 */
#include "bench/by_hand/display.h"

#include "zeq/kernel.h"

#include <gtk/gtk.h>

#include <wx/evtloop.h>
#include <wx/toplevel.h>

#include <cstring>

void ProcessEvents()
{
    // Waits until the server has handled what was sent, so that the turn below finds its events.
    gdk_display_sync(gdk_display_get_default());
    wxEventLoopBase::GetActive()->Yield();
    while (zeq::dispatch() > 0) {
    }
}

void Rest(int milliseconds)
{
    using Clock = std::chrono::steady_clock;
    for (const auto end = Clock::now() + std::chrono::milliseconds(milliseconds); Clock::now() < end;)
        ProcessEvents();
}

void PaintNow()
{
    for (wxWindow* frame : wxTopLevelWindows)
        frame->Update();
}

Picture::Picture(const wxRect& part)
    : m_origin(part.GetPosition()), m_pixels(gdk_pixbuf_get_from_window(gdk_get_default_root_window(), part.x,
                                                                        part.y, part.width, part.height),
                                             g_object_unref)
{
}

wxColour Picture::At(const wxPoint& point) const
{
    const wxPoint place = point - m_origin;
    const guchar* const rgb = gdk_pixbuf_read_pixels(m_pixels.get()) +
                              place.y * gdk_pixbuf_get_rowstride(m_pixels.get()) +
                              place.x * gdk_pixbuf_get_n_channels(m_pixels.get());
    return {rgb[0], rgb[1], rgb[2]};
}

bool Picture::operator==(const Picture& other) const
{
    // The left picture's length counts for both, so the two must have the same size; their origins
    // aren't compared.
    return std::memcmp(gdk_pixbuf_read_pixels(m_pixels.get()), gdk_pixbuf_read_pixels(other.m_pixels.get()),
                       gdk_pixbuf_get_byte_length(m_pixels.get())) == 0;
}
