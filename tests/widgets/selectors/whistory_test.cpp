/*
 * Pushes, pops and sets the steps of a history and compares, after each batch of commands, the
 * icons and areas of its labels with one string. The batches build on each other, since one widget
 * takes them all.
 */
#include "widgets/selectors/whistory.h"

#include "selector_test.h"

using HistoryWidgetTest = SelectorTest<HistoryWidget>;

TEST_F(HistoryWidgetTest, ShowsTheStepsWithArrowsBetweenThem)
{
    TestSelector<HistoryWidget>& history = selector;
    history.Do("AN_DIM 300,40\nAN_SPACE 5\nAN_ARROW_ICON >\nCN_PUSH lost");
    history.Activate();
    const auto labels = [&history] {
        std::string text, icon;
        for (WidgetBase* part : history.Parts())
            if (part->GetClassName() == std::string("WC_LABEL") && part->PropGet("AN_ICON", icon))
                text += part->GetName().substr(4) + ' ' + icon + ' ' + part->GetArea().GetString() + ';';
        return text;
    };
    // Labels are 36 wide with a space of 5, so they start at 2, 43 and 84. Steps have the even
    // numbers, arrows the odd ones. In CN_SET ,d,,e the empty third field shows d, like the step
    // before it.
    const struct
    {
        const char *lines, *labels;
    } cases[] = {
        {"CN_POP", ""},
        {"CN_PUSH a,b", "0 a 2,2,36,36;"},
        {"CN_PUSH b\nCN_PUSH c",
         "0 a 2,2,36,36;1 > 43,2,36,36;2 b 84,2,36,36;3 > 125,2,36,36;4 c 166,2,36,36;"},
        {"CN_POP", "0 a 2,2,36,36;1 > 43,2,36,36;2 b 84,2,36,36;"},
        {"AN_VISIBLE S_NO\nAN_ARROW_ICON -\nAN_VISIBLE S_YES",
         "0 a 2,2,36,36;1 - 43,2,36,36;2 b 84,2,36,36;"},
        {"CN_CLEAR\nCN_SET ,d,,e\nCN_POP",
         "0  2,2,36,36;1 - 43,2,36,36;2 d 84,2,36,36;3 - 125,2,36,36;4 d 166,2,36,36;"},
        {"CN_CLEAR\nCN_SET", ""},
    };
    for (const auto& [lines, expected] : cases) {
        history.Do(lines);
        EXPECT_EQ(labels(), expected) << lines;
    }
}
