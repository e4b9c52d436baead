#include "widgets/sheet/werrordisplay.h"

#include "foundation/utils.h"
#include "widget/widget_props.h"
#include "widgets/command_table.h"

namespace {

constexpr PropDef PropErrorDisplayIconLeft{"AN_ICON_LEFT", nTIcon};
constexpr PropDef PropErrorDisplayIconLeftFillColor{"AN_ICON_LEFT_FCOLOR", nTColor};
constexpr PropDef PropErrorDisplaySheetDim{nPosDisplaySheetDimension, nT2Ints};
constexpr PropDef PropErrorDisplaySheetColor{nSheetDisplaySheetColor, nTColor};
constexpr PropDef PropErrorDisplaySheetPixel{nSheetDisplaySheetPixelDimension, nT2Ints};
constexpr PropDef PropErrorDisplaySelColumn{"AN_SEL_COLUMN", nTAutoMbText};

// Of the columns, from the left
constexpr PropDef kImages[] = {{nErrorDisplayImageDataLeft, nTImageData},
                               {nErrorDisplayImageDataCenter, nTImageData},
                               {nErrorDisplayImageDataRight, nTImageData}};
constexpr PropDef kImageColors[] = {{"AN_IMAGE_FCOLOR_LEFT", nTColor},
                                    {"AN_IMAGE_FCOLOR_CENTER", nTColor},
                                    {"AN_IMAGE_FCOLOR_RIGHT", nTColor}};
constexpr const char* kFrameNames[] = {"ContainerLeft", "ContainerCenter", "ContainerRight"};
constexpr const char* kPainterNames[] = {"ImageLeft", "ImageCenter", "ImageRight"};

// The parts by their numbers
constexpr int kStrip = 0, kTextLeft = 7, kTextCenter = 8, kTextRight = 9;

constexpr auto kProps = PropTable({
    {PropDim, "10,10"},
    {PropPos, "0,0"},
    {PropFillColor, "ColButton"},
    {PropVisible, nYes},
    {PropState, nEnabled},
    {PropTooltipText, kDefaultTooltip},
    {PropErrorDisplayIconLeft, "", kOwnCode},
    {PropErrorDisplayIconLeftFillColor, "ColTransparent", kOwnCode},
    {{"AN_AUTO_TEXT_LEFT", nTMbText}, "", kTextLeft, nAutoText},
    {{"AN_HORIZ_ALIGN_LEFT", nTSelect, PropHorizAlignment.range},
     nAlignTextCenter,
     kTextLeft,
     nHorizAlignment},
    {{"AN_FONT_LEFT", nTFont}, "helv10", kTextLeft, nFont},
    {{"AN_TCOLOR_LEFT", nTColor}, "ColText", kTextLeft, nTextColor},
    {{nErrorDisplayTextCenter, nTMbText}, "", kTextCenter, nAutoText},
    {{"AN_HORIZ_ALIGN_CENTER", nTSelect, PropHorizAlignment.range},
     nAlignTextCenter,
     kTextCenter,
     nHorizAlignment},
    {{"AN_FONT_CENTER", nTFont}, "helv10", kTextCenter, nFont},
    {{"AN_TCOLOR_CENTER", nTColor}, "ColText", kTextCenter, nTextColor},
    {{"AN_AUTO_TEXT_RIGHT", nTMbText}, "", kTextRight, nAutoText},
    {{"AN_HORIZ_ALIGN_RIGHT", nTSelect, PropHorizAlignment.range},
     nAlignTextCenter,
     kTextRight,
     nHorizAlignment},
    {{"AN_FONT_RIGHT", nTFont}, "helv10", kTextRight, nFont},
    {{"AN_TCOLOR_RIGHT", nTColor}, "ColText", kTextRight, nTextColor},
    {kImages[0], "", kOwnCode},
    {kImages[1], "", kOwnCode},
    {kImages[2], "", kOwnCode},
    {kImageColors[0], "ColWorkProd", kOwnCode},
    {kImageColors[1], "ColWorkProd", kOwnCode},
    {kImageColors[2], "ColWorkProd", kOwnCode},
    {PropErrorDisplaySheetDim, "300,200", kOwnCode},
    {PropErrorDisplaySheetColor, "ColWhite", kStrip, nFillColor},
    {PropErrorDisplaySheetPixel, "0,0"},
    {PropErrorDisplaySelColumn, ""},
});

constexpr CommDef CommErrorDisplayAddRect{nErrorDisplayAddRect};
constexpr CommDef CommErrorDisplayRectDimension{nRectDimension};
constexpr CommDef CommErrorDisplayRectPosition{nRectPosition};
constexpr CommDef CommErrorDisplayRectColor{nRectColor};
constexpr CommDef CommErrorDisplayRemoveRect{nRemoveRect};

constexpr CommDef kComms[] = {CommErrorDisplayAddRect, CommErrorDisplayRectDimension,
                              CommErrorDisplayRectPosition, CommErrorDisplayRectColor,
                              CommErrorDisplayRemoveRect};

constexpr CbDef kCallbacks[] = {CbGuiActivated};
constexpr CbDef kLabelCallbacks[] = {CbGuiPressed, CbGuiActivated};
constexpr CbDef kFrameCallbacks[] = {CbGuiPressed};

} // namespace

