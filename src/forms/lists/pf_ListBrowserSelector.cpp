/*
 * Shows list items either as children of a selector, created when their values arrive, or on fixed
 * widgets bound by the configuration; whether m_selector is set decides between the two
 * throughout. ValueReceived first removes or restores what got no row, then creates missing
 * children, and only then writes the values. States may come before a child exists, so they are
 * shown again on its creation. m_created holds the children in the order of their creation and
 * serves to keep the first one in view, while m_before holds the former look of fixed widgets.
 */
#include "forms/lists/pf_ListBrowserSelector.h"

#include "foundation/names.h"
#include "foundation/utils.h"
#include "pf/record_layout.h"
#include "pf/refresh_bracket.h"

#include <algorithm>

PfListBrowserSelector::PfListBrowserSelector(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : PfListBrowser("PfListBrowserSelector", ValuesAndStates, runtime, owner, name),
      m_buttons(this, nCBPressed)
{
}

void PfListBrowserSelector::SetAttr(const std::string& key, const std::string& value)
{
    SetEntry(key, value,
             {{"selector_obj", m_selector},
              {"sel_all_obj", m_buttons.all},
              {"desel_all_obj", m_buttons.none},
              {"item_obj_ass", 2,
               [&](auto& values) { m_bindings.Add(values[0], values[0], values[1], m_setAttr); }},
              {"sel_event_name", m_event},
              {"sel_subitem_name", m_subItemAttribute},
              {"sel_state_prop", m_stateAttribute},
              {"sel_state_val", m_selected},
              {"desel_state_val", m_deselected},
              {"refresh_prop_name", m_refreshAttribute},
              {"item_refresh_prop_name", m_itemRefreshAttribute},
              {"table_name", [&](auto& table) { m_table = table; }},
              {"item_key", m_itemKey},
              {"ins_pos", m_insertKey},
              {"rule_pair_def", 3, [&](auto& values) { AddRulePair(values); }},
              {"prop_create", ValueCount::AtLeast(3), [&](auto& values) { AddPropDef(values); }},
              {"iact_name", m_connection}});
}

void PfListBrowserSelector::AddRulePair(const std::vector<std::string>& values)
{
    // Pairs with the same rule name gather in one rule: R 0 off and R 1 on give a single rule R
    // with two pairs.
    AssRuleStr* rule = FindAssRule(values[0]);
    if (!rule)
        rule = &m_rules.emplace_back(values[0]);
    rule->PairInsert(values[1], values[2]);
}

void PfListBrowserSelector::AddPropDef(const std::vector<std::string>& values)
{
    // A field without a reader is dropped at once, so SetValues can use the reader unchecked. The
    // fourth value, the name of a rule, is optional.
    const MrcrdReader* const reader = MrcrdReaderFactory::GetReader(values[1]);
    if (reader)
        m_fields.push_back(
            {values[0], values[1], values[2], values.size() > 3 ? values[3] : std::string(), reader});
    else
        ErrLog() << "PfListBrowserSelector::PfPropDef::PfPropDef() no Reader found for ->" << values[1]
                 << "<-" << endl;
}

AssRuleStr* PfListBrowserSelector::FindAssRule(const std::string& name)
{
    const auto found = std::ranges::find(m_rules, name, &AssRuleStr::GetName);
    return found == m_rules.end() ? nullptr : &*found;
}

void PfListBrowserSelector::AttachCallbacks()
{
    m_bindings.AttachCbs(m_event);
    m_buttons.AttachCbs();

    std::vector<RecordField> layout{{m_itemKey, "string"}, {m_insertKey, "string"}};
    for (PfPropDef& field : m_fields) {
        // Rules are looked up only now, when the definitions are in, so a field may name a rule
        // that is defined after it. Without a rule the text goes to the widget unchanged.
        field.rule = FindAssRule(field.ruleName);
        layout.push_back({field.field, field.type});
    }
    SetRecordLayout(m_values, layout);
}

bool PfListBrowserSelector::IsShown() const
{
    // With a selector its children aren't waited for, as they come only with the values; without
    // one, the bound widgets must all be shown.
    return m_buttons.AreShown() && (m_selector ? m_selector->IsActivated() : m_bindings.AreAllShown());
}

void PfListBrowserSelector::WidgetEvent(PfSocketIf* socket, const std::string& event)
{
    // The buttons for all and none come first, since their sockets stand for no item.
    if (const auto job = m_buttons.JobFor(socket, event))
        return Select(*job);
    std::string item = m_bindings.FindItem(socket);
    // A press selects without raising nEvSelected; that is left to the configured event below.
    if (event == nCBPressed)
        return Select(item);
    if (event != m_event)
        return;
    if (m_selector) {
        // A child's short name is its item. With a sub-item attribute the two are joined, so item
        // L1 and sub-item 3 give L1, cComponentSep and 3.
        item = socket->GetShortName();
        if (!m_subItemAttribute.empty()) {
            std::string subItem;
            socket->GetValue(m_subItemAttribute, subItem);
            item += cComponentSep + subItem;
        }
        TracePick(m_subItemAttribute, item);
    }
    if (item.empty())
        return;
    Select(item);
    LocalCallback(GetFullName(), nEvSelected);
}

bool PfListBrowserSelector::CbExists(const std::string& event)
{
    return event == nEvSelected;
}

void PfListBrowserSelector::EnableWidgets(bool enabled)
{
    if (m_selector) {
        Enable(m_selector, enabled);
        // The selector may have handed its own state on: what the machine has locked stays locked.
        for (const std::string& item : ToStrings(GetItems()))
            ChangeItem(item, nState, GetEnabling(item));
    }
    m_bindings.SetEnabled(enabled);
    m_buttons.Enable(enabled);
}

void PfListBrowserSelector::DeleteItems()
{
    if (!m_selector)
        return;
    // The bracket lives until the method ends, so the whole removal falls within it.
    const RefreshBracket bracket(m_selector, m_refreshAttribute);
    for (const std::string& item : ToStrings(TakeItems()))
        ItemGoes(item);
}

void PfListBrowserSelector::ProcessItemList(const mstr& added, const mstr& removed)
{
    const RefreshBracket bracket(m_selector, removed.count > 0 ? m_refreshAttribute : "");
    // This has to be a copy, as ItemGoes may erase the front element while the base class works
    // through the list.
    const std::string first = m_created.empty() ? "" : m_created.front();
    PfListBrowser::ProcessItemList(added, removed);
    // When the first child has gone, the view is moved to the one that is now first.
    if (!first.empty() && !IsListed(first))
        ViewFirstItem();
}

void PfListBrowserSelector::ItemGoes(const std::string& item)
{
    if (m_selector) {
        std::erase(m_created, item);
        // The child is detached while it can still be found, before the selector is told to remove
        // it.
        if (PfSocketIf* const widget = m_selector->GetChildSocket(item))
            widget->PfDetach(this);
        Tell(m_selector, nRemoveItem, item);
    } else if (const auto* const binding = m_bindings.SetListed(item, false)) {
        if (!m_stateAttribute.empty())
            binding->socket->SetValue(m_stateAttribute, m_deselected);
    }
}

bool PfListBrowserSelector::ItemComes(const std::string& item)
{
    // SetListed has to stand first, or a selector would keep the binding from being marked. With a
    // selector an item is accepted although its child doesn't exist yet.
    return m_bindings.SetListed(item, true) || m_selector;
}

void PfListBrowserSelector::SockCheckEnable()
{
    m_bindings.CheckEnable();
}

void PfListBrowserSelector::ValueReceived(const mrcrd& values, const std::vector<std::string>& asked)
{
    if (m_itemKey.empty()) {
        ErrLog() << "PfListBrowserSelector[" << m_connection.GetName()
                 << "]::ValueReceived() failed - No ItemKey" << endl;
        return;
    }
    const RefreshBracket bracket(m_selector, m_refreshAttribute);
    // These are the items that were asked for but have no row in the answer.
    const std::vector<std::string> without = WithoutRow(values, m_itemKey, asked);
    if (m_selector)
        UpdateItems(values, without);
    else
        RestoreWidgets(without);
    // This must come last, as it fills the children that UpdateItems has just created.
    SetValues(values);
}

void PfListBrowserSelector::UpdateItems(const mrcrd& values, const std::vector<std::string>& without)
{
    const std::string first = m_created.empty() ? "" : m_created.front();
    for (const std::string& item : without)
        if (m_selector->GetChildSocket(item))
            ItemGoes(item);
    const std::size_t before = m_created.size();
    for (int row = 0; row < values.count(); ++row) {
        const std::string item = ReadString(values, row, m_itemKey);
        // Besides unlisted items this skips a second row for the same item, whose child exists by
        // then.
        if (!IsListed(item) || m_selector->GetChildSocket(item))
            continue;
        Tell(m_selector, nAddItem, item + cValListSep);
        // The selector is asked again, so m_created gets only items whose child was really
        // created.
        PfSocketIf* const widget = m_selector->GetChildSocket(item);
        if (!widget)
            continue;
        m_created.push_back(item);
        widget->PfAttach(this, false);
        if (!m_event.empty())
            widget->AttachCb(m_event, this);
        if (!m_connection.IsEnabled())
            widget->Disable();
        // States that arrived earlier found no child, and ChangeItem dropped them; they are shown
        // now.
        ShowKnownStates(item);
    }
    // The view moves when children were added or when the first one has changed: with A and B
    // created, the loss of A alone makes B the front and is enough.
    if (m_created.size() > before || (!m_created.empty() && m_created.front() != first))
        ViewFirstItem();
}

// Items whose values come late stand behind the others: the machine's order would leave only those in sight.
void PfListBrowserSelector::ViewFirstItem()
{
    if (!m_created.empty())
        Tell(m_selector, nViewItemFirst, std::string(m_created.front()));
}

// Fixed widgets stay, and look as they did before they got values.
void PfListBrowserSelector::RestoreWidgets(const std::vector<std::string>& items)
{
    for (const std::string& item : items)
        if (const auto before = m_before.extract(item))
            for (const auto& [attribute, value] : before.mapped())
                Tell(m_bindings.Find(item)->socket, attribute, value);
}

void PfListBrowserSelector::SetValues(const mrcrd& values)
{
    for (int row = 0; row < values.count(); ++row) {
        // One that is removed meanwhile stays until the present event ends.
        const std::string item = ReadString(values, row, m_itemKey);
        PfSocketIf* const widget = FindWidget(item);
        if (!widget)
            continue;
        // The look is saved only before the first values; later on it would be the machine's own
        // values that were kept and restored.
        if (!m_selector && !m_before.contains(item))
            for (const PfPropDef& field : m_fields)
                m_before[item].emplace_back(field.attribute,
                                            m_bindings.Find(item)->socket.GetIfPresent(field.attribute));
        // The item's refresh is switched off before its values are written and on again after the
        // last of them.
        if (!m_itemRefreshAttribute.empty())
            widget->SetValue(m_itemRefreshAttribute, nNo);
        for (const PfPropDef& field : m_fields) {
            const std::string text = field.reader->Read(values, row, field.field);
            widget->SetValue(field.attribute, field.rule ? field.rule->Convert(text) : text);
        }
        if (!m_itemRefreshAttribute.empty())
            widget->SetValue(m_itemRefreshAttribute, nYes);
    }
}

// Gives null for an item without a widget, such as a child whose values haven't come yet.
PfSocketIf* PfListBrowserSelector::FindWidget(const std::string& item) const
{
    if (m_selector)
        return m_selector->GetChildSocket(item);
    const auto* const binding = m_bindings.Find(item);
    return binding ? binding->socket.operator->() : nullptr;
}

// Items on a selector are only told what is new to them.
void PfListBrowserSelector::ChangeItem(const std::string& item, const std::string& attribute,
                                       const std::string& value)
{
    // May be called only with a selector, as m_selector is used unchecked. An attribute that can't
    // be read counts as changed and is written.
    PfSocketIf* const widget = m_selector->GetChildSocket(item);
    std::string before;
    if (!widget || (widget->GetValue(attribute, before) && before == value))
        return;
    DbgLog() << "item = '" << item << "' state change" << endl;
    widget->SetValue(attribute, value);
}

// Without an attribute for the selection the items don't follow their states.
const char* PfListBrowserSelector::GetEnabling(const std::string& item) const
{
    const bool isLocked = !m_stateAttribute.empty() && GetState(item).IsDisabled();
    return m_connection.IsEnabled() && !isLocked ? nEnabled : nDisabled;
}

void PfListBrowserSelector::ShowState(const StateRow& state)
{
    const std::string& selection = state.IsSelected() ? m_selected : m_deselected;
    if (m_selector) {
        // On a selector both selection and lock depend on this attribute, so without it there is
        // nothing to do.
        if (m_stateAttribute.empty())
            return;
        ChangeItem(state.name, m_stateAttribute, selection);
        ChangeItem(state.name, nState, GetEnabling(state.name));
    } else if (auto* const binding = m_bindings.Find(state.name)) {
        if (!m_stateAttribute.empty())
            Tell(binding->socket, m_stateAttribute, selection);
        // Fixed widgets follow the machine's lock even when no attribute for the selection is
        // configured.
        binding->isValid = !state.IsDisabled();
        m_bindings.CheckEnable(*binding);
    }
}
