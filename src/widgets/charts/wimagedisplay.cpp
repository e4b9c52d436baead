/*
 * Shows an image in a painter and keeps marks on it, with or without labels, in pixels of the
 * image. Commands come as text with separated fields, change the stored marks and pass the result
 * on to the painter. A new image, size or scaling ends in ImageChanged, which works out the
 * mapping again and then moves marks, labels and the enlarged part. Each mark remembers the place
 * that was last sent, so that only differences go to the painter. Labels are placed in one call
 * for all marks, since a change to one may matter to the others.
 */
#include "widgets/charts/wimagedisplay.h"

#include "foundation/data_typ.h"
#include "foundation/logger.h"
#include "foundation/utils.h"
#include "foundation/wxplatform.h"
#include "widget/widget_props.h"
#include "widgets/class_rows.h"
#include "widgets/item_names.h"
#include "zeq/image.h"

namespace {

constexpr PropDef PropImageDisplayRefresh{nRefresh, nTSelect, "S_YES,S_NO"};
constexpr PropDef PropImageDisplayAutoZoom{nAutoZoom, nTSelect, "S_YES,S_NO"};
constexpr PropDef PropImageDisplaySelectPosition{nItemPainterSelectPosition, nT2Ints};
constexpr PropDef PropImageDisplaySelectRect{nItemPainterSelectRect, nT4Ints};
constexpr PropDef PropImageDisplayRectCenter{"AN_RECT_CENTER", nTSelect, "S_YES,S_NO"};
constexpr PropDef PropImageDisplayCanvasDim{nItemPainterCanvasDimension, nT2Ints};

constexpr int kPainter = 0;

constexpr CommDef CommImageDisplayAddItem{"CN_ADD_ITEM"};
constexpr CommDef CommImageDisplayRemoveItem{"CN_REMOVE_ITEM"};
constexpr CommDef CommImageDisplayRemoveAll{nRemoveAll};
constexpr CommDef CommImageDisplayItemPosition{"CN_ITEM_POS"};
constexpr CommDef CommImageDisplayItemDimension{"CN_ITEM_DIM"};
constexpr CommDef CommImageDisplayItemImage{"CN_ITEM_IMAGE"}; // does nothing: no mark has an image
constexpr CommDef CommImageDisplayItemFillParam{"CN_ITEM_FILL"};
constexpr CommDef CommImageDisplayItemFillColor{"CN_ITEM_FCOLOR"};
constexpr CommDef CommImageDisplayItemColor{"CN_ITEM_LINECOLOR"};
constexpr CommDef CommImageDisplayItemLineType{"CN_ITEM_LINETYPE"};
constexpr CommDef CommImageDisplayItemLineWidth{"CN_ITEM_LINEWIDTH"};
constexpr CommDef CommImageDisplayItemText{"CN_ITEM_TEXT"};
constexpr CommDef CommImageDisplayItemTextFillColor{"CN_ITEM_TEXT_FCOLOR"};

constexpr CbDef kCallbacks[] = {CbGuiPressed,   CbGuiPressedLong,   CbGuiReleased, CbGuiReleasedLong,
                                CbGuiActivated, CbGuiActivatedLong, CbGuiRepeated, CbGuiResized};
// The painter's resizing is listed because ButtonPressed must then work out the mapping again.
// Clients get their own resize callback from Resize instead.
constexpr CbDef kPainterCallbacks[] = {CbGuiPressed, CbGuiResized, CbGuiReleased, CbGuiActivated};

// The items of a mark. The first letter keeps them apart, whatever marks are called.
std::string MarkItem(const std::string& name)
{
    // A mark "T1" becomes "MT1" here, so it can't meet "T1", the label of a mark called "1".
    return 'M' + name;
}
std::string LabelItem(const std::string& name)
{
    return 'T' + name;
}

} // namespace

