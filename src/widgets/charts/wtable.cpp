/*
 * Shows a grid of text fields on a canvas, filled by commands, and reports which field was
 * pressed. m_columns owns the fields, while m_lines holds the line names and guards against
 * duplicates. Commands that add or remove lines, or remove columns, end in RearrangeCells, which
 * derives each place from the order of columns and fields and draws fields that are new. Changes
 * to a field are stored first and sent to the canvas only if it is drawn, so OnPostActivate can
 * rebuild the picture from what is stored.
 */
#include "widgets/charts/wtable.h"

#include "foundation/data_typ.h"
#include "foundation/logger.h"
#include "foundation/utils.h"
#include "widget/widget_props.h"
#include "widgets/charts/chart_geometry.h"
#include "widgets/class_rows.h"
#include "widgets/item_names.h"

namespace {

constexpr PropDef PropTableDisplayHeadline{"AN_DISPLAY_HEADLINE", nTSelect, "S_YES,S_NO"};
constexpr PropDef PropTableSelLine{"AN_SEL_LINE", nTAutoMbText};
constexpr PropDef PropTableSelColumn{"AN_SEL_COLUMN", nTAutoMbText};
constexpr PropDef PropTableRefresh{nRefresh, nTSelect, "S_YES,S_NO"};
constexpr PropDef PropTableWithScrollBar{"AN_WITH_SCROLLBAR", nTSelect, "S_YES,S_NO"};
constexpr PropDef PropTableWithScrollBarDown{"AN_WITH_SCROLLBAR_DOWN", nTSelect, "S_YES,S_NO"};
constexpr PropDef PropTableLineHeight{"AN_LINE_HEIGHT", nTInt};

constexpr int kPainter = 0;

constexpr CommDef CommTableRemoveLine{nRemoveLine};
constexpr CommDef CommTableAddLine{nAddLine};
constexpr CommDef CommTableAddColumn{nAddColumn};
constexpr CommDef CommTableRemoveColumn{nRemoveColumn};
constexpr CommDef CommTableSetColumnWidth{"CN_SET_COLUMN_WIDTH"}; // does nothing
constexpr CommDef CommTableSetFieldData{nSetFieldData};
constexpr CommDef CommTableSetFieldLook{nSetFieldLook};

constexpr CbDef kCallbacks[] = {CbGuiSelected};
constexpr CbDef kPainterCallbacks[] = {CbGuiPressed, CbGuiActivated};

} // namespace

// A property function with one argument answers a read, and one with two takes a new value. The
// selection can therefore be read at any time from what ButtonPressed stored last.
struct TableWidget::Table
{
    static constexpr auto props = PropTable<TableWidget>({
        {PropDim, "10,10", kPanelAndParts},
        {PropPos, "0,0"},
        {PropVisible, nYes},
        {PropState, nEnabled, kPainter},
        {PropFillColor, "ColButton", kPainter},
        {PropFont, "helv24"}, // columns and fields bring their own
        {PropTooltipText, kDefaultTooltip},
        {PropTableDisplayHeadline, nYes,
         [](auto& table, auto& value) { table.m_displayHeadline = value == nYes; }},
        {PropTableSelLine, "", [](auto& table) { return table.m_selLine; }},
        {PropTableSelColumn, "", [](auto& table) { return table.m_selColumn; }},
        {PropTableRefresh, nYes, kPainter},
        {PropTableWithScrollBar, nYes},
        {PropTableWithScrollBarDown, nYes},
        {PropTableLineHeight, "39",
         [](auto& table, auto& value) {
             DtInt::StrToValue(value, table.m_lineHeight);
             // The height enters into the place of every field, so all of them have to be placed
             // again.
             table.RearrangeCells();
         }},
    });
    static constexpr auto comms = CommTable<TableWidget>({
        {CommTableRemoveLine, [](auto& table, auto& name) { table.RemoveLine(name); }},
        {CommTableAddLine, [](auto& table, auto& name) { table.AddLine(name); }},
        {CommTableAddColumn, [](auto& table, auto& text) { table.AddColumn(text); }},
        {CommTableRemoveColumn, [](auto& table, auto& name) { table.RemoveColumn(name); }},
        {CommTableSetColumnWidth, [](auto&, auto&) {}},
        {CommTableSetFieldData, [](auto& table, auto& text) { table.SetFieldData(text); }},
        {CommTableSetFieldLook, [](auto& table, auto& text) { table.SetFieldLook(text); }},
    });
};

constinit const WidgetDscr TableWidget::Dscr{
    .className = "WC_TABLE",
    .create = CreateWidget<TableWidget>,
    .props = Table::props,
    .comms = Table::comms,
    .callbacks = kCallbacks,
    .logName = "Table",
};

Rect TableWidget::CalcCell(double x, int width, int lineHeight, bool headline, std::size_t line)
{
    const double linesAbove = static_cast<double>(line) - (headline ? 0 : 1);
    return ToPixels(x, linesAbove * (lineHeight - 1.0), width, lineHeight);
}

