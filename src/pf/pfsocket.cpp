#include "pf/pfsocket.h"

#include "foundation/logger.h"
#include "pf/pf_base.h"
#include "pf/pfsocketreg.h"

#include <algorithm>

// Stands for one form in the callback server. When the form lets go it is deleted, and its event attachments
// end with it: the form that gets its place would hear events that it never asked for.
class PfSocket::PfRep : public StdCbBase
{
public:
    PfRep(PfSocketIf* socket, PfBase* form, bool activate) : form(form), activate(activate), m_socket(socket)
    {
    }

    // The form may let go meanwhile, which deletes this object.
    void Execute(const std::string& /*source*/, const std::string& event) override
    {
        form->UserEvent(m_socket, event);
    }

    PfBase* const form;
    const bool activate; // the form wants to hear when the socket becomes active or inactive

private:
    PfSocketIf* const m_socket;
};

PfSocket::PfSocket() : m_server(std::make_unique<CbServer>(this))
{
    AddServer(m_server.get());
}

PfSocket::~PfSocket()
{
    for (const auto& rep : m_reps)
        if (rep)
            rep->form->SocketDetached(this);
    if (m_registry)
        m_registry->SocketUnregister(this, m_name);
    RemoveServer(m_server.get());
}

void PfSocket::Register(PfSocketReg* registry, const std::string& name)
{
    DbgLog() << "PfSocket register " << name << " ptr = " << this << endl;
    if (name.empty() || !registry->SocketRegister(this, name))
        return;
    m_registry = registry;
    m_name = name;
}

void PfSocket::PfAttach(PfBase* form, bool activate)
{
    if (FindPf(form))
        return;
    auto rep = std::make_unique<PfRep>(this, form, activate);
    const auto freePlace = std::find(m_reps.begin(), m_reps.end(), nullptr);
    if (freePlace != m_reps.end())
        *freePlace = std::move(rep);
    else
        m_reps.push_back(std::move(rep));
    form->SocketAttached(this);
}

void PfSocket::PfDetach(PfBase* form)
{
    for (auto& rep : m_reps)
        if (rep && rep->form == form) {
            rep.reset(); // leaves its place to the next form
            form->SocketDetached(this);
            return;
        }
}

void PfSocket::ActivateAllPf(bool fresh)
{
    TellAll(fresh ? State::Fresh : State::Active);
}

void PfSocket::DeactivateAllPf(bool destroyed)
{
    TellAll(destroyed ? State::Destroyed : State::Hidden);
}

void PfSocket::AttachCb(const std::string& event, PfBase* form)
{
    PfRep* const rep = FindPf(form);
    if (!rep)
        ErrLog() << "PfSocket::AttachCb cb=" << event << " ..failed - PF " << form << " not found" << endl;
    else if (!m_server->HasClt(rep, event))
        m_server->AttachClt(rep, event, false);
}

void PfSocket::DetachCb(const std::string& event, PfBase* form)
{
    if (PfRep* const rep = FindPf(form))
        m_server->DetachClt(rep, event);
    else
        ErrLog() << "PfSocket::DetachCb cb=" << event << " ..failed - PF " << form << " not found" << endl;
}

void PfSocket::OnTerm()
{
    const auto alive = Alive();
    for (PfBase* form : Forms()) {
        if (const PfRep* rep = FindPf(form); rep && rep->activate)
            form->Deactivate(this);
        if (alive.expired())
            return;
        if (FindPf(form))
            form->PfSocketClosing(this);
        if (alive.expired())
            return;
        PfDetach(form);
    }
}

PfSocket::PfRep* PfSocket::FindPf(const PfBase* form) const
{
    for (const auto& rep : m_reps)
        if (rep && rep->form == form)
            return rep.get();
    return nullptr;
}

std::vector<PfBase*> PfSocket::Forms() const
{
    std::vector<PfBase*> forms;
    for (const auto& rep : m_reps)
        if (rep)
            forms.push_back(rep->form);
    return forms;
}

void PfSocket::TellAll(State state)
{
    m_state = state;
    unsigned round = ++m_round;
    const auto alive = Alive();
    for (PfBase* form : Forms()) {
        bool overtaken = false;
        for (;;) {
            const PfRep* rep = FindPf(form);
            if (!rep || !rep->activate)
                break;
            if (IsActivated())
                form->Activate(this);
            else
                form->Deactivate(this);
            if (alive.expired())
                return;
            if (m_round == round)
                break;
            // The form has shown or hidden the socket. All have heard of it, but this one was still busy with
            // the state before: it hears the present one again.
            round = m_round;
            overtaken = true;
        }
        if (overtaken)
            return;
    }
}
