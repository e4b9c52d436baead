#pragma once

#include <cstdint>
#include <functional>
#include <utility>

// Asks the machine again for what it has refused: a busy one grants a second later what it can't grant now.
// Only for what a form needs of itself. A press or an entry of the operator isn't repeated: the refusal
// answers it.
class Retry
{
public:
    explicit Retry(std::function<void()> ask) : m_ask(std::move(ask)) {}
    ~Retry() { End(); }
    Retry(const Retry&) = delete;
    Retry& operator=(const Retry&) = delete;

    // Asks in a second. True at the first refusal: the others need no error line, since a machine may refuse
    // for ever.
    bool Later();
    bool IsWaiting() const { return m_isWaiting; }
    bool IsRefused() const { return m_isRefused; }
    void End(); // the machine has granted it, or nobody wants it any more

private:
    class Timer;
    static Timer& GetTimer();

    const std::function<void()> m_ask;
    bool m_isRefused = false; // since the last End
    bool m_isWaiting = false;
    std::uint32_t m_due = 0; // by the machine's clock
};
