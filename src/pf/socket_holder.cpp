#include "pf/socket_holder.h"

#include "foundation/logger.h"
#include "pf/pf_base.h"

#include <algorithm>
#include <utility>

namespace {

class NoSocket : public PfSocketIf
{
    void Register(PfSocketReg*, const std::string&) override {}
    void PfAttach(PfBase*, bool) override {}
    void PfDetach(PfBase*) override {}
    void ActivateAllPf(bool) override {}
    void DeactivateAllPf(bool) override {}
    void AttachCb(const std::string&, PfBase*) override {}
    void DetachCb(const std::string&, PfBase*) override {}
    bool CbExists(const std::string&) override { return false; }
    bool SetValue(const std::string&, const std::string&) override { return false; }
    bool GetValue(const std::string&, std::string&) override { return false; }
    bool SetValue(const std::string&, const datacont*) override { return false; }
    bool GetValue(const std::string&, datacont*) override { return false; }
    bool PropExists(const std::string&) override { return false; }
    void Enable() override {}
    void Disable() override {}
    bool IsActivated() override { return false; }
    bool IsUninitialized() override { return false; }
    bool IsDestroyed() override { return true; }
};

} // namespace

SocketHolder::SocketHolder(PfBase* form) : m_form(form)
{
    m_form->m_holders.push_back(this);
}

SocketHolder::~SocketHolder()
{
    LetGo();
    std::erase(m_form->m_holders, this);
}

bool SocketHolder::Find(const std::string& name, bool activate, std::string_view caller)
{
    Take(Look(name), activate);
    if (!m_socket && !caller.empty())
        ErrLog() << caller << " failed - Socket" << name << " not found" << endl;
    return m_socket;
}

PfSocketIf* SocketHolder::Look(const std::string& name) const
{
    return m_form->GetSocket(name);
}

void SocketHolder::Take(PfSocketIf* socket, bool activate)
{
    LetGo();
    m_socket = socket;
    if (m_socket)
        m_socket->PfAttach(m_form, activate);
}

void SocketHolder::LetGo()
{
    if (!m_socket)
        return;
    for (const std::string& event : std::exchange(m_events, {}))
        if (!AnotherHas([&](const SocketHolder& other) { return std::ranges::count(other.m_events, event); }))
            m_socket->DetachCb(event, m_form);
    if (!AnotherHas([](const SocketHolder&) { return true; }))
        m_socket->PfDetach(m_form);
    m_socket = nullptr;
}

void SocketHolder::Forget()
{
    m_socket = nullptr;
    m_events.clear();
}

void SocketHolder::AttachCb(const std::string& event)
{
    if (!m_socket || event.empty())
        return;
    m_events.push_back(event);
    m_socket->AttachCb(event, m_form);
}

std::string SocketHolder::GetIfPresent(const std::string& name) const
{
    std::string value;
    if ((*this)->PropExists(name))
        (*this)->GetValue(name, value);
    return value;
}

PfSocketIf* SocketHolder::operator->() const
{
    static NoSocket none;
    return m_socket ? m_socket : &none;
}

template <class Test>
bool SocketHolder::AnotherHas(Test test) const
{
    return std::ranges::any_of(m_form->m_holders, [&](const SocketHolder* other) {
        return other != this && other->m_socket == m_socket && test(*other);
    });
}

void Tell(const SocketHolder& widget, const std::string& name, const std::string& value)
{
    DbgLog() << name << " = '" << value << "'" << endl;
    widget->SetValue(name, value);
}

void Enable(SocketHolder& widget, bool isEnabled)
{
    if (isEnabled)
        widget.Enable();
    else
        widget.Disable();
}
