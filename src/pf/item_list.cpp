#include "pf/item_list.h"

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
