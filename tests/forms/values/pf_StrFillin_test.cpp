#include "forms/values/pf_StrFillin.h"

#include "support/form_test.h"
#include "support/log_catcher.h"

namespace {

class StrFillin : public FormTest
{
protected:
    StrFillin()
    {
        zeq::machine("new istrfillin speed\nset speed value 1200\nset speed info 1000,9000");
        label.missing = {"AN_EDIT_MASK", "AN_MAX_CHARACTERS", "AN_MAX_LINES"};
        edit.values["AN_STATE"] = "S_DISABLED";
    }

    std::unique_ptr<PfStrFillin> Fillin(const std::string& entries, const std::string& name = "form",
                                        const std::string& object = "label")
    {
        auto form = Make<PfStrFillin>("object_name = " + object + "\nevent_name = CB_ACTIVATED\n" + entries +
                                          "\nAN_EDIT_MASK = 99999",
                                      name);
        Listen(*form, "EV_KBD_OPEN");
        Listen(*form, "EV_KBD_CLOSE");
        return form;
    }
    void Show()
    {
        label.Show();
        Requests();
        told.Take();
    }
    // Presses the widget and forgets what this has told.
    void Open(TestSocket& widget)
    {
        widget.Raise("CB_ACTIVATED");
        Told();
    }
    void Enter(TestSocket& keyboard, const std::string& text)
    {
        keyboard.values["AN_KBD_INPUT_VAL"] = text;
        keyboard.Raise("EV_OK");
    }

    // Enabling and disabling reaches the attribute, as with a widget.
    struct Field : TestSocket
    {
        using TestSocket::TestSocket;
        void Enable() override { SetValue("AN_STATE", "S_ENABLED"); }
        void Disable() override { SetValue("AN_STATE", "S_DISABLED"); }
    };

    TestSocket label{runtime, "label"}, pad{runtime, "pad"};
    TestSocket min{runtime, "min"}, max{runtime, "max"}, unit{runtime, "unit"};
    Field edit{runtime, "edit"};
    TestSocket ok{runtime, "ok"}, cancel{runtime, "cancel"};
};

constexpr char kPad[] = "iact_name = speed\nkeyb_name = pad\ntext_widget = Speed";
constexpr char kField[] =
    "iact_name = speed\nobj_edit_field = edit\nval_prop_name = AN_TEXT\nobj_commit = ok\n"
    "obj_cancel = cancel\nobj_min = min\nobj_max = max\n"
    "prop_select = AN_FCOLOR\nval_select = blue\nval_deselect = grey";

} // namespace

TEST_F(StrFillin, TakesAnEntryFromAKeyboard)
{
    const auto form = Fillin(kPad);
    EXPECT_EQ(Told(), "label.Disable;");
    label.Show();
    EXPECT_EQ(Told(), "label.AN_AUTO_TEXT=\\1200;label.Enable;");

    label.Raise("CB_PRESSED");
    EXPECT_EQ(Told(), "");
    label.Raise("CB_ACTIVATED");
    EXPECT_EQ(Told(), "form.EV_KBD_OPEN;label.AN_AUTO_TEXT=\\1200;"
                      "pad.AN_KBD_MIN=\\1000 ;pad.AN_KBD_MAX=\\9000 ;pad.AN_EDIT_MASK=99999;"
                      "pad.AN_MAX_CHARACTERS=;pad.AN_MAX_LINES=;pad.AN_VISIBLE=S_YES;"
                      "pad.AN_KBD_INPUT_VAL=\\1200;pad.AN_KBD_HEADLINE=Speed;pad.AN_KBD_ICON=;");

    // Refused: it stays open, and the operator corrects it.
    Enter(pad, "\\100000");
    EXPECT_EQ(Requests(), "speed setValue 100000;");
    EXPECT_EQ(told.Take(), "pad.AN_KBD_ERR=S_YES;label.AN_AUTO_TEXT=\\1200;");
    Enter(pad, "\\3000");
    EXPECT_EQ(Requests(), "speed setValue 3000;");
    EXPECT_EQ(told.Take(), "pad.AN_VISIBLE=S_NO;form.EV_KBD_CLOSE;label.AN_AUTO_TEXT=\\3000;");

    Open(label);
    pad.Raise("EV_CANCEL");
    EXPECT_EQ(Told(), "pad.AN_VISIBLE=S_NO;form.EV_KBD_CLOSE;");
    Enter(pad, "\\4000"); // no longer ours
    EXPECT_EQ(Requests(), "");

    // Without a mask of its own the form takes the widget's.
    form->SetAttr("AN_EDIT_MASK", "");
    label.missing.clear();
    label.values["AN_EDIT_MASK"] = "9999.9";
    zeq::machine("set speed value 1500");
    EXPECT_EQ(Told(), "label.AN_AUTO_TEXT=\\1500.0;");
}

