/*
 * Shows the values and states of list items on two kinds of widgets: a selector that gets a child
 * widget for an item, and fixed widgets bound to one item each. The form asks for the values in
 * the configured table and for the states. In a selector, an item appears once it has values and
 * then takes on the state known by that time. An item's own lock and the lock of the whole list
 * are kept apart, so that unlocking the list doesn't free a locked item.
 */
#include "forms/lists/pf_ListBrowserSelector.h"

#include "support/form_test.h"
#include "support/log_catcher.h"
#include "support/test_selector.h"

namespace {

class ListBrowserSelector : public FormTest
{
protected:
    ListBrowserSelector()
    {
        // c has values and a state but isn't listed, so a test can add it by changing the list
        // alone. a is chosen by its 1 and b is locked by its 2.
        zeq::machine(
            "new ilistbrowser jobs\nset jobs items a,b\n"
            "row jobs Day a Key=a Text=Tea Sheets=500 Rush=1\n"
            "row jobs Day b Key=b Text=Milk Sheets=70 Rush=0\n"
            "row jobs Day c Key=c Text=Soap Sheets=9 Rush=0\n"
            "row jobs state a ItemState=1\nrow jobs state b ItemState=2\nrow jobs state c ItemState=0");
    }
    TestSelector list{runtime, "list"};
    TestSocket all{runtime, "all"}, none{runtime, "none"};
    TestSocket first{runtime, "first"}, second{runtime, "second"};
};

// Text is shown as it is, while Rush goes through the rule colour. Of the two rules for 1 the
// first counts, so Rush=1 gives ColAttention. There is none for 0, so Rush=0 arrives as 0. Sheets
// has no prop_create and isn't shown.
constexpr char kValues[] = "iact_name = jobs\n"
                           "item_key = Key\n"
                           "table_name = Day\n"
                           "prop_create = Text,string,AN_AUTO_TEXT\n"
                           "prop_create = Rush,bool,AN_FCOLOR,colour\n"
                           "rule_pair_def = colour,1,ColAttention\n"
                           "rule_pair_def = colour,1,ColIgnored\n"
                           "sel_state_prop = AN_FLASH_STATE\n"
                           "sel_state_val = S_ACTIVE\n"
                           "desel_state_val = S_INACTIVE\n";
// Separate from kValues, which the test with fixed widgets uses without a selector.
constexpr char kSelector[] = "selector_obj = list\n"
                             "sel_all_obj = all\n"
                             "desel_all_obj = none\n"
                             "refresh_prop_name = AN_REFRESH\n"
                             "item_refresh_prop_name = AN_ITEM_REFRESH\n"
                             "sel_event_name = CB_ACTIVATED";

} // namespace

