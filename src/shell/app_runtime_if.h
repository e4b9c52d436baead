#pragma once

#include <string>
#include <vector>

#include "control/ctrl_runtime_if.h"
#include "foundation/named_obj.h"

class App;

// What applications ask of the run-time. It is the owner after which they name themselves.
class AppRuntimeIf : public CtrlRuntimeIf, public NamedObj
{
public:
    AppRuntimeIf() : NamedObj(nullptr, {}) {}

    virtual App* FindApp(const std::string& name) = 0; // null when there is none
    virtual std::vector<App*> GetApps() const = 0;     // children before their parents

    // Events of controls and forms come to App::Callback from now on. True also for an unknown component,
    // which is reported.
    virtual bool CompAttachEvent(const std::string& component, const std::string& event) = 0;
    virtual void CompDetachEvent(const std::string& component, const std::string& event) = 0;

    virtual void PushAppState(const std::string& state, App* app) = 0;
    virtual void PopAppState(App* app) = 0;
    virtual void AppShowing(const std::string& name) = 0;
    virtual void AppHiding(const std::string& name) = 0;
};
