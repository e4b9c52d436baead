/*
 * Keeps a stack of state names and passes changes of state on to listeners. The manager only
 * points at a stack: its PushState and PopState call the listeners and leave the stack as it is,
 * while its queries read the stack directly.
 */
#include "control/sys_state.h"

#include "foundation/logger.h"

void StateStack::Push(const std::string& state)
{
    m_states.push_back(state);
    Print();
}

void StateStack::Pop()
{
    if (m_states.empty())
        return;
    m_states.pop_back();
    Print();
}

std::string StateStack::GetTopState() const
{
    return m_states.empty() ? std::string() : m_states.back();
}

void StateStack::Print() const
{
    DbgLogger& log = DbgLog();
    log << "StateStack=";
    // States "a.b" and "a.c" appear as "a.b.a.c.".
    for (const std::string& state : m_states)
        log << state << ".";
    log << endl;
}

void SysStateMng::SetStateStack(StateStack* stack)
{
    // Set before the listeners hear of it, so one that calls GetTopState in answer gets the new
    // stack's state.
    m_stack = stack;
    m_listeners.ForEach([=](SysMngCbBase* listener) { listener->SetStateStack(stack); });
}

void SysStateMng::AttachCbObj(SysMngCbBase* listener)
{
    m_listeners.Append(listener);
}

void SysStateMng::DetachCbObj(SysMngCbBase* listener)
{
    m_listeners.Remove(listener);
}

void SysStateMng::PushState(const std::string& state)
{
    DbgLog() << "SysStateMng::PushState(" << state << ")" << endl;
    m_listeners.ForEach([&](SysMngCbBase* listener) { listener->PushState(state); });
}

void SysStateMng::PopState(const std::string& state)
{
    DbgLog() << "SysStateMng::Pop(" << state << ")" << endl;
    m_listeners.ForEach([&](SysMngCbBase* listener) { listener->PopState(state); });
}

std::string SysStateMng::GetTopState() const
{
    // Without a stack the answer is the same as for an empty one.
    return m_stack ? m_stack->GetTopState() : std::string();
}

std::vector<std::string> SysStateMng::GetStateList() const
{
    return m_stack ? m_stack->GetStates() : std::vector<std::string>();
}
