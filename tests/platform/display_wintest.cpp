#include "platform/real_widgets.h"

#include "foundation/logger.h"
#include "foundation/utils.h"
#include "support/log_catcher.h"
#include "support/widget_window.h"
#include "widgets/class_table.h"

#include <gtest/gtest.h>
#include <gtk/gtk.h>
#include <wx/dcclient.h>
#include <wx/textctrl.h>

namespace {

constexpr char kChanged[] = "field.CB_DISPLAY_CHANGED;";

class DisplayTest : public testing::Test
{
protected:
    WidgetBase* Make(const char* masked = nNo)
    {
        return window.Make(DisplayWidget, "field",
                           {{nDimension, "200,60"},
                            {nPosition, "10,10"},
                            {nFillColor, "255,255,0"},
                            {nDisplayPwMode, masked}});
    }
    // What the operator sees.
    static std::string Shown(const WidgetBase* field)
    {
        const auto* control = dynamic_cast<wxTextEntryBase*>(WidgetWindow::Native(field)->GetChildren()[0]);
        return control->GetValue().utf8_string();
    }
    static void PressKey(int code, int modifiers = wxMOD_NONE)
    {
        wxUIActionSimulator().Char(code, modifiers);
        WidgetWindow::Dispatch();
    }

    WidgetWindow window{{&DisplayWidget, RealDisplay::create}};
};

} // namespace

TEST_F(DisplayTest, FollowsItsAttributesAndCommands)
{
    const struct
    {
        const char *name, *value;
        const char *text, *caret, *allSelected, *told;
    } cases[] = {
        {nAutoText, "\\x", "\\", "0.000000", nNo, ""},
        {nCommAutoText, "\\\xc3\xa4 123", "\\\xc3\xa4 123", "5.000000", nNo, ""},
        {nDisplayCursorPos, "1", "\\\xc3\xa4 123", "1.000000", nNo, ""},
        {nSelectAll, "", "\\\xc3\xa4 123", "5.000000", nYes, ""},
        {nSelectAll, nNo, "\\\xc3\xa4 123", "5.000000", nNo, ""},
        {nSelectAll, nYes, "\\\xc3\xa4 123", "5.000000", nYes, ""},
        {nCommDisplayKeyText, "\xc3\xb6", "\\\xc3\xb6", "1.000000", nNo, kChanged},
        {nColumns, "1", "\\\xc3\xb6", "1.000000", nNo, ""},
        {nCommDisplayKeyText, "b", "\\\xc3\xb6", "1.000000", nNo, kChanged},
        {nCommDisplayKeyText, "sKeyReturn", "\\\xc3\xb6\n", "2.000000", nNo, kChanged},
        {nRows, "2", "\\\xc3\xb6\n", "2.000000", nNo, ""},
        {nCommDisplayKeyText, "sKeyReturn", "\\\xc3\xb6\n", "2.000000", nNo, ""},
        {nState, nDisabled, "\\\xc3\xb6\n", "2.000000", nNo, ""},
        {nCommDisplayKeyText, "c", "\\\xc3\xb6\nc", "3.000000", nNo, kChanged},
        {nDisplayCursorPos, "99", "\\\xc3\xb6\nc", "3.000000", nNo, ""},
        {nCommDisplayClear, "", "\\\xc3\xb6\nc", "3.000000", nNo, ""},
        {nCommDisplayClear, nYes, "\\", "0.000000", nNo, ""},
        {nCommAutoText, "\\again", "\\again", "5.000000", nNo, ""},
        {nDisplayPwMode, nNo, "\\", "0.000000", nNo, ""},
    };
    WidgetBase* field = Make();
    for (const auto& [name, value, text, caret, allSelected, told] : cases) {
        SCOPED_TRACE(std::string(name) + ' ' + value);
        field->PropSet(name, value);
        EXPECT_EQ(window.Get(field, nAutoText), text);
        EXPECT_EQ('\\' + Shown(field), text);
        EXPECT_EQ(window.Get(field, nDisplayCursorPos), caret);
        EXPECT_EQ(window.Get(field, nDisplaySelectAll), allSelected);
        EXPECT_EQ(window.told.Take(), told);
    }
}

