/*
 * Turns values into texts and back with the Dt classes and checks the edges: incomplete texts,
 * sums beyond int, wrong counts, masks for decimals, and addresses of arrays passed as text. The
 * converters write to output arguments, so several tests give these a start value or use one
 * variable as input and output. Warnings are compared through a LogCatcher.
 */
#include "foundation/data_typ.h"

#include "support/decimal_comma.h"
#include "support/log_catcher.h"

#include <gtest/gtest.h>

#include <limits>

TEST(DataTypes, TextsOfAnotherShapeLeaveTheOutputsAsTheyAre)
{
    const auto two = [](const char* text) {
        // Different negative start values show which outputs StrToValue left alone.
        int a = -1, b = -2;
        Dt2Ints::StrToValue(text, a, b);
        return Dt2Ints::ValueToStr(a, b);
    };
    const auto four = [](const char* text) {
        int a = -1, b = -2, c = -3, d = -4;
        Dt4Ints::StrToValue(text, a, b, c, d);
        return Dt4Ints::ValueToStr(a, b, c, d);
    };
    const auto colour = [](const char* text) {
        int r = -1, g = -2, b = -3;
        DtColor::StrToValue(text, r, g, b);
        return std::to_string(r) + ',' + std::to_string(g) + ',' + std::to_string(b);
    };
    const struct
    {
        std::string result;
        // A number before the last one counts only if a comma follows it: "1,2" read as four
        // numbers sets the first to 1 and leaves the other three. Numbers beyond the wanted count
        // are dropped. Of a hexadecimal colour the lowest 24 bits count, so 0xFF0a0B0C gives
        // 10,11,12.
        const char* expected;
    } cases[] = {
        {two("7"), "-1,-2"},
        {two(",5"), "0,5"},
        {two("5, 6,7"), "5,6"},
        {four("1"), "-1,-2,-3,-4"},
        {four("1,2"), "1,-2,-3,-4"},
        {four("1,2,3"), "1,2,-3,-4"},
        {four("1,2,3,4,5"), "1,2,3,4"},
        {colour(""), "0,0,0"},
        {colour("red"), "-1,-2,-3"},
        {colour("255,128"), "255,-2,-3"},
        {colour("1,2,3"), "1,2,3"},
        {colour("0xff8000"), "255,128,0"},
        {colour(" 0xFF0a0B0C"), "10,11,12"},
    };
    for (const auto& [result, expected] : cases)
        EXPECT_EQ(result, expected);
}

TEST(DataTypes, OffsetsStayInTheRangeOfInt)
{
    std::string text = "10,20";
    // The same string is input and output, so the input must be read before the result is written.
    Dt2Ints::AddOffset(text, "5,-5", text);
    EXPECT_EQ(text, "15,15");
    Dt2Ints::SubOffset(text, "7", text); // without "," it is 0,0
    EXPECT_EQ(text, "15,15");
    // Both results pass the range and stop at its ends: -2147483648 - 1 stays as it is, and 0 +
    // 2147483648 becomes 2147483647.
    Dt2Ints::SubOffset("-2147483648,0", "1,-2147483648", text);
    EXPECT_EQ(text, "-2147483648,2147483647");
}

TEST(DataTypes, OutOfRangeLooksAtEachNumber)
{
    EXPECT_FALSE(DtInt::OutOfRange("5", ""));
    EXPECT_FALSE(DtInt::OutOfRange("5", "1,5"));
    EXPECT_TRUE(DtInt::OutOfRange("6", "1,5"));
    // The limits come as a pair of minimum and maximum for each number. Here 1 fits into 0 to 5,
    // but 9 does not.
    EXPECT_TRUE(Dt2Ints::OutOfRange("1,9", "0,5,0,5"));
    EXPECT_FALSE(Dt4Ints::OutOfRange("1,2,3,4", "0,5,0,5,0,5,0,5"));

    // If the counts do not match, the answer is "not out of range" and a line in the log.
    LogCatcher output;
    EXPECT_FALSE(DtInt::OutOfRange("9", "1"));
    EXPECT_FALSE(Dt2Ints::OutOfRange("9", "0,5,0,5"));
    EXPECT_EQ(output.Take(), "CheckOutOfRange - invalid number of min/max\n"
                             "CheckOutOfRange - invalid number of values\n");
}

