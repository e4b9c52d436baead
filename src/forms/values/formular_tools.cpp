#include "forms/values/pf_FormularEdit.h"

#include "foundation/logger.h"
#include "foundation/utils.h"

#include <algorithm>
#include <utility>

PfFormularEdit::ActivatorPort::ActivatorPort(PfFormularEdit* form, const std::string& interactor,
                                             std::function<void()> refused)
    : ConnectionOwner("PfFormularEdit::ActivatorPort", form->GetContext()), m_refused(std::move(refused))
{
    m_connection.SetName(interactor);
    m_connection.EvActivate(true);
    m_connection.Attach();
}

void PfFormularEdit::ActivatorPort::Trigger()
{
    if (!m_connection.IsEnabled()) {
        Refuse();
        return;
    }
    m_isPending = true;
    m_connection.EvUser();
}

bool PfFormularEdit::ActivatorPort::ProcessAction(IactRep*)
{
    if (!std::exchange(m_isPending, false))
        return false;
    m_isOut = true;
    adaptActivator_activate(&m_connection.client);
    return true;
}

void PfFormularEdit::ActivatorPort::DoDisable(IactRep*)
{
    if (std::exchange(m_isPending, false))
        Refuse();
}

// What is out gets no answer any more.
void PfFormularEdit::ActivatorPort::DoClose(IactRep*)
{
    if (std::exchange(m_isOut, false) && !m_isPending)
        Refuse();
}

void PfFormularEdit::ActivatorPort::DoActionComplete(IactRep*, int result)
{
    m_isOut = false;
    if (result != 0 && !m_isPending)
        Refuse();
}

// What was triggered before the machine had answered the registration would wait for ever.
void PfFormularEdit::ActivatorPort::RequestInitData(IactRep* rep, bool)
{
    if (m_isPending)
        rep->EvUser();
}

void PfFormularEdit::ActivatorPort::Refuse()
{
    if (m_refused)
        m_refused();
}

PfFormularEdit::DisplayPort::DisplayPort(const char* className, PfFormularEdit* form,
                                         const std::string& interactor)
    : ConnectionOwner(className, form->GetContext())
{
    m_connection.SetName(interactor);
    m_connection.EvActivate(true);
    m_connection.Attach();
}

void PfFormularEdit::DisplayPort::RequestInitData(IactRep* rep, bool)
{
    Str text;
    adaptStrDisplay_getValue(&m_connection.client, &text);
    TraceData(rep, "Data", text);
    DspUpdate(text);
}

PfFormularEdit::EditTool::EditTool(PfFormularEdit* form, const std::string& name,
                                   const std::vector<std::string>& cards)
    : DisplayPort("PfFormularEdit::EditTool", form, name), m_form(form), m_name(name), m_cards(cards)
{
}

// Nothing is known of the cards before the machine has reported.
void PfFormularEdit::EditTool::AttachCards()
{
    for (const std::string& card : m_cards)
        if (Filecard* const found = m_form->FindCard(card))
            found->SetState(m_name, {});
        else
            ErrLog() << "PfFormularEdit::EditTool::AttachCards failed with et=->" << m_name << "<- card=->"
                     << card << "<-" << endl;
}

void PfFormularEdit::EditTool::DspUpdate(const std::string& text)
{
    for (const std::string& card : m_cards)
        m_form->CardStatusChg(m_name, card, text);
}

PfFormularEdit::PortPair::PortPair(Tool* tool, PfFormularEdit* form, const std::string& activator,
                                   const std::string& display, const std::string& area)
    : DisplayPort("PfFormularEdit::DisplayPort", form, display), m_tool(tool), m_form(form),
      m_activator(form, activator), m_access(form->GetRuntime())
{
    m_access.name = area;
}

void PfFormularEdit::PortPair::StartEdit()
{
    m_access.Ask();
    if (!m_access.CanWrite())
        return;
    if (m_state != State::Closed) {
        m_state = State::Ready;
        Read(); // it may be open already, and then no change would be reported
    }
    m_activator.Trigger();
}

void PfFormularEdit::PortPair::Change(State from, State to)
{
    if (m_state == from)
        m_state = to;
}

void PfFormularEdit::PortPair::DoOpen(IactRep*)
{
    Change(State::Closed, State::Ready);
    m_tool->StateChg();
}

void PfFormularEdit::PortPair::DoClose(IactRep*)
{
    m_state = State::Closed;
    m_tool->StateChg();
}

void PfFormularEdit::PortPair::DspUpdate(const std::string& text)
{
    if (text == m_form->m_activeState) {
        Change(State::Ready, State::InEdit);
    } else if (text == m_form->m_inactiveState) {
        Change(State::InEdit, State::Ready);
        Change(State::Committing, State::Committed);
    } else {
        return;
    }
    m_tool->StateChg();
}

PfFormularEdit::Tool::Tool(PfFormularEdit* form, const std::string& name, const std::string& cancel,
                           const std::string& commit)
    : name(name), m_form(form), m_cancel(form, cancel),
      m_commit(form, commit, [this] { m_form->CommitRefused(this); })
{
}

void PfFormularEdit::Tool::AddPorts(const std::string& activator, const std::string& display,
                                    const std::string& area)
{
    m_pairs.emplace_back(this, m_form, activator, display, area);
}

void PfFormularEdit::Tool::StartEdit()
{
    for (PortPair& pair : m_pairs)
        pair.StartEdit();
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
        pair.Change(PortPair::State::Committed, PortPair::State::Ready);
        pair.Change(PortPair::State::Committing, PortPair::State::InEdit);
    }
}

bool PfFormularEdit::Tool::IsEditing() const
{
    return std::ranges::count(m_pairs, PortPair::State::InEdit, &PortPair::GetState) > 0;
}

void PfFormularEdit::Tool::StateChg()
{
    const auto open = std::ranges::find_if(
        m_pairs, [](const PortPair& pair) { return pair.GetState() != PortPair::State::Committed; });
    if (open != m_pairs.end()) {
        if (open->GetState() == PortPair::State::Closed)
            m_form->SetPageClosed();
        return;
    }
    for (PortPair& pair : m_pairs)
        pair.Change(PortPair::State::Committed, PortPair::State::Ready);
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
    for (const auto& tool : m_tools)
        tool->StartEdit();
    ShowEditing();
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

void PfFormularEdit::AllowEdit(const std::string& state)
{
    m_edit->Enable();
    m_edit->SetValue(m_stateAttribute, state);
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
    } else {
        m_tool = kNoTool;
        AllowEdit(m_inactiveValue);
    }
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
}

void PfFormularEdit::CancelEdit()
{
    m_tool = kNoTool;
    for (const auto& tool : m_tools)
        tool->CancelEdit();
    EndEditing();
    AllowEdit(m_inactiveValue);
}

void PfFormularEdit::SetPageClosed()
{
    AllowEdit(m_errorValue);
}
