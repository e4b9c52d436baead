// Bars, range bars, scales and lane strips.
#include "widgets/charts/chart_test.h"

namespace {

using BarTest = ChartTest;

} // namespace

TEST_F(BarTest, TakesTheColourOfTheRangeReached)
{
    WidgetBase* bar = Make(RangeBarWidget::Dscr, "20,100", {{"AN_MAX_VAL", "100"}, {"AN_VALUE", "50"}});
    // At 50 of 100 the slider fills the lower half, rows 50 to 100, with one point inside and one
    // above it. At 39 it still begins at row 61, so row 75 stays covered.
    const wxPoint slider(10, 75), beside(10, 25);
    // The steps build on each other. "good," with its comma matches no range, as 39 turns green
    // afterwards. Adding "bad" again changes neither its limit of 40 nor its colour: 39 stays
    // green, and 1e30 is red, not blue.
    const struct
    {
        const char *name, *value;
        wxColour colour;
    } steps[] = {
        {"CN_ADD_RANGE", "good,0,0,255,0", *wxGREEN},
        {"CN_ADD_RANGE", "bad,40,255,0,0", *wxRED}, // at once, though no value came
        {"CN_REM_RANGE", "good,", *wxRED},
        {"AN_VALUE", "39", *wxGREEN},
        {"CN_REM_RANGE", "good", *wxGREEN}, // none is left for the value
        {"CN_ADD_RANGE", "bad,0,0,0,255", *wxGREEN},
        {"AN_BAR_VISIBLE", "S_NO", *wxWHITE},
        {"AN_FCOLOR", "0,0,255", *wxBLUE},
        {"AN_BAR_VISIBLE", "S_YES", *wxGREEN},
        {"AN_VALUE", "1e30", *wxRED},
    };
    for (const auto& [name, value, colour] : steps) {
        Send(bar, {{name, value}});
        EXPECT_EQ(window.Pixel(bar, slider), colour) << name << ' ' << value;
    }
    EXPECT_EQ(window.Pixel(bar, beside), *wxRED); // it fills the whole bar
    // A scale that counts down paints towards its other end.
    Send(bar, {{"AN_MIN_VAL", "100"}, {"AN_MAX_VAL", "0"}, {"AN_BAR_ORIGIN", "100"}, {"AN_VALUE", "60"}});
    // From the origin 100 down to 60 is 40 of 100 pixels, rows 60 to 100. Row 75 is inside, and
    // red since 60 is above the limit of 40; row 25 shows AN_FCOLOR.
    EXPECT_EQ(window.Pixel(bar, slider), *wxRED);
    EXPECT_EQ(window.Pixel(bar, beside), *wxBLUE);
}

TEST_F(BarTest, MarksLimitsAcrossARangeBar)
{
    // The value 0 leaves the slider empty, and 100 pixels for 100 units put a marker at the column
    // of its value.
    WidgetBase* bar = Make(RangeBarWidget::Dscr, "100,20",
                           {{"AN_ORIENTATION", "S_HORIZONTAL"},
                            {"AN_INVERS", "S_NO"},
                            {"AN_VALUE", "0"},
                            {"AN_MAX_VAL", "100"},
                            {"CN_ADD_MARKER", "limit,30,0,0,255,S_LINE_SOLID,5"},
                            {"CN_ADD_MARKER", "limit,60,255,0,0"}, // keeps its value
                            {"CN_ADD_MARKER", "other,80,255,0,0"}});
    EXPECT_EQ(window.Pixel(bar, {30, 10}), *wxBLUE);
    // The marker sent with a line style and a 5 covers the middle row but not row 3; the one
    // without them reaches row 3.
    EXPECT_EQ(window.Pixel(bar, {30, 3}), *wxWHITE);
    EXPECT_EQ(window.Pixel(bar, {60, 10}), *wxWHITE);
    EXPECT_EQ(window.Pixel(bar, {80, 3}), *wxRED);
    Send(bar, {{"AN_INVERS", "S_YES"}, {"CN_REM_MARKER", "other"}});
    // Turned round, 30 lies at 100 - 30 = 70. The removed marker would have been at 20.
    EXPECT_EQ(window.Pixel(bar, {70, 10}), *wxBLUE);
    EXPECT_EQ(window.Pixel(bar, {20, 10}), *wxWHITE);
    EXPECT_EQ(log.Take(), "");
}

