#include "widgets/selectors/item_selector.h"

#include "foundation/data_typ.h"
#include "foundation/logger.h"
#include "foundation/utils.h"
#include "widgets/class_rows.h"

#include <vector>

constinit const std::array<CommDef, 4> ItemSelector::kComms = CommTable<ItemSelector>({
    {CommSelectorAddItem, [](auto& selector, auto& text) { selector.InsertItem(text); }},
    {CommSelectorRemoveItem, [](auto& selector, auto& name) { selector.TakeItemAway(name); }},
    {CommSelectorRemoveAll, [](auto& selector, auto&) { selector.RemoveAllItems(); }},
    {CommSelectorViewItem, [](auto& selector, auto& name) { selector.ViewItemFirst(name); }},
});

ItemSelector::ItemSelector(const WidgetDscr& dscr, NamedObj* owner, const std::string& name,
                           const char* errorSource)
    : ItemContainer(dscr, owner, name), m_errorSource(errorSource)
{
}

// What the rows of a class do with a new size comes last: they ask for it here.
void ItemSelector::PropValSet(const PropDef& prop, const std::string& value)
{
    m_itemsWait |= prop != PropSelectorRefresh; // some attributes count from the next layout on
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
        // Forms switch it for each value, which mostly moves nothing.
        if (m_isRefreshOn && m_itemsWait)
            LayOut(); // may end this widget
        return;
    }
    ItemContainer::PropValSet(prop, value);
}

void ItemSelector::CommDo(const CommDef& command, const std::string& param)
{
    // An empty selector waits for the next refresh: others mostly follow at once, and the place to which the
    // operator has scrolled would be lost.
    m_itemsWait |= command == CommSelectorRemoveAll;
    const auto alive = Alive();
    ItemContainer::CommDo(command, param);
    if (!alive.expired() && command != CommSelectorRemoveAll)
        LayOut();
}

void ItemSelector::PlaceItems(const std::function<std::optional<Rect>(std::size_t)>& place)
{
    const auto alive = Alive();
    ItemContainer::PlaceItems(place);
    if (alive.expired())
        return;
    std::string room, count;
    for (const PropDef& prop :
         {PropSelectorItemNbHorizontal, PropSelectorItemNbVertical, PropSelectorParticalItem})
        if (FindProp(prop.Name()) && PropValGet(prop, count))
            room += count + cValListSep;
    const std::string before = std::exchange(m_room, room);
    if (!before.empty() && before != room)
        LocalCallback(nCBResized); // may end this widget
}

void ItemSelector::InsertItem(const std::string& text)
{
    FieldReader fields(text);
    const std::string name = fields.Text(), before = fields.Text();
    if (FindItem(name) < Items().size())
        return;
    const std::size_t next = FindItem(before);
    const std::size_t position = next < Items().size() ? next : NewItemPosition();
    if (WidgetBase* item = AddItem(m_itemClass, name, position, {{nDimension, "0,0"}}))
        InitItem(*item);
}

void ItemSelector::TakeItemAway(const std::string& name)
{
    const std::size_t position = FindItem(name);
    if (position == Items().size())
        return;
    BeforeRemoval(position);
    RemoveItem(position);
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
