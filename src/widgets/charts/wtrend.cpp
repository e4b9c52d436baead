/*
 * Shows curves, horizontal lines and an optional number on one canvas, driven by properties and
 * commands. Lines are kept with all their values in m_lines, so they can be moved on a resize and
 * drawn again in OnPostActivate. Of the curves only the names are kept, since their samples go
 * straight to the canvas. A new size or origin therefore removes the curves, and they have to be
 * sent again. Items are addressed by name, and a line name may occur more than once.
 */
#include "widgets/charts/wtrend.h"

#include "foundation/data_typ.h"
#include "foundation/utils.h"
#include "widget/widget_props.h"
#include "widgets/charts/chart_geometry.h"
#include "widgets/class_rows.h"

namespace {

constexpr PropDef PropTrendOrigin{
    "AN_ORIGIN", nTSelect, "S_ORIGIN_LEFT_TOP,S_ORIGIN_RIGHT_TOP,S_ORIGIN_LEFT_BOT,S_ORIGIN_RIGHT_BOT"};
constexpr PropDef PropTrendNumericDisplay{"AN_NUM_DISPLAY", nTSelect, "S_YES,S_NO"};
constexpr PropDef PropTrendNumDisplayDim{"AN_NUM_DISPLAY_DIM", nT2Ints};
constexpr PropDef PropTrendNumDisplayFont{"AN_NUM_DISPLAY_FONT", nTFont};
constexpr PropDef PropTrendNumDisplayTColor{"AN_NUM_DISPLAY_TCOLOR", nTColor};
constexpr PropDef PropTrendNumDisplayValue{nNumDisplayValue, nTDouble};
constexpr PropDef PropTrendCanvas{nCanvas, nT2Ints};

constexpr CommDef CommTrendLine{nAddLine};
constexpr CommDef CommTrendLineToBack{"CN_LINE_TO_BACK"};
constexpr CommDef CommTrendLineColor{"CN_LINE_COLOR"};
constexpr CommDef CommTrendLineType{"CN_LINE_TYP"};
constexpr CommDef CommTrendLinePosition{"CN_LINE_POS"};
constexpr CommDef CommTrendLineRemove{nLineRemove};
constexpr CommDef CommTrendLineRemoveAll{"CN_LINE_REMOVE_ALL"};
constexpr CommDef CommTrendData{nAddSequence};
constexpr CommDef CommTrendDataRemove{"CN_SEQUENCE_REMOVE"};
constexpr CommDef CommTrendDataRemoveAll{nSequenceRemoveAll};

constexpr CbDef kCallbacks[] = {CbGuiResized};

// The name of the number's item on the canvas, beside the names that commands give to lines and
// curves.
constexpr char kNumber[] = "Nd";

} // namespace

