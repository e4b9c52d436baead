#include "zeq/items.h"

#include "zeq/value.h"

#include <algorithm>

namespace zeq {

namespace {

constexpr char kName[] = "ItemName";
constexpr char kState[] = "ItemState";

// Sets or clears bit 0 of the row's state; false: it stood so already.
bool SetSelected(Row& row, bool on)
{
    std::int16_t state = 0;
    if (const std::string* const text = row.Find(kState)) {
        const str number = Lend(*text);
        str_to_int16(&number, &state);
    }
    if ((state & 1) == (on ? 1 : 0))
        return false;
    row.Set(kState, std::to_string(state ^ 1));
    return true;
}

} // namespace

void Items::SetNames(std::string_view list)
{
    m_names.clear();
    m_listed.clear();
    for (std::string& name : Split(list))
        if (!name.empty() && m_listed.insert(name).second)
            m_names.push_back(std::move(name));
}

std::string Items::Owner(const std::string& name) const
{
    if (IsListed(name))
        return name;
    for (std::size_t dot = name.rfind('.'); dot != name.npos && dot > 0; dot = name.rfind('.', dot - 1))
        if (std::string item = name.substr(0, dot); IsListed(item))
            return item;
    return {};
}

std::string* Items::Cell(const std::string& part)
{
    const std::string item = Owner(part);
    if (!m_cells || item.empty() || item == part)
        return nullptr;
    const std::string field = part.substr(item.size() + 1);
    if (field != kName)
        for (Row& row : m_values[""][item])
            if (std::string* const text = row.Find(field))
                return text;
    return nullptr;
}

void Items::SetValues(const std::string& table, const std::string& item, std::vector<Row> rows)
{
    for (Row& row : rows)
        if (!row.Find(kName))
            row.Set(kName, item);
    m_values[table][item] = std::move(rows);
}

std::vector<Row> Items::Values(const std::string& table, const std::string& item) const
{
    const auto rows = m_values.find(table);
    if (rows == m_values.end() || Owner(item).empty())
        return {};
    const auto found = rows->second.find(item);
    return found == rows->second.end() ? std::vector<Row>() : found->second;
}

bool Items::Update(const Row& row)
{
    const std::string* const name = row.Find(kName);
    if (!name || Owner(*name).empty())
        return false;
    std::vector<Row>& rows = m_values[""][*name];
    if (rows.empty())
        rows.emplace_back();
    for (const auto& [field, value] : row.Fields())
        rows.front().Set(field, value);
    return true;
}

void Items::AddState(const std::string& name, Row row)
{
    row.Set(kName, name);
    m_states[name].push_back({std::move(row), ++m_lastState});
}

std::vector<std::string> Items::Parts(const std::string& item) const
{
    std::vector<std::string> parts;
    const std::string start = item + '.';
    for (auto at = m_states.lower_bound(start); at != m_states.end() && at->first.starts_with(start); ++at)
        if (const std::string owner = Owner(at->first); owner == item || owner.empty())
            parts.push_back(at->first);
    return parts;
}

void Items::SetStates(const std::string& name, std::vector<Row> rows)
{
    for (const std::string& part : Parts(name))
        m_states.erase(part);
    m_states.erase(name);
    for (Row& row : rows) {
        if (!row.Find(kName))
            row.Set(kName, name);
        m_states.erase(*row.Find(kName)); // the row of another item is replaced too
    }
    for (Row& row : rows) {
        const std::string own = *row.Find(kName);
        AddState(own, std::move(row));
    }
}

void Items::AddMissingCells(const std::string& item)
{
    if (!m_cells)
        return;
    for (const Row& row : m_values[""][item])
        for (const auto& [field, value] : row.Fields())
            if (const std::string part = item + '.' + field; field != kName && !m_states.contains(part)) {
                Row state;
                state.Set(kState, "0");
                AddState(part, state);
            }
}

std::vector<Row> Items::States(const std::string& name)
{
    const std::string item = Owner(name);
    if (item.empty())
        return {};
    AddMissingCells(item);
    std::vector<State> found;
    if (name == item)
        for (const std::string& part : Parts(item))
            std::ranges::copy(m_states[part], std::back_inserter(found));
    std::ranges::sort(found, {}, &State::number);

    std::vector<Row> rows;
    if (const auto own = m_states.find(name); own != m_states.end())
        std::ranges::transform(own->second, std::back_inserter(rows), &State::row);
    std::ranges::transform(found, std::back_inserter(rows), &State::row);
    return rows;
}

std::vector<std::string> Items::Mark(const std::vector<std::string>& names, bool clearOthers)
{
    std::unordered_set<std::string> marked;
    std::vector<std::string> told;
    for (const std::string& name : names) {
        if (Owner(name).empty() || !marked.insert(name).second)
            continue;
        told.push_back(name);
        if (m_states[name].empty())
            AddState(name, {});
        for (State& state : m_states[name])
            SetSelected(state.row, true);
    }
    for (auto& [name, states] : m_states) {
        if (!clearOthers || marked.contains(name))
            continue;
        bool changed = false;
        for (State& state : states)
            changed |= SetSelected(state.row, false);
        if (changed)
            told.push_back(name);
    }
    return told;
}

std::vector<std::string> Items::Select(const std::vector<std::string>& names)
{
    return Mark(names, true);
}

std::vector<std::string> Items::SelectAll(bool on)
{
    std::vector<std::string> names;
    if (on)
        for (const std::string& item : m_names) {
            AddMissingCells(item);
            const std::vector<std::string> parts = Parts(item);
            if (parts.empty())
                names.push_back(item);
            names.insert(names.end(), parts.begin(), parts.end());
        }
    return Mark(names, !on);
}

} // namespace zeq
