/*
 * Checks keyboard layouts and modes without a screen, as plain text. Small ini texts are read into
 * a KeyboardLayout, keys are pressed on a KeyboardModes, and the tokens, legends and faces that
 * come out are compared. Reading adds to what a layout already holds, so LeaveDeadEnds follows a
 * second read, or a mode could stay on that no key ends. The last test opens the widget itself and
 * looks at what it repaints.
 */
#include "widgets/keyboards/wkeybascii.h"

#include "foundation/exceptions.h"
#include "support/config_dir.h"
#include "support/opened.h"
#include "support/recording_half.h"
#include "widgets/class_table.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <span>

namespace {

// Key 5 types a, A and {; the mode keys can be pressed in all layers.
constexpr char kLayout[] = R"([SPECIAL_KEYS]
CapsLock_Key=1
[KEY_DESCRIPTION]
KEY_5=1,a,6,1,1,0,A,1,2,1,0,{,0,1,1,0,
KEY_28=1, ,0,1,1,1, ,0,1,1,1, ,0,1,1,1,
KEY_42=1, ,0,1,1,1, ,0,1,1,1, ,0,1,1,1,
KEY_55=1,P,0,1,1,0,P,0,1,1,0,P,0,1,1,0,
KEY_61=1,G,0,1,1,0,G,0,1,1,0,G,0,1,1,0,
)";

// The temporary ConfigDir lives until the end of the statement, so the ini file is still there
// while the layout reads it.
KeyboardLayout Read(const std::string& text)
{
    KeyboardLayout layout;
    layout.Read(ConfigDir({{"WC_Keyboard.ini", text}}).Path());
    return layout;
}

// All keys go to the same modes, so a mode key acts on the ones after it. Presses that are not
// reported add nothing to the text.
std::string Type(KeyboardModes& modes, KeyboardLayout& layout, std::span<const int> keys)
{
    std::string typed;
    for (const int key : keys)
        if (const KeyPress press = modes.Press(key, layout); press.isReported)
            typed += *press.token + ' ';
    return typed;
}

} // namespace

TEST(TextKeyboard, HasFiveRowsOfKeys)
{
    const KeyboardLayout layout;
    for (const int last : {13, 27, 40, 55, 66})
        EXPECT_EQ(layout.keys[last].place.pos.x + layout.keys[last].place.dim.w, 906) << last;
    EXPECT_EQ(layout.keys[60].place.GetString(), "265,265,278,56");
    // Key 41 has a place although it is not present by default; 850 + 56 gives the right edge of
    // 906 again.
    EXPECT_EQ(layout.keys[41].place.GetString(), "850,135,56,56");
    EXPECT_FALSE(layout.keys[41].present);
}

TEST(TextKeyboard, ReadsTheFieldsOfAKey)
{
    // A number counts only when a comma closes it: 1,a,7,3 leaves the font at 1. The text keeps
    // its blanks and may itself be a comma. A text of just || becomes #, while x|| stays as it is,
    // and only the first backslash n turns into a line break. A field without a number, such as x,
    // gives 0.
    const struct
    {
        const char *entry, *text;
        int others, font;
    } cases[] = {
        {"1,a,7,3,", "a", 7, 3},    {"1,a,7,3", "a", 7, 1},    {"1,,,7,", ",", 7, 1},
        {"1,||,0,", "#", 0, 1},     {"1,x||,0,", "x||", 0, 1}, {"1,a\\nb\\nc,", "a\nb\\nc", 0, 1},
        {" 1, a ,x,", " a ", 0, 1}, {"1,\"#,4,", "\"#", 4, 1},
    };
    for (const auto& [entry, text, others, font] : cases) {
        SCOPED_TRACE(entry);
        const KEY_DESCRIPTION key = Read("[KEY_DESCRIPTION]\nKEY_5=" + std::string(entry) + '\n').keys[5];
        EXPECT_TRUE(key.present);
        EXPECT_EQ(key.layer[0].text, text);
        EXPECT_EQ(key.layer[0].others, others);
        EXPECT_EQ(key.layer[0].font, font);
    }
}

