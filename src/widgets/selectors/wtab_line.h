#pragma once

#include <map>
#include <string>

#include "widgets/selectors/item_container.h"

// Tabs in a row or a column. The operator selects one by pressing it; it then stands out and shows which of
// its pages is open. The tabs stay when the dialog closes.
class TabLineWidget : public ItemContainer
{
public:
    static const WidgetDscr Dscr;

    TabLineWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name);

protected:
    void ButtonPressed(const std::string& source, const std::string& event) override;
    void OnLayOut() override;

private:
    struct Table;

    struct Pages
    {
        std::string present; // "2/5"; empty until it is told
        std::string count;
    };

    void InsertTab(const std::string& param);
    bool Select(const std::string& name); // false when this widget has gone meanwhile
    void SetStatusIcon(const std::string& param);
    void SetPage(const std::string& param);
    void RemoveTab(const std::string& name);
    void SetTab(const std::string& name, const char* attribute, const std::string& value);

    std::map<std::string, Pages> m_pages; // by the tabs' names
    Dim m_tabDim;
    std::string m_color;
    std::string m_selected; // also while there is no such tab
    bool m_isRow = true;
};
