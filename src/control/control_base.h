#pragma once

#include <string>

#include "control/ctrl_runtime_if.h"
#include "foundation/event_clients.h"
#include "foundation/named_obj.h"
#include "foundation/prop_container.h"

// A service without a picture: operator access, time-outs, help history. The run-time makes it by class
// name, hands it its entries as properties, and owns it.
class CtrlBase : public PropContainer, public NamedObj
{
public:
    CtrlBase(CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name)
        : NamedObj(owner, name), m_runtime(runtime)
    {
    }

    virtual bool CbExists(const std::string& event) = 0;
    virtual void InitComplete() = 0; // everything configured exists now
    virtual void Update() {}         // machine state, languages or keyboards were set
    virtual bool Ask(const std::string& /*question*/, const std::string& /*argument*/,
                     std::string& /*answer*/)
    {
        return false;
    }

    using PropContainer::PropGet;
    using PropContainer::PropSet;
    bool PropSet(const std::string&, const datacont*) override { return false; }
    bool PropGet(const std::string&, datacont*) override { return false; }
    std::string QueryPropType(const std::string&) override { return {}; }
    std::string QueryPropRange(const std::string&) override { return {}; }
    bool CommandExists(const std::string&) override { return false; }
    bool DoCommand(const std::string&, const std::string&) override { return false; }
    PropContainer* FindSubContainer(const std::string&, std::string&, std::string&) override
    {
        return nullptr;
    }

    bool AttachCbClient(StdCbBase* client, const std::string& event, bool front);
    void DetachCbClient(StdCbBase* client);

protected:
    // Raises an event.
    void LocalCallback(const std::string& source, const std::string& event);
    CtrlRuntimeIf* GetRuntime() const { return m_runtime; }

private:
    CtrlRuntimeIf* m_runtime;
    EventClients m_clients;
};
