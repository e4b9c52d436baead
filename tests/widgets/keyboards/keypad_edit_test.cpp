/*
 * Checks the keypad's editing rules without any widget. EditNumber gets a key, a snapshot of the
 * display and the limits of the mask, and returns a list of settings; the Display helper plays
 * them back on a TextEntry, as the real display would. Texts show the cursor as a bar, so a single
 * string holds both the content and the position before and after the keys.
 */
#include "widgets/keyboards/keypad_edit.h"

#include "foundation/names.h"
#include "platform/text_entry.h"
#include "widgets/class_table.h"
#include "widgets/key_names.h"

#include <gtest/gtest.h>

#include <map>
#include <ostream>

// GoogleTest finds this by argument lookup, so it stands in the global namespace beside the type
// and not in the unnamed one. The mask test compares this text, for example "4.2 sign point".
void PrintTo(const NumberLimits& limits, std::ostream* stream)
{
    *stream << limits.intDigits << '.' << limits.fracDigits << (limits.hasSign ? " sign" : "")
            << (limits.hasPoint ? " point" : "");
}

namespace {

// The display's text, in which "|" is the cursor. Without one all of it is selected.
class Display
{
public:
    Display(std::string text, bool isMasked)
    {
        m_entry.SetMaxCharacters(kKeypadCharacters);
        m_entry.SetMasked(isMasked);
        const auto cursor = text.find('|');
        // The bar goes before the text is set, so its index is also the caret position.
        if (cursor != std::string::npos)
            text.erase(cursor, 1);
        m_entry.SetText(text);
        if (cursor != std::string::npos)
            m_entry.SetCaret(static_cast<int>(cursor));
        else
            m_entry.SelectAll(true);
    }

    void Press(const std::string& key, const NumberLimits& limits)
    {
        // Taken once before the loop: all settings for a key are worked out from the display as it
        // was when the key was pressed.
        const NumberField field{m_entry.GetText(), m_entry.GetCaret(), m_entry.IsAllSelected(),
                                m_entry.IsMasked()};
        for (const auto& [name, value] : EditNumber(key, field, limits)) {
            // A view compares the characters, where two plain char pointers would compare
            // addresses. A name that isn't handled below fails the test, so a new setting needs a
            // branch here.
            const std::string_view setting = name;
            if (setting == nCommDisplayKeyText)
                m_entry.Key(value);
            else if (setting == nCommAutoText)
                m_entry.SetText(value.substr(1));
            else if (setting == nCommDisplayClear)
                m_entry.SetText("");
            else if (setting == nSelectAll)
                m_entry.SelectAll(value != nNo);
            else if (setting == nDisplayCursorPos)
                m_entry.SetCaret(std::stoi(value));
            else
                ADD_FAILURE() << name;
        }
    }

    std::string Shown() const
    {
        std::string text = m_entry.GetText();
        return m_entry.IsAllSelected() ? text : text.insert(m_entry.GetCaret(), "|");
    }

private:
    TextEntry m_entry;
};

} // namespace

TEST(NumberLimits, FollowTheMask)
{
    // All places and the point share 12 characters. "#########.###" has 9 + 1 + 3 = 13, so one
    // decimal is dropped. "###########.#" has no room for a decimal after the point and loses the
    // point too. ".##" still gets one place before the point, and after the first point any
    // character counts as a place, so "#.#.#" has three.
    const struct
    {
        const char *mask, *limits;
    } cases[] = {
        {"###", "3.0"},
        {"-####.##", "4.2 sign point"},
        {".##", "1.2 point"},
        {"##.", "2.0"},
        {"-", "0.0 sign"},
        {"-.#", "1.1 sign point"},
        {"#.#.#", "1.3 point"},
        {"##############", "12.0"},
        {"#########.###", "9.2 point"},
        {"###########.#", "11.0"},
        {"##############.#", "12.0"},
    };
    for (const auto& [mask, limits] : cases)
        EXPECT_EQ(testing::PrintToString(NumberLimits::FromMask(mask)), limits) << mask;
}

