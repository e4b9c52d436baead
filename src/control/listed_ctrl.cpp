#include "control/listed_ctrl.h"

#include <algorithm>

bool ListedCtrl::PropGet(const std::string&, std::string&)
{
    return false;
}

void ListedCtrl::QueryPropList(ListRdr<std::string>& list)
{
    list.assign(m_names.listed.begin(), m_names.listed.end());
}

bool ListedCtrl::PropExists(const std::string& name)
{
    return std::ranges::count(m_names.props, name) > 0;
}

bool ListedCtrl::CbExists(const std::string& event)
{
    return std::ranges::count(m_names.events, event) > 0;
}
