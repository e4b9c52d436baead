#include "pf/iact_rep.h"

#include "foundation/logger.h"
#include "pf/adapt.h"

#include <utility>

void IactRep::EvOpen()
{
    Trace() << "EvOpen() state = " << m_state << endl;
    if (m_state == Idle) {
        m_state = Registering;
        m_owner->DoRegister(this);
    }
}

void IactRep::EvClose()
{
    Trace() << "EvClose()" << endl;
    // Before the owner hears: it may hide its widget and show it again, and would fetch from what is closed.
    m_state = Idle;
    SetAction({});
    m_retry.End();
    m_owner->DoClose(this);
    SetEnabled(false);
}

void IactRep::EvResponse(short value)
{
    Trace() << "EvResponse()" << endl;
    if (m_state == ActionPending)
        return CompleteAction(value);
    if (value != 0 && m_retry.Later())
        ErrLog() << "IfResponse failure(val = " << value << " state = " << m_state << ")" << endl;
    const bool isWanted = m_state == Registering || (m_state == Releasing && m_Activated);
    if (value != 0 && isWanted) {
        if (m_state == Registering)
            DropLeftovers();
        return;
    }
    m_retry.End(); // data that the machine refuses to hold back are ignored
    GoOn();
}

void IactRep::AskAgain()
{
    if (m_state == Registering)
        m_owner->DoRegister(this);
    else if (m_state == Releasing)
        Release();
    else if (m_state >= Active && !m_hidden)
        ReadAgain();
}

void IactRep::EvEnableChg(unsigned value)
{
    Trace() << "EvEnableChg(" << value << ")" << endl;
    SetEnabled(value != 0);
}

void IactRep::EvActivate(bool newInit)
{
    Trace() << "EvActivate() state = " << m_state << endl;
    m_Activated = true;
    m_newInit |= newInit;
    if (m_state == Connected)
        Release();
}

void IactRep::EvDeactivate(bool destroyed, bool isPageClosed)
{
    Trace() << "EvDeactivate()" << endl;
    m_Activated = false;
    m_destroyed = destroyed;
    m_hidden = true;
    if (m_action == WhenHidden::Drop || (destroyed && m_state == Idle))
        SetAction({});
    m_isLeftover |= isPageClosed;
    if (isPageClosed && m_state == Registering && m_retry.IsRefused())
        DropLeftovers();
    // What was confirmed doesn't wait for a release that isn't needed any more.
    if (m_state == Active || (m_state == Releasing && m_retry.IsWaiting())) {
        m_retry.End();
        Leave();
    }
}

void IactRep::EvUser(WhenHidden whenHidden)
{
    Trace() << "EvUser() state = " << m_state << " enabled = " << m_enabled << endl;
    if (!m_Activated || (whenHidden == WhenHidden::Drop && !IsRegistered()))
        return;
    SetAction(whenHidden);
    if (m_state == Active)
        SendAction();
}

void IactRep::EvChoice()
{
    if (m_Activated || !IsRegistered())
        return EvUser(WhenHidden::Send);
    SetAction(WhenHidden::Send);
    m_hidden = true;
    if (m_state == Connected)
        SendAction();
}

void IactRep::EvActionAbort()
{
    Trace() << "EvActionAbort()" << endl;
    if (m_state != ActionPending)
        return;
    m_owner->DoAbort(this);
    // Inside DoActionComplete nothing is out any more, and what follows there sets the state.
    if (m_completing || m_state != ActionPending)
        return;
    if (m_hidden)
        Leave();
    else if (!SendAction())
        m_state = Active;
}

// The machine has done what was asked of it, or nothing had to be asked.
void IactRep::GoOn()
{
    switch (m_state) {
    case Registering:
        m_owner->DoOpen(this);
        EnterConnected();
        break;
    case Releasing:
        if (m_Activated)
            EnterActive();
        else
            Leave();
        break;
    case Suppressing:
        if (m_Activated) {
            Release();
        } else if (!SendAction()) {
            m_suppressed = true;
            m_state = Connected;
        }
        break;
    default:
        break;
    }
}

void IactRep::Release()
{
    Trace() << "Release()" << endl;
    m_state = Releasing;
    if (!m_owner->DoRelease(this))
        EvResponse(0);
}

void IactRep::Suppress()
{
    Trace() << "Suppress()" << endl;
    m_state = Suppressing;
    if (!m_owner->DoSuppress(this, m_destroyed))
        EvResponse(0);
}

void IactRep::EnterConnected()
{
    Trace() << "EnterConnected() m_Activated=" << m_Activated << endl;
    if (m_Activated)
        Release();
    else if (!SendAction())
        m_state = Connected;
}

void IactRep::EnterActive()
{
    m_suppressed = false;
    m_hidden = false;
    m_state = Active;
    const auto takeFailure = [this] { return m_client && m_client->TakeFailure(); };
    takeFailure(); // of the time before
    Fetch();
    if (m_state >= Active && takeFailure()) {
        m_newInit = true;
        m_retry.Later();
    }
    if (m_state == Active)
        SendAction();
}

void IactRep::Fetch()
{
    // In this call the owner may send a request, or hide its widget and show it again: the flag is taken out
    // before, and the state is not touched afterwards.
    m_owner->RequestInitData(this, std::exchange(m_newInit, false));
    SetEnabled(m_owner->GetEnabled(this));
}

// Once, and not before the machine can be read at all. It may fail for ever: the owner would log it, and show
// its widget anew, each second.
void IactRep::ReadAgain()
{
    unsigned enabled = 0;
    if (m_client->GetEnable(&enabled) < 0)
        m_retry.Later();
    else
        Fetch();
}

void IactRep::CompleteAction(short value)
{
    if (!m_hidden || m_action == WhenHidden::Send) {
        m_completing = true;
        m_owner->DoActionComplete(this, value);
        m_completing = false;
        if (m_state != ActionPending)
            return; // closed
    }
    if (m_hidden)
        Leave();
    else if (!SendAction())
        m_state = Active;
}

void IactRep::SetAction(std::optional<WhenHidden> action)
{
    s_toBeAnswered += (action == WhenHidden::Send) - (m_action == WhenHidden::Send);
    m_action = action;
    m_isLeftover = false;
}

void IactRep::DropLeftovers()
{
    if (m_isLeftover)
        SetAction({});
    m_owner->DropLeftovers(this);
}

bool IactRep::SendAction()
{
    if (!m_action)
        return false;
    if (m_owner->ProcessAction(this))
        m_state = ActionPending;
    else
        SetAction({});
    return m_action.has_value();
}

// A widget that was hidden may have lost its items, also when it is shown again by now. The suppress leads to
// a release, and that to a full fetch.
void IactRep::Leave()
{
    if (m_action != WhenHidden::Send || !SendAction())
        Suppress();
}

void IactRep::SetEnabled(bool enabled)
{
    m_enabled = enabled;
    if (enabled)
        m_owner->DoEnable(this);
    else
        m_owner->DoDisable(this);
}

DbgLogger& IactRep::Trace() const
{
    return DbgLog() << "IactRep[" << m_name << "]::";
}
