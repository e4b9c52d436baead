// Where the charts draw what they are told.
#include "widgets/charts/wbar.h"
#include "widgets/charts/wrangebar.h"
#include "widgets/charts/wscale.h"
#include "widgets/charts/wtable.h"
#include "widgets/charts/wtrend.h"
#include "widgets/charts/wzorlane.h"

#include <gtest/gtest.h>

namespace {

constexpr Direction kAcross = Direction::Horizontal, kUpright = Direction::Vertical;

} // namespace

TEST(TableWidget, StacksItsFieldsWithOneBorder)
{
    const struct
    {
        double x;
        int width, lineHeight;
        bool headline;
        std::size_t line;
        const char* place;
    } cases[] = {
        {99, 100, 39, true, 0, "99,0,100,39"},      {99, 100, 39, true, 2, "99,76,100,39"},
        {99, 100, 39, false, 0, "99,-38,100,39"},   {99, 100, 39, false, 1, "99,0,100,39"},
        {0, 1 << 30, 39, true, 0, "0,0,500000,39"}, {0, 100, 0, true, 3, "0,-3,100,0"},
    };
    for (const auto& [x, width, lineHeight, headline, line, place] : cases)
        EXPECT_EQ(TableWidget::CalcCell(x, width, lineHeight, headline, line).GetString(), place);
}

// The position is a share counted from the bottom, so 0.5 of 300 gives y = 150 and 1 gives 0.
// Share 0 would land on 300, just outside, and is put on the last row, 299. Shares beyond the
// range are not pulled in: 2 gives -300, while 1e30 stops at -500000.
TEST(TrendWidget, PlacesLinesByTheirShareOfTheHeight)
{
    const struct
    {
        double position;
        const char* place;
    } cases[] = {{1, "0,0,400,0"},    {0.5, "0,150,400,0"}, {0, "0,299,400,0"},
                 {-1, "0,600,400,0"}, {2, "0,-300,400,0"},  {1e30, "0,-500000,400,0"}};
    for (const auto& [position, place] : cases)
        EXPECT_EQ(TrendWidget::CalcLine({400, 300}, position).GetString(), place);
}

// The slider spans the pixels between origin and value. On 200 pixels for 0 to 100, origin 50 and
// value 20 give a start of 40 and a length of 60. When the scale's flag is true the count runs
// from the far end: 20 of 50 on 10 pixels is 4 long and starts at 10 - 4 = 6.
TEST(RangeBarWidget, PlacesItsSlider)
{
    const struct
    {
        RangeBarWidget::Scale scale;
        // Values beyond the range run out of the widget instead of stopping at its edge: 70 of 50
        // on 10 pixels gives a length of 14 from -4. Huge ones end at 500000 pixels on the far
        // side, and the near end stays exact. A range without length gives a slider of height 0.
        double origin, value;
        // The offset is taken off both sides across the bar: 3 on a thickness of 20 leaves 14.
        // When 10 on each side would leave nothing, a strip of 2 pixels in the middle remains.
        int offset;
        const char* place;
    } cases[] = {
        {{{10, 10}, kUpright, true, 0, 50}, 0, 20, 0, "0,6,10,4"},
        {{{200, 20}, kAcross, false, 0, 100}, 50, 20, 3, "40,3,60,14"},
        {{{20, 100}, kUpright, false, 0, 100}, 0, 50, 10, "9,0,2,50"}, // no room between the offsets
        {{{10, 10}, kUpright, true, 0, 50}, 0, 70, 0, "0,-4,10,14"},
        {{{10, 10}, kUpright, true, 5, 5}, 0, 70, 0, "0,10,10,0"},
        {{{5, 10}, kUpright, false, 0, 10}, 0, 2.5, 0, "0,0,5,3"},
        {{{10, 100}, kUpright, false, 50, 0}, 50, 20, 0, "0,60,10,-60"}, // counts down
        // Whatever the machine sends, the widget is filled.
        {{{10, 100}, kUpright, true, 0, 50}, 0, 1e30, 0, "0,-500000,10,500100"},
        {{{10, 100}, kUpright, false, 0, 50}, 1e30, 10, 0, "0,20,10,499980"},
        {{{10, 100}, kUpright, true, 0, 50}, 1e30, 10, 0, "0,-500000,10,500080"},
        {{{10, 100}, kUpright, false, 0, 1e-300}, 0, 1e300, 0, "0,0,10,500000"},
    };
    for (const auto& [scale, origin, value, offset, place] : cases)
        EXPECT_EQ(scale.CalculateSlider(origin, value, offset).GetString(), place);
}

