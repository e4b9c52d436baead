/*
 * Checks how the marks of a register are placed for display and how the register is written as
 * text. Placing spreads marks of equal height that are too close, shortens long vertical steps and
 * mirrors last. The cases are plain data, without a form or a machine.
 */
#include "forms/lists/reg_layout.h"

#include "support/decimal_comma.h"

#include <gtest/gtest.h>

#include <initializer_list>
#include <string>

namespace {

RegMarks Marks(std::initializer_list<dpnt> places, bool isMirrored = false)
{
    RegMarks marks;
    marks.isMirrored = isMirrored;
    for (const dpnt& place : places)
        marks.marks.push_back({std::to_string(marks.marks.size()), "", "", place, 0, 0, false, false});
    return marks;
}

// Takes a copy, so the marks of a case stay as they were. The casts cut off fractions.
std::string Placed(RegMarks marks)
{
    PlaceRegMarks(marks);
    std::string text;
    for (const auto& mark : marks.marks)
        text += std::to_string(static_cast<int>(mark.pos.x)) + ',' +
                std::to_string(static_cast<int>(mark.pos.y)) + ' ';
    return text;
}

} // namespace

TEST(RegLayout, SpreadsCloseMarksAndShortensGaps)
{
    // A close pair is spread about its middle, and the first mark goes left: 1100 and 1000 have
    // the middle 1050 and become 950 and 1150. The distance is 200, 450 or 800, depending on the
    // register's shape and size. A vertical step is cut to 1200, so 3000 and 3100 become 1200 and
    // 1300. Mirroring subtracts each place from the largest x and y.
    const struct
    {
        const char* what;
        RegMarks marks;
        const char* placed;
    } cases[] = {
        {"none", {}, ""},
        {"close, in a small wide register", Marks({{1000, 0}, {1100, 0}}), "950,0 1150,0 "},
        {"to the left", Marks({{1100, 0}, {1000, 0}}), "950,0 1150,0 "},
        {"far enough", Marks({{1000, 0}, {1250, 0}}), "1000,0 1250,0 "},
        {"at the limit", Marks({{1000, 0}, {1200, 0}}), "1000,0 1200,0 "},
        {"at other heights", Marks({{1000, 0}, {1100, 1}}), "1000,0 1100,1 "},
        {"in a large wide register", Marks({{6000, 0}, {5900, 0}}), "5725,0 6175,0 "},
        {"in a low tall register", Marks({{0, 500}, {100, 500}}), "-175,500 275,500 "},
        {"in a high tall register", Marks({{0, 5001}, {100, 5001}}), "-350,5001 450,5001 "},
        // The first pair moves the middle mark; the second is still reckoned from where it was.
        {"three in a row", Marks({{1000, 0}, {1100, 0}, {1200, 0}}), "950,0 1100,0 1250,0 "},
        {"long steps", Marks({{0, 0}, {0, 3000}, {0, 3100}}), "0,0 0,1200 0,1300 "},
        {"a long step back", Marks({{0, 3000}, {0, 0}}), "0,3000 0,1800 "},
        {"one, mirrored", Marks({{700, 300}}, true), "0,0 "},
        {"wide, mirrored", Marks({{0, 0}, {900, 300}}, true), "900,300 0,0 "},
        {"tall, mirrored", Marks({{0, 0}, {100, 3000}}, true), "100,1200 0,0 "},
        {"left of the corner", Marks({{-700, 0}, {0, 10}}, true), "700,10 0,0 "},
    };
    for (const auto& [what, marks, placed] : cases)
        EXPECT_EQ(Placed(marks), placed) << what;
}

TEST(RegLayout, WritesTheRegisterAsText)
{
    // Commas separate the fields, so a number must keep its point even in such a locale.
    const DecimalComma comma;
    if (!comma)
        GTEST_SKIP() << "no locale with a decimal comma";
    // The count is written as given, 7, although there are two marks.
    RegMarks marks{.id = "R1", .name = "Front", .count = 7, .isMirrored = false, .kind = 0, .marks = {}};
    marks.marks.push_back({"m1", "K", "0,0,0", {1234.5, -0.25}, 1, 2, true, false});
    marks.marks.push_back({"m2", "C", "-1,-1,-1", {1e9, 0}, 2, 0, false, true});
    EXPECT_EQ(GetRegisterText(marks), "R1,\\Front,7,m1,\\K,1234.500000,-0.250000,0,0,0,1,2,1,0,"
                                      "m2,\\C,1000000000.000000,0.000000,150,150,150,2,0,0,1,");
}
