/*
 * Maps names to sockets without owning them; an entry outlives its socket as a null pointer, so
 * the map only grows.
 */
#include "pf/pfsocketreg.h"

#include "foundation/logger.h"

bool PfSocketReg::SocketRegister(PfSocketIf* socket, const std::string& name)
{
    if (m_sockets.try_emplace(name, socket).second)
        return true;
    ErrLog() << "PfSocketReg::SocketRegister(" << name << ") failure - already defined" << endl;
    return false;
}

void PfSocketReg::SocketUnregister(PfSocketIf* socket, const std::string& name)
{
    const auto found = m_sockets.find(name);
    // Setting null instead of erasing keeps the name taken: a later SocketRegister fails, and
    // GetSocket returns null without an error line.
    if (found != m_sockets.end() && found->second == socket)
        found->second = nullptr;
}

PfSocketIf* PfSocketReg::GetSocket(const std::string& name) const
{
    const auto found = m_sockets.find(name);
    if (found != m_sockets.end())
        return found->second;
    ErrLog() << "PfSocketReg::GetSocket(" << name << ") failure - not found" << endl;
    return nullptr;
}
