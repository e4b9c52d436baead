/*
 * Drives StateMachine with small textual definitions and checks the exact order of what it does.
 * Owner feeds the sections to its machine and is also the interface object that the machine calls
 * back; it joins actions, pushes and pops in one string that the tests compare. Sections are
 * defined first, then Run or Start enters the start cluster, then Trigger sends events. Effects
 * tied to actions raise further events or throw, which gives moves inside moves and faults
 * halfway.
 */
#include "shell/state_machine.h"

#include "foundation/exceptions.h"
#include "foundation/logger.h"
#include "shell/sm_if_obj.h"
#include "support/log_catcher.h"

#include <gtest/gtest.h>

#include <functional>
#include <map>
#include <sstream>

namespace {

// Owns a machine and writes down what it is told: +A and -  for clusters, actions as they stand. The
// definition has one section a line: its name, a cluster's name, and entries as key=value.
class Owner : public SmIfObj
{
public:
    explicit Owner(const std::string& definition = "")
    {
        // Attached before the sections are read, because closing a transition's section asks the
        // interface object for the event and is refused if that fails.
        machine.AttachIfObj(this);
        EXPECT_TRUE(Define(definition));
    }
    ~Owner() override { machine.DetachIfObj(this); }

    // False when a section was refused.
    bool Define(const std::string& definition)
    {
        bool isAccepted = true;
        std::istringstream lines(definition);
        for (std::string line; std::getline(lines, line);) {
            std::istringstream words(line);
            std::string section, name;
            if (!(words >> section))
                continue;
            if (section == "CLUSTER")
                words >> name;
            if (!machine.StartSection(section, name))
                continue;
            for (std::string entry; words >> entry;) {
                // Cut at the first =, so a value may hold another one. A word without = would
                // become key and value alike, since npos + 1 wraps to 0.
                const auto assign = entry.find('=');
                machine.NewProp(entry.substr(0, assign), entry.substr(assign + 1));
            }
            isAccepted &= machine.StopSection();
        }
        return isAccepted;
    }

    // What the event made the machine do; "unheard" if it took no transition.
    std::string Trigger(const std::string& event)
    {
        told.clear();
        return machine.TriggerEvent(event) ? told : told + "unheard";
    }

    void ExecuteAction(const std::string& left, const std::string& value) override
    {
        // Written down before the effect runs, so what a nested event does stands behind the
        // action that raised it.
        told += left + ":" + value + " ";
        if (const auto effect = effects.find(left); effect != effects.end())
            effect->second();
    }
    void PushCluster(const std::string& cluster) override
    {
        told += "+" + cluster + " ";
        clusters.push_back(cluster);
    }
    void PopCluster() override
    {
        told += "- ";
        // A move inside a move can pop more than the list holds: when the outer move has left only
        // S, the inner one still pops three times.
        if (!clusters.empty())
            clusters.pop_back();
    }
    bool AttachEvent(const std::string& event) override
    {
        ++attached[event];
        return event != "unknown";
    }
    void DetachEvent(const std::string& event) override { --attached[event]; }
    std::string EvaluateExpr(const std::string& expr) override
    {
        // @x stands for values["x"], other text for itself. A value that was never set comes out
        // empty, which is why @x,,OP_EQUAL holds until a test sets x.
        return expr.starts_with('@') ? values[expr.substr(1)] : expr;
    }

    std::string told;
    std::vector<std::string> clusters; // the active ones, as the machine has told them
    std::map<std::string, int> attached;
    std::map<std::string, std::string> values;
    std::map<std::string, std::function<void()>> effects; // what an action does, by its left part
    // Last of the members, so it is destroyed before those that the callbacks write to.
    StateMachine machine{"app"};
};

// S holds A and C, A holds A1 and A2; B and D, which holds D1, stand beside S.
constexpr char kTree[] = R"(
    CLUSTER A1 entry_action=in:A1 exit_action=out:A1
    CLUSTER A2 entry_action=in:A2 exit_action=out:A2
    CLUSTER A  entry_action=in:A  exit_action=out:A child=A1;A2 default=A1
    CLUSTER C  entry_action=in:C  exit_action=out:C
    CLUSTER S  entry_action=in:S  exit_action=out:S child=A;C default=A startcluster=S_YES
    CLUSTER B  entry_action=in:B  exit_action=out:B
    CLUSTER D1
    CLUSTER D  child=D1 default=D1
    TRANSITION sm_event=toA2 old_cluster=A1 new_cluster=A2
    TRANSITION sm_event=toB old_cluster=S new_cluster=B
)";

