#pragma once

#include <functional>
#include <set>
#include <string>

#include "forms/lists/cell_entry.h"
#include "forms/lists/fix_table_defs.h"
#include "forms/lists/pf_ListBrowser.h"
#include "pf/access_area.h"
#include "pf/select_all.h"

// "pfFixTable": the items of a list as the lines of a table, below a headline. A press on a cell selects it
// in the machine, and a keyboard takes a new value for it. Two more buttons select all items and none.
class PfFixTable : public PfListBrowser
{
public:
    static constexpr char ClassName[] = "pfFixTable";

    PfFixTable(RuntimeIf* runtime, NamedObj* owner, const std::string& name);

    void SetAttr(const std::string& key, const std::string& value) override;
    void ConfigEnd() override;
    void Activate(PfSocket* socket) override;
    void Deactivate(PfSocket* socket) override;
    void Update(unsigned reason) override;

private:
    void AttachCallbacks() override;
    void EnableWidgets(bool enabled) override;
    void WidgetShown(PfSocket* socket) override;
    void WidgetHidden(PfSocket* socket) override;
    bool IsShown() const override { return m_buttons.AreShown() && (!m_table || m_table->IsActivated()); }
    void WidgetEvent(PfSocketIf* socket, const std::string& event) override;
    void DeleteItems() override;
    void ItemGoes(const std::string& item) override;
    void ProcessItemList(const mstr& added, const mstr& removed) override;
    bool ItemVisible(const std::string& item) const override;
    void ValueReceived(const mrcrd& values, const std::vector<std::string>& asked) override;
    void ShowState(const StateRow& state) override;
    bool MayChooseLate() const override { return true; }
    void TriggerRespond(const Job_t& job, int code) override;
    void DoClose(IactRep* rep) override;

    void AddColumns();
    void RemoveColumns();
    void ShowRow(const mrcrd& values, int row);
    void PressCell();
    void SelectPressed();
    void EndEntry(bool isTaken);

    SocketHolder m_table{this};
    SelectAll m_buttons;
    AccessArea m_access;
    FixTableDefs m_defs;
    CellEntry m_entry;
    std::string m_refreshAttribute;
    std::string m_event;
    std::string m_lineAttribute;
    std::string m_columnAttribute;
    std::string m_itemKey;
    std::set<std::string> m_lines;   // on the table
    std::function<void()> m_pressed; // selects what was pressed, once the last entry has reached its cell
    bool m_opensKeyboard = false;    // when that is answered
    std::string m_editedCell;
};