TEST_F(StrFillin, GoesByTheAnswerToTheLastEntry)
{
    const auto form = Fillin(kPad);
    Show();
    zeq::machine("hold speed");
    Open(label);
    Enter(pad, "\\2000");
    Enter(pad, "\\3000");
    Enter(pad, "\\4000");
    // The machine's own value doesn't take the place of the entry that waits.
    zeq::machine("set speed value 1500");
    EXPECT_EQ(Told(), "label.AN_AUTO_TEXT=\\1500;");
    zeq::machine("answer speed 7");
    EXPECT_EQ(Told("pad"), "");
    zeq::machine("answer speed");
    EXPECT_EQ(Told("pad"), "pad.AN_VISIBLE=S_NO;");
    EXPECT_EQ(Requests(), "speed setValue 2000;speed setValue 4000;");

    // An answer that comes after the keyboard was closed has no say in the next entry.
    Open(label);
    Enter(pad, "\\5000");
    pad.Raise("EV_CANCEL");
    Open(label);
    zeq::machine("free speed");
    EXPECT_EQ(Told("pad"), "");
}

TEST_F(StrFillin, EndsTheEntryThatCannotBeSent)
{
    const auto form = Fillin(std::string(kPad) + "\ndefault_text = ");
    Show();
    for (const char* event : {"set speed enable 0\nset speed enable 1", "close speed\nopen speed"}) {
        SCOPED_TRACE(event);
        zeq::machine("hold speed");
        Open(label);
        Enter(pad, "\\2000");
        Enter(pad, "\\3000");
        zeq::machine(event);
        EXPECT_EQ(Told("pad"), "pad.AN_VISIBLE=S_NO;");
        zeq::machine("free speed");
        EXPECT_EQ(Requests(), "speed setValue 2000;");
    }
    told.Take();
    zeq::machine("close speed");
    EXPECT_EQ(Told(), "label.AN_AUTO_TEXT=\\;label.Disable;"); // neither 0 nor the last value
    zeq::machine("open speed");
    Told();

    Open(label);
    label.DeactivateAllPf(true); // the page closes
    EXPECT_EQ(Told(), "pad.AN_VISIBLE=S_NO;form.EV_KBD_CLOSE;");
}

// What the operator has confirmed reaches the machine, and its answer the operator.
TEST_F(StrFillin, LosesNoEntryWhenItsWidgetIsHidden)
{
    const auto form = Fillin(kPad);
    Show();
    zeq::machine("hold speed");
    Open(label);
    Enter(pad, "\\2000");
    Enter(pad, "\\3000");
    label.DeactivateAllPf(true);
    zeq::machine("answer speed\nanswer speed");
    EXPECT_EQ(Requests(), "speed setValue 2000;speed setValue 3000;");

    zeq::machine("free speed\nhold speed");
    label.Show();
    Open(label);
    Enter(pad, "\\4000"); // while the data are still being released
    zeq::machine("free speed\nhold speed");
    EXPECT_EQ(Requests(), "speed setValue 4000;");

    told.Take();
    label.Hide(); // the whole application, and it comes back
    label.Show();
    zeq::machine("answer speed 7");
    EXPECT_EQ(Told("pad"), "pad.AN_KBD_ERR=S_YES;");
    zeq::machine("free speed\nhold speed");
    Enter(pad, "\\5000");
    label.Hide();
    zeq::machine("free speed");
    EXPECT_EQ(Told("pad"), "pad.AN_VISIBLE=S_NO;");
    EXPECT_EQ(Requests(), "speed setValue 5000;");

    label.Show();
    Open(label);
    label.Hide(); // alone
    Enter(pad, "\\6000");
    EXPECT_EQ(told.Take("pad"), "") << "what the state machine does comes first";
    EXPECT_EQ(Told("pad"), "pad.AN_KBD_ERR=S_YES;") << "it isn't sent";
    label.Show();
    pad.Raise("EV_OK");
    EXPECT_EQ(Requests(), "speed setValue 6000;");
}

