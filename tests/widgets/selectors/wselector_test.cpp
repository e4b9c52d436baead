/*
 * Checks a selector that lays its items out in rows and scrolls to the one that is named. The
 * items get their places from the order of the list, and a window of their own as a rule only once
 * they come into view. Forms held in the sockets of items or of the selector show when they are
 * activated and what they can ask by then. Each table is run on one selector, so every row starts
 * from the layout that the row before has left.
 */
#include "widgets/selectors/wselector.h"

#include "selector_test.h"

using SelectorWidgetTest = SelectorTest<SelectorWidget>;

TEST_F(SelectorWidgetTest, ScrollsToTheItemThatIsNamed)
{
    selector.Activate();
    selector.Do("CN_ADD_ITEM a\nCN_ADD_ITEM b\nCN_ADD_ITEM c\nCN_ADD_ITEM d");
    EXPECT_EQ(selector.Find("d")->GetArea().pos.y, -32768) << "nothing shows before";
    // Two columns, 130 apart, and rows 110 apart. With b first, b takes 40,20 and a the place
    // before it, the right column of the row above: 170,-90. Without c, d moves up to 170,20, and
    // when c comes back before d, d returns to 40,130.
    const struct
    {
        const char *lines, *shown;
    } cases[] = {
        {"CN_VIEW_ITEM_FIRST a", "a 40,20;b 170,20;c 40,130;d 170,130;"},
        {"CN_VIEW_ITEM_FIRST b", "a 170,-90;b 40,20;c 170,20;d 40,130;"}, // the item itself, not its row
        {"CN_REMOVE_ITEM c", "a 170,-90;b 40,20;d 170,20;"},
        {"CN_ADD_ITEM c,d", "a 170,-90;b 40,20;c 170,20;d 40,130;"},
        {"AN_SPACE_FIXED S_YES", "a 170,-90;b 40,20;c 170,20;d 40,130;"}, // counts from the next size on
        {"AN_DIM 240,250", "a 130,-90;b 20,20;c 130,20;d 20,130;"},
        {"AN_DIM wide", "a 130,-90;b 20,20;c 130,20;d 20,130;"},
        {"CN_VIEW_ITEM_FIRST a\nAN_INSERT_TOP S_YES\nCN_ADD_ITEM e",
         "a 20,-90;b 130,-90;c 20,20;d 130,20;"}, // the others were in view once
    };
    for (const auto& [lines, shown] : cases) {
        selector.Do(lines);
        EXPECT_EQ(selector.Shown(), shown) << lines;
    }
}

TEST_F(SelectorWidgetTest, GivesAnItemItsWindowWhenItFirstComesIntoView)
{
    selector.Activate();
    // The size of 0,0 has to come before the items, so that none of them is in view and gets its
    // window before the table begins.
    selector.Do(
        "AN_DIM 0,0\nCN_ADD_ITEM a\nCN_ADD_ITEM b\nCN_ADD_ITEM c\nCN_ADD_ITEM d\nCN_VIEW_ITEM_FIRST a");
    TestForm form(nullptr, nullptr, "form");
    form.Hold(selector.GetChildSocket("d"), true, {"CB_ACTIVATED"});
    // In one column b starts at 130, so a height of 131 shows one pixel of it, and that is enough.
    // Going to d leaves out c, which wasn't in view. A window once created stays, even at the size
    // 0,0. The last two rows create windows out of view as well, and the last one includes c.
    const struct
    {
        const char *lines, *created, *toldForm;
    } cases[] = {
        {"AN_DIM 100,100", "a", ""},
        {"AN_DIM 100,131", "ab", ""}, // a pixel of it
        {"CN_VIEW_ITEM_FIRST d", "abd", "form.Activate d;"},
        {"AN_DIM 0,0", "abd", ""},
        {"AN_ITEM_CLASS WC_CONTAINER\nCN_ADD_ITEM e", "abde", ""}, // its parts need a window around them
        // Items that overlap cover each other in the order in which they came.
        {"AN_ITEM_CLASS WC_LABEL\nAN_SPACE_FIXED S_YES\nAN_SPACE_HORIZONTAL -1\nCN_ADD_ITEM f", "abcdef", ""},
    };
    told.Take();
    for (const auto& [lines, created, toldForm] : cases) {
        selector.Do(lines);
        std::string items;
        for (const char* name : {"a", "b", "c", "d", "e", "f"})
            if (WidgetBase* item = selector.Find(name); item && item->GetReal()->IsCreated())
                items += name;
        EXPECT_EQ(items, created) << lines;
        EXPECT_EQ(told.Take("form."), toldForm) << lines;
    }
    selector.Press("d");
    EXPECT_EQ(told.Take("form."), "form.CB_ACTIVATED d;");
}

TEST_F(SelectorWidgetTest, TellsHowManyItemsItHasRoomForByTheTimeItsFormsAsk)
{
    selector.SetSocket(std::make_unique<WidgetPfSocket>(&selector));
    std::string room;
    TestForm form(nullptr, nullptr, "form");
    form.Hold(selector.GetSocket());
    // Adds three answers for every call to the form. The expected text has them once, so the form
    // is called a single time, and the counts have to be ready by then. The 9 written to
    // AN_HOR_ITEM_CNT has given way to the 3 worked out from the sizes.
    form.react = [&](const std::string&) {
        for (const char* attribute : {"AN_HOR_ITEM_CNT", "AN_VER_ITEM_CNT", "AN_PARTIAL_ITEMS"})
            room += selector.Get(attribute) + ' ';
    };
    selector.Do("AN_DIM 620,460\nAN_ITEM_DIM 150,70\nAN_HOR_ITEM_CNT 9");
    selector.Activate();
    selector.Show(false);
    EXPECT_EQ(room, "3 5 S_NO ");
}

TEST_F(SelectorWidgetTest, HandsItsStateToTheItemsThatAreThere)
{
    selector.Activate();
    // The state goes to the items present when it is set; c comes later and starts enabled.
    selector.Do("CN_ADD_ITEM a\nCN_ADD_ITEM b\nAN_STATE S_LOCKED\nCN_ADD_ITEM c");
    std::string states, state;
    for (const char* item : {"a", "b", "c"})
        if (selector.Find(item)->PropGet("AN_STATE", state))
            states += state + ' ';
    EXPECT_EQ(states, "S_LOCKED S_LOCKED S_ENABLED ");
}
