#include "forms/lists/pf_ListBrowserStep.h"

#include "foundation/names.h"

#include <algorithm>
#include <utility>

void PfListBrowserStep::ClearWidget()
{
    for (Def_t& def : m_defs)
        def.isOnWidget = false;
    Tell(m_widget, nRemoveAll, {});
}

void PfListBrowserStep::DeleteItems()
{
    TakeItems();
    ClearWidget();
}

void PfListBrowserStep::ItemGoes(const std::string& item)
{
    for (Def_t& def : m_defs)
        if (def.name == item && std::exchange(def.isOnWidget, false) && !Tell(m_widget, nRemoveItem, item))
            return;
}

// The items stand in the order of the configuration.
void PfListBrowserStep::SockCheckEnable()
{
    for (Def_t& def : m_defs) {
        DbgLog() << "PfListBrowserStep:: exist item ->" << def.name << "<-" << endl;
        if (IsListed(def.name) && !std::exchange(def.isOnWidget, true) && !Tell(m_widget, nAddItem, def.text))
            return;
    }
}

void PfListBrowserStep::StateReceived(const std::vector<StateRow>& states)
{
    if (states.empty())
        return;
    const auto selected = std::ranges::find_if(states, &StateRow::IsSelected);
    const bool isSelected = selected != states.end();
    // The change of another item, such as its lock, doesn't move the selector.
    if (!isSelected && IsListed(m_selected) && !std::ranges::count(states, m_selected, &StateRow::name))
        return;
    m_selected = isSelected ? selected->name : "";
    // Some machines don't mark the selected item: they only tell of it.
    Tell(m_widget, nSelectItem, (isSelected ? *selected : states.front()).name);
}
