/*
 * Builds a hierarchical state machine from configuration sections and moves it between clusters as
 * events arrive. StartSection makes a cluster or a transition, NewProp fills it and StopSection
 * files it, so a transition's source and first target must be defined before it. Run and
 * TriggerEvent work inside Step, which catches errors, while the clusters call back into
 * ExitAction, ExecuteAction and SetNewCluster to make the move. m_pushed mirrors what the owner
 * has been told, and MendPushed brings both back in line with m_current after nested or failed
 * moves.
 */
#include "shell/state_machine.h"

#include "foundation/cfg_sections.h"
#include "foundation/exceptions.h"
#include "foundation/log_value.h"
#include "foundation/logger.h"
#include "foundation/utils.h"
#include "shell/cluster.h"
#include "shell/sm_if_obj.h"

#include <algorithm>
#include <ranges>
#include <utility>

namespace {

bool s_isStarting = false; // an error in any machine ends the start of the run-time

// The answer is always false, so a check can log its reason and refuse in one statement.
bool Refuse(const std::string& reason)
{
    ErrLog() << "StateMachine::StopSection() - " << reason << ConfigPlace() << endl;
    return false;
}

const char* NameOf(const Cluster* cluster)
{
    return cluster ? cluster->GetName().c_str() : "NULL";
}

} // namespace

StateMachine::StateMachine(const std::string& name) : m_name(name) {}

StateMachine::~StateMachine()
{
    // The clusters still stand here, because members are destroyed after this body. An interface
    // object that dies before the machine has to call DetachIfObj first, or this pointer would
    // dangle.
    if (m_ifObj)
        for (const auto& [name, cluster] : m_clusters)
            cluster->DetachTransitionEvents(*m_ifObj);
}

bool StateMachine::AttachIfObj(SmIfObj* ifObj)
{
    if (m_ifObj)
        return false;
    m_ifObj = ifObj;
    return true;
}

void StateMachine::DetachIfObj(SmIfObj* ifObj)
{
    // A pointer other than the attached one changes nothing. After detaching, actions are only
    // logged and conditions compare their operands as plain text.
    if (m_ifObj == ifObj)
        m_ifObj = nullptr;
}

bool StateMachine::StartSection(const std::string& section, const std::string& value)
{
    if (section != "CLUSTER" && section != "TRANSITION")
        return false;
    // One of the two is set afterwards and the other is null, which is how NewProp and StopSection
    // tell the kinds apart. A section still open is dropped.
    m_newCluster = section == "CLUSTER" ? std::make_unique<Cluster>(value) : nullptr;
    m_newTransition = m_newCluster ? nullptr : std::make_unique<Transition>();
    return true;
}

void StateMachine::NewProp(const std::string& key, const std::string& value)
{
    if (m_newCluster)
        m_newCluster->SetConfig(*this, key, value);
    else if (m_newTransition)
        m_newTransition->SetConfig(key, value);
    else
        throw ExSmMismatch("Section/Attribute mismatch", key, value);
}

bool StateMachine::StopSection()
{
    // The move empties the member whether the section is accepted or refused, so entries that come
    // after the stop throw in NewProp.
    if (m_newCluster)
        return AddCluster(std::move(m_newCluster));
    if (m_newTransition)
        return AddTransition(std::move(m_newTransition));
    return true;
}

bool StateMachine::AddCluster(std::unique_ptr<Cluster> cluster)
{
    const std::string name = cluster->GetName();
    if (name.empty())
        return Refuse("State with empty name found");
    // A name defined twice keeps its first cluster; the second one is destroyed on return.
    const auto [entry, isNew] = m_clusters.try_emplace(name, std::move(cluster));
    if (!isNew)
        return Refuse("State " + name + " already defined");
    entry->second->FinishSetup();
    return true;
}

