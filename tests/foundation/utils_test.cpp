/*
 * Runs tables of inputs through the helpers for splitting texts, reading numbers and rounding,
 * then tries the classes that join parameters, read fields and load files. Most expectations
 * concern the edges: empty input, missing separators, values beyond the range of the type, and
 * outputs that must stay as they were. Number reading is checked twice, the second time under a
 * locale with a decimal comma.
 */
#include "foundation/utils.h"

#include "foundation/cfg_rdr.h"
#include "support/config_dir.h"
#include "support/decimal_comma.h"
#include "support/log_catcher.h"

#include <gmock/gmock.h>

#include <limits>

using testing::ElementsAre;

TEST(Utils, SplitAtTheFirstSeparator)
{
    // Without a separator the whole text is the second part and the first becomes empty. An empty
    // text leaves both outputs alone, which the value "before" makes visible.
    const struct
    {
        const char *text, *first, *second;
    } cases[] = {
        {"app.dlg.button", "app", "dlg.button"},
        {"button", "", "button"},
        {".", "", ""},
        {"", "before", "before"},
    };
    for (const auto& [text, first, second] : cases) {
        SCOPED_TRACE(text);
        std::string a = "before", b = "before";
        SplitComponents(text, a, b, '.');
        EXPECT_EQ(a, first);
        EXPECT_EQ(b, second);
    }

    // Lists are taken apart piece by piece, with the rest as input and output.
    std::string piece, rest = "item,type,1,2";
    // The input is also the second output, so it must not be overwritten before both pieces have
    // been taken from it.
    SplitComponents(rest, piece, rest, ',');
    EXPECT_EQ(piece + '|' + rest, "item|type,1,2");

    std::vector<std::string> parts;
    SeparateComponents("", parts, ',');
    // Splits once and appends: the pieces are "10" and "20,30", while the empty text above has
    // added nothing.
    SeparateComponents("10,20,30", parts, ',');
    SeparateComponents("one", parts, ',');
    EXPECT_THAT(parts, ElementsAre("10", "20,30", "one"));

    // Here a text without a separator is the first part, unlike with SplitComponents().
    EXPECT_EQ(GetFirstComponent("a.b.c") + '|' + GetSecondComponent("a.b.c"), "a|b.c");
    EXPECT_EQ(GetFirstComponent("a") + '|' + GetSecondComponent("a"), "a|");
}

TEST(Utils, ListsKeepEmptyPieces)
{
    std::vector<std::string> texts{"before"};
    // The old content is replaced. Three separators give four pieces, yet an empty text gives
    // none.
    GetValueFromList("a,,b,", texts, ',');
    EXPECT_THAT(texts, ElementsAre("a", "", "b", ""));
    GetValueFromList("", texts, ',');
    EXPECT_THAT(texts, ElementsAre());

    std::vector<int> numbers{9};
    GetValueFromList(" 7,x,-3b,", numbers, ',');
    EXPECT_THAT(numbers, ElementsAre(7, 0, -3, 0));
}

TEST(Utils, ReplaceAllGoesOnBehindTheReplacement)
{
    // The first two letters become "a" and the search goes on behind it, so the third stays:
    // "aa-a". Looking at the replacement again would never end for "." and "..".
    EXPECT_EQ(ReplaceAll("aaa-a", "aa", "a"), "aa-a");
    EXPECT_EQ(ReplaceAll("a.b.", ".", ".."), "a..b..");
    EXPECT_EQ(ReplaceAll("abc", "", "x"), "abc");
}

TEST(Utils, ALiteralTextComesBackAsItWas)
{
    EXPECT_EQ(Literal(), "\\");
    // A text that starts with the mark itself gets a second one, and WithoutMark() takes off just
    // one.
    for (const char* text : {"", "1500", "\\a"})
        EXPECT_EQ(WithoutMark(Literal(text)), text);
    EXPECT_EQ(WithoutMark("1500"), "1500");
}

