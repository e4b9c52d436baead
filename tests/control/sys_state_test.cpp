/*
 * Checks how the manager answers from the stack it was handed and passes changes on to its
 * listeners. Listeners write each call into one string, as = for a new stack, + for a push and -
 * for a pop, so that order and number of calls are compared together.
 */
#include "control/sys_state.h"

#include <gtest/gtest.h>

namespace {

class Listener : public SysMngCbBase
{
public:
    void SetStateStack(StateStack* stack) override
    {
        told += stack ? "=" + stack->GetTopState() + " " : "=none ";
    }
    void PushState(const std::string& state) override { told += "+" + state + " "; }
    void PopState(const std::string& state) override { told += "-" + state + " "; }

    std::string told;
};

} // namespace

TEST(SysState, ListenersFollowTheStackThatCounts)
{
    StateStack stack;
    // P.A is pushed and popped again, so P.S and P.B are left.
    stack.Push("P.S");
    stack.Push("P.A");
    stack.Pop();
    stack.Push("P.B");

    SysStateMng manager;
    EXPECT_EQ(manager.GetTopState(), "");
    manager.SetStateStack(&stack);
    EXPECT_EQ(manager.GetTopState(), "P.B");
    EXPECT_EQ(manager.GetStateList(), (std::vector<std::string>{"P.S", "P.B"}));

    Listener once, twice;
    manager.AttachCbObj(&twice);
    manager.AttachCbObj(&once);
    // Attached a second time, this listener hears everything twice.
    manager.AttachCbObj(&twice);
    EXPECT_EQ(once.told, ""); // not before the next change of the stack

    manager.SetStateStack(&stack);
    manager.PushState("P.X"); // told only: the run-time has changed the stack itself
    EXPECT_EQ(manager.GetTopState(), "P.B");
    EXPECT_EQ(once.told, "=P.B +P.X ");
    EXPECT_EQ(twice.told, "=P.B =P.B +P.X +P.X ");

    // Takes away one of the two attachments, so the pop and the last change arrive once.
    manager.DetachCbObj(&twice);
    manager.PopState("");
    manager.SetStateStack(nullptr);
    EXPECT_EQ(once.told, "=P.B +P.X - =none ");
    EXPECT_EQ(twice.told, "=P.B =P.B +P.X +P.X - =none ");
    EXPECT_TRUE(manager.GetStateList().empty());
}

TEST(SysState, AnEmptyStackStaysEmpty)
{
    StateStack stack;
    // A pop without a state does nothing, and a later push starts a normal stack.
    stack.Pop();
    EXPECT_EQ(stack.GetTopState(), "");
    stack.Push("P.S");
    EXPECT_EQ(stack.GetStates(), std::vector<std::string>{"P.S"});
}
