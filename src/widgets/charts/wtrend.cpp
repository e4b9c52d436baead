#include "widgets/charts/wtrend.h"

#include "foundation/data_typ.h"
#include "foundation/utils.h"
#include "widget/widget_props.h"
#include "widgets/charts/chart_geometry.h"
#include "widgets/command_table.h"

namespace {

constexpr PropDef PropTrendOrigin{
    "AN_ORIGIN", nTSelect, "S_ORIGIN_LEFT_TOP,S_ORIGIN_RIGHT_TOP,S_ORIGIN_LEFT_BOT,S_ORIGIN_RIGHT_BOT"};
constexpr PropDef PropTrendNumericDisplay{"AN_NUM_DISPLAY", nTSelect, "S_YES,S_NO"};
constexpr PropDef PropTrendNumDisplayDim{"AN_NUM_DISPLAY_DIM", nT2Ints};
constexpr PropDef PropTrendNumDisplayFont{"AN_NUM_DISPLAY_FONT", nTFont};
constexpr PropDef PropTrendNumDisplayTColor{"AN_NUM_DISPLAY_TCOLOR", nTColor};
constexpr PropDef PropTrendNumDisplayValue{nNumDisplayValue, nTDouble};
constexpr PropDef PropTrendCanvas{nCanvas, nT2Ints};

constexpr auto kProps = PropTable({
    {PropDim, "400,300", kPanelAndParts},
    {PropPos, "0,0"},
    {PropVisible, nYes},
    {PropState, nEnabled},
    {PropFillColor, "ColButton", kPanelAndParts},
    {PropTooltipText, kDefaultTooltip},
    {PropTrendOrigin, nOriginRightBot, kOwnCode},
    {PropTrendNumericDisplay, nNo, kOwnCode},
    {PropTrendNumDisplayDim, "35,20", kOwnCode},
    {PropTrendNumDisplayFont, "helv12", kOwnCode},
    {PropTrendNumDisplayTColor, "ColBlack", kOwnCode},
    {PropTrendNumDisplayValue, "0.0", kOwnCode},
    {PropTrendCanvas, "0,0"},
});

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

constexpr CommDef kComms[] = {CommTrendLine,          CommTrendLineToBack,   CommTrendLineColor,
                              CommTrendLineType,      CommTrendLinePosition, CommTrendLineRemove,
                              CommTrendLineRemoveAll, CommTrendData,         CommTrendDataRemove,
                              CommTrendDataRemoveAll};
constexpr CbDef kCallbacks[] = {CbGuiResized};

constexpr char kNumber[] = "Nd";

} // namespace

constinit const WidgetDscr TrendWidget::Dscr{
    .className = nCTrend,
    .create = CreateWidget<TrendWidget>,
    .props = kProps,
    .comms = kComms,
    .callbacks = kCallbacks,
    .logName = "Trend",
};

Rect TrendWidget::CalcLine(const Dim& canvas, double position)
{
    const double fromBelow = position == 0 ? 0.00001 : position;
    return ToPixels(0, (1 - fromBelow) * canvas.h, canvas.w, 0);
}

TrendWidget::TrendWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name)
    : OpaqueContainerWidget(dscr, owner, name),
      m_canvas(AddPart(nCItemPainter, "ItemPainter", {{nDimension, "0,0"}}))
{
}

void TrendWidget::PropValSet(const PropDef& prop, const std::string& value)
{
    OpaqueContainerWidget::PropValSet(prop, value);
    if (prop == PropDim) {
        ReadWidgetDim(value, m_dim);
        std::ranges::for_each(m_lines, [this](const TrendLineBuffer& line) { PlaceLine(line); });
        TrendDeleteAll();
        LocalCallback(nCBResized); // may end this widget
    } else if (prop == PropTrendOrigin) {
        m_origin = value;
        TrendDeleteAll();
    } else if (prop == PropTrendNumericDisplay) {
        const bool before = std::exchange(m_showsNumber, value != nNo);
        if (m_showsNumber && !before)
            CreateNumDisplay();
        else if (!m_showsNumber)
            m_canvas.Remove(kNumber);
    } else if (prop == PropTrendNumDisplayDim) {
        Dt2Ints::StrToValue(value, m_numberDim.w, m_numberDim.h);
        m_canvas.Modify(kNumber, nItemPainterModDim, {m_numberDim});
    } else if (prop == PropTrendNumDisplayFont) {
        m_numberFont = value;
        m_canvas.Modify(kNumber, nItemPainterModTextFont, {value});
    } else if (prop == PropTrendNumDisplayTColor) {
        m_numberColour = value;
        m_canvas.Modify(kNumber, nItemPainterModTextCol, {value});
    } else if (prop == PropTrendNumDisplayValue) {
        m_canvas.SetText(kNumber, value);
    }
}

