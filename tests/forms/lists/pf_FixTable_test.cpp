/*
 * Drives a table form against a simulated list of inks and a fill-in for one value, and checks the
 * exact text of what reaches the widgets and the machine. A press selects a cell, the machine's
 * answer opens the keyboard, and an entry goes to the fill-in, which writes to the selected cell.
 * That is why most tests hold and release answers: selection, entry and the next press must not
 * overtake each other. The fixture builds machine and form, the single tests follow one course
 * each, and a random walk at the end checks that each entry reaches its own cell once.
 */
#include "forms/lists/pf_FixTable.h"

#include "support/form_test.h"
#include "support/log_catcher.h"

#include <map>
#include <random>
#include <set>

namespace {

// The widgets are members and the form is a local of each test, so the form is gone before them.
class FixTable : public FormTest
{
protected:
    FixTable()
    {
        // The "cells" command ties ink.value to the list, so a value set there lands in whatever
        // cell is selected. Its limits are 0 and 100. Water has no column in the usual table.
        zeq::machine("new ilistbrowser inks\nset inks items U1,U2\nnew istrfillin ink.value\n"
                     "set ink.value info 0,100\ncells inks ink.value\n"
                     "row inks - U1 Unit=U1 Ink=40 Water=7\nrow inks - U2 Unit=U2 Ink=55 Water=8");
    }
    // Extra entries come last, so a test can add a column or replace an earlier setting, as with
    // an empty item_key.
    std::unique_ptr<PfFixTable> Table(const std::string& entries = "")
    {
        // The backslash at the end joins the headline that follows, so the first column is headed
        // "\\Unit". The second of the three flags further on makes a column selectable: S_NO for
        // Unit, S_YES for Ink.
        const std::string looks = ",90,tc,sel,fc,f,htc,hsel,hfc,hf,\\";
        return Make<PfFixTable>(
            "iact_name = inks\niact_name_fill = ink.value\nselector_obj = table\n"
            "sel_all_obj = all\nsel_event_name = CB_SELECTED\nsel_line_prop = AN_SEL_LINE\n"
            "sel_column_prop = AN_SEL_COLUMN\nrefresh_prop_name = AN_REFRESH\n"
            "item_key = Unit\nkeybd_def = pad,pad,number,unit\n"
            "keybd_param = pad,AN_EDIT_MASK,999\nrule_def = number,RT_FORMAT\n"
            "rule_param = number,S_AUTO,999\nrule_def = unit,RT_STR_CONVERT\n"
            "rule_param = unit,U1,TXT_BLACK\n"
            "column_def = Unit,string" +
            looks + "Unit,,S_NO,S_NO,S_NO,\ncolumn_def = Ink,int16" + looks +
            "Ink,,S_NO,S_YES,S_NO,pad,number\n" + entries);
    }
    // The lines appear only when both widgets are shown. What this causes is thrown away, so a
    // test sees just what it does itself.
    void Show()
    {
        all.Show();
        table.Show();
        Requests();
        told.Take();
    }
    // Line and column must be set before the event, because the form reads them when it comes.
    void Press(const char* line, const char* column)
    {
        table.values["AN_SEL_LINE"] = line;
        table.values["AN_SEL_COLUMN"] = column;
        table.Raise("CB_SELECTED");
    }
    void Enter(const char* text)
    {
        pad.values["AN_KBD_INPUT_VAL"] = text;
        pad.Raise("EV_OK");
    }

    TestSocket table{runtime, "table"}, all{runtime, "all"}, pad{runtime, "pad"};
};

// What an opening keyboard is told before its value and headline. The limits are those of
// ink.value, and the lower one is filled with blanks to three characters.
const std::string kOpened = "pad.AN_KBD_MIN=\\0  ;pad.AN_KBD_MAX=\\100;pad.AN_VISIBLE=S_YES;"
                            "pad.CN_KBD_INIT=AN_EDIT_MASK,999;";

} // namespace

