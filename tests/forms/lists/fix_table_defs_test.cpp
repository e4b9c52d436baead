/*
 * Checks how lists of comma-separated entries become a table's keyboards and columns, and the
 * texts that describe them. The entries are put into the public lists first, then Complete works
 * through them, and only after that are columns and limits asked for. Keyboards come before the
 * columns that name them. A faulty entry is logged, and some faults end the work while others do
 * not.
 */
#include "forms/lists/fix_table_defs.h"

#include "pf/record_layout.h"
#include "support/decimal_comma.h"
#include "support/form_test.h"
#include "support/log_catcher.h"

namespace {

// The 13 values between a column's type and its last fields. With name and type before them and
// two values after them, an entry has the 17 it needs at least. An 18th names a rule.
constexpr char kLooks[] = "60,tc,sel,fc,f,htc,hsel,hfc,hf,TXT_INK,icon,S_NO,S_YES";

class FixTableDefsTest : public FormTest
{
protected:
    FixTableDefs defs{&runtime};
};

} // namespace

TEST_F(FixTableDefsTest, MakesTheTextsOfTheTable)
{
    // Ink uses all 18 values, with a keyboard and a rule. State leaves the keyboard empty and has
    // no rule, so it must get no keyboard and no error.
    defs.columns = {std::string("Ink,int16,") + kLooks + ",S_NO,pad,rule",
                    std::string("State,string,") + kLooks + ",S_YES,"};
    defs.rules.AddDef("rule,RT_STR_CONVERT");
    defs.rules.AddParam("rule,7,\\7,5");
    // The two entries for pad end up in one text, in this order and parted by a semicolon.
    defs.keyboardParams = {"pad,AN_EDIT_MASK,999.99", "pad,AN_MAX_CHARACTERS,6"};
    defs.keyboards = {"pad,panel.pad,"};
    ASSERT_TRUE(defs.Complete());

    const auto& ink = defs.GetColumns().front();
    EXPECT_EQ(ink.GetColumnDef(), "Ink,S_NO,60,tc,fc,f");
    EXPECT_EQ(ink.GetHeadlineData(), "Ink,TXT_INK,icon");
    // The argument changes just the third value: hfc becomes hsel in the headline, and fc becomes
    // sel in the column.
    EXPECT_EQ(ink.GetHeadlineLook(false), "Ink,htc,hfc,hf");
    EXPECT_EQ(ink.GetHeadlineLook(true), "Ink,htc,hsel,hf");
    EXPECT_EQ(ink.GetColumnLook(false), "Ink,tc,fc,f");
    EXPECT_EQ(ink.GetColumnLook(true), "Ink,tc,sel,f");
    EXPECT_EQ(ink.GetKeyboard()->socket, "panel.pad");
    EXPECT_EQ(ink.GetKeyboard()->params, "AN_EDIT_MASK,999.99;AN_MAX_CHARACTERS,6");
    EXPECT_EQ(defs.FindColumn("State")->GetKeyboard(), nullptr);
    EXPECT_EQ(defs.FindColumn("state"), nullptr);

    Mrcrd values;
    SetRecordLayout(values, {{"Ink", "int16"}, {"State", "string"}});
    // Row 1 is never filled, so its data must come out with both fields empty.
    mrcrd_resize(&values, 2);
    const std::int16_t amount = 7;
    const Str state("Lamp");
    mrcrd_set(&values, 0, class_dbInt16, "Ink", &amount);
    mrcrd_set(&values, 0, class_dbString, "State", &state);
    // Ink has a rule and its value stands in the second field. State has none and its value stands
    // in the third.
    EXPECT_EQ(ink.GetData(values, 0), "Ink,\\7,");
    EXPECT_EQ(defs.FindColumn("State")->GetData(values, 0), "State,,Lamp");
    EXPECT_EQ(ink.GetData(values, 1), "Ink,,");
}

