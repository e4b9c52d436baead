#include "platform/text_entry.h"

#include "foundation/utils.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

namespace {

// What is seen: "ab|c" with the caret, "[ab|]c" with a selection.
std::string Shown(const TextEntry& entry)
{
    std::string text = entry.GetShown();
    const auto [from, to] = entry.GetSelection();
    if (from != to)
        text.insert(to, "]");
    text.insert(entry.GetCaret(), "|");
    if (from != to)
        text.insert(from, "[");
    return text;
}

// Gives how many of the keys, which stand between blanks, edited the text.
int Press(TextEntry& entry, const std::string& keys, const TextRows& rows = {})
{
    std::vector<std::string> list;
    GetValueFromList(keys, list, ' ');
    int edits = 0;
    for (const std::string& key : list)
        edits += entry.Key(key, rows);
    return edits;
}

} // namespace

TEST(TextEntry, FollowsTheKeysWithinItsLimits)
{
    const struct
    {
        const char* start;
        int caret;
        const char* keys;
        const char* shown;
        int edits;
    } cases[] = {
        {"", 0, "a b 00 sKeyCursorLeft x", "ab0x|0", 4},
        {"abc", 1, "x", "ax|bc", 1},
        {"abcde", 2, "x", "ab|cde", 1}, // full
        {"abcd", 2, "xyz", "abxyz|cd", 1},
        {"abcde\nf", 7, "g", "abcde\nfg|", 1}, // the limit is that of a line
        {"abcde", 2, "sKeyEinfg x yz 1", "abxyz1|", 3},
        {"abcde\nf", 4, "sKeyEinfg x y", "abcdx|\nf", 2}, // never the end of the line
        {"abcde", 2, "sKeyEinfg sKeyEinfg x", "ab|cde", 1},
        {"abc", 0, "sKeyBackspace", "|abc", 1},
        {"abc", 2, "sKeyBackspace sKeyEntf sKeyEntf", "a|", 3},
        {"ab\nc", 3, "sKeyBackspace", "ab|c", 1},
        {"ab", 1, "sKeyReturn sKeyReturn sKeyReturn", "a\n\n|b", 2}, // full
        {"ab", 1, "sKeyTabs sKeyShiftTabs sKeyShift sKeyAltGr", "a|b", 0},
        {"ab", 1, "skeyshift", "askeyshift|b", 1}, // no key of that name
        {"ab\r\nc", 4, "x", "ab \nx|c", 1}, // one place for each character
        {"", 0, "sKeyCursorLeft sKeyCursorUp sKeyCursorRight sKeyCursorEnd", "|", 0},
    };
    for (const auto& [start, caret, keys, shown, edits] : cases) {
        SCOPED_TRACE(std::string(start) + " + " + keys);
        TextEntry entry;
        entry.SetMaxCharacters(5);
        entry.SetMaxLines(3);
        entry.SetText(start);
        entry.SetCaret(caret);
        EXPECT_EQ(Press(entry, keys), edits);
        EXPECT_EQ(Shown(entry), shown);
    }
}

TEST(TextEntry, EditsItsSelection)
{
    const struct
    {
        const char* keys;
        const char* shown;
    } cases[] = {
        {"", "a[bc|]de"},
        {"x", "ax|de"}, // also in a full line
        {"sKeyEinfg x", "ax|e"},
        {"sKeyBackspace", "a|de"},
        {"sKeyEntf", "a|de"},
        {"sKeyReturn", "a\n|de"},
        {"sKeyShift", "a[bc|]de"},
        {"sKeyCursorLeft", "ab|cde"},
        {"sKeyCursorRight", "abcd|e"},
        {"sKeyCursorHome", "|abcde"},
    };
    for (const auto& [keys, shown] : cases) {
        SCOPED_TRACE(keys);
        TextEntry entry;
        entry.SetMaxCharacters(5);
        entry.SetText("abcde");
        entry.Point(3, 1, 3);
        Press(entry, keys);
        EXPECT_EQ(Shown(entry), shown);
    }
}

