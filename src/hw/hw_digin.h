#pragma once

#include <string>

#include "hw/hw_channel.h"
#include "pf/adapt.h"

// A digital input of the machine: a key that the operator presses and releases.
class HwDigin : public HwChannel, private cbiDigin
{
public:
    static HwBase* CreateHw(const std::string& name, RuntimeIf* runtime)
    {
        return new HwDigin(name, runtime);
    }

    HwDigin(const std::string& name, RuntimeIf* runtime);

private:
    adaptBase& GetClient() override { return m_client; }
    void IfDiginOpen() override;
    void IfDiginClose() override { DeactivateSockets(); }
    void IfDiginState() override;

    adaptDigin<cbiDigin> m_client{this};
    unsigned m_lastState = 0;
};
