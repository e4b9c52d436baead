/*
 * Draws evenly spaced ticks with labels on a canvas and keeps them in step with the widget's
 * attributes. PropValSet looks an attribute up in kRows, stores it in m_settings and, once the
 * window is ready, redoes what depends on it. The steps form a chain: ScaleBuild makes the items
 * and calls LineValues, which sets and measures the labels and calls ScaleRefresh, which places
 * everything. That order matters, because places depend on the size of the largest label. The
 * index of a tick in m_lines also gives the names of its two canvas items.
 */
#include "widgets/charts/wscale.h"

#include "foundation/data_typ.h"
#include "foundation/utils.h"
#include "foundation/wxplatform.h"
#include "widget/widget_props.h"
#include "widgets/class_rows.h"
#include "widgets/item_names.h"

namespace {

constexpr PropDef PropScaleAlignment{
    "AN_ALIGN", nTSelect,
    "S_ALIGN_HORIZONTAL_UP,S_ALIGN_HORIZONTAL_DOWN,S_ALIGN_VERTICAL_LEFT,S_ALIGN_VERTICAL_RIGHT"};
constexpr PropDef PropScaleDistance{"AN_DISTANCE", nTInt, "0,32767"};
constexpr PropDef PropScaleDecimalPlace{"AN_DECIMAL_PLACE", nTInt, "0,5"};
constexpr PropDef PropScaleMode{"AN_SCALE_MODE", nTSelect, "M_MODE_FIX,M_MODE_DYNAMIC"};
constexpr PropDef PropScaleSliding{"AN_SLIDING", nTSelect, "S_YES,S_NO"};
constexpr PropDef PropScaleSelectionCount{nSectionCount, nTInt, "0,100"};
constexpr PropDef PropScaleRangeMin{nRangeMin, nTDouble, "-32768,32767"};
constexpr PropDef PropScaleRangeMax{nRangeMax, nTDouble, "-32768,32767"};
constexpr PropDef PropScaleLineColor{"AN_LINE_COLOR", nTColor};
// PropValGet computes this from the size and the distance, so a reader does not get the default
// from the table.
constexpr PropDef PropScalePoints{"AN_SCALE_POINTS", nTInt, "0,32767"};

constexpr auto kProps = PropTable({
    {PropDim, "400,300", kPanelAndParts},
    {PropPos, "0,0"},
    {PropVisible, nYes},
    {PropState, nEnabled},
    {PropFillColor, "ColButton", kPanelAndParts},
    {PropTextColor, "ColText", kOwnCode},
    {PropFont, "helv12", kOwnCode},
    {PropTooltipText, kDefaultTooltip},
    {PropScaleAlignment, nAlignHorizontalUp, kOwnCode},
    {PropScaleDistance, "18", kOwnCode},
    {PropScaleDecimalPlace, "1", kOwnCode},
    {PropScaleMode, nModeFix, kOwnCode},
    {PropScaleSliding, nYes, kOwnCode},
    {PropScaleSelectionCount, "6", kOwnCode},
    {PropScaleRangeMin, "-10.5", kOwnCode},
    {PropScaleRangeMax, "10.5", kOwnCode},
    {PropScaleLineColor, "ColBlack", kOwnCode},
    {PropLineType, nLineSolid, kOwnCode},
    {PropScalePoints, "0"},
});

constexpr CommDef CommScaleLine{nAddLine};
constexpr CommDef CommScaleLineClear{nLineClear};
constexpr CommDef CommScaleLineClearAll{"CN_LINE_CLEAR_ALL"};

constexpr CbDef kCallbacks[] = {CbGuiResized};

// Limits the count to 0 to 100: "250" gives 100 and "-3" gives 0. The setter in kRows and
// PropValGet both use it, so the number reported is the number drawn.
int SectionCount(const std::string& text)
{
    return std::clamp(ReadInt(text), 0, 100);
}

// The items of a tick
std::string LineItem(std::size_t tick)
{
    // Ticks count from 0, so the first line is "L0" and its label "T0". The letters keep the two
    // apart on the canvas they share.
    return 'L' + std::to_string(tick);
}
std::string LabelItem(std::size_t tick)
{
    return 'T' + std::to_string(tick);
}

} // namespace

