#pragma once

#include <string_view>

// What a log line may show of the value that an attribute or command gets: nothing when it holds an
// operator's typing. The path may be a bare name.
std::string_view LogValue(std::string_view path, std::string_view value);
