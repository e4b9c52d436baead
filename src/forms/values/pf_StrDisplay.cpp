#include "forms/values/pf_StrDisplay.h"

#include "foundation/action.h"
#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "pf/key_table.h"

#include <vector>

namespace {

constexpr char nEvValueChg[] = "EV_VALUE_CHG";

}

PfStrDisplay::PfStrDisplay(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : PfBase(runtime, owner, name), ConnectionOwner("PfStrDisplay", runtime->GetContext()), m_access(runtime),
      m_rules(runtime, RuleDefs::WhileReading, "PfStrDisplay", "CreateRule")
{
    AddProp(nValue, {}, [this] { return m_value; }); // what the widget got last
}

void PfStrDisplay::SetAttr(const std::string& key, const std::string& value)
{
    Trace(&m_connection) << "SetAttr()" << endl;
    SetKey({}, key, value,
           {{"object_name", m_object},
            {"state_action", [this](auto& entry) { AddStateAction(entry); }},
            {"sm_control", m_smControl},
            {"val_prop_name", m_attribute},
            {"error_text", m_errorText},
            {"undef_text", m_undefText},
            {"default_text",
             [this](auto& text) {
                 m_defaultText = text;
                 m_hasDefault = true;
             }},
            {"rule_def", [this](auto& def) { m_rules.AddDef(def); }},
            {"main_rule_def", m_mainRuleName},
            {"rule_param", [this](auto& param) { m_rules.AddParam(param); }},
            {"acc_area", m_access.name},
            {"activate_enable_disable", m_followsEnable},
            {"string_type", [this](auto& type) { m_isLiteral = type != "interpreted_string"; }},
            {"iact_name", m_connection}});
}

void PfStrDisplay::AddStateAction(const std::string& entry)
{
    std::vector<std::string> values;
    GetValueFromList(entry, values, cValListSep);
    if (values.size() != 2) {
        ErrLog() << "state_action for Presentationform needs 2 values" << endl;
        return;
    }
    const auto [action, isNew] = m_stateActions.emplace(values[0], values[1]);
    if (!isNew)
        action->second += cStringListSep + values[1];
}

void PfStrDisplay::ConfigEnd()
{
    Trace(&m_connection) << "ConfigEnd()" << endl;
    DoDisable(&m_connection);
    m_connection.Attach();
    ConfigureRules();
    m_access.Ask();
    if (m_smControl)
        m_connection.EvActivate(true);
    if (m_hasDefault && m_connection.IsIdle())
        CalcResult(m_defaultText);
    StayActivated();
}

void PfStrDisplay::ConfigureRules()
{
    if (!m_rules.Complete() || m_rules.IsEmpty())
        return;
    if (m_mainRuleName.empty()) {
        ErrLog() << "PfStrDisplay::configureRules failed - no main_rule defined" << endl;
        return;
    }
    m_mainRule = m_rules.findRule(m_mainRuleName);
    if (!m_mainRule)
        ErrLog() << "PfStrDisplay::configureRules failed - main_rule - no rule with name=" << m_mainRuleName
                 << endl;
}

void PfStrDisplay::Activate(PfSocket*)
{
    m_isHidden = false;
    if (m_hasDefault && m_connection.IsIdle())
        ShowDefault();
    m_connection.EvActivate(true);
}

// The form hides the widget for one value and shows it for another, which must still arrive.
void PfStrDisplay::Deactivate(PfSocket* socket)
{
    if (m_writes == 0 && !m_isHidden)
        m_connection.EvDeactivate(socket->IsDestroyed());
}

void PfStrDisplay::Update(unsigned reason)
{
    const bool canReadChanged = m_access.Update(reason).read;
    const bool unitsChanged = reason & kUpdateUnits && m_mainRule;
    if (canReadChanged && !m_access.CanRead())
        Write(m_attribute, Convert({}));
    else if ((canReadChanged || unitsChanged) && m_connection.IsActivated())
        RequestInitData(&m_connection, true);
}

bool PfStrDisplay::CbExists(const std::string& event)
{
    return event == nEvValueChg;
}

void PfStrDisplay::IfClose(IactRep* rep)
{
    rep->EvClose();
    StayActivated();
}

void PfStrDisplay::DoEnable(IactRep*)
{
    if (m_followsEnable)
        m_object.Enable();
}

void PfStrDisplay::DoDisable(IactRep*)
{
    if (m_followsEnable)
        m_object.Disable();
}

void PfStrDisplay::DoClose(IactRep* rep)
{
    Trace(rep) << "DoClose()" << endl;
    if (m_hasDefault)
        ShowDefault();
}

void PfStrDisplay::ShowDefault()
{
    CalcResult(m_defaultText);
    LocalCallback(GetFullName(), nEvValueChg);
}

void PfStrDisplay::RequestInitData(IactRep* rep, bool)
{
    Trace(rep) << "RequestInitData()" << endl;
    if (!m_object && !m_smControl)
        return;
    Str text;
    const bool isRead = adaptStrDisplay_getValue(&m_connection.client, &text) == 0;
    TraceData(rep, "Data", text);

    std::string input = text;
    if (!isRead)
        input = m_hasDefault && m_connection.IsIdle() ? m_defaultText : m_errorText;
    else if (input.empty())
        input = m_undefText;
    const std::string before = m_value;
    CalcResult(input);
    StayActivated();
    if (m_value != before)
        LocalCallback(GetFullName(), nEvValueChg);
}

void PfStrDisplay::CalcResult(const std::string& input)
{
    const auto found = m_stateActions.find(input);
    if (found == m_stateActions.end()) {
        m_value = Convert(m_access.CanRead() ? input : std::string());
        Write(m_attribute, m_value);
        return;
    }

    std::vector<std::string> actions;
    GetValueFromList(found->second, actions, cStringListSep);
    for (const std::string& action : actions) {
        DbgLog() << "***message = " << action << endl;
        std::string target, attribute, value;
        ParseAction(action, target, attribute, value);
        m_value = value;
        Write(attribute, value);
    }
}

std::string PfStrDisplay::Convert(const std::string& text) const
{
    const std::string marked = m_isLiteral ? Literal(text) : text;
    return m_mainRule ? m_mainRule->Convert(marked) : marked;
}

void PfStrDisplay::Write(const std::string& attribute, const std::string& value)
{
    const bool wasHidden = m_isHidden;
    if (attribute == nVisible)
        m_isHidden = value != nYes;
    ++m_writes;
    m_object->SetValue(attribute, value);
    --m_writes;
    // Shown while its page is closed: from now on the page decides again.
    if (wasHidden && !m_isHidden && !m_object->IsActivated())
        m_connection.EvDeactivate(true);
}

// A hidden widget activates no form, even when its page is opened.
void PfStrDisplay::StayActivated()
{
    if (m_isHidden && !m_connection.IsActivated())
        m_connection.EvActivate(true);
}
