#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "pf/pfsocket.h"

// One role that a socket plays for a form: its display, its keyboard. The form holds it as a member. One
// socket may play several roles: the form stays attached to it until the last one lets go. A socket that
// closes leaves all its roles by itself.
class SocketHolder
{
public:
    explicit SocketHolder(PfBase* form);
    ~SocketHolder();
    SocketHolder(const SocketHolder&) = delete;
    SocketHolder& operator=(const SocketHolder&) = delete;

    // Lets go of the socket before, takes the one of that name and attaches the form to it. False when there
    // is none; with the name of the caller that is an error line.
    bool Find(const std::string& name, bool activate = true, std::string_view caller = {});
    void Take(PfSocketIf* socket, bool activate = true); // may be null
    void LetGo();

    void AttachCb(const std::string& event); // an empty name attaches nothing

    // A hardware key that several forms share stays enabled until the last of them has disabled it.
    void Enable() { (*this)->SetEnabled(m_form, true); }
    void Disable() { (*this)->SetEnabled(m_form, false); }

    // Empty when it doesn't have the attribute: asking a widget for it would be an error.
    std::string GetIfPresent(const std::string& name) const;

    explicit operator bool() const { return m_socket != nullptr; }
    bool operator==(const PfSocketIf* socket) const { return m_socket == socket; }
    // Never null: without a socket, calls reach one that does nothing and answers false.
    PfSocketIf* operator->() const;

protected:
    PfSocketIf* Look(const std::string& name) const; // without taking it

private:
    friend class PfBase;

    void Forget(); // the socket doesn't hold the form any more
    template <class Test>
    bool AnotherHas(Test test) const; // another role of the same socket

    PfBase* const m_form;
    PfSocketIf* m_socket = nullptr;
    std::vector<std::string> m_events;
};

// Sets an attribute or runs a command of a widget, with a debug line.
void Tell(const SocketHolder& widget, const std::string& name, const std::string& value);
void Enable(SocketHolder& widget, bool isEnabled);
