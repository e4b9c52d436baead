#include "control/outside/outside_windows.h"

#include "control/outside/x_screen.h"

#include <algorithm>
#include <csignal>
#include <string_view>
#include <utility>

#include <unistd.h>

namespace {

constexpr int kInFrontAgain = 250; // ms
constexpr char nProcess[] = "_NET_WM_PID";
constexpr char nTransientFor[] = "WM_TRANSIENT_FOR";
constexpr char nProtocols[] = "WM_PROTOCOLS";
constexpr char nDelete[] = "WM_DELETE_WINDOW";

// Two texts, each with a NUL behind it.
bool HasClass(std::string_view both, std::string_view wanted)
{
    const auto end = both.find('\0');
    const std::string_view first = both.substr(0, end);
    std::string_view second = end == std::string_view::npos ? "" : both.substr(end + 1);
    second = second.substr(0, second.find('\0'));
    return first == wanted || second == wanted;
}

std::uint32_t ToCoordinate(int number, int least)
{
    return static_cast<std::uint32_t>(std::clamp(number, least, 32767)); // as far as a screen can reach
}

} // namespace

OutsideWindows::OutsideWindows(std::function<Point(Point)> placeOnScreen)
    : m_placeOnScreen(std::move(placeOnScreen))
{
    tmr_init(&m_timer, this, [](void* self, void*) { static_cast<OutsideWindows*>(self)->KeepInFront(); });
    m_timer.period = kInFrontAgain;
}

OutsideWindows::~OutsideWindows()
{
    tmr_term(&m_timer);
}

XScreen& OutsideWindows::Screen()
{
    if (!m_screen)
        m_screen = std::make_unique<XScreen>();
    return *m_screen;
}

OutsideWindow OutsideWindows::FindWindow(const std::string& wmClass, const std::string& title)
{
    if (wmClass.empty())
        return 0;
    const auto isWanted = [&](OutsideWindow window) {
        if (!HasClass(Screen().GetText(window, "WM_CLASS"), wmClass))
            return false;
        if (title.empty())
            return true;
        const std::string name = Screen().GetText(window, "_NET_WM_NAME");
        return (name.empty() ? Screen().GetText(window, "WM_NAME") : name) == title;
    };
    return Screen().FindClient(isWanted, false);
}

OutsideWindow OutsideWindows::FindMainWindow(int process)
{
    const auto isWanted = [&](OutsideWindow window) {
        if (!BelongsTo(window, process) || BelongsTo(Screen().GetNumber(window, nTransientFor), process))
            return false;
        const auto types = Screen().GetNumbers(window, "_NET_WM_WINDOW_TYPE");
        return types.empty() || std::ranges::count(types, Screen().Atom("_NET_WM_WINDOW_TYPE_NORMAL"));
    };
    return Screen().FindClient(isWanted, true);
}

bool OutsideWindows::BelongsTo(OutsideWindow window, int process)
{
    return window && IsPartOf(static_cast<int>(Screen().GetNumber(window, nProcess)), process);
}

void OutsideWindows::Show(OutsideWindow window)
{
    Screen().Map(window);
}

void OutsideWindows::Hide(OutsideWindow window)
{
    Screen().Withdraw(window);
}

void OutsideWindows::Minimise(OutsideWindow window)
{
    constexpr std::uint32_t kIcon = 3;
    if (Screen().HasManager())
        Screen().AskManager(window, "WM_CHANGE_STATE", {kIcon});
    else
        Screen().Unmap(window);
}

void OutsideWindows::SetPos(OutsideWindow window, const Point& pos)
{
    const Point place = m_placeOnScreen(pos);
    Screen().Configure(window, XCB_CONFIG_WINDOW_X | XCB_CONFIG_WINDOW_Y,
                       {ToCoordinate(place.x, -32768), ToCoordinate(place.y, -32768)});
}

void OutsideWindows::SetDim(OutsideWindow window, const Dim& dim)
{
    Screen().Configure(window, XCB_CONFIG_WINDOW_WIDTH | XCB_CONFIG_WINDOW_HEIGHT,
                       {ToCoordinate(dim.w, 1), ToCoordinate(dim.h, 1)});
}

// A window manager keeps a window above the one that it is transient for. Being "above" isn't enough: a press
// on the panel puts its frame, which fills the screen, in front of such windows.
void OutsideWindows::ToTop(OutsideWindow window)
{
    const OutsideWindow frame = FindFrontFrame();
    if (frame)
        Screen().SetTransientFor(window, frame);
    if (!frame || Screen().HasManager()) {
        Screen().Configure(window, XCB_CONFIG_WINDOW_STACK_MODE, {XCB_STACK_MODE_ABOVE});
        return;
    }
    // Below the dialogs that float on the frame
    Screen().Configure(window, XCB_CONFIG_WINDOW_SIBLING | XCB_CONFIG_WINDOW_STACK_MODE,
                       {frame, XCB_STACK_MODE_ABOVE});
    if (std::ranges::count(m_topped, window))
        return;
    Screen().Watch(window);
    m_topped.push_back(window);
    if (!m_timer.state)
        kernel_timer_arm(&m_timer);
}

void OutsideWindows::ToBottom(OutsideWindow window)
{
    std::erase(m_topped, window);
    Screen().SetTransientFor(window, 0);
    Screen().Configure(window, XCB_CONFIG_WINDOW_STACK_MODE, {XCB_STACK_MODE_BELOW});
}

void OutsideWindows::KeepInFront()
{
    // Their numbers may belong to other windows by now.
    for (const OutsideWindow gone : Screen().TakeDestroyed())
        std::erase(m_topped, gone);
    if (m_topped.empty())
        return;
    const OutsideWindow frame = FindFrontFrame();
    for (const OutsideWindow window : m_topped)
        if (frame && !Screen().IsAbove(window, frame))
            Screen().Configure(window, XCB_CONFIG_WINDOW_SIBLING | XCB_CONFIG_WINDOW_STACK_MODE,
                               {frame, XCB_STACK_MODE_ABOVE});
    kernel_timer_arm(&m_timer);
}

// The frame of the application that the operator works with: all of them float on the main frame.
OutsideWindow OutsideWindows::FindFrontFrame()
{
    const auto isFrame = [this](OutsideWindow window) {
        const OutsideWindow below = Screen().GetNumber(window, nTransientFor);
        return BelongsTo(window, getpid()) && BelongsTo(below, getpid()) &&
               !Screen().GetNumber(below, nTransientFor);
    };
    return Screen().FindClient(isFrame, true);
}

void OutsideWindows::Activate(OutsideWindow window)
{
    constexpr std::uint32_t kByOperator = 2; // otherwise the manager may only mark the window
    if (Screen().HasManager())
        Screen().AskManager(window, "_NET_ACTIVE_WINDOW", {kByOperator});
    else
        Screen().Focus(window);
}

void OutsideWindows::Quit(OutsideWindow window)
{
    const auto protocols = Screen().GetNumbers(window, nProtocols);
    if (std::ranges::count(protocols, Screen().Atom(nDelete)))
        Screen().Send(window, nProtocols, {Screen().Atom(nDelete)});
    else if (const auto process = static_cast<pid_t>(Screen().GetNumber(window, nProcess)); process > 1)
        kill(process, SIGTERM);
}

void OutsideWindows::Post(OutsideWindow window, int message, int first, int second)
{
    Screen().Send(window, "KAV_MESSAGE",
                  {static_cast<std::uint32_t>(message), static_cast<std::uint32_t>(first),
                   static_cast<std::uint32_t>(second)});
}
