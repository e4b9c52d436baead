/*
 * Keeps controls, forms, hardware objects and applications by name and passes values, events and
 * states between them. A path loses the run-time's own name, and its first part then picks the
 * component that handles the rest. Events come in at Callback, where the state machine has the
 * first say and the applications hear of what it leaves. The machine acts back through KavSmIf,
 * whose actions end in PropSet. Which application is showing decides whose state stack the system
 * state follows. The destructor depends on its order, as these objects refer to each other until
 * the end.
 */
#include "shell/kav.h"

#include "control/control_base.h"
#include "foundation/cfg_rdr.h"
#include "foundation/cfg_sections.h"
#include "foundation/data_typ.h"
#include "foundation/log_value.h"
#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "foundation/values.h"
#include "hw/hw_base.h"
#include "pf/iact_rep.h"
#include "pf/pf_base.h"
#include "pf/unit_descriptor.h"
#include "shell/app.h"
#include "shell/component.h"
#include "shell/dispatch_timer.h"
#include "shell/dlg_build.h"
#include "shell/state_machine.h"
#include "zeq/kernel.h"

#include <algorithm>
#include <chrono>
#include <thread>
#include <utility>

namespace {

template <class Object>
Object* Find(const NameMap<std::unique_ptr<Object>>& map, const std::string& name)
{
    const auto entry = map.find(name);
    return entry == map.end() ? nullptr : entry->second.get();
}

// What an object does at its end may look for others: each leaves its map first.
template <class Object>
void DeleteAll(NameMap<std::unique_ptr<Object>>& map)
{
    // The node that extract returns dies at the end of the statement, and the object with it.
    // begin() is read anew in each round, so a destructor may itself take other entries out of the
    // map.
    while (!map.empty())
        map.extract(map.begin());
}

} // namespace

Kav::Kav(WidgetBase* root, bool verbose) : m_root(root)
{
    SetVerbose(verbose);
    DbgLog() << "Kav::Kav()" << endl;
}

Kav::~Kav()
{
    DbgLog() << "Kav::~Kav()" << endl;
    // Comes first because it needs the forms, the machine and the controls all alive.
    EndEntries();
    DeleteAll(m_forms);
    DeleteAll(m_hwObjs);
    m_machine.reset();
    while (!m_apps.empty()) {
        // The descriptor leaves the list before it dies at the end of the round. By then FindApp
        // no longer finds the application, and the system state has moved to another stack or to
        // none. Taking from the front ends children before their parents.
        const std::unique_ptr<AD> dscr = std::move(m_apps.front());
        m_apps.pop_front();
        SelectStateStack(); // no control may look at this application's stack any more
    }
    // Must come before the controls are deleted, since m_accControl points to one of them. The
    // exchange clears the pointer first, so GetAccRights no longer asks that control.
    if (m_accControl)
        std::exchange(m_accControl, nullptr)->DetachCbClient(&m_cb);
    DeleteAll(m_controls);
    m_units.clear();
    m_builder.reset();
    zeq::runKernelEvents(); // widgets that wait for their deletion still leave the registry of sockets
}

// The machine carries out only what it answers before the forms go. It would miss what was confirmed last,
// and go on with what a press has begun.
void Kav::EndEntries()
{
    UpdatePFs(kUpdateEnd);
    using namespace std::chrono;
    // The limit is checked between rounds, so one long Dispatch can pass it. The pause of 10 ms
    // comes only when Dispatch answers false. The steady clock keeps the second right even if the
    // system time is set meanwhile.
    const auto latest = steady_clock::now() + seconds(1);
    while (IactRep::IsAnyToBeAnswered() && steady_clock::now() < latest)
        if (!DispatchTimer::Dispatch())
            std::this_thread::sleep_for(milliseconds(10));
}

void Kav::SetVerbose(bool on)
{
    DbgLog().Enable(on);
}

void Kav::SetGamma(double gamma)
{
    m_images.calcCurves(gamma);
}

void Kav::SetDsplDir(int direction)
{
    // exchange stores the new direction and returns the old one, so setting the same direction
    // again does not bother the forms.
    if (std::exchange(m_dsplDir, direction) != direction)
        UpdatePFs(kUpdateDsplDir);
}

