#pragma once

#include <string>

#include "forms/pointers/pf_Pointer.h"

// "pfPointer": the machine gets an attribute of a widget when the widget reports a change, such as a place
// that was touched.
class PfPointerObject : public PfPointer
{
public:
    static constexpr char ClassName[] = "pfPointer";

    PfPointerObject(RuntimeIf* runtime, NamedObj* owner, const std::string& name);

    void SetAttr(const std::string& key, const std::string& value) override;
    void UserEvent(PfSocketIf* socket, const std::string& event) override;

private:
    void AttachCallbacks() override { m_object.AttachCb(m_eventName); }
    void EnableObjects(bool on) override;
    std::string GetDelivered(const std::string& value) const override;

    SocketHolder m_object{this};
    std::string m_eventName;
    std::string m_attribute;
    std::string m_type; // "point", "rect"; any other sends the text as it is
};