// Otherwise what is typed would answer another question, or reach the machine in two places.
TEST_F(StrFillin, HasTheKeyboardForItself)
{
    zeq::machine("new istrfillin delay");
    TestSocket other{runtime, "other"};
    const auto speed = Fillin(kPad, "a"), delay = Fillin("iact_name = delay\nkeyb_name = pad", "b", "other");
    other.Show();
    Show();
    Open(label);
    for (TestSocket* widget : {&other, &label}) {
        widget->Raise("CB_ACTIVATED");
        EXPECT_EQ(Told(), "");
    }
    pad.values["AN_VISIBLE"] = "S_NO"; // the state machine has closed it
    Open(other);
    Enter(pad, "\\5");
    EXPECT_EQ(Requests(), "delay setValue 5;");
}

// A control that switches a group of forms has no widget of theirs.
TEST_F(StrFillin, ListensToWhoeverSwitchesIt)
{
    const auto form = Fillin(kPad);
    Show();
    TestSocket group{runtime, "group"};
    group.Hide();
    form->Deactivate(&group);
    zeq::advance(0);
    zeq::machine("set speed value 1300");
    EXPECT_EQ(Told(), "");
    label.Raise("CB_ACTIVATED");
    EXPECT_EQ(Told(), "") << "an entry couldn't be sent";
    form->Activate(&group);
    EXPECT_EQ(Told("TEXT"), "label.AN_AUTO_TEXT=\\1300;");

    Open(label);
    form->Deactivate(&group);
    EXPECT_EQ(Told("pad"), "pad.AN_VISIBLE=S_NO;");
}

TEST_F(StrFillin, TakesAnEntryFromAField)
{
    const auto form = Fillin(kField);
    EXPECT_EQ(Told("able"), "label.Disable;ok.Disable;cancel.Disable;");
    Show();
    edit.missing = {"AN_EDIT_MASK"};
    label.Raise("CB_ACTIVATED");
    EXPECT_EQ(Told(), "edit.AN_STATE=S_ENABLED;label.AN_FCOLOR=blue;ok.Enable;cancel.Enable;form.EV_KBD_OPEN;"
                      "label.AN_AUTO_TEXT=\\1200;edit.AN_TEXT=\\1200;"
                      "min.AN_AUTO_TEXT=\\1000 ;max.AN_AUTO_TEXT=\\9000 ;");
    label.Raise("CB_ACTIVATED");
    EXPECT_EQ(Told(), "");

    const std::string end = "label.AN_FCOLOR=grey;edit.AN_STATE=S_DISABLED;min.AN_AUTO_TEXT=\\;"
                            "max.AN_AUTO_TEXT=\\;cancel.Disable;ok.Disable;form.EV_KBD_CLOSE;";
    edit.values["AN_TEXT"] = "\\3000";
    ok.Raise("CB_ACTIVATED");
    EXPECT_EQ(Told(), end + "label.AN_AUTO_TEXT=\\3000;");
    EXPECT_EQ(Requests(), "speed setValue 3000;");
    ok.Raise("CB_ACTIVATED");
    EXPECT_EQ(Requests(), "");
    edit.Hide(); // may be in use by another value
    EXPECT_EQ(Told(), "");

    Open(label);
    edit.values["AN_TEXT"] = "\\3500";
    label.Hide(); // alone: the entry waits for it
    for (const char* requests : {"", "speed setValue 3500;"}) {
        ok.Raise("CB_ACTIVATED");
        EXPECT_EQ(Requests(), requests);
        label.Show();
    }
    Told();

    // The limits and the field are often shown only for the entry.
    const std::pair<const char*, std::function<void()>> ends[] = {
        {"cancel", [&] { cancel.Raise("CB_ACTIVATED"); }},
        {"hidden", [&] { edit.Hide(); }},
        {"page closed", [&] { label.DeactivateAllPf(true); }},
    };
    for (const auto& [how, finish] : ends) {
        SCOPED_TRACE(how);
        label.Show();
        edit.Show();
        min.Show();
        Open(label);
        finish();
        min.Hide();
        EXPECT_EQ(Told(), end);
        EXPECT_EQ(Requests(), "");
    }
    label.Show();
    Told();
    min.Hide();
    zeq::machine("set speed value 4000");
    EXPECT_EQ(Told(), "label.AN_AUTO_TEXT=\\4000;");
}

