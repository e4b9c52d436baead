/*
 * Checks a selector that shows one item of its list in a label and steps through the list with two
 * buttons. A press changes AN_SEL_ITEM and raises EV_STEPSELECTOR_SEL_CHG, but the label waits
 * until a command such as CN_SELECT_ITEM confirms the choice. So the chosen item and the text
 * shown can differ, and Look puts both side by side with the visible buttons. The tests send
 * commands, press buttons and compare, and attributes last from one row to the next.
 */
#include "widgets/selectors/wstepselector.h"

#include "selector_test.h"

namespace {

struct StepSelectorWidgetTest : SelectorTest<StepSelectorWidget>
{
    StepSelectorWidgetTest()
    {
        selector.AttachCbClient(&client, "EV_STEPSELECTOR_SEL_CHG", false);
        selector.Do(
            "AN_ALIGN S_HORIZONTAL\nAN_DIM 300,100\nAN_ICON_LEFT_INACTIV left\nAN_ICON_LEFT_ACTIV left!");
        selector.Activate();
    }

    std::string Label(const char* attribute)
    {
        std::string value;
        selector.Part(0)->PropGet(attribute, value);
        return value;
    }
    // The buttons that show, the chosen item and what the label shows: "< b \\B >"
    std::string Look()
    {
        const auto button = [this](const char* name, const char* sign) {
            return selector.Find(name)->IsVisible() ? sign : "";
        };
        // The parentheses matter: button gives a const char*, and adding the character ' ' to that
        // would move the pointer. Joining the character with a string first makes the whole a
        // string. With nothing to show, the three spaces remain.
        return button("ButtonLeftUp", "<") + (' ' + selector.Get("AN_SEL_ITEM")) + ' ' +
               Label("AN_AUTO_TEXT") + ' ' + button("ButtonRightDown", ">");
    }
};

// Starts with a removal, so that each row gets the same three items whatever the last one left,
// and ends in a line break, so that more lines can be appended.
constexpr char kThree[] = "CN_REMOVE_ALL\nCN_ADD_ITEM a,,,\\A\nCN_ADD_ITEM b,,,\\B\nCN_ADD_ITEM c,,,\\C\n";

} // namespace

TEST_F(StepSelectorWidgetTest, ShowsTheItemThatIsSelected)
{
    // CN_SET_INS_POS makes the next item go behind the one named, and with no name to the front.
    // So e goes before all others, and c, still the last, shows no right button. Later d goes
    // behind b and before c, and is chosen when c is removed. Removing the whole list leaves the
    // text of the label as it was, while choosing an unknown name clears it.
    const struct
    {
        const char *lines, *look;
    } cases[] = {
        {"AN_SEL_ITEM a", "   "}, // there is no item yet
        {"CN_ADD_ITEM a,S_TEXT_TOP,Lamp,\\A,more", "   >"},
        {"CN_SELECT_ITEM a", " a \\A "},
        {"CN_ADD_ITEM b,,,\\B\nCN_ADD_ITEM c,,,\\C", " a \\A >"},
        {"CN_SELECT_ITEM b,1", "< b \\B >"},
        {"CN_SELECT_ITEM b,0", "< b \\B >"},
        {"AN_SEL_ITEM c", "< c \\C "},
        // It stays on its item, whatever comes or goes before.
        {"CN_SET_INS_POS a\nCN_ADD_ITEM d,,,\\D\nCN_SET_INS_POS\nCN_ADD_ITEM e", "< c \\C "},
        {"CN_REMOVE_ITEM d", "< c \\C "},
        {"CN_SET_INS_POS b\nCN_ADD_ITEM d,,,\\D", "< c \\C "},
        {"CN_REMOVE_ITEM c", "< d \\C "}, // the label changes with the next selection
        {"CN_SELECT_ITEM c", "   >"},     // without an item the old value would be a lie
        {"CN_ADD_ITEM a,,,\\second", "   >"},
        {"CN_SELECT_ITEM a", "< a \\second "}, // the last one of a name
        {"CN_REMOVE_ALL", "  \\second "},
    };
    for (const auto& [lines, look] : cases) {
        selector.Do(lines);
        EXPECT_EQ(Look(), look) << lines;
    }
}

TEST_F(StepSelectorWidgetTest, StepsAndLetsOthersAnswer)
{
    // At either end a step does nothing and tells nothing, unless AN_TURN_IN_CYCLE joins the ends:
    // from c onward to a, from a back to c. With an unknown item chosen, the first step leads to
    // a. The cycle stays on for the last two rows, where an empty list still gives no step.
    const struct
    {
        const char *lines, *button, *chosen;
        bool isReported;
    } cases[] = {
        {"CN_SELECT_ITEM b", "ButtonRightDown", "c", true},
        {"CN_SELECT_ITEM b", "ButtonLeftUp", "a", true},
        {"CN_SELECT_ITEM c", "ButtonRightDown", "c", false},
        {"CN_SELECT_ITEM a", "ButtonLeftUp", "a", false},
        {"CN_SELECT_ITEM x", "ButtonRightDown", "a", true},
        {"CN_SELECT_ITEM b\nAN_SELECTABLE S_NO", "ButtonRightDown", "b", false},
        {"AN_SELECTABLE S_YES\nAN_TURN_IN_CYCLE S_YES\nCN_SELECT_ITEM c", "ButtonRightDown", "a", true},
        {"CN_SELECT_ITEM a", "ButtonLeftUp", "c", true},
        {"CN_REMOVE_ALL", "ButtonLeftUp", "", false},
        {"CN_REMOVE_ALL", "ButtonRightDown", "", false},
    };
    for (const auto& [lines, button, chosen, isReported] : cases) {
        SCOPED_TRACE(lines);
        selector.Do(std::string(kThree) + lines);
        // Taken before the press, to show below that the label keeps its text although the chosen
        // item has changed.
        const std::string shown = Label("AN_AUTO_TEXT");
        told.Take();
        selector.Press(button);
        EXPECT_EQ(told.Take("w EV"), isReported ? "w EV_STEPSELECTOR_SEL_CHG;" : "");
        EXPECT_EQ(selector.Get("AN_SEL_ITEM"), chosen);
        EXPECT_EQ(Label("AN_AUTO_TEXT"), shown) << "the machine hasn't taken the step yet";
    }
}

