/*
 * Ties list items to fixed widgets, whose look follows through two configurable actions. ItemComes
 * and ItemGoes mark a binding as listed or not, ShowState marks it as valid or not, and m_bindings
 * works out the enabling from there. A configured event on a widget is turned back into its item
 * and selected.
 */
#include "forms/lists/pf_ListBrowserList.h"

#include "foundation/names.h"

PfListBrowserList::PfListBrowserList(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : PfListBrowser("PfListBrowserList", States, runtime, owner, name), m_event(nCBPressed)
{
    m_bindings.SetMirrored(GetDsplDir() == -1);
}

void PfListBrowserList::SetAttr(const std::string& key, const std::string& value)
{
    // item_obj_ass gives its item twice, so the widget stands for the same one from either side;
    // item_obj_ass_dspl names one for each.
    SetEntry(key, value,
             {{"item_obj_ass", 2,
               [&](auto& values) { m_bindings.Add(values[0], values[0], values[1], m_setAttr); }},
              {"item_obj_ass_dspl", 3,
               [&](auto& values) { m_bindings.Add(values[0], values[1], values[2], m_setAttr); }},
              {"sel_action", m_selectAction},
              {"desel_action", m_deselectAction},
              {"sel_event_name", m_event},
              {"show_state", m_showsStates},
              {"iact_name", m_connection}});
}

void PfListBrowserList::AttachCallbacks()
{
    m_bindings.AttachCbs(m_event);
}

void PfListBrowserList::WidgetEvent(PfSocketIf* socket, const std::string& event)
{
    if (event == m_event)
        Select(m_bindings.FindItem(socket));
}

// After a change of side the widgets may stand for other items, so an active connection asks for
// its data anew.
void PfListBrowserList::Update(unsigned reason)
{
    if (!(reason & kUpdateDsplDir))
        return;
    m_bindings.SetMirrored(GetDsplDir() == -1);
    if (m_connection.IsActivated())
        RequestInitData(&m_connection, true);
}

void PfListBrowserList::EnableWidgets(bool enabled)
{
    m_bindings.SetEnabled(enabled);
}

void PfListBrowserList::ItemGoes(const std::string& item)
{
    if (const auto* binding = m_bindings.SetListed(item, false))
        Apply(m_deselectAction, binding->socket);
}

bool PfListBrowserList::ItemComes(const std::string& item)
{
    return m_bindings.SetListed(item, true);
}

void PfListBrowserList::SockCheckEnable()
{
    // Widgets whose item was never listed get no ItemGoes, so their deselected look is set here.
    for (const auto& binding : m_bindings)
        if (!binding.isListed)
            Apply(m_deselectAction, binding.socket);
    m_bindings.CheckEnable();
}

void PfListBrowserList::ShowState(const StateRow& state)
{
    auto* const binding = m_showsStates ? m_bindings.Find(state.name) : nullptr;
    if (!binding)
        return;
    // Both actions are needed: with only one, a widget could not be brought back from the look it
    // gave.
    if (!m_selectAction.empty() && !m_deselectAction.empty())
        Apply(state.IsSelected() ? m_selectAction : m_deselectAction, binding->socket);
    binding->isValid = !state.IsDisabled();
    m_bindings.CheckEnable(*binding);
}
