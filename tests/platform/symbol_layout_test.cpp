#include "platform/symbol_layout.h"

#include <gtest/gtest.h>

namespace {

std::string Text(const CutPlate& plate)
{
    std::string text;
    if (plate.HasRoom())
        for (const Point& corner : plate.Corners())
            text += corner.GetString() + ' ';
    return text;
}

std::string Text(const UnitSigns& signs)
{
    return signs.icon.GetString() + ' ' + signs.text.GetPosString() + ' ' + signs.stateIcon.GetPosString();
}

} // namespace

TEST(SymbolLayout, PutsAPrintUnitIntoItsWindow)
{
    const struct
    {
        Dim window;
        const char* discs; // centre and radii
        const char* onDiscs;
        const char *frame, *body, *face;
        const char* onPlates;
    } cases[] = {
        {{100, 100},
         "50,50 48 38",
         "25,25,50,50 40,37 40,53",
         "40,0 99,0 99,99 0,99 0,40 ",
         "40,2 97,2 97,97 2,97 2,40 ",
         "41,5 94,5 94,75 5,75 5,41 ",
         "31,22,37,37 41,29 48,54"},
        {{120, 60},
         "60,30 28 22",
         "46,16,29,29 50,17 50,30",
         "24,0 119,0 119,59 0,59 0,24 ",
         "24,2 117,2 117,57 2,57 2,24 ",
         "25,5 114,5 114,45 5,45 5,25 ",
         "41,7,37,37 51,14 58,24"},
        // Plates that would fold over themselves are missing.
        {{100, 8},
         "50,4 2 1",
         "50,4,1,1 40,-9 40,1",
         "3,0 99,0 99,7 0,7 0,3 ",
         "3,2 97,2 97,5 2,5 2,3 ",
         "",
         "31,-13,37,37 41,-6 48,-15"},
        {{0, 0}, "0,0 -2 -1", "0,0,-1,-1 -10,-13 -10,-3", "", "", "", "-19,-15,37,37 -9,-8 -2,-21"},
    };
    for (const auto& [window, discs, onDiscs, frame, body, face, onPlates] : cases) {
        SCOPED_TRACE(window.GetString());
        const CiDesign ci(window);
        EXPECT_EQ(ci.centre.GetString() + ' ' + std::to_string(ci.outerRadius) + ' ' +
                      std::to_string(ci.innerRadius),
                  discs);
        EXPECT_EQ(Text(static_cast<const UnitSigns&>(ci)), onDiscs);
        const DwDesign dw(window);
        EXPECT_EQ(Text(dw.frame), frame);
        EXPECT_EQ(Text(dw.body), body);
        EXPECT_EQ(Text(dw.face), face);
        EXPECT_EQ(Text(static_cast<const UnitSigns&>(dw)), onPlates);
    }
}

TEST(SymbolLayout, PutsARegisterMarkIntoItsWindow)
{
    const struct
    {
        Dim window;
        int width;
        const char *discs, *rects, *text;
    } cases[] = {
        {{100, 100}, 1, "50,50 48 47", "2,2,96,96 3,3,94,94", "41,40,20,20"},
        {{120, 60}, 5, "60,30 28 23", "2,2,116,56 7,7,106,46", "51,20,20,20"},
        {{101, 50}, 30, "50,25 23 -7", "2,2,97,46 32,32,37,-14", "41,15,20,20"},
    };
    for (const auto& [window, width, discs, rects, text] : cases) {
        SCOPED_TRACE(window.GetString());
        const RegMarkShape mark(window, width);
        EXPECT_EQ(mark.centre.GetString() + ' ' + std::to_string(mark.outerRadius) + ' ' +
                      std::to_string(mark.innerRadius),
                  discs);
        EXPECT_EQ(mark.outer.GetString() + ' ' + mark.inner.GetString(), rects);
        EXPECT_EQ(mark.text.GetString(), text);
    }
}
