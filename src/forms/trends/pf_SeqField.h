#pragma once

#include "forms/trends/seq_window.h"
#include "pf/connection.h"
#include "pf/pf_base.h"
#include "pf/record_layout.h"
#include "pf/socket_holder.h"
#include "zeq/record.h"

// A form whose widget shows one field of the newest entries of a sequence viewer.
class PfSeqField : public PfBase, protected ConnectionOwner
{
public:
    void ConfigEnd() override;
    void Activate(PfSocket* socket) override;
    void Deactivate(PfSocket* socket) override;
    void UserEvent(PfSocketIf* socket, const std::string& event) override;

protected:
    PfSeqField(const char* className, RuntimeIf* runtime, NamedObj* owner, const std::string& name);

    virtual int Measure() = 0; // how many entries the widget has room for
    virtual void Clear() = 0;
    virtual void ValueReceived(const mrcrd& rows) = 0; // to follow those that are shown

    void FetchAll(); // clears the widget

    void IfData(IactRep* rep, IactData what) override;
    void RequestInitData(IactRep* rep, bool newInit) override;
    void DoClose(IactRep* rep) override;
    bool ProcessAction(IactRep* rep) override;
    void DoActionComplete(IactRep* rep, int result) override;
    bool GetEnabled(IactRep*) override { return true; }

    Connection<adaptSeqViewer> m_connection{this};
    SocketHolder m_widget{this};
    RecordField m_field; // without a name there is nothing to show

private:
    const char* const m_className;
    mrcrd m_rows;
    SeqWindow m_window{m_connection};
    int m_room = 0;
};
