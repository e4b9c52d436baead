#pragma once

#include <list>
#include <memory>
#include <string>
#include <vector>

#include "forms/paging/pf_LB_Paged.h"
#include "foundation/rcrd_rdr.h"

// A list whose items' data come from tables of the machine, as the configuration names them. What becomes of
// the data is up to the form.
class Pf_LB_ScrollBase : public Pf_LB_Paged
{
public:
    void SetAttr(const std::string& key, const std::string& value) override;
    bool CbExists(const std::string& event) override;
    using Pf_LB_Paged::PropGet;
    using Pf_LB_Paged::PropSet;
    bool PropSet(const std::string&, const std::string&) override { return false; }
    bool PropGet(const std::string&, std::string&) override { return false; }
    bool PropExists(const std::string&) override { return false; }
    void QueryPropList(ListRdr<std::string>& list) override { list.clear(); }

protected:
    // A field of a table: its name within the form, and in the machine's records.
    class RcrdDataBase_t
    {
    public:
        RcrdDataBase_t(const std::string& name, const std::string& field, const std::string& type);
        virtual ~RcrdDataBase_t() = default;

        // The field's value for one item.
        virtual void onUpdate(PfSocketIf& item, const std::string& value) const = 0;

        const std::string m_Name;
        const std::string m_Field, m_Type;
        const MrcrdReader* const m_pReader; // null: nobody knows the type, and the field isn't asked for
    };

    struct TableBase_t
    {
        std::string m_Name;
        Str m_Key; // the machine's name for it
        Mrcrd m_Rcrd;
        const RcrdDataBase_t* m_pItemdata = nullptr; // names the item that a row belongs to
        std::vector<std::unique_ptr<RcrdDataBase_t>> m_DataList;
    };

    Pf_LB_ScrollBase(RuntimeIf* runtime, NamedObj* owner, const std::string& name);

    virtual void OnSetValue(const TableBase_t& table) = 0; // has new rows

    // In this order, when the configuration ends
    void createTable(const std::string& name, const std::string& key);
    TableBase_t* findTable(const std::string& name);
    void completeTables();
    void assignSpecialTables();

    std::list<TableBase_t> m_TableList;

private:
    std::vector<Query> GetQueries() override;
    bool IsExcluded(const std::string& item) const override;
    bool IsPagedBySelector() const override { return true; }
    bool HasRow(const mrcrd& rows, const Str& item) const override;
    void ShowValues(const Job_t& job) override;
    void ShowStates(const mrcrd& states) override;
    void OnSelected() override;

    std::string m_ItemDscrTableName, m_StateTableName;
    TableBase_t* m_pItemDscrTable = nullptr;
    TableBase_t* m_pStateTable = nullptr;
    std::vector<std::string> m_ExclItems;
};
