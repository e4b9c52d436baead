#include "platform/widget_evt_gen.h"

#include "foundation/data_typ.h"
#include "foundation/guest_frame.h"
#include "foundation/names.h"
#include "foundation/wxplatform.h"
#include "platform/plain_frame.h"
#include "platform/window_stack.h"
#include "widget/widget_props.h"

#include <wx/statbmp.h>
#include <wx/stattext.h>

#include <algorithm>
#include <utility>

namespace {

constexpr int kRepeatTime = 151;
constexpr int kLongStartTime = 300;

class CallTimer : public wxTimer
{
public:
    explicit CallTimer(std::function<void()> call) : m_call(std::move(call)) {}
    void Notify() override { m_call(); }

private:
    std::function<void()> m_call;
};

} // namespace

bool IsNewPress(const wxMouseEvent& event)
{
    static long lastPress = 0;
    const long press = event.GetTimestamp();
    return press == 0 || press != std::exchange(lastPress, press);
}

WidgetEvtGen::WidgetEvtGen(wxWindow* window, std::function<void(int)> report)
    : m_window(window), m_report(std::move(report))
{
    window->Bind(wxEVT_LEFT_DOWN, &WidgetEvtGen::OnDown, this);
    window->Bind(wxEVT_LEFT_DCLICK, &WidgetEvtGen::OnDown, this);
    window->Bind(wxEVT_LEFT_UP, &WidgetEvtGen::OnUp, this);
    window->Bind(wxEVT_MOTION, &WidgetEvtGen::OnMotion, this);
    window->Bind(wxEVT_SHOW, &WidgetEvtGen::OnShow, this);
    window->Bind(wxEVT_LEAVE_WINDOW, [this](wxMouseEvent& event) {
        event.Skip();
        EndPress();
    });
}

WidgetEvtGen::~WidgetEvtGen()
{
    HidePopup();
}

void WidgetEvtGen::Set(const PropDef& prop, const std::string& value)
{
    if (prop == PropTimerEnable) {
        m_timesLong = value == nYes;
    } else if (prop == PropActionDisplay) {
        m_showsCountdown |= value == nCountdown;
        if (value == "S_SHOW_ACTIVITY") {
            EndRepetition(); // of a press that lasts
            m_showsActivity = true;
        }
    } else if (prop == PropLongpressedTime) {
        int time = 0;
        const int step = DtInt::StrToValue(value, time) / 4;
        // A step never lasts as long as one of the other two times.
        m_step = step == kRepeatTime ? 152 : step == kLongStartTime ? 299 : std::max(step, 1);
    }
}

void WidgetEvtGen::SetEnabled(bool enabled)
{
    m_enabled = enabled;
    if (!enabled)
        StopTimers();
    if (!enabled || m_showsActivity)
        HidePopup();
}

void WidgetEvtGen::OnDown(wxMouseEvent& event)
{
    if (!m_enabled)
        return;
    event.Skip();
    if (!IsNewPress(event))
        return;
    ReportHidden();
    m_pressed = true;
    m_isLong = false;
    m_pressPoint = m_presentPoint = Point(event.GetX(), event.GetY());
    m_sweptRect = Rect(m_pressPoint, Dim(1, 1));
    if (m_showsActivity) {
        StopTimers();
        HidePopup();
    } else {
        Start(m_repeatTimer, kRepeatTime, &WidgetEvtGen::OnRepeatTimer);
        m_countdown = 4;
        if (m_timesLong)
            Start(m_longTimer, kLongStartTime, &WidgetEvtGen::OnLongTimer);
    }
    m_report(Pressed);
    if (m_pressed && m_enabled)
        m_report(Repeated);
}

void WidgetEvtGen::OnUp(wxMouseEvent& event)
{
    event.Skip();
    // The toolkit tells the window that was pressed, wherever the pointer is by now.
    const bool inside = m_window->GetClientRect().Contains(event.GetPosition());
    if (inside && m_showsActivity && (m_enabled || m_pressed)) {
        Start(m_repeatTimer, kRepeatTime, &WidgetEvtGen::OnRepeatTimer);
        ShowPopup();
    }
    EndPress(inside);
}

