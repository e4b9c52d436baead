#pragma once

#include "foundation/list_rdr.h"

#include <functional>
#include <map>
#include <string>

// Values by name, in ascending order of the names' bytes.
template <class Value>
using NameMap = std::map<std::string, Value, std::less<>>;

// Appends the names.
template <class Value>
void QueryNames(const NameMap<Value>& map, ListRdr<std::string>& names)
{
    for (const auto& [name, value] : map)
        names.push_back(name);
}
