#include "platform/html_view.h"
#include "support/config_dir.h"
#include "support/log_catcher.h"
#include "support/widget_window.h"
#include "widgets/class_table.h"

#include <gtest/gtest.h>

#include <wx/imagjpeg.h>
#include <wx/imagpng.h>
#include <wx/log.h>
#include <wx/scrolwin.h>

#include <clocale>
#include <cstdlib>
#include <functional>

namespace {

// A view of 200 x 100 pixels. "long" is a page of red, green and blue rows, much larger than the view.
// "short" fits.
class HtmlTest : public testing::Test
{
protected:
    HtmlTest()
    {
        std::string rows;
        for (const char* colour : {"ff0000", "00ff00", "0000ff"}) {
            rows += std::string("<tr><td width=800 bgcolor=#") + colour + '>';
            for (int line = 0; line < 20; ++line)
                rows += "&nbsp;<br>";
            rows += "</td></tr>";
        }
        files.Write("long.html", "<html><body><table cellspacing=0>" + rows + "</table></body></html>");
        files.Write("short.html", "<html><body bgcolor=#ffff00>Help</body></html>");
        view = window.Make(HtmlWidget, "view", {{nDimension, "200,100"}});
        window.Dispatch(50);
    }

    void Load(const char* name) { view->PropSet(nHtmlURL, files.Path(name)); }
    std::string Sliders()
    {
        std::string text;
        for (const char* name : {nHtmlSliderLengthHor, nHtmlPosX, nHtmlSliderLengthVer, nHtmlPosY})
            text += window.Get(view, name) + ' ';
        return text;
    }
    wxColour Middle() { return window.Pixel(view, {100, 50}); }

    ConfigDir files;
    WidgetWindow window{{&HtmlWidget, RealHtml::create}};
    WidgetBase* view;
};

} // namespace

TEST_F(HtmlTest, ScrollsToBothEnds)
{
    EXPECT_EQ(Sliders(), "1.000000 0.500000 1.000000 0.500000 ");
    Load("long.html");
    EXPECT_EQ(Middle(), *wxRED);
    const double height = std::stod(window.Get(view, nHtmlSliderLengthVer));
    EXPECT_LT(height, 0.2);
    EXPECT_EQ(window.Get(view, nHtmlPosY), DtDouble::ValueToStr(height / 2));

    const struct
    {
        const char *command, *pixels;
        wxColour colour;
        double posY; // half a view more
    } cases[] = {
        {nHtmlScrollY, "-5", *wxRED, 0},
        {nHtmlScrollY, "2147483647", *wxBLUE, 1 - height},
        {nHtmlScrollX, "100", *wxBLUE, 1 - height},
        {nHtmlScrollY, "all", *wxBLUE, 1 - height},
        {nHtmlScrollY, "-2147483648", *wxRED, 0},
    };
    for (const auto& [command, pixels, colour, posY] : cases) {
        SCOPED_TRACE(std::string(command) + ' ' + pixels);
        view->PropSet(command, pixels);
        EXPECT_EQ(Middle(), colour);
        EXPECT_NEAR(std::stod(window.Get(view, nHtmlPosY)), posY + height / 2, 1e-5);
    }

    // Steps of any size come to the very end.
    for (const char* step : {"7", "16", "50"}) {
        view->PropSet(nHtmlScrollY, "-10000");
        for (int i = 0; i < 300; ++i)
            view->PropSet(nHtmlScrollY, step);
        auto* native = static_cast<wxScrolledWindow*>(window.Native(view));
        EXPECT_EQ(native->GetScrollPos(wxVERTICAL),
                  native->GetScrollRange(wxVERTICAL) - native->GetScrollThumb(wxVERTICAL))
            << step;
    }

    // A larger view at the end of the page shows its end too.
    view->SetDim({200, 300});
    window.Dispatch(50);
    EXPECT_NEAR(std::stod(window.Get(view, nHtmlPosY)),
                1 - std::stod(window.Get(view, nHtmlSliderLengthVer)) / 2, 1e-5);
}

TEST_F(HtmlTest, KeepsItsPageWhenThereIsNoOther)
{
    Load("long.html");
    view->PropSet(nHtmlScrollY, "600");
    const std::string before = Sliders();
    {
        const wxLogNull silence;
        Load("missing.html");
    }
    view->PropSet(nHtmlURL, "");
    EXPECT_EQ(Sliders(), before);
    EXPECT_EQ(Middle(), *wxGREEN);
    Load("short.html");
    EXPECT_EQ(Sliders(), "1.000000 0.500000 1.000000 0.500000 ");
}

