#include "pf/limit_texts.h"

#include "foundation/data_typ.h"
#include "foundation/utils.h"
#include "foundation/values.h"
#include "pf/unit_descriptor.h"
#include "zeq/value.h"

#include <algorithm>

LimitTexts GetLimitTexts(const std::string& info, int decimals, int width, const UnitDescriptor* unit)
{
    const Str text(info);
    dpnt limits{};
    if (str_to_dpnt(&text, &limits) < 0)
        return {Literal(), Literal()};

    const auto format = [&](double limit) {
        std::string shown = FixedText(unit ? unit->convertFromBaseUnit(limit) : limit, decimals);
        shown.resize(std::max(shown.size(), static_cast<std::size_t>(std::max(width, 0))), ' ');
        return Literal(shown);
    };
    return {format(limits.x), format(limits.y)};
}
