#pragma once

#include <map>
#include <string>

#include "pf/access_area.h"
#include "pf/connection.h"
#include "pf/pf_base.h"
#include "pf/rule_defs.h"
#include "pf/socket_holder.h"

// "pfStrDisplay": shows a text of the machine on one widget, converted by a rule, or carries out actions on
// the widget that are configured for that text.
class PfStrDisplay : public PfBase, private ConnectionOwner
{
public:
    static constexpr char ClassName[] = "pfStrDisplay";

    PfStrDisplay(RuntimeIf* runtime, NamedObj* owner, const std::string& name);

    void SetAttr(const std::string& key, const std::string& value) override;
    void ConfigEnd() override;
    void Activate(PfSocket* socket) override;
    void Deactivate(PfSocket* socket) override;
    void UserEvent(PfSocketIf*, const std::string&) override {}
    void Update(unsigned reason) override;
    bool CbExists(const std::string& event) override;
    void QueryPropList(ListRdr<std::string>& list) override
    {
        list.clear();
        PfBase::QueryPropList(list);
    }

private:
    void IfClose(IactRep* rep) override;
    void DoEnable(IactRep* rep) override;
    void DoDisable(IactRep* rep) override;
    void DoClose(IactRep* rep) override;
    void RequestInitData(IactRep* rep, bool newInit) override;

    void AddStateAction(const std::string& entry);
    void ConfigureRules();
    void CalcResult(const std::string& input);
    void ShowDefault();
    std::string Convert(const std::string& text) const;
    void Write(const std::string& attribute, const std::string& value);
    void StayActivated();

    Connection<adaptStrDisplay> m_connection{this};
    SocketHolder m_object{this};
    AccessArea m_access;
    RuleDefs m_rules;
    std::string m_mainRuleName;
    RuleBase* m_mainRule = nullptr;
    std::map<std::string, std::string> m_stateActions; // lists of actions by the machine's text
    std::string m_attribute;                           // of the widget, or a command
    std::string m_errorText;
    std::string m_undefText;
    std::string m_defaultText;
    bool m_hasDefault = false;
    bool m_followsEnable = false;
    bool m_smControl = false; // active without a widget
    bool m_isLiteral = false;
    std::string m_value;
    int m_writes = 0;        // under way: they nest
    bool m_isHidden = false; // by this form itself
};
