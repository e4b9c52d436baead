#ifndef TEST_HW_H
#define TEST_HW_H

#include "hw/hw_base.h"
#include "support/protocol.h"

#include <string>

// A hardware object without a channel. It tells the protocol its calls and takes commands while accepts is
// set.
class TestHw : public HwBase
{
public:
    using HwBase::HwBase;

    static HwBase* CreateHw(const std::string& name, RuntimeIf* runtime) { return new TestHw(name, runtime); }

    bool InitComplete() override
    {
        Protocol::Add(GetName() + ".InitComplete");
        return true;
    }
    bool SendCmd(HwSocket* /*socket*/, const std::string& key, const std::string& value) override
    {
        Protocol::Add(GetName() + ".Send " + key + '=' + value);
        return accepts;
    }
    void SetAttr(const std::string& key, const std::string& value) override
    {
        Protocol::Add(GetName() + '.' + key + '=' + value);
    }
    void ConfigEnd() override { Protocol::Add(GetName() + ".ConfigEnd"); }

    bool accepts = true;
};

#endif
