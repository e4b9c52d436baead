/*
 * Checks a form that shows a queue around the machine's cursor. A key doesn't move the view by
 * itself: the form asks the machine to set its cursor, and the view follows the cursor that the
 * machine then has. The tests raise key events or move the cursor in the machine, with answers at
 * once or held back, and compare the requests and the selector's items. A bare Requests() drops
 * what was asked before.
 */
#include "forms/paging/pf_LB_PosdispIns.h"

#include "support/form_test.h"
#include "support/test_selector.h"

TEST_F(FormTest, QueueFollowsTheMachinesCursor)
{
    zeq::machine("new ilistbrowser queue\nset queue items a,b\nset queue cursor b\n"
                 "row queue ItemTable a Text=1\nrow queue ItemTable b Text=2\n"
                 "row queue state a ItemState=1 Locked=1\nrow queue state b ItemState=0");
    TestSelector list(runtime, "list");
    TestSocket up(runtime, "up"), down(runtime, "down");
    const auto form = Make<Pf_LB_PosdispIns>("iact_name = queue\nselector_obj = list\nup_event_obj = up\n"
                                             "down_event_obj = down\nup_event_name = CB_PRESSED\n"
                                             "down_event_name = CB_PRESSED\nlock_state_prop = AN_LOCK\n"
                                             "lock_state_val = S_LOCKED\nunlock_state_val = S_FREE\n");
    for (TestSocket* socket : std::initializer_list<TestSocket*>{&up, &down, &list})
        socket->Show();
    // The cursor is on b, and its lock is told before that of a, though the selector lists a
    // first.
    EXPECT_EQ(Told("AN_LOCK"), "list.b.AN_LOCK=S_FREE;list.a.AN_LOCK=S_LOCKED;");
    EXPECT_EQ(list.Items(), "a,b");
    Requests();
    // From b, down puts the cursor behind the last item, so the request names none. Another down
    // there, and up from a, have nowhere to go and send nothing.
    const struct
    {
        TestSocket& key;
        const char *requests, *first;
    } steps[] = {
        {down, "queue setCursor;", ""},
        {down, "", ""}, // behind the last item
        {up, "queue setCursor b;", "b"},
        {up, "queue setCursor a;", "a"},
        {up, "", "a"},
    };
    for (const auto& [key, requests, first] : steps) {
        key.Raise("CB_PRESSED");
        EXPECT_EQ(Requests(), requests);
        EXPECT_EQ(list.values["CN_VIEW_ITEM_FIRST"], first);
    }
    // One step at a time: the next one counts from where the machine's cursor is then.
    zeq::machine("hold queue");
    // The cursor is on a. The second press comes while the first is unanswered and is dropped.
    // After the refusal the cursor is still on a, so the next press asks for b again and not for a
    // place further on.
    down.Raise("CB_PRESSED");
    down.Raise("CB_PRESSED");
    EXPECT_EQ(Requests(), "queue setCursor b;");
    zeq::machine("answer queue 1"); // refused
    down.Raise("CB_PRESSED");
    EXPECT_EQ(Requests(), "queue setCursor b;");
}

// A busy machine moves its cursor faster than it answers.
TEST_F(FormTest, QueueAsksOnceForWhatIsNearTheCursor)
{
    zeq::machine("new ilistbrowser queue\nset queue items a,b,c,d,e,f,g,h,i,j\nset queue cursor b");
    for (const char item : std::string("abcdefghij"))
        zeq::machine(std::string("row queue ItemTable ") + item + " Text=1");
    TestSelector list(runtime, "list");
    const auto form = Make<Pf_LB_PosdispIns>("iact_name = queue\nselector_obj = list\nbuffer_lines = 1\n");
    list.Show();
    // On the way from b to h, the items c to f are passed over, and just g to j are asked for. On
    // the way there and back to b, a to d are asked for once each, however often the cursor went
    // by.
    const struct
    {
        std::string cursors, asked, items;
    } cases[] = {
        {"cdefgh", "ghij", "g,h,i,j"}, {"cdefghgfedcb", "dcba", "a,b,c,d"}, // and back
    };
    for (const auto& [cursors, asked, items] : cases) {
        SCOPED_TRACE(cursors);
        // Puts the cursor back on b while answers still come at once, so that the change of its
        // state below makes a request that stays out during the moves.
        zeq::machine("set queue cursor b");
        Requests();
        zeq::machine("hold queue\nrow queue state b ItemState=1");
        EXPECT_EQ(Requests(), "queue querystate b;");
        for (const char cursor : cursors)
            zeq::machine(std::string("set queue cursor ") + cursor);
        zeq::machine("free queue");
        std::string queries;
        // An item takes three table queries and then one for its state, which names no table.
        for (const char item : asked)
            for (const char* table : {" ItemTable", " RectTable", " ImageTable", ""})
                queries +=
                    std::string(*table ? "queue queryvalue " : "queue querystate ") + item + table + ';';
        EXPECT_EQ(Requests(), queries);
        EXPECT_EQ(list.Items(), items);
    }
}

// A selector that has no keys beside it moves the place by its own events.
TEST_F(FormTest, QueueIsPagedByItsSelector)
{
    // Hands its own state on to its items, so enabling it writes S_ENABLED over the lock of a. The
    // form has to tell the lock again after that.
    struct Switch : TestSelector
    {
        using TestSelector::TestSelector;
        void Enable() override { SetAll(true); }
        void Disable() override { SetAll(false); }
        void SetAll(bool on) // it hands its state on
        {
            isEnabled = on;
            // An item's widget may not be there, so each one is looked up first and left out if
            // there is none.
            for (const char* item : {"a", "b"})
                if (PfSocketIf* const widget = GetChildSocket(item))
                    widget->SetValue("AN_STATE", on ? "S_ENABLED" : "S_DISABLED");
        }
        bool isEnabled = false;
    };
    zeq::machine("new ilistbrowser queue\nset queue items a,b\nset queue cursor b\n"
                 "row queue ItemTable a Text=1\nrow queue ItemTable b Text=2\nrow queue state a Locked=1");
    Switch list(runtime, "list");
    // One socket is the selector, both keys and the bar.
    const auto form = Make<Pf_LB_PosdispIns>("iact_name = queue\nselector_obj = list\nup_event_obj = list\n"
                                             "down_event_obj = list\nup_event_name = CB_LEFT\n"
                                             "down_event_name = CB_RIGHT\nbar_obj = list\n"
                                             "lock_state_prop = AN_STATE\nlock_state_val = S_LOCKED\n"
                                             "unlock_state_val = S_ENABLED\n");
    list.Show();
    Requests();
    const struct
    {
        const char *event, *requests;
    } steps[] = {{"CB_RIGHT", "queue setCursor;"},  {"CB_RIGHT", ""}, {"CB_LEFT", "queue setCursor b;"},
                 {"CB_LEFT", "queue setCursor a;"}, {"CB_LEFT", ""},  {"CB_PRESSED", ""}};
    // At either end one direction has nowhere to go, but disabling the socket for that would take
    // the other direction and the items with it. It has to stay enabled after each step, with a
    // still locked, until the machine disables the list.
    for (const auto& [event, requests] : steps) {
        list.Raise(event);
        EXPECT_EQ(Requests(), requests);
        EXPECT_TRUE(list.isEnabled);
        EXPECT_EQ(list.Item("a").values["AN_STATE"], "S_LOCKED");
    }
    zeq::machine("set queue enable 0");
    Requests();
    EXPECT_FALSE(list.isEnabled);
}
