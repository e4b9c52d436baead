/*
 * Makes rules from type names through one global factory. ClassInit creates it and registers the
 * functions of the table below; this must happen before RuleMng adds a rule by type, as that goes
 * through the global pointer. ClassDeinit deletes the factory and sets the pointer back to null.
 */
#include "pf/rule_fact.h"

#include "foundation/logger.h"
#include "pf/ru_Bitmask.h"
#include "pf/ru_DblRngConvert.h"
#include "pf/ru_Format.h"
#include "pf/ru_StrConvert.h"
#include "pf/ru_StrInterpret.h"
#include "pf/ru_Template.h"

#include <algorithm>
#include <iterator>
#include <utility>

namespace {

// Gives each class a plain function with the signature of Creator, so that the table can hold them
// as constants.
template <class Rule>
std::unique_ptr<RuleBase> Create(const std::string& name, IRuleQuery* query)
{
    return std::make_unique<Rule>(name, query);
}

struct RuleClass
{
    const char* type;
    const char* name;
    RuleFactory::Creator create;
};

// A new class of rules needs a row here: the type that definitions write, the name for the log and
// the function that makes it.
constexpr RuleClass kClasses[] = {
    {nRuleFormat, "RuleFormat", Create<RuleFormat>},
    {nRuleBitmask, "RuleBitmask", Create<RuleBitmask>},
    {nRuleStrConvert, "RuleStrConvert", Create<RuleStrConvert>},
    {nRuleDblRngConvert, "RuleDblRngConvert", Create<RuleDblRngConvert>},
    {nRuleTemplate, "RuleTemplate", Create<RuleTemplate>},
    {nRuleStrInterpret, "RuleStrInterpret", Create<RuleStrInterpret>},
};

} // namespace

RuleFactory* pTheRuleFactory = nullptr;

// Not to be called again before ClassDeinit, because the pointer to the earlier factory would be
// lost.
void RuleFactory::ClassInit()
{
    DbgLog() << "RuleFactory init" << endl;
    pTheRuleFactory = new RuleFactory;
    for (const auto& [type, name, create] : kClasses) {
        DbgLog() << name << " init" << endl;
        pTheRuleFactory->Register(type, create);
    }
}

void RuleFactory::ClassDeinit()
{
    // This loop just logs, in the reverse order of ClassInit; the registrations go with the
    // factory.
    std::for_each(std::rbegin(kClasses), std::rend(kClasses),
                  [](const RuleClass& entry) { DbgLog() << entry.name << " deinit" << endl; });
    DbgLog() << "RuleFactory deinit" << endl;
    // The pointer is null before the delete runs, and a repeated call deletes null, which does
    // nothing.
    delete std::exchange(pTheRuleFactory, nullptr);
}

void RuleFactory::Register(const std::string& type, Creator creator)
{
    if (!m_types.Register(type, creator))
        ErrLog() << "RuleFactory: failure - ambigous RuleName class ->" << type << "<-" << endl;
}

void RuleFactory::Unregister(const std::string& type)
{
    m_types.Unregister(type);
}

std::unique_ptr<RuleBase> RuleFactory::getRule(const std::string& type, const std::string& name,
                                               IRuleQuery* query) const
{
    const Creator create = m_types.Find(type);
    // The caller owns the new rule.
    return create ? create(name, query) : nullptr;
}
