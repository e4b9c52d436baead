/*
 * Draws a measured colour against its reference from plain property values. The property table
 * stores numbers or passes them to the parts, and each layout then rebuilds the drawing:
 * PlaceParts sets places, fonts and the diameter, SetRefresh derives the scale from diameter and
 * tolerance, and the methods it calls send named items to the colour space and limits to the two
 * bars. Nothing is drawn until the widget is activated. The names in m_canvasItems connect one
 * drawing with the next, which removes them before it adds its own.
 */
#include "widgets/charts/wcolormeas.h"

#include "foundation/data_typ.h"
#include "foundation/prop_dt.h"
#include "foundation/utils.h"
#include "widget/widget_props.h"
#include "widgets/charts/chart_geometry.h"
#include "widgets/charts/chart_names.h"
#include "widgets/charts/wcolorspace.h"
#include "widgets/class_rows.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

constexpr PropDef PropColormeasTolLabelMode{"AN_TOLLAB_MODE", nTSelect, "S_TEXT_ONLY,S_IMAGE_ONLY"};
constexpr PropDef PropColormeasIcon{"AN_TOL_ICON", nTIcon};
constexpr PropDef PropColormeasColorRef{"AN_REF_COLOR", nTColor};
constexpr PropDef PropColormeasColorReal{"AN_REAL_COLOR", nTColor};
constexpr PropDef PropColormeasDeltaE{"AN_DELTA_E", nTInt, "0,10000"};
constexpr PropDef PropColormeasDeltaL{"AN_DELTA_L", nTInt, "-100000,100000"};
constexpr PropDef PropColormeasDescr{"AN_LABEL", nTAutoMbText};
constexpr PropDef PropColormeasDescrE{"AN_LABEL_E", nTAutoMbText};
constexpr PropDef PropColormeasDescrL{"AN_LABEL_L", nTAutoMbText};
constexpr PropDef PropColormeasTolLabel{"AN_LABEL_TOL", nTAutoMbText};
constexpr PropDef PropColormeasTolerance{"AN_TOLERANCE", nTInt, "0,1000"};
constexpr PropDef PropColormeasTol2Scale{"AN_TOL2SCALE", nTInt, "0,100"};
constexpr PropDef PropColormeasDeltaETyp{"AN_E_TYP", nTSelect, "ab,cmc,2000"};
constexpr PropDef PropColormeasHistory{"AN_HISTORY", nTInt, "0,100"};
constexpr PropDef PropColormeasabRealDim{"AN_AB_REAL_VAL", nTAutoMbText};
constexpr PropDef PropColormeasRefresh{nRefresh, nTSelect, "S_YES,S_NO"};
constexpr PropDef PropColormeasTolVisible{"AN_TOL_VISIBLE", nTSelect, "S_YES,S_NO"};
constexpr PropDef PropColormeasabRefDim{"AN_AB_REF_VAL", nT2Ints, "-100000,100000,-100000,100000"};

constexpr CbDef kCallbacks[] = {CbGuiActivated};

constexpr ColormeasPart kTextLabels[] = {kLabelInfo, kLabelTol, kLabelTolValue, kLabelE, kLabelL};
// Bounds the crosses as well as the pairs read by SetabReal. Beyond 100 the whole-number step of
// the greys in RefeshPoints would be 0.
constexpr int kMaxHistory = 100;

// Within the tolerance, near its limit and outside
constexpr char kGood[] = "150,255,170";
constexpr char kNearly[] = "255,255,170";
constexpr char kBad[] = "255,170,170";
constexpr char kNearlyLine[] = "240,240,0";
constexpr char kBadLine[] = "255,0,0";

// The rest of a canvas item after its size: angle, colours of filling and outline, width, and four fields
// that stay 0.
std::string Outline(const std::string& fill, const std::string& stroke)
{
    // The comma in front joins this to a text that ends with the size. The last field written is
    // the one before the arrow flag, so RefeshRefItem can append the flag and the colours.
    return ",0," + fill + ',' + stroke + ",1,0,0,0,0";
}

std::string PlaceText(const Point& pos, int width, int height)
{
    return pos.GetString() + ',' + Dim(width, height).GetString();
}

} // namespace

