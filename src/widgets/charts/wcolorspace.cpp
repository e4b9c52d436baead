/*
 * Keeps a list of named shapes and paints them through one canvas part. Commands arrive as texts
 * with commas; a FieldReader takes them apart, FindItem looks up the name, and the change goes on
 * to the painter. Position and size stay in the items so that a new zoom or panel size can place
 * everything again through CalculateNewPosDim and PlaceItem. Arrows are separate triangles that
 * belong to one owner at a time; DrawArrows removes and adds them afresh whenever their item is
 * placed.
 */
#include "widgets/charts/wcolorspace.h"

#include "foundation/data_typ.h"
#include "foundation/utils.h"
#include "widget/widget_props.h"
#include "widgets/charts/chart_geometry.h"
#include "widgets/charts/chart_names.h"
#include "widgets/class_rows.h"
#include "widgets/item_names.h"

#include <algorithm>

namespace {

constexpr PropDef PropColorSpaceLook{"AN_BORDER_TYP", nTSelect};
constexpr PropDef PropColorSpaceZoom{"AN_ZOOM", nTSelect, "S_1,S_2,S_3,S_4,S_5"};

constexpr CommDef CommColorSpacePos{nColorSpaceItemPos};
constexpr CommDef CommColorSpaceDim{nColorSpaceItemDim};
constexpr CommDef CommColorSpaceFillColor{"CN_ITEM_FILLCOLOR"};
constexpr CommDef CommColorSpaceStrokeColor{"CN_ITEM_STROKECOLOR"};
constexpr CommDef CommColorSpaceStrokeWidth{"CN_ITEM_STROKEWIDTH"};
constexpr CommDef CommColorSpaceRemove{nRemoveItem};
constexpr CommDef CommColorSpaceAdd{nAddItem};
constexpr CommDef CommColorSpaceAngle{nColorSpaceItemAngle};
constexpr CommDef CommColorSpaceArrow{"CN_ITEM_ARROWCOLOR"};

constexpr CbDef kPainterCallbacks[] = {CbGuiPressed, CbGuiActivated};

constexpr char kMeasuredPoint[] = "measid"; // stays in front

// White, unless the text gives all of it.
std::string ReadWholeColour(FieldReader& fields)
{
    // Has to be asked before ReadColour moves the reader on. The colour is read even if it is
    // incomplete.
    const bool isWhole = fields.HasNext(3);
    const std::string colour = ReadColour(fields);
    return isWhole ? colour : DtColor::ValueToStr(255, 255, 255);
}

} // namespace

struct ColorSpaceWidget::Table
{
    static constexpr auto props = PropTable<ColorSpaceWidget>({
        {PropDim, "100,100", kPanelAndParts,
         [](auto& space, auto& value) {
             // PlaceAllItems reckons with m_dim, so the new size has to be read first.
             ReadWidgetDim(value, space.m_dim);
             space.PlaceAllItems();
         }},
        {PropPos, "0,0"},
        {PropVisible, nYes},
        {PropState, nEnabled},
        {PropFillColor, "ColButton", kPanelAndParts},
        {PropTooltipText, kDefaultTooltip},
        {PropColorSpaceLook, "S_RELEASED_LOOK"}, // does nothing
        {PropColorSpaceZoom, "S_1", [](auto& space, auto& value) { space.SetZoom(value); }},
    });
    static constexpr auto comms = CommTable<ColorSpaceWidget>({
        {CommColorSpaceAdd, [](auto& space, auto& text) { space.InsertItem(text); }},
        {CommColorSpaceRemove, [](auto& space, auto& name) { space.DeleteItem(name); }},
        {CommColorSpaceDim, [](auto& space, auto& text) { space.ItemSetDim(text); }},
        {CommColorSpacePos, [](auto& space, auto& text) { space.ItemSetPos(text); }},
        {CommColorSpaceFillColor, [](auto& space, auto& text) { space.ItemSetFillColor(text); }},
        {CommColorSpaceStrokeColor, [](auto& space, auto& text) { space.ItemSetStrokeColor(text); }},
        {CommColorSpaceStrokeWidth, [](auto& space, auto& text) { space.ItemSetStrokeWidth(text); }},
        {CommColorSpaceArrow, [](auto& space, auto& text) { space.ItemSetArrowColor(text); }},
        {CommColorSpaceAngle, [](auto& space, auto& text) { space.ItemSetAngle(text); }},
    });
};

