/*
 * Checks a selector form that is described by text entries: which tables to ask, which value goes
 * to which widget property, and by which rule. The fixture gives the machine its items and rows
 * and holds the widgets. The tests build a form from the shared entries, show its sockets to start
 * it, and compare the requests to the machine and the values told to the widgets. Reading either
 * record empties it, so a bare call clears what came before the part under test. The last test
 * feeds wrong entries and compares the log instead.
 */
#include "forms/paging/pf_LB_DynamicSelector.h"

#include "support/form_test.h"
#include "support/log_catcher.h"
#include "support/test_selector.h"

#include <functional>

namespace {

class LB_DynamicSelector : public FormTest
{
protected:
    // One column and two rows keep the counting plain: a line is one item and the view is two.
    // Only a and b get a state, and hidden gets no rows, as the form is to leave it out.
    LB_DynamicSelector()
    {
        list.values = {{"AN_HOR_ITEM_CNT", "1"}, {"AN_VER_ITEM_CNT", "2"}};
        zeq::machine("new ilistbrowser jobs\nset jobs items a,b,hidden,c,d,e,f\n"
                     "row jobs state a ItemState=1\nrow jobs state b ItemState=0");
        for (const char* item : {"a", "b", "c", "d", "e", "f"})
            zeq::machine("row jobs Main " + std::string(item) + " Text=Tea Colour=0x102030\nrow jobs More " +
                         item + " Sheets=500");
    }

    TestSelector list{runtime, "list"};
    TestSocket all{runtime, "all"}, none{runtime, "none"}, up{runtime, "up"}, down{runtime, "down"},
        bar{runtime, "bar"};
};

// main is defined twice and the first one counts: the requests name Main and not Other, and
// nothing is logged about it. The text goes through the state rule, which lets Tea pass as it has
// no entry for it, and --- stands in for a row without text. With buffer_lines = 0 the form holds
// little beyond the view.
constexpr char kTables[] = "iact_name = jobs\n"
                           "selector_obj = list\n"
                           "sel_event_name = CB_ACTIVATED\n"
                           "buffer_lines = 0\n"
                           "item_exclude_list = hidden;\n"
                           "itemdscr_table_name = main\n"
                           "state_table_name = state\n"
                           "table_def = more,More\n"
                           "table_def = main,Main\n"
                           "table_def = main,Other\n"
                           "table_def = state,State\n"
                           "data_def = item,main,ItemName,string\n"
                           "data_def = text,main,Text,string\n"
                           "data_def = colour,main,Colour,string\n"
                           "data_def = item2,more,ItemName,string\n"
                           "data_def = sheets,more,Sheets,string\n"
                           "data_def = item3,state,ItemName,string\n"
                           "data_def = state,state,ItemState,int16\n"
                           "table_itemdata_ass = main,item\n"
                           "table_itemdata_ass = more,item2\n"
                           "table_itemdata_ass = state,item3\n"
                           "rule_def = gamma,RT_GAMMA\n"
                           "rule_def = state,RT_STR_CONVERT\n"
                           "rule_param = state,1,S_ACTIVE\n"
                           "rule_param = state,0,S_INACTIVE\n"
                           "prop_def = text,AN_AUTO_TEXT,state,---\n"
                           "prop_def = colour,AN_FCOLOR,gamma\n"
                           "prop_def = sheets,AN_INFO\n"
                           "prop_def = state,AN_FLASH_STATE,state\n";
// The paging keys have CB_PRESSED as their event. all and none have no entry of their own for it
// and go by sel_event_name, so they act on CB_ACTIVATED.
constexpr char kButtons[] =
    "sel_all_obj = all\ndesel_all_obj = none\nup_event_obj = up\ndown_event_obj = down\n"
    "bar_obj = bar\nup_event_name = CB_PRESSED\ndown_event_name = CB_PRESSED\n"
    "refresh_prop_name = AN_REFRESH\nitem_refresh_prop_name = AN_ITEM_REFRESH\n";

} // namespace

