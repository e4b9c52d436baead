#include "shell/app.h"

#include "foundation/logger.h"
#include "pf/a_keybd_socket.h"
#include "pf/keybd_socket.h"
#include "pf/sel_keybd_socket.h"
#include "pf/virtual_socket.h"
#include "shell/app_runtime_if.h"
#include "shell/shade_window.h"
#include "shell/state_machine.h"
#include "widget/real_widget_base.h"
#include "widget/widget_base.h"
#include "widget/widget_container.h"

#include <algorithm>
#include <iterator>
#include <ranges>
#include <set>
#include <utility>

namespace {

template <class Socket>
std::unique_ptr<PfSocket> Create(AppIf* app, const std::string& dialog)
{
    return std::make_unique<Socket>(app, dialog);
}

struct SocketRow
{
    DlgType type;
    std::unique_ptr<PfSocket> (*create)(AppIf* app, const std::string& dialog);
};

constexpr SocketRow kSockets[] = {
    {DlgType::Keyboard, Create<KeybdPfSocket>},
    {DlgType::AsciiKeyboard, Create<AsciiKeybdPfSocket>},
    {DlgType::SelKeyboard, Create<SelectKeybdPfSocket>},
    {DlgType::Virtual, Create<VirtualSocket>},
};

// Only one dialog of this kind is open at a time.
bool IsKeyboard(const DlgBase& dialog)
{
    return dialog.GetType() != DlgType::Plain && dialog.GetType() != DlgType::Virtual;
}

// One at most is among the dialogs that close. It hears when they have left the screen.
class ClosedKeyboard
{
public:
    ~ClosedKeyboard()
    {
        if (!m_alive.expired())
            m_keyboard->DialogClosed();
    }
    void Take(KeybdBase* keyboard)
    {
        if (!keyboard)
            return;
        m_keyboard = keyboard;
        m_alive = keyboard->Alive();
    }

private:
    KeybdBase* m_keyboard = nullptr;
    std::weak_ptr<const void> m_alive;
};

bool Refuse(const char* operation, const std::string& dialog, const std::string& reason)
{
    ErrLog() << "App::" << operation << "[" << dialog << "] failed - " << reason << endl;
    return false;
}

} // namespace

App::App(AppRuntimeIf* runtime, const std::string& name, bool shade, bool live, WidgetBase* root,
         const std::string& parentApp, int alpha)
    : NamedObj(runtime, name), m_runtime(runtime), m_root(root), m_parentApp(parentApp), m_shade(shade),
      m_live(live), m_alpha(alpha)
{
}

App::~App()
{
    DbgLog() << "App::~App(" << name << ")" << endl;
    m_machine.reset();
    for (auto& [dialog, dlg] : m_dialogs)
        dlg.keyboard = nullptr;
    for (auto& socket : std::exchange(m_dialogSockets, {})) {
        socket->OnTerm();
        socket.reset();
    }
    while (!m_openDialogs.empty())
        Close(*m_openDialogs.back());
    while (!m_dialogs.empty())
        m_dialogs.extract(m_dialogs.begin());
}

void App::AddDlg(std::unique_ptr<DlgBase> dialog)
{
    const std::string dialogName = dialog->name;
    const DlgType type = dialog->GetType();
    if (FindDlg(dialogName)) {
        Refuse("AddDlg", dialogName, "Dialog exists already");
        return;
    }
    DlgControl& dlg = m_dialogs[dialogName];
    dlg.dialog = std::move(dialog);
    // Last: the new socket looks for its dialog.
    if (const auto row = std::ranges::find(kSockets, type, &SocketRow::type); row != std::end(kSockets)) {
        m_dialogSockets.push_back(row->create(this, dialogName));
        dlg.keyboard = dynamic_cast<KeybdBase*>(m_dialogSockets.back().get());
    }
}

