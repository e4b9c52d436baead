#pragma once

#include <string>

#include "forms/lists/pf_ListBrowser.h"
#include "forms/lists/pick_widget.h"
#include "pf/select_all.h"

// "pfRegAssign": the marks of a register on a register field, on which the operator picks one. Two more
// buttons select all marks and none.
class PfRegAssign : public PfListBrowser
{
public:
    static constexpr char ClassName[] = "pfRegAssign";

    PfRegAssign(RuntimeIf* runtime, NamedObj* owner, const std::string& name);

    void SetAttr(const std::string& key, const std::string& value) override;

private:
    void AttachCallbacks() override;
    void EnableWidgets(bool enabled) override;
    bool IsShown() const override { return m_buttons.AreShown() && (!m_field || m_field->IsActivated()); }
    void WidgetEvent(PfSocketIf* socket, const std::string& event) override;
    void ValueReceived(const mrcrd& values, const std::vector<std::string>& asked) override;
    void DoDisable(IactRep* rep) override;

    PickWidget m_field{this};
    SelectAll m_buttons;
};
