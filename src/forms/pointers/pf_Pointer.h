#pragma once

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
        : PfBase(runtime, owner, name), ConnectionOwner(className, runtime->GetContext()),
          m_releaseEvent(nCBReleased)
    {
    }

    virtual void AttachCallbacks() = 0; // the last step of the configuration
    virtual void EnableObjects(bool on) = 0;
    // What the machine gets for the value that waits.
    virtual std::string GetDelivered(const std::string& value) const { return value; }

    // Whether a widget's event is for this form's machine: another form may have enabled the widget. A press
    // that the machine has heard of is followed by its release.
    bool IsForMachine(PfSocketIf* socket, bool isRelease = false);

    // The number as the operator sees it: with the other sign while the display direction is mirrored.
    std::string Direct(const std::string& number);

    bool ProcessAction(IactRep* rep) override;
    bool DoSuppress(IactRep* rep, bool destroyed) override;
    void DoEnable(IactRep* rep) override;
    void DoDisable(IactRep* rep) override;
    void DoActionComplete(IactRep* rep, int result) override;

    Connection<adaptPointer<cbiPointer>> m_connection{this};
    PendingValue m_value{m_connection};
    bool m_followsDsplDir = false; // "use_dspl_dir"
    std::string m_releaseEvent;

private:
    void Forget(); // the machine hasn't taken the value

    bool m_isOut = false;
    std::set<PfSocketIf*> m_pressed; // only compared: a widget may be gone
};
