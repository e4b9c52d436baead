/*
 * Takes action texts such as "d.w.AN_TEXT:x" apart, puts them together and queues them. The first
 * test calls the parser and the two makers directly. The second fills one ActionList, copies it
 * and reads both lists to the end, one with each form of GetNextAction, while a LogCatcher
 * collects the messages about wrong entries.
 */
#include "foundation/action.h"

#include "foundation/exceptions.h"
#include "support/log_catcher.h"

#include <gtest/gtest.h>

TEST(Action, SplitsAtTheLastSeparators)
{
    // The value begins behind the last colon, and the target ends at the last dot before that
    // colon. So "t.p:a:1.5" gives t, p:a and 1.5, and the dot in 1.5 splits nothing.
    const struct
    {
        const char *action, *target, *prop, *value;
    } cases[] = {
        {"dlg.w1.AN_TEXT:hi", "dlg.w1", "AN_TEXT", "hi"},
        {"AN_VISIBLE:S_YES", "", "AN_VISIBLE", "S_YES"},
        {"t.p:a:1.5", "t", "p:a", "1.5"},
        {"CN_TRIGGER:", "", "CN_TRIGGER", ""},
    };
    for (const auto& [action, target, prop, value] : cases) {
        SCOPED_TRACE(action);
        std::string a, b, c;
        EXPECT_TRUE(ParseAction(action, a, b, c));
        EXPECT_EQ(a + '|' + b + '|' + c, std::string(target) + '|' + prop + '|' + value);
    }
    EXPECT_EQ(CreateAssignAction("d.w", "AN_TEXT", "x"), "d.w.AN_TEXT:x");
    EXPECT_EQ(CreateCommandAction("CN_TRIGGER", ""), "CN_TRIGGER:");
}

TEST(ActionList, GivesItsActionsInOrderAndGoesOnBehindAWrongOne)
{
    ActionList list;
    for (const char* action : {"x.AN_POS:10,20", "", "noassign", "c:1"})
        list.AddAction(action);
    EXPECT_THROW(list.AddAction("a:1|b:2"), ExActionTextVal);

    LogCatcher output;
    // Reading moves a list on to its end, so the copy for the second loop has to be made first.
    ActionList copy = list;
    std::string told, target = "before", left = "before", value = "before";
    while (list.GetNextAction(left, value))
        told += left + '>' + value + ';';
    // Four texts went in and three results come out, one of them with empty strings instead of
    // those of the action before. The refused "a:1|b:2" has left nothing in the list.
    EXPECT_EQ(told, "x.AN_POS>10,20;>;c>1;");
    EXPECT_EQ(output.Take(), "syntax error in action - Assign symbol missingnoassign\n");

    told.clear();
    while (copy.GetNextAction(target, left, value))
        told += target + '>' + left + '>' + value + ';';
    EXPECT_EQ(told, "x>AN_POS>10,20;>>;>c>1;");
    EXPECT_EQ(output.Take(), "syntax error in action - Assign symbol missing ->noassign<-\n"
                             "syntax error in action - Assign symbol missingnoassign\n");
}