TEST_F(DisplayTest, TakesPhysicalKeysByTheSameRules)
{
    const struct
    {
        int key, modifiers;
        const char *shown, *told;
    } cases[] = {
        {WXK_LEFT, 0, "ab1", ""},
        {WXK_BACK, 0, "a1", kChanged},
        {'c', wxMOD_SHIFT, "aC1", kChanged},
        {'c', wxMOD_CONTROL, "aC1", ""},
        {'v', wxMOD_CONTROL, "aC1", ""},
        {WXK_ESCAPE, 0, "aC1", ""},
        {WXK_F5, 0, "aC1", ""},
        {WXK_INSERT, 0, "aC1", ""},
        {WXK_HOME, 0, "aC1", ""},
        {WXK_DELETE, 0, "C1", kChanged},
        {WXK_TAB, 0, "\tC1", kChanged},
        {WXK_END, 0, "\tC1", ""},
        {WXK_RETURN, 0, "\tC1\n", kChanged},
        {WXK_RETURN, 0, "\tC1\n", ""},
        {WXK_UP, 0, "\tC1\n", ""},
        {'x', 0, "x\tC1\n", kChanged},
        {'y', 0, "x\tC1\n", kChanged}, // the line is full
    };
    // It has the focus from the start.
    WidgetBase* field = Make();
    field->PropSet(nColumns, "4");
    field->PropSet(nRows, "2");
    window.frame->Type("ab1");
    window.told.Take();
    for (const auto& [key, modifiers, shown, told] : cases) {
        SCOPED_TRACE(key);
        PressKey(key, modifiers);
        EXPECT_EQ(Shown(field), shown);
        EXPECT_EQ(window.told.Take(), told);
    }

    wxKeyEvent umlaut(wxEVT_CHAR);
    umlaut.m_uniChar = 0xe4;
    umlaut.SetControlDown(true); // with AltGr
    umlaut.SetAltDown(true);
    window.Native(field)->GetChildren()[0]->HandleWindowEvent(umlaut);
    field->PropSet(nColumns, "9");
    window.Native(field)->GetChildren()[0]->HandleWindowEvent(umlaut);
    EXPECT_EQ(Shown(field), "x\xc3\xa4\tC1\n");
}

TEST_F(DisplayTest, OnlyAnEnabledFieldTakesPhysicalKeys)
{
    WidgetBase* field = Make();
    for (const char* state : {nDisabled, nLocked}) {
        SCOPED_TRACE(state);
        WidgetBase* other = window.Make(DisplayWidget, "other",
                                        {{nDimension, "200,60"}, {nPosition, "10,100"}, {nState, state}});
        other->PropSet(nCommDisplayClear, nYes);
        window.Press(other, {6, 15});
        PressKey('a');
        EXPECT_EQ(Shown(other), "");

        other->PropSet(nState, nEnabled);
        PressKey('b');
        other->PropSet(nState, state);
        PressKey('c');
        PressKey(WXK_BACK);
        EXPECT_EQ(Shown(other), "b");
        field->PropSet(nState, nEnabled);
    }
    EXPECT_EQ(Shown(field), "aa");
}