struct ScaleWidget::Table
{
    static constexpr auto comms = CommTable<ScaleWidget>({
        {CommScaleLine, [](auto& scale, auto& text) { scale.LineTextInsert(text); }},
        {CommScaleLineClear, [](auto& scale, auto& tick) { scale.LineTextSet(ReadInt(tick), ""); }},
        {CommScaleLineClearAll, [](auto& scale, auto&) { scale.LineTextRemoveAll(); }},
    });
};

constinit const WidgetDscr ScaleWidget::Dscr{
    .className = "WC_SCALE",
    .create = CreateWidget<ScaleWidget>,
    .props = kProps,
    .comms = Table::comms,
    .callbacks = kCallbacks,
    .logName = "Scale",
};

// An alignment that is neither of these two counts as vertical.
bool ScaleWidget::Settings::IsHorizontal() const
{
    return alignment == nAlignHorizontalUp || alignment == nAlignHorizontalDown;
}

// A horizontal scale 400 wide with a distance of 18 has 400 - 36 = 364 pixels. Without sections
// there are no ticks, so the length is 0.
int ScaleWidget::Settings::GetLength() const
{
    return sectionCount < 1 ? 0 : ToInt((IsHorizontal() ? dim.w : dim.h) - 2.0 * distance);
}

// From -10.5 to 10.5 in 6 sections, a step is 3.5, so tick 1 stands for -7 and tick 6 for 10.5. In
// dynamic mode the stored text replaces the number, but it is cut at its first point in the same
// way.
std::string ScaleWidget::Settings::GetLabel(int tick, const std::string& storedText) const
{
    const std::string text =
        isDynamic ? storedText : DtDouble::ValueToStr(min + (max - min) * (1.0 / sectionCount * tick));
    const auto point = text.find('.');
    // Without a point the position is npos, and substr keeps the whole text. With no decimal
    // places the point goes as well: "3.57" becomes "3", and with one place "3.5".
    if (point == std::string::npos || decimalPlaces < 1)
        return text.substr(0, point);
    return text.substr(0, point + 1 + decimalPlaces); // cut, not rounded
}

// Works along the scale first and across it second, so that one calculation serves both
// directions. It needs at least one section, and the largest size must cover all labels, or
// vertical ones would not line up.
void ScaleWidget::Settings::PlaceTick(int tick, const Dim& label, const Dim& largest, Rect& linePlace,
                                      Rect& labelPlace) const
{
    const bool isHorizontal = IsHorizontal(), isSecondRow = isSliding && tick % 2 == 1;
    const Direction direction = isHorizontal ? Direction::Horizontal : Direction::Vertical;
    const int length = isHorizontal ? dim.w : dim.h, width = isHorizontal ? dim.h : dim.w;
    const int labelLength = isHorizontal ? label.w : label.h;

    const double fraction = 1.0 / sectionCount * tick;
    // A vertical scale grows upwards while pixels count downwards, hence the reversed fraction. At
    // a height of 300 and a distance of 18, tick 0 of 6 sections lies at 264 + 18 = 282 and tick 6
    // at 18.
    const double fromStart = (length - 2.0 * distance) * (isHorizontal ? fraction : 1 - fraction);
    // With a distance of 0 the last tick of a scale 400 wide would fall on 400, just outside; the
    // limit brings it to 399.
    const double position = std::min(fromStart + distance, length - 1.0); // without a distance, too
    // Centres the label on its tick. For a width of 400, a distance of 18 and the middle tick, a
    // label 40 wide starts at 182 - 20 + 18 = 180 and so surrounds 200.
    const double labelStart = fromStart - (isHorizontal ? label.w : largest.h) / 2 + distance;

    // A row of labels, seen across the scale. The second one stands on the side of the ticks, which end where
    // it begins, or in the middle where the labels are tiny.
    const int row = isHorizontal ? label.h : largest.w, thickness = isHorizontal ? label.h : label.w;
    // With a width across of 60 and rows of 14, an even tick ends at 46, where its label starts.
    // An odd one on a sliding scale ends at 32, and its label fills 32 to 46.
    const int rows = isSecondRow ? 2 * row : row;
    const bool isShort = isSecondRow && row <= 9;
    if (alignment == nAlignHorizontalUp || alignment == nAlignVerticalLeft) {
        linePlace = PlaceAlong(direction, position, 0, 0, isShort ? width / 2 : width - rows);
        // Subtracting the thickness aligns vertical labels at the right edge of their row, however
        // narrow they are. For horizontal ones row and thickness are equal and cancel out.
        labelPlace =
            PlaceAlong(direction, labelStart, labelLength, width - rows + row - thickness, thickness);
    } else {
        const int start = isShort ? width / 2 : rows;
        linePlace = PlaceAlong(direction, position, 0, start, width - start);
        labelPlace = PlaceAlong(direction, labelStart, labelLength, rows - thickness, thickness);
    }
}

