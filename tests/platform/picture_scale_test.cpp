/*
 * Checks that scaling a picture piece by piece gives exactly the pixels that wxImage::Scale gives
 * for the whole. For each piece, SourceOf names the part of the source it needs, and Scale makes
 * the piece from that part alone.
 */
#include "platform/picture_scale.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <random>

// Each piece alone, of different sizes, gives the pixels of the whole picture.
TEST(PictureScale, MakesTheSamePixelsPieceByPiece)
{
    const struct
    {
        Dim source, target;
    } cases[] = {
        {{80, 60}, {400, 300}},                             // five times
        {{130, 97}, {400, 298}},  {{400, 300}, {100, 100}}, // a quarter and a third: mixed
        {{400, 300}, {100, 299}}, {{400, 300}, {251, 188}}, {{40, 30}, {1, 1}},
    };
    // Not seeded, so each run gets the same pixels and a failure can be repeated.
    std::mt19937 random;
    for (const auto& [source, target] : cases) {
        SCOPED_TRACE(source.GetString() + " to " + target.GetString());
        wxImage picture(source.w, source.h);
        std::generate_n(picture.GetData(), source.w * source.h * 3, [&] { return random(); });
        const wxImage whole = picture.Scale(target.w, target.h);

        const PictureScale scale(source, target);
        // At least 1, or the loops would not advance for the target of 1 x 1.
        const int width = std::max(target.w / 3, 1), height = std::max(target.h / 4, 1);
        for (int x = 0; x < target.w; x += width)
            for (int y = 0; y < target.h; y += height) {
                // Cuts the last pieces at the edge: 400 / 3 is 133, so a fourth column is 1 pixel
                // wide.
                const wxRect part = wxRect(x, y, width, height).Intersect({0, 0, target.w, target.h});
                const wxImage piece = scale.Scale(picture.GetSubImage(scale.SourceOf(part)), part);
                ASSERT_EQ(piece.GetSize(), part.GetSize());
                EXPECT_TRUE(std::equal(piece.GetData(), piece.GetData() + part.width * part.height * 3,
                                       whole.GetSubImage(part).GetData()))
                    << x << ',' << y;
            }
    }
}
