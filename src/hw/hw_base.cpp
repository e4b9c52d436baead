#include "hw/hw_base.h"

#include "foundation/cb_server.h"
#include "hw/hwsocket.h"

void HwBase::Report(HwSocket& socket, std::initializer_list<const char*> events, const char* logged)
{
    const auto alive = Alive();
    for (const char* event : events) {
        socket.Evt(event);
        if (alive.expired())
            return;
    }
    if (pTheEventLogger)
        pTheEventLogger->TriggerEvt(m_name, logged);
}