TEST(Utils, NumbersAreReadAlikeInEveryLocale)
{
    constexpr double kMax = std::numeric_limits<double>::max();
    // Reading stops at the first character that does not fit: "1e3" is 1 as an integer but 1000 as
    // a double. Values out of range end at the limits, and "info" and "nan" are not taken for
    // infinity or not-a-number.
    const struct
    {
        const char* text;
        int integer;
        double number;
    } cases[] = {
        {"", 0, 0},
        {"-", 0, 0},
        {" \t+12,5", 12, 12},
        {"-2.75mm", -2, -2.75},
        {".5", 0, 0.5},
        {"1e3", 1, 1000},
        {"+-5", 0, 0},
        {"--5", 0, 0},
        {"info", 0, 0},
        {"nan", 0, 0},
        {"-99999999999999999999", std::numeric_limits<int>::min(), -1e20},
        {"2147483648", std::numeric_limits<int>::max(), 2147483648.0},
        {"1e999", 1, kMax},
        {"-0.001e99999999999999999999", 0, -kMax},
        {"1000e-999", 1000, 0},
        {"1e-9999999999", 1, 0},
    };
    const auto check = [&] {
        for (const auto& [text, integer, number] : cases) {
            SCOPED_TRACE(text);
            EXPECT_EQ(ReadInt(text), integer);
            EXPECT_EQ(ReadDouble(text), number);
        }
        for (const char* text : {"", "--5", "-.", "nan"}) {
            SCOPED_TRACE(text);
            double value = 7;
            EXPECT_FALSE(ReadDouble(text, value));
            EXPECT_EQ(value, 7);
        }
    };
    check();
    // The locale is in force from here on. Where none is installed, the test is skipped, but the
    // check above has already run.
    const DecimalComma comma;
    if (!comma)
        GTEST_SKIP() << "no locale with a decimal comma";
    check();
}

TEST(Utils, ReadIntegerGoesByBaseOrPrefix)
{
    // Base 0 goes by the prefix: "0x1F" is hexadecimal, "-010" octal and thus -8, "10" decimal.
    EXPECT_EQ(ReadInteger("0x1F", 0), 31);
    EXPECT_EQ(ReadInteger("-010", 0), -8);
    EXPECT_EQ(ReadInteger("10", 0), 10);
    EXPECT_EQ(ReadInteger("0xff8000,", 16), 0xff8000);
    EXPECT_EQ(ReadInteger("0x", 10), 0);
    EXPECT_EQ(ReadInteger("-9223372036854775809", 10), std::numeric_limits<long long>::min());

    EXPECT_EQ(e_atol("fF", 16), 255);
    // A digit that the base does not have gives -1, and a base of 17 gives 0.
    EXPECT_EQ(e_atol("12", 2), -1);
    EXPECT_EQ(e_atol("-1", 10), -1);
    EXPECT_EQ(e_atol("1", 17), 0);
    EXPECT_EQ(e_atol("99999999999999999999", 10), std::numeric_limits<long>::max());
}

TEST(Utils, RoundingStaysInTheRangeOfInt)
{
    constexpr int kMin = std::numeric_limits<int>::min(), kMax = std::numeric_limits<int>::max();
    // The columns differ for halves below zero: -2.5 becomes -2 upwards, -3 away from zero and -2
    // when cut. The third value is the largest double below 0.5; adding 0.5 to it rounds to 1, so
    // a plain floor of the sum would be wrong.
    const struct
    {
        double value;
        int halfUp, halfAway, cut;
    } cases[] = {
        {2.5, 3, 3, 2},
        {-2.5, -2, -3, -2},
        {0.49999999999999994, 0, 0, 0},
        {-0.5, 0, -1, 0},
        {1e300, kMax, kMax, kMax},
        {-std::numeric_limits<double>::infinity(), kMin, kMin, kMin},
        {std::numeric_limits<double>::quiet_NaN(), 0, 0, 0},
    };
    for (const auto& [value, halfUp, halfAway, cut] : cases) {
        SCOPED_TRACE(value);
        EXPECT_EQ(RoundHalfUp(value), halfUp);
        EXPECT_EQ(RoundHalfAway(value), halfAway);
        EXPECT_EQ(ToInt(value), cut);
    }
    // The result is a double, so it may lie beyond the range of int.
    EXPECT_EQ(HalfUp(3e10 + 0.5), 3e10 + 1);
}

