/*
 * Checks the arithmetic of points, sizes and rectangles and the zoom built on them. Texts such as
 * "1,2,3,4" are the common form: they set and change the values, and most results are compared as
 * texts. Integer sums stop at the limits of int, and doubles compare with a tiny tolerance.
 * CalcZoom then picks the part of a picture to show, its size on the window and the offset that
 * centres it.
 */
#include "foundation/geometry.h"

#include <gtest/gtest.h>

#include <climits>
#include <limits>

TEST(Geometry, PointsAndSizesReadTheirTextForm)
{
    const struct
    {
        // A single number stands for both values, text that is no number reads as 0, and a number
        // too large becomes the limit of int.
        const char *text, *reads;
    } cases[] = {
        {"", "0,0"},           {"7", "7,7"},         {"1,2,3", "1,2"}, {"a,b", "0,0"},
        {" 12 , -4", "12,-4"}, {"+10,-5x", "10,-5"}, {",6", "0,6"},    {"99999999999,1", "2147483647,1"},
    };
    for (const auto& [text, reads] : cases) {
        SCOPED_TRACE(text);
        EXPECT_EQ(Point(text).GetString(), reads);
        EXPECT_EQ(Dim(text).GetString(), reads);
    }
}

TEST(Geometry, RectanglesChangeByTexts)
{
    Rect rect("1,2,3,4");
    EXPECT_EQ(rect, Rect(1, 2, 3, 4));
    EXPECT_EQ(rect, Rect("1,2", "3,4"));
    rect.AddPos("5,6");
    rect.SubPos("1");
    rect.AddDim("");
    rect.SubDim("1,2");
    // The position is 1 + 5 - 1 and 2 + 6 - 1, since "1" means 1,1. The empty text adds nothing,
    // and the size is 3 - 1 and 4 - 2.
    EXPECT_EQ(rect.GetString(), "5,7,2,2");
    rect.Shift({-5, -7});
    rect.SetDimString("640,480");
    EXPECT_EQ(rect.GetPosString() + ' ' + rect.GetDimString(), "0,0 640,480");

    rect += Rect(1, 2, 3, 4);
    rect -= Rect(0, 0, 643, 0);
    EXPECT_EQ(rect, Rect(1, 2, 0, 484));
    EXPECT_NE(rect, Rect(1, 2, 0, 485));
}

TEST(Geometry, LeftAndTopEdgesBelongToARectangle)
{
    // The right and bottom edges lie outside, so rectangles side by side share no point.
    const Rect rect(0, 0, 10, 10);
    EXPECT_TRUE(rect.isInside({0, 0}));
    EXPECT_TRUE(rect.isInside({9, 9}));
    EXPECT_FALSE(rect.isInside({10, 5}));
    EXPECT_FALSE(rect.isInside({5, 10}));
    EXPECT_FALSE(rect.isInside({-1, 0}));

    const RectD unit(0, 0, 1, 1);
    EXPECT_TRUE(unit.isInside({0.999, 0.5}));
    EXPECT_FALSE(unit.isInside({1.0, 0.5}));

    EXPECT_EQ(Rect(0, 0, 5, 5).GetCenter(), Point(2, 2));
    // Half of -3 is rounded towards zero, to -1.
    EXPECT_EQ(Rect(0, 0, -3, -3).GetCenter(), Point(-1, -1));
    EXPECT_EQ(unit.GetCenter(), PointD(0.5, 0.5));
}

// Configured offsets can have any size.
TEST(Geometry, SumsBeyondTheRangeBecomeItsLimits)
{
    Rect rect(INT_MAX, INT_MIN, INT_MAX, INT_MAX);
    // The right edge, position plus width, is beyond int here, so a plain sum would overflow.
    EXPECT_TRUE(rect.isInsideX(INT_MAX));
    rect.AddPos("1,-1");
    EXPECT_EQ(rect.pos, Point(INT_MAX, INT_MIN));
    rect.SubPos("-2147483648,-2147483648");
    EXPECT_EQ(rect.pos, Point(INT_MAX, 0));
    EXPECT_EQ(rect.GetCenter(), Point(INT_MAX, INT_MAX / 2));
}