TEST_F(FixTableDefsTest, WritesLimitsByTheLastMask)
{
    // With a locale that writes a decimal comma, numbers must still be read and written with a
    // point, as the comma parts the two limits.
    const DecimalComma comma;
    if (!comma)
        GTEST_SKIP() << "no locale with a decimal comma";
    // The mask gives decimals and width: 999.99 turns 0.5 into 0.50 and fills it up to six
    // characters, while 1234567.00 is longer and is not cut. 9999 has no decimals, so 99.6 is
    // rounded to 100. Without a mask, or with an empty one, there are two decimals and eight
    // characters. Empty limits leave just the backslash.
    const struct
    {
        const char *mask, *info, *min, *max;
    } cases[] = {
        {nullptr, "0,100", "\\0.00    ", "\\100.00  "},
        {"999.99", "0.5,1234567", "\\0.50  ", "\\1234567.00"},
        {"9999", "-3,99.6", "\\-3  ", "\\100 "},
        {"", "1,2", "\\1.00    ", "\\2.00    "},
        {"99", "", "\\", "\\"},
    };
    for (const auto& [mask, info, min, max] : cases) {
        SCOPED_TRACE(info);
        FixTableDefs table(&runtime);
        table.keyboards = {"a,a,", "b,b,"};
        // The mask of b comes first and would ask for four decimals. The one of a comes last and
        // counts.
        if (mask)
            table.keyboardParams = {"b,AN_EDIT_MASK,9.9999", std::string("a,AN_EDIT_MASK,") + mask};
        // Takes the mask of b away, so that the empty mask is the only one.
        if (mask && !*mask)
            table.keyboardParams.erase(table.keyboardParams.begin());
        EXPECT_TRUE(table.Complete());
        EXPECT_EQ(table.GetLimits(info).min, min);
        EXPECT_EQ(table.GetLimits(info).max, max);
    }
}

TEST_F(FixTableDefsTest, EndsAtTheFirstWrongEntry)
{
    // Exactly 17 values, the fewest allowed. Its first eight characters are "A,string", so
    // substr(8) keeps the rest for the entry with the wrong type.
    const std::string good = std::string("A,string,") + kLooks + ",S_NO,pad", wrong = "PfFixTable::";
    const struct
    {
        std::vector<std::string> keyboards, params, columns;
        std::string error;
        // Columns made before the error are kept: with a faulty second entry one is left, and the
        // good third is no longer tried. A faulty keyboard or parameter stops the work before the
        // first column.
        std::size_t made;
        // Stays false unless a case says otherwise. A missing rule is logged for a keyboard and
        // the table is still complete, while for a column it ends the work. An empty rule as the
        // last value is no error, but 19 values are refused with the same text as too few.
        bool isComplete = false;
    } cases[] = {
        {{"pad,p"}, {}, {good}, "createKdb failed pad,p needs 3 or 4 values\n", 0},
        {{"pad,p,", "pad,q,"}, {}, {good}, "createKdb failed - kbd pad already defined\n", 0},
        // A keyboard can do without its rules.
        {{"pad,p,x"}, {}, {good}, "createKdb failed - rule x not found\n", 1, true},
        {{"pad,p,,"}, {}, {good}, "createKdb failed - detailrule  not found\n", 1, true},
        {{"pad,p,"}, {"pad"}, {good}, "configureKdb failed - Name missing\n", 0},
        {{"pad,p,"}, {"x,y,z"}, {good}, "configureKdb failed - Kbd x not found\n", 0},
        {{"pad,p,"}, {}, {good, "A,string", good}, "Column::Init failed - needs at least 17 values\n", 1},
        {{"pad,p,"}, {}, {good + ",,"}, "Column::Init failed - needs at least 17 values\n", 0},
        {{"pad,p,"},
         {},
         {"A,sting" + good.substr(8)},
         "Column::Init failed - no Reader found for ->sting<-\n",
         0},
        {{"pad,p,"}, {}, {good + ",x"}, "createColumns failed - rule x not found\n", 0},
        {{}, {}, {good}, "createColumns failed - kbd pad not found\n", 0},
        {{"pad,p,"}, {}, {good + ","}, "", 1, true},
    };
    for (const auto& [keyboards, params, columns, error, made, isComplete] : cases) {
        SCOPED_TRACE(error);
        LogCatcher log;
        FixTableDefs table(&runtime);
        table.keyboards = keyboards;
        table.keyboardParams = params;
        table.columns = columns;
        EXPECT_EQ(table.Complete(), isComplete);
        EXPECT_EQ(log.Take(), error.empty() ? "" : wrong + error);
        EXPECT_EQ(table.GetColumns().size(), made);
    }
}