TEST_F(FixTable, FillsTheTable)
{
    const auto form = Table();
    EXPECT_EQ(Told(), "table.Disable;all.Disable;");
    // The table alone gets columns and headline. No line follows until the other widget is shown
    // too.
    table.Show();
    EXPECT_EQ(Told(), "table.AN_REFRESH=S_NO;table.CN_ADD_COLUMN=Unit,S_NO,90,tc,fc,f;"
                      "table.CN_ADD_COLUMN=Ink,S_NO,90,tc,fc,f;table.CN_ADD_LINE=0;"
                      "table.CN_SET_FIELD_DATA=0,Unit,\\Unit,;table.CN_SET_FIELD_LOOK=0,Unit,htc,hfc,hf;"
                      "table.CN_SET_FIELD_DATA=0,Ink,\\Ink,;table.CN_SET_FIELD_LOOK=0,Ink,htc,hfc,hf;"
                      "table.AN_REFRESH=S_YES;");
    all.Show(); // adds no second headline
    // Ink passes through the number rule and gets a backslash, while Unit has no rule in its
    // column and stays as it is.
    EXPECT_EQ(Told("CN"), "table.CN_ADD_LINE=U1;table.CN_SET_FIELD_DATA=U1,Unit,U1,;"
                          "table.CN_SET_FIELD_DATA=U1,Ink,\\40,;table.CN_ADD_LINE=U2;"
                          "table.CN_SET_FIELD_DATA=U2,Unit,U2,;table.CN_SET_FIELD_DATA=U2,Ink,\\55,;"
                          "table.CN_SET_FIELD_LOOK=U1,Unit,tc,fc,f;table.CN_SET_FIELD_LOOK=U1,Ink,tc,fc,f;"
                          "table.CN_SET_FIELD_LOOK=U2,Unit,tc,fc,f;table.CN_SET_FIELD_LOOK=U2,Ink,tc,fc,f;");
    EXPECT_EQ(Requests(), "inks queryvalue U1,U2;inks querystate U1,U2;");

    // A changed row writes each of its cells again, Unit included, but no look.
    zeq::machine("row inks - U1 Unit=U1 Ink=41");
    EXPECT_EQ(Told(), "table.AN_REFRESH=S_NO;table.CN_SET_FIELD_DATA=U1,Unit,U1,;"
                      "table.CN_SET_FIELD_DATA=U1,Ink,\\41,;table.AN_REFRESH=S_YES;");
    // Four states give two looks. Water has no column and U1 alone names no cell. State 2 isn't
    // selected, so Unit gets the normal colours.
    zeq::machine("row inks state U1 ItemName=U1.Ink ItemState=1 / ItemName=U1.Water ItemState=1 / "
                 "ItemName=U1 ItemState=1 / ItemName=U1.Unit ItemState=2");
    EXPECT_EQ(Told(), "table.CN_SET_FIELD_LOOK=U1,Ink,tc,sel,f;"
                      "table.CN_SET_FIELD_LOOK=U1,Unit,tc,fc,f;");
    zeq::machine("set inks items U2,U.3\nrow inks - U.3 Unit=U.3"); // a cell could have that name
    EXPECT_EQ(Told(), "table.AN_REFRESH=S_NO;table.CN_REMOVE_LINE=U1;table.AN_REFRESH=S_YES;");

    // Columns and headline go at once, but the line of U2 stays in the table until the next
    // Show().
    table.DeactivateAllPf(true); // the page closes
    EXPECT_EQ(Told("CN"), "table.CN_REMOVE_COLUMN=Unit;table.CN_REMOVE_COLUMN=Ink;table.CN_REMOVE_LINE=0;");
    zeq::machine("close inks");
    table.Show();
    // The old line is removed before the headline is added, or the headline would end up below it.
    // With the machine closed, no other line follows.
    EXPECT_EQ(Told("LINE"), "table.CN_REMOVE_LINE=U2;table.CN_ADD_LINE=0;"); // the headline stands on top
}

