#include "widgets/selectors/whistory.h"

#include "foundation/data_typ.h"
#include "foundation/utils.h"
#include "widget/widget_props.h"
#include "widgets/class_rows.h"
#include "widgets/selectors/selector_layout.h"

#include <algorithm>
#include <vector>

namespace {

constexpr PropDef PropHistoryArrowImage{"AN_ARROW_ICON", nTIcon};
constexpr PropDef PropHistorySpace{"AN_SPACE", nTInt};

constexpr CommDef CommHistoryPush{"CN_PUSH"}; // an icon
constexpr CommDef CommHistoryPop{"CN_POP"};
constexpr CommDef CommHistorySet{"CN_SET"}; // several icons, which come to those that are there
constexpr CommDef CommHistoryClear{"CN_CLEAR"};

constexpr int kMargin = 2;

// Steps and arrows take turns.
bool IsArrow(std::size_t position)
{
    return position % 2 == 1;
}

} // namespace

struct HistoryWidget::Table
{
    static constexpr auto props = PropTable<HistoryWidget>({
        {PropDim, "10,10", kPanelAndParts,
         [](auto& history, auto& value) {
             int width = 0;
             Dt2Ints::StrToValue(value, width, history.m_height);
             history.LayOut();
         }},
        {PropPos, "0,0"},
        {PropVisible, nYes},
        {PropState, nEnabled},
        // An ordinary colour name; the next steps have it, too.
        {PropFillColor, "Transparent", kPanelAndParts,
         [](auto& history, auto& value) { history.m_color = value; }},
        {PropTooltipText, kDefaultTooltip},
        {PropHistoryArrowImage, "", [](auto& history, auto& value) { history.SetArrowIcon(value); }},
        {PropHistorySpace, "0",
         [](auto& history, auto& value) {
             DtInt::StrToValue(value, history.m_space);
             history.LayOut();
         }},
    });
    static constexpr auto comms = CommTable<HistoryWidget>({
        {CommHistoryPush, [](auto& history, auto& icon) { history.Push({FieldReader(icon).Text()}); }},
        {CommHistoryPop, [](auto& history, auto&) { history.Pop(); }},
        {CommHistorySet,
         [](auto& history, auto& text) {
             std::vector<std::string> icons;
             GetValueFromList(text, icons, cValListSep);
             history.Push(icons);
         }},
        {CommHistoryClear, [](auto& history, auto&) { history.RemoveAllItems(); }},
    });
};

constinit const WidgetDscr HistoryWidget::Dscr{
    .className = "WC_HISTORY",
    .create = CreateWidget<HistoryWidget>,
    .props = Table::props,
    .comms = Table::comms,
    .logName = "History",
};

HistoryWidget::HistoryWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name)
    : ItemContainer(dscr, owner, name)
{
    AddInnerContainer();
}

void HistoryWidget::SetArrowIcon(const std::string& icon)
{
    m_arrowIcon = icon;
    ForEachItem([&icon](WidgetBase& label, std::size_t position) {
        if (IsArrow(position))
            label.PropSet(nIcon, icon);
    });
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

// One without an icon has that of the step before.
void HistoryWidget::Push(const std::vector<std::string>& icons)
{
    std::string icon;
    for (const std::string& next : icons) {
        if (!next.empty())
            icon = next;
        if (!Items().empty())
            AddLabel(m_arrowIcon);
        AddLabel(icon);
    }
    LayOut();
}

void HistoryWidget::Pop()
{
    for (std::size_t labels = std::min<std::size_t>(Items().size(), 2); labels > 0; --labels)
        RemoveItem(Items().size() - 1);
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
