#pragma once

#include "foundation/name_map.h"

#include <string>
#include <string_view>
#include <utility>

// Class name to what makes its objects. The first registration of a name stays.
template <class Creator>
class Registry
{
public:
    // False when the name is taken.
    bool Register(const std::string& name, Creator creator)
    {
        return m_creators.try_emplace(name, std::move(creator)).second;
    }

    void Unregister(const std::string& name) { m_creators.erase(name); }

    // An empty one when the name is unknown.
    Creator Find(std::string_view name) const
    {
        const auto entry = m_creators.find(name);
        return entry == m_creators.end() ? Creator{} : entry->second;
    }

    // Appends the names in ascending order.
    void QueryNames(ListRdr<std::string>& names) const { ::QueryNames(m_creators, names); }

private:
    NameMap<Creator> m_creators;
};
