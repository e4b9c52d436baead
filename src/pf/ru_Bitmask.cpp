/*
 * Translates a state word into text by trying mask and value pairs in the order in which Configure
 * added them, one entry a call.
 */
#include "pf/ru_Bitmask.h"

#include "foundation/utils.h"

#include <algorithm>
#include <limits>

namespace {

// A state word has 32 bits: -2 is 0xFFFFFFFE, and a number beyond them sets all.
std::uint32_t ReadBits(const std::string& text)
{
    constexpr std::uint32_t kAll = std::numeric_limits<std::uint32_t>::max();
    const long long number = ReadInteger(text, 0);
    return number > kAll || number < -static_cast<long long>(kAll) ? kAll
                                                                   : static_cast<std::uint32_t>(number);
}

} // namespace

bool RuleBitmask::Configure(const std::vector<std::string>& values, unsigned start)
{
    // The count includes the values before start: with start 1 there must be 4.
    if (!HasValues(values, start + 3, "RuleBitmask::Configure() failed -  needs "))
        return false;
    m_entries.push_back({ReadBits(values[start]), ReadBits(values[start + 1]), values[start + 2]});
    return true;
}

std::string RuleBitmask::Convert(const std::string& input)
{
    const std::uint32_t bits = ReadBits(input);
    // With mask 6 and value 4, input 5 matches, since 5 & 6 is 4. Mask 0 with value 0 matches any
    // input, so entries after it are never reached.
    const auto entry = std::ranges::find_if(
        m_entries, [bits](const AssStrTriple& each) { return (bits & each.mask) == each.value; });
    return entry == m_entries.end() ? input : entry->text;
}
