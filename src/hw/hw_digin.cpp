#include "hw/hw_digin.h"

#include "foundation/logger.h"
#include "foundation/names.h"

HwDigin::HwDigin(const std::string& name, RuntimeIf* runtime)
    : HwChannel("HwDigin", name, runtime, HwSocket::Kind::Key)
{
}

// The state that the input has when it opens is where it starts, not a press.
void HwDigin::IfDiginOpen()
{
    if (unsigned state; m_client.GetState(&state) == 0)
        m_lastState = state;
    ActivateSockets();
}

void HwDigin::IfDiginState()
{
    unsigned state = 0;
    if (m_client.GetState(&state) != 0)
        state = m_lastState;
    DbgLog() << "HwDigin State[" << GetName() << "] = " << state << endl;
    if (state == m_lastState)
        return;
    m_lastState = state;

    // The event logger hears of a press as it does of a release.
    if (state == 0)
        Report(GetSocket(), {nCBReleased, nCBActivated}, nCBActivated);
    else
        Report(GetSocket(), {state == 1 ? nCBPressed : nCBReleased}, nCBActivated);
}
