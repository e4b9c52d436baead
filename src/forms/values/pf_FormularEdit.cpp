/*
 * Connects the widgets of the form to its card and editing methods. SetAttr() finds the sockets
 * and keeps access, tool and port entries as text, and ConfigEnd() has them worked up once the
 * keys are in, then attaches the callbacks. After that UserEvent() passes a press on to the method
 * for its widget. Activate() and Deactivate() make the tabs follow the life of the tab line's
 * window, with m_hasTabs as their shared memory of whether cards are to be shown.
 */
#include "forms/values/pf_FormularEdit.h"

#include "foundation/logger.h"
#include "foundation/names.h"
#include "pf/key_table.h"

namespace {

constexpr char nSetAttr[] = "PfFormularEdit::SetAttr";
constexpr char nEditCommit[] = "CN_COMMIT";
constexpr char nEditCancel[] = "CN_CANCEL";
constexpr char nEditInWorkspace[] = "CN_EDIT_IN_WORKSPACE"; // the dialog in which the pages open

} // namespace

PfFormularEdit::PfFormularEdit(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : PfBase(runtime, owner, name)
{
    AddProp(nEditCommit, [this](auto&) { CloseCard(); });
    AddProp(nEditCancel, [this](auto&) { CloseCard(); });
    AddProp(nEditInWorkspace, [this](auto& dialog) {
        CloseCard();
        EditInWorkspace(dialog);
    });
}

// Defined here, where Filecard, EditTool and Tool are complete types, as unique_ptr needs them to
// be for the deletion.
PfFormularEdit::~PfFormularEdit() = default;

void PfFormularEdit::SetAttr(const std::string& key, const std::string& value)
{
    DbgLog() << "PfFormularEdit[" << m_iactName << "]::SetAttr()" << endl;
    // The returned setter keeps a reference to the member that was passed in, not to a local, so
    // it stays valid after this lambda has returned.
    const auto findHidden = [](SocketHolder& button) {
        return [&button](const std::string& name) {
            if (button.Find(name))
                button->SetValue(nVisible, nNo);
        };
    };
    const auto find = [](SocketHolder& button) {
        return [&button](const std::string& name) { button.Find(name); };
    };
    // A status_icon_ass entry maps a state to its icon. As emplace() doesn't overwrite, the first
    // entry wins when a state is configured twice.
    SetKey(nSetAttr, key, value,
           {{"tabline_obj",
             [this](auto& name) {
                 if (!m_tabline.Find(name))
                     ErrLog() << nSetAttr << " GetSocket(" << name << ") failed" << endl;
             }},
            {"prev_obj", findHidden(m_prev)},
            {"next_obj", findHidden(m_next)},
            {"edit_obj", find(m_edit)},
            {"cancel_obj", find(m_cancel)},
            {"commit_obj",
             [this](auto& name) {
                 // No edit runs yet, so there is nothing to commit.
                 if (m_commit.Find(name))
                     m_commit->Disable();
             }},
            {"filecard_data", ValueCount::AtLeast(3), [this](auto& values) { AddCard(values); }},
            {"et_card_ass", ValueCount::AtLeast(2), [this](auto& values) { AddEditTool(values); }},
            {"status_icon_ass", 2, [this](auto& values) { m_stateIcons.emplace(values[0], values[1]); }},
            {"filecard_access", m_accessEntries},
            {"tool_def", m_toolEntries},
            {"tool_configure", m_portEntries},
            {"sel_prop_name", m_selectAttribute},
            {"state_prop_name", m_stateAttribute},
            {"active_state_val", m_activeValue},
            {"inactive_state_val", m_inactiveValue},
            {"error_state_val", m_errorValue},
            {"keep_cancel_enabled", m_keepsCancel},
            {"active_state", m_activeState},
            {"inactive_state", m_inactiveState},
            {"iact_name", m_iactName}});
}

void PfFormularEdit::ConfigEnd()
{
    // A missing tab line is logged but doesn't stop the configuration. UserEvent() then ignores
    // the presses on the buttons too.
    if (!m_tabline)
        ErrLog() << "PfFormularEdit::ConfigEnd() failed - m_pTablineSocket missing" << endl;
    AttachCards();
    SetAccAreaModes();
    CreateTools();
    ConfigureTools();

    m_tabline.AttachCb(nCBTablineSelect);
    for (SocketHolder* button : {&m_prev, &m_next, &m_edit, &m_cancel, &m_commit})
        button->AttachCb(nCBActivated);
    if (!m_keepsCancel)
        m_cancel->Disable();
}

void PfFormularEdit::Activate(PfSocket* socket)
{
    // A tab line that was merely hidden still has its tabs. They are put in again for a new
    // window, and only if cards were on show before.
    if (m_tabline == socket && socket->IsUninitialized() && m_hasTabs)
        ShowTabs();
}

void PfFormularEdit::Deactivate(PfSocket* socket)
{
    if (m_tabline != socket || !socket->IsDestroyed())
        return;
    // A tab that stayed would come back with the state that its card has now.
    m_hasTabs = m_hasTabs && socket->IsDialogOpen();
    RemoveTabs();
}

void PfFormularEdit::UserEvent(PfSocketIf* socket, const std::string& event)
{
    DbgLog() << "PfFormularEdit[" << m_iactName << "]::UserEvent Val=" << event << endl;
    if (!m_tabline)
        return;
    if (m_tabline == socket) {
        std::string card; // read first: leaving a card selects its tab once more
        m_tabline->GetValue(m_selectAttribute, card);
        SetCard(card);
    } else if (m_prev == socket) {
        TurnPage(-1);
    } else if (m_next == socket) {
        TurnPage(1);
    } else if (m_edit == socket) {
        StartEdit();
    } else if (m_cancel == socket) {
        // With keep_cancel_enabled the button can be pressed when no edit runs. Such a press does
        // nothing.
        if (m_isEditing)
            CancelEdit();
    } else if (m_commit == socket) {
        CommitEdit();
    }
}

void PfFormularEdit::Update(unsigned reason)
{
    // The reason is a set of bits, so other causes may come along with the access level.
    if (!(reason & kUpdateAccLevel) || !m_isAccessControlled)
        return;
    // Who logs in on another page finds no edit of the operator before him.
    if (m_hasTabs)
        AccLevelChg();
    else if (!m_isOver)
        CancelEdit();
}
