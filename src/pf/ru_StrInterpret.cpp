/*
 * Turns a text into what the screen shows, by the kind that Configure checked against one table
 * and stored. Convert either looks the text up as a language text or hands it to Reform, which
 * parses a date or time and writes its fields anew in the order of the kind's form.
 */
#include "pf/ru_StrInterpret.h"

#include "foundation/data_typ.h"
#include "foundation/logger.h"
#include "foundation/utils.h"
#include "foundation/values.h"
#include "zeq/value.h"

#include <algorithm>
#include <iterator>

namespace {

constexpr char nTypeSymbol[] = "S_SYMBOL";
constexpr char nTypeDateNorm[] = "S_DATE_NORM";
constexpr char nTypeDateUS[] = "S_DATE_US";
constexpr char nTypeDateIso[] = "S_DATE_ISO8601";
constexpr char nTypeTimeNorm[] = "S_TIME_NORM";
constexpr char nTypeTimeShort[] = "S_TIME_SHORT";

// In a form y, m and d stand for the fields of a date, H, M and S for those of a time of day.
struct Kind
{
    const char* name;
    const char* form; // empty: the text stays as it is
};

// Configure accepts the names in this table, and Convert uses its lookup without testing for the
// end. So m_kind must be in here, as its default is.
constexpr Kind kKinds[] = {
    {nTypeSymbol, ""},       {nTypeAuto, ""},          {nTypeDateNorm, "d.m.y"}, {nTypeDateUS, "m/d/y"},
    {nTypeDateIso, "y-m-d"}, {nTypeTimeNorm, "H:M:S"}, {nTypeTimeShort, "H:M"},
};

// Pads with zeros on the left: 7 with count 2 gives "07". The min keeps the unsigned subtraction
// from wrapping when the number is longer than count.
std::string Digits(int number, std::size_t count)
{
    const std::string text = std::to_string(number);
    return std::string(count - std::min(count, text.size()), '0') + text;
}

// What can't be read stays as it is.
std::string Reform(const std::string& input, std::string_view form)
{
    ymddate date = {};
    hmstime time = {};
    const Str text = input;
    // A "y" in the form chooses the date parser, its absence the one for times.
    if (form.empty() ||
        (form.find('y') != form.npos ? str_to_ymddate(&text, &date) : str_to_hmstime(&text, &time)) < 0)
        return input;

    // Letters outside the six are copied: year 2024, month 3, day 5 give "05.03.2024" for "d.m.y".
    std::string output;
    for (const char c : form)
        output += c == 'y'   ? Digits(date.year, 4)
                  : c == 'm' ? Digits(date.month, 2)
                  : c == 'd' ? Digits(date.day, 2)
                  : c == 'H' ? Digits(time.hours, 2)
                  : c == 'M' ? Digits(time.minutes, 2)
                  : c == 'S' ? Digits(time.seconds, 2)
                             : std::string(1, c);
    return output;
}

} // namespace

bool RuleStrInterpret::Configure(const std::vector<std::string>& values, unsigned start)
{
    if (!HasValues(values, start + 1, "RuleStrInterpret::Configure() failed -  needs "))
        return false;
    if (std::ranges::find(kKinds, values[start], &Kind::name) == std::end(kKinds)) {
        ErrLog() << "RuleStrInterpret::Configure() failed -  unknown type:" << values[start] << endl;
        return false;
    }
    m_kind = values[start];
    return true;
}

std::string RuleStrInterpret::Convert(const std::string& input)
{
    if (m_kind == nTypeSymbol)
        return DtFixMbText::GetText(input);
    return Literal(Reform(input, std::ranges::find(kKinds, m_kind, &Kind::name)->form));
}
