#pragma once

#include "pf/pf_rules.h"

inline constexpr char nRuleStrConvert[] = "RT_STR_CONVERT";

// Translates texts by a table. What the table doesn't have stays as it is.
class RuleStrConvert : public RuleBase
{
public:
    using RuleBase::RuleBase;

    // Input, output and, if wanted, the mode: "S_AUTO" resolves the output as a display text.
    bool Configure(const std::vector<std::string>& values, unsigned start) override;
    std::string Convert(const std::string& input) override;
    std::string getType() const override { return nRuleStrConvert; }

private:
    struct AssStrPair
    {
        std::string input, output, mode;
    };

    std::vector<AssStrPair> m_pairs;
};
