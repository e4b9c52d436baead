#pragma once

#include <string>

#include "forms/pointers/pf_Pointer.h"
#include "forms/pointers/sock_reps.h"

// "pfPointerListRect": each of several widgets stands for a rectangle, which the machine gets when it is
// pressed, and for a text at its release.
class PfPointerListRect : public PfPointer
{
public:
    static constexpr char ClassName[] = "pfPointerListRect";

    PfPointerListRect(RuntimeIf* runtime, NamedObj* owner, const std::string& name);

    void SetAttr(const std::string& key, const std::string& value) override;
    void UserEvent(PfSocketIf* socket, const std::string& event) override;

private:
    void AttachCallbacks() override;
    void EnableObjects(bool on) override { m_widgets.Enable(on); }
    bool IsOneOfSeveral(const PfSocketIf* widget) const override { return m_widgets.IsOneOfSeveral(widget); }

    SockReps m_widgets{this};
    SocketHolder m_object{this}; // the form is active while this is shown, too
};
