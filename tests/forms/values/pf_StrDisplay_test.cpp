#include "forms/values/pf_StrDisplay.h"

#include "support/decimal_comma.h"
#include "support/form_test.h"
#include "support/log_catcher.h"
#include "widget/test_classes.h"
#include "widget/widget_socket.h"

namespace {

class StrDisplay : public FormTest
{
protected:
    StrDisplay() { zeq::machine("new istrdisplay speed"); }

    std::unique_ptr<PfStrDisplay> Display(const std::string& entries)
    {
        return Make<PfStrDisplay>("object_name = label\nval_prop_name = AN_AUTO_TEXT\niact_name = speed\n" +
                                  entries);
    }
    std::string Value(PfStrDisplay& form)
    {
        std::string value;
        EXPECT_TRUE(form.PropGet("AN_VALUE", value));
        return value;
    }

    TestSocket label{runtime, "label"};
};

constexpr char kNumber[] = "rule_param = number,S_AUTO,0.0\nrule_def = number,RT_FORMAT\n"
                           "main_rule_def = number\n";

} // namespace

TEST_F(StrDisplay, ShowsTextsRulesAndActions)
{
    const DecimalComma comma;
    const std::string number = kNumber;
    const std::string length =
        "string_type = string\nrule_def = length,RT_TEMPLATE\nmain_rule_def = length\n"
        "rule_param = length,PAR_TEMPLATE,\\%v% m\nrule_param = length,PAR_VARIABLE,v,VAR_STRING\n"
        "rule_param = length,PAR_INPUT_ORDER,v\n";
    const std::string colours = "state_action = 1,AN_FCOLOR:green\nstate_action = 1,page.AN_STATE:S_ENABLED\n"
                                "state_action = 0,AN_FCOLOR:grey;AN_STATE:S_DISABLED\n"
                                "state_action = ,AN_FCOLOR:white\n";
    const struct
    {
        std::string entries, machine, shown;
    } cases[] = {
        {"", "value KEY", "label.AN_AUTO_TEXT=KEY;"},
        {"string_type = interpreted_string", "value KEY", "label.AN_AUTO_TEXT=KEY;"},
        {"string_type = string", "value 12", "label.AN_AUTO_TEXT=\\12;"},
        {"string_type = string", "value ", "label.AN_AUTO_TEXT=\\;"},
        {"undef_text = none\nerror_text = lost", "value ", "label.AN_AUTO_TEXT=none;"},
        {"undef_text = none\nerror_text = lost", "fail 1", "label.AN_AUTO_TEXT=lost;"},
        {number, "value 12.34", "label.AN_AUTO_TEXT=\\12.3;"},
        {number + "undef_text = ---", "value ", "label.AN_AUTO_TEXT=\\---;"},
        {length, "value 7", "label.AN_AUTO_TEXT=\\7 m;"},
        {colours, "value 1", "label.AN_FCOLOR=green;label.AN_STATE=S_ENABLED;"},
        {colours, "value 0", "label.AN_FCOLOR=grey;label.AN_STATE=S_DISABLED;"},
        {colours, "value ", "label.AN_FCOLOR=white;"},
        {colours, "value 01", "label.AN_AUTO_TEXT=01;"},
        {"state_action = 1,", "value 1", ""},
    };
    for (const auto& [entries, machine, shown] : cases) {
        SCOPED_TRACE(entries + " | " + machine);
        zeq::machine("remove speed\nnew istrdisplay speed\nset speed " + machine);
        const auto form = Display(entries);
        label.Show();
        EXPECT_EQ(Told(), shown);
    }
}

TEST_F(StrDisplay, FollowsItsUnit)
{
    runtime.units.try_emplace("SPEED", "\\per h", "SPEED", "9999", 1, 1);
    zeq::machine("set speed value 1200");
    const auto form = Display("rule_def = unit,RT_TEMPLATE\nmain_rule_def = unit\n"
                              "rule_param = unit,PAR_TEMPLATE,\\%v%\n"
                              "rule_param = unit,PAR_VARIABLE,v,VAR_UNIT_VAL,SPEED\n"
                              "rule_param = unit,PAR_INPUT_ORDER,v");
    label.Show();
    EXPECT_EQ(Told(), "label.AN_AUTO_TEXT=\\1200;");
    runtime.units.at("SPEED").update("\\per min", "99", 60, 1);
    form->Update(kUpdateUnits);
    EXPECT_EQ(Told(), "label.AN_AUTO_TEXT=\\20;");

    // What is hidden waits until it is shown.
    label.Hide();
    form->Update(kUpdateUnits);
    EXPECT_EQ(Told(), "");
}

