/*
 * Extends the plain test run-time by what controls ask for. The test fills the public fields, and
 * the methods look things up there; what isn't found gives false or a null pointer and doesn't
 * fail the test. Nothing here goes to the protocol directly, though the TestOutside it hands out
 * does tell.
 */
#ifndef TEST_CTRL_RUNTIME_H
#define TEST_CTRL_RUNTIME_H

#include "control/ctrl_runtime_if.h"
#include "control/sys_state.h"
#include "foundation/cfg_rdr.h"
#include "foundation/utils.h"
#include "support/test_outside.h"
#include "support/test_runtime.h"

#include <algorithm>
#include <map>
#include <string>
#include <vector>

// The run-time as controls see it: with the files, forms and components that the test has put into it.
template <class Interface>
class TestCtrlRuntimeOf : public TestRuntimeOf<Interface>
{
public:
    bool GetMachState() const override { return machState; }
    const std::vector<std::string>& GetKeyboardList() const override { return keyboards; }
    std::string GetDefKeyboard() const override { return keyboard; }
    SysStateMng& GetSysStateMng() override { return sysState; }
    bool FetchDataRelative(const std::string& file, cpp_buf_t& buffer) const override
    {
        const auto found = files.find(file);
        if (found == files.end())
            return false;
        // The size is the exact count of bytes, with no closing zero: "abc" gives 3. An empty file
        // is found with size 0, while a missing one gives false and leaves the buffer alone.
        buffer.size = static_cast<unsigned>(found->second.size());
        buffer.data = std::make_unique<char[]>(buffer.size);
        std::ranges::copy(found->second, buffer.data.get());
        return true;
    }
    OutsideIf& GetOutside() override { return outside; }
    Point GetOrigin() const override { return origin; }
    WidgetBase* GetRootWidget() const override { return root; }
    WidgetBase* FindWidget(int x, int y) override
    {
        // Only the exact point matches: a widget filed under 10,20 is not found at 11,20.
        const auto found = widgets.find({x, y});
        return found == widgets.end() ? nullptr : found->second;
    }
    PfBase* GetPf(const std::string& form) const override
    {
        const auto found = forms.find(form);
        return found == forms.end() ? nullptr : found->second;
    }
    PropContainer* FindSubContainer(const std::string& path, std::string& first, std::string& rest) override
    {
        // The path is split before the lookup, which goes by the first component only.
        SplitComponents(path, first, rest, cComponentSep);
        const auto found = components.find(first);
        return found == components.end() ? nullptr : found->second;
    }

    bool machState = true;
    std::vector<std::string> keyboards;
    std::string keyboard;
    SysStateMng sysState;
    TestOutside outside;
    Point origin;
    WidgetBase* root = nullptr;
    // The pointers here and in the maps below are not owned; the test must keep their objects
    // alive while they are in use.
    std::map<std::pair<int, int>, WidgetBase*> widgets; // by their place on the screen
    std::map<std::string, std::string> files;
    std::map<std::string, PfBase*> forms;
    std::map<std::string, PropContainer*> components;
};

using TestCtrlRuntime = TestCtrlRuntimeOf<CtrlRuntimeIf>;

#endif
