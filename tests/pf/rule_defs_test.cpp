/*
 * Feeds definitions and parameters to RuleDefs in both of its modes, then compares whether all was
 * accepted, which rules exist and what was logged. The modes word their errors differently and do
 * not stop at the same faults, so the log texts are compared in full.
 */
#include "pf/rule_defs.h"

#include "pf/rule_fact.h"
#include "support/log_catcher.h"
#include "support/test_runtime.h"

#include <gtest/gtest.h>

namespace {

// Accepts whatever parameters it gets, so a refusal in the cases comes from RuleDefs and not from
// the rule.
class OwnRule : public RuleBase
{
public:
    using RuleBase::RuleBase;
    bool Configure(const std::vector<std::string>&, unsigned) override { return true; }
    std::string Convert(const std::string& input) override { return '<' + input + '>'; }
    std::string getType() const override { return "RT_OWN"; }
};

} // namespace

TEST(RuleDefs, StopWhereTheirFormSays)
{
    using Entries = std::vector<std::string>;
    const struct
    {
        // WhileReading goes on after a faulty definition: the third case still makes b and c after
        // two bad entries for a. AtEnd ends at the first fault: after the malformed b, c is not
        // made.
        RuleDefs::When when;
        // An unknown name ends the configuring: once b,1 has failed, the c behind it is not
        // reported as too short.
        Entries defs, params;
        bool complete;
        const char* rules; // by name, those that exist
        const char* errors;
    } cases[] = {
        {RuleDefs::WhileReading, {"a,RT_BITMASK", "o,RT_OWN"}, {}, true, "ao", ""},
        {RuleDefs::AtEnd, {"a,RT_BITMASK", "o,RT_OWN"}, {"o,1"}, true, "ao", ""},
        {RuleDefs::WhileReading,
         {"a", "a,RT_NONE", "b,RT_OWN", "b,RT_OWN", "c,RT_OWN"},
         {"b,1", "c"},
         false,
         "bc",
         "Form::createRule failed - needs 2 parameters ->a\n"
         "Form::createRule failed - Rule classRT_NONE not found\n"
         "Form::createRule failed - Rule classRT_OWN not found\n"
         "Form::configureRules failed - needs at least 2 parameters\n"},
        {RuleDefs::WhileReading,
         {"a,RT_OWN"},
         {"b,1", "c"},
         false,
         "a",
         "Form::configureRules failed forb,1\n"},
        {RuleDefs::AtEnd,
         {"a,RT_OWN", "b", "c,RT_OWN"},
         {},
         false,
         "a",
         "Form::createRule failed b needs 2 values\n"},
        {RuleDefs::AtEnd,
         {"a,RT_OWN", "a,RT_OWN"},
         {},
         false,
         "a",
         "Form::createRule failed - rule a exits already\n"},
        {RuleDefs::AtEnd,
         {"a,RT_NONE"},
         {},
         false,
         "",
         "Form::createRule failed - rule type RT_NONE not found or rule a already exists\n"},
        {RuleDefs::AtEnd,
         {"a,RT_OWN"},
         {"a", ""},
         false,
         "a",
         "Form::configureRules failed - Name missing\n"},
    };
    RuleFactory::ClassInit();
    TestRuntime runtime;
    for (const auto& test : cases) {
        SCOPED_TRACE(testing::PrintToString(test.defs) + testing::PrintToString(test.params));
        RuleDefs rules(&runtime, test.when, "Form");
        // RT_OWN is known through this call, RT_BITMASK through ClassInit().
        rules.AddType("RT_OWN", [](const std::string& name) { return std::make_unique<OwnRule>(name); });
        LogCatcher log;
        // Parameters come before their definitions on purpose: b,1 arrives while there is no b and
        // still takes effect in Complete().
        for (const std::string& param : test.params)
            rules.AddParam(param);
        for (const std::string& def : test.defs)
            rules.AddDef(def);
        EXPECT_EQ(rules.Complete(), test.complete);
        EXPECT_EQ(log.Take(), test.errors);
        std::string found;
        // The names are tried in this order, so the rules column has to list them in it too.
        for (const char* name : {"a", "b", "c", "o"})
            if (rules.findRule(name))
                found += name;
        EXPECT_EQ(found, test.rules);
        EXPECT_EQ(rules.IsEmpty(), found.empty());
    }
    RuleFactory::ClassDeinit();
}