void WidgetEvtGen::OnMotion(wxMouseEvent& event)
{
    if (!m_enabled || !m_pressed)
        return;
    event.Skip();
    m_presentPoint = Point(event.GetX(), event.GetY());
    const auto grow = [](int& start, int& length, int to) {
        const int end = std::max(start + length, to);
        start = std::min(start, to);
        length = end - start;
    };
    grow(m_sweptRect.pos.x, m_sweptRect.dim.w, m_presentPoint.x);
    grow(m_sweptRect.pos.y, m_sweptRect.dim.h, m_presentPoint.y);
    m_report(Moved);
}

// A hidden window may never hear of the release. The end of the press is reported later: whoever hides the
// window is in the middle of something, such as the move of a state machine.
void WidgetEvtGen::OnShow(wxShowEvent& event)
{
    event.Skip();
    if (event.IsShown() || !m_pressed)
        return;
    m_pressed = false;
    m_hiddenWhilePressed = true;
    EndRepetition();
    CallAfter(&WidgetEvtGen::ReportHidden);
}

void WidgetEvtGen::ReportHidden()
{
    if (!m_hiddenWhilePressed)
        return;
    m_hiddenWhilePressed = false;
    m_report(m_isLong ? ReleasedLong : Released);
}

void WidgetEvtGen::EndPress(bool activate)
{
    EndRepetition();
    if (!m_pressed)
        return;
    m_pressed = false;
    const bool isLong = m_isLong;
    m_report(isLong ? ReleasedLong : Released);
    if (activate)
        m_report(isLong ? ActivatedLong : Activated);
}

void WidgetEvtGen::EndRepetition()
{
    // The activity popup stays for its time.
    if (m_showsActivity)
        return;
    StopTimers();
    HidePopup();
}

void WidgetEvtGen::Start(std::unique_ptr<wxTimer>& timer, int milliseconds, void (WidgetEvtGen::*call)())
{
    if (!timer)
        timer = std::make_unique<CallTimer>([this, call] { (this->*call)(); });
    timer->Start(milliseconds);
}

void WidgetEvtGen::StopTimers()
{
    for (const auto& timer : {m_repeatTimer.get(), m_longTimer.get()})
        if (timer)
            timer->Stop();
}

void WidgetEvtGen::OnRepeatTimer()
{
    if (m_showsActivity) {
        StopTimers();
        HidePopup();
    } else {
        m_report(Repeated);
    }
}

void WidgetEvtGen::OnLongTimer()
{
    --m_countdown;
    if (m_countdown == 3) {
        m_longTimer->Start(m_step);
        ShowPopup();
    } else if (m_countdown > 0) {
        if (m_popup)
            m_countdownText->SetLabel(wxString::Format(" %d ", m_countdown));
    } else {
        m_longTimer->Stop();
        HidePopup();
        m_isLong = true;
        m_report(PressedLong);
    }
}

void WidgetEvtGen::ShowPopup()
{
    HidePopup();
    if (!m_showsCountdown && !m_showsActivity)
        return;

    const Point window = ScreenPosition(m_window);
    wxPoint place = PlainFrame::GetShift(m_window);
    place += wxPoint(window.x + m_pressPoint.x - 25, window.y + m_pressPoint.y - 70);
    if (place.x < 0)
        place.x = 1;
    if (place.y < 0)
        place.y += 90;
    m_popup = new GuestFrame(nullptr, m_showsCountdown ? "Countdown Window" : "ShowActivity Window", place,
                             m_showsCountdown ? wxSize(40, 50) : wxSize(44, 44),
                             wxBORDER_SIMPLE | wxFRAME_TOOL_WINDOW);
    m_popup->SetBackgroundColour(wxColour(192, 192, 192));
    if (m_showsCountdown) {
        m_countdownText = new wxStaticText(m_popup, wxID_ANY, " 3 ", {0, 0}, {39, 49});
        m_countdownText->SetFont(TRV_Font_t("OEM_24"));
    } else if (const wxImage* icon = DtIcon::GetIcon("sysShowActivity"); icon && icon->IsOk()) {
        new wxStaticBitmap(m_popup, wxID_ANY, wxBitmap(*icon), {0, 0}, {43, 43});
    }
    m_popup->ShowWithoutActivating();
}

void WidgetEvtGen::HidePopup()
{
    if (!m_popup)
        return;
    m_popup->Hide();
    m_popup->Destroy();
    m_popup = nullptr;
}
