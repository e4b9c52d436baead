/*
 * Checks the table by pixels, by the messages of presses and by the texts of refused commands.
 * Columns and lines are added by name, and a field is addressed by its line first and its column
 * second. Fields lie side by side with a shared border, which the fixture turns into pixel
 * positions. Most tests build a table from a list of steps, change or press it and then look at
 * single fields, or compare whole pictures with a table built another way.
 */
#include "widgets/charts/chart_test.h"

namespace {

// Columns of 100 pixels with lines of 39, text in black on white.
class TableTest : public ChartTest
{
protected:
    WidgetBase* Table(const ChartSteps& steps) { return Make(TableWidget::Dscr, "500,300", steps); }
    // Joins the messages of the press with the selection after it. A press without effect thus
    // gives the former selection with no message before it.
    std::string Press(WidgetBase* table, const wxPoint& point)
    {
        window.Press(table, point);
        return window.told.Take() + window.Get(table, "AN_SEL_LINE") + '/' +
               window.Get(table, "AN_SEL_COLUMN");
    }
    // A block in the middle of a field shows its text, its place and its colour.
    wxColour Field(const WidgetBase* table, int column, int line)
    {
        return window.Pixel(table, {50 + 99 * column, 19 + 38 * line});
    }
};

const std::string kLook = ",S_YES,100,ColText,ColWhite,helv12";
// After the backslash come two full blocks, which paint the middle of a field in the text's
// colour.
const std::string kBlock = "\\\u2588\u2588";

} // namespace

TEST_F(TableTest, ShowsEachFieldInItsPlace)
{
    // The names are chosen to collide: column a with line b_c and column a_b with line c both give
    // a_b_c when joined by an underscore. The two fields must stay apart nevertheless.
    WidgetBase* table = Table({{"CN_ADD_COLUMN", "a" + kLook},
                               {"CN_ADD_COLUMN", "a_b" + kLook},
                               {"CN_ADD_LINE", "head"},
                               {"CN_ADD_LINE", "b_c"},
                               {"CN_ADD_LINE", "c"}});
    Send(table, {{"CN_SET_FIELD_DATA", "b_c,a," + kBlock + "\u2588,,"},
                 {"CN_SET_FIELD_DATA", "c,a_b," + kBlock + ","},
                 {"CN_SET_FIELD_LOOK", "c,a_b,ColRed,ColWhite,helv12"},
                 {"CN_SET_FIELD_DATA", "c,a,,Green"},
                 {"CN_SET_FIELD_LOOK", "head,a,ColWhite,ColBlue,helv12"}});
    EXPECT_EQ(Field(table, 0, 0), *wxBLUE);
    EXPECT_EQ(Field(table, 1, 0), *wxWHITE);
    EXPECT_NE(Field(table, 0, 1), *wxWHITE);
    EXPECT_EQ(Field(table, 1, 1), *wxWHITE);
    // An empty text with a colour still paints the ground of its field.
    EXPECT_EQ(Field(table, 0, 2), *wxGREEN);
    // The look arrives after the text and has to recolour what is already there.
    EXPECT_EQ(Field(table, 1, 2), *wxRED);
    EXPECT_EQ(log.Take(), "");
}

TEST_F(TableTest, TellsWhichFieldWasPressed)
{
    const struct
    {
        // Two columns end at 99 + 100 = 199 pixels and two lines at 38 + 39 = 77, so 201 across
        // and 77 down lie outside. Nothing is told there, and the former selection stays.
        wxPoint point;
        const char* told;
    } cases[] = {
        {{50, 60}, "chart.CB_SELECTED;1/a"},
        {{99, 38}, "chart.CB_SELECTED;head/a"},
        {{100, 60}, "chart.CB_SELECTED;1/a"}, // one pixel beyond the border
        {{101, 60}, "chart.CB_SELECTED;1/b"},
        {{201, 60}, "1/b"},
        {{50, 77}, "1/b"},
        {{5, 5}, "chart.CB_SELECTED;head/a"},
    };
    WidgetBase* table = Table({{"CN_ADD_COLUMN", "a" + kLook},
                               {"CN_ADD_COLUMN", "b" + kLook},
                               {"CN_ADD_LINE", "head"},
                               {"CN_ADD_LINE", "1"}});
    for (const auto& [point, told] : cases)
        EXPECT_EQ(Press(table, point), told) << point.x << ',' << point.y;
    Send(table, {{"CN_REMOVE_LINE", "head"}, {"AN_SEL_LINE", "written"}});
    // The last press selected the headline. Removing that line doesn't clear the selection, and
    // writing the property doesn't change it.
    EXPECT_EQ(window.Get(table, "AN_SEL_LINE"), "head");
}

// The machine takes lines out of the table while a finger is down.
TEST_F(TableTest, TellsTheFieldThatWasTouched)
{
    const struct
    {
        const char *gone, *told;
    } cases[] = {
        {"1", "chart.CB_SELECTED;2/a"},
        {"2", "/"},
        {"3", "chart.CB_SELECTED;2/a"},
    };
    for (const auto& [gone, told] : cases) {
        SCOPED_TRACE(gone);
        // A new table for each round starts without a selection, which is why a press that comes
        // to nothing reads as a bare slash.
        WidgetBase* table = Table({{"CN_ADD_COLUMN", "a" + kLook},
                                   {"CN_ADD_LINE", "head"},
                                   {"CN_ADD_LINE", "1"},
                                   {"CN_ADD_LINE", "2"},
                                   {"CN_ADD_LINE", "3"}});
        window.Hold(table, {50, 95});
        Send(table, {{"CN_REMOVE_LINE", gone}});
        window.Release();
        EXPECT_EQ(window.told.Take() + window.Get(table, "AN_SEL_LINE") + '/' +
                      window.Get(table, "AN_SEL_COLUMN"),
                  told);
    }
}

