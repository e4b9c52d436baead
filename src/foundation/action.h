#pragma once

#include <cstddef>
#include <string>

// An action sets a property, or runs a command, of a named object: "dlg.button.AN_STATE:S_ENABLED".
// The value stands behind the last ":", so it can't hold one.

// Splits at the last ":"; without one both outputs are emptied.
bool SplitValue(const std::string& action, std::string& left, std::string& value);
// Splits the left part further, at its last ".". Tells an action without ":" on the standard output.
bool ParseAction(const std::string& action, std::string& target, std::string& prop, std::string& value);

std::string CreateCommandAction(const std::string& name, const std::string& value);
std::string CreateAssignAction(const std::string& target, const std::string& prop, const std::string& value);

// The actions of a state or a transition, in one text that is read once. An action may lead to the same
// list being run again: run a copy.
class ActionList
{
public:
    void AddAction(const std::string& action); // throws ExActionTextVal when it holds a "|"

    // False at the end. A wrong action is told on the standard output and comes out empty.
    bool GetNextAction(std::string& left, std::string& value);
    bool GetNextAction(std::string& target, std::string& prop, std::string& value);
    bool IsEmpty() const { return m_text.empty(); }

private:
    bool NextAction(std::string& action);

    std::string m_text; // each action with its "|"
    std::size_t m_position = 0;
};