TEST_F(StrDisplay, ShowsTheDefaultTextWhileTheMachineIsAway)
{
    zeq::machine("close speed");
    const auto form = Display("default_text = \\---\nactivate_enable_disable = S_YES");
    Listen(*form, "EV_VALUE_CHG");
    EXPECT_EQ(Told(), "label.Disable;label.AN_AUTO_TEXT=\\---;");

    label.Show();
    zeq::machine("set speed value 12\nopen speed");
    EXPECT_EQ(Told(), "label.AN_AUTO_TEXT=\\---;form.EV_VALUE_CHG;"
                      "label.AN_AUTO_TEXT=12;form.EV_VALUE_CHG;label.Enable;");
    zeq::machine("set speed value 12");
    EXPECT_EQ(Told(), "label.AN_AUTO_TEXT=12;");
    EXPECT_EQ(Value(*form), "12");

    zeq::machine("close speed");
    EXPECT_EQ(Told(), "label.AN_AUTO_TEXT=\\---;form.EV_VALUE_CHG;label.Disable;");
    EXPECT_EQ(Value(*form), "\\---");
}

TEST_F(StrDisplay, ServesAStateMachineWithoutAWidget)
{
    zeq::machine("set speed value 12");
    const auto form = Make<PfStrDisplay>("sm_control = S_YES\niact_name = speed");
    Listen(*form, "EV_VALUE_CHG");
    EXPECT_EQ(Told(), "form.EV_VALUE_CHG;");
    EXPECT_EQ(Value(*form), "12");
    EXPECT_FALSE(form->PropSet("AN_VALUE", "13"));
    EXPECT_FALSE(form->PropExists("AN_TEXT"));
    std::vector<std::string> list = {"AN_DIM"};
    form->QueryPropList(list);
    EXPECT_EQ(list, std::vector<std::string>{"AN_VALUE"}) << "it empties the list, as widgets do";
}

TEST_F(StrDisplay, BlanksWhatTheOperatorMayNotRead)
{
    zeq::machine("set speed value 12");
    runtime.rights["service"] = {0, 0};
    const auto form = Display("acc_area = service\nstring_type = string\nstate_action = 1,AN_FCOLOR:green");
    label.Show();
    EXPECT_EQ(Told(), "label.AN_AUTO_TEXT=\\;");
    zeq::machine("set speed value 1");
    EXPECT_EQ(Told(), "label.AN_FCOLOR=green;"); // a state is no secret
    EXPECT_EQ(Value(*form), "green");
    zeq::machine("set speed value 13");
    Told();

    SetRights("service", 1, 0, *form);
    EXPECT_EQ(Told(), "label.AN_AUTO_TEXT=\\13;");
    SetRights("service", 1, 1, *form);
    EXPECT_EQ(Told(), "");
    SetRights("service", 0, 0, *form);
    EXPECT_EQ(Told(), "label.AN_AUTO_TEXT=\\;");
    EXPECT_EQ(Value(*form), "\\13");
}

TEST_F(StrDisplay, ReportsWhatIsWrongAndGoesOn)
{
    const std::string rule = "rule_def = a,RT_FORMAT\n";
    const struct
    {
        std::string entries, error;
    } cases[] = {
        {"state_action = 12", "state_action for Presentationform needs 2 values\n"},
        {"state_action = 12,AN_STATE:S_NO,x", "state_action for Presentationform needs 2 values\n"},
        {"rule_def = a", "PfStrDisplay::CreateRule failed - needs 2 parameters ->a\n"},
        {"rule_def = a,RT_NONE", "PfStrDisplay::CreateRule failed - Rule classRT_NONE not found\n"},
        {rule, "PfStrDisplay::configureRules failed - no main_rule defined\n"},
        {rule + "main_rule_def = b",
         "PfStrDisplay::configureRules failed - main_rule - no rule with name=b\n"},
        {rule + "main_rule_def = a\nrule_param = b,S_AUTO,0.0",
         "PfStrDisplay::configureRules failed forb,S_AUTO,0.0\n"},
        {rule + "main_rule_def = a\nrule_param = a",
         "PfStrDisplay::configureRules failed - needs at least 2 parameters\n"},
        {"main_rule_def = a", ""},
    };
    for (const auto& [entries, error] : cases) {
        SCOPED_TRACE(entries);
        zeq::machine("set speed value 12");
        LogCatcher log;
        const auto form = Display(entries);
        EXPECT_EQ(log.Take(), error);
        label.Show();
        EXPECT_EQ(Told(), "label.AN_AUTO_TEXT=12;");
    }

    LogCatcher log;
    const auto form = Make<PfStrDisplay>("object_name = none\niact_name = speed");
    EXPECT_EQ(log.Take(), "PfSocketReg::GetSocket(panel.none) failure - not found\n");
    EXPECT_EQ(Told(), "");
}

