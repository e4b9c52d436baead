// What an application answers to by name: its attributes and commands, and the events of its state machine.

#include "shell/app.h"

#include "foundation/cfg_sections.h"
#include "foundation/data_typ.h"
#include "foundation/log_value.h"
#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "shell/app_runtime_if.h"
#include "shell/component.h"
#include "shell/shade_window.h"
#include "shell/state_machine.h"

#include <algorithm>
#include <iterator>

namespace {

constexpr char nThis[] = "THIS";
constexpr char nToFront[] = "CN_TO_FRONT";
constexpr char nToBack[] = "CN_TO_BACK";

} // namespace

const App::Attribute App::kAttributes[] = {
    {nPosition,
     [](App& app, const std::string& value) {
         app.m_area.SetPosString(value);
         app.m_area.pos += app.m_runtime->GetOrigin();
         if (ShadeWindow* const window = app.GetBaseWindow())
             window->SetArea({app.m_area.pos, window->GetArea().dim});
     },
     [](const App& app) {
         Point position = app.m_area.pos;
         position -= app.m_runtime->GetOrigin();
         return position.GetString();
     },
     true},
    {nDimension,
     [](App& app, const std::string& value) {
         app.m_area.SetDimString(value);
         if (ShadeWindow* const window = app.GetBaseWindow())
             window->SetArea({window->GetArea().pos, app.m_area.dim});
     },
     [](const App& app) { return app.m_area.GetDimString(); }, true},
    {nVisible, [](App& app, const std::string& value) { value == nYes ? app.Show() : app.Hide(); },
     [](const App& app) { return std::string(app.m_visible ? nYes : nNo); }, true},
    {nRunning,
     [](App& app, const std::string& value) {
         if (value == nYes)
             app.Start();
     },
     nullptr, true},
    {nTriggerEvent, [](App& app, const std::string& value) { app.Callback(nThis, value); }},
    {"OPEN", [](App& app, const std::string& value) { app.Open("open", value, false); }},
    {"OPEN_MODAL", [](App& app, const std::string& value) { app.Open("open_modal", value, true); }},
    {"CLOSE", [](App& app, const std::string& value) { app.CloseDlg(value); }},
    {nState, [](App&, const std::string&) {}},
    {nWindowAlpha,
     [](App& app, const std::string& value) {
         DtInt::StrToValue(value, app.m_alpha);
         if (ShadeWindow* const window = app.GetBaseWindow())
             window->SetAlpha(app.m_alpha);
     }},
    {nToFront,
     [](App& app, const std::string&) {
         if (ShadeWindow* const window = app.GetBaseWindow())
             window->ToFront();
     }},
    {nToBack,
     [](App& app, const std::string&) {
         if (ShadeWindow* const window = app.GetBaseWindow())
             window->ToBack();
     }},
};

// By the whole path: "nobody.AN_VISIBLE" leads nowhere and must not hide the application.
const App::Attribute* App::FindAttribute(const std::string& path)
{
    const auto found = std::ranges::find(kAttributes, std::string_view(path), &Attribute::name);
    return found == std::end(kAttributes) ? nullptr : found;
}

ShadeWindow* App::GetBaseWindow() const
{
    return m_shadeWindows.empty() ? nullptr : m_shadeWindows.front().get();
}

void App::Open(const char* command, const std::string& value, bool modal)
{
    std::vector<std::string> names; // of the parent dialog and the dialog
    GetValueFromList(value, names, cValListSep);
    if (names.size() == 2)
        OpenDlg(names[1], names[0] == nThis ? "" : names[0], modal);
    else
        ErrLog() << command << " command need 2 parameters ->" << value << endl;
}

PropContainer* App::FindSubContainer(const std::string& path, std::string& first, std::string& rest)
{
    first.clear();
    rest.clear();
    SplitComponents(path, first, rest, cComponentSep);
    if (first.empty())
        return nullptr;
    if (first == nThis)
        return this;
    DbgLog() << "App::FindSubContainer expre = " << path << " cont = " << first << endl;
    if (const DlgControl* const dlg = FindDlg(first))
        return dlg->dialog.get();
    return m_runtime->FindSubContainer(path, first, rest);
}

bool App::PropSet(const std::string& path, const std::string& value)
{
    DbgLog() << "App::PropSet(" << path << " " << LogValue(path, value) << ")" << endl;
    const auto set = [&](PropContainer& component, const std::string& name) {
        const bool isSet = component.PropSet(name, value);
        if (!isSet)
            ErrLog() << "App::PropSet(" << name << " " << LogValue(name, value) << " failed" << endl;
        return isSet;
    };
    if (const auto isSet = AtComponent(*this, path, set))
        return *isSet;
    DbgLog() << "App::PropSet FindSubContainer returns NULL" << endl;
    const Attribute* const attribute = FindAttribute(path);
    if (attribute)
        attribute->set(*this, value);
    return attribute;
}

