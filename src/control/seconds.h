#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

// The period of a kernel timer, at most the longest that it knows: some 24 days.
constexpr std::int32_t ToPeriod(int seconds)
{
    return static_cast<std::int32_t>(
        std::min<std::int64_t>(std::int64_t{seconds} * 1000, std::numeric_limits<std::int32_t>::max()));
}
