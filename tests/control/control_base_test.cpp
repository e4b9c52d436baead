#include "control/control_base.h"

#include "control/control_fact.h"
#include "support/log_catcher.h"
#include "support/test_control.h"
#include "support/test_ctrl_runtime.h"

#include <gtest/gtest.h>

#include <memory>

TEST(ControlFact, MakesTheControlRegisteredFirst)
{
    ControlFact::ClassInit();
    TestCtrlRuntime runtime;
    NamedObj owner(nullptr, "panel");
    LogCatcher log;
    const auto create = [](CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name) -> CtrlBase* {
        return new TestControl(runtime, owner, name);
    };
    pTheControlFactory->Register("CC_TEST", create);
    pTheControlFactory->Register(
        "CC_TEST", [](CtrlRuntimeIf*, NamedObj*, const std::string&) -> CtrlBase* { return nullptr; });
    pTheControlFactory->Register("CC_APP", create);
    const std::unique_ptr<CtrlBase> control(pTheControlFactory->Create("CC_TEST", &runtime, &owner, "test"));
    ASSERT_TRUE(control);
    EXPECT_EQ(control->GetFullName(), "panel.test");
    std::vector<std::string> classes = {"before"};
    pTheControlFactory->QueryControlClasses(classes);
    EXPECT_EQ(classes, (std::vector<std::string>{"before", "CC_APP", "CC_TEST"}));
    EXPECT_EQ(log.Take(), "");

    EXPECT_EQ(pTheControlFactory->Create("CC_NONE", &runtime, &owner, "test"), nullptr);
    EXPECT_EQ(log.Take(), "ControlFact: can't create Control ->test<- from class CC_NONE\n");
    ControlFact::ClassDeinit();
}

TEST(CtrlBase, TellsItsEventsToTheirClients)
{
    class Client : public StdCbBase
    {
        void Execute(const std::string& source, const std::string& event) override
        {
            Protocol::Add(source + ' ' + event);
        }
    } client;
    Protocol told;
    TestCtrlRuntime runtime;
    NamedObj owner(nullptr, "panel");
    TestControl control(&runtime, &owner, "flag");
    EXPECT_FALSE(control.AttachCbClient(&client, "CB_PRESSED", false));
    EXPECT_TRUE(control.AttachCbClient(&client, "EV_FLAG_ON", false));
    EXPECT_TRUE(control.AttachCbClient(&client, "EV_FLAG_ON", true));
    control.Raise("EV_FLAG_ON");
    EXPECT_EQ(told.Take(), "panel.flag EV_FLAG_ON;");
    control.DetachCbClient(&client);
    control.Raise("EV_FLAG_ON");
    EXPECT_EQ(told.Take(), "");
}
