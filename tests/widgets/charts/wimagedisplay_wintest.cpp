/*
 * Checks the image display through what can be seen and pressed on it. The pictures are blue and
 * the marks red, so the place of a mark is found by searching the painted pixels instead of
 * repeating the widget's arithmetic. Marks are sent as text commands and stay until they are
 * removed or the showing ends, while image, size, automatic scaling and enlarged part change
 * beneath them. A log that must be empty at the end of a test shows that no command was refused on
 * the way.
 */
#include "widgets/charts/chart_test.h"

#include "zeq/image.h"

#include <gmock/gmock.h>

namespace {

// A picture without red, so that red marks stand out.
datacont BluePicture(int width, int height)
{
    datacont container;
    image_redef(&container.picture, 3, width, height);
    // Blue is the first of three bytes here. The step of 3 through the whole buffer presumes rows
    // without padding: 799 pixels make 2397 bytes, which is no multiple of 4.
    for (std::size_t i = 0; i < container.picture.pixels.size(); i += 3)
        container.picture.pixels[i] = 255;
    return container;
}

// The limits leave some room for blended colours of a scaled image and still exclude white, whose
// blue is 255.
wxRect RedOf(const wxImage& picture)
{
    // An empty wxRect takes over the first rectangle united with it, so it needs no start value.
    // Without red pixels it stays empty at 0,0.
    wxRect red;
    for (int y = 0; y < picture.GetHeight(); ++y)
        for (int x = 0; x < picture.GetWidth(); ++x)
            if (const wxColour colour = ColourAt(picture, {x, y}); colour.Red() > 200 && colour.Blue() < 50)
                red.Union(wxRect(x, y, 1, 1));
    return red;
}

// Holds the fields 7 to 13 of an item and opens the 14th, the label's text. Name, kind and four
// numbers go before it and the label's colour after it, which makes the 15 fields that AddItem
// asks for.
const std::string kRed = ",,255,ColRed,S_FILL_SOLID,ColRed,S_LINE_TRANSPARENT,1,";

class ImageDisplayTest : public ChartTest
{
protected:
    // Callers pass temporaries, so the pointer is valid during PropSet and no longer.
    void Show(const datacont& picture) { display->PropSet(nImageData, &picture); }
    wxRect Red() { return RedOf(Picture(display)); }
    bool IsBlue(int x, int y) { return window.Pixel(display, {x, y}) == *wxBLUE; }

    // With S_NO the position of a rectangle is its upper left corner, not its centre.
    WidgetBase* display = Make(ImageDisplayWidget::Dscr, "400,300", {{"AN_RECT_CENTER", "S_NO"}});
};

} // namespace

TEST_F(ImageDisplayTest, FindsAMarkWhereItIsSeen)
{
    // Lies wholly within the part 100,80,80,60 that is enlarged below, so its corners stay
    // visible.
    const Rect mark(120, 90, 40, 24);
    Show(BluePicture(200, 150));
    Send(display, {{"CN_ADD_ITEM", "mark,IT_RECT," + mark.GetString() + kRed + ",ColWhite"}});
    // The last column serves as the tolerance and is rounded up. Fitting 400 by 300 into 301 by
    // 201 takes the larger of 400 / 301 = 1.33 and 300 / 201 = 1.49, hence 1.5.
    const struct
    {
        const char *name, *value; // what changes; the former changes stay
        double pixel;             // pixels of the image for each one of the display
    } steps[] = {
        {"", "", 1},
        {"AN_DIM", "301,201", 1},
        {"picture", "400,300", 1}, // cut
        {"AN_AUTO_ZOOM", "S_YES", 1.5},
        {"AN_DIM", "200,151", 2},
        {"CN_SET_ZOOM_RECT", "100,80,80,60", 2},
        {"AN_DIM", "401,302", 1},
        {"picture", "799,601", 2},
        {"picture", "420,310", 1.1},
        {"AN_AUTO_ZOOM", "S_NO", 1},
        {"CN_SET_ZOOM_RECT", "0,0,0,0", 1},
    };
    for (const auto& [name, value, pixel] : steps) {
        SCOPED_TRACE(std::string(name) + ' ' + value);
        if (name == std::string("picture"))
            Show(BluePicture(Dim(value).w, Dim(value).h));
        else if (*name)
            Send(display, {{name, value}});
        const wxRect seen = Red();
        // Has to end the test, as an empty rectangle has no corners to press on.
        ASSERT_FALSE(seen.IsEmpty());
        // Dragging across the mark as it is seen must give its place in the image, whatever scale
        // and offset lie between.
        window.Hold(display, seen.GetTopLeft());
        window.Move(display, seen.GetBottomRight());
        window.Release();
        const Point pressed(window.Get(display, "AN_SELECT_POS"));
        EXPECT_NEAR(pressed.x, mark.pos.x, pixel);
        EXPECT_NEAR(pressed.y, mark.pos.y, pixel);
        const Rect drawn(window.Get(display, "AN_SELECT_RECT"));
        // Both ends of the drag can be off by one pixel, so the size gets twice the tolerance.
        EXPECT_NEAR(drawn.dim.w, mark.dim.w, 2 * pixel);
        EXPECT_NEAR(drawn.dim.h, mark.dim.h, 2 * pixel);
    }
    EXPECT_EQ(log.Take(), "");
}

