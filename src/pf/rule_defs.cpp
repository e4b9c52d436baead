/*
 * Gathers the definitions and parameters of rules and turns them into configured rules in a
 * RuleMng. Depending on the mode, AddDef makes a rule at once or stores its definition, while
 * parameters wait in both modes. Complete makes the stored rules, configures them and at last
 * tells them that their configuration has ended.
 */
#include "pf/rule_defs.h"

#include "foundation/logger.h"
#include "foundation/utils.h"
#include "pf/key_table.h"

#include <algorithm>
#include <utility>

void RuleDefs::AddDef(const std::string& def)
{
    if (m_when == WhileReading)
        Create(def);
    else
        m_defs.push_back(def);
}

bool RuleDefs::Complete()
{
    // Taking the lists out leaves the members empty, so a second call doesn't repeat the entries.
    // With WhileReading there are no stored definitions.
    const auto defs = std::exchange(m_defs, {});
    const auto params = std::exchange(m_params, {});
    // The rules must exist before their parameters come, since configureRule looks them up by
    // name.
    if (!std::ranges::all_of(defs, [this](const std::string& def) { return Create(def); }) ||
        !std::ranges::all_of(params, [this](const std::string& param) { return Configure(param); }))
        return false;
    m_rules.configureDone();
    return true;
}

bool RuleDefs::Create(const std::string& def)
{
    std::vector<std::string> values;
    if (m_when == AtEnd) {
        if (!GetValues(def, 2, m_owner + "::" + m_operation, def, values))
            return false;
    } else {
        GetValueFromList(def, values, cValListSep);
        if (values.size() != 2) {
            ErrLog() << m_owner << "::" << m_operation << " failed - needs 2 parameters ->" << def << endl;
            return false;
        }
    }
    const std::string &name = values[0], &type = values[1];

    const auto own = m_ownTypes.find(type);
    // The owner's types go first: one with the same name as a factory type hides it.
    if (own != m_ownTypes.end() ? m_rules.addRule(own->second(name)) : m_rules.addRule(type, name)) {
        m_isEmpty = false;
        return true;
    }
    if (m_when == WhileReading)
        ErrLog() << m_owner << "::" << m_operation << " failed - Rule class" << type << " not found" << endl;
    else if (own != m_ownTypes.end())
        ErrLog() << m_owner << "::createRule failed - rule " << name << " exits already" << endl;
    else
        ErrLog() << m_owner << "::createRule failed - rule type " << type << " not found or rule " << name
                 << " already exists" << endl;
    return false;
}

bool RuleDefs::Configure(const std::string& param)
{
    std::vector<std::string> values;
    GetValueFromList(param, values, cValListSep);
    const std::string failed = m_owner + "::configureRules failed";
    // With AtEnd a name alone gets through, and the rule itself decides whether it can do without
    // values.
    if (m_when == WhileReading && values.size() < 2) {
        ErrLog() << failed << " - needs at least 2 parameters" << endl;
        return false;
    }
    if (values.empty()) {
        ErrLog() << failed << " - Name missing" << endl;
        return false;
    }
    // The name stands at index 0, so the rule reads its own values from index 1.
    if (m_rules.configureRule(values[0], values, 1))
        return true;
    ErrLog() << failed << " for" << param << endl;
    return false;
}
