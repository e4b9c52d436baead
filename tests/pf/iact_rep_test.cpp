/*
 * Runs an IactRep through short scripts and compares, in exact order, the calls it makes on its
 * owner. Each word of a script becomes an event or a machine's answer; the IactRep calls back into
 * Owner, which notes the call in the Protocol for the test to take. The tables first bring the
 * connection to a state and open the Protocol afterwards. An answer doesn't say what it answers:
 * it belongs to the request that is out, so the order of the words decides what a 0 means.
 */
#include "pf/iact_rep.h"

#include "support/log_catcher.h"
#include "support/protocol.h"
#include "zeq/kernel.h"

#include <gtest/gtest.h>

#include <functional>
#include <sstream>
#include <utility>

namespace {

// Tells the protocol what its connection asks. In one of the calls it can do something itself.
class Owner : public PfCtrlIf
{
public:
    // Steps, separated by blanks: "show" (anew) or "back", "hide" or "gone" (destroyed), "enter" an action,
    // "confirm" one that outlives the widget, "abort" it; "open", "close", "on" and "off" (enabled); "wait" a
    // second; any other word is the machine's answer.
    void Do(const std::string& steps)
    {
        std::istringstream words(steps);
        for (std::string word; words >> word;)
            DoStep(word);
    }
    // The reaction runs inside the first call whose text starts with the given word, so "init"
    // also meets "init anew". Set it after the preparing steps, which could otherwise use it up.
    void React(const std::string& call, std::function<void()> reaction)
    {
        m_call = call;
        m_reaction = std::move(reaction);
    }

    bool asks = true; // there is data to release and to suppress

private:
    void DoStep(const std::string& step)
    {
        if (step == "show" || step == "back")
            m_rep.EvActivate(step == "show");
        else if (step == "hide" || step == "gone")
            m_rep.EvDeactivate(step == "gone");
        else if (step == "enter" || step == "confirm") {
            // Counted first, because EvUser may ask for the action before it returns: with nothing
            // out, "enter" leads to "send" at once.
            ++m_actions;
            m_rep.EvUser(step == "enter" ? WhenHidden::Drop : WhenHidden::Send);
        } else if (step == "abort")
            m_rep.EvActionAbort();
        else if (step == "open")
            m_rep.EvOpen();
        else if (step == "close")
            m_rep.EvClose();
        else if (step == "on" || step == "off")
            m_rep.EvEnableChg(step == "on");
        else if (step == "wait")
            zeq::advance(1000);
        else
            m_rep.EvResponse(static_cast<short>(std::stoi(step)));
    }

    void Tell(const std::string& call)
    {
        Protocol::Add(call);
        // Taken out before it runs, so neither a call from within nor a later one starts it again.
        // With "enter enter" inside "complete", the second "complete 0" just sends the next
        // action.
        if (m_reaction && call.starts_with(m_call))
            std::exchange(m_reaction, nullptr)();
    }
    bool TellAndAnswer(const std::string& call, bool answer)
    {
        Tell(call);
        return answer;
    }

    void DoAbort(IactRep*) override { Tell("abort"); }
    // False means that nothing was asked of the machine, so the connection goes on without waiting
    // for an answer.
    bool DoRelease(IactRep*) override { return TellAndAnswer("release", asks); }
    bool DoSuppress(IactRep*, bool destroyed) override
    {
        return TellAndAnswer(destroyed ? "suppress gone" : "suppress", asks);
    }
    // Hands out one action per call. It notes "send" without Tell, so no reaction can hang on it.
    bool ProcessAction(IactRep*) override
    {
        if (m_actions == 0)
            return false;
        --m_actions;
        Protocol::Add("send");
        return true;
    }
    void DoRegister(IactRep*) override { Tell("register"); }
    void DoEnable(IactRep*) override { Tell("enable"); }
    void DoDisable(IactRep*) override { Tell("disable"); }
    void DoOpen(IactRep*) override { Tell("open"); }
    void DoClose(IactRep*) override { Tell("close"); }
    void DoActionComplete(IactRep*, int result) override { Tell("complete " + std::to_string(result)); }
    void RequestInitData(IactRep*, bool newInit) override { Tell(newInit ? "init anew" : "init"); }
    bool GetEnabled(IactRep*) override
    {
        Protocol::Add("enabled?");
        return true;
    }