bool App::AddSm(std::unique_ptr<StateMachine> machine)
{
    if (m_machine)
        m_machine->DetachIfObj(&m_smIf);
    m_machine = std::move(machine);
    return m_machine->AttachIfObj(&m_smIf);
}

void App::ActivateSockets()
{
    for (const auto& socket : m_dialogSockets)
        socket->ActivateAllPf(true);
}

App::DlgControl* App::FindDlg(const std::string& dialog)
{
    const auto found = m_dialogs.find(dialog);
    return found == m_dialogs.end() ? nullptr : &found->second;
}

bool App::OpenDlg(const std::string& dialog, const std::string& parent, bool modal)
{
    DbgLog() << "App::OpenDlg(" << parent << "," << dialog << ")" << endl;
    DlgControl* const dlg = FindDlg(dialog);
    if (!dlg)
        return Refuse("OpenDlg", dialog, "Dialog not found");
    if (IsKeyboard(*dlg->dialog) && m_keyboardOpen) {
        ErrLog() << "App::OpenDlg[" << dialog << "] - tried to open socket twice" << endl;
        return true;
    }
    if (dlg->window)
        return Refuse("OpenDlg", dialog, "Dialog is open already");

    const bool isVirtual = dlg->dialog->GetType() == DlgType::Virtual;
    if (parent.empty() || modal) {
        if (isVirtual)
            return Refuse("OpenDlg", dialog, "a virtual dialog needs a parent dialog");
        OpenWindow(*dlg, modal);
        return true;
    }

    DlgControl* const host = FindDlg(parent);
    if (!host)
        return Refuse("OpenDlg", dialog, "Parent Dialog '" + parent + "'not found");
    if (!host->window)
        return Refuse("OpenDlg", parent, "window not open");
    if (isVirtual) {
        DbgLog() << "App::OpenDlg VIRTUAL child = " << dlg->dialog->GetFullName()
                 << " parent = " << host->dialog->GetFullName() << endl;
        dlg->dialog->SetHost(host->dialog->GetWorkspaceWidget());
    }
    SetOpen(*dlg, *host->window, false);
    ShowDlg(*dlg);
    return true;
}

void App::OpenWindow(DlgControl& dlg, bool modal)
{
    auto created = std::make_unique<ShadeWindow>(m_shade, m_live, m_alpha, dlg.dialog->name);
    Rect area = m_area;
    if (modal) {
        DbgLog() << "SHADETop len=" << m_shadeWindows.size() << endl;
        area = dlg.dialog->GetOrigArea();
        area.dim = Dim(std::min(area.dim.w, m_area.dim.w), std::min(area.dim.h, m_area.dim.h));
        Point shift = m_area.GetCenter();
        area.Shift(shift -= area.GetCenter());
    }
    created->SetArea(area);

    SetOpen(dlg, *created, modal);
    m_shadeWindows.push_back(std::move(created));
    PlaceWindow(m_shadeWindows.size() - 1);
    ShowDlg(dlg);
}

// False, and the window waits, while the one in which it is to stand is being moved.
bool App::PlaceWindow(std::size_t place)
{
    ShadeWindow& window = *m_shadeWindows[place];
    ShadeWindow* const below = place > 0 ? m_shadeWindows[place - 1].get() : nullptr;
    WidgetBase* container = below ? below->GetFrameWindow() : GetWorkRoot();
    if (container != m_root && !container->GetParent())
        return false;
    if (below && IsModal(window)) {
        below->Covered();
        container = below->GetModalContainer();
    }
    container->AddChild(window.GetFrameWindow());
    window.Activate();
    return true;
}

void App::SetOpen(DlgControl& dlg, ShadeWindow& window, bool modal)
{
    dlg.window = &window;
    dlg.modal = modal;
    m_openDialogs.push_back(&dlg);
    m_keyboardOpen |= IsKeyboard(*dlg.dialog);
}

