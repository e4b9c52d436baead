#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// The machine's commands. For the machine layer's own files.
namespace zeq {

void CarryOut(const std::string& command);                ///< throws std::invalid_argument
void CarryOutOrTell(const std::string& command) noexcept; ///< an error is a line on the standard error output

void CheckCommand(std::string_view command); ///< throws std::invalid_argument unless it begins as one

/// The first word, which leaves the text together with the blank behind it.
std::string TakeWord(std::string_view& text);
int ReadNumber(const std::string& word, int least, int most);         ///< throws std::invalid_argument
std::int16_t ReadCode(std::string_view word, std::int16_t otherwise); ///< `otherwise` stands for an empty one

void Record(const std::string& request);

} // namespace zeq
