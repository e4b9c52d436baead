#include "widgets/selectors/winsselector.h"

#include "foundation/data_typ.h"
#include "widgets/class_rows.h"

namespace {

constexpr PropDef PropInsSelRectangleButton{"AN_REC_BUTTON", nTSelect, "S_YES,S_NO"};
constexpr PropDef PropInsSelRectangleHeight{"AN_REC_HEIGHT", nTInt};
constexpr PropDef PropInsSelRectangleColor{"AN_COLOR_RECTANGLE", nTColor};
constexpr PropDef PropInsSelRectangleImage{"AN_REC_ICON", nTIcon};
constexpr PropDef PropInsSelRectangleSelectable{"AN_REC_SELECTABLE", nTSelect, "S_YES,S_NO"};
constexpr PropDef PropInsSelItemOffsetVertikal{"AN_VER_ITEM_OFFSET", nTInt};
constexpr PropDef PropInsSelInsertPos{"AN_INSERT_POSITION", nTMbText};
constexpr PropDef PropInsSelSpaceHeight{"AN_SPACE_HEIGHT", nTInt};

constexpr CbDef CbInsSelector{"EV_INSSELECTOR_INSERT"};
constexpr CbDef kCallbacks[] = {CbInsSelector};

constexpr CbDef kButtonCallbacks[] = {CbGuiPressed, CbGuiActivated};

} // namespace

struct InsSelectorWidget::Table
{
    static constexpr auto props = PropTable<InsSelectorWidget>({
        {PropDim, "300,250", kPanel,
         [](auto& selector, auto&) {
             selector.PlaceRectangle();
             selector.LayOut();
         }},
        {PropPos, "0,0"},
        {PropVisible, nYes},
        {PropState, nEnabled,
         [](auto& selector, auto& value) {
             selector.m_state = value;
             selector.ShowRectangleState();
             selector.SetAllItems(nState, value);
         }},
        {PropFillColor, "ColButton"},
        {PropTooltipText, "\\Ein InsSelectorTooltip"},
        {PropInsSelRectangleButton, nYes,
         [](auto& selector, auto& value) {
             if (const bool isButton = value != nNo; isButton != selector.m_isButton)
                 selector.MakeRectangle(isButton);
         }},
        {PropInsSelRectangleHeight, "40",
         [](auto& selector, auto& value) {
             DtInt::StrToValue(value, selector.m_height);
             selector.PlaceRectangle();
         }},
        {PropInsSelRectangleColor, "212,208,200",
         [](auto& selector, auto& value) {
             selector.m_color = value;
             SetPart(selector.m_rectangle, nFillColor, value);
         }},
        {PropInsSelRectangleImage, "",
         [](auto& selector, auto& value) {
             selector.m_icon = value;
             SetPart(selector.m_rectangle, nIcon, value);
         }},
        {PropInsSelRectangleSelectable, nNo,
         [](auto& selector, auto& value) {
             selector.m_isSelectable = value != nNo;
             if (selector.m_isButton)
                 selector.ShowRectangleState();
         }},
        {PropSelectorItemClass, nCButton, kOwnCode},
        {PropSelectorItemInit, "", kOwnCode},
        // The rectangle is as wide as an item.
        {PropSelectorItemDim, "90,90", [](auto& selector, auto&) { selector.PlaceRectangle(); }},
        {PropSelectorItemNbHorizontal, "0", [](auto&) { return "1"; }},
        {PropSelectorItemNbVertical, "0",
         [](auto& selector) { return std::to_string(2 * selector.Column().RoomAbove().items); }},
        {PropInsSelItemOffsetVertikal, "0",
         [](auto& selector) { return std::to_string(selector.Column().RoomAbove().items); }},
        {PropSelectorParticalItem, nNo,
         [](auto& selector) { return selector.Column().RoomAbove().partial ? nYes : nNo; }},
        {PropInsSelInsertPos, "",
         [](auto& selector) { return selector.m_askedItem.value_or(selector.m_viewItem); }},
        {PropInsSelSpaceHeight, "10",
         [](auto& selector, auto& value) { DtInt::StrToValue(value, selector.m_space); }},
        {PropSelectorRefresh, nYes, kOwnCode},
    });
};

constinit const WidgetDscr InsSelectorWidget::Dscr{
    .className = "WC_INS_SELECTOR",
    .create = CreateWidget<InsSelectorWidget>,
    .props = Table::props,
    .comms = kComms,
    .callbacks = kCallbacks,
    .quietCallbacks = kRoomCallbacks,
    .logName = "insselector",
};

InsSelectorWidget::InsSelectorWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name)
    : ItemSelector(dscr, owner, name, "InsSelectorWidget")
{
    MakeRectangle(false);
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
