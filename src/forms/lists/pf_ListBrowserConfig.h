#pragma once

#include <string>
#include <vector>

#include "forms/lists/pf_ListBrowser.h"
#include "forms/lists/pick_widget.h"

// "pfListBrowserConfig": items that the configuration names, on a step selector. All of them are there; those
// that the machine doesn't list can't be chosen.
//
// The operator may step on while the machine is slow. So no answer moves the selector as long as a choice
// waits.
class PfListBrowserConfig : public PfListBrowser
{
public:
    static constexpr char ClassName[] = "pfListBrowserConfig";

    PfListBrowserConfig(RuntimeIf* runtime, NamedObj* owner, const std::string& name);

    void SetAttr(const std::string& key, const std::string& value) override;

protected:
    struct Def_t
    {
        std::string name;
        std::string text; // all values: name, label mode, icon, text
        bool isOnWidget = false;
        bool isChosen = false; // as the machine told last
        bool isLocked = false;
    };

    PfListBrowserConfig(const char* className, int valueCount, RuntimeIf* runtime, NamedObj* owner,
                        const std::string& name);

    void WidgetShown(PfSocket* socket) override;
    void WidgetHidden(PfSocket* socket) override;
    void ItemGoes(const std::string& item) override;
    bool ItemComes(const std::string& item) override;
    void SockCheckEnable() override;
    void StateReceived(const std::vector<StateRow>& states) override;
    void ShowState(const StateRow& state) override;
    Def_t* FindDef(const std::string& name); // null when there is none
    void AskAllStates();

    PickWidget m_widget{this};
    std::vector<Def_t> m_defs;

private:
    void AttachCallbacks() override;
    void EnableWidgets(bool enabled) override;
    void WidgetEvent(PfSocketIf* socket, const std::string& event) override;
    bool ItemVisible(const std::string& item) const override;
    void TriggerRespond(const Job_t& job, int code) override;

    const int m_valueCount;  // of a definition
    bool m_isPicked = false; // the machine hasn't answered yet
};
