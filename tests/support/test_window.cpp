#include "support/test_window.h"

#include <gtk/gtk.h>
#include <wx/dcclient.h>
#include <wx/dcmemory.h>
#include <wx/evtloop.h>

#include <sys/syscall.h>
#include <time.h>
#include <unistd.h>

namespace {
constexpr int kPaintTime = 40; // ms; the toolkit paints 60 times a second at most
constexpr int kFrameTime = 20; // after which a window has its place, and motions arrive

long s_time = 1000000; // ms
} // namespace

// Takes the place of the system's clock, by which the toolkit paints and its timers run. Time goes on in
// TestWindow::Dispatch() and PassTime() only: by the real one, a busy machine would hold a press for too long
// or paint too late.
extern "C" int clock_gettime(clockid_t clock, timespec* time) noexcept
{
    if (clock != CLOCK_MONOTONIC)
        return static_cast<int>(syscall(SYS_clock_gettime, clock, time));
    *time = {s_time / 1000, s_time % 1000 * 1000000};
    return 0;
}

namespace {

template <class Test>
wxRect PlaceOfAll(const wxImage& picture, Test isWanted)
{
    wxRect place;
    for (int y = 0; y < picture.GetHeight(); ++y)
        for (int x = 0; x < picture.GetWidth(); ++x)
            if (isWanted(ColourAt(picture, {x, y})))
                place.Union(wxRect(x, y, 1, 1));
    return place;
}

} // namespace

wxRect InkOf(const wxImage& picture, const wxColour& ground)
{
    return PlaceOfAll(picture, [&](const wxColour& colour) { return colour != ground; });
}

wxRect PlaceOf(const wxImage& picture, const wxColour& colour)
{
    return PlaceOfAll(picture, [&](const wxColour& other) { return other == colour; });
}

TestWindow::TestWindow() : wxFrame(nullptr, wxID_ANY, "Test", {0, 0}, {800, 600}, wxBORDER_NONE)
{
    Bind(wxEVT_SIZE, [](wxSizeEvent&) {}); // an only child would be stretched over the whole frame
    Show();
    Dispatch();
}

TestWindow::~TestWindow()
{
    gtk_widget_unrealize(GetHandle()); // see GuestFrame
}

void TestWindow::Press(wxWindow* window, const wxPoint& point)
{
    Hold(window, point);
    Release();
}

void TestWindow::Hold(wxWindow* window, const wxPoint& point)
{
    Move(window, point);
    m_hand.MouseDown();
    Dispatch();
}

void TestWindow::Move(wxWindow* window, const wxPoint& point)
{
    Dispatch(kFrameTime);
    m_hand.MouseMove(window->ClientToScreen(point));
    Dispatch(kFrameTime);
}

void TestWindow::Release()
{
    m_hand.MouseUp();
    Dispatch();
}

void TestWindow::Type(const std::string& text)
{
    m_hand.Text(text.c_str());
    Dispatch();
}

wxColour TestWindow::Pixel(wxWindow* window, const wxPoint& point)
{
    Dispatch(kPaintTime);
    wxColour colour;
    wxClientDC(window).GetPixel(point, &colour);
    return colour;
}

wxImage TestWindow::Picture(wxWindow* window)
{
    Dispatch(kPaintTime);
    wxClientDC source(window);
    wxBitmap picture(window->GetClientSize());
    wxMemoryDC copy(picture);
    copy.Blit({0, 0}, picture.GetSize(), &source, {0, 0});
    copy.SelectObject(wxNullBitmap);
    return picture.ConvertToImage();
}

wxColour TestWindow::ScreenPixel(const wxPoint& point)
{
    return ColourAt(Picture({point, wxSize(1, 1)}), {0, 0});
}

wxImage TestWindow::Picture(const wxRect& part)
{
    Dispatch(kPaintTime);
    return wxBitmap(gdk_pixbuf_get_from_window(gdk_get_default_root_window(), part.x, part.y, part.width,
                                               part.height))
        .ConvertToImage();
}

void TestWindow::Dispatch(int milliseconds)
{
    // One pass for each millisecond, and three at least: one may send requests to the X server whose answers
    // only the next one sees.
    for (const long end = s_time + milliseconds + 3; s_time < end;) {
        ++s_time;
        gdk_display_sync(gdk_display_get_default());
        wxEventLoopBase::GetActive()->Yield();
    }
}

void TestWindow::PassTime(int milliseconds)
{
    s_time += milliseconds;
}
