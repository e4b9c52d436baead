#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "pf/rule_mng.h"

// The value rules that a section defines ("rule_def") and configures ("rule_param"). Parameters may stand
// before their rule: they wait for Complete.
class RuleDefs
{
public:
    enum When {
        WhileReading, // each rule is made as its entry arrives; a faulty one is left out
        AtEnd         // Complete makes them all, and ends at the first faulty one
    };
    using Creator = std::function<std::unique_ptr<RuleBase>(const std::string& name)>;

    // The owner's class name begins the error lines. The operation is the one that the line of a definition
    // without two values names.
    RuleDefs(RuntimeIf* runtime, When when, const std::string& owner,
             const std::string& operation = "createRule")
        : m_when(when), m_owner(owner), m_operation(operation), m_rules(runtime)
    {
    }

    void AddType(const std::string& type, Creator creator) { m_ownTypes[type] = std::move(creator); }
    void AddDef(const std::string& def);
    void AddParam(const std::string& param) { m_params.push_back(param); }
    // At the end of the configuration. False at the first fault: what follows is not configured, and no rule
    // is told that it is complete.
    bool Complete();

    bool IsEmpty() const { return m_isEmpty; } // no rule was made
    RuleBase* findRule(const std::string& name) const { return m_rules.findRule(name); }

private:
    bool Create(const std::string& def);
    bool Configure(const std::string& param);

    const When m_when;
    const std::string m_owner;
    const std::string m_operation;
    std::map<std::string, Creator> m_ownTypes; // that the factory doesn't know
    std::vector<std::string> m_defs;
    std::vector<std::string> m_params;
    RuleMng m_rules;
    bool m_isEmpty = true;
};
