/*
 * Shows up to three pictures, a row of an icon and texts, and a strip on which faults stand as
 * bands. Table sends property values to the parts or to the setters here, and commands to the
 * Rectangle methods, which edit m_faults. OnLayOut takes the places from PlaceErrorDisplay and
 * keeps the strip's area in m_sheetArea. ShowBand turns a fault's place, m_sheetDim and that area
 * into a rectangle on m_canvas, so it has to run again after a change to one of these.
 */
#include "widgets/sheet/werrordisplay.h"

#include "foundation/utils.h"
#include "widget/widget_props.h"
#include "widgets/class_rows.h"
#include "widgets/class_table.h"
#include "widgets/item_names.h"

namespace {

constexpr PropDef PropErrorDisplayIconLeft{"AN_ICON_LEFT", nTIcon};
constexpr PropDef PropErrorDisplayIconLeftFillColor{"AN_ICON_LEFT_FCOLOR", nTColor};
constexpr PropDef PropErrorDisplaySheetDim{nPosDisplaySheetDimension, nT2Ints};
constexpr PropDef PropErrorDisplaySheetColor{"AN_SHEET_COLOR", nTColor};
constexpr PropDef PropErrorDisplaySheetPixel{"AN_SHEET_PIXEL_DIM", nT2Ints};
constexpr PropDef PropErrorDisplaySelColumn{"AN_SEL_COLUMN", nTAutoMbText};

// Of the columns, from the left
constexpr PropDef kImages[] = {{nErrorDisplayImageDataLeft, nTImageData},
                               {nErrorDisplayImageDataCenter, nTImageData},
                               {nErrorDisplayImageDataRight, nTImageData}};
// ButtonPressed tells the columns apart by these names and the painters' names below, so they must
// stay distinct and keep their index: "ImageCenter" at index 1 is reported as column "2".
constexpr const char* kFrameNames[] = {"ContainerLeft", "ContainerCenter", "ContainerRight"};
constexpr const char* kPainterNames[] = {"ImageLeft", "ImageCenter", "ImageRight"};

// The parts by their numbers
constexpr int kStrip = 0, kIcon = 6, kTextLeft = 7, kTextCenter = 8, kTextRight = 9;

constexpr CommDef CommErrorDisplayAddRect{nErrorDisplayAddRect};
constexpr CommDef CommErrorDisplayRectDimension{nRectDimension};
constexpr CommDef CommErrorDisplayRectPosition{nRectPosition};
constexpr CommDef CommErrorDisplayRectColor{nRectColor};
constexpr CommDef CommErrorDisplayRemoveRect{nRemoveRect};

constexpr CbDef kCallbacks[] = {CbGuiActivated};
constexpr CbDef kLabelCallbacks[] = {CbGuiPressed, CbGuiActivated};
constexpr CbDef kFrameCallbacks[] = {CbGuiPressed};

} // namespace

