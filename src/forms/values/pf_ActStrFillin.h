#pragma once

#include <string>

#include "pf/connection.h"
#include "pf/pending_value.h"
#include "pf/pf_base.h"
#include "pf/socket_holder.h"

// "PfActStrFillin": one callback of a widget writes one of its attributes to the machine, another one
// triggers an action there. An action waits until the value has been sent, not for its answer, and comes to
// nothing without it. The widget is enabled as the interactor says that reported last.
class PfActStrFillin : public PfBase, private ConnectionOwner
{
public:
    static constexpr char ClassName[] = "PfActStrFillin";

    PfActStrFillin(RuntimeIf* runtime, NamedObj* owner, const std::string& name);

    void SetAttr(const std::string& key, const std::string& value) override;
    void ConfigEnd() override;
    void Activate(PfSocket* socket) override;
    void Deactivate(PfSocket* socket) override;
    void UserEvent(PfSocketIf* socket, const std::string& event) override;

private:
    bool ProcessAction(IactRep* rep) override;
    void DoEnable(IactRep* rep) override;
    void DoDisable(IactRep* rep) override;
    void DropLeftovers(IactRep* rep) override;

    bool SendValue(const std::string& event); // false: the widget doesn't tell it

    Connection<adaptActivator> m_activator{this};
    Connection<adaptStrFillin> m_fillin{this};
    SocketHolder m_object{this};
    PendingValue m_value{m_fillin};
    bool m_isPending = false;   // an activation
    bool m_isValueLost = false; // wasn't sent: an action would take place with the one before
    std::string m_eventName;
    std::string m_insertEventName;
    std::string m_attribute;
};
