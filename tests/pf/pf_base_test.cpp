/*
 * Checks what forms inherit for events and attributes, and how the factory makes them by class
 * name. Clients write each event they get into a protocol, so its text shows both who was told and
 * in which order. Refused requests are checked by their log lines.
 */
#include "pf/pf_base.h"

#include "pf/PfFactory.h"
#include "support/log_catcher.h"
#include "support/test_form.h"
#include "support/test_runtime.h"
#include "support/test_socket.h"

#include <gtest/gtest.h>

namespace {

// Puts its own name before the source and the event, so that several clients can be told apart in
// one protocol.
class Client : public StdCbBase
{
public:
    explicit Client(const char* name) : m_name(name) {}
    void Execute(const std::string& source, const std::string& event) override
    {
        Protocol::Add(m_name + ' ' + source + ' ' + event);
    }

private:
    const std::string m_name;
};

} // namespace

TEST(PfBase, TellsItsEventsToTheirClientsInOrder)
{
    Protocol told;
    TestRuntime runtime;
    TestForm form(&runtime, nullptr, "form");
    Client a("A"), b("B");
    form.Raise("EV_OK");
    // The last argument decides the place: false attaches at the end, true at the front. So b
    // comes before a, though it attached later.
    EXPECT_TRUE(form.AttachCbClient(&a, "EV_OK", false));
    EXPECT_TRUE(form.AttachCbClient(&b, "EV_OK", true));
    EXPECT_TRUE(form.AttachCbClient(&a, "EV_OK", true)); // stays behind b
    EXPECT_TRUE(form.AttachCbClient(&b, "EV_CANCEL", true));
    // The form has no such event, and the return value says so.
    EXPECT_FALSE(form.AttachCbClient(&b, "CB_PRESSED", true));
    form.Raise("EV_OK");
    EXPECT_EQ(told.Take(), "B form EV_OK;A form EV_OK;");

    // Without an event name the client is taken off all events, here EV_OK and EV_CANCEL.
    form.DetachCbClient(&b);
    form.Raise("EV_OK");
    form.Raise("EV_CANCEL");
    EXPECT_EQ(told.Take(), "A form EV_OK;");
}

TEST(PfBase, RefusesWhatAFormDoesNotHaveWithoutShowingWhatWasTyped)
{
    TestRuntime runtime;
    TestForm form(&runtime, nullptr, "form");
    LogCatcher log;
    EXPECT_FALSE(form.PropSet("AN_TEXT", "5"));
    // A refused attribute is logged with its value, but CN_AUTO_TEXT carries what someone typed,
    // so the log names the command alone.
    EXPECT_FALSE(form.DoCommand("CN_AUTO_TEXT", "secret"));
    std::vector<std::string> list = {"left over"};
    form.QueryPropList(list);
    // A form without attributes empties the list, so a caller doesn't take old entries for an
    // answer.
    EXPECT_TRUE(list.empty());
    EXPECT_EQ(log.Take(), "##### PfBase::PropSet receives AN_TEXT 5\n"
                          "##### PfBase::DoCommand receives CN_AUTO_TEXT \n"
                          "##### PfBase::QueryPropList\n");
}

TEST(PfBase, AddsItsAttributesToAList)
{
    struct Form : TestForm
    {
        using TestForm::AddProp;
        using TestForm::TestForm;
    };
    TestRuntime runtime;
    Form form(&runtime, nullptr, "form");
    form.AddProp("AN_B", {});
    form.AddProp("AN_A", {});
    // With attributes of its own, a form appends them behind what the list already holds, in the
    // order they were added and not sorted.
    std::vector<std::string> list = {"AN_DIM"};
    form.QueryPropList(list);
    EXPECT_EQ(list, (std::vector<std::string>{"AN_DIM", "AN_B", "AN_A"}));
}

TEST(PfFactory, MakesTheFormRegisteredFirst)
{
    // Creates the factory behind pThePfFactory, so it has to run before the first Register;
    // ClassDeinit ends the test.
    PfFactory::ClassInit();
    TestRuntime runtime;
    LogCatcher log;
    pThePfFactory->Register("pfTest", CreatePf<TestForm>);
    // This creator returns null. If it replaced the first one, the Create below would give no
    // form.
    pThePfFactory->Register("pfTest",
                            [](RuntimeIf*, NamedObj*, const std::string&) -> PfBase* { return nullptr; });
    EXPECT_EQ(log.Take(), "PfFactory: failure - ambigous PresentationForm class ->pfTest<-\n");
    const std::unique_ptr<PfBase> form(pThePfFactory->Create("pfTest", &runtime, nullptr, "form"));
    ASSERT_TRUE(form);
    EXPECT_EQ(form->GetFullName(), "form");

    // Class names are compared with their case, so "pftest" is unknown.
    EXPECT_EQ(pThePfFactory->Create("pftest", &runtime, nullptr, "form"), nullptr);
    EXPECT_EQ(log.Take(), "PfFactory: failure - can't create PresentationForm class ->pftest<-\n");
    PfFactory::ClassDeinit();
}
