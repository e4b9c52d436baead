#ifndef TEST_CTRL_RUNTIME_H
#define TEST_CTRL_RUNTIME_H

#include "control/ctrl_runtime_if.h"
#include "control/sys_state.h"
#include "support/test_runtime.h"

#include <string>
#include <vector>

// The run-time as controls see it: with an empty directory, and nothing on the screen.
template <class Interface>
class TestCtrlRuntimeOf : public TestRuntimeOf<Interface>
{
public:
    bool GetMachState() const override { return machState; }
    const std::vector<std::string>& GetKeyboardList() const override { return keyboards; }
    std::string GetDefKeyboard() const override { return keyboard; }
    SysStateMng& GetSysStateMng() override { return sysState; }
    bool FetchDataRelative(const std::string&, cpp_buf_t&) const override { return false; }
    Point GetOrigin() const override { return origin; }
    WidgetBase* GetRootWidget() const override { return nullptr; }
    WidgetBase* FindWidget(int, int) override { return nullptr; }
    PfBase* GetPf(const std::string&) const override { return nullptr; }
    PropContainer* FindSubContainer(const std::string&, std::string&, std::string&) override
    {
        return nullptr;
    }

    bool machState = true;
    std::vector<std::string> keyboards;
    std::string keyboard;
    SysStateMng sysState;
    Point origin;
};

using TestCtrlRuntime = TestCtrlRuntimeOf<CtrlRuntimeIf>;

#endif
