#include "widgets/wciprintunit.h"

#include "widget/widget_props.h"

namespace {

constexpr PropDef PropCIPrintUnitColor{nCIPrintUnitColor, nTColor};
constexpr PropDef PropCIPrintUnitIconState{nCIPrintUnitIconState, nTIcon};
constexpr PropDef PropCIPrintUnitState{nCIPrintUnitCIState, nTSelect, "S_INACTIVE,S_ACTIVE"};
constexpr PropDef PropCIPrintUnitDisplayMode{nCIPrintUnitDisplayMode, nTSelect, "S_CI_DESIGN,S_DW_DESIGN"};

// Of a unit that its list doesn't know any more, too
constexpr char kDefaultColor[] = "ColButton";
constexpr const char* kDefaultState = nStateInactive;

constexpr auto kProps = PropTable({
    {PropDim, "100,100"},
    {PropPos, "0,0"},
    {PropState, nEnabled},
    {PropVisible, nYes},
    {PropFont, "helv12"},
    {PropAutoText, ""},
    {PropTextColor, "0,0,0"},
    {PropLabelMode, nLmTextOnly},
    {PropTooltipText, kDefaultTooltip},
    {PropCIPrintUnitColor, kDefaultColor},
    {PropFillColor, "ColButton"},
    {PropIcon, ""},
    {PropCIPrintUnitIconState, ""},
    {PropCIPrintUnitState, kDefaultState},
    {PropCIPrintUnitDisplayMode, nPrintUnitCI},
});

} // namespace

constinit const WidgetDscr CiPrintUnitWidget::Dscr{
    .className = "WC_CI_PRINT_UNIT",
    .create = CreateWidget<CiPrintUnitWidget>,
    .props = kProps,
    .callbacks = kClickCallbacks,
};

bool CiPrintUnitWidget::DoCommand(const std::string& name, const std::string& param)
{
    if (name == nCIPrintUnitItemColor)
        return PropSet(nCIPrintUnitColor, param);
    if (name == nCIPrintUnitItemActive)
        return PropSet(nCIPrintUnitCIState, param == nYes ? nStateActive : nStateInactive);
    if (name == nRemoveItem)
        return PropSet(nCIPrintUnitColor, kDefaultColor) && PropSet(nCIPrintUnitCIState, kDefaultState);
    return WidgetBase::DoCommand(name, param);
}
