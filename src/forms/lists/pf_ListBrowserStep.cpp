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
    m_shown.clear();
    ClearWidget();
}

void PfListBrowserStep::ItemGoes(const std::string& item)
{
    if (DropChoice(item))
        AskAllStates();
    for (Def_t& def : m_defs)
        if (def.name == item && std::exchange(def.isOnWidget, false))
            Tell(m_widget, nRemoveItem, item);
}

// The items stand in the order of the configuration.
void PfListBrowserStep::SockCheckEnable()
{
    for (Def_t& def : m_defs) {
        DbgLog() << "PfListBrowserStep:: exist item ->" << def.name << "<-" << endl;
        if (!IsListed(def.name) || std::exchange(def.isOnWidget, true))
            continue;
        def.isLocked = false;
        Tell(m_widget, nAddItem, def.text);
    }
    PfListBrowserConfig::SockCheckEnable();
}

void PfListBrowserStep::StateReceived(const std::vector<StateRow>& states)
{
    PfListBrowser::StateReceived(states);
    if (FindShown(states) && !IsChoiceWaiting() && (m_isMarked || !IsStateWaiting()))
        Tell(m_widget, nSelectItem, std::string(m_shown));
}

void PfListBrowserStep::ShowState(const StateRow& state)
{
    Def_t* const def = FindDef(state.name);
    if (def && std::exchange(def->isLocked, state.IsDisabled()) != state.IsDisabled())
        Tell(m_widget, nStateItem, state.name + cValListSep + (state.IsDisabled() ? nDisabled : nEnabled));
}

// False when the answer says nothing of the item to show.
bool PfListBrowserStep::FindShown(const std::vector<StateRow>& states)
{
    const auto marked = std::ranges::find_if(states, &StateRow::IsSelected);
    const bool isToldOf = std::ranges::count(states, m_shown, &StateRow::name) > 0;
    if (states.empty())
        return false;
    if (marked != states.end())
        m_shown = marked->name;
    else if (!isToldOf && m_isMarked && IsListed(m_shown))
        return false; // the change of another item, such as its lock
    else if (!isToldOf)
        m_shown = states.front().name; // some machines don't mark the selected item: they only tell of it
    m_isMarked = marked != states.end();
    return true;
}
