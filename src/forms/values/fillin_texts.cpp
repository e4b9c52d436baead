#include "forms/values/fillin_texts.h"

#include "foundation/data_typ.h"
#include "foundation/utils.h"
#include "foundation/values.h"
#include "zeq/value.h"

namespace {

constexpr char kNumber[] = "double";
constexpr char kLanguageKey[] = "string";
constexpr char kLiteral[] = "interpreted_string";

} // namespace

void FillinTexts::SetMask(const std::string& mask)
{
    if (mask.empty())
        return;
    m_decimals = MaskDecimals(mask);
    m_width = static_cast<int>(mask.size());
}

std::string FillinTexts::GetShown(const std::string& value) const
{
    if (type == kLanguageKey)
        return value;
    if (!IsNumber())
        return Literal(value);
    double number = 0;
    if (!ReadDouble(value, number)) // blank: the machine has not given a 0
        return Literal();
    return Literal(FixedText(unit ? unit->convertFromBaseUnit(number) : number, m_decimals));
}

LimitTexts FillinTexts::GetLimits(const std::string& info) const
{
    if (IsNumber())
        return GetLimitTexts(info, m_decimals, m_width, unit ? &*unit : nullptr);
    const Str text(info);
    Strpair limits;
    str_to_strpair(&text, &limits);
    return {ToString(limits.first), ToString(limits.second)};
}

std::optional<std::string> FillinTexts::GetEntered(const std::string& entry) const
{
    if (!IsNumber() && type != kLiteral)
        return entry;
    const std::string text = WithoutMark(entry);
    if (!IsNumber() || !unit)
        return text;
    const Str typed(text);
    double number = 0;
    if (str_to_double(&typed, &number) < 0) // also "6,5", which isn't 6
        return std::nullopt;
    return DtDouble::ValueToStr(unit->convertToBaseUnit(number));
}

bool FillinTexts::IsNumber() const
{
    return type == kNumber;
}