bool TrendWidget::PropValGet(const PropDef& prop, std::string& value)
{
    if (prop == PropTrendCanvas)
        value = m_dim.GetString();
    return true;
}

void TrendWidget::CommDo(const CommDef& command, const std::string& param)
{
    static constexpr CommandRow<TrendWidget> kRows[] = {
        {CommTrendLine, &TrendWidget::LineInsert},
        {CommTrendLineToBack, &TrendWidget::LineToBack},
        {CommTrendLineColor, &TrendWidget::LineColor},
        {CommTrendLineType, &TrendWidget::LineType},
        {CommTrendLinePosition, &TrendWidget::LinePosition},
        {CommTrendLineRemove, &TrendWidget::LineRemove},
        {CommTrendLineRemoveAll, &TrendWidget::LineRemoveAll},
        {CommTrendData, &TrendWidget::DataInsert},
        {CommTrendDataRemove, &TrendWidget::DataRemove},
        {CommTrendDataRemoveAll, &TrendWidget::DataRemoveAll},
    };
    RunCommand(*this, kRows, command, param);
}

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
    m_lines.push_back({fields.Text(), fields.Text(), fields.Text(), fields.Double()});
    CreateLine(m_lines.back());
}

void TrendWidget::LineToBack(const std::string& text)
{
    if (const auto line = FindLine(FieldReader(text).Text()); line != m_lines.end())
        m_canvas.ToBack(line->name);
}

void TrendWidget::LineColor(const std::string& text)
{
    LineModify(text, &TrendLineBuffer::colour, nItemPainterModLineCol);
}

void TrendWidget::LineType(const std::string& text)
{
    LineModify(text, &TrendLineBuffer::type, nItemPainterModLineStyle);
}

// "name,value" for all lines of that name.
void TrendWidget::LineModify(const std::string& text, std::string TrendLineBuffer::*value,
                             const char* modifier)
{
    FieldReader fields(text);
    const std::string name = fields.Text(), newValue = fields.Text();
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
            line.position = position;
            PlaceLine(line);
        }
}

void TrendWidget::LineRemove(const std::string& text)
{
    const auto line = FindLine(FieldReader(text).Text());
    if (line == m_lines.end())
        return;
    m_canvas.Remove(line->name);
    m_lines.erase(line);
}

void TrendWidget::LineRemoveAll(const std::string&)
{
    for (const TrendLineBuffer& line : std::exchange(m_lines, {}))
        m_canvas.Remove(line.name);
}

// "name,address,count,colour". The samples of a curve that is there already come behind its others.
void TrendWidget::DataInsert(const std::string& text)
{
    FieldReader fields(text);
    const std::string name = fields.Text(), address = fields.Text();
    const int count = fields.Int();
    if (std::ranges::find(m_curves, name) != m_curves.end()) {
        m_canvas.Modify(name, nItemPainterModPointData, {address, count});
        return;
    }
    m_curves.push_back(name);
    m_canvas.Add(name, nItemPainterTypePointList,
                 {Rect(Point(), m_dim), address, count, m_origin, fields.Text(), nLineSolid, 1});
}

void TrendWidget::DataRemove(const std::string& text)
{
    const std::string name = FieldReader(text).Text();
    if (std::erase(m_curves, name) > 0)
        m_canvas.Remove(name);
}

void TrendWidget::TrendDeleteAll()
{
    for (const std::string& name : std::exchange(m_curves, {}))
        m_canvas.Remove(name);
}

std::vector<TrendWidget::TrendLineBuffer>::iterator TrendWidget::FindLine(const std::string& name)
{
    return std::ranges::find(m_lines, name, &TrendLineBuffer::name);
}

void TrendWidget::CreateLine(const TrendLineBuffer& line)
{
    const Rect place = CalcLine(m_dim, line.position);
    m_canvas.Add(line.name, nItemPainterTypeLine, {place.pos, FarCorner(place), line.colour, line.type, 1});
}

void TrendWidget::PlaceLine(const TrendLineBuffer& line)
{
    const Rect place = CalcLine(m_dim, line.position);
    m_canvas.Modify(line.name, nItemPainterModLineCoord, {place.pos, FarCorner(place)});
}

void TrendWidget::CreateNumDisplay()
{
    m_canvas.Add(kNumber, nItemPainterTypeTrect,
                 {Point(), m_numberDim, "ColWhite", nFillSolid, "ColWhite", nLineSolid, 0, "", m_numberFont,
                  m_numberColour, nAlignTextRight});
}
