#include "forms/values/pf_Activator.h"

#include "foundation/logger.h"
#include "support/form_test.h"
#include "support/log_catcher.h"

namespace {

class Activator : public FormTest
{
protected:
    Activator() { zeq::machine("new iactivator start"); }

    std::unique_ptr<PfActivator> Button(const std::string& entries)
    {
        auto form = Make<PfActivator>("object_name = key\niact_name = start\n" + entries);
        key.Show();
        Requests();
        told.Take();
        return form;
    }
    void Enter(const std::string& code)
    {
        pad.values["AN_KBD_INPUT_VAL"] = code;
        pad.Raise("EV_OK");
    }

    TestSocket key{runtime, "key"}, pad{runtime, "pad"};
};

constexpr char kShort[] = "user_action = PRESSED_SHORT";
constexpr char kCode[] = "user_action = PRESSED_SHORT\nkeyb_name = pad\nsecret = 4711";
constexpr char kOnce[] = "start activate;";

} // namespace

TEST_F(Activator, TriggersOnItsUserAction)
{
    const struct
    {
        std::string action, shortPress, longPress;
    } cases[] = {
        {"PRESSED_SHORT", kOnce, kOnce},  {"PRESSED_LONG", "", kOnce}, {"RELEASED", kOnce, ""},
        {"RELEASED_ANYWHERE", kOnce, ""}, {"NEVER", "", ""},
    };
    for (const auto& [action, shortPress, longPress] : cases) {
        SCOPED_TRACE(action);
        const auto form = Button("user_action = " + action);
        for (const char* event : {"CB_PRESSED", "CB_RELEASED", "CB_ACTIVATED"})
            key.Raise(event);
        EXPECT_EQ(Requests(), shortPress);
        for (const char* event : {"CB_PRESSED", "CB_PRESSED_LONG", "CB_RELEASED_LONG", "CB_ACTIVATED_LONG"})
            key.Raise(event);
        EXPECT_EQ(Requests(), longPress);
        EXPECT_TRUE(form->PropSet("AN_ACTIVATE", ""));
        EXPECT_EQ(Requests(), kOnce);
    }
}

TEST_F(Activator, SendsOneRequestForAllThatWait)
{
    const auto form = Button(kShort);
    zeq::machine("hold start");
    for (int i = 0; i < 4; ++i)
        key.Raise("CB_PRESSED");
    EXPECT_EQ(Requests(), kOnce);
    zeq::machine("answer start 7");
    EXPECT_EQ(Requests(), kOnce);
    key.Raise("CB_PRESSED");
    zeq::machine("set start enable 0\nfree start");
    EXPECT_EQ(Requests(), "");

    const auto machine = Make<PfActivator>("sm_control = S_YES\niact_name = start");
    Requests();
    machine->PropSet("AN_ACTIVATE", "");
    EXPECT_EQ(Requests(), kOnce);
}

TEST_F(Activator, LeavesAPressToThoseThatTheMachineHasEnabled)
{
    zeq::machine("new iactivator wash\nset wash enable 0");
    for (const char* entries : {kShort, "user_action = RELEASED", kCode}) {
        SCOPED_TRACE(entries);
        const auto wash = Make<PfActivator>("object_name = key\niact_name = wash\n" + std::string(entries));
        const auto start = Button(kShort);
        for (const char* event : {"CB_PRESSED", "CB_RELEASED", "CB_ACTIVATED"})
            key.Raise(event);
        EXPECT_EQ(Requests(), kOnce);
        EXPECT_EQ(Told("pad"), "");
    }
}

// However the press ends: the button must not ignore the machine for good.
TEST_F(Activator, DisablesAHeldButtonAfterwards)
{
    const std::pair<const char*, std::function<void()>> ends[] = {
        {"short", [&] { key.Raise("CB_RELEASED"); }},
        {"long", [&] { key.Raise("CB_RELEASED_LONG"); }},
        {"hidden", [&] { key.Hide(); }},
    };
    for (const char* entries : {kShort, kCode})
        for (const auto& [how, release] : ends) {
            SCOPED_TRACE(how);
            zeq::machine("set start enable 1");
            const auto form = Button(entries);
            key.Raise("CB_PRESSED");
            zeq::machine("set start enable 0");
            EXPECT_EQ(Told(), "");
            release();
            EXPECT_EQ(Told(), "key.Disable;"); // and no prompt opens
            zeq::machine("set start enable 1");
            EXPECT_EQ(Told(), "key.Enable;");

            key.Raise("CB_PRESSED");
            zeq::machine("set start enable 0\nset start enable 1");
            release();
            EXPECT_EQ(Told("key."), "");
        }

    const auto form = Button("user_action = RELEASED");
    key.Raise("CB_PRESSED");
    zeq::machine("set start enable 0");
    EXPECT_EQ(Told(), "key.Disable;");

    LogCatcher log;
    key.missing = {"CB_RELEASED_LONG"};
    const auto plain = Button(kShort);
    EXPECT_EQ(log.Take(), "");
}

