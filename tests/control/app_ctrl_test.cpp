#include "control/app_ctrl.h"

#include "control_test.h"
#include "zeq/kernel.h"
#include "zeq/machine.h"

TEST_F(ControlTest, AppFollowsTheTextsOfTheMachine)
{
    zeq::machine("reset\nnew istrdisplay loading");
    const auto control = Make<AppControl>("iact_name = loading");
    Listen(*control, "EV_FLAG_ON");
    Listen(*control, "EV_FLAG_OFF");
    const struct
    {
        const char *text, *told, *flag;
    } steps[] = {
        {"INACTIVE", "", "S_NO"}, // it is clear already
        {"ACTIVE", "panel.control.EV_FLAG_ON;", "S_YES"},
        {"ACTIVE", "", "S_YES"},
        {"", "", "S_YES"},
        {"inactive", "", "S_YES"},
        {"INACTIVE ", "", "S_YES"},
        {"INACTIVE", "panel.control.EV_FLAG_OFF;", "S_NO"},
    };
    for (const auto& [text, expected, flag] : steps) {
        SCOPED_TRACE(text);
        zeq::machine(std::string("set loading value ") + text);
        zeq::advance(0);
        EXPECT_EQ(told.Take(), expected);
        EXPECT_EQ(Get(*control, "AN_FLAG"), flag);
    }
    EXPECT_FALSE(control->PropSet("AN_FLAG", "S_YES"));
    EXPECT_EQ(Get(*control, "iact_name"), "refused");
    zeq::machine("reset");
}