// Nested in the class, so that its lambdas can use the private members of the display.
struct ErrorDisplayWidget::Table
{
    // A row with a part number passes its value to that part under the name that follows:
    // "AN_FONT_LEFT" reaches the left text as nFont. A lambda that takes a value runs on setting;
    // one that takes the display alone gives the value on reading.
    static constexpr auto props = PropTable<ErrorDisplayWidget>({
        {PropDim, "10,10", kPanel,
         [](auto& display, auto& value) {
             if (ReadWidgetDim(value, display.m_dim))
                 display.LayOut();
         }},
        {PropPos, "0,0"},
        {PropFillColor, "ColButton", kPanel, [](auto& display, auto& value) { display.SetFillColor(value); }},
        {PropVisible, nYes},
        {PropState, nEnabled, kPanel, [](auto& display, auto& value) { display.SetState(value); }},
        {PropTooltipText, kDefaultTooltip},
        {PropErrorDisplayIconLeft, "", kIcon, nIcon,
         [](auto& display, auto& value) {
             // The places depend on whether there is an icon, not on which one. Going from "" to a
             // name needs a new layout, one name for another doesn't.
             if (std::exchange(display.m_iconLeft, value).empty() != value.empty())
                 display.LayOut();
         }},
        {PropErrorDisplayIconLeftFillColor, "ColTransparent",
         [](auto& display, auto& value) {
             // Kept as written, "ColTransparent" included, so that SetFillColor can work out the
             // icon's colour again when that of the display changes.
             display.m_iconColor = value;
             SetPart(display.m_icon, nFillColor, ColourOfPart(value, display.m_fillColor));
         }},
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
        {{"AN_IMAGE_FCOLOR_LEFT", nTColor},
         "ColWorkProd",
         [](auto& display, auto& value) { display.SetColumnColor(0, value); }},
        {{"AN_IMAGE_FCOLOR_CENTER", nTColor},
         "ColWorkProd",
         [](auto& display, auto& value) { display.SetColumnColor(1, value); }},
        {{"AN_IMAGE_FCOLOR_RIGHT", nTColor},
         "ColWorkProd",
         [](auto& display, auto& value) { display.SetColumnColor(2, value); }},
        {PropErrorDisplaySheetDim, "300,200",
         [](auto& display, auto& value) {
             // The new size is already stored here; the layout is asked for because OnLayOut shows
             // all bands again, now scaled to that size.
             if (ReadSheetDim(value, display.m_sheetDim))
                 display.LayOut();
         }},
        {PropErrorDisplaySheetColor, "ColWhite", kStrip, nFillColor},
        {PropErrorDisplaySheetPixel, "0,0", [](auto& display) { return display.m_sheetArea.GetDimString(); }},
        {PropErrorDisplaySelColumn, "", [](auto& display) { return display.m_selColumn; }},
    });
    static constexpr auto comms = CommTable<ErrorDisplayWidget>({
        {CommErrorDisplayAddRect, [](auto& display, auto& text) { display.RectangleInsert(text); }},
        {CommErrorDisplayRectDimension, [](auto& display, auto& text) { display.RectangleDim(text); }},
        {CommErrorDisplayRectPosition, [](auto& display, auto& text) { display.RectanglePos(text); }},
        {CommErrorDisplayRectColor, [](auto& display, auto& text) { display.RectangleColor(text); }},
        {CommErrorDisplayRemoveRect, [](auto& display, auto& text) { display.RectangleDelete(text); }},
    });
};

constinit const WidgetDscr ErrorDisplayWidget::Dscr{
    .className = "WC_ERROR_DISPLAY",
    .create = CreateWidget<ErrorDisplayWidget>,
    .props = Table::props,
    .comms = Table::comms,
    .callbacks = kCallbacks,
    .logName = "ErrorDisplay",
};

// The order of the AddPart calls must fit the part numbers above: the strip is 0, the five lines
// are 1 to 5, the icon is 6 and the texts are 7 to 9. The strip is made before the body runs
// because m_canvas, declared after it, is built from it.
ErrorDisplayWidget::ErrorDisplayWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name)
    : OpaqueContainerWidget(dscr, owner, name),
      m_strip(AddPart(nCItemPainter, "m_WgtSheetDisplay", {{nFillColor, "ColWhite"}}, kCallbacks))
{
    for (std::size_t i = 0; i < m_lines.size(); ++i) {
        // Indices 2 and 3 are the left and right lines in ErrorDisplayPlaces::lines. OnLayOut
        // pairs both arrays by index, so their orders must agree.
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
        // As a child of the frame the painter is placed within it, which is why OnLayOut can give
        // all three painters the same rectangle.
        column.frame->AddChild(column.painter);
    }
}

void ErrorDisplayWidget::PropValSet(const PropDef& prop, const datacont* value)
{
    OpaqueContainerWidget::PropValSet(prop, value);
    if (const auto image = std::ranges::find(kImages, prop); image != std::end(kImages)) {
        // The index in kImages is also that of the column: 0 for the left, 2 for the right.
        Column& column = m_columns[image - kImages];
        // The column keeps its own copy, since the painter is given a pointer to it and HasImage
        // reads it later.
        column.image = *value;
        column.painter->PropSet(nImageData, &column.image);
        // A new value may fill or empty the column, and its colour depends on that.
        ColourColumn(column);
    }
}

void ErrorDisplayWidget::SetState(const std::string& state)
{
    // The five lines aren't in this list and keep their state.
    for (WidgetBase* part : {m_texts[0], m_texts[1], m_texts[2], m_icon, m_strip})
        SetPart(part, nState, state);
    for (const Column& column : m_columns) {
        SetPart(column.frame, nState, state);
        SetPart(column.painter, nState, state);
    }
}

void ErrorDisplayWidget::SetFillColor(const std::string& color)
{
    // Has to be stored first: ColourColumn reads it for the columns without a picture.
    m_fillColor = color;
    SetPart(m_icon, nFillColor, ColourOfPart(m_iconColor, m_fillColor));
    for (WidgetBase* text : m_texts)
        SetPart(text, nFillColor, color);
    for (const Column& column : m_columns)
        ColourColumn(column);
}