void App::ShowDlg(DlgControl& dlg)
{
    if (!dlg.window)
        return;
    ShadeWindow& window = *dlg.window;
    const auto alive = window.Alive();
    window.PushDlg(dlg.dialog.get());
    if (m_visible && !alive.expired())
        window.Show();
}

KeybdBase* App::SetClosed(DlgControl& dlg)
{
    dlg.window = nullptr;
    std::erase(m_openDialogs, &dlg);
    if (!IsKeyboard(*dlg.dialog))
        return nullptr;
    m_keyboardOpen = false;
    if (dlg.keyboard)
        dlg.keyboard->DialogClosing();
    return dlg.keyboard;
}

bool App::CloseDlg(const std::string& dialog)
{
    DlgControl* const dlg = FindDlg(dialog);
    if (!dlg)
        return Refuse("CloseDlg", dialog, "Dialog not found");
    Close(*dlg);
    return true;
}

// First all that go count as closed, then they are taken from the screen: that may run the state machine,
// which opens some of them again or closes others.
void App::Close(DlgControl& dlg)
{
    if (!dlg.window)
        return;
    ShadeWindow& window = *dlg.window;
    DlgBase* const dialog = dlg.dialog.get();
    const auto inWindow = std::ranges::find(window.GetDialogs(), dialog);
    if (inWindow == window.GetDialogs().begin()) {
        CloseWindow(window);
        return;
    }
    ClosedKeyboard keyboard;
    for (const DlgBase* above : std::vector(inWindow, window.GetDialogs().end()))
        keyboard.Take(SetClosed(*FindDlg(above->name)));
    window.PopDlg(dialog);
}

void App::CloseWindow(ShadeWindow& window)
{
    const auto first = FindWindow(window);
    const auto place = first - m_shadeWindows.begin();
    const Rect area = window.GetArea();
    const bool wasModal = IsModal(window);

    // Modal dialogs over it go with it.
    const auto last = std::find_if(std::next(first), m_shadeWindows.end(),
                                   [this](const auto& above) { return !IsModal(*above); });
    std::vector<std::unique_ptr<ShadeWindow>> leaving(std::make_move_iterator(first),
                                                      std::make_move_iterator(last));
    m_shadeWindows.erase(first, last);
    ClosedKeyboard keyboard;
    for (DlgControl* dlg : std::vector(m_openDialogs))
        if (std::ranges::find(leaving, dlg->window, &std::unique_ptr<ShadeWindow>::get) != leaving.end())
            keyboard.Take(SetClosed(*dlg));
    ShadeWindow* const below = place > 0 ? m_shadeWindows[place - 1].get() : nullptr;
    const auto belowAlive = below ? below->Alive() : std::weak_ptr<const void>();

    std::vector<MovedWindow> moved;
    DetachWindows(place, moved);
    DetachGuests(*leaving.front(), moved);
    MoveWindows(moved);

    while (!leaving.empty())
        leaving.pop_back(); // newest first
    if (wasModal && !belowAlive.expired())
        Unshade(*below, area);
}

void App::Unshade(ShadeWindow& window, const Rect& area)
{
    const Rect& top = window.GetArea();
    DbgLog() << "App::UnshadeTop r=" << area.GetString() << endl;
    DbgLog() << "rtop=" << top.GetString() << endl;
    DbgLog() << "tmp="
             << Rect(std::min(area.pos.x, top.pos.x), std::min(area.pos.y, top.pos.y),
                     std::max(area.dim.w, top.dim.w), std::max(area.dim.h, top.dim.h))
                    .GetString()
             << endl;
    // Another modal dialog may have been opened over it meanwhile.
    const auto above = std::next(FindWindow(window));
    if (above == m_shadeWindows.end() || !IsModal(**above))
        window.Uncovered();
}

App::Windows::iterator App::FindWindow(const ShadeWindow& window)
{
    return std::ranges::find(m_shadeWindows, &window, &std::unique_ptr<ShadeWindow>::get);
}

