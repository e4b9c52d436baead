#include "foundation/cfg_sections.h"

#include "foundation/logger.h"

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

void LogFailedFile(const std::string& file, const ConfigReader& reader)
{
    ErrLog() << "Kav::Init() failure in file ->" << file << "<- Line " << reader.GetLineNumber() << endl;
}
