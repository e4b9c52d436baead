#include "widgets/selectors/whistory.h"

#include "foundation/data_typ.h"
#include "foundation/utils.h"
#include "widget/widget_props.h"
#include "widgets/selectors/selector_layout.h"

#include <algorithm>
#include <vector>

namespace {

constexpr PropDef PropHistoryArrowImage{"AN_ARROW_ICON", nTIcon};
constexpr PropDef PropHistorySpace{"AN_SPACE", nTInt};

constexpr auto kProps = PropTable({
    {PropDim, "10,10", kPanelAndParts},
    {PropPos, "0,0"},
    {PropVisible, nYes},
    {PropState, nEnabled},
    {PropFillColor, "Transparent", kPanelAndParts}, // an ordinary colour name
    {PropTooltipText, kDefaultTooltip},
    {PropHistoryArrowImage, "", kOwnCode},
    {PropHistorySpace, "0", kOwnCode},
});

constexpr CommDef CommHistoryPush{"CN_PUSH"}; // an icon
constexpr CommDef CommHistoryPop{"CN_POP"};
constexpr CommDef CommHistorySet{"CN_SET"}; // several icons, which come to those that are there
constexpr CommDef CommHistoryClear{"CN_CLEAR"};
constexpr CommDef kComms[] = {CommHistoryPush, CommHistoryPop, CommHistorySet, CommHistoryClear};

constexpr int kMargin = 2;

// Steps and arrows take turns.
bool IsArrow(std::size_t position)
{
    return position % 2 == 1;
}

} // namespace

constinit const WidgetDscr HistoryWidget::Dscr{
    .className = nCHistory,
    .create = CreateWidget<HistoryWidget>,
    .props = kProps,
    .comms = kComms,
    .logName = "History",
};

HistoryWidget::HistoryWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name)
    : ItemContainer(dscr, owner, name)
{
    AddInnerContainer();
}

void HistoryWidget::PropValSet(const PropDef& prop, const std::string& value)
{
    ItemContainer::PropValSet(prop, value);
    if (prop == PropDim) {
        int width = 0;
        Dt2Ints::StrToValue(value, width, m_height);
        LayOut();
    } else if (prop == PropFillColor) {
        m_color = value; // for the next steps
    } else if (prop == PropHistoryArrowImage) {
        m_arrowIcon = value;
        ForEachItem([&value](WidgetBase& label, std::size_t position) {
            if (IsArrow(position))
                label.PropSet(nIcon, value);
        });
    } else if (prop == PropHistorySpace) {
        DtInt::StrToValue(value, m_space);
        LayOut();
    }
}

void HistoryWidget::CommDo(const CommDef& command, const std::string& param)
{
    if (command == CommHistoryPush) {
        Push(FieldReader(param).Text());
        LayOut();
    } else if (command == CommHistoryPop) {
        for (std::size_t labels = std::min<std::size_t>(Items().size(), 2); labels > 0; --labels)
            RemoveItem(Items().size() - 1);
    } else if (command == CommHistorySet) {
        std::vector<std::string> icons;
        GetValueFromList(param, icons, cValListSep);
        std::string icon;
        for (const std::string& next : icons) {
            if (!next.empty())
                icon = next;
            Push(icon);
        }
        LayOut();
    } else if (command == CommHistoryClear) {
        RemoveAllItems();
    }
}

void HistoryWidget::OnLayOut()
{
    using selector_layout::Number;
    const Number side = Number(m_height) - 2 * kMargin;
    const Point dim = selector_layout::LimitedPoint(side, side);
    PlaceItems([&](std::size_t position) {
        const Number x = kMargin + static_cast<Number>(position) * (side + m_space);
        return Rect(selector_layout::LimitedPoint(x, kMargin), {dim.x, dim.y});
    });
}

void HistoryWidget::Push(const std::string& icon)
{
    if (!Items().empty())
        AddLabel(m_arrowIcon);
    AddLabel(icon);
}

void HistoryWidget::AddLabel(const std::string& icon)
{
    const std::size_t position = Items().size();
    AddItem(nCLabel, "item" + std::to_string(position), position,
            {{nDimension, "0,0"},
             {nFillColor, m_color},
             {nIcon, icon},
             {nHorizAlignment, nAlignTextCenter},
             {nLabelMode, nLmImageOnly},
             {nAutoZoom, IsArrow(position) ? nNo : nYes}});
}
