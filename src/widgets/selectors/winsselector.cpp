#include "widgets/selectors/winsselector.h"

#include "foundation/data_typ.h"

namespace {

constexpr PropDef PropInsSelRectangleButton{"AN_REC_BUTTON", nTSelect, "S_YES,S_NO"};
constexpr PropDef PropInsSelRectangleHeight{"AN_REC_HEIGHT", nTInt};
constexpr PropDef PropInsSelRectangleColor{"AN_COLOR_RECTANGLE", nTColor};
constexpr PropDef PropInsSelRectangleImage{"AN_REC_ICON", nTIcon};
constexpr PropDef PropInsSelRectangleSelectable{"AN_REC_SELECTABLE", nTSelect, "S_YES,S_NO"};
constexpr PropDef PropInsSelItemOffsetVertikal{nVerItemOffset, nTInt};
constexpr PropDef PropInsSelInsertPos{"AN_INSERT_POSITION", nTMbText};
constexpr PropDef PropInsSelSpaceHeight{"AN_SPACE_HEIGHT", nTInt};

constexpr auto kProps = PropTable({
    {PropDim, "300,250"},
    {PropPos, "0,0"},
    {PropVisible, nYes},
    {PropState, nEnabled, kOwnCode},
    {PropFillColor, "ColButton"},
    {PropTooltipText, "\\Ein InsSelectorTooltip"},
    {PropInsSelRectangleButton, nYes, kOwnCode},
    {PropInsSelRectangleHeight, "40", kOwnCode},
    {PropInsSelRectangleColor, "212,208,200", kOwnCode},
    {PropInsSelRectangleImage, "", kOwnCode},
    {PropInsSelRectangleSelectable, nNo, kOwnCode},
    {PropSelectorItemClass, nCButton, kOwnCode},
    {PropSelectorItemInit, "", kOwnCode},
    {PropSelectorItemDim, "90,90", kOwnCode},
    {PropSelectorItemNbHorizontal, "0", kOwnCode},
    {PropSelectorItemNbVertical, "0", kOwnCode},
    {PropInsSelItemOffsetVertikal, "0", kOwnCode},
    {PropSelectorParticalItem, nNo, kOwnCode},
    {PropInsSelInsertPos, "", kOwnCode},
    {PropInsSelSpaceHeight, "10", kOwnCode},
    {PropSelectorRefresh, nYes, kOwnCode},
});

constexpr CbDef CbInsSelector{"EV_INSSELECTOR_INSERT"};
constexpr CbDef kCallbacks[] = {CbInsSelector};

constexpr CbDef kButtonCallbacks[] = {CbGuiPressed, CbGuiActivated};

} // namespace

constinit const WidgetDscr InsSelectorWidget::Dscr{
    .className = nCInsSelector,
    .create = CreateWidget<InsSelectorWidget>,
    .props = kProps,
    .comms = kItemSelectorComms,
    .callbacks = kCallbacks,
    .logName = "insselector",
};

InsSelectorWidget::InsSelectorWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name)
    : ItemSelector(dscr, owner, name, "InsSelectorWidget")
{
    MakeRectangle(false);
}

void InsSelectorWidget::PropValSet(const PropDef& prop, const std::string& value)
{
    ItemSelector::PropValSet(prop, value);
    if (prop == PropState) {
        m_state = value;
        ShowRectangleState();
        ForEachItem([&value](WidgetBase& item, std::size_t) { item.PropSet(nState, value); });
    } else if (prop == PropInsSelRectangleButton) {
        if (const bool isButton = value != nNo; isButton != m_isButton)
            MakeRectangle(isButton);
    } else if (prop == PropInsSelRectangleColor) {
        m_color = value;
        SetPart(m_rectangle, nFillColor, value);
    } else if (prop == PropInsSelRectangleImage) {
        m_icon = value;
        SetPart(m_rectangle, nIcon, value);
    } else if (prop == PropInsSelRectangleSelectable) {
        m_isSelectable = value != nNo;
        if (m_isButton)
            ShowRectangleState();
    } else if (prop == PropInsSelRectangleHeight) {
        DtInt::StrToValue(value, m_height);
        PlaceRectangle();
    } else if (prop == PropInsSelSpaceHeight) {
        DtInt::StrToValue(value, m_space);
    } else if (prop == PropSelectorItemDim) {
        PlaceRectangle(); // as wide as an item
    } else if (prop == PropDim) {
        PlaceRectangle();
        LayOut();
    }
}

bool InsSelectorWidget::PropValGet(const PropDef& prop, std::string& value)
{
    const auto room = Column().RoomAbove();
    if (prop == PropSelectorItemNbHorizontal)
        value = "1";
    else if (prop == PropSelectorItemNbVertical)
        value = std::to_string(2 * room.items);
    else if (prop == PropInsSelItemOffsetVertikal)
        value = std::to_string(room.items);
    else if (prop == PropSelectorParticalItem)
        value = room.partial ? nYes : nNo;
    else if (prop == PropInsSelInsertPos)
        value = m_askedItem.value_or(m_viewItem);
    else
        return ItemSelector::PropValGet(prop, value);
    return true;
}

// The list may move on while a finger is down: the place that was touched counts, or none when the item below
// it has gone.
void InsSelectorWidget::ButtonPressed(const std::string&, const std::string& event)
{
    if (event == nCBPressed) {
        m_touchedItem = m_viewItem;
        return;
    }
    if (!m_touchedItem.empty() && FindItem(m_touchedItem) == Items().size())
        return;
    const auto alive = Alive();
    m_askedItem = m_touchedItem;
    LocalCallback(CbInsSelector.name);
    if (!alive.expired())
        m_askedItem.reset();
}

selector_layout::InsertColumn InsSelectorWidget::Column() const
{
    return {GetDim(), {GetItemDim().w, m_height}, GetItemDim(), m_space};
}

void InsSelectorWidget::OnLayOut()
{
    if (!CanPlace())
        return;
    PlaceItems([this, below = FindItem(m_viewItem)](std::size_t position) {
        return Rect(Column().ItemPlace(position, below), GetItemDim());
    });
}

// One that is made while the selector shows appears at the next showing.
void InsSelectorWidget::MakeRectangle(bool isButton)
{
    RemovePassingPart(m_rectangle);
    m_isButton = isButton;
    m_rectangle = isButton ? AddPassingPart(nCButton, "RectButton", {}, kButtonCallbacks)
                           : AddPassingPart(nCLabel, "RectLabel", {{nHorizAlignment, nAlignTextCenter}});
    SetPart(m_rectangle, nLabelMode, nLmImageOnly);
    SetPart(m_rectangle, nFillColor, m_color);
    SetPart(m_rectangle, nIcon, m_icon);
    ShowRectangleState();
    PlaceRectangle();
}

void InsSelectorWidget::PlaceRectangle()
{
    const selector_layout::InsertColumn column = Column();
    PlacePart(m_rectangle, {column.RectanglePlace(), column.rectangle});
}

void InsSelectorWidget::ShowRectangleState()
{
    SetPart(m_rectangle, nState, m_state == nEnabled && !m_isSelectable ? nDisabled : m_state);
}
