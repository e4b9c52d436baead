#pragma once

#include <string>

// The owner of a state machine, as the machine sees it: everything outside the machine goes through here.
class SmIfObj
{
public:
    virtual ~SmIfObj() = default;

    // One action: the path of an attribute or command, and its value.
    virtual void ExecuteAction(const std::string& left, const std::string& value) = 0;
    virtual void PushCluster(const std::string& cluster) = 0; // before the entry actions
    virtual void PopCluster() = 0;                            // after the exit actions

    // From now on the event is reported through StateMachine::TriggerEvent. Each transition attaches its
    // event for itself, so the same one may come several times.
    virtual bool AttachEvent(const std::string& event) = 0;
    virtual void DetachEvent(const std::string& event) = 0;

    // The value of one operand of a condition.
    virtual std::string EvaluateExpr(const std::string& expr) = 0;
};