struct TrendWidget::Table
{
    static constexpr auto props = PropTable<TrendWidget>({
        {PropDim, "400,300", kPanelAndParts, [](auto& trend, auto& value) { trend.Resize(value); }},
        {PropPos, "0,0"},
        {PropVisible, nYes},
        {PropState, nEnabled},
        {PropFillColor, "ColButton", kPanelAndParts},
        {PropTooltipText, kDefaultTooltip},
        {PropTrendOrigin, nOriginRightBot,
         [](auto& trend, auto& value) {
             trend.m_origin = value;
             // A curve receives the origin when it is created, so those drawn with the old one are
             // removed.
             trend.TrendDeleteAll();
         }},
        {PropTrendNumericDisplay, nNo, [](auto& trend, auto& value) { trend.ShowNumber(value != nNo); }},
        {PropTrendNumDisplayDim, "35,20",
         [](auto& trend, auto& value) {
             // Size, font and colour of the number are stored as well as sent, because
             // CreateNumDisplay needs them whenever it makes the item anew.
             Dt2Ints::StrToValue(value, trend.m_numberDim.w, trend.m_numberDim.h);
             trend.m_canvas.Modify(kNumber, nItemPainterModDim, {trend.m_numberDim});
         }},
        {PropTrendNumDisplayFont, "helv12",
         [](auto& trend, auto& value) {
             trend.m_numberFont = value;
             trend.m_canvas.Modify(kNumber, nItemPainterModTextFont, {value});
         }},
        {PropTrendNumDisplayTColor, "ColBlack",
         [](auto& trend, auto& value) {
             trend.m_numberColour = value;
             trend.m_canvas.Modify(kNumber, nItemPainterModTextCol, {value});
         }},
        {PropTrendNumDisplayValue, "0.0",
         [](auto& trend, auto& value) { trend.m_canvas.SetText(kNumber, value); }},
        {PropTrendCanvas, "0,0", [](auto& trend) { return trend.m_dim.GetString(); }},
    });
    static constexpr auto comms = CommTable<TrendWidget>({
        {CommTrendLine, [](auto& trend, auto& text) { trend.LineInsert(text); }},
        {CommTrendLineToBack, [](auto& trend, auto& text) { trend.LineToBack(text); }},
        {CommTrendLineColor,
         [](auto& trend, auto& text) {
             // The pointer to a member picks the string to change, so LineModify serves both
             // colour and type.
             trend.LineModify(text, &TrendLineBuffer::colour, nItemPainterModLineCol);
         }},
        {CommTrendLineType,
         [](auto& trend, auto& text) {
             trend.LineModify(text, &TrendLineBuffer::type, nItemPainterModLineStyle);
         }},
        {CommTrendLinePosition, [](auto& trend, auto& text) { trend.LinePosition(text); }},
        {CommTrendLineRemove, [](auto& trend, auto& text) { trend.LineRemove(text); }},
        {CommTrendLineRemoveAll, [](auto& trend, auto&) { trend.LineRemoveAll(); }},
        {CommTrendData, [](auto& trend, auto& text) { trend.DataInsert(text); }},
        {CommTrendDataRemove, [](auto& trend, auto& text) { trend.DataRemove(text); }},
        {CommTrendDataRemoveAll, [](auto& trend, auto&) { trend.TrendDeleteAll(); }},
    });
};

constinit const WidgetDscr TrendWidget::Dscr{
    .className = "WC_TREND",
    .create = CreateWidget<TrendWidget>,
    .props = Table::props,
    .comms = Table::comms,
    .callbacks = kCallbacks,
    .logName = "Trend",
};

// The position is a fraction of the height, counted from below: 0.25 on a canvas 300 high gives y
// = 225. The line spans the full width and has no height.
Rect TrendWidget::CalcLine(const Dim& canvas, double position)
{
    // Position 0 would give y = 300 on a canvas 300 high, just below its last row. The tiny shift
    // makes it 299.997.
    const double fromBelow = position == 0 ? 0.00001 : position;
    return ToPixels(0, (1 - fromBelow) * canvas.h, canvas.w, 0);
}

TrendWidget::TrendWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name)
    : OpaqueContainerWidget(dscr, owner, name),
      m_canvas(AddPart(nCItemPainter, "ItemPainter", {{nDimension, "0,0"}}))
{
}

// The new size has to be stored first, because PlaceLine calculates with it. Lines can be moved to
// it, while curves were created with the old size and are removed.
void TrendWidget::Resize(const std::string& dim)
{
    ReadWidgetDim(dim, m_dim);
    std::ranges::for_each(m_lines, [this](const TrendLineBuffer& line) { PlaceLine(line); });
    TrendDeleteAll();
    // Comes last, so that listeners find the lines in place and no member is touched afterwards.
    LocalCallback(nCBResized); // may end this widget
}

// Makes the items again from what is stored: the lines in the order in which they were added, then
// the number if it is switched on.
void TrendWidget::OnPostActivate()
{
    std::ranges::for_each(m_lines, [this](const TrendLineBuffer& line) { CreateLine(line); });
    if (m_showsNumber)
        CreateNumDisplay();
}

// "name,colour,line type,position"
void TrendWidget::LineInsert(const std::string& text)
{
    FieldReader fields(text);
    // Braces evaluate from left to right, which matches the order of the fields in the command.
    // Names are not checked for duplicates.
    m_lines.push_back({fields.Text(), fields.Text(), fields.Text(), fields.Double()});
    CreateLine(m_lines.back());
}

void TrendWidget::LineToBack(const std::string& text)
{
    // Only the name is read from the command. A name without a line has no effect.
    if (const auto line = FindLine(FieldReader(text).Text()); line != m_lines.end())
        m_canvas.ToBack(line->name);
}

