#pragma once

#include <string_view>

// What a log line may show of the value that an attribute or command gets: nothing when it holds an
// operator's typing. The path may be a bare name.
std::string_view LogValue(std::string_view path, std::string_view value);

// Stands while a value is read and passed on, as an action with "@" does. When a masked field has given the
// value, LogValue shows no value at all until the outermost of these ends.
class ValuePassing
{
public:
    ValuePassing();
    ~ValuePassing();
    ValuePassing(const ValuePassing&) = delete;
    ValuePassing& operator=(const ValuePassing&) = delete;

    static void GivesSecret(); // called by whoever answers for a masked field
};
