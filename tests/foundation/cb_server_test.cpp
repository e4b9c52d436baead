/*
 * Drives a CbServer through a source and clients that write what happens to them into one shared
 * log, so a single string comparison checks both the calls and their order. An event goes from
 * TriggerEvt of the source through the server to Execute of the attached clients. In the other
 * direction the server tells the source when an event gains its first client or loses its last
 * one. Many tests put a function into a client that changes or deletes the server, its clients or
 * the event's texts while the event is still being told. The last two tests cover the event logger
 * and CbTo.
 */
#include "foundation/cb_server.h"

#include "foundation/foundation_init.h"
#include "support/log_catcher.h"

#include <gtest/gtest.h>

#include <functional>
#include <memory>
#include <utility>

namespace {

// A source of "EV_A" and "EV_B" whose server can be deleted. It records "+EV_A" and "-EV_A".
class Source : public CbSource
{
public:
    explicit Source(std::string& log) : m_log(log) { AddServer(server.get()); }

    void ActivateCallback(const std::string& event) override { m_log += '+' + event + ' '; }
    void DeactivateCallback(const std::string& event) override
    {
        m_log += '-' + event + ' ';
        // This comes last because the function may delete the server that is making this call.
        if (onDeactivate)
            onDeactivate();
    }
    bool CbExists(const std::string& event) override { return event == "EV_A" || event == "EV_B"; }

    std::unique_ptr<CbServer> server = std::make_unique<CbServer>(this);
    std::function<void()> onDeactivate;

private:
    std::string& m_log;
};

// Writes its name, the source and the event to the log, then runs onExecute, through which a test
// acts in the middle of an event.
class Client : public StdCbBase
{
public:
    Client(std::string name, std::string& log) : m_name(std::move(name)), m_log(log) {}

    void Execute(const std::string& source, const std::string& event) override
    {
        m_log += m_name + '(' + source + ',' + event + ") ";
        // The function runs from a copy, since it may set onExecute to nullptr and would otherwise
        // destroy itself while running.
        if (const auto action = onExecute)
            action();
    }

    std::function<void()> onExecute;

private:
    std::string m_name;
    std::string& m_log;
};

class CbServerTest : public testing::Test
{
protected:
    // Empties the log too, so the next check sees only what has happened since this one.
    std::string Log() { return std::exchange(log, ""); }

    // The log is declared first because the source and the clients keep references to it. Members
    // are built in this order and destroyed in reverse.
    std::string log;
    Source source{log};
    // This reference dangles once a test has reset source.server, so such a test must not use it
    // afterwards.
    CbServer& server = *source.server;
    Client one{"1", log}, two{"2", log}, three{"3", log};
};

} // namespace

TEST_F(CbServerTest, TellsTheSourceOfTheFirstAndTheLastClient)
{
    // The third argument puts a client in front when it is true, so two is called before one. The
    // same client may be attached twice and is then called twice, but only the first entry for the
    // event reaches the source.
    server.AttachClt(&one, "EV_A", false);
    server.AttachClt(&two, "EV_A", true);
    server.AttachClt(&one, "EV_A", false);
    EXPECT_EQ(Log(), "+EV_A ");
    source.TriggerEvt("dlg.key", "EV_A");
    source.TriggerEvt("dlg.key", "EV_B");
    EXPECT_EQ(Log(), "2(dlg.key,EV_A) 1(dlg.key,EV_A) 1(dlg.key,EV_A) ");

    server.DetachClt(&one, "EV_A"); // one of its two entries
    // Two isn't attached to EV_B, so this changes nothing and the source hears nothing.
    server.DetachClt(&two, "EV_B");
    EXPECT_TRUE(server.HasClt(&one, "EV_A"));
    server.DetachClt(&two, "EV_A");
    EXPECT_EQ(Log(), "");
    server.DetachClt(&one, "EV_A");
    EXPECT_FALSE(server.HasClt(&one, "EV_A"));
    source.TriggerEvt("dlg.key", "EV_A");
    EXPECT_EQ(Log(), "-EV_A ");
}

