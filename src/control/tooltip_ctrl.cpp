/*
 * Lays an overlay over the screen that catches presses and answers them with the help of the
 * widget underneath. Attributes are kept in members and, once the overlay exists, also passed to
 * it at once; the first switch-on creates it and hands over what was kept. A press comes back
 * through the listener, is converted to screen coordinates and looked up in the run-time.
 * Switching off hides the overlay but keeps it for the next time; the destructor gives it back to
 * the factory.
 */
#include "control/tooltip_ctrl.h"

#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "pf/key_table.h"
#include "widget/widget_fact.h"

#include <iostream>

namespace {

constexpr char nMode[] = "AN_TOOLTIP_MODE";
constexpr char nExcludePos[] = "AN_EXCLUDE_POS";
constexpr char nExcludeDim[] = "AN_EXCLUDE_DIM";
constexpr std::initializer_list<const char*> kAttributes = {nMode, nDimension, nExcludePos, nExcludeDim};
constexpr CtrlNames kNames = {kAttributes, kAttributes, {}};

} // namespace

TooltipControl::TooltipControl(CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : ListedCtrl(kNames, runtime, owner, name)
{
    DbgLog() << "TooltipControl::TooltipControl(" << name << ")" << endl;
}

TooltipControl::~TooltipControl()
{
    if (!m_overlay)
        return;
    // The listener is a member of this control and must come off before it dies with it.
    m_overlay->DetachCbClient(&m_listener); // the factory deletes the overlay later
    m_overlay->Hide(false);
    m_overlay->Unactivate();
    GetRuntime()->GetRootWidget()->RemoveChild(m_overlay);
    pTheWidgetFactory->Destroy(m_overlay);
}

bool TooltipControl::PropSet(const std::string& key, const std::string& value)
{
    // The setter holds a reference to the member itself, so the value is still there when
    // CreateOverlay needs it.
    const auto store = [this](std::string& text, const char* attribute) {
        return [this, &text, attribute](const std::string& area) {
            text = area;
            if (m_overlay)
                m_overlay->PropSet(attribute, area);
        };
    };
    SetKey({}, key, value,
           {{nDimension,
             [this](auto& dim) {
                 m_dim.SetString(dim);
                 if (m_overlay)
                     m_overlay->SetDim(m_dim);
             }},
            {nExcludePos, store(m_excludePos, nTooltipExcludePos)},
            {nExcludeDim, store(m_excludeDim, nTooltipExcludeDim)},
            {"AN_SHOW_NAME", m_showsName},
            {nMode, [this](auto& on) { on == nYes ? SwitchOn() : SwitchOff(); }}});
    return true;
}

bool TooltipControl::PropGet(const std::string& attribute, std::string& value)
{
    if (attribute != nMode)
        return false;
    value = m_isOn ? nYes : nNo;
    return true;
}

void TooltipControl::SwitchOn()
{
    // When the factory makes no overlay, the mode stays off and PropGet goes on answering so.
    if (!m_overlay && !CreateOverlay())
        return;
    // The overlay floats on the frame that stands in front when its window is made, so it gets a new one each
    // time. In front of another frame it wouldn't stay.
    m_overlay->Unactivate();
    m_overlay->Activate();
    m_overlay->PropSet(nTriggerEvent, nYes);
    m_overlay->Show(false);
    m_isOn = true;
}

bool TooltipControl::CreateOverlay()
{
    std::cout << "yes" << std::endl;
    m_overlay = pTheWidgetFactory->Create(nCTooltip, nullptr, "TOOLTIP");
    if (!m_overlay)
        return false;
    m_overlay->AttachCbClient(&m_listener, nCBPressed, true);
    GetRuntime()->GetRootWidget()->AddChild(m_overlay);
    // What was configured before the overlay existed reaches it only here.
    m_overlay->SetDim(m_dim);
    m_overlay->PropSet(nTooltipExcludePos, m_excludePos);
    m_overlay->PropSet(nTooltipExcludeDim, m_excludeDim);
    m_overlay->SetPos(GetRuntime()->GetOrigin());
    return true;
}

void TooltipControl::SwitchOff()
{
    if (!m_overlay)
        return;
    m_overlay->PropSet(nTooltipHide, nYes);
    m_isOn = false;
    m_overlay->Hide(false);
}

void TooltipControl::ButtonPressed(const std::string&, const std::string&)
{
    std::string press;
    m_overlay->PropGet(nMousePos, press);
    // Without a separator there is no pair of numbers to read.
    if (press.find(cValListSep) == std::string::npos)
        return;
    Point point(press); // from the overlay's corner
    // A press at 20, 30 on an overlay at 100, 50 means the screen point 120, 80.
    point += m_overlay->GetArea().pos;
    if (WidgetBase* widget = GetRuntime()->FindWidget(point.x, point.y))
        m_overlay->PropSet(nTooltipShow, GetHelp(*widget));
}

// Containers have no help text.
std::string TooltipControl::GetHelp(WidgetBase& widget) const
{
    // Stays empty for a widget without the property; ButtonPressed sends the empty text to the
    // overlay too.
    std::string text;
    if (m_showsName)
        text = Literal(widget.GetFullName());
    else if (widget.PropExists(nTooltipText))
        widget.PropGet(nTooltipText, text);
    return text;
}
