/*
 * Three kinds of keyboard socket are driven here through string keys and values, and the calls
 * that reach a fake application and fake widgets are compared as text. A test usually builds its
 * socket with Make, feeds it through Set and compares the returned protocol; what the socket reads
 * from the dialog comes from app.values, and app.missing names what the application fails to find.
 * The sockets keep state from one key to the next, so the order of the steps and of the table rows
 * matters. Later tests cover what has to be undone when a dialog closes, also when nobody tells
 * the socket, and the selector, whose entries are widgets of their own.
 */
#include "foundation/logger.h"
#include "pf/a_keybd_socket.h"
#include "pf/keybd_socket.h"
#include "pf/sel_keybd_socket.h"
#include "support/log_catcher.h"
#include "support/test_app.h"
#include "support/test_form.h"
#include "support/test_runtime.h"
#include "support/test_socket.h"

#include <gtest/gtest.h>

#include <memory>
#include <string>
#include <utility>

namespace {

// The dialog "kb" of the application "panel.app", with a form that drives it.
class Keybd : public testing::Test
{
protected:
    template <class Socket>
    void Make()
    {
        // Without this the new socket would not be found under its name, as the one of an earlier
        // Make has used it.
        runtime.sockets = {}; // names stay taken
        // The new socket is constructed while the previous one still exists, because the
        // assignment destroys the old one last.
        socket = std::make_unique<Socket>(&app, "kb");
        // Construction may already tell the application something, such as hiding the headline and
        // the icon; a test starts after that.
        told.Take();
    }
    // What the application is told when the socket gets a value, without the dialog's name.
    std::string Set(const std::string& key, const std::string& value)
    {
        // Values that must be refused can't go through here; those tests call SetValue themselves.
        EXPECT_TRUE(socket->SetValue(key, value));
        std::string calls = told.Take();
        const std::string dialog = "app.panel.app.kb.";
        // Turns "app.panel.app.kb.Headline.AN_VISIBLE=S_NO;" into "Headline.AN_VISIBLE=S_NO;".
        // Calls without that prefix, like "app.Close kb;" or those to "app.kb.Value", stay as they
        // are.
        for (std::size_t at; (at = calls.find(dialog)) != std::string::npos;)
            calls.erase(at, dialog.size());
        return calls;
    }

    // The order of these members counts: each one is built after those it refers to, and
    // destruction runs backwards, so the form goes before the socket, the socket before the
    // application, and the protocol last.
    Protocol told;
    TestRuntime runtime;
    TestApp app{runtime};
    std::unique_ptr<PfSocket> socket;
    TestForm form{&runtime, nullptr, "form"};
};

// One step of a table: the key and value to set, and the calls expected from it. A row starts from
// the state that the rows above it have left.
struct Setting
{
    const char *key, *value, *told;
};

} // namespace

TEST_F(Keybd, RaisesTheButtonsOfItsDialog)
{
    // The three kinds have to agree in how they pass on their buttons.
    for (const int kind : {0, 1, 2}) {
        SCOPED_TRACE(kind);
        if (kind == 0)
            Make<KeybdPfSocket>();
        else if (kind == 1)
            Make<AsciiKeybdPfSocket>();
        else
            Make<SelectKeybdPfSocket>();
        ASSERT_EQ(runtime.GetSocket("panel.app.kb"), socket.get());
        // Nobody holds the socket yet. If this press were kept or passed on, it would show up in
        // the next Take, in front of the expected events.
        app.Raise("kb.Ok.CB_ACTIVATED");
        form.Hold(socket.get(), true, {"EV_OK", "EV_CANCEL"});
        // CB_PRESSED is raised as well, to show that a button counts when it is activated and not
        // when it is pressed.
        for (const char* event : {"kb.Ok.CB_ACTIVATED", "kb.Cancel.CB_ACTIVATED", "kb.Ok.CB_PRESSED"})
            app.Raise(event);
        EXPECT_EQ(told.Take(), "form.EV_OK ;form.EV_CANCEL ;");
        EXPECT_FALSE(socket->CbExists("CB_ACTIVATED"));

        form.LetGo(socket.get());
        app.Raise("kb.Ok.CB_ACTIVATED");
        // The application outlives the socket, so a press after this must not reach the destroyed
        // object.
        socket.reset();
        app.Raise("kb.Ok.CB_ACTIVATED");
        EXPECT_EQ(told.Take(), "");
    }
}