void Kav::DefineUnit(const std::string& unit, const std::string& unitText, const std::string& extraText,
                     double factor1, double factor2)
{
    // A known unit is changed in place, so pointers that GetUnitDescriptor has given out stay
    // valid. The forms hear nothing until DefineUnitComplete, which makes one update do for a
    // whole series of units.
    if (UnitDescriptor* known = GetUnitDescriptor(unit))
        known->update(unitText, extraText, factor1, factor2);
    else
        m_units.emplace(unit, std::make_unique<UnitDescriptor>(unitText, unit, extraText, factor1, factor2));
}

void Kav::DefineUnitComplete()
{
    UpdatePFs(kUpdateUnits);
}

void Kav::SetMachState(bool state)
{
    m_machState = state;
    UpdateControls();
}

void Kav::SetLanguages(const mstr& list, const str& defLanguage)
{
    // Both members are set before the controls are told, as a control that asks during its Update
    // must not see a new list with an old default.
    m_languages = ToStrings(list);
    m_defLanguage = ToString(defLanguage);
    UpdateControls();
}

void Kav::SetKeyboards(const mstr& list, const str& defKeyboard)
{
    m_keyboards = ToStrings(list);
    m_defKeyboard = ToString(defKeyboard);
    UpdateControls();
}

void Kav::UpdatePFs(unsigned reason)
{
    for (const auto& [name, form] : m_forms)
        form->Update(reason);
}

void Kav::UpdateControls()
{
    for (const auto& [name, control] : m_controls)
        control->Update();
}

PfSocketIf* Kav::GetSocket(const std::string& socket)
{
    // In a run-time named "panel", both "app1.ok" and "panel.app1.ok" look up "panel.app1.ok".
    const std::string prefix = name + cComponentSep;
    return m_sockets.GetSocket(socket.starts_with(prefix) ? socket : prefix + socket);
}

UnitDescriptor* Kav::GetUnitDescriptor(const std::string& unit)
{
    return Find(m_units, unit);
}

PfBase* Kav::GetPf(const std::string& form) const
{
    return Find(m_forms, form);
}

CtrlBase* Kav::FindControl(const std::string& control) const
{
    return Find(m_controls, control);
}

void Kav::GetAccRights(const std::string& area, int& read, int& write)
{
    // Without an access control everything is allowed: both are 1. With one, both start at 0 and
    // stay so when Ask fails, so a missing answer grants nothing.
    read = write = m_accControl ? 0 : 1;
    std::string answer;
    if (m_accControl && m_accControl->Ask("Q_ACCESS", area, answer))
        Dt2Ints::StrToValue(answer, read, write);
}

WidgetBase* Kav::FindWidget(int x, int y)
{
    // Children stand before their parents in the list, so where both have a widget at the point,
    // the child's is found.
    for (const auto& dscr : m_apps)
        if (dscr->isShowing)
            if (WidgetBase* widget = dscr->app->FindWidget(x, y))
                return widget;
    return nullptr;
}

bool Kav::FetchData(const std::string& path, cpp_buf_t& buffer) const
{
    return FileLoader::Read(path.c_str(), buffer);
}

bool Kav::FetchDataRelative(const std::string& file, cpp_buf_t& buffer) const
{
    return FetchData(m_baseDir + file, buffer);
}

std::string Kav::WithoutOwnName(const std::string& path) const
{
    // The separator belongs to the prefix: with the name "panel", "panel.app1.ok" becomes
    // "app1.ok", while "panel2.ok" stays whole.
    const std::string prefix = name + cComponentSep;
    return path.starts_with(prefix) ? path.substr(prefix.size()) : path;
}

PropContainer* Kav::FindSubContainer(const std::string& path, std::string& first, std::string& rest)
{
    DbgLog() << "Kav::FindSubContainer " << path << endl;
    first.clear();
    rest.clear();
    // "app1.ok.AN_STATE" gives first "app1" and rest "ok.AN_STATE". Both are filled even when null
    // is returned. Controls are tried before applications and applications before forms, so on
    // equal names the earlier kind hides the later.
    SplitComponents(WithoutOwnName(path), first, rest, cComponentSep);
    if (CtrlBase* control = FindControl(first))
        return control;
    if (App* app = FindApp(first))
        return app;
    return GetPf(first);
}

