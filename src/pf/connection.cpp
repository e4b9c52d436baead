#include "pf/connection.h"

#include "foundation/logger.h"

void ConnectionOwner::DoAbort(IactRep* rep)
{
    Trace(rep) << "DoAbort()" << endl;
    rep->GetClient()->Abort();
}

// Activators and pointers have no data to release or suppress.
bool ConnectionOwner::DoRelease(IactRep* rep)
{
    return rep->GetClient()->Release() == 0;
}

bool ConnectionOwner::DoSuppress(IactRep* rep, bool destroyed)
{
    return rep->GetClient()->Suppress(destroyed) == 0;
}

void ConnectionOwner::DoRegister(IactRep* rep)
{
    Trace(rep) << "Register()" << endl;
    rep->GetClient()->Register(m_context);
}

bool ConnectionOwner::QueryEnabled(IactRep* rep, bool otherwise)
{
    unsigned enabled = 0;
    if (rep->GetClient()->GetEnable(&enabled) < 0)
        enabled = otherwise;
    Trace(rep) << "GetEnabled() = " << enabled << endl;
    return enabled != 0;
}

void ConnectionOwner::TraceCall(const IactRep* rep, const char* call) const
{
    Trace(rep) << call << endl;
}

DbgLogger& ConnectionOwner::Trace(const IactRep* rep) const
{
    return DbgLog() << m_className << "[" << rep->GetName() << "]::";
}

void ConnectionOwner::TraceData(const IactRep* rep, const char* what, const str& text) const
{
    DbgLog() << m_className << "[" << rep->GetName() << "]: " << what << " = " << text << endl;
}