TEST_F(Keybd, ShowsHeadlineAndIcon)
{
    app.values["panel.app.main.speed.AN_AUTO_TEXT"] = "\\Speed";
    app.values["panel.app.main.speed.AN_ICON"] = "speed.bmp";
    // If the lookup fails, the value itself is the text or icon. This differs from
    // panel.app.main.plain below, which is found but has no text.
    app.missing = {"\\Own.AN_AUTO_TEXT", "own.bmp.AN_ICON"};
    // Headline and detail are kept separately and joined whenever one of them changes: the
    // headline "\\Speed" and the detail "\\m/s" give "\\Speed[m/s]", without the backslash of the
    // detail. The detail therefore also follows the next two headlines. The line is hidden once
    // both parts are empty.
    const Setting cases[] = {
        {"AN_KBD_HEADLINE", "panel.app.main.speed",
         "Headline.AN_VISIBLE=S_YES;Headline.AN_AUTO_TEXT=\\Speed;"},
        {"AN_KBD_HEADLINE_DETAIL", "\\m/s", "Headline.AN_VISIBLE=S_YES;Headline.AN_AUTO_TEXT=\\Speed[m/s];"},
        {"AN_KBD_HEADLINE", "\\Own", "Headline.AN_VISIBLE=S_YES;Headline.AN_AUTO_TEXT=\\Own[m/s];"},
        // A widget without a text: not the headline before.
        {"AN_KBD_HEADLINE", "panel.app.main.plain",
         "Headline.AN_VISIBLE=S_YES;Headline.AN_AUTO_TEXT=\\[m/s];"},
        {"AN_KBD_HEADLINE_DETAIL", "", "Headline.AN_VISIBLE=S_NO;"},
        {"AN_KBD_ICON", "panel.app.main.speed", "Icon.AN_ICON=speed.bmp;Icon.AN_VISIBLE=S_YES;"},
        {"AN_KBD_ICON", "", "Icon.AN_VISIBLE=S_NO;"},
        {"AN_UNKNOWN", "1", ""},
    };
    // The kinds differ in one point, an icon name that can't be looked up: the numeric keypad
    // shows an empty icon, the selector takes the name itself.
    const auto check = [&](const char* noIcon) {
        for (const auto& [key, value, expected] : cases)
            EXPECT_EQ(Set(key, value), expected) << key << ' ' << value;
        EXPECT_EQ(Set("AN_KBD_ICON", "own.bmp"), noIcon);
    };
    Make<KeybdPfSocket>();
    check("Icon.AN_ICON=;Icon.AN_VISIBLE=S_YES;");
    Make<SelectKeybdPfSocket>();
    check("Icon.AN_ICON=own.bmp;Icon.AN_VISIBLE=S_YES;");
}

TEST_F(Keybd, TellsWhetherItsDialogIsThere)
{
    Make<KeybdPfSocket>();
    // The socket judges by the Ok button whether its dialog is there, not by what it was last
    // asked to do.
    TestSocket ok(runtime, "app.kb.Ok");
    const auto isVisible = [this] {
        std::string text;
        EXPECT_TRUE(socket->GetValue("AN_VISIBLE", text));
        return text;
    };
    Set("AN_VISIBLE", "S_YES"); // another keyboard is open
    EXPECT_EQ(isVisible(), "S_NO");
    ok.Show();
    EXPECT_EQ(isVisible(), "S_YES");
    // Hiding leaves the button in existence, so the dialog still counts as there. It takes a
    // deactivation with true, which marks the button as destroyed, to change the answer.
    ok.Hide(); // with its application
    EXPECT_EQ(isVisible(), "S_YES");
    ok.DeactivateAllPf(true);
    EXPECT_EQ(isVisible(), "S_NO");
}

