#pragma once

#include <initializer_list>
#include <string>

#include "control/control_base.h"

// What a control says about itself. The lists differ where a control knows more than it tells.
struct CtrlNames
{
    std::initializer_list<const char*> props;  // that exist
    std::initializer_list<const char*> listed; // by QueryPropList
    std::initializer_list<const char*> events;
};

// A control with fixed names. It gives no value and has nothing to complete unless it says so.
class ListedCtrl : public CtrlBase
{
public:
    using CtrlBase::PropGet;
    bool PropGet(const std::string& name, std::string& value) override;
    void QueryPropList(ListRdr<std::string>& list) override;
    bool PropExists(const std::string& name) override;
    bool CbExists(const std::string& event) override;
    void InitComplete() override {}

protected:
    ListedCtrl(const CtrlNames& names, CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name)
        : CtrlBase(runtime, owner, name), m_names(names)
    {
    }

private:
    const CtrlNames& m_names;
};

template <class Control>
CtrlBase* CreateCtrl(CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name)
{
    return new Control(runtime, owner, name);
}