constinit const WidgetDscr ErrorDisplayWidget::Dscr{
    .className = nCErrorDisplay,
    .create = CreateWidget<ErrorDisplayWidget>,
    .props = kProps,
    .comms = kComms,
    .callbacks = kCallbacks,
    .logName = "ErrorDisplay",
};

ErrorDisplayWidget::ErrorDisplayWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name)
    : OpaqueContainerWidget(dscr, owner, name),
      m_strip(AddPart(nCItemPainter, "m_WgtSheetDisplay", {{nFillColor, "ColWhite"}}, kCallbacks))
{
    for (std::size_t i = 0; i < m_lines.size(); ++i) {
        const bool isUpright = i == 2 || i == 3;
        m_lines[i] =
            AddPart(nCLine, "", {{nLineAlignment, isUpright ? nLineAlignVertical : nLineAlignHorizontal}});
    }
    m_icon = AddPart(nCLabel, "", {{nLabelMode, nLmImageOnly}, {nAutoZoom, nYes}}, kLabelCallbacks);
    for (WidgetBase*& text : m_texts)
        text = AddPart(nCLabel, "", {{nLabelMode, nLmTextOnly}, {nAutoText, ""}}, kLabelCallbacks);
    for (std::size_t i = 0; i < m_columns.size(); ++i) {
        Column& column = m_columns[i];
        column.frame = AddPart(nCContainer, kFrameNames[i], {}, kFrameCallbacks);
        column.painter = AddPart(nCItemPainter, kPainterNames[i], {}, kCallbacks);
        column.frame->AddChild(column.painter);
    }
}

void ErrorDisplayWidget::PropValSet(const PropDef& prop, const datacont* value)
{
    OpaqueContainerWidget::PropValSet(prop, value);
    if (const auto image = std::ranges::find(kImages, prop); image != std::end(kImages)) {
        Column& column = m_columns[image - kImages];
        column.image = *value;
        column.painter->PropSet(nImageData, &column.image);
        ColourColumn(column);
    }
}

void ErrorDisplayWidget::PropValSet(const PropDef& prop, const std::string& value)
{
    OpaqueContainerWidget::PropValSet(prop, value);
    if (prop == PropDim) {
        // A selector sends it to all items whenever one comes or goes.
        const Dim before = m_dim;
        ReadWidgetDim(value, m_dim);
        if (m_dim != before)
            LayOut();
    } else if (prop == PropFillColor) {
        SetFillColor(value);
    } else if (prop == PropState) {
        for (WidgetBase* part : {m_texts[0], m_texts[1], m_texts[2], m_icon, m_strip})
            SetPart(part, nState, value);
        for (const Column& column : m_columns) {
            SetPart(column.frame, nState, value);
            SetPart(column.painter, nState, value);
        }
    } else if (prop == PropErrorDisplayIconLeft) {
        SetPart(m_icon, nIcon, value);
        if (std::exchange(m_iconLeft, value).empty() != value.empty())
            LayOut();
    } else if (prop == PropErrorDisplayIconLeftFillColor) {
        m_iconColor = value;
        SetPart(m_icon, nFillColor, ColourOfPart(m_iconColor, m_fillColor));
    } else if (const auto color = std::ranges::find(kImageColors, prop); color != std::end(kImageColors)) {
        Column& column = m_columns[color - kImageColors];
        column.color = value;
        ColourColumn(column);
    } else if (prop == PropErrorDisplaySheetDim) {
        const Dim before = m_sheetDim;
        ReadSheetDim(value, m_sheetDim);
        if (m_sheetDim != before)
            LayOut();
    }
}

bool ErrorDisplayWidget::PropValGet(const PropDef& prop, std::string& value)
{
    if (prop == PropErrorDisplaySheetPixel)
        value = m_sheetArea.GetDimString();
    else if (prop == PropErrorDisplaySelColumn)
        value = m_selColumn;
    else
        return OpaqueContainerWidget::PropValGet(prop, value);
    return true;
}

void ErrorDisplayWidget::SetFillColor(const std::string& color)
{
    m_fillColor = color;
    SetPart(m_icon, nFillColor, ColourOfPart(m_iconColor, m_fillColor));
    for (WidgetBase* text : m_texts)
        SetPart(text, nFillColor, color);
    for (const Column& column : m_columns)
        ColourColumn(column);
}

