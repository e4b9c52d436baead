#include "foundation/log_value.h"

#include "foundation/names.h"
#include "foundation/utils.h"

#include <algorithm>

namespace {

// One of these carries the keys of an on-screen keyboard or the text of a field, passwords included.
constexpr std::string_view kTyped[] = {nCommDisplayKeyText, nKeyToken, nCommAutoText, nDisplayText};

int passing = 0;
bool secret = false;

} // namespace

bool HoldsTyping(std::string_view path)
{
    return std::ranges::find(kTyped, path.substr(path.rfind(cComponentSep) + 1)) != std::end(kTyped);
}

std::string_view LogValue(std::string_view path, std::string_view value)
{
    return secret || HoldsTyping(path) ? std::string_view() : value;
}

ValuePassing::ValuePassing()
{
    ++passing;
}

ValuePassing::~ValuePassing()
{
    if (--passing == 0)
        secret = false;
}

void ValuePassing::GivesSecret()
{
    secret = passing != 0;
}
