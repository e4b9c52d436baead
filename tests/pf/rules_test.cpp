/*
 * Runs the built-in rule types through RuleMng the way a form does: add a rule by type and name,
 * configure it entry by entry, call configureDone(), then convert an input. Tables of entries,
 * inputs and outputs cover the single types; separate tests cover templates that use other rules,
 * unit changes, name clashes and the services rules call on the manager. Text keys and units come
 * from the fixture, which also sets up the global rule factory and text manager. A leading
 * backslash marks text to be shown as it is, while text without one may be looked up as a key.
 */
#include "pf/rule_mng.h"

#include "foundation/data_typ.h"
#include "foundation/text_mng.h"
#include "foundation/utils.h"
#include "pf/rule_fact.h"

#include "support/config_dir.h"
#include "support/decimal_comma.h"
#include "support/log_catcher.h"
#include "support/test_runtime.h"

#include <gtest/gtest.h>

#include <functional>

namespace {

using Entries = std::vector<std::string>;

class Rules : public testing::Test
{
protected:
    // The factory and the text manager are reached through globals, so both have to be in place
    // before a test creates or runs a rule.
    Rules()
    {
        m_texts.SetFile(m_dir.Path("texts.txt"));
        m_texts.ReadSection("panel");
        DtFixMbText::m_pTxtMng = &m_texts;
        RuleFactory::ClassInit();
        // With factor 60 a base value of 600 is shown as 10. The label \m/min is literal, whereas
        // SHEETS below is a key that the text file turns into "sheets".
        m_runtime.units.try_emplace("SPEED", "\\m/min", "SPEED", "0.0", 60, 1);
        m_runtime.units.try_emplace("COUNT", "SHEETS", "COUNT", "", 1, 1);
    }
    ~Rules() override
    {
        // This body runs before the members are destroyed, so the static pointer is cleared while
        // m_texts still exists.
        RuleFactory::ClassDeinit();
        DtFixMbText::m_pTxtMng = nullptr;
    }

    // Configures a rule as a form does, with one "rule_param" entry after the other.
    static bool Configure(RuleMng& rules, const std::string& name, const Entries& entries)
    {
        for (const std::string& entry : entries) {
            std::vector<std::string> pieces;
            // The rule's name becomes the first piece, as in a form's entry: 1,1,A arrives as
            // rule,1,1,A. The minimum counts in the error messages include it.
            GetValueFromList(name + ',' + entry, pieces, cValListSep);
            if (!rules.configureRule(name, pieces, 1))
                return false;
        }
        return true;
    }

    std::string Convert(const std::string& type, const Entries& entries, const std::string& input)
    {
        // A fresh manager for each conversion keeps entries of one case from reaching the next.
        // configureDone() follows the last entry, because templates may name variables that are
        // defined later.
        RuleMng rules(&m_runtime);
        EXPECT_TRUE(rules.addRule(type, "rule"));
        EXPECT_TRUE(Configure(rules, "rule", entries));
        rules.configureDone();
        return rules.findRule("rule")->Convert(input);
    }

    // What a rule says to entries of which it refuses the last.
    std::string Complaint(const std::string& type, const Entries& entries)
    {
        RuleMng rules(&m_runtime);
        EXPECT_TRUE(rules.addRule(type, "rule"));
        // Catching starts after addRule(), so the result holds only what configuring logs. An
        // empty result means that the entry was refused without a word.
        LogCatcher log;
        EXPECT_FALSE(Configure(rules, "rule", entries));
        return log.Take();
    }

    // In the locale in force, and with a decimal comma.
    static void InEachLocale(const std::function<void()>& check)
    {
        check();
        const DecimalComma comma;
        // GTEST_SKIP() returns from this function, which must therefore be void. The first check
        // has run by then, so its failures still count.
        if (!comma)
            GTEST_SKIP() << "no locale with a decimal comma";
        check();
    }

