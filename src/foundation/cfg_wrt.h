#pragma once

#include <fstream>
#include <string>

// Adds entries to one section of a configuration file. They go to a copy, which takes the file's place in
// Finish(); until then, and after any failure, the file stays as it is.
class ConfigWriter
{
public:
    explicit ConfigWriter(const std::string& file);
    virtual ~ConfigWriter() { Finish(); }
    ConfigWriter(const ConfigWriter&) = delete;
    ConfigWriter& operator=(const ConfigWriter&) = delete;

    void Clear() { m_clear = true; } // the next section starts an empty file
    void Init();                     // opens both files; throws ExCfgWrtFileOpen
    // New entries follow the section line. A section that the file doesn't have is appended.
    bool GotoSection(const std::string& name, const std::string& value);
    virtual bool WriteEntry(const std::string& key, const std::string& value);
    bool Finish(); // false when the file could not be replaced

protected:
    bool WriteLine(const std::string& line);

private:
    std::string m_name, m_tempName;
    std::string m_rest; // of the old file, behind the section line
    std::string m_old;
    std::ofstream m_temp;
    bool m_clear = false;
};

// Puts the values in quotes.
class ConfigWriterText : public ConfigWriter
{
public:
    using ConfigWriter::ConfigWriter;
    bool WriteEntry(const std::string& key, const std::string& value) override;
};
