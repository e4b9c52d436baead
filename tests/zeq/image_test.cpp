#include "zeq/image.h"

#include <gtest/gtest.h>

#include <climits>
#include <random>
#include <sstream>
#include <string>

namespace {

// A picture from rows of digits and letters: pixel "3" is blue 3, green 103, red 203; "." is black.
image Picture(const std::string& rows)
{
    image picture;
    std::istringstream lines(rows);
    for (std::string line; lines >> line; ++picture.height) {
        picture.width = static_cast<int>(line.size());
        for (const char c : line)
            for (const int base : {0, 100, 200})
                picture.pixels.push_back(c == '.' ? 0 : static_cast<std::uint8_t>(base + c - '0'));
    }
    return picture;
}

// The same back; "?" is a pixel whose colours don't belong together.
std::string Rows(const image& picture)
{
    std::string rows;
    for (std::size_t i = 0; i + 2 < picture.pixels.size(); i += 3) {
        if (i > 0 && i / 3 % static_cast<std::size_t>(picture.width) == 0)
            rows += ' ';
        const std::uint8_t* p = &picture.pixels[i];
        if (p[0] == 0 && p[1] == 0 && p[2] == 0)
            rows += '.';
        else
            rows += p[1] == p[0] + 100 && p[2] == p[0] + 200 ? static_cast<char>('0' + p[0]) : '?';
    }
    return rows;
}

image Grey(int width, std::initializer_list<int> values)
{
    image picture;
    image_redef(&picture, 3, width, static_cast<int>(values.size()) / width);
    std::size_t i = 0;
    for (const int value : values)
        for (int colour = 0; colour < 3; ++colour)
            picture.pixels[i++] = static_cast<std::uint8_t>(value);
    return picture;
}

std::string Greys(const image& picture)
{
    std::string values;
    for (std::size_t i = 0; i < picture.pixels.size(); i += 3)
        values += std::to_string(picture.pixels[i]) + ' ';
    return values;
}

} // namespace

TEST(ImageFilter, AreasMayLieAnywhere)
{
    const lrect whole = {0, 0, 3, 2};
    const struct
    {
        const char* what;
        imageop op;
        lrect from, to;
        const char* result;
    } cases[] = {
        {"copy", rgbcpyop(), whole, {1, 1, 9, 9}, ".... .123 .456"},
        {"copy a part", rgbcpyop(), {1, 0, 2, 2}, {0, 0, 4, 3}, "2... 5... ...."},
        {"smaller destination", rgbcpyop(), whole, {2, 0, 3, 2}, "..1. ..4. ...."},
        {"destination left above", rgbcpyop(), whole, {-1, -1, 4, 3}, "56.. .... ...."},
        {"source left above", rgbcpyop(), {-1, -1, 3, 2}, {0, 0, 4, 3}, ".... .123 .456"},
        {"source too large", rgbcpyop(), {1, 1, INT_MAX, INT_MAX}, {0, 0, 4, 3}, "56.. .... ...."},
        {"as large as can be",
         rgbcpyop(),
         {INT_MIN, INT_MIN, INT_MAX, INT_MAX},
         {INT_MIN, INT_MIN, INT_MAX, INT_MAX},
         "123. 456. ...."},
        {"far apart", rgbcpyop(), {INT_MIN, 0, INT_MAX, 2}, {0, 0, 4, 3}, ".... .... ...."},
        {"outside", rgbcpyop(), {3, 0, 5, 2}, {0, 0, 4, 3}, ".... .... ...."},
        {"empty", rgbcpyop(), {1, 1, 1, 2}, {0, 0, 4, 3}, ".... .... ...."},
        {"inverted", rgbcpyop(), {3, 2, 0, 0}, {0, 0, 4, 3}, ".... .... ...."},
        {"turn", rgbrotop(), whole, {0, 1, 4, 3}, ".... 654. 321."},
        {"turn a part", rgbrotop(), {0, 0, 2, 1}, {0, 0, 4, 3}, "21.. .... ...."},
        {"turn beyond the border", rgbrotop(), {1, 1, 4, 3}, {0, 0, 4, 3}, ".... .65. ...."},
        {"turn into a small area", rgbrotop(), whole, {3, 0, 4, 1}, "...6 .... ...."},
        {"scale equal", imgfscale(), whole, {1, 1, 4, 3}, ".... .123 .456"},
        {"scale twice", imgfscale(), {0, 0, 1, 1}, {1, 0, 3, 2}, ".11. .11. ...."},
        {"scale half outside", imgfscale(), {2, 0, 4, 1}, {0, 0, 4, 1}, "33.. .... ...."},
        {"scale outside", imgfscale(), {5, 0, 9, 1}, {0, 0, 4, 1}, ".... .... ...."},
        {"scale as large as can be",
         imgfscale(),
         {INT_MIN, INT_MIN, INT_MAX, INT_MAX},
         {INT_MIN, INT_MIN, INT_MAX, INT_MAX},
         "123. 456. ...."},
    };
    const image from = Picture("123 456");
    for (const auto& [what, op, source, destination, result] : cases) {
        SCOPED_TRACE(what);
        image to = Picture(".... .... ....");
        EXPECT_EQ(image_filter(&from, &source, &to, &destination, op), 0);
        EXPECT_EQ(Rows(to), result);
    }
}

