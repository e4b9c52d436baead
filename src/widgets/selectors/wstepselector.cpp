#include "widgets/selectors/wstepselector.h"

#include "foundation/data_typ.h"
#include "foundation/utils.h"
#include "widgets/class_rows.h"
#include "widgets/selectors/selector_layout.h"

#include <algorithm>
#include <utility>

namespace {

constexpr PropDef PropStepSelectorShowSpecification{
    "AN_SPECIFICATION", nTSelect,
    "S_NO,S_SPECI_LEFT_UP,S_SPECI_RIGHT_DOWN,S_SPECI_NO_LEFT_UP,S_SPECI_NO_RIGHT_DOWN,S_SPECI_LEFT_UP_LEFT_"
    "UP,"
    "S_SPECI_LEFT_UP_RIGHT_DOWN,S_SPECI_RIGHT_DOWN_LEFT_UP,S_SPECI_RIGHT_DOWN_RIGHT_DOWN"};
constexpr PropDef PropStepSelectorMode{"AN_SELECTOR_MODE", nTSelect};
constexpr PropDef PropStepSelectorSpecificationCircleColor{"AN_COLOR_CIRCLE", nTColor};
constexpr PropDef PropStepSelectorItemFont{"AN_ITEM_FONT", nTFont};
constexpr PropDef PropStepSelectorItemColor{"AN_ITEM_COLOR", nTColor};
constexpr PropDef PropStepSelectorSelectable{nSelectable, nTSelect, "S_YES,S_NO"};
constexpr PropDef PropStepSelectorSelectItem{"AN_SEL_ITEM", nTMbText};
constexpr PropDef PropStepSelectorButtonAlwaysExist{"AN_SELBUTTON_ALWAYS", nTSelect, "S_YES,S_NO"};
constexpr PropDef PropStepSelectorTurnInCycle{"AN_TURN_IN_CYCLE", nTSelect, "S_YES,S_NO"};
constexpr PropDef PropStepSelectorSpecificationBorder{"AN_SPECIFICATION_BORDER", nTSelect, "S_YES,S_NO"};

constexpr int kItem = 0, kSpecification = 3; // the buttons stand between them

constexpr CommDef CommStepSelectorSetInsPosition{"CN_SET_INS_POS"}; // the next item comes behind this one
constexpr CommDef CommStepSelectorAddItem{nAddItem};                // name, label mode, icon, text
constexpr CommDef CommStepSelectorRemoveItem{nRemoveItem};
constexpr CommDef CommStepSelectorRemoveAll{nRemoveAll};
constexpr CommDef CommStepSelectorSelectItem{nSelectItem}; // name, or name and 0 or 1
constexpr CommDef CommStepSelectorStateItem{nStateItem};   // name, state

constexpr CbDef CbStepSelector{"EV_STEPSELECTOR_SEL_CHG"};
constexpr CbDef kCallbacks[] = {CbStepSelector};

// The kinds of "AN_SPECIFICATION" from 1 on; any other text is kind 0.
constexpr std::string_view kSpecifications[] = {"S_SPECI_LEFT_UP",
                                                "S_SPECI_RIGHT_DOWN",
                                                "S_SPECI_NO_LEFT_UP",
                                                "S_SPECI_NO_RIGHT_DOWN",
                                                "S_SPECI_LEFT_UP_LEFT_UP",
                                                "S_SPECI_LEFT_UP_RIGHT_DOWN",
                                                "S_SPECI_RIGHT_DOWN_LEFT_UP",
                                                "S_SPECI_RIGHT_DOWN_RIGHT_DOWN"};

int SpecificationKind(const std::string& text)
{
    const auto found = std::ranges::find(kSpecifications, text);
    return found == std::end(kSpecifications) ? 0 : static_cast<int>(found - kSpecifications) + 1;
}

} // namespace