TEST_F(Keybd, SetsUpTheNumericKeypad)
{
    // Built without Make, which would throw away the calls of the constructor that are checked
    // next.
    socket = std::make_unique<KeybdPfSocket>(&app, "kb");
    EXPECT_EQ(told.Take(),
              "app.panel.app.kb.Headline.AN_VISIBLE=S_NO;app.panel.app.kb.Icon.AN_VISIBLE=S_NO;");
    // These values appear after the construction and are still the ones put back at closing, so
    // the socket must not rely on reading them in its constructor.
    for (const char* attribute : {"Value.AN_EDIT_MASK", "MinText.AN_AUTO_TEXT", "MaxText.AN_AUTO_TEXT"})
        app.values[std::string("panel.app.kb.") + attribute] = "plan";
    // An init list is split at semicolons, and each part at its first comma: "AN_KBD_MAX,\\9,5"
    // sets the limit "\\9,5". A part without a comma, like "nothing", is skipped. In the last row
    // a part is itself an init command, and its remainder is carried out as a setting.
    const Setting cases[] = {
        {"AN_VISIBLE", "S_YES", "app.Open kb modal;"},
        {"AN_EDIT_MASK", "##.#", "Value.AN_EDIT_MASK=##.#;"},
        {"AN_KBD_INPUT_VAL", "12", "Value.AN_DISPLAY_T=12;"},
        {"AN_KBD_ERR", "S_YES", "Value.CN_ERROR_ON=S_YES;"},
        {"CN_KBD_INIT", "", ""},
        {"CN_KBD_INIT", "AN_KBD_MIN,\\1;AN_KBD_MAX,\\9,5;nothing;AN_EDIT_MASK,#",
         "MinText.AN_AUTO_TEXT=\\1;MaxText.AN_AUTO_TEXT=\\9,5;Value.AN_EDIT_MASK=#;"},
        {"CN_KBD_INIT", "AN_KBD_MIN,\\1;CN_KBD_INIT,AN_KBD_MAX,\\9;AN_EDIT_MASK,#",
         "MinText.AN_AUTO_TEXT=\\1;MaxText.AN_AUTO_TEXT=\\9;Value.AN_EDIT_MASK=#;"},
    };
    for (const auto& [key, value, expected] : cases)
        EXPECT_EQ(Set(key, value), expected) << key << ' ' << value;

    std::string text = "as before";
    // The mask can be set but not read back, and a refused read must leave the caller's string
    // alone.
    EXPECT_FALSE(socket->GetValue("AN_EDIT_MASK", text));
    EXPECT_EQ(text, "as before");
    app.values["panel.app.kb.Value.AN_DISPLAY_T"] = "125"; // typed
    EXPECT_TRUE(socket->GetValue("AN_KBD_INPUT_VAL", text));
    EXPECT_EQ(text, "125");

    // The next form begins without this one's headline, mask and limits.
    app.missing = {"\\Speed.AN_AUTO_TEXT"};
    Set("AN_KBD_HEADLINE", "\\Speed");
    // Closing puts back what this form has changed. The icon was not shown, so no call is expected
    // for it.
    EXPECT_EQ(Set("AN_VISIBLE", "S_NO"), "app.Close kb;Headline.AN_VISIBLE=S_NO;MaxText.AN_AUTO_TEXT=plan;"
                                         "MinText.AN_AUTO_TEXT=plan;Value.AN_EDIT_MASK=plan;");
    // With the headline forgotten, the detail stands alone behind the backslash. If "\\Speed" had
    // survived the closing, this would be "\\Speed[m]".
    EXPECT_EQ(Set("AN_KBD_HEADLINE_DETAIL", "\\m"), "Headline.AN_VISIBLE=S_YES;Headline.AN_AUTO_TEXT=\\[m];");
    Set("AN_VISIBLE", "S_NO");
    // The closing before put back "plan". Now there is nothing to put back, and twelve nines take
    // its place, so the planned mask must have been read anew.
    app.values.clear(); // the plan has no mask
    Set("AN_EDIT_MASK", "99");
    EXPECT_EQ(Set("AN_VISIBLE", "S_NO"), "app.Close kb;Value.AN_EDIT_MASK=999999999999;");

    // If the application can't open or close the dialog, the caller learns it from the return
    // value.
    app.missing = {"kb"};
    EXPECT_FALSE(socket->SetValue("AN_VISIBLE", "S_YES"));
    EXPECT_FALSE(socket->SetValue("AN_VISIBLE", "S_NO"));
}