TEST(EditNumber, ChangesTheDisplay)
{
    // A digit replaces a lone zero, and one without room changes nothing: "12|3.45" already fills
    // the three places of "###.###". The point brings a zero when no digit stands before it, so
    // "|12345678901" would grow to 13 characters and is left alone. Neither backspace nor the
    // cursor key gets past the sign. Only a masked entry keeps its leading zeros.
    const struct
    {
        const char *before, *keys, *after; // keys as below
        // Holds for the rows that name no mask: a sign, five places before the point and three
        // after it.
        const char* mask = "-#####.###";
        bool isMasked = false;
    } cases[] = {
        // Digits and the leading zero
        {"|", "0", "0|"},
        {"0|", "0", "0|"},
        {"0|", "7", "7|"},
        {"0|", "9", "9|", "#"},
        {"0|.5", "3", "3|.5"},
        {"0|.5", "0", "0|.5"},
        {"-0|.5", "3", "-3|.5"},
        {"|5", "0", "|5"},
        {"|5", "7", "7|5"},
        {"|.5", "0", "0|.5"},
        {"|-12", "7", "-7|12"}, // the operator has pressed in front of the sign
        {"|-12", ".", "-0.|12"},
        // Room
        {"12|3.45", "6", "12|3.45", "###.###"},
        {"123.4|5", "6", "123.46|5", "###.###"},
        {"123.45|6", "7", "123.45|6", "###.###"},
        {"0|123", "7", "0|123", "###"}, // a refused digit leaves the zero
        {"0|.12345678901234", "7", "0|.12345678901234"},
        {"-12345678901|", "2", "-12345678901|", "-############"},
        {"12", "3", "3|", "#"},
        {"1|", "2", "1|", "."},
        // Point
        {"|", ".", "0.|"},
        {"0|", ".5", "0.5|"},
        {"1.5|", ".", "1.5|"},
        {"-|12", ".", "-0.|12"},
        {"1.5", ".", "0.|"},
        {"12", ".", ".|"},
        {"12345678901|", ".", "12345678901.|"},
        {"123456789012|", ".", "123456789012|"},
        {"|12345678901", ".", "|12345678901"}, // no room for both "0" and "."
        // Sign
        {"12|", "-", "-12|"},
        {"-12|", "-", "12|"},
        {"|", "-", "-|"},
        {"|-12", "-", "|12"},
        {"12", "-", "-|"},
        {"-12", "-B", "1|"}, // the selection has ended
        // Corrections
        {"12.|5", "B", "12|.5"},
        {"12.5|", "BB", "12|"},
        {"-|12", "B<", "-|12"},
        {"|", "B<", "|"},
        {"12", "B", "|"},
        {"12", "<", "12|"},
        {"1|2", "<<>E3", "123|"},
        {"12", ">", "12|"},
        {"1|2", "C", "|"},
        // A code
        {"|", "0071", "0071|", "####", true},
        {"00|", "<<0", "0|00", "####", true},
        {"0012|", "3", "0012|", "####", true},
        {"12|", "B3", "13|", "####", true},
    };
    // Single characters stand for the named keys; other characters are sent as they are. "<<>E3"
    // on "1|2" goes to the start, stays there, goes right, then to the end, and types the 3.
    const std::map<char, std::string> named = {
        {'<', nKeyCursorLeft}, {'>', nKeyCursorRight}, {'E', nKeyCursorEnd}, {'B', nKeyBackspace}};
    for (const auto& [before, keys, after, mask, isMasked] : cases) {
        SCOPED_TRACE(std::string(before) + ' ' + keys);
        Display display(before, isMasked);
        for (const char key : std::string(keys)) {
            const auto name = named.find(key);
            display.Press(name == named.end() ? std::string(1, key) : name->second,
                          NumberLimits::FromMask(mask));
        }
        EXPECT_EQ(display.Shown(), after);
    }
}

TEST(EditNumber, WithoutAMaskTakesADigitForASelectedTextOnly)
{
    Display display("12", false);
    // Empty limits allow no digits at all. The 3 still replaces the selected text, but the 4 is
    // refused because the selection has ended.
    display.Press("3", {});
    display.Press("4", {});
    EXPECT_EQ(display.Shown(), "3|");
}