TEST_F(StrFillin, FollowsTheOperatorsRights)
{
    runtime.rights["service"] = {1, 0};
    const auto form = Fillin(std::string(kPad) + "\nacc_area = service");
    label.Show();
    EXPECT_EQ(Told("able"), "label.Disable;");
    label.Raise("CB_ACTIVATED");
    EXPECT_EQ(Told(), "");

    SetRights("service", 1, 1, *form);
    EXPECT_EQ(Told(), "label.Enable;");
    Open(label);
    SetRights("service", 0, 0, *form);
    EXPECT_EQ(Told(), "label.AN_AUTO_TEXT=\\;label.Disable;pad.AN_VISIBLE=S_NO;form.EV_KBD_CLOSE;");

    // Who may write but not read starts from nothing, and can't send the blank that is shown.
    SetRights("service", 0, 1, *form);
    Told();
    label.Raise("CB_ACTIVATED");
    EXPECT_EQ(Told("INPUT_VAL"), "pad.AN_KBD_INPUT_VAL=\\;");
    EXPECT_TRUE(form->PropSet("AN_COMMIT", ""));
    EXPECT_EQ(Requests(), "");
    SetRights("service", 1, 1, *form);
    EXPECT_EQ(Told("label"), "label.AN_AUTO_TEXT=\\1200;");
    label.values["AN_AUTO_TEXT"] = "\\1300";
    EXPECT_TRUE(form->PropSet("AN_COMMIT", ""));
    EXPECT_EQ(Requests(), "speed setValue 1300;");
}

TEST_F(StrFillin, EndsTheEntryInAFieldThatCannotBeSent)
{
    const auto form = Fillin(std::string(kField) + "\nacc_area = service");
    const std::pair<const char*, std::function<void()>> ends[] = {
        {"the machine locks the value", [] { zeq::machine("set speed enable 0"); }},
        {"the line breaks", [] { zeq::machine("close speed"); }},
        {"the right is lost", [&] { SetRights("service", 1, 0, *form); }},
    };
    for (const auto& [how, finish] : ends) {
        SCOPED_TRACE(how);
        zeq::machine("open speed\nset speed enable 1");
        Show();
        Open(label);
        finish();
        EXPECT_EQ(Told("able"), "label.Disable;cancel.Disable;ok.Disable;");
        EXPECT_EQ(edit.values["AN_STATE"], "S_DISABLED");
        ok.Raise("CB_ACTIVATED");
        zeq::machine("open speed");
        EXPECT_EQ(Requests(), "");
    }
}

// A widget that no machine enables can be pressed before the machine is there. What is confirmed waits for
// it.
TEST_F(StrFillin, SendsAnEntryWhenTheConnectionStands)
{
    const auto form = Fillin(std::string(kPad) + "\nfillin_mode = S_NO");
    TestSocket group{runtime, "group"};
    group.Hide();
    const std::string lineDown = "close speed", registering = "close speed\nhold speed\nopen speed";
    const struct
    {
        std::string machine, how;
        std::function<void()> meanwhile;
        const char* requests;
    } cases[] = {
        {lineDown, "waits", [] {}, "speed setValue 2000;"},
        {registering, "waits", [] {}, "speed setValue 2000;"},
        {lineDown, "confirmed again", [&] { Enter(pad, "\\3000"); }, "speed setValue 3000;"},
        {lineDown, "cancelled", [&] { pad.Raise("EV_CANCEL"); }, ""},
        {registering, "cancelled", [&] { pad.Raise("EV_CANCEL"); }, ""},
        {lineDown, "page closed", [&] { label.DeactivateAllPf(true); }, ""},
        {registering, "page closed", [&] { label.DeactivateAllPf(true); }, "speed setValue 2000;"},
        {lineDown, "held by a control", [&] { form->Deactivate(&group); }, ""},
        {lineDown, "locked", [] { zeq::machine("set speed enable 0"); }, ""},
    };
    for (const auto& [machine, how, meanwhile, requests] : cases) {
        SCOPED_TRACE(machine + '\n' + how);
        zeq::machine("set speed enable 1");
        zeq::machine(machine);
        Show();
        Open(label);
        Enter(pad, "\\2000");
        EXPECT_EQ(Told("pad.AN_V") + Requests(), "");
        meanwhile();
        zeq::machine("open speed\nfree speed");
        label.Show();
        EXPECT_EQ(Requests(), requests);
        EXPECT_EQ(Told("pad.AN_V"), "pad.AN_VISIBLE=S_NO;");
    }
}

