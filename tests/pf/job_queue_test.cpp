/*
 * Checks in which order a JobQueue sends its jobs, which job an answer goes to, and what becomes
 * of jobs that are deleted, refused or repeated. Owner joins a real connection to the queue: the
 * connection asks for the next action, the queue prepares and sends a job through Owner, and the
 * answer comes back the same way to complete it. Some tests leave out the connection and call
 * ProcessAction and DoActionComplete themselves. Adding a job doesn't send it; that takes
 * ProcessAction or Signal.
 */
#include "pf/job_queue.h"

#include "pf/connection.h"
#include "support/log_catcher.h"
#include "support/protocol.h"
#include "zeq/kernel.h"

#include <gtest/gtest.h>

#include <functional>

namespace {

// Jobs go by their items' names. Names with an "x" are not shown: they are left out before sending. The
// connection is open.
class Owner : public JobOwner, private ConnectionOwner
{
public:
    Owner() : ConnectionOwner("Owner", "")
    {
        // Done in the body, when the queue exists, since the connection may call back at once. The
        // 0 grants the registration; the release needs no answer, as DoRelease returns false.
        connection.EvOpen();
        connection.EvResponse(0);
        connection.EvActivate(true);
    }
    void Add(const std::string& names, Job_t::Kind kind = Job_t::GetVal)
    {
        Mstr list;
        const Str text(names);
        mstr_from_str(&list, &text);
        queue.Add(std::make_unique<Job_t>(kind, nullptr, Str(), false, false, ItemInslist(list)));
    }
    std::string Waiting() const
    {
        std::string all;
        // The predicate is never met, so Has visits every job. The one that is out is listed too,
        // until it is answered or deleted.
        queue.Has([&](const Job_t& job) {
            all += Names(job) + ';';
            return false;
        });
        return all;
    }

    IactRep connection{this, nullptr};
    JobQueue queue{this, connection};
    std::function<void()> whenComplete = [] {};

private:
    void DoRegister(IactRep*) override {}
    bool DoRelease(IactRep*) override { return false; }
    bool GetEnabled(IactRep*) override { return true; }
    bool ProcessAction(IactRep*) override { return queue.ProcessAction(); }
    void DoActionComplete(IactRep*, int code) override { queue.DoActionComplete(code); }

    static std::string Names(const Job_t& job) { return Str(job.getItemlist()); }

