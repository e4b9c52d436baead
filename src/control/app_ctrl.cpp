#include "control/app_ctrl.h"

#include "foundation/logger.h"
#include "foundation/names.h"
#include "pf/key_table.h"

namespace {

constexpr char nFlag[] = "AN_FLAG";
constexpr char nEvFlagOn[] = "EV_FLAG_ON";
constexpr char nEvFlagOff[] = "EV_FLAG_OFF";
constexpr CtrlNames kNames = {{nFlag}, {nFlag}, {nEvFlagOn, nEvFlagOff}};

} // namespace

AppControl::AppControl(CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : ListedCtrl(kNames, runtime, owner, name), ConnectionOwner("AppControl", runtime->GetContext())
{
    DbgLog() << "AppControl::AppControl(" << name << ")" << endl;
}

bool AppControl::PropSet(const std::string& key, const std::string& value)
{
    return SetKey({}, key, value, {{"iact_name", m_connection}});
}

bool AppControl::PropGet(const std::string& attribute, std::string& value)
{
    if (attribute != nFlag)
        return false;
    value = m_flag ? nYes : nNo;
    return true;
}

void AppControl::InitComplete()
{
    m_connection.EvActivate(true); // for good: there is no widget to be hidden
    Trace(&m_connection) << "InitComplete()" << endl;
    m_connection.Attach();
}

void AppControl::RequestInitData(IactRep* rep, bool)
{
    Trace(rep) << "RequestInitData()" << endl;
    Str text; // stays empty when it can't be read
    adaptStrDisplay_getValue(&m_connection.client, &text);
    TraceData(rep, "Data", text);
    const std::string state = text;
    if (state != (m_flag ? "INACTIVE" : "ACTIVE"))
        return;
    m_flag = !m_flag;
    DbgLog() << "AppControl[" << rep->GetName() << "]:trigger " << (m_flag ? "on " : "off ") << endl;
    LocalCallback(GetFullName(), m_flag ? nEvFlagOn : nEvFlagOff);
}