// A client of the press may enlarge what was drawn before another one reads it.
TEST_F(ImageDisplayTest, TellsAPressAsItWas)
{
    Show(BluePicture(400, 300));
    // Drops what was told so far, so that the list below holds this press alone.
    window.told.Take();
    window.react["chart.CB_PRESSED"] = [this] { Send(display, {{"CN_SET_ZOOM_RECT", "100,100,100,75"}}); };
    window.Press(display, {50, 60});
    // Worked out after the enlargement, the same point would be near 112,115: the part of 100 by
    // 75 is shown four times as large, and 50 / 4 and 60 / 4 are added to its corner.
    EXPECT_EQ(window.Get(display, "AN_SELECT_POS"), "50,60");
    EXPECT_EQ(window.told.Take(), "chart.CB_PRESSED;chart.CB_RELEASED;chart.CB_ACTIVATED;");
    EXPECT_EQ(window.Get(display, "AN_CANVAS_DIM"), "400,300");
}

TEST_F(ImageDisplayTest, ReadsMarksOfBothKinds)
{
    Show(BluePicture(400, 300));
    const struct
    {
        std::string item;
        // A crosshair uses the longer side, 40, in both directions around the centre 120,110. That
        // gives 100 to 140 and 90 to 130, and the line itself adds the rest up to 43. An unknown
        // kind such as IT_CIRCLE shows nothing.
        wxRect red;
    } cases[] = {
        {"IT_RECT,100,100,40,20" + kRed + ",ColWhite", {100, 100, 40, 20}},
        // The line stands in the first fields or in the last ones.
        {"IT_CROSSHAIR,100,100,40,20,,ColRed,S_LINE_SOLID,1,,,,,ColWhite", {99, 89, 43, 43}},
        {"IT_CROSSHAIR,100,100,40,20,,255,ColWhite,S_FILL_SOLID,ColRed,S_LINE_SOLID,1,,ColWhite",
         {99, 89, 43, 43}},
        {"IT_CROSSHAIR,100,100,40,20,,ColRed,solid,1,,,,,ColWhite", {99, 89, 43, 43}},
        {"IT_CIRCLE,100,100,40,20" + kRed + ",ColWhite", {}},
    };
    for (const auto& [item, red] : cases) {
        Send(display, {{"CN_ADD_ITEM", "mark," + item}});
        const wxRect seen = Red();
        EXPECT_EQ(seen.IsEmpty(), red.IsEmpty()) << item;
        EXPECT_NEAR(seen.x, red.x, 1) << item;
        EXPECT_NEAR(seen.width, red.width, 2) << item;
        Send(display, {{"CN_REMOVE_ITEM", "mark"}});
        EXPECT_TRUE(Red().IsEmpty());
    }

    Send(display, {{"CN_ADD_ITEM", "a,IT_RECT,100,100,40,20" + kRed + ",ColWhite"},
                   {"CN_ITEM_POS", "a,200,50"},
                   {"CN_ITEM_DIM", "a,10,60"},
                   {"AN_RECT_CENTER", "S_YES"}});
    // Now the position means the centre: 200 - 10 / 2 = 195 and 50 - 60 / 2 = 20.
    EXPECT_EQ(Red(), wxRect(195, 20, 10, 60));
    Send(display, {{"CN_ITEM_FCOLOR", "a,0,255,0,255"}});
    EXPECT_EQ(window.Pixel(display, {200, 50}), *wxGREEN);
    EXPECT_EQ(log.Take(), "");

    // The first item has 6 fields instead of 15, the second a name in use. Both are refused with
    // the whole text in the message.
    Send(display, {{"CN_ADD_ITEM", "b,IT_RECT,1,2,3,4"},
                   {"CN_ADD_ITEM", "a,IT_RECT,100,100,40,20" + kRed + ",ColWhite"}});
    EXPECT_EQ(log.Take(), "ImageDisplayWidget::AddItem failed -> needs 15 parameters:b,IT_RECT,1,2,3,4\n"
                          "ImageDisplayWidget::AddItem failed - item exists:a,IT_RECT,100,100,40,20" +
                              kRed + ",ColWhite\n");
}