    const ConfigDir m_dir{{{"texts.txt", "[panel]\n@RUN:running\n@SHEETS:sheets\n@TPL -l 1:%v%, %u%\n"}}};
    TextManager m_texts;
    TestRuntime m_runtime;
};

// In RT_BITMASK an entry is mask, value and text, and the first one whose mask ANDed with the
// input gives the value wins. For input 1, the entry 1,3 can not match, as 1 & 1 is 1, while 0,0
// matches any input and serves as a default. Without a match the input comes back: 0x0D & 255 is
// 13, not 12. Text that is no number counts as 0, a leading 0 means octal, and numbers beyond 32
// bits end up with all bits set.
TEST_F(Rules, ShowValuesAsConfigured)
{
    // RT_DBL_RNG_CONVERT maps the first range onto the second in a straight line: with 0,10,100,0
    // the input 2.5 gives 100 - 25 = 75. Inputs outside the range are not clipped, so 150 in
    // 0,100,0,10 gives 15. A range without width, 5,5, would divide by zero and gives the lower
    // output, 7. A later entry replaces the earlier one, and a format such as 000.00 also sets the
    // width: 5.00 is padded to six characters.
    const struct
    {
        // RT_STR_INTERPRET keeps the last type it was given, so S_SYMBOL after S_DATE_US looks up
        // a text. A date that does not exist, such as 2024-02-30, comes back as it was, behind the
        // backslash.
        const char* type;
        // S_AUTO works in opposite directions. RT_FORMAT and RT_DBL_RNG_CONVERT put a backslash
        // before their result, so it is not taken for a key. RT_STR_CONVERT resolves its text
        // instead: RUN becomes "running" and \RUN becomes RUN.
        Entries entries;
        // RT_FORMAT does not double a backslash that the input has already, but RT_STR_INTERPRET
        // without entries does: \a becomes \\a.
        const char *input, *output;
    } cases[] = {
        {"RT_FORMAT", {}, "2.7", "3"},
        {"RT_FORMAT", {"S_AUTO,0.00"}, "3.14159", "\\3.14"},
        {"RT_FORMAT", {"S_AUTO,0.00", ",#.x.y"}, "12.5kg", "12.500"},
        {"RT_FORMAT", {",0."}, "1e20", "100000000000000000000"},
        {"RT_FORMAT", {",,"}, "1.5", "2"},
        {"RT_FORMAT", {",0.00"}, "-0.001", "-0.00"},
        // What is no number is no measured 0.
        {"RT_FORMAT", {",0.00"}, "---", "---"},
        {"RT_FORMAT", {"S_AUTO,0.00"}, "---", "\\---"},
        {"RT_FORMAT", {"S_AUTO,0.00"}, "\\---", "\\---"},
        {"RT_FORMAT", {"S_AUTO,0.00"}, "", "\\"},

        {"RT_BITMASK", {"1,1,A", "0x1,0,B"}, "3", "A"},
        {"RT_BITMASK", {"1,1,A", "0x1,0,B"}, "stop", "B"},
        {"RT_BITMASK", {"1,3,never", "0,0,first", "0,0,second"}, "1", "first"},
        {"RT_BITMASK", {"0xFF,8,octal"}, "010", "octal"},
        {"RT_BITMASK", {"255,12,A"}, "0x0D", "0x0D"},
        // State words have 32 bits.
        {"RT_BITMASK", {"0xFFFFFFFF,0xFFFFFFFE,A"}, "-2", "A"},
        {"RT_BITMASK", {"-1,4294967295,A"}, "99999999999", "A"},
        {"RT_BITMASK", {"-1,0xFFFFFFFF,A"}, "-99999999999", "A"},

        {"RT_STR_CONVERT", {"OK,Ready", "OK,late"}, "OK", "Ready"},
        {"RT_STR_CONVERT", {"OK,Ready"}, "ok", "ok"},
        {"RT_STR_CONVERT", {"2,RUN,S_AUTO"}, "2", "running"},
        {"RT_STR_CONVERT", {"2,\\RUN,S_AUTO"}, "2", "RUN"},
        {"RT_STR_CONVERT", {"2,\\RUN,"}, "2", "\\RUN"},
        {"RT_STR_CONVERT", {",nothing"}, "", "nothing"},

        {"RT_DBL_RNG_CONVERT", {}, "0.25", "0.250000"},
        {"RT_DBL_RNG_CONVERT", {"0,100,0,10,"}, "150", "15.000000"},
        {"RT_DBL_RNG_CONVERT", {"0,10,100,0,S_AUTO"}, "2.5", "\\75.000000"},
        {"RT_DBL_RNG_CONVERT", {"0,100,0,10,,000.00"}, "50", "  5.00"},
        {"RT_DBL_RNG_CONVERT", {"0,100,0,10,,0.0", "0,100,0,100,"}, "50", "50.0"},
        {"RT_DBL_RNG_CONVERT", {"0,100,0,10,,"}, "50", "5"},
        {"RT_DBL_RNG_CONVERT", {"5,5,7,9,,0.0"}, "50", "7.0"},
        {"RT_DBL_RNG_CONVERT", {"0,100,20,30,S_AUTO,0.0"}, "---", "\\---"},

        {"RT_STR_INTERPRET", {}, "\\a", "\\\\a"},
        {"RT_STR_INTERPRET", {"S_DATE_US", "S_SYMBOL"}, "RUN", "running"},
        {"RT_STR_INTERPRET", {"S_SYMBOL"}, "", "???"},
        {"RT_STR_INTERPRET", {"S_SYMBOL", "S_AUTO"}, "RUN", "\\RUN"},
        {"RT_STR_INTERPRET", {"S_DATE_NORM"}, "2024-03-05", "\\05.03.2024"},
        {"RT_STR_INTERPRET", {"S_DATE_US"}, "2024-03-05", "\\03/05/2024"},
        {"RT_STR_INTERPRET", {"S_DATE_ISO8601"}, "987-12-31", "\\0987-12-31"},
        {"RT_STR_INTERPRET", {"S_DATE_NORM"}, "", "\\"},
        {"RT_STR_INTERPRET", {"S_DATE_NORM"}, "2024-02-30", "\\2024-02-30"},
        {"RT_STR_INTERPRET", {"S_TIME_NORM"}, "7:05:09", "\\07:05:09"},
        {"RT_STR_INTERPRET", {"S_TIME_SHORT"}, "23:59:59", "\\23:59"},
        {"RT_STR_INTERPRET", {"S_TIME_SHORT"}, "soon", "\\soon"},
    };
    // Numbers keep their point in both runs. A conversion that followed the locale would read 2.5
    // as 2 or write 3,14, and in a template the comma also separates inputs.
    InEachLocale([&] {
        for (const auto& [type, entries, input, output] : cases) {
            SCOPED_TRACE(testing::Message()
                         << type << ' ' << testing::PrintToString(entries) << ' ' << input);
            EXPECT_EQ(Convert(type, entries, input), output);
        }
    });
}

// The counts include the rule's name: S_AUTO alone makes two pieces where RT_FORMAT needs three.
// For RT_DBL_RNG_CONVERT the piece after the four limits must be there even if it is empty, so
// 0,1,0,1 is one short. Type names are case-sensitive, hence s_auto is unknown. In \%a%% the last
// percent sign has no partner, which makes the template invalid.
TEST_F(Rules, RefuseEntriesThatDoNotFit)
{
    const struct
    {
        const char* type;
        Entries entries;
        // Empty for RT_STR_CONVERT with a,b,c,d, which is refused without a message.
        const char* complaint;
    } cases[] = {
        {"RT_FORMAT", {"S_AUTO"}, "RuleFormat::Configure() failed -  needs 3 values\n"},
        {"RT_BITMASK", {"1,1"}, "RuleBitmask::Configure() failed -  needs 4 values\n"},
        {"RT_STR_CONVERT", {"a"}, "RuleStrConvert::Configure() failed -  needs at least3 values\n"},
        {"RT_STR_CONVERT", {"a,b,c,d"}, ""},
        {"RT_DBL_RNG_CONVERT",
         {"0,1,0,1"},
         "RuleDblRngConvert::Configure() failed -  needs at least 6 values\n"},
        {"RT_STR_INTERPRET", {"s_auto"}, "RuleStrInterpret::Configure() failed -  unknown type:s_auto\n"},
        {"RT_TEMPLATE", {"PAR_TEMPLATE"}, "RuleTemplate::Configure() failed - template needed\n"},
        {"RT_TEMPLATE", {"PAR_TEMPLATE,\\%a%%"}, "RuleTemplate::Configure() failed - template invalid\n"},
        {"RT_TEMPLATE",
         {"PAR_VARIABLE,a"},
         "RuleTemplate::Configure() failed - variable needs at least4 values\n"},
        {"RT_TEMPLATE",
         {"PAR_INPUT_ORDER"},
         "RuleTemplate::Configure() failed - input order needs at least3 values\n"},
        {"RT_TEMPLATE",
         {"PAR_OUTPUT_TYPE"},
         "RuleTemplate::Configure() failed - PAR_OUTPUT_TYPE needs at least3 values\n"},
    };
    for (const auto& [type, entries, complaint] : cases) {
        SCOPED_TRACE(testing::Message() << type << ' ' << testing::PrintToString(entries));
        EXPECT_EQ(Complaint(type, entries), complaint);
    }
}

TEST_F(Rules, TemplateIsFilledWithVariables)
{
    // Takes a value from the input in base units: 600 is shown as 10.0, 90 as 1.5.
    const std::string v = "PAR_VARIABLE,v,VAR_UNIT_VAL,SPEED,S_TEXT_RIGHT,0.0,S_NO_FILL";
    // Needs no input, so it is missing from the input orders below.
    const std::string u = "PAR_VARIABLE,u,VAR_UNIT_LABEL,SPEED";
    // Looks its input up as a text key, so RUN gives "running"; \a gives a.
    const std::string s = "PAR_VARIABLE,s,VAR_STRING";
    const struct
    {
        // The last PAR_TEMPLATE counts, but of two definitions of a variable the first: s stays
        // "fixed" although a plain s follows. A template without a backslash, like TPL, is the key
        // of a text. Two percent signs in a row stand for one, so %v%%% gives 1.0%.
        Entries entries;
        // The input is split at commas and handed out in the input order; when a name is listed
        // twice, the later value stays, so \a,\b for s,s shows b. Results start with a backslash
        // unless S_RAW_TEXT is set, and an unknown output type does not undo that. Empty input
        // gives a bare backslash even then. An empty value among several leaves its place empty
        // instead of showing 0.0.
        const char *input, *output;
    } cases[] = {
        // Names are used before they are defined.
        {{"PAR_TEMPLATE,\\%v% %u% - %s%", "PAR_INPUT_ORDER,v", "PAR_INPUT_ORDER,s", v, u, s},
         "600,RUN",
         "\\10.0 m/min - running"},
        {{"PAR_TEMPLATE,TPL", "PAR_INPUT_ORDER,v", v, u}, "90", "\\1.5, m/min"},
        {{"PAR_TEMPLATE,\\old %x%", "PAR_TEMPLATE,\\%v%%v%", "PAR_INPUT_ORDER,v", v}, "60", "\\1.01.0"},
        {{"PAR_TEMPLATE,\\%v%%% of 5", "PAR_INPUT_ORDER,v", v}, "60", "\\1.0% of 5"},
        {{"PAR_TEMPLATE,\\%v%", "PAR_INPUT_ORDER,v", v, "PAR_OUTPUT_TYPE,S_RAW_TEXT", "PAR_OUTPUT_TYPE,x"},
         "60",
         "1.0"},
        {{"PAR_TEMPLATE,\\%v%", "PAR_INPUT_ORDER,v", v, "PAR_OUTPUT_TYPE,S_RAW_TEXT"}, "", "\\"},
        {{"PAR_TEMPLATE,\\%s%", "PAR_INPUT_ORDER,s,s", s}, "\\a,\\b", "\\b"},
        {{"PAR_TEMPLATE,\\%s%", "PAR_INPUT_ORDER,s", s + ",\\fixed", s}, "RUN", "\\fixed"},
        {{"PAR_TEMPLATE,\\<%s%>", "PAR_INPUT_ORDER,s", s + ",\\1,2,3,4,5"}, "\\a", "\\<a>"},
        {{"PAR_TEMPLATE,\\%w%", "PAR_INPUT_ORDER,w", "PAR_VARIABLE,w,VAR_UNIT_VAL,COUNT,S_TEXT_LEFT,000.0"},
         "7",
         "\\7.0  "},
        {{"PAR_TEMPLATE,\\%w%", "PAR_INPUT_ORDER,w", "PAR_VARIABLE,w,VAR_UNIT_VAL,COUNT"}, "7", "\\7.00"},
        {{"PAR_TEMPLATE,\\%v%", "PAR_INPUT_ORDER,v", v}, "---", "\\---"},
        {{"PAR_TEMPLATE,\\%v%/%s%", "PAR_INPUT_ORDER,v,s", v, s}, ",\\a", "\\/a"}, // no measured 0
        {{"PAR_TEMPLATE,", "PAR_INPUT_ORDER,s", s}, "a", "\\"},
    };
    InEachLocale([&] {
        for (const auto& [entries, input, output] : cases) {
            SCOPED_TRACE(testing::Message() << testing::PrintToString(entries) << ' ' << input);
            LogCatcher log;
            EXPECT_EQ(Convert("RT_TEMPLATE", entries, input), output);
            // A template that can be filled logs nothing, even when a value is no number.
            EXPECT_EQ(log.Take(), "");
        }
    });
}

TEST_F(Rules, TemplateTellsWhatItCanNotFill)
{
    const std::string s = "PAR_VARIABLE,s,VAR_STRING";
    const struct
    {
        // An unknown parameter such as PAR_SIZE is logged but not refused; Convert() of the
        // fixture expects every entry to be accepted.
        Entries entries;
        const char *input, *output, *log;
    } cases[] = {
        {{"PAR_TEMPLATE,\\%s%", "PAR_INPUT_ORDER,s", s},
         "a,",
         "a,",
         "RuleTemplate::Convert() failed - inputs do not match inval=a,\n"},
        {{"PAR_TEMPLATE,\\%s%", "PAR_INPUT_ORDER,s,x", s},
         "a,b",
         "a,b",
         "RuleTemplate::Convert() failed - not correct initialized\n"},
        {{"PAR_TEMPLATE,\\%x%", "PAR_INPUT_ORDER,s", s},
         "",
         "",
         "RuleTemplate::VerifyParams() failed - undefined variable=x\n"
         "RuleTemplate::Convert() failed - not correct initialized\n"},
        {{"PAR_SIZE,1", "PAR_TEMPLATE,\\%s% %u%", "PAR_INPUT_ORDER,s", "PAR_VARIABLE,s,VAR_RULE,none",
          "PAR_VARIABLE,u,VAR_UNIT_LABEL,none"},
         "a",
         "\\??? ???",
         "RuleTemplate::Configure() failed - unknown parameter=PAR_SIZE\n"
         "RuleTemplate::Convert() failed - varconvert failed varname=s input=a\n"
         "RuleTemplate::CalcStaticVars() failed - varconvert failed varname=u\n"
         "RuleTemplate::Convert() failed - CalcStaticVars failed\n"},
    };
    for (const auto& [entries, input, output, lines] : cases) {
        SCOPED_TRACE(testing::PrintToString(entries));
        // Set up before the rule is configured, since some of the expected lines come from
        // Configure() and VerifyParams().
        LogCatcher log;
        EXPECT_EQ(Convert("RT_TEMPLATE", entries, input), output);
        EXPECT_EQ(log.Take(), lines);
    }
}

TEST_F(Rules, UseEachOtherButNotThemselves)
{
    RuleMng rules(&m_runtime);
    for (const char* name : {"outer", "inner"})
        ASSERT_TRUE(rules.addRule("RT_TEMPLATE", name));
    ASSERT_TRUE(rules.addRule("RT_STR_CONVERT", "state"));
    ASSERT_TRUE(Configure(rules, "outer",
                          {"PAR_TEMPLATE,\\%i%.", "PAR_VARIABLE,i,VAR_RULE,inner", "PAR_INPUT_ORDER,i"}));
    ASSERT_TRUE(Configure(rules, "inner",
                          {"PAR_TEMPLATE,\\%s%:%o%", "PAR_VARIABLE,s,VAR_RULE,state", "PAR_INPUT_ORDER,s",
                           "PAR_VARIABLE,o,VAR_RULE,outer"}));
    // The value starts with two backslashes. Taking it into a template uses up one as the literal
    // mark, and the result gets a new one in front, so there are two again at each level.
    ASSERT_TRUE(Configure(rules, "state", {"2,\\\\running"}));
    rules.configureDone();

    // Without input the outer one answers before it comes back to the inner one.
    EXPECT_EQ(rules.findRule("inner")->Convert("2"), "\\\\running:");
    LogCatcher log;
    EXPECT_EQ(rules.findRule("outer")->Convert("2"), "\\\\running:???.");
    EXPECT_EQ(rules.findRule("outer")->Convert("7"), "\\7:???."); // and it can be used again
}

TEST_F(Rules, FollowNewUnits)
{
    RuleMng rules(&m_runtime);
    ASSERT_TRUE(rules.addRule("RT_TEMPLATE", "rule"));
    ASSERT_TRUE(Configure(rules, "rule",
                          {"PAR_TEMPLATE,\\%v% %u%", "PAR_VARIABLE,u,VAR_UNIT_LABEL,COUNT",
                           "PAR_VARIABLE,v,VAR_STRING", "PAR_INPUT_ORDER,v"}));
    rules.configureDone();
    EXPECT_EQ(rules.findRule("rule")->Convert("\\5"), "\\5 sheets");
    // The update comes after configureDone() and a first conversion, so a label kept from either
    // would still read "sheets".
    m_runtime.units.at("COUNT").update("\\piles", "", 1, 1);
    EXPECT_EQ(rules.findRule("rule")->Convert("\\5"), "\\5 piles");
}

// A name belongs to the first rule that gets it, whether the second comes by type or as a finished
// object. Neither that nor an unknown type changes what findRule() returns.
TEST_F(Rules, AreFoundByTheNameOfTheFirst)
{
    RuleMng rules(&m_runtime);
    EXPECT_TRUE(rules.addRule("RT_FORMAT", "a"));
    EXPECT_FALSE(rules.addRule("RT_BITMASK", "a"));
    EXPECT_FALSE(rules.addRule(pTheRuleFactory->getRule("RT_BITMASK", "a", nullptr)));
    EXPECT_FALSE(rules.addRule("RT_UNKNOWN", "b"));
    EXPECT_EQ(rules.findRule("b"), nullptr);
    EXPECT_FALSE(rules.configureRule("b", {"b", "", ""}, 1));
    EXPECT_EQ(rules.findRule("a")->getType(), "RT_FORMAT");

    LogCatcher log;
    // The second registration is refused and the first creator stays. Had the null one replaced
    // it, the addRule() below could not make another RT_FORMAT.
    pTheRuleFactory->Register("RT_FORMAT", nullptr);
    EXPECT_EQ(log.Take(), "RuleFactory: failure - ambigous RuleName class ->RT_FORMAT<-\n");
    EXPECT_TRUE(rules.addRule("RT_FORMAT", "b"));
}

// These are the services that rules call on their manager. On failure they return false and do not
// touch the output, so a caller can keep what it had.
TEST_F(Rules, LeaveTheOutputWhenAServiceFails)
{
    RuleMng rules(&m_runtime);
    std::string output = "before";
    EXPECT_FALSE(rules.useSubRule("none", "1", output));
    EXPECT_FALSE(rules.getUnitName("none", output));
    EXPECT_FALSE(rules.convertUnitVal("none", "1", "", "", "", output));
    EXPECT_EQ(output, "before");
}

// Colours are accepted as decimal channels or as one hex number and come out as hex: 10, 20, 30
// are 0a, 14, 1e. Missing channels count as 0.
TEST_F(Rules, ColoursGoThroughTheGammaTablesOfTheirChannels)
{
    RuleMng rules(&m_runtime);
    const auto converted = [&](const char* colour) {
        std::string output;
        EXPECT_TRUE(rules.convertGamma(colour, output));
        return output;
    };
    EXPECT_EQ(converted("10,20,30"), "0x0a141e");
    EXPECT_EQ(converted("0x0a141e"), "0x0a141e");
    EXPECT_EQ(converted("10,20"), "0x0a0000");
    EXPECT_EQ(converted(""), "0x000000");
    // Alters the table of the third channel alone: 0a and 14 stay, and 1e must change. The new
    // value itself is not compared.
    m_runtime.images.calcGamma(1, 1, 0.5);
    const std::string output = converted("10,20,30");
    EXPECT_EQ(output.substr(0, 6), "0x0a14");
    EXPECT_NE(output.substr(6), "1e");
}

// An empty table returns its input, and a second pair for the same key does not replace the first.
TEST(AssRuleStr, TranslatesByTheFirstPair)
{
    AssRuleStr table("states");
    EXPECT_EQ(table.Convert("1"), "1");
    table.PairInsert("1", "on");
    table.PairInsert("1", "late");
    EXPECT_EQ(table.Convert("1"), "on");
}

} // namespace
