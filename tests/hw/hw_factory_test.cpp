/*
 * Checks that of two creators registered under one name the first stays in force, and that an
 * unregistered name yields null and one logged failure.
 */
#include "hw/HwFactory.h"

#include "support/log_catcher.h"
#include "support/test_hw.h"
#include "support/test_runtime.h"

#include <gtest/gtest.h>

#include <memory>

TEST(HwFactory, MakesTheObjectRegisteredFirst)
{
    HwFactory::ClassInit();
    TestRuntime runtime;
    LogCatcher log;
    pTheHwFactory->Register("HwTest", TestHw::CreateHw);
    // This creator returns null, so the ASSERT_TRUE below would fail if it took the place of the
    // first.
    pTheHwFactory->Register("HwTest", [](const std::string&, RuntimeIf*) -> HwBase* { return nullptr; });
    const std::unique_ptr<HwBase> key(pTheHwFactory->Create("HwTest", "panel.key", &runtime));
    ASSERT_TRUE(key);
    EXPECT_EQ(key->GetName(), "panel.key");
    EXPECT_EQ(log.Take(), "");

    pTheHwFactory->Unregister("HwTest");
    EXPECT_EQ(pTheHwFactory->Create("HwTest", "panel.key", &runtime), nullptr);
    EXPECT_EQ(log.Take(), "HwFactory: failure - can't create HardwareObject class ->HwTest<-\n");
    HwFactory::ClassDeinit();
}