struct ColormeasWidget::Table
{
    static constexpr auto props = PropTable<ColormeasWidget>({
        {PropDim, "100,100", kPanel,
         [](auto& meas, auto& value) {
             if (ReadWidgetDim(value, meas.m_dim))
                 meas.m_isPlaced = false;
         }},
        {PropPos, "0,0"},
        {PropVisible, nYes},
        {PropFillColor, "ColButton", kPanel, [](auto& meas, auto& value) { meas.SetFillColor(value); }},
        {PropTooltipText, kDefaultTooltip},
        {PropColormeasTolLabelMode, nLmTextOnly, kLabelTol, nLabelMode,
         [](auto& meas, auto& value) {
             // ColormeasPlace depends on this mode, so the parts have to be placed again, not just
             // redrawn.
             meas.m_isTolIcon = value == nLmImageOnly;
             meas.m_isPlaced = false;
         }},
        {PropColormeasIcon, "", kLabelTol, nIcon},
        {PropColormeasColorRef, "ColTransparent", kLabelColRef, nFillColor,
         [](auto& meas, auto& value) { meas.SetColorRef(PropDtColor::GetColor(value)); }},
        {PropColormeasColorReal, "ColTransparent", kLabelColReal, nFillColor},
        {PropColormeasDeltaE, "0", kRangeBarE, nValue},
        {PropColormeasDeltaL, "0", [](auto& meas, auto& value) { meas.m_deltaL = ReadDouble(value); }},
        {PropColormeasDescr, "", kLabelInfo, nAutoText},
        {PropColormeasDescrE, "", kLabelE, nAutoText},
        {PropColormeasDescrL, "", kLabelL, nAutoText},
        {PropColormeasTolLabel, "", kLabelTol, nAutoText},
        {PropColormeasTolerance, "100", [](auto& meas, auto& value) { meas.SetTolerance(value); }},
        {PropColormeasTol2Scale, "75",
         [](auto& meas, auto& value) { meas.m_tol2Scale = std::clamp(ReadInt(value), 0, 100) / 100.0; }},
        {PropColormeasDeltaETyp, "ab",
         [](auto& meas, auto& value) { meas.m_deltaEFactor = value == "cmc" || value == "2000" ? 1.6 : 1; }},
        {PropColormeasHistory, "0",
         [](auto& meas, auto& value) { meas.m_historyMax = std::clamp(ReadInt(value), 0, kMaxHistory); }},
        {PropColormeasabRealDim, "", [](auto& meas, auto& value) { meas.SetabReal(value); }},
        {PropState, nEnabled},
        {PropColormeasRefresh, nYes}, // does nothing
        {PropColormeasTolVisible, nYes,
         [](auto& meas, auto& value) {
             SetPart(meas.m_parts[kLabelTol], nVisible, value);
             SetPart(meas.m_parts[kLabelTolValue], nVisible, value);
         }},
        {PropColormeasabRefDim, "0,0",
         [](auto& meas, auto& value) {
             FieldReader fields(value);
             meas.m_ref.a = fields.Int(meas.m_ref.a);
             meas.m_ref.b = fields.Int(meas.m_ref.b);
         }},
    });
};

constinit const WidgetDscr ColormeasWidget::Dscr{
    .className = "WC_COLORMEAS",
    .create = CreateWidget<ColormeasWidget>,
    .props = Table::props,
    .callbacks = kCallbacks,
    .logName = "colormeas",
};

ColormeasWidget::ColormeasWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name)
    : OpaqueContainerWidget(dscr, owner, name)
{
    const Settings bar = {{nMinVal, "0"}, {nValue, "0"}, {nWidthOffset, "0"}};
    const Settings patch = {{nLabelMode, nLmImageOnly}, {nAutoZoom, nNo}};
    const Settings text = {{nHorizAlignment, nAlignTextLeft}, {nAutoZoom, nNo}};
    const Settings caption = {{nHorizAlignment, nAlignTextCenter}, {nAutoZoom, nNo}};
    const struct
    {
        ColormeasPart part;
        const char* className;
        Settings settings;
    } parts[] = {
        {kRangeBarL, nCRangeBar, bar},
        {kRangeBarE, nCRangeBar, bar},
        {kColorSpace, nCColorSpace, {}},
        {kLabelColReal, nCLabel, patch},
        {kLabelColRef, nCLabel, patch},
        {kLabelTol, nCLabel, {{nHorizAlignment, nAlignTextLeft}, {nAutoZoom, nYes}}},
        {kLabelTolValue, nCLabel, text},
        {kLabelInfo, nCLabel, text},
        {kLabelE, nCLabel, caption},
        {kLabelL, nCLabel, caption},
    };
    // Storing by part frees the rows from the order of the enum. A part without a row would stay
    // null in m_parts, and PlaceParts would still hand it to PlacePart.
    for (const auto& [part, className, settings] : parts)
        m_parts[part] = AddPart(className, "", settings, kCallbacks);
}

