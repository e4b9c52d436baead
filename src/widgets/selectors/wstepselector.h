#pragma once

#include <optional>
#include <string>
#include <vector>

#include "widgets/containers.h"
#include "widgets/selectors/step_buttons.h"

// Shows one item of a list. The operator steps along the list with two buttons; whoever fills it hears of
// each step and answers by naming the item to show. A locked item that it has refused is passed over by the
// next step. A second label can tell what the items are about.
//
// The items are texts and icons, not widgets, and go with the selector's window. Several may have one name.
class StepSelectorWidget : public OpaqueContainerWidget
{
public:
    static const WidgetDscr Dscr;

    StepSelectorWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name);

protected:
    using OpaqueContainerWidget::PropValSet;
    void PropValSet(const PropDef& prop, const std::string& value) override;
    void ButtonPressed(const std::string& source, const std::string& event) override;
    void OnPreUnactivate() override { RemoveAllItems(); }
    void OnLayOut() override;

private:
    struct Table;

    struct Item
    {
        std::string name, labelMode = nLmTextOnly, icon, text;
        std::string state = nEnabled; // shown while the whole widget is enabled
        bool isRefused = false;       // since the shown one was selected
    };

    int Count() const { return static_cast<int>(m_items.size()); }
    void SetInsertPosition(const std::string& name);
    void InsertItem(const std::string& param);
    void RemoveItems(const std::string& name);
    void RemoveAllItems();
    void SelectItem(const std::string& param);
    std::string GetSelected() const;
    void SetItemState(const std::string& param);
    void Step(StepButtons::Side side);
    std::optional<int> FindNext(int position, StepButtons::Side side) const;
    void ShowItemState();
    void ShowButtons();

    WidgetBase* const m_item; // null where the factory had none, and so is the other label
    StepButtons m_buttons;
    WidgetBase* const m_specification;

    std::vector<Item> m_items;
    Item m_shown;             // a copy: it stays until another one is selected
    int m_position = -1;      // of the item on which the steps stand
    bool m_isAnswered = true; // the last step
    int m_insertPosition = 0;
    Dim m_dim;
    int m_specificationKind = 1;
    std::string m_state = nEnabled;
    bool m_isSelectable = true;
    bool m_alwaysHasButtons = false;
    bool m_turnsInCycle = false;
};
