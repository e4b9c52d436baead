#pragma once

#include <fstream>
#include <string>

// Adds entries to one section of a configuration file. They go to a copy that takes the file's place in
// Finish(). Until then, and after any failure, the file stays as it is.
class ConfigWriter
{
public:
    explicit ConfigWriter(const std::string& file) : m_name(file), m_tempName(file + ".tmp") {}
    virtual ~ConfigWriter() { Finish(); }
    ConfigWriter(const ConfigWriter&) = delete;
    ConfigWriter& operator=(const ConfigWriter&) = delete;

    void Clear() { m_clear = true; } // the next section starts an empty file
    // New entries follow the section line, before the old ones. A section that isn't there is appended.
    bool GotoSection(const std::string& name, const std::string& value);
    virtual bool WriteEntry(const std::string& key, const std::string& value);
    bool Finish(); // false when the entries were lost

protected:
    bool WriteLine(const std::string& line);

private:
    std::string m_name, m_tempName;
    std::ofstream m_temp;
    std::string m_rest; // what follows the new entries
    bool m_clear = false;
};

// Puts the values in quotes.
class ConfigWriterText : public ConfigWriter
{
public:
    using ConfigWriter::ConfigWriter;
    bool WriteEntry(const std::string& key, const std::string& value) override;
};