void ColormeasWidget::OnPostActivate()
{
    // Has to come before the call, because SetRefresh returns at once while this is false.
    m_activated = true;
    SetRefresh();
}

void ColormeasWidget::OnPreUnactivate()
{
    m_activated = false;
}

void ColormeasWidget::OnLayOut()
{
    // The parts are moved only after m_isPlaced was cleared, while the drawing is renewed at each
    // layout. PlaceParts goes first because SetRefresh needs its diameter.
    if (!std::exchange(m_isPlaced, true))
        PlaceParts();
    SetRefresh();
}

void ColormeasWidget::ButtonPressed(const std::string&, const std::string& event)
{
    LocalCallback(event);
}

// The bars keep their own colour, and the two colours are what is shown.
void ColormeasWidget::SetFillColor(const std::string& colour)
{
    SetPart(m_parts[kColorSpace], nFillColor, colour);
    for (const ColormeasPart label : kTextLabels)
        SetPart(m_parts[label], nFillColor, colour);
}

void ColormeasWidget::SetColorRef(const std::string& colour)
{
    int red = 0, green = 0, blue = 0;
    DtColor::StrToValue(colour, red, green, blue);
    m_croma = CalculateArrowColorCroma(red, green, blue);
}

void ColormeasWidget::SetTolerance(const std::string& text)
{
    // A negative tolerance counts as 0, for which SetRefresh avoids the division.
    m_tolerance = std::max(ReadDouble(text), 0.0);
    // One decimal is shown and the next is cut off, not rounded: 157 gives 157 / 100 = 1 and 15 %
    // 10 = 5, so 1.5.
    const int hundredths = RoundHalfUp(m_tolerance);
    SetPart(m_parts[kLabelTolValue], nAutoText,
            Literal(DtInt::ValueToStr(hundredths / 100) + '.' + DtInt::ValueToStr(hundredths / 10 % 10)));
}

// How many measurements there are, then a* and b* of each, the latest first
void ColormeasWidget::SetabReal(const std::string& text)
{
    FieldReader fields(text);
    m_measurements = fields.Int();
    m_real.a = fields.Int(m_real.a);
    m_real.b = fields.Int(m_real.b);
    m_history.clear();
    // Asking for two fields drops a lone value at the end, so no a* goes in without its b*.
    while (fields.HasNext(2) && std::ssize(m_history) < kMaxHistory) {
        const int a = fields.Int(), b = fields.Int();
        m_history.push_back({a, b});
    }
}

void ColormeasWidget::PlaceParts()
{
    m_diameter = ColormeasDiameter(m_dim);
    for (int part = 0; part < kColormeasParts; ++part)
        PlacePart(m_parts[part], ColormeasPlace(static_cast<ColormeasPart>(part), m_dim, m_isTolIcon));
    for (const ColormeasPart label : kTextLabels)
        SetPart(m_parts[label], nFont, ColormeasFont(m_dim));
}

void ColormeasWidget::SetRefresh()
{
    if (!m_activated)
        return;
    // With each tolerance the circle around the reference has the same size.
    m_scale = m_tolerance > 0 ? 7.5 * m_diameter / (m_tolerance * m_deltaEFactor) : 1;
    // The colour space ignores an item whose name it already has, so the old ones must go first.
    // The exchange leaves the list empty for AddCanvasItem to fill again.
    for (const std::string& name : std::exchange(m_canvasItems, {}))
        SetPart(m_parts[kColorSpace], nRemoveItem, name);
    AddCanvasItem("kos", "4,0,0,300,300" + Outline("0,0,0", "0,0,0"));
    RefeshTolItem();
    RefeshRefItem();
    RefeshPoints();
    RefeshToleranz();
}

