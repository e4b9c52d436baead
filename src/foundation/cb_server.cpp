#include "foundation/cb_server.h"

#include "foundation/logger.h"

#include <algorithm>
#include <utility>

EventLogger* pTheEventLogger = nullptr;

bool CbSource::AddServer(CbServer* server)
{
    if (m_server)
        return false;
    m_server = server;
    return true;
}

void CbSource::RemoveServer(CbServer* server)
{
    if (m_server == server)
        m_server = nullptr;
}

void CbSource::TriggerEvt(const std::string& source, const std::string& event)
{
    if (m_server)
        m_server->TriggerEvt(source, event);
}

void CbServer::AttachClt(StdCbBase* client, const std::string& event, bool front)
{
    if (!m_source->CbExists(event)) {
        ErrLog() << "CbServer::AttachClt() CbBase=" << client << " EvName= " << event
                 << "CbServer::AttachClt() failed - Cb " << event << " not supported" << endl;
        return;
    }
    const Clt clt{client, client->Alive()};
    if (m_busy)
        m_attachQueue.push_back({clt, event, front});
    else
        Attach(clt, event, front);
}

void CbServer::DetachClt(StdCbBase* client, const std::string& event)
{
    if (!m_busy) {
        Detach(client, event);
        return;
    }
    // Waiting requests to detach are carried out first: one to attach that came before this one would stay.
    const auto attach = std::ranges::find_if(m_attachQueue, [&](const CltRep& rep) {
        return rep.event == event && rep.clt.client == client && !IsGone(rep.clt);
    });
    if (attach != m_attachQueue.end())
        m_attachQueue.erase(attach);
    else
        m_detachQueue.push_back({{client, {}}, event, true});
}

bool CbServer::HasClt(StdCbBase* client, const std::string& event) const
{
    const auto isAttached = [client](const Clt& clt) { return clt.client == client && !IsGone(clt); };
    const auto wantsAttach = [&](const CltRep& rep) { return rep.event == event && isAttached(rep.clt); };
    const auto wantsDetach = [&](const CltRep& rep) {
        return rep.event == event && rep.clt.client == client;
    };

    if (std::ranges::any_of(m_attachQueue, wantsAttach))
        return true;
    const auto found = m_clients.find(event);
    return found != m_clients.end() && std::ranges::count_if(found->second, isAttached) >
                                           std::ranges::count_if(m_detachQueue, wantsDetach);
}

void CbServer::TriggerEvt(const std::string& source, const std::string& event)
{
    const auto found = m_clients.find(event);
    if (found == m_clients.end())
        return;
    CbList& clients = found->second;
    // Copies: the texts may belong to an object that a client deletes.
    const std::string from = source, what = event;
    {
        const CountedCall busy(m_busy, Alive());
        for (const Clt& clt : clients) { // doesn't change while the server is busy
            if (IsGone(clt))
                continue;
            clt.client->Execute(from, what);
            if (busy.OwnerGone())
                return;
        }
    }
    if (m_busy)
        return;
    const auto alive = Alive();
    RearrangeLists();
    if (!alive.expired() && std::erase_if(clients, IsGone) && clients.empty())
        m_source->DeactivateCallback(what);
}

void CbServer::Attach(const Clt& clt, const std::string& event, bool front)
{
    CbList& clients = m_clients[event];
    if (clients.empty()) {
        const auto alive = Alive();
        m_source->ActivateCallback(event);
        if (alive.expired())
            return;
    }
    clients.insert(front ? clients.begin() : clients.end(), clt);
}

void CbServer::Detach(StdCbBase* client, const std::string& event)
{
    const auto found = m_clients.find(event);
    if (found == m_clients.end())
        return;
    CbList& clients = found->second;
    // First those that have gone: another client may live at the same address by now.
    std::erase_if(clients, IsGone);
    const auto entry = std::ranges::find(clients, client, &Clt::client);
    if (entry != clients.end())
        clients.erase(entry);
    if (clients.empty())
        m_source->DeactivateCallback(event);
}

void CbServer::RearrangeLists()
{
    // Requests that the source causes meanwhile join the queues.
    const CountedCall busy(m_busy, Alive());
    while (!busy.OwnerGone() && !(m_detachQueue.empty() && m_attachQueue.empty())) {
        const bool detach = !m_detachQueue.empty();
        CltRepList& queue = detach ? m_detachQueue : m_attachQueue;
        const CltRep rep = std::move(queue.front());
        queue.erase(queue.begin());
        if (detach)
            Detach(rep.clt.client, rep.event);
        else if (!IsGone(rep.clt))
            Attach(rep.clt, rep.event, rep.front);
    }
}

void EventLogger::ClassInit()
{
    pTheEventLogger = new EventLogger;
}

void EventLogger::ClassDeinit()
{
    delete std::exchange(pTheEventLogger, nullptr);
}

void EventLogger::AddListener(StdCbBase* listener)
{
    if (!FindListener(listener))
        m_listeners.Append(listener);
}

void EventLogger::RemListener(StdCbBase* listener)
{
    m_listeners.Remove(listener);
}

void EventLogger::TriggerEvt(const std::string& source, const std::string& event)
{
    // Copies: the texts may belong to an object that a listener deletes.
    m_listeners.ForEach(
        [from = source, what = event](StdCbBase* listener) { listener->Execute(from, what); });
}
