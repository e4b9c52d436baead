/*
 * Takes a form's place at its sockets. Hold attaches the form to a socket and to chosen events,
 * and LetGo undoes it. Calls that arrive are told and then handed to react, through which a test
 * can act in the middle of a call.
 */
#ifndef TEST_FORM_H
#define TEST_FORM_H

#include "pf/pf_base.h"
#include "pf/pfsocket.h"
#include "support/protocol.h"

#include <functional>
#include <initializer_list>
#include <set>
#include <string>
#include <vector>

// A form that tells the protocol its calls. It raises every event whose name begins with "EV_".
class TestForm : public PfBase
{
public:
    using PfBase::PfBase;
    ~TestForm() override
    {
        // No held socket may be left with a pointer to a dead form. LetGo shortens the list, which
        // ends the loop.
        while (!m_held.empty())
            LetGo(m_held.back());
    }

    void Hold(PfSocketIf* socket, bool activate = true, std::initializer_list<const char*> events = {})
    {
        m_held.push_back(socket);
        socket->PfAttach(this, activate);
        for (const char* event : events) {
            socket->AttachCb(event, this);
            // One set for all sockets, so DetachCbs goes through events that a given socket may
            // never have been held with.
            m_events.insert(event);
        }
    }
    void LetGo(PfSocketIf* socket)
    {
        // Removes every entry of this socket, even if it was held twice.
        std::erase(m_held, socket);
        DetachSocket(socket);
    }
    void Raise(const std::string& event) { LocalCallback(GetFullName(), event); }

    // Done inside each call, after the protocol has it.
    std::function<void(const std::string& call)> react;

    void SetAttr(const std::string& key, const std::string& value) override { Tell(key + '=' + value); }
    void ConfigEnd() override { Tell("ConfigEnd"); }
    void Activate(PfSocket* socket) override { Tell("Activate " + socket->GetShortName()); }
    void Deactivate(PfSocket* socket) override { Tell("Deactivate " + socket->GetShortName()); }
    void UserEvent(PfSocketIf* socket, const std::string& event) override
    {
        Tell(event + ' ' + socket->GetShortName());
    }
    void PfSocketClosing(PfSocketIf* socket) override
    {
        // Let go before telling, so react runs when the form no longer holds the socket.
        LetGo(socket);
        Tell("Closing " + socket->GetShortName());
    }
    void DetachCbs(PfSocketIf* socket) override
    {
        for (const std::string& event : m_events)
            socket->DetachCb(event, this);
    }
    void Update(unsigned reason) override { Tell("Update " + std::to_string(reason)); }
    bool CbExists(const std::string& event) override { return event.starts_with("EV_"); }

private:
    void Tell(const std::string& call)
    {
        Protocol::Add(name + '.' + call);
        // Without the copy, assigning react from inside would destroy the function that is
        // running.
        if (const auto reaction = react) // a copy: it may set another
            reaction(call);
    }

    std::vector<PfSocketIf*> m_held;
    std::set<std::string> m_events;
};

#endif
