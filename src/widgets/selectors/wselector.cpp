#include "widgets/selectors/wselector.h"

#include "foundation/data_typ.h"

namespace {

constexpr PropDef PropSelectorSpaceFixed{"AN_SPACE_FIXED", nTSelect, "S_YES,S_NO"};
constexpr PropDef PropSelectorSpaceHorizontal{"AN_SPACE_HORIZONTAL", nTInt};
constexpr PropDef PropSelectorSpaceVertical{"AN_SPACE_VERTICAL", nTInt};
constexpr PropDef PropSelectorInsertTop{"AN_INSERT_TOP", nTSelect, "S_YES,S_NO"};

constexpr auto kProps = PropTable({
    {PropDim, "300,250"},
    {PropPos, "0,0"},
    {PropVisible, nYes},
    {PropState, nEnabled, kOwnCode},
    {PropFillColor, "ColButton"},
    {PropTooltipText, "\\Ein SelectorTooltip"},
    {PropSelectorItemClass, nCButton, kOwnCode},
    {PropSelectorItemInit, "", kOwnCode},
    {PropSelectorItemDim, "90,90", kOwnCode},
    {PropSelectorItemNbHorizontal, "0", kOwnCode},
    {PropSelectorItemNbVertical, "0", kOwnCode},
    {PropSelectorParticalItem, nNo, kOwnCode},
    {PropSelectorSpaceFixed, nNo, kOwnCode},
    {PropSelectorSpaceHorizontal, "20", kOwnCode},
    {PropSelectorSpaceVertical, "20", kOwnCode},
    {PropSelectorRefresh, nYes, kOwnCode},
    {PropSelectorInsertTop, nNo, kOwnCode},
});

} // namespace

constinit const WidgetDscr SelectorWidget::Dscr{
    .className = nCSelector,
    .create = CreateWidget<SelectorWidget>,
    .props = kProps,
    .comms = kItemSelectorComms,
    .logName = "Selector",
};

SelectorWidget::SelectorWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name)
    : ItemSelector(dscr, owner, name, "SelectorItemBuffer")
{
}

void SelectorWidget::PropValSet(const PropDef& prop, const std::string& value)
{
    ItemSelector::PropValSet(prop, value);
    if (prop == PropState) {
        ForEachItem([&value](WidgetBase& item, std::size_t) { item.PropSet(nState, value); });
        return;
    }
    if (prop == PropSelectorSpaceFixed) {
        m_sizes.isFixed = value != nNo; // for the next change of a size or a space
        return;
    }
    if (prop == PropSelectorInsertTop) {
        m_insertTop = value != nNo;
        LayOut();
        return;
    }
    if (prop == PropSelectorSpaceHorizontal)
        DtInt::StrToValue(value, m_sizes.spaceHorizontal);
    else if (prop == PropSelectorSpaceVertical)
        DtInt::StrToValue(value, m_sizes.spaceVertical);
    else if (prop != PropDim && prop != PropSelectorItemDim)
        return;
    m_sizes.area = GetDim();
    m_sizes.item = GetItemDim();
    m_grid = selector_layout::CalcGrid(m_sizes);
    LayOut();
}

bool SelectorWidget::PropValGet(const PropDef& prop, std::string& value)
{
    const auto room = selector_layout::CalcRoom(m_sizes.area.h, m_sizes.item.h, m_grid.verticalGap);
    if (prop == PropSelectorItemNbHorizontal)
        value = std::to_string(m_grid.columns);
    else if (prop == PropSelectorItemNbVertical)
        value = std::to_string(room.items);
    else if (prop == PropSelectorParticalItem)
        value = room.partial ? nYes : nNo;
    else
        return ItemSelector::PropValGet(prop, value);
    return true;
}

void SelectorWidget::OnLayOut()
{
    if (!CanPlace())
        return;
    const auto count = static_cast<selector_layout::Number>(Items().size());
    constexpr selector_layout::Number kFarBelow = 32765; // without the item, all others stand above the grid
    auto first = static_cast<selector_layout::Number>(FindItem(m_viewItem));
    if (m_insertTop)
        first = first < count ? count - 1 - first : 0;
    else if (first == count)
        first = kFarBelow;
    PlaceItems([this, first](std::size_t position) {
        const auto place = static_cast<selector_layout::Number>(position) - first;
        return Rect(m_grid.Cell(place, GetItemDim()), GetItemDim());
    });
}