// Some forms set an empty mask, and others none: the keypad would take one digit of a number and none of a
// code.
TEST_F(Keybd, TakesAllDigitsOfAnEntryWithoutAMaskUnlessThePlanHasOne)
{
    // The reference reads what the socket has written to the display, and writing to it plays the
    // part of the plan.
    std::string& mask = app.values["panel.app.kb.Value.AN_EDIT_MASK"];
    for (const std::string planned : {"", "99.9"})
        for (const bool isSet : {true, false}) {
            SCOPED_TRACE(planned + (isSet ? " set" : " not set"));
            Make<KeybdPfSocket>();
            // Also removes the mask that the previous run has left in the display.
            mask = planned;
            // The third entry has no mask of its own again, and must not inherit the "9" of the
            // second.
            for (const std::string own : {"", "9", ""}) {
                if (isSet || !own.empty())
                    Set("AN_EDIT_MASK", own);
                Set("AN_VISIBLE", "S_YES");
                Set("AN_KBD_INPUT_VAL", "\\");
                // An own mask wins, then the planned one, then twelve nines: with "99.9" planned,
                // the three entries see "99.9", "9" and "99.9"; with nothing planned, twelve
                // nines, "9" and twelve nines.
                EXPECT_EQ(mask, !own.empty() ? own : planned.empty() ? "999999999999" : planned);
                Set("AN_VISIBLE", "S_NO");
            }
        }
}

TEST_F(Keybd, SetsUpTheTextKeyboard)
{
    Make<AsciiKeybdPfSocket>();
    app.missing = {"\\Name.AN_AUTO_TEXT"};
    app.values["panel.app.kb.Value.AN_MAX_CHARACTERS"] = "30";
    app.values["panel.app.kb.Value.AN_MAX_LINES"] = "1";
    // Empty limits are accepted without a call, and so is a mask, which this keyboard has no use
    // for. An empty AN_VISIBLE closes the dialog just as S_NO does. Unlike on the numeric keypad,
    // the headline outlives the closing: the last row gets "\\Name" back, while the title "Title"
    // was shown without replacing it.
    const Setting cases[] = {
        {"AN_MAX_CHARACTERS", "20", "Value.AN_MAX_CHARACTERS=20;"},
        {"AN_MAX_CHARACTERS", "", ""},
        {"AN_MAX_LINES", "2", "Value.AN_MAX_LINES=2;"},
        {"AN_MAX_LINES", "", ""},
        {"AN_KBD_INPUT_VAL", "\\Job", "Value.CN_AUTO_TEXT=\\Job;Value.CN_SELECT_ALL=S_YES;"},
        {"AN_KBD_HEADLINE", "\\Name", "Headline.AN_VISIBLE=S_YES;Headline.AN_AUTO_TEXT=\\Name;"},
        {"AN_KBD_TITLELINE", "Title",
         "Headline.AN_VISIBLE=S_YES;Headline.AN_AUTO_TEXT=Title;Icon.AN_VISIBLE=S_NO;"},
        {"AN_EDIT_MASK", "##", ""},
        {"AN_VISIBLE", "",
         "app.Close kb;Headline.AN_VISIBLE=S_NO;Value.AN_MAX_CHARACTERS=30;Value.AN_MAX_LINES=1;"},
        {"AN_KBD_HEADLINE_DETAIL", "\\2", "Headline.AN_VISIBLE=S_YES;Headline.AN_AUTO_TEXT=\\Name[2];"},
    };
    for (const auto& [key, value, expected] : cases)
        EXPECT_EQ(Set(key, value), expected) << key << ' ' << value;

    std::string text;
    // The entry is written through CN_AUTO_TEXT but read from AN_AUTO_TEXT, where the display
    // keeps what was typed.
    app.values["panel.app.kb.Value.AN_AUTO_TEXT"] = "\\Job 7";
    EXPECT_TRUE(socket->GetValue("AN_KBD_INPUT_VAL", text));
    EXPECT_EQ(text, "\\Job 7");
}

// A form may ask for the masked entry before it opens the dialog, or after.
TEST_F(Keybd, MasksTheEntryUntilTheDialogCloses)
{
    const auto check = [this] {
        EXPECT_EQ(Set("AN_KBD_PASSWORD", "S_YES"), "Value.AN_PW_MODE=S_YES;");
        EXPECT_EQ(Set("AN_VISIBLE", "S_YES"), "app.Open kb modal;");
        EXPECT_EQ(Set("AN_VISIBLE", "S_NO"), "app.Close kb;Value.AN_PW_MODE=S_NO;");
        // The masking was lifted by the first closing, so a second one has nothing left to undo.
        EXPECT_EQ(Set("AN_VISIBLE", "S_NO"), "app.Close kb;");
    };
    Make<KeybdPfSocket>();
    check();
    Make<AsciiKeybdPfSocket>();
    check();
}

