/*
 * Puts list items on fixed widgets and checks that each widget shows whether its item is chosen
 * and can be pressed, and that a press selects the item. An item_obj_ass_dspl entry names two
 * items, and runtime.dsplDir decides which of them the widget stands for; a later change of
 * direction takes effect through Update. The form follows the machine as long as one of its
 * widgets is shown.
 */
#include "forms/lists/pf_ListBrowserList.h"

#include "support/form_test.h"
#include "support/log_catcher.h"

namespace {

class ListBrowserList : public FormTest
{
protected:
    ListBrowserList()
    {
        // op with 1 is chosen and can be pressed, drive with 0 can be pressed but isn't chosen,
        // and feed with 3 is chosen but locked.
        zeq::machine("new ilistbrowser sides\nset sides items op,drive,feed\n"
                     "row sides state op ItemState=1\nrow sides state drive ItemState=0\n"
                     "row sides state feed ItemState=3");
    }
    TestSocket left{runtime, "left"}, right{runtime, "right"}, feed{runtime, "feed"};
};

// With dsplDir 1 the first item of an item_obj_ass_dspl entry counts, with -1 the second, so left
// stands for op or for drive. feed keeps its item in both directions.
constexpr char kSides[] = "iact_name = sides\n"
                          "item_obj_ass_dspl = op,drive,left\n"
                          "item_obj_ass_dspl = drive,op,right\n"
                          "item_obj_ass = feed,feed\n"
                          "sel_action = AN_FLASH_STATE:S_ACTIVE\n"
                          "desel_action = AN_FLASH_STATE:S_INACTIVE";

} // namespace

TEST_F(ListBrowserList, ShowsAndSelectsTheItemOfAWidget)
{
    const auto form = Make<PfListBrowserList>(kSides);
    EXPECT_EQ(Told(), "left.Disable;right.Disable;feed.Disable;");
    right.Show(); // one of them will do
    EXPECT_EQ(Told(), "left.AN_FLASH_STATE=S_ACTIVE;left.Enable;right.AN_FLASH_STATE=S_INACTIVE;right.Enable;"
                      "feed.AN_FLASH_STATE=S_ACTIVE;"); // can't be chosen now
    Requests();

    right.Raise("CB_RELEASED");
    right.Raise("CB_PRESSED");
    // Two events give one selection: CB_RELEASED does nothing and CB_PRESSED selects, although
    // kSides names no event.
    EXPECT_EQ(Requests(), "sides select drive;sides querystate drive,feed,op;");
    EXPECT_EQ(Told(), "right.AN_FLASH_STATE=S_ACTIVE;feed.AN_FLASH_STATE=S_INACTIVE;"
                      "left.AN_FLASH_STATE=S_INACTIVE;");

    // What isn't in the list looks like that at every change.
    zeq::machine("set sides items op");
    EXPECT_EQ(Told(), "right.AN_FLASH_STATE=S_INACTIVE;feed.AN_FLASH_STATE=S_INACTIVE;"
                      "right.AN_FLASH_STATE=S_INACTIVE;feed.AN_FLASH_STATE=S_INACTIVE;right.Disable;");
    zeq::machine("set sides enable 0");
    // right and feed are disabled already, so they aren't told again.
    EXPECT_EQ(Told(), "left.Disable;");

    left.Show();
    right.Hide();
    zeq::machine("set sides enable 1");
    // left alone keeps the form going after right was hidden. right isn't enabled with the list,
    // as its item drive is still missing.
    EXPECT_EQ(Told(), "left.Enable;");
    left.Hide();
    zeq::machine("set sides items op,drive");
    // No widget is shown any more, so the return of drive isn't told.
    EXPECT_EQ(Told(), "");
}

TEST_F(ListBrowserList, ExchangesTheSidesOfThePress)
{
    runtime.dsplDir = -1;
    const auto form = Make<PfListBrowserList>(kSides);
    left.Show();
    Requests();
    left.Raise("CB_PRESSED");
    // Under -1 left stands for drive, so that is what its press selects.
    EXPECT_EQ(Requests(), "sides select drive;sides querystate drive,feed,op;");

    told.Take();
    zeq::machine("row sides state op ItemState=2");
    runtime.dsplDir = 1;
    form->Update(kUpdateDsplDir);
    // Both turning widgets are disabled before they show their new items. left now stands for op,
    // which is locked by its 2, and stays disabled. right stands for drive, chosen by the press
    // above, and is enabled again.
    EXPECT_EQ(Told(), "left.Disable;right.Disable;left.AN_FLASH_STATE=S_INACTIVE;"
                      "right.AN_FLASH_STATE=S_ACTIVE;right.Enable;feed.AN_FLASH_STATE=S_INACTIVE;");
    Requests();
    right.Raise("CB_PRESSED");
    EXPECT_EQ(Requests(), "sides select drive;sides querystate drive;");
}

TEST_F(ListBrowserList, NamesWrongEntries)
{
    LogCatcher log;
    const auto form = Make<PfListBrowserList>("item_obj_ass = op\nitem_obj_ass_dspl = op,left\n"
                                              "item_obj_ass = op,nowhere\nitem_obj_ass = op,left\n"
                                              "show_state = S_NO\niact_name = sides");
    // A faulty entry is reported and skipped, and reading goes on: op,left further down still gets
    // its widget.
    EXPECT_EQ(log.Take(), "PfListBrowserList::SetAttr failed item_obj_ass needs 2 values\n"
                          "PfListBrowserList::SetAttr failed item_obj_ass_dspl needs 3 values\n"
                          "PfSocketReg::GetSocket(panel.nowhere) failure - not found\n"
                          "PfListBrowserList::SetAttr failed - Socketnowhere not found\n");
    left.Show();
    EXPECT_EQ(Told(), "left.Disable;"); // without states no item ever counts as valid
    EXPECT_EQ(log.Take(), "");
}