TEST_F(FixTable, EditsOneCell)
{
    const auto form = Table();
    Show();
    // The headline, a column that can't be selected and an unknown column: none of them may reach
    // the machine.
    for (const auto& [line, column] :
         {std::pair("0", "Ink"), std::pair("U1", "Unit"), std::pair("U1", "x")}) {
        Press(line, column);
        EXPECT_EQ(Requests(), "") << line << column;
    }
    // The machine selects first, and only then does the keyboard open with the cell's value. U1 is
    // headed TXT_BLACK because the unit rule converts it.
    Press("U1", "Ink");
    EXPECT_EQ(Requests(), "inks select U1.Ink;inks querystate U1.Ink;");
    EXPECT_EQ(Told("pad"), kOpened + "pad.AN_KBD_INPUT_VAL=\\40;pad.AN_KBD_HEADLINE_DETAIL=TXT_BLACK;");

    // 400 is above the limit of 100. The form still sends it, and the machine's refusal leaves the
    // keyboard open with an error.
    Enter("\\400");
    EXPECT_EQ(Requests(), "ink.value setValue 400;");
    EXPECT_EQ(Told(), "pad.AN_KBD_ERR=S_YES;");
    // An answer lost with the line counts as a refusal, so the operator can enter the value again.
    zeq::machine("hold ink.value"); // the line breaks before the answer
    Enter("\\44");
    zeq::machine("close ink.value\nopen ink.value\nfree ink.value");
    EXPECT_EQ(Requests(), "ink.value setValue 44;");
    EXPECT_EQ(Told(), "pad.AN_KBD_ERR=S_YES;");
    zeq::machine("set ink.value value 33"); // isn't what the operator has typed
    Enter("45");                            // without a mark, whole all the same
    // A successful entry selects the cell once more, which ends the edit, and then value and state
    // are read again.
    EXPECT_EQ(Requests(),
              "ink.value setValue 45;inks select U1.Ink;inks queryvalue U1;inks querystate U1.Ink;");
    EXPECT_EQ(Told("pad"), "pad.AN_VISIBLE=S_NO;");

    // The unit rule knows only U1, so U2 is shown under its own name.
    Press("U2", "Ink");
    EXPECT_EQ(Told("pad"), kOpened + "pad.AN_KBD_INPUT_VAL=\\55;pad.AN_KBD_HEADLINE_DETAIL=U2;");
    Requests();
    // Cancelling sends the same closing selection as an entry, but no value.
    pad.Raise("EV_CANCEL");
    EXPECT_EQ(Requests(), "inks select U2.Ink;inks querystate U2.Ink;");
    EXPECT_EQ(Told("pad"), "pad.AN_VISIBLE=S_NO;");

    // A refused selection opens no keyboard, since an entry would land in some other cell.
    zeq::machine("on inks select U2.Ink do refuse");
    Press("U2", "Ink");
    EXPECT_EQ(Told("pad"), "");
    zeq::machine("hold inks");
    Press("U1", "Ink");
    zeq::machine("set inks items U2\nfree inks"); // the line goes before the machine has answered
    EXPECT_EQ(Told("pad"), "");
}

// What the keyboard shows instead of a value that couldn't be read would replace it.
TEST_F(FixTable, SendsOnlyWhatWasTypedWhileTheValueWasAway)
{
    const auto form = Table();
    Show();
    // The cell can still be selected, but its value can't be read.
    zeq::machine("close ink.value");
    Press("U1", "Ink");
    Requests();
    told.Take();
    pad.Raise("EV_OK");
    EXPECT_EQ(Told("pad"), "pad.AN_KBD_ERR=S_YES;");
    // The machine's return isn't enough. OK without typing still sends nothing, and only a typed
    // value goes out.
    zeq::machine("open ink.value");
    pad.Raise("EV_OK");
    EXPECT_EQ(Requests().find("setValue"), std::string::npos);
    Enter("\\44");
    EXPECT_NE(Requests().find("ink.value setValue 44;"), std::string::npos);
}