TEST_F(BarTest, WrapsItsSliderRoundTheEnd)
{
    WidgetBase* bar = Make(BarWidget::Dscr, "200,20",
                           {{"AN_ORIENTATION", "S_HORIZONTAL"},
                            {"AN_INVERS", "S_NO"},
                            {"AN_POS_ALIGN", "S_CIRCULAR"},
                            {"AN_BAR_COLOR", "ColRed"},
                            {"AN_BAR_POS", "1"}});
    const auto look = [&] {
        std::string text; // from left to right
        for (const int x : {10, 40, 100, 160, 190})
            text += ColourAt(TestWindow::Picture(wxRect(0, 0, 200, 20)), {x, 10}) == *wxRED ? '#' : '-';
        return text;
    };
    // Centred on the end of the bar, the slider has its second half come in again at the other
    // side. Position 0 therefore looks the same as 1.
    EXPECT_EQ(look(), "#---#");
    Send(bar, {{"AN_BAR_POS", "0.5"}});
    EXPECT_EQ(look(), "--#--");
    Send(bar, {{"AN_BAR_POS", "0"}});
    EXPECT_EQ(look(), "#---#");
    Send(bar, {{"AN_POS_ALIGN", "S_CENTER"}});
    // Without the wrap, the half beyond the left edge is simply cut off.
    EXPECT_EQ(look(), "#----");
    Send(bar, {{"AN_POS_ALIGN", "S_MIN"}, {"AN_BAR_SIZE", "0.9"}, {"AN_INVERS", "S_YES"}});
    // 0.9 of 200 pixels is 180, measured from the right because of AN_INVERS, so columns 20 to 200
    // are covered and 10 stays free.
    EXPECT_EQ(look(), "-####");
    Send(bar, {{"AN_BAR_SIZE", "1e30"}});
    EXPECT_EQ(look(), "#####");
    Send(bar, {{"AN_BAR_SIZE", "0.5"}, {"AN_ICON", "Green"}});
    // Half the bar from the right is columns 100 to 200, and the icon is seen there in place of
    // the bar colour.
    EXPECT_EQ(ColourAt(TestWindow::Picture(wxRect(0, 0, 200, 20)), {150, 10}), *wxGREEN);
}

TEST_F(BarTest, ScalesFollowTheirRangeAndTheirTexts)
{
    // Makes a fresh scale for each picture and destroys it afterwards, so no setting carries over
    // from one look to the next.
    const auto look = [this](const ChartSteps& steps) {
        WidgetBase* scale = Make(ScaleWidget::Dscr, "400,60", {{"AN_SECTION_COUNT", "2"}});
        Send(scale, steps);
        const wxImage picture = Picture(scale);
        window.root->DestroyChild(scale);
        return picture;
    };
    const ChartSteps dynamic = {{"AN_SCALE_MODE", "M_MODE_DYNAMIC"}};
    const auto with = [&](ChartSteps steps) {
        steps.insert(steps.begin(), dynamic.begin(), dynamic.end());
        return look(steps);
    };
    // Two sections have three lines, 0 to 2. These are the texts that the fixed mode shows by
    // itself, so a dynamic scale given them must look the same.
    const ChartSteps values = {
        {"CN_ADD_LINE", "0,-10.5"}, {"CN_ADD_LINE", "1,0.0"}, {"CN_ADD_LINE", "2,10.5"}};
    const wxImage fixed = look({}), empty = with({});
    EXPECT_GT(CountChanges(fixed, empty), 0);
    EXPECT_EQ(CountChanges(fixed, with(values)), 0);
    ChartSteps cleared = values;
    cleared.insert(cleared.end(), {{"CN_LINE_CLEAR", "1"}, {"CN_LINE_CLEAR", "9"}, {"CN_ADD_LINE", "-1,x"}});
    EXPECT_GT(CountChanges(with(cleared), empty), 0);
    cleared.emplace_back("CN_LINE_CLEAR_ALL", "");
    EXPECT_EQ(CountChanges(with(cleared), empty), 0);
    // A text that is sent in fixed mode shows when the mode changes.
    ChartSteps late = values;
    late.emplace_back("AN_SCALE_MODE", "M_MODE_DYNAMIC");
    EXPECT_EQ(CountChanges(look(late), fixed), 0);
    // Whatever order the settings come in.
    EXPECT_EQ(CountChanges(look({{"AN_SECTION_COUNT", "5"}, {"AN_RANGE_MAX", "5"}, {"AN_SLIDING", "S_NO"}}),
                           look({{"AN_SLIDING", "S_NO"}, {"AN_RANGE_MAX", "5"}, {"AN_SECTION_COUNT", "5"}})),
              0);
}