void ColormeasWidget::AddCanvasItem(const std::string& name, const std::string& values)
{
    SetPart(m_parts[kColorSpace], nAddItem, name + ',' + values);
    m_canvasItems.push_back(name);
}

// Around the reference: the tolerance, and where it is nearly used up
void ColormeasWidget::RefeshTolItem()
{
    // b* grows upwards but y downwards, hence the minus. The angle leads from the plane's origin
    // to the reference, so the longer axis follows its chroma. For a reference of 0 and 0
    // std::atan2 gives 0 and no error.
    const std::string angle = DtDouble::ValueToStr(std::atan2(-static_cast<double>(m_ref.b), m_ref.a));
    // With diameter 100, tolerance 100 and factor 1.6 the scale is 750 / 160 = 4.6875 and this
    // radius 46.875. The outer ellipse then gets a width of 75 and a height of about 47, the inner
    // one at 0.75 about 56 and 35.
    const double radius = m_tolerance / 10 * m_scale;
    for (const auto& [name, share] : {std::pair("tol1id", 1.0), std::pair("tol2id", m_tol2Scale)}) {
        AddCanvasItem(
            name, "1," + PlaceText({}, ToPixel(radius * share * m_deltaEFactor), ToPixel(radius * share)) +
                      Outline("-1,-1,-1", "220,220,220"));
        SetPart(m_parts[kColorSpace], nColorSpaceItemAngle, std::string(name) + ',' + angle);
    }
}

// The ways on which the colour changes its hue alone, a circle, and its chroma alone, a line
void ColormeasWidget::RefeshRefItem()
{
    double a = Scaled(m_ref.a), b = Scaled(m_ref.b);
    // From an origin so far away, the circle is as good as straight. It has to fit into what can be painted.
    constexpr double kFarAway = 100'000;
    if (const double distance = std::hypot(a, b); distance > kFarAway) {
        a *= kFarAway / distance;
        b *= kFarAway / distance;
    }
    // The canvas counts from the reference in its middle, so the plane's origin lies at its
    // negative. For a 30 and b 40 the reference is (30, -40), the origin (-30, 40) and the radius
    // 50, which leads the circle through the middle.
    const Point reference(ToPixel(a), ToPixel(-b)), origin(-reference.x, -reference.y);
    const std::string outline = Outline("-1,-1,-1", "220,220,220") + ",1,"; // with arrows
    // Smaller circles are left out: with diameter 100 the radius must be above 72.
    if (const int radius = ToPixel(std::hypot(a, b)); radius > 72 * m_diameter / 100) {
        std::string colours;
        for (const char* colour : CalculateArrowColorCol(a, b))
            colours += (colours.empty() ? "" : ",") + std::string(colour);
        AddCanvasItem("coldir", "1," + PlaceText(origin, radius, radius) + outline + colours);
    }
    // A reference on the origin gives the line no direction.
    if (reference == Point())
        return;
    const Rect canvas = ColormeasPlace(kColorSpace, m_dim, m_isTolIcon);
    // Two of the four arrow colours are sent; InsertItem fills the others with white. The pair is
    // swapped unless DoesLineEndBeyond confirms that the line ends outside the canvas.
    std::string atEnd = m_croma.dark, atStart = m_croma.light;
    if (!DoesLineEndBeyond(reference, canvas.dim))
        atEnd.swap(atStart);
    AddCanvasItem("cromaid",
                  "3," + PlaceText(origin, reference.x, reference.y) + outline + atEnd + ',' + atStart);
    // Now it runs from border to border.
    SetPart(m_parts[kColorSpace], nColorSpaceItemPos, "cromaid," + origin.GetString());
}

