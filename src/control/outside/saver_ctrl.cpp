#include "control/outside/saver_ctrl.h"

#include "control/outside/outside_if.h"
#include "control/seconds.h"
#include "foundation/logger.h"
#include "foundation/utils.h"
#include "pf/key_table.h"

#include <algorithm>

namespace {

constexpr int kConfigure = 1024; // messages
constexpr int kRetrigger = 1025;
constexpr CtrlNames kNames = {};

} // namespace

SaverControl::SaverControl(CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : ListedCtrl(kNames, runtime, owner, name)
{
    tmr_init(&m_timer, this, [](void* control, void*) { static_cast<SaverControl*>(control)->Retrigger(); });
    m_timer.period = ToPeriod(10);
}

SaverControl::~SaverControl()
{
    tmr_term(&m_timer);
    OutsideIf& outside = GetRuntime()->GetOutside();
    if (const OutsideWindow window = outside.FindWindow(m_class, m_title))
        for (const Screen& screen : m_screens)
            outside.Post(window, kConfigure, screen.number, 0);
}

bool SaverControl::PropSet(const std::string& key, const std::string& value)
{
    if (key == "configure")
        return AddScreen(key, value);
    return SetKey({}, key, value,
                  {{"window_class", m_class},
                   {"window_title", m_title},
                   {"mach_retrigger", [this](auto& seconds) {
                        if (!m_timer.state)
                            m_timer.period = ToPeriod(std::max(ReadInt(seconds), 10));
                    }}});
}

// "SCREEN,TIME,WORD ...". Of the words only "S_MACH_ON" has a meaning.
bool SaverControl::AddScreen(const std::string& key, const std::string& value)
{
    constexpr char kFailed[] = "SaverControl::PropSet";
    std::vector<std::string> fields;
    if (!GetValues(value, ValueCount::AtLeast(3), kFailed, key, fields))
        return false;
    const int number = ReadInt(fields[0]);
    const bool isScreen = number >= 1 && number <= 10;
    if (!isScreen || std::ranges::count(m_screens, number, &Screen::number)) {
        ErrLog() << kFailed << " failed " << number << (isScreen ? " exists" : " out of range[1..10]")
                 << endl;
        return false;
    }
    m_screens.push_back({number, std::max(ReadInt(fields[1]), 1),
                         std::count(fields.begin() + 2, fields.end(), "S_MACH_ON") > 0});
    return true;
}

bool SaverControl::Configure()
{
    OutsideIf& outside = GetRuntime()->GetOutside();
    const OutsideWindow window = outside.FindWindow(m_class, m_title);
    if (!window)
        return false;
    for (const Screen& screen : m_screens)
        outside.Post(window, kConfigure, screen.number, screen.time);
    if (std::ranges::count(m_screens, true, &Screen::followsMachine))
        kernel_timer_arm(&m_timer);
    return true;
}

void SaverControl::Retrigger()
{
    OutsideIf& outside = GetRuntime()->GetOutside();
    const OutsideWindow window =
        GetRuntime()->GetMachState() ? outside.FindWindow(m_class, m_title) : OutsideWindow{};
    for (const Screen& screen : m_screens)
        if (window && screen.followsMachine)
            outside.Post(window, kRetrigger, screen.number, 0);
    kernel_timer_arm(&m_timer);
}
