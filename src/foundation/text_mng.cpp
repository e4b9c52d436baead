#include "foundation/text_mng.h"

#include "foundation/data_typ.h"
#include "foundation/exceptions.h"
#include "foundation/logger.h"
#include "foundation/utils.h"

#include <algorithm>
#include <fstream>
#include <limits>
#include <new>
#include <optional>

TextManager* pTheTextManager = nullptr;

namespace {

constexpr char kUnknown[] = "???";
constexpr char kDefaultFont[] = "helv18";

// Control characters and every byte from 128 up.
bool IsBlank(char c)
{
    return static_cast<signed char>(c) <= ' ';
}

std::string_view SkipBlanks(std::string_view text)
{
    text.remove_prefix(std::ranges::find_if_not(text, IsBlank) - text.begin());
    return text;
}

std::string FirstWord(std::string_view text)
{
    text = SkipBlanks(text);
    return {text.begin(), std::ranges::find_if(text, IsBlank)};
}

// The part of a text line's options behind a marker such as "-l ".
std::optional<std::string_view> FindOption(std::string_view options, std::string_view marker)
{
    const auto at = options.find(marker);
    if (at == std::string_view::npos)
        return std::nullopt;
    return options.substr(at + marker.size());
}

std::uint16_t NumberOption(std::string_view options, std::string_view marker, std::uint16_t otherwise)
{
    const auto value = FindOption(options, marker);
    if (!value)
        return otherwise;
    return static_cast<std::uint16_t>(
        std::clamp<int>(ReadInt(*value), 0, std::numeric_limits<std::uint16_t>::max()));
}

} // namespace

int CppLanguage::SetLanguageApplication(const std::string& name)
{
    m_texts.clear();
    m_index.clear();
    m_specs.clear();
    m_current = 0;
    m_query = 0;
    m_header = '[' + name.substr(0, name.find('_')) + ']';
    return GetLanguagePool();
}

int CppLanguage::GetLanguagePool()
{
    std::ifstream file(m_path, std::ios::binary);
    if (!file)
        return -1;

    m_section = Section::none;
    int accepted = 0;
    std::string line;
    do {
        // A line feed at the end of the file is followed by one more, empty line, which a text of several
        // lines takes.
        std::getline(file, line);
        if (line.ends_with('\r')) // the screen would show one as a line of its own
            line.pop_back();
        accepted += ReadLine(line);
    } while (file.good());
    return file.bad() ? -1 : accepted;
}

bool CppLanguage::ReadLine(const std::string& line)
{
    if (CheckLanguageKey(line))
        return false;
    switch (m_section) {
    case Section::none:
        return false;
    case Section::specification:
        ReadSpecification(line);
        return false;
    case Section::application:
        AddContinuation(line);
        return ReadText(line);
    case Section::common:
        return ReadText(line);
    }
    return false;
}

bool CppLanguage::CheckLanguageKey(std::string_view line)
{
    const auto has = [line](std::string_view header) { return line.find(header) != line.npos; };
    if (has("[Specification]"))
        m_section = Section::specification;
    else if (has("[global]"))
        m_section = Section::common;
    else if (has(m_header))
        m_section = Section::application;
    else if (line.starts_with('['))
        m_section = Section::none;
    else
        return false;
    return true;
}

void CppLanguage::AddContinuation(const std::string& line)
{
    if (!m_current)
        return;
    language_struct& entry = m_texts[m_current - 1];
    if (entry.line > m_taken) {
        entry.text += '\n' + line;
        ++m_taken;
    }
}

// "@KEY options:text" or, without any blank, "@KEY:text".
bool CppLanguage::ReadText(std::string_view line)
{
    const auto space = line.find(' ');
    const auto keyEnd = space != line.npos ? space : line.find(':');
    const auto colon = line.find(':', keyEnd);
    if (colon == line.npos || !line.starts_with('@'))
        return false;
    const std::string_view marked = line.substr(0, keyEnd);
    const auto keyStart = std::ranges::find_if_not(marked, [](char c) { return c == '@' || IsBlank(c); });
    const std::string key(keyStart, marked.end());
    if (key.empty())
        return false;

    const auto [place, isNew] = m_index.try_emplace(key, m_texts.size());
    if (isNew)
        m_texts.emplace_back();
    else if (!m_texts[place->second].common || m_section != Section::application)
        return false;

    language_struct& entry = m_texts[place->second];
    // Without a blank they are all that follows, in which none is found.
    const std::string_view options = line.substr(keyEnd + 1, colon > keyEnd ? colon - keyEnd - 1 : line.npos);
    entry.key = key;
    entry.option = options;
    entry.text = line.substr(colon + 1);
    const auto font = FindOption(options, "-f ");
    entry.font = font ? GetLanguageSpecFont(*font) : kDefaultFont;
    entry.line = NumberOption(options, "-l ", 1);
    entry.width = NumberOption(options, "-p ", 0);
    entry.common = m_section == Section::common;
    m_current = place->second + 1;
    m_taken = 1;
    return true;
}

