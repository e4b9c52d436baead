#include "forms/pointers/sock_reps.h"

#include <algorithm>

void SockReps::Add(const std::string& socket, const Values& values, std::string_view caller)
{
    SockRep& rep = m_reps.emplace_back(m_form);
    if (rep.socket.Find(socket, true, caller))
        rep.values = values;
    else
        m_reps.pop_back();
}

const SockReps::Values* SockReps::Find(const PfSocketIf* socket) const
{
    const auto found =
        std::ranges::find_if(m_reps, [socket](const SockRep& rep) { return rep.socket == socket; });
    return found == m_reps.end() ? nullptr : &found->values;
}

bool SockReps::IsOneOfSeveral(const PfSocketIf* socket) const
{
    return Find(socket) && std::ranges::any_of(m_reps, [socket](const SockRep& rep) {
               return rep.socket && !(rep.socket == socket) && rep.socket->IsActivated();
           });
}

void SockReps::ForEach(const std::function<void(SocketHolder&)>& call)
{
    for (SockRep& rep : m_reps)
        call(rep.socket);
}

void SockReps::Enable(bool on)
{
    for (SockRep& rep : m_reps)
        ::Enable(rep.socket, on);
}
