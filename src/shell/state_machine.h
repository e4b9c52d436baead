#pragma once

#include "foundation/name_map.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

class ActionList;
class Cluster;
class SmIfObj;
class Transition;

// A hierarchical state machine, read from the configuration. An application owns one, and so may the
// run-time. Its states are called clusters.
class StateMachine
{
public:
    explicit StateMachine(const std::string& name); // the owner's name, for the debug log
    ~StateMachine();                                // detaches its events if an interface object is attached
    StateMachine(const StateMachine&) = delete;
    StateMachine& operator=(const StateMachine&) = delete;

    // The interface object is not owned. Attach it before the definition is read: that attaches the events.
    bool AttachIfObj(SmIfObj* ifObj); // false when there is one already
    void DetachIfObj(SmIfObj* ifObj);

    // One section of the definition: start, its entries, stop. A false start means that the section does not
    // belong to a state machine, a false stop that it was refused with an error line. All three may throw a
    // FatalException.
    bool StartSection(const std::string& section, const std::string& value);
    void NewProp(const std::string& key, const std::string& value);
    bool StopSection();

    // Enters the start cluster; only the first call of Start or Run does. Start is the last step of the
    // run-time's own start: a FatalException leaves it, even one of another machine that is started or
    // reached by an event meanwhile. At any other time Run and TriggerEvent print the error and return.
    void Start();
    void Run();

    // False when the machine is not started or has no transition for the event.
    bool TriggerEvent(const std::string& event);

    // For the clusters.
    Cluster* GetCluster(const std::string& name) const; // throws ExSmMissing
    bool CheckCondition(const std::string& operand1, const std::string& operand2,
                        const std::string& op) const;
    void ExecuteAction(ActionList actions); // a copy: an action may lead to the same list being run again
    void EntryAction(const Cluster& cluster);
    void ExitAction(const Cluster& cluster);
    void SetNewCluster(const std::string& target, const Cluster* common); // enters it and those between

private:
    bool AddCluster(std::unique_ptr<Cluster> cluster);
    bool AddTransition(std::unique_ptr<Transition> transition);
    Cluster* FindCluster(const std::string& name) const;
    void Step(const std::function<void()>& step);
    void PushCluster(const Cluster& cluster);
    void PopCluster();
    void MendPushed();

    std::string m_name;
    SmIfObj* m_ifObj = nullptr;
    NameMap<std::unique_ptr<Cluster>> m_clusters;
    std::unique_ptr<Cluster> m_newCluster; // of the open section, as is the next
    std::unique_ptr<Transition> m_newTransition;

    Cluster* m_current = nullptr; // without children; null until the machine is started
    bool m_isStarted = false;
    std::vector<const Cluster*> m_pushed; // what the owner has been told, outermost first
    int m_steps = 0;                      // starts and events that have not returned
    bool m_needsMending = false;          // one of them failed, or left a cluster inside the move of another
};
