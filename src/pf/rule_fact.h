#pragma once

#include "foundation/registry.h"

#include <memory>
#include <string>

class IRuleQuery;
class RuleBase;

// Makes value rules by the type names of the forms' "rule_def" entries.
class RuleFactory
{
public:
    using Creator = std::unique_ptr<RuleBase> (*)(const std::string& name, IRuleQuery* query);

    static void ClassInit(); // with all types of rules
    static void ClassDeinit();

    void Register(const std::string& type, Creator creator);
    void Unregister(const std::string& type);
    // Null for an unknown type: the form reports it.
    std::unique_ptr<RuleBase> getRule(const std::string& type, const std::string& name,
                                      IRuleQuery* query) const;

private:
    Registry<Creator> m_types;
};

extern RuleFactory* pTheRuleFactory; // null before ClassInit and after ClassDeinit
