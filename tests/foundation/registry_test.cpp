/*
 * Registers functions by name and checks that the first one stays, that lookups need the whole
 * name and that names are listed in order.
 */
#include "foundation/registry.h"

#include <gmock/gmock.h>

namespace {

int One()
{
    return 1;
}
int Two()
{
    return 2;
}

} // namespace

TEST(Registry, TheFirstRegistrationOfANameStays)
{
    Registry<int (*)()> registry;
    EXPECT_TRUE(registry.Register("WC_B", One));
    EXPECT_FALSE(registry.Register("WC_B", Two));
    EXPECT_TRUE(registry.Register("WC_A", Two));
    EXPECT_EQ(registry.Find("WC_B"), &One);
    EXPECT_EQ(registry.Find("WC_"), nullptr);

    ListRdr<std::string> names{"before"};
    registry.QueryNames(names);
    EXPECT_THAT(names, testing::ElementsAre("before", "WC_A", "WC_B"));

    registry.Unregister("WC_B");
    EXPECT_EQ(registry.Find("WC_B"), nullptr);
    // Unregister frees the name, so another function can take it.
    EXPECT_TRUE(registry.Register("WC_B", Two));
}
