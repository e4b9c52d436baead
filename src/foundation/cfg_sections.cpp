#include "foundation/cfg_sections.h"

#include "foundation/logger.h"

#include <utility>

namespace {

const FileBeingRead* s_file = nullptr; // one may name another, which is read meanwhile

} // namespace

BlockEnd
ReadSections(ConfigReader& reader, const std::string& end,
             const std::function<bool(const std::string& section, const std::string& value)>& handler)
{
    std::string section, value;
    while (reader.ReadNextSection(section, value)) {
        if (!end.empty() && section == end)
            return BlockEnd::Reached;
        if (!handler(section, value))
            return BlockEnd::Refused;
    }
    return BlockEnd::Missing;
}

FileBeingRead::FileBeingRead(const std::string& file, const ConfigReader& reader)
    : m_file(file), m_reader(reader), m_outer(std::exchange(s_file, this))
{
}

FileBeingRead::~FileBeingRead()
{
    s_file = m_outer;
}

std::string ConfigPlace()
{
    if (!s_file)
        return "";
    return " in file ->" + s_file->m_file + "<- Line " + std::to_string(s_file->m_reader.GetPlace());
}

void LogFailedFile(const std::string& file, const ConfigReader& reader)
{
    ErrLog() << "Kav::Init() failure in file ->" << file << "<- Line " << reader.GetLineNumber() << endl;
}