TEST_F(ListBrowserSelector, GivesEachItemAWidget)
{
    const auto form = Make<PfListBrowserSelector>(std::string(kValues) + kSelector);
    Listen(*form, "EV_SELECTED");
    EXPECT_EQ(Told(), "list.Disable;all.Disable;none.Disable;");
    list.Show();
    all.Show();
    EXPECT_EQ(Told(), ""); // not before all are shown
    none.Show();
    // The selector is enabled while it is still empty. AN_REFRESH then stays S_NO until both items
    // are added and filled, and AN_ITEM_REFRESH encloses the values of one item in the same way.
    // The states follow as an answer of their own.
    EXPECT_EQ(Told(),
              "list.AN_REFRESH=S_NO;list.AN_REFRESH=S_YES;list.Enable;all.Enable;none.Enable;"
              "list.AN_REFRESH=S_NO;list.CN_ADD_ITEM=a,;list.CN_ADD_ITEM=b,;list.CN_VIEW_ITEM_FIRST=a;"
              "list.a.AN_ITEM_REFRESH=S_NO;list.a.AN_AUTO_TEXT=Tea;list.a.AN_FCOLOR=ColAttention;"
              "list.a.AN_ITEM_REFRESH=S_YES;"
              "list.b.AN_ITEM_REFRESH=S_NO;list.b.AN_AUTO_TEXT=Milk;list.b.AN_FCOLOR=0;"
              "list.b.AN_ITEM_REFRESH=S_YES;list.AN_REFRESH=S_YES;"
              "list.a.AN_FLASH_STATE=S_ACTIVE;list.a.AN_STATE=S_ENABLED;"
              "list.b.AN_FLASH_STATE=S_INACTIVE;list.b.AN_STATE=S_DISABLED;");
    // Only the request for values names the table.
    EXPECT_EQ(Requests(), "jobs queryvalue a,b Day;jobs querystate a,b;");

    // b shows as S_DISABLED, yet its event leads to a request: the form doesn't check the lock
    // itself.
    list.Item("b").Raise("CB_ACTIVATED");
    EXPECT_EQ(Told(), "form.EV_SELECTED;list.b.AN_FLASH_STATE=S_ACTIVE;list.a.AN_FLASH_STATE=S_INACTIVE;");
    none.Raise("CB_PRESSED");
    all.Raise("CB_PRESSED");
    // none sends selectall 0 and all sends selectall 1, in the order of the presses.
    EXPECT_EQ(Requests(), "jobs select b;jobs querystate b,a;jobs selectall 0;jobs selectall 1;"
                          "jobs querystate b;jobs querystate a,b;");
    Told();

    // Changed values are taken from the same table.
    zeq::machine("row jobs Day b Key=b Text=Cream Rush=1");
    // The filter leaves out the colour, which changes along with Rush.
    EXPECT_EQ(Told("list.b.AN_A"), "list.b.AN_AUTO_TEXT=Cream;");
    // The first one goes: the selector must not stay on it.
    zeq::machine("set jobs items b,c");
    // The view is set once after a has gone and once more after c has come, both times to b.
    EXPECT_EQ(Told("list.CN"), "list.CN_REMOVE_ITEM=a;list.CN_VIEW_ITEM_FIRST=b;list.CN_ADD_ITEM=c,;"
                               "list.CN_VIEW_ITEM_FIRST=b;");
    zeq::machine("set jobs enable 0");
    // Only c has to be told S_DISABLED, since b was locked before.
    EXPECT_EQ(Told(), "list.Disable;list.c.AN_STATE=S_DISABLED;all.Disable;"
                      "none.Disable;");
    zeq::machine("set jobs items c,b,a"); // what comes while the list is locked can't be pressed either
    EXPECT_EQ(Told("able"), "list.a.Disable;");
    // Widgets that are there keep their places and a goes to the end, so the order isn't the
    // machine's c,b,a.
    EXPECT_EQ(list.Items(), "b,c,a");
    zeq::machine("set jobs enable 1");
    // b is missing here because its own lock outlasts that of the list.
    EXPECT_EQ(Told("AN_STATE"), "list.c.AN_STATE=S_ENABLED;list.a.AN_STATE=S_ENABLED;");

    // Closed and opened again while an answer is out
    zeq::machine("hold jobs\nset jobs items b,a");
    Requests();
    list.Hide();
    zeq::machine("set jobs items a,c");
    list.Show();
    // The answer held back belongs to the list b,a, which no longer holds. Arriving now, it must
    // neither bring b back nor keep c out.
    zeq::machine("free jobs");
    zeq::advance(0);
    EXPECT_EQ(list.Items(), "a,c");
    EXPECT_EQ(list.Item("a").values["AN_AUTO_TEXT"], "Tea");
    // One hidden widget is enough to stop the form, just as all three were needed to start it. The
    // list with b alone therefore doesn't reach the selector.
    none.Hide();
    zeq::machine("set jobs items b");
    zeq::advance(0);
    EXPECT_EQ(list.Items(), "a,c");
}

