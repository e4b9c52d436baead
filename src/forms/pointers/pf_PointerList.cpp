#include "forms/pointers/pf_PointerList.h"

#include "foundation/logger.h"
#include "foundation/names.h"
#include "pf/key_table.h"

namespace {

constexpr char nValObjAss[] = "val_obj_ass";
constexpr char nSetAttr[] = "PfPointerList::SetAttr";

// The values of an entry
enum { Pressed, Released, Socket, Extra };

// Whether a widget reports it while the finger is down.
bool IsHeld(const std::string& event)
{
    return event == nCBPressed || event == nCBPressedLong || event == nCBRepeated;
}

// Whether a widget may report it as the finger goes up. A long press isn't activated as a short one is.
bool IsEndOf(const std::string& press, const std::string& event)
{
    if (event == nCBActivated || event == nCBActivatedLong)
        return (event == nCBActivatedLong) == (press == nCBPressedLong);
    return !IsHeld(event);
}

} // namespace

PfPointerList::PfPointerList(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : PfPointer("PfPointerList", runtime, owner, name), m_pressEvent(nCBPressed), m_releaseEvent(nCBReleased)
{
}

void PfPointerList::SetAttr(const std::string& key, const std::string& value)
{
    SetKey({}, key, value,
           {{nValObjAss, m_entries},
            {"pressed_cb_name", m_pressEvent},
            {"released_cb_name", m_releaseEvent},
            {"use_dspl_dir", m_followsDsplDir},
            {"iact_name", m_connection}});
}

void PfPointerList::AttachCallbacks()
{
    std::vector<std::string> values;
    for (const std::string& entry : m_entries)
        if (GetValues(entry, ValueCount::AtLeast(Socket + 1), nSetAttr, nValObjAss, values))
            m_widgets.Add(values[Socket], values, nSetAttr);
    m_entries.clear();
    m_events = {m_pressEvent, m_releaseEvent};
    m_presses.clear();
    // Any other pair switches on and off, and what is on stays on when the page is left.
    if (IsHeld(m_pressEvent) && IsEndOf(m_pressEvent, m_releaseEvent))
        m_presses.emplace(m_pressEvent, m_releaseEvent);
    m_widgets.ForEach([this](SocketHolder& widget) { ListenTo(widget); });
}

void PfPointerList::UserEvent(PfSocketIf* socket, const std::string& event)
{
    Trace(&m_connection) << "UserEvent val=" << event << endl;
    const SockReps::Values* const values = m_widgets.Find(socket);
    if (!values)
        return;
    const Heard heard = Hear(socket, event);
    if (heard.event.empty())
        return;
    const std::string& value = (*values)[heard.event == m_pressEvent ? Pressed : Released];
    if (value.empty())
        return;
    const bool hasExtra = values->size() > Extra && !(*values)[Extra].empty();
    Send(Direct(value) + (hasExtra ? ':' + (*values)[Extra] : std::string()), heard.endsPress);
}
