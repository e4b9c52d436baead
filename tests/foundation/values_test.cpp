/*
 * Checks that texts, lists and pairs of the machine layer convert to and from standard strings,
 * and that they own their content. Copies are changed, moved from and assigned to themselves, and
 * the other object must keep its values.
 */
#include "foundation/values.h"

#include <gmock/gmock.h>

#include <utility>

TEST(Values, TextsPassBetweenTheMachineLayerAndStrings)
{
    const Str text = std::string("Größe\\1");
    EXPECT_STREQ(str_text(&text), "Größe\\1");
    EXPECT_EQ(std::string(text), "Größe\\1");
    EXPECT_EQ(ToString(text), "Größe\\1");
    EXPECT_EQ(ToString(Str()), "");
    // A null pointer counts as an empty text.
    EXPECT_EQ(ToString(Str(static_cast<const char*>(nullptr))), "");
}

// The sanitizers see a text that is shared, released twice or lost.
TEST(Values, CopiesAreIndependentAndMovesHandOver)
{
    Mstr list;
    for (const char* text : {"a", "b"}) {
        const Str element = text;
        mstr_add_elm(&list, &element);
    }
    Mstr copy = list;
    const Str c = "c";
    mstr_set(&copy, 0, &c);
    EXPECT_THAT(ToStrings(list), testing::ElementsAre("a", "b"));
    EXPECT_THAT(ToStrings(copy), testing::ElementsAre("c", "b"));
    EXPECT_EQ(ToString(Str(copy)), "c,b");

    list = std::move(copy);
    EXPECT_THAT(ToStrings(list), testing::ElementsAre("c", "b"));
    // Assigning a list to itself must not release the elements before they are copied.
    list = list;
    EXPECT_THAT(ToStrings(list), testing::ElementsAre("c", "b"));

    Strpair pair("name", "value");
    const Strpair same = pair;
    // Overwriting the source shows that "same" has texts of its own.
    pair = Strpair();
    EXPECT_EQ(ToString(pair.first) + ToString(pair.second), "");
    EXPECT_EQ(ToString(same.first) + '=' + ToString(same.second), "name=value");
}
