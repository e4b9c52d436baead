#pragma once

#include <string>

#include "widgets/selectors/item_selector.h"
#include "widgets/selectors/selector_layout.h"
#include "widgets/selectors/step_buttons.h"

// Items in a row or a column. When there is no room for all, the operator scrolls them with two buttons, by
// single items or by pages.
class PushSelectorWidget : public ItemSelector
{
public:
    static const WidgetDscr Dscr;

    PushSelectorWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name);

protected:
    using ItemSelector::PropValSet;
    void PropValSet(const PropDef& prop, const std::string& value) override;
    void ButtonPressed(const std::string& source, const std::string& event) override;
    void OnLayOut() override;
    void BeforeRemoval(std::size_t position) override;

private:
    struct Table;

    using Number = selector_layout::Number;

    void Align(const std::string& side);
    void Scroll(bool isOnward);
    void PlaceButtons(bool areNeeded);
    void ShowButtonStates();
    Number Count() const { return static_cast<Number>(Items().size()); }
    // Lengths along the row and across it, to the right and down
    Point Turned(Number along, Number across) const;

    WidgetBase* const m_area; // holds the items
    StepButtons m_buttons;
    selector_layout::RowAlign m_align = selector_layout::RowAlign::Start;
    int m_space = 10;
    bool m_scrollsPages = false;
    std::string m_state = nEnabled;

    Number m_position = 0; // the first item that shows
    // As last laid out
    Number m_visible = 0;
    Number m_page = 1;       // items in a page
    bool m_endsList = false; // the next layout moves the window to the end of the list
};
