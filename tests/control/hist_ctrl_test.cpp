/*
 * Drives the history control through the run-time's state manager and compares what its view is
 * told, in order. The symbol file is put in place before the control is made, because it is read
 * while the control starts. The manager only passes pushes and pops on to the control, so a test
 * that needs the stack changed has to do that itself.
 */
#include "control/hist_ctrl.h"

#include "control_test.h"
#include "foundation/exceptions.h"
#include "support/test_control.h"

namespace {

constexpr char kTargets[] = R"(push_command = view.PUSH
pop_command = view.POP
set_command = view.SET
clear_command = view.CLEAR
text_property = view.TEXT)";

} // namespace

TEST_F(ControlTest, HistFollowsTheStatesThatItKnows)
{
    TestControl view(&runtime, nullptr, "view");
    runtime.components["view"] = &view;
    // press.a has two sections and the later one counts, so the list below starts with A and not
    // with Old. The section of press.c is of another kind, which leaves that state unknown.
    runtime.files["ctxt_ass.txt"] = R"(
        [SYMBOL = press.a]
        icon = Old
        [SYMBOL = press.a]
        icon = A
        headline = TXT_A
        help = "help for a"
        [SYMBOL = press.b]
        icon = B
        headline = TXT_B
        help = HELP_B
        [OTHER = press.c]
        icon = C)";
    auto control = Make<HistControl>(kTargets);
    EXPECT_EQ(Get(*control, "AN_CTXT_HELP"), "");
    const std::string cleared = "view.CLEAR=;view.TEXT=T_NOTHING;";

    runtime.sysState.PushState("press.b"); // before any stack was handed over
    EXPECT_EQ(told.Take(), "view.PUSH=B;view.TEXT=TXT_B;");

    StateStack stack;
    for (const char* state : {"press.a", "press.c", "press.b"})
        stack.Push(state);
    runtime.sysState.SetStateStack(&stack);
    EXPECT_EQ(told.Take(), cleared + "view.SET=A,B;view.TEXT=TXT_B;");
    EXPECT_EQ(Get(*control, "AN_CTXT_HELP"), "HELP_B");

    // This leaves press.a and press.c. The unknown press.c is passed over, so the text goes back
    // to TXT_A.
    stack.Pop();
    runtime.sysState.PopState("press.b");
    EXPECT_EQ(told.Take(), "view.POP=B;view.TEXT=TXT_A;");
    EXPECT_EQ(Get(*control, "AN_CTXT_HELP"), "HELP_B") << "that of the state just left";
    runtime.sysState.PushState("press.c");
    EXPECT_EQ(told.Take(), "");
    runtime.sysState.PushState("press.a");
    EXPECT_EQ(Get(*control, "AN_CTXT_HELP"), "help for a");
    told.Take();

    StateStack unknown;
    // A stack of unknown states alone still clears the view, then sets an empty list and an empty
    // text.
    unknown.Push("press.c");
    runtime.sysState.SetStateStack(&unknown);
    EXPECT_EQ(told.Take(), cleared + "view.SET=;view.TEXT=;");
    // With the view unregistered nothing may be told, and after the reset the manager must no
    // longer reach the control.
    runtime.components.clear(); // the application has gone
    runtime.sysState.SetStateStack(nullptr);
    control.reset();
    runtime.sysState.SetStateStack(nullptr);
    EXPECT_EQ(told.Take(), "");
}

TEST_F(ControlTest, HistEndsTheStartForAWrongLineOnly)
{
    Make<HistControl>(kTargets); // without the file
    LogCatcher log;
    runtime.files["ctxt_ass.txt"] = "[SYMBOL = press.a]\nicon\n";
    EXPECT_THROW(Make<HistControl>(""), FatalException);
    EXPECT_EQ(log.Take(), "Kav::Init() failure in file ->ctxt_ass.txt<- Line 2\n");
}
