#include "pf/item_list.h"

#include "foundation/utils.h"

void KeepOrder(const mstr& before, const mstr& now, Mstr& added, Mstr& removed)
{
    Mstr expected;
    mstr_diff(&before, &removed, &expected);
    for (int i = 0; i < added.count; ++i)
        mstr_add_elm(&expected, &added.elm[i]);
    if ((added.count > 0 || removed.count > 0) && mstrrep_cmp(&expected, &now) == 0)
        return;
    added = now;
    removed = before;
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
