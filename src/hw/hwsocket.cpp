#include "hw/hwsocket.h"

#include "foundation/data_typ.h"
#include "foundation/log_value.h"
#include "foundation/logger.h"
#include "foundation/names.h"
#include "hw/hw_base.h"

#include <utility>

HwSocket::HwSocket(PfSocketReg* registry, const std::string& name, HwBase* owner, Kind kind, int id)
    : m_name(name), m_owner(owner), m_kind(kind), m_id(id)
{
    Register(registry, name);
}

HwSocket::~HwSocket()
{
    OnTerm();
}

void HwSocket::Deactivate()
{
    m_isPressTold = false;
    DeactivateAllPf(true);
}

void HwSocket::Evt(const std::string& event)
{
    DbgLog() << "HwSocket(" << m_name << ")::Evt(" << event << endl;
    const bool isEnabled = !m_enabledBy.empty();
    // The forms hear a release if they have heard its press, whoever has enabled or disabled the key since.
    // The machine may move for as long as the key is held, and must not start when a key is let go that was
    // pressed too early.
    if (event == nCBPressed)
        m_isPressTold = isEnabled;
    const bool isRelease = event == nCBReleased || event == nCBActivated;
    if (isRelease ? m_isPressTold : isEnabled)
        TriggerEvt(m_name, event);
}

bool HwSocket::GetPendCmd(std::string& key, std::string& value)
{
    key = std::exchange(m_pendKey, {});
    value = std::exchange(m_pendValue, {});
    return !key.empty();
}

bool HwSocket::SetValue(const std::string& key, const std::string& value)
{
    DbgLog() << "HwSocket(" << m_name << ")::SetValue(" << key << ' ' << LogValue(key, value) << endl;
    if (m_kind == Kind::Command) {
        const bool taken = m_owner->SendCmd(this, key, value);
        m_pendKey = taken ? "" : key;
        m_pendValue = taken ? "" : value;
    }
    return true;
}

bool HwSocket::GetValue(const std::string& /*key*/, std::string& value)
{
    DbgLog() << "HwSocket(" << m_name << ")::GetValue() " << endl;
    if (m_kind == Kind::Value)
        value = DtDouble::ValueToStr(m_number);
    if (m_kind == Kind::Position || m_kind == Kind::Area) {
        value = m_kind == Kind::Position ? m_area.GetPosString() : m_area.GetString();
        DbgLog() << "GetValue() sends ->" << value << "<-" << endl;
    }
    return true;
}

bool HwSocket::PropExists(const std::string& name)
{
    return m_kind == Kind::Command && name == nToggleState;
}

void HwSocket::SetEnabled(const PfBase* form, bool on)
{
    DbgLog() << "HwSocket(" << m_name << (on ? ")::Enable() " : ")::Disable() ") << endl;
    if (on)
        m_enabledBy.insert(form);
    else
        m_enabledBy.erase(form);
}

void HwSocket::PfDetach(PfBase* form)
{
    m_enabledBy.erase(form);
    PfSocket::PfDetach(form);
}

bool HwSocket::CbExists(const std::string& event)
{
    return event == nCBPressed || event == nCBReleased || event == nCBActivated || event == nCBValChg;
}
