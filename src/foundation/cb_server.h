#pragma once

#include "foundation/alive.h"
#include "foundation/client_list.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

// A callback client: whoever wants to be told of named events.
class StdCbBase : public Living
{
public:
    virtual ~StdCbBase() = default;

    // source is the name of the object that raised the event.
    virtual void Execute(const std::string& source, const std::string& event) = 0;

private:
    friend class CbServer; // asks whether its clients are still there
};

// A listener that hands Execute on to a function of its owner.
template <class Owner>
class CbTo : public StdCbBase
{
public:
    using Function = void (Owner::*)(const std::string& source, const std::string& event);

    CbTo(Owner* owner, Function function) : m_owner(owner), m_function(function) {}

    void Execute(const std::string& source, const std::string& event) override
    {
        (m_owner->*m_function)(source, event);
    }

private:
    Owner* m_owner;
    Function m_function;
};

class CbServer;

// An object that raises named events and has one server to tell them.
class CbSource
{
public:
    virtual ~CbSource() = default;

    virtual void ActivateCallback(const std::string& event) = 0;   // the event gets its first client
    virtual void DeactivateCallback(const std::string& event) = 0; // the event has lost its last client
    virtual bool CbExists(const std::string& event) = 0;

    bool AddServer(CbServer* server); // false when there is one already
    void RemoveServer(CbServer* server);
    void TriggerEvt(const std::string& source, const std::string& event);

private:
    CbServer* m_server = nullptr; // not owned
};

// Tells the events of one source to the clients that are attached to them. Requests to attach and detach that
// arrive while clients are being called wait until the outermost event has ended: a client detached meanwhile
// still hears the event, a new one doesn't. The server and its clients may be deleted at any time; a client
// that goes without detaching just drops out.
class CbServer : private Living
{
public:
    explicit CbServer(CbSource* source) : m_source(source) {}
    CbServer(const CbServer&) = delete;
    CbServer& operator=(const CbServer&) = delete;

    // A client may be attached to an event several times; each detach takes one away.
    void AttachClt(StdCbBase* client, const std::string& event, bool front);
    void DetachClt(StdCbBase* client, const std::string& event);
    // As it will be when the requests that wait have been carried out.
    bool HasClt(StdCbBase* client, const std::string& event) const;

    void TriggerEvt(const std::string& source, const std::string& event);

private:
    struct Clt
    {
        StdCbBase* client;
        std::weak_ptr<const void> alive;
    };
    struct CltRep // a request that waits
    {
        Clt clt;
        std::string event;
        bool front;
    };
    using CbList = std::vector<Clt>;
    using CltRepList = std::vector<CltRep>;

    static bool IsGone(const Clt& clt) { return clt.alive.expired(); }

    void Attach(const Clt& clt, const std::string& event, bool front);
    void Detach(StdCbBase* client, const std::string& event);
    void RearrangeLists();

    CbSource* m_source;
    std::map<std::string, CbList> m_clients; // a list stays when it becomes empty
    CltRepList m_detachQueue;
    CltRepList m_attachQueue;
    int m_busy = 0; // events under way: they nest
};

// Passes every widget callback in use and every input event of the hardware on to all its listeners.
class EventLogger
{
public:
    static void ClassInit();
    static void ClassDeinit();

    void AddListener(StdCbBase* listener); // at most once in the list
    void RemListener(StdCbBase* listener);
    bool FindListener(StdCbBase* listener) const { return m_listeners.Contains(listener); }

    void TriggerEvt(const std::string& source, const std::string& event);

private:
    ClientList<StdCbBase> m_listeners;
};

extern EventLogger* pTheEventLogger; // null outside ClassInit and ClassDeinit: test it before use
