/*
 * Runs the states of a machine as a tree of clusters. An event is offered to the current cluster
 * and then to its ancestors, until a transition has a branch whose condition holds. Move then
 * leaves clusters from the inside out up to the common ancestor, runs the actions of the branch
 * and lets the machine set the new cluster. Enter goes down the tree to a cluster without
 * children, led by defaults or by the history that each parent keeps. FinishSetup has to come
 * before all of this, since it links the parents and fills the history.
 */
#include "shell/cluster.h"

#include "foundation/exceptions.h"
#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "shell/sm_if_obj.h"
#include "shell/state_machine.h"

#include <algorithm>

namespace {

// Stands where an event's name would, and marks a transition that waits for no event.
constexpr char kTransient[] = "TRANSIENT";
constexpr char kHistory[] = "history";
constexpr char kDeepHistory[] = "deep_history";

// Moves nest when an action raises an event, and when a cluster is left again at once. A configuration may do
// either without end. An event may pass from machine to machine, so all of them share one count.
class NestedMove
{
public:
    // The 101st nested move sets the refusal and writes the one error line; further ones find it
    // set and stay silent.
    NestedMove()
    {
        if (++s_depth > kMaxDepth && !s_isRefusing) {
            s_isRefusing = true;
            ErrLog() << "Cluster::Move failed - more than " << kMaxDepth << " nested moves" << endl;
        }
    }
    // Refused moves were counted too, so they are also taken off here. Only at 0 may moves run
    // again.
    ~NestedMove()
    {
        if (--s_depth == 0)
            s_isRefusing = false;
    }
    NestedMove(const NestedMove&) = delete;
    NestedMove& operator=(const NestedMove&) = delete;

    // Once the limit was reached, false until the outermost move has ended: each of the moves that are still
    // open may have further events to raise.
    bool IsAllowed() const { return !s_isRefusing; }

private:
    static constexpr int kMaxDepth = 100;
    static inline int s_depth = 0;
    static inline bool s_isRefusing = false;
};

} // namespace

// The order is operand, operand, operator. An empty text leaves the branch without a condition, so
// that it always holds.
void Transition::CondExec::SetCondition(const std::string& text)
{
    if (text.empty())
        return;
    std::vector<std::string> parts;
    GetValueFromList(text, parts, cValListSep);
    if (parts.size() != 3)
        throw ExSmText("Transition::CondExec::SetCondition() failed -- needs 3 values");
    operand1 = parts[0];
    operand2 = parts[1];
    op = parts[2];
}

// The order of the keys matters, since targets and actions go to the last branch. Condition,
// target X, condition, target Y gives two branches; a target that comes before the first condition
// shares its branch. Unknown keys are ignored.
void Transition::SetConfig(const std::string& key, const std::string& value)
{
    if (key == "sm_event") {
        m_event = value;
    } else if (key == "old_cluster") {
        m_source = value;
    } else if (key == "condition") {
        // An empty condition after a complete one still opens a branch, which then serves as the
        // "else".
        if (!m_branches.back().op.empty())
            m_branches.emplace_back();
        m_branches.back().SetCondition(value);
    } else if (key == "new_cluster") {
        m_branches.back().target = value;
    } else if (key == "action") {
        m_branches.back().actions.AddAction(value);
    }
}

bool Transition::IsTransient() const
{
    return m_event == kTransient;
}

// Branches are tried in the order of configuration, so one without a condition hides those behind
// it.
const Transition::CondExec* Transition::FindBranch(const StateMachine& machine) const
{
    const auto branch = std::ranges::find_if(m_branches, [&](const CondExec& b) {
        return b.CondEmpty() || machine.CheckCondition(b.operand1, b.operand2, b.op);
    });
    return branch == m_branches.end() ? nullptr : &*branch;
}

void Cluster::SetConfig(const StateMachine& machine, const std::string& key, const std::string& value)
{
    if (key == "entry_action") {
        m_entryActions.AddAction(value);
    } else if (key == "exit_action") {
        m_exitActions.AddAction(value);
    } else if (key == "default") {
        m_default = machine.GetCluster(value);
        DbgLog() << "default " << endl;
    } else if (key == "child") {
        // Set by the key itself, even if the list yields no names; FinishSetup then insists on a
        // default.
        m_hasChildren = true;
        std::vector<std::string> names;
        GetValueFromList(value, names, cStringListSep);
        for (const std::string& name : names) {
            DbgLog() << "list->" << name << "<-" << endl;
            m_children.push_back(machine.GetCluster(name));
        }
        DbgLog() << "child " << endl;
    } else if (key == "startcluster") {
        m_isStart = value == nYes;
        DbgLog() << "Startcluster Set to " << int{m_isStart} << endl;
    }
}

void Cluster::FinishSetup()
{
    // Not before: a cluster that the machine refuses must leave no trace in its children.
    for (Cluster* child : m_children)
        child->m_parent = this;
    if (!m_hasChildren)
        m_default = this;
    if (!m_default)
        throw ExSmMissing("Default Cluster in State", m_name);
    // Until a child has been entered, going back by history leads to the default.
    m_history = m_default;
}

