#include "forms/values/pf_ActStrFillin.h"

#include "foundation/log_value.h"
#include "foundation/logger.h"
#include "foundation/names.h"
#include "pf/key_table.h"

#include <utility>

PfActStrFillin::PfActStrFillin(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : PfBase(runtime, owner, name), ConnectionOwner(ClassName, runtime->GetContext()), m_eventName(nCBPressed)
{
}

void PfActStrFillin::SetAttr(const std::string& key, const std::string& value)
{
    Trace(&m_activator) << "SetAttr()" << endl;
    SetKey({}, key, value,
           {{"object_name", m_object},
            {"event_name", m_eventName},
            {"val_prop_name", m_attribute},
            {"inspos_event_name", m_insertEventName},
            {"iact_name_act", m_activator},
            {"iact_name_fill", m_fillin}});
}

void PfActStrFillin::ConfigEnd()
{
    Trace(&m_activator) << "ConfigEnd()" << endl;
    DoDisable(&m_activator);
    m_activator.Attach();
    m_fillin.Attach();
    m_object.AttachCb(m_eventName);
    m_object.AttachCb(m_insertEventName);
}

void PfActStrFillin::Activate(PfSocket*)
{
    m_activator.EvActivate(true);
    m_fillin.EvActivate(true);
}

void PfActStrFillin::Deactivate(PfSocket* socket)
{
    m_isPending = false; // it may wait for the value, which goes out all the same
    // Whoever comes back may trigger the action alone.
    m_isValueLost &= !socket->IsPageClosed();
    m_activator.EvDeactivate(socket->IsDestroyed());
    m_fillin.EvDeactivate(socket->IsDestroyed(), socket->IsPageClosed());
}

void PfActStrFillin::UserEvent(PfSocketIf*, const std::string& event)
{
    if (!m_activator.IsActivated())
        return; // the page has closed
    // The other interactor may have enabled the widget, or another form. A value that the machine hasn't
    // released yet isn't locked. An action that comes before the registration isn't sent, and mustn't wait
    // for the next value.
    if (event != m_eventName) {
        m_isValueLost = !QueryEnabled(&m_fillin, m_fillin.IsEnabled()) || !SendValue(event);
    } else if (m_activator.IsRegistered() && m_activator.IsEnabled() &&
               (!m_isValueLost || event == nCBPressed)) { // a press comes before the value of its touch
        m_isPending = true;
        m_activator.EvUser();
    }
}

bool PfActStrFillin::SendValue(const std::string& event)
{
    const ValuePassing passing; // the widget may be a field for a password
    std::string value;
    const bool isRead = m_object->GetValue(m_attribute, value);
    Trace(&m_activator) << "UserEvent event=" << event << " prop=" << m_attribute
                        << " val=" << LogValue(m_attribute, value) << endl;
    if (isRead)
        m_value.Send(value, WhenHidden::Send);
    return isRead;
}

bool PfActStrFillin::ProcessAction(IactRep* rep)
{
    Trace(rep) << "ProcessAction()" << endl;
    if (rep == &m_activator) {
        // The value goes first, and then calls for the action: it would take place with the one before.
        if (m_value.IsPending() || !std::exchange(m_isPending, false))
            return false;
        adaptActivator_activate(&m_activator.client);
        return true;
    }
    const auto value = m_value.Take();
    if (!value)
        return false;
    const Str text(*value);
    adaptStrFillin_setValue(&m_fillin.client, &text);
    if (m_isPending)
        m_activator.EvUser();
    return true;
}

void PfActStrFillin::DoEnable(IactRep* rep)
{
    Trace(rep) << "DoEnable()" << endl;
    m_object.Enable();
}

void PfActStrFillin::DoDisable(IactRep* rep)
{
    Trace(rep) << "DoDisable()" << endl;
    m_object.Disable();
    m_isPending = false;
    m_isValueLost |= m_value.Drop() && m_activator.IsActivated();
}

// An action that waits for the value would take place with the one before.
void PfActStrFillin::DropLeftovers(IactRep* rep)
{
    if (rep == &m_fillin && !rep->HasAction() && m_value.Drop())
        m_isPending = false;
}
