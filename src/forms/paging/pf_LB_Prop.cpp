#include "forms/paging/pf_LB_Prop.h"

#include "foundation/logger.h"
#include "foundation/names.h"
#include "pf/key_table.h"
#include "pf/state_rows.h"

#include <algorithm>

namespace {

constexpr char nSelected[] = "AN_SELECTED";
constexpr char nEvStateChg[] = "EV_STATE_CHG";

} // namespace

Pf_LB_Prop::Pf_LB_Prop(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : PfListBrowserNew("Pf_LB_Prop", runtime, owner, name)
{
    AddProp(nSelected, {}, [this] { return m_isAnswerYes ? nYes : nNo; });
    SetStateLayout(m_StateBuf);
}

void Pf_LB_Prop::SetAttr(const std::string& key, const std::string& value)
{
    Trace(&m_connection) << "SetAttr Val=" << value << endl;
    SetKey("Pf_LB_Prop::SetAttr", key, value, {{"iact_name", m_connection}});
}

bool Pf_LB_Prop::CbExists(const std::string& event)
{
    return event == nEvStateChg;
}

// An item that stays keeps its state, also when the list came in a new order. Otherwise each insertion would
// tell for a moment that nothing is selected.
void Pf_LB_Prop::ProcessItemList(const mstr& added, const mstr& removed)
{
    Mstr gone;
    mstr_diff(&removed, &added, &gone);
    for (const std::string& item : ToStrings(gone))
        m_Items.erase(item);
    ItemInslist unknown;
    for (const std::string& item : ToStrings(added))
        if (m_Items.try_emplace(item).second)
            unknown.addItem(Str(item));
    AskStates(unknown);
    CalcSelected();
}

bool Pf_LB_Prop::DifferentItemlist(const mstr& names) const
{
    const auto items = ToStrings(names);
    return items.size() != m_Items.size() ||
           !std::ranges::all_of(items, [this](const std::string& item) { return m_Items.contains(item); });
}

void Pf_LB_Prop::RefreshItems()
{
    ItemInslist items;
    for (const auto& [item, state] : m_Items)
        items.addItem(Str(item));
    AskStates(items);
}

void Pf_LB_Prop::DeleteItems()
{
    m_Items.clear();
    CalcSelected();
}

void Pf_LB_Prop::ProcessStateDiff(const mstr& items)
{
    AskStates(ItemInslist(items));
}

void Pf_LB_Prop::AskStates(const ItemInslist& items)
{
    if (!items.empty())
        JobAdd(Job_t::GetState, items, &m_StateBuf);
}

void Pf_LB_Prop::StateReceived(const mrcrd& states)
{
    for (const StateRow& row : GetStateRows(states))
        if (const auto item = m_Items.find(row.name); item != m_Items.end())
            item->second = row.state;
    CalcSelected();
}

void Pf_LB_Prop::CalcSelected()
{
    const bool isSelected =
        std::ranges::any_of(m_Items, [](const auto& item) { return item.second.value_or(0) & 1; });
    const bool isAnswerYes = isSelected && m_connection.IsEnabled();
    if (isSelected == m_Selected && isAnswerYes == m_isAnswerYes)
        return;
    m_Selected = isSelected;
    m_isAnswerYes = isAnswerYes;
    LocalCallback(GetFullName(), nEvStateChg);
}
