/*
 * Builds a text from fixed pieces and computed variables. Configure takes one entry per call and
 * collects the template, the variables and the input order. ConfigureDone then joins the names to
 * the variables by pointers, and Convert refuses to work until that has succeeded. A conversion
 * first stores a value in each variable and then strings the pieces together, so the variables
 * carry the state between the two steps.
 */
#include "pf/ru_Template.h"

#include "foundation/data_typ.h"
#include "foundation/logger.h"
#include "foundation/utils.h"

#include <algorithm>

namespace {

constexpr char nParTemplate[] = "PAR_TEMPLATE";
constexpr char nParVariable[] = "PAR_VARIABLE";
constexpr char nParVarOrder[] = "PAR_INPUT_ORDER";
constexpr char nParOutput[] = "PAR_OUTPUT_TYPE";

constexpr char nTypeUnitVal[] = "VAR_UNIT_VAL";
constexpr char nTypeUnitLabel[] = "VAR_UNIT_LABEL";
constexpr char nTypeString[] = "VAR_STRING";
constexpr char nTypeRule[] = "VAR_RULE";

constexpr char nUnknown[] = "???";

} // namespace

bool RuleTemplate::Variable::Convert(const std::string& input, IRuleQuery* query)
{
    // The meaning of the four depends on the type: first is a text, a unit or a rule. Those not
    // configured are empty.
    const auto& [first, second, third, fourth] = parameters;
    bool done = true; // also for a type that doesn't exist: its value stays empty
    if (type == nTypeString) {
        value = DtAutoMbText::GetText(first.empty() ? input : first);
    } else if (type == nTypeUnitVal) {
        // Without a query no unit or rule can be asked, which counts as a failed conversion.
        done = query && query->convertUnitVal(first, input, second, third, fourth, value);
    } else if (type == nTypeUnitLabel) {
        done = query && query->getUnitName(first, value);
    } else if (type == nTypeRule) {
        done = query && query->useSubRule(first, input, value);
        // The sub-rule's result becomes part of a longer text, which gets a mark of its own at the
        // end unless raw text is wanted.
        value = WithoutMark(value);
    }
    if (!done)
        value = nUnknown;
    return done;
}

bool RuleTemplate::Configure(const std::vector<std::string>& values, unsigned start)
{
    if (!HasValues(values, start + 1, "RuleTemplate::Configure() failed -  needs at least"))
        return false;
    const std::string& keyword = values[start];
    const std::size_t first = start + 1;

    // A later template replaces an earlier one, whereas variables and input names add up over
    // several entries.
    if (keyword == nParTemplate) {
        const bool hasText = values.size() > first;
        if (hasText && ParseTemplate(DtAutoMbText::GetText(values[first])))
            return true;
        ErrLog() << "RuleTemplate::Configure() failed - template " << (hasText ? "invalid" : "needed")
                 << endl;
        return false;
    }
    if (keyword == nParVariable) {
        if (!HasValues(values, first + 2, "RuleTemplate::Configure() failed - variable needs at least"))
            return false;
        AddVariable(values, first);
    } else if (keyword == nParVarOrder) {
        if (!HasValues(values, first + 1, "RuleTemplate::Configure() failed - input order needs at least"))
            return false;
        m_order.insert(m_order.end(), values.begin() + static_cast<std::ptrdiff_t>(first), values.end());
    } else if (keyword == nParOutput) {
        if (!HasValues(values, first + 1,
                       "RuleTemplate::Configure() failed - PAR_OUTPUT_TYPE needs at least"))
            return false;
        // Once raw text is chosen, later entries can't take it back.
        m_rawText = m_rawText || values[first] == "S_RAW_TEXT";
    } else {
        // Accepted, so that the form goes on with its other entries.
        ErrLog() << "RuleTemplate::Configure() failed - unknown parameter=" << keyword << endl;
    }
    return true;
}

// Splits at "%", so fixed text and names alternate. "a%v%b" gives "a", "v", "b": one placeholder v
// with "a" before it, and "b" as the rest. An even number of pieces means a "%" without its
// partner, as in "a%v", and makes the template invalid.
bool RuleTemplate::ParseTemplate(const std::string& text)
{
    // Every second piece is a placeholder's name.
    std::vector<std::string> pieces;
    GetValueFromList(text, pieces, '%');
    m_placeholders.clear();
    for (std::size_t i = 1; i < pieces.size(); i += 2)
        m_placeholders.push_back({pieces[i - 1], pieces[i]});
    m_rest = pieces.empty() ? "" : pieces.back();
    return pieces.empty() || pieces.size() % 2 == 1;
}

