#include "foundation/log_value.h"

#include "foundation/names.h"
#include "foundation/utils.h"

#include <algorithm>

namespace {

// One of these carries the keys of an on-screen keyboard or the text of a field, passwords included.
constexpr std::string_view kTyped[] = {nCommDisplayKeyText, nKeyToken, nCommAutoText};

} // namespace

std::string_view LogValue(std::string_view path, std::string_view value)
{
    const std::string_view name = path.substr(path.rfind(cComponentSep) + 1);
    return std::ranges::find(kTyped, name) == std::end(kTyped) ? value : std::string_view();
}
