/*
 * Checks how a work area is divided into named areas and which of them a point hits in each split
 * mode. Both tests rely on kMonitorAreas: the first prints its entries in table order, the second
 * uses the result of the hit test as an index into it.
 */
#include "platform/monitor_areas.h"

#include "widgets/wmonitorbutton.h"

#include <gtest/gtest.h>

// Halves leave 5 pixels between them and are rounded up: (200 - 5) / 2 gives 98, and the right one
// starts at 10 + 98 + 5 = 113. A width of 51 divides evenly into 23 + 5 + 23.
TEST(MonitorAreas, DivideTheWorkArea)
{
    const struct
    {
        Rect workArea;
        const char* places;
    } cases[] = {
        {{10, 10, 200, 100},
         "S_FULL 10,10,200,100 S_LEFT 10,10,98,100 S_RIGHT 113,10,98,100 S_UPPER 10,10,200,48 "
         "S_LOWER 10,63,200,48 S_UPPERLEFT 10,10,98,48 S_UPPERRIGHT 113,10,98,48 S_LOWERLEFT 10,63,98,48 "
         "S_LOWERRIGHT 113,63,98,48 S_OUTER 10,10,200,100 S_INNER 110,35,91,67 "},
        {{10, 10, 51, 50},
         "S_FULL 10,10,51,50 S_LEFT 10,10,23,50 S_RIGHT 38,10,23,50 S_UPPER 10,10,51,23 "
         "S_LOWER 10,38,51,23 S_UPPERLEFT 10,10,23,23 S_UPPERRIGHT 38,10,23,23 S_LOWERLEFT 10,38,23,23 "
         "S_LOWERRIGHT 38,38,23,23 S_OUTER 10,10,51,50 S_INNER 35,22,16,28 "},
    };
    for (const auto& [workArea, places] : cases) {
        std::string text;
        for (const MonitorArea& area : kMonitorAreas)
            text += area.name + (' ' + area.Place(workArea).GetString()) + ' ';
        EXPECT_EQ(text, places);
    }
}

// The first row and column of an area do not hit it: 113 misses the right half, 114 hits it. Where
// the inset overlaps the outer area, the inset wins. An unknown split mode hits nothing.
TEST(MonitorAreas, AreHitInsideTheirFrames)
{
    const struct
    {
        const char* splitMode;
        Point point;
        const char* area;
    } cases[] = {
        {nSplitFullScreen, {11, 11}, nFull},    {nSplitFullScreen, {10, 50}, ""},
        {nSplitFullScreen, {50, 10}, ""},       {nSplitFullScreen, {209, 109}, nFull},
        {nSplitFullScreen, {210, 50}, ""},      {nSplitVertical, {107, 50}, nLeft},
        {nSplitVertical, {108, 50}, ""},        {nSplitVertical, {113, 50}, ""},
        {nSplitVertical, {114, 50}, nRight},    {nSplitHorizontal, {50, 50}, nUpper},
        {nSplitHorizontal, {50, 100}, nLower},  {nSplitCross, {50, 50}, nUpperLeft},
        {nSplitCross, {150, 50}, nUpperRight},  {nSplitCross, {50, 100}, nLowerLeft},
        {nSplitCross, {150, 100}, nLowerRight}, {nSplitPip, {50, 50}, nOuter},
        {nSplitPip, {111, 36}, nInner},         {nSplitPip, {110, 36}, nOuter},
        {"m_full_screen", {50, 50}, ""},
    };
    for (const auto& [splitMode, point, area] : cases) {
        const auto hit = HitMonitorArea(splitMode, {10, 10, 200, 100}, point);
        EXPECT_STREQ(hit ? kMonitorAreas[*hit].name : "", area) << splitMode << ' ' << point.GetString();
    }
}