struct StepSelectorWidget::Table
{
    static constexpr auto props = PropTable<StepSelectorWidget>({
        {PropDim, "10,10", kPanel,
         [](auto& selector, auto& value) {
             Dt2Ints::StrToValue(value, selector.m_dim.w, selector.m_dim.h);
             selector.LayOut();
         }},
        {PropPos, "0,0"},
        {PropVisible, nYes},
        {PropState, nEnabled, kSpecification,
         [](auto& selector, auto& value) {
             selector.m_state = value;
             selector.ShowItemState();
             selector.m_buttons.SetBoth(nState, value);
         }},
        {PropFillColor, "ColButton", kPanel,
         [](auto& selector, auto& value) {
             selector.m_buttons.SetBoth(nFillColor, value);
             SetPart(selector.m_specification, nFillColor, value);
         }},
        {PropTooltipText, kDefaultTooltip},
        {PropStepAlignment, nVertical,
         [](auto& selector, auto& value) { selector.m_buttons.SetVertical(value == nVertical); }},
        {PropStepUpImage, "", kOwnCode},
        {PropStepUpActivImage, "", kOwnCode},
        {PropStepDownImage, "", kOwnCode},
        {PropStepDownActivImage, "", kOwnCode},
        {PropStepLeftImage, "", kOwnCode},
        {PropStepLeftActivImage, "", kOwnCode},
        {PropStepRightImage, "", kOwnCode},
        {PropStepRightActivImage, "", kOwnCode},
        {PropStepSelectorShowSpecification, "S_SPECI_RIGHT_DOWN",
         [](auto& selector, auto& value) {
             selector.m_specificationKind = SpecificationKind(value);
             selector.LayOut();
         }},
        {PropStepSelectorMode, nLmTextOnly,
         [](auto& selector, auto& value) {
             SetPart(selector.m_specification, nLabelMode, value == "S_TEXT_CIRCLE" ? nLmTextOnly : value);
             selector.LayOut();
         }},
        {PropAutoText, "", kSpecification},
        {PropFont, "helv12", kSpecification},
        {PropIcon, "", kSpecification},
        {PropStepSelectorSpecificationCircleColor, "ColRed"},
        {PropStepSelectorItemFont, "helv12", kItem, nFont},
        {PropStepSelectorItemColor, "ColWhite", kItem, nFillColor},
        {PropStepSelectorSelectable, nYes,
         [](auto& selector, auto& value) {
             selector.m_isSelectable = value != nNo;
             if (!selector.m_isSelectable)
                 selector.m_buttons.ShowAtRest(); // the end of a press is no longer heard
         }},
        {PropStepSelectorSelectItem, "", [](auto& selector, auto& value) { selector.SelectItem(value); },
         [](auto& selector) { return selector.GetSelected(); }},
        {PropStepSelectorButtonAlwaysExist, nNo,
         [](auto& selector, auto& value) {
             selector.m_alwaysHasButtons = value != nNo;
             selector.ShowButtons();
         }},
        {PropStepSelectorTurnInCycle, nNo,
         [](auto& selector, auto& value) {
             selector.m_turnsInCycle = value != nNo;
             selector.ShowButtons();
         }},
        {PropStepSelectorSpecificationBorder, nYes},
    });
    static constexpr auto comms = CommTable<StepSelectorWidget>({
        {CommStepSelectorSetInsPosition,
         [](auto& selector, auto& name) { selector.SetInsertPosition(name); }},
        {CommStepSelectorAddItem, [](auto& selector, auto& text) { selector.InsertItem(text); }},
        {CommStepSelectorRemoveItem, [](auto& selector, auto& name) { selector.RemoveItems(name); }},
        {CommStepSelectorRemoveAll, [](auto& selector, auto&) { selector.RemoveAllItems(); }},
        {CommStepSelectorSelectItem, [](auto& selector, auto& text) { selector.SelectItem(text); }},
        {CommStepSelectorStateItem, [](auto& selector, auto& text) { selector.SetItemState(text); }},
    });
};

constinit const WidgetDscr StepSelectorWidget::Dscr{
    .className = "WC_STEP_SELECTOR",
    .create = CreateWidget<StepSelectorWidget>,
    .props = Table::props,
    .comms = Table::comms,
    .callbacks = kCallbacks,
    .logName = "StepSelector",
};

StepSelectorWidget::StepSelectorWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name)
    : OpaqueContainerWidget(dscr, owner, name),
      m_item(AddPart(nCLabel, "", {{nHorizAlignment, nAlignTextCenter}, {nAutoText, ""}})), m_buttons(*this),
      m_specification(AddPart(nCLabel, "", {{nHorizAlignment, nAlignTextCenter}}))
{
}

void StepSelectorWidget::PropValSet(const PropDef& prop, const std::string& value)
{
    OpaqueContainerWidget::PropValSet(prop, value);
    m_buttons.SetIcon(prop, value);
}

void StepSelectorWidget::SetInsertPosition(const std::string& name)
{
    m_insertPosition = name.empty() ? 0 : Count();
    for (int i = 0; i < Count() && !name.empty(); ++i)
        if (m_items[i].name == name)
            m_insertPosition = i + 1;
}

void StepSelectorWidget::InsertItem(const std::string& param)
{
    FieldReader fields(param);
    Item item;
    item.name = fields.Text();
    item.labelMode = fields.Text(item.labelMode);
    item.icon = fields.Text();
    item.text = fields.Text();

    const int position = std::min(m_insertPosition, Count());
    if (m_position >= position && m_position < Count())
        ++m_position; // stays on its item
    m_items.insert(m_items.begin() + position, item);
    m_insertPosition = Count(); // for this one only
    ShowButtons();
}

