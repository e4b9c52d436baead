/*
 * Checks the conversion of pixels on small grey rows and on a single pixel whose channels differ.
 * Row builds a one-line image from grey levels, and Levels reads the levels back, so that the
 * table can state plain numbers for each gamma and mode.
 */
#include "pf/image_convert.h"

#include <gtest/gtest.h>

#include <vector>

namespace {

// A row of grey pixels.
image Row(const std::vector<std::uint8_t>& levels)
{
    image row;
    image_redef(&row, 3, static_cast<int>(levels.size()), 1);
    for (std::size_t i = 0; i < levels.size(); ++i)
        std::fill_n(&row.pixels[3 * i], 3, levels[i]);
    return row;
}

std::vector<std::uint8_t> Levels(const image& row)
{
    std::vector<std::uint8_t> levels;
    // One byte speaks for its pixel because the rows are grey; the last test compares the
    // channels.
    for (std::size_t i = 0; i < row.pixels.size(); i += 3)
        levels.push_back(row.pixels[i]);
    return levels;
}

} // namespace

TEST(ImageConvert, PassesImagesThroughTheTablesOfTheMode)
{
    using Row_t = std::vector<std::uint8_t>;
    constexpr int kAll = ImageConvert::kGamma | ImageConvert::kFaded;
    const struct
    {
        // The faded values fit 102 + 0.6 * level, taken from the rounded gamma result: at gamma
        // 2.2, level 1 gives 20.55, so 21, then 114.6, so 115. Unrounded in between, it would be
        // 114.
        double gamma;
        int mode;
        Row_t in, out;
    } cases[] = {
        {1, 0, {0, 1, 64, 255}, {0, 1, 64, 255}},
        {1, ImageConvert::kTurned, {0, 1, 64, 255}, {255, 64, 1, 0}},
        {1, ImageConvert::kGamma, {0, 1, 64, 255}, {0, 1, 64, 255}},
        {1, ImageConvert::kFaded, {0, 1, 2, 5, 128, 254, 255}, {102, 103, 103, 105, 179, 254, 255}},
        {1, kAll, {0, 1, 2, 5, 128, 254, 255}, {102, 103, 103, 105, 179, 254, 255}},
        {2.2, ImageConvert::kGamma, {0, 1, 64, 128, 255}, {0, 21, 136, 186, 255}},
        {2.2, ImageConvert::kFaded, {0, 1, 128}, {102, 103, 179}},
        {2.2, kAll, {0, 1, 64, 128, 255}, {102, 115, 184, 214, 255}},
        {2.2, kAll | ImageConvert::kTurned, {0, 1, 64, 128, 255}, {255, 214, 184, 115, 102}},
        {0.5, ImageConvert::kGamma, {0, 1, 64, 128, 255}, {0, 0, 16, 64, 255}},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(testing::Message() << "gamma " << test.gamma << ", mode " << test.mode);
        ImageConvert convert;
        convert.calcCurves(test.gamma);
        // Must leave the curves as they are, or the rows with another gamma than 1 would fail.
        convert.calcCurves(0); // no gamma
        EXPECT_EQ(Levels(convert.convertImage(Row(test.in), test.mode)), test.out);
    }
    EXPECT_EQ(ImageConvert().convertImage({}, kAll | ImageConvert::kTurned).width, 0);
}

TEST(ImageConvert, HasAGammaForEachChannel)
{
    ImageConvert convert;
    convert.calcGamma(2.2, 1, 0.5);
    const rgb24 in{.blue = 64, .green = 64, .red = 64};
    // The gammas are given as red, green, blue, but the bytes lie as blue, green, red: 2.2 lifts
    // red from 64 to 136, and 0.5 lowers blue to 16.
    EXPECT_EQ(convert.convertRGB(&in), (rgb24{.blue = 16, .green = 64, .red = 136}));
    const image out = convert.convertImage(Row({64}), ImageConvert::kGamma);
    EXPECT_EQ(out.pixels, (std::vector<std::uint8_t>{16, 64, 136}));
}
