#pragma once

#include <string>

#include "hw/hw_channel.h"
#include "pf/adapt.h"

// An analogue input of the machine: a measured value.
class HwAnain : public HwChannel, private cbiAnain
{
public:
    static HwBase* CreateHw(const std::string& name, RuntimeIf* runtime)
    {
        return new HwAnain(name, runtime);
    }

    HwAnain(const std::string& name, RuntimeIf* runtime);

private:
    adaptBase& GetClient() override { return m_client; }
    void IfAnainOpen() override;
    void IfAnainClose() override { DeactivateSockets(); }
    void IfAnainValue() override;

    adaptAnain<cbiAnain> m_client{this};
    double m_lastValue = 0;
};