TEST(ImageFilter, AnEmptyDestinationTakesTheSizeOfTheSource)
{
    const image from = Picture("123 456");
    const lrect part = {1, 0, 3, 1}, none = {0, 1, 3, 1}, endless = {0, 0, INT_MAX, INT_MAX};
    image to;
    EXPECT_EQ(image_filter(&from, &none, &to, nullptr, rgbcpyop()), 0);
    EXPECT_EQ(to.width, 0);
    EXPECT_LT(image_filter(&from, &endless, &to, nullptr, rgbcpyop()), 0);
    EXPECT_EQ(to.width, 0);
    EXPECT_EQ(image_filter(&from, &part, &to, nullptr, rgbcpyop()), 0);
    EXPECT_EQ(Rows(to), "23");

    const image empty;
    EXPECT_EQ(image_filter(&empty, nullptr, &to, nullptr, imgfscale()), 0);
    EXPECT_EQ(Rows(to), "23");
    EXPECT_LT(image_filter(&to, nullptr, &to, nullptr, rgbcpyop()), 0);
}

TEST(ImageFilter, ReplacesEachColourByItsOwnTable)
{
    std::uint8_t red[256], green[256], blue[256];
    for (int i = 0; i < 256; ++i) {
        red[i] = static_cast<std::uint8_t>(255 - i);
        green[i] = static_cast<std::uint8_t>(i / 2);
        blue[i] = 7;
    }
    image from, to;
    image_redef(&from, 3, 1, 1);
    from.pixels = {10, 20, 30};
    EXPECT_EQ(image_filter(&from, nullptr, &to, nullptr, rgblutop(red, green, blue)), 0);
    EXPECT_EQ(to.pixels, (std::vector<std::uint8_t>{7, 10, 225}));
    EXPECT_LT(image_filter(&from, nullptr, &to, nullptr, rgblutop(red, nullptr, blue)), 0);
}

TEST(ImageFilter, Sharpens)
{
    const struct
    {
        int level;
        const char* result;
    } cases[] = {
        // Around the 190 the mean is 110 in the middle, at the edges the border pixels count again.
        {0, "100 100 100 100 190 100 100 100 100 "},     {100, "90 90 90 90 255 90 90 90 90 "},
        {-100, "110 110 110 110 110 110 110 110 110 "},  {INT_MAX, "0 0 0 0 255 0 0 0 0 "},
        {INT_MIN, "255 255 255 255 0 255 255 255 255 "},
    };
    const image from = Grey(3, {100, 100, 100, 100, 190, 100, 100, 100, 100});
    for (const auto& [level, result] : cases) {
        SCOPED_TRACE(level);
        image to;
        EXPECT_EQ(image_filter(&from, nullptr, &to, nullptr, rgbsharpop(level)), 0);
        EXPECT_EQ(Greys(to), result);
    }
}