TEST_F(FixTable, SendsEachEntryToItsOwnCell)
{
    const auto form = Table();
    Show();
    zeq::machine("hold inks");

    // Two presses: the keyboard is for the first one, and the machine stays there.
    Press("U1", "Ink");
    // The first selection is already out, so this press and the one on the button are dropped. The
    // requests below name U1 alone.
    Press("U2", "Ink");
    all.Raise("CB_PRESSED");
    zeq::machine("answer inks");
    EXPECT_EQ(Told("DETAIL"), "pad.AN_KBD_HEADLINE_DETAIL=TXT_BLACK;");
    EXPECT_EQ(Requests(), "inks select U1.Ink;inks querystate U1.Ink;");
    zeq::machine("free inks\nhold inks\nhold ink.value");

    // Only the answer to the last entry counts.
    Enter("\\41");
    // 41 is still unanswered, so 42 waits and is then replaced by 43. Two values go out, 41 and
    // 43.
    Enter("\\42");
    Enter("\\43");
    // The refusal belongs to 41, which 43 has overtaken, so the operator sees no error.
    zeq::machine("answer ink.value 5");
    EXPECT_EQ(Told("pad"), "");
    EXPECT_EQ(Requests(), "ink.value setValue 41;ink.value setValue 43;");

    // The next cell waits until the value has reached its own.
    Press("U2", "Ink");
    // Selecting U2 now would put 43 into the wrong cell. The keyboard closes at once, and the
    // selection goes out only after ink.value has answered.
    EXPECT_EQ(Requests(), "");
    EXPECT_EQ(Told("pad"), "pad.AN_VISIBLE=S_NO;");
    zeq::machine("free ink.value");
    EXPECT_EQ(Requests(), "inks select U2.Ink;");
    zeq::machine("free inks");
    EXPECT_EQ(Told("INPUT"), "pad.AN_KBD_INPUT_VAL=\\55;");
    Requests();

    // The selection that ends an edit opens no keyboard for the cell before.
    pad.Raise("EV_CANCEL");
    Press("U1", "Ink");
    // One closing and one opening, with 43 as the value: the closing selection of U2 must not be
    // taken for a new press.
    EXPECT_EQ(Told("pad."), "pad.AN_VISIBLE=S_NO;" + kOpened +
                                "pad.AN_KBD_INPUT_VAL=\\43;pad.AN_KBD_HEADLINE_DETAIL=TXT_BLACK;");
}

// A column without a keyboard is a choice like others.
TEST_F(FixTable, OpensNoKeyboardOverTheNextPage)
{
    const auto form =
        Table("column_def = Water,int16,90,tc,sel,fc,f,htc,hsel,hfc,hf,\\Water,,S_NO,S_YES,S_NO,");
    Show();
    // The changed row makes the form ask for values, and that request is held. The presses that
    // follow have to wait behind it.
    zeq::machine("hold inks\nrow inks - U1 Unit=U1 Ink=41");
    Press("U1", "Ink");
    Press("U1", "Water");
    table.Hide();
    zeq::machine("free inks");
    // Ink was never requested, because Water took its place while it waited. The choice itself is
    // still sent though the page is hidden.
    EXPECT_EQ(Requests(), "inks queryvalue U1;inks select U1.Water;");
    EXPECT_EQ(Told("pad"), "");
}

// It waits for the last value, which would land in all cells. The page may close before the machine answers.
TEST_F(FixTable, SelectsAllAfterTheLastValueWhereverTheOperatorIs)
{
    // In the first three cases the wait ends by success, refusal or a broken line, and the
    // selection follows. In the last two the list is closed or disabled at that moment, so the
    // selection is dropped for good.
    const struct
    {
        const char *meanwhile, *requests;
    } cases[] = {
        {"answer ink.value", "inks selectall 1;"},
        {"answer ink.value 5", "inks selectall 1;"},
        {"close ink.value", "inks selectall 1;"},
        {"close inks\nanswer ink.value\nopen inks", ""}, // a machine that has gone isn't surprised later
        {"set inks enable 0\nanswer ink.value", ""},
    };
    for (const auto& [meanwhile, requests] : cases) {
        SCOPED_TRACE(meanwhile);
        const auto form = Table();
        Show();
        Press("U1", "Ink");
        Requests();
        zeq::machine("hold ink.value");
        Enter("\\41");
        all.Raise("CB_PRESSED");
        table.Hide();
        all.Hide();
        Requests();
        zeq::machine(meanwhile);
        EXPECT_EQ(Requests(), requests);
        // Restores the machine for the next case and shows that no forgotten selection follows.
        zeq::machine("open ink.value\nfree ink.value\nset inks enable 1");
        all.Show();
        table.Show();
        EXPECT_EQ(Requests().find("selectall"), std::string::npos) << "it comes when the page is open again";
    }
}

