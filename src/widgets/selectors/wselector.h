#pragma once

#include <optional>
#include <string>

#include "widgets/selectors/item_selector.h"
#include "widgets/selectors/selector_layout.h"

// Items in a grid. The list that fills it scrolls it by naming the item for the first cell.
class SelectorWidget : public ItemSelector
{
public:
    static const WidgetDscr Dscr;

    SelectorWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name);

protected:
    void OnLayOut() override;
    std::optional<Dim> GetView() const override;
    std::size_t NewItemPosition() const override { return m_insertTop ? 0 : Items().size(); }
    void ViewItemFirst(const std::string& name) override { m_viewItem = name; }

private:
    struct Table;

    void MakeGrid();
    selector_layout::Room Room() const;

    selector_layout::GridSizes m_sizes;
    selector_layout::Grid m_grid; // as it was when a size or a space last changed
    bool m_insertTop = false;     // new items come first
    std::string m_viewItem;
};
