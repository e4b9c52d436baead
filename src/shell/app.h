#pragma once

#include <cstddef>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/cb_server.h"
#include "foundation/geometry.h"
#include "foundation/name_map.h"
#include "foundation/named_obj.h"
#include "foundation/prop_container.h"
#include "pf/app_if.h"
#include "shell/dlg_base.h"
#include "shell/sm_if_obj.h"

class AppRuntimeIf;
class KeybdBase;
class PfSocket;
class ShadeWindow;
class StateMachine;

// A group of dialogs that the operator sees together, with the state machine that opens and closes them.
//
// Whatever changes the screen may run that machine: a dialog may be closed, and opened again, before the
// call that opens or closes it returns.
class App : public NamedObj, public PropContainer, public AppIf
{
public:
    // The root widget is not owned.
    App(AppRuntimeIf* runtime, const std::string& name, bool shade, bool live, WidgetBase* root,
        const std::string& parentApp, int alpha);
    ~App() override;
    App(const App&) = delete;
    App& operator=(const App&) = delete;

    void AddDlg(std::unique_ptr<DlgBase> dialog);      // refused with an error line if its name is taken
    bool AddSm(std::unique_ptr<StateMachine> machine); // replaces the one before
    void ActivateSockets();

    bool OpenDlg(const std::string& dialog, const std::string& parent, bool modal) override;
    bool CloseDlg(const std::string& dialog) override;
    void Show();
    void Hide();
    void Start();

    WidgetBase* GetWorkRoot(); // what the first window stands in
    WidgetBase* FindWidget(int x, int y);

    // An event of a widget, by its full name, or of a component of the run-time.
    void Callback(const std::string& component, const std::string& event);
    // The component is "THIS", a dialog or a component of the run-time. For the last, the run-time's own
    // client is attached, which comes back to Callback. True also for an unknown event, which is reported.
    bool AttachDlgEvent(const std::string& component, const std::string& event, StdCbBase* client) override;
    void DetachDlgEvent(const std::string& component, const std::string& event, StdCbBase* client) override;

    std::string GetFullName() const override { return NamedObj::GetFullName(); }
    RuntimeIf* GetRuntime() override;

    // PropContainer. Paths go to the dialogs, to "THIS" or to the run-time's components.
    bool PropSet(const std::string& path, const std::string& value) override;
    bool PropGet(const std::string& path, std::string& value) override;
    bool PropSet(const std::string& path, const datacont* value) override;
    bool PropGet(const std::string& path, datacont* value) override;
    void QueryPropList(ListRdr<std::string>& list) override { list.clear(); }
    std::string QueryPropType(const std::string&) override { return {}; }
    std::string QueryPropRange(const std::string&) override { return {}; }
    bool PropExists(const std::string& attribute) override;
    bool CommandExists(const std::string&) override { return false; }
    bool DoCommand(const std::string&, const std::string&) override { return false; }
    PropContainer* FindSubContainer(const std::string& path, std::string& first, std::string& rest) override;

private:
    using Windows = std::vector<std::unique_ptr<ShadeWindow>>;

    struct DlgControl // a dialog and where it is open
    {
        std::unique_ptr<DlgBase> dialog;
        KeybdBase* keyboard = nullptr; // the dialog's socket, if it is a keyboard
        ShadeWindow* window = nullptr; // null while the dialog is closed
        bool modal = false;
    };

    struct MovedWindow // of any application
    {
        ShadeWindow* window;
        std::weak_ptr<const void> alive;
    };

    struct Attribute // of the application itself, commands included
    {
        std::string_view name;
        void (*set)(App& app, const std::string& value);
        std::string (*get)(const App& app) = nullptr; // null: it can't be read
        bool isTold = false;                          // by PropExists
    };
    static const Attribute kAttributes[];
    static const Attribute* FindAttribute(const std::string& path);

    // The application, as its state machine sees it.
    class AppSmIf : public SmIfObj
    {
    public:
        explicit AppSmIf(App& app) : m_app(app) {}

        void ExecuteAction(const std::string& target, const std::string& value) override;
        void PushCluster(const std::string& cluster) override;
        void PopCluster() override;
        bool AttachEvent(const std::string& event) override;
        void DetachEvent(const std::string& event) override;
        std::string EvaluateExpr(const std::string& expression) override;

    private:
        App& m_app;
    };

    DlgControl* FindDlg(const std::string& dialog);
    Windows::iterator FindWindow(const ShadeWindow& window);
    bool IsModal(const ShadeWindow& window) const;
    App* GetParentApp() const;

    void OpenWindow(DlgControl& dlg, bool modal);
    bool PlaceWindow(std::size_t place);
    bool PlaceWindows(); // the detached ones
    void SetOpen(DlgControl& dlg, ShadeWindow& window, bool modal);
    void ShowDlg(DlgControl& dlg);
    KeybdBase* SetClosed(DlgControl& dlg); // the dialog's socket, if it is a keyboard
    void Close(DlgControl& dlg);
    void CloseWindow(ShadeWindow& window);
    void Unshade(ShadeWindow& window, const Rect& area);
    void DetachWindows(std::size_t first, std::vector<MovedWindow>& moved);
    void DetachGuests(const ShadeWindow& host, std::vector<MovedWindow>& moved);
    void MoveWindows(const std::vector<MovedWindow>& moved);
    void SetVisible(bool visible);

    ShadeWindow* GetBaseWindow() const; // the oldest one; null without any
    void Open(const char* command, const std::string& value, bool modal);
    std::string TakeOperand(const std::string& text, const char* failure); // the value behind its "@"

    AppRuntimeIf* m_runtime;
    WidgetBase* m_root;
    const std::string m_parentApp;
    const bool m_shade;
    const bool m_live;
    int m_alpha;
    Rect m_area;
    bool m_visible = false;
    bool m_keyboardOpen = false;
    NameMap<DlgControl> m_dialogs;
    std::vector<DlgControl*> m_openDialogs; // in the order of opening
    std::vector<std::unique_ptr<PfSocket>> m_dialogSockets;
    Windows m_shadeWindows; // each stands in the one before
    AppSmIf m_smIf{*this};
    std::unique_ptr<StateMachine> m_machine;
    CbTo<App> m_cb{this, &App::Callback};
};
