/*
 * Checks that chart geometry turns any double, even an infinite one or one that is no number, into
 * pixels of limited size, first for single numbers and then for rectangles along either direction.
 */
#include "widgets/charts/chart_geometry.h"

#include <gtest/gtest.h>

#include <limits>

namespace {

constexpr double kNan = std::numeric_limits<double>::quiet_NaN();
constexpr double kInfinity = std::numeric_limits<double>::infinity();

} // namespace

TEST(ChartGeometry, MakesWholePixelsOfAnyNumber)
{
    // Fractions are cut towards zero, so -2.9 gives -2. Beyond 500000 either way the limit is
    // taken, and NaN gives 0.
    const struct
    {
        double number;
        int pixel;
    } cases[] = {{2.9, 2},       {-2.9, -2},       {30000, 30000},
                 {1e30, 500000}, {-1e30, -500000}, {-kInfinity, -500000},
                 {kNan, 0}};
    for (const auto& [number, pixel] : cases)
        EXPECT_EQ(ToPixel(number), pixel) << number;
}

// Where a rectangle of any length crosses a widget, it is seen there.
TEST(ChartGeometry, LimitsALengthAtItsTwoEnds)
{
    // For a bar reflected at 100, the start is cut to -500000 while the end stays at 100, which
    // makes the length 500100.
    const double far = WithinReach(1e300);
    const struct
    {
        double start, length;
        const char* place; // of 10 across and 20 thick
    } cases[] = {
        {66.7, 33.3, "66,10,33,20"},
        {-4.5, 14, "-4,10,14,20"},
        {100, -30, "100,10,-30,20"},
        {0, 1e300, "0,10,500000,20"},
        {100 - far, far, "-500000,10,500100,20"}, // reflected in a bar of 100 pixels
        {-1e300, kInfinity, "-500000,10,500000,20"},
        {kNan, kNan, "0,10,0,20"},
    };
    for (const auto& [start, length, place] : cases) {
        const Rect along = PlaceAlong(Direction::Horizontal, start, length, 10, 20);
        EXPECT_EQ(along.GetString(), place);
        const Rect down = PlaceAlong(Direction::Vertical, start, length, 10, 20);
        // With both axes swapped back, the vertical rectangle must equal the horizontal one.
        EXPECT_EQ(Rect(down.pos.y, down.pos.x, down.dim.h, down.dim.w), along) << place;
    }
}
