/*
 * Runs the keypad with real keys and a real display: the tests press keys by mouse position and
 * read the text and pixels that result. Type turns a string of legends into presses, and Text
 * reads the display, whose plain text comes back with a leading backslash.
 */
#include "widgets/class_table.h"
#include "widgets/keyboards/wkeybnumber.h"

#include "foundation/data_typ.h"
#include "foundation/iconpool.h"
#include "support/widget_window.h"

#include <gtest/gtest.h>

namespace {

class KeypadTest : public testing::Test
{
protected:
    KeypadTest()
    {
        // Set before the keypad is made, because its keys name their icons as soon as they are set
        // up.
        DtIcon::m_pIconpool = pTheIconpool;
        keypad = window.Make(KeybNumberWidget::Dscr, "keypad",
                             {{nEditMask, "-###.#"}, {"AN_SELECT_ALL_INPUT", nYes}});
    }

    // Presses the keys with these legends; "<" is the one that deletes to the left.
    void Type(const std::string& keys)
    {
        // Row and column of a legend give the point to press, 70 pixels apart: "5" is column 1 of
        // row 2, so 40 + 70 = 110 and 90 + 140 = 230. For "0", which fills two columns, the first
        // is pressed.
        constexpr std::string_view rows[] = {"<   ", "789C", "456-", "123", "00."};
        for (const char key : keys)
            for (int row = 0; row < std::ssize(rows); ++row)
                if (const auto column = rows[row].find(key); column != std::string_view::npos)
                    window.Press(keypad, {40 + 70 * static_cast<int>(column), 90 + 70 * row});
    }
    std::string Text() { return window.Get(keypad, nDisplayText); }

    WidgetWindow window{{&KeyWidget, RealKey::create},
                        {&DisplayWidget, RealDisplay::create},
                        {&KeybNumberWidget::Dscr, RealContainer::create}};
    WidgetBase* keypad;
};

} // namespace

TEST_F(KeypadTest, TakesANumberAndItsCorrection)
{
    keypad->PropSet(nDisplayText, "\\80");
    // The 80 is selected, so the first 9 replaces it. The mask has one place after the point and
    // refuses the last 5.
    Type("995.55");
    EXPECT_EQ(Text(), "\\995.5");
    EXPECT_EQ(window.Get(keypad, nDisplayCursorPos), "5.000000");

    const wxPoint besideText(270, 30);
    keypad->PropSet(nCommErrorOn, nYes);
    EXPECT_EQ(window.Pixel(keypad, besideText), *wxRED);
    // Deletes the 5 and the point and then sets the sign; typing has also ended the error colour.
    Type("<<-");
    EXPECT_NE(window.Pixel(keypad, besideText), *wxRED);
    EXPECT_EQ(Text(), "\\-995");

    keypad->PropSet(nState, nLocked);
    Type("C1");
    EXPECT_EQ(Text(), "\\-995");
}

TEST_F(KeypadTest, GivesACodeToTheAskerOnly)
{
    keypad->PropSet(nDisplayPwMode, nYes);
    keypad->PropSet(nEditMask, "####");
    // A code keeps its leading zeros, and the fifth digit finds no place in the mask.
    Type("00715");
    EXPECT_EQ(Text(), "\\0071");
    keypad->Unactivate();
    EXPECT_EQ(Text(), "");
}
