#include "control/env_value.h"

#include "foundation/logger.h"

#include <cstdlib>

namespace {

void Read(const std::string& variable, const char* end, std::string& value)
{
    if (const char* found = std::getenv(variable.c_str()))
        value = std::string(found) + end;
    else
        ErrLog() << "getenv(->" << variable << "<-) failed - does not exist" << endl;
}

} // namespace

void ReadEnv(const std::string& variable, std::string& value)
{
    Read(variable, "", value);
}

void ReadEnvPath(const std::string& variable, std::string& path)
{
    Read(variable, "/", path);
}
