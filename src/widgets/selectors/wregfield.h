#pragma once

#include <string>
#include <vector>

#include "widgets/selectors/item_container.h"
#include "widgets/selectors/selector_layout.h"

// The marks of a register, laid out as on the sheet, with the register's title below. While the field can be
// selected in, a press picks the mark that it hits, or the nearest one.
class RegFieldWidget : public ItemContainer
{
public:
    static const WidgetDscr Dscr;

    RegFieldWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name);
    ~RegFieldWidget() override;

protected:
    void ButtonPressed(const std::string& source, const std::string& event) override;
    void OnPreUnactivate() override;
    void OnLayOut() override;

private:
    struct Table;

    struct Mark
    {
        Point place; // in the register
        bool isCompare;
    };

    void AddRegister(const std::string& param);
    // Calls call(mark, isCompare) for the named mark. The marks to compare with have one text and one colour:
    // if this is one of them, all are called for.
    void ForMarks(const std::string& name, const std::function<void(WidgetBase&, bool)>& call);
    void AreaPressed(const std::string& source, const std::string& event);
    void Select(const std::string& name);

    WidgetBase* const m_area;  // holds the marks; null where the factory had none
    WidgetBase* const m_title; // likewise
    CbTo<RegFieldWidget> m_areaListener{this, &RegFieldWidget::AreaPressed};
    selector_layout::MarkField m_field;
    std::vector<Mark> m_marks; // in the order of the items
    std::string m_itemFont;
    std::string m_selected;
    bool m_isSelectable = false;
};
