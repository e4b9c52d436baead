#include "foundation/cfg_rdr.h"

#include "foundation/exceptions.h"
#include "foundation/utils.h"

#include <algorithm>
#include <string_view>

namespace {

bool IsNameChar(char c)
{
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_';
}

} // namespace

FileReader::FileReader(const std::string& name) : m_stream(name), m_name(name)
{
    // A folder opens like a file and fails at the first read.
    if (!m_stream.is_open() || (m_stream.peek(), m_stream.bad()))
        throw ExCfgRdrFileOpen(name);
}

bool FileReader::GetLine(std::string& line)
{
    std::getline(m_stream, line);
    if (m_stream.bad()) // not the end: the rest would be missing without a word
        throw ExCfgRdrFileOpen(m_name);
    return !m_stream.fail();
}

void FileReader::Seek(unsigned position)
{
    m_stream.seekg(position);
}

unsigned FileReader::Tell()
{
    // At the end a stream has no position any more.
    if (m_stream.eof()) {
        m_stream.clear();
        m_stream.seekg(0, std::ios::end);
    }
    return static_cast<unsigned>(m_stream.tellg());
}

void FileReader::Reset()
{
    m_stream.clear();
}

bool BufReader::GetLine(std::string& line)
{
    const std::string_view rest(m_buffer.data.get() + m_position, m_buffer.size - m_position);
    if (rest.empty())
        return false;
    line = rest.substr(0, std::min(rest.find('\n'), rest.size() - 1) + 1);
    m_position += static_cast<unsigned>(line.size());
    return true;
}

void BufReader::Seek(unsigned position)
{
    m_position = std::min(position, m_buffer.size);
}

ConfigReader::ConfigReader(TextReader& source) : m_source(source)
{
    Reset();
}

void ConfigReader::Reset()
{
    m_lineNumber = 0;
    m_sectionWaits = false;
    m_source.Reset();
    m_source.Seek(0);
}

bool ConfigReader::ReadNextSection(std::string& name, std::string& value)
{
    name.clear();
    value.clear();
    Line line = m_sectionWaits ? Line::section : ReadLine();
    while (line == Line::entry)
        line = ReadLine();
    m_sectionWaits = false;
    if (line == Line::end)
        return false;
    m_place = m_section = m_lineNumber;
    ScanSection(name, value);
    return true;
}

bool ConfigReader::ReadNextEntry(std::string& key, std::string& value)
{
    const Line line = ReadLine();
    m_sectionWaits = line == Line::section;
    m_place = line == Line::entry ? m_lineNumber : m_section;
    if (line != Line::entry)
        return false;
    key.clear();
    value.clear();
    ScanEntry(key, value);
    return true;
}

unsigned ConfigReader::FindSection(const std::string& name, const std::string& value)
{
    Reset();
    std::string foundName, foundValue;
    while (ReadNextSection(foundName, foundValue))
        if (foundName == name && foundValue == value)
            return m_source.Tell();
    return 0;
}

ConfigReader::Line ConfigReader::ReadLine()
{
    while (m_source.GetLine(m_line)) {
        // The byte-order mark that some editors write would hide the first section.
        if (++m_lineNumber == 1 && m_line.starts_with("\xef\xbb\xbf"))
            m_line.erase(0, 3);
        m_position = 0;
        const char first = SkipSpace();
        if (first == '[')
            return Line::section;
        if (first != '\0' && first != '#') {
            --m_position;
            return Line::entry;
        }
    }
    return Line::end;
}

char ConfigReader::NextChar()
{
    const char c = m_position < m_line.size() ? m_line[m_position] : '\0';
    ++m_position;
    return c;
}

char ConfigReader::SkipSpace()
{
    char c = NextChar();
    while (IsSpace(c))
        c = NextChar();
    return c;
}

void ConfigReader::Error(const char* message) const
{
    throw ExCfgRdrSyntax(m_lineNumber, static_cast<int>(m_position), m_source.GetName(), message);
}

void ConfigReader::ScanSection(std::string& name, std::string& value)
{
    const auto check = [this](char c, bool valid, const char* message) {
        if (c == '\0')
            Error("Internal error");
        if (!valid)
            Error(message);
    };

    char c = NextChar();
    check(c, IsNameChar(c), "Section start invalid");
    for (; IsNameChar(c); c = NextChar())
        name += c;
    check(c, c == ']' || c == '=' || IsSpace(c), "Section invalid char");
    if (IsSpace(c))
        c = SkipSpace();
    check(c, c == ']' || c == '=', "Section end expected");
    if (c == ']')
        return;

    c = SkipSpace();
    check(c, c != ']', "Section name expected");
    for (; c != ']' && c != '\0' && !IsSpace(c); c = NextChar())
        value += c;
    if (IsSpace(c))
        c = SkipSpace();
    check(c, c == ']', "Section end expected");
}

void ConfigReader::ScanKey(std::string& key)
{
    char c = NextChar();
    if (c == '=')
        Error("Entry name expected");
    for (; c != '=' && c != '\0' && !IsSpace(c); c = NextChar())
        key += c;
    if (IsSpace(c))
        c = SkipSpace();
    if (c == '\0')
        Error("Internal Error");
    if (c != '=')
        Error("Assignment expected");
}

void ConfigReader::ScanQuoted(std::string& value)
{
    const auto endsLine = [](char c) { return c == '\0' || c == '\r' || c == '\n'; };
    for (;;) {
        char c = NextChar();
        if (endsLine(c))
            Error("String end delimiter expected");
        // Only the last quote of the line ends the value.
        if (c == '"') {
            if (endsLine(NextChar()))
                return;
            --m_position;
        }
        value += c;
    }
}

void ConfigReader::ScanEntry(std::string& key, std::string& value)
{
    ScanKey(key);
    char c = SkipSpace();
    if (c == '"')
        ScanQuoted(value);
    else if (c != '#')
        for (; c != '\0' && !IsSpace(c); c = NextChar())
            value += c;
}

void ConfigReaderText::ScanEntry(std::string& key, std::string& value)
{
    ScanKey(key);
    const char c = SkipSpace();
    if (c != '"')
        Error(c == '\0' ? "String end delimiter expected" : "String start delimiter expected");
    ScanQuoted(value);
}
