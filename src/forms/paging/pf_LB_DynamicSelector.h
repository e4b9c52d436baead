#pragma once

#include <string>
#include <vector>

#include "forms/paging/pf_LB_ScrollBase.h"
#include "pf/rule_defs.h"

// "pf_LB_DynamicSelector": a long list whose items look as their data say. The configuration names the
// machine's tables and fields, and binds each field, converted by a rule, to attributes of the item's widget.
class pf_LB_DynamicSelector : public Pf_LB_ScrollBase
{
public:
    static constexpr char ClassName[] = "pf_LB_DynamicSelector";

    pf_LB_DynamicSelector(RuntimeIf* runtime, NamedObj* owner, const std::string& name);

private:
    struct PropDef
    {
        std::string m_PropName;
        RuleBase* m_pRule;
        std::string m_DefaultValue; // instead of an empty value
    };
    class PropListData_t;

    void OnSetAttr(const std::string& key, const std::string& value) override;
    void OnCreateTables() override;
    void OnSetValue(const TableBase_t& table) override;

    // Each ends at the first faulty entry; false then, and the steps behind it are left out.
    bool createTables();
    bool createDatas();
    bool assignItemdata();
    bool createProps();
    PropListData_t* findData(const std::string& name);

    std::vector<std::string> m_TableDefs, m_DataDefs, m_TableItemdataAss, m_PropDefs;
    std::string m_ItemRefreshPropName;
    RuleMng m_gamma; // converts colours for the rules of that type
    RuleDefs m_rules;
};
