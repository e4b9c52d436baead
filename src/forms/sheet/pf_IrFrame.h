#pragma once

#include <string>

#include "pf/connection.h"
#include "pf/pending_value.h"
#include "pf/pf_base.h"
#include "pf/socket_holder.h"

// "pfIrFrame": tells the machine the places and areas of the sheet that are touched through a touch frame.
// One touch on a known place calibrates the frame; the machine keeps the calibration.
class PfIrFrame : public PfBase, private ConnectionOwner
{
public:
    static constexpr char ClassName[] = "pfIrFrame";

    PfIrFrame(RuntimeIf* runtime, NamedObj* owner, const std::string& name);

    void SetAttr(const std::string& key, const std::string& value) override;
    void ConfigEnd() override;
    void Activate(PfSocket* socket) override;
    void Deactivate(PfSocket* socket) override;
    void UserEvent(PfSocketIf* socket, const std::string& event) override;

private:
    void IfClose(IactRep* rep) override;
    void IfData(IactRep* rep, IactData what) override;
    void DoEnable(IactRep* rep) override { EnableSockets(rep, true); }
    void DoDisable(IactRep* rep) override;
    void RequestInitData(IactRep* rep, bool newInit) override;
    bool ProcessAction(IactRep* rep) override;

    void EnableSockets(const IactRep* rep, bool on);
    bool IsOtherShown(const PfSocketIf* socket) const;
    std::string Read(const SocketHolder& socket) const;
    void ProcessPosition();
    void ProcessArea();

    Connection<adaptSheet> m_SheetRep{this};
    Connection<adaptPointer<cbiPointer>> m_PosRep{this};
    Connection<adaptPointer<cbiPointer>> m_RectRep{this};
    Connection<adaptStrFillin> m_FillinRep{this}; // keeps the calibration
    SocketHolder m_PosSocket{this}, m_RectSocket{this}, m_CalInSocket{this}, m_CalOutSocket{this};
    std::string m_ValEventName, m_CalEventName, m_ValPropName;
    PendingValue m_PosValue{m_PosRep}, m_RectValue{m_RectRep}, m_CalValue{m_FillinRep};

    double m_SheetOffs = 0;
    bool m_SheetReady = false;  // touches count only with the sheet's offset
    bool m_Calibrating = false; // the next touch is on the known place
    dpnt m_CalOffs{};           // in units of the frame, subtracted from every touch
    dpnt m_RefPos{};            // the known place
};
