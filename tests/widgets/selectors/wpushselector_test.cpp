/*
 * Checks a selector that shows a window of its items in one line and moves it with two buttons at
 * the ends. The buttons appear when the items don't fit and then take room from them, so fewer
 * items show. Fill brings a list as a whole, Names tells which items show, and PressToTheEnd walks
 * through the list until a button is disabled. Most tables keep one selector through their rows,
 * so a setting holds until a later row changes it.
 */
#include "widgets/selectors/wpushselector.h"

#include "selector_test.h"

namespace {

struct PushSelectorWidgetTest : SelectorTest<PushSelectorWidget>
{
    PushSelectorWidgetTest()
    {
        selector.Do("AN_ICON_LEFT_INACTIV left\nAN_ICON_LEFT_ACTIV left!\nAN_ICON_RIGHT_INACTIV right\n"
                    "AN_ICON_RIGHT_ACTIV right!\nAN_ICON_UP_INACTIV up\nAN_ICON_DOWN_INACTIV down");
        selector.Activate();
    }

    // One item for each character. With AN_REFRESH off, the selector doesn't act on the empty list
    // in between, so it can show the new list where the old one stood.
    void Fill(const std::string& items)
    {
        selector.Do("AN_REFRESH S_NO\nCN_REMOVE_ALL");
        for (const char item : items)
            selector.Do(std::string("CN_ADD_ITEM ") + item);
        selector.Do("AN_REFRESH S_YES");
    }
    // Takes the letters out of Shown, which sorts by name and not by place. Items need names of
    // one letter for this.
    std::string Names()
    {
        std::string names;
        for (const char c : selector.Shown())
            if (isalpha(c))
                names += c;
        return names;
    }
    std::string Button(const char* name, const char* attribute)
    {
        std::string value;
        selector.Find(name)->PropGet(attribute, value);
        return value;
    }
    // As long as the button can be pressed; what showed at each step.
    std::string PressToTheEnd(const char* button)
    {
        std::string steps = Names();
        // The limit of 30 ends the loop if a button stays enabled for good, as it would in a list
        // that turns in a circle.
        for (int i = 0; i < 30 && Button(button, "AN_STATE") == "S_ENABLED"; ++i) {
            selector.Press(button);
            steps += ' ' + Names();
        }
        return steps;
    }
};

} // namespace

TEST_F(PushSelectorWidgetTest, GivesUpRoomForItsButtonsOnlyWhenItNeedsThem)
{
    // At a width of 600 five items fit without buttons. The sixth brings the buttons, and only
    // four items are left in view. At 510 five are too many already, and three remain.
    // S_ITEM_RIGHT_DOWN puts a at the right end, and S_VERTICAL exchanges the two coordinates.
    const struct
    {
        const char *lines, *items, *shown, *buttons;
    } cases[] = {
        {"AN_REFRESH S_YES", "abcde", "a 10,30;b 110,30;c 210,30;d 310,30;e 410,30;", "S_NO"},
        {"AN_REFRESH S_YES", "abcdef", "a 10,30;b 110,30;c 210,30;d 310,30;", "S_YES 10,49 538,49"},
        {"AN_ITEM_ALIGN S_ITEM_CENTER", "abcdef", "a 18,30;b 128,30;c 238,30;d 348,30;",
         "S_YES 10,49 538,49"},
        {"AN_ITEM_ALIGN S_ITEM_RIGHT_DOWN", "abcdef", "a 356,30;b 256,30;c 156,30;d 56,30;",
         "S_YES 10,49 538,49"},
        {"AN_ITEM_ALIGN S_ITEM_LEFT_UP\nAN_DIM 510,150", "abcde", "a 10,30;b 110,30;c 210,30;",
         "S_YES 10,49 448,49"},
        {"AN_DIM 150,600\nAN_ALIGN S_VERTICAL", "abcdef", "a 30,10;b 30,110;c 30,210;d 30,310;",
         "S_YES 49,10 49,538"},
    };
    for (const auto& [lines, items, shown, buttons] : cases) {
        SCOPED_TRACE(lines);
        selector.Do(lines);
        Fill(items);
        EXPECT_EQ(selector.Shown(), shown);
        std::string text = Button("ButtonLeftUp", "AN_VISIBLE");
        if (text == "S_YES")
            text += ' ' + Button("ButtonLeftUp", "AN_POS") + ' ' + Button("ButtonRightDown", "AN_POS");
        EXPECT_EQ(text, buttons);
    }
}

