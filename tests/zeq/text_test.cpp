#include "zeq/texts.h"

#include <gtest/gtest.h>

#include <climits>
#include <string>

TEST(Str, UnsetAndNullReadAsTheEmptyText)
{
    const Text empty;
    const Text other("a");
    EXPECT_STREQ(str_text(nullptr), "");
    EXPECT_STREQ(str_text(&empty), "");
    EXPECT_EQ(str_equal(nullptr, &empty), 1);
    EXPECT_EQ(str_equal(&other, &empty), 0);
    EXPECT_EQ(str_findchr(nullptr, 'a', 0), -1);

    Text text("x");
    EXPECT_EQ(str_ccat(&text, nullptr), 0);
    EXPECT_EQ(str_cat(&text, nullptr), 0);
    EXPECT_EQ(std::string(text), "x");
    EXPECT_EQ(str_copy(&text, nullptr), 0);
    EXPECT_EQ(text.len, 0);
}

TEST(Str, TakesTextsThatLieInItself)
{
    Text text("abc");
    EXPECT_EQ(str_cat(&text, &text), 0);
    EXPECT_EQ(std::string(text), "abcabc");
    EXPECT_EQ(str_ccat(&text, text.chars + 4), 0);
    EXPECT_EQ(std::string(text), "abcabcbc");
    EXPECT_EQ(str_assign(&text, text.chars + 5), 0);
    EXPECT_EQ(std::string(text), "cbc");
    EXPECT_EQ(str_substr(&text, &text, 1, 1), 0);
    EXPECT_EQ(std::string(text), "b");
    EXPECT_EQ(text.len, 1);
}

TEST(Str, CutsAndChangesOnlyWhatIsThere)
{
    const struct
    {
        int start, count, result;
        const char* text;
    } cases[] = {
        {0, 2, 0, "ab"}, {1, INT_MAX, 0, "bcd"}, {4, 1, 0, ""},      {INT_MAX, INT_MAX, 0, ""},
        {2, 0, 0, ""},   {-1, 2, -1, "old"},     {0, -1, -1, "old"},
    };
    const Text text("abcd");
    for (const auto& [start, count, result, expected] : cases) {
        SCOPED_TRACE(std::to_string(start) + ',' + std::to_string(count));
        Text out("old");
        EXPECT_EQ(str_substr(&text, &out, start, count), result);
        EXPECT_EQ(std::string(out), expected);
    }

    Text pair("1,2,3");
    EXPECT_EQ(str_findchr(&pair, ',', 2), 3);
    EXPECT_EQ(str_findchr(&pair, ',', 4), -1);
    EXPECT_EQ(str_findchr(&pair, ',', INT_MAX), -1);
    EXPECT_EQ(str_setchar(&pair, 1, ':'), 0);
    EXPECT_LT(str_setchar(&pair, 5, 'x'), 0);
    EXPECT_LT(str_setchar(&pair, -1, 'x'), 0);
    EXPECT_EQ(std::string(pair), "1:2,3");
}

TEST(Mstr, AnIndexOutsideChangesNothing)
{
    List list("a,b");
    Text out("old");
    const Text text("x");
    for (const int index : {-1, 2, INT_MIN, INT_MAX}) {
        EXPECT_LT(mstr_set(&list, index, &text), 0);
        EXPECT_LT(mstrrep_get(&list, index, &out), 0);
    }
    EXPECT_LT(mstr_resize(&list, -1), 0);
    EXPECT_EQ(std::string(list), "a,b");
    EXPECT_EQ(std::string(out), "old");
}

TEST(Mstr, GrowsWithEmptyTextsAndTakesItsOwn)
{
    List list("a,b");
    EXPECT_EQ(mstr_resize(&list, 4), 0);
    EXPECT_EQ(std::string(list), "a,b,,");
    EXPECT_EQ(mstr_resize(&list, 1), 0);
    for (int i = 0; i < 100; ++i)
        ASSERT_EQ(mstr_add_elm(&list, &list.elm[0]), 0);
    EXPECT_EQ(list.count, 101);
    EXPECT_STREQ(str_text(&list.elm[100]), "a");
    EXPECT_EQ(mstr_from_str(&list, &list.elm[0]), 0);
    EXPECT_EQ(std::string(list), "a");
}

TEST(Mstr, FindsAndCompares)
{
    const List list("a,b,a"), longer("a,b,a,c"), reordered("b,a,a"), same("a,b,a");
    const Text a("a"), absent("x");
    EXPECT_EQ(mstrrep_find(&list, 0, &a), 0);
    EXPECT_EQ(mstrrep_find(&list, 1, &a), 2);
    EXPECT_EQ(mstrrep_find(&list, 0, &absent), 3);
    EXPECT_EQ(mstrrep_find(&list, 7, &a), 3);
    EXPECT_EQ(mstrrep_cmp(&list, &same), 0);
    EXPECT_NE(mstrrep_cmp(&list, &longer), 0);
    EXPECT_NE(mstrrep_cmp(&list, &reordered), 0);
}

TEST(Mstr, DifferenceKeepsTheOrder)
{
    const struct
    {
        const char *a, *b, *out;
    } cases[] = {{"d,a,c,b", "c,x", "d,a,b"}, {"a,b", "b,a", ""}, {"", "a", ""}, {"b,a", "", "b,a"}};
    for (const auto& [a, b, expected] : cases) {
        SCOPED_TRACE(a);
        List from(a);
        const List other(b);
        EXPECT_EQ(mstr_diff(&from, &other, &from), 0); // also into the list itself
        EXPECT_EQ(std::string(from), expected);
    }
}

TEST(Mstrpair, ReadsAndWritesFields)
{
    const struct
    {
        const char* text;
        int count;
        const char *first, *second, *written;
    } cases[] = {
        {"Name:string,Rect:drect", 2, "Name", "string", "Name:string,Rect:drect"},
        {"a:b:c", 1, "a", "b:c", "a:b:c"},
        {"a", 1, "a", "", "a:"},
    };
    mstrpair list;
    mstrpair_init(&list);
    strpair pair;
    strpair_init(&pair);
    for (const auto& [text, count, first, second, written] : cases) {
        SCOPED_TRACE(text);
        const Text in(text);
        EXPECT_EQ(mstrpair_from_str(&list, &in), 0);
        EXPECT_EQ(list.count, count);
        EXPECT_EQ(mstrpairrep_get(&list, 0, &pair), 0);
        EXPECT_STREQ(str_text(&pair.first), first);
        EXPECT_STREQ(str_text(&pair.second), second);
        Text out;
        EXPECT_EQ(mstrpair_tostr(&list, &out), 0);
        EXPECT_EQ(std::string(out), written);
    }
    EXPECT_LT(mstrpairrep_get(&list, 1, &pair), 0);
    EXPECT_EQ(mstrpair_resize(&list, 2), 0);
    EXPECT_EQ(mstrpair_set(&list, 1, &list.elm[0]), 0);
    EXPECT_STREQ(str_text(&list.elm[1].first), "a");
    EXPECT_EQ(mstrpair_copy(&list, &list), 0);
    EXPECT_EQ(list.count, 2);
    strpair_term(&pair);
    mstrpair_term(&list);
}