TEST(TextEntry, MovesTheCaretByTheRowsThatAreSeen)
{
    const struct
    {
        int caret;
        const char* keys;
        int newCaret;
    } cases[] = {
        {8, "sKeyCursorUp", 3},    {8, "sKeyCursorHome", 5},    {8, "sKeyCursorEnd", 9},
        {3, "sKeyCursorHome", 0},  {3, "sKeyCursorEnd", 4},     {4, "sKeyCursorDown sKeyCursorDown", 12},
        {1, "sKeyCursorUp", 1},    {12, "sKeyCursorDown", 14},  {12, "sKeyCursorDown sKeyCursorDown", 14},
        {14, "sKeyCursorPgUp", 6}, {1, "sKeyCursorPgDown", 11}, {9, "sKeyCursorRight", 10},
        {10, "sKeyCursorLeft", 9},
    };
    for (const auto& [caret, keys, newCaret] : cases) {
        SCOPED_TRACE(std::to_string(caret) + ' ' + keys);
        TextEntry entry;
        entry.SetText("long line\nab\nc");
        entry.SetCaret(caret);
        Press(entry, keys, {{5}, 2});
        EXPECT_EQ(entry.GetCaret(), newCaret);
    }

    TextEntry number;
    number.SetText("1234567");
    number.SetCaret(2);
    Press(number, "sKeyCursorEnd x", {{5}, 2});
    EXPECT_EQ(Shown(number), "12345x|67");
}

TEST(TextEntry, HidesWhatIsTypedIntoAMaskedField)
{
    const struct
    {
        const char* keys;
        const char* shown;
        const char* text;
    } cases[] = {
        {"a bc \xc3\xa4", "***|", "abc\xc3\xa4"},
        {"a bc d sKeyBackspace", "**|", "abc"},
        {"a bc d sKeyCursorLeft sKeyBackspace", "*|*", "ad"},
        {"a bc d sKeyCursorHome sKeyEntf x", "*|**", "xbcd"},
        {"a bc d sKeyCursorHome sKeyEinfg x yz", "**|*", "xyzd"},
        {"a sKeyReturn b", "**|", "ab"},
        {"a b c d e f", "*****|", "abcde"},
    };
    for (const auto& [keys, shown, text] : cases) {
        SCOPED_TRACE(keys);
        TextEntry entry;
        entry.SetMaxCharacters(5);
        entry.SetText("old");
        entry.SetMasked(true);
        Press(entry, keys);
        EXPECT_EQ(Shown(entry), shown);
        EXPECT_EQ(entry.GetText(), text);
    }

    TextEntry entry;
    entry.SetMasked(true);
    entry.SetText("a\n\xc3\xa4z");
    EXPECT_EQ(Shown(entry), "****|");
    entry.Point(1, 1, 3); // with the pointer
    entry.Key("x");
    EXPECT_EQ(entry.GetText(), "axz");
    entry.SetMasked(true);
    EXPECT_EQ(entry.GetText(), "");
}

// The numeric keypad empties the field when its backspace finds everything selected.
TEST(TextEntry, TellsASelectionThatWasAskedFor)
{
    TextEntry entry;
    entry.SelectAll(true);
    EXPECT_FALSE(entry.IsAllSelected());
    entry.SetText("123");
    entry.SetCaret(1);
    entry.SelectAll(true);
    EXPECT_EQ(Shown(entry), "[123|]");
    entry.Point(3, 0, 3); // as it was
    entry.Key("sKeyShift");
    EXPECT_TRUE(entry.IsAllSelected());
    entry.Point(2, 1, 2);
    EXPECT_FALSE(entry.IsAllSelected());
    entry.SelectAll(true);
    entry.SelectAll(false);
    EXPECT_EQ(Shown(entry), "123|");
    EXPECT_FALSE(entry.IsAllSelected());

    entry.SetMasked(true);
    entry.Key("1");
    entry.SelectAll(true);
    EXPECT_FALSE(entry.IsAllSelected());
    EXPECT_EQ(Shown(entry), "*|");
}
