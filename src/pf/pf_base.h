#pragma once

#include <functional>
#include <string>
#include <vector>

#include "foundation/event_clients.h"
#include "foundation/named_obj.h"
#include "foundation/prop_container.h"
#include "pf/runtime_if.h"

class PfSocket;
class PfSocketIf;
class SocketHolder;

// Reasons of PfBase::Update, one at a time.
inline constexpr unsigned kUpdateDsplDir = 1;  // the display direction changed
inline constexpr unsigned kUpdateUnits = 2;    // the unit definitions are complete
inline constexpr unsigned kUpdateAccLevel = 4; // another operator, other rights
inline constexpr unsigned kUpdateEnd = 8;      // the interface is about to go: what the operator holds ends

// A presentation form ties sockets to interactors of the machine, as "dialog/pf.stg" says. The run-time makes
// it by class name, hands it its entries, and owns it. These calls make up its life, those of the machine's
// side for each connection (PfCtrlIf):
//
//     start          SetAttr for each entry, ConfigEnd
//     shown          Activate, DoRelease, RequestInitData, DoEnable or DoDisable
//     pressed        UserEvent, in which the form calls EvUser; ProcessAction, DoActionComplete
//     hidden         Deactivate, DoSuppress
//     machine gone   DoClose, DoDisable
//
// The socket that comes with a call is never null.
//
// Forms go with the run-time, which no form's call can end: after calling out a form still exists, though its
// widget or its page may have closed.
//
// A form keeps its sockets in members of type SocketHolder, which let go by themselves. One that attaches to
// a socket by hand lets go of it (DetachSocket) in its most derived destructor. What it leaves, the base
// strikes off without calling the form again.
class PfBase : public PropContainer, public NamedObj
{
public:
    PfBase(RuntimeIf* runtime, NamedObj* owner, const std::string& name);
    ~PfBase() override;

    // One entry of the form's section, and its end: there the form finds its sockets and its interactors.
    virtual void SetAttr(const std::string& key, const std::string& value) = 0;
    virtual void ConfigEnd() = 0;

    virtual void Activate(PfSocket* socket) = 0;
    virtual void Deactivate(PfSocket* socket) = 0;
    virtual void UserEvent(PfSocketIf* socket, const std::string& event) = 0;
    virtual void PfSocketClosing(PfSocketIf* socket); // the form must forget the socket
    virtual void DetachCbs(PfSocketIf* /*socket*/) {} // from all events of a socket attached by hand
    virtual void Update(unsigned /*reason*/) {}
    virtual bool CbExists(const std::string& name); // an event that the form raises

    // A form without attributes refuses with an error line. Others add theirs to a list of attributes.
    bool PropSet(const std::string& name, const std::string& value) override;
    bool PropGet(const std::string& name, std::string& value) override;
    bool PropSet(const std::string& name, const datacont* value) override;
    bool PropGet(const std::string& name, datacont* value) override;
    void QueryPropList(ListRdr<std::string>& list) override;
    std::string QueryPropType(const std::string& name) override;
    std::string QueryPropRange(const std::string& name) override;
    bool PropExists(const std::string& name) override;
    bool CommandExists(const std::string& name) override;
    bool DoCommand(const std::string& name, const std::string& value) override;
    PropContainer* FindSubContainer(const std::string& path, std::string& first, std::string& rest) override;

    bool AttachCbClient(StdCbBase* client, const std::string& name, bool first);
    void DetachCbClient(StdCbBase* client);

    // Called by sockets: which of them hold this form. One that doesn't any more leaves all its roles.
    void SocketAttached(PfSocketIf* socket);
    void SocketDetached(PfSocketIf* socket);

protected:
    // An attribute for state machines, or a command that is written like one. It can be written and read as
    // far as there is a function for it.
    void AddProp(const std::string& name, std::function<void(const std::string& value)> set,
                 std::function<std::string()> get = {});

    // Raises an event.
    void LocalCallback(const std::string& source, const std::string& name);
    void DetachSocket(PfSocketIf*& socket);

    RuntimeIf* GetRuntime() const { return m_runtime; }
    PfSocketIf* GetSocket(const std::string& name) { return m_runtime->GetSocket(name); }
    const char* GetContext() { return m_runtime->GetContext(); }
    int GetDsplDir() { return m_runtime->GetDsplDir(); }
    UnitDescriptor* GetUnitDescriptor(const std::string& unit) { return m_runtime->GetUnitDescriptor(unit); }
    ImageConvert* GetImageConvert() { return m_runtime->GetImageConvert(); }
    void GetAccRights(const std::string& area, int& read, int& write)
    {
        m_runtime->GetAccRights(area, read, write);
    }
    const std::vector<std::string>& GetLanguageList() { return m_runtime->GetLanguageList(); }
    std::string GetDefLanguage() { return m_runtime->GetDefLanguage(); }

private:
    friend class SocketHolder;

    struct Prop
    {
        std::string name;
        std::function<void(const std::string&)> set;
        std::function<std::string()> get;
    };
    const Prop* FindProp(const std::string& name) const;

    RuntimeIf* m_runtime;
    std::vector<Prop> m_props;
    EventClients m_clients;
    std::vector<PfSocketIf*> m_sockets; // those that this form is attached to
    std::vector<SocketHolder*> m_holders;
};
