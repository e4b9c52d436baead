#pragma once

#include <string>

#include "hw/hw_channel.h"
#include "pf/adapt.h"

// A digital output of the machine: a lamp that forms switch with "AN_TOGGLE_STATE". One change is out at a
// time; of those that come meanwhile, the newest waits in the socket.
class HwDigout : public HwChannel, private cbiDigout
{
public:
    static HwBase* CreateHw(const std::string& name, RuntimeIf* runtime)
    {
        return new HwDigout(name, runtime);
    }

    HwDigout(const std::string& name, RuntimeIf* runtime);

    bool SendCmd(HwSocket* socket, const std::string& key, const std::string& value) override;

private:
    enum State { Closed = 0, Waiting = 1, Idle = 2 };

    adaptBase& GetClient() override { return m_client; }
    void IfDigoutOpen() override;
    void IfDigoutClose() override;
    void IfDigoutResponse(short code) override;
    void IfDigoutState() override {}

    void Send(const std::string& key, const std::string& value);
    void CheckPendCmd();

    adaptDigout<cbiDigout> m_client{this};
    State m_state = Closed;
};