// The measured colour, and a cross for each place of the history. The latest cross is the darkest.
void ColormeasWidget::RefeshPoints()
{
    const bool isLarge = m_diameter >= 100;
    const Point measured = PlaceOf(m_real);
    // The count includes the colour on show, so 4 announced mean 3 earlier ones, or fewer if fewer
    // pairs came. The inner limit keeps a count of 0 or below from turning negative.
    const int points = std::min(std::max(m_measurements, 1) - 1, static_cast<int>(m_history.size()));
    // With a history of 0 the loop does not run, which also keeps the division below from a 0.
    for (int i = m_historyMax - 1; i >= 0; --i) {
        // With 10 places the step is 10 and the greys run from 92 to 182.
        const std::string grey = std::to_string(92 + i * (100 / m_historyMax));
        const int length = isLarge ? 13 : 9;
        // A place without a measurement puts its cross on the measured colour, so there are
        // m_historyMax crosses in any case.
        AddCanvasItem("hist" + std::to_string(i + 1),
                      "4," + PlaceText(i < points ? PlaceOf(m_history[i]) : measured, length, length) +
                          Outline("0,0,0", grey + ',' + grey + ',' + grey));
    }
    const int radius = isLarge ? 5 : 3;
    AddCanvasItem("measid", "1," + PlaceText(measured, radius, radius) + Outline("0,0,0", "0,0,0"));
}

double ColormeasWidget::Scaled(int value) const
{
    // With scale 7.5 a value of 2000 thousandths, or 20 tenths, becomes 7.5 * 2000 / 100 = 150
    // pixels. Cutting towards 0 treats both signs alike.
    return std::trunc(m_scale * value / 100);
}

// What lies beyond the canvas stands at its edge.
Point ColormeasWidget::PlaceOf(const Colour& colour) const
{
    // Not below 0, or the bounds of std::clamp would be out of order. With diameter 100 it is 92.
    // Each axis is held on its own, so a point far out along both lands in a corner.
    const double edge = std::max(m_diameter - 8, 0);
    return {ToPixel(std::clamp(Scaled(colour.a) - Scaled(m_ref.a), -edge, edge)),
            ToPixel(std::clamp(Scaled(m_ref.b) - Scaled(colour.b), -edge, edge))};
}

void ColormeasWidget::RefeshToleranz()
{
    // For tolerance 100 and a second scale of 0.75 these are 1, 0.75 and 1.25, so the bar for
    // delta E ends a quarter above the tolerance.
    const double tolerance = m_tolerance / 100, nearly = tolerance * m_tol2Scale, middle = 1.25 * tolerance;
    struct Limit
    {
        const char* name;
        double value;
        const char* colour;
        const char* line; // its colour; null: none
    };
    const auto show = [](WidgetBase* bar, std::initializer_list<Limit> limits) {
        for (const auto& [name, value, colour, line] : limits) {
            const std::string place = std::string(name) + ',' + DtDouble::ValueToStr(value) + ',';
            // The names are used again at each drawing, so range and marker are removed before
            // they are added anew.
            SetPart(bar, nRemRange, name);
            SetPart(bar, nAddRange, place + colour);
            SetPart(bar, nRemMarker, name);
            if (line)
                SetPart(bar, nAddMarker, place + line + ',' + nLineSolid + ",2");
        }
    };
    // Of equal limits the later one counts.
    SetPart(m_parts[kRangeBarE], nMaxVal, DtDouble::ValueToStr(middle));
    // Each limit starts its colour, which lasts to the next higher one: good from 0, nearly from
    // 0.75, bad from 1. With tolerance 0 all coincide and bad, the last, wins.
    show(m_parts[kRangeBarE],
         {{"2", nearly, kNearly, kNearlyLine}, {"3", 0, kGood, nullptr}, {"1", tolerance, kBad, kBadLine}});

    // Delta L 0 stands in the middle.
    SetPart(m_parts[kRangeBarL], nMaxVal, DtDouble::ValueToStr(2 * middle));
    SetPart(m_parts[kRangeBarL], nBarOrigin, DtDouble::ValueToStr(middle));
    // The bar begins at 0 but delta L has a sign, so it is shifted: -0.5 with middle 1.25 stands
    // at 0.75.
    SetPart(m_parts[kRangeBarL], nValue, DtDouble::ValueToStr(middle + m_deltaL));
    // With middle 1.25 the limits lie at 0.25, 0.5, 2 and 2.25, above a bad range from 0. If
    // m_tol2Scale is 1, the first two coincide, as do the next two; their order lets good win
    // below and bad above.
    show(m_parts[kRangeBarL], {{"1", middle - tolerance, kNearly, kBadLine},
                               {"2", middle - nearly, kGood, kNearlyLine},
                               {"3", middle + nearly, kNearly, kNearlyLine},
                               {"4", middle + tolerance, kBad, kBadLine},
                               {"5", 0, kBad, nullptr}});
}