TEST_F(FixTable, ClosesTheKeyboardThatNobodyCanUse)
{
    const auto form = Table("acc_area = ink");
    Show();
    const struct
    {
        const char* what;
        // "end" takes away what the keyboard needs, and "begin" restores it for the next case. The
        // last two cases change nothing that needs restoring.
        std::function<void()> end, begin;
    } cases[] = {
        {"right", [&] { SetRights("ink", 1, 0, *form); }, [&] { SetRights("ink", 1, 1, *form); }},
        {"lines", [&] { SetRights("ink", 0, 1, *form); }, [&] { SetRights("ink", 1, 1, *form); }},
        {"page", [&] { table.DeactivateAllPf(true); }, [&] { table.Show(); }},
        {"line", [] { zeq::machine("set inks items U2"); }, [] { zeq::machine("set inks items U1,U2"); }},
        {"machine", [] { zeq::machine("close inks"); }, [] { zeq::machine("open inks"); }},
        {"button", [&] { all.Raise("CB_PRESSED"); }, [] {}},
        {"other cell", [&] { Press("U1", "Unit"); }, [] {}},
    };
    for (const auto& [what, end, begin] : cases) {
        SCOPED_TRACE(what);
        Press("U1", "Ink");
        EXPECT_EQ(Told("pad.AN_V"), "pad.AN_VISIBLE=S_YES;");
        Requests();
        end();
        EXPECT_EQ(Told("pad"), "pad.AN_VISIBLE=S_NO;");
        // The blank after "select" matters: the button may well send "selectall", but no single
        // cell may be selected.
        EXPECT_EQ(Requests().find("inks select "), std::string::npos);
        // OK on a closed keyboard sends nothing, not even after the cause has gone.
        pad.Raise("EV_OK");
        begin();
        EXPECT_EQ(Requests().find("setValue"), std::string::npos);
    }
}

TEST_F(FixTable, FollowsTheOperatorsRights)
{
    // Set before the form is made, so it starts without any right. Only the headline appears, and
    // presses are ignored.
    runtime.rights["ink"] = {0, 0};
    const auto form = Table("acc_area = ink");
    all.Show();
    table.Show();
    EXPECT_EQ(Told("ADD_LINE"), "table.CN_ADD_LINE=0;");
    EXPECT_EQ(Requests(), "");
    Press("U1", "Ink");
    all.Raise("CB_PRESSED");
    EXPECT_EQ(Requests(), "");

    // The right to read brings the lines, while the widgets stay disabled until the right to write
    // comes.
    SetRights("ink", 1, 0, *form);
    EXPECT_EQ(Told("LINE"), "table.CN_ADD_LINE=U1;table.CN_ADD_LINE=U2;");
    SetRights("ink", 1, 1, *form);
    EXPECT_EQ(Told(), "table.Enable;all.Enable;");
    Requests();

    // An answer that is out doesn't bring the lines back.
    zeq::machine("hold inks\nrow inks - U1 Unit=U1 Ink=9");
    Press("U1", "Ink");
    // Both rights go while values and a selection are still out. Neither the late answers nor a
    // new list may fill or enable the table again.
    SetRights("ink", 0, 0, *form);
    EXPECT_EQ(Told(), "table.AN_REFRESH=S_NO;table.CN_REMOVE_LINE=U1;table.CN_REMOVE_LINE=U2;"
                      "table.AN_REFRESH=S_YES;table.Disable;all.Disable;");
    zeq::machine("free inks\nset inks enable 0\nset inks enable 1\nset inks items U3,U1");
    EXPECT_EQ(Told("table.CN"), "");
    EXPECT_EQ(Told("Enable"), "");
}

TEST_F(FixTable, NamesWhatItLacks)
{
    LogCatcher log;
    // The empty entry replaces the fixture's item_key, and without a key no row can be assigned to
    // a line.
    const auto form = Table("item_key = ");
    Show();
    EXPECT_EQ(log.Take(), "PfFixTable[inks]::ValueReceived() failed - No ItemKey\n");
}

