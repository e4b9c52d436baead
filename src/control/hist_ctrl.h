#pragma once

#include <string>

#include "control/listed_ctrl.h"
#include "control/sys_state.h"
#include "foundation/name_map.h"

class ConfigReader;

// "CC_HIST": follows where the operator is. For each state that "ctxt_ass.txt" knows it sends the state's
// icon and headline to the components that the configuration names, and has its help text ready.
class HistControl : public ListedCtrl, private SysMngCbBase
{
public:
    HistControl(CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name);
    ~HistControl() override;

    using ListedCtrl::PropGet;
    using ListedCtrl::PropSet;
    bool PropSet(const std::string& key, const std::string& value) override;
    bool PropGet(const std::string& attribute, std::string& value) override;
    void InitComplete() override;

private:
    struct Symbol_t
    {
        std::string icon, help, headline;
    };

    void SetStateStack(StateStack* stack) override;
    void PushState(const std::string& state) override;
    void PopState(const std::string& state) override;

    bool ReadSection(ConfigReader& reader, const std::string& section, const std::string& state);
    const Symbol_t* FindSymbol(const std::string& state) const; // null when there is none
    void Send(const std::string& target, const std::string& text);

    NameMap<Symbol_t> m_symbols; // by state
    const Symbol_t* m_current = nullptr;
    StateStack* m_stack = nullptr;

    // Paths of attributes and commands
    std::string m_pushCommand;
    std::string m_popCommand;
    std::string m_setCommand;
    std::string m_clearCommand;
    std::string m_textAttribute;
};
