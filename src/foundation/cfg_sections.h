#pragma once

#include <functional>
#include <string>

#include "foundation/cfg_rdr.h"
#include "foundation/exceptions.h"

// How to read a file that is made of sections, or a block of one:
//     ReadSections(reader, "LIST_END", [&](const std::string& section, const std::string& value) {
//         ReadEntries(reader, [&](const std::string& key, const std::string& value) { ... });
//         return true;
//     });

enum class BlockEnd { Reached, Missing, Refused };

// Hands the sections up to the one named end to the handler, which may read their entries. Its false ends the
// reading. Without an end section, all that is left.
BlockEnd
ReadSections(ConfigReader& reader, const std::string& end,
             const std::function<bool(const std::string& section, const std::string& value)>& handler);

template <class Take>
void ReadEntries(ConfigReader& reader, Take take)
{
    std::string key, value;
    while (reader.ReadNextEntry(key, value))
        take(key, value);
}

// Where the start is reading, " in file ->dialog/kav.stg<- Line 12", as the end of an error line. Empty at
// any other time.
std::string ConfigPlace();

void LogFailedFile(const std::string& file, const ConfigReader& reader);

// The file that is being read, for ConfigPlace.
class FileBeingRead
{
public:
    FileBeingRead(const std::string& file, const ConfigReader& reader);
    ~FileBeingRead();
    FileBeingRead(const FileBeingRead&) = delete;

private:
    friend std::string ConfigPlace();
    const std::string& m_file;
    const ConfigReader& m_reader;
    const FileBeingRead* const m_outer;
};

// Reads a file of the start. What is thrown names the wrong line or cluster, but no file: the line written
// here does.
template <class Read>
auto ReadFile(const std::string& file, const ConfigReader& reader, Read read)
{
    const FileBeingRead present(file, reader);
    try {
        return read();
    } catch (const FatalException&) {
        LogFailedFile(file, reader);
        throw;
    }
}
