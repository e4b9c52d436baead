#include "control/outside/window_ctrl.h"

#include "foundation/logger.h"
#include "foundation/names.h"
#include "pf/key_table.h"

namespace {

constexpr char nWindowClass[] = "window_class";
constexpr std::initializer_list<const char*> kAttributes = {nWindowClass, nVisible, nDimension, nPosition};
constexpr CtrlNames kNames = {kAttributes, kAttributes, {}};

} // namespace

WindowControl::WindowControl(CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : ListedCtrl(kNames, runtime, owner, name)
{
    DbgLog() << "WindowControl::WindowControl(" << name << ")" << endl;
}

bool WindowControl::PropSet(const std::string& key, const std::string& value)
{
    if (SetKey({}, key, value, {{nWindowClass, m_class}, {"window_title", m_title}}))
        return true;
    if (key == nPosition)
        m_place.SetPos(value);
    else if (key == nDimension)
        m_place.SetDim(value);

    OutsideIf& outside = GetRuntime()->GetOutside();
    const OutsideWindow window = outside.FindWindow(m_class, m_title);
    if (!window) {
        ErrLog() << "WindowControl::PropSet(" << m_class << "," << m_title << ") - window not found" << endl;
        return false;
    }
    if (key == nPosition) {
        outside.SetPos(window, *m_place.pos);
    } else if (key == nDimension) {
        outside.SetDim(window, *m_place.dim);
    } else if (key != nVisible) {
        return false;
    } else if (value == nYes) {
        m_place.Show(outside, window);
    } else {
        outside.ToBottom(window);
        outside.Hide(window);
    }
    return true;
}
