/*
 * Owns rules under unique names and stands on both sides of them. Its owner adds, configures and
 * finds rules through it, and the rules ask it in return, as their IRuleQuery, for units, colours
 * and the results of other rules. Units and the colour converter come from the run-time.
 */
#include "pf/rule_mng.h"

#include "foundation/data_typ.h"
#include "foundation/utils.h"
#include "pf/image_convert.h"
#include "pf/rule_fact.h"
#include "pf/runtime_if.h"
#include "pf/unit_descriptor.h"

#include <algorithm>
#include <cstdint>
#include <utility>

bool RuleMng::addRule(const std::string& type, const std::string& name)
{
    // A taken name is refused before anything is made. The rule is given this object as its query,
    // so the manager must stay where it is while its rules live. The other overload turns away the
    // null of an unknown type.
    return !findRule(name) && addRule(pTheRuleFactory->getRule(type, name, this));
}

bool RuleMng::addRule(std::unique_ptr<RuleBase> rule)
{
    if (!rule || findRule(rule->GetName()))
        return false;
    m_rules.push_back(std::move(rule));
    return true;
}

RuleBase* RuleMng::findRule(const std::string& name) const
{
    const auto rule = std::ranges::find(m_rules, name, [](const auto& each) { return each->GetName(); });
    return rule == m_rules.end() ? nullptr : rule->get();
}

bool RuleMng::configureRule(const std::string& name, const std::vector<std::string>& values, unsigned start)
{
    RuleBase* rule = findRule(name);
    return rule && rule->Configure(values, start);
}

// A rule that reports failure doesn't keep the others from being finished, as the results aren't
// looked at.
void RuleMng::configureDone()
{
    for (const auto& rule : m_rules)
        rule->ConfigureDone();
}

bool RuleMng::useSubRule(const std::string& ruleName, const std::string& input, std::string& output)
{
    RuleBase* rule = findRule(ruleName);
    // If template A uses B and B uses A again, A is still converting at the second request, which
    // therefore fails.
    if (!rule || rule->IsConverting())
        return false;
    output = rule->Convert(input);
    return true;
}

bool RuleMng::convertUnitVal(const std::string& unitName, const std::string& value,
                             const std::string& alignment, const std::string& pattern,
                             const std::string& fill, std::string& output)
{
    const UnitDescriptor* unit = m_runtime->GetUnitDescriptor(unitName);
    if (!unit)
        return false;
    double number = 0;
    if (!ReadDouble(value, number)) {
        output = value; // a missing value, or the dashes for it, is no measured 0
        return true;
    }
    // The number is taken as one in the base unit. A pattern given by the caller goes before the
    // unit's own format.
    output =
        DtDouble::ValueToFormattedStr(unit->convertFromBaseUnit(number), alignment,
                                      pattern.empty() ? unit->GetFormat() : pattern, fill == "S_NO_FILL");
    return true;
}

bool RuleMng::convertGamma(const std::string& colour, std::string& output)
{
    const ImageConvert* converter = m_runtime->GetImageConvert();
    if (!converter)
        return false;
    int red = 0, green = 0, blue = 0;
    DtColor::StrToValue(colour, red, green, blue);
    // The structure is filled with blue first, unlike the order of StrToValue. The casts keep the
    // low eight bits: 256 would become 0.
    const rgb24 in = {static_cast<std::uint8_t>(blue), static_cast<std::uint8_t>(green),
                      static_cast<std::uint8_t>(red)};
    const rgb24 out = converter->convertRGB(&in);
    output = DtColor::ValueToStr(out.red, out.green, out.blue);
    return true;
}

bool RuleMng::getUnitName(const std::string& unitName, std::string& output)
{
    const UnitDescriptor* unit = m_runtime->GetUnitDescriptor(unitName);
    if (!unit)
        return false;
    // The label is resolved at each call and not stored here.
    output = DtAutoMbText::GetText(unit->GetLabel());
    return true;
}
