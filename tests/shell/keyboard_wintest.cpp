// The dialog of a text keyboard with its keys, as forms and state machines use it.
#include "pf/pfsocket.h"
#include "shell/app.h"

#include "support/widget_window.h"
#include "test_apps.h"
#include "widgets/keyboards/wkeybascii.h"

#include <gtest/gtest.h>

#include <utility>

namespace {

// Puts the dialog kb into a small run time and listens to its keyboard: CB_KEYBOARD reaches
// Execute, which sets the queued properties from inside the callback.
class TextKeyboardDialog : public testing::Test, private StdCbBase
{
protected:
    TextKeyboardDialog()
    {
        runtime.AddDlg(app, "kb,S_ASCII_KEYBOARD", R"(DIALOG - AN_DIM=600,400
WC_LABEL Headline parent=base
WC_LABEL Icon parent=base
WC_DISPLAY Value parent=base AN_DIM=600,50
WC_KEYB_ASCII Keybd parent=base AN_POS=0,60 AN_INI_FILE=example/keyboard/English
WC_LABEL Ok parent=base
WC_LABEL Cancel parent=base)");
        keyboard = runtime.GetSocket("panel.app.kb");
        app.AttachDlgEvent("kb", "Keybd.CB_KEYBOARD", this);
        app.PropSet("AN_DIM", "600,400");
        app.PropSet("AN_VISIBLE", "S_YES");
        window.frame->Hide(); // as the main frame is
    }

    // The key is an "a".
    void Press()
    {
        std::string first, rest;
        // The search leaves in rest what remains of the path, and that names the widget inside the
        // container it found. A container that is no DlgBase makes the reference cast throw.
        auto& dialog = dynamic_cast<DlgBase&>(*app.FindSubContainer("kb.Keybd", first, rest));
        window.Press(dialog.FindWidget(rest), {113, 163});
        window.Dispatch();
    }
    std::string Get(const std::string& path)
    {
        std::string value;
        EXPECT_TRUE(app.PropGet(path, value)) << path;
        return value;
    }
    std::string Typed() { return Get("kb.Value.AN_AUTO_TEXT") + ' ' + Get("kb.Keybd.AN_KEY_T"); }

    // Declared ahead of runtime, which is built on its root and so has to be destroyed first.
    WidgetWindow window{{&ShadeWidget, RealShade::create},
                        {&LabelWidget, RealLabel::create},
                        {&DisplayWidget, RealDisplay::create},
                        {&KeyWidget, RealKey::create},
                        {&KeybAsciiWidget::Dscr, RealContainer::create}};
    TestAppRuntime runtime{*window.root};
    App& app = runtime.Add("app");
    PfSocketIf* keyboard = nullptr;
    std::vector<std::pair<const char*, const char*>> actions; // of the next key

private:
    void Execute(const std::string&, const std::string&) override
    {
        // The exchange empties the list before the first action runs, so one key press uses it up
        // and the next finds nothing to do.
        for (const auto& [action, value] : std::exchange(actions, {}))
            app.PropSet(action, value);
    }
};

} // namespace

TEST_F(TextKeyboardDialog, MayCloseAndOpenWhenAKeyIsPressed)
{
    for (int round = 0; round < 2; ++round) {
        app.PropSet("OPEN_MODAL", "THIS,kb");
        Press();
        EXPECT_EQ(Typed(), "\\a a");
        // Closes and reopens the dialog from inside the key's own callback. The press after that
        // types into an empty field, so the display gives \a again and not the text of several
        // presses.
        actions = {{"CLOSE", "kb"}, {"OPEN_MODAL", "THIS,kb"}};
        Press();
        Press();
        EXPECT_EQ(Typed(), "\\a a");
        actions = {{"CLOSE", "kb"}};
        Press();
        std::string isOpen;
        keyboard->GetValue("AN_VISIBLE", isOpen);
        EXPECT_EQ(isOpen, "S_NO");
    }
}

TEST_F(TextKeyboardDialog, GivesNoSecretAwayOnceItHasClosed)
{
    keyboard->SetValue("AN_VISIBLE", "S_YES");
    keyboard->SetValue("AN_KBD_PASSWORD", "S_YES");
    Press();
    EXPECT_EQ(Typed(), "\\a a");
    keyboard->SetValue("AN_VISIBLE", "S_NO");
    // Only the separator of Typed is left, so display and key are both empty. Opening again brings
    // back the bare backslash, without the a.
    EXPECT_EQ(Typed(), " ");
    keyboard->SetValue("AN_VISIBLE", "S_YES");
    EXPECT_EQ(Typed(), "\\ ");
}
