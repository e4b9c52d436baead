#include "foundation/action.h"

#include "foundation/exceptions.h"
#include "foundation/utils.h"

#include <iostream>

namespace {

void TellMissingAssign(const std::string& action)
{
    std::cout << "syntax error in action - Assign symbol missing" << action << '\n';
}

} // namespace

bool SplitValue(const std::string& action, std::string& left, std::string& value)
{
    const auto assign = action.rfind(cAssign);
    if (assign == std::string::npos) {
        left.clear();
        value.clear();
        return false;
    }
    std::string behind = action.substr(assign + 1); // an output may be the action itself
    left = action.substr(0, assign);
    value = std::move(behind);
    return true;
}

bool ParseAction(const std::string& action, std::string& target, std::string& prop, std::string& value)
{
    std::string left, right;
    const bool assigned = SplitValue(action, left, right);
    if (!assigned)
        std::cout << "syntax error in action - Assign symbol missing ->" << action << "<-\n";

    const auto dot = left.rfind(cComponentSep);
    target = dot == std::string::npos ? "" : left.substr(0, dot);
    prop = dot == std::string::npos ? left : left.substr(dot + 1);
    value = std::move(right);
    return assigned;
}

std::string CreateCommandAction(const std::string& name, const std::string& value)
{
    return name + cAssign + value;
}

std::string CreateAssignAction(const std::string& target, const std::string& prop, const std::string& value)
{
    return target + cComponentSep + CreateCommandAction(prop, value);
}

void ActionList::AddAction(const std::string& action)
{
    if (action.empty())
        return;
    if (action.find(cActionListSep) != std::string::npos)
        throw ExActionTextVal("No action separator in action text allowed", action);
    m_text += action;
    m_text += cActionListSep;
}

bool ActionList::NextAction(std::string& action)
{
    const auto end = m_text.find(cActionListSep, m_position);
    if (end == std::string::npos)
        return false;
    action = m_text.substr(m_position, end - m_position);
    m_position = end + 1;
    return true;
}

bool ActionList::GetNextAction(std::string& left, std::string& value)
{
    std::string action;
    if (!NextAction(action))
        return false;
    if (!SplitValue(action, left, value))
        TellMissingAssign(action);
    return true;
}

bool ActionList::GetNextAction(std::string& target, std::string& prop, std::string& value)
{
    std::string action;
    if (!NextAction(action))
        return false;
    if (!ParseAction(action, target, prop, value))
        TellMissingAssign(action);
    return true;
}
