#include "widgets/selectors/step_buttons.h"

#include "widgets/containers.h"
#include "widgets/selectors/selector_layout.h"

#include <algorithm>
#include <iterator>

namespace {

constexpr PropDef kStepIcons[] = {PropStepUpImage,        PropStepUpActivImage,   PropStepDownImage,
                                  PropStepDownActivImage, PropStepLeftImage,      PropStepLeftActivImage,
                                  PropStepRightImage,     PropStepRightActivImage};

constexpr const char* kNames[] = {"ButtonLeftUp", "ButtonRightDown"};
constexpr CbDef kCallbacks[] = {CbGuiPressed, CbGuiReleased, CbGuiActivated};

} // namespace

StepButtons::StepButtons(OpaqueContainerWidget& widget)
{
    const std::string side = std::to_string(selector_layout::kStepButton);
    for (const Side i : {LeftUp, RightDown})
        m_buttons[i] = widget.AddPart(nCLabel, kNames[i],
                                      {{nDimension, side + ',' + side},
                                       {nHorizAlignment, nAlignTextCenter},
                                       {nLabelMode, nLmImageOnly}},
                                      kCallbacks);
}

void StepButtons::SetIcon(const PropDef& prop, const std::string& icon)
{
    const auto found = std::ranges::find(kStepIcons, prop);
    if (found == std::end(kStepIcons))
        return;
    m_icons[found - kStepIcons] = icon;
    ShowAtRest();
}

void StepButtons::SetVertical(bool isVertical)
{
    m_isVertical = isVertical;
    ShowAtRest();
}

void StepButtons::SetBoth(const std::string& attribute, const std::string& value)
{
    Set(LeftUp, attribute, value);
    Set(RightDown, attribute, value);
}

void StepButtons::Set(Side side, const std::string& attribute, const std::string& value)
{
    OpaqueContainerWidget::SetPart(m_buttons[side], attribute, value);
}

void StepButtons::SetVisible(Side side, bool isVisible)
{
    if (!isVisible)
        ShowIcon(side, false);
    Set(side, nVisible, isVisible ? nYes : nNo);
}

void StepButtons::ShowAtRest()
{
    ShowIcon(LeftUp, false);
    ShowIcon(RightDown, false);
}

std::optional<StepButtons::Side> StepButtons::PartCallback(const std::string& source,
                                                           const std::string& event)
{
    const auto name = std::ranges::find(kNames, source);
    if (name == std::end(kNames))
        return {};
    const Side side = name == kNames ? LeftUp : RightDown;
    if (event == nCBActivated)
        return side;
    ShowIcon(side, event == nCBPressed);
    return {};
}

void StepButtons::ShowIcon(Side side, bool isPressed)
{
    Set(side, nIcon, m_icons[(m_isVertical ? 0 : 4) + 2 * side + isPressed]);
}
