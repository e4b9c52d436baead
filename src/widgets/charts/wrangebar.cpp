/*
 * Draws a bar from an origin to a value along a scale, and markers as lines across it. The
 * property rows only store what they get; OnLayOut then works out the places of bar and markers
 * from all of it together. Ranges give the bar its colour, so adding or removing one refreshes it
 * at once. The last places and the bar's colour are kept, which lets a refresh send only
 * differences and lets OnPostActivate make the items from them.
 */
#include "widgets/charts/wrangebar.h"

#include "foundation/utils.h"
#include "widget/widget_props.h"
#include "widgets/charts/chart_names.h"
#include "widgets/class_rows.h"
#include "widgets/item_names.h"

#include <cmath>

namespace {

constexpr char kAnyNumber[] = "-9223372036854775807,9223372036854775807";
constexpr PropDef PropRangeBarAlignment{nBarAlignment, nTSelect, "S_HORIZONTAL,S_VERTICAL"};
constexpr PropDef PropRangeBarInvers{nBarInvers, nTSelect, "S_YES,S_NO"};
constexpr PropDef PropRangeBarMinVal{nMinVal, nTDouble, kAnyNumber};
constexpr PropDef PropRangeBarMaxVal{nMaxVal, nTDouble, kAnyNumber};
constexpr PropDef PropRangeBarBarOrigin{nBarOrigin, nTDouble, kAnyNumber};
constexpr PropDef PropRangeBarValue{nValue, nTDouble, kAnyNumber};
constexpr PropDef PropRangeBarWidthOffset{nWidthOffset, nTInt, "0,1000"};
constexpr PropDef PropRangeBarVisible{nBarVisible, nTSelect, "S_YES,S_NO"};

constexpr int kPainter = 0;

constexpr CommDef CommRangeBarAddRange{nAddRange};
constexpr CommDef CommRangeBarRemRange{nRemRange};
constexpr CommDef CommRangeBarAddMarker{nAddMarker};
constexpr CommDef CommRangeBarRemMarker{nRemMarker};

constexpr CbDef kPainterCallbacks[] = {CbGuiPressed, CbGuiActivated};

constexpr char kSlider[] = "sliderid";

} // namespace

struct RangeBarWidget::Table
{
    // Minimum, maximum, size and direction depend on each other, so no row calculates a place by
    // itself.
    static constexpr auto props = PropTable<RangeBarWidget>({
        {PropDim, "10,10", kPanelAndParts,
         [](auto& bar, auto& value) { ReadWidgetDim(value, bar.m_scale.dim); }},
        {PropPos, "0,0"},
        {PropVisible, nYes},
        {PropState, nEnabled, kPainter},
        {PropFillColor, "ColButton", kPanelAndParts,
         [](auto& bar, auto& value) { bar.m_fillColour = value; }},
        {PropTooltipText, kDefaultTooltip},
        {PropRangeBarAlignment, nVertical,
         [](auto& bar, auto& value) { bar.m_scale.direction = ReadDirection(value); }},
        {PropRangeBarInvers, nYes, [](auto& bar, auto& value) { bar.m_scale.isInverted = value != nNo; }},
        {PropRangeBarMinVal, "0", [](auto& bar, auto& value) { bar.m_scale.min = ReadDouble(value); }},
        {PropRangeBarMaxVal, "50", [](auto& bar, auto& value) { bar.m_scale.max = ReadDouble(value); }},
        {PropRangeBarBarOrigin, "0", [](auto& bar, auto& value) { bar.m_origin = ReadDouble(value); }},
        {PropRangeBarValue, "20", [](auto& bar, auto& value) { bar.m_value = ReadDouble(value); }},
        {PropRangeBarWidthOffset, "0", [](auto& bar, auto& value) { bar.m_widthOffset = ReadInt(value); }},
        {PropRangeBarVisible, nYes, [](auto& bar, auto& value) { bar.m_isBarVisible = value != nNo; }},
    });
    static constexpr auto comms = CommTable<RangeBarWidget>({
        {CommRangeBarAddRange, [](auto& bar, auto& text) { bar.InsertRange(text); }},
        {CommRangeBarRemRange, [](auto& bar, auto& name) { bar.DeleteRange(name); }},
        {CommRangeBarAddMarker, [](auto& bar, auto& text) { bar.InsertMarker(text); }},
        {CommRangeBarRemMarker, [](auto& bar, auto& name) { bar.DeleteMarker(name); }},
    });
};

