#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "pf/key_table.h"

// A configured table of lists, whose first value is a key: the values of the first entry that fits. Without
// one there are no values. A faulty entry is an error line of the caller each time that it is passed.
template <class Fits>
std::vector<std::string> FindEntry(const std::vector<std::string>& table, ValueCount needed,
                                   std::string_view caller, Fits fits)
{
    std::vector<std::string> values;
    for (const std::string& entry : table)
        if (GetValues(entry, needed, caller, entry, values) && fits(values[0]))
            return values;
    return {};
}
