#include "forms/pointers/pf_Pointer.h"

#include "foundation/data_typ.h"
#include "foundation/logger.h"
#include "foundation/utils.h"

#include <utility>

namespace {

constexpr int kMirrored = -1;

}

void PfPointer::ConfigEnd()
{
    Trace(&m_connection) << "ConfigEnd()" << endl;
    DoDisable(&m_connection);
    m_connection.Attach();
    AttachCallbacks();
}

void PfPointer::Activate(PfSocket*)
{
    m_connection.EvActivate(true);
}

void PfPointer::Deactivate(PfSocket* socket)
{
    if (IsOneOfSeveral(socket))
        return EndPress(socket);
    EndPresses();
    DropPresses();
    m_connection.EvDeactivate(socket->IsDestroyed()); // what ends a press goes out however late
}

void PfPointer::Update(unsigned reason)
{
    if (reason & kUpdateEnd)
        EndPresses();
}

// A widget that goes while it is held can't report its release any more, and the machine would go on.
void PfPointer::EndPress(PfSocketIf* widget)
{
    if (const auto held = m_held.find(widget); held != m_held.end())
        UserEvent(widget, std::string(held->second.end));
    m_held.erase(widget);
}

void PfPointer::EndPresses()
{
    while (!m_held.empty())
        EndPress(m_held.begin()->first);
}

void PfPointer::ListenTo(SocketHolder& widget)
{
    for (const std::string& event : m_events)
        widget.AttachCb(event);
    if (!m_events.contains(nCBReleased) && !m_events.contains(nCBReleasedLong))
        return;
    // A button that knows long presses reports one of the two when the finger goes up.
    for (const char* event : {nCBReleased, nCBReleasedLong})
        if (!m_events.contains(event) && widget->CbExists(event))
            widget.AttachCb(event);
}

PfPointer::Heard PfPointer::Hear(PfSocketIf* socket, const std::string& event)
{
    std::string end; // of the press that this event ends
    const auto held = m_held.find(socket);
    if (held != m_held.end() &&
        (event == held->second.end || event == nCBReleased || event == nCBReleasedLong)) {
        const Held press = held->second;
        m_held.erase(held);
        if (!press.isHeard)
            return {};
        end = press.end;
    }
    // Another form may have enabled the widget.
    if (!GetEnabled(&m_connection) || !m_events.contains(event))
        return {end, !end.empty()};
    if (const auto press = m_presses.find(event); press != m_presses.end()) {
        Held& hold = m_held[socket]; // a long press follows a short one
        hold = {press->second, hold.isHeard || m_connection.IsRegistered()};
    }
    return {event, !end.empty()};
}

void PfPointer::Send(const std::string& value, bool endsPress)
{
    if (!m_connection.IsActivated() || m_connection.IsIdle())
        return; // the toolkit tells late that a button was let go on a page that has closed
    if (!endsPress && !m_connection.IsRegistered())
        return; // the machine would hear of the press too late, perhaps after its end
    std::erase_if(m_waiting, [&](const Waiting& other) {
        return !other.endsPress || (endsPress && other.value == value);
    });
    m_waiting.push_back({value, endsPress});
    m_last = value;
    m_connection.EvUser(m_waiting.front().endsPress ? WhenHidden::Send : WhenHidden::Drop);
}

void PfPointer::SendNew(const std::string& value, bool endsPress)
{
    // After a lock no value counts as the last, and the end of a press may be the empty one.
    const bool isKnown = value == m_last && !(endsPress && value.empty());
    if (!isKnown || !m_waiting.empty())
        Send(value, endsPress);
}

std::string PfPointer::Direct(const std::string& number)
{
    return m_followsDsplDir && GetDsplDir() == kMirrored ? DtDouble::ValueToStr(-ReadDouble(number)) : number;
}

bool PfPointer::ProcessAction(IactRep* rep)
{
    Trace(rep) << "ProcessAction()" << endl;
    if (m_waiting.empty())
        return false;
    const std::string value = std::move(m_waiting.front().value);
    m_waiting.erase(m_waiting.begin());
    m_isOut = true;
    m_connection.client.Deliver(Str(GetDelivered(value)));
    return true;
}

void PfPointer::DoEnable(IactRep* rep)
{
    Trace(rep) << "DoEnable()" << endl;
    EnableObjects(true);
}

void PfPointer::DoDisable(IactRep* rep)
{
    Trace(rep) << "DoDisable()" << endl;
    EnableObjects(false);
    DropPresses(); // also what a button reports as it is disabled
    if (m_connection.IsIdle())
        m_waiting.clear();
    Forget();
}

void PfPointer::DoActionComplete(IactRep*, int result)
{
    m_isOut = false;
    if (result != 0)
        Forget();
}

// The answer was not for a page that had been left: nobody knows whether the machine has the value.
bool PfPointer::DoSuppress(IactRep* rep, bool destroyed)
{
    if (std::exchange(m_isOut, false))
        Forget();
    return ConnectionOwner::DoSuppress(rep, destroyed);
}

void PfPointer::DropPresses()
{
    if (std::erase_if(m_waiting, [](const Waiting& value) { return !value.endsPress; }) > 0)
        Forget();
}

// The operator tries again, and the same value must go out once more.
void PfPointer::Forget()
{
    m_last = m_waiting.empty() ? std::string() : m_waiting.back().value;
}
