#include "support/decimal_comma.h"
#include "zeq/record.h"
#include "zeq/texts.h"

#include <gtest/gtest.h>

#include <cfloat>
#include <cstdint>
#include <string>

namespace {

// Reads the text as a field of the given type and writes it again. "-" when it can't be read.
std::string ReadAndWrite(const char* type, const char* text)
{
    const rcrdattrdef table[] = {{"Field", type}, {nullptr, nullptr}};
    rcrddscr layout;
    EXPECT_EQ(rcrddef_dscr_init(&layout, table), 0);
    mrcrd rows(layout);
    EXPECT_EQ(mrcrd_resize(&rows, 1), 0);

    const Text in(text);
    Text out("-");
    const int read = mrcrd_settext(&rows, 0, "Field", &in);
    EXPECT_EQ(mrcrdrep_gettext(&rows, 0, "Field", &out), read);
    return out;
}

void CheckTextForms()
{
    const struct
    {
        const char *type, *text, *written;
    } cases[] = {
        {"string", " a\\b\"\xc3\xa4 ", " a\\b\"\xc3\xa4 "},
        {"int16", "-32768", "-32768"},
        {"int16", "32768", "-"},
        {"int32", " +2147483647 ", "2147483647"},
        {"int32", "12x", "-"},
        {"int32", "", "-"},
        {"uint32", "4294967295", "4294967295"},
        {"uint32", "-1", "-"},
        {"double", "100000", "100000"},
        {"double", "0.1", "0.1"},
        {"double", "-2.5", "-2.5"},
        {"double", "1234567.875", "1234567.875"},
        {"double", "1e-7", "0.0000001"},
        {"double", "2,5", "-"},
        {"double", "inf", "-"},
        {"double", "nan", "-"},
        {"double", "1e999", "-"},
        {"bool", "1", "1"},
        {"bool", "0", "0"},
        {"bool", "2", "-"},
        {"strpair", "a,b,c", "a,b,c"},
        {"strpair", "a", "-"},
        {"rgb24", "0x0a20FF", "0x0a20ff"},
        {"rgb24", "0x1000000", "-"},
        {"rgb24", "255", "-"},
        {"lpnt", " 3 , -4 ", "3,-4"},
        {"lpnt", "3", "-"},
        {"lrect", "1,2,3,4", "1,2,3,4"},
        {"lrect", "1,2,3", "-"},
        {"dpnt", "0.5,-1000000", "0.5,-1000000"},
        {"dpnt", "1,2,3", "-"},
        {"drect", "1.5, 2, 3, 4.25", "1.5,2,3,4.25"},
        {"ymddate", "2024-03-05", "2024-03-05"},
        {"ymddate", "2024-2-29", "2024-02-29"},
        {"ymddate", "2023-02-29", "-"},
        {"ymddate", "2024-13-01", "-"},
        {"hmstime", "07:05:09", "07:05:09"},
        {"hmstime", "7:05", "07:05:00"},
        {"hmstime", "24:00:00", "-"},
        {"hmstime", "07:05:", "-"},
        {"mstr", "a,,b", "a,,b"},
        {"mstr", "", ""},
        {"mstrpair", "Name:string,Rect:drect", "Name:string,Rect:drect"},
        {"image", "4x4", "-"},
    };
    for (const auto& [type, text, written] : cases) {
        SCOPED_TRACE(std::string(type) + ' ' + text);
        EXPECT_EQ(ReadAndWrite(type, text), written);
    }
}

} // namespace

TEST(TextForms, ReadAndWrite)
{
    CheckTextForms();
}

TEST(TextForms, DoNotDependOnTheLocale)
{
    const DecimalComma comma;
    if (!comma)
        GTEST_SKIP() << "no locale with a decimal comma can be made";
    CheckTextForms();
}

TEST(TextForms, EveryDoubleReadsBackExactly)
{
    for (const double value :
         {1e300, -DBL_MAX, DBL_MIN, -DBL_TRUE_MIN, 2.2250738585072011e-308, 1 / 3.0, 1e23}) {
        SCOPED_TRACE(value);
        Text text;
        double back = 0;
        EXPECT_EQ(double_to_str(&text, value), 0);
        EXPECT_EQ(std::string(str_text(&text)).find_first_not_of("-.0123456789"), std::string::npos);
        EXPECT_EQ(str_to_double(&text, &back), 0);
        EXPECT_EQ(back, value);
    }
}

TEST(TextForms, WhatAFailedReadLeaves)
{
    const Text three("1, 2,3"), text("none");
    dpnt point = {8, 9};
    EXPECT_LT(str_to_dpnt(&three, &point), 0);
    EXPECT_EQ(point.x, 8);

    drect rect = {6, 7, 8, 9};
    EXPECT_LT(str_to_drect(&three, &rect), 0);
    EXPECT_EQ(rect.right, 3);
    EXPECT_EQ(rect.bottom, 9);

    strpair pair;
    strpair_init(&pair);
    EXPECT_EQ(str_to_strpair(&three, &pair), 0);
    EXPECT_STREQ(str_text(&pair.second), " 2,3");
    EXPECT_LT(str_to_strpair(&text, &pair), 0);
    EXPECT_STREQ(str_text(&pair.first), "");
    EXPECT_STREQ(str_text(&pair.second), "");
    strpair_term(&pair);

    ymddate date = {2024, 3, 5};
    EXPECT_LT(str_to_ymddate(&text, &date), 0);
    EXPECT_EQ(date, ymddate());
    hmstime time = {7, 5, 9};
    EXPECT_LT(str_to_hmstime(&text, &time), 0);
    EXPECT_EQ(time, hmstime());
}

TEST(TextForms, BasesAndAddresses)
{
    Text text;
    EXPECT_EQ(int16_to_str(&text, -32768, 2), 0);
    EXPECT_STREQ(str_text(&text), "-1000000000000000");
    EXPECT_EQ(uint32_to_str(&text, 0xffffffff, 16), 0);
    EXPECT_STREQ(str_text(&text), "ffffffff");
    EXPECT_LT(int32_to_str(&text, 1, 1), 0);
    EXPECT_LT(int32_to_str(&text, 1, 37), 0);
    EXPECT_EQ(ptr_to_str(&text, nullptr), 0);
    EXPECT_STREQ(str_text(&text), "0x0");
    EXPECT_EQ(ptr_to_str(&text, &text), 0);
    EXPECT_EQ(std::stoull(str_text(&text), nullptr, 0), reinterpret_cast<std::uintptr_t>(&text));
}
