#include "hw/hw_channel.h"

#include "foundation/logger.h"
#include "foundation/values.h"
#include "pf/adapt.h"
#include "pf/key_table.h"

HwChannel::HwChannel(const char* className, const std::string& name, RuntimeIf* runtime, HwSocket::Kind kind)
    : HwBase(name, runtime), m_className(className), m_kind(kind)
{
    DbgLog() << m_className << "::" << m_className << endl;
}

void HwChannel::SetAttr(const std::string& key, const std::string& value)
{
    SetKey(m_className, key, value, {{nIfName, m_interactor}});
}

void HwChannel::ConfigEnd()
{
    if (!m_socket)
        m_socket = std::make_unique<HwSocket>(GetSocketreg(), GetName(), this, m_kind);
    GetClient().Attach(Str(m_interactor));
}

void HwChannel::ActivateSockets()
{
    DbgLog() << m_className << "::ActivateSockets" << endl;
    m_socket->Activate();
}

void HwChannel::DeactivateSockets()
{
    DbgLog() << m_className << "::DeactivateSockets" << endl;
    m_socket->Deactivate();
}