constinit const WidgetDscr ColorSpaceWidget::Dscr{
    .className = nCColorSpace,
    .create = CreateWidget<ColorSpaceWidget>,
    .props = Table::props,
    .comms = Table::comms,
    .callbacks = kPressCallbacks,
    .logName = "ColorSpace",
};

ColorSpaceWidget::ColorSpaceWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name)
    : OpaqueContainerWidget(dscr, owner, name),
      m_canvas(
          AddPart(nCItemPainter, "ItemPainter", {{nPosition, "0,0"}, {nDimension, "0,0"}}, kPainterCallbacks))
{
}

// The window is new and empty. Until now the old one may still have taken commands.
void ColorSpaceWidget::OnActivate()
{
    // InsertItem would refuse a name still listed here, and the arrow names would stand for shapes
    // that the new window does not have.
    m_items.clear();
    for (Arrows& arrows : m_arrows)
        arrows = {};
}

void ColorSpaceWidget::ButtonPressed(const std::string&, const std::string& event)
{
    LocalCallback(event);
}

// "S_1" to "S_5" or a number. Anything else keeps the zoom.
void ColorSpaceWidget::SetZoom(const std::string& text)
{
    int zoom = 0;
    // The upper bound is checked here and the lower one below: S_0 gives 0 and is turned away by
    // the test for 1, which also keeps CalculateNewPosDim from dividing by 0.
    if (text.size() == 3 && text.starts_with("S_") && text[2] <= '5')
        zoom = text[2] - '0';
    else
        DtInt::StrToValue(text, zoom);
    if (zoom < 1)
        return;
    m_zoom = zoom;
    PlaceAllItems();
}

// The pointer leads into the vector, so it holds only until an item is added or erased. Null if
// the name is unknown.
ColorSpaceWidget::ColorSpaceItemBuffer* ColorSpaceWidget::FindItem(const std::string& id)
{
    const auto item = std::ranges::find(m_items, id, &ColorSpaceItemBuffer::id);
    return item == m_items.end() ? nullptr : &*item;
}

// "name,type,x,y,width,height,angle", the colours of filling and outline, the outline's width, two fields
// that nobody needs, whether place and size follow the zoom, whether there are arrows, and their four colours
void ColorSpaceWidget::InsertItem(const std::string& text)
{
    FieldReader fields(text);
    ColorSpaceItemBuffer item;
    item.id = fields.Text();
    // A name in use keeps its old item; to replace it, remove it first.
    if (FindItem(item.id))
        return;
    item.type = fields.Int();
    item.pos.x = fields.Int();
    item.pos.y = fields.Int();
    item.dim.w = fields.Int();
    item.dim.h = fields.Int();
    item.angle = fields.Double();
    // A copy looks ahead, so that the same fields can be read as a colour below. Three times -1
    // means transparent, while 0,0,0 is a solid black.
    FieldReader ahead = fields;
    const bool isFilled = ahead.Int() != -1 || ahead.Int() != -1 || ahead.Int() != -1;
    const char* fillStyle = isFilled ? nFillSolid : nFillTransparent;
    const std::string fill = ReadWholeColour(fields);
    const std::string stroke = ReadWholeColour(fields);
    item.strokeWidth = fields.Int();
    // Neither value is used, but both must be read to reach the flags behind them.
    fields.Int();
    fields.Int();
    item.isPosZoomed = fields.Int() != 0;
    item.isDimZoomed = fields.Int() != 0;
    item.hasArrows = fields.Int() != 0;
    // Colours missing from the text become white, so an item without arrows may end after its
    // flags.
    for (std::string& colour : item.arrowColours)
        colour = ReadWholeColour(fields);

    const Place place = CalculateNewPosDim(item);
    const int width = item.strokeWidth;
    switch (item.type) {
    case kEllipse:
        m_canvas.Add(item.id, nItemPainterTypeEllipse,
                     {place.pos, place.dim, 0, fill, fillStyle, stroke, nLineSolid, width});
        break;
    case kRect:
        m_canvas.Add(item.id, nItemPainterTypeRect,
                     {place.pos, place.dim, "", fill, fillStyle, stroke, nLineSolid, width});
        break;
    case kLine:
        // A new line runs just from its position to the far corner of its size. PlaceItem later
        // gives it the ends in place.line, which is why ColormeasWidget sends the position once
        // more after adding.
        m_canvas.Add(item.id, nItemPainterTypeLine,
                     {place.pos, FarCorner({place.pos, place.dim}), stroke, nLineSolid, width});
        break;
    case kCross:
        // The width alone gives the length of a cross; its height is not passed on.
        m_canvas.Add(item.id, nItemPainterTypeCross, {place.pos, place.dim.w, stroke, nLineSolid, width});
        break;
    default:
        break;
    }
    // Has to come before the move, which leaves the texts of the item unspecified.
    DrawArrows(item, place);
    m_items.push_back(std::move(item));
}

