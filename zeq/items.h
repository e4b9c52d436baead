#pragma once

#include "zeq/rows.h"

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <unordered_set>
#include <vector>

namespace zeq {

/// The items of a list browser or a sheet with their tables. A name `item.part` is a part of an item: it
/// doesn't stand in the list and is there as long as its item is.
class Items
{
public:
    void SetNames(std::string_view list);
    const std::vector<std::string>& Names() const { return m_names; }
    bool IsListed(const std::string& name) const { return m_listed.contains(name); }
    std::string Owner(const std::string& name) const; ///< the item that it names or is a part of; none: empty

    /// Makes each field of the items' rows in the table with the empty name a part with a state of its own.
    void MakeCells() { m_cells = true; }
    std::string* Cell(const std::string& part); ///< the text of such a field; null: none

    void SetValues(const std::string& table, const std::string& item, std::vector<Row> rows);
    std::vector<Row> Values(const std::string& table, const std::string& item) const;
    /// Takes over new values of the item that the row names; false: no such item.
    bool Update(const Row& row);

    void SetStates(const std::string& name, std::vector<Row> rows);
    std::vector<Row> States(const std::string& name); ///< an item's own row and those of its parts

    // Both return the names selected and the others whose rows changed.
    std::vector<std::string> Select(const std::vector<std::string>& names);
    std::vector<std::string> SelectAll(bool on);

private:
    struct State
    {
        Row row;
        std::uint64_t number; ///< parts are told in the order in which they were written
    };

    void AddMissingCells(const std::string& item);
    void AddState(const std::string& name, Row row);
    std::vector<std::string> Parts(const std::string& item) const;
    std::vector<std::string> Mark(const std::vector<std::string>& names, bool clearOthers);

    std::vector<std::string> m_names;
    std::unordered_set<std::string> m_listed;
    std::map<std::string, std::map<std::string, std::vector<Row>>> m_values; ///< by table and item
    std::map<std::string, std::vector<State>> m_states;                      ///< by the name in `ItemName`
    std::uint64_t m_lastState = 0;
    bool m_cells = false;
};

} // namespace zeq