// Nested in the class, so that the functions in its rows may use private members.
struct ImageDisplayWidget::Table
{
    // The dimension goes to the panel alone: Resize tells the painter itself, once the mapping
    // knows the new size.
    static constexpr auto props = PropTable<ImageDisplayWidget>({
        {PropDim, "10,10", kPanel, [](auto& display, auto& value) { display.Resize(value); }},
        {PropPos, "0,0"},
        {PropVisible, nYes},
        {PropState, nEnabled, kPainter},
        {PropFillColor, "ColButton", kPanelAndParts},
        // Of labels made or changed from now on
        {PropFont, "helv12", [](auto& display, auto& value) { display.m_font = value; }},
        {PropTooltipText, kDefaultTooltip},
        {PropImage, "", kPainter},
        {PropImageDisplayRefresh, nYes, kPainter},
        {PropImageDisplayAutoZoom, nNo, [](auto& display, auto& value) { display.SetScaled(value); }},
        {PropImageDisplaySelectPosition, "0,0",
         [](auto& display) {
             // Before the first press there is nothing stored, and the answer is what the mapping
             // finds for the origin of the display.
             return display.m_selectPos.value_or(display.m_mapping.PointToImage({})).GetString();
         }},
        {PropImageDisplaySelectRect, "0,0,1,1",
         [](auto& display) {
             return display.m_selectRect.value_or(display.m_mapping.RectToImage({})).GetString();
         }},
        {PropImageDisplayRectCenter, nYes,
         [](auto& display, auto& value) {
             // This setting shifts every mark by half its size, so the places on the display
             // change although no area on the image does.
             display.m_rectCenter = value == nYes;
             display.RefreshAllItems();
         }},
        {PropImageDisplayCanvasDim, "0,0",
         [](auto& display) { return display.m_mapping.display.GetString(); }},
    });
    static constexpr auto comms = CommTable<ImageDisplayWidget>({
        {CommImageDisplayAddItem, [](auto& display, auto& text) { display.AddItem(text); }},
        {CommImageDisplayRemoveItem, [](auto& display, auto& name) { display.RemoveItem(name); }},
        {CommImageDisplayRemoveAll, [](auto& display, auto&) { display.RemoveAll(); }},
        {CommImageDisplayItemPosition,
         [](auto& display, auto& text) { display.ItemArea(text, &Rect::SetPosString); }},
        {CommImageDisplayItemDimension,
         [](auto& display, auto& text) { display.ItemArea(text, &Rect::SetDimString); }},
        {CommImageDisplayItemImage, [](auto&, auto&) {}},
        {CommImageDisplayItemFillParam,
         [](auto& display, auto& text) { display.ItemModify(text, nItemPainterModFillBrush); }},
        {CommImageDisplayItemFillColor,
         [](auto& display, auto& text) { display.ItemModify(text, nItemPainterModFillCol); }},
        {CommImageDisplayItemColor,
         [](auto& display, auto& text) { display.ItemModify(text, nItemPainterModLineCol); }},
        {CommImageDisplayItemLineType,
         [](auto& display, auto& text) { display.ItemModify(text, nItemPainterModLineStyle); }},
        {CommImageDisplayItemLineWidth,
         [](auto& display, auto& text) { display.ItemModify(text, nItemPainterModLineWidth); }},
        {CommImageDisplayItemText, [](auto& display, auto& text) { display.ItemText(text); }},
        {CommImageDisplayItemTextFillColor,
         [](auto& display, auto& text) { display.ItemTextFillColor(text); }},
        {CommSetZoomRect, [](auto& display, auto& text) { display.SetZoomRect(text); }},
    });
};

constinit const WidgetDscr ImageDisplayWidget::Dscr{
    .className = "WC_IMAGE_DISPLAY",
    .create = CreateWidget<ImageDisplayWidget>,
    .props = Table::props,
    .comms = Table::comms,
    .callbacks = kCallbacks,
    .logName = "BmpView",
};

ImageDisplayWidget::ImageDisplayWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name)
    : OpaqueContainerWidget(dscr, owner, name),
      m_canvas(AddPart(nCItemPainter, "ItemPainter", {{nDimension, "0,0"}}, kPainterCallbacks))
{
}

void ImageDisplayWidget::PropValSet(const PropDef& prop, const datacont* value)
{
    // The size of the picture must be known before ImageChanged runs, which takes a width or
    // height of 0 for "no image".
    if (prop == PropImage)
        m_imageDim = {value->picture.width, value->picture.height};
    OpaqueContainerWidget::PropValSet(prop, value);
    // Runs after every property, whichever it was, and after the base class has dealt with it,
    // because it asks the painter for its present canvas dimension.
    ImageChanged();
}

