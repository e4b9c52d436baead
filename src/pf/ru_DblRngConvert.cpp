/*
 * Maps a number linearly from an input range to an output range and formats it; text that isn't a
 * number passes through unconverted.
 */
#include "pf/ru_DblRngConvert.h"

#include "foundation/data_typ.h"
#include "foundation/names.h"
#include "foundation/utils.h"

bool RuleDblRngConvert::Configure(const std::vector<std::string>& values, unsigned start)
{
    if (!HasValues(values, start + 5, "RuleDblRngConvert::Configure() failed -  needs at least "))
        return false;
    m_input = {ReadDouble(values[start]), ReadDouble(values[start + 1])};
    m_output = {ReadDouble(values[start + 2]), ReadDouble(values[start + 3])};
    m_mode = values[start + 4];
    // An empty pattern has no decimals; to the formatter it would mean two.
    if (values.size() > start + 5)
        m_pattern = values[start + 5].empty() ? "0" : values[start + 5];
    return true;
}

std::string RuleDblRngConvert::Convert(const std::string& input)
{
    double x = 0;
    if (!ReadDouble(input, x))
        return MarkLiteral(m_mode, input);
    // From 0..100 to 4..20, input 25 gives 16 / 100 * 25 + 4 = 8. Nothing is clamped: 150 gives
    // 28. An input range without width would divide by zero, so it yields the low output.
    const double y = m_input.Span() == 0
                         ? m_output.low
                         : m_output.Span() / m_input.Span() * (x - m_input.low) + m_output.low;
    return MarkLiteral(m_mode, m_pattern.empty()
                                   ? DtDouble::ValueToStr(y)
                                   : DtDouble::ValueToFormattedStr(y, nAlignTextRight, m_pattern, 0));
}