bool App::PropGet(const std::string& path, std::string& value)
{
    DbgLog() << "App::PropGet(" << path << ")" << endl;
    const auto get = [&](PropContainer& component, const std::string& name) {
        return component.PropGet(name, value);
    };
    if (const auto isRead = AtComponent(*this, path, get))
        return *isRead;
    const Attribute* const attribute = FindAttribute(path);
    if (!attribute || !attribute->get)
        return false;
    value = attribute->get(*this);
    return true;
}

bool App::PropSet(const std::string& path, const datacont* value)
{
    DbgLog() << "App::PropSet(" << path << " datacont " << value << ")" << endl;
    const auto set = [&](PropContainer& component, const std::string& name) {
        const bool isSet = component.PropSet(name, value);
        if (!isSet)
            ErrLog() << "App::PropSet(" << name << " datacont " << value << " failed" << endl;
        return isSet;
    };
    const auto isSet = AtComponent(*this, path, set);
    if (!isSet)
        ErrLog() << "App::PropSet FindSubContainer returns NULL" << endl;
    return isSet.value_or(false);
}

bool App::PropGet(const std::string& path, datacont* value)
{
    DbgLog() << "App::PropGet(datacont " << path << ")" << endl;
    const auto get = [&](PropContainer& component, const std::string& name) {
        return component.PropGet(name, value);
    };
    return AtComponent(*this, path, get).value_or(false);
}

bool App::PropExists(const std::string& attribute)
{
    const Attribute* const found = FindAttribute(attribute);
    return found && found->isTold;
}

RuntimeIf* App::GetRuntime()
{
    return m_runtime;
}

// Events

void App::Start()
{
    DbgLog() << "App::Start()" << endl;
    if (m_machine)
        m_machine->Run();
}

void App::Callback(const std::string& component, const std::string& event)
{
    DbgLog() << "App::Callback(" << component << " " << event << ")" << endl;
    std::string source = component;
    for (const std::string& owner : {m_runtime->name, name})
        if (source.starts_with(owner + cComponentSep))
            source.erase(0, owner.size() + 1);
    if (m_machine)
        m_machine->TriggerEvent(source + cComponentSep + event);
}

bool App::AttachDlgEvent(const std::string& component, const std::string& event, StdCbBase* client)
{
    DbgLog() << "App::AttachDlgEvent = " << component << " " << event << endl;
    if (component == nThis)
        return true;
    const DlgControl* const dlg = FindDlg(component);
    if (!dlg)
        m_runtime->CompAttachEvent(component, event);
    else if (!dlg->dialog->AttachEvent(event, client))
        ErrLog() << "App::AttachDlgEvent event not found:" << component << cComponentSep << event
                 << ConfigPlace() << endl;
    return true;
}

void App::DetachDlgEvent(const std::string& component, const std::string& event, StdCbBase* client)
{
    if (const DlgControl* const dlg = FindDlg(component))
        dlg->dialog->DetachEvent(event, client);
    else
        m_runtime->CompDetachEvent(component, event);
    DbgLog() << "App::DetachDlgEvent = " << component << " " << event << endl;
}

std::string App::TakeOperand(const std::string& text, const char* failure)
{
    const auto read = [this](const std::string& path, std::string& value) { return PropGet(path, value); };
    return TakeValue(text, read, "App", failure);
}

void App::AppSmIf::ExecuteAction(const std::string& target, const std::string& value)
{
    const ValuePassing passing;
    DbgLog() << "App::SmEvent(" << target << "," << LogValue(target, value) << ")" << endl;
    const std::string newValue = m_app.TakeOperand(value, "failed");
    DbgLog() << "..newval = " << LogValue(target, newValue) << endl;
    if (!m_app.PropSet(target, newValue))
        ErrLog() << "App::PropSet(" << target << ") failed" << endl;
}

std::string App::AppSmIf::EvaluateExpr(const std::string& expression)
{
    const ValuePassing passing;
    const std::string value = m_app.TakeOperand(expression, "failure");
    DbgLog() << "..newval = " << LogValue({}, value) << endl;
    return value;
}

void App::AppSmIf::PushCluster(const std::string& cluster)
{
    const std::string state = m_app.name + cComponentSep + cluster;
    DbgLog() << "App::PushCluster(" << state << ")" << endl;
    m_app.m_runtime->PushAppState(state, &m_app);
}

void App::AppSmIf::PopCluster()
{
    m_app.m_runtime->PopAppState(&m_app);
}

bool App::AppSmIf::AttachEvent(const std::string& event)
{
    std::string component, name;
    SplitComponents(event, component, name, cComponentSep);
    return m_app.AttachDlgEvent(component, name, &m_app.m_cb);
}

void App::AppSmIf::DetachEvent(const std::string& event)
{
    std::string component, name;
    SplitComponents(event, component, name, cComponentSep);
    m_app.DetachDlgEvent(component, name, &m_app.m_cb);
}
