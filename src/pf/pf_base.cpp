/*
 * Keeps what forms share: a list of attributes searched by name, the clients of the events a form
 * raises, and the sockets the form is attached to. A link is made and ended at the socket, which
 * reports back through SocketAttached and SocketDetached, so that both sides agree on it. An
 * attribute call looks up its entry and runs the function stored there. Questions that the base
 * has no answer for get an error line and a refusal.
 */
#include "pf/pf_base.h"

#include "foundation/log_value.h"
#include "foundation/logger.h"
#include "pf/pfsocket.h"
#include "pf/socket_holder.h"

#include <algorithm>
#include <utility>

PfBase::PfBase(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : NamedObj(owner, name), m_runtime(runtime)
{
}

PfBase::~PfBase()
{
    // The member is emptied before the loop: PfDetach calls back into SocketDetached, which erases
    // from m_sockets and would otherwise disturb the iteration.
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

void PfBase::AddProp(const std::string& name, std::function<void(const std::string&)> set,
                     std::function<std::string()> get)
{
    m_props.push_back({name, std::move(set), std::move(get)});
}

const PfBase::Prop* PfBase::FindProp(const std::string& name) const
{
    // Of two entries with the same name the first counts. The result points into the vector, so a
    // later AddProp may invalidate it.
    const auto prop = std::ranges::find(m_props, name, &Prop::name);
    return prop == m_props.end() ? nullptr : &*prop;
}

bool PfBase::PropSet(const std::string& name, const std::string& value)
{
    if (m_props.empty())
        ErrLog() << "##### PfBase::PropSet receives " << name << " " << LogValue(name, value) << endl;
    const Prop* const prop = FindProp(name);
    // An entry without a set function refuses a write just as an unknown name does, without an
    // error line once the form has attributes.
    if (!prop || !prop->set)
        return false;
    prop->set(value);
    return true;
}

bool PfBase::PropGet(const std::string& name, std::string& value)
{
    if (m_props.empty())
        ErrLog() << "##### PfBase::PropGet receives " << name << endl;
    const Prop* const prop = FindProp(name);
    if (!prop || !prop->get)
        return false;
    value = prop->get();
    return true;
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
    if (m_props.empty()) {
        ErrLog() << "##### PfBase::QueryPropList" << endl;
        list.clear();
    }
    for (const Prop& prop : m_props)
        list.push_back(prop.name);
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
    if (m_props.empty())
        ErrLog() << "##### PfBase::PropExists receives " << name << endl;
    return FindProp(name);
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
    // CbExists is virtual and refuses here, so clients can attach only to events that a derived
    // form admits in its override.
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
    // Several holders may stand for the same socket, and each must forget it, not just the first.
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
    // Events go first: PfSocket looks up the form's entry to detach them, and after PfDetach that
    // entry is gone and DetachCb would only log an error.
    DetachCbs(socket);
    socket->PfDetach(this);
    socket = nullptr;
}
