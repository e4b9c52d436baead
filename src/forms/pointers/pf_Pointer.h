#pragma once

#include <map>
#include <set>
#include <string>

#include "foundation/names.h"
#include "pf/connection.h"
#include "pf/pending_value.h"
#include "pf/pf_base.h"
#include "pf/socket_holder.h"

// What the pointer forms share: the operator points at something on the screen, and one pointer interactor of
// the machine gets a text for it. The forms differ in what they listen to and in the text they make of it.
class PfPointer : public PfBase, protected ConnectionOwner
{
public:
    void ConfigEnd() override;
    void Activate(PfSocket* socket) override;
    void Deactivate(PfSocket* socket) override;

protected:
    PfPointer(const char* className, RuntimeIf* runtime, NamedObj* owner, const std::string& name)
        : PfBase(runtime, owner, name), ConnectionOwner(className, runtime->GetContext())
    {
    }

    virtual void AttachCallbacks() = 0; // the last step of the configuration
    virtual void EnableObjects(bool on) = 0;
    // What the machine gets for the value that waits.
    virtual std::string GetDelivered(const std::string& value) const { return value; }

    // What the machine is to hear when a widget reports an event.
    struct Heard
    {
        std::string event;      // empty: nothing
        bool endsPress = false; // that the machine has heard of: it must hear this, too
        WhenHidden GetWhenHidden() const { return endsPress ? WhenHidden::Send : WhenHidden::Drop; }
    };
    Heard Hear(PfSocketIf* socket, const std::string& event);
    // Attaches a widget's events that the form has values for.
    void ListenTo(SocketHolder& widget);

    // The number as the operator sees it: with the other sign while the display direction is mirrored.
    std::string Direct(const std::string& number);

    bool ProcessAction(IactRep* rep) override;
    bool DoSuppress(IactRep* rep, bool destroyed) override;
    void DoEnable(IactRep* rep) override;
    void DoDisable(IactRep* rep) override;
    void DoActionComplete(IactRep* rep, int result) override;

    Connection<adaptPointer<cbiPointer>> m_connection{this};
    PendingValue m_value{m_connection};
    bool m_followsDsplDir = false;  // "use_dspl_dir"
    std::set<std::string> m_events; // that the form has values for
    // Each press with the event that ends it.
    std::map<std::string, std::string> m_presses{{nCBPressed, nCBReleased},
                                                 {nCBPressedLong, nCBReleasedLong}};

private:
    void Forget(); // the machine hasn't taken the value

    bool m_isOut = false;
    // The widgets whose press the machine has heard of, with the event that ends it.
    std::map<PfSocketIf*, std::string> m_held; // only compared: a widget may be gone
};
