#pragma once

#include <string>
#include <vector>

#include "forms/pointers/pf_Pointer.h"

// "pfPointerCbList": named callbacks of one widget have values, which come in pairs: on with a short press,
// off with a long one. A callback that repeats sends its value once.
class PfPointerCbList : public PfPointer
{
public:
    static constexpr char ClassName[] = "pfPointerCbList";

    PfPointerCbList(RuntimeIf* runtime, NamedObj* owner, const std::string& name);

    void SetAttr(const std::string& key, const std::string& value) override;
    void UserEvent(PfSocketIf* socket, const std::string& event) override;

private:
    struct CbRep
    {
        std::string values[2], events[2];
        std::string state; // the attribute that says whether the machine listens
    };

    void AttachCallbacks() override;
    void EnableObjects(bool on) override;
    std::string FindCbRep(const std::string& event) const; // the event's value, empty when it has none

    SocketHolder m_object{this};
    std::vector<CbRep> m_records;
};