    bool PrepareJob(Job_t& job) override
    {
        std::erase_if(job.items, [](const Strpair& item) { return ToString(item.first).starts_with('x'); });
        // A job left without items is dropped unsent, and the queue goes on to the next.
        return !job.items.empty();
    }
    void SendJob(const Job_t& job) override { Protocol::Add("send " + Names(job)); }
    void CompleteJob(const Job_t& job, int code) override
    {
        // Runs before the names are read, so a queue that freed the job during DeleteAll would be
        // caught here.
        whenComplete();
        Protocol::Add(Names(job) + " got " + std::to_string(code)); // the job still lives
    }
};

TEST(JobQueue, SendsOneAfterAnother)
{
    Protocol protocol;
    Owner owner;
    for (const char* names : {"a,x1,b", "x2", "x3", "c"})
        owner.Add(names);
    EXPECT_FALSE(owner.queue.DoActionComplete(1)); // nothing was sent
    // Two rounds: the first sends "a,b", the second passes over x2 and x3 to "c", and the third
    // call finds nothing and returns false.
    while (owner.queue.ProcessAction())
        EXPECT_TRUE(owner.queue.DoActionComplete(5));
    EXPECT_EQ(protocol.Take(), "send a,b;a,b got 5;send c;c got 5;");
    EXPECT_FALSE(owner.queue.DoActionComplete(1));
}

TEST(JobQueue, GivesAnAnswerToNoOtherJobThanItsOwn)
{
    const auto isSelect = [](const Job_t& job) { return job.kind == Job_t::Select; };
    const struct
    {
        const char* name;
        // Runs while "a" is out. Delete removes the jobs that match, whereas Clean keeps them. A
        // plain Clean drops those waiting but leaves "a" in its place until its answer has come,
        // which is then told to nobody; "d" must not get it.
        std::function<void(Owner&)> meanwhile;
        const char *waiting, *told;
    } cases[] = {
        {"its kind is deleted", [&](Owner& owner) { owner.queue.Delete(isSelect); }, "b;", "send b;"},
        {"all are deleted, a new one comes",
         [](Owner& owner) {
             owner.queue.DeleteAll();
             owner.Add("d");
         },
         "d;", "send d;"},
        {"it is cancelled, a new one comes",
         [](Owner& owner) {
             owner.queue.Clean();
             owner.Add("d");
         },
         "a;d;", "send d;"},
        {"it stays with others of its kind",
         [&](Owner& owner) {
             owner.queue.Clean(isSelect);
             owner.Add("d");
         },
         "a;c;d;", "a got 0;send c;"},
    };
    for (const auto& [name, meanwhile, waiting, told] : cases) {
        SCOPED_TRACE(name);
        Owner owner;
        owner.Add("a", Job_t::Select);
        owner.Add("b");
        owner.Add("c", Job_t::Select);
        owner.queue.ProcessAction();
        Protocol protocol;
        meanwhile(owner);
        EXPECT_EQ(owner.Waiting(), waiting);
        owner.queue.DoActionComplete(0);
        owner.queue.ProcessAction();
        EXPECT_EQ(protocol.Take(), told);
    }
}

TEST(JobQueue, AsksAgainWhatABusyMachineHasRefused)
{
    LogCatcher log;
    Protocol protocol;
    Owner owner;
    const auto answer = [&](short code) {
        owner.connection.EvResponse(code);
        return protocol.Take();
    };
    const auto after = [&](int ms) {
        zeq::advance(ms);
        return protocol.Take();
    };
    owner.Add("a");
    owner.Add("b", Job_t::GetState);
    owner.Add("press", Job_t::Select);
    owner.queue.Signal();
    EXPECT_EQ(answer(7), "send a;a got 7;send b;");
    EXPECT_EQ(answer(7), "b got 7;send press;");
    EXPECT_EQ(after(900) + answer(7), "press got 7;"); // which answers the operator
    owner.Add("c");
    owner.queue.Signal();
    // The refused queries don't hold up the queue: "c" passes them while they wait out their
    // second.
    EXPECT_EQ(answer(0), "send c;c got 0;");

    // 900 and 100 ms make up the second since the refusals, so "a" is due again, and "b" after it.
    EXPECT_EQ(after(100), "send a;");
    EXPECT_EQ(answer(0), "a got 0;send b;");
    EXPECT_EQ(answer(7), "b got 7;");
    // A new change is asked for at once, without waiting for the second to pass.
    owner.Add("b", Job_t::GetState); // it has changed
    owner.queue.Signal();
    EXPECT_EQ(answer(7), "send b;b got 7;");
    owner.queue.LeavePage();
    EXPECT_EQ(after(2000), "");
    EXPECT_EQ(log.Take(), "JobQueue[]: query refused (val = 7)\n"); // once: a machine may refuse for ever
}

// A machine may refuse for ever, and report a change of some items every moment.
TEST(JobQueue, KeepsOneRefusedQueryForAnItem)
{
    const LogCatcher log;
    Owner owner;
    for (const char* names : {"a,b,c", "c", "b,d", "a,b", "b,e", "a,b"}) {
        owner.Add("a");
        owner.Add(names, Job_t::GetState);
        owner.queue.Signal();
        owner.connection.EvResponse(7);
        owner.connection.EvResponse(7);
    }
    // Of the refused queries of one kind, a newer one takes its items from the older: "b,d"
    // shrinks to "d" and "b,e" to "e". The two left with "a" differ in kind, GetVal and GetState.
    EXPECT_EQ(owner.Waiting(), "c;d;e;a;a,b;");
}

// A machine may report changes faster than it answers: what the operator wants must not wait for them all.
TEST(JobQueue, AsksForEachChangeOnceWhileItWaits)
{
    Owner owner;
    for (int change = 0; change < 3; ++change) {
        owner.Add("a", Job_t::GetState);
        owner.Add("a,b", Job_t::GetState);
        owner.Add("b,a", Job_t::GetState);
        owner.Add("a", Job_t::GetValRefresh);
        owner.Add("press", Job_t::Select);
        if (change == 0)
            owner.queue.ProcessAction(); // what is out may miss the next change
    }
    // The first "a" is out, so the second change adds another behind the press; the third finds
    // that one waiting and adds none. Only the same items in the same order count as equal, hence
    // both "a,b" and "b,a". Presses are never merged.
    EXPECT_EQ(owner.Waiting(), "a;a,b;b,a;a;press;a;press;press;");

    // A new item has its widget only when its values have come.
    owner.Add("new", Job_t::GetVal);
    // An equal query waits already, but ahead of "new"; this one has to come after it.
    owner.Add("a", Job_t::GetState);
    EXPECT_TRUE(owner.Waiting().ends_with("new;a;"));
}

TEST(JobQueue, LetsGoOfAllWhenNoneIsOut)
{
    Owner owner;
    owner.Add("a");
    owner.Add("b");
    // Unlike a job that is out, none of these has an answer to wait for, so nothing stays behind.
    owner.queue.Clean();
    EXPECT_TRUE(owner.queue.IsEmpty());
}

TEST(JobQueue, NarrowsTheQueriesThatWait)
{
    Owner owner;
    owner.Add("a,b");
    owner.queue.ProcessAction(); // is out
    owner.Add("a,b");
    owner.Add("b", Job_t::GetState);
    owner.Add("b", Job_t::Select);
    owner.Add(""); // about no item
    owner.queue.KeepItems([](const str& item) { return ToString(item) == "a"; });
    // The first "a,b" is out and stays whole, the waiting one loses "b", and the state query for
    // "b" goes altogether. The press on "b" stays, as it is no query, and so does the job that
    // never had an item.
    EXPECT_EQ(owner.Waiting(), "a,b;a;b;;");
}

TEST(JobQueue, ForgetsWhatALockedMachineDoesNotTake)
{
    Owner owner;
    owner.Add("all", Job_t::SelAll);
    owner.Add("value", Job_t::GetVal);
    owner.Add("press", Job_t::Select);
    owner.Add("cursor", Job_t::Cursor);
    owner.Add("move", Job_t::UpdateVal);
    owner.Add("state", Job_t::GetState);
    owner.queue.DeleteActions();
    EXPECT_EQ(owner.Waiting(), "value;cursor;state;");
}

TEST(JobQueue, MayChangeWhileAJobIsCompleted)
{
    const struct
    {
        const char* name;
        // Runs inside CompleteJob, when "a" is still listed. Afterwards the queue may remove "a"
        // only, not whatever comes first by then: in the last row that would be "c".
        std::function<void(Owner&)> inside;
        const char* left;
    } cases[] = {
        {"asks", [](Owner& owner) { EXPECT_EQ(owner.Waiting(), "a;b;"); }, "b;"},
        {"empties", [](Owner& owner) { owner.queue.DeleteAll(); }, ""},
        {"replaces",
         [](Owner& owner) {
             owner.queue.DeleteAll();
             owner.Add("c");
         },
         "c;"},
    };
    for (const auto& [name, inside, left] : cases) {
        SCOPED_TRACE(name);
        Owner owner;
        owner.Add("a");
        owner.Add("b");
        owner.queue.ProcessAction();
        owner.whenComplete = [&owner, &inside = inside] { inside(owner); };
        Protocol protocol;
        owner.queue.DoActionComplete(0);
        EXPECT_EQ(protocol.Take(), "a got 0;");
        EXPECT_EQ(owner.Waiting(), left);
    }
}

} // namespace