TEST(DataTypes, ColoursAsText)
{
    // Of each part the low byte is used: 256 gives 00, -1 gives ff and 15 gives 0f.
    EXPECT_EQ(DtColor::ValueToStr(256, -1, 15), "0x00ff0f");
    EXPECT_EQ(DtColor::ValueToStr(0xabcdefL), "0xabcdef");
    EXPECT_TRUE(DtColor::isDarkColor(0, 0, 255));
    EXPECT_FALSE(DtColor::isDarkColor(128, 128, 128));
}

TEST(DataTypes, AMaskGivesDecimalsAndWidth)
{
    const struct
    {
        double value;
        // The length of the mask is the least width, and the places behind its point are the
        // decimals: "###.##" makes 3.14 six characters wide. A longer number is not cut. An empty
        // mask means two decimals, and flag 1 leaves out the padding.
        const char *mask, *alignment;
        int flags;
        const char* text;
    } cases[] = {
        {3.14159, "", "S_TEXT_RIGHT", 0, "3.14"},           {3.14159, "###.##", "S_TEXT_RIGHT", 0, "  3.14"},
        {3.14159, "###.##", "S_TEXT_RIGHT", 1, "3.14"},     {3.14159, "###.##", "S_TEXT_CENTER", 0, "3.14  "},
        {2.5, "####", "S_TEXT_RIGHT", 0, "   2"},           {0.5, ".###", "S_TEXT_RIGHT", 0, "0.500"},
        {-12345.678, "##.#", "S_TEXT_LEFT", 0, "-12345.7"},
    };
    const auto check = [&] {
        for (const auto& [value, mask, alignment, flags, text] : cases) {
            SCOPED_TRACE(mask);
            EXPECT_EQ(DtDouble::ValueToFormattedStr(value, alignment, mask, flags), text);
        }
        EXPECT_EQ(DtDouble::ValueToStr(0.1), "0.100000");
        EXPECT_EQ(DtDouble::StrToFormattedStr("1234.5", "", "", 0), "1234.50");
    };
    check();
    // A sign, the 309 digits of the largest double, the point and 400 decimals: no fixed buffer
    // length may cut the text.
    EXPECT_EQ(FixedText(-std::numeric_limits<double>::max(), 400).size(), 1 + 309 + 1 + 400u);
    const DecimalComma comma;
    if (!comma)
        GTEST_SKIP() << "no locale with a decimal comma";
    // Runs the same checks with a decimal comma in the locale; the texts must still have a point.
    check();
}

TEST(DataTypes, OnlyALentArrayIsReadBehindAnAddress)
{
    const int numbers[] = {1, 2, 3};
    void* address = nullptr;
    int count = 0;
    const std::string text = DtBuffer::ValueToStr(numbers, 3);
    DtBuffer::StrToValue(text, address, count);
    EXPECT_EQ(address, numbers);
    EXPECT_EQ(count, 3);
    EXPECT_EQ(LentBuffer<int>(address, 3), nullptr);
    {
        // The address can be turned back into a pointer only while a loan of that array exists.
        const BufferLoan loan(numbers, 3);
        {
            // The end of this shorter loan must not end the outer one, which still covers three
            // numbers.
            const BufferLoan again(numbers, 2); // a command sent from within a command
        }
        EXPECT_EQ(LentBuffer<int>(address, 3), numbers);
        // A longer count, a negative one, another element type or an address within the array
        // gives null.
        EXPECT_EQ(LentBuffer<int>(address, 4), nullptr);
        EXPECT_EQ(LentBuffer<int>(address, -1), nullptr);
        EXPECT_EQ(LentBuffer<unsigned>(address, 3), nullptr);
        EXPECT_EQ(LentBuffer<int>(numbers + 1, 1), nullptr);
    }
    EXPECT_EQ(LentBuffer<int>(address, 3), nullptr);

    DtBuffer::StrToValue("0x10", address, count);
    EXPECT_EQ(address, nullptr);
    EXPECT_EQ(count, 0);
}

TEST(DataTypes, ALeadingBackslashMarksATextToShowAsItIs)
{
    LogCatcher output;
    EXPECT_EQ(DtAutoMbText::GetText(""), "");
    EXPECT_EQ(DtAutoMbText::GetText("\\Hello"), "Hello");
    EXPECT_EQ(DtAutoMbText::GetText("\\"), "");
    EXPECT_EQ(output.Take(), "");
    EXPECT_EQ(DtAutoMbText::GetText("KEY"), "???");
    // The backslashes between the question marks keep the compiler from reading a trigraph; they
    // are not part of the text.
    EXPECT_EQ(output.Take(), "Attrib: Text Manager not found\ntext = ->?\?\?<-\n");
}
