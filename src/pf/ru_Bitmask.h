#pragma once

#include "pf/pf_rules.h"

#include <cstdint>

inline constexpr char nRuleBitmask[] = "RT_BITMASK";

// Shows a state word as the text of the first entry whose masked bits have the wanted value.
class RuleBitmask : public RuleBase
{
public:
    using RuleBase::RuleBase;

    bool Configure(const std::vector<std::string>& values, unsigned start) override; // mask, value, text
    std::string Convert(const std::string& input) override;
    std::string getType() const override { return nRuleBitmask; }

private:
    struct AssStrTriple
    {
        std::uint32_t mask, value;
        std::string text;
    };

    std::vector<AssStrTriple> m_entries;
};
