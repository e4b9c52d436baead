/*
 * Describes a table and a sheet of marks as text: the commands that set them up in the machine,
 * the configuration for the library, and the rows that change ten things in a turn. TableRow() and
 * MarkRow() write the rows for both the setup, which is turn 0, and the changes, so the two can't
 * drift apart. GetScreens() joins these texts with the makers of both sides.
 */
#include "bench/by_hand/screens.h"

#include <algorithm>
#include <sstream>

namespace {

std::string TableRow(int line, int turn)
{
    std::ostringstream out;
    out << "row table - " << line;
    for (int column = 0; column < TablePlan::kColumns; ++column) // one of them changes in each turn
        out << " C" << column << '=' << line * 1000 + (turn + line % 8 + 8 - column) / 8;
    out << '\n';
    return out.str();
}

std::string TableMachine()
{
    std::ostringstream out;
    out << "new ilistbrowser table\n";
    for (int line = 1; line <= TablePlan::kLines; ++line)
        out << TableRow(line, 0);
    out << "set table items 1";
    for (int line = 2; line <= TablePlan::kLines; ++line)
        out << ',' << line;
    return out.str();
}

std::string ChangeTable(int turn)
{
    std::string rows;
    for (int line = 1; line <= 19; line += 2)
        rows += TableRow(line, turn);
    return rows;
}

std::string TableForm()
{
    std::string form = "[pfFixTable = table]\niact_name = table\nselector_obj = kav.app.dlg.table\n"
                       "refresh_prop_name = AN_REFRESH\nitem_key = ItemName\n"
                       "rule_def = number,RT_FORMAT\nrule_param = number,S_AUTO,999999\n";
    // The width is the one that TablePlan::Cell() reckons with, so the watched part fits the
    // library's table too.
    for (int column = 0; column < TablePlan::kColumns; ++column) {
        const std::string name = TablePlan::kFields[column].name;
        form += "column_def = " + name + ",int32," + std::to_string(TablePlan::kCellWidth) +
                ",ColBlack,on,label,helv8,ColBlack,on,label,helv8,\\" + name + ",,S_NO,S_NO,S_NO,,number\n";
    }
    return form;
}

std::string MarkRow(int mark, int turn)
{
    // Twenty marks in a row, slightly scattered, and 6 pixels further right in odd turns. Mark 15
    // in turn 1 has x = 735 + 2 - 495 + 6 = 248 and y = 0 + 4 - 345 = -341. All 300 stay within
    // the sheet's 500 and 350 pixels from the centre.
    const int x = mark % 20 * 49 + mark % 7 * 2 - 495 + turn % 2 * 6, y = mark / 20 * 45 + mark % 11 - 345;
    std::ostringstream out;
    out << "row marks - " << mark
        << " PrintSide=sideFront Key=MARK Key2=MARK ItemType=ITEM_MARK Text=" << mark << " Rect=" << x << ','
        << y << ',' << x + 30 << ',' << y + 20 << '\n';
    return out.str();
}

std::string MarksMachine()
{
    std::ostringstream out;
    out << "new isheet marks\nset marks dim 1000,700\n";
    for (int mark = 0; mark < MarksPlan::kMarks; ++mark)
        out << MarkRow(mark, 0);
    out << "set marks items 0";
    for (int mark = 1; mark < MarksPlan::kMarks; ++mark)
        out << ',' << mark;
    return out.str();
}

std::string MoveMarks(int turn)
{
    std::string rows;
    // These marks lie by turns in columns 15 and 5. Those in column 15 are between 740 and 788
    // pixels from the left edge, inside the watched strip from 700 to 800.
    for (int mark = 15; mark < MarksPlan::kMarks; mark += 30)
        rows += MarkRow(mark, turn);
    return rows;
}

// ITEM_MARK and MARK have to be as MarkRow() writes them, and "sheet" is the widget defined in
// GetScreens().
constexpr char kSheetForm[] = R"([pfSheet = marks]
iact_name_overlay = marks
obj_display = kav.app.dlg.sheet
prop_canvasdim = AN_SHEET_PIXEL_DIM
event_canvasdim_chg = CB_RESIZED
dsplobj_is_sheet = S_YES
string_type = literal
rule_def = type,RT_STR_CONVERT
rule_param = type,ITEM_MARK,IT_RECT
rule_function = type,RF_ITEM_TYPE
front_linetype = S_LINE_SOLID
key_data_ass = MARK,,label,S_FILL_SOLID,255
key2_data_ass = MARK,off
)";

} // namespace

const std::vector<Screen>& GetScreens()
{
    static const std::vector<Screen> screens{
        {kTable, TablePlan::kLines * TablePlan::kColumns, TableMachine(), ChangeTable,
         TablePlan::Cell(19, 0).Union(TablePlan::Cell(19, 7)), TableByHand(),
         WithLibrary("[WC_TABLE = table]\nparent = base\nAN_POS = 0,0\nAN_DIM = 1000,700\n"
                     "AN_LINE_HEIGHT = 25\nAN_FCOLOR = ground\n",
                     TableForm())},
        {kMarks,
         MarksPlan::kMarks,
         MarksMachine(),
         MoveMarks,
         {700, 0, 100, 700},
         MarksByHand(),
         WithLibrary("[WC_SHEET_DISPLAY = sheet]\nparent = base\nAN_POS = 0,0\nAN_DIM = 1000,700\n"
                     "AN_SHEET_DIM = 1000,700\nAN_BORDER_SIZE = 0\n",
                     kSheetForm)}};
    return screens;
}

const Screen* FindScreen(const std::string& name)
{
    // The names end with a blank, so "table " is found and "table" is not. The pointer stays valid
    // because the static vector doesn't change.
    const auto found = std::ranges::find(GetScreens(), name, &Screen::name);
    return found == GetScreens().end() ? nullptr : &*found;
}
