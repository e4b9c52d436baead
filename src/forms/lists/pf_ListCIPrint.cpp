#include "forms/lists/pf_ListCIPrint.h"

#include "foundation/action.h"
#include "foundation/names.h"
#include "foundation/values.h"
#include "pf/record_layout.h"

namespace {

constexpr char kItem[] = "ItemName";
constexpr char kColor[] = "ItemColor";
constexpr char kActive[] = "LabelState";

} // namespace

PfListCIPrint::PfListCIPrint(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : PfListBrowser("PfListCIPrint", ValuesAndStates, runtime, owner, name), m_event(nCBPressed)
{
    SetRecordLayout(m_values, {{kItem, "string"}, {kColor, "string"}, {kActive, "bool"}});
}

void PfListCIPrint::SetAttr(const std::string& key, const std::string& value)
{
    SetEntry(key, value,
             {{"item_obj_ass", 2,
               [&](auto& values) { m_bindings.Add(values[0], values[0], values[1], m_setAttr); }},
              {"sel_action", m_selectAction},
              {"desel_action", m_deselectAction},
              {"sel_event_name", m_event},
              {"iact_name", m_connection}});
}

void PfListCIPrint::AttachCallbacks()
{
    m_bindings.AttachCbs(m_event);
}

void PfListCIPrint::WidgetEvent(PfSocketIf* socket, const std::string& event)
{
    if (event == m_event)
        Select(m_bindings.FindItem(socket));
}

void PfListCIPrint::EnableWidgets(bool enabled)
{
    m_bindings.SetEnabled(enabled);
}

void PfListCIPrint::ItemGoes(const std::string& item)
{
    const auto* const binding = m_bindings.SetListed(item, false);
    if (!binding)
        return;
    Tell(binding->socket, nRemoveItem, item);
    Apply(m_deselectAction, binding->socket);
}

bool PfListCIPrint::ItemComes(const std::string& item)
{
    return m_bindings.SetListed(item, true);
}

void PfListCIPrint::SockCheckEnable()
{
    m_bindings.CheckEnable();
}

void PfListCIPrint::ValueReceived(const mrcrd& values, const std::vector<std::string>& asked)
{
    for (const std::string& item : WithoutRow(values, kItem, asked))
        if (m_coloured.erase(item) > 0)
            Tell(m_bindings.Find(item)->socket, nRemoveItem, item);
    for (int row = 0; row < values.count(); ++row) {
        const std::string item = ReadString(values, row, kItem);
        const auto* const binding = m_bindings.Find(item);
        if (!binding)
            continue;
        m_coloured.insert(item);
        bool isActive = false;
        mrcrdrep_getvalue(&values, row, class_dbBool, kActive, &isActive);
        Tell(binding->socket, nCIPrintUnitItemColor, ReadString(values, row, kColor));
        Tell(binding->socket, nCIPrintUnitItemActive, isActive ? nYes : nNo);
    }
}

void PfListCIPrint::ShowState(const StateRow& state)
{
    const auto* const binding = m_bindings.Find(state.name);
    if (!binding)
        return;
    // An action that is missing or wrong has its error lines here, also from the widget.
    std::string target, property, value;
    ParseAction(state.state ? m_selectAction : m_deselectAction, target, property, value);
    binding->socket->SetValue(property, value);
}
