#include "control/context_ctrl.h"

#include "control_test.h"
#include "support/test_form.h"

namespace {

// Asks its socket what nearly all forms ask.
class AskingForm : public TestForm
{
public:
    using TestForm::TestForm;
    void Activate(PfSocket* socket) override { Tell("shown", socket); }
    void Deactivate(PfSocket* socket) override { Tell("hidden", socket); }

private:
    void Tell(const char* what, PfSocket* socket)
    {
        Protocol::Add(name + ' ' + what + (socket->IsDestroyed() || socket->IsActivated() ? " wrongly" : ""));
    }
};

} // namespace

TEST_F(ControlTest, ContextSwitchesAGroupOfForms)
{
    AskingForm a(&runtime, nullptr, "a"), b(&runtime, nullptr, "b"), c(&runtime, nullptr, "c");
    runtime.forms = {{"a", &a}, {"b", &b}, {"c", &c}};
    const auto control = Make<ContextControl>("pf_name = a\npf_name = b;none;c");
    LogCatcher log;
    EXPECT_TRUE(control->PropSet("AN_FLAG", "S_YES"));
    EXPECT_EQ(told.Take(), "a shown;b shown;c shown;");
    EXPECT_EQ(log.Take(), "ContextControl::SetAllPfs(none) failure - Pf not found\n");
    EXPECT_TRUE(control->PropSet("AN_FLAG", "S_NO"));
    EXPECT_EQ(told.Take(), "a hidden;b hidden;c hidden;");
    EXPECT_TRUE(control->PropSet("AN_FLAG", "yes"));
    EXPECT_FALSE(control->PropSet("AN_STATE", "S_YES"));
    EXPECT_EQ(told.Take(), "");
}