// The machine refuses b: the next step asks for the item behind it, if b is locked and there is another.
TEST_F(StepSelectorWidgetTest, PassesOverALockedItemThatWasRefused)
{
    // Locking b makes the step go on to c. Without c there is nothing else to offer, and b is
    // asked for again. Turning in a cycle doesn't change that, since the only other item is a, the
    // one already chosen.
    const struct
    {
        const char *lines, *chosen;
    } cases[] = {
        {"", "b"},
        {"CN_STATE_ITEM b,S_DISABLED", "c"},
        {"CN_STATE_ITEM b,S_DISABLED\nCN_REMOVE_ITEM c", "b"},
        {"CN_STATE_ITEM b,S_DISABLED\nCN_REMOVE_ITEM c\nAN_TURN_IN_CYCLE S_YES", "b"},
    };
    for (const auto& [lines, chosen] : cases) {
        selector.Do(std::string(kThree) + "CN_SELECT_ITEM a");
        selector.Press("ButtonRightDown");
        EXPECT_EQ(selector.Get("AN_SEL_ITEM"), "b");
        // Stands for the refusal: b was asked for, and the answer is a again.
        selector.Do("CN_SELECT_ITEM a");
        if (*lines)
            selector.Do(lines);
        selector.Press("ButtonRightDown");
        EXPECT_EQ(selector.Get("AN_SEL_ITEM"), chosen) << lines;
    }

    // A new list comes instead of an answer: nobody has asked for its first item yet.
    selector.Do(std::string(kThree) + "AN_TURN_IN_CYCLE S_YES\nCN_STATE_ITEM a,S_DISABLED\nCN_SELECT_ITEM b");
    // Although a is locked, it is asked for, as an item is passed over only after it has been
    // refused.
    selector.Press("ButtonLeftUp");
    EXPECT_EQ(selector.Get("AN_SEL_ITEM"), "a");
}

TEST_F(StepSelectorWidgetTest, ShowsTheStateOfItsItemWhileItIsEnabled)
{
    selector.Do(kThree);
    // The label has the state of the chosen item, so locking b shows only when b is selected. A
    // lock of the selector goes first, and the item's own state returns when it ends. A change to
    // the chosen item shows at once.
    const struct
    {
        const char *lines, *state;
    } cases[] = {
        {"CN_STATE_ITEM b,S_DISABLED\nCN_SELECT_ITEM a", "S_ENABLED"},
        {"CN_SELECT_ITEM b", "S_DISABLED"},
        {"AN_STATE S_LOCKED", "S_LOCKED"},
        {"AN_STATE S_ENABLED", "S_DISABLED"},
        {"CN_STATE_ITEM b,S_ENABLED", "S_ENABLED"},
    };
    for (const auto& [lines, state] : cases) {
        selector.Do(lines);
        EXPECT_EQ(Label("AN_STATE"), state) << lines;
    }
}

TEST_F(StepSelectorWidgetTest, ShowsNoButtonAsPressedForGood)
{
    const auto icon = [this] {
        std::string value;
        selector.Find("ButtonLeftUp")->PropGet("AN_ICON", value);
        return value;
    };
    // Both lines take the left button away while it is pressed, the second because a has nothing
    // before it. No release is sent, so the selector itself has to put the icon back.
    for (const char* end : {"AN_SELECTABLE S_NO", "CN_SELECT_ITEM a"}) {
        // AN_SELECTABLE S_YES undoes the end of the first round, or the button would be missing in
        // the second.
        selector.Do(std::string(kThree) + "AN_SELECTABLE S_YES\nCN_SELECT_ITEM b");
        selector.Find("ButtonLeftUp")->GetReal()->TriggerCallback(CbGuiPressed);
        EXPECT_EQ(icon(), "left!");
        selector.Do(end);
        EXPECT_EQ(icon(), "left") << end;
    }
}

TEST_F(StepSelectorWidgetTest, PlacesItsPartsAsSpecified)
{
    // The label stands in the middle of the room that the specification leaves: (214 - 90) / 2 =
    // 62. The specification ends 5 before the right edge, 214 + 81 = 295, or starts at 5 on the
    // left.
    WidgetBase* const specification = selector.Part(3);
    EXPECT_EQ(selector.Part(0)->GetArea().GetString(), "62,5,90,90");
    EXPECT_EQ(specification->GetArea().GetString(), "214,5,81,90");
    selector.Do(
        "AN_SPECIFICATION S_SPECI_LEFT_UP_RIGHT_DOWN\nAN_SELECTOR_MODE S_TEXT_CIRCLE\nAN_AUTO_TEXT \\Ink");
    EXPECT_EQ(specification->GetArea().GetString(), "5,5,81,90");
    std::string text;
    EXPECT_TRUE(specification->PropGet("AN_LABEL_MODE", text));
    EXPECT_EQ(text, "S_TEXT_ONLY");
    selector.Do("AN_SPECIFICATION S_NO");
    EXPECT_FALSE(specification->IsVisible());
    // Without the specification the label has the whole width to itself: (300 - 90) / 2 = 105.
    EXPECT_EQ(selector.Part(0)->GetArea().GetString(), "105,5,90,90");
}
