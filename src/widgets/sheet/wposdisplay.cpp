#include "widgets/sheet/wposdisplay.h"

#include "foundation/utils.h"
#include "widget/widget_props.h"
#include "widgets/command_table.h"

namespace {

constexpr PropDef PropPosDisplayTextFillColor{"AN_TEXT_FCOLOR", nTColor};
constexpr PropDef PropPosDisplayImageLeft{"AN_IMAGE_LEFT", nTIcon};
constexpr PropDef PropPosDisplayImageLeftFillColor{"AN_TEXT_LEFT_FCOLOR", nTColor};
constexpr PropDef PropPosDisplayImageRight{"AN_IMAGE_RIGHT", nTIcon};
constexpr PropDef PropPosDisplayImageRightFillColor{"AN_TEXT_RIGHT_FCOLOR", nTColor};
constexpr PropDef PropPosDisplayBmpMode{nPosDisplayBmpMode, nTSelect};
constexpr PropDef PropPosDisplayBackView{"AN_BACK_VIEW", nTSelect};
constexpr PropDef PropPosDisplaySheetDim{nPosDisplaySheetDimension, nT2Ints};
constexpr PropDef PropPosDisplaySheetColor{nSheetDisplaySheetColor, nTColor};

// The parts that have a colour of their own
constexpr PropDef kPartColors[] = {PropPosDisplayTextFillColor, PropPosDisplayImageLeftFillColor,
                                   PropPosDisplayImageRightFillColor};
constexpr int kText = 0, kIconLeft = 1, kIconRight = 2;

constexpr auto kProps = PropTable({
    {PropDim, "10,10"},
    {PropPos, "0,0"},
    {PropVisible, nYes},
    {PropState, nEnabled, kAllParts},
    {PropFillColor, "ColButton", kOwnCode},
    {PropTooltipText, kDefaultTooltip},
    {PropAutoText, "", kText},
    {PropHorizAlignment, nAlignTextCenter, kOwnCode},
    {PropPosDisplayTextFillColor, "ColTransparent", kOwnCode},
    {PropFont, "helv10", kText},
    {PropPosDisplayImageLeft, "", kOwnCode},
    {PropPosDisplayImageLeftFillColor, "ColTransparent", kOwnCode},
    {PropPosDisplayImageRight, "", kOwnCode},
    {PropPosDisplayImageRightFillColor, "ColTransparent", kOwnCode},
    {PropPosDisplayBmpMode, nNo, kOwnCode},
    {PropImage, "", kOwnCode},
    {PropPosDisplayBackView, nNo, kOwnCode},
    {PropPosDisplaySheetDim, "300,200", kOwnCode},
    {PropPosDisplaySheetColor, "ColWhite", kOwnCode},
    {PropTimerEnable, nNo, kAllParts},
    {PropLongpressedTime, "1500", kAllParts},
});

constexpr CommDef CommPosDisplayAddRect{nErrorDisplayAddRect};
constexpr CommDef CommPosDisplayRectDimension{nRectDimension};
constexpr CommDef CommPosDisplayRectPosition{nRectPosition};
constexpr CommDef CommPosDisplayRectLineType{"CN_RECT_LINETYP"};
constexpr CommDef CommPosDisplayRectColor{nRectColor};
constexpr CommDef CommPosDisplayRectToFront{"CN_RECT_TO_FRONT"};
constexpr CommDef CommPosDisplayRemoveRect{nRemoveRect};

constexpr CommDef kComms[] = {CommPosDisplayAddRect,      CommPosDisplayRectDimension,
                              CommPosDisplayRectPosition, CommPosDisplayRectLineType,
                              CommPosDisplayRectColor,    CommPosDisplayRectToFront,
                              CommPosDisplayRemoveRect};

} // namespace

constinit const WidgetDscr PosDisplayWidget::Dscr{
    .className = nCPosDisplay,
    .create = CreateWidget<PosDisplayWidget>,
    .props = kProps,
    .comms = kComms,
    .callbacks = kPressCallbacks,
    .logName = "PosDisplay",
};

PosDisplayWidget::PosDisplayWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name)
    : OpaqueContainerWidget(dscr, owner, name),
      m_text(AddPart(nCLabel, "Text", {{nLabelMode, nLmTextOnly}, {nAutoText, ""}},
                     LongPressHighlight::kCallbacks)),
      m_iconLeft(AddPart(nCLabel, "ImageLeft",
                         {{nLabelMode, nLmImageOnly}, {nAutoZoom, nYes}, {nVisible, nNo}},
                         LongPressHighlight::kCallbacks)),
      m_iconRight(AddPart(nCLabel, "ImageRight",
                          {{nLabelMode, nLmImageOnly}, {nAutoZoom, nYes}, {nVisible, nNo}},
                          LongPressHighlight::kCallbacks)),
      m_painter(AddPart(nCItemPainter, "ItemPainter", {{nDimension, "0,0"}}, LongPressHighlight::kCallbacks))
{
    m_partColors.fill("ColTransparent");
}

