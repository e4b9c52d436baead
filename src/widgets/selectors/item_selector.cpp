#include "widgets/selectors/item_selector.h"

#include "foundation/data_typ.h"
#include "foundation/logger.h"
#include "foundation/utils.h"

#include <vector>

ItemSelector::ItemSelector(const WidgetDscr& dscr, NamedObj* owner, const std::string& name,
                           const char* errorSource)
    : ItemContainer(dscr, owner, name), m_errorSource(errorSource)
{
}

void ItemSelector::PropValSet(const PropDef& prop, const std::string& value)
{
    ItemContainer::PropValSet(prop, value);
    if (prop == PropDim) {
        Dt2Ints::StrToValue(value, m_dim.w, m_dim.h);
    } else if (prop == PropSelectorItemClass) {
        m_itemClass = value;
    } else if (prop == PropSelectorItemInit) {
        m_itemInit = value;
    } else if (prop == PropSelectorItemDim) {
        Dt2Ints::StrToValue(value, m_itemDim.w, m_itemDim.h);
    } else if (prop == PropSelectorRefresh) {
        m_isRefreshOn = value != nNo;
        if (m_isRefreshOn && m_itemsWait) // forms switch it for each value, which mostly moves nothing
            LayOut();
    }
}

void ItemSelector::CommDo(const CommDef& command, const std::string& param)
{
    const auto alive = Alive();
    if (command == CommSelectorAddItem) {
        FieldReader fields(param);
        const std::string name = fields.Text();
        InsertItem(name, fields.Text());
    } else if (command == CommSelectorRemoveItem) {
        if (const std::size_t position = FindItem(param); position < Items().size()) {
            BeforeRemoval(position);
            RemoveItem(position);
        }
    } else if (command == CommSelectorRemoveAll) {
        RemoveAllItems();
        return;
    } else if (command == CommSelectorViewItem) {
        ViewItemFirst(param);
    }
    if (!alive.expired())
        LayOut();
}

void ItemSelector::InsertItem(const std::string& name, const std::string& before)
{
    if (FindItem(name) < Items().size())
        return;
    const std::size_t next = FindItem(before);
    const std::size_t position = next < Items().size() ? next : NewItemPosition();
    if (WidgetBase* item = AddItem(m_itemClass, name, position, {{nDimension, "0,0"}}))
        InitItem(*item);
}

void ItemSelector::InitItem(WidgetBase& item) const
{
    std::vector<std::string> entries;
    GetValueFromList(m_itemInit, entries, cStringListSep);
    for (const std::string& entry : entries) {
        if (entry.empty())
            continue;
        if (const auto colon = entry.find(cAssign); colon != std::string::npos)
            item.PropSet(entry.substr(0, colon), entry.substr(colon + 1));
        else
            ErrLog() << m_errorSource << "::SetItemInit command need 2 parameters ->" << entry << endl;
    }
}
