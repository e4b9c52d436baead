#pragma once

#include "forms/lists/pf_ListBrowserConfig.h"

// "pfListBrowserStep": as "pfListBrowserConfig", but only those items are on the step selector that the
// machine lists.
class PfListBrowserStep : public PfListBrowserConfig
{
public:
    static constexpr char ClassName[] = "pfListBrowserStep";

    PfListBrowserStep(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
        : PfListBrowserConfig("PfListBrowserStep", 4, runtime, owner, name)
    {
    }

private:
    void WidgetShown(PfSocket*) override {} // the items come with the list
    void WidgetHidden(PfSocket*) override { ClearWidget(); }
    void ClearWidget();
    void DeleteItems() override;
    void ItemGoes(const std::string& item) override;
    bool ItemComes(const std::string&) override { return true; }
    void SockCheckEnable() override;
    void StateReceived(const std::vector<StateRow>& states) override;
    void ShowState(const StateRow& state) override;
    bool FindShown(const std::vector<StateRow>& states);

    std::string m_shown; // that the machine told of last
    bool m_isMarked = false;
};