TEST(TextKeyboard, KeepsWhatStoodBeforeAWrongLine)
{
    // The line without an equals sign ends the reading with an exception. Font has reached index 0
    // by then, while Font_2 comes too late and fonts[2] stays empty.
    const ConfigDir dir({{"WC_Keyboard.ini", "[FONTS]\nFont=one\nFont_1 two\nFont_2=three\n"}});
    KeyboardLayout layout;
    EXPECT_THROW(layout.Read(dir.Path()), FatalException);
    EXPECT_EQ(layout.fonts[0], "one");
    EXPECT_EQ(layout.fonts[2], "");
    EXPECT_THROW(layout.Read(dir.Path() + "/missing"), FatalException);
}

TEST(TextKeyboard, TypesInTheLayersOfItsModes)
{
    constexpr int kA = 5, kShift = kShiftKey, kCaps = kCapsLockKey, kAltGr = kAltGrKey;
    // The token of key 5 tells the layer: a is normal, A is shift, { is AltGr. Caps lock pressed
    // while shift is on is ignored, or the second letter would be A as well. AltGr lies over
    // shift, which then still holds for the next letter.
    const struct
    {
        const char* text;
        std::vector<int> keys;
        const char* typed;
    } cases[] = {
        {"shift lasts for one letter", {kShift, kA, kA}, "A a "},
        {"caps lock until it is pressed again", {kCaps, kA, kA, kShift, kA, kCaps, kA}, "A A A a "},
        {"caps lock waits for shift", {kShift, kCaps, kA, kA}, "A a "},
        {"AltGr lasts for one letter and keeps shift", {kShift, kAltGr, kA, kA, kA}, "{ A a "},
        {"tab keeps shift", {14, kShift, 14, kA}, "sKeyTabs sKeyShiftTabs A "},
        {"arrows turn pages",
         {54, kPageKey, 54, 64, 65, 66, kPageKey, 64},
         "sKeyCursorUp sKeyCursorPgUp sKeyCursorHome sKeyCursorPgDown sKeyCursorEnd sKeyCursorLeft "},
        {"no such key", {-1, 70, 1000}, ""},
    };
    for (const auto& [text, keys, typed] : cases) {
        KeyboardLayout layout = Read(kLayout);
        KeyboardModes modes;
        modes.SetNormalPrivileged(true);
        EXPECT_EQ(Type(modes, layout, keys), typed) << text;
    }

    // With no caps lock in the layout, shift itself lasts: it types A twice, and only pressing it
    // again brings back a.
    KeyboardLayout layout = Read(kLayout);
    layout.hasCapsLock = false;
    KeyboardModes modes;
    EXPECT_EQ(Type(modes, layout, std::array{kShift, kA, kA, kShift, kA}), "A A a ") << "shift stays";
}

TEST(TextKeyboard, LeavesNoModeOnThatANewLayoutCannotEnd)
{
    // Each text is read over kLayout, so an empty one leaves caps lock as it was. AltGr ends when
    // KEY_61 is locked in its third layer, the one that is active then. Locked in its first layer
    // only, the key can still be pressed while AltGr is on, and the mode stays.
    const struct
    {
        int mode;
        const char* layout;
        bool stays;
    } cases[] = {
        {kCapsLockKey, "", true},
        {kCapsLockKey, "[SPECIAL_KEYS]\nCapsLock_Key=0\n", false},
        {kShiftKey, "[KEY_DESCRIPTION]\nKEY_42=0,\n", false},
        {kAltGrKey, "[KEY_DESCRIPTION]\nKEY_61=1,G,0,1,1,0,G,0,1,1,0,G,0,1,0,0,\n", false},
        {kAltGrKey, "[KEY_DESCRIPTION]\nKEY_61=1,G,0,1,0,0,\n", true},
        {kPageKey, "[KEY_DESCRIPTION]\nKEY_55=0,\n", false},
    };
    for (const auto& [mode, text, stays] : cases) {
        SCOPED_TRACE(std::to_string(mode) + ' ' + text);
        KeyboardLayout layout = Read(kLayout);
        KeyboardModes modes;
        modes.Press(mode, layout);
        layout.Read(ConfigDir({{"WC_Keyboard.ini", text}}).Path());
        modes.LeaveDeadEnds(layout);
        EXPECT_EQ(modes.GetLayer() != 0 || modes.IsPage(), stays);
    }
}

