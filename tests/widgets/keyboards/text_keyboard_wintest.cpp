/*
 * Draws the text keyboard in a real window and judges it by the colours in a picture of it. The
 * fixture opens the keyboard with the first layout; the test presses keys by their position, then
 * changes to the second layout, which breaks off at a wrong line. Colours and keys that the second
 * layout does not name stay as the first one set them.
 */
#include "widgets/class_table.h"
#include "widgets/keyboards/wkeybascii.h"

#include "support/config_dir.h"
#include "support/log_catcher.h"
#include "support/widget_window.h"

#include <gmock/gmock.h>

namespace {

// Of the keys 0 and 1, the first layout has one, the second the other.
constexpr char kFirst[] = R"([FONTS]
Font_1=helv18
[COLORS]
Normal_Color=0,255,0
Shift_On_Color=0,0,255
[KEY_DESCRIPTION]
KEY_0=1,a,0,1,1,0,A,0,1,1,0,
KEY_1=0,
KEY_42=1,S,0,1,1,0,S,0,1,1,0,
)";
// KEY_2 has no equals sign and ends the reading, so the KEY_1=0 after it must not hide key 1
// again.
constexpr char kSecond[] = "[KEY_DESCRIPTION]\nKEY_0=0,\nKEY_1=1,b,0,1,1,0,B,0,1,1,0,\nKEY_2 x\nKEY_1=0,\n";

class TextKeyboardTest : public testing::Test
{
protected:
    // The colour of its text; grey where there is no key.
    wxColour Look(int key)
    {
        const wxPoint place(key ? 61 : 5, 5);
        const wxImage picture = window.frame->Picture(window.Native(keyboard));
        for (const wxColour& colour : {*wxGREEN, *wxBLUE})
            if (!PlaceOf(picture.GetSubImage({place, wxSize(47, 56)}), colour).IsEmpty())
                return colour;
        return ColourAt(picture, place);
    }

    WidgetWindow window{{&KeyWidget, RealKey::create}, {&KeybAsciiWidget::Dscr, RealContainer::create}};
    // Has to stand before keyboard, whose initializer already uses the path.
    const ConfigDir layouts =
        ConfigDir({{"first/WC_Keyboard.ini", kFirst}, {"second/WC_Keyboard.ini", kSecond}});
    WidgetBase* const keyboard =
        window.Make(KeybAsciiWidget::Dscr, "keyboard", {{nIniFile, layouts.Path("first")}});
};

} // namespace

TEST_F(TextKeyboardTest, ShowsTheKeysOfItsLayoutAndLayer)
{
    const wxColour ground(192, 192, 192);
    EXPECT_EQ(Look(0), *wxGREEN);
    EXPECT_EQ(Look(1), ground);
    // This is the shift key; 28,33 below is the middle of key 0, which begins at 5,5.
    window.Press(keyboard, {46, 228});
    EXPECT_EQ(Look(0), *wxBLUE);
    EXPECT_EQ(window.told.Take(), "");
    window.Press(keyboard, {28, 33});
    EXPECT_EQ(Look(0), *wxGREEN);
    EXPECT_EQ(window.told.Take(), "keyboard.CB_KEYBOARD;");
    EXPECT_EQ(window.Get(keyboard, nKeyToken), "A");

    LogCatcher log, errors(std::cerr);
    keyboard->PropSet(nIniFile, layouts.Path("second"));
    EXPECT_EQ(log.Take(), "KeybAsciiWidget::SetIniFile(): failed with " + layouts.Path("second") + '\n');
    EXPECT_THAT(errors.Take(), testing::HasSubstr("Assignment expected"));
    // The second round shows that hiding and showing the keyboard brings back the same keys.
    for (int showing = 0; showing < 2; ++showing) {
        EXPECT_EQ(Look(0), ground);
        EXPECT_EQ(Look(1), *wxGREEN) << "what stood before the wrong line counts";
        keyboard->PropSet(nVisible, nNo);
        keyboard->PropSet(nVisible, nYes);
    }
    window.Press(keyboard, {89, 33});
    EXPECT_EQ(window.Get(keyboard, nKeyToken), "b");
}