TEST_F(HtmlTest, StandsOddPages)
{
    const wxLogNull silence;
    files.Write("empty.html", "");
    files.Write("open.html", "<html><table><tr><td width=-5><font size=99><ul><li>");
    files.Write("bytes.html", std::string("\0\xff\xfe<\xc3", 5));
    for (const std::string& url :
         {files.Path("empty.html"), files.Path("open.html"), files.Path("bytes.html"), files.Path(),
          std::string("http://127.0.0.1/"), std::string("#"), std::string("\xff")}) {
        view->PropSet(nHtmlURL, url);
        view->PropSet(nHtmlScrollY, "100");
        window.Dispatch(50);
    }
    view->SetDim({0, 0});
    view->PropSet(nHtmlScrollX, "5");
    EXPECT_EQ(window.Get(view, nHtmlSliderLengthVer), "0.000000");
}

TEST_F(HtmlTest, TellsChangesOnly)
{
    const std::string refresh = "view.CB_HTML_REFRESH;";
    EXPECT_EQ(window.told.Take(), refresh) << "at the first painting";
    const struct
    {
        const char* what;
        std::function<void()> act;
        std::string told;
    } cases[] = {
        {"load", [&] { Load("long.html"); }, refresh},
        {"scroll", [&] { view->PropSet(nHtmlScrollY, "50"); }, ""},
        {"paint", [&] { window.Native(view)->Refresh(); }, ""},
        {"resize",
         [&] {
             view->SetDim({210, 100});
         },
         refresh},
        {"press",
         [&] {
             window.Press(view, {20, 20});
             window.Press(view, {20, 20}); // arrives as a double click
             window.Native(view)->Refresh();
         },
         "view.CB_PRESSED;" + refresh + "view.CB_PRESSED;" + refresh},
    };
    for (const auto& [what, act, told] : cases) {
        act();
        window.Dispatch(50);
        EXPECT_EQ(window.told.Take(), told) << what;
    }
}

TEST_F(HtmlTest, MayCloseWhenItTellsAChange)
{
    for (const bool opensAgain : {false, true}) {
        int calls = 0;
        window.react["view.CB_HTML_REFRESH"] = [&] {
            if (++calls > 1)
                return;
            view->Unactivate();
            if (opensAgain) {
                view->Activate();
                view->Show(false);
            }
        };
        Load("long.html");
        window.Dispatch(50);
        EXPECT_EQ(calls, opensAgain ? 2 : 1);
        view->Activate();
        view->Show(false);
        window.Dispatch(50);
    }
    window.react["view.CB_HTML_REFRESH"] = [&] { pTheWidgetFactory->Destroy(view); };
    Load("short.html");
    window.Dispatch(50);
    EXPECT_EQ(window.root->GetFirstChild(), nullptr);
}

// The toolkit's readers would write outside their memory, or work for seconds.
TEST_F(HtmlTest, ShowsAPageWithoutItsDamagedPictures)
{
    using namespace std::string_literals;
    files.WriteBmp("whole.bmp", 2, 2, 0x0000ff);
    const wxImage picture(files.Path("whole.bmp"));
    wxImage::AddHandler(new wxPNGHandler); // as the main frame does
    wxImage::AddHandler(new wxJPEGHandler);
    ASSERT_TRUE(picture.SaveFile(files.Path("whole.png"), wxBITMAP_TYPE_PNG));
    ASSERT_TRUE(picture.SaveFile(files.Path("whole.jpg"), wxBITMAP_TYPE_JPEG));
    const std::string gif = "GIF89a\2\0\2\0\x80\0\0\0\0\xff\xff\xff\xff,\0\0\0\0\2\0\2\0\0"s;
    files.Write("whole.gif", gif + "\2\3\x04\x08\x14\0;"s);

    // Codes of 21 bits, where 12 are the most.
    files.Write("codes.gif", gif + "\x14\x20\1\0\x20"s + std::string(29, '\0') + "\0;"s);
    // 60,000 pixels a side, of which none is there.
    files.Write("empty.png", "\x89PNG\r\n\x1a\n\0\0\0\rIHDR\0\0\xea`\0\0\xea`\1\0\0\0\0\xa8\xa9H\xef"
                             "\0\0\0\x0bIDATx\xda\x63`\x80\2\0\0\x09\0\1h\xf6\xcfN"s);
    // 1,000 pixels in a row, and runs that begin far below it.
    std::string runs = "BM"s + std::string(8, '\0') + "\x3e\0\0\0\x28\0\0\0\xe8\3\0\0\1\0\0\0\1\0\x08\0\1"s +
                       std::string(15, '\0') + "\2\0\0\0\0\0\0\0\xff\0\0\0\xff\0\0\0"s;
    for (int i = 0; i < 100; ++i)
        runs += "\0\2\0\xff"s;
    files.Write("runs.bmp", runs + "\2\0\0\1"s);

    const auto load = [&](const std::string& name) {
        files.Write("page.html",
                    "<html><body bgcolor=#ffff00><img src='" + name + "' width=40 height=40></body></html>");
        Load("page.html");
    };
    for (const char* name : {"whole.bmp", "whole.png", "whole.jpg", "whole.gif"}) {
        load(name);
        const wxColour colour = window.Pixel(view, {30, 30}); // enlarging blurs it
        EXPECT_GT(colour.GetBlue() - colour.GetRed(), 200) << name;
    }
    for (const char* name : {"codes.gif", "empty.png", "runs.bmp"}) {
        SCOPED_TRACE(name);
        load(name);
        EXPECT_EQ(Middle(), wxColour(255, 255, 0));
    }
}

