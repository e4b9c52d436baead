#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "foundation/names.h"
#include "pf/connection.h"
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
    void Update(unsigned reason) override;

protected:
    PfPointer(const char* className, RuntimeIf* runtime, NamedObj* owner, const std::string& name)
        : PfBase(runtime, owner, name), ConnectionOwner(className, runtime->GetContext())
    {
    }

    virtual void AttachCallbacks() = 0; // the last step of the configuration
    virtual void EnableObjects(bool on) = 0;
    // Whether a widget that is being hidden leaves others on the screen that work without it.
    virtual bool IsOneOfSeveral(const PfSocketIf* /*widget*/) const { return false; }
    // What the machine gets for the value that waits.
    virtual std::string GetDelivered(const std::string& value) const { return value; }

    // What the machine is to hear when a widget reports an event.
    struct Heard
    {
        std::string event;      // empty: nothing
        bool endsPress = false; // that the machine has heard of: it must hear this, too
    };
    Heard Hear(PfSocketIf* socket, const std::string& event);
    // Attaches a widget's events that the form has values for.
    void ListenTo(SocketHolder& widget);

    // Goes out at once or after the answer that is awaited. What still waits is replaced, but for the ends of
    // presses: the next one may be on another button.
    void Send(const std::string& value, bool endsPress = false);
    void SendNew(const std::string& value, bool endsPress = false); // skips one that equals the last

    // The number as the operator sees it: with the other sign while the display direction is mirrored.
    std::string Direct(const std::string& number);

    bool ProcessAction(IactRep* rep) override;
    bool DoSuppress(IactRep* rep, bool destroyed) override;
    void DoEnable(IactRep* rep) override;
    void DoDisable(IactRep* rep) override;
    void DoActionComplete(IactRep* rep, int result) override;

    Connection<adaptPointer<cbiPointer>> m_connection{this};
    bool m_followsDsplDir = false;  // "use_dspl_dir"
    std::set<std::string> m_events; // that the form has values for
    // Each press with the event that ends it.
    std::map<std::string, std::string> m_presses{{nCBPressed, nCBReleased},
                                                 {nCBPressedLong, nCBReleasedLong}};

private:
    struct Waiting
    {
        std::string value;
        bool endsPress;
    };
    struct Held
    {
        std::string end; // the event that ends the press
        bool isHeard;    // the machine was there when it began
    };

    void EndPress(PfSocketIf* widget);
    void EndPresses();
    void DropPresses(); // that wait
    void Forget();      // the machine doesn't get the last value

    std::vector<Waiting> m_waiting; // oldest first
    std::string m_last;             // sent or waiting
    bool m_isOut = false;
    std::map<PfSocketIf*, Held> m_held; // only compared: a widget may be gone
};