TEST_F(Activator, AsksForTheCode)
{
    const auto form = Button(std::string(kCode) + "\nAN_MAX_LINES = 1\ntitle_widget = Code");
    key.missing = {"AN_EDIT_MASK"};
    key.values["AN_MAX_CHARACTERS"] = "4";
    DbgLog().Enable(true);
    LogCatcher log;
    key.Raise("CB_PRESSED");
    EXPECT_EQ(Told(), "");
    key.Raise("CB_RELEASED");
    EXPECT_EQ(Told(), "pad.AN_EDIT_MASK=;pad.AN_MAX_CHARACTERS=4;pad.AN_MAX_LINES=1;"
                      "pad.AN_KBD_PASSWORD=S_YES;pad.AN_VISIBLE=S_YES;pad.AN_KBD_INPUT_VAL=;"
                      "pad.AN_KBD_TITLELINE=Code;");
    key.Raise("CB_PRESSED");
    key.Raise("CB_RELEASED");
    Enter("\\4712");
    EXPECT_EQ(Told(), "pad.AN_KBD_ERR=S_YES;");
    key.Hide();
    Enter("\\4711");
    EXPECT_EQ(Told(), "pad.AN_KBD_ERR=S_YES;") << "it isn't sent";
    EXPECT_EQ(Requests(), "");
    key.Show();
    Told();
    Enter("\\4711");
    EXPECT_EQ(Told(), "pad.AN_VISIBLE=S_NO;");
    EXPECT_EQ(Requests(), kOnce);

    key.Raise("CB_PRESSED");
    key.Raise("CB_RELEASED");
    pad.Raise("EV_CANCEL");
    EXPECT_EQ(Told("VISIBLE"), "pad.AN_VISIBLE=S_YES;pad.AN_VISIBLE=S_NO;");
    EXPECT_EQ(Requests(), "");

    form->SetAttr("secret", "\\4711"); // the mark is no part of the code
    key.Raise("CB_PRESSED");
    key.Raise("CB_RELEASED");
    Enter("4711");
    EXPECT_EQ(Requests(), kOnce);
    const std::string text = log.Take();
    DbgLog().Enable(false);
    EXPECT_NE(text.find("PfActivator[start]::"), std::string::npos);
    EXPECT_EQ(text.find("471"), std::string::npos);
}

TEST_F(Activator, AsksAgainWhenThePromptIsNotThere)
{
    const auto form = Button(kCode);
    for (int time = 0; time < 2; ++time) {
        key.Raise("CB_PRESSED");
        key.Raise("CB_RELEASED");
        EXPECT_EQ(Told("VISIBLE"), "pad.AN_VISIBLE=S_YES;");
        pad.values["AN_VISIBLE"] = "S_NO"; // another keyboard was open, or a state machine closed this one
    }
    Enter("\\4711");
    EXPECT_EQ(Requests(), kOnce);
}

TEST_F(Activator, ClosesAPromptThatCannotLeadAnywhere)
{
    const auto form = Button(std::string(kCode) + "\nacc_area = service");
    TestSocket group(runtime, "group");
    group.Hide();
    const std::pair<const char*, std::function<void()>> ends[] = {
        {"disabled", [&] { zeq::machine("set start enable 0\nset start enable 1"); }},
        {"right lost", [&] { SetRights("service", 1, 0, *form); }},
        {"page closed", [&] { key.DeactivateAllPf(true); }},
        {"held by a control", [&] { form->Deactivate(&group); }},
    };
    for (const auto& [how, end] : ends) {
        SCOPED_TRACE(how);
        SetRights("service", 1, 1, *form);
        key.Show();
        key.Raise("CB_PRESSED");
        key.Raise("CB_RELEASED");
        EXPECT_EQ(Told("VISIBLE"), "pad.AN_VISIBLE=S_YES;");
        end();
        EXPECT_EQ(Told("VISIBLE"), "pad.AN_VISIBLE=S_NO;");
        Enter("\\4711");
        EXPECT_EQ(Requests(), "");
    }
    key.Raise("CB_PRESSED");
    key.Raise("CB_RELEASED");
    EXPECT_EQ(Told("VISIBLE"), "") << "still held";
    key.Show();

    SetRights("service", 1, 0, *form);
    key.Raise("CB_PRESSED");
    SetRights("service", 1, 1, *form); // too late for this press
    key.Raise("CB_RELEASED");
    EXPECT_EQ(Told("VISIBLE"), "");
}

TEST_F(Activator, FollowsTheWriteRight)
{
    runtime.rights["service"] = {1, 0};
    const auto form =
        Make<PfActivator>("object_name = key\niact_name = start\nacc_area = service\n" + std::string(kShort));
    key.Show();
    EXPECT_EQ(Told(), "key.Disable;");
    key.Raise("CB_PRESSED");
    EXPECT_EQ(Requests(), "");
    SetRights("service", 1, 1, *form);
    EXPECT_EQ(Told(), "key.Enable;");

    key.Raise("CB_PRESSED");
    EXPECT_EQ(Requests(), kOnce);
    SetRights("service", 1, 0, *form);
    zeq::machine("set start enable 0\nset start enable 1"); // gives no right back
    key.Raise("CB_RELEASED");
    EXPECT_EQ(Told(), "key.Disable;");

    zeq::machine("set start enable 0");
    Told();
    SetRights("service", 1, 1, *form); // doesn't overrule the machine
    EXPECT_EQ(Told(), "");
}

TEST_F(Activator, WorksWithoutWhatIsMissing)
{
    LogCatcher log;
    const auto lonely = Make<PfActivator>("object_name = none\nsm_control = S_YES\niact_name = start");
    EXPECT_EQ(log.Take(), "PfSocketReg::GetSocket(panel.none) failure - not found\n");
    Requests();
    lonely->PropSet("AN_ACTIVATE", "");
    EXPECT_EQ(Requests(), kOnce);

    const auto form = Button("user_action = PRESSED_SHORT\nkeyb_name = none");
    key.Raise("CB_PRESSED");
    key.Raise("CB_RELEASED");
    EXPECT_EQ(log.Take(), "PfSocketReg::GetSocket(panel.none) failure - not found\n");
    EXPECT_EQ(Requests(), "");
}
