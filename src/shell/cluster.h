#pragma once

#include "foundation/action.h"

#include <memory>
#include <string>
#include <vector>

class Cluster;
class SmIfObj;
class StateMachine;

// What a cluster does on an event: the first branch whose condition holds is taken.
class Transition
{
public:
    struct CondExec
    {
        std::string operand1, operand2, op; // all empty: always holds
        std::string target;                 // a cluster's name, alone or with "." and a history mode
        ActionList actions;

        void SetCondition(const std::string& text); // throws ExSmText
        bool CondEmpty() const { return operand1.empty() && operand2.empty() && op.empty(); }
    };

    void SetConfig(const std::string& key, const std::string& value);

    const std::string& GetEvent() const { return m_event; }
    bool IsTransient() const; // taken by itself when its cluster has been entered
    const std::string& GetSource() const { return m_source; }
    const std::string& GetFirstTarget() const { return m_branches.front().target; }

    // The branch to take; null if none holds.
    const CondExec* FindBranch(const StateMachine& machine) const;

private:
    std::string m_event;
    std::string m_source;
    std::vector<CondExec> m_branches{1}; // the last one is being configured
};

// A state of a machine. One with children is entered through its default child, or through the one that was
// entered last.
class Cluster
{
public:
    explicit Cluster(const std::string& name) : m_name(name) {}

    const std::string& GetName() const { return m_name; }
    Cluster* GetParent() const { return m_parent; }
    bool IsStart() const { return m_isStart; }
    const ActionList& GetEntryActions() const { return m_entryActions; }
    const ActionList& GetExitActions() const { return m_exitActions; }

    // The definition.
    void SetConfig(const StateMachine& machine, const std::string& key, const std::string& value);
    void FinishSetup(); // throws ExSmMissing when there are children and no default
    void InsertTransition(std::unique_ptr<Transition> transition);
    void DetachTransitionEvents(SmIfObj& ifObj) const;

    // For the current cluster: takes the transition of the event, its own or an ancestor's. False if none.
    bool TriggerEvent(StateMachine& machine, const std::string& event);
    bool CheckTransient(StateMachine& machine);

    // Enters this cluster and those below it that the mode selects; gives the innermost.
    Cluster* Enter(StateMachine& machine, const std::string& mode);

    static bool Knows(const std::string& mode); // how a cluster with children is entered

private:
    const Transition::CondExec* FindBranch(const StateMachine& machine, const std::string& event) const;
    void Move(StateMachine& machine, const Cluster& source, const Transition::CondExec& branch) const;
    const Cluster* GetSub(const std::string& mode) const;

    std::string m_name;
    ActionList m_entryActions;
    ActionList m_exitActions;
    std::vector<std::unique_ptr<Transition>> m_transitions;
    std::vector<Cluster*> m_children; // until the setup is finished
    Cluster* m_parent = nullptr;
    Cluster* m_default = nullptr; // these two: the cluster itself when it has no children
    Cluster* m_history = nullptr;
    bool m_isStart = false;
    bool m_hasChildren = false;
    bool m_hasTransient = false;
};

// The innermost cluster that a transition from a to b neither leaves nor enters; null if there is none.
const Cluster* CalcCommon(const Cluster* a, const Cluster* b);