TEST_F(DisplayTest, LetsThePointerMoveCaretAndSelectionOnly)
{
    gtk_clipboard_set_text(gtk_clipboard_get(GDK_SELECTION_PRIMARY), "paste", -1);
    WidgetBase* field = Make();
    field->PropSet(nCommAutoText, "\\abcdefgh");
    field->PropSet(nSelectAll, nYes);
    window.Press(field, {6, 15});
    EXPECT_EQ(window.Get(field, nDisplaySelectAll), nNo);
    EXPECT_EQ(window.Get(field, nDisplayCursorPos), "0.000000");
    wxUIActionSimulator().MouseClick(wxMOUSE_BTN_MIDDLE);
    wxUIActionSimulator().MouseClick(wxMOUSE_BTN_RIGHT);
    window.Dispatch();
    EXPECT_EQ(Shown(field), "abcdefgh");

    window.Hold(field, {6, 15});
    window.Move(field, {190, 15});
    window.Release();
    EXPECT_EQ(window.Get(field, nDisplaySelectAll), nNo);
    field->PropSet(nCommDisplayKeyText, "x");
    EXPECT_EQ(Shown(field), "x");

    // The veil of a disabled field lies above the text for the pointer too.
    field->PropSet(nState, nDisabled);
    window.Press(field, {6, 15});
    EXPECT_EQ(window.Get(field, nDisplayCursorPos), "1.000000");
}

TEST_F(DisplayTest, ShowsItsLooks)
{
    const wxColour yellow(255, 255, 0);
    const struct
    {
        const char *name, *value;
        wxColour even, odd; // of neighbouring pixels
    } cases[] = {
        {nCommErrorOn, nYes, *wxRED, *wxRED},
        {nFillColor, "0,255,0", *wxRED, *wxRED},
        {nCommDisplayKeyText, "sKeyShift", *wxGREEN, *wxGREEN},
        {nCommErrorOn, "", *wxRED, *wxRED},
        {nCommAutoText, "\\x", *wxGREEN, *wxGREEN},
        {nCommErrorOn, nYes, *wxRED, *wxRED},
        {nCommErrorOn, nNo, *wxGREEN, *wxGREEN},
        {nState, nDisabled, *wxWHITE, *wxGREEN},
        {nState, nLocked, *wxGREEN, *wxGREEN},
        {nFillColor, "COL_TRANSPARENT", *wxWHITE, *wxWHITE},
    };
    WidgetBase* field = Make();
    EXPECT_EQ(window.Pixel(field, {190, 50}), yellow);
    for (const auto& [name, value, even, odd] : cases) {
        SCOPED_TRACE(std::string(name) + ' ' + value);
        field->PropSet(name, value);
        EXPECT_EQ(window.Pixel(field, {190, 50}), even);
        EXPECT_EQ(window.Pixel(field, {191, 50}), odd);
    }
}

TEST_F(DisplayTest, KeepsItsColoursUnderANewTheme)
{
    WidgetBase* field = Make();
    field->PropSet(nCommErrorOn, nYes);
    GtkSettings* const settings = gtk_settings_get_default();
    g_object_set(settings, "gtk-theme-name", "HighContrast", nullptr);
    window.Dispatch(50);
    EXPECT_EQ(window.Pixel(field, {190, 50}), *wxRED);
    gtk_settings_reset_property(settings, "gtk-theme-name");
}

TEST_F(DisplayTest, KeepsAMaskedTextToItself)
{
    WidgetBase* field = Make(nYes);
    LogCatcher log;
    DbgLog().Enable(true);
    field->PropSet(nCommAutoText, "\\Q7");
    field->PropSet(nCommDisplayKeyText, "Q7");
    window.frame->Type("=");
    EXPECT_EQ(Shown(field), "****");
    EXPECT_EQ(window.Get(field, nAutoText), "\\Q7Q7=");

    // The window still waits for its end when it is closed by its own key.
    window.react["field.CB_DISPLAY_CHANGED"] = [&] {
        field->Unactivate();
        EXPECT_EQ(window.Get(field, nAutoText), "");
    };
    PressKey('=');
    EXPECT_FALSE(field->GetReal()->IsCreated());
    EXPECT_EQ(window.Get(field, nAutoText), "");
    DbgLog().Enable(false);
    const std::string lines = log.Take();
    EXPECT_NE(lines.find("CB_DISPLAY_CHANGED"), std::string::npos);
    EXPECT_EQ(lines.find("Q7"), std::string::npos);
    EXPECT_EQ(lines.find('='), std::string::npos);
}

