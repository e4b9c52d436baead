#pragma once

#include <functional>
#include <optional>
#include <string>

#include "foundation/prop_container.h"

// Calls use(component, rest) for the component that the path begins with and gives its answer; nothing when
// the owner has no such component.
template <class Owner, class Use>
std::optional<bool> AtComponent(Owner& owner, const std::string& path, Use use)
{
    std::string first, rest;
    PropContainer* const component = owner.FindSubContainer(path, first, rest);
    if (!component)
        return std::nullopt;
    return use(*component, rest);
}

// The value that an action or a condition means: the text itself or, when it holds an "@", the attribute
// whose path stands behind that. A failed read is reported as "OWNER::PropGet(PATH) FAILURE" and leaves what
// the reader has left. An action keeps a ValuePassing until the value has arrived.
std::string TakeValue(const std::string& text,
                      const std::function<bool(const std::string& path, std::string& value)>& read,
                      const char* owner, const char* failure);