// A marker is a line without thickness, so its width or height is 0. Value 30 of 50 on 10 pixels,
// counted from the bottom, lies at 10 - 6 = 4. The exact end of the range would fall one pixel
// outside and moves to the last visible one, such as 200 to 199.
TEST(RangeBarWidget, PlacesItsMarkers)
{
    const struct
    {
        RangeBarWidget::Scale scale;
        // A value just outside the range must not round onto the edge: 100.1 of 100 on 200 pixels
        // is 200.2 and goes to 201, and -0.1 goes to -1. The value 99.9 is still inside and shows
        // at 199.
        double value;
        int offset;
        const char* place;
    } cases[] = {
        {{{10, 10}, kUpright, true, 0, 50}, 30, 2, "2,4,6,0"},
        {{{200, 20}, kAcross, false, 0, 100}, 25, 0, "50,0,0,20"},
        {{{10, 10}, kUpright, true, 0, 50}, 70, 0, "0,-4,10,0"},
        {{{10, 10}, kUpright, true, 5, 5}, 70, 0, "0,11,10,0"},
        {{{10, 10}, kUpright, false, 0, 50}, 0, 8, "8,0,-6,0"}, // its ends change places
        // At the end of the range it is seen, behind it not.
        {{{200, 20}, kAcross, false, 0, 0.3}, 0.3, 0, "199,0,0,20"},
        {{{200, 20}, kAcross, false, 0, 100}, 99.9, 0, "199,0,0,20"},
        {{{200, 20}, kAcross, false, 0, 100}, 100.1, 0, "201,0,0,20"},
        {{{200, 20}, kAcross, false, 0, 100}, -0.1, 0, "-1,0,0,20"},
        {{{200, 20}, kAcross, true, 0, 100}, 100.1, 0, "-1,0,0,20"},
        {{{10, 10}, kUpright, true, 0, 50}, 0, 0, "0,9,10,0"},
        {{{10, 10}, kUpright, false, 50, 0}, 0, 0, "0,9,10,0"},
        // Nothing lies in a range without length.
        {{{10, 10}, kUpright, true, 5, 5}, 5, 0, "0,11,10,0"},
        {{{10, 10}, kUpright, false, 5, 5}, 5, 0, "0,-1,10,0"},
    };
    for (const auto& [scale, value, offset, place] : cases)
        EXPECT_EQ(scale.CalculateMarker(value, offset).GetString(), place);
}

// With nBarMin the bar grows from one end; with nBarCenter and nBarCircular its middle sits at the
// position. Position 0.2 and size 0.3 on 100 pixels give 20 - 15 = 5, or 80 - 15 = 65 when counted
// from the far end.
TEST(BarWidget, PlacesItsSliders)
{
    const Dim upright(20, 100), lying(200, 20);
    const struct
    {
        BarWidget::Settings settings;
        // The second rectangle is empty unless a circular bar runs over an end. At position 1, a
        // bar of 60 on 200 pixels covers 170 to 230, and the 30 pixels too many come back at the
        // start. If it runs over both ends, as with size 1.5, there is still one second piece,
        // here 50 long at the start.
        const char *first, *second;
    } cases[] = {
        {{upright, kUpright, nBarMin, false, 0, 0.3}, "0,0,20,30", "0,0,0,0"},
        {{upright, kUpright, nBarMin, true, 0, 0.3}, "0,71,20,30", "0,0,0,0"},
        {{upright, kUpright, nBarMin, true, 0, 0.333}, "0,67,20,33", "0,0,0,0"},
        {{lying, kAcross, nBarMin, true, 0, 0.3}, "141,0,60,20", "0,0,0,0"},
        {{upright, kUpright, nBarCenter, true, 0.2, 0.3}, "0,65,20,30", "0,0,0,0"},
        {{upright, kUpright, nBarCenter, false, 0.2, 0.3}, "0,5,20,30", "0,0,0,0"},
        {{lying, kAcross, nBarCenter, false, 0, 0.3}, "-30,0,60,20", "0,0,0,0"},
        {{lying, kAcross, nBarCircular, false, 0, 0.3}, "-30,0,60,20", "171,0,30,20"},
        {{lying, kAcross, nBarCircular, false, 1, 0.3}, "170,0,60,20", "0,0,30,20"},
        {{lying, kAcross, nBarCircular, false, 0.5, 0.3}, "70,0,60,20", "0,0,0,0"},
        {{upright, kUpright, nBarCircular, true, 1, 0.3}, "0,-15,20,30", "0,86,20,15"},
        {{lying, kAcross, nBarCircular, false, 0.5, 1.5}, "-50,0,300,20", "0,0,50,20"},
        {{upright, kUpright, nBarMin, true, 0, 1e30}, "0,-500000,20,500101", "0,0,0,0"},
        // The place in a long list: it can be seen. A gauge is exact.
        {{upright, kUpright, nBarCenter, false, 0.5, 0.001}, "0,46,20,8", "0,0,0,0"},
        {{upright, kUpright, nBarCenter, false, 0.0005, 0.001}, "0,0,20,8", "0,0,0,0"},
        {{lying, kAcross, nBarCenter, true, 0.0005, 0.001}, "192,0,8,20", "0,0,0,0"},
        {{lying, kAcross, nBarCircular, false, 0.5, 0.01}, "99,0,2,20", "0,0,0,0"},
        {{{20, 5}, kUpright, nBarCenter, false, 0.5, 0.001}, "0,0,20,8", "0,0,0,0"},
        {{upright, kUpright, nBarCenter, false, 0.5, 0}, "0,50,20,0", "0,0,0,0"},
        {{upright, kUpright, nBarMin, false, 0, 0.01}, "0,0,20,1", "0,0,0,0"},
    };
    // With nBarCenter a tiny size is raised to 8 pixels and moved inside the widget: 0.001 at
    // position 0.0005 starts at 0, not at -4. Size 0 stays 0, and the other two alignments keep
    // the exact length, such as 2 pixels for 0.01 of 200.
    for (const auto& [settings, first, second] : cases) {
        const auto sliders = settings.CalculateSlider();
        EXPECT_EQ(sliders.first.GetString(), first);
        // Many rows expect the same empty second rectangle, so the first one is printed to tell
        // which row failed.
        EXPECT_EQ(sliders.second.GetString(), second) << first;
    }
}

