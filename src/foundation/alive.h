#pragma once

#include <memory>
#include <utility>

// Base of whatever a callback may delete. Take Alive() before calling out, and touch no member once it has
// expired.
class Living
{
protected:
    Living() = default;
    // A copy has a life of its own.
    Living(const Living&) {}
    Living& operator=(const Living&) { return *this; }
    ~Living() = default;

    std::weak_ptr<const void> Alive() const
    {
        if (!m_life)
            m_life = std::make_shared<char>();
        return m_life;
    }

private:
    mutable std::shared_ptr<const void> m_life; // made on first use: most objects are never asked
};

// Counts a call that is under way in a member of an object, which may go before the call ends.
class CountedCall
{
public:
    CountedCall(int& count, std::weak_ptr<const void> alive) : m_count(count), m_alive(std::move(alive))
    {
        ++m_count;
    }
    ~CountedCall()
    {
        if (!OwnerGone())
            --m_count;
    }
    CountedCall(const CountedCall&) = delete;
    CountedCall& operator=(const CountedCall&) = delete;

    bool OwnerGone() const { return m_alive.expired(); }

private:
    int& m_count;
    std::weak_ptr<const void> m_alive;
};
