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
inline constexpr PropDef PropStepUpImage{nIconUp, nTIcon};
inline constexpr PropDef PropStepUpActivImage{nIconUpActiv, nTIcon};
inline constexpr PropDef PropStepDownImage{nIconDown, nTIcon};
inline constexpr PropDef PropStepDownActivImage{nIconDownActiv, nTIcon};
inline constexpr PropDef PropStepLeftImage{nIconLeft, nTIcon};
inline constexpr PropDef PropStepLeftActivImage{nIconLeftActiv, nTIcon};
inline constexpr PropDef PropStepRightImage{nIconRight, nTIcon};
inline constexpr PropDef PropStepRightActivImage{nIconRightActiv, nTIcon};
inline constexpr PropDef PropStepAlignment{"AN_ALIGN", nTSelect, "S_VERTICAL,S_HORIZONTAL"};