// After whatever came and went, a table looks like one that has had nothing else.
TEST_F(TableTest, LeavesNoTraceOfWhatIsGone)
{
    const std::string data = "," + kBlock + ",Green";
    const ChartSteps wanted = {{"CN_ADD_COLUMN", "a" + kLook},
                               {"CN_ADD_COLUMN", "c" + kLook},
                               {"CN_ADD_LINE", "head"},
                               {"CN_ADD_LINE", "2"},
                               {"CN_SET_FIELD_DATA", "2,a" + data},
                               {"CN_SET_FIELD_DATA", "2,c" + data}};
    const wxImage expected = Picture(Table(wanted));
    // Takes detours to the same end: a column of another width in the middle, a line removed from
    // between two others, fields filled in another order, and a height of 50 while the column
    // goes.
    WidgetBase* table = Table({{"CN_ADD_COLUMN", "a" + kLook},
                               {"CN_ADD_COLUMN", "b,S_YES,80,ColRed,ColRed,helv12"},
                               {"CN_ADD_COLUMN", "c" + kLook},
                               {"CN_ADD_LINE", "head"},
                               {"CN_ADD_LINE", "1"},
                               {"CN_SET_FIELD_DATA", "1,b" + data},
                               {"CN_ADD_LINE", "2"},
                               {"CN_SET_FIELD_DATA", "2,c" + data},
                               {"CN_SET_FIELD_DATA", "2,a" + data},
                               {"CN_REMOVE_LINE", "1"},
                               {"AN_LINE_HEIGHT", "50"},
                               {"CN_REMOVE_COLUMN", "b"},
                               {"AN_LINE_HEIGHT", "39"}});
    EXPECT_EQ(CountChanges(expected, Picture(table)), 0);

    // Without columns it starts afresh.
    Send(table, {{"CN_REMOVE_COLUMN", "c"}, {"CN_REMOVE_COLUMN", "a"}});
    // With the last column the lines have gone too. Otherwise adding them again below would be
    // refused as existing and leave a message in the log.
    EXPECT_TRUE(InkOf(Picture(table), *wxWHITE).IsEmpty());
    Send(table, wanted);
    EXPECT_EQ(CountChanges(expected, Picture(table)), 0);
    EXPECT_EQ(log.Take(), "");
}

TEST_F(TableTest, DoesWithoutAHeadline)
{
    // The headline is switched off before the first column comes. Switching it on afterwards has
    // no effect on a table that has columns.
    WidgetBase* table = Table({{"AN_DISPLAY_HEADLINE", "S_NO"},
                               {"CN_ADD_COLUMN", "a" + kLook},
                               {"AN_DISPLAY_HEADLINE", "S_YES"},
                               {"CN_ADD_LINE", "head"},
                               {"CN_ADD_LINE", "1"},
                               {"CN_SET_FIELD_LOOK", "head,a,ColRed,ColRed,helv12"},
                               {"CN_SET_FIELD_LOOK", "1,a,ColBlue,ColBlue,helv12"}});
    // The first line added counts as the headline and is left out, so the second one takes the top
    // place.
    EXPECT_EQ(Field(table, 0, 0), *wxBLUE);
    EXPECT_EQ(Field(table, 0, 1), *wxWHITE);
    EXPECT_EQ(Press(table, {50, 20}), "chart.CB_SELECTED;1/a");
}

TEST_F(TableTest, RefusesWhatItCannotPlace)
{
    const struct
    {
        const char *command, *value, *message;
    } cases[] = {
        {"CN_ADD_COLUMN", "a,S_YES,9,ColText,ColWhite,helv12",
         "TableWidget::AddColumn(a,S_YES,9,ColText,ColWhite,helv12) failed - column exists\n"},
        {"CN_ADD_LINE", "1", "TableWidget::AddLine(1) failed -> line exists\n"},
        {"CN_SET_FIELD_DATA", "1,a,text,Green,more",
         "TableWidget::Column_t::ModCellData failed -> needs 2 parameters - change ignored\n"},
        {"CN_SET_FIELD_DATA", "9,a,text",
         "TableWidget::Column_t::ModCellData failed -> needs 2 parameters - change ignored\n"},
        {"CN_SET_FIELD_LOOK", "1,a,ColRed,255,0,0,helv12",
         "TableWidget::Column_t::ModCellLook failed -> needs 3 parameters - change ignored\n"},
        {"CN_SET_FIELD_DATA", "9,a,\\,", ""},
        {"CN_SET_FIELD_DATA", "1,z,text", ""},
        {"CN_SET_FIELD_DATA", "1,a", ""},
        {"CN_REMOVE_LINE", "9", ""},
        {"CN_REMOVE_COLUMN", "z", ""},
        {"CN_SET_COLUMN_WIDTH", "a,9", ""},
    };
    WidgetBase* table = Table({{"CN_ADD_COLUMN", "a" + kLook}, {"CN_ADD_LINE", "1"}});
    const wxImage before = Picture(table);
    for (const auto& [command, value, message] : cases) {
        Send(table, {{command, value}});
        EXPECT_EQ(log.Take(), message) << value;
    }
    // Refused commands must not have changed the table halfway.
    EXPECT_EQ(CountChanges(before, Picture(table)), 0);

    Send(table, {{"CN_ADD_COLUMN", "b,9"}, {"CN_ADD_LINE", "2"}});
    EXPECT_EQ(log.Take(), "TableWidget::Column_t::Column_t failed -> needs 5 parameters - default used\n");
    EXPECT_EQ(Press(table, {150, 10}), "chart.CB_SELECTED;2/b");
}
