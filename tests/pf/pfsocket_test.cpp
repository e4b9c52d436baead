/*
 * The contract between a socket and the forms attached to it is checked here: who is told of
 * showing, hiding, events and closing, in which order, and how often. Forms write each call into a
 * shared protocol, and their react hook lets a test interfere from inside such a call. Most tests
 * do just that, by hiding, detaching or destroying something while the socket is still going
 * through its forms. The last test covers the register that finds sockets by name.
 */
#include "pf/pfsocket.h"

#include "support/log_catcher.h"
#include "support/test_form.h"
#include "support/test_runtime.h"
#include "support/test_socket.h"

#include <gtest/gtest.h>

namespace {

// The members are public because the tables below hold plain functions that get the fixture as a
// parameter. They are held by pointers, so that a test can destroy any form, or the page, at any
// moment.
class Sockets : public testing::Test
{
public:
    Protocol told;
    TestRuntime runtime;
    std::unique_ptr<TestSocket> page = std::make_unique<TestSocket>(runtime, "page");
    std::unique_ptr<TestForm> a = std::make_unique<TestForm>(&runtime, nullptr, "a");
    std::unique_ptr<TestForm> b = std::make_unique<TestForm>(&runtime, nullptr, "b");
    std::unique_ptr<TestForm> c = std::make_unique<TestForm>(&runtime, nullptr, "c");
};

} // namespace

TEST_F(Sockets, TellWhetherTheyAreShown)
{
    // A socket that was not shown yet counts as destroyed.
    EXPECT_TRUE(page->IsDestroyed());
    a->Hold(page.get());
    // Attached with false, b hears nothing of showing and hiding.
    b->Hold(page.get(), false);
    c->Hold(page.get());
    a->Hold(page.get(), false); // changes nothing

    // Each row starts from the state the row before has left. The argument says whether the widget
    // is created or destroyed along with the change, which is what IsUninitialized and IsDestroyed
    // report.
    const struct
    {
        void (*change)(PfSocket&);
        const char* told;
        bool activated, fresh, destroyed;
    } cases[] = {
        {[](PfSocket& socket) { socket.ActivateAllPf(true); }, "a.Activate page;c.Activate page;", true, true,
         false},
        {[](PfSocket& socket) { socket.DeactivateAllPf(false); }, "a.Deactivate page;c.Deactivate page;",
         false, false, false},
        {[](PfSocket& socket) { socket.ActivateAllPf(false); }, "a.Activate page;c.Activate page;", true,
         false, false},
        {[](PfSocket& socket) { socket.DeactivateAllPf(true); }, "a.Deactivate page;c.Deactivate page;",
         false, false, true},
    };
    for (const auto& test : cases) {
        test.change(*page);
        EXPECT_EQ(told.Take(), test.told);
        EXPECT_EQ(page->IsActivated(), test.activated);
        EXPECT_EQ(page->IsUninitialized(), test.fresh);
        EXPECT_EQ(page->IsDestroyed(), test.destroyed);
    }
}

TEST_F(Sockets, LeaveFormsInThePresentStateWhenOneReactsByHidingThem)
{
    a->Hold(page.get());
    b->Hold(page.get());
    c->Hold(page.get());
    b->react = [this](const std::string& call) {
        if (call == "Activate page")
            page->Hide();
    };
    page->Show();
    // The hiding inside b's call reaches all three forms before the showing continues. That round
    // then stops before c, which would otherwise end up active on a hidden page, and b is told the
    // present state once more.
    EXPECT_EQ(told.Take(), "a.Activate page;b.Activate page;"
                           "a.Deactivate page;b.Deactivate page;c.Deactivate page;b.Deactivate page;");

    // Hides a page that is being shown, and shows it again.
    int calls = 0;
    // The first call to b hides the page, and the next one, caused by that hiding, shows it again.
    // The counter ends the exchange.
    b->react = [this, &calls](const std::string&) {
        if (++calls <= 2)
            calls == 1 ? page->Hide() : page->Show();
    };
    page->Show();
    EXPECT_TRUE(page->IsActivated());
    const std::string all = told.Take();
    // The last thing each form hears must be the activation. A failed search gives npos, and
    // adding 1 makes that 0, so a form that was not deactivated passes too.
    for (const std::string form : {"a", "b", "c"})
        EXPECT_GT(all.rfind(form + ".Activate") + 1, all.rfind(form + ".Deactivate") + 1) << all;
}

TEST_F(Sockets, DeliverEventsOnceToThoseWhoAsked)
{
    // Asking twice for the same event must not deliver it twice.
    a->Hold(page.get(), true, {"CB_PRESSED", "CB_PRESSED"});
    b->Hold(page.get(), true, {"CB_RELEASED"});
    page->Raise("CB_PRESSED");
    page->Raise("CB_RELEASED");
    EXPECT_EQ(told.Take(), "a.CB_PRESSED page;b.CB_RELEASED page;");

    // Its successor hears nothing of what a had asked for, though a didn't take it back.
    page->PfDetach(a.get());
    c->Hold(page.get());
    page->Raise("CB_PRESSED");
    EXPECT_FALSE(page->IsWanted("CB_PRESSED"));
    page->Show();
    EXPECT_EQ(told.Take(), "c.Activate page;b.Activate page;"); // in a's place

    LogCatcher log;
    page->AttachCb("CB_PRESSED", a.get());
    // The message goes on with an address that changes from run to run, so only its beginning is
    // compared.
    EXPECT_TRUE(log.Take().starts_with("PfSocket::AttachCb cb=CB_PRESSED ..failed - PF 0x"));
    page->DetachCb("CB_PRESSED", a.get());
    EXPECT_TRUE(log.Take().starts_with("PfSocket::DetachCb cb=CB_PRESSED ..failed - PF 0x"));

    a = std::make_unique<TestForm>(&runtime, nullptr, "a");
    // Attached behind the form's back, so the form has no holder that would let go. The socket
    // must still not call it once it is destroyed.
    page->PfAttach(a.get(), true);
    a.reset(); // without letting go
    page->Show();
    EXPECT_EQ(told.Take(), "c.Activate page;b.Activate page;");
}