// What the widget shows meanwhile would replace the machine's value.
TEST_F(StrFillin, SendsOnlyWhatWasTypedWhileTheMachineWasAway)
{
    for (const char* entry : {"", "\ndefault_text = none"}) {
        SCOPED_TRACE(entry);
        zeq::machine("close speed");
        const auto form = Fillin(std::string(kPad) + "\ntool_data_type = interpreted_string" + entry);
        label.values["AN_AUTO_TEXT"].clear();
        label.Show();
        for (const char* requests : {"", "speed setValue typed;", ""}) {
            if (*requests)
                label.values["AN_AUTO_TEXT"] = "\\typed";
            form->PropSet("AN_COMMIT", "");
            zeq::machine("hold speed\nopen speed\nanswer speed");
            form->PropSet("AN_COMMIT", ""); // before the data have come
            zeq::machine("free speed");
            EXPECT_EQ(Requests(), requests);
            zeq::machine("close speed");
        }
    }
}

// A state machine opens a page and sets its value, each time to the same one.
TEST_F(StrFillin, SendsTheSameTextEachTimeThePageOpens)
{
    const auto form = Fillin(kPad);
    for (const char* machine : {"", "", "close speed\nopen speed"}) {
        zeq::machine(machine);
        label.Show();
        label.values["AN_AUTO_TEXT"] = "\\2000";
        form->PropSet("AN_COMMIT", ""); // before the data have come
        EXPECT_EQ(Requests(), "speed setValue 2000;");
        label.DeactivateAllPf(true);
        zeq::machine("set speed value 1500");
    }
}

// A state machine sets what another form shows, and that has no value yet.
TEST_F(StrFillin, SendsNoBlankForAPageThatHasNoTextAsItOpens)
{
    for (const char* entry : {"", "\ndefault_text = "}) {
        const auto form = Fillin(std::string(kPad) + entry);
        Requests();
        for (const char* machine : {"", "", "close speed\nopen speed"}) {
            SCOPED_TRACE(std::string(entry) + '\n' + machine);
            zeq::machine(machine);
            const auto commitBlank = [&] {
                label.values["AN_AUTO_TEXT"] = "\\";
                form->PropSet("AN_COMMIT", "");
                return Requests();
            };
            label.Show();
            EXPECT_EQ(commitBlank(), "");
            label.Hide();
            label.Show(false);
            EXPECT_EQ(commitBlank(), "speed setValue;") << "a key shows the value and clears it";
            label.DeactivateAllPf(true);
        }
    }
}

// A key that commits the default text later, before the data have come, would put it in place of the
// machine's value.
TEST_F(StrFillin, SendsTheDefaultTextOnlyForAPageThatSetsItAsItOpens)
{
    for (const char* machine : {"", "hold speed", "close speed\nhold speed\nopen speed"}) {
        SCOPED_TRACE(machine);
        const auto form = Fillin(std::string(kPad) + "\ndefault_text = 2000");
        Requests();
        if (*machine) {
            zeq::machine(machine);
            Show();
            form->PropSet("AN_COMMIT", "");
            label.DeactivateAllPf(true);
            zeq::machine("free speed");
            EXPECT_EQ(Requests(), "");
        }
        for (int time = 0; time < 2; ++time) {
            zeq::machine(machine);
            label.Show();
            label.values["AN_AUTO_TEXT"] = "\\2000";
            form->PropSet("AN_COMMIT", "");
            zeq::machine("free speed");
            EXPECT_EQ(Requests(), "speed setValue 2000;");
            label.DeactivateAllPf(true);
            zeq::machine("set speed value 1500");
        }
    }
}