void ErrorDisplayWidget::SetColumnColor(int column, const std::string& color)
{
    m_columns[column].color = color;
    ColourColumn(m_columns[column]);
}

void ErrorDisplayWidget::ColourColumn(const Column& column)
{
    // A column without a picture takes the display's colour and so doesn't stand out. A picture of
    // 640 by 0 counts as none, as both sides must be above 0.
    const std::string& color = column.HasImage() ? column.color : m_fillColor;
    SetPart(column.frame, nFillColor, color);
    SetPart(column.painter, nFillColor, color);
}

void ErrorDisplayWidget::ButtonPressed(const std::string& source, const std::string& event)
{
    // Cleared first, so that a press on the icon, a text or an empty column leaves "". It is set
    // before the callback goes out, so that a receiver can read which column was meant.
    m_selColumn.clear();
    for (std::size_t i = 0; i < m_columns.size(); ++i)
        if ((source == kFrameNames[i] || source == kPainterNames[i]) && m_columns[i].HasImage())
            m_selColumn = std::to_string(i + 1);
    // A press and an activation both go out as nCBActivated. Another event isn't passed on, though
    // it has changed the selection above.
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
    // Must be stored before the bands are shown, as ShowBand reads it. It is also the size that
    // "AN_SHEET_PIXEL_DIM" gives.
    m_sheetArea = places.strip;
    PlacePart(m_strip, m_sheetArea);
    for (Fault& fault : m_faults)
        ShowBand(fault);
}

// The strip has a new window.
void ErrorDisplayWidget::OnPostActivate()
{
    for (Fault& fault : m_faults) {
        // Otherwise m_isShown would still claim that the band is on the painter.
        fault.item.Forget();
        ShowBand(fault);
    }
}

// Fill and border have the same colour. Where PlaceBand finds nothing to see it gives no
// rectangle, and the band isn't on the strip.
void ErrorDisplayWidget::ShowBand(Fault& fault)
{
    fault.item.Show(m_canvas, PlaceBand(fault.place, m_sheetDim, m_sheetArea),
                    {fault.color, fault.color, ""});
}

// ---- Faults. A command begins with the name ----

ErrorDisplayWidget::Fault* ErrorDisplayWidget::FindFault(const std::string& name)
{
    // The pointer leads into the vector, so it must not be kept beyond the next insertion or
    // deletion.
    const auto fault = std::ranges::find(m_faults, name, &Fault::name);
    return fault == m_faults.end() ? nullptr : &*fault;
}

void ErrorDisplayWidget::RectangleInsert(const std::string& text)
{
    FieldReader fields(text);
    const std::string name = fields.Text();
    // A name that is already there keeps its place and colour; the rest of the command is ignored.
    if (FindFault(name))
        return;
    SheetMark place;
    // Each read moves on to the next field, so the order of these lines is the format: x, y,
    // width, height, then the colour. With 10, -20, 30 and 5 the middle lies at x 10, y -20, and
    // the fault is 30 wide and 5 high.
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
    // For an unknown name the command does nothing. Otherwise the same item is shown again at its
    // new place.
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
        // The middle stays where it is, so the fault grows or shrinks to both sides: at x 10 a
        // width of 30 reaches from -5 to 25, one of 60 from -20 to 40.
        fault->place.dim.w = fields.Int();
        fault->place.dim.h = fields.Int();
        ShowBand(*fault);
    }
}

void ErrorDisplayWidget::RectangleColor(const std::string& text)
{
    FieldReader fields(text);
    if (Fault* const fault = FindFault(fields.Text())) {
        // Stored for later calls of ShowBand, while the item is recoloured where it stands. The
        // border has to follow the fill, as ShowBand gives both the same colour.
        fault->color = fields.Text();
        fault->item.SetFill(m_canvas, fault->color);
        fault->item.SetLine(m_canvas, nItemPainterModLineCol, fault->color);
    }
}

void ErrorDisplayWidget::RectangleDelete(const std::string& text)
{
    FieldReader fields(text);
    if (Fault* const fault = FindFault(fields.Text())) {
        // Showing it without a place takes the band off the strip. This must come before the
        // erasing, which destroys the item that knows its name.
        fault->item.Show(m_canvas, {}, {});
        // The distance from the start of the data is the index of the fault.
        m_faults.erase(m_faults.begin() + (fault - m_faults.data()));
    }
}