// Looks at the first branch only: the targets of the others may be defined later.
bool StateMachine::AddTransition(std::unique_ptr<Transition> transition)
{
    // The first component of a target names the cluster, the second the mode that SetNewCluster
    // later passes to Enter.
    const std::string target = GetFirstComponent(transition->GetFirstTarget());
    const std::string mode = GetSecondComponent(transition->GetFirstTarget());
    if (target.empty())
        return Refuse("NewState empty in Transition");
    if (!FindCluster(target))
        return Refuse("NewState with name " + target + " not found");
    if (!Cluster::Knows(mode))
        return Refuse("Component " + mode + " missing in state " + target);
    Cluster* source = FindCluster(transition->GetSource());
    if (!source)
        return Refuse("OldState with name " + transition->GetSource() + " not found");
    // Comes after the other checks, so that a transition refused by one of them leaves no event
    // attached at the owner.
    if (!transition->IsTransient() && m_ifObj && !m_ifObj->AttachEvent(transition->GetEvent()))
        return Refuse("Event " + transition->GetEvent() + " not found");
    source->InsertTransition(std::move(transition));
    return true;
}

Cluster* StateMachine::FindCluster(const std::string& name) const
{
    const auto entry = m_clusters.find(name);
    return entry == m_clusters.end() ? nullptr : entry->second.get();
}

Cluster* StateMachine::GetCluster(const std::string& name) const
{
    if (Cluster* cluster = FindCluster(name))
        return cluster;
    throw ExSmMissing("GetCluster: ", name);
}

void StateMachine::Start()
{
    struct Starting
    {
        // The old value is kept for nested starts: an inner Start finds true and puts back true,
        // so the outer one still counts as starting. The destructor does this on an exception,
        // too.
        bool before = std::exchange(s_isStarting, true);
        ~Starting() { s_isStarting = before; }
    } const starting;
    Run();
}

void StateMachine::Run()
{
    // Set before the first move, so a call from an entry action returns at once and a failed start
    // is not repeated.
    if (std::exchange(m_isStarted, true))
        return;
    Step([this] {
        const auto start =
            std::ranges::find_if(m_clusters, [](const auto& entry) { return entry.second->IsStart(); });
        if (start == m_clusters.end())
            throw ExSmMissing("Start cluster", "");
        SetNewCluster(start->first, nullptr);
    });
}

bool StateMachine::TriggerEvent(const std::string& event)
{
    // Still null during the entry actions of the start cluster, so an event that they raise is not
    // taken.
    if (!m_current)
        return false;
    DbgLog() << "Dlg[" << m_name << "]: Cluster " << m_current->GetName() << ": Event " << event
             << " received" << endl;
    bool isTaken = true; // also by a transition that fails
    Step([&] { isTaken = m_current->TriggerEvent(*this, event); });
    return isTaken;
}

// Whatever enters the machine from outside: a faulty machine must not take the interface with it.
void StateMachine::Step(const std::function<void()>& step)
{
    struct Open
    {
        int& steps;
        ~Open() { --steps; }
    } const open{++m_steps};
    try {
        step();
    } catch (FatalException& error) {
        error.SetPlace(" in state machine ->" + m_name + "<-");
        // The error goes on to the caller of Start, and the mending below is not reached.
        if (s_isStarting)
            throw;
        error.Print();
        m_needsMending = true;
    }
    // The step is still counted here, so 1 means the outermost. If an action of event A triggers
    // event B, B sees 2 and leaves the mending to A, whose move has yet to push and pop.
    if (m_steps == 1 && std::exchange(m_needsMending, false))
        MendPushed();
}

bool StateMachine::CheckCondition(const std::string& operand1, const std::string& operand2,
                                  const std::string& op) const
{
    const std::string value1 = m_ifObj ? m_ifObj->EvaluateExpr(operand1) : operand1;
    const std::string value2 = m_ifObj ? m_ifObj->EvaluateExpr(operand2) : operand2;
    // An operator other than these two makes the condition false.
    return (op == "OP_EQUAL" && value1 == value2) || (op == "OP_NOT_EQUAL" && value1 != value2);
}

