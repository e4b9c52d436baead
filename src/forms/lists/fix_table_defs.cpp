/*
 * Builds the definitions of a table from configured lines. Complete takes rules, keyboards,
 * keyboard parameters and columns in this order, because keyboards look up rules, and parameters
 * and columns look up keyboards; it stops at the first step that fails. A finished column then
 * reads its value from a row with the reader for its type, converts it by its rule if it has one,
 * and joins it with its name.
 */
#include "forms/lists/fix_table_defs.h"

#include "foundation/data_typ.h"
#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "pf/key_table.h"

#include <algorithm>

namespace {

// Answers false so that a caller can report and refuse in one statement; CreateKbd ignores the
// answer where the keyboard can still be used without the rule.
bool Fail(const char* operation, const std::string& reason)
{
    ErrLog() << "PfFixTable::" << operation << " failed - " << reason << endl;
    return false;
}

} // namespace

bool FixTableDefs::Complete()
{
    const auto all = [this](const auto& entries, auto create) {
        return std::ranges::all_of(entries, [&](const std::string& entry) { return (this->*create)(entry); });
    };
    return rules.Complete() && all(keyboards, &FixTableDefs::CreateKbd) &&
           all(keyboardParams, &FixTableDefs::ConfigureKbd) && all(columns, &FixTableDefs::CreateColumn);
}

bool FixTableDefs::CreateKbd(const std::string& def)
{
    constexpr char kCreate[] = "createKdb";
    std::vector<std::string> values;
    if (!GetValues(def, {3, 4}, std::string("PfFixTable::") + kCreate, def, values))
        return false;
    if (FindKbd(values[0]))
        return Fail(kCreate, "kbd " + values[0] + " already defined");
    // A keyboard can do without a rule.
    RuleBase* const rule = rules.findRule(values[2]);
    if (!rule && !values[2].empty())
        Fail(kCreate, "rule " + values[2] + " not found");
    // The fourth value may be left out, and then no rule is looked for or missed.
    RuleBase* const detailRule = values.size() > 3 ? rules.findRule(values[3]) : nullptr;
    if (!detailRule && values.size() > 3)
        Fail(kCreate, "detailrule " + values[3] + " not found");
    m_keyboards.push_back({values[0], values[1], rule, detailRule});
    return true;
}

bool FixTableDefs::ConfigureKbd(const std::string& param)
{
    std::string name, setting, attribute, value;
    SplitComponents(param, name, setting, cValListSep);
    if (name.empty())
        return Fail("configureKdb", "Name missing");
    Kbd* const keyboard = FindKbd(name);
    if (!keyboard)
        return Fail("configureKdb", "Kbd " + name + " not found");
    // Several lines for one keyboard add up to one list of settings.
    if (!keyboard->params.empty())
        keyboard->params += cStringListSep;
    keyboard->params += setting;

    SplitComponents(setting, attribute, value, cValListSep);
    if (attribute == nEditMask && !value.empty()) {
        // The last mask read counts for the whole table, whichever keyboard it belongs to. One of
        // six characters gives a width of 6.
        m_decimals = MaskDecimals(value);
        m_width = static_cast<int>(value.size());
    }
    return true;
}

bool FixTableDefs::CreateColumn(const std::string& def)
{
    constexpr char kInit[] = "Column::Init", kCreate[] = "createColumns";
    Column column;
    std::vector<std::string>& values = column.m_values;
    GetValueFromList(def, values, cValListSep);
    if (values.size() != 17 && values.size() != 18)
        return Fail(kInit, "needs at least 17 values");
    // The last value is optional; as an empty string it can be read by index like the others.
    values.resize(18);
    column.m_field = values[Column::Name];
    column.m_reader = MrcrdReaderFactory::GetReader(column.GetType());
    if (!column.m_reader)
        return Fail(kInit, "no Reader found for ->" + column.GetType() + "<-");

    const std::string &rule = values[Column::Rule], &keyboard = values[Column::Keyboard];
    column.m_rule = rules.findRule(rule);
    // Unlike a keyboard, a column isn't accepted with an unknown rule; an empty name means that
    // none is wanted.
    if (!column.m_rule && !rule.empty())
        return Fail(kCreate, "rule " + rule + " not found");
    column.m_keyboard = FindKbd(keyboard);
    if (!column.m_keyboard && !keyboard.empty())
        return Fail(kCreate, "kbd " + keyboard + " not found");
    m_columns.push_back(column);
    return true;
}

FixTableDefs::Kbd* FixTableDefs::FindKbd(const std::string& name)
{
    const auto found = std::ranges::find(m_keyboards, name, &Kbd::name);
    return found == m_keyboards.end() ? nullptr : &*found;
}

const FixTableDefs::Column* FixTableDefs::FindColumn(const std::string& name) const
{
    const auto found = std::ranges::find(m_columns, name, &Column::GetName);
    return found == m_columns.end() ? nullptr : &*found;
}

std::string FixTableDefs::Column::Join(std::initializer_list<Value> values) const
{
    Paramlist list;
    // The list follows the order of the argument, not that of the configured line.
    for (const Value value : values)
        list.Insert(m_values[value]);
    return list.GetString();
}

// The column's name, then the text and the icon, of which one is empty.
std::string FixTableDefs::Column::GetData(const mrcrd& values, int row) const
{
    std::string data = m_reader->Read(values, row, m_field);
    if (m_rule)
        data = m_rule->Convert(data);
    // With "|" as separator, column "Speed" and data "12" give "Speed|12|" as text and "Speed||12"
    // as icon.
    return GetName() + cValListSep + (m_values[IsIcon] == nYes ? cValListSep + data : data + cValListSep);
}
