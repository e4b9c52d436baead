#include "shell/kav_if.h"

#include "shell/kav_api.h"
#include "support/config_dir.h"
#include "support/log_catcher.h"
#include "support/test_window.h"
#include "zeq/kernel.h"
#include "zeq/machine.h"

#include <gmock/gmock.h>

#include <string>
#include <vector>

// The host hears the machine while the interface waits for the end of what a press has begun.
TEST(KavIf, MayBeDestroyedAgainWhileItWaitsForTheMachine)
{
    const AppConfig config({{"dlg", R"([DIALOG]
[WC_BUTTON = jog]
parent = base
AN_DIM = 100,100
)"}},
                           "", R"([pfPointerCbList = jog]
iact_name = jog
object_name = app.dlg.jog
val_cb_ass = go,stop,CB_PRESSED,CB_RELEASED,AN_STATE
)");
    const LogCatcher log;
    zeq::machine("reset\nnew ipointer jog");
    void* const handle = kav_create(nullptr);
    static_cast<KavIf*>(handle)->Start("panel", "texts.txt", config.Path().c_str(), {}, 0, 1, 1);
    zeq::advance(100);
    wxUIActionSimulator hand;
    hand.MouseMove(50, 50);
    TestWindow::Dispatch(20);
    hand.MouseDown();
    TestWindow::Dispatch();
    zeq::advance(0);
    zeq::requests();

    std::vector<std::string> heard;
    kernel_event callback{&heard, [](void* requests, void* panel) {
                              *static_cast<std::vector<std::string>*>(requests) = zeq::requests();
                              kav_destroy(panel);
                          }};
    kernel_event_trigger(nullptr, &callback, handle);
    kav_destroy(handle);
    EXPECT_THAT(heard, testing::ElementsAre("jog deliver stop"));
    hand.MouseUp();
    TestWindow::Dispatch();
    zeq::machine("reset");
}
