#include "forms/paging/pf_LB_Posdisp.h"

#include "foundation/utils.h"
#include "pf/key_table.h"
#include "pf/pfsocket.h"

bool Pf_LB_Posdisp::SetOwnAttr(const std::string& key, const std::string& value)
{
    return SetKey("Pf_LB_Posdisp::SetAttr", key, value,
                  {{"extended_mode", m_ExtendedMode},
                   {"sel_state_prop_left", m_SelStateProps[0]},
                   {"sel_state_prop_center", m_SelStateProps[1]},
                   {"sel_state_prop_right", m_SelStateProps[2]}});
}

// The machine speaks of the pictures as "item.1" to "item.3".
std::string Pf_LB_Posdisp::GetItemOf(const std::string& changed) const
{
    return m_ExtendedMode ? changed.substr(0, changed.find(cComponentSep)) : changed;
}

void Pf_LB_Posdisp::ShowState(PfSocketIf& widget, const std::string& item, int state)
{
    if (!m_ExtendedMode)
        return Pf_LB_PosdispBase::ShowState(widget, item, state);
    const auto dot = item.find(cComponentSep);
    const std::string part = dot == std::string::npos ? "" : item.substr(dot + 1);
    for (std::size_t i = 0; i < m_SelStateProps.size(); ++i)
        if (part == std::to_string(i + 1) && !m_SelStateProps[i].empty()) {
            widget.SetValue(m_SelStateProps[i], state != 0 ? m_SelStateVal : m_DeselStateVal);
            return;
        }
}
