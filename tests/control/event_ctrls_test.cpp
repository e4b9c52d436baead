// The controls that hear what operator and hardware do.
#include "control/log_ctrl.h"
#include "control/timeout_ctrl.h"
#include "control_test.h"
#include "zeq/kernel.h"

#include <regex>

namespace {

class EventCtrls : public ControlTest
{
protected:
    EventCtrls() { EventLogger::ClassInit(); }
    ~EventCtrls() override { EventLogger::ClassDeinit(); }

    LogCatcher output;
};

} // namespace

TEST_F(EventCtrls, LogWritesALineForEachEvent)
{
    const auto control = Make<LogCtrl>("exclude_event = CB_RELEASED");
    pTheEventLogger->TriggerEvt("panel.before", "CB_PRESSED");
    for (int time = 0; time < 2; ++time)
        control->PropSet("CN_LOGGING", "S_YES");
    EXPECT_EQ(output.Take(), "========== LOGGING ON ==========\n");

    pTheEventLogger->TriggerEvt("panel.press.main.stop", "CB_PRESSED");
    pTheEventLogger->TriggerEvt("panel.press.main.stop", "CB_RELEASED");
    pTheEventLogger->TriggerEvt("pedal", "CB_RELEASED_LONG");
    const std::string time = R"(\(\d{4}/\d\d/\d\d \d\d:\d\d:\d\d\))";
    const std::string lines = output.Take();
    EXPECT_TRUE(std::regex_match(lines, std::regex("LOGGER" + time + " obj=press.main.stop ev=CB_PRESSED\n" +
                                                   "LOGGER" + time + " obj=pedal ev=CB_RELEASED_LONG\n")))
        << lines;

    control->PropSet("prefix", "");
    pTheEventLogger->TriggerEvt("a", "b");
    EXPECT_EQ(output.Take()[0], '(');
    for (int times = 0; times < 2; ++times)
        control->PropSet("CN_LOGGING", "S_NO");
    pTheEventLogger->TriggerEvt("a", "b");
    EXPECT_EQ(output.Take(), "========== LOGGING OFF ==========\n");
    EXPECT_EQ(Get(*control, "CN_LOGGING"), "refused");
}

TEST_F(EventCtrls, TimeoutComesWhenNobodyDoesAnything)
{
    const auto control = Make<TimeoutControl>("timeout_time = 30");
    Listen(*control, "EV_TIMEOUT");
    zeq::advance(100000);
    control->PropSet("CN_START_TIMER", "S_YES");
    control->PropSet("timeout_time", "60"); // too late
    for (int time = 0; time < 4; ++time) {
        zeq::advance(29000);
        pTheEventLogger->TriggerEvt("item", "CB_PRESSED"); // no name of the run-time's is in front
        EXPECT_EQ(output.Take(), "Event obj=item ev=CB_PRESSED\n");
    }
    zeq::advance(29999);
    EXPECT_EQ(told.Take(), "");
    zeq::advance(1);
    EXPECT_EQ(told.Take(), "panel.control.EV_TIMEOUT;");
    EXPECT_EQ(output.Take(), "Timeout\n");
    pTheEventLogger->TriggerEvt("item", "CB_PRESSED");
    zeq::advance(100000);
    EXPECT_EQ(told.Take() + output.Take(), "");

    control->PropSet("CN_START_TIMER", "S_YES");
    control->PropSet("CN_START_TIMER", "S_NO");
    zeq::advance(100000);
    EXPECT_EQ(told.Take(), "");
}

TEST_F(EventCtrls, TimeoutNeedsATime)
{
    const auto control = Make<TimeoutControl>("");
    Listen(*control, "EV_TIMEOUT");
    for (const char* time : {"0", "-5", "soon"}) {
        EXPECT_TRUE(control->PropSet("timeout_time", time));
        EXPECT_EQ(output.Take(), "TimeoutControl::PropSet failed time==0\n");
    }
    control->PropSet("CN_START_TIMER", "S_YES");
    EXPECT_EQ(output.Take(), "TimeoutControl::Start failed - no timeout_time\n");
    zeq::advance(100000);
    EXPECT_EQ(told.Take(), "");

    control->PropSet("timeout_time", "99999999"); // more than a timer can hold
    control->PropSet("CN_START_TIMER", "S_YES");
    zeq::advance(100000);
    EXPECT_EQ(told.Take(), "");
}
