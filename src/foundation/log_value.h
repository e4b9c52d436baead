#pragma once

#include <string_view>

// True for an attribute or command that carries what an operator types.
bool HoldsTyping(std::string_view path);

// What a log line may show of the value that an attribute or command gets: nothing when it holds an
// operator's typing. Here as above, the path may be a bare name.
std::string_view LogValue(std::string_view path, std::string_view value);

// Stands while a value is read and passed on, as an action with "@" does. When the value is an operator's
// typing, LogValue shows no value at all until the outermost of these ends.
class ValuePassing
{
public:
    ValuePassing();
    ~ValuePassing();
    ValuePassing(const ValuePassing&) = delete;
    ValuePassing& operator=(const ValuePassing&) = delete;

    static void GivesSecret(); // the value that is being read is such typing
};
