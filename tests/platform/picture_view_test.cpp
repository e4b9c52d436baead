/*
 * Checks that a zoomed picture drawn part by part matches the whole picture scaled at once. A
 * PictureView is built from a Zoom and converts between window and picture coordinates; for each
 * part of the window the test asks which picture pixels it needs, scales only those and compares
 * the bytes.
 */
#include "platform/picture_view.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <random>

// Each part alone, of different sizes, gives the pixels of the whole.
TEST(PictureView, MakesTheSamePixelsPartByPart)
{
    const struct
    {
        Dim source, target;
    } cases[] = {
        {{80, 60}, {400, 300}},                             // five times
        {{130, 97}, {400, 298}},  {{400, 300}, {100, 100}}, // a quarter and a third: mixed
        {{400, 300}, {100, 299}}, {{400, 300}, {251, 188}}, {{40, 30}, {1, 1}},
    };
    std::mt19937 random;
    for (const auto& [source, target] : cases) {
        SCOPED_TRACE(source.GetString() + " to " + target.GetString());
        wxImage picture(source.w, source.h);
        std::generate_n(picture.GetData(), source.w * source.h * 3, [&] { return random(); });
        const wxImage whole = picture.Scale(target.w, target.h);

        Zoom zoom;
        // The source starts at 7,9 and the place at -3,5, so that a forgotten offset in either
        // direction shows up.
        zoom.source = {{7, 9}, source};
        zoom.target = target;
        zoom.offset = {-3, 5};
        const PictureView view(zoom);
        const wxRect place = view.GetPlace();
        const int width = std::max(target.w / 3, 1), height = std::max(target.h / 4, 1);
        for (int x = place.x; x < place.x + place.width; x += width)
            for (int y = place.y; y < place.y + place.height; y += height) {
                const wxRect part = place.Intersect({x, y, width, height});
                const wxRect shown = view.ToPicture(part);
                // The way back may cover more than the part, but not less, or pixels at its edge
                // would be missing.
                EXPECT_TRUE(view.ToWindow(shown).Contains(part));
                // The picture itself starts at 0,0, so the start of the source is taken off.
                const wxImage made = view.Scale(
                    picture.GetSubImage({shown.x - 7, shown.y - 9, shown.width, shown.height}), part);
                ASSERT_EQ(made.GetSize(), part.GetSize());
                // Likewise for the place: a part at -3,5 is compared with the whole from 0,0.
                EXPECT_TRUE(std::equal(
                    made.GetData(), made.GetData() + part.width * part.height * 3,
                    whole.GetSubImage({part.x + 3, part.y - 5, part.width, part.height}).GetData()))
                    << x << ',' << y;
            }
    }
}
