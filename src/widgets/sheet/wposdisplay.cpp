/*
 * Draws the sides of a sheet with their marks, or a picture in their place, above a text and
 * icons. Setters store a value and raise m_needsPlacing or m_needsDrawing; OnLayOut lowers these
 * flags, placing the parts first and then letting RefreshDescription build the drawing anew. A new
 * mark asks for such a drawing, while the other commands change the stored mark and then just its
 * own items on m_canvas. The display's colour goes to m_highlight, which paints through the
 * callback Paint.
 */
#include "widgets/sheet/wposdisplay.h"

#include "foundation/utils.h"
#include "widget/widget_props.h"
#include "widgets/class_rows.h"
#include "widgets/item_names.h"

namespace {

constexpr PropDef PropPosDisplayTextFillColor{"AN_TEXT_FCOLOR", nTColor};
constexpr PropDef PropPosDisplayImageLeft{"AN_IMAGE_LEFT", nTIcon};
constexpr PropDef PropPosDisplayImageLeftFillColor{"AN_TEXT_LEFT_FCOLOR", nTColor};
constexpr PropDef PropPosDisplayImageRight{"AN_IMAGE_RIGHT", nTIcon};
constexpr PropDef PropPosDisplayImageRightFillColor{"AN_TEXT_RIGHT_FCOLOR", nTColor};
constexpr PropDef PropPosDisplayBmpMode{nPosDisplayBmpMode, nTSelect};
constexpr PropDef PropPosDisplayBackView{"AN_BACK_VIEW", nTSelect};
constexpr PropDef PropPosDisplaySheetDim{nPosDisplaySheetDimension, nT2Ints};
constexpr PropDef PropPosDisplaySheetColor{"AN_SHEET_COLOR", nTColor};

// These numbers follow the order in which the members are declared, and so added as parts. They
// also index m_partColors and the array in SetPartColor, so all of these must change together.
constexpr int kText = 0, kIconLeft = 1, kIconRight = 2;

constexpr CommDef CommPosDisplayAddRect{nErrorDisplayAddRect};
constexpr CommDef CommPosDisplayRectDimension{nRectDimension};
constexpr CommDef CommPosDisplayRectPosition{nRectPosition};
constexpr CommDef CommPosDisplayRectLineType{"CN_RECT_LINETYP"};
constexpr CommDef CommPosDisplayRectColor{nRectColor};
constexpr CommDef CommPosDisplayRectToFront{"CN_RECT_TO_FRONT"};
constexpr CommDef CommPosDisplayRemoveRect{nRemoveRect};

} // namespace

