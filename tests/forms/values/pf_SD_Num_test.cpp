#include "forms/values/pf_SD_Num.h"

#include "support/decimal_comma.h"
#include "support/form_test.h"
#include "support/log_catcher.h"

namespace {

class SdNum : public FormTest
{
protected:
    SdNum() { zeq::machine("new istrdisplay temp"); }

    std::unique_ptr<Pf_SD_Num> Number(const std::string& entries)
    {
        return Make<Pf_SD_Num>("object_name = label\nval_prop_name = AN_AUTO_TEXT\niact_name = temp\n" +
                               entries);
    }

    TestSocket label{runtime, "label"};
};

} // namespace

TEST_F(SdNum, WritesTheNumber)
{
    const DecimalComma comma;
    runtime.units.emplace("tenths", UnitDescriptor("\\C", "tenths", "000.0", 10, 1));
    const std::string range = "relative_output_range = 0,100", inverse = range + "\ninvers = S_YES";
    const struct
    {
        std::string entries, value, info, shown;
    } cases[] = {
        {"", "12.5", "", "\\ 12.50"},
        {"", "warm", "", "\\------"},
        {"", "", "", "\\------"},
        {"invalid_char = ", "", "", "\\      "},
        {"field_mask = \ninvalid_char = ?", "", "", "\\"},
        {"field_mask = ", "2.7", "", "\\3"},
        {"field_mask = 000", "2.5", "", "\\  3"},
        {"field_mask = 000", "-2.5", "", "\\ -2"},
        {"field_mask = 000", "2.49", "", "\\  2"},
        {"field_mask = 000", "1234", "", "\\1234"},
        {"field_mask = 000", "9999999999.5", "", "\\10000000000"},
        {"field_mask = 1.2.3", "7", "", "\\7.000"},
        {"string_type = interpreted_string", "12.5", "", " 12.50"},
        {range, "50", "0,200", "\\ 25.00"},
        {inverse, "50", "0,200", "\\ 75.00"},
        {"relative_output_range = 10,20", "50", "0,100", "\\  5.00"},
        {"relative_output_range = 10,20\ninvers = S_YES", "50", "0,100", "\\ 15.00"},
        {inverse, "50", "7,7", "\\ 50.00"},
        {inverse, "50", "7", "\\ 50.00"},
        {"relative_output_range = 0,100\nrelative_output_range = 5,", "50", "0,200", "\\ 25.00"},
        {"unit_type = tenths", "215", "", "\\ 21.5"},
        {"unit_type = tenths\n" + range, "215", "0,430", "\\ 50.0"}, // a share has no unit
        {"unit_type = nothing\nfield_mask = 00", "215", "", "\\215"},
    };
    for (const auto& [entries, value, info, shown] : cases) {
        SCOPED_TRACE(entries + ' ' + value);
        zeq::machine("set temp value " + value + "\nset temp info " + info);
        const auto form = Number(entries);
        label.Show();
        EXPECT_EQ(Told(), "label.AN_AUTO_TEXT=" + shown + ';');
    }

    LogCatcher log;
    Number("relative_output_range = 5");
    EXPECT_EQ(log.Take(), "relative_output_rangeneeds 2 values\n");
}

TEST_F(SdNum, ShowsWhatStandsInForANumber)
{
    zeq::machine("close temp\nset temp value 5");
    const auto form = Number("default_text = ---\nerror_text = bad\nacc_area = climate");
    label.Show();
    EXPECT_EQ(Told(), "label.AN_AUTO_TEXT=\\---;");
    zeq::machine("open temp");
    EXPECT_EQ(Told(), "label.AN_AUTO_TEXT=\\  5.00;");
    zeq::machine("set temp fail 1\nset temp value 6");
    EXPECT_EQ(Told(), "label.AN_AUTO_TEXT=\\bad;");
    zeq::machine("set temp fail 0\nset temp value 7");
    EXPECT_EQ(Told(), "label.AN_AUTO_TEXT=\\  7.00;");

    SetRights("climate", 0, 0, *form);
    EXPECT_EQ(Told(), "label.AN_AUTO_TEXT=\\;");
    zeq::machine("set temp value 8\nset temp value");
    EXPECT_EQ(Told(), "label.AN_AUTO_TEXT=\\;label.AN_AUTO_TEXT=\\------;");
    zeq::machine("set temp value 9");
    SetRights("climate", 0, 1, *form);
    Told();
    SetRights("climate", 1, 0, *form);
    EXPECT_EQ(Told(), "label.AN_AUTO_TEXT=\\  9.00;");

    zeq::machine("close temp");
    EXPECT_EQ(Told(), "label.AN_AUTO_TEXT=\\---;");
    form->Update(kUpdateUnits); // what the machine said last no longer holds
    EXPECT_EQ(Told(), "label.AN_AUTO_TEXT=\\---;");

    zeq::machine("open temp");
    const auto plain = Number("");
    label.Show();
    Told();
    zeq::machine("close temp");
    EXPECT_EQ(Told(), "label.AN_AUTO_TEXT=\\---;"); // by the first form: the other one leaves the number
}

TEST_F(SdNum, NeedsTheUnitBesideIt)
{
    TestSocket unit(runtime, "unit");
    zeq::machine("set temp value 215");
    const auto form = Number("unit_obj_name = unit\nunit_type = tenths");
    label.Show();
    EXPECT_EQ(Told(), "");
    unit.Show();
    EXPECT_EQ(Told(), "label.AN_AUTO_TEXT=\\215.00;"); // not defined yet

    runtime.units.emplace("tenths", UnitDescriptor("TXT_C", "tenths", "000.0", 10, 1));
    form->Update(kUpdateUnits);
    EXPECT_EQ(Told(), "label.AN_AUTO_TEXT=\\ 21.5;unit.AN_AUTO_TEXT=TXT_C;");
    unit.Hide();
    zeq::machine("set temp value 220");
    EXPECT_EQ(Told(), "");
    unit.OnTerm(); // one that has gone for good is no longer waited for
    label.Show();
    EXPECT_EQ(Told(), "label.AN_AUTO_TEXT=\\ 22.0;");
}
