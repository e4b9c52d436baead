/*
 * Hands what forms and controls ask for on to the widget, and carries the widget's events back to
 * them. Requests go straight to m_widget, and answers come back unchanged. Events take the other
 * way: ActivateCallback hangs m_cbClient into the widget, which then calls OnWidgetEvent, and
 * TriggerEvt tells the listeners. The widget is used without a null check, also in the destructor.
 */
#include "widget/widget_socket.h"

#include "foundation/logger.h"
#include "foundation/names.h"
#include "widget/widget_container.h"

WidgetPfSocket::WidgetPfSocket(WidgetBase* widget)
    : m_widget(widget), m_cbClient(this, &WidgetPfSocket::OnWidgetEvent)
{
}

WidgetPfSocket::~WidgetPfSocket()
{
    // The client is a member and dies right after this body; a widget that still held its address
    // would call into a dead object.
    m_widget->DetachCbClient(&m_cbClient);
}

bool WidgetPfSocket::SetValue(const std::string& name, const std::string& value)
{
    return m_widget->PropSet(name, value);
}

bool WidgetPfSocket::GetValue(const std::string& name, std::string& value)
{
    return m_widget->PropGet(name, value);
}

bool WidgetPfSocket::SetValue(const std::string& name, const datacont* value)
{
    return m_widget->PropSet(name, value);
}

bool WidgetPfSocket::GetValue(const std::string& name, datacont* value)
{
    return m_widget->PropGet(name, value);
}

bool WidgetPfSocket::PropExists(const std::string& name)
{
    return m_widget->PropExists(name);
}

void WidgetPfSocket::UpdateCtrl(int state)
{
    m_widget->UpdateEnable(state == 1);
}

void WidgetPfSocket::Enable()
{
    m_widget->PropSet(nState, nEnabled);
}

void WidgetPfSocket::Disable()
{
    m_widget->PropSet(nState, nDisabled);
}

bool WidgetPfSocket::IsDialogOpen()
{
    // One that closes has been taken out of its window first.
    const WidgetBase* top = m_widget;
    // A widget without a parent is its own top. The answer depends on the top's name alone: nBase
    // there means false.
    while (top->GetParent())
        top = top->GetParent();
    return top->GetName() != nBase;
}

std::string WidgetPfSocket::GetFullName()
{
    return m_widget->GetFullName();
}

std::string WidgetPfSocket::GetShortName()
{
    return m_widget->GetName();
}

PfSocketIf* WidgetPfSocket::GetChildSocket(const std::string& name)
{
    return m_widget->GetChildSocket(name);
}

void WidgetPfSocket::ActivateCallback(const std::string& event)
{
    // In front: the forms hear it before the dialog's state machine may close the dialog.
    m_widget->AttachCbClient(&m_cbClient, event, true);
}

void WidgetPfSocket::DeactivateCallback(const std::string& event)
{
    m_widget->DetachCbClient(&m_cbClient, event);
}

bool WidgetPfSocket::CbExists(const std::string& event)
{
    return m_widget->CbExists(event);
}

void WidgetPfSocket::OnWidgetEvent(const std::string& source, const std::string& event)
{
    // Asked first, so that no report name is fetched and no text is built while the log is off.
    if (DbgLog().IsEnabled())
        DbgLog() << "WidgetPfSocket::CB::Execute(" << m_widget->GetReportName() << ' ' << event << ")"
                 << endl;
    // The source goes on as it came; it isn't replaced by the name of m_widget, which the log line
    // shows.
    TriggerEvt(source, event);
}
