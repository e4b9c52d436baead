/*
 * Checks the colour measurement display by the pixels it paints and the messages it tells. The
 * fixture makes one widget of 400 by 300 pixels and asks ColormeasPlace where a part stands, so
 * the tests needn't repeat the layout. kMeasured is a complete set of valid values: several tests
 * send it, disturb the widget in some way and compare the picture afterwards. Values stay in force
 * from one Send to the next, so the order of the steps within a test matters.
 */
#include "widgets/charts/chart_test.h"

#include "widgets/charts/colormeas_look.h"

#include <algorithm>

namespace {

// The real values start with their count, here 4, followed by as many pairs of a* and b*. These
// numbers are thousandths, while the tolerance is in hundredths: 41000 means 41 and 250 means 2.5.
const ChartSteps kMeasured = {
    {"AN_AB_REAL_VAL", "4,41000,19000,41500,21000,39000,20500,42500,18500"},
    {"AN_AB_REF_VAL", "40000,20000"},
    {"AN_DELTA_E", "1.4"},
    {"AN_DELTA_L", "-0.6"},
    {"AN_E_TYP", "cmc"},
    {nFillColor, "ColWhite"},
    {"AN_HISTORY", "5"},
    {"AN_LABEL", "\\Magenta"},
    {"AN_REAL_COLOR", "200,90,80"},
    {"AN_REF_COLOR", "190,80,80"},
    {"AN_TOL2SCALE", "60"},
    {"AN_TOLERANCE", "250"},
    {"AN_TOLLAB_MODE", "S_IMAGE_ONLY"},
    {"AN_TOL_ICON", "Green"},
    {nDimension, "400,300"},
};

const wxColour kGood(150, 255, 170), kNearly(255, 255, 170), kBad(255, 170, 170), kEmpty(0, 0, 0);

class ColormeasTest : public ChartTest
{
protected:
    wxPoint Middle(ColormeasPart part)
    {
        const Rect place = ColormeasPlace(part, Dim(window.Get(display, nDimension)), false);
        return {place.pos.x + place.dim.w / 2, place.pos.y + place.dim.h / 2};
    }
    // Beside the middle of the canvas, where the reference stands.
    wxColour At(int x, int y) { return window.Pixel(display, Middle(kColorSpace) + wxPoint(x, y)); }
    wxColour BarE()
    {
        // The point is 4 pixels off the left and lower edges, where even a value well below the
        // tolerance has to show its colour.
        const Rect place = ColormeasPlace(kRangeBarE, {400, 300}, false);
        return window.Pixel(display, {place.pos.x + 4, place.pos.y + place.dim.h - 4});
    }
    // Just beside the middle, on the side of the value.
    wxColour BarL(int side) { return window.Pixel(display, Middle(kRangeBarL) + wxPoint(-6, -4 * side)); }

    // The base class is built before this initialiser runs, so Make can already use its window.
    WidgetBase* display = Make(ColormeasWidget::Dscr, "400,300");
};

} // namespace

TEST_F(ColormeasTest, ShowsTheSameValuesAlikeInWhateverWayTheyCome)
{
    const wxImage before = Picture(display);
    Send(display, kMeasured);
    const wxImage picture = Picture(display);
    EXPECT_GT(CountChanges(before, picture), 1000);

    // AN_REAL_COLOR and AN_TOL_ICON are missing here and keep their values. The rest differs from
    // kMeasured, the size included, so that it has to be replaced.
    const ChartSteps others = {{"AN_AB_REAL_VAL", "3,1000,-9000,0,0,500,600"},
                               {"AN_AB_REF_VAL", "0,-9000"},
                               {"AN_DELTA_E", "9"},
                               {"AN_DELTA_L", "7"},
                               {"AN_E_TYP", "ab"},
                               {nFillColor, "ColBlue"},
                               {"AN_HISTORY", "9"},
                               {"AN_LABEL", "\\Cyan"},
                               {"AN_REF_COLOR", "0,0,99"},
                               {"AN_TOL2SCALE", "10"},
                               {"AN_TOLERANCE", "0"},
                               {"AN_TOLLAB_MODE", "S_TEXT_ONLY"},
                               {nDimension, "500,320"}};
    // In reverse the size comes first instead of last, so the result must not depend on what was
    // known when a value arrived.
    ChartSteps reversed = kMeasured;
    std::ranges::reverse(reversed);
    for (const ChartSteps& steps : {kMeasured, reversed})
        for (const char* way : {"shown", "hidden", "held back"}) {
            SCOPED_TRACE(way);
            Send(display, others);
            // If the other values looked the same, the equality below would prove nothing.
            ASSERT_NE(CountChanges(picture, Picture(display)), 0);
            if (way == std::string("hidden"))
                Send(display, {{nVisible, nNo}});
            else if (way == std::string("held back"))
                display->UpdateEnable(false);
            Send(display, steps);
            if (way == std::string("hidden"))
                Send(display, {{nVisible, nYes}});
            else if (way == std::string("held back"))
                display->UpdateEnable(true);
            EXPECT_EQ(CountChanges(picture, Picture(display)), 0);
        }

    // This widget gets its values before it is a child, activated or shown. They have to be kept
    // until there is something to draw on.
    WidgetBase* const fresh = pTheWidgetFactory->Create("WC_COLORMEAS", &window.dialog, "fresh");
    Send(fresh, kMeasured);
    window.root->AddChild(fresh);
    fresh->Activate();
    fresh->Show(false);
    EXPECT_EQ(CountChanges(picture, Picture(fresh)), 0);
    EXPECT_EQ(log.Take(), "");
}