struct PosDisplayWidget::Table
{
    // Rows that concern the drawn sheet store their value while a picture is shown too, but ask
    // for no drawing then. Once the picture mode ends, RefreshDescription works from what was
    // stored.
    static constexpr auto props = PropTable<PosDisplayWidget>({
        {PropDim, "10,10", kPanel,
         [](auto& display, auto& value) {
             if (!ReadWidgetDim(value, display.m_dim))
                 return;
             display.m_needsPlacing = true;
             display.NeedDrawing(!display.m_bmpMode);
             // While a picture is shown NeedDrawing returns at once, so this call is what gets the
             // parts placed for the new size.
             display.LayOut();
         }},
        {PropPos, "0,0"},
        {PropVisible, nYes},
        {PropState, nEnabled, kAllParts},
        {PropFillColor, "ColButton",
         [](auto& display, auto& value) {
             display.m_fillColor = value;
             display.m_highlight.SetFillColor(value);
         }},
        {PropTooltipText, kDefaultTooltip},
        {PropAutoText, "", kText},
        {PropHorizAlignment, nAlignTextCenter,
         [](auto& display, auto& value) {
             // A value other than left or centre is taken as right.
             const bool isLeftOrCentre = value == nAlignTextLeft || value == nAlignTextCenter;
             SetPart(display.m_text, nHorizAlignment, isLeftOrCentre ? value : nAlignTextRight);
         }},
        {PropPosDisplayTextFillColor, "ColTransparent",
         [](auto& display, auto& value) { display.SetPartColor(kText, value); }},
        {PropFont, "helv10", kText},
        {PropPosDisplayImageLeft, "",
         [](auto& display, auto& value) { display.SetIcon(display.m_imageLeft, display.m_iconLeft, value); }},
        {PropPosDisplayImageLeftFillColor, "ColTransparent",
         [](auto& display, auto& value) { display.SetPartColor(kIconLeft, value); }},
        {PropPosDisplayImageRight, "",
         [](auto& display, auto& value) {
             display.SetIcon(display.m_imageRight, display.m_iconRight, value);
         }},
        {PropPosDisplayImageRightFillColor, "ColTransparent",
         [](auto& display, auto& value) { display.SetPartColor(kIconRight, value); }},
        {PropPosDisplayBmpMode, nNo,
         [](auto& display, auto& value) {
             // Anything but nNo counts as on. A change in either direction needs a drawing, since
             // the sheet and the picture replace each other.
             const bool wasOn = std::exchange(display.m_bmpMode, value != nNo);
             display.NeedDrawing(display.m_bmpMode != wasOn);
         }},
        {PropImage, "", kOwnCode},
        {PropPosDisplayBackView, nNo,
         [](auto& display, auto& value) {
             const bool wasOn = std::exchange(display.m_backView, value != nNo);
             display.NeedDrawing(display.m_backView != wasOn && !display.m_bmpMode);
         }},
        {PropPosDisplaySheetDim, "300,200",
         [](auto& display, auto& value) {
             // ReadSheetDim must stand first, because it also stores the size. With the operands
             // swapped, && would skip it while a picture is shown and the new size would be lost.
             display.NeedDrawing(ReadSheetDim(value, display.m_sheetDim) && !display.m_bmpMode);
         }},
        {PropPosDisplaySheetColor, "ColWhite",
         [](auto& display, auto& value) {
             const std::string before = std::exchange(display.m_sheetColor, value);
             display.NeedDrawing(value != before && !display.m_bmpMode);
         }},
        {PropTimerEnable, nNo, kAllParts},
        {PropLongpressedTime, "1500", kAllParts},
    });
    static constexpr auto comms = CommTable<PosDisplayWidget>({
        {CommPosDisplayAddRect, [](auto& display, auto& text) { display.RectangleInsert(text); }},
        {CommPosDisplayRectDimension, [](auto& display, auto& text) { display.RectangleDim(text); }},
        {CommPosDisplayRectPosition, [](auto& display, auto& text) { display.RectanglePos(text); }},
        {CommPosDisplayRectLineType, [](auto& display, auto& text) { display.RectangleLineTyp(text); }},
        {CommPosDisplayRectColor, [](auto& display, auto& text) { display.RectangleColor(text); }},
        {CommPosDisplayRectToFront, [](auto& display, auto& text) { display.RectangleToFront(text); }},
        {CommPosDisplayRemoveRect, [](auto& display, auto& text) { display.RectangleDelete(text); }},
    });
};

constinit const WidgetDscr PosDisplayWidget::Dscr{
    .className = "WC_POS_DISPLAY",
    .create = CreateWidget<PosDisplayWidget>,
    .props = Table::props,
    .comms = Table::comms,
    .callbacks = kPressCallbacks,
    .logName = "PosDisplay",
};

// The icons start hidden until SetIcon gives them a name, and the painter has no size until the
// first placing.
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
    // Until they get a colour of their own, the text and the icons take that of the display.
    m_partColors.fill("ColTransparent");
}

void PosDisplayWidget::PropValSet(const PropDef& prop, const datacont* value)
{
    if (prop != PropImage) {
        OpaqueContainerWidget::PropValSet(prop, value);
        return;
    }
    // Kept even while the picture mode is off; switching it on later shows this copy.
    m_image = *value;
    NeedDrawing(m_bmpMode);
}

