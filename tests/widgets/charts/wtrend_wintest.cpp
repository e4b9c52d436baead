/*
 * Sends attributes and commands to a trend widget in a test window and reads the drawn pixels
 * back. The fixture makes one chart of 200 by 100 pixels, Add lends it a level curve, and At and
 * IsEmpty look at its picture. Within a test the messages build on one another, so their order
 * matters.
 */
#include "widgets/charts/chart_test.h"

#include "foundation/data_typ.h"

namespace {

class TrendTest : public ChartTest
{
protected:
    WidgetBase* trend = Make(TrendWidget::Dscr, "200,100");

    // A level curve at this height, lent as a form lends it.
    void Add(const std::string& name, short height, int count, const std::string& colour)
    {
        std::vector<short> samples(count, height);
        const BufferLoan loan(samples.data(), count);
        Send(trend,
             {{"CN_ADD_SEQUENCE", name + ',' + DtBuffer::ValueToStr(samples.data(), count) + ',' + colour}});
        // Send has returned by now. Zeroing the samples makes a chart that still reads the lent
        // buffer draw along the bottom edge, not at the expected height.
        std::ranges::fill(samples, 0);
    }
    wxColour At(int x, int y) { return window.Pixel(trend, {x, y}); }
    bool IsEmpty() { return InkOf(Picture(trend), *wxWHITE).IsEmpty(); }
};

} // namespace

TEST_F(TrendTest, ScrollsCurvesInFromTheirOrigin)
{
    // The two Adds bring 50 + 20 = 70 samples, one to a column, so the oldest lies at 199 - 69 =
    // 130. Height 20 is row 99 - 20 = 79 from the bottom or row 20 from the top.
    const struct
    {
        const char* origin;
        int newest, oldest, y; // columns, and the row of the old samples
    } cases[] = {{"S_ORIGIN_RIGHT_BOT", 199, 130, 79},
                 {"S_ORIGIN_RIGHT_TOP", 199, 130, 20},
                 {"S_ORIGIN_LEFT_BOT", 0, 69, 79},
                 {"S_ORIGIN_LEFT_TOP", 0, 69, 20}};
    for (const auto& [origin, newest, oldest, y] : cases) {
        SCOPED_TRACE(origin);
        Send(trend, {{"AN_ORIGIN", origin}});
        // From the second case on, this shows that a new origin drops the earlier curve.
        EXPECT_TRUE(IsEmpty());
        Add("curve", 20, 50, "ColRed");
        EXPECT_EQ(At(newest, y).Red(), 255);
        EXPECT_LT(At(newest, y).Green(), 50);
        Add("curve", 40, 20, "ColBlue"); // known: it keeps its colour
        const wxImage picture = Picture(trend);
        EXPECT_LT(ColourAt(picture, {oldest, y}).Green(), 50);
        EXPECT_EQ(ColourAt(picture, {newest, y}), *wxWHITE);
        EXPECT_EQ(ColourAt(picture, {newest, y == 20 ? 40 : 59}).Red(), 255);
        EXPECT_LT(ColourAt(picture, {newest, y == 20 ? 40 : 59}).Green(), 50);
    }
    Send(trend, {{"CN_SEQUENCE_REMOVE", "other"}});
    EXPECT_FALSE(IsEmpty());
    Send(trend, {{"CN_SEQUENCE_REMOVE", "curve"}});
    EXPECT_TRUE(IsEmpty());
}

TEST_F(TrendTest, AsksForItsCurvesWithEachSize)
{
    // The same size comes twice on purpose: the second time nothing changes, yet the callback must
    // come and the curve must go.
    for (const char* dim : {"150,100", "150,100"}) {
        Add("curve", 20, 50, "ColRed");
        Send(trend, {{"AN_DIM", dim}});
        EXPECT_EQ(window.told.Take(), "chart.CB_RESIZED;");
        EXPECT_EQ(window.Get(trend, "AN_CANVAS"), "150,100");
        EXPECT_TRUE(IsEmpty());
    }
    Add("curve", 20, 500, "ColRed"); // more than there is room for
    EXPECT_EQ(InkOf(Picture(trend), *wxWHITE), wxRect(0, 79, 150, 1));
}

TEST_F(TrendTest, KeepsItsLinesAtTheirHeight)
{
    // A line's height is a fraction of the chart: 0.75 of 100 pixels is row 25, and 0 is the last
    // row, 99. At a chart height of 60 that last row is 59.
    Send(trend, {{"CN_ADD_LINE", "limit,ColRed,S_LINE_SOLID,0.75"},
                 {"CN_ADD_LINE", "zero,ColBlue,S_LINE_SOLID,0.5"}});
    EXPECT_EQ(At(100, 25), *wxRED);
    EXPECT_EQ(At(100, 50), *wxBLUE);
    Send(trend, {{"CN_LINE_POS", "zero,0"}, {"CN_LINE_COLOR", "limit,ColGreen"}});
    EXPECT_EQ(At(199, 25), *wxGREEN);
    EXPECT_EQ(At(100, 99), *wxBLUE);
    Send(trend, {{"AN_DIM", "200,60"}, {"CN_LINE_TYP", "limit,S_LINE_TRANSPARENT"}});
    EXPECT_EQ(InkOf(Picture(trend), *wxWHITE), wxRect(0, 59, 200, 1));

    // One added behind a curve lies before it until it is sent back.
    Send(trend, {{"CN_LINE_REMOVE_ALL", ""}});
    // At a chart height of 60 the curve lies in row 59 - 29 = 30, the same row as a line at 0.5,
    // so one pixel tells which is in front.
    Add("curve", 29, 200, "ColRed");
    Send(trend, {{"CN_ADD_LINE", "over,ColBlue,S_LINE_SOLID,0.5"}});
    EXPECT_EQ(At(100, 30), *wxBLUE);
    Send(trend, {{"CN_LINE_TO_BACK", "curve"}, {"CN_LINE_TO_BACK", "over"}});
    EXPECT_EQ(At(100, 30), *wxRED);
    EXPECT_EQ(log.Take(), "");
}

TEST_F(TrendTest, ShowsANumberInItsCorner)
{
    const auto ink = [this] { return InkOf(Picture(trend), *wxWHITE); };
    Send(trend, {{"AN_NUM_DISPLAY_DIM", "60,30"}, {"AN_NUM_DISPLAY", "S_YES"}});
    EXPECT_TRUE(IsEmpty());
    Send(trend, {{"AN_NUM_DISPLAY_VALUE", "1,25"}, {"AN_NUM_DISPLAY_TCOLOR", "0,0,255"}});
    const wxRect number = ink();
    EXPECT_GT(number.x, 15);
    EXPECT_LT(number.GetRight(), 60);
    Send(trend, {{"AN_NUM_DISPLAY_DIM", "100,30"}});
    // The number is aligned to the right: 40 more pixels of width move it by 40.
    EXPECT_EQ(ink().x, number.x + 40);
    // A value that arrives while the display is off must not appear when it is switched on.
    Send(trend, {{"AN_NUM_DISPLAY", "S_NO"}, {"AN_NUM_DISPLAY_VALUE", "2"}, {"AN_NUM_DISPLAY", "S_YES"}});
    EXPECT_TRUE(IsEmpty());
    EXPECT_EQ(log.Take(), "");
}
