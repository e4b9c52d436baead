#include "widgets/selectors/wselector.h"

#include "selector_test.h"

using SelectorWidgetTest = SelectorTest<SelectorWidget>;

TEST_F(SelectorWidgetTest, ScrollsToTheItemThatIsNamed)
{
    selector.Activate();
    selector.Do("CN_ADD_ITEM a\nCN_ADD_ITEM b\nCN_ADD_ITEM c\nCN_ADD_ITEM d");
    EXPECT_EQ(selector.Find("d")->GetArea().pos.y, -32768) << "nothing shows before";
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
         "a 20,-90;b 130,-90;c 20,20;d 130,20;e 130,-200;"},
    };
    for (const auto& [lines, shown] : cases) {
        selector.Do(lines);
        EXPECT_EQ(selector.Shown(), shown) << lines;
    }
}

TEST_F(SelectorWidgetTest, TellsHowManyItemsItHasRoomForByTheTimeItsFormsAsk)
{
    selector.SetSocket(std::make_unique<WidgetPfSocket>(&selector));
    std::string room;
    TestForm form(nullptr, nullptr, "form");
    form.Hold(selector.GetSocket());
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
    selector.Do("CN_ADD_ITEM a\nCN_ADD_ITEM b\nAN_STATE S_LOCKED\nCN_ADD_ITEM c");
    std::string states, state;
    for (const char* item : {"a", "b", "c"})
        if (selector.Find(item)->PropGet("AN_STATE", state))
            states += state + ' ';
    EXPECT_EQ(states, "S_LOCKED S_LOCKED S_ENABLED ");
}