using Clusters = std::vector<std::string>;

} // namespace

TEST(StateMachine, StartsOnceInTheFirstStartClusterByName)
{
    Owner owner(kTree);
    owner.Define("CLUSTER Z startcluster=S_YES");
    EXPECT_EQ(owner.Trigger("toB"), "unheard");

    owner.machine.Run();
    EXPECT_EQ(owner.told, "+S in:S +A in:A +A1 in:A1 ");
    owner.told.clear();
    owner.machine.Start();
    EXPECT_EQ(owner.told, "");
}

TEST(StateMachine, MovesLeaveAndEnterWhatLiesBetween)
{
    // Run follows the defaults S, A, A1, so a source such as S or A is a parent of the active
    // cluster. In the history rows that start from B, A2 was the last one active in S: S.history
    // brings back A alone, which opens its default A1, while A.history and S.deep_history lead
    // down to A2.
    const struct
    {
        const char* before; // events that lead to the source
        const char* source;
        const char* target;
        // On the way out the exit action comes before the pop, on the way in the push before the
        // entry action. The transition's own action runs between the two.
        const char* told;
    } cases[] = {
        {"", "A1", "A1", "do:it "},                    // no change of state
        {"", "A1", "A2", "out:A1 - do:it +A2 in:A2 "}, // sibling
        {"", "A", "A2", "out:A1 - do:it +A2 in:A2 "},  // direct child of the source
        {"", "S", "A2", "out:A1 - out:A - out:S - do:it +S in:S +A in:A +A2 in:A2 "}, // grandchild
        {"", "A", "C", "out:A1 - out:A - do:it +C in:C "},                            // sibling of the parent
        {"", "A1", "S", "out:A1 - out:A - out:S - do:it +S in:S +A in:A +A1 in:A1 "},
        {"", "A1", "A.history", "do:it "}, // it is there already
        {"toA2 toB", "B", "S", "out:B - do:it +S in:S +A in:A +A1 in:A1 "},
        {"toA2 toB", "B", "S.history", "out:B - do:it +S in:S +A in:A +A1 in:A1 "},
        {"toA2 toB", "B", "A.history", "out:B - do:it +S in:S +A in:A +A2 in:A2 "},
        {"toA2 toB", "B", "S.deep_history", "out:B - do:it +S in:S +A in:A +A2 in:A2 "},
        {"", "S", "D.history", "out:A1 - out:A - out:S - do:it +D +D1 "}, // it was never left
        {"toB", "B", "A2", "out:B - do:it +S in:S +A in:A +A2 in:A2 "},
    };
    for (const auto& [before, source, target, told] : cases) {
        SCOPED_TRACE(std::string(before) + ": " + source + " to " + target);
        // History and the active cluster outlast a move, so each row needs a machine of its own.
        Owner owner(kTree);
        owner.Define(std::string("TRANSITION sm_event=go action=do:it old_cluster=") + source +
                     " new_cluster=" + target);
        owner.machine.Run();
        std::istringstream events(before);
        for (std::string event; events >> event;)
            owner.Trigger(event);
        EXPECT_EQ(owner.Trigger("go"), told);
    }
}

TEST(StateMachine, TakesTheFirstBranchThatHolds)
{
    // Conditions are tried in order. With x = 3 neither 1 nor 2 fits, so A1's next transition on
    // go is asked, and as 3 is not 4 it leads to B.
    const struct
    {
        const char* value;
        const char* told;
    } cases[] = {
        {"1", "out:A1 - do:1 +A2 in:A2 "},
        {"2", "out:A1 - out:A - do:2 +C in:C "},             // leaves more than the first branch would
        {"3", "out:A1 - out:A - out:S - do:other +B in:B "}, // the next transition on the event
        {"4", "do:parent "},                                 // the parent's
    };
    for (const auto& [value, told] : cases) {
        SCOPED_TRACE(value);
        Owner owner(kTree);
        // The parent's transition is defined first and still comes last: with x = 4 the three of
        // A1 fail, so S is asked. Its target A1 is active already, hence the action alone.
        owner.Define("TRANSITION sm_event=go old_cluster=S new_cluster=A1 action=do:parent\n"
                     "TRANSITION sm_event=go old_cluster=A1"
                     " condition=@x,1,OP_EQUAL new_cluster=A2 action=do:1"
                     " condition=@x,2,OP_EQUAL new_cluster=C action=do:2\n"
                     "TRANSITION sm_event=go old_cluster=A1 new_cluster=C"
                     " condition=@x,4,OP_NOT_EQUAL new_cluster=B action=do:other\n"
                     "TRANSITION sm_event=go old_cluster=A1 new_cluster=C condition=@x,4,OP_SAME");
        owner.values["x"] = value;
        owner.machine.Run();
        EXPECT_EQ(owner.Trigger("go"), told);
    }
}

