#pragma once

#include <list>
#include <memory>
#include <string>
#include <vector>

#include "control/outside/outside_windows.h"
#include "control/sys_state.h"
#include "foundation/cb_server.h"
#include "foundation/name_map.h"
#include "pf/image_convert.h"
#include "pf/pfsocketreg.h"
#include "platform/window_stack.h"
#include "shell/app_runtime_if.h"
#include "shell/sm_if_obj.h"
#include "zeq/geometry.h"
#include "zeq/text.h"

class ConfigReader;
class CtrlBase;
class DlgBuilder;
class HwBase;
class PfBase;
class StateMachine;
class WidgetBase;
struct cpp_buf_t;

// The run-time: the root of everything that a configuration directory brings to life, and its directory by
// name. Start it once, with Init.
class Kav : public AppRuntimeIf
{
public:
    Kav(WidgetBase* root, bool verbose); // the root widget is not owned
    ~Kav() override;
    Kav(const Kav&) = delete;
    Kav& operator=(const Kav&) = delete;

    // Reads the directory and shows what it says. False after the error line of the step that failed; throws
    // a FatalException for a file with a wrong line, a missing resource file and a faulty state machine.
    bool Init(const std::string& name, const std::string& textFile, const std::string& baseDir,
              const lpnt& origin);

    // What the host sets. All of it reaches the forms or the controls that exist, in the order of their
    // names.
    void SetVerbose(bool on);
    void SetGamma(double gamma);
    void SetDsplDir(int direction);
    void DefineUnit(const std::string& unit, const std::string& unitText, const std::string& extraText,
                    double factor1, double factor2);
    void DefineUnitComplete();
    void SetMachState(bool state);
    void SetLanguages(const mstr& list, const str& defLanguage);
    void SetKeyboards(const mstr& list, const str& defKeyboard);

    // RuntimeIf
    PfSocketIf* GetSocket(const std::string& socket) override;
    PfSocketReg* GetSocketreg() override { return &m_sockets; }
    const char* GetContext() override { return "testcontext"; }
    int GetDsplDir() override { return m_dsplDir; }
    UnitDescriptor* GetUnitDescriptor(const std::string& unit) override;
    ImageConvert* GetImageConvert() override { return &m_images; }
    void GetAccRights(const std::string& area, int& read, int& write) override;
    const std::vector<std::string>& GetLanguageList() override { return m_languages; }
    std::string GetDefLanguage() override { return m_defLanguage; }

    // CtrlRuntimeIf
    bool GetMachState() const override { return m_machState; }
    const std::vector<std::string>& GetKeyboardList() const override { return m_keyboards; }
    std::string GetDefKeyboard() const override { return m_defKeyboard; }
    SysStateMng& GetSysStateMng() override { return m_sysState; }
    bool FetchDataRelative(const std::string& file, cpp_buf_t& buffer) const override;
    OutsideIf& GetOutside() override { return m_outside; }
    Point GetOrigin() const override { return m_origin; }
    WidgetBase* GetRootWidget() const override { return m_root; }
    WidgetBase* FindWidget(int x, int y) override;
    PfBase* GetPf(const std::string& form) const override;
    PropContainer* FindSubContainer(const std::string& path, std::string& first, std::string& rest) override;

    // AppRuntimeIf
    App* FindApp(const std::string& app) override;
    std::vector<App*> GetApps() const override
    {
        std::vector<App*> apps;
        for (const auto& dscr : m_apps)
            apps.push_back(dscr->app.get());
        return apps;
    }
    bool CompAttachEvent(const std::string& component, const std::string& event) override;
    void CompDetachEvent(const std::string& component, const std::string& event) override;
    void PushAppState(const std::string& state, App* app) override;
    void PopAppState(App* app) override;
    void AppShowing(const std::string& app) override;
    void AppHiding(const std::string& app) override;

    CtrlBase* FindControl(const std::string& control) const;
    bool FetchData(const std::string& path, cpp_buf_t& buffer) const;
    bool PropGet(const std::string& path, std::string& value);
    bool PropSet(const std::string& path, const std::string& value);

