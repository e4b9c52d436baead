#pragma once

#include <map>
#include <string>

#include "foundation/cb_server.h"
#include "foundation/client_list.h"

// The clients of an object's named events, in the order in which they hear them. Forms, controls and
// widgets keep one each. A client stands at most once under a name. Clients may come and go, and the
// whole object may be deleted, while an event is being told.
class EventClients
{
public:
    void Attach(StdCbBase* client, const std::string& event, bool first)
    {
        auto& clients = m_clients[event];
        if (clients.Contains(client))
            return;
        if (first)
            clients.Prepend(client);
        else
            clients.Append(client);
    }

    // From all events.
    void Detach(StdCbBase* client)
    {
        for (auto& [event, clients] : m_clients)
            clients.Remove(client);
    }

    void Detach(StdCbBase* client, const std::string& event)
    {
        if (const auto found = m_clients.find(event); found != m_clients.end())
            found->second.Remove(client);
    }

    // True as soon as the event has had a client, and for good.
    bool WasWanted(const std::string& event) const { return m_clients.contains(event); }

    // With newToo, a client that is appended meanwhile hears this event, too.
    void Trigger(const std::string& source, const std::string& event, bool newToo = false)
    {
        const auto found = m_clients.find(event);
        if (found == m_clients.end())
            return;
        // Copies: the texts may belong to an object that a client deletes.
        const std::string from = source, what = event;
        found->second.ForEach([&](StdCbBase* client) { client->Execute(from, what); }, newToo);
    }

private:
    std::map<std::string, ClientList<StdCbBase>> m_clients;
};