constinit const WidgetDscr RangeBarWidget::Dscr{
    .className = nCRangeBar,
    .create = CreateWidget<RangeBarWidget>,
    .props = Table::props,
    .comms = Table::comms,
    .callbacks = kPressCallbacks,
    .logName = "RangeBar",
};

// Pixels per unit: a length of 200 for 0 to 50 gives 4. It is negative if the maximum lies below
// the minimum, and 0 for a range without length, which avoids dividing by zero.
double RangeBarWidget::Scale::Factor() const
{
    return max == min ? 0 : Length() / (max - min);
}

// With 4 pixels per unit from 0, an origin of 0 and a value of 20 give start 0 and length 80.
// Inverted on a length of 200, the start becomes 200 - 80 = 120, so a vertical bar grows upwards
// from the bottom.
Rect RangeBarWidget::Scale::CalculateSlider(double origin, double value, int widthOffset) const
{
    const auto toPixels = [this](double distance) { return HalfUp(WithinReach(distance * Factor())); };
    // From an end that lies too far away, the place of the other couldn't be told any more.
    for (double* end : {&origin, &value})
        if (const double pixels = (*end - min) * Factor(); WithinReach(pixels) != pixels)
            *end = min + WithinReach(pixels) / Factor();
    const double length = toPixels(std::abs(origin - value));
    // The start is rounded from the origin, and for a value below it the rounded length is taken
    // off. Origin 30 and value 20 give 120 - 40 = 80. The end at the origin thus stays put while
    // the value moves.
    double start = toPixels(origin - min);
    if (origin > value)
        start -= toPixels(origin - value);
    if (isInverted)
        start = Length() - (start + length);
    // A width of 30 with an offset of 10 leaves a bar 10 thick. An offset of 15 leaves nothing,
    // and a strip of 2 pixels in the middle is drawn instead.
    const bool hasRoom = 2.0 * widthOffset < Width();
    return hasRoom ? PlaceAlong(direction, start, length, widthOffset, Width() - 2.0 * widthOffset)
                   : PlaceAlong(direction, start, length, Width() / 2 - 1, 2);
}

// Gives a place without extent along the scale, reaching across the bar less the offset on both
// sides. Minimum and maximum may come in either order.
Rect RangeBarWidget::Scale::CalculateMarker(double value, int lineWidthOffset) const
{
    // A range without length, such as a tolerance that isn't set, has no limit in it.
    const bool isInRange = min != max && value >= std::min(min, max) && value <= std::max(min, max);
    // -1 puts the marker of a range without length just outside: at -1, or inverted at one past
    // the length.
    const double exact = min == max ? -1 : WithinReach((value - min) * Factor());
    // Rounding brings no limit outside the range into sight.
    const double position = isInRange ? HalfUp(exact) : exact < 0 ? std::floor(exact) : std::ceil(exact);
    // On a length of 200, -0.2 becomes -1 and 200.3 becomes 201, which inverted are 201 and -1:
    // out of sight either way. Only places in range are drawn back to the last pixel, 199.
    const double place = isInverted ? Length() - position : position;
    // The end of the range lies behind the last pixel.
    return PlaceAlong(direction, isInRange ? std::min(place, Length() - 1.0) : place, 0, lineWidthOffset,
                      Width() - 2.0 * lineWidthOffset);
}

RangeBarWidget::RangeBarWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name)
    : OpaqueContainerWidget(dscr, owner, name),
      m_canvas(AddPart(nCItemPainter, "", {{nDimension, "0,0"}}, kPainterCallbacks))
{
}

void RangeBarWidget::OnLayOut()
{
    RefreshSlider();
    RefreshMarker();
}

void RangeBarWidget::OnPostActivate()
{
    // Uses the place and colour that RefreshSlider stored last, so later refreshes compare with
    // what is really shown.
    m_canvas.Add(kSlider, nItemPainterTypeRect,
                 {m_slider, "", m_sliderColour, nFillSolid, "ColBlack", nLineTransparent, 1});
    // The markers carry their calculated places with them, so nothing is worked out again here.
    std::ranges::for_each(m_markers, [this](const auto& marker) { CreateMarkerItem(marker); });
}