TEST_F(ColormeasTest, JudgesByTheToleranceInForce)
{
    const struct
    {
        const char *name, *value;
        // The steps build on each other. A difference of 1.5 is good at 250, near at 180 and
        // beyond the limit of 1.2 at 120. AN_TOL2SCALE is the good share in percent: 50 gives 2.5
        // * 0.5 = 1.25, so 1.5 is near, and 100 makes it good again. At 150 the limit equals the
        // value, which counts as bad, and a share of 900 doesn't widen that limit. A tolerance of
        // zero or less gives no judgement, and both points stay black.
        wxColour barE, barL;
    } steps[] = {
        {"AN_TOLERANCE", "250", kGood, kGood},    {"AN_TOLERANCE", "180", kNearly, kNearly},
        {"AN_TOLERANCE", "120", kBad, kBad},      {"AN_TOLERANCE", "250", kGood, kGood},
        {"AN_TOL2SCALE", "50", kNearly, kNearly}, {"AN_TOL2SCALE", "100", kGood, kGood},
        {"AN_TOLERANCE", "150", kBad, kBad}, // reached, not near
        {"AN_TOL2SCALE", "900", kBad, kBad},      {"AN_TOLERANCE", "0", kEmpty, kEmpty},
        {"AN_TOLERANCE", "-250", kEmpty, kEmpty},
    };
    Send(display, {{"AN_DELTA_E", "1.5"}, {"AN_DELTA_L", "1.5"}});
    for (const auto& [name, value, barE, barL] : steps) {
        Send(display, {{name, value}});
        EXPECT_EQ(BarE(), barE) << name << ' ' << value;
        EXPECT_EQ(BarL(1), barL) << name << ' ' << value;
    }
}

TEST_F(ColormeasTest, PlacesTheMeasuredColourBesideItsReference)
{
    // 82.5 pixels are the tolerance, here 10 units.
    Send(display,
         {{"AN_TOLERANCE", "1000"}, {"AN_AB_REF_VAL", "40000,20000"}, {"AN_AB_REAL_VAL", "1,44000,25000"}});
    // One unit takes 82.5 / 10 = 8.25 pixels. The value lies 44 - 40 = 4 units to the right and 25
    // - 20 = 5 units up, which is 33 and 41.25 pixels. Up is negative, as y counts downwards.
    EXPECT_EQ(At(33, -41), *wxBLACK);
    Send(display, {{"AN_AB_REF_VAL", "48000"}}); // b* stays
    EXPECT_EQ(At(-33, -41), *wxBLACK);
    Send(display, {{"AN_TOLERANCE", "2000"}});
    // Now 20 units share the 82.5 pixels, so the distances halve to 16.5 and 20.6.
    EXPECT_EQ(At(-16, -20), *wxBLACK);
    Send(display, {{"AN_TOLERANCE", "20"},
                   {"AN_AB_REF_VAL", "90000000,20000"},
                   {"AN_AB_REAL_VAL", "1,90000100,20000"}});
    // The tolerance is 0.2 units here, and the difference of 100 thousandths is half of it, thus
    // 41.25 pixels. It must not get lost beside a value of 90000 units.
    EXPECT_EQ(At(41, 0), *wxBLACK); // strong colours stay apart
}

