/*
 * Checks the classes that turn configured texts into wxWidgets colours, pens, brushes, strings,
 * fonts and images, and the hidden main frame. The values are built from the strings a
 * configuration would hold, then read back through the toolkit's own getters or from painted
 * pixels. Pens and brushes depend on static members that a test sets up and takes down again, so
 * what an object becomes depends on when it is built.
 */
#include "foundation/color_mng.h"
#include "foundation/main_frame.h"
#include "foundation/prop_dt.h"
#include "foundation/wxplatform.h"
#include "zeq/image.h"

#include "support/config_dir.h"
#include "support/log_catcher.h"
#include "support/test_window.h"

#include <gtest/gtest.h>
#include <wx/dcmemory.h>
#include <wx/frame.h>
#include <wx/log.h>

namespace {

std::string Text(const wxColour& colour)
{
    return std::to_string(colour.Red()) + ',' + std::to_string(colour.Green()) + ',' +
           std::to_string(colour.Blue()) + ',' + std::to_string(colour.Alpha());
}

TEST(TrvColor, ReadsValueAndAlpha)
{
    // An alpha outside 0 to 255 gives 255, as a missing one does, while "x" reads as 0. A colour
    // that cannot be read, such as "256,0,0", becomes black, but -1 for all three parts gives
    // white.
    const struct
    {
        const char *value, *alpha, *colour;
    } cases[] = {
        {"0x102030", "", "16,32,48,255"}, {"0x102030", "128", "16,32,48,128"},
        {"1,2,3", "300", "1,2,3,255"},    {"1,2,3", "-1", "1,2,3,255"},
        {"1,2,3", "x", "1,2,3,0"},        {"-1,-1,-1", "7", "255,255,255,7"},
        {"256,0,0", "", "0,0,0,255"},     {"red", "", "0,0,0,255"},
    };
    for (const auto& [value, alpha, colour] : cases)
        EXPECT_EQ(Text(TRV_Color_t(value, alpha)), colour) << value << ' ' << alpha;
}

TEST(TrvPen, ResolvesColourAndLineType)
{
    ColorMng colors;
    colors.AddValue("ColAlarm", "255,0,0");
    PropDtColor::m_pColMng = &colors;
    const TRV_Pen_t dotted("ColAlarm", "S_LINE_DOT", "3");
    // The manager is a local object, so the static pointer is cleared before it goes. The pen must
    // have resolved "ColAlarm" in its constructor, because its colour is read after that.
    PropDtColor::m_pColMng = nullptr;
    EXPECT_EQ(Text(dotted.GetColour()), "255,0,0,255");
    EXPECT_EQ(dotted.GetStyle(), wxPENSTYLE_DOT);
    EXPECT_EQ(dotted.GetWidth(), 3);
    EXPECT_EQ(TRV_Pen_t("0,0,0", "S_LINE_TRANSPARENT", 3).GetWidth(), 0);
    EXPECT_EQ(TRV_Pen_t().GetWidth(), 0);
}

TEST(TrvBrush, IsStippledOnlyWithTheSharedBitmap)
{
    // Builds a new brush at each call, since the style depends on whether ClassInit() has run:
    // without the shared bitmap it falls back to a diagonal hatch.
    const auto stippled = [] { return TRV_Brush_t("", "S_FILL_STIPPLED", "128"); };
    EXPECT_EQ(stippled().GetStyle(), wxBRUSHSTYLE_CROSSDIAG_HATCH);
    TRV_Brush_t::ClassInit();
    TRV_Brush_t solid("", "S_FILL_SOLID", "");
    // Setting the style later must attach the bitmap as well, even to a brush that was built
    // without arguments.
    solid.SetStyle(wxBRUSHSTYLE_STIPPLE_MASK_OPAQUE);
    TRV_Brush_t unset;
    unset.SetStyle(wxBRUSHSTYLE_STIPPLE_MASK_OPAQUE);
    for (const TRV_Brush_t& brush : {stippled(), solid, unset}) {
        EXPECT_EQ(brush.GetStyle(), wxBRUSHSTYLE_STIPPLE_MASK_OPAQUE);
        ASSERT_TRUE(brush.GetStipple() && brush.GetStipple()->IsOk());
        EXPECT_EQ(brush.GetStipple()->GetSize(), wxSize(8, 8));
        EXPECT_TRUE(brush.GetStipple()->GetMask());
    }
    EXPECT_EQ(Text(stippled().GetColour()), "0,0,0,128");
    TRV_Brush_t::ClassDeinit();
    EXPECT_EQ(stippled().GetStyle(), wxBRUSHSTYLE_CROSSDIAG_HATCH);
}

TEST(StippleTile, PaintsOneDotInEachRow)
{
    wxBitmap canvas(16, 8);
    wxMemoryDC dc(canvas);
    // With a pen the rectangle would get an outline, and the pixels at its edge would not be those
    // of the tile.
    dc.SetPen(*wxTRANSPARENT_PEN);
    dc.SetBrush(StippleTile(*wxRED, *wxBLUE));
    dc.DrawRectangle(0, 0, 16, 8);
    // The bitmap has to leave the device context before it is converted.
    dc.SelectObject(wxNullBitmap);
    const wxImage image = canvas.ConvertToImage();
    // The column of the dot in each row: it moves three to the left, modulo 8, so 2 is followed by
    // 7. The canvas is two tiles wide, and x % 8 checks the repetition too.
    const int dots[] = {2, 7, 4, 1, 6, 3, 0, 5};
    for (int y = 0; y < 8; ++y)
        for (int x = 0; x < 16; ++x) {
            const wxColour pixel(image.GetRed(x, y), image.GetGreen(x, y), image.GetBlue(x, y));
            EXPECT_EQ(pixel, x % 8 == dots[y] ? *wxRED : *wxBLUE) << x << ',' << y;
        }
}

TEST(TrvString, KeepsTheSoundPartOfADamagedText)
{
    // The inputs are std::string because one holds a zero byte. That byte, like those that are not
    // valid UTF-8, becomes U+FFFD, and the sound characters around it stay.
    const struct
    {
        std::string bytes, text;
    } cases[] = {
        {"", ""},
        {"Gr\u00fcn", "Gr\u00fcn"},
        {"Gr\xfcn", "Gr\ufffdn"},       // another encoding
        {"Druckh\xc3", "Druckh\ufffd"}, // cut in the middle of a character
        {std::string("a\0b\xff", 4), "a\ufffdb\ufffd"},
    };
    for (const auto& [bytes, text] : cases)
        EXPECT_EQ(TRV_String_t(bytes).utf8_string(), text);
}

TEST(TrvFont, MeasuresUtf8Texts)
{
    const TRV_Font_t font("DejaVu Sans", 20);
    EXPECT_EQ(font.GetPointSize(), 20);
    EXPECT_EQ(TRV_Font_t("helv20").GetFaceName(), "Tahoma") << "no font pool is connected";
    // The text is one character of two bytes, then the same twice: the width must double and the
    // height stay.
    const wxSize one = font.GetTextExtent("\xc3\xa4"), two = font.GetTextExtent("\xc3\xa4\xc3\xa4");
    EXPECT_GT(one.x, 0);
    EXPECT_GT(one.y, 0);
    EXPECT_EQ(two, wxSize(2 * one.x, one.y));
}

TEST(TrvImage, TakesPixelsFromAContainer)
{
    EXPECT_FALSE(TRV_Image_t(static_cast<const datacont*>(nullptr)).IsOk());
    datacont container;
    EXPECT_FALSE(TRV_Image_t(&container).IsOk());
    container.picture = {2, 1, {1, 2, 3}}; // the host fills it: too few pixels are none, others are left over
    EXPECT_FALSE(TRV_Image_t(&container).IsOk());
    // Two pixels by one need six bytes, so the last four are ignored. The order of the colour
    // parts is reversed: 1, 2, 3 becomes 3, 2, 1.
    container.picture = {2, 1, {1, 2, 3, 4, 5, 6, 7, 8, 9, 10}};
    const TRV_Image_t image(&container);
    ASSERT_EQ(image.GetSize(), wxSize(2, 1));
    const unsigned char expected[] = {3, 2, 1, 6, 5, 4};
    EXPECT_TRUE(std::equal(std::begin(expected), std::end(expected), image.GetData()));
}

TEST(MainFrame, StaysHiddenAndIgnoresCloseRequests)
{
    wxWindow* frame = create_main_window();
    EXPECT_FALSE(frame->IsShown());
    EXPECT_EQ(frame->GetSize(), wxSize(10, 10));
    frame->Close();
    // A frame that accepted the request would be waiting here for its deletion. Destroy() below
    // still works and is needed to end it.
    EXPECT_FALSE(wxPendingDelete.Member(frame));
    frame->Destroy();
}

TEST(MainFrame, IsTakenByTheNextInstanceAndNeverSeen)
{
    wxWindow* const frame = create_main_window();
    frame->Show();
    frame->Raise();
    TestWindow::Dispatch(100);
    EXPECT_FALSE(dynamic_cast<wxTopLevelWindow&>(*frame).IsActive()) << "nobody could see what he types";
    // The colours at two distant points of the screen are compared, so a frame painted at the
    // first one would show.
    EXPECT_EQ(TestWindow::ScreenPixel({5, 5}), TestWindow::ScreenPixel({500, 500}));
    wxWindow* const second = create_main_window();
    EXPECT_NE(second, frame) << "while the first instance has it";
    second->Destroy();
    // Hiding the frame sets it free: the next call returns the same window, whereas a shown one
    // makes it create a second.
    frame->Hide();
    EXPECT_EQ(create_main_window(), frame);
    frame->Show();
    frame->Hide();
    TestWindow::Dispatch(100); // the display tells late that it has appeared
    EXPECT_EQ(create_main_window(), frame);
    frame->Destroy();
}

TEST(MainFrame, MakesTheImageFormatsKnown)
{
    // The second call must cope with image handlers that are already registered.
    create_main_window()->Destroy();
    create_main_window()->Destroy();
    const ConfigDir dir;
    const wxImage red = TRV_Image_t(TRV_Font_t("Tahoma", 12));
    for (const char* name : {"a.jpg", "a.png"}) {
        SCOPED_TRACE(name);
        // SaveFile() chooses the format by the extension, so saving and loading both need the
        // handler. For GIF the test just looks the handler up.
        ASSERT_TRUE(red.SaveFile(dir.Path(name)));
        EXPECT_EQ(wxImage(dir.Path(name)).GetSize(), red.GetSize());
    }
    EXPECT_TRUE(wxImage::FindHandlerMime("image/gif"));
}

} // namespace
