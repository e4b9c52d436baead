#pragma once

#include <string>

#include "foundation/name_map.h"

class PfSocketIf;

// The sockets by full name; it owns none. A name stays taken when its socket has gone.
class PfSocketReg
{
public:
    bool SocketRegister(PfSocketIf* socket, const std::string& name); // false: the name is taken
    // Clears the entry of that name if it is this socket's own.
    void SocketUnregister(PfSocketIf* socket, const std::string& name);
    PfSocketIf* GetSocket(const std::string& name) const;

private:
    NameMap<PfSocketIf*> m_sockets;
};
