#include "widgets/selectors/wselector.h"

#include "foundation/data_typ.h"
#include "widgets/class_rows.h"

namespace {

constexpr PropDef PropSelectorSpaceFixed{"AN_SPACE_FIXED", nTSelect, "S_YES,S_NO"};
constexpr PropDef PropSelectorSpaceHorizontal{"AN_SPACE_HORIZONTAL", nTInt};
constexpr PropDef PropSelectorSpaceVertical{"AN_SPACE_VERTICAL", nTInt};
constexpr PropDef PropSelectorInsertTop{"AN_INSERT_TOP", nTSelect, "S_YES,S_NO"};

} // namespace

struct SelectorWidget::Table
{
    static constexpr auto props = PropTable<SelectorWidget>({
        {PropDim, "300,250", kPanel, [](auto& selector, auto&) { selector.MakeGrid(); }},
        {PropPos, "0,0"},
        {PropVisible, nYes},
        {PropState, nEnabled, [](auto& selector, auto& value) { selector.SetAllItems(nState, value); }},
        {PropFillColor, "ColButton"},
        {PropTooltipText, "\\Ein SelectorTooltip"},
        {PropSelectorItemClass, nCButton, kOwnCode},
        {PropSelectorItemInit, "", kOwnCode},
        {PropSelectorItemDim, "90,90", [](auto& selector, auto&) { selector.MakeGrid(); }},
        {PropSelectorItemNbHorizontal, "0",
         [](auto& selector) { return std::to_string(selector.m_grid.columns); }},
        {PropSelectorItemNbVertical, "0",
         [](auto& selector) { return std::to_string(selector.Room().items); }},
        {PropSelectorParticalItem, nNo, [](auto& selector) { return selector.Room().partial ? nYes : nNo; }},
        // For the next change of a size or a space
        {PropSelectorSpaceFixed, nNo,
         [](auto& selector, auto& value) { selector.m_sizes.isFixed = value != nNo; }},
        {PropSelectorSpaceHorizontal, "20",
         [](auto& selector, auto& value) {
             DtInt::StrToValue(value, selector.m_sizes.spaceHorizontal);
             selector.MakeGrid();
         }},
        {PropSelectorSpaceVertical, "20",
         [](auto& selector, auto& value) {
             DtInt::StrToValue(value, selector.m_sizes.spaceVertical);
             selector.MakeGrid();
         }},
        {PropSelectorRefresh, nYes, kOwnCode},
        {PropSelectorInsertTop, nNo,
         [](auto& selector, auto& value) {
             selector.m_insertTop = value != nNo;
             selector.LayOut();
         }},
    });
};

constinit const WidgetDscr SelectorWidget::Dscr{
    .className = "WC_SELECTOR",
    .create = CreateWidget<SelectorWidget>,
    .props = Table::props,
    .comms = kComms,
    .quietCallbacks = kRoomCallbacks,
    .logName = "Selector",
};

SelectorWidget::SelectorWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name)
    : ItemSelector(dscr, owner, name, "SelectorItemBuffer")
{
}

void SelectorWidget::MakeGrid()
{
    m_sizes.area = GetDim();
    m_sizes.item = GetItemDim();
    m_grid = selector_layout::CalcGrid(m_sizes);
    LayOut();
}

selector_layout::Room SelectorWidget::Room() const
{
    return selector_layout::CalcRoom(m_sizes.area.h, m_sizes.item.h, m_grid.verticalGap);
}

std::optional<Dim> SelectorWidget::GetView() const
{
    // Items that overlap cover each other in the order in which they were made.
    if (m_sizes.isFixed && m_sizes.spaceHorizontal < 0)
        return {};
    return GetDim();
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