TEST_F(ImageDisplayTest, LabelsItsMarks)
{
    Show(BluePicture(400, 300));
    // Labels are red here: their marks are invisible.
    const auto add = [this](const std::string& name, const std::string& place, const std::string& text) {
        Send(display, {{"CN_ADD_ITEM", name + ",IT_RECT," + place +
                                           ",,0,ColWhite,S_FILL_TRANSPARENT,ColWhite,"
                                           "S_LINE_TRANSPARENT,1," +
                                           text + ",ColRed"}});
    };
    // The text has a comma of its own, so this item splits into 16 fields and still has to be
    // accepted.
    add("a", "200,100,20,60", "\\1,5");
    const wxRect left = Red();
    // The last red pixel is 195, which leaves the 4 pixels from 196 to 199 free before the mark.
    EXPECT_EQ(left.GetRight(), 200 - 5);
    EXPECT_NEAR(left.y + left.height / 2, 130, 1);
    add("b", std::to_string(left.x) + ",100,10,60", ""); // covers the place, however wide the font is
    // The other mark has no text and thus no label; it just blocks the left side, and the label
    // moves on to the next one.
    const wxRect above = Red();
    EXPECT_EQ(above.GetBottom(), 100 - 5);
    Send(display, {{"CN_REMOVE_ITEM", "b"}});
    EXPECT_EQ(Red(), left);

    Send(display, {{"CN_ITEM_TEXT", "a,\\12,5"}});
    EXPECT_GT(Red().width, left.width);
    // A label on the left grows away from its mark, so its right edge stays.
    EXPECT_EQ(Red().GetRight(), left.GetRight());
    Send(display, {{"CN_ITEM_TEXT", "a,"}, {"CN_ITEM_TEXT_FCOLOR", "a,ColGreen"}});
    EXPECT_TRUE(Red().IsEmpty());
    Send(display, {{"CN_ITEM_TEXT", "a,\\1,5"}});
    // The green sent while there was no label is lost, and the label comes back in its former red.
    EXPECT_EQ(Red(), left);
    Send(display, {{"CN_ITEM_TEXT_FCOLOR", "a,0,255,0"}});
    EXPECT_EQ(window.Pixel(display, {left.GetRight(), left.GetBottom()}), *wxGREEN);

    // No name of a mark is that of another one's label, or of the image.
    for (const char* name : {"a_T", "Ta", "Ma", "_BackgroundImage_"}) {
        Send(display, {{"CN_ADD_ITEM", name + (",IT_RECT,300,200,20,20" + kRed + ",ColWhite")}});
        // The label of the first mark is green by now, so whatever is red belongs to the new mark.
        EXPECT_EQ(Red(), wxRect(300, 200, 20, 20)) << name;
        Send(display, {{"CN_REMOVE_ITEM", name}});
        EXPECT_TRUE(Red().IsEmpty()) << name;
    }
    EXPECT_TRUE(IsBlue(10, 10));
    EXPECT_EQ(log.Take(), "");
}