void ColorSpaceWidget::DeleteItem(const std::string& name)
{
    const ColorSpaceItemBuffer* item = FindItem(name);
    if (!item)
        return;
    m_canvas.Remove(name);
    // Arrows go only with their owner; another item may have taken them over since.
    if (Arrows& arrows = ArrowsOf(*item); arrows.owner == name)
        RemoveArrows(arrows);
    // Last, because item points into the vector and erasing makes it invalid.
    m_items.erase(m_items.begin() + (item - m_items.data()));
}

// "name,x,y"
void ColorSpaceWidget::ItemSetPos(const std::string& text)
{
    FieldReader fields(text);
    ColorSpaceItemBuffer* item = FindItem(fields.Text());
    if (!item)
        return;
    // Stored as sent, without the zoom, so that later zooms start from the same numbers.
    item->pos.x = fields.Int();
    item->pos.y = fields.Int();
    PlaceItem(*item);
    if (item->id == kMeasuredPoint)
        m_canvas.ToFront(item->id);
}

// "name,width,height"
void ColorSpaceWidget::ItemSetDim(const std::string& text)
{
    FieldReader fields(text);
    ColorSpaceItemBuffer* item = FindItem(fields.Text());
    if (!item)
        return;
    item->dim.w = fields.Int();
    item->dim.h = fields.Int();
    PlaceItem(*item);
}

// "name,red,green,blue"
void ColorSpaceWidget::ItemSetFillColor(const std::string& text)
{
    FieldReader fields(text);
    const ColorSpaceItemBuffer* item = FindItem(fields.Text());
    if (!item)
        return;
    // A line has no filling, so its own colour changes instead.
    if (item->type == kLine)
        m_canvas.Modify(item->id, nItemPainterModLineCol, {ReadColour(fields)});
    else
        m_canvas.Modify(item->id, nItemPainterModFillCol, {ReadColour(fields), ""});
}

// "name,red,green,blue"
void ColorSpaceWidget::ItemSetStrokeColor(const std::string& text)
{
    FieldReader fields(text);
    if (const ColorSpaceItemBuffer* item = FindItem(fields.Text()))
        m_canvas.Modify(item->id, nItemPainterModLineCol, {ReadColour(fields)});
}

// "name,width"
void ColorSpaceWidget::ItemSetStrokeWidth(const std::string& text)
{
    FieldReader fields(text);
    if (const ColorSpaceItemBuffer* item = FindItem(fields.Text()))
        m_canvas.Modify(item->id, nItemPainterModLineWidth, {fields.Int()});
}

// "name,angle"
void ColorSpaceWidget::ItemSetAngle(const std::string& text)
{
    FieldReader fields(text);
    if (const ColorSpaceItemBuffer* item = FindItem(fields.Text()))
        m_canvas.Modify(item->id, nItemPainterModRotation, {fields.Double()});
}

