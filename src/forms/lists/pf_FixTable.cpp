#include "forms/lists/pf_FixTable.h"

#include "foundation/names.h"
#include "foundation/utils.h"
#include "pf/record_layout.h"
#include "pf/refresh_bracket.h"

#include <utility>

namespace {

constexpr char kHeadline[] = "0"; // the name of its line

}

PfFixTable::PfFixTable(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : PfListBrowser("PfFixTable", ValuesAndStates, runtime, owner, name), m_buttons(this, nCBPressed),
      m_access(runtime), m_defs(runtime),
      m_entry(this, runtime->GetContext(), [this](bool isTaken) { EndEntry(isTaken); })
{
}

void PfFixTable::SetAttr(const std::string& key, const std::string& value)
{
    SetEntry(key, value,
             {{"selector_obj", m_table},
              {"sel_all_obj", m_buttons.all},
              {"desel_all_obj", m_buttons.none},
              {"refresh_prop_name", m_refreshAttribute},
              {"sel_event_name", m_event},
              {"sel_line_prop", m_lineAttribute},
              {"sel_column_prop", m_columnAttribute},
              {"rule_def", [&](auto& def) { m_defs.rules.AddDef(def); }},
              {"rule_param", [&](auto& param) { m_defs.rules.AddParam(param); }},
              {"keybd_def", m_defs.keyboards},
              {"keybd_param", m_defs.keyboardParams},
              {"column_def", m_defs.columns},
              {"acc_area", m_access.name},
              {"item_key", m_itemKey},
              {"iact_name", m_connection},
              {"iact_name_fill", m_entry.GetConnection()}});
}

void PfFixTable::ConfigEnd()
{
    TraceForm() << "ConfigEnd()" << endl;
    m_entry.Attach();
    PfListBrowser::ConfigEnd();
    m_access.Ask();
}

void PfFixTable::AttachCallbacks()
{
    m_defs.Complete(); // the table shows what it can
    m_buttons.AttachCbs();
    m_table.AttachCb(m_event);

    std::vector<RecordField> layout{{m_itemKey, "string"}};
    for (const auto& column : m_defs.GetColumns())
        layout.push_back({column.GetName(), column.GetType()});
    SetRecordLayout(m_values, layout);
}

// The keyboard comes and goes without the table.
void PfFixTable::Activate(PfSocket* socket)
{
    if (!m_entry.IsFor(socket))
        PfListBrowser::Activate(socket);
}

void PfFixTable::Deactivate(PfSocket* socket)
{
    if (!m_entry.IsFor(socket))
        PfListBrowser::Deactivate(socket);
}

void PfFixTable::WidgetShown(PfSocket* socket)
{
    if (m_table == socket && socket->IsUninitialized())
        AddColumns();
}

void PfFixTable::WidgetHidden(PfSocket* socket)
{
    if (m_opensKeyboard)
        m_pressed = nullptr; // it waits for the answer to an entry, and would come when the page has closed
    if (m_table != socket || !socket->IsDestroyed())
        return;
    m_entry.Close(socket->IsPageClosed());
    RemoveColumns();
}

void PfFixTable::AddColumns()
{
    if (!m_lines.empty())
        DeleteItems(); // left from the last showing, they would stand above the headline
    const RefreshBracket bracket(m_table, m_refreshAttribute);
    const std::string headline = std::string(kHeadline) + cValListSep;
    for (const auto& column : m_defs.GetColumns())
        Tell(m_table, nAddColumn, column.GetColumnDef());
    Tell(m_table, nAddLine, kHeadline);
    for (const auto& column : m_defs.GetColumns()) {
        Tell(m_table, nSetFieldData, headline + column.GetHeadlineData());
        Tell(m_table, nSetFieldLook, headline + column.GetHeadlineLook(false));
    }
}

void PfFixTable::RemoveColumns()
{
    const RefreshBracket bracket(m_table, m_refreshAttribute);
    for (const auto& column : m_defs.GetColumns())
        Tell(m_table, nRemoveColumn, column.GetName());
    Tell(m_table, nRemoveLine, kHeadline);
}

void PfFixTable::WidgetEvent(PfSocketIf* socket, const std::string& event)
{
    if (!m_access.CanWrite())
        return;
    if (m_entry.IsFor(socket)) {
        if (event == nEvOk) {
            m_entry.Confirm();
        } else if (event == nEvCancel) {
            m_entry.GiveUp();
            Select(m_editedCell);
        }
    } else if (const auto job = m_buttons.JobFor(socket, event)) {
        if (!m_connection.IsActivated())
            return; // the press is meant for another list
        m_entry.GiveUp();
        m_opensKeyboard = false;
        m_pressed = [this, job] { Select(*job); };
        SelectPressed();
    } else if (m_table == socket && event == m_event) {
        PressCell();
    }
}

void PfFixTable::PressCell()
{
    m_entry.GiveUp(); // its dialog may have been closed, and the table may be seen beside it
    std::string line, column;
    m_table->GetValue(m_columnAttribute, column);
    m_table->GetValue(m_lineAttribute, line);
    const auto* const found = m_defs.FindColumn(column);
    if (!found || !found->IsEdited() || line == kHeadline)
        return;
    const std::string cell = line + cComponentSep + column;
    TracePick(m_lineAttribute + ':' + m_columnAttribute, cell);
    m_opensKeyboard = found->GetKeyboard();
    m_pressed = [this, cell] { Select(cell, m_opensKeyboard); };
    SelectPressed();
}

void PfFixTable::SelectPressed()
{
    if (m_pressed && !m_entry.IsBusy())
        std::exchange(m_pressed, nullptr)();
}

// The keyboard opens for a cell that was pressed, not when an entry ends and its cell is selected again.
void PfFixTable::TriggerRespond(const Job_t& job, int code)
{
    const std::string cell = ToString(job.items.front().first);
    const auto* const column = m_defs.FindColumn(GetSecondComponent(cell));
    if (!job.extra || code != 0 || !column || !column->GetKeyboard() || !ItemVisible(cell))
        return;
    // Otherwise the machine would go on to another cell, and the entry would land there.
    DeleteActiveJobs();
    m_editedCell = cell;
    m_entry.Open(m_defs, *column->GetKeyboard(), GetFirstComponent(cell));
}

void PfFixTable::EndEntry(bool isTaken)
{
    if (isTaken)
        Select(m_editedCell);
    SelectPressed();
}

void PfFixTable::Update(unsigned reason)
{
    const AccessArea::Changes changes = m_access.Update(reason);
    if (changes.read && !m_access.CanRead()) {
        DeleteJobs(); // an answer that is out would bring the lines back
        DeleteItems();
        m_entry.GiveUp();
    } else if (changes.read && m_connection.IsActivated()) {
        RequestInitData(&m_connection, true);
    }
    if (!changes.write)
        return;
    if (!m_access.CanWrite()) {
        m_entry.GiveUp(); // nobody could close it any more
        DoDisable(&m_connection);
    } else if (m_connection.IsEnabled()) {
        DoEnable(&m_connection);
    }
}

void PfFixTable::EnableWidgets(bool enabled)
{
    if (!enabled)
        m_pressed = nullptr;
    else if (!m_access.CanWrite())
        return;
    Enable(m_table, enabled);
    m_buttons.Enable(enabled);
}

void PfFixTable::DeleteItems()
{
    const RefreshBracket bracket(m_table, m_refreshAttribute);
    TakeItems();
    for (const std::string& line : std::exchange(m_lines, {}))
        Tell(m_table, nRemoveLine, line);
}

void PfFixTable::ProcessItemList(const mstr& added, const mstr& removed)
{
    const RefreshBracket bracket(m_table, removed.count > 0 ? m_refreshAttribute : "");
    PfListBrowser::ProcessItemList(m_access.CanRead() ? added : Mstr(), removed);
    if (!IsListed(GetFirstComponent(m_editedCell)))
        m_entry.GiveUp();
}

void PfFixTable::ItemGoes(const std::string& item)
{
    if (m_lines.erase(item) > 0)
        Tell(m_table, nRemoveLine, item);
}

// Cells go by their line.
bool PfFixTable::ItemVisible(const std::string& item) const
{
    const std::string line = GetFirstComponent(item);
    return line == kHeadline || IsListed(line);
}

void PfFixTable::ValueReceived(const mrcrd& values, const std::vector<std::string>& asked)
{
    if (!m_table || m_itemKey.empty()) {
        ErrLog() << "PfFixTable[" << m_connection.GetName() << "]::ValueReceived() failed - "
                 << (m_table ? "No ItemKey" : "NULL") << endl;
        return;
    }
    const RefreshBracket bracket(m_table, m_refreshAttribute);
    for (const std::string& line : WithoutRow(values, m_itemKey, asked))
        ItemGoes(line);
    for (int row = 0; row < values.count(); ++row)
        ShowRow(values, row);
}

void PfFixTable::ShowRow(const mrcrd& values, int row)
{
    const std::string line = ReadString(values, row, m_itemKey);
    if (m_lines.insert(line).second) {
        Tell(m_table, nAddLine, line);
        ShowKnownStates(line);
    }
    for (const auto& column : m_defs.GetColumns())
        Tell(m_table, nSetFieldData, line + cValListSep + column.GetData(values, row));
}

void PfFixTable::ShowState(const StateRow& state)
{
    std::vector<std::string> names;
    GetValueFromList(state.name, names, cComponentSep);
    const auto* const column = names.size() == 2 ? m_defs.FindColumn(names[1]) : nullptr;
    if (!column)
        return;
    const bool isSelected = state.state == 1;
    Tell(m_table, nSetFieldLook,
         names[0] + cValListSep +
             (names[0] == kHeadline ? column->GetHeadlineLook(isSelected)
                                    : column->GetColumnLook(isSelected)));
}

// The machine has forgotten which cell was selected.
void PfFixTable::DoClose(IactRep* rep)
{
    PfListBrowser::DoClose(rep);
    m_entry.GiveUp();
}