// A hidden widget activates no form, so the value that shows it would never arrive.
TEST_F(StrDisplay, MayHideItsOwnWidget)
{
    TestClasses classes;
    const auto page = classes.Box("page");
    WidgetBase* lamp = classes.Make(kLamp, "lamp", page.get());
    auto socket = std::make_unique<WidgetPfSocket>(lamp);
    socket->Register(runtime.GetSocketreg(), "panel.lamp");
    lamp->SetSocket(std::move(socket));
    const auto open = [&](bool on) {
        if (on) {
            page->Activate();
            page->Show(true);
        } else {
            page->Unactivate();
        }
        zeq::advance(0);
    };
    const auto shown = [&] {
        zeq::advance(0);
        return RecordingHalf::Of(*lamp).IsCreated();
    };

    LogCatcher log;
    zeq::machine("set speed value 0");
    const auto form =
        Make<PfStrDisplay>("object_name = lamp\niact_name = speed\nval_prop_name = AN_FCOLOR\n"
                           "default_text = 0\n"
                           "state_action = 0,AN_VISIBLE:S_NO\nstate_action = 1,AN_VISIBLE:S_YES");
    open(true);
    EXPECT_FALSE(shown());
    zeq::machine("set speed value 1");
    EXPECT_TRUE(shown());
    zeq::machine("set speed value 0");
    EXPECT_FALSE(shown());

    open(false);
    open(true);
    zeq::machine("set speed value 1");
    EXPECT_TRUE(shown());

    // Shown while the page is closed, it comes with the page, and goes to rest with it.
    zeq::machine("set speed value 0");
    zeq::advance(0);
    open(false);
    zeq::requests();
    zeq::machine("set speed value 1");
    EXPECT_FALSE(shown());
    EXPECT_EQ(zeq::requests(), std::vector<std::string>{"speed suppress"});
    open(true);
    EXPECT_TRUE(shown());
    open(false);
    open(true);

    zeq::machine("close speed");
    EXPECT_FALSE(shown());
    open(false);
    zeq::machine("open speed");
    open(true);
    EXPECT_TRUE(shown());

    // What hides it may come just when the page is closed.
    open(false);
    zeq::machine("close speed");
    open(true);
    EXPECT_FALSE(shown());
    zeq::machine("open speed");
    EXPECT_TRUE(shown());
    zeq::machine("hold speed");
    open(false);
    zeq::machine("set speed value 0\nfree speed");
    open(true);
    EXPECT_FALSE(shown());
    zeq::machine("set speed value 1");
    EXPECT_TRUE(shown());
    EXPECT_EQ(log.Take(), "");
}

// From then on the page decides again, or the machine would go on sending to a page that is closed.
TEST_F(StrDisplay, FollowsAWidgetThatSomethingElseHasShown)
{
    zeq::machine("set speed value 0");
    const auto form = Display("state_action = 0,AN_VISIBLE:S_NO");
    label.Show();
    EXPECT_EQ(Told(), "label.AN_VISIBLE=S_NO;");
    label.Hide();
    zeq::machine("set speed value 5");
    EXPECT_EQ(Told(), "label.AN_AUTO_TEXT=5;");

    label.Show();
    label.Hide();
    zeq::machine("set speed value 6");
    EXPECT_EQ(Told(), "");
    label.Show();
    EXPECT_EQ(Told(), "label.AN_AUTO_TEXT=6;");
}
