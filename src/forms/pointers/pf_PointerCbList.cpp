#include "forms/pointers/pf_PointerCbList.h"

#include "foundation/logger.h"
#include "pf/key_table.h"

#include <iterator>

PfPointerCbList::PfPointerCbList(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : PfPointer("PfPointerCbList", runtime, owner, name)
{
}

void PfPointerCbList::SetAttr(const std::string& key, const std::string& value)
{
    SetKey("PfPointerCbList::SetAttr", key, value,
           {{"object_name", [this](auto& name) { m_object.Find(name); }},
            {"val_cb_ass", 5,
             [this](auto& v) {
                 m_records.push_back({{v[0], v[1]}, {v[2], v[3]}, v[4]});
             }},
            {"iact_name", m_connection}});
}

void PfPointerCbList::AttachCallbacks()
{
    for (const CbRep& record : m_records)
        m_events.insert(std::begin(record.events), std::end(record.events));
    ListenTo(m_object);
}

void PfPointerCbList::UserEvent(PfSocketIf* socket, const std::string& event)
{
    Trace(&m_connection) << "UserEvent val=" << event << endl;
    const Heard heard = Hear(socket, event);
    if (const std::string value = FindCbRep(heard.event); !value.empty())
        SendNew(value, heard.endsPress);
}

std::string PfPointerCbList::FindCbRep(const std::string& event) const
{
    for (const CbRep& record : m_records)
        for (const int i : {1, 0}) // an event that is named twice has the second value
            if (event == record.events[i])
                return record.values[i];
    return {};
}

void PfPointerCbList::EnableObjects(bool on)
{
    for (const CbRep& record : m_records)
        m_object->SetValue(record.state, on ? nEnabled : nDisabled);
}
