/*
 * Helpers for the conversion rules: a count check, the marking of literal text and a translation
 * by pairs.
 */
#include "pf/pf_rules.h"

#include "foundation/logger.h"
#include "foundation/utils.h"

#include <algorithm>

bool RuleBase::HasValues(const std::vector<std::string>& values, std::size_t needed,
                         std::string_view complaint)
{
    if (values.size() >= needed)
        return true;
    ErrLog() << complaint << needed << " values" << endl;
    return false;
}

std::string RuleBase::MarkLiteral(const std::string& mode, const std::string& text)
{
    // The old mark comes off before the new one goes on, so marked text doesn't get a second one.
    return mode == nTypeAuto ? Literal(WithoutMark(text)) : text;
}

std::string AssRuleStr::Convert(const std::string& input) const
{
    const auto pair = std::ranges::find(m_pairs, input, &std::pair<std::string, std::string>::first);
    return pair == m_pairs.end() ? input : pair->second;
}
