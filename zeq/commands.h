#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <string_view>
#include <utility>

// The machine's commands. For the machine layer's own files.
namespace zeq {

void CarryOut(const std::string& command);                ///< throws std::invalid_argument
void CarryOutOrTell(const std::string& command) noexcept; ///< an error is a line on the standard error output

void CheckCommand(std::string_view command); ///< throws std::invalid_argument unless it begins as one

/// The first word, which leaves the text together with the blank behind it.
std::string TakeWord(std::string_view& text);
int ReadNumber(const std::string& word, int least, int most);         ///< throws std::invalid_argument
std::int16_t ReadCode(std::string_view word, std::int16_t otherwise); ///< `otherwise` stands for an empty one

/// While it lives, files count from this folder: that of the script whose line is carried out.
class InFolder
{
public:
    explicit InFolder(std::filesystem::path folder) : m_before(std::exchange(s_now, std::move(folder))) {}
    ~InFolder() { s_now.swap(m_before); }
    InFolder(const InFolder&) = delete;
    InFolder& operator=(const InFolder&) = delete;

    static const std::filesystem::path& Now() { return s_now; } ///< empty: the working directory

private:
    std::filesystem::path m_before;
    static inline std::filesystem::path& s_now = *new std::filesystem::path; // never destroyed
};

void Record(const std::string& request);

} // namespace zeq
