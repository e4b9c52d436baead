#include "hw/touchframe.h"

#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "foundation/values.h"
#include "pf/key_table.h"

namespace {

// Into the socket's suffix and a number.
bool Split(const char* caller, const std::string& assignment, std::vector<std::string>& parts)
{
    GetValueFromList(assignment, parts, cValListSep);
    if (parts.size() == 2)
        return true;
    ErrLog() << "failure: TouchFrame::" << caller << " ->" << assignment << "<- needs 2 components" << endl;
    return false;
}

} // namespace

TouchFrame::TouchFrame(const std::string& name, RuntimeIf* runtime) : HwBase(name, runtime)
{
    DbgLog() << "TouchFrame::TouchFrame" << endl;
}

TouchFrame::~TouchFrame()
{
    m_state = Closed; // forms may still send commands while the sockets close
}

void TouchFrame::SetAttr(const std::string& key, const std::string& value)
{
    using Text = const std::string&;
    using Kind = HwSocket::Kind;
    SetKey("TouchFrame::SetAttr", key, value,
           {{nIfName, m_interactor},
            {"key_ass", [this](Text assignment) { AddKey(assignment); }},
            {"led_ass", [this](Text assignment) { AddLed(assignment); }},
            {"pos_ass", [this](Text suffix) { SetSingle(m_pos, "Pos", suffix, Kind::Position); }},
            {"area_ass", [this](Text suffix) { SetSingle(m_area, "Area", suffix, Kind::Area); }},
            {"cal_ass", [this](Text suffix) { SetSingle(m_cal, "Cal", suffix, Kind::Command); }}});
}

void TouchFrame::ConfigEnd()
{
    m_client.Attach(Str(m_interactor));
}

TouchFrame::Socket TouchFrame::MakeSocket(const std::string& suffix, HwSocket::Kind kind, int id)
{
    return std::make_unique<HwSocket>(GetSocketreg(), GetName() + cComponentSep + suffix, this, kind, id);
}

void TouchFrame::AddKey(const std::string& assignment)
{
    std::vector<std::string> parts;
    if (!Split("AddKey() key_ass", assignment, parts))
        return;
    const int key = ReadInt(parts[1]);
    if (m_keys.contains(key))
        ErrLog() << "failure: TouchFrame::AddKey() keyid ->" << parts[1] << "already defined" << endl;
    else
        m_keys[key] = MakeSocket(parts[0], HwSocket::Kind::Key, key);
}

// Several sockets may drive one lamp.
void TouchFrame::AddLed(const std::string& assignment)
{
    std::vector<std::string> parts;
    if (Split("AddLed() led_ass", assignment, parts))
        m_leds.push_back(MakeSocket(parts[0], HwSocket::Kind::Command, ReadInt(parts[1])));
}

void TouchFrame::SetSingle(Socket& socket, const char* what, const std::string& suffix, HwSocket::Kind kind)
{
    if (socket)
        ErrLog() << "failure: TouchFrame::Set" << what << "() - " << what << " already defined" << endl;
    else
        socket = MakeSocket(suffix, kind);
}

bool TouchFrame::SendCmd(HwSocket* socket, const std::string& key, const std::string& value)
{
    if (m_state != Ready)
        return false;
    Send(socket, key, value);
    return true;
}

// Other commands are dropped, and so is the end of a calibration.
void TouchFrame::Send(const HwSocket* socket, const std::string& key, const std::string& value)
{
    if (key != nToggleState)
        return;
    const bool on = value == nStateActive;
    if (socket != m_cal.get()) {
        m_state = SwitchingLed;
        m_client.SetLED(static_cast<short>(socket->GetId()), on);
    } else if (on) {
        m_state = PosGrab;
        m_client.ActivatePosGrab();
    }
}

// Sends one at most: the rest waits for its answer.
void TouchFrame::CheckPendCmd()
{
    if (m_cal)
        CheckPendCmd(*m_cal);
    for (const Socket& led : m_leds)
        CheckPendCmd(*led);
}

void TouchFrame::CheckPendCmd(HwSocket& socket)
{
    std::string key, value;
    if (m_state == Ready && socket.GetPendCmd(key, value))
        Send(&socket, key, value);
}

void TouchFrame::TellSockets(void (HwSocket::*change)())
{
    std::vector<HwSocket*> sockets;
    for (const Socket& led : m_leds)
        sockets.push_back(led.get());
    for (const auto& [key, socket] : m_keys)
        sockets.push_back(socket.get());
    for (const Socket* single : {&m_pos, &m_area, &m_cal})
        if (*single)
            sockets.push_back(single->get());

    const auto alive = Alive();
    for (HwSocket* socket : sockets) {
        (socket->*change)();
        if (alive.expired())
            return;
    }
}

void TouchFrame::IfTouchframeOpen()
{
    m_state = Registering;
    m_client.Register();
}

void TouchFrame::IfTouchframeClose()
{
    m_state = Closed;
    m_retry.End();
    DbgLog() << "TouchFrame::DeactivateSockets" << endl;
    TellSockets(&HwSocket::Deactivate);
}

void TouchFrame::IfTouchframeResponse(short code)
{
    const bool isRegistering = m_state == Registering;
    const bool isRefused = code < 0; // a positive code is a consent
    if (isRefused && (!isRegistering || m_retry.Later()))
        ErrLog() << "failure: TouchFrame::IfTouchframeResponse() - val = " << code << " state = " << m_state
                 << endl;
    if (isRegistering) {
        if (isRefused)
            return;
        m_retry.End();
        m_state = Ready;
        DbgLog() << "TouchFrame::ActivateSockets" << endl;
        const auto alive = Alive();
        TellSockets(&HwSocket::Activate);
        if (!alive.expired())
            CheckPendCmd(); // a lamp may have been switched before
    } else if (m_state == PosGrab || m_state == SwitchingLed) {
        m_state = Ready; // also after a refusal: the machine may take the next command
        CheckPendCmd();
    }
}

void TouchFrame::IfTouchframeKey(short key, unsigned state)
{
    const auto found = m_keys.find(key);
    if (found == m_keys.end())
        return;
    const char* const event = state ? nCBPressed : nCBReleased;
    Report(*found->second, {event}, event);
}

void TouchFrame::IfTouchframePos(const dpnt& pos)
{
    ReportArea(m_pos, {ToInt(pos.x), ToInt(pos.y), 0, 0});
}

// Forms get the centre of the area, not its corner.
void TouchFrame::IfTouchframeArea(const drect& area)
{
    const double width = area.right - area.left;
    const double height = area.bottom - area.top;
    ReportArea(m_area, {RoundHalfUp(area.left + 0.5 * width), RoundHalfUp(area.top + 0.5 * height),
                        RoundHalfUp(width), RoundHalfUp(height)});
}

void TouchFrame::ReportArea(const Socket& socket, const Rect& area)
{
    if (!socket)
        return;
    socket->SetArea(area);
    Report(*socket, {nCBValChg}, nCBValChg);
}
