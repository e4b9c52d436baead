// The clock of the panel in the tests. Where the computer has too much to do it goes more slowly, so that the
// steps, the toolkit's timers and the simulated machine keep their order however long the panel waits for its
// turn.
#include <algorithm>
#include <atomic>
#include <cstdint>

#include <sys/syscall.h>
#include <time.h>
#include <unistd.h>

// Takes the place of the system's function in the whole program. A running interface asks for the time every
// 10 ms at least: what is more has been lost to others.
extern "C" int clock_gettime(clockid_t clock, timespec* time) noexcept
{
    constexpr std::int64_t kSecond = 1'000'000'000, kLongest = kSecond / 100; // ns
    const auto result = static_cast<int>(syscall(SYS_clock_gettime, clock, time));
    if (clock != CLOCK_MONOTONIC)
        return result;
    const std::int64_t now = time->tv_sec * kSecond + time->tv_nsec;
    static std::atomic last = now, shown = now;
    const std::int64_t present = shown += std::clamp<std::int64_t>(now - last.exchange(now), 0, kLongest);
    *time = {present / kSecond, present % kSecond};
    return 0;
}
