#pragma once

#include <array>
#include <optional>
#include <string>

#include "widget/widget_props.h"

class OpaqueContainerWidget;
class WidgetBase;

// The two buttons with which the operator steps along a row or a column. They show arrows, other ones while
// they are pressed. They are the next two parts of the widget that has them, and it hands on what they
// report.
class StepButtons
{
public:
    enum Side { LeftUp, RightDown };

    explicit StepButtons(OpaqueContainerWidget& widget);

    void SetIcon(const PropDef& prop, const std::string& icon); // others than the eight below change nothing
    void SetVertical(bool isVertical);
    bool IsVertical() const { return m_isVertical; }
    void SetBoth(const std::string& attribute, const std::string& value);
    void Set(Side side, const std::string& attribute, const std::string& value);
    // A button that is taken away while it is pressed reports no release.
    void SetVisible(Side side, bool isVisible);
    void ShowAtRest();

    // The side on which a step has been asked for.
    std::optional<Side> PartCallback(const std::string& source, const std::string& event);

private:
    void ShowIcon(Side side, bool isPressed);

    std::array<WidgetBase*, 2> m_buttons; // null where the factory had none
    std::array<std::string, 8> m_icons;   // in the order of kStepIcons
    bool m_isVertical = false;
};

// Up and down in a column, left and right in a row; of each direction at rest and pressed.
inline constexpr PropDef PropStepUpImage{"AN_ICON_UP_INACTIV", nTIcon};
inline constexpr PropDef PropStepUpActivImage{"AN_ICON_UP_ACTIV", nTIcon};
inline constexpr PropDef PropStepDownImage{"AN_ICON_DOWN_INACTIV", nTIcon};
inline constexpr PropDef PropStepDownActivImage{"AN_ICON_DOWN_ACTIV", nTIcon};
inline constexpr PropDef PropStepLeftImage{"AN_ICON_LEFT_INACTIV", nTIcon};
inline constexpr PropDef PropStepLeftActivImage{"AN_ICON_LEFT_ACTIV", nTIcon};
inline constexpr PropDef PropStepRightImage{"AN_ICON_RIGHT_INACTIV", nTIcon};
inline constexpr PropDef PropStepRightActivImage{"AN_ICON_RIGHT_ACTIV", nTIcon};
inline constexpr PropDef PropStepAlignment{"AN_ALIGN", nTSelect, "S_VERTICAL,S_HORIZONTAL"};
