/*
 * Simulates other programs and their windows. Searches read the lists that the test fills, while
 * actions on a window are only told and change nothing in them: a window that was told to quit is
 * still found. Starting a program hands out a made-up process number or the error the test has
 * set.
 */
#ifndef TEST_OUTSIDE_H
#define TEST_OUTSIDE_H

#include "control/outside/outside_if.h"
#include "support/protocol.h"

#include <map>
#include <string>
#include <vector>

// Other programs as the test wants them: it says which run and which windows there are. The protocol gets
// what is done with them.
class TestOutside : public OutsideIf
{
public:
    struct Window
    {
        // Searches answer 0 for no window, so a test's windows need other numbers.
        OutsideWindow number;
        std::string wmClass, title;
        int process;
    };

    OutsideWindow FindWindow(const std::string& wmClass, const std::string& title) override
    {
        ++searches;
        // The first match wins, which is the topmost window. The class must be equal, while an
        // empty title fits any window of that class.
        for (const Window& window : windows)
            if (window.wmClass == wmClass && (title.empty() || window.title == title))
                return window.number;
        return 0;
    }
    OutsideWindow FindMainWindow(int process) override
    {
        ++searches;
        for (const Window& window : windows)
            if (window.process == process)
                return window.number;
        return 0;
    }
    bool BelongsTo(OutsideWindow number, int process) override
    {
        // Not counted as a search. An unknown number belongs to no process.
        for (const Window& window : windows)
            if (window.number == number)
                return window.process == process;
        return false;
    }
    void Show(OutsideWindow window) override { Tell("Show", window); }
    void Hide(OutsideWindow window) override { Tell("Hide", window); }
    void Minimise(OutsideWindow window) override { Tell("Minimise", window); }
    void SetPos(OutsideWindow window, const Point& pos) override { Tell("SetPos", window, pos.GetString()); }
    void SetDim(OutsideWindow window, const Dim& dim) override { Tell("SetDim", window, dim.GetString()); }
    void ToTop(OutsideWindow window) override { Tell("ToTop", window); }
    void ToBottom(OutsideWindow window) override { Tell("ToBottom", window); }
    void Activate(OutsideWindow window) override { Tell("Activate", window); }
    void Quit(OutsideWindow window) override { Tell("Quit", window); }
    void Post(OutsideWindow window, int message, int first, int second) override
    {
        Tell("Post", window,
             std::to_string(message) + ',' + std::to_string(first) + ',' + std::to_string(second));
    }
    int FindProcess(const std::string& program) override
    {
        const auto found = processes.find(program);
        return found == processes.end() ? 0 : found->second;
    }
    int Start(const std::string& program, const std::string& commandLine, const std::string& directory,
              int& error) override
    {
        // Told before the outcome, so a failed start shows too.
        Protocol::Add("Start " + program + '|' + commandLine + '|' + directory);
        error = startError;
        // The first start gives 101, the next 102; a failed one gives 0 and uses up no number. The
        // new process is not entered in processes, so FindProcess doesn't see it.
        return error ? 0 : ++lastProcess;
    }

    std::vector<Window> windows;          // the topmost first
    std::map<std::string, int> processes; // that run already
    int startError = 0;
    int lastProcess = 100; // started here
    int searches = 0;      // for a window

private:
    static void Tell(const char* call, OutsideWindow window, const std::string& argument = "")
    {
        // The inner brackets make a string first; call + ' ' alone would move the pointer instead
        // of joining text. Posting 16,0,0 to window 7 gives "Post 7 16,0,0".
        Protocol::Add(call + (' ' + std::to_string(window)) + (argument.empty() ? "" : ' ' + argument));
    }
};

#endif
