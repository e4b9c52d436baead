#include "widgets/charts/wzorlane.h"

#include "foundation/data_typ.h"
#include "widget/widget_props.h"
#include "widgets/charts/chart_names.h"
#include "widgets/class_rows.h"
#include "widgets/item_names.h"

namespace {

constexpr PropDef PropZOR_LaneAlignment{
    "AN_ALIGN", nTSelect, "S_LANE_ALIGN_LEFT,S_LANE_ALIGN_RIGHT,S_LANE_ALIGN_UP,S_LANE_ALIGN_DOWN"};
constexpr PropDef PropZOR_LaneArrowImage{"AN_ARROW_ICON", nTIcon};
constexpr PropDef PropZOR_LaneQualityPoints{nQualityPoints, nTInt, "0,32767"};

constexpr CommDef CommZOR_LaneQualityColor{nQualityColor};
constexpr CommDef CommZOR_LaneClear{nLaneClear};

constexpr CbDef kQuietCallbacks[] = {CbGuiResized};
constexpr CbDef kPainterCallbacks[] = {CbGuiPressed, CbGuiActivated};

constexpr char kArrow[] = "arrow1";
constexpr char kEmpty[] = "0xffffff"; // the colour of a point through which the ground is seen

const char* FillStyle(const std::string& colour)
{
    return colour == kEmpty ? nFillTransparent : nFillSolid;
}

} // namespace

struct ZorLaneWidget::Table
{
    // The alignment counts from the next showing or size on.
    static constexpr auto props = PropTable<ZorLaneWidget>({
        {PropDim, "10,10", kPanelAndParts, [](auto& lane, auto& value) { lane.Resize(value); }},
        {PropPos, "0,0"},
        {PropVisible, nYes},
        {PropFillColor, "ColButton", kPanelAndParts},
        {PropTooltipText, kDefaultTooltip},
        {PropZOR_LaneAlignment, nLaneAlignDown, [](auto& lane, auto& value) { lane.m_alignment = value; }},
        {PropZOR_LaneArrowImage, "",
         [](auto& lane, auto& value) {
             lane.m_arrowImage = value;
             lane.m_canvas.Modify(kArrow, nItemPainterModImage, {value});
         }},
        {PropZOR_LaneQualityPoints, "0", [](auto& lane) { return std::to_string(lane.m_colours.size()); }},
    });
    static constexpr auto comms = CommTable<ZorLaneWidget>({
        {CommZOR_LaneQualityColor, [](auto& lane, auto& colour) { lane.LaneQualityColor(colour); }},
        {CommZOR_LaneClear, [](auto& lane, auto&) { lane.ClearLane(); }},
    });
};

constinit const WidgetDscr ZorLaneWidget::Dscr{
    .className = "WC_ZOR_LANE",
    .create = CreateWidget<ZorLaneWidget>,
    .props = Table::props,
    .comms = Table::comms,
    .callbacks = kPressCallbacks,
    .quietCallbacks = kQuietCallbacks,
    .logName = "ZorLane",
};

ZorLaneWidget::Lane::Lane(const Dim& dim, const std::string& alignment)
{
    const bool isRow = alignment == nLaneAlignLeft || alignment == nLaneAlignRight;
    const int width = std::clamp(dim.w, 0, 30000), height = std::clamp(dim.h, 0, 30000);
    m_direction = isRow ? Direction::Horizontal : Direction::Vertical;
    m_beginsWithArrow = alignment != nLaneAlignLeft && alignment != nLaneAlignUp;
    m_breadth = isRow ? height : width;
    m_length = (isRow ? width : height) - m_breadth;
    m_diameter = 6 * m_breadth / 8;
    count = m_diameter < 1 ? std::max(m_length - 1, 0)
                           : std::max(m_length - m_diameter, 0) / (m_diameter + m_diameter / 6);
}

Rect ZorLaneWidget::Lane::PlacePoint(int index) const
{
    const int radius = m_diameter / 2;
    const int gap = (m_length - count * m_diameter) / (count + 1);
    const int start = m_beginsWithArrow ? m_breadth + 10 : 0;
    return PlaceAlong(m_direction, start + index * m_diameter + radius + gap * (index + 1), radius,
                      m_breadth / 2, radius);
}

Rect ZorLaneWidget::Lane::PlaceArrow() const
{
    return PlaceAlong(m_direction, m_beginsWithArrow ? 0 : m_length, m_breadth, 0, m_breadth);
}

ZorLaneWidget::ZorLaneWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name)
    : OpaqueContainerWidget(dscr, owner, name),
      m_canvas(AddPart(nCItemPainter, "", {{nDimension, "0,0"}}, kPainterCallbacks))
{
}

// Folded away, it keeps its points.
void ZorLaneWidget::Resize(const std::string& dim)
{
    if (!ReadWidgetDim(dim, m_dim) || m_beginsAnew || m_dim.w == 0 || m_dim.h == 0)
        return;
    const std::size_t before = m_colours.size();
    m_canvas.Clear();
    AddPoints();
    if (m_colours.size() != before)
        LocalCallback(nCBResized); // may end this widget
}

void ZorLaneWidget::OnPostActivate()
{
    if (std::exchange(m_beginsAnew, false))
        m_colours.clear();
    AddPoints();
}

void ZorLaneWidget::AddPoints()
{
    const Lane lane(m_dim, m_alignment);
    m_colours.resize(lane.count, kEmpty);
    for (int i = 0; i < lane.count; ++i)
        m_canvas.Add(
            std::to_string(i), nItemPainterTypeEllipse,
            {lane.PlacePoint(i), 0, m_colours[i], FillStyle(m_colours[i]), "0x000000", nLineSolid, 1});
    m_canvas.Add(kArrow, nItemPainterTypeImage, {lane.PlaceArrow(), m_arrowImage, nYes, nYes});
}

void ZorLaneWidget::ButtonPressed(const std::string&, const std::string& event)
{
    LocalCallback(event);
}

void ZorLaneWidget::LaneQualityColor(const std::string& colour)
{
    if (m_colours.empty())
        return;
    std::ranges::rotate(m_colours, m_colours.end() - 1);
    m_colours.front() = ItemValue(colour).text;
    RefreshPoints();
}

void ZorLaneWidget::ClearLane()
{
    std::ranges::fill(m_colours, kEmpty);
    RefreshPoints();
}

void ZorLaneWidget::RefreshPoints()
{
    for (std::size_t i = 0; i < m_colours.size(); ++i)
        m_canvas.Modify(std::to_string(i), nItemPainterModFillBrush,
                        {m_colours[i], FillStyle(m_colours[i]), ""});
}