TEST(StateMachine, LeavesAClusterAtOnceByATransientTransition)
{
    Owner owner(kTree);
    owner.Define(R"(
        TRANSITION sm_event=TRANSIENT old_cluster=A2 condition=@x,1,OP_EQUAL new_cluster=C action=do:own
        TRANSITION sm_event=TRANSIENT old_cluster=A condition=@x,2,OP_EQUAL new_cluster=B action=do:parent
        TRANSITION sm_event=TRANSIENT old_cluster=C new_cluster=B
    )");
    // TRANSIENT is no event from outside, so the interface object is never asked to attach it.
    EXPECT_EQ(owner.attached.count("TRANSIENT"), 0u);
    owner.values["x"] = "2"; // A1 has no transient transition, so nobody asks its parent
    owner.machine.Run();

    const std::string toA2 = "out:A1 - +A2 in:A2 ";
    // In A2 its own condition fails, as x is 2 and not 1, so that of its parent A is tried and
    // leads to B.
    EXPECT_EQ(owner.Trigger("toA2"), toA2 + "out:A2 - out:A - out:S - do:parent +B in:B ");

    Owner chained(kTree);
    chained.Define(R"(
        TRANSITION sm_event=TRANSIENT old_cluster=A2 new_cluster=C
        TRANSITION sm_event=TRANSIENT old_cluster=C new_cluster=B
    )");
    chained.machine.Run();
    EXPECT_EQ(chained.Trigger("toA2"), toA2 + "out:A2 - out:A - +C in:C out:C - out:S - +B in:B ");
    EXPECT_EQ(chained.clusters, Clusters{"B"});
}

TEST(StateMachine, AnEventInsideAMoveMeetsTheClusterThatIsBeingLeft)
{
    // It selects another branch of the transition that is under way. The outer move ends last.
    Owner owner(kTree);
    owner.Define("TRANSITION sm_event=go old_cluster=A1"
                 " condition=@x,,OP_EQUAL new_cluster=C action=raise:go action=do:rest"
                 " condition=@x,1,OP_EQUAL new_cluster=B action=do:inner");
    // With x set to 1 the first branch fails and the second holds when A1 is asked again, although
    // its exit action has already run.
    owner.effects["raise"] = [&] {
        owner.values["x"] = "1";
        owner.machine.TriggerEvent("go");
    };
    owner.machine.Run();
    // The outer move pops A1 and A, the inner one pops three times and pushes B, then the outer
    // one adds C. The owner now holds B and C, so both are popped and S and C pushed anew, without
    // their actions.
    EXPECT_EQ(owner.Trigger("go"), "out:A1 - out:A - raise:go "
                                   "out:A1 - out:A - out:S - do:inner +B in:B "
                                   "do:rest +C in:C "
                                   "- - +S +C "); // no trace of the inner move stays
    EXPECT_EQ(owner.clusters, (Clusters{"S", "C"}));

    // The same list, run inside itself.
    Owner twice(kTree);
    twice.Define(
        "TRANSITION sm_event=go old_cluster=A1 new_cluster=A1 action=do:1 action=raise:go action=do:2");
    int events = 0;
    twice.effects["raise"] = [&] {
        // Only the first raise sends an event, so the list nests once: the inner run reaches its
        // do:2 before the outer one does.
        if (++events == 1)
            twice.machine.TriggerEvent("go");
    };
    twice.machine.Run();
    EXPECT_EQ(twice.Trigger("go"), "do:1 raise:go do:1 raise:go do:2 do:2 ");
}

