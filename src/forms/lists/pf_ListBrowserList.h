#pragma once

#include <string>

#include "forms/lists/pf_ListBrowser.h"
#include "forms/lists/widget_bindings.h"

// "pfListBrowserList": a fixed widget for each item of a list. Actions show whether the item is selected, a
// press selects it. A widget may stand for another item while the press is shown from its other side.
class PfListBrowserList : public PfListBrowser
{
public:
    static constexpr char ClassName[] = "pfListBrowserList";

    PfListBrowserList(RuntimeIf* runtime, NamedObj* owner, const std::string& name);

    void SetAttr(const std::string& key, const std::string& value) override;
    void Update(unsigned reason) override;

private:
    void AttachCallbacks() override;
    void EnableWidgets(bool enabled) override;
    bool IsShown() const override { return m_bindings.IsAnyShown(); }
    bool IsHidden() const override { return !m_bindings.IsAnyShown(); }
    void WidgetEvent(PfSocketIf* socket, const std::string& event) override;
    void ItemGoes(const std::string& item) override;
    bool ItemComes(const std::string& item) override;
    void SockCheckEnable() override;
    void ShowState(const StateRow& state) override;

    WidgetBindings m_bindings{this, false};
    std::string m_selectAction;
    std::string m_deselectAction;
    std::string m_event;
    bool m_showsStates = true;
};