TEST_F(LB_DynamicSelector, ShowsWhatTheTablesSay)
{
    // The new row of b has no text and gives the colour as three numbers, so the expected values
    // show the default --- and the rule's 0x010203 beside the plain values of a.
    zeq::machine("set jobs items a,hidden,b\nrow jobs Main b Colour=1,2,3");
    const auto form = Make<pf_LB_DynamicSelector>(std::string(kButtons) + kTables);
    EXPECT_EQ(told.Take("down."), "down.Disable;") << "the machine hasn't answered yet";
    Listen(*form, "EV_SELECTED");
    // The bar is left out here. The form waits until the last of its sockets is shown, and showing
    // the bar below sets off the requests.
    for (TestSocket* socket : std::initializer_list<TestSocket*>{&all, &none, &up, &down, &list})
        socket->Show();
    Told();
    EXPECT_EQ(Requests(), ""); // not before all are shown
    bar.Show();
    EXPECT_EQ(Requests(), "jobs queryvalue a,b Main;jobs queryvalue a,b More;jobs querystate a,b;");
    // The order counts: items are added while refreshing is off, then their values follow table by
    // table, each item between its own pair of refresh switches. By the state rule 1 becomes
    // S_ACTIVE and 0 S_INACTIVE.
    EXPECT_EQ(Told("list."),
              "list.Enable;"
              "list.AN_REFRESH=S_NO;list.CN_ADD_ITEM=a,;list.a.Enable;list.CN_ADD_ITEM=b,;list.b.Enable;"
              "list.CN_VIEW_ITEM_FIRST=a;list.AN_REFRESH=S_YES;"
              "list.a.AN_ITEM_REFRESH=S_NO;list.a.AN_AUTO_TEXT=Tea;list.a.AN_FCOLOR=0x102030;"
              "list.a.AN_ITEM_REFRESH=S_YES;"
              "list.b.AN_ITEM_REFRESH=S_NO;list.b.AN_AUTO_TEXT=---;list.b.AN_FCOLOR=0x010203;"
              "list.b.AN_ITEM_REFRESH=S_YES;"
              "list.a.AN_ITEM_REFRESH=S_NO;list.a.AN_INFO=500;list.a.AN_ITEM_REFRESH=S_YES;"
              "list.b.AN_ITEM_REFRESH=S_NO;list.b.AN_INFO=500;list.b.AN_ITEM_REFRESH=S_YES;"
              "list.a.AN_ITEM_REFRESH=S_NO;list.a.AN_FLASH_STATE=S_ACTIVE;list.a.AN_ITEM_REFRESH=S_YES;"
              "list.b.AN_ITEM_REFRESH=S_NO;list.b.AN_FLASH_STATE=S_INACTIVE;list.b.AN_ITEM_REFRESH=S_YES;");

    // What is the same as before isn't told again.
    zeq::machine("row jobs Main a Text=Milk Colour=0x102030");
    // The colour is the same, so just the text is told. The second pair of switches is empty: an
    // item can be opened and closed without a new value in between.
    EXPECT_EQ(Told("list.a.AN_"),
              "list.a.AN_ITEM_REFRESH=S_NO;list.a.AN_AUTO_TEXT=Milk;list.a.AN_ITEM_REFRESH=S_YES;"
              "list.a.AN_ITEM_REFRESH=S_NO;list.a.AN_ITEM_REFRESH=S_YES;");
}

TEST_F(LB_DynamicSelector, AsksForWhatTheOperatorDoes)
{
    const auto form = Make<pf_LB_DynamicSelector>(std::string(kButtons) + kTables);
    Listen(*form, "EV_SELECTED");
    for (TestSocket* socket : std::initializer_list<TestSocket*>{&all, &none, &up, &down, &bar, &list})
        socket->Show();
    Requests();
    Told();
    // Each step goes on from where the one before has left the form, so the order can't be
    // changed. Two steps down bring c and d into view and ask for e, one line ahead; the first
    // step needs nothing new. A release isn't the event that up listens for. At the end f changes
    // too, but it lies behind e, the last item asked for, and brings no request.
    const struct
    {
        std::function<void()> act;
        const char* requests;
    } steps[] = {
        {[&] { down.Raise("CB_PRESSED"); }, ""},
        {[&] { down.Raise("CB_PRESSED"); },
         "jobs queryvalue e Main;jobs queryvalue e More;jobs querystate e;"},
        {[&] { up.Raise("CB_RELEASED"); }, ""},
        {[&] { list.Item("b").Raise("CB_ACTIVATED"); }, "jobs select b;jobs querystate b;"},
        {[&] { none.Raise("CB_ACTIVATED"); }, "jobs selectall 0;jobs querystate b;"},
        {[&] { zeq::machine("row jobs More b Sheets=7\nrow jobs More f Sheets=7"); },
         "jobs queryvalue b Main;jobs queryvalue b More;"},
    };
    for (const auto& [act, requests] : steps) {
        act();
        EXPECT_EQ(Requests(), requests);
    }
    // One event for all six steps, though both the pick and the taking back of the selection went
    // to the machine.
    EXPECT_EQ(Told("EV_"), "form.EV_SELECTED;");
    EXPECT_EQ(list.Item("b").values["AN_INFO"], "7");
}