void PosDisplayWidget::SetIcon(std::string& icon, WidgetBase* label, const std::string& name)
{
    // The same name again must neither end a press that is under way nor cause a layout.
    if (icon == name)
        return;
    if (name.empty())
        m_highlight.End(); // this may be the icon that is held
    icon = name;
    // An empty name isn't passed on; the label is just hidden.
    if (!name.empty())
        SetPart(label, nIcon, name);
    SetPart(label, nVisible, name.empty() ? nNo : nYes);
    // The places depend on whether either icon is there. If the left one was the last,
    // PlacePosDisplay is now called without icons.
    m_needsPlacing = true;
    LayOut();
}

void PosDisplayWidget::SetPartColor(int part, const std::string& color)
{
    // Kept as written, so that Paint can resolve "ColTransparent" again for another colour of the
    // display.
    m_partColors[part] = color;
    SetPart(std::array{m_text, m_iconLeft, m_iconRight}[part], nFillColor, ColourOfPart(color, m_fillColor));
}

// The colour comes from m_highlight and isn't written to m_fillColor. Parts with "ColTransparent"
// follow it, the others keep their own colour.
void PosDisplayWidget::Paint(const std::string& color)
{
    WidgetContainer::PropValSet(PropFillColor, color);
    SetPart(m_painter, nFillColor, color);
    SetPart(m_text, nFillColor, ColourOfPart(m_partColors[kText], color));
    SetPart(m_iconLeft, nFillColor, ColourOfPart(m_partColors[kIconLeft], color));
    SetPart(m_iconRight, nFillColor, ColourOfPart(m_partColors[kIconRight], color));
}

// The source is ignored, so the text, the icons and the painter act as one button. PartCallback
// decides which events go out.
void PosDisplayWidget::ButtonPressed(const std::string&, const std::string& event)
{
    if (m_highlight.PartCallback(event))
        LocalCallback(event);
}

// ---- The picture ----

void PosDisplayWidget::NeedDrawing(bool isSeen)
{
    // This leaves the flag alone, so a drawing that is already due stays due.
    if (!isSeen)
        return;
    m_needsDrawing = true;
    LayOut();
}

void PosDisplayWidget::OnLayOut()
{
    // The flag is read and lowered in one step, so a layout for another reason doesn't place the
    // parts again.
    if (std::exchange(m_needsPlacing, false)) {
        const PosDisplayPlaces places = PlacePosDisplay(m_dim, !m_imageLeft.empty() || !m_imageRight.empty());
        PlacePart(m_text, places.text);
        PlacePart(m_iconLeft, places.iconLeft);
        PlacePart(m_iconRight, places.iconRight);
        PlacePart(m_painter, places.painter);
    }
    // The flag must be down before the drawing starts, as PlaceMarkItems puts no marks on the
    // painter while it is up.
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
    // Static, so that the pointer given to the painter stays valid after the return.
    static const datacont kNoImage;
    m_canvas.Clear();
    m_painter->PropSet(nImageData, m_bmpMode ? &m_image : &kNoImage);
    // Clear has emptied the canvas, so no item may count as shown any more. This goes for the back
    // as well, even if it isn't drawn this time.
    for (Side* side : {&m_front, &m_back})
        for (auto& [name, mark] : *side)
            for (MarkItem& item : mark.items)
                item.Forget();
    if (m_bmpMode)
        return;
    // Stored because single marks are placed within these areas later, without a new drawing.
    m_areas = PlaceSheets(m_dim, m_sheetDim, m_backView);
    DrawSide("Sheet1", m_areas.front, m_front);
    if (m_backView)
        DrawSide("Sheet2", m_areas.back, m_back);
}

void PosDisplayWidget::DrawSide(const char* outline, const Rect& area, Side& side)
{
    // The outline goes in before the marks, which are to lie on it. They follow in the order of
    // their names as text: "10" comes before "9".
    m_canvas.Add(outline, nItemPainterTypeRect,
                 {area, "", m_sheetColor, nFillSolid, "ColBlack", nLineSolid, 1});
    for (auto& [name, mark] : side)
        PlaceMarkItems(mark);
}