// The machine is slow, and tells an item's values long after its state.
TEST_F(ListBrowserSelector, ShowsALateItemBehindTheOthersAndAsItIs)
{
    // A row without fields means that a has no values yet, though it is listed and has a state.
    zeq::machine("row jobs Day a\nrow jobs state a ItemState=3\nset jobs items a,b,c");
    const auto form = Make<PfListBrowserSelector>(std::string(kValues) + kSelector);
    // The type is spelled out because list is a TestSelector and the other two are TestSockets, so
    // the braces alone wouldn't yield a common pointer type.
    for (TestSocket* socket : std::initializer_list<TestSocket*>{&all, &none, &list})
        socket->Show();
    Told();
    EXPECT_EQ(list.Items(), "b,c");
    zeq::machine("row jobs Day a Key=a Text=Tea\nhold jobs");
    zeq::machine("answer jobs"); // the values
    // a is first in the machine's list but is put at the end, and the view stays on b.
    EXPECT_EQ(list.Items(), "b,c,a");
    EXPECT_EQ(list.values["CN_VIEW_ITEM_FIRST"], "b");
    // The state 3 was answered before a had a widget. The form has to remember it, since the
    // machine is still held and only the values were let through.
    EXPECT_EQ(list.Item("a").values["AN_FLASH_STATE"], "S_ACTIVE");
    EXPECT_EQ(list.Item("a").values["AN_STATE"], "S_DISABLED");
    zeq::machine("free jobs");
    Told();
    // Values go. The operator may have scrolled: only without its first item the list moves.
    zeq::machine("row jobs Day c");
    EXPECT_EQ(Told("list.CN"), "list.CN_REMOVE_ITEM=c;");
    zeq::machine("row jobs Day b");
    // c went from the middle and the view stayed. b was the first, so the view has to move on to
    // a.
    EXPECT_EQ(Told("list.CN"), "list.CN_REMOVE_ITEM=b;list.CN_VIEW_ITEM_FIRST=a;");
}

TEST_F(ListBrowserSelector, KeepsLockedWhatTheMachineHasLocked)
{
    // Hands its own state on to its items, as most selectors do.
    struct Selector : TestSelector
    {
        using TestSelector::TestSelector;
        // Overwrites the items' locks without knowing them. A child may be null, as a selector can
        // be enabled before its items are added.
        void Enable() override
        {
            for (const char* item : {"a", "b"})
                if (PfSocketIf* const widget = GetChildSocket(item))
                    widget->SetValue("AN_STATE", "S_ENABLED");
        }
    } selector(runtime, "selector");
    // Without an attribute for their states the items don't follow them.
    for (const auto& [attribute, state] : {std::pair("AN_FLASH_STATE", "S_DISABLED"), {"", "S_ENABLED"}}) {
        const auto form = Make<PfListBrowserSelector>(
            std::string(kValues) + "selector_obj = selector\nsel_state_prop = " + attribute);
        selector.Show();
        Told();
        // Enable wipes out the lock of b. With the answers held back, S_DISABLED can only return
        // from what the form remembers, so it has to be told after Enable.
        zeq::machine("hold jobs\nset jobs enable 0\nset jobs enable 1");
        EXPECT_EQ(selector.Item("a").values["AN_STATE"], "S_ENABLED");
        EXPECT_EQ(selector.Item("b").values["AN_STATE"], state);
        selector.Hide();
        zeq::machine("free jobs");
    }
}

TEST_F(ListBrowserSelector, SelectsAPartOfAnItem)
{
    // a.left is a part of a and has no row in Day.
    zeq::machine("set jobs items a,a.left");
    const auto form = Make<PfListBrowserSelector>("iact_name = jobs\nitem_key = Key\ntable_name = Day\n"
                                                  "selector_obj = list\nsel_event_name = CB_ACTIVATED\n"
                                                  "sel_subitem_name = AN_LAST_BUTTON");
    Listen(*form, "EV_SELECTED");
    list.Show();
    Requests();
    EXPECT_EQ(Told("STATE"), ""); // without an attribute for it
    // The widget names the part and the form joins it to the item: a and left give a.left, which
    // is listed and gets selected. a.right isn't listed, so no request goes out. EV_SELECTED is
    // raised in both cases.
    for (const auto& [part, request] :
         {std::pair("left", "jobs select a.left;jobs querystate a.left,a;"), std::pair("right", "")}) {
        list.Item("a").values["AN_LAST_BUTTON"] = part;
        list.Item("a").Raise("CB_ACTIVATED");
        EXPECT_EQ(Requests(), request);
        EXPECT_EQ(Told("EV"), "form.EV_SELECTED;");
    }
    zeq::machine("set jobs enable 0");
    // The lock of the list reaches the item even without sel_state_prop. Only the item's own state
    // needs that attribute.
    EXPECT_EQ(Told("AN_STATE"), "list.a.AN_STATE=S_DISABLED;");
    zeq::machine("set jobs enable 1");
    EXPECT_EQ(Told("AN_STATE"), "list.a.AN_STATE=S_ENABLED;");
}