void RuleTemplate::AddVariable(const std::vector<std::string>& values, std::size_t first)
{
    // The first definition of a name stays; a second one is passed over without an error.
    if (FindVariable(values[first]))
        return;
    Variable variable{values[first], values[first + 1], {}};
    // Too many parameters count as none.
    const std::size_t parameters = first + 2;
    // Configure has made sure of a name and a type, so the subtraction can't go below zero.
    if (values.size() - parameters <= variable.parameters.size())
        std::copy(values.begin() + static_cast<std::ptrdiff_t>(parameters), values.end(),
                  variable.parameters.begin());
    // The placeholders and m_inputs point into this container. A deque keeps its elements in place
    // when it grows at the end; a vector would move them and leave the pointers dangling.
    m_variables.push_back(std::move(variable));
}

RuleTemplate::Variable* RuleTemplate::FindVariable(const std::string& name)
{
    const auto variable = std::ranges::find(m_variables, name, &Variable::name);
    return variable == m_variables.end() ? nullptr : &*variable;
}

// Looks up the names once all entries are read. At the first unknown name it gives up with
// m_initialized still false, and Convert then returns its input unchanged.
bool RuleTemplate::ConfigureDone()
{
    m_initialized = false;
    m_inputs.clear();
    for (const std::string& name : m_order) {
        Variable* variable = FindVariable(name);
        if (!variable)
            return false;
        // The mark keeps CalcStaticVars from overwriting the value that came with the input.
        variable->isInput = true;
        m_inputs.push_back(variable);
    }
    for (Placeholder& placeholder : m_placeholders) {
        // An empty name comes from "%%". Its pointer stays null, which Convert shows as "%".
        if (placeholder.name.empty())
            continue;
        placeholder.variable = FindVariable(placeholder.name);
        if (!placeholder.variable) {
            ErrLog() << "RuleTemplate::VerifyParams() failed - undefined variable=" << placeholder.name
                     << endl;
            return false;
        }
    }
    return m_initialized = true;
}

std::string RuleTemplate::Convert(const std::string& input)
{
    if (!m_initialized) {
        ErrLog() << "RuleTemplate::Convert() failed - not correct initialized" << endl;
        return input;
    }
    // An empty input returns before any variable is computed, the static ones included.
    if (input.empty())
        return Literal();
    std::vector<std::string> values;
    GetValueFromList(input, values, cValListSep);
    // CalcInputVars pairs values and variables by position, so the counts must be equal before it
    // indexes m_inputs.
    if (values.size() != m_inputs.size()) {
        ErrLog() << "RuleTemplate::Convert() failed - inputs do not match inval=" << input << endl;
        return input;
    }

    m_converting = true;
    CalcInputVars(values);
    CalcStaticVars();
    m_converting = false;

    std::string output;
    for (const Placeholder& placeholder : m_placeholders)
        output += placeholder.before + (placeholder.variable ? placeholder.variable->value : "%");
    output += m_rest;
    return m_rawText ? output : Literal(output);
}

// A failed variable is logged and the others still get their values.
void RuleTemplate::CalcInputVars(const std::vector<std::string>& values)
{
    for (std::size_t i = 0; i < values.size(); ++i)
        if (!m_inputs[i]->Convert(values[i], GetQuery()))
            ErrLog() << "RuleTemplate::Convert() failed - varconvert failed varname=" << m_inputs[i]->name
                     << " input=" << values[i] << endl;
}

// At every conversion: units and languages change.
void RuleTemplate::CalcStaticVars()
{
    bool done = true;
    for (Variable& variable : m_variables)
        if (!variable.isInput && !variable.Convert("", GetQuery())) {
            ErrLog() << "RuleTemplate::CalcStaticVars() failed - varconvert failed varname=" << variable.name
                     << endl;
            done = false;
        }
    if (!done)
        ErrLog() << "RuleTemplate::Convert() failed - CalcStaticVars failed" << endl;
}
