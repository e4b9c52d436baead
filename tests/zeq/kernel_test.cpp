#include "zeq/kernel.h"

#include <gtest/gtest.h>

#include <string>

namespace {

// An event and a timer that write down when they run, as often as `again` says.
struct Clockwork
{
    Clockwork()
    {
        tmr_init(&timer, this, [](void* context, void* fired) {
            auto& self = *static_cast<Clockwork*>(context);
            EXPECT_EQ(fired, &self.timer);
            EXPECT_EQ(self.timer.state, 0);
            self.Note("timer");
            if (self.again-- > 0)
                kernel_timer_arm(&self.timer);
        });
    }
    ~Clockwork()
    {
        tmr_term(&timer);
        kernel_event_kill(this, &event);
    }

    void Note(const char* what)
    {
        told += what + std::string(" ") + std::to_string(platform_getclock() - start) + ';';
        EXPECT_EQ(zeq::dispatch(), 0) << "not inside a callback";
    }

    std::uint32_t start = (zeq::advance(0), platform_getclock());
    int again = 0;
    std::string told;
    tmr timer;
    kernel_event event{this, [](void* context, void* argument) {
                           auto& self = *static_cast<Clockwork*>(context);
                           self.Note(static_cast<const char*>(argument));
                           if (self.again-- > 0)
                               kernel_event_trigger(&self, &self.event, argument);
                       }};
    char a[2] = "a", b[2] = "b";
};

TEST(Kernel, EventsRunOnceFromDispatch)
{
    Clockwork clockwork;
    kernel_event_trigger(&clockwork, &clockwork.event, clockwork.a);
    kernel_event_trigger(&clockwork, &clockwork.event, clockwork.b); // it waits already
    EXPECT_EQ(clockwork.told, "");
    EXPECT_EQ(zeq::dispatch(), 1);
    EXPECT_EQ(clockwork.told, "a 0;");
    EXPECT_EQ(zeq::dispatch(), 0);

    kernel_event_trigger(&clockwork, &clockwork.event, clockwork.a);
    kernel_event_kill(&clockwork, &clockwork.event);
    kernel_event_kill(&clockwork, &clockwork.event);
    EXPECT_EQ(zeq::dispatch(), 0);

    clockwork.again = 2;
    kernel_event_trigger(&clockwork, &clockwork.event, clockwork.b);
    zeq::advance(0);
    EXPECT_EQ(clockwork.told, "a 0;b 0;b 0;b 0;");
}

TEST(Kernel, AnEndlessEventLeavesTheTimersTheirTurn)
{
    Clockwork clockwork, endless;
    endless.again = 1'000'000;
    kernel_event_trigger(&endless, &endless.event, endless.a);
    EXPECT_EQ(zeq::dispatch(), 1000);
    clockwork.timer.period = 0; // counts as 1
    kernel_timer_arm(&clockwork.timer);
    EXPECT_EQ(zeq::dispatch(), 1000);
    endless.again = 0;
    zeq::advance(1);
    EXPECT_EQ(clockwork.told, "timer 1;");
}

TEST(Kernel, TimersFireInTheOrderOfTime)
{
    Clockwork clockwork;
    EXPECT_EQ(clockwork.timer.period, 10'000);
    clockwork.timer.period = 30;
    clockwork.again = 2;
    kernel_timer_arm(&clockwork.timer);
    zeq::advance(20);
    kernel_timer_arm(&clockwork.timer); // the period starts anew
    EXPECT_NE(clockwork.timer.state, 0);
    zeq::advance(29);
    EXPECT_EQ(clockwork.told, "");
    zeq::advance(1000);
    EXPECT_EQ(clockwork.told, "timer 50;timer 80;timer 110;");
    EXPECT_EQ(platform_getclock() - clockwork.start, 1049u);

    kernel_timer_arm(&clockwork.timer);
    kernel_timer_disarm(&clockwork.timer);
    zeq::advance(1000);
    EXPECT_EQ(clockwork.told, "timer 50;timer 80;timer 110;");
}

TEST(Kernel, WaitingEventsCanBeRunAtOnce)
{
    Clockwork first, second;
    first.again = 1;
    kernel_event_trigger(&first, &first.event, first.a);
    kernel_event_trigger(&second, &second.event, second.b);
    zeq::runKernelEvents();
    EXPECT_EQ(first.told + second.told, "a 0;a 0;b 0;");
    EXPECT_EQ(zeq::dispatch(), 0);
}

} // namespace
