#pragma once

#include <optional>
#include <string>
#include <utility>

#include "pf/iact_rep.h"

// What an operator has entered, on its way to the machine. It keeps its text apart from the one that is
// shown: a value that arrives from the machine meanwhile must not be sent back in place of the entry.
class PendingValue
{
public:
    explicit PendingValue(IactRep& connection) : m_connection(connection) {}

    // Goes out at once or after the answer that is awaited. An entry that still waits is replaced. What the
    // operator has confirmed takes WhenHidden::Send.
    void Send(const std::string& value, WhenHidden whenHidden = WhenHidden::Drop)
    {
        m_value = value;
        m_isPending = true;
        m_connection.EvUser(whenHidden);
    }
    // Skips a value that equals the last one. One that still waits is signalled again: it may have come while
    // the page was closed.
    void SendNew(const std::string& value, WhenHidden whenHidden = WhenHidden::Drop)
    {
        if (m_isPending || value != m_value)
            Send(value, whenHidden);
    }

    // For ProcessAction: the entry that waits, once.
    std::optional<std::string> Take()
    {
        return std::exchange(m_isPending, false) ? std::optional(m_value) : std::nullopt;
    }

    bool IsPending() const { return m_isPending; }
    // It isn't sent any more. False: none waited.
    bool Drop() { return std::exchange(m_isPending, false); }
    void Clear() // and SendNew takes the same value again
    {
        Drop();
        m_value.clear();
    }

private:
    IactRep& m_connection;
    std::string m_value; // stays after it was sent
    bool m_isPending = false;
};
