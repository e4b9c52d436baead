#include "pf/keybd_base.h"

#include "foundation/data_typ.h"
#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "pf/app_if.h"
#include "pf/runtime_if.h"

#include <algorithm>

KeybdBase::KeybdBase(const char* className, AppIf* app, const std::string& dialog)
    : m_className(className), m_app(app), m_dialog(dialog),
      m_fullName(app->GetFullName() + cComponentSep + dialog)
{
    Register(app->GetRuntime()->GetSocketreg(), m_fullName);
    AttachWidget(nOkWidget, nCBActivated);
    AttachWidget(nCancelWidget, nCBActivated);
}

KeybdBase::~KeybdBase()
{
    for (const std::string& event : m_events)
        m_app->DetachDlgEvent(m_dialog, event, &m_cb);
}

bool KeybdBase::SetValue(const std::string& key, const std::string& value)
{
    DbgLog() << m_className << "::SetValue(" << key << ' ' << Loggable(key, value) << endl;
    if (key == nVisible)
        return value == nYes ? Open() : Close();
    if (key == nKbdInit)
        return Init(value);
    if (key == nKbdHeadline) {
        SetHeadline(value);
    } else if (key == nKbdHeadlineDetail) {
        m_headlineDetail = value;
        ShowHeadline();
    } else if (key == nKbdIcon) {
        SetIcon(value);
    } else {
        Set(key, value);
    }
    return true;
}

bool KeybdBase::GetValue(const std::string& key, std::string& value)
{
    if (key != nVisible)
        return false;
    value = IsOpen() ? nYes : nNo;
    return true;
}

bool KeybdBase::IsOpen() const
{
    PfSocketIf* const ok = m_app->GetRuntime()->GetSocket(WidgetPath(nOkWidget));
    return ok && !ok->IsDestroyed();
}

bool KeybdBase::PropExists(const std::string& name)
{
    static constexpr std::string_view kKeys[] = {nVisible,     nKbdInit,           nKbdInputVal,
                                                 nKbdHeadline, nKbdHeadlineDetail, nKbdIcon};
    return std::ranges::find(kKeys, name) != std::end(kKeys);
}

void KeybdBase::ActivateCallback(const std::string& event)
{
    DbgLog() << m_className << "::ActivateCallback(" << event << endl;
}

void KeybdBase::DeactivateCallback(const std::string& event)
{
    DbgLog() << m_className << "::DeactivateCallback(" << event << endl;
}

bool KeybdBase::CbExists(const std::string& event)
{
    return event == nEvOk || event == nEvCancel;
}

bool KeybdBase::Open()
{
    return m_app->OpenDlg(m_dialog, "", true);
}

bool KeybdBase::Close()
{
    DialogClosing(); // it may be closed already, or have stayed so
    const auto alive = Alive();
    const bool isClosed = m_app->CloseDlg(m_dialog);
    if (!alive.expired())
        DialogClosed();
    return isClosed;
}

void KeybdBase::WidgetCb(const std::string& widget, const std::string& event)
{
    DbgLog() << m_className << "::WidgetCb(" << widget << ' ' << event << endl;
    if (widget == WidgetPath(nOkWidget))
        TriggerEvt(m_app->GetFullName(), nEvOk);
    else if (widget == WidgetPath(nCancelWidget))
        TriggerEvt(m_app->GetFullName(), nEvCancel);
}

void KeybdBase::AttachWidget(const char* widget, const char* event)
{
    m_events.push_back(std::string(widget) + cComponentSep + event);
    m_app->AttachDlgEvent(m_dialog, m_events.back(), &m_cb);
}

std::string KeybdBase::WidgetPath(const char* widget) const
{
    return m_fullName + cComponentSep + widget;
}

void KeybdBase::SetWidget(const char* widget, const char* attribute, const std::string& value)
{
    m_app->PropSet(WidgetPath(widget) + cComponentSep + attribute, value);
}

bool KeybdBase::GetWidget(const char* widget, const char* attribute, std::string& value)
{
    return m_app->PropGet(WidgetPath(widget) + cComponentSep + attribute, value);
}

std::string KeybdBase::RememberPlan(const char* widget, const char* attribute, const char* standard)
{
    const std::string path = WidgetPath(widget) + cComponentSep + attribute;
    const auto [changed, isFirst] = m_planned.try_emplace(path);
    Planned& planned = changed->second;
    planned.isClosing = false; // the entry before may still be on its way from the screen
    if (isFirst)
        m_app->PropGet(path, planned.value);
    if (planned.value.empty())
        planned.value = standard;
    return planned.value;
}

void KeybdBase::SetForEntry(const char* widget, const char* attribute, const std::string& value,
                            const char* standard)
{
    RememberPlan(widget, attribute, standard);
    SetWidget(widget, attribute, value);
}

// Nothing changes before the dialog has left the screen: a code would show in clear for a moment.
void KeybdBase::DialogClosing()
{
    for (auto& [path, planned] : m_planned)
        planned.isClosing = true;
}

void KeybdBase::RestorePlan(bool isClosing)
{
    std::erase_if(m_planned, [&](const auto& changed) {
        const auto& [path, planned] = changed;
        if (planned.isClosing != isClosing)
            return false;
        m_app->PropSet(path, planned.value);
        return true;
    });
}

void KeybdBase::HideHeadline()
{
    SetWidget(nHeadlineWidget, nVisible, nNo);
    SetWidget(nIconWidget, nVisible, nNo);
}

void KeybdBase::ForgetHeadline()
{
    m_headline.clear();
    m_headlineDetail.clear();
}

// The value names a widget that has the headline, or is the headline.
void KeybdBase::SetHeadline(const std::string& nameOrText)
{
    m_headline.clear();
    if (!nameOrText.empty() && !m_app->PropGet(nameOrText + cComponentSep + nAutoText, m_headline))
        m_headline = nameOrText;
    ShowHeadline();
}

void KeybdBase::ShowHeadline()
{
    const bool isShown = !m_headline.empty() || !m_headlineDetail.empty();
    SetForEntry(nHeadlineWidget, nVisible, isShown ? nYes : nNo, nNo);
    if (!isShown)
        return;
    std::string text = Literal(DtAutoMbText::GetText(m_headline));
    if (!m_headlineDetail.empty())
        text += '[' + DtAutoMbText::GetText(m_headlineDetail) + ']';
    SetWidget(nHeadlineWidget, nAutoText, text);
}

void KeybdBase::SetIcon(const std::string& name)
{
    if (!name.empty()) {
        std::string icon;
        if (!m_app->PropGet(name + cComponentSep + nIcon, icon))
            icon = NoIcon(name);
        SetWidget(nIconWidget, nIcon, icon);
    }
    SetForEntry(nIconWidget, nVisible, name.empty() ? nNo : nYes, nNo);
}
