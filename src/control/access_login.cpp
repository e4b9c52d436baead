#include "control/access_login.h"

#include "control/password_hash.h"
#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "pf/key_table.h"

#include <algorithm>
#include <cmath>
#include <random>
#include <utility>

namespace {

constexpr char nDefaultOperator[] = "OP_Default"; // works at the panel while nobody has logged in

// Everybody can know it, so it serves only to compare digits that were made with it.
constexpr std::string_view kDefaultSalt = "quibdenk";

} // namespace

AccessControl::CtrlPf::CtrlPf(AccessControl* control, CtrlRuntimeIf* runtime, NamedObj* owner,
                              const std::string& name)
    : SelectorForm("AccessControl::CtrlPf", runtime, owner, name), m_control(control), m_salt(kDefaultSalt)
{
    CreateNewTan();
}

void AccessControl::CtrlPf::SetAttr(const std::string& key, const std::string& value)
{
    const bool isKnown = SetKey({}, key, value,
                                {{"passwd_obj", m_passwordName},
                                 {"tan_obj", m_tanName},
                                 {"operator_obj", m_operatorName},
                                 {"active_state_prop", m_activeAttribute},
                                 {"active_state_val", m_activeState},
                                 {"inactive_state_val", m_inactiveState}});
    if (!isKnown)
        SelectorForm::SetAttr(key, value);
}

bool AccessControl::CtrlPf::AddOperator(std::unique_ptr<Operator> account)
{
    if (FindRecord(account->name))
        return false;
    m_records.push_back(std::move(account));
    return true;
}

void AccessControl::CtrlPf::SetSalt(const std::string& salt)
{
    if (salt.size() == 8 && std::ranges::all_of(salt, [](char c) { return c >= 'a' && c <= 'z'; }))
        m_salt = salt;
    else
        ErrLog() << "AccessControl::CtrlPf::SetSalt failed - PASSWD_SALT needs 8 lower-case letters" << endl;
}

void AccessControl::CtrlPf::ConfigEnd()
{
    SelectorForm::ConfigEnd();
    FindSocket(m_password, m_passwordName);
    m_password.AttachCb(m_eventName);
    {
        SocketHolder keyboard(this); // only to report one that doesn't exist
        FindSocket(keyboard, m_keyboardName);
    }
    FindSocket(m_tanDisplay, m_tanName);
    FindSocket(m_operator, m_operatorName);
    m_operator.AttachCb(m_eventName);
    m_plannedColor = m_operator.GetIfPresent(nFillColor);

    m_selected = static_cast<Operator*>(FindRecord(nDefaultOperator));
    SetCurrentOperator();
}

// The page of the password field has closed: nobody is left who could use the entry.
void AccessControl::CtrlPf::Deactivate(PfSocket* socket)
{
    if (m_password == socket && m_keyboard && socket->IsDestroyed())
        m_keyboard.Close();
}

void AccessControl::CtrlPf::ShowChoice()
{
    ShowCurrentOperator();
    if (m_selected != m_current) // still waits for the password
        Mark(m_selected, true);
}

void AccessControl::CtrlPf::UserEvent(PfSocketIf* socket, const std::string& event)
{
    if (m_keyboard == socket) {
        if (event == nEvOk)
            CheckEntry(WithoutMark(m_keyboard.Read()));
        else if (event == nEvCancel)
            m_keyboard.Close();
    } else if (m_password == socket) {
        OpenKeyboard();
    } else if (m_operator == socket) {
        Choose(FindRecord(nDefaultOperator));
    } else {
        SelectorForm::UserEvent(socket, event);
    }
}

bool AccessControl::CtrlPf::ChooseOperator(const std::string& account)
{
    Record* const record = FindRecord(account);
    if (record)
        Choose(record);
    return record;
}

void AccessControl::CtrlPf::Choose(Record* record)
{
    SetSelectedOperator(static_cast<Operator*>(record));
}

void AccessControl::CtrlPf::OpenKeyboard()
{
    if (m_keyboardName.empty() || !m_keyboard.Find(m_keyboardName))
        return;
    m_keyboard->SetValue(nColumns, "50");
    m_keyboard->SetValue(nRows, "1");
    m_keyboard.Open();
    m_keyboard->SetValue(nKbdInputVal, Literal());
    m_keyboard->SetValue(nKbdPassword, nYes);
}

void AccessControl::CtrlPf::CheckEntry(const std::string& entry)
{
    const bool isTanAnswer = HasTan() && compare_tervo_hash(m_tan, entry, m_salt, m_precision);
    if (!isTanAnswer && !Fits(entry)) {
        m_keyboard.ShowError();
        return;
    }
    CreateNewTan();
    ShowTan(false);
    Deselect();
    // Before the new rights hold: they may open a dialog, and closing a dialog closes those above it.
    m_keyboard.Close();
    SetCurrentOperator();
}

void AccessControl::CtrlPf::SetSelectedOperator(Operator* account)
{
    Deselect();
    m_selected = account;
    if (!account) {
        ShowTan(false);
        return;
    }
    Mark(account, true);
    m_expected = account->passwd;
    m_precision = account->precision;
    const bool needsPassword = !Fits({});
    if (!needsPassword)
        SetCurrentOperator();
    ShowTan(needsPassword);
}

// Takes the selected one. What hears of it may close the page of the login.
void AccessControl::CtrlPf::SetCurrentOperator()
{
    if (!m_selected || m_current == m_selected)
        return;
    MarkCurrent(false);
    m_current = m_selected;
    ShowCurrentOperator();
    m_control->LocalCallback(GetFullName(), nEvAccLevelChg);
}

void AccessControl::CtrlPf::ShowCurrentOperator()
{
    if (!m_current)
        return;
    m_operator->SetValue(nAutoText, m_current->text);
    const std::string& color = m_current->color.empty() ? m_plannedColor : m_current->color;
    if (!color.empty()) // it would make the display black
        m_operator->SetValue(nFillColor, color);
    MarkCurrent(true);
}

void AccessControl::CtrlPf::MarkCurrent(bool isCurrent)
{
    if (m_current && !m_activeAttribute.empty())
        m_current->item->SetValue(m_activeAttribute, isCurrent ? m_activeState : m_inactiveState);
}

void AccessControl::CtrlPf::Deselect()
{
    Mark(m_selected, false);
    if (!m_keyboard.IsOpen())
        return;
    m_keyboard.ShowError(false);
    m_keyboard->SetValue(nKbdInputVal, Literal());
}

void AccessControl::CtrlPf::ShowTan(bool on)
{
    m_tanDisplay->SetValue(nAutoText, Literal(on && HasTan() ? m_tan : ""));
}

// At least six characters, with blanks in front. They belong to the code.
void AccessControl::CtrlPf::CreateNewTan()
{
    constexpr int kCodes = 32768;
    constexpr double kFactor = 999999.0 / kCodes;
    std::random_device random;
    const int drawn = std::uniform_int_distribution(1, kCodes)(random);
    m_tan = std::to_string(std::lround(drawn * kFactor));
    m_tan.insert(0, 6 - std::min<std::size_t>(m_tan.size(), 6), ' ');
}

bool AccessControl::CtrlPf::HasTan() const
{
    return m_salt != kDefaultSalt;
}

bool AccessControl::CtrlPf::Fits(const std::string& password) const
{
    return compare_tervo_hash(password, m_expected, m_salt, m_precision);
}