void Cluster::InsertTransition(std::unique_ptr<Transition> transition)
{
    m_hasTransient |= transition->IsTransient();
    m_transitions.push_back(std::move(transition));
}

void Cluster::DetachTransitionEvents(SmIfObj& ifObj) const
{
    // Transient transitions are passed over, as their event is only a marker.
    for (const auto& transition : m_transitions)
        if (!transition->IsTransient())
            ifObj.DetachEvent(transition->GetEvent());
}

// Several transitions may have the same event: when no branch of one holds, the next is tried.
const Transition::CondExec* Cluster::FindBranch(const StateMachine& machine, const std::string& event) const
{
    for (const auto& transition : m_transitions)
        if (transition->GetEvent() == event)
            if (const auto* branch = transition->FindBranch(machine))
                return branch;
    return nullptr;
}

// The innermost cluster goes first, so its transition overrides an ancestor's for the same event.
// True means that a branch was found, even if Move changes no state.
bool Cluster::TriggerEvent(StateMachine& machine, const std::string& event)
{
    for (const Cluster* source = this; source; source = source->m_parent) {
        if (const auto* branch = source->FindBranch(machine, event)) {
            DbgLog() << "transition found - event: " << event << endl;
            Move(machine, *source, *branch);
            return true;
        }
    }
    DbgLog() << "Transition NOT found" << endl;
    return false;
}

bool Cluster::CheckTransient(StateMachine& machine)
{
    for (const Cluster* source = this; source && source->m_hasTransient; source = source->m_parent) {
        if (const auto* branch = source->FindBranch(machine, kTransient)) {
            DbgLog() << "transient move" << endl;
            Move(machine, *source, *branch);
            return true;
        }
    }
    return false;
}

// The branch belongs to a transition of the source: this cluster or one of its ancestors.
void Cluster::Move(StateMachine& machine, const Cluster& source, const Transition::CondExec& branch) const
{
    // Has to live until the end of Move, because the actions run below may raise events that lead
    // back here.
    const NestedMove nested;
    if (!nested.IsAllowed())
        return;

    DbgLog() << "Cluster::Move old " << m_name << " new " << branch.target << endl;
    const Cluster* target = machine.GetCluster(GetFirstComponent(branch.target));
    // With C current in P, the target "P.history" means C itself and only the actions run. Plain
    // "P" is compared as P, so C is left.
    if (target->GetSub(GetSecondComponent(branch.target)) == this) {
        DbgLog() << "Cluster(" << m_name << ")::Move (no state change) " << endl;
        machine.ExecuteAction(branch.actions);
        return;
    }

    const Cluster* common = CalcCommon(&source, target);
    DbgLog() << "Cluster(" << m_name << ")::Move - Common:" << (common ? common->m_name : "NULL") << endl;
    // Starts at the current cluster, not at the source, so that everything below the source is
    // left as well.
    for (const Cluster* left = this; left && left != common; left = left->m_parent)
        machine.ExitAction(*left);
    DbgLog() << "Cluster::Move ExecuteAction" << endl;
    machine.ExecuteAction(branch.actions);
    DbgLog() << "Cluster::Move SetNewCluster" << endl;
    machine.SetNewCluster(branch.target, common);
}

// Say P has A (default) and B, B has B1 (default) and B2, and B2 was last. No mode leads to A,
// "history" to B and then B1, "deep_history" to B and then B2.
Cluster* Cluster::Enter(StateMachine& machine, const std::string& mode)
{
    if (m_parent)
        m_parent->m_history = this;
    DbgLog() << "Enter Cluster[" << m_name << "] " << endl;
    machine.EntryAction(*this);
    if (!m_hasChildren)
        return this;
    if (mode == kHistory)
        return m_history->Enter(machine, {});
    return (mode == kDeepHistory ? m_history : m_default)->Enter(machine, mode);
}

bool Cluster::Knows(const std::string& mode)
{
    return mode.empty() || mode == kHistory || mode == kDeepHistory;
}

// The cluster that a move with this mode is compared with, to see whether the state changes at all.
const Cluster* Cluster::GetSub(const std::string& mode) const
{
    if (mode == kHistory)
        return m_history;
    const Cluster* sub = this;
    if (mode == kDeepHistory)
        while (sub->m_hasChildren)
            sub = sub->m_history;
    return sub;
}

const Cluster* CalcCommon(const Cluster* a, const Cluster* b)
{
    const Cluster* parent = b->GetParent();
    if (a == parent)
        return a;
    // Begins above a: if a transition of A leads to A while its child is current, both are left
    // and A is entered anew.
    for (const Cluster* ancestor = a->GetParent(); ancestor; ancestor = ancestor->GetParent())
        for (const Cluster* p = parent; p; p = p->GetParent())
            if (p == ancestor)
                return ancestor;
    return nullptr;
}
