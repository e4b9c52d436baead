/*
 * Starts real programs and checks what they inherit, how they are found and that ended ones are
 * collected. Scripts and copied programs live in a temporary directory, and results come back
 * through a file or the process table. Since the programs run on their own, the tests poll for an
 * outcome with a limit instead of expecting it at once.
 */
#include "control/outside/outside_windows.h"
#include "support/config_dir.h"

#include <gtest/gtest.h>

#include <cerrno>
#include <chrono>
#include <csignal>
#include <filesystem>
#include <thread>

#include <sys/stat.h>
#include <unistd.h>

namespace {

// What a script writes last, when it has written it.
std::string WaitForFile(const ConfigDir& files, const std::string& name)
{
    std::string text;
    // Waits up to about ten seconds. After that the unfinished text is returned, and the caller's
    // comparison shows how far the script came.
    for (int i = 0; i < 1000 && !text.ends_with("end\n"); ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        text = files.Read(name);
    }
    return text;
}

} // namespace

TEST(OutsidePrograms, StartWithNothingOfOurs)
{
    const ConfigDir files;
    // Prints where input and errors go, the number of open files, the end of the mask of ignored
    // signals, the directory and the arguments. tail takes seven digits and the line end, enough
    // to cover SIGPIPE.
    files.Write("a b/script",
                "#!/bin/sh\nreadlink /proc/$$/fd/0 /proc/$$/fd/2\nls /proc/$$/fd | wc -l\n"
                "grep SigIgn /proc/$$/status | tail -c 8\npwd\necho \"$0 $1 $2 $3\"\necho end\n");
    files.Write("a b/run", "#!/bin/sh\nsh ./script \"$@\" >out\n");
    chmod((files.Path("a b/run")).c_str(), 0700);
    // An ignored signal stays ignored across exec unless it is reset, so the zeros in the mask
    // prove that the start resets it. The pipe below does the same for open files: an inherited
    // end would raise the count above 4.
    const auto before = signal(SIGPIPE, SIG_IGN);
    int pipes[2];
    ASSERT_EQ(pipe(pipes), 0);

    OutsideWindows outside;
    int error = -1;
    // Quotes group words and are removed, so a"b" arrives as ab. No shell reads the line: $HOME;ls
    // arrives as written.
    const int process =
        outside.Start(files.Path("a b/run"), "run \"two words\"  $HOME;ls a\"b\"", files.Path("a b"), error);
    EXPECT_GT(process, 0);
    EXPECT_EQ(error, 0);
    const std::string text = WaitForFile(files, "a b/out");
    // The script reads itself through one more file.
    EXPECT_EQ(text, "/dev/null\n/dev/null\n4\n0000000\n" + files.Path("a b") +
                        "\n./script two words $HOME;ls ab\nend\n");
    for (const int end : pipes)
        close(end);
    signal(SIGPIPE, before);
}

TEST(OutsidePrograms, AreFoundByTheNameOfTheirFile)
{
    OutsideWindows outside;
    int error = 0;
    const ConfigDir files;
    // A copy under a name of its own, so that no other sleep on the machine can be found.
    std::filesystem::copy_file("/bin/sleep", files.Path("outside-test-sleep"));
    EXPECT_EQ(outside.FindProcess("outside-test-sleep"), 0);
    // The first start gives a path and calls the program x, the second has all in the command
    // line. The search finds the first although it is called x, so the file's name counts, and of
    // two it gives the lower number.
    const int process = outside.Start(files.Path("outside-test-sleep"), "x 100", "", error);
    const int second = outside.Start("", files.Path("outside-test-sleep") + " 100", "", error);
    ASSERT_GT(process, 0);
    ASSERT_GT(second, process);
    EXPECT_EQ(outside.FindProcess("outside-test-sleep"), process);
    kill(process, SIGTERM);
    kill(second, SIGTERM);
    for (int i = 0; i < 1000 && outside.FindProcess("outside-test-sleep"); ++i)
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    EXPECT_EQ(outside.FindProcess("outside-test-sleep"), 0);

    EXPECT_EQ(outside.Start("/none/such", "", "", error), 0);
    EXPECT_EQ(error, ENOENT);
    EXPECT_EQ(outside.Start("", "", "", error), 0);
    EXPECT_NE(error, 0);
}

TEST(OutsidePrograms, AreCollectedByTheNextInterface)
{
    int error = 0;
    // The interface is a temporary and is gone at the end of this line, while the program still
    // runs.
    const int process = OutsideWindows().Start("/bin/sleep", "x 100", "", error);
    ASSERT_GT(process, 0);
    kill(process, SIGKILL);
    OutsideWindows next;
    // Signal 0 only asks whether the process exists. The call on next gives the new interface the
    // chance to collect it.
    for (int i = 0; i < 1000 && kill(process, 0) == 0; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        next.FindProcess("none");
    }
    EXPECT_NE(kill(process, 0), 0); // an ended one that nobody has collected can still be signalled
}