TEST_F(StrFillin, UsesAUnitThatIsDefinedLater)
{
    LogCatcher log;
    const auto form = Fillin(std::string(kPad) + "\nunit_type = SPEED\nunit_obj_name = unit");
    label.Show();
    EXPECT_EQ(Told("AUTO"), ""); // not before both are shown
    unit.Show();
    EXPECT_EQ(Told("AUTO"), "label.AN_AUTO_TEXT=\\1200;");
    EXPECT_EQ(log.Take(), "PfStrFillin::GetUnitDscr failed - Unit Descriptor for Type SPEED not found\n");

    runtime.units.try_emplace("SPEED", "\\per s", "SPEED", "9.99", 3600, 1);
    form->Update(kUpdateUnits);
    EXPECT_EQ(Told(), "unit.AN_AUTO_TEXT=\\per s;label.AN_AUTO_TEXT=\\0.33;");
    label.Raise("CB_ACTIVATED");
    EXPECT_EQ(Told("_M"), "pad.AN_KBD_MIN=\\0.28;pad.AN_KBD_MAX=\\2.50;pad.AN_EDIT_MASK=9.99;"
                          "pad.AN_MAX_CHARACTERS=;pad.AN_MAX_LINES=;");
    Enter(pad, "\\0.5");
    EXPECT_EQ(Requests(), "speed setValue 1800.000000;");

    // An empty entry is no 0, and ends the one that waits.
    Open(label);
    zeq::machine("hold speed");
    for (const char* entry : {"\\0.5", "\\0.6", "\\"})
        Enter(pad, entry);
    zeq::machine("free speed");
    EXPECT_EQ(Requests(), "speed setValue 1800.000000;");
    EXPECT_EQ(Told("pad"), "pad.AN_KBD_ERR=S_YES;");
    pad.Raise("EV_CANCEL");
    label.values["AN_AUTO_TEXT"] = "\\-";
    form->PropSet("AN_COMMIT", "");
    EXPECT_EQ(Requests(), "");
    EXPECT_EQ(label.values["AN_AUTO_TEXT"], "\\0.50");

    // A number of the old unit must not reach the machine as one of the new.
    Open(label);
    form->Update(kUpdateUnits);
    EXPECT_EQ(Told("pad"), "");
    runtime.units.at("SPEED").update("\\per min", "999.9", 60, 1);
    form->Update(kUpdateUnits);
    EXPECT_EQ(Told(), "pad.AN_VISIBLE=S_NO;form.EV_KBD_CLOSE;unit.AN_AUTO_TEXT=\\per min;"
                      "label.AN_AUTO_TEXT=\\30.0;");
    EXPECT_EQ(log.Take(), "");

    Open(label);
    runtime.units.at("SPEED").update("\\per h", "9999", 1, 1); // the definitions aren't complete yet
    unit.Hide();
    unit.Show();
    EXPECT_EQ(Told(), "pad.AN_VISIBLE=S_NO;form.EV_KBD_CLOSE;unit.AN_AUTO_TEXT=\\per h;"
                      "label.AN_AUTO_TEXT=\\1800;label.Enable;");
}

TEST_F(StrFillin, IsLockedOnlyByTheMachine)
{
    const struct
    {
        const char *entry, *machine, *first, *enabled;
    } cases[] = {
        {"", "set speed enable 0", "label.Disable;", "label.Enable;"},
        {"unlocked = S_YES\n", "set speed enable 0", "label.Enable;", ""},
        {"", "set speed fail 1", "label.Enable;", "label.Enable;"}, // it can't tell
    };
    for (const auto& [entry, machine, first, enabled] : cases) {
        SCOPED_TRACE(std::string(entry) + machine);
        zeq::machine("remove speed\nnew istrfillin speed");
        zeq::machine(machine);
        const auto form = Fillin(std::string(entry) + kPad);
        Told();
        label.Show();
        EXPECT_EQ(Told("able"), first);
        zeq::machine("set speed enable 1");
        EXPECT_EQ(Told("able"), enabled);
    }
}