// A mark of a side that isn't drawn waits for the next drawing.
void PosDisplayWidget::PlaceMarkItems(Mark& mark)
{
    // While a picture is shown there is nothing to place on, and while a drawing is due it will
    // place this mark anyway. In each case the caller has already stored the change.
    if (m_bmpMode || m_needsDrawing || (!mark.isFront && !m_backView))
        return;
    // On a sheet 200 high the edges lie 100 from the centre. A mark 20 high at y 95 reaches from
    // 85 to 105, so the 5 units beyond the edge are seen at the opposite one, as the second item.
    const MarkPlaces places = PlaceMark(mark.place, m_sheetDim, mark.isFront ? m_areas.front : m_areas.back);
    for (std::size_t i = 0; i < places.size(); ++i)
        mark.items[i].Show(m_canvas, places[i], mark.GetLook());
}

// ---- Marks. A command begins with the side, 1 for the front, and the name ----

PosDisplayWidget::Side& PosDisplayWidget::TakeSide(FieldReader& fields)
{
    // Any number but 1 means the back. This takes the first field, so it has to be called before
    // the name is read.
    return fields.Int() == 1 ? m_front : m_back;
}

PosDisplayWidget::Mark* PosDisplayWidget::TakeMark(FieldReader& fields)
{
    // Each side has its own names, so the same name can stand on both. An unknown one gives null,
    // and the command then does nothing.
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
    // The digit keeps the items of both sides apart on the one painter: a mark "A" has "Rect1_1A"
    // and "Rect2_1A" on the front, "Rect1_2A" and "Rect2_2A" on the back.
    const std::string item = (isFront ? "1" : "2") + name;
    // A mark that already has this name stays as it is; the new values are dropped.
    side.try_emplace(
        name, Mark{isFront, place, color, lineType, {MarkItem("Rect1_" + item), MarkItem("Rect2_" + item)}});
    // The whole sheet is drawn again, which puts the new mark in its place in the order of names.
    NeedDrawing(!m_bmpMode);
}

void PosDisplayWidget::RectanglePos(const std::string& text)
{
    FieldReader fields(text);
    if (Mark* const mark = TakeMark(fields)) {
        mark->place.pos.x = fields.Int();
        mark->place.pos.y = fields.Int();
        // Moves this mark alone. Both items are worked out again, as the move may bring it over an
        // edge or back.
        PlaceMarkItems(*mark);
    }
}

void PosDisplayWidget::RectangleDim(const std::string& text)
{
    FieldReader fields(text);
    if (Mark* const mark = TakeMark(fields)) {
        // The position is the middle of the mark, so a new size spreads to both sides of it and
        // may also take it over an edge.
        mark->place.dim.w = fields.Int();
        mark->place.dim.h = fields.Int();
        PlaceMarkItems(*mark);
    }
}

void PosDisplayWidget::RectangleColor(const std::string& text)
{
    FieldReader fields(text);
    if (Mark* const mark = TakeMark(fields)) {
        // Stored first, so that a mark that isn't drawn now gets the colour from GetLook later.
        // The border stays "ColBlack".
        mark->color = fields.Text();
        for (MarkItem& item : mark->items)
            item.SetFill(m_canvas, mark->color);
    }
}

void PosDisplayWidget::RectangleLineTyp(const std::string& text)
{
    FieldReader fields(text);
    if (Mark* const mark = TakeMark(fields)) {
        // Changes the style of the border, not its colour. GetLook uses the stored value whenever
        // the mark is placed again.
        mark->lineType = fields.Text();
        for (MarkItem& item : mark->items)
            item.SetLine(m_canvas, nItemPainterModLineStyle, mark->lineType);
    }
}

void PosDisplayWidget::RectangleToFront(const std::string& text)
{
    FieldReader fields(text);
    // Nothing is stored about this, so the next full drawing puts the marks back in the order of
    // their names.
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
    // Without a place both items go from the painter, and the sheet needs no new drawing. It must
    // happen before the erasing, which destroys them.
    for (MarkItem& item : found->second.items)
        item.Show(m_canvas, {}, {});
    side.erase(found);
}
