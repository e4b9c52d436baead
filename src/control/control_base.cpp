#include "control/control_base.h"

#include "foundation/logger.h"

bool CtrlBase::AttachCbClient(StdCbBase* client, const std::string& event, bool front)
{
    DbgLog() << "CtrlBase::AttachCbClient(" << event << ")" << endl;
    if (!CbExists(event))
        return false;
    m_clients.Attach(client, event, front);
    DbgLog() << "ok" << endl;
    return true;
}

void CtrlBase::DetachCbClient(StdCbBase* client)
{
    m_clients.Detach(client);
}

void CtrlBase::LocalCallback(const std::string& source, const std::string& event)
{
    m_clients.Trigger(source, event);
}
