#include "hw/hw_anain.h"

#include "foundation/logger.h"
#include "foundation/names.h"

HwAnain::HwAnain(const std::string& name, RuntimeIf* runtime)
    : HwChannel("HwAnain", name, runtime, HwSocket::Kind::Value)
{
}

// The socket keeps the value that was raised last: forms read a new one when they hear of it.
void HwAnain::IfAnainOpen()
{
    if (double value; m_client.GetValue(&value) == 0)
        m_lastValue = value;
    ActivateSockets();
}

void HwAnain::IfAnainValue()
{
    double value = 0;
    const bool isRead = m_client.GetValue(&value) == 0;
    DbgLog() << "HwAnain Value[" << GetName() << "] = " << (isRead ? value : m_lastValue) << endl;
    if (!isRead || value == m_lastValue)
        return;
    m_lastValue = value;
    GetSocket().SetNumber(value);
    Report(GetSocket(), {nCBValChg}, nCBValChg);
}
