#pragma once

#include "pf/pf_rules.h"

#include <memory>
#include <string>
#include <vector>

class RuntimeIf;

// The value rules of one form, by name. It reports nothing itself: its owner does, who knows the entry.
class RuleMng : public IRuleQuery
{
public:
    explicit RuleMng(RuntimeIf* runtime) : m_runtime(runtime) {}

    // False when the name is taken or the type unknown.
    bool addRule(const std::string& type, const std::string& name);
    // A rule that the form makes itself. When its name is taken, it is deleted.
    bool addRule(std::unique_ptr<RuleBase> rule);
    RuleBase* findRule(const std::string& name) const; // null when there is none
    bool configureRule(const std::string& name, const std::vector<std::string>& values, unsigned start);
    void configureDone();

    // Also false for a rule that is converting already: it would convert without end.
    bool useSubRule(const std::string& ruleName, const std::string& input, std::string& output) override;
    bool convertUnitVal(const std::string& unitName, const std::string& value, const std::string& alignment,
                        const std::string& pattern, const std::string& fill, std::string& output) override;
    bool convertGamma(const std::string& colour, std::string& output) override;
    bool getUnitName(const std::string& unitName, std::string& output) override;

private:
    RuntimeIf* m_runtime;
    std::vector<std::unique_ptr<RuleBase>> m_rules;
};