TEST_F(HtmlTest, PlaysAMovingPicture)
{
    using namespace std::string_literals;
    const std::string picture = "!\xf9\4\0\5\0\0\0,\0\0\0\0\2\0\2\0\0\2\3"s; // 50 ms, 2 x 2 pixels
    files.Write("moving.gif", "GIF89a\2\0\2\0\x80\0\0\0\0\xff\xff\0\0"s + picture + "\4\x08\x14\0"s +
                                  picture + "\x4c\x98\x14\0;"s);
    files.Write("page.html", "<html><body><img src='moving.gif' width=40 height=40></body></html>");
    Load("page.html");
    for (const wxColour& awaited : {*wxBLUE, *wxRED, *wxBLUE}) {
        wxColour seen;
        for (int i = 0; i < 200 && seen != awaited; ++i)
            seen = window.Pixel(view, {30, 30});
        EXPECT_EQ(seen, awaited);
    }
}

TEST_F(HtmlTest, TakesASpanOfMoreThan100CellsFor100)
{
    const auto layout = [&](const std::string& span) {
        files.Write("page.html", "<table cellspacing=5><tr><td " + span + ">&nbsp;</td></tr></table>");
        Load("page.html");
        return Sliders();
    };
    EXPECT_EQ(layout("colspan=101"), layout("colspan=100"));
    EXPECT_EQ(layout("align=left COLSPAN = \"02000000000\""), layout("colspan=100"));
    EXPECT_EQ(layout("rowspan='+10000000' colspan=3"), layout("rowspan=100 colspan=3"));
    EXPECT_EQ(layout("colspan=-3000000000"), layout("colspan=100"));
    EXPECT_NE(layout("colspan=99"), layout("colspan=100"));
    EXPECT_EQ(layout("title='colspan=" + std::string(5000, ' ') + "' colspan=101"), layout("colspan=100"));
    for (const char* number : {"&#49;01", "1&#48;1", "&#X31;01", "&#49&#48&#49", "&#32;101", "&#43;101"}) {
        EXPECT_EQ(layout("colspan=\"" + std::string(number) + '"'), layout("colspan=100")) << number;
        EXPECT_EQ(layout("rowspan=" + std::string(number) + " colspan=3"), layout("rowspan=100 colspan=3"));
    }
}

// There the capital of "i" is another letter.
TEST_F(HtmlTest, ReadsAPageInATurkishProgramToo)
{
    // Its width depends on encoding and size.
    files.Write("turkish.html", "<meta http-equiv=Content-Type content='text/html; charset=utf-8'>"
                                "<font size=7>öğütücüöğütücüöğütücü</font>");
    HtmlView helpText(window.frame, {}, 0);
    const auto layout = [&] {
        Load("short.html");
        Load("turkish.html");
        helpText.SetPage("<font size=7>Help</font>");
        return Sliders() + std::to_string(helpText.GetInternalRepresentation()->GetHeight());
    };
    const std::string usual = layout();
    const std::string path = files.Path("tr"), before = std::setlocale(LC_CTYPE, nullptr);
    ASSERT_EQ(std::system(("localedef --no-archive -f UTF-8 -i tr_TR '" + path + "'").c_str()), 0);
    setenv("LOCPATH", files.Path().c_str(), 1);
    EXPECT_TRUE(std::setlocale(LC_CTYPE, "tr"));
    unsetenv("LOCPATH");
    EXPECT_EQ(layout(), usual);
    std::setlocale(LC_CTYPE, before.c_str());
}
