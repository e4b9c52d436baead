#pragma once

#include <memory>
#include <string>

#include "hw/hw_base.h"
#include "hw/hwsocket.h"

class adaptBase;

// A hardware object with one interactor and one socket, which has the object's own name.
class HwChannel : public HwBase
{
public:
    bool InitComplete() override { return true; }
    bool SendCmd(HwSocket* /*socket*/, const std::string& /*key*/, const std::string& /*value*/) override
    {
        return true;
    }
    void SetAttr(const std::string& key, const std::string& value) override;
    void ConfigEnd() override; // makes the socket and attaches to the interactor

protected:
    // The class name begins the debug lines.
    HwChannel(const char* className, const std::string& name, RuntimeIf* runtime, HwSocket::Kind kind);

    void ActivateSockets(); // the object may be gone when it returns
    void DeactivateSockets();
    HwSocket& GetSocket() { return *m_socket; } // from the interactor's callbacks: it exists by then

private:
    virtual adaptBase& GetClient() = 0;

    const char* const m_className;
    const HwSocket::Kind m_kind;
    std::string m_interactor;
    std::unique_ptr<HwSocket> m_socket;
};
