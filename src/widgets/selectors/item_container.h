#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "widgets/containers.h"

// The base of composite widgets whose parts, the items, come and go by commands. An item is known by its
// name, and forms reach it through a socket of its own.
//
// Showing, hiding or disabling an item may call out, and whoever hears of it may change the items, or close
// the dialog.
class ItemContainer : public OpaqueContainerWidget
{
public:
    PfSocketIf* GetChildSocket(const std::string& name) override;

protected:
    struct Item
    {
        std::string name;
        WidgetBase* widget;
    };

    using OpaqueContainerWidget::OpaqueContainerWidget;

    const std::vector<Item>& Items() const { return m_items; }
    std::size_t FindItem(const std::string& name) const; // the number of items when there is none

    // A container for the items within this widget, as its next numbered part
    WidgetBase* AddInnerContainer();
    // The new item stays hidden until it is placed. Null when the factory has no such widget.
    WidgetBase* AddItem(const std::string& className, const std::string& name, std::size_t position,
                        const Settings& settings, std::span<const CbDef> callbacks = {});
    void RemoveItem(std::size_t position);
    void RemoveAllItems();
    virtual bool ItemsHaveSockets() const { return true; }
    // The area in which items can be seen, if those outside aren't needed yet: they are shown when they come
    // into it.
    virtual std::optional<Dim> GetView() const { return {}; }

    void SetAllItems(const std::string& attribute, const std::string& value);
    // For each item that is still there when its turn comes. False when this widget has gone meanwhile.
    bool ForEachItem(const std::function<void(WidgetBase& item, std::size_t position)>& call);
    // Moves and shows each item, and hides those without a place. Ends as soon as the items have changed: who
    // changed them has placed them anew, or is going to.
    void PlaceItems(const std::function<std::optional<Rect>(std::size_t position)>& place);

private:
    WidgetBase* m_inner = nullptr; // holds the items instead of this widget
    std::vector<Item> m_items;
    unsigned m_changes = 0;
};
