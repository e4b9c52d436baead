#include "control/context_ctrl.h"

#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "pf/key_table.h"
#include "pf/pf_base.h"
#include "pf/pfsocket.h"

#include <vector>

namespace {

constexpr char nFormName[] = "pf_name";
constexpr CtrlNames kNames = {{nState, nFormName}, {nState}, {}};

// Stands for the widget that a form of the group would ask whether it is hidden or gone. It is hidden.
class GroupSocket : public PfSocket
{
public:
    GroupSocket() { DeactivateAllPf(false); }

    bool SetValue(const std::string&, const std::string&) override { return false; }
    bool GetValue(const std::string&, std::string&) override { return false; }
    bool PropExists(const std::string&) override { return false; }
    void Enable() override {}
    void Disable() override {}
    void ActivateCallback(const std::string&) override {}
    void DeactivateCallback(const std::string&) override {}
    bool CbExists(const std::string&) override { return false; }
};

} // namespace

ContextControl::ContextControl(CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : ListedCtrl(kNames, runtime, owner, name)
{
    DbgLog() << "ContextControl::ContextControl(" << name << ")" << endl;
}

bool ContextControl::PropSet(const std::string& key, const std::string& value)
{
    return SetKey({}, key, value,
                  {{nFormName, [this](auto& forms) { m_forms += (m_forms.empty() ? "" : ";") + forms; }},
                   {"AN_FLAG", [this](auto& flag) {
                        if (flag == nYes || flag == nNo)
                            SetAllPfs(flag == nYes);
                    }}});
}

void ContextControl::SetAllPfs(bool activate)
{
    DbgLog() << "ContextControl::SetAllPfs() list = " << m_forms << endl;
    std::vector<std::string> forms;
    GetValueFromList(m_forms, forms, cStringListSep);
    GroupSocket socket;
    for (const std::string& name : forms) {
        PfBase* const form = GetRuntime()->GetPf(name);
        if (!form)
            ErrLog() << "ContextControl::SetAllPfs(" << name << ") failure - Pf not found" << endl;
        else if (activate)
            form->Activate(&socket);
        else
            form->Deactivate(&socket);
    }
}
