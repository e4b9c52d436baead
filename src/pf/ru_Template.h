#pragma once

#include "pf/pf_rules.h"

#include <array>
#include <deque>

inline constexpr char nRuleTemplate[] = "RT_TEMPLATE";

// Fills a template such as "%v% %u%" with variables. The input is a list with one value for each input
// variable; the others are static and computed without input.
class RuleTemplate : public RuleBase
{
public:
    using RuleBase::RuleBase;

    // A keyword and its values. Names may be used before they are defined: they are looked up at the end.
    bool Configure(const std::vector<std::string>& values, unsigned start) override;
    bool ConfigureDone() override;
    std::string Convert(const std::string& input) override;
    std::string getType() const override { return nRuleTemplate; }
    bool IsConverting() const override { return m_converting; }

private:
    struct Variable
    {
        std::string name, type;
        std::array<std::string, 4> parameters; // by type, see Convert
        bool isInput = false;
        std::string value = {}; // of the last conversion

        bool Convert(const std::string& input, IRuleQuery* query);
    };

    struct Placeholder
    {
        std::string before; // the text in front of it
        std::string name;
        const Variable* variable = nullptr; // null: "%%", which shows one "%"
    };

    bool ParseTemplate(const std::string& text);
    void AddVariable(const std::vector<std::string>& values, std::size_t first);
    Variable* FindVariable(const std::string& name);
    void CalcInputVars(const std::vector<std::string>& values);
    void CalcStaticVars();

    std::vector<Placeholder> m_placeholders;
    std::string m_rest; // behind the last placeholder
    std::deque<Variable> m_variables;
    std::vector<std::string> m_order; // the names of the input variables
    std::vector<Variable*> m_inputs;
    bool m_initialized = false;
    bool m_rawText = false;
    bool m_converting = false;
};