TEST_F(PushSelectorWidgetTest, LetsTheOperatorReachEveryItemForwardsAndBack)
{
    // Without AN_SCROLL_PAGE a press moves by one item, with it by a whole window. Under
    // S_ITEM_CENTER one item stays in view as a link: three items move by two, four by three. A
    // window of one item still moves by one, or it would stand still.
    const struct
    {
        const char *lines, *onward, *back;
    } cases[] = {
        {"AN_ITEM_ALIGN S_ITEM_LEFT_UP", "abcd bcde cdef defg efgh", "efgh defg cdef bcde abcd"},
        {"AN_SCROLL_PAGE S_YES", "abcd efgh", "efgh abcd"},
        {"AN_DIM 500,150", "abc def gh", "gh def abc"},
        {"AN_ITEM_ALIGN S_ITEM_CENTER", "abc cde efg gh", "gh efg cde abc"},
        {"AN_DIM 290,150", "a b c d e f g h", "h g f e d c b a"},
        {"AN_DIM 600,150", "abcd defg gh", "gh defg abcd"},
        {"AN_ITEM_ALIGN S_ITEM_RIGHT_DOWN", "abcd efgh", "efgh abcd"},
    };
    for (const auto& [lines, onward, back] : cases) {
        SCOPED_TRACE(lines);
        selector.Do(lines);
        Fill("abcdefgh");
        // Aligned to the right, the list begins at the right, so the left button leads onward and
        // the right one back to the start.
        const bool isEnd = selector.Get("AN_ITEM_ALIGN") == "S_ITEM_RIGHT_DOWN";
        const char* const forth = isEnd ? "ButtonLeftUp" : "ButtonRightDown";
        const char* const home = isEnd ? "ButtonRightDown" : "ButtonLeftUp";
        // Each row ends with the walk back, so the next Fill begins at the first item again; a
        // disabled home button confirms it.
        EXPECT_EQ(Button(home, "AN_STATE"), "S_DISABLED");
        EXPECT_EQ(PressToTheEnd(forth), onward);
        EXPECT_EQ(PressToTheEnd(home), back);
    }
}

TEST_F(PushSelectorWidgetTest, KeepsAWindowFullWhenTheListGetsShorter)
{
    // The window starts at the fourth item and keeps that number, not the item: without a, the
    // fourth is e, which gives efgh. In the row with x,d the new item comes before d, so x, d, e
    // and f show, and Names sorts them as defx.
    const struct
    {
        const char *lines, *names; // after the third step
    } cases[] = {
        {"CN_REMOVE_ITEM h", "defg"},
        {"CN_REMOVE_ITEM e", "dfgh"},
        {"CN_REMOVE_ITEM a", "efgh"},
        {"AN_REFRESH S_NO\nCN_REMOVE_ALL\nCN_ADD_ITEM x\nAN_REFRESH S_YES", "x"},
        {"CN_ADD_ITEM x,d", "defx"},
        {"AN_DIM 900,150", "abcdefgh"},
    };
    for (const auto& [lines, names] : cases) {
        SCOPED_TRACE(lines);
        selector.Do("AN_DIM 600,150");
        // Setting the alignment while the list is empty takes the window back to the start. After
        // a removal alone, Fill would show the list where the last row left it, and three presses
        // would lead past defg.
        selector.Do("CN_REMOVE_ALL\nAN_ITEM_ALIGN S_ITEM_LEFT_UP");
        Fill("abcdefgh");
        for (int i = 0; i < 3; ++i)
            selector.Press("ButtonRightDown");
        EXPECT_EQ(Names(), "defg");
        selector.Do(lines);
        EXPECT_EQ(Names(), names);
    }
    // A shorter list that comes as a whole still shows.
    selector.Do("AN_DIM 600,150");
    Fill("abcdefghijk");
    PressToTheEnd("ButtonRightDown");
    EXPECT_EQ(Names(), "hijk");
    // The window stood at the eighth item, which a list of six doesn't have. It moves back to the
    // third, the last start that fills four places.
    Fill("stuvxy");
    EXPECT_EQ(Names(), "uvxy");
}

TEST_F(PushSelectorWidgetTest, TakesItsButtonsAwayWhenItStaysEmpty)
{
    Fill("abcdefgh");
    selector.Press("ButtonRightDown");
    selector.Do("CN_REMOVE_ALL");
    Fill("abcdefgh");
    EXPECT_EQ(Names(), "bcde") << "a list that comes anew is shown where it was";
    selector.Do("CN_REMOVE_ALL\nAN_REFRESH S_YES");
    EXPECT_EQ(Button("ButtonLeftUp", "AN_VISIBLE") + Button("ButtonRightDown", "AN_VISIBLE"), "S_NOS_NO");
}

TEST_F(PushSelectorWidgetTest, ShowsWhetherAButtonIsPressed)
{
    const auto icons = [this] {
        return Button("ButtonLeftUp", "AN_ICON") + ' ' + Button("ButtonRightDown", "AN_ICON");
    };
    Fill("abcdef");
    selector.Find("ButtonRightDown")->GetReal()->TriggerCallback(CbGuiPressed);
    EXPECT_EQ(icons(), "left right!");
    Fill("a"); // takes the button away: nobody hears of its release
    Fill("abcdef");
    EXPECT_EQ(icons(), "left right");
    selector.Do("AN_ALIGN S_VERTICAL");
    EXPECT_EQ(icons(), "up down");

    // The lock of the selector reaches its buttons, and enabling the selector gives the button
    // back the state that follows from the list.
    selector.Do("AN_ALIGN S_HORIZONTAL\nAN_STATE S_LOCKED");
    EXPECT_EQ(Button("ButtonRightDown", "AN_STATE"), "S_LOCKED");
    selector.Do("AN_STATE S_ENABLED");
    EXPECT_EQ(Button("ButtonRightDown", "AN_STATE"), "S_ENABLED");
}
