#include "zeq/rows.h"

#include "zeq/image.h"
#include "zeq/picture.h"

#include <algorithm>
#include <stdexcept>

namespace zeq {

namespace {

// A field's value: up to the next blank, or in quotes, where "" stands for one.
std::string ReadValue(std::string_view text, std::size_t& at)
{
    if (at == text.size() || text[at] != '"') {
        const std::size_t end = std::min(text.find(' ', at), text.size());
        const std::string_view value = text.substr(at, end - at);
        at = end;
        return std::string(value);
    }
    std::string value;
    for (++at; at < text.size(); ++at) {
        if (text[at] != '"')
            value += text[at];
        else if (text.substr(at, 2) == "\"\"")
            value += text[at++];
        else if (++at == text.size() || text[at] == ' ')
            return value;
        else
            break;
    }
    throw std::invalid_argument("a quoted value ends with a quote and a blank");
}

std::string Quoted(const std::string& value)
{
    if (value.find(' ') == std::string::npos && !value.starts_with('"'))
        return value;
    std::string quoted = "\"";
    for (const char c : value)
        quoted += c == '"' ? std::string("\"\"") : std::string(1, c);
    return quoted + '"';
}

} // namespace

const std::string* Row::Find(std::string_view field) const
{
    const auto found =
        std::ranges::find(m_fields, field, [](const auto& entry) { return std::string_view(entry.first); });
    return found == m_fields.end() ? nullptr : &found->second;
}

std::string* Row::Find(std::string_view field)
{
    return const_cast<std::string*>(std::as_const(*this).Find(field));
}

void Row::Set(std::string_view field, std::string value)
{
    if (std::string* const present = Find(field))
        *present = std::move(value);
    else
        m_fields.emplace_back(field, std::move(value));
}

std::vector<Row> ReadRows(std::string_view text)
{
    std::vector<Row> rows;
    if (text.empty())
        return rows;
    rows.emplace_back();
    for (std::size_t at = 0;; ++at) {
        if (text.substr(at, 2) == "/ " || text.substr(at) == "/") {
            rows.emplace_back();
            ++at;
        } else {
            const std::size_t name = at;
            at = std::min(text.find_first_of("= ", at), text.size());
            if (at == name || at == text.size() || text[at] != '=')
                throw std::invalid_argument("FIELD=VALUE expected");
            const std::string_view field = text.substr(name, at - name);
            rows.back().Set(field, ReadValue(text, ++at));
        }
        if (at == text.size())
            return rows;
    }
}

std::string WriteRows(const std::vector<Row>& rows)
{
    std::string text;
    for (const Row& row : rows) {
        if (&row != &rows.front())
            text += " /";
        for (const auto& [field, value] : row.Fields())
            text += ' ' + field + '=' + Quoted(value);
    }
    return text.empty() ? text : text.substr(1);
}

std::vector<Row> RowsOf(const mrcrd& rows)
{
    std::vector<Row> read(static_cast<std::size_t>(rows.count()));
    str value;
    str_init(&value);
    for (int row = 0; row < rows.count(); ++row)
        for (const rcrdfield& field : rows.layout.fields)
            if (mrcrdrep_gettext(&rows, row, field.name.c_str(), &value) >= 0)
                read[row].Set(field.name, str_text(&value));
    str_term(&value);
    return read;
}

void AppendRow(mrcrd& rows, const Row& row)
{
    const int index = rows.count();
    if (mrcrd_resize(&rows, index + 1) < 0)
        return;
    for (const auto& [name, type] : rows.layout.fields) {
        const std::string* const value = row.Find(name);
        if (!value)
            continue;
        if (type != class_dbImage.type) {
            const str text = Lend(*value);
            mrcrd_settext(&rows, index, name.c_str(), &text);
        } else if (const image* const picture = Picture(PictureName(row.folder, *value))) {
            mrcrd_set(&rows, index, class_dbImage, name.c_str(), picture);
        }
    }
}

std::vector<std::string> Split(std::string_view text)
{
    std::vector<std::string> parts;
    while (!text.empty()) {
        const std::size_t end = text.find(',');
        parts.emplace_back(text.substr(0, end));
        if (end == text.npos)
            break;
        text.remove_prefix(end + 1);
        if (text.empty())
            parts.emplace_back();
    }
    return parts;
}

bool HasWord(std::string_view words, std::string_view word)
{
    for (std::size_t at = words.find(word); !word.empty() && at != words.npos; at = words.find(word, at + 1))
        if ((at == 0 || words[at - 1] == ' ') &&
            (at + word.size() == words.size() || words[at + word.size()] == ' '))
            return true;
    return false;
}

void Assign(mstr* to, const std::vector<std::string>& names)
{
    if (!to)
        return;
    mstr_clear(to);
    mstr_resize(to, static_cast<int>(names.size()));
    for (int i = 0; i < to->count; ++i) {
        const str name = Lend(names[i]);
        mstr_set(to, i, &name);
    }
}

} // namespace zeq
