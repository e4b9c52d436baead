#pragma once

#include <string>
#include <vector>

#include "forms/pointers/pf_Pointer.h"
#include "forms/pointers/sock_reps.h"

// "pfPointerList": each of several widgets has a value for its press and one for its release. The same value
// is sent again each time: while a button reports that it is held, the machine goes on, and stops when
// nothing comes any more.
class PfPointerList : public PfPointer
{
public:
    static constexpr char ClassName[] = "pfPointerList";

    PfPointerList(RuntimeIf* runtime, NamedObj* owner, const std::string& name);

    void SetAttr(const std::string& key, const std::string& value) override;
    void UserEvent(PfSocketIf* socket, const std::string& event) override;

private:
    void AttachCallbacks() override;
    void EnableObjects(bool on) override { m_widgets.Enable(on); }
    bool IsOneOfSeveral(const PfSocketIf* widget) const override { return m_widgets.IsOneOfSeveral(widget); }

    SockReps m_widgets{this};
    std::vector<std::string> m_entries; // until the configuration ends
    std::string m_pressEvent;
    std::string m_releaseEvent;
};
