#pragma once

#include <string>

#include "control/listed_ctrl.h"
#include "control/outside/window_place.h"
#include "control/outside/window_search.h"

// "CC_PROGRAM": starts another program, keeps its window in front of the panel or out of the way, and asks it
// to end. The window comes some time after the start; what is wanted of it until then waits.
class ProgramControl : public ListedCtrl
{
public:
    ProgramControl(CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name);
    ~ProgramControl() override;

    using ListedCtrl::PropSet;
    bool PropSet(const std::string& key, const std::string& value) override;

private:
    void Start();
    int CreateProcess();
    bool FindWindow();
    void SetVisible(bool on);
    void Show(bool activate);
    void Hide();
    void CloseProcess();
    bool HasWindow(); // the program may have closed it

    std::string m_envPath, m_path, m_program; // joined as they are
    std::string m_directory;
    std::string m_options;     // the whole command line
    bool m_isBatch = false;    // has no window to look for
    bool m_forcesNew = true;   // starts one even when the program runs already
    bool m_controlsNew = true; // follows only what it has started itself
    bool m_lookedFor = false;  // the system looks for the program

    int m_started = 0;  // process
    int m_followed = 0; // the one whose window it is
    OutsideWindow m_window = 0;
    WindowPlace m_place;
    bool m_isVisible = false;

    // Since the search began
    bool m_activates = false;
    bool m_quits = false;
    WindowSearch m_search;
};
