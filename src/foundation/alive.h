#pragma once

#include <memory>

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