// The window is new: without marks, and not enlarged.
void ImageDisplayWidget::OnActivate()
{
    m_items.clear();
    // Both are reset: the part asked for, in image pixels, and the one worked out from it for the
    // display.
    m_zoomRect = m_mapping.zoomed = {};
}

void ImageDisplayWidget::OnPostActivate()
{
    m_items.clear(); // clients of "CB_RESIZED" may have sent some when there was nothing to draw them on
    ImageChanged();
}

void ImageDisplayWidget::ButtonPressed(const std::string&, const std::string& event)
{
    // This report concerns the mapping only and isn't passed on.
    if (event == nCBResized) {
        ImageChanged();
        return;
    }
    // Converted and stored before the callback goes out, so that a client asking from within it
    // gets the place of this very press.
    if (event == nCBPressed)
        m_selectPos = m_mapping.PointToImage(Point(m_canvas.Get(nItemPainterSelectPosition)));
    else if (event == nCBReleased)
        m_selectRect = m_mapping.RectToImage(Rect(m_canvas.Get(nItemPainterSelectRect)));
    LocalCallback(event);
}

// The painter reports at once when it draws the image in another size: it hears of size and scaling last.
void ImageDisplayWidget::Resize(const std::string& dim)
{
    // The mapping takes the new size first, since the painter's report comes back through
    // ButtonPressed into ImageChanged while the call below is still running.
    ReadWidgetDim(dim, m_mapping.display);
    m_canvas.Set(nDimension, dim);
    ImageChanged();
    LocalCallback(nCBResized); // may end this widget
}

void ImageDisplayWidget::SetScaled(const std::string& isScaled)
{
    m_isScaled = isScaled == nYes;
    m_canvas.Set(nAutoZoom, isScaled);
    m_canvas.Set(nDimension, m_mapping.display.GetString()); // only then it measures the image
    ImageChanged();
}

void ImageDisplayWidget::ImageChanged()
{
    if (m_imageDim.w == 0 || m_imageDim.h == 0) {
        // A mark says something about the image: without one it is clipped away, and waits for the next.
        m_canvas.Set(nItemPainterSetClipRect, Rect(-1, -1, 1, 1).GetString());
        return;
    }
    // The painter's canvas dimension is read afresh each time, as it may follow the image rather
    // than the display.
    m_mapping.Place(m_imageDim, m_isScaled, Dim(m_canvas.Get(nItemPainterCanvasDimension)));
    m_canvas.Set(nItemPainterSetClipRect, Rect(m_mapping.GetMargin(), m_mapping.display).GetString());
    RefreshAllItems();
    ShowZoom();
}

// "x,y,width,height"
void ImageDisplayWidget::SetZoomRect(const std::string& text)
{
    // Kept in pixels of the image, so that ShowZoom can convert it again whenever the mapping
    // changes.
    m_zoomRect = Rect(text);
    ShowZoom();
}

// Starts from the part that was asked for and not from the last result, so repeated calls don't
// add up rounding.
void ImageDisplayWidget::ShowZoom()
{
    m_mapping.zoomed = m_mapping.ToZoom(m_zoomRect);
    m_canvas.Set(nItemPainterSetZoomRect, m_mapping.zoomed.GetString());
}