TEST(Geometry, DoublesAreEqualWithinOneStep)
{
    constexpr double kStep = std::numeric_limits<double>::epsilon();
    constexpr double kNan = std::numeric_limits<double>::quiet_NaN();
    const struct
    {
        double a, b;
        bool equal;
    } cases[] = {
        {1, 1 + kStep, true}, {1, 1 + 2 * kStep, false}, {1, 1.0000001, false},
        {0, -0.0, true},      {0, 1e-300, false},        {kNan, kNan, false},
    };
    for (const auto& [a, b, equal] : cases) {
        SCOPED_TRACE(testing::Message() << a << ' ' << b);
        EXPECT_EQ(PointD(a, 3) == PointD(b, 3), equal);
        EXPECT_EQ(RectD(0, 0, 3, a) != RectD(0, 0, 3, b), !equal);
    }
}

TEST(Geometry, ZoomShowsTheWantedPartOfThePictureInTheMiddle)
{
    const struct
    {
        Dim window;
        // For 100 x 100 in 400 x 300 the factor is 300 / 100 = 3. The window has room for 133
        // columns around the centre at 50, but left of 0 there is nothing, so 116 remain. They
        // take 348 pixels, and (400 - 348) / 2 = 26 is the offset.
        Rect wanted;
        const char *source, *target, *offset;
    } cases[] = {
        {{400, 300}, {0, 0, 0, 0}, "0,0,400,300", "400,300", "0,0"},
        {{400, 300}, {100, 100, 40, 30}, "80,85,80,60", "400,300", "0,0"}, // five times at most
        {{400, 300}, {0, 0, 100, 100}, "0,0,116,100", "348,300", "26,0"},
        {{400, 300}, {0, 0, 100, 99}, "0,0,100,99", "400,396", "0,-48"}, // the longer side alone decides
        {{400, 300}, {0, 0, 800, 600}, "0,0,400,300", "200,150", "100,75"},
        {{400, 300}, {-50, 20, 40, 30}, "0,5,60,60", "300,300", "50,0"},
        {{400, 300}, {INT_MIN, INT_MIN, 40, 30}, "0,0,60,45", "300,225", "50,37"},
        // Nothing is left to show.
        {{400, 300}, {500, 0, 40, 30}, "0,0,0,0", "0,0", "0,0"},
        {{400, 300}, {INT_MAX, INT_MAX, INT_MAX, INT_MAX}, "0,0,0,0", "0,0", "0,0"},
        {{400, 300}, {0, 0, 100000000, 3}, "0,0,0,0", "0,0", "0,0"},
        {{400, 0}, {0, 0, 10, 10}, "0,0,0,0", "0,0", "0,0"},
        {{-1, 300}, {0, 0, 0, 0}, "0,0,0,0", "0,0", "0,0"},
    };
    for (const auto& [window, wanted, source, target, offset] : cases) {
        SCOPED_TRACE(wanted.GetString());
        const Zoom zoom = CalcZoom(window, wanted);
        EXPECT_EQ(zoom.source.GetString(), source);
        EXPECT_EQ(zoom.target.GetString(), target);
        EXPECT_EQ(zoom.offset.GetString(), offset);
    }
}

TEST(Geometry, ZoomTurnsWindowCoordinatesIntoThoseOfThePicture)
{
    const Zoom zoom = CalcZoom({400, 300}, {0, 0, 100, 100});
    // Takes off the offset and divides by the factor: (200 - 26) / 3 = 58.
    EXPECT_DOUBLE_EQ(zoom.TransformX(200, 400), 58);
    EXPECT_DOUBLE_EQ(zoom.TransformX(230, 400), 68);
    EXPECT_DOUBLE_EQ(zoom.TransformY(0, 300), 0);
    // The empty zoom has no width, so its offset is the middle of the window: 210 - 400 / 2 = 10.
    EXPECT_DOUBLE_EQ(Zoom().TransformX(210, 400), 10); // stands still without a picture
}