bool Kav::PropGet(const std::string& path, std::string& value)
{
    DbgLog() << "Kav::PropGet(" << path << ")" << endl;
    const auto get = [&](PropContainer& component, const std::string& attribute) {
        return component.PropGet(attribute, value);
    };
    // An empty result from AtComponent counts as false, just like a refusal by the component
    // itself.
    return AtComponent(*this, path, get).value_or(false);
}

bool Kav::PropSet(const std::string& path, const std::string& value)
{
    DbgLog() << "Kav::PropSet(" << path << " " << LogValue(path, value) << ")" << endl;
    const auto set = [&](PropContainer& component, const std::string& attribute) {
        return component.PropSet(attribute, value);
    };
    return AtComponent(*this, path, set).value_or(false);
}

// Events

void Kav::Callback(const std::string& source, const std::string& event)
{
    DbgLog() << "Kav::Callback " << source << " " << event << endl;
    // Done before the machine is asked, so the forms follow a new access level even when the
    // machine takes the event.
    if (event == nEvAccLevelChg)
        UpdatePFs(kUpdateAccLevel);
    const std::string component = WithoutOwnName(source);
    if (m_machine && m_machine->TriggerEvent(component + cComponentSep + event))
        return;
    // The application whose widget it is hears of it through a client of its own.
    const std::string owner = component.substr(0, component.find(cComponentSep) + 1);
    // For "app1.ok" the owner is "app1.", and app1 is left out. A source without a separator makes
    // find return npos, and npos + 1 wraps to 0: the owner is empty and every application hears of
    // the event.
    for (const auto& dscr : m_apps)
        if (owner != dscr->app->name + cComponentSep)
            dscr->app->Callback(component, event);
}

bool Kav::CompAttachEvent(const std::string& component, const std::string& event)
{
    if (CtrlBase* control = FindControl(component)) {
        control->AttachCbClient(&m_cb, event, false);
    } else if (PfBase* form = GetPf(component)) {
        DbgLog() << "Kav::CompAttachEvent im PF MAP name=" << component << endl;
        form->AttachCbClient(&m_cb, event, false);
    } else {
        ErrLog() << "Kav::CompAttachEvent component not found:" << component << ConfigPlace() << endl;
    }
    return true;
}

void Kav::CompDetachEvent(const std::string& component, const std::string&)
{
    if (CtrlBase* control = FindControl(component))
        control->DetachCbClient(&m_cb);
    else if (PfBase* form = GetPf(component))
        form->DetachCbClient(&m_cb);
}

bool Kav::SmAttachEvent(const std::string& event)
{
    DbgLog() << "Kav::SmAttachEvent " << event << endl;
    // "app1.dlg.ok.EV" is split twice: container "app1" and element "dlg.ok.EV", then dialog "dlg"
    // and rest "ok.EV". If the container is no application, it is taken as a control or form, and
    // the element is its event.
    std::string container, element;
    SplitComponents(event, container, element, cComponentSep);
    DbgLog() << "Kav::SmAttachEvent cont=" << container << " elem=" << element << endl;
    App* app = FindApp(container);
    if (!app)
        return CompAttachEvent(container, element);
    std::string dialog, rest;
    SplitComponents(element, dialog, rest, cComponentSep);
    return app->AttachDlgEvent(dialog, rest, &m_cb);
}

void Kav::SmDetachEvent(const std::string& event)
{
    DbgLog() << "Kav::SmDetachEvent " << event << endl;
    std::string container, element;
    // Has to split the name just as SmAttachEvent does, or the client would be looked for in
    // another place than where it was attached.
    SplitComponents(event, container, element, cComponentSep);
    App* app = FindApp(container);
    if (!app)
        return CompDetachEvent(container, element);
    std::string dialog, rest;
    SplitComponents(element, dialog, rest, cComponentSep);
    app->DetachDlgEvent(dialog, rest, &m_cb);
}

// The run-time's own state machine

bool Kav::AddSm(std::unique_ptr<StateMachine> machine)
{
    // The old machine lets go of m_smIf before the assignment below deletes it. The new one must
    // not be null, and it stays in place even when AttachIfObj answers false.
    if (m_machine)
        m_machine->DetachIfObj(&m_smIf);
    m_machine = std::move(machine);
    return m_machine->AttachIfObj(&m_smIf);
}