    // Replaces the run-time's own machine. False when the new one has an interface object already.
    bool AddSm(std::unique_ptr<StateMachine> machine);

private:
    struct AD // an application and what the run-time keeps about it
    {
        std::unique_ptr<App> app;
        StateStack states;
        bool isShowing = false;
        bool isControlApp = false; // never tells the system state
        bool hasDialogs = false;   // they have been read
        std::string file;
    };

    // The run-time, as its own state machine sees it. It has no part in the system state.
    class KavSmIf : public SmIfObj
    {
    public:
        explicit KavSmIf(Kav& runtime) : m_runtime(runtime) {}

        void ExecuteAction(const std::string& target, const std::string& value) override;
        void PushCluster(const std::string&) override {}
        void PopCluster() override {}
        bool AttachEvent(const std::string& event) override;
        void DetachEvent(const std::string& event) override;
        std::string EvaluateExpr(const std::string& expression) override;

    private:
        Kav& m_runtime;
    };

    using AppList = std::list<std::unique_ptr<AD>>;

    // The steps of the start (kav_init.cpp). Each reads up to the end section of its block.
    bool ProcessConfig(ConfigReader& reader);
    bool AddControl(ConfigReader& reader);
    bool CreateControl(ConfigReader& reader, const std::string& className, const std::string& control);
    bool SetAccControl(const std::string& control);
    bool AddHwObj(ConfigReader& reader);
    bool AddDlgPlan(ConfigReader& reader);
    bool AddPlanFile(const std::string& file);
    bool AddApp(ConfigReader& reader);
    bool CreateApp(ConfigReader& reader, const std::string& app);
    bool ReadAppFile(const AD& dscr, const char* pass, const char* step,
                     bool (Kav::*config)(App&, ConfigReader&));
    bool InitAppDlg();
    bool ConfigAppDlg(App& app, ConfigReader& reader);
    bool CreateDialogs(App& app, ConfigReader& reader);
    void ReadPfs(ConfigReader& reader);
    bool InitAppSm();
    bool ConfigAppSm(App& app, ConfigReader& reader);
    bool CreateAppSm(App& app, ConfigReader& reader);
    bool ProcessConfig2(ConfigReader& reader);
    bool ConfigAppControl(ConfigReader& reader);
    bool CreateKavSm(ConfigReader& reader);
    void ActivateControls();
    void ActivateHw();

    void EndEntries();
    void UpdatePFs(unsigned reason);
    void UpdateControls();
    AppList::iterator FindAppDscr(const std::string& app);
    AD* FindAppDscr(const App* app);
    void SetShowing(const std::string& app, bool isShowing);
    void SelectStateStack();
    std::string WithoutOwnName(const std::string& path) const;

    void Callback(const std::string& source, const std::string& event);
    void SmEvent(const std::string& target, const std::string& value);
    std::string TakeOperand(const std::string& text); // the value behind its "@"
    bool SmAttachEvent(const std::string& event);
    void SmDetachEvent(const std::string& event);

    PfSocketReg m_sockets;
    NameMap<std::unique_ptr<PfBase>> m_forms;
    NameMap<std::unique_ptr<HwBase>> m_hwObjs; // by full name
    NameMap<std::unique_ptr<CtrlBase>> m_controls;
    AppList m_apps; // children before their parents
    WidgetBase* m_root;
    std::unique_ptr<DlgBuilder> m_builder;
    KavSmIf m_smIf{*this};
    std::unique_ptr<StateMachine> m_machine; // null without one in the configuration
    CbTo<Kav> m_cb{this, &Kav::Callback};
    SysStateMng m_sysState;
    OutsideWindows m_outside{PlaceOnScreen};
    Point m_origin;
    std::string m_baseDir; // with "/" at the end
    NameMap<std::unique_ptr<UnitDescriptor>> m_units;
    ImageConvert m_images;
    std::vector<std::string> m_languages;
    std::string m_defLanguage;
    std::vector<std::string> m_keyboards;
    std::string m_defKeyboard;
    bool m_machState = true;
    int m_dsplDir = 0;
    CtrlBase* m_accControl = nullptr; // decides about access rights; one of the controls
};
