#pragma once

#include <cstdint>
#include <functional>
#include <utility>

// What `zeq::dispatch` works through. For the machine layer's own files.
namespace zeq {

/// One thing to do; false: there was nothing left to do.
using Step = std::function<bool()>;

/// Due time and number: steps are done in this order.
using Appointment = std::pair<std::int64_t, std::uint64_t>;

Appointment Schedule(std::int32_t ms, Step step);
void Cancel(const Appointment& appointment); ///< harmless when the step was done

/// Held while clients may be called. Whatever works through the agenda or changes the machine is refused
/// then.
class Working
{
public:
    Working() : m_before(s_now) { s_now = true; }
    ~Working() { s_now = m_before; }
    Working(const Working&) = delete;
    Working& operator=(const Working&) = delete;

    static bool Now() { return s_now; }

private:
    bool m_before;
    static bool s_now;
};

} // namespace zeq
