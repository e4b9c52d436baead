/*
 * Checks how a view picks the part of an image to show and the size to draw it at, and how an
 * image is shifted. Plan takes the canvas, the image and the wished part, and leaves a window in
 * image pixels and a size in widget pixels; ToImage leads from the shown picture back to the
 * image, so it needs a Plan first. Results are compared as text, and the shift is tried on a tiny
 * picture whose pixels carry their own coordinates.
 */
#include "forms/sheet/image_view.h"

#include <gtest/gtest.h>

#include <climits>

#include <sstream>
#include <string>

namespace {

std::string Text(const Lrect& rect)
{
    std::ostringstream text;
    text << rect.left << ',' << rect.top << ',' << rect.right << ',' << rect.bottom;
    return text.str();
}

// An image whose pixels say where they stand: blue is x, green is y.
image Numbered(int width, int height)
{
    image picture;
    image_redef(&picture, 3, width, height);
    for (int i = 0; i < width * height; ++i) {
        // Counting from 1 leaves 0 free for black. Coordinates have to fit a byte, and must stay
        // below 10 to be readable in Pixels, which writes them without a separator.
        picture.pixels[3 * i] = static_cast<std::uint8_t>(i % width + 1);
        picture.pixels[3 * i + 1] = static_cast<std::uint8_t>(i / width + 1);
    }
    return picture;
}

// Its rows as "xy xy|xy xy", where 00 is black.
std::string Pixels(const image& picture)
{
    std::string text;
    for (int i = 0; i < picture.width * picture.height; ++i)
        text += (i == 0              ? ""
                 : i % picture.width ? " "
                                     : "|") +
                std::to_string(picture.pixels[3 * i]) + std::to_string(picture.pixels[3 * i + 1]);
    return text;
}

} // namespace

TEST(ImageView, PlansThePicture)
{
    enum { Fills = true, Fits = false };
    // An empty zoom asks for the whole image. {960, 400, 1000, 500} is widened to 100 columns
    // around 980, from 930 to 1030: Cut stops at 1000 and shows 70 columns on 350 pixels, Move
    // pushes the window back to 900 and keeps 500. When stretched, both directions show equal
    // shares: 80 of 200 columns is 0.4, so 200 of 1000 rows grow to 400, from 300 to 700.
    const struct
    {
        ImageView::AtEdge atEdge;
        bool isFilling;
        Dim canvas, image;
        Lrect zoom;
        const char *window, *size;
    } cases[] = {
        {ImageView::Cut, Fits, {400, 400}, {300, 200}, {}, "0,0,300,200", "300,200"},
        {ImageView::Cut, Fits, {400, 400}, {1000, 500}, {}, "0,0,1000,500", "400,200"},
        {ImageView::Move, Fills, {402, 302}, {300, 200}, {}, "0,0,300,200", "400,300"},
        {ImageView::Cut, Fits, {500, 500}, {1000, 1000}, {95, 95, 105, 105}, "50,50,150,150", "500,500"},
        {ImageView::Cut, Fits, {500, 500}, {1000, 1000}, {0, 0, 100, 100}, "0,0,100,100", "500,500"},
        {ImageView::Cut,
         Fits,
         {500, 500},
         {1000, 1000},
         {960, 400, 1000, 500},
         "930,400,1000,500",
         "350,500"},
        {ImageView::Move,
         Fills,
         {502, 502},
         {1000, 1000},
         {960, 400, 1000, 500},
         "900,400,1000,500",
         "500,500"},
        // Stretched over the widget, as a whole and enlarged.
        {ImageView::Move, Fills, {502, 402}, {1000, 200}, {}, "0,0,1000,200", "500,400"},
        {ImageView::Move, Fills, {502, 402}, {1000, 200}, {400, 80, 600, 120}, "400,80,600,120", "500,400"},
        {ImageView::Move, Fills, {502, 402}, {200, 1000}, {40, 400, 120, 600}, "40,300,120,700", "500,400"},
        {ImageView::Move, Fills, {502, 302}, {1004, 60}, {500, 30, 510, 32}, "455,28,555,34", "500,300"},
        {ImageView::Move, Fills, {502, 402}, {50, 40}, {10, 10, 20, 20}, "0,0,50,40", "500,400"},
        {ImageView::Cut, Fits, {0, 500}, {1000, 1000}, {}, "0,0,0,0", "0,0"},
        {ImageView::Cut, Fits, {500, 500}, {0, 0}, {}, "0,0,0,0", "0,0"},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(testing::Message() << test.window << " in " << test.size);
        ImageView view(test.atEdge);
        view.SetFilling(test.isFilling);
        // Plan returns false when the canvas or the image has no area, and window and size are
        // then zero.
        EXPECT_EQ(view.Plan(test.canvas, test.image, {test.zoom, test.image}),
                  std::string(test.size) != "0,0");
        EXPECT_EQ(Text(view.GetWindow()), test.window);
        EXPECT_EQ(view.GetSize().GetString(), test.size);
    }
}

