/*
 * Shows a share as one or two labels on a panel. The property table writes into m_settings,
 * OnPropSet then asks for a new layout, and OnLayOut places both labels from what CalculateSlider
 * returns. That calculation reads nothing but the settings and moves no part itself. The second
 * label is visible only while the slider runs over one end and goes on at the other.
 */
#include "widgets/charts/wbar.h"

#include "foundation/utils.h"
#include "widget/widget_props.h"
#include "widgets/class_rows.h"

namespace {

constexpr PropDef PropBarAlignment{nBarAlignment, nTSelect, "S_HORIZONTAL,S_VERTICAL"};
constexpr PropDef PropBarColor{nBarColor, nTColor};
constexpr PropDef PropBarBorderColor{nBarBorderColor, nTColor}; // nothing is drawn with it
constexpr PropDef PropBarPosAlign{nBarPosAlign, nTSelect, "S_MIN,S_CENTER,S_CIRCULAR"};
constexpr PropDef PropBarInvers{nBarInvers, nTSelect, "S_YES,S_NO"};
constexpr PropDef PropBarSliderPos{nBarPos, nTDouble, "0,1"};
constexpr PropDef PropBarSliderSize{nBarSize, nTDouble, "0,1"};

// A place in a list of thousands would be less than a pixel long.
constexpr double kShortestPlace = 8;

} // namespace

// Nested so that its lambdas reach the private settings and SetImage.
struct BarWidget::Table
{
    static constexpr auto props = PropTable<BarWidget>({
        {PropDim, "10,10", kPanel, [](auto& bar, auto& value) { ReadWidgetDim(value, bar.m_settings.dim); }},
        {PropPos, "0,0"},
        {PropVisible, nYes},
        {PropState, nEnabled, kAllParts},
        {PropFillColor, "ColButton"},
        {PropTooltipText, kDefaultTooltip},
        {PropBarAlignment, nVertical,
         [](auto& bar, auto& value) { bar.m_settings.direction = ReadDirection(value); }},
        {PropIcon, "", [](auto& bar, auto& value) { bar.SetImage(value); }},
        {PropBarColor, "ColWhite", kAllParts, nFillColor},
        {PropBarBorderColor, "ColDarkGrey"},
        {PropBarPosAlign, nBarMin, [](auto& bar, auto& value) { bar.m_settings.posAlign = value; }},
        {PropBarInvers, nYes, [](auto& bar, auto& value) { bar.m_settings.isInverted = value != nNo; }},
        {PropBarSliderPos, "0.5", [](auto& bar, auto& value) { bar.m_settings.pos = ReadDouble(value); }},
        {PropBarSliderSize, "0.3", [](auto& bar, auto& value) { bar.m_settings.size = ReadDouble(value); }},
    });
};

constinit const WidgetDscr BarWidget::Dscr{
    .className = "WC_BAR",
    .create = CreateWidget<BarWidget>,
    .props = Table::props,
    .logName = "Bar",
};

BarWidget::Sliders BarWidget::Settings::CalculateSlider() const
{
    const bool isHorizontal = direction == Direction::Horizontal;
    const int length = isHorizontal ? dim.w : dim.h, width = isHorizontal ? dim.h : dim.w;
    const auto place = [&](double start, double extent) {
        return PlaceAlong(direction, start, extent, 0, width);
    };

    const double extent = WithinReach(length * size);
    // A filling ignores pos. With length 100 and extent 30 it starts at 0, or at 100 - 30 + 1 = 71
    // if inverted.
    if (posAlign == nBarMin)
        return {place(isInverted ? length - extent + 1 : 0, extent), {}};
    const double middle = WithinReach((isInverted ? 1 - pos : pos) * length);
    // An extent of 0 stays 0. One of 5 becomes 8, and with length 100 and its middle at 98 the
    // start 94 is held back to 92. For lengths under 8 the limit is 0, as std::clamp needs ordered
    // bounds.
    if (posAlign == nBarCenter && extent > 0 && extent < kShortestPlace) {
        const double last = std::max(length - kShortestPlace, 0.0);
        return {place(std::clamp(middle - 0.5 * kShortestPlace, 0.0, last), kShortestPlace), {}};
    }
    const double start = middle - 0.5 * extent;
    const double end = start + extent;
    Sliders sliders{place(start, extent), {}};
    // What is aligned neither to the minimum nor to the centre is treated as circular and may
    // wrap.
    if (posAlign == nBarCenter || (start >= 0 && end <= length))
        return sliders;
    // With length 100, extent 30 and middle 90 the slider covers 75 to 105, so a piece of 5 goes
    // to the front. With middle 10 it starts at -5, and a piece of 5 starts at 96.
    sliders.second = end > length ? place(0, end - length) : place(length + start + 1, -start);
    return sliders;
}

BarWidget::BarWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name)
    : OpaqueContainerWidget(dscr, owner, name),
      m_slider(AddPart(nCLabel, "", {{nHorizAlignment, nAlignTextCenter}})),
      m_slider2(AddPart(nCLabel, "", {{nHorizAlignment, nAlignTextCenter}, {nVisible, nNo}}))
{
}

void BarWidget::OnLayOut()
{
    const auto [first, second] = m_settings.CalculateSlider();
    PlacePart(m_slider, first);
    PlacePart(m_slider2, second);
    SetPart(m_slider2, nVisible, second == Rect() ? nNo : nYes);
}

void BarWidget::SetImage(const std::string& icon)
{
    SetAllParts(nLabelMode, icon.empty() ? nLmTextOnly : nLmImageOnly);
    SetAllParts(icon.empty() ? nAutoText : nIcon, icon);
}
