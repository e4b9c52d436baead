#pragma once

#include <string>
#include <vector>

#include "foundation/geometry.h"
#include "pf/runtime_if.h"

class OutsideIf;
class PfBase;
class PropContainer;
class SysStateMng;
class WidgetBase;
struct cpp_buf_t;

// What controls ask of the run-time.
class CtrlRuntimeIf : public RuntimeIf
{
public:
    virtual bool GetMachState() const = 0;
    virtual const std::vector<std::string>& GetKeyboardList() const = 0;
    virtual std::string GetDefKeyboard() const = 0;
    virtual SysStateMng& GetSysStateMng() = 0;
    // Reads a file of the configuration directory into an empty buffer. False when it can't be read.
    virtual bool FetchDataRelative(const std::string& file, cpp_buf_t& buffer) const = 0;

    virtual OutsideIf& GetOutside() = 0; // other programs and their windows
    virtual Point GetOrigin() const = 0; // where the host wants the applications on the screen
    virtual WidgetBase* GetRootWidget() const = 0;
    virtual WidgetBase* FindWidget(int x, int y) = 0; // at a point of the screen; null when there is none

    virtual PfBase* GetPf(const std::string& form) const = 0; // null when there is none

    // The control, application or form that the path begins with, or null. The path may begin with the
    // run-time's name.
    virtual PropContainer* FindSubContainer(const std::string& path, std::string& first,
                                            std::string& rest) = 0;
};
