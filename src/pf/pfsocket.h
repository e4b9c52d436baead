#pragma once

#include <memory>
#include <string>
#include <vector>

#include "foundation/alive.h"
#include "foundation/cb_server.h"

class PfBase;
class PfSocketReg;
struct datacont;

// The named point at which presentation forms meet what they drive: a widget, a dialog with a keyboard, a
// hardware channel. Values and events go by name, as texts.
class PfSocketIf
{
public:
    virtual ~PfSocketIf() = default;

    virtual void Register(PfSocketReg* registry, const std::string& name) = 0;
    virtual void PfAttach(PfBase* form, bool activate) = 0;
    virtual void PfDetach(PfBase* form) = 0;
    virtual void ActivateAllPf(bool fresh) = 0;
    virtual void DeactivateAllPf(bool destroyed) = 0;
    virtual void AttachCb(const std::string& event, PfBase* form) = 0;
    virtual void DetachCb(const std::string& event, PfBase* form) = 0;
    virtual bool CbExists(const std::string& event) = 0; // otherwise attaching is an error
    virtual bool SetValue(const std::string& key, const std::string& value) = 0;
    virtual bool GetValue(const std::string& key, std::string& value) = 0;
    virtual bool SetValue(const std::string& /*key*/, const datacont* /*value*/) { return true; }
    virtual bool GetValue(const std::string& /*key*/, datacont* /*value*/) { return true; }
    // Asked before an attribute is read or set that not everything behind a socket has.
    virtual bool PropExists(const std::string& name) = 0;
    virtual void UpdateCtrl(int /*state*/) {}
    virtual void Enable() = 0;
    virtual void Disable() = 0;
    // For one of several forms. A widget shows what it was told last.
    virtual void SetEnabled(const PfBase* /*form*/, bool on) { on ? Enable() : Disable(); }
    virtual bool IsActivated() = 0;
    virtual bool IsUninitialized() = 0;
    virtual bool IsDestroyed() = 0;
    // For a form that hears of a widget's end. With an open dialog the widget comes back: it is being hidden,
    // alone or with what stands around it, or gets a new window.
    virtual bool IsDialogOpen() { return false; }
    bool IsPageClosed() { return IsDestroyed() && !IsDialogOpen(); }
    virtual std::string GetFullName() { return {}; }
    virtual std::string GetShortName() { return {}; }
    virtual PfSocketIf* GetChildSocket(const std::string& /*name*/) { return nullptr; }
};

// What all sockets share: the attached forms, their activation and the delivery of events. A form may let go,
// and the socket itself may be deleted, while forms are being told. A form's destructor strikes the form off.
class PfSocket : public PfSocketIf, public CbSource, public Living
{
public:
    PfSocket();
    ~PfSocket() override;
    PfSocket(const PfSocket&) = delete;
    PfSocket& operator=(const PfSocket&) = delete;

    void Register(PfSocketReg* registry, const std::string& name) override;
    void PfAttach(PfBase* form, bool activate) override;
    void PfDetach(PfBase* form) override;
    void ActivateAllPf(bool fresh) override;
    void DeactivateAllPf(bool destroyed) override;
    void AttachCb(const std::string& event, PfBase* form) override;
    void DetachCb(const std::string& event, PfBase* form) override;
    bool CbExists(const std::string& event) override = 0;
    bool IsActivated() override { return m_state == State::Fresh || m_state == State::Active; }
    bool IsUninitialized() override { return m_state == State::Fresh; }
    bool IsDestroyed() override { return m_state == State::Destroyed; }

    // The owner calls it right before it deletes the socket: every form hears once that it closes.
    void OnTerm();

private:
    class PfRep;
    enum class State { Hidden, Fresh, Active, Destroyed };

    PfRep* FindPf(const PfBase* form) const;
    std::vector<PfBase*> Forms() const; // in the order in which they hear of changes
    void TellAll(State state);

    PfSocketReg* m_registry = nullptr; // null: not registered
    std::string m_name;                // as registered
    State m_state = State::Destroyed;
    unsigned m_round = 0; // tells a pass over the forms that a newer one has overtaken it
    std::vector<std::unique_ptr<PfRep>> m_reps;
    std::unique_ptr<CbServer> m_server;
};