TableWidget::TableWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name)
    : OpaqueContainerWidget(dscr, owner, name),
      m_canvas(AddPart(nCItemPainter, "ItemPainter", {{nDimension, "0,0"}}, kPainterCallbacks))
{
}

// Places, looks and texts are already stored, so nothing is calculated anew. Fields that were held
// back, such as the first one of a column without a headline, stay out.
void TableWidget::OnPostActivate()
{
    for (const Column_t& column : m_columns)
        for (const Cell_t& cell : column.cells)
            if (cell.isDrawn)
                CreateCell(cell);
}

// Lines come and go while a finger is down: the field that was touched counts, not the one that has taken its
// place.
void TableWidget::ButtonPressed(const std::string&, const std::string& event)
{
    // A press only notes the item; the selection waits for the event that follows. A press beside
    // the fields notes an empty name, which no field has.
    if (event == nCBPressed) {
        m_touched = FindItemAt(Point(m_canvas.Get(nItemPainterSelectPosition)));
        return;
    }
    for (const Column_t& column : m_columns) {
        // Item names are numbers that are not used twice. If the touched line was removed
        // meanwhile, no field matches and no selection is reported.
        const auto cell = std::ranges::find(column.cells, m_touched, &Cell_t::item);
        if (cell == column.cells.end())
            continue;
        // Both are set before the callback, so that its listeners can read the new selection.
        m_selLine = cell->line;
        m_selColumn = column.name;
        LocalCallback(nCBSelected);
        return;
    }
}

// Neighbours overlap, and the first match wins, so the left column gets the shared pixels. With
// columns 100 wide, x = 99 and x = 100 still belong to the first one, although the second starts
// at 99.
std::string TableWidget::FindItemAt(const Point& point) const
{
    for (const Column_t& column : m_columns)
        for (const Cell_t& cell : column.cells) {
            // Its right border belongs to it, and one pixel more.
            const auto& [pos, dim] = cell.place;
            if (point.x >= pos.x && point.x <= pos.x + dim.w && cell.place.isInsideY(point.y))
                return cell.item;
        }
    return {};
}

// "name,flag,width,text colour,fill colour,font"; the flag has no meaning here.
void TableWidget::AddColumn(const std::string& text)
{
    Column_t column;
    column.headline = m_displayHeadline;
    std::string definition;
    SplitComponents(text, column.name, definition, cValListSep);
    // Names have to be unique because commands address columns by them. A second column of the
    // same name is logged and dropped.
    if (FindColumn(column.name)) {
        ErrLog() << "TableWidget::AddColumn(" << text << ") failed - column exists" << endl;
        return;
    }
    // Five fields must follow the name. Otherwise the column is still added, with its default
    // width of 100 and default look.
    if (FieldReader fields(definition); fields.Count() == 5) {
        fields.Text();
        column.width = fields.Int();
        // Braces evaluate from left to right, so the fields are read in the order of the command.
        column.look = {fields.Text(), fields.Text(), fields.Text()};
    } else {
        ErrLog() << "TableWidget::Column_t::Column_t failed -> needs 5 parameters - default used" << endl;
    }
    // The new column has no fields yet, so nothing needs placing. Lines that exist already get no
    // field in it.
    m_columns.push_back(std::move(column));
}

void TableWidget::RemoveColumn(const std::string& name)
{
    if (const Column_t* column = FindColumn(name)) {
        // The items go before the column is erased, because the erased column takes their names
        // with it.
        for (const Cell_t& cell : column->cells)
            m_canvas.Remove(cell.item);
        // FindColumn returns a pointer into the vector, so subtracting its start gives the index
        // to erase.
        m_columns.erase(m_columns.begin() + (column - m_columns.data()));
    }
    // Without columns the lines have no fields left. Forgetting their names lets the same lines be
    // added again later.
    if (m_columns.empty())
        m_lines.clear();
    RearrangeCells();
}

void TableWidget::AddLine(const std::string& name)
{
    // The check covers m_lines rather than the fields, so it also finds a line that was added
    // before there was any column.
    if (std::ranges::find(m_lines, name) != m_lines.end()) {
        ErrLog() << "TableWidget::AddLine(" << name << ") failed -> line exists" << endl;
        return;
    }
    m_lines.push_back(name);
    for (Column_t& column : m_columns) {
        Cell_t& cell = column.cells.emplace_back();
        cell.line = name;
        // The counter only goes up, so a new field cannot take the name of one removed while a
        // finger was down.
        cell.item = std::to_string(++m_lastItem);
        // A copy, which SetFieldLook may change later without touching the column or its other
        // fields.
        cell.look = column.look;
    }
    RearrangeCells();
}

void TableWidget::RemoveLine(const std::string& name)
{
    if (std::erase(m_lines, name) == 0)
        return;
    for (Column_t& column : m_columns) {
        // Columns added after the line have no field for it and are passed over.
        const auto cell = std::ranges::find(column.cells, name, &Cell_t::line);
        if (cell == column.cells.end())
            continue;
        m_canvas.Remove(cell->item);
        column.cells.erase(cell);
    }
    RearrangeCells();
}

