/*
 * Steps the kernel's clock by hand and compares which callbacks ran in each stretch, so a call
 * that comes too early or too late shows.
 */
#include "pf/retry.h"

#include "zeq/kernel.h"

#include <gtest/gtest.h>

#include <memory>
#include <string>

// Each waits for a second of its own, whoever else does, and whoever goes meanwhile.
TEST(Retry, AsksASecondAfterTheRefusal)
{
    std::string asked;
    std::unique_ptr<Retry> ending, last;
    Retry first([&] { asked += 'a'; });
    ending = std::make_unique<Retry>([&] {
        asked += 'b';
        ending.reset();
        last->End();
    });
    last = std::make_unique<Retry>([&] { asked += 'c'; });
    const auto after = [&](int ms) {
        zeq::advance(ms);
        return std::exchange(asked, {});
    };

    EXPECT_TRUE(first.Later());
    EXPECT_EQ(after(400), "");
    ending->Later();
    last->Later();
    EXPECT_FALSE(first.Later()); // waits already
    EXPECT_EQ(after(599), "");
    EXPECT_EQ(after(1), "a");
    // False again, yet this call starts a new wait: asked at 1000 ms, a comes at 2000. After End()
    // the answer is true.
    EXPECT_FALSE(first.Later());
    // At 1400 ms b ends last, which is due at the same moment, so no c follows.
    EXPECT_EQ(after(400), "b");
    EXPECT_EQ(after(600), "a");
    EXPECT_EQ(after(5000), "");

    first.Later();
    last->Later();
    first.End();
    EXPECT_EQ(after(1000), "c");
    EXPECT_TRUE(first.Later());
}
