#include "platform/sheet_geometry.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

namespace {

constexpr int kMin = std::numeric_limits<int>::min(), kMax = std::numeric_limits<int>::max();

// The sheet and the window that a new widget has.
const SheetGeometry kDefault = SheetGeometry::Fit({300, 250}, {300, 500}, 20);

} // namespace

TEST(SheetGeometry, FitsTheSheetIntoItsWindow)
{
    const struct
    {
        Dim window, sheet;
        int border;
        const char *frame, *itemArea;
        double scale;
    } cases[] = {
        {{300, 250}, {300, 500}, 20, "75,0,151,250", "0,1,300,248", 0.496},
        {{400, 300}, {300, 500}, 20, "110,0,181,300", "0,1,400,298", 0.596},
        {{300, 250}, {500, 250}, 20, "20,60,260,131", "0,61,300,129", 0.516},
        {{300, 250}, {500, 250}, 0, "0,50,300,151", "0,51,300,149", 0.596},
        {{340, 300}, {300, 300}, 20, "0,0,340,300", "0,1,340,298", 338 / 300.0},
        // Sides below 1 count as 1.
        {{300, 250}, {0, -5}, 20, "25,0,250,250", "0,1,300,248", 248},
        {{300, 250}, {300, 0}, 20, "20,124,260,3", "0,125,300,1", 258 / 300.0},
        {{300, 250}, {kMax, 1}, 20, "20,124,260,2", "0,125,300,1", 258.0 / kMax},
        {{0, 0}, {3, 3}, 20, "-1,-1,3,3", "0,0,0,1", 1 / 3.0},
        {{10, 10}, {10, 10}, kMax, "4,4,3,3", "0,5,10,1", 0.1},
    };
    for (const auto& [window, sheet, border, frame, itemArea, scale] : cases) {
        SCOPED_TRACE(window.GetString() + " " + sheet.GetString());
        const SheetGeometry geometry = SheetGeometry::Fit(window, sheet, border);
        EXPECT_EQ(geometry.GetFrame().GetString(), frame);
        EXPECT_EQ(geometry.GetItemArea(window.w).GetString(), itemArea);
        EXPECT_DOUBLE_EQ(geometry.scale, scale);
    }
    EXPECT_TRUE(std::isfinite(SheetGeometry::Fit({300, 250}, {300, 500}, kMin).scale));
}

TEST(SheetGeometry, CountsFromTheCentreOfTheSheet)
{
    const struct
    {
        Rect onSheet;
        double shift;
        const char* inPixels;
    } cases[] = {
        {{0, 0, 100, 50}, 0, "150,125,50,25"},
        {{0, 0, 100, 50}, -0.5, "125,113,50,25"},
        {{0, 0, 40, 40}, 0.5, "160,135,20,20"},
        {{-150, -250, 300, 500}, 0, "76,1,149,248"},
    };
    for (const auto& [onSheet, shift, inPixels] : cases)
        EXPECT_EQ(kDefault.ToPixels(onSheet, shift).GetString(), inPixels);

    EXPECT_EQ(kDefault.ToSheet(150, 125), Point(0, 0));
    EXPECT_EQ(kDefault.ToSheet(75.6, 1), Point(-150, -250));
    EXPECT_EQ(kDefault.ToSheet(1e300, -1e300), Point(kMax, kMin));
}

TEST(SheetGeometry, MovesWhatLiesBesideTheSheetToTheMiddleOfTheBorder)
{
    const struct
    {
        Rect place;
        bool byCentre;
        SheetSide side;
        int x;
    } cases[] = {
        {{46, 0, 10, 10}, true, SheetSide::Left, 60},
        {{60, 0, 10, 10}, true, SheetSide::Left, 60},
        {{61, 0, 10, 10}, true, SheetSide::On, 61},
        {{230, 0, 10, 10}, true, SheetSide::On, 230},
        {{231, 0, 10, 10}, true, SheetSide::Right, 231},
        {{300, 0, 10, 10}, true, SheetSide::Right, 231},
        {{65, 0, 10, 10}, false, SheetSide::Left, 60},
        {{66, 0, 10, 10}, false, SheetSide::On, 66},
        {{kMax, 0, kMax, 1}, true, SheetSide::Right, 236 - kMax / 2},
    };
    for (const auto& [place, byCentre, side, x] : cases) {
        SCOPED_TRACE(place.GetString());
        Rect moved = place;
        EXPECT_EQ(kDefault.MoveToBorder(moved, byCentre, 20), side);
        EXPECT_EQ(moved, Rect({x, place.pos.y}, place.dim));
    }
    Rect place(0, 0, kMin, 1);
    EXPECT_EQ(kDefault.MoveToBorder(place, true, kMax), SheetSide::Left);
    EXPECT_EQ(kDefault.MoveToBorder(place, true, kMin), SheetSide::Left);
}
