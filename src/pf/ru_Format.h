#pragma once

#include "pf/pf_rules.h"

inline constexpr char nRuleFormat[] = "RT_FORMAT";

// Shows a number with fixed decimals. What is no number stays as it is.
class RuleFormat : public RuleBase
{
public:
    using RuleBase::RuleBase;

    bool Configure(const std::vector<std::string>& values, unsigned start) override; // mode, pattern
    std::string Convert(const std::string& input) override;
    std::string getType() const override { return nRuleFormat; }

private:
    int m_decimals = 0;
    std::string m_mode;
};
