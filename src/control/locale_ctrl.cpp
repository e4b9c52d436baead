#include "control/locale_ctrl.h"

#include "foundation/logger.h"

namespace {

constexpr CtrlNames kNames = {{"AN_LANGUAGE", "AN_COUNTRY"}, {"AN_LANGUAGE", "AN_COUNTRY"}, {}};

}

LocaleControl::LocaleControl(CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : ListedCtrl(kNames, runtime, owner, name)
{
    DbgLog() << "LocaleControl[]::LocaleControl(" << name << ")" << endl;
}

bool LocaleControl::PropGet(const std::string& attribute, std::string& value)
{
    if (!PropExists(attribute))
        return false;
    value = GetRuntime()->GetDefLanguage();
    return true;
}
