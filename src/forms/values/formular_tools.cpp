#include "forms/values/pf_FormularEdit.h"

#include "foundation/logger.h"
#include "foundation/utils.h"

#include <algorithm>
#include <utility>

PfFormularEdit::Tool::Tool(PfFormularEdit* form, const std::string& name, const std::string& cancel,
                           const std::string& commit)
    : name(name), m_form(form),
      m_cancel(
          form, cancel, [this](bool isDone) { CancelAnswered(isDone); }, [this] { CancelEnabled(); }),
      m_commit(form, commit, [this](bool isDone) {
          if (!isDone)
              m_form->CommitRefused(this);
          StartWhenFree();
      })
{
}

void PfFormularEdit::Tool::AddPorts(const std::string& activator, const std::string& display,
                                    const std::string& area)
{
    m_pairs.emplace_back(this, m_form, activator, display, area);
}

void PfFormularEdit::Tool::StartEdit()
{
    m_cancelWaits = false;
    m_isStarting = true;
    StartWhenFree();
}

// The cancel or the commit of an earlier edit would end this one.
void PfFormularEdit::Tool::StartWhenFree()
{
    if (!m_isStarting || m_cancel.IsBusy() || m_commit.IsBusy())
        return;
    for (PortPair& pair : m_pairs)
        pair.StartEdit();
    m_isStarting = false;
    m_form->EndLostEdit();
}

void PfFormularEdit::Tool::CommitEdit()
{
    for (PortPair& pair : m_pairs) {
        pair.Change(PortPair::State::Ready, PortPair::State::Committed);
        pair.Change(PortPair::State::InEdit, PortPair::State::Committing);
    }
    m_commit.Trigger();
}

void PfFormularEdit::Tool::ResumeEdit()
{
    for (PortPair& pair : m_pairs) {
        pair.EndCommit();
        pair.Change(PortPair::State::Committing, PortPair::State::InEdit);
    }
}

void PfFormularEdit::Tool::DropEdit()
{
    m_isStarting = false;
    m_commit.Drop();
    for (PortPair& pair : m_pairs)
        pair.DropEdit();
}

void PfFormularEdit::Tool::CancelEdit()
{
    DropEdit();
    m_cancel.Trigger();
}

void PfFormularEdit::Tool::CancelLeftOpen()
{
    if (!m_form->m_isOver || !IsLeftOpen())
        return;
    m_cancelWaits = !m_cancel.IsEnabled();
    if (!m_cancelWaits)
        m_cancel.Trigger();
}

void PfFormularEdit::Tool::CancelEnabled()
{
    if (std::exchange(m_cancelWaits, false))
        CancelLeftOpen();
}

void PfFormularEdit::Tool::CancelAnswered(bool isDone)
{
    if (!isDone && m_form->m_isOver && IsLeftOpen())
        m_form->CancelRefused();
    StartWhenFree();
}

bool PfFormularEdit::Tool::IsLeftOpen() const
{
    return std::ranges::any_of(m_pairs, &PortPair::IsLeftOpen);
}

bool PfFormularEdit::Tool::IsEditing() const
{
    return std::ranges::count(m_pairs, PortPair::State::InEdit, &PortPair::GetState) > 0;
}

bool PfFormularEdit::Tool::HasData() const
{
    return m_isStarting || std::ranges::any_of(m_pairs, &PortPair::HasData);
}

bool PfFormularEdit::Tool::MayBeEdited() const
{
    return std::ranges::any_of(m_pairs, &PortPair::MayBeEdited);
}

void PfFormularEdit::Tool::StateChg()
{
    const auto open = std::ranges::find_if(
        m_pairs, [](const PortPair& pair) { return pair.GetState() != PortPair::State::Committed; });
    if (open != m_pairs.end()) {
        if (open->GetState() == PortPair::State::Closed)
            m_form->SetPageClosed(this);
        return;
    }
    for (PortPair& pair : m_pairs)
        pair.EndCommit();
    m_form->CommitConfirmed(this);
}

void PfFormularEdit::AddEditTool(const std::vector<std::string>& values)
{
    m_editTools.push_back(std::make_unique<EditTool>(
        this, values.front(), std::vector<std::string>(values.begin() + 1, values.end())));
}

void PfFormularEdit::AttachCards()
{
    for (const auto& editTool : m_editTools)
        editTool->AttachCards();
}

