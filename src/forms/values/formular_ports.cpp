#include "forms/values/pf_FormularEdit.h"

#include "foundation/logger.h"

#include <utility>

PfFormularEdit::ActivatorPort::ActivatorPort(PfFormularEdit* form, const std::string& interactor,
                                             std::function<void(bool)> answered,
                                             std::function<void()> enabled)
    : ConnectionOwner("PfFormularEdit::ActivatorPort", form->GetContext()), m_answered(std::move(answered)),
      m_enabled(std::move(enabled))
{
    m_connection.SetName(interactor);
    m_connection.EvActivate(true);
    m_connection.Attach();
}

void PfFormularEdit::ActivatorPort::Trigger()
{
    if (!m_connection.IsEnabled()) {
        m_answered(false);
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

void PfFormularEdit::ActivatorPort::DoEnable(IactRep*)
{
    if (m_enabled)
        m_enabled();
}

void PfFormularEdit::ActivatorPort::DoDisable(IactRep*)
{
    if (std::exchange(m_isPending, false))
        m_answered(false);
}

// What is out gets no answer any more.
void PfFormularEdit::ActivatorPort::DoClose(IactRep*)
{
    if (std::exchange(m_isOut, false) && !m_isPending)
        m_answered(false);
}

void PfFormularEdit::ActivatorPort::DoActionComplete(IactRep*, int result)
{
    m_isOut = false;
    if (!m_isPending)
        m_answered(result == 0);
}

// What was triggered before the machine had answered the registration would wait for ever.
void PfFormularEdit::ActivatorPort::RequestInitData(IactRep* rep, bool)
{
    if (m_isPending)
        rep->EvUser();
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
      m_activator(form, activator, [this](bool isDone) { EditAnswered(isDone); }),
      m_access(form->GetRuntime())
{
    m_access.name = area;
}

void PfFormularEdit::PortPair::StartEdit()
{
    m_access.Ask();
    m_claim = m_access.CanWrite() ? Claim::Awaited : Claim::None;
    if (m_claim == Claim::None)
        return;
    if (m_state != State::Closed) {
        m_state = State::Ready;
        Read(); // it may be open already, and then no change would be reported
    }
    m_activator.Trigger();
}

void PfFormularEdit::PortPair::DropEdit()
{
    if (m_activator.Drop() && !m_activator.IsOut())
        EndClaim();
}

void PfFormularEdit::PortPair::EditAnswered(bool isDone)
{
    if (isDone)
        return;
    EndClaim();
    m_form->EndLostEdit();
}

// It won't open for this edit. Without a line nobody knows whether it is open since the edit before.
void PfFormularEdit::PortPair::EndClaim()
{
    if (m_claim == Claim::Awaited)
        m_claim = m_state == State::Closed ? Claim::Held : Claim::None;
}

bool PfFormularEdit::PortPair::HasData() const
{
    return m_state == State::InEdit || (m_state == State::Ready && m_claim == Claim::Awaited);
}

void PfFormularEdit::PortPair::Change(State from, State to)
{
    if (m_state == from)
        m_state = to;
}

void PfFormularEdit::PortPair::EndCommit()
{
    Change(State::Committed, m_isOpen ? State::InEdit : State::Ready);
}

void PfFormularEdit::PortPair::DoOpen(IactRep*)
{
    // What was lost during a commit doesn't hold it up.
    Change(State::Closed, m_form->IsCommitting(m_tool) ? State::Committed : State::Ready);
    m_tool->StateChg();
}

void PfFormularEdit::PortPair::DoClose(IactRep*)
{
    m_state = State::Closed;
    m_isOpen = false;
    if (m_claim == Claim::Awaited)
        m_claim = Claim::Held; // it may be open by the time the line is back
    m_tool->StateChg();
    m_form->DataClosed();
}

void PfFormularEdit::PortPair::DspUpdate(const std::string& text)
{
    if (text == m_form->m_activeState) {
        const bool wasOpen = std::exchange(m_isOpen, true);
        if (m_claim == Claim::Awaited)
            m_claim = Claim::Held;
        Change(State::Ready, State::InEdit);
        if (!wasOpen)
            m_tool->CancelLeftOpen();
    } else if (text == m_form->m_inactiveState) {
        m_isOpen = false;
        if (m_claim == Claim::Held) // it opens again when the next edit has been asked for already
            m_claim = m_activator.IsOut() ? Claim::Awaited : Claim::None;
        Change(State::InEdit, State::Ready);
        Change(State::Committing, State::Committed);
    } else {
        return;
    }
    m_tool->StateChg();
}
