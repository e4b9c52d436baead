#pragma once

#include <set>
#include <string>

#include "foundation/geometry.h"
#include "pf/pfsocket.h"

class HwBase;

// The socket of a hardware channel, which to a presentation form looks like that of a widget. Its hardware
// object owns it. It is active while the interactor is open, but raises events only while a form has enabled
// it. A release follows the press, whether that was raised or not.
class HwSocket : public PfSocket
{
public:
    enum class Kind {
        Key,      // raises presses and releases
        Position, // answers with the position of its area
        Area,     // answers with its area
        Command,  // hands what is set to its owner
        Value,    // answers with its number
    };

    // The id is the owner's number for the channel.
    HwSocket(PfSocketReg* registry, const std::string& name, HwBase* owner, Kind kind, int id = 0);
    ~HwSocket() override; // the forms hear that it closes

    void Activate() { ActivateAllPf(true); }
    void Deactivate();
    void Evt(const std::string& event); // the socket may be gone when it returns
    void SetArea(const Rect& area) { m_area = area; }
    void SetNumber(double number) { m_number = number; }
    int GetId() const { return m_id; }
    // Takes the newest command that the owner refused; false when none waits.
    bool GetPendCmd(std::string& key, std::string& value);

    using PfSocket::GetValue;
    using PfSocket::SetValue;
    bool SetValue(const std::string& key, const std::string& value) override;
    bool GetValue(const std::string& key, std::string& value) override; // the same for every key
    bool PropExists(const std::string& name) override;
    void Enable() override { SetEnabled(nullptr, true); }
    void Disable() override { SetEnabled(nullptr, false); }
    void SetEnabled(const PfBase* form, bool on) override;
    void PfDetach(PfBase* form) override;

    void ActivateCallback(const std::string&) override {}
    void DeactivateCallback(const std::string&) override {}
    bool CbExists(const std::string& event) override;

private:
    const std::string m_name;
    HwBase* const m_owner;
    const Kind m_kind;
    const int m_id;
    std::set<const PfBase*> m_enabledBy; // null: by whoever didn't tell
    bool m_isPressTold = false;          // the newest press
    Rect m_area;
    double m_number = 0;
    std::string m_pendKey; // empty: no command waits
    std::string m_pendValue;
};
