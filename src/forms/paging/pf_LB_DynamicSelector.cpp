#include "forms/paging/pf_LB_DynamicSelector.h"

#include "foundation/logger.h"
#include "foundation/names.h"
#include "pf/key_table.h"
#include "pf/record_layout.h"

#include <algorithm>

namespace {

constexpr char nRuleGamma[] = "RT_GAMMA";

const std::string kClass = "pf_LB_DynamicSelector::";

// Colours as the run-time's display shows them. It takes no parameters.
class GammaRule : public RuleBase
{
public:
    using RuleBase::RuleBase;
    bool Configure(const std::vector<std::string>&, unsigned) override { return true; }
    std::string Convert(const std::string& colour) override
    {
        std::string shown = colour;
        GetQuery()->convertGamma(colour, shown);
        return shown;
    }
    std::string getType() const override { return nRuleGamma; }
};

} // namespace

class pf_LB_DynamicSelector::PropListData_t : public RcrdDataBase_t
{
public:
    PropListData_t(pf_LB_DynamicSelector* form, const std::string& name, const std::string& field,
                   const std::string& type)
        : RcrdDataBase_t(name, field, type), m_form(form)
    {
    }

    void onUpdate(PfSocketIf& item, const std::string& value) const override
    {
        for (const PropDef& prop : m_PropList) {
            const std::string text =
                m_form->GetShown(item.GetShortName(), prop.m_PropName,
                                 value.empty() && !prop.m_DefaultValue.empty() ? prop.m_DefaultValue
                                 : prop.m_pRule                                ? prop.m_pRule->Convert(value)
                                                                               : value);
            DbgLog() << "widgetprop=" << prop.m_PropName << " raw_val=" << value << " new_val=" << text
                     << endl;
            std::string before;
            if (!item.GetValue(prop.m_PropName, before) || before != text)
                item.SetValue(prop.m_PropName, text);
        }
    }

    std::vector<PropDef> m_PropList;

private:
    pf_LB_DynamicSelector* const m_form;
};

pf_LB_DynamicSelector::pf_LB_DynamicSelector(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : Pf_LB_ScrollBase(runtime, owner, name), m_gamma(runtime),
      m_rules(runtime, RuleDefs::AtEnd, "pf_LB_DynamicSelector")
{
    m_rules.AddType(nRuleGamma,
                    [this](const std::string& rule) { return std::make_unique<GammaRule>(rule, &m_gamma); });
}

void pf_LB_DynamicSelector::OnSetAttr(const std::string& key, const std::string& value)
{
    SetKey(kClass + "SetAttr", key, value,
           {{"table_def", m_TableDefs},
            {"data_def", m_DataDefs},
            {"table_itemdata_ass", m_TableItemdataAss},
            {"rule_def", [this](auto& def) { m_rules.AddDef(def); }},
            {"rule_param", [this](auto& param) { m_rules.AddParam(param); }},
            {"prop_def", m_PropDefs},
            {"item_refresh_prop_name", m_ItemRefreshPropName}});
}

void pf_LB_DynamicSelector::OnCreateTables()
{
    if (!createTables() || !createDatas() || !assignItemdata() || !m_rules.Complete() || !createProps())
        return;
    completeTables();
    assignSpecialTables();
}

bool pf_LB_DynamicSelector::createTables()
{
    return std::ranges::all_of(m_TableDefs, [this](const std::string& def) {
        std::vector<std::string> values;
        if (!GetValues(def, 2, kClass + "createTable", def, values))
            return false;
        createTable(values[0], values[1]);
        return true;
    });
}

bool pf_LB_DynamicSelector::createDatas()
{
    const std::string caller = kClass + "createDatas";
    return std::ranges::all_of(m_DataDefs, [&](const std::string& def) {
        std::vector<std::string> values;
        if (!GetValues(def, 4, caller, def, values))
            return false;
        if (findData(values[0]))
            return true;
        TableBase_t* const table = findTable(values[1]);
        if (table)
            table->m_DataList.push_back(
                std::make_unique<PropListData_t>(this, values[0], values[2], values[3]));
        else
            ErrLog() << caller << " failed - Table " << values[1] << " not found" << endl;
        return table != nullptr;
    });
}

bool pf_LB_DynamicSelector::assignItemdata()
{
    const std::string caller = kClass + "assignItemdata";
    return std::ranges::all_of(m_TableItemdataAss, [&](const std::string& def) {
        std::vector<std::string> values;
        if (!GetValues(def, 2, caller, def, values))
            return false;
        TableBase_t* const table = findTable(values[0]);
        if (!table) {
            ErrLog() << caller << " failed - Table " << values[0] << " not found" << endl;
            return false;
        }
        table->m_pItemdata = findData(values[1]);
        if (!table->m_pItemdata)
            ErrLog() << caller << " failed - no Data " << values[1] << " found for Table " << values[0]
                     << endl;
        return table->m_pItemdata != nullptr;
    });
}

bool pf_LB_DynamicSelector::createProps()
{
    const std::string caller = kClass + "createProps";
    return std::ranges::all_of(m_PropDefs, [&](const std::string& def) {
        std::vector<std::string> values;
        if (!GetValues(def, ValueCount::AtLeast(2), caller, def, values))
            return false;
        PropListData_t* const data = findData(values[0]);
        if (!data) {
            ErrLog() << caller << " failed - Data " << values[0] << " not found" << endl;
            return false;
        }
        RuleBase* const rule = values.size() > 2 ? m_rules.findRule(values[2]) : nullptr;
        if (values.size() > 2 && !rule) {
            ErrLog() << caller << " failed - Rule " << values[2] << " not found" << endl;
            return false;
        }
        data->m_PropList.push_back({values[1], rule, values.size() > 3 ? values[3] : std::string()});
        return true;
    });
}

pf_LB_DynamicSelector::PropListData_t* pf_LB_DynamicSelector::findData(const std::string& name)
{
    for (const TableBase_t& table : m_TableList)
        for (const auto& data : table.m_DataList)
            if (data->m_Name == name)
                return static_cast<PropListData_t*>(data.get());
    return nullptr;
}

void pf_LB_DynamicSelector::OnSetValue(const TableBase_t& table)
{
    for (int row = 0; row < table.m_Rcrd.count(); ++row) {
        // One that is removed meanwhile stays until the present event ends.
        PfSocketIf* const item =
            m_selector->GetChildSocket(ReadString(table.m_Rcrd, row, table.m_pItemdata->m_Field));
        if (!item)
            continue;
        if (!m_ItemRefreshPropName.empty())
            item->SetValue(m_ItemRefreshPropName, nNo);
        for (const auto& data : table.m_DataList)
            if (data->m_pReader)
                data->onUpdate(*item, data->m_pReader->Read(table.m_Rcrd, row, Str(data->m_Field)));
        if (!m_ItemRefreshPropName.empty())
            item->SetValue(m_ItemRefreshPropName, nYes);
    }
}
