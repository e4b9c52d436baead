#pragma once

#include <string>

#include "control/listed_ctrl.h"

class WidgetBase;

// "CC_TOOLTIP": the help mode. An overlay lies on the screen and takes the presses, which are answered with
// the help text of the widget below.
class TooltipControl : public ListedCtrl
{
public:
    TooltipControl(CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name);
    ~TooltipControl() override;

    using ListedCtrl::PropGet;
    using ListedCtrl::PropSet;
    bool PropSet(const std::string& key, const std::string& value) override;
    bool PropGet(const std::string& attribute, std::string& value) override;

private:
    void SwitchOn();
    void SwitchOff();
    bool CreateOverlay();
    void ButtonPressed(const std::string& source, const std::string& event);
    std::string GetHelp(WidgetBase& widget) const;

    CbTo<TooltipControl> m_listener{this, &TooltipControl::ButtonPressed};
    WidgetBase* m_overlay = nullptr; // made when help is first asked for
    bool m_isOn = false;
    bool m_showsName = false; // instead of the help text
    Dim m_dim{1024, 768};
    std::string m_excludePos; // where the widgets below can still be pressed
    std::string m_excludeDim;
};
