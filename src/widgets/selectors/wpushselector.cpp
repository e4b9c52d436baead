#include "widgets/selectors/wpushselector.h"

#include "foundation/data_typ.h"
#include "widgets/class_rows.h"

#include <algorithm>
#include <utility>

using namespace selector_layout;

namespace {

constexpr PropDef PropPushSelectorItemAlignment{"AN_ITEM_ALIGN", nTSelect,
                                                "S_ITEM_LEFT_UP,S_ITEM_CENTER,S_ITEM_RIGHT_DOWN"};
constexpr PropDef PropPushSelectorSpace{"AN_SPACE", nTInt};
constexpr PropDef PropPushSelectorScrollPage{"AN_SCROLL_PAGE", nTSelect, "S_YES,S_NO"};

constexpr int kButtonSpace = 10; // on both sides of a button

} // namespace

struct PushSelectorWidget::Table
{
    static constexpr auto props = PropTable<PushSelectorWidget>({
        {PropDim, "600,150", kPanel, [](auto& selector, auto&) { selector.LayOut(); }},
        {PropPos, "0,0"},
        {PropVisible, nYes},
        {PropState, nEnabled,
         [](auto& selector, auto& value) {
             selector.m_state = value;
             selector.ShowButtonStates();
         }},
        {PropFillColor, "ColButton", kPanelAndParts},
        {PropStepUpImage, "", kOwnCode},
        {PropStepUpActivImage, "", kOwnCode},
        {PropStepDownImage, "", kOwnCode},
        {PropStepDownActivImage, "", kOwnCode},
        {PropStepLeftImage, "", kOwnCode},
        {PropStepLeftActivImage, "", kOwnCode},
        {PropStepRightImage, "", kOwnCode},
        {PropStepRightActivImage, "", kOwnCode},
        {PropStepAlignment, "S_HORIZONTAL",
         [](auto& selector, auto& value) { selector.m_buttons.SetVertical(value == nVertical); }},
        {PropSelectorItemClass, nCButton, kOwnCode},
        {PropSelectorItemInit, "", kOwnCode},
        {PropSelectorItemDim, "90,90", [](auto& selector, auto&) { selector.LayOut(); }},
        {PropPushSelectorItemAlignment, "S_ITEM_LEFT_UP",
         [](auto& selector, auto& value) { selector.Align(value); }},
        {PropPushSelectorSpace, "10",
         [](auto& selector, auto& value) {
             DtInt::StrToValue(value, selector.m_space);
             selector.LayOut();
         }},
        {PropSelectorRefresh, nYes, kOwnCode},
        {PropPushSelectorScrollPage, nNo,
         [](auto& selector, auto& value) { selector.m_scrollsPages = value != nNo; }},
        {PropTooltipText, "\\Ein PushSelectorTooltip"},
    });
};

constinit const WidgetDscr PushSelectorWidget::Dscr{
    .className = "WC_PUSH_SELECTOR",
    .create = CreateWidget<PushSelectorWidget>,
    .props = Table::props,
    .comms = kComms,
    .logName = "PushSelector",
};

PushSelectorWidget::PushSelectorWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name)
    : ItemSelector(dscr, owner, name, "PushSelectorWidget"), m_area(AddInnerContainer()), m_buttons(*this)
{
}

void PushSelectorWidget::PropValSet(const PropDef& prop, const std::string& value)
{
    m_buttons.SetIcon(prop, value);
    ItemSelector::PropValSet(prop, value);
}

void PushSelectorWidget::Align(const std::string& side)
{
    m_align = side == "S_ITEM_LEFT_UP"  ? RowAlign::Start
              : side == "S_ITEM_CENTER" ? RowAlign::Centre
                                        : RowAlign::End;
    m_position = 0;
    m_endsList = false;
    LayOut();
}

void PushSelectorWidget::ButtonPressed(const std::string& source, const std::string& event)
{
    if (const auto side = m_buttons.PartCallback(source, event))
        Scroll((*side == StepButtons::RightDown) != (m_align == RowAlign::End));
}

void PushSelectorWidget::Scroll(bool isOnward)
{
    const Number step = m_scrollsPages ? m_page : 1;
    if (!isOnward)
        m_position = std::max<Number>(m_position - step, 0);
    else if (m_position + m_visible < Count())
        m_position += step;
    LayOut();
}

void PushSelectorWidget::BeforeRemoval(std::size_t position)
{
    if (m_position > 0 && static_cast<Number>(position) < m_position + m_visible) {
        --m_position;
        m_endsList = true;
    }
}

void PushSelectorWidget::OnLayOut()
{
    const bool endsList = std::exchange(m_endsList, false);
    if (!CanPlace())
        return;
    const Dim dim = GetDim(), item = GetItemDim();
    const bool isVertical = m_buttons.IsVertical();
    const int across = isVertical ? dim.w : dim.h, itemAcross = isVertical ? item.w : item.h;
    Row row{isVertical ? dim.h : dim.w, isVertical ? item.h : item.w, m_space, m_align};

    const bool areButtonsNeeded = !row.HasRoomFor(Count());
    PlaceButtons(areButtonsNeeded);
    const int margin = areButtonsNeeded ? kStepButton + 2 * kButtonSpace : 0;
    row.length -= 2 * margin;
    const Point size = Turned(row.length, across);
    PlacePart(m_area, {Turned(margin, 0), {size.x, size.y}});

    if (!areButtonsNeeded)
        m_position = 0;
    else if (endsList || m_position >= Count())
        m_position = LastWindow(row, Count());
    const RowWindow window = CalcWindow(row, Count() - m_position);
    m_visible = window.visible;
    m_page = PageStep(row);
    ShowButtonStates();
    PlaceItems([=, this, first = m_position](std::size_t position) -> std::optional<Rect> {
        const Number place = static_cast<Number>(position) - first;
        if (place < 0 || place >= window.visible)
            return {};
        return Rect(Turned(window.Place(row, place), (Number(across) - itemAcross) / 2), item);
    });
}

void PushSelectorWidget::PlaceButtons(bool areNeeded)
{
    const Dim dim = GetDim();
    const bool isVertical = m_buttons.IsVertical();
    const Number length = isVertical ? dim.h : dim.w;
    const Number across = (Number(isVertical ? dim.w : dim.h) - kStepButton) / 2;
    m_buttons.Set(StepButtons::LeftUp, nPosition, Turned(kButtonSpace, across).GetString());
    m_buttons.Set(StepButtons::RightDown, nPosition,
                  Turned(length - kStepButton - kButtonSpace, across).GetString());
    m_buttons.SetVisible(StepButtons::LeftUp, areNeeded);
    m_buttons.SetVisible(StepButtons::RightDown, areNeeded);
}

// What can't be scrolled any further is disabled.
void PushSelectorWidget::ShowButtonStates()
{
    const auto onward = m_align == RowAlign::End ? StepButtons::LeftUp : StepButtons::RightDown;
    const auto back = m_align == RowAlign::End ? StepButtons::RightDown : StepButtons::LeftUp;
    m_buttons.Set(onward, nState, m_position + m_visible < Count() ? m_state : nDisabled);
    m_buttons.Set(back, nState, m_position > 0 ? m_state : nDisabled);
}

Point PushSelectorWidget::Turned(Number along, Number across) const
{
    return m_buttons.IsVertical() ? LimitedPoint(across, along) : LimitedPoint(along, across);
}
