#include "pf/item_list.h"

#include "foundation/utils.h"
#include "foundation/values.h"

bool IsAppended(const mstr& before, const mstr& removed, const mstr& added, const mstr& now)
{
    if (added.count == 0 && removed.count == 0)
        return false;
    Mstr expected;
    mstr_diff(&before, &removed, &expected);
    for (int i = 0; i < added.count; ++i)
        mstr_add_elm(&expected, &added.elm[i]);
    return mstrrep_cmp(&expected, &now) == 0;
}

bool IsListed(const mstr& list, const str& item)
{
    const std::string name = str_text(&item);
    for (auto end = name.size(); end > 0 && end != std::string::npos;
         end = name.rfind(cComponentSep, end - 1)) {
        const Str whole(name.substr(0, end));
        if (mstrrep_find(&list, 0, &whole) < list.count)
            return true;
    }
    return false;
}
