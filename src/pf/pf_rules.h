#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// The output is marked as literal text, or resolved as a display text.
inline constexpr char nTypeAuto[] = "S_AUTO";

// What a rule may ask of the table it belongs to. Each answers false when it can't, and leaves the output.
class IRuleQuery
{
public:
    virtual ~IRuleQuery() = default;

    virtual bool useSubRule(const std::string& ruleName, const std::string& input, std::string& output) = 0;
    virtual bool convertUnitVal(const std::string& unitName, const std::string& value,
                                const std::string& alignment, const std::string& pattern,
                                const std::string& fill, std::string& output) = 0;
    virtual bool convertGamma(const std::string& colour, std::string& output) = 0;
    virtual bool getUnitName(const std::string& unitName, std::string& output) = 0;
};

// Turns a value of the machine into the text that a widget shows. Its table (RuleMng) owns it.
class RuleBase
{
public:
    explicit RuleBase(const std::string& name, IRuleQuery* query = nullptr) : m_name(name), m_query(query) {}
    virtual ~RuleBase() = default;
    RuleBase(const RuleBase&) = delete;
    RuleBase& operator=(const RuleBase&) = delete;

    // Takes the values from index start on. False, with an error line, when they don't fit the type.
    virtual bool Configure(const std::vector<std::string>& values, unsigned start) = 0;
    virtual bool ConfigureDone() { return true; }
    virtual std::string Convert(const std::string& input) = 0; // any input has an output
    virtual std::string getType() const = 0;
    // A rule that uses others may be reached again through them. It can't convert two values at once.
    virtual bool IsConverting() const { return false; }

    const std::string& GetName() const { return m_name; }

protected:
    IRuleQuery* GetQuery() const { return m_query; } // null for a rule that a form makes itself

    // False when there are fewer values than needed, with the complaint, the number and " values" as error
    // line.
    static bool HasValues(const std::vector<std::string>& values, std::size_t needed,
                          std::string_view complaint);
    // In mode "S_AUTO" the text is marked as literal, unless it is marked already.
    static std::string MarkLiteral(const std::string& mode, const std::string& text);

private:
    std::string m_name;
    IRuleQuery* m_query;
};

// A named table that translates texts. The first pair with the input counts; any other text stays as it is.
class AssRuleStr
{
public:
    explicit AssRuleStr(const std::string& name) : m_name(name) {}

    const std::string& GetName() const { return m_name; }
    void PairInsert(const std::string& input, const std::string& output)
    {
        m_pairs.emplace_back(input, output);
    }
    std::string Convert(const std::string& input) const;

private:
    std::string m_name;
    std::vector<std::pair<std::string, std::string>> m_pairs;
};
