#pragma once

#include <set>
#include <string>

#include "forms/lists/pf_ListBrowser.h"
#include "forms/lists/widget_bindings.h"

// "pfListCIPrint": a print-unit indicator for each item of a list. It takes the item's colour, shows whether
// the unit works, and selects it when pressed.
class PfListCIPrint : public PfListBrowser
{
public:
    static constexpr char ClassName[] = "pfListCIPrint";

    PfListCIPrint(RuntimeIf* runtime, NamedObj* owner, const std::string& name);

    void SetAttr(const std::string& key, const std::string& value) override;

private:
    void AttachCallbacks() override;
    void EnableWidgets(bool enabled) override;
    void WidgetEvent(PfSocketIf* socket, const std::string& event) override;
    void ItemGoes(const std::string& item) override;
    bool ItemComes(const std::string& item) override;
    void SockCheckEnable() override;
    void ValueReceived(const mrcrd& values, const std::vector<std::string>& asked) override;
    void ShowState(const StateRow& state) override;

    WidgetBindings m_bindings{this, true};
    std::string m_selectAction;
    std::string m_deselectAction;
    std::string m_event;
    std::set<std::string> m_coloured; // items whose widgets have values
};
