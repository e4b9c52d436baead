#ifndef TEST_WINDOW_H
#define TEST_WINDOW_H

#include <ostream>
#include <string>

#include <wx/frame.h>
#include <wx/image.h>
#include <wx/uiaction.h>

inline void PrintTo(const wxRect& rect, std::ostream* stream)
{
    *stream << rect.x << ',' << rect.y << ' ' << rect.width << 'x' << rect.height;
}

inline void PrintTo(const wxColour& colour, std::ostream* stream)
{
    *stream << colour.GetAsString();
}

inline wxColour ColourAt(const wxImage& picture, const wxPoint& point)
{
    const int x = point.x, y = point.y;
    return wxColour(picture.GetRed(x, y), picture.GetGreen(x, y), picture.GetBlue(x, y));
}

// The smallest rectangle around all that has another colour than the ground.
wxRect InkOf(const wxImage& picture, const wxColour& ground);

// The smallest rectangle around all that has this colour.
wxRect PlaceOf(const wxImage& picture, const wxColour& colour);

// A shown frame without border at the top left of the screen, 800 x 600 pixels: the parent of the windows
// under test. Points count from the top left of the client area of the window given.
class TestWindow : public wxFrame
{
public:
    TestWindow();
    ~TestWindow() override;

    // Presses and releases the left button. Whatever that brings about is done when it returns, but for
    // timers.
    void Press(wxWindow* window, const wxPoint& point);

    // The two halves of a press, for what happens in between.
    void Hold(wxWindow* window, const wxPoint& point);
    void Move(wxWindow* window, const wxPoint& point);
    void Release();

    // Types into the window that has the focus.
    void Type(const std::string& text);

    // The colour on the screen, after everything has been repainted.
    wxColour Pixel(wxWindow* window, const wxPoint& point);

    // All pixels of the window at once, for many looks.
    wxImage Picture(wxWindow* window);

    // The same for a point of the screen, whichever window shows there.
    static wxColour ScreenPixel(const wxPoint& point);

    // The same for a part of the screen.
    static wxImage Picture(const wxRect& part);

    // Lets the event loop work: until nothing is left to do, or for this time.
    static void Dispatch(int milliseconds = 0);

    // Time goes by, and what falls due waits for the event loop.
    static void PassTime(int milliseconds);

private:
    wxUIActionSimulator m_hand;
};

#endif