// Operator and machine at random, and answers late.
class FixTableWalk : public FixTable, public testing::WithParamInterface<unsigned>
{
protected:
    int Pick(int count) { return static_cast<int>(m_random() % count); }
    // Goes by the last value sent to the keyboard. Before the first one it is empty and counts as
    // closed.
    bool IsOpen() { return pad.values["AN_VISIBLE"] == "S_YES"; }
    void Do(const std::string& command)
    {
        steps += command + '\n';
        zeq::machine(command);
    }
    void TakeStep(PfFixTable& form)
    {
        // Answers take nine of twenty numbers, presses three and entries four. A step that isn't
        // possible just now, such as a press on a closed page, does nothing.
        const int step = Pick(20);
        const std::string line = Pick(2) ? "U1" : "U2";
        if (step < 6) {
            Do("answer inks");
        } else if (step < 9) {
            Do("answer ink.value");
        } else if (step == 9) {
            canWrite = !canWrite;
            steps += canWrite ? "may write\n" : "may only read\n";
            SetRights("ink", 1, canWrite, form);
        } else if (step == 10) {
            isShown = !isShown;
            steps += isShown ? "show\n" : "close\n";
            for (TestSocket* socket : {&table, &all})
                isShown ? socket->Show() : socket->DeactivateAllPf(true);
        } else if (step < 14 && isShown) {
            steps += "press " + line + '\n';
            Press(line.c_str(), "Ink");
        } else if (step == 14 && isShown) {
            steps += "press all\n";
            all.Raise("CB_PRESSED");
        } else if (step == 15 && IsOpen()) {
            steps += "cancel\n";
            pad.Raise("EV_CANCEL");
        } else if (step > 15 && IsOpen()) {
            // The count makes every entry different, so a request can be traced back: after three
            // entries the next is 103 or 1003. Those from 1000 on exceed the limit of 999 and are
            // refused.
            const std::string entry = std::to_string((Pick(4) ? 100 : 1000) + entered.size()); // or too much
            // The line is taken from the headline, as the operator would read it, and not from the
            // last press. Anything but U2 is U1, which shows as TXT_BLACK.
            entered[entry] = pad.values["AN_KBD_HEADLINE_DETAIL"] == "U2" ? "U2" : "U1";
            steps += "enter " + entry + '\n';
            // A second OK may follow at once, but the value must still be sent only once.
            for (int times = 1 + Pick(2); times > 0 && IsOpen(); --times)
                Enter(entry.c_str());
        }
    }

    std::map<std::string, std::string> entered; // for which line
    std::string steps;
    bool isShown = true, canWrite = true;

private:
    std::mt19937 m_random{GetParam()};
};

TEST_P(FixTableWalk, BringsEachEntryToItsCellOnce)
{
    const auto form = Table("acc_area = ink");
    Show();
    Do("set ink.value info 0,999\nhold inks\nhold ink.value");
    for (int i = 0; i < 150; ++i) {
        TakeStep(*form);
        zeq::advance(0);
        // Holds after each single step: an open keyboard needs a page that is shown and the right
        // to write.
        ASSERT_TRUE(!IsOpen() || (isShown && canWrite)) << steps;
    }
    Do("free ink.value\nfree inks");
    zeq::advance(0);

    // The amounts the fixture starts with, for lines that get no valid entry.
    std::map<std::string, std::string> amounts{{"U1", "40"}, {"U2", "55"}};
    std::set<std::string> sent;
    for (const std::string& request : zeq::requests())
        if (request.starts_with("ink.value setValue ")) {
            // 19 is the length of the text before the value.
            const std::string entry = request.substr(19);
            EXPECT_TRUE(sent.insert(entry).second) << entry << '\n' << steps;
            // Three digits are within the limit, so the machine took the value. The requests are
            // in order, and the last one for a line wins.
            if (entry.size() == 3)
                amounts[entered[entry]] = entry;
        }
    // A new table reads the machine afresh, so it shows what really arrived, whatever the walked
    // form displays. Its column has no rule, hence no backslash before the amounts.
    TestSocket fresh{runtime, "fresh"};
    const auto other = Make<PfFixTable>("iact_name = inks\nselector_obj = fresh\nitem_key = Unit\n"
                                        "column_def = Ink,int16,,,,,,,,,,,,,,,");
    fresh.Show();
    // The U at the end of the filter leaves out the headline, whose line is 0.
    EXPECT_EQ(Told("fresh.CN_SET_FIELD_DATA=U"), "fresh.CN_SET_FIELD_DATA=U1,Ink," + amounts["U1"] +
                                                     ",;fresh.CN_SET_FIELD_DATA=U2,Ink," + amounts["U2"] +
                                                     ",;")
        << steps;
}

INSTANTIATE_TEST_SUITE_P(Seeds, FixTableWalk, testing::Range(0u, 100u));