void PfFormularEdit::CreateTools()
{
    for (const std::string& entry : std::exchange(m_toolEntries, {})) {
        std::vector<std::string> values;
        GetValueFromList(entry, values, cValListSep);
        if (values.size() != 3) {
            ErrLog() << "PfFormularEdit::CreateTools failed needs 3 parameters" << endl;
            return;
        }
        if (FindTool(values[0])) {
            ErrLog() << "PfFormularEdit::CreateTools failed tool->" << values[0] << "<- exists" << endl;
            return;
        }
        m_tools.push_back(std::make_unique<Tool>(this, values[0], values[1], values[2]));
    }
}

void PfFormularEdit::ConfigureTools()
{
    for (const std::string& entry : std::exchange(m_portEntries, {})) {
        std::vector<std::string> values;
        GetValueFromList(entry, values, cValListSep);
        if (values.size() != 4) {
            ErrLog() << "PfFormularEdit::ConfigureTools failed needs 4 parameters" << endl;
            return;
        }
        Tool* const tool = FindTool(values[0]);
        if (!tool) {
            ErrLog() << "PfFormularEdit::ConfigureTools failed tool->" << values[0] << "<- not found" << endl;
            return;
        }
        tool->AddPorts(values[1], values[2], values[3]);
    }
}

PfFormularEdit::Tool* PfFormularEdit::FindTool(const std::string& name) const
{
    const auto found = std::ranges::find_if(m_tools, [&](const auto& tool) { return tool->name == name; });
    return found == m_tools.end() ? nullptr : found->get();
}

void PfFormularEdit::StartEdit()
{
    m_tool = kNoTool;
    m_isEditing = m_isOver = m_hasError = false;
    for (const auto& tool : m_tools)
        tool->StartEdit();
    ShowEditing();
    EndLostEdit();
}

void PfFormularEdit::ShowEditing()
{
    m_cancel->Enable();
    m_commit->Enable();
    m_edit->Disable();
    m_edit->SetValue(m_stateAttribute, m_activeValue);
    m_isEditing = true;
}

void PfFormularEdit::EndEditing()
{
    m_isEditing = false;
    m_commit->Disable();
    if (!m_keepsCancel)
        m_cancel->Disable();
}

void PfFormularEdit::AllowEdit(bool isFaulty)
{
    m_edit->Enable();
    m_edit->SetValue(m_stateAttribute, isFaulty ? m_errorValue : m_inactiveValue);
}

void PfFormularEdit::CommitEdit()
{
    EndEditing(); // before the first tool can refuse
    CommitFrom(0);
}

// Commits the next tool that has something to commit. The others wait until the machine has confirmed it.
void PfFormularEdit::CommitFrom(std::size_t tool)
{
    while (tool < m_tools.size() && !m_tools[tool]->IsEditing())
        ++tool;
    if (tool < m_tools.size()) {
        m_tool = tool;
        m_tools[tool]->CommitEdit();
        return;
    }
    m_tool = kNoTool;
    m_isOver = true;
    for (const auto& passed : m_tools) {
        passed->DropEdit();
        passed->CancelLeftOpen();
    }
    AllowEdit(m_hasError);
}

bool PfFormularEdit::IsCommitting(const Tool* tool) const
{
    return m_tool != kNoTool && m_tools[m_tool].get() == tool;
}

// After a cancel the tools still answer to the commit before it.
void PfFormularEdit::CommitConfirmed(const Tool* tool)
{
    if (IsCommitting(tool))
        CommitFrom(m_tool + 1);
}

// The operator corrects what he has entered, or gives it up.
void PfFormularEdit::CommitRefused(Tool* tool)
{
    if (!IsCommitting(tool))
        return;
    m_tool = kNoTool;
    tool->ResumeEdit();
    ShowEditing();
    EndLostEdit();
}

void PfFormularEdit::CancelEdit()
{
    m_tool = kNoTool;
    m_isOver = true;
    for (const auto& tool : m_tools)
        tool->CancelEdit();
    EndEditing();
    AllowEdit(m_hasError);
}

void PfFormularEdit::CancelRefused()
{
    m_hasError = true;
    AllowEdit(true);
}

// Its commit has come to an end that nobody will confirm.
void PfFormularEdit::SetPageClosed(const Tool* tool)
{
    if (IsCommitting(tool))
        m_tool = kNoTool;
    AllowEdit(true);
}

// What was entered there may be lost, also when the line comes back before the commit.
void PfFormularEdit::DataClosed()
{
    m_hasError |= !m_isOver;
    EndLostEdit();
}

void PfFormularEdit::EndLostEdit()
{
    const auto any = [this](bool (Tool::*test)() const) {
        return std::ranges::any_of(m_tools, [test](const auto& tool) { return (tool.get()->*test)(); });
    };
    if (!m_isEditing || any(&Tool::HasData) || !any(&Tool::MayBeEdited))
        return;
    m_hasError = true;
    EndEditing();
    AllowEdit(true);
}