// The arrow takes a square as wide as the lane, at one end, and the points share the rest at even
// steps. In a lane of 20 by 200 aligned down, the first centre is at 41 and the ninth at 41 + 8 *
// 19 = 193.
TEST(ZorLaneWidget, PlacesItsPoints)
{
    const struct
    {
        Dim dim;
        const char* alignment;
        // Checked before the points, because the last one is asked for as count - 1.
        int count;
        const char *first, *last, *arrow; // points by centre and radii
    } cases[] = {
        {{20, 200}, nLaneAlignDown, 9, "10,41,7,7", "10,193,7,7", "0,0,20,20"},
        {{20, 200}, nLaneAlignUp, 9, "10,11,7,7", "10,163,7,7", "0,180,20,20"},
        {{200, 20}, nLaneAlignLeft, 9, "11,10,7,7", "163,10,7,7", "180,0,20,20"},
        {{200, 20}, nLaneAlignRight, 9, "41,10,7,7", "193,10,7,7", "0,0,20,20"},
        {{100, 1}, nLaneAlignLeft, 98, "1,0,0,0", "98,0,0,0", "99,0,1,1"},
    };
    for (const auto& [dim, alignment, count, first, last, arrow] : cases) {
        SCOPED_TRACE(alignment);
        const ZorLaneWidget::Lane lane(dim, alignment);
        EXPECT_EQ(lane.count, count);
        EXPECT_EQ(lane.PlacePoint(0).GetString(), first);
        EXPECT_EQ(lane.PlacePoint(count - 1).GetString(), last);
        EXPECT_EQ(lane.PlaceArrow().GetString(), arrow);
    }
    // Lanes that are too short for a point beside the arrow, empty or of negative size have a
    // count of 0.
    for (const Dim& dim : {Dim(10, 10), Dim(20, 10), Dim(), Dim(-5, -5)})
        EXPECT_EQ(ZorLaneWidget::Lane(dim, nLaneAlignDown).count, 0) << dim.GetString();
    // The count is bounded for a huge lane: 2^30 pixels at a thickness of 1 do not give a point
    // for nearly every pixel.
    EXPECT_EQ(ZorLaneWidget::Lane({1 << 30, 1}, nLaneAlignLeft).count, 29998);
}

// The ticks share the length left between the two distances: 400 - 2 * 18 = 364, in six sections
// of 60.67 pixels. Fractions are cut off, so the second tick is at 78, not 79. An upright scale
// counts from the bottom, from 282 up to 18.
TEST(ScaleWidget, PlacesTicksAtEvenDistances)
{
    ScaleWidget::Settings scale{.dim = {400, 300}, .distance = 18, .sectionCount = 6};
    // The scale is captured by reference, so each call sees the settings changed since the last
    // one. The member pointer selects the coordinate along the scale.
    const auto positions = [&scale](int Point::*axis) {
        std::string text;
        for (int tick = 0; tick <= 6; ++tick) {
            Rect line, label;
            scale.PlaceTick(tick, {24, 13}, {26, 15}, line, label);
            text += std::to_string(line.pos.*axis) + ' ';
        }
        return text;
    };
    EXPECT_EQ(positions(&Point::x), "18 78 139 200 260 321 382 ");
    EXPECT_EQ(scale.GetLength(), 364);
    scale.alignment = nAlignVerticalLeft;
    EXPECT_EQ(positions(&Point::y), "282 238 194 150 106 62 18 ");
    EXPECT_EQ(scale.GetLength(), 264);
    scale.distance = 0; // both ends are still seen
    EXPECT_EQ(positions(&Point::y), "299 250 200 150 100 50 0 ");
    // With no sections the length is 0 instead of a division by zero.
    scale.sectionCount = 0;
    EXPECT_EQ(scale.GetLength(), 0);
}

