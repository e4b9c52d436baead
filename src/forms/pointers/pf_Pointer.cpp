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

// A widget that goes while it is held can't report its release any more, and the machine would go on.
void PfPointer::Deactivate(PfSocket* socket)
{
    while (!m_pressed.empty()) {
        PfSocketIf* const pressed = *m_pressed.begin();
        UserEvent(pressed, m_releaseEvent);
        m_pressed.erase(pressed);
    }
    m_connection.EvDeactivate(socket->IsDestroyed());
}

bool PfPointer::IsForMachine(PfSocketIf* socket, bool isRelease)
{
    const bool isEnabled = GetEnabled(&m_connection);
    if (isRelease)
        return m_pressed.erase(socket) > 0 || isEnabled;
    if (isEnabled)
        m_pressed.insert(socket);
    return isEnabled;
}

std::string PfPointer::Direct(const std::string& number)
{
    return m_followsDsplDir && GetDsplDir() == kMirrored ? DtDouble::ValueToStr(-ReadDouble(number)) : number;
}

bool PfPointer::ProcessAction(IactRep* rep)
{
    Trace(rep) << "ProcessAction()" << endl;
    const auto value = m_value.Take();
    if (!value)
        return false;
    m_isOut = true;
    m_connection.client.Deliver(Str(GetDelivered(*value)));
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
    m_value.Clear(); // also what a button reports as it is disabled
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

// The operator tries again, and the same value must go out once more.
void PfPointer::Forget()
{
    if (!m_value.IsPending())
        m_value.Clear();
}
