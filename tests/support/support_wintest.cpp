/*
 * Tests the test support itself: that TestWindow presses a window and reads its pixels, that a
 * toolkit assertion fails a test, and that ConfigDir writes bitmaps wxWidgets can load.
 */
#include "support/test_window.h"

#include "support/config_dir.h"

#include <gtest/gtest-spi.h>

#include <wx/dcclient.h>
#include <wx/image.h>

namespace {
// Turns from red to green while it is pressed.
class Key : public wxWindow
{
public:
    explicit Key(wxWindow* parent) : wxWindow(parent, wxID_ANY, {30, 40}, {50, 50})
    {
        // With this style the paint handler has to fill the whole background itself.
        SetBackgroundStyle(wxBG_STYLE_PAINT);
        Bind(wxEVT_PAINT, [this](wxPaintEvent&) {
            wxPaintDC dc(this);
            dc.SetBackground(m_pressed ? *wxGREEN_BRUSH : *wxRED_BRUSH);
            dc.Clear();
        });
        Bind(wxEVT_LEFT_DOWN, [this](wxMouseEvent& event) { Set(true, event); });
        Bind(wxEVT_LEFT_UP, [this](wxMouseEvent& event) { Set(false, event); });
    }
    std::string m_events;

private:
    void Set(bool pressed, const wxMouseEvent& event)
    {
        m_pressed = pressed;
        m_events += (pressed ? '+' : '-') + std::to_string(event.GetX()) + ',' + std::to_string(event.GetY());
        Refresh();
    }
    bool m_pressed = false;
};
} // namespace

TEST(TestWindow, PressesAWindowAndSeesItsPixels)
{
    auto* window = new TestWindow;
    auto* key = new Key(window);
    EXPECT_EQ(window->Pixel(key, {2, 2}), *wxRED);
    // The point counts from the key's own corner: the key sits at 30,40 in its parent, yet records
    // 10,12.
    window->Hold(key, {10, 12});
    EXPECT_EQ(window->Pixel(key, {2, 2}), *wxGREEN);
    window->Release();
    EXPECT_EQ(window->Pixel(key, {2, 2}), *wxRED);
    EXPECT_EQ(key->m_events, "+10,12-10,12");
    // Takes the child key along, so its events are read before.
    window->Destroy();
}

TEST(TestWindow, FailsOnAToolkitAssertionWhateverTheHandler)
{
    // Static because a handler without captures can reach nothing local; hence also the reset
    // below for repeated runs.
    static bool told;
    told = false;
    const auto before = wxSetAssertHandler(
        [](const wxString&, int, const wxString&, const wxString&, const wxString&) { told = true; });
    EXPECT_NONFATAL_FAILURE(wxImage().GetRed(0, 0), "invalid image coordinates");
    EXPECT_TRUE(told);
    wxSetAssertHandler(before);
}

TEST(ConfigDir, WritesPicturesThatTheToolkitReads)
{
    const ConfigDir dir;
    dir.WriteBmp("icons/a.bmp", 3, 2, 0xff8001);
    const wxImage image(dir.Path("icons/a.bmp"), wxBITMAP_TYPE_BMP);
    ASSERT_TRUE(image.IsOk());
    EXPECT_EQ(image.GetSize(), wxSize(3, 2));
    // Three different channel values, read at the last pixel, would show swapped colours or
    // misplaced rows.
    EXPECT_EQ(image.GetRed(2, 1), 0xff);
    EXPECT_EQ(image.GetGreen(2, 1), 0x80);
    EXPECT_EQ(image.GetBlue(2, 1), 0x01);
}