void PosDisplayWidget::PropValSet(const PropDef& prop, const datacont* value)
{
    if (prop != PropImage) {
        OpaqueContainerWidget::PropValSet(prop, value);
        return;
    }
    m_image = *value;
    NeedDrawing(m_bmpMode);
}

void PosDisplayWidget::PropValSet(const PropDef& prop, const std::string& value)
{
    OpaqueContainerWidget::PropValSet(prop, value);
    if (prop == PropDim) {
        // A selector sends it to all items whenever one comes or goes.
        const Dim before = m_dim;
        ReadWidgetDim(value, m_dim);
        if (m_dim != before) {
            m_needsPlacing = true;
            NeedDrawing(!m_bmpMode);
            LayOut();
        }
    } else if (prop == PropFillColor) {
        m_fillColor = value;
        m_highlight.SetFillColor(value);
    } else if (prop == PropHorizAlignment) {
        const bool isLeftOrCentre = value == nAlignTextLeft || value == nAlignTextCenter;
        SetPart(m_text, nHorizAlignment, isLeftOrCentre ? value : nAlignTextRight);
    } else if (const auto part = std::ranges::find(kPartColors, prop); part != std::end(kPartColors)) {
        const auto number = part - kPartColors;
        m_partColors[number] = value;
        SetPart(std::array{m_text, m_iconLeft, m_iconRight}[number], nFillColor,
                ColourOfPart(value, m_fillColor));
    } else if (prop == PropPosDisplayImageLeft) {
        SetIcon(m_imageLeft, m_iconLeft, value);
    } else if (prop == PropPosDisplayImageRight) {
        SetIcon(m_imageRight, m_iconRight, value);
    } else if (prop == PropPosDisplayBmpMode) {
        const bool wasOn = std::exchange(m_bmpMode, value != nNo);
        NeedDrawing(m_bmpMode != wasOn);
    } else if (prop == PropPosDisplayBackView) {
        const bool wasOn = std::exchange(m_backView, value != nNo);
        NeedDrawing(m_backView != wasOn && !m_bmpMode);
    } else if (prop == PropPosDisplaySheetDim) {
        const Dim before = m_sheetDim;
        ReadSheetDim(value, m_sheetDim);
        NeedDrawing(m_sheetDim != before && !m_bmpMode);
    } else if (prop == PropPosDisplaySheetColor) {
        const std::string before = std::exchange(m_sheetColor, value);
        NeedDrawing(m_sheetColor != before && !m_bmpMode);
    }
}

void PosDisplayWidget::SetIcon(std::string& icon, WidgetBase* label, const std::string& name)
{
    if (icon == name)
        return;
    if (name.empty())
        m_highlight.End(); // this may be the icon that is held
    icon = name;
    if (!name.empty())
        SetPart(label, nIcon, name);
    SetPart(label, nVisible, name.empty() ? nNo : nYes);
    m_needsPlacing = true;
    LayOut();
}

void PosDisplayWidget::Paint(const std::string& color)
{
    WidgetContainer::PropValSet(PropFillColor, color);
    SetPart(m_painter, nFillColor, color);
    SetPart(m_text, nFillColor, ColourOfPart(m_partColors[kText], color));
    SetPart(m_iconLeft, nFillColor, ColourOfPart(m_partColors[kIconLeft], color));
    SetPart(m_iconRight, nFillColor, ColourOfPart(m_partColors[kIconRight], color));
}

void PosDisplayWidget::ButtonPressed(const std::string&, const std::string& event)
{
    if (m_highlight.PartCallback(event))
        LocalCallback(event);
}

// ---- The picture ----

void PosDisplayWidget::NeedDrawing(bool isSeen)
{
    if (!isSeen)
        return;
    m_needsDrawing = true;
    LayOut();
}

void PosDisplayWidget::OnLayOut()
{
    if (std::exchange(m_needsPlacing, false)) {
        const PosDisplayPlaces places = PlacePosDisplay(m_dim, !m_imageLeft.empty() || !m_imageRight.empty());
        PlacePart(m_text, places.text);
        PlacePart(m_iconLeft, places.iconLeft);
        PlacePart(m_iconRight, places.iconRight);
        PlacePart(m_painter, places.painter);
    }
    if (std::exchange(m_needsDrawing, false))
        RefreshDescription();
}

void PosDisplayWidget::OnPostActivate()
{
    if (!m_bmpMode) // the painter keeps its picture, but no items
        RefreshDescription();
}

void PosDisplayWidget::RefreshDescription()
{
    static const datacont kNoImage;
    m_canvas.Clear();
    m_painter->PropSet(nImageData, m_bmpMode ? &m_image : &kNoImage);
    for (Side* side : {&m_front, &m_back})
        for (auto& [name, mark] : *side)
            for (MarkItem& item : mark.items)
                item.Forget();
    if (m_bmpMode)
        return;
    m_areas = PlaceSheets(m_dim, m_sheetDim, m_backView);
    DrawSide("Sheet1", m_areas.front, m_front);
    if (m_backView)
        DrawSide("Sheet2", m_areas.back, m_back);
}

