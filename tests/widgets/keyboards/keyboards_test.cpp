/*
 * Tests the numeric keypad as a composite of one display and numbered keys, with recording halves
 * instead of windows. Settings go in at the keypad and come out as calls to its parts; key presses
 * are raised on a part and come out as commands to the display. The last test reads what event
 * listeners and the debug log get to see of a press.
 */
#include "widgets/class_table.h"
#include "widgets/keyboards/wkeybnumber.h"

#include "foundation/logger.h"
#include "foundation/named_obj.h"
#include "support/log_catcher.h"
#include "support/opened.h"
#include "support/recording_half.h"
#include "widgets/key_names.h"

namespace {

struct Listener : StdCbBase // to the event logger
{
    void Execute(const std::string& source, const std::string& event) override
    {
        Protocol::Add(source + ' ' + event);
    }
};

class Keyboards : public testing::Test
{
protected:
    Protocol told;
    RecordingHalves halves{&KeyWidget, &DisplayWidget, &KeybNumberWidget::Dscr};
};

std::size_t Part(int key)
{
    return key + 1; // the display is the first
}

} // namespace

TEST_F(Keyboards, KeypadHandsItsSettingsToItsParts)
{
    Opened<KeybNumberWidget> keypad;
    keypad.Activate();
    const std::string atFirst = told.Take();
    for (const char* call :
         {"w.AN_DIM=295,414;", "WC_DISPLAY1.AN_MAX_CHARACTERS=12;",
          "0.AN_ICON_INACTIVE=KeyBut_Back_60_60_En;", "0.AN_KEY_TEXT=;", "4.AN_KEY_TEXT=7;",
          "4.AN_POS=10,130;", "4.AN_ICON_INACTIVE_DO=KeyBut_60_60_Down;",
          "15.AN_ICON_ACTIVE=KeyBut_60_130_Sel;", "15.AN_STATE=S_LOCKED;",
          "16.AN_ICON_ACTIVE_DO=KeyBut_130_60_SelDown;", "17.AN_STATE=S_ENABLED;"})
        EXPECT_NE(atFirst.find(call), std::string::npos) << call;

    // The cases share one keypad and build on one another. The size stays 295 by 414 whatever is
    // asked for. AN_SELECT_ALL_INPUT makes no call itself; it only adds the selecting call to the
    // next text, as the two equal AN_DISPLAY_T cases show.
    const struct
    {
        const char *name, *value, *calls;
    } cases[] = {
        {"AN_DIM", "10,10", "w.AN_DIM=295,414;"},
        {"AN_FCOLOR", "ColRed", "w.AN_FCOLOR=ColRed;"},
        {"AN_DISPLAY_COLOR", "ColRed", "WC_DISPLAY1.AN_FCOLOR=ColRed;"},
        {"AN_PW_MODE", "S_YES", "WC_DISPLAY1.AN_PW_MODE=S_YES;"},
        {"AN_DISPLAY_T", "\\12", "WC_DISPLAY1.CN_AUTO_TEXT(\\12);"},
        {"AN_SELECT_ALL_INPUT", "S_YES", ""},
        {"AN_DISPLAY_T", "\\12", "WC_DISPLAY1.CN_AUTO_TEXT(\\12);WC_DISPLAY1.CN_SELECT_ALL(S_YES);"},
        {"CN_ERROR_ON", "S_NO", ""},
        {"CN_ERROR_ON", "S_YES", "WC_DISPLAY1.CN_ERROR_ON(S_YES);"},
    };
    for (const auto& [name, value, calls] : cases) {
        keypad.PropSet(name, value);
        EXPECT_EQ(told.Take(), calls) << name << ' ' << value;
    }
}

