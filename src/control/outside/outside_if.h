#pragma once

#include <cstdint>
#include <string>

#include "foundation/geometry.h"

using OutsideWindow = std::uint32_t; // 0: none

// Other programs on this machine, and their windows on our screen. Everything may be gone at any time: a call
// for a window that has closed does nothing.
class OutsideIf
{
public:
    virtual ~OutsideIf() = default;

    // The topmost window of this class and title. Any title will do for an empty one. Windows on the screen
    // go before hidden ones.
    virtual OutsideWindow FindWindow(const std::string& wmClass, const std::string& title) = 0;
    // The topmost window on the screen of this process or of one that it has started.
    virtual OutsideWindow FindMainWindow(int process) = 0;
    // False for a window that has closed. Its number may belong to another program already: ask before each
    // use of a window that was kept.
    virtual bool BelongsTo(OutsideWindow window, int process) = 0;

    virtual void Show(OutsideWindow window) = 0;
    virtual void Hide(OutsideWindow window) = 0;
    virtual void Minimise(OutsideWindow window) = 0;
    virtual void SetPos(OutsideWindow window, const Point& pos) = 0;
    virtual void SetDim(OutsideWindow window, const Dim& dim) = 0;
    virtual void ToTop(OutsideWindow window) = 0;    // in front of the applications, until ToBottom
    virtual void ToBottom(OutsideWindow window) = 0; // behind all others
    virtual void Activate(OutsideWindow window) = 0; // gets what is typed
    virtual void Quit(OutsideWindow window) = 0;     // asks its program to end
    virtual void Post(OutsideWindow window, int message, int first, int second) = 0;

    // The process that runs the program of this file name; 0: none.
    virtual int FindProcess(const std::string& program) = 0;
    // The new process; 0 when it can't be started, with the system's error number. Without a program, the
    // first word of the command line is looked for where the system keeps its programs.
    virtual int Start(const std::string& program, const std::string& commandLine,
                      const std::string& directory, int& error) = 0;
};
