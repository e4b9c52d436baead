#pragma once

#include "zeq/record.h"

#include <filesystem>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// The rows of the simulated machine's tables. For the machine layer's own files.
namespace zeq {

/// Names and values of one row as the script writes them. They get their types from the client's layout.
class Row
{
public:
    const std::string* Find(std::string_view field) const; ///< null: no such field
    std::string* Find(std::string_view field);
    void Set(std::string_view field, std::string value);
    const std::vector<std::pair<std::string, std::string>>& Fields() const { return m_fields; }

    /// Of the script: files count from there. Which fields are pictures only the client knows.
    std::filesystem::path folder;

private:
    std::vector<std::pair<std::string, std::string>> m_fields;
};

/// Reads `FIELD=VALUE ... / FIELD=VALUE ...`; throws std::invalid_argument.
std::vector<Row> ReadRows(std::string_view text);
std::string WriteRows(const std::vector<Row>& rows);
std::vector<Row> RowsOf(const mrcrd& rows); ///< a client's rows, without unset fields and images

/// Adds a row with the fields that the layout names. A missing field and a value that its type can't read
/// stay unset.
void AppendRow(mrcrd& rows, const Row& row);

std::vector<std::string> Split(std::string_view text);       ///< at each ","; the empty text has no parts
bool HasWord(std::string_view words, std::string_view word); ///< among words separated by blanks
void Assign(mstr* to, const std::vector<std::string>& names);

/// A text lent to a function that only reads it.
inline str Lend(const std::string& text)
{
    return {const_cast<char*>(text.c_str()), static_cast<std::int32_t>(text.size())};
}

} // namespace zeq