TEST_F(CbServerTest, RefusesAnEventThatTheSourceDoesNotKnow)
{
    LogCatcher errors;
    server.AttachClt(&one, "EV_X", false);
    EXPECT_FALSE(server.HasClt(&one, "EV_X"));
    // The pointer printed in the middle differs from run to run, so only the start and the end of
    // the line are compared.
    const std::string line = errors.Take();
    EXPECT_EQ(line.find("CbServer::AttachClt() CbBase="), 0u) << line;
    EXPECT_TRUE(line.ends_with(" EvName= EV_XCbServer::AttachClt() failed - Cb EV_X not supported\n"))
        << line;
}

TEST_F(CbServerTest, HasOneServerPerSource)
{
    CbServer second(&source);
    EXPECT_FALSE(source.AddServer(&second));
    // Removing a server that was never accepted must not free the place of the real one, so the
    // next AddServer is refused as well.
    source.RemoveServer(&second);
    EXPECT_FALSE(source.AddServer(&second));
    source.RemoveServer(&server);
    EXPECT_TRUE(source.AddServer(&second));
    source.RemoveServer(&second);
    // Without a server an event has nobody to go to and must simply return.
    source.TriggerEvt("s", "EV_A");
}

// Requests wait for the end of the outermost event. Nested events reach the clients of the moment.
TEST_F(CbServerTest, KeepsItsClientsWhileAnEventIsTold)
{
    server.AttachClt(&one, "EV_A", false);
    server.AttachClt(&two, "EV_A", false);
    server.AttachClt(&two, "EV_B", false);
    Log();
    one.onExecute = [this] {
        // The nested EV_A below calls this client again. Without this line the function would
        // start over inside itself without end.
        one.onExecute = nullptr;
        server.AttachClt(&three, "EV_A", false);
        server.AttachClt(&three, "EV_B", false);
        server.DetachClt(&two, "EV_A");
        server.DetachClt(&two, "EV_B");
        server.AttachClt(&one, "EV_B", false);
        server.DetachClt(&one, "EV_B");
        // HasClt already answers as if the waiting requests were carried out, though the events
        // below still go to the old clients.
        EXPECT_TRUE(server.HasClt(&three, "EV_A"));
        EXPECT_FALSE(server.HasClt(&two, "EV_A"));
        source.TriggerEvt("inner", "EV_B");
        source.TriggerEvt("inner", "EV_A");
    };
    source.TriggerEvt("outer", "EV_A");
    // The waiting removals come before the additions: EV_B loses two, its last client, and then
    // gains three, hence "-EV_B +EV_B". EV_A keeps one throughout, so the source hears nothing
    // about it. The attaching and detaching of one for EV_B cancel out.
    EXPECT_EQ(Log(), "1(outer,EV_A) 2(inner,EV_B) 1(inner,EV_A) 2(inner,EV_A) 2(outer,EV_A) -EV_B +EV_B ");
    source.TriggerEvt("next", "EV_A");
    source.TriggerEvt("next", "EV_B");
    EXPECT_EQ(Log(), "1(next,EV_A) 3(next,EV_A) 3(next,EV_B) ");
}

TEST_F(CbServerTest, ForgetsClientsThatHaveGone)
{
    auto gone = std::make_unique<Client>("gone", log);
    auto waiting = std::make_unique<Client>("waiting", log);
    server.AttachClt(&one, "EV_A", false);
    server.AttachClt(gone.get(), "EV_A", false);
    server.AttachClt(gone.get(), "EV_B", false);
    Log();
    one.onExecute = [&] {
        server.AttachClt(waiting.get(), "EV_B", false);
        // This client goes while its request still waits, so the request must go with it.
        waiting.reset();
        gone.reset();
    };
    source.TriggerEvt("s", "EV_A");
    EXPECT_EQ(Log(), "1(s,EV_A) ");
    source.TriggerEvt("s", "EV_B");
    // The source learns that EV_B has lost its last client with the next EV_B, not at the moment
    // the client is deleted.
    EXPECT_EQ(Log(), "-EV_B ");
}

