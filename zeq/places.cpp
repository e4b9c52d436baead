#include "zeq/places.h"

#include "zeq/commands.h"
#include "zeq/interactor.h"
#include "zeq/value.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <optional>
#include <stdexcept>

namespace zeq {

namespace {

// `field` is empty for the interactor's own value.
struct Place
{
    InteractorPtr iact;
    std::string item, field;
};

Place FindPlace(std::string_view text)
{
    const std::size_t slash = text.find('/'), last = text.rfind('/');
    Place place{FindInteractor(text.substr(0, slash)), {}, {}};
    if (!place.iact)
        throw std::invalid_argument("unknown interactor");
    const bool isField = slash != last;
    if (isField) {
        place.item = Resolve(std::string(text.substr(slash + 1, last - slash - 1)));
        place.field = text.substr(last + 1);
    }
    if (!HasWord(isField ? "ilistbrowser isheet" : "istrdisplay istrfillin ianain", place.iact->kind->name))
        throw std::invalid_argument("not for this kind of interactor");
    return place;
}

using Numbers = std::vector<double>;

std::optional<Numbers> ReadNumbers(const std::string& text)
{
    Numbers numbers;
    for (const std::string& part : Split(text)) {
        const str lent = Lend(part);
        if (str_to_double(&lent, &numbers.emplace_back()) < 0)
            return std::nullopt;
    }
    return numbers.empty() ? std::nullopt : std::optional(numbers);
}

Numbers TakeNumbers(const std::string& word)
{
    std::optional<Numbers> numbers = ReadNumbers(word);
    if (!numbers)
        numbers = ReadNumbers(ReadPlace(word));
    if (!numbers)
        throw std::invalid_argument("no number: " + word);
    return *numbers;
}

double Round(double number, double digits)
{
    const double shift = std::pow(10, digits);
    return std::round(number * shift) / shift;
}

constexpr struct
{
    std::string_view word;
    double (*reckon)(double before, double operand);
} kOperators[] = {
    {"+", [](double a, double b) { return a + b; }},
    {"-", [](double a, double b) { return a - b; }},
    {"*", [](double a, double b) { return a * b; }},
    {"/", [](double a, double b) { return a / b; }},
    {"min", [](double a, double b) { return std::min(a, b); }},
    {"max", [](double a, double b) { return std::max(a, b); }},
    {"round", Round},
};

double IsIn(const Numbers& point, const Numbers& rect)
{
    if (point.size() != 2 || rect.size() != 4)
        throw std::invalid_argument("a point in a rectangle expected");
    return point[0] >= rect[0] && point[1] >= rect[1] && point[0] <= rect[2] && point[1] <= rect[3];
}

// Part by part. The shorter list begins anew, so that a single number goes with each part of the other.
Numbers Apply(const std::string& word, const Numbers& before, const Numbers& operand)
{
    if (word == "in")
        return {IsIn(before, operand)};
    const auto known = std::ranges::find_if(kOperators, [&](const auto& op) { return op.word == word; });
    if (known == std::end(kOperators))
        throw std::invalid_argument("unknown operator: " + word);
    Numbers result(std::max(before.size(), operand.size()));
    if (result.size() % before.size() != 0 || result.size() % operand.size() != 0)
        throw std::invalid_argument("lists of different length");
    for (std::size_t i = 0; i < result.size(); ++i)
        result[i] = known->reckon(before[i % before.size()], operand[i % operand.size()]);
    return result;
}

std::string ToText(const Numbers& numbers)
{
    std::string text;
    for (const double number : numbers) {
        if (!std::isfinite(number))
            throw std::invalid_argument("no finite result");
        str written;
        str_init(&written);
        double_to_str(&written, number + 0.0); // which makes 0 of a negative one
        (text += text.empty() ? "" : ",") += str_text(&written);
        str_term(&written);
    }
    return text;
}

} // namespace

std::string ReadPlace(std::string_view text)
{
    const Place place = FindPlace(text);
    if (place.field.empty())
        return place.iact->Value("value");
    for (const Row& row : place.iact->items.Values("", place.item))
        if (const std::string* const value = row.Find(place.field))
            return *value;
    throw std::invalid_argument("no such field");
}

void WritePlace(std::string_view text, const std::string& value)
{
    const Place place = FindPlace(text);
    if (place.field.empty())
        return Set(*place.iact, "value", value);
    Row row;
    row.Set("ItemName", place.item);
    row.Set(place.field, value);
    if (!place.iact->items.Update(row))
        throw std::invalid_argument("no such item");
    Report(*place.iact, &cltpspec::value, {place.item});
}

std::string Resolve(std::string text)
{
    return text.starts_with('@') ? ReadPlace(std::string_view(text).substr(1)) : text;
}

std::string ResolveParts(std::string_view list)
{
    if (list.find('@') == list.npos)
        return std::string(list);
    std::string resolved;
    for (const std::string& part : Split(list))
        resolved += Resolve(part) + ',';
    resolved.pop_back();
    return resolved;
}

void Reckon(std::string_view rest)
{
    const std::string place = TakeWord(rest);
    Numbers result = TakeNumbers(TakeWord(rest));
    while (!rest.empty()) {
        const std::string op = TakeWord(rest);
        result = Apply(op, result, TakeNumbers(TakeWord(rest)));
    }
    WritePlace(place, ToText(result));
}

} // namespace zeq
