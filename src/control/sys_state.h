#pragma once

#include <string>
#include <vector>

#include "foundation/client_list.h"

// The active clusters of one application's state machine, outermost first, each as "application.cluster".
class StateStack
{
public:
    void Push(const std::string& state);
    void Pop();
    std::string GetTopState() const; // empty for an empty stack
    const std::vector<std::string>& GetStates() const { return m_states; }

private:
    void Print() const;

    std::vector<std::string> m_states;
};

// Hears where the operator is.
class SysMngCbBase
{
public:
    virtual ~SysMngCbBase() = default;

    virtual void SetStateStack(StateStack* stack) = 0; // null when no application counts
    virtual void PushState(const std::string& state) = 0;
    virtual void PopState(const std::string& state) = 0;
};

// Points at the state stack of the one application that counts at the moment, and tells its listeners of
// every change. The run-time drives it. It owns neither the stack nor the listeners.
class SysStateMng
{
public:
    void SetStateStack(StateStack* stack);
    void AttachCbObj(SysMngCbBase* listener); // hears of the current stack with the next SetStateStack only
    void DetachCbObj(SysMngCbBase* listener);

    // Tell the listeners of a change that the current stack has seen already.
    void PushState(const std::string& state);
    void PopState(const std::string& state);

    std::string GetTopState() const;
    std::vector<std::string> GetStateList() const;

private:
    StateStack* m_stack = nullptr;
    ClientList<SysMngCbBase> m_listeners;
};
