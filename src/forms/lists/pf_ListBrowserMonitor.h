#pragma once

#include <string>
#include <utility>
#include <vector>

#include "forms/lists/pf_ListBrowser.h"
#include "forms/lists/pick_widget.h"

// "pfListBrowserMonitor": the items of a list on the areas of one monitor button, each with the icon of its
// source. A press on an area selects its item.
class PfListBrowserMonitor : public PfListBrowser
{
public:
    static constexpr char ClassName[] = "pfListBrowserMonitor";

    PfListBrowserMonitor(RuntimeIf* runtime, NamedObj* owner, const std::string& name);

    void SetAttr(const std::string& key, const std::string& value) override;

private:
    void AttachCallbacks() override;
    void EnableWidgets(bool enabled) override;
    void WidgetEvent(PfSocketIf* socket, const std::string& event) override;
    void ItemGoes(const std::string& item) override;
    void ValueReceived(const mrcrd& values, const std::vector<std::string>& asked) override;
    void ShowState(const StateRow& state) override;

    bool IsChosen(const std::string& area) const;
    void TakeIcon(const std::string& item);

    PickWidget m_widget{this};
    std::vector<std::pair<std::string, std::string>> m_areas; // of the items
    std::vector<std::pair<std::string, std::string>> m_icons; // of the sources
    NameMap<std::string> m_shown;                             // the icons of the items that have one
};