// What a new value of an attribute brings about.
struct ScaleWidget::Row
{
    enum Effect { kItems, kPlaces, kLabels, kTicks };

    PropDef prop;
    void (*set)(Settings& settings, const std::string& value);
    Effect effect; // each but the first brings that before it
    // Set only where the canvas items carry the attribute themselves; PropValSet skips its loop
    // for the other rows.
    std::string (*item)(std::size_t tick) = nullptr;
    const char* modifier = nullptr; // gives the items the value itself
};

constexpr ScaleWidget::Row ScaleWidget::kRows[] = {
    {PropDim, [](auto& s, auto& value) { ReadWidgetDim(value, s.dim); }, Row::kPlaces},
    {PropScaleDistance, [](auto& s, auto& value) { s.distance = ReadInt(value); }, Row::kPlaces},
    {PropScaleAlignment, [](auto& s, auto& value) { s.alignment = value; }, Row::kPlaces},
    {PropScaleSliding, [](auto& s, auto& value) { s.isSliding = value != nNo; }, Row::kPlaces},
    {PropScaleMode, [](auto& s, auto& value) { s.isDynamic = value == nModeDynamic; }, Row::kLabels},
    {PropScaleDecimalPlace, [](auto& s, auto& value) { s.decimalPlaces = ReadInt(value); }, Row::kLabels},
    {PropScaleRangeMin, [](auto& s, auto& value) { s.min = ReadDouble(value); }, Row::kLabels},
    {PropScaleRangeMax, [](auto& s, auto& value) { s.max = ReadDouble(value); }, Row::kLabels},
    {PropScaleSelectionCount, [](auto& s, auto& value) { s.sectionCount = SectionCount(value); },
     Row::kTicks},
    // Labels have their new place when their text comes next.
    {PropFont, [](auto& s, auto& value) { s.font = value; }, Row::kItems, LabelItem, nItemPainterModTextFont},
    {PropTextColor, [](auto& s, auto& value) { s.textColour = value; }, Row::kItems, LabelItem,
     nItemPainterModTextCol},
    {PropScaleLineColor, [](auto& s, auto& value) { s.lineColour = value; }, Row::kItems, LineItem,
     nItemPainterModLineCol},
    {PropLineType, [](auto& s, auto& value) { s.lineType = value; }, Row::kItems, LineItem,
     nItemPainterModLineStyle},
};

ScaleWidget::ScaleWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name)
    : OpaqueContainerWidget(dscr, owner, name),
      m_canvas(AddPart(nCItemPainter, "ItemPainter", {{nDimension, "0,0"}}))
{
}

void ScaleWidget::PropValSet(const PropDef& prop, const std::string& value)
{
    OpaqueContainerWidget::PropValSet(prop, value);
    const auto row = std::ranges::find(kRows, prop, &Row::prop);
    if (row == std::end(kRows))
        return;
    row->set(m_settings, value);
    // Before the window is ready only m_settings changes, so OnPostActivate can draw once with all
    // values in place.
    if (m_isReady) {
        // One of these steps is enough, because the larger ones run the smaller ones themselves
        // and each ends in ScaleRefresh.
        if (row->effect == Row::kTicks)
            ScaleBuild();
        if (row->effect == Row::kLabels)
            LineValues();
        if (row->effect == Row::kPlaces)
            ScaleRefresh();
        for (std::size_t i = 0; row->item && i < m_lines.size(); ++i)
            m_canvas.Modify(row->item(i), row->modifier, {value});
    }
    // Both attributes enter into the length that AN_SCALE_POINTS reports. The call comes last, so
    // listeners find the new places and no member is used after it.
    if (prop == PropDim || prop == PropScaleDistance)
        LocalCallback(nCBResized); // may end this widget
}

bool ScaleWidget::PropValGet(const PropDef& prop, std::string& value)
{
    if (prop == PropScalePoints)
        value = DtInt::ValueToStr(m_settings.GetLength());
    else if (prop == PropScaleSelectionCount)
        value = DtInt::ValueToStr(SectionCount(value)); // as many as there are: others divide by it
    return true;
}