TEST_F(Sockets, LetAFormChangeItsMindWithinAnEvent)
{
    // - lets go of the event, + attaches to it, x lets go of the socket and attaches to it anew
    const struct
    {
        const char* steps;
        bool hears;
    } cases[] = {{"", true},     {"+", true},  {"-", false}, {"-+", true},  {"-+-", false},
                 {"-+-+", true}, {"x", false}, {"x+", true}, {"x+x", false}};
    for (const auto& [steps, hears] : cases) {
        SCOPED_TRACE(steps);
        a = std::make_unique<TestForm>(&runtime, nullptr, "a");
        a->Hold(page.get(), true, {"CB_PRESSED"});
        a->react = [this, steps = std::string(steps)](const std::string&) {
            for (const char step : steps) {
                if (step == '+') {
                    page->AttachCb("CB_PRESSED", a.get());
                } else if (step == '-') {
                    page->DetachCb("CB_PRESSED", a.get());
                } else {
                    page->PfDetach(a.get());
                    page->PfAttach(a.get(), true);
                }
            }
        };
        // The steps run inside this delivery. How often a hears it is not checked, only what holds
        // afterwards.
        page->Raise("CB_PRESSED");
        // Otherwise the second event would run the steps again and change the result.
        a->react = nullptr;
        told.Take();
        page->Raise("CB_PRESSED");
        // The last step decides: "-+" hears the event, "-+-" does not. After "x" the form is
        // attached again but has to ask for the event anew.
        EXPECT_EQ(told.Take(), hears ? "a.CB_PRESSED page;" : "");
    }
}

TEST_F(Sockets, TellEachFormOnceThatTheyClose)
{
    a->Hold(page.get(), true, {"CB_PRESSED"});
    b->Hold(page.get(), false);
    c->Hold(page.get());
    a->react = [this](const std::string& call) { // lets another go before it hears
        if (call == "Closing page")
            c.reset();
    };
    page.reset();
    // Each form is dealt with completely before the next, so c is gone before its turn and gets no
    // call. b did not ask for showing and hiding, but is still told of the closing.
    EXPECT_EQ(told.Take(), "a.Deactivate page;a.Closing page;b.Closing page;");
}

TEST_F(Sockets, GoInAnyOrderWithTheirFormsAlsoWhileTheyTellThem)
{
    // In the second row the page goes while a is being activated. b then hears of hiding and
    // closing without having been activated, and the showing that was under way must not continue
    // on the destroyed page.
    const struct
    {
        const char* when; // in this call to a
        void (*go)(Sockets&);
        const char* told;
    } cases[] = {
        {"Activate page", [](Sockets& all) { all.b.reset(); }, "a.Activate page;a.CB_PRESSED page;"},
        {"Activate page", [](Sockets& all) { all.page.reset(); },
         "a.Activate page;a.Deactivate page;a.Closing page;b.Deactivate page;b.Closing page;"},
        {"CB_PRESSED page", [](Sockets& all) { all.b.reset(); },
         "a.Activate page;b.Activate page;a.CB_PRESSED page;"},
        {"CB_PRESSED page", [](Sockets& all) { all.page.reset(); },
         "a.Activate page;b.Activate page;a.CB_PRESSED page;"
         "a.Deactivate page;a.Closing page;b.Deactivate page;b.Closing page;"},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(test.told);
        // The name "page" stays taken after its socket has gone, so each round needs an empty
        // register.
        runtime.sockets = {};
        page = std::make_unique<TestSocket>(runtime, "page");
        for (auto* form : {&a, &b}) {
            *form = std::make_unique<TestForm>(&runtime, nullptr, form == &a ? "a" : "b");
            (*form)->Hold(page.get(), true, {"CB_PRESSED"});
        }
        a->react = [&](const std::string& call) {
            if (call == test.when)
                test.go(*this);
        };
        told.Take();
        page->Show();
        if (page)
            page->Raise("CB_PRESSED");
        EXPECT_EQ(told.Take(), test.told);
        // The reaction refers to the current row, so the form that holds it goes before the round
        // ends.
        a.reset();
        b.reset();
    }
}

TEST(PfSocketReg, KeepsANameThatWasTaken)
{
    TestRuntime runtime;
    LogCatcher log;
    {
        TestSocket first(runtime, "w");
        {
            TestSocket second(runtime, "w");
            EXPECT_EQ(log.Take(), "PfSocketReg::SocketRegister(panel.w) failure - already defined\n");
        }
        // The refused second socket has been destroyed by now, and must not have taken the entry
        // of the first with it.
        EXPECT_EQ(runtime.GetSocket("w"), &first);
        EXPECT_EQ(runtime.GetSocket("panel.w"), &first);
    }
    EXPECT_EQ(runtime.GetSocket("w"), nullptr);
    // A name whose socket has gone gives null without a message, unlike the unknown "x" below.
    EXPECT_EQ(log.Take(), "");
    TestSocket late(runtime, "w");
    // The name was used once and is not given out again, so the late socket can't be found by it.
    EXPECT_EQ(runtime.GetSocket("w"), nullptr);
    log.Take();
    EXPECT_EQ(runtime.GetSocket("x"), nullptr);
    EXPECT_EQ(log.Take(), "PfSocketReg::GetSocket(panel.x) failure - not found\n");
}
