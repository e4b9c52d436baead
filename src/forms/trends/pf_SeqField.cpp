#include "forms/trends/pf_SeqField.h"

#include "foundation/logger.h"
#include "foundation/names.h"

PfSeqField::PfSeqField(const char* className, RuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : PfBase(runtime, owner, name), ConnectionOwner(className, runtime->GetContext()), m_className(className)
{
}

void PfSeqField::ConfigEnd()
{
    Trace(&m_connection) << "ConfigEnd()" << endl;
    DoDisable(&m_connection);
    m_connection.Attach();
    m_widget.AttachCb(nCBResized);
}

void PfSeqField::Activate(PfSocket* socket)
{
    Trace(&m_connection) << "Activate" << endl;
    if (m_widget == socket)
        m_connection.EvActivate(true);
}

void PfSeqField::Deactivate(PfSocket* socket)
{
    Trace(&m_connection) << "Deactivate " << endl;
    if (m_widget == socket)
        m_connection.EvDeactivate(socket->IsDestroyed());
}

// What a widget had drawn goes with its old size.
void PfSeqField::UserEvent(PfSocketIf* socket, const std::string& event)
{
    if (m_widget == socket && event == nCBResized && m_connection.IsActivated())
        FetchAll();
}

void PfSeqField::IfData(IactRep*, IactData what)
{
    int last = 0;
    if (what == IactData::Data) {
        FetchAll();
    } else if (what == IactData::Sequence && adaptSeqViewer_getLast(&m_connection.client, &last) >= 0) {
        m_window.More(last, m_room);
    }
}

void PfSeqField::RequestInitData(IactRep* rep, bool)
{
    Trace(rep) << "RequestInitData()" << endl;
    if (m_widget)
        FetchAll();
}

void PfSeqField::FetchAll()
{
    Clear();
    m_room = Measure();
    int first = 0, last = 0;
    adaptSeqViewer_getFirst(&m_connection.client, &first);
    adaptSeqViewer_getLast(&m_connection.client, &last);
    m_window.All(first, last, m_room);
}

void PfSeqField::DoClose(IactRep* rep)
{
    Trace(rep) << "DoClose()" << endl;
    m_window.Drop();
}

bool PfSeqField::ProcessAction(IactRep* rep)
{
    Trace(rep) << "ProcessAction()" << endl;
    int from = 0, to = 0;
    if (m_field.name.empty() || !m_window.Send(from, to))
        return false;
    SetRecordLayout(m_rows, {m_field});
    if (adaptSeqViewer_query(&m_connection.client, from, to, &m_rows) >= 0)
        return true;
    ErrLog() << m_className << "::ProcessAction / QueryTrendData: adaptSeqViewer_query response failure"
             << endl;
    m_window.Answered(-1);
    return false;
}

void PfSeqField::DoActionComplete(IactRep*, int result)
{
    if (m_window.Answered(result))
        ValueReceived(m_rows);
}