// The texts of an event often belong to the object that a client deletes, and so may the server.
TEST_F(CbServerTest, MayBeDeletedDuringAnEvent)
{
    server.AttachClt(&one, "EV_A", false);
    server.AttachClt(&two, "EV_A", false);
    Log();
    auto name = std::make_unique<std::string>("a name too long for the string object itself");
    // The first client destroys the text that the caller passed by reference, yet the second must
    // still receive it whole.
    one.onExecute = [&] { name.reset(); };
    two.onExecute = [this] {
        source.RemoveServer(&server);
        source.server.reset();
    };
    source.TriggerEvt(*name, "EV_A");
    EXPECT_EQ(Log(), "1(a name too long for the string object itself,EV_A) "
                     "2(a name too long for the string object itself,EV_A) ");
}

TEST_F(CbServerTest, MayBeDeletedWhenItsLastClientLeaves)
{
    server.AttachClt(&one, "EV_A", false);
    one.onExecute = [this] {
        server.DetachClt(&one, "EV_A");
        // This request still waits when the removal of one makes the source delete the server. It
        // is dropped with the server, so no second "+EV_A" follows.
        server.AttachClt(&two, "EV_A", false);
    };
    source.onDeactivate = [this] {
        source.RemoveServer(&server);
        source.server.reset();
    };
    source.TriggerEvt("s", "EV_A");
    EXPECT_EQ(Log(), "+EV_A 1(s,EV_A) -EV_A ");
}

TEST_F(CbServerTest, CarriesOutRequestsAfterAClientHasThrown)
{
    server.AttachClt(&one, "EV_A", false);
    one.onExecute = [] { throw 1; };
    // The exception passes through to the caller. The server must still notice that the event is
    // over, or the next request would wait for an end that never comes.
    EXPECT_ANY_THROW(source.TriggerEvt("s", "EV_A"));
    server.AttachClt(&two, "EV_B", false);
    source.TriggerEvt("s", "EV_B");
    EXPECT_EQ(Log(), "+EV_A 1(s,EV_A) +EV_B 2(s,EV_B) ");
}

TEST(EventLogger, CallsItsListenersInOrder)
{
    std::string log;
    Client one("1", log), two("2", log), three("3", log);
    FoundationInit();
    ASSERT_TRUE(pTheEventLogger);
    // Unlike a CbServer, the logger takes a listener once: the second entry of one brings no
    // second call.
    for (Client* listener : {&one, &two, &one})
        pTheEventLogger->AddListener(listener);
    pTheEventLogger->TriggerEvt("s", "EV_A");
    one.onExecute = [&] {
        pTheEventLogger->RemListener(&two);
        pTheEventLogger->AddListener(&three);
    };
    pTheEventLogger->TriggerEvt("s", "EV_B");
    // A removal counts at once, so two misses EV_B, while the new listener three isn't called for
    // the event under way.
    EXPECT_EQ(std::exchange(log, ""), "1(s,EV_A) 2(s,EV_A) 1(s,EV_B) ");

    // The logger is deleted by its own listener here. It must then call nobody else, so three
    // stays silent, and the global pointer is empty afterwards.
    one.onExecute = FoundationDeinit;
    pTheEventLogger->TriggerEvt("s", "EV_A");
    EXPECT_EQ(log, "1(s,EV_A) ");
    EXPECT_FALSE(pTheEventLogger);
}

TEST(CbTo, HandsTheEventToItsOwner)
{
    struct Owner
    {
        void Pressed(const std::string& source, const std::string& event) { told = source + ' ' + event; }
        CbTo<Owner> listener{this, &Owner::Pressed};
        std::string told;
    } owner;
    // The call goes through the base class, as it does from a server, and ends in the member
    // function of the owner.
    StdCbBase& client = owner.listener;
    client.Execute("dlg.key", "CB_PRESSED");
    EXPECT_EQ(owner.told, "dlg.key CB_PRESSED");
}
