#include "forms/sheet/pf_IrFrame.h"

#include "foundation/data_typ.h"
#include "foundation/geometry.h"
#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "foundation/values.h"
#include "pf/key_table.h"
#include "zeq/value.h"

#include <algorithm>

PfIrFrame::PfIrFrame(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : PfBase(runtime, owner, name), ConnectionOwner("PfIrFrame", runtime->GetContext())
{
}

void PfIrFrame::SetAttr(const std::string& key, const std::string& value)
{
    Trace(&m_SheetRep) << "SetAttr()" << endl;
    const auto find = [](SocketHolder& socket) {
        return [&socket](const std::string& name) { socket.Find(name, true, "PfIrFrame::SetAttr"); };
    };
    SetKey({}, key, value,
           {{"pos_obj", find(m_PosSocket)},
            {"rect_obj", find(m_RectSocket)},
            {"cal_in_obj", find(m_CalInSocket)},
            {"cal_out_obj", find(m_CalOutSocket)},
            {"val_prop_name", m_ValPropName},
            {"event_val_chg", m_ValEventName},
            {"event_cal", m_CalEventName},
            {"iact_name_dataserver", m_FillinRep},
            {"iact_name_dsp", m_SheetRep},
            {"iact_name_posctrl", m_PosRep},
            {"iact_name_rectctrl", m_RectRep}});
}

void PfIrFrame::ConfigEnd()
{
    Trace(&m_SheetRep) << "ConfigEnd()" << endl;
    DoDisable(&m_PosRep);
    DoDisable(&m_RectRep);
    m_FillinRep.Attach();
    m_SheetRep.Attach();
    m_PosRep.Attach();
    m_RectRep.Attach();
    m_PosSocket.AttachCb(m_ValEventName);
    m_RectSocket.AttachCb(m_ValEventName);
    m_CalInSocket.AttachCb(m_CalEventName);
}

void PfIrFrame::Activate(PfSocket* socket)
{
    Trace(&m_SheetRep) << "Activate" << endl;
    const auto activate = [](IactRep& rep) {
        if (!rep.IsActivated())
            rep.EvActivate(true);
    };
    activate(m_FillinRep);
    activate(m_SheetRep);
    if (m_PosSocket == socket)
        activate(m_PosRep);
    if (m_RectSocket == socket)
        activate(m_RectRep);
}

// The frame goes on when the page that calibrates it is closed.
void PfIrFrame::Deactivate(PfSocket* socket)
{
    Trace(&m_SheetRep) << "Deactivate" << endl;
    const bool isDestroyed = socket->IsDestroyed();
    if (m_CalInSocket == socket || m_PosSocket == socket)
        m_Calibrating = false; // a later touch is an ordinary one
    if (m_PosSocket == socket) {
        m_PosRep.EvDeactivate(isDestroyed);
        m_CalInSocket.Disable(); // nobody could tell the touch
    }
    if (m_RectSocket == socket)
        m_RectRep.EvDeactivate(isDestroyed);
    if (IsOtherShown(socket))
        return;
    m_SheetRep.EvDeactivate(isDestroyed);
    m_FillinRep.EvDeactivate(isDestroyed, socket->IsPageClosed());
}

// The socket that is being hidden may still say that it is shown.
bool PfIrFrame::IsOtherShown(const PfSocketIf* socket) const
{
    return std::ranges::any_of(
        std::initializer_list<const SocketHolder*>{&m_PosSocket, &m_RectSocket, &m_CalInSocket,
                                                   &m_CalOutSocket},
        [socket](const SocketHolder* own) { return *own && *own != socket && (*own)->IsActivated(); });
}

void PfIrFrame::IfClose(IactRep* rep)
{
    if (rep == &m_SheetRep)
        m_SheetReady = false;
    ConnectionOwner::IfClose(rep);
}

void PfIrFrame::EnableSockets(const IactRep* rep, bool on)
{
    if (rep == &m_PosRep) {
        Enable(m_PosSocket, on);
        if (!on || m_PosRep.IsActivated())
            Enable(m_CalInSocket, on);
    } else if (rep == &m_RectRep) {
        Enable(m_RectSocket, on);
    }
}

void PfIrFrame::DoDisable(IactRep* rep)
{
    Trace(rep) << "DoDisable()" << endl;
    EnableSockets(rep, false);
    for (const auto& [owner, value] : std::initializer_list<std::pair<IactRep*, PendingValue*>>{
             {&m_PosRep, &m_PosValue}, {&m_RectRep, &m_RectValue}, {&m_FillinRep, &m_CalValue}})
        if (rep == owner)
            value->Drop();
}

void PfIrFrame::IfData(IactRep* rep, IactData what)
{
    Mstr names;
    if (rep == &m_FillinRep)
        RequestInitData(rep, true);
    else if (what == IactData::Sheetoffs)
        adaptSheet_getSheetoffs(&m_SheetRep.client, &m_SheetOffs);
    else if (what == IactData::State && adaptSheet_getStatediff(&m_SheetRep.client, &names) >= 0)
        TraceData(rep, "Data", Str(names));
    else if (what == IactData::Value && adaptSheet_getValuediff(&m_SheetRep.client, &names) >= 0)
        TraceData(rep, "Data", Str(names));
}

void PfIrFrame::RequestInitData(IactRep* rep, bool)
{
    Trace(rep) << "RequestInitData()" << endl;
    if (rep == &m_SheetRep) {
        adaptSheet_getSheetoffs(&m_SheetRep.client, &m_SheetOffs);
        m_SheetReady = true;
    } else if (rep == &m_FillinRep) {
        Str text;
        if (adaptStrFillin_getValue(&m_FillinRep.client, &text) < 0)
            return; // the frame is still calibrated as it was
        TraceData(rep, "DataFillin", text);
        drect values{};
        str_to_drect(&text, &values);
        m_CalOffs = {values.left, values.top};
        m_RefPos = {values.right, values.bottom};
    }
}

void PfIrFrame::UserEvent(PfSocketIf* socket, const std::string& event)
{
    DbgLog() << "PfIrFrame[]::UserEvent Val=" << event << endl;
    if (event == m_CalEventName) {
        if (m_CalInSocket != socket)
            return;
        m_Calibrating = true;
        m_CalOutSocket->SetValue(nToggleState, nStateActive);
    } else if (event != m_ValEventName || !m_SheetReady) {
        return;
    } else if (m_PosSocket == socket) {
        ProcessPosition();
    } else if (m_RectSocket == socket) {
        ProcessArea();
    }
}

// The sockets of a frame give their only value under any name.
std::string PfIrFrame::Read(const SocketHolder& socket) const
{
    std::string text;
    socket->GetValue(m_ValPropName, text);
    return text;
}

// The frame counts upwards, the sheet downwards.
void PfIrFrame::ProcessPosition()
{
    const std::string text = Read(m_PosSocket);
    const int direction = GetDsplDir() == -1 ? -1 : 1; // a host that has set none gives 0
    DbgLog() << "irframe calibrating= " << m_Calibrating << " pos = " << text
             << " sheetoffset= " << m_SheetOffs << " dspldir=" << direction << endl;
    const Point touched(text);
    if (m_Calibrating) {
        m_Calibrating = false;
        m_CalOffs = {touched.x - m_RefPos.x, touched.y + m_RefPos.y};
        Str offset;
        dpnt_to_str(&offset, &m_CalOffs);
        m_CalValue.Send(offset, WhenHidden::Send);
        return;
    }
    const double x = (touched.x - m_CalOffs.x + m_SheetOffs) * direction,
                 y = -(touched.y - m_CalOffs.y) * direction;
    m_PosValue.Send(JoinList({DtInt::ValueToStr(RoundHalfUp(x)), DtInt::ValueToStr(RoundHalfUp(y))}, ':'));
}

void PfIrFrame::ProcessArea()
{
    const std::string text = Read(m_RectSocket);
    DbgLog() << "irframe rect = " << text << endl;
    int x = 0, y = 0, w = 0, h = 0;
    Dt4Ints::StrToValue(text, x, y, w, h);
    const double left = x - m_CalOffs.x + m_SheetOffs, top = -(y - m_CalOffs.y);
    const drect area =
        GetDsplDir() == -1 ? drect{-left - w, -top - h, -left, -top} : drect{left, top, left + w, top + h};
    Str sides;
    drect_to_str(&sides, &area);
    m_RectValue.Send(sides);
}

bool PfIrFrame::ProcessAction(IactRep* rep)
{
    Trace(rep) << "ProcessAction()" << endl;
    if (rep == &m_PosRep) {
        const auto value = m_PosValue.Take();
        return value && m_PosRep.client.Deliver(Str(*value)) >= 0;
    }
    if (rep == &m_RectRep) {
        const auto value = m_RectValue.Take();
        return value && m_RectRep.client.Deliver(Str(*value)) >= 0;
    }
    const auto value = rep == &m_FillinRep ? m_CalValue.Take() : std::nullopt;
    if (!value)
        return false;
    const Str offset = *value;
    return adaptStrFillin_setValue(&m_FillinRep.client, &offset) >= 0;
}
