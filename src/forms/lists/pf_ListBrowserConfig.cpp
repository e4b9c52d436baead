/*
 * Puts a fixed set of configured items on one selector and lets the machine's list and states
 * decide which can be chosen. WidgetShown adds the items disabled, and ItemComes and ItemGoes
 * switch them as the list changes. A pick goes out through Select; m_isPicked then stays set until
 * TriggerRespond or the next enabling, which asks for the states again. ShowState keeps isChosen
 * up to date even while the selector itself must not move, because the decision to blank it
 * depends on those flags.
 */
#include "forms/lists/pf_ListBrowserConfig.h"

#include "foundation/names.h"

#include <algorithm>
#include <utility>

namespace {

const std::string kEnabled = cValListSep + std::string(nEnabled);
const std::string kDisabled = cValListSep + std::string(nDisabled);

} // namespace

PfListBrowserConfig::PfListBrowserConfig(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : PfListBrowserConfig("PfListBrowserConfig", 5, runtime, owner, name)
{
}

// Lets a derived class have another number of values in an item_config entry than the five used
// above.
PfListBrowserConfig::PfListBrowserConfig(const char* className, int valueCount, RuntimeIf* runtime,
                                         NamedObj* owner, const std::string& name)
    : PfListBrowser(className, States, runtime, owner, name), m_valueCount(valueCount)
{
}

void PfListBrowserConfig::SetAttr(const std::string& key, const std::string& value)
{
    // The first value is the name for later look-ups. The entry is also kept whole, as WidgetShown
    // passes it on with nAddItem.
    const auto addDef = [&](auto& values) { m_defs.push_back({values[0], value}); };
    SetEntry(key, value,
             {{"selector_obj", m_widget},
              {"sel_event_name", m_widget.event},
              {"sel_prop_name", m_widget.attribute},
              {"item_config", m_valueCount, addDef},
              {"iact_name", m_connection}});
}

void PfListBrowserConfig::AttachCallbacks()
{
    m_widget.AttachCb();
}

void PfListBrowserConfig::WidgetEvent(PfSocketIf* socket, const std::string& event)
{
    const auto item = m_widget.GetPicked(socket, event);
    if (!item)
        return;
    TracePick(m_widget.attribute, *item);
    m_isPicked = true;
    Select(*item);
}

// The flag is cleared only on enabling, since the exchange isn't reached otherwise; a pick thus
// survives the disabling and leads to one request.
void PfListBrowserConfig::EnableWidgets(bool enabled)
{
    // The selector stands on an item whose selection was dropped when the machine locked the list.
    if (enabled && std::exchange(m_isPicked, false))
        AskStates(GetItems());
    Enable(m_widget, enabled);
}

PfListBrowserConfig::Def_t* PfListBrowserConfig::FindDef(const std::string& name)
{
    const auto def = std::ranges::find(m_defs, name, &Def_t::name);
    return def == m_defs.end() ? nullptr : &*def;
}

bool PfListBrowserConfig::ItemVisible(const std::string& item) const
{
    return std::ranges::find(m_defs, item, &Def_t::name) != m_defs.end();
}

void PfListBrowserConfig::TriggerRespond(const Job_t&, int code)
{
    m_isPicked = false;
    if (code != 0)
        AskAllStates(); // the selector stands on the refused item already
}

void PfListBrowserConfig::AskAllStates()
{
    Mstr items;
    for (const Def_t& def : m_defs) {
        const Str item(def.name);
        mstr_add_elm(&items, &item);
    }
    AskStates(items);
}

void PfListBrowserConfig::WidgetShown(PfSocket*)
{
    // The exchange keeps an item from being added twice if the widget is shown again without
    // having been hidden.
    for (Def_t& def : m_defs)
        if (!std::exchange(def.isOnWidget, true)) {
            Tell(m_widget, nAddItem, def.text);
            Tell(m_widget, nStateItem, def.name + kDisabled);
        }
}

void PfListBrowserConfig::WidgetHidden(PfSocket*)
{
    for (Def_t& def : m_defs) {
        def.isOnWidget = def.isChosen = false;
        Tell(m_widget, nRemoveItem, def.name);
    }
}

void PfListBrowserConfig::ItemGoes(const std::string& item)
{
    Def_t* const def = FindDef(item);
    if (!def)
        return;
    // Without the chosen one the selector is blank, unless the machine has chosen another.
    const bool wasChosen = std::exchange(def->isChosen, false);
    // DropChoice has to stand first: behind wasChosen it would be skipped whenever the item was
    // the chosen one.
    if (DropChoice(item) || wasChosen)
        AskAllStates();
    Tell(m_widget, nSelectItem, item + ",0");
    Tell(m_widget, nStateItem, item + kDisabled);
}

bool PfListBrowserConfig::ItemComes(const std::string& item)
{
    // An item without a definition isn't on the selector, so nothing is told, yet it is accepted.
    if (ItemVisible(item))
        Tell(m_widget, nStateItem, item + kEnabled);
    return true;
}

// Without items there is no answer that would clear the selector.
void PfListBrowserConfig::SockCheckEnable()
{
    if (std::ranges::none_of(m_defs, [this](const Def_t& def) { return IsListed(def.name); }))
        Tell(m_widget, nSelectItem, {});
}

void PfListBrowserConfig::StateReceived(const std::vector<StateRow>& states)
{
    // The base class goes first, because the check below needs the isChosen flags that ShowState
    // sets from these rows.
    PfListBrowser::StateReceived(states);
    if (!IsChoiceWaiting() && !IsStateWaiting() && std::ranges::none_of(m_defs, &Def_t::isChosen))
        Tell(m_widget, nSelectItem, {});
}

void PfListBrowserConfig::ShowState(const StateRow& state)
{
    if (Def_t* const def = FindDef(state.name))
        def->isChosen = state.IsSelected();
    // A selected item A gives "A,1", any other state "A,0". The enabling below is told even while
    // a choice waits, as it doesn't move the selector.
    if (!IsChoiceWaiting())
        Tell(m_widget, nSelectItem, state.name + (state.IsSelected() ? ",1" : ",0"));
    Tell(m_widget, nStateItem, state.name + (state.IsDisabled() ? kDisabled : kEnabled));
}