bool App::IsModal(const ShadeWindow& window) const
{
    return std::ranges::any_of(m_openDialogs,
                               [&](const DlgControl* dlg) { return dlg->modal && dlg->window == &window; });
}

// The windows from this place on, which stand in each other, and those of other applications in them.
void App::DetachWindows(std::size_t first, std::vector<MovedWindow>& moved)
{
    for (std::size_t i = m_shadeWindows.size(); i-- > first;) {
        ShadeWindow& window = *m_shadeWindows[i];
        DetachGuests(window, moved);
        window.Detach();
        moved.push_back({&window, window.Alive()});
    }
}

void App::DetachGuests(const ShadeWindow& host, std::vector<MovedWindow>& moved)
{
    for (App* app : m_runtime->GetApps())
        if (app != this && !app->m_shadeWindows.empty() &&
            app->m_shadeWindows.front()->GetFrameWindow()->GetParent() == host.GetFrameWindow())
            app->DetachWindows(0, moved);
}

// Opens detached windows again where they would be opened now.
void App::MoveWindows(const std::vector<MovedWindow>& moved)
{
    if (moved.empty())
        return;
    for (const auto& [window, alive] : moved)
        if (!alive.expired() && !window->GetFrameWindow()->GetParent())
            window->Unactivate();
    // Each that finds its place may be what others wait for.
    const std::vector<App*> apps = m_runtime->GetApps();
    while (std::ranges::any_of(apps | std::views::reverse, [](App* app) { return app->PlaceWindows(); })) {
    }
}

// False when there was nothing to do.
bool App::PlaceWindows()
{
    bool isDone = false;
    for (std::size_t i = 0; i < m_shadeWindows.size(); ++i) {
        const WidgetBase& frame = *m_shadeWindows[i]->GetFrameWindow();
        // One that is still active belongs to a move that has not come to it yet.
        if (frame.GetParent() || frame.GetReal()->IsCreated() || !PlaceWindow(i))
            continue;
        isDone = true;
        if (m_visible && i < m_shadeWindows.size())
            m_shadeWindows[i]->Show();
    }
    return isDone;
}

WidgetBase* App::GetWorkRoot()
{
    WidgetBase* container = nullptr;
    std::set<const App*> seen{this};
    for (const App* app = GetParentApp(); app; app = app->GetParentApp()) {
        if (!seen.insert(app).second) {
            ErrLog() << "App::GetWorkRoot[" << name << "] failed - parent applications form a circle" << endl;
            return m_root;
        }
        if (!container && !app->m_shadeWindows.empty())
            container = app->m_shadeWindows.front()->GetFrameWindow();
    }
    return container ? container : m_root;
}

App* App::GetParentApp() const
{
    return m_parentApp.empty() ? nullptr : m_runtime->FindApp(m_parentApp);
}

void App::Show()
{
    DbgLog() << "App::Show()" << endl;
    SetVisible(true);
}

void App::Hide()
{
    DbgLog() << "App::Hide()" << endl;
    SetVisible(false);
}

// The machine may show or hide the application meanwhile: the newest call decides.
void App::SetVisible(bool visible)
{
    m_visible = visible;
    std::vector<ShadeWindow*> windows;
    for (const auto& window : m_shadeWindows)
        windows.push_back(window.get());
    for (ShadeWindow* window : windows) {
        if (m_visible != visible)
            return;
        if (FindWindow(*window) == m_shadeWindows.end())
            continue;
        if (visible)
            window->Show();
        else
            window->Hide();
    }
    if (m_visible != visible)
        return;
    if (visible)
        m_runtime->AppShowing(name);
    else
        m_runtime->AppHiding(name);
}

WidgetBase* App::FindWidget(int x, int y)
{
    return m_shadeWindows.empty() ? nullptr : m_shadeWindows.back()->FindWidget(x, y);
}
