#pragma once

#include <optional>
#include <string>

#include "widgets/selectors/item_selector.h"
#include "widgets/selectors/selector_layout.h"

// A column of items with a rectangle in the middle, which marks the place for a new one. The list that fills
// it moves the place by naming the item right below. A rectangle that is a button asks for the new item.
class InsSelectorWidget : public ItemSelector
{
public:
    static const WidgetDscr Dscr;

    InsSelectorWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name);

protected:
    void ButtonPressed(const std::string& source, const std::string& event) override;
    void OnLayOut() override;
    void ViewItemFirst(const std::string& name) override { m_viewItem = name; }

private:
    struct Table;

    selector_layout::InsertColumn Column() const;
    void MakeRectangle(bool isButton);
    void PlaceRectangle();
    void ShowRectangleState();

    WidgetBase* m_rectangle = nullptr; // null where the factory had none
    bool m_isButton = false;
    bool m_isSelectable = true;
    std::string m_color = "212,208,200", m_icon, m_state = nEnabled;
    int m_height = 0; // of the rectangle
    int m_space = 1;
    std::string m_viewItem;
    std::string m_touchedItem;              // was below the place when the last press began
    std::optional<std::string> m_askedItem; // while a new one is asked for before it
};
