#include "forms/values/pf_StrFillin.h"

#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "pf/key_table.h"

#include <utility>

namespace {

constexpr char nCommit[] = "AN_COMMIT"; // sends the widget's text to the machine, whatever the value
constexpr char nEvKbdOpen[] = "EV_KBD_OPEN";
constexpr char nEvKbdClose[] = "EV_KBD_CLOSE";

} // namespace

PfStrFillin::PfStrFillin(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : PfBase(runtime, owner, name), ConnectionOwner("PfStrFillin", runtime->GetContext()), m_access(runtime),
      m_hasOpened{this, [](void* form, void*) { static_cast<PfStrFillin*>(form)->m_isOpening = false; }},
      m_isRefused{this, [](void* form, void*) { static_cast<PfStrFillin*>(form)->m_keyboard.ShowError(); }}
{
    AddProp(nCommit, [this](auto&) { SendObjectText(); });
}

PfStrFillin::~PfStrFillin()
{
    kernel_event_kill(this, &m_hasOpened);
    kernel_event_kill(this, &m_isRefused);
}

void PfStrFillin::SetAttr(const std::string& key, const std::string& value)
{
    Trace(&m_connection) << "SetAttr()" << endl;
    // The limits are often shown only while an entry is made: they don't decide whether data flows.
    const auto find = [](SocketHolder& holder) {
        return [&holder](const std::string& name) { holder.Find(name, false); };
    };
    SetKey({}, key, value,
           {{"object_name", m_object},
            {"unit_obj_name", m_unitObject},
            {"obj_min", find(m_minObject)},
            {"obj_max", find(m_maxObject)},
            {"unit_type", m_unitType},
            {"obj_edit_field", m_editName},
            {"tool_data_type", m_texts.type},
            {"fillin_mode", m_enablesObject},
            {"obj_commit", m_commitName},
            {"acc_area", m_access.name},
            {"obj_cancel", m_cancelName},
            {"prop_select", m_selectAttribute},
            {"val_select", m_selectValue},
            {"val_deselect", m_deselectValue},
            {"event_name", m_eventName},
            {"keyb_name", m_keyboardName},
            {"val_prop_name", m_editAttribute},
            {"text_widget", m_headline},
            {"icon_widget", m_icon},
            {nEditMask, m_editMask},
            {"unlocked", m_isUnlocked},
            {"default_text",
             [this](auto& text) {
                 m_defaultText = text;
                 m_hasDefault = true;
             }},
            {"iact_name", m_connection}});
}

void PfStrFillin::ConfigEnd()
{
    Trace(&m_connection) << "ConfigEnd()" << endl;
    DoDisable(&m_connection);
    m_connection.Attach();
    m_object.AttachCb(m_eventName);
    // The buttons wait for the first entry.
    for (const std::string& button : {m_commitName, m_cancelName})
        if (PfSocketIf* socket = button.empty() ? nullptr : GetSocket(button))
            socket->Disable();
    m_access.Ask();
    ShowDefault();
}

void PfStrFillin::Activate(PfSocket* socket)
{
    if (m_keyboard == socket || m_edit == socket)
        return;
    if ((m_object && !m_object->IsActivated()) || (m_unitObject && !m_unitObject->IsActivated()))
        return;
    FollowUnit();
    ShowUnit();
    ShowDefault();
    m_isOpening = !m_connection.IsIdle();
    kernel_event_trigger(this, &m_hasOpened, nullptr);
    m_connection.EvActivate(true);
}

void PfStrFillin::Deactivate(PfSocket* socket)
{
    if (m_edit == socket) {
        // A hidden field comes back empty, and its commit would send that. One that closes for good is still
        // activated.
        if (!socket->IsActivated())
            EndField();
        return;
    }
    if (m_keyboard == socket)
        return;
    // The page has closed, or a control holds the value: it couldn't be sent any more. A page that is only
    // hidden comes back with its entry.
    const bool isOver = socket->IsDestroyed() || !(m_object == socket || m_unitObject == socket);
    m_isPageClosed = m_object->IsPageClosed(); // the unit may stand on another one
    m_connection.EvDeactivate(isOver, m_isPageClosed);
    if (isOver)
        EndEntry();
}

void PfStrFillin::UserEvent(PfSocketIf* socket, const std::string& event)
{
    Trace(&m_connection) << "UserEvent Val=" << event << endl;
    if (!m_object)
        return;
    if (m_object == socket) {
        // An entry that couldn't be sent would stay in the keyboard.
        if (event != m_eventName || !m_access.CanWrite() || !m_connection.IsActivated())
            return;
        if (m_keyboardName.empty())
            OpenField();
        else
            OpenKeyboard();
    } else if (m_keyboard == socket) {
        if (event == nEvOk) {
            m_isConfirmed = true;
            Send(m_keyboard.Read());
        } else if (event == nEvCancel) {
            m_entry.Drop(); // one that was confirmed and still waits
            CloseKeyboard();
        }
    } else if (event == nCBActivated) {
        if (m_commit == socket)
            CommitField();
        else if (m_cancel == socket)
            EndField();
    }
}

void PfStrFillin::OpenKeyboard()
{
    if (!m_keyboard.Find(m_keyboardName))
        return;
    m_isKeyboardOpen = true;
    m_isConfirmed = false;
    kernel_event_kill(this, &m_isRefused);
    LocalCallback(GetFullName(), nEvKbdOpen);
    RequestInitData(&m_connection, true);

    const LimitTexts limits = m_texts.GetLimits(m_info);
    m_keyboard->SetValue(nKbdMin, limits.min);
    m_keyboard->SetValue(nKbdMax, limits.max);
    m_keyboard->SetValue(nEditMask, MakeFormat());
    m_keyboard->SetValue(nColumns, m_object.GetIfPresent(nColumns));
    m_keyboard->SetValue(nRows, m_object.GetIfPresent(nRows));
    m_keyboard.Open();
    m_keyboard->SetValue(nKbdInputVal, StartText());
    m_keyboard->SetValue(nKbdHeadline, m_headline);
    m_keyboard->SetValue(nKbdIcon, m_icon);
}

void PfStrFillin::CloseKeyboard()
{
    m_keyboard.Close();
    m_isKeyboardOpen = false;
    m_isConfirmed = false;
    LocalCallback(GetFullName(), nEvKbdClose);
}

void PfStrFillin::OpenField()
{
    PfSocketIf* const edit = m_editName.empty() ? nullptr : GetSocket(m_editName);
    if (!edit)
        return;
    // Several values may share the field.
    std::string state;
    edit->GetValue(nState, state);
    if (state == nEnabled)
        return;

    m_edit.Take(edit);
    m_edit->Enable();
    if (!m_selectAttribute.empty())
        m_object->SetValue(m_selectAttribute, m_selectValue);
    for (auto [button, name] : {std::pair(&m_commit, &m_commitName), std::pair(&m_cancel, &m_cancelName)})
        if (!name->empty() && button->Find(*name, false)) {
            button->AttachCb(nCBActivated);
            (*button)->Enable();
        }
    LocalCallback(GetFullName(), nEvKbdOpen);
    RequestInitData(&m_connection, true);

    const std::pair<const char*, std::string> settings[] = {{nEditMask, MakeFormat()},
                                                            {nColumns, m_object.GetIfPresent(nColumns)},
                                                            {nRows, m_object.GetIfPresent(nRows)}};
    for (const auto& [name, value] : settings)
        if (!value.empty() && m_edit->PropExists(name))
            m_edit->SetValue(name, value);
    m_edit->SetValue(m_editAttribute, StartText());
    ShowLimits(m_texts.GetLimits(m_info));
}

void PfStrFillin::CommitField()
{
    if (!m_connection.IsActivated())
        return; // the entry stays until its widget is seen again
    if (m_edit) {
        std::string entry;
        m_edit->GetValue(m_editAttribute, entry);
        Send(entry);
    } else {
        SendObjectText();
    }
    EndField();
}

// Also for cancel, and for a right or a field that is lost.
void PfStrFillin::EndField()
{
    if (m_edit) {
        if (!m_selectAttribute.empty())
            m_object->SetValue(m_selectAttribute, m_deselectValue);
        m_edit->Disable();
        m_edit.LetGo();
        ShowLimits({Literal(), Literal()});
    }
    for (SocketHolder* button : {&m_cancel, &m_commit}) {
        (*button)->Disable();
        button->LetGo();
    }
    LocalCallback(GetFullName(), nEvKbdClose);
}

void PfStrFillin::EndEntry()
{
    if (m_isKeyboardOpen)
        CloseKeyboard();
    else if (IsFieldOpen())
        EndField();
}

void PfStrFillin::Send(const std::string& entry)
{
    const auto value = m_texts.GetEntered(entry);
    if (value && m_connection.IsActivated())
        return m_entry.Send(*value, WhenHidden::Send);
    // As if the machine had refused it. Its widget may have been hidden while the keyboard is open. The entry
    // that it was to replace doesn't go out, either.
    m_entry.Drop();
    if (std::exchange(m_isConfirmed, false))
        kernel_event_trigger(this, &m_isRefused, nullptr);
    ShowValue();
}

void PfStrFillin::SendObjectText()
{
    // Without the read right the widget shows a blank, which is no value.
    if (!m_object || !m_access.CanRead())
        return;
    std::string text;
    m_object->GetValue(nAutoText, text);
    // Sent later, what nobody has typed would replace the machine's value: it is the one of before, or stands
    // for none. But what is committed while the page opens was set for it, unless it is blank: then it was
    // taken from where there is no value yet.
    const std::string entry = WithoutMark(text);
    const bool isKnown = m_isRead && !(m_isOpening && m_isPageClosed);
    if (isKnown || (m_isOpening ? !entry.empty() : entry != WithoutMark(StartText())))
        Send(text);
}

void PfStrFillin::Update(unsigned reason)
{
    if (reason & kUpdateUnits) {
        FollowUnit();
        ShowUnit();
        ShowValue();
    }
    const AccessArea::Changes changes = m_access.Update(reason);
    if (changes.read && !m_access.CanRead())
        m_object->SetValue(nAutoText, Literal());
    else if (changes.read && m_connection.IsActivated())
        RequestInitData(&m_connection, true);
    if (!changes.write)
        return;
    if (m_access.CanWrite()) {
        if (m_connection.IsEnabled())
            DoEnable(&m_connection);
        return;
    }
    DoDisable(&m_connection);
}

bool PfStrFillin::CbExists(const std::string& event)
{
    return event == nEvKbdOpen || event == nEvKbdClose;
}

void PfStrFillin::IfEnable(IactRep* rep)
{
    if (!m_isUnlocked)
        rep->EvEnableChg(GetEnabled(rep));
}

bool PfStrFillin::GetEnabled(IactRep* rep)
{
    return m_isUnlocked || QueryEnabled(rep, true);
}

// What was typed is not written into the log.
bool PfStrFillin::ProcessAction(IactRep* rep)
{
    Trace(rep) << "ProcessAction()" << endl;
    const auto entry = m_entry.Take();
    if (!entry)
        return false;
    const Str value(*entry);
    adaptStrFillin_setValue(&m_connection.client, &value);
    return true;
}

void PfStrFillin::DoActionComplete(IactRep*, int result)
{
    // The answer to the last entry decides.
    if (m_entry.IsPending() || !std::exchange(m_isConfirmed, false))
        return;
    if (result == 0)
        CloseKeyboard();
    else
        m_keyboard.ShowError();
}

void PfStrFillin::DoEnable(IactRep* rep)
{
    Trace(rep) << "DoEnable()" << endl;
    if (m_enablesObject && m_access.CanWrite())
        m_object.Enable();
}

void PfStrFillin::DoDisable(IactRep* rep)
{
    Trace(rep) << "DoDisable()" << endl;
    m_entry.Drop();
    if (m_enablesObject)
        m_object.Disable();
    EndEntry();
}

void PfStrFillin::DoClose(IactRep* rep)
{
    Trace(rep) << "DoClose()" << endl;
    m_isRead = false;
    m_isOpening = false;
    if (!m_hasDefault)
        return;
    m_value = m_defaultText;
    ShowValue();
}

void PfStrFillin::RequestInitData(IactRep* rep, bool)
{
    Trace(rep) << "RequestInitData()" << endl;
    Str value, info;
    adaptStrFillin_getValue(&m_connection.client, &value);
    TraceData(rep, "Data", value);
    adaptStrFillin_getInfo(&m_connection.client, &info);
    TraceData(rep, "Info", info);
    m_isRead = !m_connection.IsIdle();
    m_value = m_hasDefault && !m_isRead ? m_defaultText : ToString(value);
    m_info = info;
    ShowValue();
}

// The widget may still show what was typed.
void PfStrFillin::DropLeftovers(IactRep* rep)
{
    if (!rep->HasAction() && m_entry.Drop())
        RequestInitData(rep, true);
}

// While the interactor is not there.
void PfStrFillin::ShowDefault()
{
    if (!m_hasDefault || !m_connection.IsIdle())
        return;
    m_value = m_defaultText;
    ShowValue();
}

void PfStrFillin::ShowValue()
{
    MakeFormat();
    m_object->SetValue(nAutoText, StartText());
}

// Blank for an operator who may not read the value.
std::string PfStrFillin::StartText() const
{
    return m_access.CanRead() ? m_texts.GetShown(m_value) : Literal();
}

void PfStrFillin::ShowLimits(const LimitTexts& limits)
{
    m_minObject->SetValue(nAutoText, limits.min);
    m_maxObject->SetValue(nAutoText, limits.max);
}

void PfStrFillin::FollowUnit()
{
    if (m_unitType.empty())
        return;
    std::optional<UnitDescriptor> unit;
    if (const UnitDescriptor* found = GetUnitDescriptor(m_unitType))
        unit = *found;
    else
        ErrLog() << "PfStrFillin::GetUnitDscr failed - Unit Descriptor for Type " << m_unitType
                 << " not found" << endl;
    if (std::exchange(m_texts.unit, unit) != unit)
        EndEntry(); // what has been typed is a number of the old unit
}

void PfStrFillin::ShowUnit()
{
    if (m_texts.unit)
        m_unitObject->SetValue(nAutoText, m_texts.unit->GetLabel());
}

// The unit's mask wins, even an empty one.
std::string PfStrFillin::MakeFormat()
{
    const std::string mask = m_texts.unit         ? m_texts.unit->GetFormat()
                             : m_editMask.empty() ? m_object.GetIfPresent(nEditMask)
                                                  : m_editMask;
    m_texts.SetMask(mask);
    return mask;
}
