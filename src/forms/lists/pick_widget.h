#pragma once

#include <optional>
#include <string>

#include "foundation/utils.h"
#include "pf/socket_holder.h"

// A widget with several items, of which the operator picks one: an event tells it, an attribute names the
// item.
class PickWidget : public SocketHolder
{
public:
    using SocketHolder::SocketHolder;

    void AttachCb() { SocketHolder::AttachCb(event); }
    // What was picked, when this is that event.
    std::optional<std::string> GetPicked(const PfSocketIf* socket, const std::string& name) const
    {
        if (name != event || !(*this == socket))
            return std::nullopt;
        std::string item;
        (*this)->GetValue(attribute, item);
        return item.substr(0, item.find(cValListSep));
    }

    std::string event;     // "sel_event_name"
    std::string attribute; // "sel_prop_name"
};
