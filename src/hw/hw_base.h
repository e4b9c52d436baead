#pragma once

#include <initializer_list>
#include <string>

#include "foundation/alive.h"
#include "pf/runtime_if.h"

class HwSocket;

inline constexpr char nIfName[] = "if_name"; // the entry that names the interactor

// A channel of the machine's hardware that presentation forms see as if it were a widget. The run-time makes
// it by class name, hands it its entries, and owns it.
class HwBase : protected Living
{
public:
    HwBase(const std::string& name, RuntimeIf* runtime) : m_name(name), m_runtime(runtime) {}
    virtual ~HwBase() = default;
    HwBase(const HwBase&) = delete;
    HwBase& operator=(const HwBase&) = delete;

    virtual bool InitComplete() = 0;
    // A command that a form set on a socket; false: not now, the socket keeps it.
    virtual bool SendCmd(HwSocket* socket, const std::string& key, const std::string& value) = 0;
    virtual void SetAttr(const std::string& key, const std::string& value) = 0;
    virtual void ConfigEnd() = 0;

    const std::string& GetName() const { return m_name; } // with the run-time's name in front

protected:
    PfSocketReg* GetSocketreg() { return m_runtime->GetSocketreg(); }
    // Raises events to the forms of a socket, then reports one to the event logger under this object's name.
    // The object may be gone when it returns.
    void Report(HwSocket& socket, std::initializer_list<const char*> events, const char* logged);

private:
    const std::string m_name;
    RuntimeIf* const m_runtime;
};