TEST(TextKeyboard, ShowsWhatEachLayerTypes)
{
    KeyboardLayout layout = Read(kLayout);
    layout.fonts = {"small", "one", "two", "three"};
    layout.colors = {"normal", "shift", "altgr", ""};
    const auto show = [&](const KeyboardModes& modes) {
        std::string look;
        for (const auto& [attribute, value] : KeybAsciiWidget::GetLegends(5, layout, modes))
            look += std::string(attribute).substr(3) + '=' + value + ' ';
        return look;
    };
    KeyboardModes modes;
    // The 6 in the first layer of key 5 is 2 + 4, for the shift and the AltGr legend; the 1 in its
    // shift layer leaves only the normal one. The main text takes its font by number, 1 for one
    // and 2 for two, while the small legends use fonts[0].
    EXPECT_EQ(show(modes),
              "KEY_FONT=one KEY_TEXT=a KEY_COLOR=normal NORMAL_TEXT= SHIFT_TEXT=A SHIFT_FONT=small "
              "SHIFT_COLOR=shift ALTGR_TEXT={ ALTGR_FONT=small ALTGR_COLOR=altgr ");
    modes.Press(kCapsLockKey, layout);
    EXPECT_EQ(show(modes), "KEY_FONT=two KEY_TEXT=A KEY_COLOR=shift NORMAL_TEXT=a NORMAL_FONT=small "
                           "NORMAL_COLOR=normal SHIFT_TEXT= ALTGR_TEXT= ALTGR_FONT=small ALTGR_COLOR=altgr ");
    EXPECT_EQ(KeybAsciiWidget::GetFace(kShiftKey, layout, modes), "keyShift");
    EXPECT_EQ(KeybAsciiWidget::GetFace(5, layout, modes), "KeyBut_56_56");
    EXPECT_EQ(KeybAsciiWidget::GetFace(54, layout, modes), "KeyBut_47_56");
}

// Nothing is reset before a file is read: a new layout that forgets a key shows it after a change only.
TEST(TextKeyboard, TakesNothingOverFromTheLanguageBefore)
{
    const auto look = [](const KeyboardLayout& layout, const KeyboardModes& modes) {
        std::string all;
        for (int key = 0; key < KeyboardLayout::kKeys; ++key) {
            const KEY_DESCRIPTION& description = layout.keys[key];
            all += '\n' + std::to_string(key) + (description.present ? " shown" : " hidden") +
                   (description.layer[modes.GetLayer()].enabled ? " enabled " : " locked ") +
                   KeybAsciiWidget::GetFace(key, layout, modes);
            for (const auto& [attribute, value] : KeybAsciiWidget::GetLegends(key, layout, modes))
                all += std::string(" ") + attribute + '=' + value;
        }
        return all;
    };
    // Takes all pairs of example layouts, each one after itself included. The path is relative, so
    // the test has to run in the directory that holds example.
    for (const auto& before : std::filesystem::directory_iterator("example/keyboard"))
        for (const auto& next : std::filesystem::directory_iterator("example/keyboard"))
            for (const int mode : {-1, kShiftKey, kCapsLockKey, kAltGrKey}) {
                SCOPED_TRACE(next.path().string() + " after " + before.path().string());
                KeyboardLayout layout, fresh;
                KeyboardModes modes;
                fresh.Read(next.path());
                layout.Read(before.path());
                modes.Press(mode, layout);
                layout.Read(next.path());
                modes.LeaveDeadEnds(layout);
                // Mode -1 is no key and leaves nothing active; a real mode must survive the change
                // of layout.
                EXPECT_EQ(modes.IsActive(mode), mode != -1) << "the operator can end it";
                EXPECT_EQ(look(layout, modes), look(fresh, modes));
            }
}

TEST(TextKeyboard, RepaintsOnlyWhatChanges)
{
    Protocol told;
    RecordingHalves halves{&KeyWidget, &KeybAsciiWidget::Dscr};
    Opened<KeybAsciiWidget> keyboard;
    keyboard.PropSet(nIniFile, "example/keyboard/English");
    keyboard.Activate();
    // Drops what the opening has told, so that setting the same path again can be seen to tell
    // nothing.
    told.Take();
    keyboard.PropSet(nIniFile, "example/keyboard/English");
    EXPECT_EQ(told.Take(), "");
    keyboard.Raise(kPageKey, CbGuiActivated);
    EXPECT_EQ(told.Take("_En"), "54.AN_ICON_INACTIVE=keyPageUp_En;64.AN_ICON_INACTIVE=keyHome_En;"
                                "65.AN_ICON_INACTIVE=keyPageDown_En;66.AN_ICON_INACTIVE=keyEnd_En;");
}
