/*
 * Checks a selector that keeps a gap for a new item in its column and marks it with a rectangle,
 * either a button or a label. Commands such as CN_VIEW_ITEM_FIRST decide which item comes below
 * the gap, and AN_INSERT_POSITION names that item. Pressing the button raises
 * EV_INSSELECTOR_INSERT, upon which a client asks for the position. Within a test the steps build
 * on each other, so their order matters.
 */
#include "widgets/selectors/winsselector.h"

#include "selector_test.h"

namespace {

struct InsSelectorWidgetTest : SelectorTest<InsSelectorWidget>
{
    // Gives the name of the rectangle and the values asked for, in the order of the attributes.
    // The name tells whether the button or the label is there.
    std::string Rectangle(std::initializer_list<const char*> attributes)
    {
        std::string text;
        for (WidgetBase* part : selector.Parts())
            if (part->GetName().starts_with("Rect")) {
                text += part->GetName();
                for (const char* attribute : attributes) {
                    std::string value;
                    part->PropGet(attribute, value);
                    text += ' ' + value;
                }
            }
        return text;
    }
};

} // namespace

TEST_F(InsSelectorWidgetTest, PutsTheNamedItemBelowThePlaceToInsert)
{
    selector.Activate();
    // Items are 100 apart, and the rectangle, 40 high, lies at 105 to 145. With b named, a is at 5
    // and b at 155, below the rectangle. Once b is removed no item is named, and the last one, c,
    // ends above the rectangle. That is now 60 high around the same middle, 125, so it starts at
    // 95 and c goes to 95 - 100 = -5.
    const struct
    {
        const char *lines, *shown;
    } cases[] = {
        {"CN_ADD_ITEM a\nCN_ADD_ITEM b\nCN_ADD_ITEM c", "a 105,-195;b 105,-95;c 105,5;"},
        {"CN_VIEW_ITEM_FIRST b", "a 105,5;b 105,155;c 105,255;"},
        {"CN_ADD_ITEM d,b", "a 105,-95;b 105,155;c 105,255;d 105,5;"},
        {"AN_REC_HEIGHT 60", "a 105,-95;b 105,155;c 105,255;d 105,5;"}, // moves the rectangle alone
        {"CN_REMOVE_ITEM b", "a 105,-205;c 105,-5;d 105,-105;"},
        {"CN_VIEW_ITEM_FIRST", "a 105,-205;c 105,-5;d 105,-105;"},
    };
    for (const auto& [lines, shown] : cases) {
        selector.Do(lines);
        EXPECT_EQ(selector.Shown(), shown) << lines;
    }
}

TEST_F(InsSelectorWidgetTest, TellsItsRoomAndTheItemBehindThePlace)
{
    // The offset and the position are worked out by the selector: the 7 and the x written here
    // read back as 1 and a.
    selector.Do("AN_DIM 300,262\nAN_VER_ITEM_OFFSET 7\nAN_INSERT_POSITION x");
    selector.Activate();
    selector.Do("CN_ADD_ITEM a\nCN_VIEW_ITEM_FIRST a");
    std::string answers;
    for (const char* attribute : {"AN_HOR_ITEM_CNT", "AN_VER_ITEM_CNT", "AN_VER_ITEM_OFFSET",
                                  "AN_PARTIAL_ITEMS", "AN_INSERT_POSITION"})
        answers += selector.Get(attribute) + ' ';
    EXPECT_EQ(answers, "1 2 1 S_YES a ");
}

// The machine takes a sheet out of its queue while a finger is down.
TEST_F(InsSelectorWidgetTest, AsksForANewItemWhereItWasTouched)
{
    EXPECT_TRUE(selector.AttachCbClient(&client, "EV_INSSELECTOR_INSERT", false));
    // Asks for the position during the callback, when it still means the item that was touched;
    // afterwards it is the current one again.
    client.action = [this] { Protocol::Add(selector.Get("AN_INSERT_POSITION")); };
    selector.Activate();
    selector.Do("AN_REC_SELECTABLE S_YES\nCN_ADD_ITEM a\nCN_ADD_ITEM b\nCN_ADD_ITEM c\nCN_VIEW_ITEM_FIRST a");
    // The item below the gap at the moment of the touch counts. In the first row that is a,
    // although b has taken its place by the release. In the second b was touched and is gone, so
    // nothing is told. In the third c is told, although no item is named any more.
    const struct
    {
        const char *meanwhile, *told;
    } cases[] = {
        {"CN_VIEW_ITEM_FIRST b", "w EV_INSSELECTOR_INSERT;a;"},
        {"CN_REMOVE_ITEM b\nCN_VIEW_ITEM_FIRST c", ""},
        {"CN_VIEW_ITEM_FIRST", "w EV_INSSELECTOR_INSERT;c;"},
    };
    for (const auto& [meanwhile, expected] : cases) {
        SCOPED_TRACE(meanwhile);
        RecordingHalf& button = RecordingHalf::Of(*selector.Find("RectButton"));
        button.TriggerCallback(CbGuiPressed);
        selector.Do(meanwhile);
        // Drops what the commands brought about, so that the comparison sees the release alone.
        told.Take();
        button.TriggerCallback(CbGuiActivated);
        EXPECT_EQ(told.Take(), expected);
    }
    EXPECT_EQ(selector.Get("AN_INSERT_POSITION"), "");
}

TEST_F(InsSelectorWidgetTest, AsksForANewItemWithItsButton)
{
    EXPECT_TRUE(selector.AttachCbClient(&client, "EV_INSSELECTOR_INSERT", false));
    selector.Do("AN_REC_ICON plus\nAN_COLOR_RECTANGLE ColRed\nAN_REC_SELECTABLE S_YES");
    selector.Activate();
    EXPECT_EQ(Rectangle({"AN_POS", "AN_DIM", "AN_ICON", "AN_FCOLOR", "AN_STATE"}),
              "RectButton 105,105 90,40 plus ColRed S_ENABLED");
    selector.Press("RectButton");
    EXPECT_EQ(told.Take("w EV"), "w EV_INSSELECTOR_INSERT;");

    selector.Do("AN_REC_SELECTABLE S_NO");
    EXPECT_EQ(Rectangle({"AN_STATE"}), "RectButton S_DISABLED");
    // A state of the selector other than enabled goes before S_DISABLED, which the rectangle has
    // for not being selectable.
    selector.Do("AN_STATE S_LOCKED");
    EXPECT_EQ(Rectangle({"AN_STATE"}), "RectButton S_LOCKED");

    // As a label it appears with the next showing, and asks for nothing.
    selector.Do("AN_STATE S_ENABLED\nAN_REC_SELECTABLE S_YES\nAN_REC_BUTTON S_NO");
    EXPECT_FALSE(RecordingHalf::Of(*selector.Find("RectLabel")).IsOnScreen());
    selector.Do("AN_VISIBLE S_NO\nAN_VISIBLE S_YES");
    EXPECT_TRUE(RecordingHalf::Of(*selector.Find("RectLabel")).IsOnScreen());
    EXPECT_EQ(Rectangle({"AN_POS", "AN_DIM", "AN_ICON", "AN_FCOLOR", "AN_STATE"}),
              "RectLabel 105,105 90,40 plus ColRed S_ENABLED");
    selector.Press("RectLabel");
    EXPECT_EQ(told.Take("w EV"), "");
}