TEST(StateMachine, EndlessMovesEndWithOneErrorLine)
{
    // The first definition raises twice on each level, so giving up just the innermost move would
    // let the number of moves double from level to level; the whole chain has to end. The second
    // is a ring of transient transitions between C and B.
    for (const char* definition : {
             "TRANSITION sm_event=go old_cluster=S new_cluster=S action=raise:go action=raise:go",
             "TRANSITION sm_event=go old_cluster=S new_cluster=C\n"
             "TRANSITION sm_event=go old_cluster=B new_cluster=C\n"
             "TRANSITION sm_event=TRANSIENT old_cluster=C new_cluster=B\n"
             "TRANSITION sm_event=TRANSIENT old_cluster=B new_cluster=C",
         }) {
        SCOPED_TRACE(definition);
        Owner owner(kTree);
        owner.Define(definition);
        owner.effects["raise"] = [&] { owner.machine.TriggerEvent("go"); };
        owner.machine.Run();
        for (int event = 0; event < 2; ++event) { // the interface goes on
            LogCatcher log;
            // Wherever the ring has stopped, the second event finds a transition: B has its own,
            // and C gets that of its parent S.
            owner.Trigger("go");
            EXPECT_EQ(log.Take(), "Cluster::Move failed - more than 100 nested moves\n");
        }
    }
}

TEST(StateMachine, AFaultEndsTheStartOfTheRunTimeButNothingLater)
{
    Owner app(kTree);
    app.Define("TRANSITION sm_event=go old_cluster=S condition=@x,1,OP_EQUAL new_cluster=B"
               " condition=@x,,OP_EQUAL new_cluster=Nowhere");
    Owner unstartable("CLUSTER A");
    const std::string starter = "CLUSTER A startcluster=S_YES entry_action=start:app";
    LogCatcher errors(std::cerr);

    app.machine.Run();
    // Empty and not "unheard": with x unset the branch to Nowhere is taken, but the missing target
    // stops it before a cluster is left or an action runs.
    EXPECT_EQ(app.Trigger("go"), "");
    EXPECT_EQ(errors.Take(), "StateMachine: GetCluster:  Nowhere missing in state machine ->app<-\n");
    EXPECT_EQ(app.Trigger("toA2"), "out:A1 - +A2 in:A2 ");

    app.effects["in"] = [] { throw ExSwNoMem("test"); };
    app.Trigger("toB"); // fails when it has left all clusters
    EXPECT_EQ(errors.Take(), "ShadeWindow: Out of Mem in ->test<- in state machine ->app<-\n");
    // The three pops are made good: the owner's list is back to what it was before toB.
    EXPECT_EQ(app.clusters, (Clusters{"S", "A", "A2"}));
    app.effects.clear();

    Owner later(starter);
    // The fault of one machine inside the entry action of another is printed, and the outer start
    // still finishes in A.
    later.effects["start"] = [&] { unstartable.machine.Run(); };
    later.machine.Run();
    EXPECT_EQ(errors.Take(), "StateMachine: Start cluster  missing in state machine ->app<-\n");
    EXPECT_EQ(later.clusters, Clusters{"A"});

    Owner runTime(starter);
    runTime.effects["start"] = [&] { app.machine.TriggerEvent("go"); };
    // Under Start, unlike under Run, the fault leaves as an exception and prints nothing, even
    // though an event of another machine caused it. Once Start has ended, the same event gives an
    // error line again.
    EXPECT_THROW(runTime.machine.Start(), ExSmMissing);
    EXPECT_EQ(errors.Take(), "");
    EXPECT_EQ(app.Trigger("go"), "");
    EXPECT_EQ(errors.Take(), "StateMachine: GetCluster:  Nowhere missing in state machine ->app<-\n");
}

