/*
 * Checks the conversion between image coordinates and display coordinates, with and without an
 * enlarged section. Place must come first, because it sets the offset and scale that the
 * conversions use; the enlarged section is then set as a rectangle in display coordinates. The
 * last test follows a mark to the window and back, and allows for the pixels lost in rounding.
 */
#include "widgets/charts/image_mapping.h"

#include <gtest/gtest.h>

namespace {

// An image twice as large as it is drawn, with a margin.
constexpr int kWidth = 420, kHeight = 340;
// Gives a scale of 2 and the margins (420 - 400) / 2 = 10 and (340 - 300) / 2 = 20, which the
// numbers in the conversion test build on.
ImageMapping HalfSize()
{
    ImageMapping view{.display = {kWidth, kHeight}};
    view.Place({800, 600}, true, {400, 300});
    return view;
}

} // namespace

// An unscaled image that is too large is centred by its own size, not by the part drawn: (420 -
// 800) / 2 = -190. An empty image has scale 1 and lies at the middle of the display. If nothing is
// drawn of a scaled image, its size is divided by 1, which gives 800.
TEST(ImageMapping, PutsTheImageInTheMiddle)
{
    const struct
    {
        Dim image;
        bool isScaled;
        Dim drawn;
        const char* offset;
        double scale;
    } cases[] = {
        {{800, 600}, true, {400, 300}, "10,20", 2},
        {{400, 300}, true, {400, 300}, "10,20", 1},
        {{800, 600}, false, {420, 340}, "-190,-130", 1}, // cut
        {{400, 300}, false, {400, 300}, "10,20", 1},
        {{430, 344}, true, {430, 344}, "0,0", 1}, // hardly too large: drawn from its corner
        {{0, 0}, false, {0, 0}, "210,170", 1},
        {{0, 0}, true, {0, 0}, "210,170", 1},
        {{800, 800}, true, {0, 0}, "210,170", 800},
    };
    for (const auto& [image, isScaled, drawn, offset, scale] : cases) {
        ImageMapping view{.display = {kWidth, kHeight}};
        view.Place(image, isScaled, drawn);
        EXPECT_EQ(view.offset.GetString(), offset) << image.GetString();
        EXPECT_EQ(view.scaleX, scale) << image.GetString();
    }
}

// A position is halved and moved by the margin: 100 / 2 + 10 = 60. The second argument shifts the
// result by that share of its own size, so -0.5 moves 60 by half of 20 to 50. Without Place
// nothing changes.
TEST(ImageMapping, ConvertsWithoutZoom)
{
    const ImageMapping view = HalfSize();
    EXPECT_EQ(view.ToDisplay({100, 50, 40, 20}).GetString(), "60,45,20,10");
    EXPECT_EQ(view.ToDisplay({100, 50, 40, 20}, -0.5).GetString(), "50,40,20,10");
    EXPECT_EQ(view.ToDisplay({100, 50, 40, 20}, 0.5).GetString(), "70,50,20,10");
    EXPECT_EQ(view.ToZoom({0, 0, 100, 50}).GetString(), "10,20,50,25");
    EXPECT_EQ(ImageMapping().ToZoom({1, 1, 3, 3}).GetString(), "1,1,3,3");
    EXPECT_EQ(view.PointToImage({15, 30}).GetString(), "10,20");
    // Points in the margin are not limited to the image; one pixel to the left of it gives -2.
    EXPECT_EQ(view.PointToImage({9, 20}).GetString(), "-2,0");
    // A rectangle is converted by its centre: 15,30 becomes 10,20, and half of the size 2 is taken
    // off, which gives 9,19.
    EXPECT_EQ(view.RectToImage({15, 30, 1, 1}).GetString(), "9,19,2,2");
    EXPECT_EQ(view.RectToImage({10, 20, 400, 300}).GetString(), "0,0,800,600");
}

// What is drawn on an enlarged mark comes back as the mark, within a pixel of what is seen.
TEST(ImageMapping, ConvertsBackFromAnyZoom)
{
    for (const Dim& display : {Dim(400, 300), Dim(401, 299), Dim(333, 500)})
        for (const bool isScaled : {true, false})
            for (const Rect& zoomed :
                 {Rect(), Rect(300, 200, 100, 80), Rect(350, 250, 61, 33), Rect(0, 0, 800, 600)}) {
                ImageMapping view{.display = display};
                // Keeps the 4:3 shape of the image; a display of 333 pixels gets a height of 249,
                // cut to a whole number.
                view.Place({800, 600}, isScaled, {display.w, display.w * 3 / 4});
                // The section is given in image pixels but stored in display pixels, so it has to
                // be converted after Place.
                view.zoomed = view.ToZoom(zoomed);
                const Zoom zoom = CalcZoom(display, view.zoomed);
                SCOPED_TRACE(display.GetString() + " " + zoomed.GetString());

                const Rect mark(360, 260, 30, 20), place = view.ToDisplay(mark);
                // Repeats what drawing an enlarged section does to a coordinate: take off the
                // start of the section, scale, cut to a whole pixel, then add the offset.
                const auto toWindow = [](int at, int source, double factor, int offset) {
                    return static_cast<int>((at - source) * factor) + offset;
                };
                const Rect seen(toWindow(place.pos.x, zoom.source.pos.x, zoom.factorX, zoom.offset.x),
                                toWindow(place.pos.y, zoom.source.pos.y, zoom.factorY, zoom.offset.y),
                                static_cast<int>(place.dim.w * zoom.factorX),
                                static_cast<int>(place.dim.h * zoom.factorY));
                // One display pixel covers scaleX image pixels. Enlarging does not win back what
                // was lost when the place was rounded, so factors above 1 do not narrow the
                // tolerance; factors below 1 widen it.
                const double pixelX = view.scaleX / std::min(zoom.factorX, 1.0);
                const double pixelY = view.scaleY / std::min(zoom.factorY, 1.0);
                const Point corner = view.PointToImage(seen.pos);
                EXPECT_NEAR(corner.x, mark.pos.x, pixelX);
                EXPECT_NEAR(corner.y, mark.pos.y, pixelY);
                const Rect drawn = view.RectToImage(seen);
                EXPECT_NEAR(drawn.pos.x, mark.pos.x, pixelX + 1); // by way of its centre, a whole pixel
                EXPECT_NEAR(drawn.pos.y, mark.pos.y, pixelY + 1);
                EXPECT_NEAR(drawn.dim.w, mark.dim.w, pixelX);
                EXPECT_NEAR(drawn.dim.h, mark.dim.h, pixelY);
            }
}