TEST_F(Keyboards, KeypadLocksSignAndPointByStateAndMaskInAnyOrder)
{
    // A key needs both the enabled state and a mask with its character, but its look follows the
    // mask alone. With "-#.#" set while locked, sign and point show their legends yet stay locked;
    // S_ENABLED then frees them without the mask being sent again.
    const struct
    {
        const char *name, *value;
        const char* states; // of digits, sign, point and the key that is never used
        const char* looks;  // of sign and point
    } cases[] = {
        {"AN_STATE", "S_ENABLED", "EEEL", "KeyBut_PlusMinus_60_60_En ."},
        {"AN_EDIT_MASK", "###", "ELLL", "KeyBut_60_60_En "},
        {"AN_STATE", "S_DISABLED", "LLLL", "KeyBut_60_60_En "},
        {"AN_STATE", "S_ENABLED", "ELLL", "KeyBut_60_60_En "},
        {"AN_EDIT_MASK", "", "ELLL", "KeyBut_60_60_En "},
        {"AN_STATE", "S_LOCKED", "LLLL", "KeyBut_60_60_En "},
        {"AN_EDIT_MASK", "-#.#", "LLLL", "KeyBut_PlusMinus_60_60_En ."},
        {"AN_STATE", "S_ENABLED", "EEEL", "KeyBut_PlusMinus_60_60_En ."},
        {"AN_EDIT_MASK", "#.#", "ELEL", "KeyBut_60_60_En ."},
    };
    Opened<KeybNumberWidget> keypad;
    const auto get = [&keypad](int key, const char* attribute) {
        std::string value;
        keypad.Part(Part(key))->PropGet(attribute, value);
        return value;
    };
    keypad.Activate();
    for (const auto& [name, value, states, looks] : cases) {
        SCOPED_TRACE(std::string(name) + ' ' + value);
        keypad.PropSet(name, value);
        std::string found;
        // Digit, sign, point and unused key, in the order of the expected letters. Any state other
        // than enabled counts as L, so disabled and locked look alike here.
        for (const int key : {4, 11, 17, 15})
            found += get(key, nState) == nEnabled ? 'E' : 'L';
        EXPECT_EQ(found, states);
        EXPECT_EQ(get(11, nIconInactive) + ' ' + get(17, nKeyText), looks);
    }
}

TEST_F(Keyboards, KeysActInTheCallbackMode)
{
    const struct
    {
        const char *mode, *acting;
    } cases[] = {
        {"CB_PRESSED", "CB_PRESSED "},
        {"CB_RELEASED", "CB_RELEASED "},
        {"CB_ACTIVATED", "CB_ACTIVATED "},
        {"CB_REPEATED", "CB_ACTIVATED CB_REPEATED "},
        {"any other", "CB_ACTIVATED CB_REPEATED "},
    };
    Opened<KeybNumberWidget> keypad;
    keypad.Activate();
    for (const auto& [mode, acting] : cases) {
        keypad.PropSet("AN_CALLBACK_MODE", mode);
        std::string found;
        // Key 7 clears the display, which makes one call that is easy to recognise. Each callback
        // that causes it is added to the list. The repeating mode also acts on CB_ACTIVATED, and
        // an unknown mode behaves like it.
        for (const CbDef& callback : kPressCallbacks) {
            told.Take();
            keypad.Raise(Part(7), callback);
            if (told.Take() == "WC_DISPLAY1.CN_CLEAR(S_YES);")
                found += std::string(callback.name) + ' ';
        }
        EXPECT_EQ(found, acting) << mode;
    }
}

TEST_F(Keyboards, TellNobodyWhichKeyWasPressed)
{
    EventLogger::ClassInit();
    Listener listener;
    pTheEventLogger->AddListener(&listener);
    NamedObj dialog(nullptr, "dialog");
    Opened<KeybNumberWidget> keypad(&dialog);
    keypad.Activate();
    keypad.PropSet("AN_EDIT_MASK", "####");
    told.Take();

    // The debug log must be on, or the two logs compared below would be equal merely for being
    // empty.
    DbgLog().Enable(true);
    const auto press = [&](int key) {
        // A catcher for each press keeps the two logs apart.
        LogCatcher log;
        keypad.Raise(Part(key), CbGuiActivated);
        return log.Take();
    };
    const std::string log = press(4);
    EXPECT_EQ(told.Take(), "dialog.w CB_ACTIVATED;WC_DISPLAY1.CN_KEY_T(7);");
    EXPECT_NE(log.find("dialog.w sends CB_ACTIVATED"), std::string::npos);
    // Key 4 types a 7 and key 5 another character, yet the log text is the same, so it can't give
    // the digit away.
    EXPECT_EQ(press(5), log);
    DbgLog().Enable(false);

    // A code is for the asker alone: it isn't kept.
    keypad.PropSet("AN_PW_MODE", "S_YES");
    RecordingHalf::Of(*keypad.Part(0)).secretAnswers["AN_AUTO_TEXT"] = "\\4711";
    std::string code;
    keypad.PropGet("AN_DISPLAY_T", code);
    EXPECT_EQ(code, "\\4711");
    keypad.Unactivate();
    // The string still holds the code from the query before. With the window gone, the keypad must
    // overwrite it and not leave it as it is.
    keypad.PropGet("AN_DISPLAY_T", code);
    EXPECT_EQ(code, "");
    // Ends the logger while the listener it was given still exists.
    EventLogger::ClassDeinit();
}
