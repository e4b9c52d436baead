#include "foundation/cfg_wrt.h"

#include "foundation/cfg_rdr.h"
#include "foundation/exceptions.h"
#include "foundation/logger.h"
#include "foundation/utils.h"

#include <cstdio>
#include <filesystem>
#include <system_error>

bool ConfigWriter::GotoSection(const std::string& name, const std::string& value)
{
    Finish();
    try {
        std::string old;
        unsigned found = 0;
        if (!m_clear) {
            cpp_buf_t file;
            if (!FileLoader::Read(m_name.c_str(), file))
                throw ExCfgWrtFileOpen(m_name);
            old.assign(file.data.get(), file.size);
            FileReader source(m_name);
            found = ConfigReader(source).FindSection(name, value);
        }

        m_temp.open(m_tempName, std::ios::binary);
        if (!m_temp)
            throw ExCfgWrtFileOpen(m_tempName);
        // Whoever may not read the file may not read its successor.
        std::error_code ignored;
        if (const auto present = std::filesystem::status(m_name, ignored); exists(present))
            std::filesystem::permissions(m_tempName, present.permissions(), ignored);
        if (found > 0) {
            m_temp << old.substr(0, found) << (old[found - 1] == '\n' ? "" : "\n");
            m_rest = old.substr(found);
        } else {
            m_temp << old << "\n[" << name << (value.empty() ? "" : "=") << value << "]\n";
            m_rest.clear();
        }
    } catch (const FatalException& failure) {
        failure.Print();
        return false;
    }
    m_clear = false;
    return m_temp.good();
}

bool ConfigWriter::WriteEntry(const std::string& key, const std::string& value)
{
    return WriteLine(key + "=" + value);
}

bool ConfigWriterText::WriteEntry(const std::string& key, const std::string& value)
{
    return WriteLine(key + "=\t\"" + value + "\"");
}

bool ConfigWriter::WriteLine(const std::string& line)
{
    // A line end inside would make two entries, or a file that can't be read.
    if (!m_temp.is_open() || line.find_first_of("\r\n") != std::string::npos)
        return false;
    m_temp << line << '\n' << std::flush;
    return m_temp.good();
}

bool ConfigWriter::Finish()
{
    if (!m_temp.is_open())
        return true;
    m_temp << m_rest;
    m_temp.close();
    if (m_temp.good() && std::rename(m_tempName.c_str(), m_name.c_str()) == 0)
        return true;
    std::remove(m_tempName.c_str());
    ErrLog() << "ConfigWriter::Finish() failed - " << m_name << " left unchanged" << endl;
    return false;
}