// "name,type,x,y,width,height,icon,", six fields of its look, "label,label colour"
void ImageDisplayWidget::AddItem(const std::string& text)
{
    FieldReader fields(text);
    const std::string name = fields.Text(), type = fields.Text();
    RectDscr item;
    item.isCross = type == "IT_CROSSHAIR";
    // Braces evaluate their elements from left to right, which keeps the four reads in the order
    // of the text.
    item.rect = {fields.Int(), fields.Int(), fields.Int(), fields.Int()};
    fields.Text(); // marks have no icon
    std::string look[6];
    std::ranges::generate(look, [&fields] { return fields.Text(); });
    const std::string label = fields.Literal(1);
    // Seven fields, six of the look and the label make 14, so exactly one must be left now: the
    // label colour.
    if (!fields.HasNext() || fields.HasNext(2)) {
        ErrLog() << "ImageDisplayWidget::AddItem failed -> needs 15 parameters:" << text << endl;
        return;
    }
    item.textFillColor = fields.Text();
    // A second mark of the same name is refused and the first one stays as it is.
    if (m_items.contains(name)) {
        ErrLog() << "ImageDisplayWidget::AddItem failed - item exists:" << text << endl;
        return;
    }
    if (!item.isCross && type != "IT_RECT")
        return;

    // Stored with the mark as well, because RefreshItem later compares against it to see what has
    // moved.
    item.place = PlaceItem(item);
    if (item.isCross) {
        // The line stands in the first three fields, or where a rectangle has it.
        const bool isAsInRect = !look[1].starts_with("S_LINE_") && !look[3].empty();
        // If the second field is a line type, the line is read from the first three: colour, type,
        // width. If it is a fill colour and the fourth field isn't empty, the line is read from
        // fields four to six.
        const std::string* pen = isAsInRect ? look + 3 : look;
        // A crosshair has a single length, taken from the width of its area.
        m_canvas.Add(MarkItem(name), nItemPainterTypeCrosshair,
                     {item.place.pos, item.place.dim.w, pen[0], pen[1], pen[2]});
    } else {
        m_canvas.Add(MarkItem(name), nItemPainterTypeRect,
                     {item.place, look[0], look[1], look[2], look[3], look[4], look[5]});
    }
    // The assignment yields the mark inside the map, so the text and its size are stored there and
    // not in the local copy.
    ModifyText(name, m_items[name] = item, DtAutoMbText::GetText(label));
    CalcAllTextPos(PlaceLabels);
}

void ImageDisplayWidget::RemoveItem(const std::string& name)
{
    // The label has to go before the entry is erased, since only the entry tells whether there is
    // one.
    m_canvas.Remove(MarkItem(name));
    if (const auto item = m_items.find(name); item != m_items.end()) {
        ModifyText(name, item->second, "");
        m_items.erase(item);
    }
    CalcAllTextPos(PlaceLabels);
}

void ImageDisplayWidget::RemoveAll()
{
    m_items.clear();
    m_canvas.Clear();
}

// "name,x,y" or "name,width,height"
void ImageDisplayWidget::ItemArea(const std::string& text, void (Rect::*set)(const std::string&))
{
    // One function serves position and dimension: "a,10,20" becomes the name "a" and the value
    // "10,20", and the given setter decides which half of the area it replaces. Unknown names are
    // ignored.
    std::string name, value;
    SplitComponents(text, name, value, cValListSep);
    const auto item = m_items.find(name);
    if (item == m_items.end())
        return;
    (item->second.rect.*set)(value);
    RefreshItem(name, item->second);
    CalcAllTextPos(PlaceLabels);
}

// "name,values": the painter knows what they mean, and to which marks.
void ImageDisplayWidget::ItemModify(const std::string& text, const char* modifier)
{
    // The look isn't stored in m_items, so nothing has to be kept in step here and no label needs
    // a new place.
    std::string name, values;
    SplitComponents(text, name, values, cValListSep);
    m_canvas.ModifyAsTold(MarkItem(name), modifier, values);
}

// "name,label"
void ImageDisplayWidget::ItemText(const std::string& text)
{
    std::string name, label;
    SplitComponents(text, name, label, cValListSep);
    const auto item = m_items.find(name);
    if (item == m_items.end())
        return;
    // The new text may need a label of another size, hence all labels are placed again afterwards.
    ModifyText(name, item->second, DtAutoMbText::GetText(label));
    CalcAllTextPos(PlaceLabels);
}

// "name,colour"; a label that is made anew has its first colour again.
void ImageDisplayWidget::ItemTextFillColor(const std::string& text)
{
    std::string name, colour;
    SplitComponents(text, name, colour, cValListSep);
    // The canvas has a label item only while the text isn't empty, so a mark without one is left
    // out.
    if (const auto item = m_items.find(name); item != m_items.end() && !item->second.text.empty())
        m_canvas.Modify(LabelItem(name), nItemPainterModFillCol, {colour, ""});
}

