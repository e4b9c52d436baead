/*
 * Fetches a whole file through the run-time into a buffer and passes its sections to a handler,
 * along with the reader.
 */
#include "control/section_file.h"

#include "control/ctrl_runtime_if.h"
#include "foundation/cfg_sections.h"

bool ReadSectionFile(
    const CtrlRuntimeIf& runtime, const std::string& file,
    const std::function<bool(ConfigReader&, const std::string&, const std::string&)>& handler)
{
    cpp_buf_t data;
    runtime.FetchDataRelative(file, data);
    BufReader text(data);
    ConfigReader reader(text);
    const auto readSection = [&](const std::string& section, const std::string& value) {
        return handler(reader, section, value);
    };
    // Only Refused gives false here; the other ends of a block count as read.
    return ReadFile(file, reader, [&] { return ReadSections(reader, {}, readSection) != BlockEnd::Refused; });
}
