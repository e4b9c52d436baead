#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "hw/hw_base.h"
#include "hw/hwsocket.h"
#include "pf/adapt.h"
#include "pf/retry.h"

// The touch frame around the operator's screen, with its keys and lamps. Each has a socket of its own, named
// by an entry such as "key_ass": "start,5"; so have the touched position, the touched area and the
// calibration, which asks for a position. One request is out at a time; what comes meanwhile waits in its
// socket.
class TouchFrame : public HwBase, private cbiTouchframe
{
public:
    static HwBase* CreateHw(const std::string& name, RuntimeIf* runtime)
    {
        return new TouchFrame(name, runtime);
    }

    TouchFrame(const std::string& name, RuntimeIf* runtime);
    ~TouchFrame() override;

    bool InitComplete() override { return true; }
    bool SendCmd(HwSocket* socket, const std::string& key, const std::string& value) override;
    void SetAttr(const std::string& key, const std::string& value) override;
    void ConfigEnd() override;

private:
    enum State { Closed = 0, Registering = 1, PosGrab = 2, SwitchingLed = 3, Ready = 4 };
    using Socket = std::unique_ptr<HwSocket>;

    void IfTouchframeOpen() override;
    void IfTouchframeClose() override;
    void IfTouchframeResponse(short code) override;
    void IfTouchframeKey(short key, unsigned state) override;
    void IfTouchframePos(const dpnt& pos) override;
    void IfTouchframeArea(const drect& area) override;

    Socket MakeSocket(const std::string& suffix, HwSocket::Kind kind, int id = 0);
    void AddKey(const std::string& assignment);
    void AddLed(const std::string& assignment);
    void SetSingle(Socket& socket, const char* what, const std::string& suffix, HwSocket::Kind kind);

    void TellSockets(void (HwSocket::*change)()); // the frame may be gone when it returns
    void ReportArea(const Socket& socket, const Rect& area);
    void Send(const HwSocket* socket, const std::string& key, const std::string& value);
    void CheckPendCmd();
    void CheckPendCmd(HwSocket& socket);

    adaptTouchframe<cbiTouchframe> m_client{this};
    std::string m_interactor;
    State m_state = Closed;
    Retry m_retry{[this] { m_client.Register(); }};
    std::vector<Socket> m_leds;
    std::map<int, Socket> m_keys; // by the key's number
    Socket m_pos;
    Socket m_area;
    Socket m_cal;
};