// "name" and four colours
void ColorSpaceWidget::ItemSetArrowColor(const std::string& text)
{
    FieldReader fields(text);
    ColorSpaceItemBuffer* item = FindItem(fields.Text());
    if (!item)
        return;
    for (std::string& colour : item->arrowColours)
        colour = ReadColour(fields);
    // The colours are kept in any case, but drawing for an item that is not the owner would take
    // the arrows away from the one that has them.
    if (ArrowsOf(*item).owner == item->id)
        DrawArrows(*item, CalculateNewPosDim(*item));
}

ColorSpaceWidget::Place ColorSpaceWidget::CalculateNewPosDim(const ColorSpaceItemBuffer& item) const
{
    // The zoom divides: at 2 a position of 40 becomes 20, so more of the plane fits in. Items
    // without the flags are divided by 1.
    const double posZoom = item.isPosZoomed ? m_zoom : 1, dimZoom = item.isDimZoomed ? m_zoom : 1;
    const Point first = OnColorSpace(item.pos.x / posZoom, item.pos.y / posZoom, m_dim);
    // For CalculateLinePoints the size serves as a second point beside the position, so it follows
    // the position's zoom and not dimZoom. A position of (-30, 40) with a size of (30, -40) gives
    // a line through (0, 0).
    const Point second = OnColorSpace(item.dim.w / posZoom, item.dim.h / posZoom, m_dim);
    return {{ToPixel(first.x), ToPixel(first.y)},
            {ToPixel(RoundHalfUp(item.dim.w / dimZoom)), ToPixel(RoundHalfUp(item.dim.h / dimZoom))},
            CalculateLinePoints(first.x, first.y, second.x, second.y, m_dim)};
}

void ColorSpaceWidget::PlaceItem(const ColorSpaceItemBuffer& item)
{
    const Place place = CalculateNewPosDim(item);
    if (item.type == kLine) {
        m_canvas.Modify(item.id, nItemPainterModLineCoord, {place.line.start, place.line.end});
    } else {
        m_canvas.Modify(item.id, nItemPainterModDim, {place.dim});
        m_canvas.Modify(item.id, nItemPainterModPos, {place.pos});
    }
    DrawArrows(item, place);
}

void ColorSpaceWidget::PlaceAllItems()
{
    // In the order of the list, so among items that share an Arrows the last one ends up as its
    // owner.
    for (const ColorSpaceItemBuffer& item : m_items)
        PlaceItem(item);
}

void ColorSpaceWidget::DrawArrows(const ColorSpaceItemBuffer& item, const Place& place)
{
    if (!item.hasArrows)
        return;
    Arrows& arrows = ArrowsOf(item);
    // The triangles have fixed names, so the old ones must go before new ones are added. This also
    // clears the owner, which is why it is set afterwards.
    RemoveArrows(arrows);
    arrows.owner = item.id;
    const auto draw = [&](const std::string& name, const DirectionArrow& arrow) {
        const std::string& colour = item.arrowColours[arrow.colour];
        m_canvas.Add(name, nItemPainterTypeTriangle,
                     {arrow.tip, arrow.second, arrow.third, colour, nFillSolid, colour, nLineTransparent,
                      item.strokeWidth});
        // RemoveArrows knows the triangles by this list alone.
        arrows.names.push_back(name);
    };
    if (item.type == kLine) {
        const auto [start, end] = DrawLineArrows(place.line, item.strokeWidth);
        draw("l_arrow1", start);
        draw("l_arrow2", end);
        return;
    }
    int number = 0;
    for (const DirectionArrow& arrow :
         CalculateEllArrows(place.pos, place.dim, item.angle, m_dim, item.strokeWidth))
        draw("e_arrow_" + std::to_string(number++), arrow);
}

void ColorSpaceWidget::RemoveArrows(Arrows& arrows)
{
    for (const std::string& name : arrows.names)
        m_canvas.Remove(name);
    // Resets owner and names together; a leftover owner would make ItemSetArrowColor draw arrows
    // that were just removed.
    arrows = {};
}
