#include "hw/hw_digout.h"

#include "foundation/logger.h"
#include "foundation/names.h"

HwDigout::HwDigout(const std::string& name, RuntimeIf* runtime)
    : HwChannel("HwDigout", name, runtime, HwSocket::Kind::Command)
{
}

bool HwDigout::SendCmd(HwSocket* /*socket*/, const std::string& key, const std::string& value)
{
    DbgLog() << "HwDigout[" << GetName() << "]::SendCmd state=" << m_state << endl;
    if (m_state != Idle)
        return false;
    Send(key, value);
    return true;
}

// Other commands are dropped.
void HwDigout::Send(const std::string& key, const std::string& value)
{
    if (key != nToggleState)
        return;
    m_state = Waiting;
    m_client.SetState(value == nStateActive);
}

void HwDigout::CheckPendCmd()
{
    // A form may have sent a command when the socket became active.
    if (m_state != Idle)
        return;
    if (std::string key, value; GetSocket().GetPendCmd(key, value))
        Send(key, value);
}

void HwDigout::IfDigoutOpen()
{
    DbgLog() << "HwDigout[" << GetName() << "]::IfDigoutOpen" << endl;
    m_state = Idle;
    const auto alive = Alive();
    ActivateSockets();
    if (!alive.expired())
        CheckPendCmd();
}

void HwDigout::IfDigoutClose()
{
    DbgLog() << "HwDigout[" << GetName() << "]::IfDigoutClose" << endl;
    m_state = Closed;
    DeactivateSockets();
}

void HwDigout::IfDigoutResponse(short code)
{
    if (code < 0) // a positive code is a consent
        ErrLog() << "failure: HwDigout::IfDigoutResponse() - val = " << code << " state = " << m_state
                 << endl;
    if (m_state == Waiting) { // also after a refusal: the machine may take the next command
        m_state = Idle;
        CheckPendCmd();
    }
}
