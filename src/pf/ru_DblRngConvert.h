#pragma once

#include "pf/pf_rules.h"

inline constexpr char nRuleDblRngConvert[] = "RT_DBL_RNG_CONVERT";

// Maps a number from one range to another, beyond their ends too. What is no number stays as it is.
class RuleDblRngConvert : public RuleBase
{
public:
    using RuleBase::RuleBase;

    // Input low and high, output low and high, mode and, if wanted, the pattern.
    bool Configure(const std::vector<std::string>& values, unsigned start) override;
    std::string Convert(const std::string& input) override;
    std::string getType() const override { return nRuleDblRngConvert; }

private:
    struct Range
    {
        double low = 0, high = 1;
        double Span() const { return high - low; }
    };

    Range m_input, m_output;
    std::string m_mode;
    std::string m_pattern; // empty: six decimals
};
