#include "pf/pf_base.h"

#include "foundation/log_value.h"
#include "foundation/logger.h"
#include "pf/pfsocket.h"
#include "pf/socket_holder.h"

#include <utility>

PfBase::PfBase(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : NamedObj(owner, name), m_runtime(runtime)
{
}

PfBase::~PfBase()
{
    for (PfSocketIf* socket : std::exchange(m_sockets, {}))
        socket->PfDetach(this);
}

void PfBase::PfSocketClosing(PfSocketIf* socket)
{
    socket->PfDetach(this);
}

bool PfBase::CbExists(const std::string& name)
{
    ErrLog() << "##### PfBase::CbExists receives " << name << endl;
    return false;
}

bool PfBase::PropSet(const std::string& name, const std::string& value)
{
    ErrLog() << "##### PfBase::PropSet receives " << name << " " << LogValue(name, value) << endl;
    return false;
}

bool PfBase::PropGet(const std::string& name, std::string& /*value*/)
{
    ErrLog() << "##### PfBase::PropGet receives " << name << endl;
    return false;
}

bool PfBase::PropSet(const std::string& name, const datacont* /*value*/)
{
    ErrLog() << "##### PfBase::PropSet2 receives " << name << endl;
    return false;
}

bool PfBase::PropGet(const std::string& name, datacont* /*value*/)
{
    ErrLog() << "##### PfBase::PropGet2 receives " << name << endl;
    return false;
}

void PfBase::QueryPropList(ListRdr<std::string>& list)
{
    ErrLog() << "##### PfBase::QueryPropList" << endl;
    list.clear();
}

std::string PfBase::QueryPropType(const std::string& name)
{
    ErrLog() << "##### PfBase::QueryPropType receives " << name << endl;
    return {};
}

std::string PfBase::QueryPropRange(const std::string& name)
{
    ErrLog() << "##### PfBase::QueryPropRange receives " << name << endl;
    return {};
}

bool PfBase::PropExists(const std::string& name)
{
    ErrLog() << "##### PfBase::PropExists receives " << name << endl;
    return false;
}

bool PfBase::CommandExists(const std::string& name)
{
    ErrLog() << "##### PfBase::CommandExists receives " << name << endl;
    return false;
}

bool PfBase::DoCommand(const std::string& name, const std::string& value)
{
    ErrLog() << "##### PfBase::DoCommand receives " << name << " " << LogValue(name, value) << endl;
    return false;
}

PropContainer* PfBase::FindSubContainer(const std::string& path, std::string& first, std::string& rest)
{
    ErrLog() << "##### PfBase::FindSubContainer receives " << path << " " << first << " " << rest << endl;
    return nullptr;
}

bool PfBase::AttachCbClient(StdCbBase* client, const std::string& name, bool first)
{
    DbgLog() << "PfBase::AttachCbClient(" << name << ")" << endl;
    if (!CbExists(name))
        return false;
    m_clients.Attach(client, name, first);
    DbgLog() << "ok" << endl;
    return true;
}

void PfBase::DetachCbClient(StdCbBase* client)
{
    m_clients.Detach(client);
}

void PfBase::SocketAttached(PfSocketIf* socket)
{
    m_sockets.push_back(socket);
}

void PfBase::SocketDetached(PfSocketIf* socket)
{
    std::erase(m_sockets, socket);
    for (SocketHolder* holder : m_holders)
        if (*holder == socket)
            holder->Forget();
}

void PfBase::LocalCallback(const std::string& source, const std::string& name)
{
    m_clients.Trigger(source, name);
}

void PfBase::DetachSocket(PfSocketIf*& socket)
{
    if (!socket)
        return;
    DetachCbs(socket);
    socket->PfDetach(this);
    socket = nullptr;
}