TEST(StateMachine, RefusesFaultySectionsWithAnErrorLine)
{
    const struct
    {
        const char* section;
        const char* reason;
    } cases[] = {
        {"CLUSTER", "State with empty name found"},
        {"CLUSTER S child=B default=B", "State S already defined"},
        {"TRANSITION sm_event=e old_cluster=S", "NewState empty in Transition"},
        {"TRANSITION sm_event=e old_cluster=S new_cluster=X.history", "NewState with name X not found"},
        {"TRANSITION sm_event=e old_cluster=S new_cluster=B.hist", "Component hist missing in state B"},
        {"TRANSITION sm_event=e old_cluster=X new_cluster=B", "OldState with name X not found"},
        {"TRANSITION sm_event=unknown old_cluster=A1 new_cluster=B", "Event unknown not found"},
    };
    // One owner for the whole table, so that anything a refused section left behind would show in
    // the moves below.
    Owner owner(kTree);
    for (const auto& [section, reason] : cases) {
        LogCatcher log;
        EXPECT_FALSE(owner.Define(section));
        EXPECT_EQ(log.Take(), std::string("StateMachine::StopSection() - ") + reason + "\n");
    }

    // They leave no trace: B, for one, has got no parent.
    owner.machine.Run();
    EXPECT_EQ(owner.Trigger("unknown"), "unheard");
    EXPECT_EQ(owner.Trigger("toB"), "out:A1 - out:A - out:S - +B in:B ");
}

TEST(StateMachine, ThrowsOnFaultyEntries)
{
    const struct
    {
        const char* section;
        const char* printed;
    } cases[] = {
        {"CLUSTER X default=Y", "GetCluster:  Y missing"},
        {"CLUSTER X child=A;Y", "GetCluster:  Y missing"},
        {"CLUSTER X child=", "Default Cluster in State X missing"},
        {"TRANSITION condition=a,b", "Transition::CondExec::SetCondition() failed -- needs 3 values"},
        {"TRANSITION condition=a,b,OP_EQUAL,",
         "Transition::CondExec::SetCondition() failed -- needs 3 values"},
    };
    for (const auto& [section, printed] : cases) {
        SCOPED_TRACE(section);
        // The exception breaks Define off in the middle of a section, so no machine is used for a
        // second row.
        Owner owner(kTree);
        LogCatcher errors(std::cerr);
        try {
            owner.Define(section);
            ADD_FAILURE() << "accepted";
        } catch (const FatalException& error) {
            error.Print();
        }
        EXPECT_EQ(errors.Take(), std::string("StateMachine: ") + printed + "\n");
    }

    StateMachine machine("app");
    EXPECT_FALSE(machine.StartSection("DLG_LIST_START", ""));
    EXPECT_THROW(machine.NewProp("a", "b"), ExSmMismatch);
}

TEST(StateMachine, DetachesEveryEventThatItAttached)
{
    Owner owner;
    {
        // Ends with the block while the owner lives on, so its destructor alone has to give back
        // the events, e twice and f once.
        StateMachine machine("other");
        EXPECT_TRUE(machine.AttachIfObj(&owner));
        EXPECT_FALSE(machine.AttachIfObj(&owner));
        machine.StartSection("CLUSTER", "A");
        machine.StopSection();
        for (const char* event : {"e", "e", "f", "TRANSIENT"}) {
            machine.StartSection("TRANSITION", "");
            machine.NewProp("sm_event", event);
            machine.NewProp("old_cluster", "A");
            machine.NewProp("new_cluster", "A");
            EXPECT_TRUE(machine.StopSection());
        }
        EXPECT_EQ(owner.attached, (std::map<std::string, int>{{"e", 2}, {"f", 1}}));
    }
    EXPECT_EQ(owner.attached, (std::map<std::string, int>{{"e", 0}, {"f", 0}}));
}

TEST(StateMachine, KeepsTypedKeysOutOfTheDebugLog)
{
    Owner owner("CLUSTER A startcluster=S_YES entry_action=d.w.AN_POS:1,2 entry_action=d.w.CN_KEY_T:q");
    LogCatcher log;
    DbgLog().Enable(true);
    owner.machine.Run();
    DbgLog().Enable(false);
    const std::string text = log.Take();
    EXPECT_NE(text.find("StateMachine - Action[app] = d.w.AN_POS 1,2\n"), std::string::npos) << text;
    // The log names the action but leaves out the typed q, while the value of AN_POS is written in
    // full. The owner still receives q, as told shows.
    EXPECT_NE(text.find("StateMachine - Action[app] = d.w.CN_KEY_T \n"), std::string::npos) << text;
    EXPECT_EQ(owner.told, "+A d.w.AN_POS:1,2 d.w.CN_KEY_T:q ");
}