TEST_F(BarTest, ScalesTellWhatOthersDivideBy)
{
    WidgetBase* scale = Make(ScaleWidget::Dscr, "400,60");
    const struct
    {
        // A negative count becomes 0 and a huge one 100. The length is 364 of the 400 pixels
        // whatever the count, but 0 when there are no sections.
        const char *sections, *built, *length;
    } cases[] = {{"6", "6", "364"}, {"0", "0", "0"}, {"-5", "0", "0"}, {"100000000", "100", "364"}};
    for (const auto& [sections, built, length] : cases) {
        Send(scale, {{"AN_SECTION_COUNT", sections}});
        EXPECT_EQ(window.Get(scale, "AN_SECTION_COUNT"), built);
        EXPECT_EQ(window.Get(scale, "AN_SCALE_POINTS"), length);
    }
    window.told.Take();
    Send(scale, {{"AN_DIM", "300,60"}, {"AN_DISTANCE", "10"}, {"AN_ALIGN", "S_ALIGN_HORIZONTAL_DOWN"}});
    // Three settings but two events, so not each of them raises CB_RESIZED.
    EXPECT_EQ(window.told.Take(), "chart.CB_RESIZED;chart.CB_RESIZED;");
}

TEST_F(BarTest, LanePointsMoveOn)
{
    WidgetBase* lane = Make(ZorLaneWidget::Dscr, "20,200");
    const auto look = [&] {
        std::string text;
        for (int point = 0; point < 4; ++point) {
            // Reads the first four points, 19 pixels apart: rows 41, 60, 79 and 98.
            const wxColour colour = window.Pixel(lane, {10, 41 + 19 * point});
            text += colour == *wxRED ? 'r' : colour == *wxGREEN ? 'g' : colour == *wxWHITE ? '-' : '?';
        }
        return text;
    };
    EXPECT_EQ(window.Get(lane, "AN_QUALITY_POINTS"), "9");
    EXPECT_EQ(look(), "----");
    for (const char* colour : {"ColRed", "0,255,0", "255,255,255", "0xff0000"})
        Send(lane, {{"CN_QUALITY_COLOR", colour}});
    // The newest point is on top and pushes the others down: 0xff0000, white, green and, at the
    // bottom, the ColRed that came first.
    EXPECT_EQ(look(), "r-gr");
    Send(lane, {{"AN_FCOLOR", "ColGreen"}}); // seen through empty points
    EXPECT_EQ(look(), "rggr");
    Send(lane, {{"CN_LANE_CLEAR", ""}, {"CN_QUALITY_COLOR", "0xFFFFFF"}});
    // Sent as 0xFFFFFF, white is painted and hides the green, whereas 255,255,255 above left a
    // point that can be seen through.
    EXPECT_EQ(look(), "-ggg");

    window.told.Take();
    // A height of 0 in between must neither raise an event nor cost the points their colours, and
    // one pixel more makes no further point.
    Send(lane, {{"AN_DIM", "20,0"}, {"AN_DIM", "20,200"}, {"AN_DIM", "20,201"}});
    EXPECT_EQ(look() + window.told.Take(), "-ggg") << "as many points as before, and their colours";
    Send(lane, {{"AN_DIM", "20,100"}});
    EXPECT_EQ(window.told.Take(), "chart.CB_RESIZED;");
    EXPECT_EQ(window.Get(lane, "AN_QUALITY_POINTS"), "3");
    // Only three points are left, so the fourth sample says nothing about them.
    EXPECT_EQ(look().substr(0, 3), "-gg");

    Send(lane, {{"AN_ALIGN", "S_LANE_ALIGN_UP"}});
    // Activating without closing first keeps the white point; after Unactivate the points are
    // empty and AN_FCOLOR shows through.
    lane->Activate(); // a new window for what is shown already
    EXPECT_EQ(window.Get(lane, "AN_QUALITY_POINTS"), "3");
    EXPECT_EQ(window.Pixel(lane, {10, 14}), *wxWHITE);
    lane->Unactivate();
    lane->Activate();
    EXPECT_EQ(window.Pixel(lane, {10, 14}), *wxGREEN);
    EXPECT_EQ(log.Take(), "");
}