// "name,value" for all lines of that name.
void TrendWidget::LineModify(const std::string& text, std::string TrendLineBuffer::*value,
                             const char* modifier)
{
    FieldReader fields(text);
    const std::string name = fields.Text(), newValue = fields.Text();
    // The loop goes on after a match, so that stored lines sharing a name all keep the same value
    // for the next redraw.
    for (TrendLineBuffer& line : m_lines)
        if (line.name == name) {
            line.*value = newValue;
            m_canvas.Modify(name, modifier, {newValue});
        }
}

void TrendWidget::LinePosition(const std::string& text)
{
    FieldReader fields(text);
    const std::string name = fields.Text();
    const double position = fields.Double();
    for (TrendLineBuffer& line : m_lines)
        if (line.name == name) {
            // Stored before PlaceLine, which takes the position from the line and the size from
            // m_dim.
            line.position = position;
            PlaceLine(line);
        }
}

void TrendWidget::LineRemove(const std::string& text)
{
    // Takes the first line of that name; others of the same name stay in m_lines.
    const auto line = FindLine(FieldReader(text).Text());
    if (line == m_lines.end())
        return;
    // The item goes first, because erasing the line destroys the name that is needed here.
    m_canvas.Remove(line->name);
    m_lines.erase(line);
}

void TrendWidget::LineRemoveAll()
{
    // std::exchange empties m_lines at once and hands over the old lines, which live until the
    // loop ends.
    for (const TrendLineBuffer& line : std::exchange(m_lines, {}))
        m_canvas.Remove(line.name);
}

// "name,address,count,colour". The samples of a curve that is there already come behind its others.
void TrendWidget::DataInsert(const std::string& text)
{
    FieldReader fields(text);
    const std::string name = fields.Text(), address = fields.Text();
    const int count = fields.Int();
    // For a known curve only address and count are passed on. A colour in the command counts only
    // when the curve is created.
    if (std::ranges::find(m_curves, name) != m_curves.end()) {
        m_canvas.Modify(name, nItemPainterModPointData, {address, count});
        return;
    }
    m_curves.push_back(name);
    // The curve covers the whole canvas and takes over the size and origin of this moment, which
    // is why Resize and a new origin remove it.
    m_canvas.Add(name, nItemPainterTypePointList,
                 {Rect(Point(), m_dim), address, count, m_origin, fields.Text(), nLineSolid, 1});
}

void TrendWidget::DataRemove(const std::string& text)
{
    const std::string name = FieldReader(text).Text();
    // std::erase returns how many names it removed, so an unknown curve causes no call to the
    // canvas.
    if (std::erase(m_curves, name) > 0)
        m_canvas.Remove(name);
}

// Shared by the command, by Resize and by a new origin. Afterwards a name counts as new, so the
// next data for it creates the curve again.
void TrendWidget::TrendDeleteAll()
{
    for (const std::string& name : std::exchange(m_curves, {}))
        m_canvas.Remove(name);
}

// Gives the first line of that name, or the end, which callers have to check before using it.
// Adding or erasing lines makes the iterator invalid.
std::vector<TrendWidget::TrendLineBuffer>::iterator TrendWidget::FindLine(const std::string& name)
{
    return std::ranges::find(m_lines, name, &TrendLineBuffer::name);
}

void TrendWidget::CreateLine(const TrendLineBuffer& line)
{
    const Rect place = CalcLine(m_dim, line.position);
    m_canvas.Add(line.name, nItemPainterTypeLine, {place.pos, FarCorner(place), line.colour, line.type, 1});
}

// Sends both end points again, while colour and type of the item stay as they are.
void TrendWidget::PlaceLine(const TrendLineBuffer& line)
{
    const Rect place = CalcLine(m_dim, line.position);
    m_canvas.Modify(line.name, nItemPainterModLineCoord, {place.pos, FarCorner(place)});
}

// The item stands at the top left and takes its look from the stored members, so a change made
// while it was hidden shows up here.
void TrendWidget::CreateNumDisplay()
{
    m_canvas.Add(kNumber, nItemPainterTypeTrect,
                 {Point(), m_numberDim, "ColWhite", nFillSolid, "ColWhite", nLineSolid, 0, "", m_numberFont,
                  m_numberColour, nAlignTextRight});
}

void TrendWidget::ShowNumber(bool isShown)
{
    // The old state decides whether an item is needed: switching on twice creates just one. The
    // new state is stored for OnPostActivate.
    const bool before = std::exchange(m_showsNumber, isShown);
    if (isShown && !before)
        CreateNumDisplay();
    else if (!isShown)
        m_canvas.Remove(kNumber);
}
