#pragma once

#include "pf/adapt.h"
#include "pf/iact_rep.h"

class DbgLogger;

// What is new when an interactor reports data.
enum class IactData { Update, List, State, Value, Cursor, Sheetdim, Sheetoffs, Sequence, SeqInfo, Data };

// A user of interactors, with what nearly all do alike. It tells several connections apart by the record that
// comes with each call.
class ConnectionOwner : public PfCtrlIf
{
public:
    // From the interactor. Who has something to do before or after overrides these, and passes the event on
    // to the record unless it is to be ignored.
    virtual void IfOpen(IactRep* rep) { rep->EvOpen(); }
    virtual void IfClose(IactRep* rep) { rep->EvClose(); }
    virtual void IfEnable(IactRep* rep) { rep->EvEnableChg(GetEnabled(rep)); }
    virtual void IfData(IactRep* rep, IactData /*what*/) { RequestInitData(rep, true); }

    void DoAbort(IactRep* rep) override;
    bool DoRelease(IactRep* rep) override;
    bool DoSuppress(IactRep* rep, bool destroyed) override;
    bool ProcessAction(IactRep*) override { return false; }
    void DoRegister(IactRep* rep) override;
    void DoEnable(IactRep* rep) override { TraceCall(rep, "DoEnable()"); }
    void DoDisable(IactRep* rep) override { TraceCall(rep, "DoDisable()"); }
    void DoOpen(IactRep* rep) override { TraceCall(rep, "DoOpen()"); }
    void DoClose(IactRep* rep) override { TraceCall(rep, "DoClose()"); }
    void DoActionComplete(IactRep*, int /*result*/) override {}
    void RequestInitData(IactRep*, bool /*newInit*/) override {}
    bool GetEnabled(IactRep* rep) override { return QueryEnabled(rep, false); }

    void TraceCall(const IactRep* rep, const char* call) const; // a whole debug line

protected:
    // The class name begins the debug lines, the context is the run-time's.
    ConnectionOwner(const char* className, const void* context) : m_className(className), m_context(context)
    {
    }

    bool QueryEnabled(IactRep* rep, bool otherwise); // otherwise: when the interactor doesn't tell
    DbgLogger& Trace(const IactRep* rep) const;      // begins a line: "PfStrDisplay[speed]::"
    // What the machine has given: "PfStrDisplay[speed]: Data = 1200"
    void TraceData(const IactRep* rep, const char* what, const str& text) const;

private:
    const char* const m_className;
    const void* const m_context;
};

// The callbacks of an interactor on their way to the owner: one class for each kind, whose interface has
// names of its own.
template <class Cbi>
class ConnectionCbi;

#define CONNECTION_CBI(Kind, ...)                                                                            \
    template <>                                                                                              \
    class ConnectionCbi<cbi##Kind> : public cbi##Kind                                                        \
    {                                                                                                        \
    protected:                                                                                               \
        ConnectionCbi(ConnectionOwner* owner, IactRep* rep) : m_owner(owner), m_rep(rep) {}                  \
                                                                                                             \
    private:                                                                                                 \
        void If##Kind##Open() override                                                                       \
        {                                                                                                    \
            m_owner->TraceCall(m_rep, "If" #Kind "Open()");                                                  \
            m_owner->IfOpen(m_rep);                                                                          \
        }                                                                                                    \
        void If##Kind##Close() override { m_owner->IfClose(m_rep); }                                         \
        void If##Kind##Response(short code) override { m_rep->EvResponse(code); }                            \
        __VA_ARGS__                                                                                          \
                                                                                                             \
        ConnectionOwner* const m_owner;                                                                      \
        IactRep* const m_rep;                                                                                \
    }
#define CONNECTION_ENABLE(Kind)                                                                              \
    void If##Kind##Enable() override                                                                         \
    {                                                                                                        \
        m_owner->TraceCall(m_rep, "If" #Kind "Enable()");                                                    \
        m_owner->IfEnable(m_rep);                                                                            \
    }
#define CONNECTION_DATA(Kind, What)                                                                          \
    void If##Kind##What() override                                                                           \
    {                                                                                                        \
        m_owner->IfData(m_rep, IactData::What);                                                              \
    }

CONNECTION_CBI(Activator, CONNECTION_ENABLE(Activator));
CONNECTION_CBI(Pointer, CONNECTION_ENABLE(Pointer));
CONNECTION_CBI(Display, CONNECTION_ENABLE(Display) CONNECTION_DATA(Display, Update));
CONNECTION_CBI(StrDisplay, CONNECTION_ENABLE(StrDisplay) CONNECTION_DATA(StrDisplay, Update));
CONNECTION_CBI(StrFillin, CONNECTION_ENABLE(StrFillin) CONNECTION_DATA(StrFillin, Update));
CONNECTION_CBI(ListBrowser, CONNECTION_ENABLE(ListBrowser) CONNECTION_DATA(ListBrowser, List)
                                CONNECTION_DATA(ListBrowser, State) CONNECTION_DATA(ListBrowser, Value)
                                    CONNECTION_DATA(ListBrowser, Cursor));
CONNECTION_CBI(Sheet, CONNECTION_ENABLE(Sheet) CONNECTION_DATA(Sheet, List) CONNECTION_DATA(Sheet, State)
                          CONNECTION_DATA(Sheet, Value) CONNECTION_DATA(Sheet, Sheetdim)
                              CONNECTION_DATA(Sheet, Sheetoffs));
CONNECTION_CBI(SeqViewer, CONNECTION_DATA(SeqViewer, Sequence) CONNECTION_DATA(SeqViewer, SeqInfo)
                              CONNECTION_DATA(SeqViewer, Data));

#undef CONNECTION_DATA
#undef CONNECTION_ENABLE
#undef CONNECTION_CBI

// One interactor as its user holds it, a member: the record with the adapter that belongs to it.
//     Connection<adaptStrDisplay> m_IactRep{this};
template <class Client>
class Connection;

template <class Base, class Cbi>
class Connection<adaptTo<Base, Cbi>> : public IactRep, private ConnectionCbi<Cbi>
{
public:
    explicit Connection(ConnectionOwner* owner)
        : IactRep(owner, &client), ConnectionCbi<Cbi>(owner, this), client(this, this)
    {
    }

    void Attach() { client.Attach(GetName()); }

    adaptTo<Base, Cbi> client;
};