void StateMachine::ExecuteAction(ActionList actions)
{
    DbgLog() << endl;
    DbgLog() << "ExecuteAction ...." << endl;
    std::string left, value;
    while (actions.GetNextAction(left, value)) {
        DbgLog() << "StateMachine - Action[" << m_name << "] = " << left << " " << LogValue(left, value)
                 << endl;
        // Asked again for each action, since one of them may detach the object.
        if (m_ifObj)
            m_ifObj->ExecuteAction(left, value);
    }
    DbgLog() << "..... ExecuteAction end" << endl;
    DbgLog() << endl;
}

void StateMachine::EntryAction(const Cluster& cluster)
{
    PushCluster(cluster);
    if (!cluster.GetEntryActions().IsEmpty())
        ExecuteAction(cluster.GetEntryActions());
}

void StateMachine::ExitAction(const Cluster& cluster)
{
    // The move around this one may leave the same cluster again and pop once too often. Noted
    // before the actions run, so that an error in them cannot skip it.
    m_needsMending |= m_steps > 1;
    if (!cluster.GetExitActions().IsEmpty())
        ExecuteAction(cluster.GetExitActions());
    PopCluster();
}

void StateMachine::SetNewCluster(const std::string& target, const Cluster* common)
{
    DbgLog() << "Dlg[" << m_name << "] SetNewCluster- old: " << NameOf(m_current) << " new: " << target
             << (common ? " Common:" : " Common: ") << NameOf(common) << endl;
    // An unknown target throws here, before a cluster is entered.
    Cluster* cluster = GetCluster(GetFirstComponent(target));
    const Cluster* parent = cluster->GetParent();
    DbgLog() << (parent ? " Parent(NewCluster):" : " Parent(NewCluster): ") << NameOf(parent) << endl;

    // Collected from the inside out, then entered from the outside in. For C within B within A and
    // the common cluster A, it holds just B; C itself is left to Enter.
    std::vector<const Cluster*> between;
    for (; parent && parent != common; parent = parent->GetParent()) {
        DbgLog() << " Push Parent():" << parent->GetName() << endl;
        between.push_back(parent);
    }
    for (const Cluster* entered : between | std::views::reverse) {
        DbgLog() << " Pop Parent():" << entered->GetName() << endl;
        EntryAction(*entered);
    }
    // Assigned only when Enter has returned, so a failure up to here leaves the machine in its old
    // cluster.
    m_current = cluster->Enter(*this, GetSecondComponent(target));
    m_current->CheckTransient(*this);
}

void StateMachine::PushCluster(const Cluster& cluster)
{
    // The list and the owner must change together, or MendPushed would compare against a wrong
    // picture.
    m_pushed.push_back(&cluster);
    if (m_ifObj)
        m_ifObj->PushCluster(cluster.GetName());
}

void StateMachine::PopCluster()
{
    if (!m_pushed.empty())
        m_pushed.pop_back();
    if (m_ifObj)
        m_ifObj->PopCluster();
}

// An event inside a move starts a second one from the cluster that is being left: both leave it, and both
// enter their targets. A move that fails halfway ends where it began. The owner must not go on showing
// clusters in which the machine is not.
void StateMachine::MendPushed()
{
    std::vector<const Cluster*> active;
    for (const Cluster* cluster = m_current; cluster; cluster = cluster->GetParent())
        active.insert(active.begin(), cluster);
    // With A, D pushed and A, C active, the lists part after A: D is popped and C pushed. Entry
    // and exit actions do not run again.
    const auto [wrong, missing] = std::ranges::mismatch(m_pushed, active);
    // Counted once before the loop, as popping invalidates the iterators.
    for (auto count = m_pushed.end() - wrong; count > 0; --count)
        PopCluster();
    for (auto cluster = missing; cluster != active.end(); ++cluster)
        PushCluster(**cluster);
}
