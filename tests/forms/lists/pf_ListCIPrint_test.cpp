/*
 * Checks a form that shows each item of the machine's list on a widget of its own. item_obj_ass
 * ties an item to its widget, which gets the item's colour and label, and a press on it selects
 * the item. A state of 2 runs sel_action and a state of 0 runs desel_action.
 */
#include "forms/lists/pf_ListCIPrint.h"

#include "support/form_test.h"
#include "support/log_catcher.h"

using ListCIPrint = FormTest;

TEST_F(ListCIPrint, ShowsAndSelectsUnits)
{
    zeq::machine(
        "new ilistbrowser units\nset units items U1,U2,U9\n"
        "row units - U1 ItemColor=ColBlack LabelState=1\nrow units - U2 ItemColor=0,160,220 LabelState=0\n"
        "row units state U1 ItemState=2\nrow units state U2 ItemState=0");
    TestSocket one(runtime, "one"), two(runtime, "two"), three(runtime, "three");
    const auto form = Make<PfListCIPrint>("iact_name = units\nitem_obj_ass = U1,one\nitem_obj_ass = U2,two\n"
                                          "item_obj_ass = U3,three\nsel_action = AN_FCOLOR:ColChosen\n"
                                          "desel_action = AN_FCOLOR:ColPanel");
    const auto Told = [&] {
        zeq::advance(0);
        return told.Take();
    };
    EXPECT_EQ(Told(), "one.Disable;two.Disable;three.Disable;");
    one.Raise("CB_PRESSED"); // these widgets report presses in every state
    two.Show();
    EXPECT_EQ(Told(), "one.Enable;two.Enable;one.AN_COLOR_CI=ColBlack;one.AN_STATE_LABEL_ACTIVE=S_YES;"
                      "two.AN_COLOR_CI=0,160,220;two.AN_STATE_LABEL_ACTIVE=S_NO;one.AN_FCOLOR=ColChosen;"
                      "two.AN_FCOLOR=ColPanel;");
    // U9 has no widget and U3 isn't in the list, so neither is asked for. The early press on one
    // has sent nothing.
    EXPECT_EQ(Requests(), "units queryvalue U1,U2;units querystate U1,U2;");
    two.Raise("CB_PRESSED");
    three.Raise("CB_PRESSED");
    EXPECT_EQ(Requests(), "units select U2;units querystate U2;");
    Told();

    zeq::machine("set units items U2,U3");
    EXPECT_EQ(Told(), "one.CN_REMOVE_ITEM=U1;one.AN_FCOLOR=ColPanel;one.Disable;three.Enable;");
    zeq::machine("set units enable 0\nset units items U2,U1,U3");
    // 25 characters are just these two calls. one was disabled before, and U1 coming back to a
    // locked list doesn't enable it.
    EXPECT_EQ(Told().substr(0, 25), "two.Disable;three.Disable");
    two.Raise("CB_PRESSED");
    EXPECT_EQ(Requests().find("select"), std::string::npos);

    // Gone while the page was closed: neither its colour nor its mark may stay.
    one.Hide();
    Told();
    zeq::machine("set units items U2");
    one.Show();
    EXPECT_TRUE(Told().starts_with("three.CN_REMOVE_ITEM=U3;three.AN_FCOLOR=ColPanel;one.CN_REMOVE_ITEM=U1;"
                                   "one.AN_FCOLOR=ColPanel;two."));

    // One that is hidden ends the flow of data for all. The others are still there to be pressed.
    zeq::machine("set units enable 1");
    one.Hide();
    Requests();
    two.Raise("CB_PRESSED");
    // When the data still flowed, the same press was followed by a query for the state of U2.
    EXPECT_EQ(Requests(), "units select U2;");
}

TEST_F(ListCIPrint, NamesAMissingAction)
{
    zeq::machine("new ilistbrowser units\nset units items U1\nrow units state U1 ItemState=1");
    TestSocket one(runtime, "one");
    const auto form = Make<PfListCIPrint>("iact_name = units\nitem_obj_ass = U1,one");
    // Begins after the form is made, so it holds only what showing the state sets off.
    LogCatcher log;
    one.Show();
    Requests();
    EXPECT_EQ(log.Take(), "syntax error in action - Assign symbol missing -><-\n");
}