// Another keyboard was open, and the form has never heard of its entry: the next value must not show as
// stars.
TEST_F(Keybd, MasksNoEntryAfterOneWhoseDialogStayedClosed)
{
    Make<KeybdPfSocket>();
    TestSocket ok(runtime, "app.kb.Ok");
    const std::string& isMasked = app.values["panel.app.kb.Value.AN_PW_MODE"];
    form.Hold(socket.get());
    Set("AN_KBD_PASSWORD", "S_YES");
    // The dialog is on the screen from here on, as the socket sees it by its Ok button.
    ok.Show();
    TestForm other(&runtime, nullptr, "other");
    other.Hold(socket.get());
    EXPECT_EQ(isMasked, "S_YES"); // the code is being typed
    other.LetGo(socket.get());

    // The dialog goes without an AN_VISIBLE=S_NO to the socket, so the usual cleaning up at
    // closing doesn't happen.
    ok.DeactivateAllPf(true);
    // The next form that takes hold is the occasion to drop the leftover masking. The same step
    // above changed nothing, because the dialog was still there.
    other.Hold(socket.get());
    EXPECT_EQ(isMasked, "S_NO");
}

// A code that is asked for again from inside the closing must not show in clear, nor be cut to the mask of
// the value before it.
TEST_F(Keybd, StaysMaskedWhenItsClosingOpensIt)
{
    struct ReopeningApp : TestApp
    {
        using TestApp::TestApp;
        bool CloseDlg(const std::string& dialog) override
        {
            // The dialog is closed first, and then asked for again while the socket is still
            // inside its own SetValue.
            const bool isClosed = TestApp::CloseDlg(dialog);
            // The pointer is cleared before it is used, so the dialog is reopened once and the
            // last closing of the test stays closed.
            if (PfSocket* const keyboard = std::exchange(reopened, nullptr)) {
                keyboard->SetValue("AN_KBD_PASSWORD", "S_YES");
                keyboard->SetValue("AN_VISIBLE", "S_YES");
            }
            return isClosed;
        }
        PfSocket* reopened = nullptr;
    } panel(runtime);
    KeybdPfSocket keyboard(&panel, "code");
    const std::string& isMasked = panel.values["panel.app.code.Value.AN_PW_MODE"];
    std::string& mask = panel.values["panel.app.code.Value.AN_EDIT_MASK"];
    mask = "99999999";
    keyboard.SetValue("AN_KBD_PASSWORD", "S_YES");
    keyboard.SetValue("AN_EDIT_MASK", "99");
    keyboard.SetValue("AN_VISIBLE", "S_YES");

    panel.reopened = &keyboard;
    // The nested calls have masked the next entry by the time this closing continues. Cleaning up
    // only afterwards would remove that new masking, and keeping the old "99" would cut the code
    // to two digits.
    keyboard.SetValue("AN_VISIBLE", "S_NO");
    EXPECT_EQ(isMasked, "S_YES");
    EXPECT_EQ(mask, "99999999");
    // An ordinary closing still lifts the masking, so it was not simply left on.
    keyboard.SetValue("AN_VISIBLE", "S_NO");
    EXPECT_EQ(isMasked, "S_NO");
}

TEST_F(Keybd, CarriesKeysToTheDisplayAndNothingTypedToTheLogs)
{
    Make<AsciiKeybdPfSocket>();
    LogCatcher log;
    DbgLog().Enable(true);
    app.values["panel.app.kb.Keybd.AN_KEY_T"] = "sKeyReturn";
    app.Raise("kb.Keybd.CB_KEYBOARD");
    EXPECT_EQ(told.Take(), "app.panel.app.kb.Value.CN_KEY_T=sKeyReturn;"); // no form is needed

    app.values["panel.app.kb.Keybd.AN_KEY_T"] = "Q";
    // The text contains both separators of an init list, so that a piece of it could pass for a
    // key of its own and get into the log.
    app.values["panel.app.kb.Value.AN_AUTO_TEXT"] = "\\Q;QQ,Q";
    app.Raise("kb.Keybd.CB_KEYBOARD");
    std::string text;
    socket->GetValue("AN_KBD_INPUT_VAL", text);
    socket->SetValue("AN_KBD_INPUT_VAL", text);
    socket->SetValue("CN_KBD_INIT", "AN_MAX_LINES,1;AN_KBD_INPUT_VAL," + text);
    socket->SetValue("AN_MAX_LINES", "2");
    // Logging is switched off again before anything is compared, so that it does not stay on for
    // later tests.
    DbgLog().Enable(false);
    // A limit is logged with its value. For the entry and for a whole init list, which may contain
    // an entry, the value is left blank, and a key press appears without its key.
    EXPECT_EQ(log.Take(), "AsciiKeybdPfSocket::WidgetCb(panel.app.kb.Keybd CB_KEYBOARD\n"
                          "AsciiKeybdPfSocket::WidgetCb(panel.app.kb.Keybd CB_KEYBOARD\n"
                          "AsciiKeybdPfSocket::SetValue(AN_KBD_INPUT_VAL \n"
                          "AsciiKeybdPfSocket::SetValue(CN_KBD_INIT \n"
                          "AsciiKeybdPfSocket::SetValue(AN_MAX_LINES 1\n"
                          "AsciiKeybdPfSocket::SetValue(AN_KBD_INPUT_VAL \n"
                          "AsciiKeybdPfSocket::SetValue(AN_MAX_LINES 2\n");
}

