/*
 * Replaces a whole text by the output of the first table pair whose input equals it; each accepted
 * Configure call adds one pair.
 */
#include "pf/ru_StrConvert.h"

#include "foundation/data_typ.h"

#include <algorithm>

bool RuleStrConvert::Configure(const std::vector<std::string>& values, unsigned start)
{
    if (!HasValues(values, start + 2, "RuleStrConvert::Configure() failed -  needs at least"))
        return false;
    if (values.size() > start + 3)
        return false;
    m_pairs.push_back({values[start], values[start + 1], values.size() > start + 2 ? values[start + 2] : ""});
    return true;
}

std::string RuleStrConvert::Convert(const std::string& input)
{
    // Of two pairs with the same input, the one configured first wins.
    const auto pair = std::ranges::find(m_pairs, input, &AssStrPair::input);
    if (pair == m_pairs.end())
        return input;
    return pair->mode == nTypeAuto ? DtAutoMbText::GetText(pair->output) : pair->output;
}
