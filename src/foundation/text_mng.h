#pragma once

#include "foundation/list_rdr.h"
#include "foundation/name_map.h"

#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

using TwoStrings_t = std::pair<std::string, std::string>;

struct language_struct
{
    std::string key, font, option, text;
    std::uint16_t line = 1;
    std::uint16_t width = 0;
    bool common = false; // defined among the common texts: an application text may replace it
};

struct spec_struct
{
    std::string name, value;
};

// Reads a language text file: its font specifications, its common texts and those of one application.
class CppLanguage
{
public:
    void SetLanguageFilePath(const std::string& path) { m_path = path; }
    const std::string& GetLanguageFilePath() const { return m_path; }
    // Reads the file anew for the application, "kq" or "kq_2" for the section [kq]. Gives the number of text
    // lines accepted, or -1 when the file can't be opened.
    int SetLanguageApplication(const std::string& name);

    // An unknown key gives "???" or 0.
    std::string GetLanguageText(std::string_view key) const;
    std::string GetLanguageFont(std::string_view key) const;
    std::string GetLanguageOption(std::string_view key) const;
    int GetLanguageLine(std::string_view key) const;
    int GetLanguageWidth(std::string_view key) const;
    bool GetLanguageDef(std::string_view key) const;

    void ResetTextQuery() { m_query = 0; }
    bool QueryNextText(std::string& key, std::string& text); // false when all have been given

private:
    enum class Section { none, specification, common, application };

    int GetLanguagePool();
    bool ReadLine(const std::string& line);       // true when it defines a text
    bool CheckLanguageKey(std::string_view line); // true for a section line
    void AddContinuation(const std::string& line);
    bool ReadText(std::string_view line);
    void ReadSpecification(std::string_view line);
    std::string GetLanguageSpecFont(std::string_view option) const;
    const language_struct* Find(std::string_view key) const;

    std::string m_path;
    std::string m_header; // of the application's section
    Section m_section = Section::none;
    std::vector<language_struct> m_texts; // in the order in which the keys were first defined
    NameMap<std::size_t> m_index;         // key to place in m_texts
    std::vector<spec_struct> m_specs;
    std::size_t m_current = 0; // the text that takes continuation lines: place in m_texts + 1, 0 = none
    int m_taken = 0;           // lines that it has taken so far
    std::size_t m_query = 0;
};

// The language texts of the running system.
class TextManager
{
public:
    static void ClassInit();
    static void ClassDeinit();

    void SetFile(const std::string& path);
    bool ReadSection(const std::string& name);           // false when the file can't be opened
    std::string GetString(const std::string& key) const; // "???" for an unknown key
    void QueryTextList(ListRdr<TwoStrings_t>& list);     // appends all (key, text)

private:
    CppLanguage m_language;
};

extern TextManager* pTheTextManager; // null outside ClassInit and ClassDeinit

// Reads the panel's section of a language text file, then gives the manager to the converters of texts. False
// when the file can't be read.
bool InitTextManager(const std::string& textFile);