TEST(ImageView, ShowsTheSamePartOfAnyImage)
{
    const struct
    {
        Dim image;
        bool isTurned;
        const char* window;
    } cases[] = {
        {{1000, 800}, false, "120,100,220,180"},  {{1000, 800}, true, "780,620,880,700"},
        {{4000, 3200}, false, "480,400,880,720"}, {{500, 400}, false, "60,50,110,90"},
        {{500, 400}, true, "390,310,440,350"},    {{100, 80}, false, "12,10,22,18"},
    };
    for (const auto atEdge : {ImageView::Cut, ImageView::Move}) {
        ImageView view(atEdge);
        // Given in pixels of a 1000x800 image. Its centre 170 becomes 680 on a width of 4000, the
        // middle of 480 to 880. Turned, 120 to 220 becomes 1000 - 220 = 780 to 880.
        const ImagePart part({160, 130, 180, 150}, {1000, 800}); // as large as it gets
        for (const auto& [image, isTurned, window] : cases) {
            view.Plan({500, 400}, image, part, isTurned);
            EXPECT_EQ(Text(view.GetWindow()), window) << image.GetString();
            EXPECT_EQ(view.GetSize().GetString(), "500,400");
        }
    }
    // On a width of 10 the corner would be 9.9 to 10, and it is widened to the whole pixel 9 to
    // 10.
    const ImagePart corner({990, 790, 1000, 800}, {1000, 800}), turned({0, 0, 10, 10}, {1000, 800}, true);
    EXPECT_EQ(Text(corner.On({10, 8}, false)), "9,7,10,8") << "something is left of it";
    EXPECT_EQ(Text(turned.On({1000, 800}, false)), Text(corner.On({1000, 800}, false)));
}

TEST(ImageView, FindsThePlaceInTheImage)
{
    ImageView view(ImageView::Cut);
    view.Plan({500, 500}, {1000, 1000}, {{100, 200, 200, 300}, {1000, 1000}});
    // Shares of the window, which starts at 100,200 and is 100 wide and high: 0.5 and 0.2 become
    // 150 and 120 and are put in order. A single point still covers one pixel.
    EXPECT_EQ(Text(view.ToImage({0.5, 0.1, 0.2, 0.3})), "120,210,150,230");
    EXPECT_EQ(Text(view.ToImage({0.5, 0.5, 0.5, 0.5})), "150,250,151,251");
    EXPECT_TRUE(view.ToImage({20, 0, 21, 1}).IsEmpty());
}

TEST(ImageView, ShiftsAroundTheCylinder)
{
    const image from = Numbered(3, 3);
    // The shift wraps vertically only. With {-1, -4} the first row is read from row -4, which is
    // row 2 of 3, and its first pixel lies left of the image and is black. Window rows outside the
    // image stay black instead of wrapping, as in {-1, 2, 2, 4}. The last case keeps the
    // arithmetic within int at its extremes.
    const struct
    {
        Lrect window;
        Point shift;
        const char* shown;
    } cases[] = {
        {{0, 0, 3, 3}, {0, 0}, "11 21 31|12 22 32|13 23 33"},
        {{0, 0, 3, 3}, {1, 1}, "22 32 00|23 33 00|21 31 00"},
        {{0, 0, 3, 3}, {-1, -4}, "00 13 23|00 11 21|00 12 22"},
        {{0, 0, 3, 3}, {3, 0}, "00 00 00|00 00 00|00 00 00"},
        {{1, 1, 3, 2}, {1, 3}, "32 00"},
        {{-1, 2, 2, 4}, {0, 0}, "00 13 23|00 00 00"},
        {{-1, 2, 2, 4}, {1, 0}, "00 23 33|00 00 00"},
        {{0, 0, 1, 1}, {INT_MAX, INT_MIN}, "00"},
    };
    for (const auto& [window, shift, shown] : cases) {
        image to;
        ShiftImage(from, window, shift, to);
        EXPECT_EQ(Pixels(to), shown) << Text(window) << " by " << shift.GetString();
    }
}