TEST_F(DisplayTest, MayBeClosedByItsOwnKeys)
{
    WidgetBase* field = Make();
    const std::function<void()> acts[] = {
        [&] { field->Unactivate(); },
        [&] {
            field->Unactivate();
            field->Activate();
            field->Show(false);
        },
        [&] { pTheWidgetFactory->Destroy(field); },
    };
    for (const auto& act : acts)
        for (const bool isPhysical : {true, false}) {
            if (!window.root->HasChildren())
                field = Make();
            field->Activate();
            field->Show(false);
            window.Dispatch();
            window.react["field.CB_DISPLAY_CHANGED"] = act;
            if (isPhysical)
                PressKey('a');
            else
                field->PropSet(nCommDisplayKeyText, "a");
            window.Dispatch();
            EXPECT_EQ(window.told.Take(), kChanged);
            window.react.clear();
        }
}

TEST_F(DisplayTest, MayBeClosedUnderTheFinger)
{
    WidgetBase* field = Make();
    window.Hold(field, {6, 15});
    field->Unactivate();
    window.Release();
    EXPECT_EQ(wxWindow::GetCapture(), nullptr);
}

// In a field that is too low for its text.
TEST_F(DisplayTest, KeepsTheCaretInSight)
{
    WidgetBase* field = Make();
    field->PropSet(nDimension, "200,24");
    const auto showsText = [&] {
        window.Pixel(field, {0, 0}); // after everything has been repainted
        wxClientDC dc(window.Native(field));
        for (int x = 20; x < 60; ++x)
            for (wxCoord y = 0; y < 24; ++y)
                if (wxColour colour; dc.GetPixel(x, y, &colour) && colour.Red() < 100)
                    return true;
        return false;
    };
    field->PropSet(nCommAutoText, "\\\nMMMM");
    EXPECT_TRUE(showsText());
    field->PropSet(nCommDisplayKeyText, "sKeyCursorUp");
    EXPECT_FALSE(showsText());
    field->PropSet(nCommDisplayKeyText, "sKeyCursorDown");
    EXPECT_TRUE(showsText());
}

// The second row of a wrapped number would look like another number.
TEST_F(DisplayTest, AFieldOfOneRowShowsAsMuchOfALongTextAsItCan)
{
    const struct
    {
        const char* keys;
        bool cutLeft, cutRight;
    } cases[] = {
        {"H H H H H H H H H H H H H H H H H H", true, false},
        {"sKeyCursorHome", false, true},
        {"sKeyCursorRight H", false, true},
        {"sKeyCursorEnd sKeyBackspace", true, false},
        {"sKeyBackspace sKeyBackspace sKeyBackspace sKeyBackspace sKeyBackspace sKeyBackspace "
         "sKeyBackspace sKeyBackspace sKeyBackspace sKeyBackspace",
         false, false},
    };
    WidgetBase* field = Make();
    field->PropSet(nDimension, "150,30");
    for (const auto& [keys, cutLeft, cutRight] : cases) {
        SCOPED_TRACE(keys);
        std::vector<std::string> list;
        GetValueFromList(keys, list, ' ');
        for (const std::string& key : list)
            field->PropSet(nCommDisplayKeyText, key);
        const wxRect ink = InkOf(window.frame->Picture(window.Native(field)), {255, 255, 0});
        EXPECT_EQ(ink.x < 4, cutLeft);
        EXPECT_EQ(ink.GetRight() > 146, cutRight);
        EXPECT_GT(ink.width, 60);
    }
    // What is seen is what the pointer meets.
    field->PropSet(nCommAutoText, "\\12345678901234567890");
    window.Press(field, {140, 15});
    EXPECT_GE(std::stoi(window.Get(field, nDisplayCursorPos)), 18);
}
