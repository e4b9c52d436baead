#pragma once

#include <string>
#include <vector>

#include "widgets/selectors/item_container.h"

// The steps taken so far, as icons with arrows between them. Steps come and go at the right end, and stay
// when the dialog closes.
class HistoryWidget : public ItemContainer
{
public:
    static const WidgetDscr Dscr;

    HistoryWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name);

protected:
    void OnLayOut() override;
    bool ItemsHaveSockets() const override { return false; }

private:
    struct Table;

    void Push(const std::vector<std::string>& icons);
    void Pop();
    void SetArrowIcon(const std::string& icon);
    void AddLabel(const std::string& icon);

    int m_height = 0;
    int m_space = 0;
    std::string m_arrowIcon, m_color;
};