TEST(ImageFilter, SharpensAnAreaAsIfItWereAnImage)
{
    const image from = Grey(4, {9, 200, 10, 3, 50, 100, 30, 90, 250, 7, 80, 60});
    const lrect part = {1, 1, 4, 3}, beyond = {1, 1, 9, 9};
    image cut, expected, sharpened;
    image_filter(&from, &part, &cut, nullptr, rgbcpyop());
    image_filter(&cut, nullptr, &expected, nullptr, rgbsharpop(60));
    image_redef(&sharpened, 3, 3, 2);
    EXPECT_EQ(image_filter(&from, &beyond, &sharpened, nullptr, rgbsharpop(60)), 0);
    EXPECT_EQ(Greys(sharpened), Greys(expected));
}

TEST(ImageFilter, Scales)
{
    const struct
    {
        const char* what;
        int width, height;
        const char* result;
    } cases[] = {
        {"mean of four", 2, 1, "25 65 "},
        {"mean of all", 1, 1, "45 "},
        {"one and a third pixels each", 3, 1, "20 45 70 "},
        {"between the centres", 8, 2, "0 5 15 25 35 45 55 60 30 35 45 55 65 75 85 90 "},
        {"wider and lower", 8, 1, "15 20 30 40 50 60 70 75 "},
    };
    const image from = Grey(4, {0, 20, 40, 60, 30, 50, 70, 90});
    for (const auto& [what, width, height, result] : cases) {
        SCOPED_TRACE(what);
        image to;
        image_redef(&to, 3, width, height);
        EXPECT_EQ(image_filter(&from, nullptr, &to, nullptr, imgfscale()), 0);
        EXPECT_EQ(Greys(to), result);
    }
}

// The sanitizers tell when a pixel outside is touched.
TEST(ImageFilter, TouchesNothingOutsideAnImage)
{
    std::minstd_rand random(1);
    const auto number = [&](int from, int to) { return std::uniform_int_distribution(from, to)(random); };
    const auto area = [&] {
        lrect rect = {number(-9, 9), number(-9, 9), number(-9, 20), number(-9, 20)};
        if (number(0, 9) == 0)
            rect.left = INT_MIN + number(0, 9);
        if (number(0, 9) == 0)
            rect.bottom = INT_MAX - number(0, 9);
        return rect;
    };
    const imageop ops[] = {rgbcpyop(), rgbrotop(), rgbsharpop(40), rgbsharpop(INT_MIN), imgfscale()};
    for (int i = 0; i < 20000; ++i) {
        image from, to;
        image_redef(&from, 3, number(0, 12), number(0, 12));
        image_redef(&to, 3, number(1, 12), number(1, 12));
        std::ranges::fill(from.pixels, 200);
        const lrect source = area(), destination = area();
        ASSERT_EQ(image_filter(&from, &source, &to, &destination, ops[number(0, 4)]), 0);
        // One colour stays what it is, whatever is done with it.
        for (const std::uint8_t byte : to.pixels)
            ASSERT_TRUE(byte == 0 || byte == 200) << i;
    }
}

TEST(Image, AFailedRedefinitionChangesNothing)
{
    image picture = Picture("12");
    const struct
    {
        int kind, width, height;
    } cases[] = {{1, 2, 2}, {3, -1, 2}, {3, 2, -1}, {3, INT_MAX, INT_MAX}};
    for (const auto& [kind, width, height] : cases)
        EXPECT_LT(image_redef(&picture, kind, width, height), 0);
    EXPECT_EQ(Rows(picture), "12");
    EXPECT_EQ(image_redef(&picture, 3, 1, 2), 0);
    EXPECT_EQ(Rows(picture), ". .");
}
