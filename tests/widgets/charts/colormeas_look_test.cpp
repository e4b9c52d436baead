/*
 * Checks the pure calculations behind a colour measurement display: where its parts lie, which
 * font and circle size suit it, and which colours its arrows get. No window is needed, as each
 * function takes plain numbers or sizes and returns a result that is compared with a table.
 * Positions are compared as text in the order x, y, width, height.
 */
#include "widgets/charts/colormeas_look.h"

#include <gtest/gtest.h>

// The parts grow with the height and the group stays centred in the width. At 1024 by 768 the
// factor is 1.28, so 440 becomes 563. At 600 by 600 the sizes equal those at 800 by 600, but 200
// pixels of width are gone and the label moves left by half of that, from 90 to -10.
TEST(ColormeasLook, KeepsThePartsTogetherInTheMiddle)
{
    const struct
    {
        ColormeasPart part;
        Dim display;
        // With the icon the label becomes wider to the left and keeps its right edge: 220 + 26 and
        // 213 + 33 are both 246. It also moves up by 3 pixels.
        bool isTolIcon;
        const char* place;
    } cases[] = {
        {kRangeBarE, {800, 600}, false, "110,170,40,380"},
        {kRangeBarL, {800, 600}, false, "180,170,40,380"},
        {kColorSpace, {800, 600}, false, "240,110,440,440"},
        {kLabelColReal, {800, 600}, false, "170,0,70,100"},
        {kLabelColRef, {800, 600}, false, "101,0,70,100"},
        {kLabelInfo, {800, 600}, false, "260,0,320,100"},
        {kLabelTolValue, {800, 600}, false, "600,50,120,50"},
        {kLabelE, {800, 600}, false, "90,110,80,60"},
        {kLabelL, {800, 600}, false, "160,110,80,60"},
        {kLabelTol, {300, 200}, false, "220,0,26,16"},
        {kLabelTol, {300, 200}, true, "213,-3,33,16"},
        {kLabelTol, {120, 120}, true, "98,-2,20,10"},
        {kColorSpace, {1024, 768}, false, "308,141,563,563"},
        {kLabelTolValue, {1024, 768}, false, "768,64,153,64"},
        {kLabelE, {600, 600}, false, "-10,110,80,60"}, // a square one is too narrow
        {kColorSpace, {0, 0}, false, "0,0,0,0"},
    };
    for (const auto& [part, display, isTolIcon, place] : cases)
        EXPECT_EQ(ColormeasPlace(part, display, isTolIcon).GetString(), place) << display.GetString();
}

TEST(ColormeasLook, GrowsWithTheDisplay)
{
    const struct
    {
        int side;
        const char* font;
        int diameter;
    } cases[] = {{0, "helv8", 0},      {45, "helv8", 17},   {174, "helv8", 64},   {175, "helv10", 64},
                 {225, "helv12", 83},  {271, "helv12", 99}, {272, "helv12", 100}, {300, "helv14", 110},
                 {549, "helv18", 201}, {550, "helv24", 202}};
    for (const auto& [side, font, diameter] : cases) {
        // The short side is the height here and the width in the next check, so each function is
        // tested with a different side as the limit.
        EXPECT_STREQ(ColormeasFont({side + 100, side}), font);
        EXPECT_EQ(ColormeasDiameter({side, side + 100}), diameter);
    }
}

// References near the b axis, such as 0,50, get red and green; those near the a axis, such as
// -50,-10, get yellow and blue. Between them the pairs mix: 30,60 gives red and yellow, -50,-30
// green and blue. The order of the four colours is part of the result.
TEST(ColormeasLook, NamesTheHuesOnBothSidesOfTheReference)
{
    const std::string red = "255,170,170 ", green = "170,255,170 ", yellow = "255,255,150 ",
                      blue = "170,170,255 ";
    const std::string redGreen = red + green + green + red, yellowBlue = yellow + yellow + blue + blue;
    const struct
    {
        double a, b;
        std::string colours;
    } cases[] = {
        {100, 50, yellowBlue},
        {30, 60, red + yellow + yellow + red},
        {10, 60, redGreen},
        {0, 50, redGreen},
        {0, -50, redGreen},
        {-10, 60, redGreen},
        {-50, 20, yellowBlue},
        {-50, -10, yellowBlue},
        {-50, -30, green + green + blue + blue},
        {-10, -50, redGreen},
        {40, -60, redGreen},
        {40, -10, yellowBlue},
    };
    for (const auto& [a, b, colours] : cases) {
        std::string found;
        for (const char* colour : CalculateArrowColorCol(a, b))
            found += std::string(colour) + ' ';
        EXPECT_EQ(found, colours) << a << ',' << b;
    }
}

// The strongest channel moves by about 51 and the others keep their proportion: 200,150,100
// lightens to 251,188,125. Results stop at 0 and 255, and input outside that range is limited
// first, so 9999,-5,-9999 acts like pure red. The rows hold exact results, including a channel
// that is one off, as in 0,1,255.
TEST(ColormeasLook, DarkensAndLightensTheReference)
{
    const struct
    {
        int red, green, blue;
        const char *dark, *light;
    } cases[] = {
        {255, 0, 0, "204,0,0", "255,0,0"},
        {0, 0, 255, "0,0,204", "0,1,255"},
        {128, 128, 128, "77,77,77", "179,179,179"},
        {200, 150, 100, "148,111,74", "251,188,125"},
        {0, 0, 0, "0,0,0", "51,51,51"},
        {255, 255, 255, "204,204,204", "255,255,255"},
        {255, 255, 0, "204,203,0", "255,254,0"},
        {9999, -5, -9999, "204,0,0", "255,0,0"},
    };
    for (const auto& [red, green, blue, dark, light] : cases) {
        const ChromaColours colours = CalculateArrowColorCroma(red, green, blue);
        EXPECT_EQ(colours.dark + ' ' + colours.light, std::string(dark) + ' ' + light);
    }
}

// In these rows the answer is true exactly when x + y is not above 0: 3,-5 sums to -2 and gives
// true, 5,-3 sums to 2 and gives false. The tie 4,-4 counts as true.
TEST(ColormeasLook, TellsWhichEndOfTheLineHasMoreChroma)
{
    const struct
    {
        Point reference; // y counts down
        bool isEnd;
    } cases[] = {{{5, -3}, false}, {{3, -5}, true},  {{-5, 3}, true}, {{-3, 5}, false},
                 {{0, 3}, false},  {{-5, 0}, true},  {{5, 0}, false}, {{0, -5}, true},
                 {{4, -4}, true},  {{-4, -4}, true}, {{4, 4}, false}};
    for (const auto& [reference, isEnd] : cases)
        EXPECT_EQ(DoesLineEndBeyond(reference, {200, 200}), isEnd) << reference.GetString();
}