TEST_F(ListBrowserSelector, ShowsItemsOnFixedWidgets)
{
    const auto form = Make<PfListBrowserSelector>(std::string(kValues) + "item_obj_ass = a,first\n"
                                                                         "item_obj_ass = c,second\n"
                                                                         "sel_event_name = CB_PRESSED");
    Listen(*form, "EV_SELECTED");
    // The form has to read this text after its creation and before it writes Tea over it, because
    // the text must come back when a loses its values at the end.
    first.values["AN_AUTO_TEXT"] = "\\No job";
    EXPECT_EQ(Told(), "first.Disable;second.Disable;");
    first.Show();
    EXPECT_EQ(Told(), "");
    second.Show();
    // c isn't listed yet, so second stays disabled and gets nothing. b is listed but has no
    // widget, so it isn't asked for either.
    EXPECT_EQ(Told(), "first.Enable;first.AN_AUTO_TEXT=Tea;first.AN_FCOLOR=ColAttention;"
                      "first.AN_FLASH_STATE=S_ACTIVE;");
    EXPECT_EQ(Requests(), "jobs queryvalue a Day;jobs querystate a;");
    first.Raise("CB_PRESSED");
    second.Raise("CB_PRESSED"); // isn't in the list
    EXPECT_EQ(Requests(), "jobs select a;jobs querystate a;");
    // Unlike an item of a selector, a fixed widget raises no EV_SELECTED, even when its press
    // selects.
    EXPECT_EQ(Told("EV"), "");

    zeq::machine("row jobs state a ItemState=2");
    // A fixed widget is locked with Disable, where an item of a selector gets AN_STATE.
    EXPECT_EQ(Told(), "first.AN_FLASH_STATE=S_INACTIVE;first.Disable;");
    zeq::machine("set jobs items a,c"); // what the machine has locked stays so
    EXPECT_EQ(Told("able"), "second.Enable;");
    second.Hide();
    zeq::machine("set jobs items c");
    // first is still shown and learns that its item has left. It is disabled already, so no second
    // Disable follows.
    EXPECT_EQ(Told(), "first.AN_FLASH_STATE=S_INACTIVE;");
    first.Hide();
    zeq::machine("set jobs items a");
    EXPECT_EQ(Told(), "");
    first.Show();
    second.Show();
    // c left the list while the widgets were hidden, and second catches up with that as soon as
    // both are shown.
    EXPECT_EQ(Told("second"), "second.AN_FLASH_STATE=S_INACTIVE;second.Disable;");
    zeq::machine("row jobs Day a"); // no values any more
    EXPECT_EQ(Told("TEXT"), "first.AN_AUTO_TEXT=\\No job;");
}

TEST_F(ListBrowserSelector, NamesWrongEntries)
{
    LogCatcher log;
    const auto form = Make<PfListBrowserSelector>(
        "selector_obj = nowhere\nitem_obj_ass = a\nrule_pair_def = a,b\nprop_create = Text,string\n"
        "prop_create = Text,sting,AN_AUTO_TEXT\nprop_create = Text,string,AN_AUTO_TEXT\n"
        "item_obj_ass = a,first\niact_name = jobs\ntable_name = Day");
    const std::string failed = "PfListBrowserSelector::SetAttr failed ";
    // The fourth value of prop_create, the rule, is optional, so three is its lower limit. The
    // entry with sting has enough values and fails only when its type is looked up.
    EXPECT_EQ(log.Take(),
              "PfSocketReg::GetSocket(panel.nowhere) failure - not found\n" + failed +
                  "- Socketnowhere not found\n" + failed + "item_obj_ass needs 2 values\n" + failed +
                  "rule_pair_def needs 3 values\n" + failed +
                  "prop_create needs at least 3 values\n"
                  "PfListBrowserSelector::PfPropDef::PfPropDef() no Reader found for ->sting<-\n");
    first.Show();
    Requests();
    // The valid entries were kept, so first gets as far as asking for values. Without an item_key
    // the answer can't be matched to an item, and it is dropped with a message.
    EXPECT_EQ(log.Take(), "PfListBrowserSelector[jobs]::ValueReceived() failed - No ItemKey\n");
    form->SetAttr("item_key", "ItemName");
    form->ConfigEnd();
    zeq::machine("row jobs Day a Text=Coffee");
    // item_key may come later, provided that ConfigEnd runs after it. The row has no field
    // ItemName of its own, and still Coffee finds its way to a.
    EXPECT_EQ(Told("TEXT"), "first.AN_AUTO_TEXT=Coffee;");
}
