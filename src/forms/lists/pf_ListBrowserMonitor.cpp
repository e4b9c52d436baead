/*
 * Maps list items to areas of one button and sources to icons, and turns a press on an area back
 * into an item. Several items may share an area, so neither mark nor icon belongs to one item
 * alone: before an area is cleared, the other items on it are looked at. IsChosen does this for
 * the mark, from the states of the listed items, and TakeIcon for the icon, from m_shown.
 */
#include "forms/lists/pf_ListBrowserMonitor.h"

#include "foundation/names.h"
#include "pf/record_layout.h"

#include <algorithm>

namespace {

using Pairs = std::vector<std::pair<std::string, std::string>>;

constexpr char kItem[] = "ItemName";
constexpr char kSource[] = "ItemSource";

// The first one with that key counts. Null when there is none.
const std::string* Find(const Pairs& pairs, const std::string& key)
{
    const auto found = std::ranges::find(pairs, key, &Pairs::value_type::first);
    return found == pairs.end() ? nullptr : &found->second;
}

} // namespace

PfListBrowserMonitor::PfListBrowserMonitor(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : PfListBrowser("PfListBrowserMonitor", ValuesAndStates, runtime, owner, name)
{
    SetRecordLayout(m_values, {{kItem, "string"}, {kSource, "string"}});
}

void PfListBrowserMonitor::SetAttr(const std::string& key, const std::string& value)
{
    // Duplicates are kept in the order of their entry, which decides whom a look-up finds: Find
    // takes the first, the search from an area the last.
    const auto addTo = [](Pairs& pairs) {
        return [&pairs](auto& values) { pairs.emplace_back(values[0], values[1]); };
    };
    SetEntry(key, value,
             {{"selector_obj", m_widget},
              {"sel_event_name", m_widget.event},
              {"sel_prop_name", m_widget.attribute},
              {"item_val_ass", 2, addTo(m_areas)},
              {"src_val_ass", 2, addTo(m_icons)},
              {"iact_name", m_connection}});
}

void PfListBrowserMonitor::AttachCallbacks()
{
    m_widget.AttachCb();
}

void PfListBrowserMonitor::WidgetEvent(PfSocketIf* socket, const std::string& event)
{
    const auto area = m_widget.GetPicked(socket, event);
    if (!area)
        return;
    // The last one of an area counts.
    const auto found = std::find_if(m_areas.rbegin(), m_areas.rend(),
                                    [&area](const auto& item) { return item.second == *area; });
    // With A and then B on area 1, a press on 1 selects B. An area without an item is ignored.
    if (found != m_areas.rend())
        Select(found->first);
}

void PfListBrowserMonitor::EnableWidgets(bool enabled)
{
    Enable(m_widget, enabled);
    if (!enabled)
        return;
    // The button has dropped its marks when it was disabled.
    for (const std::string& item : ToStrings(GetItems()))
        ShowKnownStates(item);
}

void PfListBrowserMonitor::ItemGoes(const std::string& item)
{
    const std::string* const area = Find(m_areas, item);
    Tell(m_widget, nRemoveItem, item);
    // The button knows areas only, and would keep mark and icon.
    if (area && !IsChosen(*area))
        Tell(m_widget, nDeselectButton, *area);
    TakeIcon(item);
}

// Whether any item of the area is.
bool PfListBrowserMonitor::IsChosen(const std::string& area) const
{
    // Any state other than 0 counts here, not just a selected one, and ShowState judges its row in
    // the same way.
    return std::ranges::any_of(ToStrings(GetItems()), [&](const std::string& item) {
        const std::string* const itsArea = Find(m_areas, item);
        return itsArea && *itsArea == area && GetState(item).state != 0;
    });
}

// Leaves the area to the icon of another item, if there is one.
void PfListBrowserMonitor::TakeIcon(const std::string& item)
{
    if (m_shown.erase(item) == 0)
        return;
    // Find can't return null here or in the loop: ValueReceived stores an icon only for an item
    // with an area, and areas are never taken away.
    const std::string& area = *Find(m_areas, item);
    std::string icon;
    // If A with icon x and B with icon y share an area and A goes, y is shown. With several left,
    // the last in the map's order wins; with none, the icon is empty.
    for (const auto& [other, itsIcon] : m_shown)
        if (*Find(m_areas, other) == area)
            icon = itsIcon;
    Tell(m_widget, nIconButton, area + cValListSep + icon);
}

void PfListBrowserMonitor::ValueReceived(const mrcrd& values, const std::vector<std::string>& asked)
{
    // Items that were asked for but have no row lose their icons first, so that the icons of the
    // new rows are written last and stay.
    for (const std::string& item : WithoutRow(values, kItem, asked))
        TakeIcon(item);
    for (int row = 0; row < values.count(); ++row) {
        const std::string item = ReadString(values, row, kItem);
        const std::string* const area = Find(m_areas, item);
        if (!area)
            continue;
        const std::string source = ReadString(values, row, kSource);
        DbgLog() << kSource << " = '" << source << "'" << endl;
        const std::string* const icon = Find(m_icons, source);
        if (!icon)
            continue;
        m_shown[item] = *icon;
        Tell(m_widget, nIconButton, *area + cValListSep + *icon);
    }
}

void PfListBrowserMonitor::ShowState(const StateRow& state)
{
    // If A reports 0 while B on the same area is still chosen, the area stays selected.
    if (const std::string* const area = Find(m_areas, state.name))
        Tell(m_widget, state.state || IsChosen(*area) ? nSelectButton : nDeselectButton, *area);
}