TEST_F(LB_DynamicSelector, IsPagedByItsSelectorWithoutKeys)
{
    // The selector itself is named for up and no socket for down, so both directions come from its
    // own events, and showing it alone starts the form.
    const auto form = Make<pf_LB_DynamicSelector>(
        std::string(kTables) + "up_event_obj = list\nup_event_name = CB_LEFT\ndown_event_name = CB_RIGHT\n");
    list.Show();
    Requests();
    // A line is one item, so CB_RIGHT moves the first item in view from a to b and CB_LEFT moves
    // it back. CB_ACTIVATED is no paging event and leaves it at a.
    for (const auto& [event, first] : {std::pair("CB_RIGHT", "b"), {"CB_LEFT", "a"}, {"CB_ACTIVATED", "a"}}) {
        list.Raise(event);
        EXPECT_EQ(list.values["CN_VIEW_ITEM_FIRST"], first);
    }
    EXPECT_EQ(Requests(), "");
}

TEST_F(LB_DynamicSelector, NamesTheFirstWrongEntry)
{
    const std::string name = "pf_LB_DynamicSelector::";
    // Each entry is put behind the good ones in kTables, and its line is all that the log may
    // hold, letter for letter. A single value given again counts from the last entry, as
    // itemdscr_table_name = x shows, while a second rule of the same name is turned down. A key
    // that the form doesn't know passes without a word.
    const struct
    {
        const char* entry;
        std::string line;
    } cases[] = {
        {"table_def = a", name + "createTable failed a needs 2 values"},
        {"data_def = a,main,b", name + "createDatas failed a,main,b needs 4 values"},
        {"data_def = a,nowhere,b,string", name + "createDatas failed - Table nowhere not found"},
        {"data_def = a,main,b,sting",
         "Pf_LB_ScrollBase::RcrdDataBase_t::RcrdDataBase_t failed - no Reader for Type=sting"},
        {"table_itemdata_ass = nowhere,item", name + "assignItemdata failed - Table nowhere not found"},
        {"table_itemdata_ass = main,nothing",
         name + "assignItemdata failed - no Data nothing found for Table main"},
        {"rule_def = gamma,RT_GAMMA", name + "createRule failed - rule gamma exits already"},
        {"rule_param = nothing,1", name + "configureRules failed fornothing,1"},
        {"prop_def = text", name + "createProps failed text needs at least 2 values"},
        {"prop_def = nothing,AN_TEXT", name + "createProps failed - Data nothing not found"},
        {"prop_def = text,AN_TEXT,nothing", name + "createProps failed - Rule nothing not found"},
        {"table_def = lost,Lost", "Pf_LB_ScrollBase::completeTables failed - no item data for Table lost"},
        {"itemdscr_table_name = x",
         "Pf_LB_ScrollBase::assignSpecialTables failed - item descriptor table ->x<- not found"},
        {"state_table_name = x",
         "Pf_LB_ScrollBase::assignSpecialTables failed - state table ->x<- not found"},
        {"anything = else", ""},
    };
    for (const auto& [entry, line] : cases) {
        // Each entry has its own catcher, which keeps the lines apart. It is made before the form,
        // so it has what is logged while the form is built.
        LogCatcher log;
        const auto form = Make<pf_LB_DynamicSelector>(std::string(kTables) + entry);
        EXPECT_EQ(log.Take(), line.empty() ? "" : line + '\n');
    }
    // The table and its data are both called a, and one table has both special roles; neither
    // brings a line. The socket that isn't found brings two, one from the registry and one from
    // the form.
    LogCatcher log;
    const auto form =
        Make<pf_LB_DynamicSelector>("selector_obj = list\nbar_obj = nowhere\n"
                                    "itemdscr_table_name = a\nstate_table_name = a\ntable_def = a,A\n"
                                    "data_def = a,a,b,string\ntable_itemdata_ass = a,a");
    EXPECT_EQ(log.Take(), "PfSocketReg::GetSocket(panel.nowhere) failure - not found\n"
                          "Pf_LB_ScrollBase::SetAttr failed - Socketnowhere not found\n");
}
