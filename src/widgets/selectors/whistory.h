#pragma once

#include <string>

#include "widgets/selectors/item_container.h"

// The steps taken so far, as icons with arrows between them. Steps come and go at the right end, and stay
// when the dialog closes.
class HistoryWidget : public ItemContainer
{
public:
    static const WidgetDscr Dscr;

    HistoryWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name);

protected:
    using ItemContainer::PropValSet;
    void PropValSet(const PropDef& prop, const std::string& value) override;
    void CommDo(const CommDef& command, const std::string& param) override;
    void OnLayOut() override;
    bool ItemsHaveSockets() const override { return false; }

private:
    void Push(const std::string& icon);
    void AddLabel(const std::string& icon);

    int m_height = 0;
    int m_space = 0;
    std::string m_arrowIcon, m_color;
};
