#pragma once

#include <optional>
#include <string>

#include "foundation/values.h"
#include "pf/retry.h"

class DbgLogger;
class IactRep;
class adaptBase;

// What a connection asks of its owner, a form or whoever else uses an interactor. An owner with several
// connections tells them apart by the record.
//
// The record may be entered again from inside these calls. Two are excepted: GetEnabled only answers, and
// ProcessAction only sends, since the new state is written afterwards.
class PfCtrlIf
{
public:
    virtual ~PfCtrlIf() = default;

    virtual void DoAbort(IactRep* rep) = 0; // drop the action that is out
    // Let data come, and hold it back: because the widget is gone (destroyed) or just hidden. False: nothing
    // was asked, no response will come.
    virtual bool DoRelease(IactRep* rep) = 0;
    virtual bool DoSuppress(IactRep* rep, bool destroyed) = 0;
    virtual bool ProcessAction(IactRep* rep) = 0; // send the next action; false: there is none
    virtual void DoRegister(IactRep* rep) = 0;
    virtual void DoEnable(IactRep* rep) = 0;
    virtual void DoDisable(IactRep* rep) = 0;
    virtual void DoOpen(IactRep* rep) = 0;
    virtual void DoClose(IactRep* rep) = 0;
    virtual void DoActionComplete(IactRep* rep, int result) = 0; // 0: the machine took it
    // Fetch the data: everything anew (newInit) or just the changes.
    virtual void RequestInitData(IactRep* rep, bool newInit) = 0;
    virtual bool GetEnabled(IactRep* rep) = 0;
    // The machine refuses the registration: what was entered on a page that has closed isn't sent any more.
    // For owners that keep several entries, or something that belongs to one.
    virtual void DropLeftovers(IactRep* /*rep*/) {}
};

// What becomes of an action when the widget is hidden before it is answered.
enum class WhenHidden {
    Drop, // It isn't sent any more, or its answer isn't heard: for presses and queries. A machine must not
          // start when the operator has left the page.
    Send, // It goes out all the same, and its answer is heard: for values that were confirmed, for choices
          // from lists, and for the release that ends what a press has begun.
};

// The connection between a form and one interactor of the machine: decides when the form registers, when data
// flows, and when the operator's next action goes out. Data flows only while the form is activated, and one
// request is out at a time.
class IactRep
{
public:
    // The client is the owner's own, for whoever answers the calls of several connections.
    IactRep(PfCtrlIf* owner, adaptBase* client) : m_owner(owner), m_client(client) {}
    ~IactRep() { SetAction({}); }
    IactRep(const IactRep&) = delete;
    IactRep& operator=(const IactRep&) = delete;

    void SetName(const std::string& name) { m_name = name; }
    const Str& GetName() const { return m_name; } // the interactor's name
    adaptBase* GetClient() const { return m_client; }
    bool IsIdle() const { return m_state == Idle; } // the interactor is not open
    bool IsRegistered() const { return m_state > Registering; }
    bool IsEnabled() const { return m_enabled; }       // as reported last
    bool IsActivated() const { return m_Activated; }   // the owner's widget is shown
    bool IsSuppressed() const { return m_suppressed; } // data callbacks are to be ignored
    // Whether an action waits or is out.
    bool HasAction() const { return m_action.has_value(); }

    // Whether any machine still has to answer an action that goes out in any case (WhenHidden::Send). When a
    // connection ends, what is out is not carried out.
    static bool IsAnyToBeAnswered() { return s_toBeAnswered > 0; }

    // From the interactor
    void EvOpen();
    void EvClose();
    void EvResponse(short value);
    void EvEnableChg(unsigned value);

    // From the owner
    void EvActivate(bool newInit);
    // A widget is also destroyed when it is folded away or gets a new window. When its page has closed, what
    // was confirmed still reaches a machine that is slow to register the form, but not one that has refused:
    // it may grant it hours later, when something else is set.
    void EvDeactivate(bool destroyed, bool isPageClosed = false);
    // An action waits to be sent. While the widget is shown it goes out as soon as nothing else is under way.
    // Before the registration is answered that holds for WhenHidden::Send only, and while the interactor is
    // closed only as long as there is the widget: it could open hours later.
    void EvUser(WhenHidden whenHidden = WhenHidden::Drop);
    // The same for a choice from a list. It may have waited for something else, and the widget is hidden by
    // now.
    void EvChoice();
    void EvActionAbort();

private:
    enum State { Idle, Registering, Releasing, Suppressing, Connected, Active, ActionPending };

    void AskAgain();
    void GoOn();
    void Release();
    void Suppress();
    void EnterConnected();
    void EnterActive();
    void Fetch();
    void ReadAgain();
    void CompleteAction(short value);
    void DropLeftovers();
    void SetAction(std::optional<WhenHidden> action);
    bool SendAction(); // false: none waits
    void Leave();
    void SetEnabled(bool enabled);
    DbgLogger& Trace() const; // begins a line

    static inline int s_toBeAnswered = 0; // connections with such an action

    PfCtrlIf* const m_owner;
    adaptBase* const m_client;
    Str m_name;
    State m_state = Idle;
    bool m_Activated = false;
    bool m_enabled = false;
    bool m_newInit = false;  // for the next RequestInitData
    bool m_destroyed = true; // for the next DoSuppress
    bool m_suppressed = true;
    bool m_hidden = false;                 // since the data were fetched last
    bool m_completing = false;             // inside DoActionComplete
    std::optional<WhenHidden> m_action;    // the newest that waits or is out
    bool m_isLeftover = false;             // the page of that one has closed
    Retry m_retry{[this] { AskAgain(); }}; // while it registers, releases or reads
};