void ErrorDisplayWidget::ColourColumn(const Column& column)
{
    const std::string& color = column.HasImage() ? column.color : m_fillColor;
    SetPart(column.frame, nFillColor, color);
    SetPart(column.painter, nFillColor, color);
}

void ErrorDisplayWidget::ButtonPressed(const std::string& source, const std::string& event)
{
    m_selColumn.clear();
    for (std::size_t i = 0; i < m_columns.size(); ++i)
        if ((source == kFrameNames[i] || source == kPainterNames[i]) && m_columns[i].HasImage())
            m_selColumn = std::to_string(i + 1);
    if (event == nCBPressed || event == nCBActivated)
        LocalCallback(nCBActivated);
}

void ErrorDisplayWidget::OnLayOut()
{
    const ErrorDisplayPlaces places = PlaceErrorDisplay(m_dim, !m_iconLeft.empty());
    for (std::size_t i = 0; i < m_lines.size(); ++i)
        PlacePart(m_lines[i], places.lines[i]);
    PlacePart(m_icon, places.icon);
    for (std::size_t i = 0; i < m_columns.size(); ++i) {
        PlacePart(m_texts[i], places.texts[i]);
        PlacePart(m_columns[i].frame, places.columns[i]);
        PlacePart(m_columns[i].painter, places.picture);
    }
    m_sheetArea = places.strip;
    PlacePart(m_strip, m_sheetArea);
    for (Fault& fault : m_faults)
        ShowBand(fault);
}

// The strip has a new window.
void ErrorDisplayWidget::OnPostActivate()
{
    for (Fault& fault : m_faults) {
        fault.item.Forget();
        ShowBand(fault);
    }
}

void ErrorDisplayWidget::ShowBand(Fault& fault)
{
    fault.item.Show(m_canvas, PlaceBand(fault.place, m_sheetDim, m_sheetArea),
                    {fault.color, fault.color, ""});
}

// ---- Faults. A command begins with the name ----

void ErrorDisplayWidget::CommDo(const CommDef& command, const std::string& param)
{
    static constexpr CommandRow<ErrorDisplayWidget> kRows[] = {
        {CommErrorDisplayAddRect, &ErrorDisplayWidget::RectangleInsert},
        {CommErrorDisplayRectDimension, &ErrorDisplayWidget::RectangleDim},
        {CommErrorDisplayRectPosition, &ErrorDisplayWidget::RectanglePos},
        {CommErrorDisplayRectColor, &ErrorDisplayWidget::RectangleColor},
        {CommErrorDisplayRemoveRect, &ErrorDisplayWidget::RectangleDelete},
    };
    RunCommand(*this, kRows, command, param);
}

ErrorDisplayWidget::Fault* ErrorDisplayWidget::FindFault(const std::string& name)
{
    const auto fault = std::ranges::find(m_faults, name, &Fault::name);
    return fault == m_faults.end() ? nullptr : &*fault;
}

void ErrorDisplayWidget::RectangleInsert(const std::string& text)
{
    FieldReader fields(text);
    const std::string name = fields.Text();
    if (FindFault(name))
        return;
    SheetMark place;
    place.pos.x = fields.Int();
    place.pos.y = fields.Int();
    place.dim.w = fields.Int();
    place.dim.h = fields.Int();
    m_faults.push_back({name, place, fields.Text(), MarkItem(name)});
    ShowBand(m_faults.back());
}

void ErrorDisplayWidget::RectanglePos(const std::string& text)
{
    FieldReader fields(text);
    if (Fault* const fault = FindFault(fields.Text())) {
        fault->place.pos.x = fields.Int();
        fault->place.pos.y = fields.Int();
        ShowBand(*fault);
    }
}

void ErrorDisplayWidget::RectangleDim(const std::string& text)
{
    FieldReader fields(text);
    if (Fault* const fault = FindFault(fields.Text())) {
        fault->place.dim.w = fields.Int();
        fault->place.dim.h = fields.Int();
        ShowBand(*fault);
    }
}

void ErrorDisplayWidget::RectangleColor(const std::string& text)
{
    FieldReader fields(text);
    if (Fault* const fault = FindFault(fields.Text())) {
        fault->color = fields.Text();
        fault->item.SetFill(m_canvas, fault->color);
        fault->item.SetLine(m_canvas, nItemPainterModLineCol, fault->color);
    }
}

void ErrorDisplayWidget::RectangleDelete(const std::string& text)
{
    FieldReader fields(text);
    if (Fault* const fault = FindFault(fields.Text())) {
        fault->item.Show(m_canvas, {}, {});
        m_faults.erase(m_faults.begin() + (fault - m_faults.data()));
    }
}
