#include "forms/values/pf_SF_Step.h"

#include "support/decimal_comma.h"
#include "support/form_test.h"
#include "support/log_catcher.h"

namespace {

class SfStep : public FormTest
{
protected:
    SfStep() { zeq::machine("new istrfillin density"); }

    std::unique_ptr<Pf_SF_Step> Steps(const std::string& entries)
    {
        return Make<Pf_SF_Step>("object_name = steps\niact_name = density\nsel_prop_name = AN_SEL_ITEM\n"
                                "sel_event_name = EV_STEPSELECTOR_SEL_CHG\n" +
                                entries);
    }
    void Choose(const std::string& item)
    {
        steps.values["AN_SEL_ITEM"] = item;
        steps.Raise("EV_STEPSELECTOR_SEL_CHG");
    }

    TestSocket steps{runtime, "steps"};
};

constexpr char kTwo[] = "inc_cnt = 2\n";

} // namespace

TEST_F(SfStep, MakesTheItems)
{
    const DecimalComma comma;
    const std::string list = "item_def = 5,S_TEXT_ONLY,,Five\nitem_def = 10,S_TEXT_LEFT,Ten,TXT_TEN\n";
    const struct
    {
        std::string entries, items;
    } cases[] = {
        {kTwo, "\\0.000000,S_TEXT_ONLY,,\\  0.00|\\10.000000,S_TEXT_ONLY,,\\ 10.00|"},
        {std::string(kTwo) +
             "start_val = 0.1\ninc_val = 0.2\nfield_mask = 0.0\noffs_val = 1\npre_val_text = D\n"
             "post_val_text = %\nicon_name = Ink\nlabel_mode = S_TEXT_LEFT",
         "\\0.100000,S_TEXT_LEFT,Ink,\\D1.1%|\\0.300000,S_TEXT_LEFT,Ink,\\D1.3%|"},
        {std::string(kTwo) + "tool_data_type = long\nstart_val = 1\ninc_val = 1234567\noffs_val = 0.5",
         "\\1,S_TEXT_ONLY,,\\   1.5|\\1234568,S_TEXT_ONLY,,\\1.23457e+06|"},
        {"inc_cnt = 0", ""},
        {list, "\\5,S_TEXT_ONLY,,Five|\\10,S_TEXT_LEFT,Ten,TXT_TEN|"},
    };
    for (const auto& [entries, items] : cases) {
        SCOPED_TRACE(entries);
        const auto form = Steps(entries);
        steps.Show();
        std::string made;
        std::istringstream calls(Told("CN_ADD_ITEM="));
        for (std::string call; std::getline(calls, call, ';');)
            made += call.substr(call.find('=') + 1) + '|';
        EXPECT_EQ(made, items);
    }

    // A faulty item is no reason to offer other values than the configured ones.
    LogCatcher log;
    const auto form = Steps("item_def = 1,2,3");
    EXPECT_EQ(log.Take(), "Pf_SF_Step::SetAttr failed item_def needs 4 values\n");
    steps.Show();
    EXPECT_EQ(Told("CN_ADD_ITEM="), "");
}

TEST_F(SfStep, SelectsTheItemOfTheMachinesValue)
{
    const std::string list = "item_def = 5,S_TEXT_ONLY,,Five\nitem_def = 10,S_TEXT_ONLY,,Ten\n",
                      longs = list + "tool_data_type = long", texts = list + "tool_data_type = string";
    const struct
    {
        std::string entries, value, item;
    } cases[] = {
        {"", "20.000000", "\\20.000000"},
        {"", "20", "\\20"}, // which no item is called
        {"", "", "\\------"},
        {"invalid_char = ?\nfield_mask = 00", "", "\\??"},
        {list, "7.5", "\\5"}, // the first of two equally near ones
        {list, "7.6", "\\10"},
        {list, "unknown", "\\"},
        {longs, "7.9", "\\5"},
        {longs, "9", "\\10"},
        {longs, "-2147483648", "\\5"},
        {texts, "10", "\\10"},
        {texts, "7", "\\"},
    };
    for (const auto& [entries, value, item] : cases) {
        SCOPED_TRACE(entries + ' ' + value);
        zeq::machine("set density value " + value);
        const auto form = Steps(entries);
        steps.Show();
        EXPECT_EQ(Told("CN_SELECT_ITEM"), "steps.CN_SELECT_ITEM=" + item + ';');
    }
}

TEST_F(SfStep, KeepsTheItemsWhileTheWidgetHasItsWindow)
{
    zeq::machine("set density value 0.000000");
    const auto form = Steps("inc_cnt = 1");
    EXPECT_EQ(Told(), "steps.Disable;");
    const std::string select = "steps.CN_SELECT_ITEM=\\0.000000;",
                      make = "steps.CN_REMOVE_ALL=;steps.CN_ADD_ITEM=\\0.000000,S_TEXT_ONLY,,\\  0.00;";
    steps.Show();
    EXPECT_EQ(Told(), make + select + "steps.Enable;");
    zeq::machine("set density value 0.000000");
    EXPECT_EQ(Told(), select);
    steps.Hide();
    zeq::machine("set density value 0.000000");
    EXPECT_EQ(Told(), "");
    steps.Show(false);
    EXPECT_EQ(Told(), select + "steps.Enable;");
    steps.DeactivateAllPf(true);
    steps.Show();
    EXPECT_EQ(Told(), make + select + "steps.Enable;");
}

TEST_F(SfStep, SendsTheChoice)
{
    zeq::machine("set density value 1.400000\non density setValue 1.900000 do refuse");
    const auto form = Steps("");
    steps.Show();
    Told();
    Choose("\\1.500000");
    EXPECT_EQ(Requests(), "density setValue 1.500000;");
    EXPECT_EQ(told.Take(), "steps.CN_SELECT_ITEM=\\1.500000;");

    // A refused step leaves the widget on the machine's value.
    Choose("\\1.900000");
    EXPECT_EQ(Requests(), "density setValue 1.900000;");
    EXPECT_EQ(told.Take(), "steps.CN_SELECT_ITEM=\\1.500000;");

    // Of the choices that wait the last one counts. The widget isn't taken back to one before it.
    zeq::machine("hold density");
    for (const char* item : {"\\1.600000", "\\1.700000", "\\1.800000"})
        Choose(item);
    zeq::machine("free density");
    EXPECT_EQ(Requests(), "density setValue 1.600000;density setValue 1.800000;");
    EXPECT_EQ(told.Take(), "steps.CN_SELECT_ITEM=\\1.800000;");

    // The machine has gone without an answer, and tells its value again.
    zeq::machine("hold density");
    Choose("\\1.700000");
    zeq::machine("close density\nfree density\nopen density");
    Requests();
    told.Take();
    zeq::machine("set density value 1.300000");
    EXPECT_EQ(told.Take(), "steps.CN_SELECT_ITEM=\\1.300000;");

    // A control holds the form.
    TestSocket group(runtime, "group");
    form->Deactivate(&group);
    Told();
    Choose("\\1.400000");
    EXPECT_EQ(Requests(), "");
    EXPECT_EQ(told.Take(), "steps.CN_SELECT_ITEM=\\1.300000;") << "where the machine is";
    form->Activate(&group);

    Choose(""); // no item
    steps.missing = {"AN_SEL_ITEM"};
    Choose("\\1.600000");
    EXPECT_EQ(Requests(), "");
}
