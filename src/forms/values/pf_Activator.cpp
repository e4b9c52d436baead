#include "forms/values/pf_Activator.h"

#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "pf/key_table.h"

#include <algorithm>
#include <iterator>
#include <utility>

namespace {

constexpr char nActivate[] = "AN_ACTIVATE"; // triggers the machine, whatever the text

}

struct PfActivator::UserAction
{
    std::string_view name;
    const char* event;
    const char* release; // of a button that may not be disabled while it is held; otherwise null
};

constexpr PfActivator::UserAction PfActivator::kUserActions[] = {
    {"PRESSED_SHORT", nCBPressed, nCBReleased},
    {"PRESSED_LONG", nCBPressedLong, nCBReleasedLong},
    {"RELEASED", nCBActivated, nullptr},
    {"RELEASED_ANYWHERE", nCBReleased, nullptr},
};

PfActivator::PfActivator(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : PfBase(runtime, owner, name), ConnectionOwner("PfActivator", runtime->GetContext()), m_access(runtime)
{
    AddProp(nActivate, [this](auto&) { Request(); });
}

void PfActivator::SetAttr(const std::string& key, const std::string& value)
{
    Trace(&m_connection) << "SetAttr()" << endl;
    SetKey({}, key, value,
           {{"object_name", m_object},
            SmControlKey(m_connection),
            {"user_action",
             [this](auto& action) {
                 const auto found = std::ranges::find(kUserActions, action, &UserAction::name);
                 if (found != std::end(kUserActions))
                     m_userAction = found;
             }},
            {"keyb_name", m_keyboardName},
            {"text_widget", m_headline},
            {"icon_widget", m_icon},
            {nEditMask, m_editMask},
            {"secret", m_secret},
            {"acc_area", m_access.name},
            {"title_widget", m_titleLine},
            {nColumns, m_maxCharacters},
            {nRows, m_maxLines},
            {"iact_name", m_connection}});
}

void PfActivator::ConfigEnd()
{
    Trace(&m_connection) << "ConfigEnd()" << endl;
    DoDisable(&m_connection);
    m_connection.Attach();
    if (m_userAction) {
        m_object.AttachCb(m_userAction->event);
        if (m_userAction->release)
            m_object.AttachCb(m_userAction->release);
        // A button that knows long presses ends one with this event alone.
        if (m_userAction->release && m_object->CbExists(nCBReleasedLong))
            m_object.AttachCb(nCBReleasedLong);
    }
    m_access.Ask();
}

void PfActivator::Activate(PfSocket*)
{
    m_connection.EvActivate(true);
}

void PfActivator::Deactivate(PfSocket* socket)
{
    m_connection.EvDeactivate(socket->IsDestroyed());
    if (m_object == socket)
        EndHold();
    // Its dialog has closed, and the prompt over it with it; or a control holds the form, and the code would
    // lead nowhere.
    if (m_prompt && m_prompt != socket && (m_object != socket || socket->IsDestroyed()))
        m_prompt.Close();
}

void PfActivator::UserEvent(PfSocketIf* socket, const std::string& event)
{
    if (m_object == socket && !m_prompt.IsOpen()) {
        Trace(&m_connection) << "UserEvent val=" << event << " disable_pend=" << m_disablePending << endl;
        if (m_userAction && event == m_userAction->event)
            Press();
        else
            Release();
    } else if (m_object && m_prompt == socket) {
        if (event == nEvOk)
            CheckCode();
        else if (event == nEvCancel)
            m_prompt.Close();
    }
}

void PfActivator::Press()
{
    // Another form may have enabled the button.
    if (!m_access.CanWrite() || !m_connection.IsEnabled())
        return;
    m_isHeld = m_userAction->release;
    if (m_keyboardName.empty())
        Request();
}

void PfActivator::Release()
{
    const bool wasHeld = m_isHeld;
    if (!EndHold() && wasHeld && !m_keyboardName.empty() && m_connection.IsActivated())
        OpenPrompt();
}

// True when the button has been disabled, which had to wait.
bool PfActivator::EndHold()
{
    m_isHeld = false;
    if (!std::exchange(m_disablePending, false))
        return false;
    m_object.Disable();
    return true;
}

void PfActivator::OpenPrompt()
{
    if (!m_prompt.Find(m_keyboardName))
        return;
    const std::pair<const char*, const std::string&> limits[] = {
        {nEditMask, m_editMask}, {nColumns, m_maxCharacters}, {nRows, m_maxLines}};
    for (const auto& [key, value] : limits)
        m_prompt->SetValue(key, value.empty() ? m_object.GetIfPresent(key) : value);
    m_prompt->SetValue(nKbdPassword, nYes);
    m_prompt.Open();
    m_prompt->SetValue(nKbdInputVal, std::string());
    const std::pair<const char*, const std::string&> titles[] = {
        {nKbdHeadline, m_headline}, {nKbdIcon, m_icon}, {nKbdTitleline, m_titleLine}};
    for (const auto& [key, value] : titles)
        if (!value.empty())
            m_prompt->SetValue(key, value);
}

void PfActivator::CheckCode()
{
    // While the button is hidden, the request would be lost without a word.
    if (!m_connection.IsActivated() || WithoutMark(m_prompt.Read()) != WithoutMark(m_secret)) {
        m_prompt.ShowError();
        return;
    }
    m_prompt.Close();
    Request();
}

void PfActivator::Request()
{
    m_isPending = true;
    m_connection.EvUser();
}

void PfActivator::Update(unsigned reason)
{
    if (!m_access.Update(reason).write)
        return;
    if (!m_access.CanWrite())
        DoDisable(&m_connection);
    else if (m_connection.IsEnabled())
        DoEnable(&m_connection);
}

bool PfActivator::ProcessAction(IactRep* rep)
{
    Trace(rep) << "ProcessAction()" << endl;
    if (!std::exchange(m_isPending, false))
        return false;
    adaptActivator_activate(&m_connection.client);
    return true;
}

void PfActivator::DoEnable(IactRep* rep)
{
    Trace(rep) << "DoEnable()" << endl;
    if (!m_access.CanWrite())
        return;
    m_disablePending = false;
    if (!m_isHeld)
        m_object.Enable();
}

// The operator's press is not cut off.
void PfActivator::DoDisable(IactRep* rep)
{
    Trace(rep) << "DoDisable()" << endl;
    m_isPending = false;
    m_disablePending = m_isHeld;
    if (!m_isHeld)
        m_object.Disable();
    if (m_prompt)
        m_prompt.Close();
}
