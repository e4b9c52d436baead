#pragma once

#include <string>

// The value of an environment variable. For an unknown one the value stays, with an error line.
void ReadEnv(const std::string& variable, std::string& value);
// A directory, with "/" at the end.
void ReadEnvPath(const std::string& variable, std::string& path);
