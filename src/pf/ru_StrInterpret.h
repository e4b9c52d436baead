#pragma once

#include "pf/pf_rules.h"

inline constexpr char nRuleStrInterpret[] = "RT_STR_INTERPRET";

// Shows a text as a language text, as it stands, or as a date or time in a chosen order.
class RuleStrInterpret : public RuleBase
{
public:
    using RuleBase::RuleBase;

    bool Configure(const std::vector<std::string>& values, unsigned start) override; // the kind
    std::string Convert(const std::string& input) override;
    std::string getType() const override { return nRuleStrInterpret; }

private:
    std::string m_kind = nTypeAuto;
};