void ScaleWidget::OnPostActivate()
{
    m_isReady = true;
    // Clearing first keeps ScaleBuild from removing items that are no longer there. Texts sent for
    // the ticks go as well.
    m_lines.clear(); // their items went with the last window
    ScaleBuild();
}

void ScaleWidget::ScaleBuild()
{
    // Item names follow from the index, so the old items have to go while m_lines still has its
    // old size.
    for (std::size_t i = 0; i < m_lines.size(); ++i) {
        m_canvas.Remove(LineItem(i));
        m_canvas.Remove(LabelItem(i));
    }
    // There is one tick more than sections: 6 sections need 7. The entries start afresh, without
    // stored texts.
    m_lines.assign(m_settings.sectionCount < 1 ? 0 : m_settings.sectionCount + 1, {});
    for (std::size_t i = 0; i < m_lines.size(); ++i) {
        // Items start with empty places and texts, just like their fresh buffers, so the
        // comparisons in LineValue and ScaleRefresh send whatever differs from that.
        m_canvas.Add(LineItem(i), nItemPainterTypeLine,
                     {Point(), Point(), m_settings.lineColour, m_settings.lineType, 1});
        m_canvas.Add(LabelItem(i), nItemPainterTypeText,
                     {Rect(), "", m_settings.font, m_settings.textColour});
    }
    LineValues();
}

void ScaleWidget::ScaleRefresh()
{
    // One long label can move the ticks of a whole vertical scale, so the largest size is found
    // anew on each pass, over all ticks and with 2 pixels to spare.
    Dim largest;
    for (const ScaleLineBuffer& line : m_lines)
        largest = {std::max(largest.w, line.labelDim.w + 2), std::max(largest.h, line.labelDim.h + 2)};
    for (std::size_t i = 0; i < m_lines.size(); ++i) {
        ScaleLineBuffer& line = m_lines[i];
        // The old places are kept for comparison, so that the canvas hears only of what has moved.
        const Rect linePlace = line.linePlace, labelPlace = line.labelPlace;
        m_settings.PlaceTick(static_cast<int>(i), line.labelDim, largest, line.linePlace, line.labelPlace);
        if (line.linePlace != linePlace)
            m_canvas.Modify(LineItem(i), nItemPainterModLineCoord,
                            {line.linePlace.pos, FarCorner(line.linePlace)});
        if (line.labelPlace.dim != labelPlace.dim)
            m_canvas.Modify(LabelItem(i), nItemPainterModDim, {line.labelPlace.dim});
        if (line.labelPlace.pos != labelPlace.pos)
            m_canvas.Modify(LabelItem(i), nItemPainterModPos, {line.labelPlace.pos});
    }
}

void ScaleWidget::LineValue(std::size_t tick)
{
    ScaleLineBuffer& line = m_lines[tick];
    const std::string label = m_settings.GetLabel(static_cast<int>(tick), line.storedText);
    // std::exchange stores the new label and returns the old one, so an unchanged text is not sent
    // again.
    if (std::exchange(line.label, label) != label)
        m_canvas.SetText(LabelItem(tick), label);
    // Measured even if the text is the same, since the font may have changed in the meantime. The
    // width gets 4 extra pixels.
    const wxSize size = TRV_Font_t(m_settings.font).GetTextExtent(label);
    line.labelDim = {size.x + 4, size.y};
}

void ScaleWidget::LineValues()
{
    for (std::size_t i = 0; i < m_lines.size(); ++i)
        LineValue(i);
    ScaleRefresh();
}

void ScaleWidget::LineTextSet(int tick, const std::string& text)
{
    // Ticks that do not exist are ignored. The signed size lets a negative number compare
    // correctly.
    if (tick < 0 || tick >= std::ssize(m_lines))
        return;
    // Kept in fixed mode too, where it does not show until the mode becomes dynamic.
    m_lines[tick].storedText = text;
    LineValue(tick);
    ScaleRefresh();
}

// "tick,text"
void ScaleWidget::LineTextInsert(const std::string& text)
{
    FieldReader fields(text);
    const int tick = fields.Int();
    LineTextSet(tick, fields.Text());
}

void ScaleWidget::LineTextRemoveAll()
{
    for (ScaleLineBuffer& line : m_lines)
        line.storedText.clear();
    LineValues();
}