    IactRep m_rep{this, nullptr};
    // Entries not sent yet. Neither "hide" nor "abort" lowers the number, so a connection that
    // asks for an entry it should leave alone shows up as an extra "send".
    int m_actions = 0;
    std::string m_call;
    std::function<void()> m_reaction;
};

// The first 0 answers the registration, the second the release.
const std::string kShown = "show open 0 0"; // the steps until data flows

TEST(IactRep, AsksItsOwnerForTheNextStep)
{
    const struct
    {
        // What before causes isn't compared. In the row with "0 back 0 0" the release is out while
        // the widget is already hidden: the first 0 answers it and suppress follows, the second
        // answers that and, after "back", release follows, and the third lets the data flow. It is
        // still "init anew", since the new widget never got its data.
        std::string before, steps, told;
    } cases[] = {
        {"", "open open 0 show 0", "register;open;release;init anew;enabled?;enable;"},
        {"", "show open 0 0", "register;open;release;init anew;enabled?;enable;"},
        {"open 0", "back 0", "release;init;enabled?;enable;"},
        {"open 0 show hide", "0 back 0 0", "suppress;release;init anew;enabled?;enable;"},
        {"open 0 show", "hide 0 0", "suppress;"},
        {kShown, "gone back 0 0", "suppress gone;release;init;enabled?;enable;"},
        {kShown, "off on", "disable;enable;"},
        {kShown, "close 0 open 0 0", "close;disable;register;open;release;init;enabled?;enable;"},
        // Refused by a busy machine: asked again as long as it is wanted. Data needn't be held back.
        {"", "open 7 wait 7 wait 0", "register;register;register;open;"},
        {"", "open 7 close open wait 0", "register;close;disable;register;open;"},
        {"open 0 show", "7 wait 7 wait 0", "release;release;init anew;enabled?;enable;"},
        {"open 0 show", "7 confirm hide 0 0 wait", "send;complete 0;suppress;"},
        {"open 0 show", "hide 7 0 wait", "suppress;"},
        {kShown, "hide 7 wait back 0", "suppress;release;init;enabled?;enable;"},
        // Actions go out one at a time, each answer belongs to the one that is out.
        {kShown, "enter enter enter 0 -3 0", "send;complete 0;send;complete -3;send;complete 0;"},
        {kShown + " enter 0 enter", "abort enter", "abort;send;"},
        {kShown + " enter", "close", "close;disable;"},
        {kShown, "abort", ""},
        // Hidden while an action is out: its answer counts no more, and what the widget lost is fetched.
        {kShown + " enter", "hide 0 0", "suppress;"},
        {kShown + " enter", "gone show 0 0 0", "suppress gone;release;init anew;enabled?;enable;"},
        {kShown + " enter", "hide show abort 0 0", "abort;suppress;release;init anew;enabled?;enable;"},
        {kShown + " enter hide show enter", "0 enter 0 0 0 0",
         "suppress;release;init anew;enabled?;enable;send;complete 0;send;complete 0;"},
        {kShown + " enter hide show 0 0 0 enter", "0 0", "complete 0;"},
        // Entered while the data are being released.
        {"open 0 show", "enter 0", "init anew;enabled?;enable;send;"},
        // Before the registration is answered, only what is confirmed waits. It doesn't wait for an
        // interactor that is closed when the widget goes.
        {"show confirm open", "0 0", "open;release;init anew;enabled?;enable;send;"},
        {"show open confirm", "0 hide 0 0", "open;release;send;complete 0;suppress;"},
        {"show confirm hide open", "0 0 0", "open;send;complete 0;suppress;"},
        {"show open confirm gone", "0 0 0", "open;send;complete 0;suppress gone;"},
        {"show confirm gone show open", "0 0", "open;release;init anew;enabled?;enable;"},
        {"show open confirm close open", "0 0", "open;release;init anew;enabled?;enable;"},
        {"show enter open enter", "0 0", "open;release;init anew;enabled?;enable;"},
        // Confirmed before the widget is hidden: sent before the data are held back, and the answers are
        // heard.
        {kShown + " confirm confirm", "hide 0 3 0", "complete 0;send;complete 3;suppress;"},
        {kShown + " confirm", "gone show 7 0 0",
         "complete 7;suppress gone;release;init anew;enabled?;enable;"},
        {"open 0 show confirm", "hide 0 0 0", "send;complete 0;suppress;"},
        {kShown + " hide show confirm", "hide 0 0 0", "send;complete 0;suppress;"},
        {kShown + " confirm confirm", "hide abort 0 0", "abort;send;complete 0;suppress;"},
        // Entered before the widget was hidden, or after it was hidden again: not sent by itself.
        {kShown + " enter enter hide show", "0 0 0", "suppress;release;init anew;enabled?;enable;"},
        {kShown + " enter enter hide show 0", "hide show 0 0", "release;init anew;enabled?;enable;"},
        {kShown + " enter hide show enter 0", "close open 0 0",
         "close;disable;register;open;release;init anew;enabled?;enable;"},
    };
    for (const auto& [before, steps, told] : cases) {
        SCOPED_TRACE(before + " | " + steps);
        Owner owner;
        owner.Do(before);
        Protocol protocol;
        owner.Do(steps);
        EXPECT_EQ(protocol.Take(), told);
    }
}

// The interface waits for that before it goes.
TEST(IactRep, KnowsWhetherAnEntryIsToBeAnswered)
{
    // The blank at the front parts the steps from kShown. A refusal is an answer too, so "confirm
    // 7" leaves nothing awaited. In "enter confirm 0" the 0 answers the press; the confirmed entry
    // goes out only then and is still awaited.
    const std::pair<const char*, bool> cases[] = {
        {" enter", false},       {" confirm", true},         {" confirm 0", false},
        {" confirm hide", true}, {" confirm hide 0", false}, {" enter confirm 0", true},
        {" confirm 7", false},   {" confirm close", false},  {" confirm abort", false},
    };
    for (const auto& [steps, isAwaited] : cases) {
        SCOPED_TRACE(steps);
        {
            // The question is put to the class, not to one connection, so the owner has to be gone
            // before the last check: an entry whose connection died unanswered must not count any
            // longer.
            Owner owner;
            owner.Do(kShown + steps);
            EXPECT_EQ(IactRep::IsAnyToBeAnswered(), isAwaited);
        }
        EXPECT_FALSE(IactRep::IsAnyToBeAnswered());
    }
}

TEST(IactRep, GoesOnAtOnceWhenNothingHadToBeAsked)
{
    Owner owner;
    owner.asks = false;
    owner.Do("open 0");
    Protocol protocol;
    // The only 0 answers the action. Release and suppress need no answer here, so that 0 leads
    // from suppress straight through to enable. No "complete" is told, because the widget was
    // hidden while the action was out.
    owner.Do("show enter hide show 0");
    EXPECT_EQ(protocol.Take(), "release;init anew;enabled?;enable;send;"
                               "suppress;release;init anew;enabled?;enable;");
}

// An owner may send further events before a call to it has returned. With "hide show" inside
// "init", suppress goes out from within, the outer call still ends with enabled? and enable, and
// the answers then lead through release to a new init.
TEST(IactRep, IsEnteredFromInsideItsOwnCalls)
{
    const struct
    {
        std::string before, call, inside, after, told;
    } cases[] = {
        {"open 0 show", "init", "enter", "0 0", "init anew;send;enabled?;enable;complete 0;"},
        {"open 0 show", "init", "hide show", "0 0 0",
         "init anew;suppress;enabled?;enable;release;init anew;enabled?;enable;"},
        {kShown + " enter", "complete", "enter enter", "0 0", "complete 0;send;complete 0;send;"},
        {kShown + " enter", "complete", "gone show", "0 0 0",
         "complete 0;suppress gone;release;init anew;enabled?;enable;"},
        {kShown + " enter", "complete", "hide show enter", "0 0 0",
         "complete 0;suppress;release;init anew;enabled?;enable;send;"},
        {kShown + " enter", "complete", "hide", "0 0 show 0",
         "complete 0;suppress;release;init anew;enabled?;enable;"},
        {kShown + " enter", "complete", "abort enter", "0 0", "complete 0;abort;send;complete 0;"},
        {kShown + " enter hide show enter", "init", "enter", "0 0 0",
         "suppress;release;init anew;send;enabled?;enable;"},
        {kShown + " enter", "complete", "close enter", "0", "complete 0;close;disable;"},
    };
    for (const auto& [before, call, inside, after, told] : cases) {
        SCOPED_TRACE(call + ": " + inside);
        Owner owner;
        owner.Do(before);
        owner.React(call, [&owner, &inside = inside] { owner.Do(inside); });
        Protocol protocol;
        owner.Do(after);
        EXPECT_EQ(protocol.Take(), told);
    }
}

TEST(IactRep, HoldsDataBackUntilReleasedAndFromTheAnsweredSuppress)
{
    Owner owner;
    // A second connection that calls the same owner and is driven by hand; the owner's own one
    // gets no event here.
    IactRep rep(&owner, nullptr);
    EXPECT_TRUE(rep.IsSuppressed());
    rep.EvOpen();
    rep.EvResponse(0);
    rep.EvActivate(true);
    EXPECT_TRUE(rep.IsSuppressed());
    rep.EvResponse(0);
    EXPECT_FALSE(rep.IsSuppressed());
    rep.EvDeactivate(false);
    // Data may still come until the machine has answered the suppress.
    EXPECT_FALSE(rep.IsSuppressed());
    rep.EvResponse(0);
    EXPECT_TRUE(rep.IsSuppressed());
}

TEST(IactRep, ReportsTheFirstRefusalOfAllButActions)
{
    Owner owner;
    {
        LogCatcher log; // a machine may refuse for ever
        // Three refusals of the registration give one line and two of the release another, as each
        // wait only brings the same request again. The 0 between them grants the registration.
        owner.Do("show open 7 wait 7 wait 7 wait 0 7 wait 7 wait");
        EXPECT_EQ(log.Take(),
                  "IfResponse failure(val = 7 state = 1)\nIfResponse failure(val = 7 state = 2)\n");
        // The last wait has asked for the release once more. Closing gives that up, so the two
        // zeros of kShown meet a new registration and its release.
        owner.Do("close");
    }
    owner.Do(kShown);
    Protocol protocol;
    LogCatcher log;
    // The first 3 comes while no action is out: it is logged, and the owner hears nothing. The
    // second answers the action, so it reaches the owner and stays out of the log.
    owner.Do("3 enter 3");
    EXPECT_EQ(log.Take(), "IfResponse failure(val = 3 state = 5)\n");
    EXPECT_EQ(protocol.Take(), "send;complete 3;");
}

} // namespace