// "line,column,text,icon"
void TableWidget::SetFieldData(const std::string& text)
{
    FieldReader fields(text);
    const std::string line = fields.Text();
    Column_t* column = FindColumn(fields.Text());
    // An unknown column, or a command without data, is ignored silently; a wrong number of values
    // is logged below.
    if (!column || !fields.HasNext())
        return;
    const std::string shownText = fields.Literal(1);
    // Exactly one field has to be left after the text, the icon. The check comes before anything
    // is stored, so a faulty command changes nothing.
    if (!fields.HasNext() || fields.HasNext(2)) {
        ErrLog() << "TableWidget::Column_t::ModCellData failed -> needs 2 parameters - change ignored"
                 << endl;
        return;
    }
    const auto cell = std::ranges::find(column->cells, line, &Cell_t::line);
    if (cell == column->cells.end())
        return;
    // The text is stored as it was sent and goes through GetText only on its way to the canvas. If
    // the field is not drawn, CreateCell picks it up later.
    if (std::exchange(cell->text, shownText) != shownText && cell->isDrawn)
        m_canvas.SetText(cell->item, DtAutoMbText::GetText(shownText));
    const std::string icon = fields.Text();
    if (std::exchange(cell->icon, icon) != icon && cell->isDrawn)
        m_canvas.Modify(cell->item, nItemPainterModImage, {icon});
}

// "line,column,text colour,fill colour,font"
void TableWidget::SetFieldLook(const std::string& text)
{
    FieldReader fields(text);
    const std::string line = fields.Text();
    Column_t* column = FindColumn(fields.Text());
    if (!column || !fields.HasNext())
        return;
    // The count covers the whole command: line and column plus the three values named in the
    // message.
    if (fields.Count() != 5) {
        ErrLog() << "TableWidget::Column_t::ModCellLook failed -> needs 3 parameters - change ignored"
                 << endl;
        return;
    }
    const auto cell = std::ranges::find(column->cells, line, &Cell_t::line);
    if (cell == column->cells.end())
        return;
    // The whole look is replaced, and the old one is kept so that only real differences are sent.
    const Look before = std::exchange(cell->look, {fields.Text(), fields.Text(), fields.Text()});
    if (!cell->isDrawn)
        return;
    if (cell->look.textColour != before.textColour)
        m_canvas.Modify(cell->item, nItemPainterModTextCol, {cell->look.textColour});
    if (cell->look.fillColour != before.fillColour)
        m_canvas.Modify(cell->item, nItemPainterModFillCol, {cell->look.fillColour, ""});
    if (cell->look.font != before.font)
        m_canvas.Modify(cell->item, nItemPainterModTextFont, {cell->look.font});
}

// The pointer is valid only until a column is added or removed, since either may move the others.
// It is null if there is no such column.
TableWidget::Column_t* TableWidget::FindColumn(const std::string& name)
{
    const auto column = std::ranges::find(m_columns, name, &Column_t::name);
    return column == m_columns.end() ? nullptr : &*column;
}

// Brings all fields to their places and draws those that are new.
void TableWidget::RearrangeCells()
{
    double x = 0;
    for (Column_t& column : m_columns) {
        for (std::size_t i = 0; i < column.cells.size(); ++i) {
            Cell_t& cell = column.cells[i];
            // The row is the index within the column's own fields, so removing one moves those
            // below it up by one line.
            const Rect before =
                std::exchange(cell.place, CalcCell(x, column.width, m_lineHeight, column.headline, i));
            if (!cell.isDrawn) {
                // The first field of a column without a headline stays hidden. One that is already
                // drawn and moves up to the first row keeps its item, which then lies above the
                // widget.
                if (i > 0 || column.headline) {
                    cell.isDrawn = true;
                    CreateCell(cell);
                }
                continue;
            }
            if (cell.place.pos != before.pos)
                m_canvas.Modify(cell.item, nItemPainterModPos, {cell.place.pos});
            if (cell.place.dim != before.dim)
                m_canvas.Modify(cell.item, nItemPainterModDim, {cell.place.dim});
        }
        // One pixel less than the width, so that the borders coincide: columns 100 wide start at
        // 0, 99 and 198.
        x += column.width - 1.0;
    }
}

// The place has to be set beforehand. Text, icon and look come from the field, so changes made
// before it was drawn are included.
void TableWidget::CreateCell(const Cell_t& cell)
{
    m_canvas.Add(cell.item, nItemPainterTypeItrect,
                 {cell.place, cell.look.fillColour, nFillSolid, "ColBlack", nLineSolid, 1, "", cell.look.font,
                  cell.look.textColour, cell.icon, nYes, nYes, nAlignTextCenter, nLmTextInplace},
                 DtAutoMbText::GetText(cell.text));
}