void CppLanguage::ReadSpecification(std::string_view line)
{
    const auto colon = line.find(':');
    if (colon == line.npos)
        return;
    for (const spec_struct& spec : m_specs) {
        const auto at = line.find(spec.name);
        if (at == line.npos)
            continue;
        const auto end = at + spec.name.size();
        if (end == line.size() || IsBlank(line[end]))
            return;
    }
    m_specs.push_back({FirstWord(line.substr(0, colon)), FirstWord(line.substr(colon + 1))});
}

std::string CppLanguage::GetLanguageSpecFont(std::string_view option) const
{
    for (const spec_struct& spec : m_specs)
        if (option.find(spec.name) != option.npos)
            return spec.value;
    return kDefaultFont;
}

const language_struct* CppLanguage::Find(std::string_view key) const
{
    const auto found = m_index.find(key);
    return found == m_index.end() ? nullptr : &m_texts[found->second];
}

std::string CppLanguage::GetLanguageText(std::string_view key) const
{
    const language_struct* entry = Find(key);
    return entry ? entry->text : kUnknown;
}

std::string CppLanguage::GetLanguageFont(std::string_view key) const
{
    const language_struct* entry = Find(key);
    return entry ? entry->font : kUnknown;
}

std::string CppLanguage::GetLanguageOption(std::string_view key) const
{
    const language_struct* entry = Find(key);
    return entry ? entry->option : kUnknown;
}

int CppLanguage::GetLanguageLine(std::string_view key) const
{
    const language_struct* entry = Find(key);
    return entry ? entry->line : 0;
}

int CppLanguage::GetLanguageWidth(std::string_view key) const
{
    const language_struct* entry = Find(key);
    return entry ? entry->width : 0;
}

bool CppLanguage::GetLanguageDef(std::string_view key) const
{
    const language_struct* entry = Find(key);
    return entry && entry->common;
}

bool CppLanguage::QueryNextText(std::string& key, std::string& text)
{
    if (m_query >= m_texts.size())
        return false;
    key = m_texts[m_query].key;
    text = m_texts[m_query].text;
    ++m_query;
    return true;
}

void TextManager::ClassInit()
{
    DbgLog() << "TextManager init" << endl;
    try {
        pTheTextManager = new TextManager;
    } catch (const std::bad_alloc&) {
        throw ExTxtMngNoMem("language reader");
    }
}

void TextManager::ClassDeinit()
{
    DbgLog() << "TextManager deinit" << endl;
    DtFixMbText::m_pTxtMng = nullptr;
    delete std::exchange(pTheTextManager, nullptr);
}

void TextManager::SetFile(const std::string& path)
{
    m_language.SetLanguageFilePath(path);
}

bool TextManager::ReadSection(const std::string& name)
{
    if (m_language.SetLanguageApplication(name) >= 0)
        return true;
    ErrLog() << "TextManager::ReadSection(" << name << ") failed - " << m_language.GetLanguageFilePath()
             << endl;
    return false;
}

std::string TextManager::GetString(const std::string& key) const
{
    DbgLog() << "suchtext=->" << key << "<-" << endl;
    return m_language.GetLanguageText(key);
}

void TextManager::QueryTextList(ListRdr<TwoStrings_t>& list)
{
    m_language.ResetTextQuery();
    TwoStrings_t entry;
    while (m_language.QueryNextText(entry.first, entry.second))
        list.push_back(entry);
}

bool InitTextManager(const std::string& textFile)
{
    DtFixMbText::m_pTxtMng = nullptr;
    pTheTextManager->SetFile(textFile);
    if (!pTheTextManager->ReadSection("kq"))
        return false;
    DtFixMbText::m_pTxtMng = pTheTextManager;
    return true;
}
