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

/// The line of a script that says a command. No file: it was said without one.
struct Origin
{
    std::string file{};
    int line = 0;
};

/// While it lives, a command from there is carried out: files count from the script's folder.
class Within
{
public:
    explicit Within(Origin origin) : m_before(std::exchange(s_now, std::move(origin))) {}
    ~Within() { std::swap(s_now, m_before); }
    Within(const Within&) = delete;
    Within& operator=(const Within&) = delete;

    static const Origin& Now() { return s_now; }
    static std::filesystem::path Folder() { return std::filesystem::path(s_now.file).parent_path(); }

private:
    Origin m_before;
    static inline Origin& s_now = *new Origin; // never destroyed
};

void Record(const std::string& request);

} // namespace zeq