void StepSelectorWidget::RemoveItems(const std::string& name)
{
    for (int i = 0; i < Count();) {
        if (m_items[i].name != name) {
            ++i;
            continue;
        }
        m_isAnswered |= i == m_position;
        m_items.erase(m_items.begin() + i);
        if (i < m_insertPosition)
            --m_insertPosition;
        if (i < m_position || (i == m_position && i == Count() && i > 0))
            --m_position;
    }
    ShowButtons();
}

void StepSelectorWidget::RemoveAllItems()
{
    m_items.clear();
    m_insertPosition = 0;
    m_position = 0;
    m_isAnswered = true; // the next selection doesn't refuse a new item
    ShowButtons();
}

void StepSelectorWidget::SelectItem(const std::string& param)
{
    FieldReader fields(param);
    const std::string name = fields.Text();
    if (fields.Text() == "0")
        return; // another item is going to be named
    const auto last = std::find_if(m_items.rbegin(), m_items.rend(),
                                   [&name](const Item& item) { return item.name == name; });
    if (name != m_shown.name)
        for (Item& item : m_items)
            item.isRefused = false;
    if (!std::exchange(m_isAnswered, true) && m_position >= 0 && m_position < Count())
        m_items[m_position].isRefused = m_items[m_position].name != name;
    m_position = static_cast<int>(m_items.rend() - last) - 1;
    m_shown = last == m_items.rend() ? Item() : *last;
    SetPart(m_item, nLabelMode, m_shown.labelMode);
    SetPart(m_item, nAutoText, m_shown.text);
    SetPart(m_item, nIcon, m_shown.icon);
    ShowItemState();
    ShowButtons();
}

std::string StepSelectorWidget::GetSelected() const
{
    return m_position >= 0 && m_position < Count() ? m_items[m_position].name : "";
}

void StepSelectorWidget::SetItemState(const std::string& param)
{
    FieldReader fields(param);
    const std::string name = fields.Text(), state = fields.Text(nEnabled);
    for (Item& item : m_items)
        if (item.name == name)
            item.state = state;
    if (m_shown.name == name)
        m_shown.state = state;
    ShowItemState();
}

void StepSelectorWidget::ButtonPressed(const std::string& source, const std::string& event)
{
    if (!m_isSelectable)
        return;
    if (const auto side = m_buttons.PartCallback(source, event))
        Step(*side);
}

// The item itself changes when the machine has taken the choice.
void StepSelectorWidget::Step(StepButtons::Side side)
{
    const auto next = FindNext(m_position, side);
    if (!next)
        return;
    const auto isOutOfReach = [this](int position) {
        return m_items[position].isRefused && m_items[position].state != nEnabled;
    };
    auto reachable = next;
    for (int i = 0; i < Count() && reachable && isOutOfReach(*reachable); ++i)
        reachable = FindNext(*reachable, side);
    // With nothing else on that side it is asked for once more.
    const bool hasOther = reachable && *reachable != m_position && !isOutOfReach(*reachable);
    m_position = hasOther ? *reachable : *next;
    m_isAnswered = false;
    LocalCallback(CbStepSelector.name);
}

std::optional<int> StepSelectorWidget::FindNext(int position, StepButtons::Side side) const
{
    const int last = Count() - 1;
    const bool isBack = side == StepButtons::LeftUp;
    if (isBack ? position > 0 : position < last)
        return position + (isBack ? -1 : 1);
    if (m_turnsInCycle && last >= 0)
        return isBack ? last : 0;
    return {};
}

void StepSelectorWidget::ShowItemState()
{
    SetPart(m_item, nState, m_state == nEnabled ? m_shown.state : m_state);
}

void StepSelectorWidget::ShowButtons()
{
    const bool areBothShown = m_alwaysHasButtons || m_turnsInCycle;
    m_buttons.SetVisible(StepButtons::LeftUp, areBothShown || m_position > 0);
    m_buttons.SetVisible(StepButtons::RightDown, areBothShown || m_position < Count() - 1);
}

void StepSelectorWidget::OnLayOut()
{
    const auto places = selector_layout::CalcStepPlaces(m_dim, m_buttons.IsVertical(), m_specificationKind);
    PlacePart(m_item, places.item);
    m_buttons.Set(StepButtons::LeftUp, nPosition, places.leftUp.GetString());
    m_buttons.Set(StepButtons::RightDown, nPosition, places.rightDown.GetString());
    if (places.specification)
        PlacePart(m_specification, *places.specification);
    SetPart(m_specification, nVisible, places.specification ? nYes : nNo);
}
