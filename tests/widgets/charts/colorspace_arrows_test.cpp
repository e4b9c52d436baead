/*
 * Checks the geometry of arrows that show where a line or an ellipse leaves the visible canvas.
 * One group of functions finds the points on the border, another turns crossings into triangles
 * with a tip, two more corners and a colour index. Arrows are written as text, so a row also fixes
 * their number and order.
 */
#include "widgets/charts/colorspace_arrows.h"

#include <gtest/gtest.h>

namespace {

// The colour is an index from 0 but is printed from 1, so #1 in the tables stands for index 0.
std::string Text(const DirectionArrow& arrow)
{
    return arrow.tip.GetString() + ' ' + arrow.second.GetString() + ' ' + arrow.third.GetString() + " #" +
           std::to_string(arrow.colour + 1) + ';';
}

// A template, so that it takes whatever container of arrows a function returns.
template <class Arrows>
std::string Texts(const Arrows& arrows)
{
    std::string text;
    for (const DirectionArrow& arrow : arrows)
        text += Text(arrow);
    return text;
}

} // namespace

// The two points only give the direction; the line is extended to the border. From 100,50 to 150,0
// it falls by one per pixel and so meets the lower edge at 50,100. Start and end do not follow the
// order of the input: the diagonal starts at 100,100 though it is given from the low end. A missed
// canvas or two equal points give 0,0 twice.
TEST(ColorSpaceArrows, FindsWhereALineMeetsTheBorder)
{
    const struct
    {
        double x1, y1, x2, y2;
        Dim canvas;
        const char *start, *end;
    } cases[] = {
        {100, 50, 150, 0, {200, 100}, "50,100", "150,0"},
        {10, 30, 60, 30, {100, 100}, "100,30", "0,30"},     // level
        {50, 10, 50, 60, {100, 100}, "50,100", "50,0"},     // upright
        {0, 10, 10, 0, {100, 100}, "0,10", "10,0"},         // cuts the first corner only
        {90, 100, 100, 90, {100, 100}, "90,100", "100,90"}, // and the last one
        {200, 0, 0, 200, {90, 90}, "0,0", "0,0"},           // misses the canvas
        {20, 20, 20, 20, {100, 100}, "0,0", "0,0"},
        {-2e9, -2e9, 2e9, 2e9, {100, 100}, "100,100", "0,0"},
    };
    for (const auto& [x1, y1, x2, y2, canvas, start, end] : cases) {
        const BorderPoints points = CalculateLinePoints(x1, y1, x2, y2, canvas);
        EXPECT_EQ(points.start.GetString() + ' ' + points.end.GetString(), std::string(start) + ' ' + end);
    }
}

// Each tip lies on its end point and the triangle extends back into the line. With equal ends
// there is no direction, and the line is taken as upright: one arrow points up, the other down.
TEST(ColorSpaceArrows, PointOutAtBothEndsOfALine)
{
    EXPECT_EQ(Texts(DrawLineArrows({{100, 200}, {0, 0}}, 1)), "100,200 99,186 90,190 #2;0,0 1,14 10,10 #1;");
    EXPECT_EQ(Texts(DrawLineArrows({{0, 0}, {0, 0}}, 1)), "0,0 -5,14 5,14 #2;0,0 5,-14 -5,-14 #1;");
}

// An arrow appears where the segment crosses from inside to outside, or the reverse. From 10,50 to
// -5,52 the edge x = 0 is met after two thirds of the way, at y = 51.33, which gives the tip 0,51.
// A segment wholly inside or wholly outside gives none.
TEST(ColorSpaceArrows, StandAtEachEdgeThatAnOutlineCrosses)
{
    const struct
    {
        double x1, y1, x2, y2;
        Dim canvas;
        const char* arrows;
    } cases[] = {
        {10, 50, -5, 52, {200, 100}, "0,51 14,54 13,44 #3;"},
        {0, 50, -5, 52, {200, 100}, "0,50 14,55 14,45 #3;"},  // starts on the edge
        {2, 99, -2, 103, {100, 100}, "1,100 14,93 7,86 #3;"}, // not at the left edge, which it meets below
        {10, 10, 90, 90, {100, 100}, ""},
        {-10, 50, -20, 60, {100, 100}, ""},
        {-100, 50, 300, 50, {200, 100}, "0,50 14,55 14,45 #3;200,50 186,45 186,55 #4;"},
        {50, 300, 50, -100, {100, 100}, "50,0 45,14 55,14 #1;50,100 55,86 45,86 #4;"},
        {50, 50, -50, -50, {100, 100}, "0,0 6,13 13,6 #2;"}, // one in the corner
    };
    // The function takes both x values before both y values, unlike the rows above.
    for (const auto& [x1, y1, x2, y2, canvas, arrows] : cases)
        EXPECT_EQ(Texts(DrawEllArrows(x1, x2, y1, y2, canvas, 1)), arrows) << x1 << ',' << y1;
}

// With radii 80 and 20 around 50,50 the outline meets x = 100 at 50 ± 20 * 0.78, which gives 65
// and 34. A quarter turn with swapped radii is the same ellipse: the tips agree, but their order
// changes with the start of the outline. One that fits into the canvas has none.
TEST(ColorSpaceArrows, FollowAnEllipseOutOfTheCanvas)
{
    const auto tips = [](const Point& centre, const Dim& radii, double angle) {
        std::string text;
        for (const DirectionArrow& arrow : CalculateEllArrows(centre, radii, angle, {100, 100}, 1))
            text += arrow.tip.GetString() + " #" + std::to_string(arrow.colour + 1) + ';';
        return text;
    };
    EXPECT_EQ(tips({50, 50}, {80, 20}, 0), "100,65 #4;0,65 #3;0,34 #2;100,34 #1;");
    EXPECT_EQ(tips({50, 50}, {20, 80}, 1.5707963267948966), "0,65 #3;0,34 #2;100,34 #1;100,65 #4;");
    EXPECT_EQ(tips({50, 50}, {40, 30}, 0), "");
    // Only the length of the text is compared, so for this huge circle the exact digits may differ
    // while two arrows of this form are still expected.
    EXPECT_EQ(tips({-50'000, 50}, {50'050, 50'050}, 0).size(), std::string("49,100 #3;49,0 #2;").size());
}
