/*
 * Checks the conversion by factor and divisor, and what an update reports.
 */
#include "pf/unit_descriptor.h"

#include "support/log_catcher.h"

#include <gtest/gtest.h>

TEST(UnitDescriptor, ConvertsToTheBaseUnitAndBack)
{
    LogCatcher log;
    const struct
    {
        // To the base unit a value is multiplied by the factor and divided by the divisor: 2.5 * 1
        // / 4 = 0.625, and back 2.5 * 4 / 1 = 10. If either is 0 the value stays as it is; both 0
        // is accepted without a message.
        double factor, divisor;
        double toBase, fromBase;
        const char* error;
    } cases[] = {
        {1000, 1, 2500, 0.0025, ""},
        {1, 4, 0.625, 10, ""},
        {3, 3, 2.5, 2.5, ""},
        {0, 0, 2.5, 2.5, ""},
        // No infinite value reaches the screen or the machine.
        {0, 4, 2.5, 2.5, "UnitDescriptor(mm) failure - factor 0, divisor 4\n"},
        {4, 0, 2.5, 2.5, "UnitDescriptor(mm) failure - factor 4, divisor 0\n"},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(testing::Message() << test.factor << "/" << test.divisor);
        const UnitDescriptor unit("l", "mm", "%f", test.factor, test.divisor);
        EXPECT_DOUBLE_EQ(unit.convertToBaseUnit(2.5), test.toBase);
        EXPECT_DOUBLE_EQ(unit.convertFromBaseUnit(2.5), test.fromBase);
        EXPECT_EQ(log.Take(), test.error);
    }
}

TEST(UnitDescriptor, TellsWhetherAnUpdateChangedIt)
{
    UnitDescriptor unit("l", "mm", "0.0", 1000, 1);
    EXPECT_FALSE(unit.update("l", "0.0", 1000, 1));
    EXPECT_TRUE(unit.update("l", "0.00", 1000, 1));
    EXPECT_EQ(unit.GetFormat(), "0.00");
    EXPECT_TRUE(unit.IsActive());
    // With factor and divisor both 1 there is nothing to convert, so the unit is no longer active.
    EXPECT_TRUE(unit.update("l", "0.00", 1, 1));
    EXPECT_FALSE(unit.IsActive());
}