void ImageDisplayWidget::ModifyText(const std::string& name, RectDscr& item, const std::string& text)
{
    // The rule kept here: a label item exists exactly as long as item.text isn't empty. The old
    // text therefore decides between adding and changing, the new one whether to remove.
    const bool hadLabel = !std::exchange(item.text, text).empty();
    // A mark without a label goes into the placing with an empty size.
    item.textDim = {};
    if (text.empty()) {
        if (hadLabel)
            m_canvas.Remove(LabelItem(name));
        return;
    }
    const wxSize size = TRV_Font_t(m_font).GetTextExtent(text);
    // Two pixels more than the text each way: a text of 30 by 12 gets a label of 32 by 14.
    item.textDim = {size.x + 2, size.y + 2};
    if (hadLabel) {
        m_canvas.SetText(LabelItem(name), text);
        // The font may have been changed since the label was made, and the size above was measured
        // with the present one.
        m_canvas.Modify(LabelItem(name), nItemPainterModTextFont, {m_font});
        m_canvas.Modify(LabelItem(name), nItemPainterModDim, {item.textDim});
    } else {
        // It appears at the last known place; callers have to run CalcAllTextPos afterwards to
        // move it to its proper one.
        m_canvas.Add(LabelItem(name), nItemPainterTypeTrect,
                     {item.textPos, item.textDim, item.textFillColor, nFillSolid, "ColBlack",
                      nLineTransparent, 1, "", m_font, "ColBlack"},
                     text);
    }
}

// The second argument is the share of its size by which a mark is shifted. With m_rectCenter that
// is -0.5 for a rectangle and 0 for a crosshair, otherwise 0 and 0.5. A crosshair thus ends up in
// the middle of the area that a rectangle would cover.
Rect ImageDisplayWidget::PlaceItem(const RectDscr& item) const
{
    // A rectangle has its place at its corner, a crosshair in the middle.
    return m_mapping.ToDisplay(item.rect, (item.isCross ? 0.5 : 0) - (m_rectCenter ? 0.5 : 0));
}

void ImageDisplayWidget::RefreshItem(const std::string& name, RectDscr& item)
{
    // item.place has to match what the canvas shows, so it is replaced in the same step that
    // fetches the old one for comparison.
    const Rect place = PlaceItem(item);
    const Rect before = std::exchange(item.place, place);
    if (place.pos != before.pos)
        m_canvas.Modify(MarkItem(name), nItemPainterModPos, {place.pos});
    if (place.dim == before.dim)
        return;
    if (item.isCross)
        m_canvas.Modify(MarkItem(name), nItemPainterModLength, {place.dim.w});
    else
        m_canvas.Modify(MarkItem(name), nItemPainterModDim, {place.dim});
}

void ImageDisplayWidget::RefreshAllItems()
{
    for (auto& [name, item] : m_items)
        RefreshItem(name, item);
    CalcAllTextPos(SettleLabels);
}

// Hands all marks to the placing function, then moves the labels whose place has changed. Commands
// pass PlaceLabels, while a refresh of all marks passes SettleLabels.
void ImageDisplayWidget::CalcAllTextPos(LabelPlacing placing)
{
    std::vector<LabelledMark> marks;
    marks.reserve(m_items.size());
    // The shift of a rectangle is used for crosshairs too, because a label needs the whole area of
    // its mark and not the middle.
    for (const auto& [name, item] : m_items)
        marks.push_back(
            {m_mapping.ToDisplay(item.rect, m_rectCenter ? -0.5 : 0), item.textDim, item.textPos});
    // Labels stay on the image: a display 200 wide with a margin of 20 leaves them 160 pixels,
    // starting at 20.
    const Point margin = m_mapping.GetMargin();
    placing(marks, {margin, {m_mapping.display.w - 2 * margin.x, m_mapping.display.h - 2 * margin.y}});

    // Results are matched by order alone, so the placing must neither sort the marks nor change
    // their number.
    auto mark = marks.begin();
    for (auto& [name, item] : m_items) {
        // The place is stored even without a text, so a label made later starts from it.
        const Point before = std::exchange(item.textPos, mark++->place);
        if (!item.text.empty() && item.textPos != before)
            m_canvas.Modify(LabelItem(name), nItemPainterModPos, {item.textPos});
    }
}
