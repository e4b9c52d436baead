#pragma once

#include <optional>
#include <string>

#include "pf/job_queue.h"
#include "pf/socket_holder.h"

// The two buttons of a list that select all its items, and none. Either may be missing.
class SelectAll
{
public:
    // The event is the one on which the buttons act.
    SelectAll(PfBase* form, const std::string& event) : all(form), none(form), m_event(event) {}

    void AttachCbs()
    {
        all.AttachCb(m_event);
        none.AttachCb(m_event);
    }
    void Enable(bool isEnabled)
    {
        ::Enable(all, isEnabled);
        ::Enable(none, isEnabled);
    }
    // A list that has such a button is shown only together with it.
    bool AreShown() const { return (!all || all->IsActivated()) && (!none || none->IsActivated()); }

    // The kind of job that an event asks for.
    std::optional<Job_t::Kind> JobFor(const PfSocketIf* socket, const std::string& event) const
    {
        if (event == m_event && all == socket)
            return Job_t::SelAll;
        if (event == m_event && none == socket)
            return Job_t::DeselAll;
        return std::nullopt;
    }

    SocketHolder all, none;

private:
    const std::string m_event;
};