// Neither the tolerance turns nor arrows appear for what is too small to be seen.
TEST_F(ColormeasTest, ShowsReferencesAlikeThatLieTogether)
{
    Send(display, kMeasured);
    for (const auto& [first, second] :
         {std::pair("0,20000", "1,20000"), std::pair("0,-20000", "-1,-20000"), std::pair("0,0", "9,0")}) {
        Send(display, {{"AN_AB_REF_VAL", first}});
        const wxImage picture = Picture(display);
        Send(display, {{"AN_AB_REF_VAL", second}});
        // The references differ by 0.009 units at the utmost. Some pixels may change from that,
        // but not as many as a turned ellipse would need.
        EXPECT_LT(CountChanges(picture, Picture(display)), 50) << first;
    }
}

TEST_F(ColormeasTest, ReportsAPressOnEachPart)
{
    // Relies on the parts being numbered from 0 without gaps up to kColormeasParts.
    for (int part = 0; part < kColormeasParts; ++part) {
        window.Press(display, Middle(static_cast<ColormeasPart>(part)));
        EXPECT_EQ(window.told.Take(), "chart.CB_ACTIVATED;") << part;
    }
}

TEST_F(ColormeasTest, StandsThatAPressTakesItsDialogAway)
{
    enum { kClosed, kOpenedAgain, kDeleted };
    for (const ColormeasPart part : {kRangeBarE, kColorSpace, kLabelColReal})
        for (const int end : {kClosed, kOpenedAgain, kDeleted}) {
            SCOPED_TRACE(std::to_string(part) + ' ' + std::to_string(end));
            WidgetBase* const dialog = window.Make(ContainerWidget, "dialog", {{nDimension, "400,300"}});
            WidgetBase* const large =
                window.Make(ColormeasWidget::Dscr, "large", {{nFillColor, "ColWhite"}}, dialog);
            Send(large, kMeasured);
            const wxImage picture = Picture(large);
            // Runs while the widget is still telling its press, so the widget loses its window, or
            // its life, in the middle of its own handler.
            window.react["large.CB_ACTIVATED"] = [&] {
                window.react.clear();
                dialog->Unactivate();
                if (end == kDeleted)
                    pTheWidgetFactory->Destroy(dialog);
                if (end == kOpenedAgain) {
                    dialog->Activate();
                    dialog->Show(true);
                }
            };
            // Middle computes with the size of display. That fits large as well, since kMeasured
            // has given it the same 400 by 300.
            window.Press(large, Middle(part));
            window.Dispatch();
            // The reaction empties the map itself, so this shows that it ran. For the same reason
            // the second press below finds the dialog staying open.
            EXPECT_TRUE(window.react.empty());
            EXPECT_EQ(window.told.Take(), "large.CB_ACTIVATED;");
            if (end == kOpenedAgain) {
                EXPECT_EQ(CountChanges(picture, Picture(large)), 0);
                window.Press(large, Middle(part));
                EXPECT_EQ(window.told.Take(), "large.CB_ACTIVATED;");
            }
            // In the third case the dialog is gone already and must not be destroyed twice.
            if (end != kDeleted)
                window.root->DestroyChild(dialog);
        }
}

TEST_F(ColormeasTest, SurvivesBadInput)
{
    Send(display, kMeasured);
    const wxImage picture = Picture(display);
    // Twenty digits exceed 64 bits, so reading them as an integer overflows. The 1e-300 below is
    // above zero as a double but becomes zero as a float.
    const std::string huge = "99999999999999999999";
    for (const auto& [name, value] : kMeasured)
        if (name != nDimension)
            for (const std::string& bad :
                 {std::string(), std::string("x,,"), "-" + huge, huge + ',' + huge + ',' + huge,
                  std::string("0"), std::string("1e-300")})
                Send(display, {{name, bad}});
    // The bad values are still in force here, so the layout for no room at all is computed with
    // them too.
    Send(display, {{nDimension, "0,0"}, {nDimension, "3,3"}});
    Send(display, kMeasured);
    EXPECT_EQ(CountChanges(picture, Picture(display)), 0);
}