void RangeBarWidget::ButtonPressed(const std::string&, const std::string& event)
{
    LocalCallback(event);
}

// "name,value,red,green,blue"
void RangeBarWidget::InsertRange(const std::string& text)
{
    FieldReader fields(text);
    const std::string name = fields.Text();
    if (std::ranges::find(m_ranges, name, &RangeBarItemRangeBuffer::name) != m_ranges.end())
        return;
    // Read in a statement of its own, because the value comes before the colour in the text but
    // after it in the buffer.
    const double value = fields.Double();
    m_ranges.push_back({name, ReadColour(fields), value});
    // The new range may be the highest one reached, which changes the colour at once.
    RefreshSlider();
}

void RangeBarWidget::DeleteRange(const std::string& name)
{
    // If no remaining range is reached, the bar keeps the colour it had.
    std::erase_if(m_ranges, [&name](const auto& range) { return range.name == name; });
    RefreshSlider();
}

// "name,value,red,green,blue,line type,offset"
void RangeBarWidget::InsertMarker(const std::string& text)
{
    FieldReader fields(text);
    const std::string name = fields.Text();
    if (std::ranges::find(m_markers, name, &RangeBarItemMarkerBuffer::name) != m_markers.end())
        return;
    RangeBarItemMarkerBuffer marker;
    marker.name = name;
    marker.value = fields.Double();
    marker.colour = ReadColour(fields);
    // The solid line is the fallback for the line type.
    marker.lineType = fields.Text(nLineSolid);
    marker.lineWidthOffset = fields.Int();
    // Must come before the item is made, which takes its end points from this place.
    marker.place = m_scale.CalculateMarker(marker.value, marker.lineWidthOffset);
    CreateMarkerItem(marker);
    m_markers.push_back(marker);
}

void RangeBarWidget::DeleteMarker(const std::string& name)
{
    // The canvas is asked only if a marker of this name was stored, so an unknown name removes
    // nothing there.
    if (std::erase_if(m_markers, [&name](const auto& marker) { return marker.name == name; }) > 0)
        m_canvas.Remove(name);
}

// The highest range that the value has reached. Below all of them the last colour stays.
void RangeBarWidget::SetColorSlider()
{
    // A negative value counts as 0 and so still reaches a range that starts at 0.
    const double value = std::max(m_value, 0.0);
    // With ranges at 0, 30 and 40, a value of 35 picks the one at 30. Ranges below 0 are never
    // picked, and of two with equal values the one added later wins.
    double best = 0;
    for (const RangeBarItemRangeBuffer& range : m_ranges)
        if (range.value <= value && range.value >= best) {
            m_rangeColour = range.colour;
            best = range.value;
        }
}

void RangeBarWidget::RefreshSlider()
{
    // Comes first, since the colour chosen below may be the one it sets.
    SetColorSlider();
    const Rect place = m_scale.CalculateSlider(m_origin, m_value, m_widthOffset);
    // A bar that isn't to be seen keeps its item and is painted in the fill colour of the widget.
    const std::string& colour = m_isBarVisible ? m_rangeColour : m_fillColour;
    if (std::exchange(m_slider, place) != place) {
        m_canvas.Modify(kSlider, nItemPainterModDim, {place.dim});
        m_canvas.Modify(kSlider, nItemPainterModPos, {place.pos});
    }
    if (std::exchange(m_sliderColour, colour) != colour)
        m_canvas.Modify(kSlider, nItemPainterModFillCol, {colour, ""});
}

void RangeBarWidget::RefreshMarker()
{
    for (RangeBarItemMarkerBuffer& marker : m_markers) {
        const Rect place = m_scale.CalculateMarker(marker.value, marker.lineWidthOffset);
        // A line is moved by its two end points, the corner of its place and the one opposite, not
        // by position and size as the slider is.
        if (std::exchange(marker.place, place) != place)
            m_canvas.Modify(marker.name, nItemPainterModLineCoord, {place.pos, FarCorner(place)});
    }
}

void RangeBarWidget::CreateMarkerItem(const RangeBarItemMarkerBuffer& marker)
{
    // Serves both new markers and those stored before activation; marker.place has to be up to
    // date in either case.
    m_canvas.Add(marker.name, nItemPainterTypeLine,
                 {marker.place.pos, FarCorner(marker.place), marker.colour, marker.lineType, 1});
}
