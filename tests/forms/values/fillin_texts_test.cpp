#include "forms/values/fillin_texts.h"

#include "support/decimal_comma.h"

#include <gtest/gtest.h>

TEST(FillinTexts, AreThoseOfTheOperatorAndOfTheMachine)
{
    const DecimalComma comma;
    const UnitDescriptor bar("\\bar", "PRESSURE", "999.999", 1000, 1);
    const struct
    {
        std::string type;
        const UnitDescriptor* unit;
        std::string mask, value, shown, entry, sent;
    } cases[] = {
        {"double", nullptr, "", "3.14159", "\\3.14", "\\12.5", "12.5"},
        {"double", nullptr, "9999", "1499.6", "\\1500", "\\", ""},
        {"double", &bar, "999.999", "2500", "\\2.500", "\\1.25", "1250.000000"},
        {"double", &bar, "999.9", "-50", "\\-0.1", "\\0", "0.000000"},
        {"double", &bar, "999.9", "", "\\", "\\", "none"},
        {"double", &bar, "999.9", "", "\\", "\\-", "none"},
        {"double", &bar, "999.9", "", "\\", "\\1,9", "none"}, // not 1
        {"double", nullptr, "", "", "\\", "7", "7"},          // a field without the mark
        {"double", nullptr, "", "---", "\\", "\\7", "7"},
        {"string", &bar, "", "KEY", "KEY", "\\KEY", "\\KEY"},
        {"interpreted_string", nullptr, "", "abc", "\\abc", "\\\\abd", "\\abd"},
        {"interpreted_string", nullptr, "", "", "\\", "", ""},
        {"other", nullptr, "", "12", "\\12", "\\13", "\\13"},
    };
    for (const auto& [type, unit, mask, value, shown, entry, sent] : cases) {
        SCOPED_TRACE(type + ' ' + mask + ' ' + value);
        FillinTexts texts;
        texts.type = type;
        if (unit)
            texts.unit = *unit;
        texts.SetMask(mask);
        EXPECT_EQ(texts.GetShown(value), shown);
        EXPECT_EQ(texts.GetEntered(entry).value_or("none"), sent);
    }
}

TEST(FillinTexts, GiveTheLimits)
{
    const DecimalComma comma;
    const UnitDescriptor bar("\\bar", "PRESSURE", "999.9", 1000, 1);
    const struct
    {
        std::string type;
        const UnitDescriptor* unit;
        std::string mask, info, min, max;
    } cases[] = {
        {"double", nullptr, "", "0,100", "\\0.00    ", "\\100.00  "},
        {"double", &bar, "999.9", "500,6000000", "\\0.5  ", "\\6000.0"}, // a long one is not cut
        {"double", nullptr, "", "", "\\", "\\"},
        {"double", nullptr, "", "5", "\\", "\\"},
        {"string", nullptr, "", "A,Z", "A", "Z"},
        {"string", nullptr, "", "", "", ""},
    };
    for (const auto& [type, unit, mask, info, min, max] : cases) {
        SCOPED_TRACE(type + ' ' + info);
        FillinTexts texts;
        texts.type = type;
        if (unit)
            texts.unit = *unit;
        texts.SetMask(mask);
        texts.SetMask(""); // changes nothing
        const LimitTexts limits = texts.GetLimits(info);
        EXPECT_EQ(limits.min, min);
        EXPECT_EQ(limits.max, max);
    }
}
