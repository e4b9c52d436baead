#include "pf/ru_Format.h"

#include "foundation/data_typ.h"
#include "foundation/utils.h"

bool RuleFormat::Configure(const std::vector<std::string>& values, unsigned start)
{
    if (!HasValues(values, start + 2, "RuleFormat::Configure() failed -  needs "))
        return false;
    m_mode = values[start];
    const std::string& pattern = values[start + 1];
    m_decimals = pattern.empty() ? 0 : MaskDecimals(pattern);
    return true;
}

std::string RuleFormat::Convert(const std::string& input)
{
    // The dashes of a missing value must not stand on the screen as a measured 0.
    double value = 0;
    const bool isNumber = ReadDouble(input, value);
    return MarkLiteral(m_mode, isNumber ? FixedText(value, m_decimals) : input);
}
