#include "forms/pointers/pf_Pointer.h"

#include "foundation/data_typ.h"
#include "foundation/logger.h"
#include "foundation/utils.h"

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
    m_connection.EvDeactivate(socket->IsDestroyed());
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

// After a refusal the operator tries again: the same value must go out once more.
void PfPointer::DoActionComplete(IactRep*, int result)
{
    if (result != 0 && !m_value.IsPending())
        m_value.Clear();
}
