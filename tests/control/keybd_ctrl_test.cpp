/*
 * Plays an operator who picks a language from a list, and checks which layout file the keyboard is
 * given. Showing the keyboard starts a phase of typing, and DeactivateAllPf ends it. An Update in
 * between is held back until that end, unless the operator makes a choice after it.
 */
#include "control/keybd_ctrl.h"

#include "control_test.h"

TEST_F(ControlTest, KeyboardFollowsTheChosenLanguage)
{
    TestSocket list(runtime, "list"), keyboard(runtime, "keyboard");
    // Unsorted and with A twice: the list shows A, B, C, with A added once.
    runtime.languages = {"B", "A", "C", "A"};
    runtime.language = "A";
    LogCatcher log;
    const auto control = Make<KeyboardControl>(R"(selector_obj = list
keyb_obj = keyboard
sel_event_name = CB_PRESSED
sel_state_prop = AN_SEL
sel_state_val = on
desel_state_val = off
icon_name_prefix = unused
keybd_file_path = layouts/)");
    const std::string standard = "keyboard.AN_INI_FILE=layouts/A;";
    EXPECT_EQ(told.Take(), standard);

    for (const char* language : {"A", "B", "C"})
        list.Child(language);
    list.Show();
    EXPECT_EQ(told.Take(), "list.CN_ADD_ITEM=A;list.A.AN_AUTO_TEXT=\\A;list.CN_ADD_ITEM=B;"
                           "list.B.AN_AUTO_TEXT=\\B;list.CN_ADD_ITEM=C;list.C.AN_AUTO_TEXT=\\C;"
                           "list.CN_VIEW_ITEM_FIRST=A;list.A.AN_SEL=on;" +
                               standard);
    keyboard.Show();
    EXPECT_EQ(told.Take(), "");
    // The old item is switched off before the new one is switched on, and the layout follows last.
    list.Child("C").Raise("CB_PRESSED");
    EXPECT_EQ(told.Take(), "list.A.AN_SEL=off;list.C.AN_SEL=on;keyboard.AN_INI_FILE=layouts/C;");

    // The host's languages or the machine's state may change while something is typed.
    runtime.languages = {"D"};
    control->Update();
    EXPECT_EQ(told.Take(), "") << "the keys would move under the fingers";
    keyboard.DeactivateAllPf(true);
    EXPECT_EQ(told.Take(), "list.C.AN_SEL=off;list.A.AN_SEL=on;" + standard);
    list.Child("C").Raise("CB_PRESSED");
    keyboard.Show();
    told.Take();
    keyboard.DeactivateAllPf(true);
    EXPECT_EQ(told.Take(), "") << "the operator's choice stays";
    // The Update is waiting when C is chosen, so the choice cancels it. The next Update, with
    // nothing being typed, goes back to A.
    keyboard.Show();
    control->Update();
    list.Child("C").Raise("CB_PRESSED");
    told.Take();
    keyboard.DeactivateAllPf(true);
    EXPECT_EQ(told.Take(), "") << "also one made after the change";
    control->Update();
    EXPECT_EQ(told.Take(), "list.C.AN_SEL=off;list.A.AN_SEL=on;" + standard);
    // The languages known before stay in the list, and D joins them.
    list.Show();
    EXPECT_EQ(told.Take("ADD_ITEM"),
              "list.CN_ADD_ITEM=A;list.CN_ADD_ITEM=B;list.CN_ADD_ITEM=C;list.CN_ADD_ITEM=D;");
    // A language that is not in the list changes nothing and logs nothing.
    runtime.language = "none";
    control->Update();
    EXPECT_EQ(told.Take(), "");
    EXPECT_EQ(log.Take(), "");
}
