#pragma once

#include <fstream>
#include <optional>
#include <sstream>
#include <string>

namespace zeq {

/// All bytes of a file; none: it can't be read, like a folder.
inline std::optional<std::string> ReadFile(const std::string& name)
{
    std::ifstream file(name, std::ios::binary);
    std::ostringstream bytes;
    if (!file.is_open() || (file.peek() != std::ifstream::traits_type::eof() && !(bytes << file.rdbuf())) ||
        file.bad())
        return {};
    return std::move(bytes).str();
}

} // namespace zeq
