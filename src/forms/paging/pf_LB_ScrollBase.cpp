#include "forms/paging/pf_LB_ScrollBase.h"

#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "pf/key_table.h"
#include "pf/record_layout.h"

#include <algorithm>

Pf_LB_ScrollBase::RcrdDataBase_t::RcrdDataBase_t(const std::string& name, const std::string& field,
                                                 const std::string& type)
    : m_Name(name), m_Field(field), m_Type(type), m_pReader(MrcrdReaderFactory::GetReader(type))
{
    if (!m_pReader)
        ErrLog() << "Pf_LB_ScrollBase::RcrdDataBase_t::RcrdDataBase_t failed - no Reader for Type=" << type
                 << endl;
}

Pf_LB_ScrollBase::Pf_LB_ScrollBase(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : Pf_LB_Paged("Pf_LB_ScrollBase", "Pf_LB_ScrollBase::SetAttr", 2, runtime, owner, name)
{
}

void Pf_LB_ScrollBase::SetAttr(const std::string& key, const std::string& value)
{
    const auto exclude = [this](const std::string& items) {
        m_ExclItems.clear();
        GetValueFromList(items, m_ExclItems, cStringListSep);
    };
    if (!SetKey("Pf_LB_ScrollBase::SetAttr", key, value,
                {{"item_exclude_list", exclude},
                 {"state_table_name", m_StateTableName},
                 {"itemdscr_table_name", m_ItemDscrTableName}}))
        Pf_LB_Paged::SetAttr(key, value);
}

bool Pf_LB_ScrollBase::CbExists(const std::string& event)
{
    return event == nEvSelected;
}

void Pf_LB_ScrollBase::OnSelected()
{
    LocalCallback(GetFullName(), nEvSelected);
}

bool Pf_LB_ScrollBase::IsExcluded(const std::string& item) const
{
    return std::ranges::count(m_ExclItems, item) > 0;
}

void Pf_LB_ScrollBase::createTable(const std::string& name, const std::string& key)
{
    if (findTable(name))
        return;
    TableBase_t& table = m_TableList.emplace_back();
    table.m_Name = name;
    table.m_Key = Str(key);
}

Pf_LB_ScrollBase::TableBase_t* Pf_LB_ScrollBase::findTable(const std::string& name)
{
    const auto table = std::ranges::find(m_TableList, name, &TableBase_t::m_Name);
    return table == m_TableList.end() ? nullptr : &*table;
}

void Pf_LB_ScrollBase::completeTables()
{
    for (TableBase_t& table : m_TableList) {
        std::vector<RecordField> layout;
        for (const auto& data : table.m_DataList)
            if (data->m_pReader)
                layout.push_back({data->m_Field, data->m_Type});
        SetRecordLayout(table.m_Rcrd, layout);
        if (!table.m_pItemdata)
            ErrLog() << "Pf_LB_ScrollBase::completeTables failed - no item data for Table " << table.m_Name
                     << endl;
    }
}

void Pf_LB_ScrollBase::assignSpecialTables()
{
    const std::string failed = "Pf_LB_ScrollBase::assignSpecialTables failed - ";
    m_pItemDscrTable = findTable(m_ItemDscrTableName);
    if (!m_pItemDscrTable) {
        ErrLog() << failed << "item descriptor table ->" << m_ItemDscrTableName << "<- not found" << endl;
        return;
    }
    m_pStateTable = findTable(m_StateTableName);
    if (!m_pStateTable)
        ErrLog() << failed << "state table ->" << m_StateTableName << "<- not found" << endl;
}

std::vector<Pf_LB_Paged::Query> Pf_LB_ScrollBase::GetQueries()
{
    if (!m_pItemDscrTable)
        return {};
    // The item descriptor table brings the widgets that the others fill.
    std::vector<Query> queries{{Job_t::GetVal, m_pItemDscrTable->m_Key, &m_pItemDscrTable->m_Rcrd}};
    for (TableBase_t& table : m_TableList)
        if (&table != m_pItemDscrTable && &table != m_pStateTable)
            queries.push_back({Job_t::GetValRefresh, table.m_Key, &table.m_Rcrd});
    if (m_pStateTable)
        queries.push_back({Job_t::GetState, Str(), &m_pStateTable->m_Rcrd});
    return queries;
}

bool Pf_LB_ScrollBase::HasRow(const mrcrd& rows, const Str& item) const
{
    const RcrdDataBase_t* const name = m_pItemDscrTable->m_pItemdata;
    return name && mrcrdrep_find(&rows, 0, class_dbString, name->m_Field.c_str(), &item) < rows.count();
}

void Pf_LB_ScrollBase::ShowValues(const Job_t& job)
{
    const auto table = std::ranges::find(m_TableList, job.record,
                                         [](TableBase_t& each) -> const mrcrd* { return &each.m_Rcrd; });
    if (table != m_TableList.end() && table->m_pItemdata)
        OnSetValue(*table);
}

void Pf_LB_ScrollBase::ShowStates(const mrcrd&)
{
    if (m_pStateTable->m_pItemdata)
        OnSetValue(*m_pStateTable);
}
