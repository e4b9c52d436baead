#pragma once

#include <functional>
#include <string>

class ConfigReader;
class CtrlRuntimeIf;

// Reads a file of the configuration directory section by section, until the handler answers false. False
// then. A missing file is reported and counts as an empty one; a wrong line ends the start.
bool ReadSectionFile(const CtrlRuntimeIf& runtime, const std::string& file,
                     const std::function<bool(ConfigReader& reader, const std::string& section,
                                              const std::string& value)>& handler);
