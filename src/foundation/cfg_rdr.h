#pragma once

#include <fstream>
#include <memory>
#include <string>

// A whole file in memory, not ended by a NUL. Filled by FileLoader::Read.
struct cpp_buf_t
{
    std::unique_ptr<char[]> data;
    unsigned size = 0;
    std::string file = "NoFile!!"; // for error messages
};

// Where the scanner gets its lines from.
class TextReader
{
public:
    virtual ~TextReader() = default;
    virtual bool GetLine(std::string& line) = 0; // false at the end
    virtual void Seek(unsigned position) = 0;
    virtual unsigned Tell() = 0;
    virtual std::string GetName() const = 0; // for error messages
    virtual void Reset() = 0;
};

class FileReader : public TextReader
{
public:
    explicit FileReader(const std::string& name); // throws ExCfgRdrFileOpen

    bool GetLine(std::string& line) override; // without the line feed
    void Seek(unsigned position) override;
    unsigned Tell() override;
    std::string GetName() const override { return m_name; }
    void Reset() override;

private:
    std::ifstream m_stream;
    std::string m_name;
};

// Reads a buffer, which must outlive it.
class BufReader : public TextReader
{
public:
    explicit BufReader(const cpp_buf_t& buffer) : m_buffer(buffer) {}

    bool GetLine(std::string& line) override; // with its line feed
    void Seek(unsigned position) override;
    unsigned Tell() override { return m_position; }
    std::string GetName() const override { return m_buffer.file; }
    void Reset() override {}

private:
    const cpp_buf_t& m_buffer;
    unsigned m_position = 0;
};

// Scans the text format that all configuration files share: comment lines (#), section lines ([NAME] or
// [NAME = VALUE]) and entry lines (KEY = VALUE or KEY = "VALUE"). A wrong line throws ExCfgRdrSyntax.
//
// Read a file in two loops: ReadNextSection, and within it ReadNextEntry until that answers false. The
// section line that ended the entries then waits for ReadNextSection.
class ConfigReader
{
public:
    explicit ConfigReader(TextReader& source); // which must outlive the scanner
    virtual ~ConfigReader() = default;
    ConfigReader(const ConfigReader&) = delete;
    ConfigReader& operator=(const ConfigReader&) = delete;

    bool ReadNextSection(std::string& name, std::string& value); // skips entries without looking at them
    bool ReadNextEntry(std::string& key, std::string& value);
    // Searches from the start. Gives the position behind the section line, or 0.
    unsigned FindSection(const std::string& name, const std::string& value);
    void Reset();
    int GetLineNumber() const { return m_lineNumber; } // of the line read last, from 1
    int GetPlace() const { return m_place; } // the line of the present entry or, behind the last one, section

protected:
    // Scans an entry line from its first character that is not blank. Both texts come in empty.
    virtual void ScanEntry(std::string& key, std::string& value);

    // For scanners of other entry forms.
    void ScanKey(std::string& key);                     // to behind the "="
    void ScanQuoted(std::string& value);                // from behind the opening quote
    char NextChar();                                    // NUL at the end of the line
    char SkipSpace();                                   // the next character that is not blank
    [[noreturn]] void Error(const char* message) const; // names the character read last

    std::string m_line;
    std::size_t m_position = 0; // of the next character

private:
    enum class Line { section, entry, end };

    Line ReadLine(); // skips blank and comment lines
    void ScanSection(std::string& name, std::string& value);

    TextReader& m_source;
    int m_lineNumber = 0;
    int m_place = 0;
    int m_section = 0; // its line
    bool m_sectionWaits = false;
};

// The variant whose values are always quoted.
class ConfigReaderText : public ConfigReader
{
public:
    using ConfigReader::ConfigReader;

protected:
    void ScanEntry(std::string& key, std::string& value) override;
};