// Without sliding, the line ends where the single row of labels begins: 100 - 13 = 87. With
// sliding, room for two rows is kept and this tick uses the inner one, so both line and label move
// to 100 - 26 = 74. A label of height 9 shortens the line to half the height, 50.
TEST(ScaleWidget, PutsLabelsInOneRowOrTwo)
{
    const struct
    {
        const char* alignment;
        bool isSliding;
        // Upright scales reserve the widest label, 26, per column, and labels are set against the
        // column's right side: a label of 24 in the column from 374 to 400 starts at 376.
        Dim label;
        const char *line, *place; // of the second tick of three
    } cases[] = {
        {nAlignHorizontalUp, false, {24, 13}, "200,0,0,87", "188,87,24,13"},
        {nAlignHorizontalUp, true, {24, 13}, "200,0,0,74", "188,74,24,13"},
        {nAlignHorizontalUp, true, {24, 9}, "200,0,0,50", "188,82,24,9"}, // tiny
        {nAlignHorizontalDown, false, {24, 13}, "200,13,0,87", "188,0,24,13"},
        {nAlignHorizontalDown, true, {24, 13}, "200,26,0,74", "188,13,24,13"},
        {nAlignVerticalLeft, false, {24, 13}, "0,50,374,0", "376,43,24,13"},
        {nAlignVerticalLeft, true, {24, 13}, "0,50,348,0", "350,43,24,13"},
        {nAlignVerticalRight, false, {24, 13}, "26,50,374,0", "2,43,24,13"},
        {nAlignVerticalRight, true, {24, 13}, "52,50,348,0", "28,43,24,13"},
    };
    for (const auto& [alignment, isSliding, label, line, place] : cases) {
        SCOPED_TRACE(alignment);
        // With two sections, tick 1 is the middle one, at x = 200 or y = 50 whatever the distance
        // at the ends is.
        const ScaleWidget::Settings scale{
            .dim = {400, 100}, .alignment = alignment, .isSliding = isSliding, .sectionCount = 2};
        Rect linePlace, labelPlace;
        scale.PlaceTick(1, label, {26, 15}, linePlace, labelPlace);
        EXPECT_EQ(linePlace.GetString(), line);
        EXPECT_EQ(labelPlace.GetString(), place);
    }
}

// Digits are cut off, never rounded, in these rows: two thirds give 0.66 and -10.5 gives -10
// without decimals. A negative number of decimals acts like 0, and the range may fall from min to
// max.
TEST(ScaleWidget, CutsItsLabels)
{
    const struct
    {
        ScaleWidget::Settings scale;
        // The stored text matters for a dynamic scale. It is shortened to the decimals allowed but
        // not padded, so 1.5 stays 1.5 with two places, and text that is no number passes
        // unchanged.
        const char *stored, *labels;
    } cases[] = {
        {{.decimalPlaces = 1, .sectionCount = 6}, "", "-10.5 -7.0 -3.5 0.0 3.5 7.0 10.5 "},
        {{.decimalPlaces = 0, .sectionCount = 6}, "", "-10 -7 -3 0 3 7 10 "},
        {{.decimalPlaces = 2, .sectionCount = 3, .min = 0, .max = 1}, "", "0.00 0.33 0.66 1.00 "},
        {{.decimalPlaces = -1, .sectionCount = 1, .min = 1.5, .max = 0}, "", "1 0 "},
        {{.isDynamic = true, .decimalPlaces = 2, .sectionCount = 1}, "12.345678", "12.34 12.34 "},
        {{.isDynamic = true, .decimalPlaces = 2, .sectionCount = 1}, "1.5", "1.5 1.5 "},
        {{.isDynamic = true, .decimalPlaces = 2, .sectionCount = 1}, "abc", "abc abc "},
    };
    for (const auto& [scale, stored, labels] : cases) {
        std::string text;
        for (int tick = 0; tick <= scale.sectionCount; ++tick)
            text += scale.GetLabel(tick, stored) + ' ';
        EXPECT_EQ(text, labels);
    }
}
