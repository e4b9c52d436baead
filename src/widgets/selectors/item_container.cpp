#include "widgets/selectors/item_container.h"

#include "foundation/names.h"
#include "widget/widget_socket.h"

#include <algorithm>
#include <cstdint>
#include <utility>

namespace {

bool IsInView(const Rect& item, const Dim& view)
{
    const auto overlaps = [](std::int64_t start, int length, int room) {
        return start < room && start + length > 0;
    };
    return overlaps(item.pos.x, item.dim.w, view.w) && overlaps(item.pos.y, item.dim.h, view.h);
}

} // namespace

PfSocketIf* ItemContainer::GetChildSocket(const std::string& name)
{
    const std::size_t position = FindItem(name);
    return position < m_items.size() ? m_items[position].widget->GetSocket() : nullptr;
}

std::size_t ItemContainer::FindItem(const std::string& name) const
{
    return std::ranges::find(m_items, name, &Item::name) - m_items.begin();
}

WidgetBase* ItemContainer::AddInnerContainer()
{
    return m_inner = AddPart(nCContainer, "", {{nDimension, "0,0"}});
}

WidgetBase* ItemContainer::AddItem(const std::string& className, const std::string& name,
                                   std::size_t position, const Settings& settings,
                                   std::span<const CbDef> callbacks)
{
    WidgetBase* widget = AddPassingPart(className, name, settings, callbacks);
    if (!widget)
        return nullptr;
    if (m_inner)
        m_inner->AddChild(widget);
    if (ItemsHaveSockets())
        widget->SetSocket(std::make_unique<WidgetPfSocket>(widget));
    if (GetView()) {
        widget->ActivateHidden();
    } else {
        widget->Activate();
        widget->Hide(false);
    }
    m_items.insert(m_items.begin() + std::min(position, m_items.size()), {name, widget});
    ++m_changes;
    return widget;
}

void ItemContainer::RemoveItem(std::size_t position)
{
    // The name is free before anybody hears that the item goes.
    WidgetBase* widget = m_items[position].widget;
    m_items.erase(m_items.begin() + position);
    ++m_changes;
    RemovePassingPart(widget);
}

void ItemContainer::RemoveAllItems()
{
    ++m_changes;
    const auto alive = Alive();
    for (const Item& item : std::exchange(m_items, {})) {
        RemovePassingPart(item.widget);
        if (alive.expired())
            return;
    }
}

void ItemContainer::SetAllItems(const std::string& attribute, const std::string& value)
{
    ForEachItem([&](WidgetBase& item, std::size_t) { item.PropSet(attribute, value); });
}

bool ItemContainer::ForEachItem(const std::function<void(WidgetBase&, std::size_t)>& call)
{
    const auto alive = Alive();
    const unsigned changes = m_changes;
    const std::vector<Item> items = m_items;
    for (std::size_t i = 0; i < items.size(); ++i) {
        WidgetBase* widget = items[i].widget;
        if (m_changes != changes && std::ranges::find(m_items, widget, &Item::widget) == m_items.end())
            continue;
        call(*widget, i);
        if (alive.expired())
            return false;
    }
    return true;
}

void ItemContainer::PlaceItems(const std::function<std::optional<Rect>(std::size_t)>& place)
{
    const unsigned changes = ++m_changes; // ends a placing that is under way
    const std::optional<Dim> view = GetView();
    ForEachItem([&](WidgetBase& item, std::size_t position) {
        if (m_changes != changes)
            return;
        if (const auto area = place(position)) {
            PlacePart(&item, *area);
            if (!view || IsInView(*area, *view))
                item.Show(false);
        } else {
            item.Hide(false);
        }
    });
}