void Kav::SmEvent(const std::string& target, const std::string& value)
{
    const ValuePassing passing;
    DbgLog() << "Kav::SmEvent " << target << " " << LogValue(target, value) << endl;
    const std::string newValue = TakeOperand(value);
    DbgLog() << "..newval = " << LogValue(target, newValue) << endl;
    // The machine gets no answer from an action: a target that cannot be set leaves only the error
    // line.
    if (!PropSet(target, newValue))
        ErrLog() << "Kav::PropSet(" << target << ") failure" << endl;
}

std::string Kav::TakeOperand(const std::string& text)
{
    // An operand that names an attribute is read through PropGet, so it uses the same paths as the
    // targets of PropSet.
    const auto read = [this](const std::string& path, std::string& value) { return PropGet(path, value); };
    return TakeValue(text, read, "Kav", "failure");
}

void Kav::KavSmIf::ExecuteAction(const std::string& target, const std::string& value)
{
    m_runtime.SmEvent(target, value);
}

bool Kav::KavSmIf::AttachEvent(const std::string& event)
{
    return m_runtime.SmAttachEvent(event);
}

void Kav::KavSmIf::DetachEvent(const std::string& event)
{
    m_runtime.SmDetachEvent(event);
}

std::string Kav::KavSmIf::EvaluateExpr(const std::string& expression)
{
    const ValuePassing passing;
    std::string value = m_runtime.TakeOperand(expression);
    DbgLog() << "..newval = " << LogValue({}, value) << endl;
    return value;
}

// Applications

App* Kav::FindApp(const std::string& app)
{
    const auto dscr = FindAppDscr(app);
    return dscr == m_apps.end() ? nullptr : (*dscr)->app.get();
}

Kav::AppList::iterator Kav::FindAppDscr(const std::string& app)
{
    // Reads the name through the application, so a descriptor needs its application before it
    // enters the list.
    return std::ranges::find_if(m_apps, [&](const auto& dscr) { return dscr->app->name == app; });
}

Kav::AD* Kav::FindAppDscr(const App* app)
{
    // Compares addresses only and does not look into app, so a pointer to an application that has
    // left the list just gives null.
    const auto dscr = std::ranges::find_if(m_apps, [&](const auto& ad) { return ad->app.get() == app; });
    return dscr == m_apps.end() ? nullptr : dscr->get();
}

void Kav::PushAppState(const std::string& state, App* app)
{
    AD* const dscr = FindAppDscr(app);
    if (!dscr)
        return;
    // The stack of a hidden application is kept up to date too, so its states are right when
    // SelectStateStack picks it later.
    dscr->states.Push(state);
    if (dscr->isShowing && !dscr->isControlApp)
        m_sysState.PushState(state);
}

void Kav::PopAppState(App* app)
{
    AD* const dscr = FindAppDscr(app);
    if (!dscr)
        return;
    // Read before the Pop, because the system state is told which state has gone.
    const std::string state = dscr->states.GetTopState();
    dscr->states.Pop();
    if (dscr->isShowing && !dscr->isControlApp)
        m_sysState.PopState(state);
}

void Kav::AppShowing(const std::string& app)
{
    SetShowing(app, true);
}

void Kav::AppHiding(const std::string& app)
{
    SetShowing(app, false);
}

void Kav::SetShowing(const std::string& app, bool isShowing)
{
    if (const auto dscr = FindAppDscr(app); dscr != m_apps.end())
        (*dscr)->isShowing = isShowing;
    // Runs after the flag is set, since the choice depends on it. Hiding a child hands the system
    // state to the next showing application in the list, such as its parent.
    SelectStateStack();
}

// The list has children before their parents, so a child's states count before its parent's.
void Kav::SelectStateStack()
{
    const auto current =
        std::ranges::find_if(m_apps, [](const auto& dscr) { return dscr->isShowing && !dscr->isControlApp; });
    // The system state gets a pointer into the descriptor, not a copy made here, so a new choice
    // is due before that descriptor is deleted. Null means that no application other than control
    // applications is showing.
    m_sysState.SetStateStack(current == m_apps.end() ? nullptr : &(*current)->states);
}
