#include "zeq/geometry.h"

#include <gtest/gtest.h>

#include <array>
#include <climits>

TEST(Lrect, ClippingNeverInverts)
{
    const struct
    {
        std::array<int, 4> rect, clipped;
    } cases[] = {
        {{2, 3, 4, 5}, {2, 3, 4, 5}},         // inside
        {{-5, -5, 50, 50}, {0, 0, 10, 20}},   // around
        {{-9, 5, -3, 6}, {0, 5, 0, 6}},       // left of it
        {{15, 25, 17, 30}, {10, 20, 10, 20}}, // beyond the corner
        {{8, 2, 3, 1}, {8, 2, 8, 2}},         // inverted itself
        {{INT_MIN, INT_MIN, INT_MAX, INT_MAX}, {0, 0, 10, 20}},
    };
    const lrect bounds = {0, 0, 10, 20};
    for (const auto& [from, expected] : cases) {
        lrect rect = {from[0], from[1], from[2], from[3]};
        lrect_clip(&rect, &bounds);
        EXPECT_EQ((std::array{rect.left, rect.top, rect.right, rect.bottom}), expected);
    }
}

TEST(Lrect, NormalizingSwapsEachSideByItself)
{
    lrect rect = {5, 1, 2, 8};
    lrect_normalize(&rect);
    EXPECT_EQ((std::array{rect.left, rect.top, rect.right, rect.bottom}), (std::array{2, 1, 5, 8}));
    drect real = {1.5, 8.5, 2.5, -1};
    drect_normalize(&real);
    EXPECT_EQ((std::array{real.left, real.top, real.right, real.bottom}), (std::array{1.5, -1.0, 2.5, 8.5}));
}
