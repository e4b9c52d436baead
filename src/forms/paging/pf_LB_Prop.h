#pragma once

#include <optional>

#include "forms/paging/pf_ListBrowserNew.h"
#include "foundation/name_map.h"

// Tells state machines whether any item of a list is selected: "AN_SELECTED", and "EV_STATE_CHG" when that
// changes. It has no widget, and follows the list as long as the machine offers it.
class Pf_LB_Prop : public PfListBrowserNew
{
public:
    static constexpr char ClassName[] = "pf_LB_Prop";

    Pf_LB_Prop(RuntimeIf* runtime, NamedObj* owner, const std::string& name);

    void SetAttr(const std::string& key, const std::string& value) override;
    void Activate(PfSocket*) override {}
    void Deactivate(PfSocket*) override {}
    void UserEvent(PfSocketIf*, const std::string&) override {}
    bool CbExists(const std::string& event) override;

private:
    void OnAttachCallbacks() override { Show(true); }
    void DoEnable(IactRep*) override { CalcSelected(); }
    void DoDisable(IactRep*) override { CalcSelected(); }
    void DoClose(IactRep*) override { DeleteItems(); }

    void ProcessItemList(const mstr& added, const mstr& removed) override;
    bool DifferentItemlist(const mstr& names) const override;
    void RefreshItems() override;
    void DeleteItems() override;
    void ProcessStateDiff(const mstr& items) override;
    void StateReceived(const mrcrd& states) override;
    void AskStates(const ItemInslist& items);
    void CalcSelected();

    mrcrd m_StateBuf;
    NameMap<std::optional<int>> m_Items; // each with its state, once the machine has told it
    bool m_Selected = false;             // any item
    bool m_isAnswerYes = false;          // and the machine hasn't locked the list
};