// Forms hand limits and masks only to keyboards that take them.
TEST_F(Keybd, KnowsItsOwnKeys)
{
    const auto known = [this] {
        std::string keys;
        // The results list the keys in this order. AN_ICON is there as a key that none of the
        // three takes.
        for (const char* key : {"AN_VISIBLE", "AN_EDIT_MASK", "AN_KBD_MIN", "AN_KBD_PASSWORD", "AN_MAX_LINES",
                                "AN_KBD_TITLELINE", "AN_ICON"})
            if (socket->PropExists(key))
                keys += std::string(key) + ' ';
        return keys;
    };
    Make<KeybdPfSocket>();
    EXPECT_EQ(known(), "AN_VISIBLE AN_EDIT_MASK AN_KBD_MIN AN_KBD_PASSWORD ");
    Make<AsciiKeybdPfSocket>();
    EXPECT_EQ(known(), "AN_VISIBLE AN_KBD_PASSWORD AN_MAX_LINES AN_KBD_TITLELINE ");
    Make<SelectKeybdPfSocket>();
    EXPECT_EQ(known(), "AN_VISIBLE ");
}

namespace {

// The selector "Value" with the widgets of its entries.
class Selection : public Keybd
{
protected:
    Selection()
    {
        // Has to come first: Make empties the register and would lose the widgets made below.
        Make<SelectKeybdPfSocket>();
        value = std::make_unique<TestSocket>(runtime, "app.kb.Value");
        for (const char* item : {"a", "b", "c"})
            value->Child(item);
    }
    std::string Chosen()
    {
        // The answer begins with a backslash, which stands alone when nothing is chosen.
        std::string text;
        EXPECT_TRUE(socket->GetValue("AN_KBD_INPUT_VAL", text));
        return text;
    }
    // The colours of a, b and c, each by its first letter.
    std::string Colours()
    {
        std::string colours;
        // Red, grey, grey gives "rgg". The colours of a test need different first letters, and a
        // widget without a colour adds nothing, which makes the result shorter.
        for (const char* item : {"a", "b", "c"})
            colours += value->Child(item).values["AN_FCOLOR"].substr(0, 1);
        return colours;
    }

    std::unique_ptr<TestSocket> value;
};

} // namespace