TEST_F(ImageDisplayTest, ShowsNoMarksWithoutAnImage)
{
    const std::string mark = "mark,IT_RECT,10,20,30,40" + kRed + "\\1,ColRed";
    Send(display, {{"CN_ADD_ITEM", mark}});
    EXPECT_TRUE(Red().IsEmpty()) << "none has come yet";
    for (const char* isScaled : {"S_NO", "S_YES"})
        for (const char* enlarged : {"0,0,0,0", "0,0,100,75"}) {
            SCOPED_TRACE(std::string(isScaled) + ' ' + enlarged);
            Show(BluePicture(200, 150));
            Send(display, {{"AN_AUTO_ZOOM", isScaled}, {"CN_SET_ZOOM_RECT", enlarged}});
            // Taken anew in each round, as scaling and enlargement change where the mark appears.
            const wxRect before = Red();
            EXPECT_FALSE(before.IsEmpty());
            Show({});
            EXPECT_TRUE(Red().IsEmpty());
            // Changes without an image draw nothing but must be kept. Size and position are put
            // back afterwards, so the next image has to bring the very same view.
            Send(display, {{"CN_ITEM_POS", "mark,20,30"}, {"AN_DIM", "401,301"}, {"AN_DIM", "400,300"}});
            EXPECT_TRUE(Red().IsEmpty());
            Send(display, {{"CN_ITEM_POS", "mark,10,20"}});
            Show(BluePicture(200, 150));
            EXPECT_EQ(Red(), before);
        }
    Show({});
    display->Unactivate();
    display->Activate();
    display->Show(false);
    // The name can be used again, because the former marks went with the last showing.
    Send(display, {{"CN_ADD_ITEM", mark}});
    EXPECT_TRUE(Red().IsEmpty()) << "the window is new";
    EXPECT_EQ(log.Take(), "");
}

// Marks come from a form, which sends them again. Nothing of the last showing may stand in their way.
TEST_F(ImageDisplayTest, BeginsEachShowingWithTheImageAlone)
{
    Show(BluePicture(200, 150));
    // The image is centred: (400 - 200) / 2 = 100 and (300 - 150) / 2 = 75 are its first pixel, so
    // column 99 is outside.
    EXPECT_TRUE(IsBlue(100, 75));
    EXPECT_FALSE(IsBlue(99, 75));
    const std::string mark = "mark,IT_RECT,10,20,30,40" + kRed + ",ColWhite";
    Send(display, {{"CN_ADD_ITEM", mark}, {"CN_SET_ZOOM_RECT", "0,0,50,50"}});
    const wxRect enlarged = Red();
    display->Unactivate();
    // Arrives while the widget is not activated and must do no harm.
    display->DoCommand("CN_REMOVE_ALL", "");
    window.react["chart.CB_RESIZED"] = [&] { Send(display, {{"CN_ADD_ITEM", mark}}); }; // too early
    display->Activate();
    window.react.clear();
    display->Show(false);
    // The image's corner is back where it was, so the enlargement is forgotten along with the
    // marks.
    EXPECT_TRUE(IsBlue(100, 75));
    EXPECT_TRUE(Red().IsEmpty());
    Send(display, {{"CN_ADD_ITEM", mark}});
    // The offset of the centred image, 100,75, plus the position 10,20.
    EXPECT_EQ(Red(), wxRect(110, 95, 30, 40));
    Send(display, {{"CN_SET_ZOOM_RECT", "0,0,50,50"}});
    EXPECT_EQ(Red(), enlarged);
    Send(display, {{"CN_REMOVE_ALL", ""}});
    EXPECT_TRUE(Red().IsEmpty());
    EXPECT_EQ(log.Take(), "");
}