TEST(Paramlist, KeepsEmptyItems)
{
    Paramlist list;
    // The separator depends on whether an item came before, not on whether the string is still
    // empty.
    list.Insert("");
    list.Insert("a");
    list.Insert("");
    EXPECT_EQ(list.GetString(), ",a,");
    list.Reset();
    list.Insert("b");
    EXPECT_EQ(list.GetString(), "b");
}

TEST(FieldReader, GivesDefaultsForMissingFieldsOnly)
{
    // Each call takes the next field. The empty second one exists and reads as 0, not as the
    // default 9; defaults start after the fourth.
    FieldReader fields("name,,2.5,7");
    EXPECT_EQ(fields.Count(), 4);
    EXPECT_EQ(fields.Text("x"), "name");
    EXPECT_EQ(fields.Int(9), 0);
    EXPECT_EQ(fields.Double(9), 2.5);
    EXPECT_EQ(fields.Int(9), 7);
    EXPECT_EQ(fields.Text("x"), "x");
    EXPECT_EQ(fields.Int(9), 9);
    EXPECT_EQ(fields.Double(9.5), 9.5);
    EXPECT_EQ(FieldReader("").Count(), 0);
}

TEST(FieldReader, ALiteralTextMayHoldSeparators)
{
    // The argument tells how many fields at the end do not belong to a marked text. With 1,
    // "\1,5,,black" gives up "black" and keeps "\1,5,"; "\alone" has nothing to give up. Without
    // the mark one field is taken, as with "key".
    const struct
    {
        const char* text;
        int after;
        const char *literal, *rest;
    } cases[] = {
        {"\\1,5,,black", 1, "\\1,5,", "black"}, {"\\1,5", 0, "\\1,5", "none"}, {"key,5,black", 1, "key", "5"},
        {"\\alone", 1, "\\alone", "none"},      {"", 0, "", "none"},
    };
    for (const auto& [text, after, literal, rest] : cases) {
        SCOPED_TRACE(text);
        FieldReader fields(text);
        EXPECT_EQ(fields.Literal(after), literal);
        EXPECT_EQ(fields.Text("none"), rest);
    }
}

TEST(FileLoader, LeavesTheBufferEmptyAfterAFailure)
{
    // The length is given because the content holds a zero byte, at which the literal would
    // otherwise end.
    const std::string content("a\r\n\0b", 5);
    const ConfigDir dir({{"file", content}, {"empty", ""}});

    cpp_buf_t buffer;
    ASSERT_TRUE(FileLoader::Read(dir.Path("file").c_str(), buffer));
    EXPECT_EQ(std::string(buffer.data.get(), buffer.size), content);
    EXPECT_EQ(BufReader(buffer).GetName(), dir.Path("file")); // an error in its content names it
    {
        LogCatcher output;
        EXPECT_FALSE(FileLoader::Read(dir.Path("file").c_str(), buffer)); // still filled
        EXPECT_EQ(output.Take(), "####init fail\n");
    }

    cpp_buf_t empty;
    EXPECT_TRUE(FileLoader::Read(dir.Path("empty").c_str(), empty));
    EXPECT_EQ(empty.size, 0u);

    for (const char* name : {"missing", ""}) { // the latter is the folder
        SCOPED_TRACE(name);
        const std::string path = dir.Path(name);
        cpp_buf_t none;
        LogCatcher output;
        EXPECT_FALSE(FileLoader::Read(path.c_str(), none));
        EXPECT_EQ(none.data, nullptr);
        // Compares just the beginning of the message; what follows the path is left open.
        EXPECT_EQ(output.Take().rfind(" FileLoader::Read(" + path + ") ", 0), 0u);
    }
}