TEST_F(Selection, AddsEntriesAndShowsThemFromTheFirst)
{
    EXPECT_EQ(Chosen(), "\\");
    LogCatcher log;
    // An entry takes a name, icon, text and label mode, which may be empty but not left out, so
    // "x" is refused. "none" is added to the list but has no widget to set up, and "a" is
    // therefore the first one to view. A colour with a wrong count leaves the default in place.
    // None of this stops the rest of the list or makes the call fail.
    EXPECT_EQ(Set("CN_KBD_INIT", "CN_ADD_ITEM,x;CN_ADD_ITEM,none,,,;;CN_ADD_ITEM,a,a.bmp,\\A,S_TEXT_TOP;"
                                 "AN_KBD_SEL_COL;AN_KBD_DESEL_COL,grey,1;AN_KBD_INPUT_VAL;CN_ADD_ITEM,b,,,;"),
              "app.kb.Value.CN_ADD_ITEM=none;"
              "app.kb.Value.CN_ADD_ITEM=a;app.kb.Value.a.AN_ICON=a.bmp;app.kb.Value.a.AN_AUTO_TEXT=\\A;"
              "app.kb.Value.a.AN_LABEL_MODE=S_TEXT_TOP;app.kb.Value.a.AN_FCOLOR=ColButton;"
              "app.kb.Value.CN_ADD_ITEM=b;app.kb.Value.b.AN_ICON=;app.kb.Value.b.AN_AUTO_TEXT=;"
              "app.kb.Value.b.AN_LABEL_MODE=;app.kb.Value.b.AN_FCOLOR=ColButton;"
              "app.kb.Value.CN_VIEW_ITEM_FIRST=a;");
    EXPECT_EQ(log.Take(), "SelectKeybdPfSocket::SetValue() failure - CN_ADD_ITEM needs 4 Values\n"
                          "SelectKeybdPfSocket::SetValue() failure - AN_KBD_SEL_COL needs 1 Value\n"
                          "SelectKeybdPfSocket::SetValue() failure - AN_KBD_DESEL_COL needs 1 Value\n");

    // Without the selector widget itself no entry can be added, and this time the call does fail.
    value.reset();
    EXPECT_FALSE(socket->SetValue("CN_KBD_INIT", "CN_ADD_ITEM,a,,,"));
    EXPECT_EQ(log.Take(), "SelectKeybdPfSocket::SetValue() failure - Socketpanel.app.kb.Value not found\n");
}

TEST_F(Selection, FollowsPressesAndTheDrivingForm)
{
    Set("CN_KBD_INIT", "AN_KBD_SEL_COL,red;AN_KBD_DESEL_COL,grey;CN_ADD_ITEM,a,,,;CN_ADD_ITEM,b,,,;"
                       "CN_ADD_ITEM,c,,,;AN_KBD_INPUT_VAL,b");
    EXPECT_EQ(Colours(), "grg");
    value->Child("c").Raise("CB_ACTIVATED");
    EXPECT_EQ(Colours(), "ggr");
    EXPECT_EQ(Chosen(), "\\c");
    // A second press on the chosen entry does not take the choice back.
    value->Child("c").Raise("CB_ACTIVATED");
    EXPECT_EQ(Colours(), "ggr");
    // A value without an entry is kept as the choice, though no widget can show it.
    Set("AN_KBD_INPUT_VAL", "unknown");
    EXPECT_EQ(Colours(), "ggg");
    EXPECT_EQ(Chosen(), "\\unknown");
    Set("AN_KBD_SEL_COL", "blue"); // a command of the list only
    Set("AN_KBD_INPUT_VAL", "a");
    EXPECT_EQ(Colours(), "rgg");

    EXPECT_EQ(Set("AN_VISIBLE", "S_NO"), "app.kb.Value.CN_REMOVE_ALL=;app.Close kb;");
    EXPECT_EQ(Chosen(), "\\");
    // The test widget still exists, but its entry was removed at closing, so its press must not
    // choose anything.
    value->Child("b").Raise("CB_ACTIVATED");
    EXPECT_EQ(Chosen(), "\\");
    EXPECT_EQ(Set("AN_VISIBLE", "S_YES"), "Headline.AN_VISIBLE=S_NO;Icon.AN_VISIBLE=S_NO;app.Open kb modal;");
}

// A state machine may close the dialog: the widgets go, and nobody tells the socket.
TEST_F(Selection, SkipsEntriesWhoseWidgetsHaveGone)
{
    Set("CN_KBD_INIT", "CN_ADD_ITEM,a,,,;AN_KBD_INPUT_VAL,a");
    value.reset();
    // Frees the names for new widgets. The socket itself keeps its old list, which still has the
    // entry "a".
    runtime.sockets = {};
    value = std::make_unique<TestSocket>(runtime, "app.kb.Value");
    value->Child("a");
    value->Child("b");
    told.Take();
    // The new list starts with "b". Had the old entry "a" stayed in front, it would be viewed
    // first, and colouring it could touch a widget that is gone.
    const std::string calls = Set("CN_KBD_INIT", "CN_ADD_ITEM,b,,,;CN_ADD_ITEM,a,,,;AN_KBD_INPUT_VAL,a");
    EXPECT_EQ(value->Child("a").values["AN_FCOLOR"], "ColButtonSelected1");
    EXPECT_TRUE(calls.ends_with("CN_VIEW_ITEM_FIRST=b;")) << calls;
}