void PosDisplayWidget::DrawSide(const char* outline, const Rect& area, Side& side)
{
    m_canvas.Add(outline, nItemPainterTypeRect,
                 {area, "", m_sheetColor, nFillSolid, "ColBlack", nLineSolid, 1});
    for (auto& [name, mark] : side)
        PlaceMarkItems(mark);
}

// A mark of a side that isn't drawn waits for the next drawing.
void PosDisplayWidget::PlaceMarkItems(Mark& mark)
{
    if (m_bmpMode || m_needsDrawing || (!mark.isFront && !m_backView))
        return;
    const MarkPlaces places = PlaceMark(mark.place, m_sheetDim, mark.isFront ? m_areas.front : m_areas.back);
    for (std::size_t i = 0; i < places.size(); ++i)
        mark.items[i].Show(m_canvas, places[i], mark.GetLook());
}

// ---- Marks. A command begins with the side, 1 for the front, and the name ----

void PosDisplayWidget::CommDo(const CommDef& command, const std::string& param)
{
    static constexpr CommandRow<PosDisplayWidget> kRows[] = {
        {CommPosDisplayAddRect, &PosDisplayWidget::RectangleInsert},
        {CommPosDisplayRectDimension, &PosDisplayWidget::RectangleDim},
        {CommPosDisplayRectPosition, &PosDisplayWidget::RectanglePos},
        {CommPosDisplayRectLineType, &PosDisplayWidget::RectangleLineTyp},
        {CommPosDisplayRectColor, &PosDisplayWidget::RectangleColor},
        {CommPosDisplayRectToFront, &PosDisplayWidget::RectangleToFront},
        {CommPosDisplayRemoveRect, &PosDisplayWidget::RectangleDelete},
    };
    RunCommand(*this, kRows, command, param);
}

PosDisplayWidget::Side& PosDisplayWidget::TakeSide(FieldReader& fields)
{
    return fields.Int() == 1 ? m_front : m_back;
}

PosDisplayWidget::Mark* PosDisplayWidget::TakeMark(FieldReader& fields)
{
    Side& side = TakeSide(fields);
    const auto found = side.find(fields.Text());
    return found == side.end() ? nullptr : &found->second;
}

void PosDisplayWidget::RectangleInsert(const std::string& text)
{
    FieldReader fields(text);
    Side& side = TakeSide(fields);
    const bool isFront = &side == &m_front;
    const std::string name = fields.Text();
    SheetMark place;
    place.pos.x = fields.Int();
    place.pos.y = fields.Int();
    place.dim.w = fields.Int();
    place.dim.h = fields.Int();
    const std::string color = fields.Text(), lineType = fields.Text();
    const std::string item = (isFront ? "1" : "2") + name;
    side.try_emplace(
        name, Mark{isFront, place, color, lineType, {MarkItem("Rect1_" + item), MarkItem("Rect2_" + item)}});
    NeedDrawing(!m_bmpMode);
}

void PosDisplayWidget::RectanglePos(const std::string& text)
{
    FieldReader fields(text);
    if (Mark* const mark = TakeMark(fields)) {
        mark->place.pos.x = fields.Int();
        mark->place.pos.y = fields.Int();
        PlaceMarkItems(*mark);
    }
}

void PosDisplayWidget::RectangleDim(const std::string& text)
{
    FieldReader fields(text);
    if (Mark* const mark = TakeMark(fields)) {
        mark->place.dim.w = fields.Int();
        mark->place.dim.h = fields.Int();
        PlaceMarkItems(*mark);
    }
}

void PosDisplayWidget::RectangleColor(const std::string& text)
{
    FieldReader fields(text);
    if (Mark* const mark = TakeMark(fields)) {
        mark->color = fields.Text();
        for (MarkItem& item : mark->items)
            item.SetFill(m_canvas, mark->color);
    }
}

void PosDisplayWidget::RectangleLineTyp(const std::string& text)
{
    FieldReader fields(text);
    if (Mark* const mark = TakeMark(fields)) {
        mark->lineType = fields.Text();
        for (MarkItem& item : mark->items)
            item.SetLine(m_canvas, nItemPainterModLineStyle, mark->lineType);
    }
}

void PosDisplayWidget::RectangleToFront(const std::string& text)
{
    FieldReader fields(text);
    if (Mark* const mark = TakeMark(fields))
        for (MarkItem& item : mark->items)
            item.ToFront(m_canvas);
}

void PosDisplayWidget::RectangleDelete(const std::string& text)
{
    FieldReader fields(text);
    Side& side = TakeSide(fields);
    const auto found = side.find(fields.Text());
    if (found == side.end())
        return;
    for (MarkItem& item : found->second.items)
        item.Show(m_canvas, {}, {});
    side.erase(found);
}
