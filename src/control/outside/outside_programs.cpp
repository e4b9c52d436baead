#include "control/outside/outside_programs.h"

#include "foundation/utils.h"

#include <algorithm>
#include <csignal>
#include <filesystem>
#include <optional>

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

namespace {

// At blanks. What stands in double quotes stays together, and no other character has a meaning.
std::vector<std::string> SplitCommandLine(const std::string& line)
{
    std::vector<std::string> words;
    std::optional<std::string> word;
    bool isQuoted = false;
    for (const char c : line) {
        if (c == '"') {
            isQuoted = !isQuoted;
            word = word.value_or("");
        } else if (isQuoted || !IsSpace(c)) {
            word = word.value_or("") + c;
        } else if (word) {
            words.push_back(*word);
            word.reset();
        }
    }
    if (word)
        words.push_back(*word);
    return words;
}

// What a new process gets, and what it doesn't: our standard output has the logs, and our other files are
// none of its business.
class SpawnSettings
{
public:
    explicit SpawnSettings(const std::string& directory)
    {
        posix_spawnattr_init(&m_attributes);
        posix_spawnattr_setflags(&m_attributes,
                                 POSIX_SPAWN_SETSID | POSIX_SPAWN_SETSIGDEF | POSIX_SPAWN_SETSIGMASK);
        sigset_t signals;
        sigfillset(&signals);
        posix_spawnattr_setsigdefault(&m_attributes, &signals);
        sigemptyset(&signals);
        posix_spawnattr_setsigmask(&m_attributes, &signals);

        posix_spawn_file_actions_init(&m_actions);
        for (const int stream : {STDIN_FILENO, STDOUT_FILENO, STDERR_FILENO})
            posix_spawn_file_actions_addopen(&m_actions, stream, "/dev/null", O_RDWR, 0);
        posix_spawn_file_actions_addclosefrom_np(&m_actions, STDERR_FILENO + 1);
        if (!directory.empty())
            posix_spawn_file_actions_addchdir_np(&m_actions, directory.c_str());
    }
    ~SpawnSettings()
    {
        posix_spawn_file_actions_destroy(&m_actions);
        posix_spawnattr_destroy(&m_attributes);
    }
    SpawnSettings(const SpawnSettings&) = delete;
    SpawnSettings& operator=(const SpawnSettings&) = delete;

    const posix_spawnattr_t* Attributes() const { return &m_attributes; }
    const posix_spawn_file_actions_t* Actions() const { return &m_actions; }

private:
    posix_spawnattr_t m_attributes;
    posix_spawn_file_actions_t m_actions;
};

} // namespace

OutsidePrograms::~OutsidePrograms()
{
    CollectEnded();
}

int OutsidePrograms::FindProcess(const std::string& program)
{
    CollectEnded();
    int first = 0;
    std::error_code error;
    std::filesystem::directory_iterator entry("/proc", error);
    for (; entry != std::filesystem::directory_iterator(); entry.increment(error)) {
        const int process = ReadInt(entry->path().filename().string());
        if (process < 1 || (first && process > first))
            continue;
        std::error_code hidden; // the program of another user
        if (std::filesystem::read_symlink(entry->path() / "exe", hidden).filename() == program && !hidden)
            first = process;
    }
    return first;
}

int OutsidePrograms::Start(const std::string& program, const std::string& commandLine,
                           const std::string& directory, int& error)
{
    CollectEnded();
    std::vector<std::string> words = SplitCommandLine(commandLine);
    if (words.empty())
        words.push_back(program);
    std::string file = program.empty() ? words.front() : program;
    // The new process is in its own directory before it looks for the program.
    if (std::error_code failure; !program.empty() || file.find('/') != std::string::npos)
        file = std::filesystem::absolute(file, failure).string();

    std::vector<char*> arguments;
    for (std::string& word : words)
        arguments.push_back(word.data());
    arguments.push_back(nullptr);
    const SpawnSettings settings(directory);
    pid_t process = 0;
    error = posix_spawnp(&process, file.c_str(), settings.Actions(), settings.Attributes(), arguments.data(),
                         environ);
    if (error)
        return 0;
    s_children.push_back(process);
    return process;
}

bool OutsidePrograms::IsPartOf(int process, int leader)
{
    return process > 0 && leader > 0 && (process == leader || getsid(process) == leader);
}

// Only our own: host and toolkit wait for children, too.
void OutsidePrograms::CollectEnded()
{
    std::erase_if(s_children, [](int child) { return waitpid(child, nullptr, WNOHANG) != 0; });
}
