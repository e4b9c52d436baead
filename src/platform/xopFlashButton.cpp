/*
 * Makes a button alternate between two looks, each an icon and a fill colour, in step with a
 * timer. SetState() picks a row of kStates, which names the members that hold the looks of both
 * phases. StartTimer() then runs or stops the timer to suit, DoFlash() changes the phase at a
 * tick, and ShowPhase() copies the present look into the face that the base class paints. Each
 * setter ends in ShowPhase(), so the attributes may arrive in any order.
 */
#include "foundation/utils.h"
#include "platform/real_widgets.h"
#include "platform/xopButton.h"
#include "widgets/class_table.h"

#include <wx/timer.h>

namespace {

struct FlashState;

class PlatformWxFlashButton : public PlatformWxButton
{
public:
    PlatformWxFlashButton(wxWindow* parent, const XopOwner& owner);

    // From its first phase, also if the state is the present one.
    void SetState(const std::string& name);
    void SetTime(int milliseconds);
    void Set(std::string PlatformWxFlashButton::*setting, const std::string& value);

    std::string m_iconInactive, m_iconActive, m_iconFlash1, m_iconFlash2;
    std::string m_colorInactive, m_colorActive;

private:
    void StartTimer();
    void DoFlash();
    void ShowPhase();

    // Points into kStates and is never null: unknown names lead to the first row.
    const FlashState* m_state;
    bool m_isSecondPhase = false;
    int m_time = 0; // of a phase, in ms; below 1 the first one stays
    wxTimer m_timer;
};

// Holds pointers to members instead of texts, so that one constant table serves all buttons and
// finds the present settings of each.
struct FlashLook
{
    std::string PlatformWxFlashButton::*icon;
    std::string PlatformWxFlashButton::*colour;
};

struct FlashState
{
    const char* name;
    bool flashes;
    FlashLook first;
    // A state that gives no second look has the same one in both phases.
    FlashLook second = first;
};

using Button = PlatformWxFlashButton;
// The first row is also the start state and the one for unknown names, so it has to stay in front.
// Both flashing states begin with m_iconFlash2; S_FLASH changes the icon alone, nFlashColor the
// colour too.
constexpr FlashState kStates[] = {
    {nStateInactive, false, {&Button::m_iconInactive, &Button::m_colorInactive}},
    {nStateActive, false, {&Button::m_iconActive, &Button::m_colorActive}},
    {"S_FLASH",
     true,
     {&Button::m_iconFlash2, &Button::m_colorInactive},
     {&Button::m_iconFlash1, &Button::m_colorInactive}},
    {nFlashColor,
     true,
     {&Button::m_iconFlash2, &Button::m_colorActive},
     {&Button::m_iconFlash1, &Button::m_colorInactive}},
};

PlatformWxFlashButton::PlatformWxFlashButton(wxWindow* parent, const XopOwner& owner)
    : PlatformWxButton(parent, owner), m_state(kStates)
{
    // A wxTimer without an owner sends its events to itself, so the handler is bound there.
    m_timer.Bind(wxEVT_TIMER, [this](wxTimerEvent&) { DoFlash(); });
}

void PlatformWxFlashButton::SetState(const std::string& name)
{
    const auto* state = std::ranges::find(kStates, name, &FlashState::name);
    m_state = state == std::end(kStates) ? kStates : state;
    // StartTimer() keeps the phase of a state that flashes, so going back to the first one is up
    // to this line.
    m_isSecondPhase = false;
    StartTimer();
}

void PlatformWxFlashButton::SetTime(int milliseconds)
{
    m_time = milliseconds;
    StartTimer();
}

void PlatformWxFlashButton::Set(std::string PlatformWxFlashButton::*setting, const std::string& value)
{
    this->*setting = value;
    ShowPhase();
}

void PlatformWxFlashButton::StartTimer()
{
    // With a time of 500 a flashing state starts a full 500 ms anew, in the phase it was in. With
    // a time of 0, or in a state that doesn't flash, the timer stays stopped and the first look
    // returns.
    m_timer.Stop();
    if (m_state->flashes && m_time > 0)
        m_timer.Start(m_time);
    else
        m_isSecondPhase = false;
    ShowPhase();
}

// The look stands still under the operator's finger.
void PlatformWxFlashButton::DoFlash()
{
    // The timer runs on during a press, so the look changes again at the first tick after the
    // release.
    if (m_press.IsPressed())
        return;
    m_isSecondPhase = !m_isSecondPhase;
    ShowPhase();
}

void PlatformWxFlashButton::ShowPhase()
{
    const FlashLook& look = m_isSecondPhase ? m_state->second : m_state->first;
    Face& face = ChangeFace();
    face.icon = this->*look.icon;
    face.fillColour = this->*look.colour;
}

// nFlashState chooses the look, while nState among the shared rows enables the button. Neither
// touches the other: a disabled button goes on flashing.
constexpr auto kProps =
    Joined(kButtonProps<Button>,
           std::to_array<XopSetter<Button>>({
               {nColorActive, [](auto& button, auto& text) { button.Set(&Button::m_colorActive, text); }},
               {nColorInactive, [](auto& button, auto& text) { button.Set(&Button::m_colorInactive, text); }},
               {nFlashState, [](auto& button, auto& text) { button.SetState(text); }},
               {nIconActive, [](auto& button, auto& text) { button.Set(&Button::m_iconActive, text); }},
               {nIconFlash1, [](auto& button, auto& text) { button.Set(&Button::m_iconFlash1, text); }},
               {nIconFlash2, [](auto& button, auto& text) { button.Set(&Button::m_iconFlash2, text); }},
               {nIconInactive, [](auto& button, auto& text) { button.Set(&Button::m_iconInactive, text); }},
               {nTimeFlash, [](auto& button, auto& text) { button.SetTime(ReadInt(text)); }},
           }));

constexpr XopDscr<Button> kFlashButton{.name = "XopFlashButton", .props = kProps};

} // namespace

RealWidgetBase* RealFlashButton::create(WidgetBase* widget)
{
    return new Xop<Button>(widget, kFlashButton);
}
