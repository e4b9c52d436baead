#include "forms/paging/pf_LB_PosdispIns.h"

#include "foundation/data_typ.h"
#include "pf/key_table.h"
#include "pf/record_layout.h"

Pf_LB_PosdispIns::Pf_LB_PosdispIns(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : Pf_LB_PosdispBase("Pf_LB_PosdispIns", 2, runtime, owner, name)
{
    m_window.FollowCursor(0, 1);
}

bool Pf_LB_PosdispIns::SetOwnAttr(const std::string& key, const std::string& value)
{
    return SetKey("Pf_LB_PosdispIns::SetAttr", key, value,
                  {{"lock_state_prop", m_LockStateProp},
                   {"lock_state_val", m_LockStateVal},
                   {"unlock_state_val", m_UnlockStateVal},
                   {"offset_prop", m_OffsetProp}});
}

void Pf_LB_PosdispIns::OnCreateTables()
{
    Pf_LB_PosdispBase::OnCreateTables();
    SetRecordLayout(m_StateBuf, {{"ItemName", "string"}, {"ItemState", "int16"}, {"Locked", "bool"}});
}

void Pf_LB_PosdispIns::OnCountsRead(const ItemWindow::Counts& counts)
{
    const int partial = counts.hasPartialRow ? counts.columns : 0; // on each side
    int before = 0;
    if (!m_OffsetProp.empty()) {
        DtInt::StrToValue(m_selector.GetIfPresent(m_OffsetProp), before);
        before += partial;
    }
    m_window.FollowCursor(before, counts.rows * counts.columns + 2 * partial - before);
}

void Pf_LB_PosdispIns::OnListChanged()
{
    m_window.MoveToCursor(ToString(GetCursor()));
}

void Pf_LB_PosdispIns::CursorChg()
{
    OnListChanged();
    FollowWindow();
}

// The view moves when the machine has moved its cursor. Until then there is no further step.
void Pf_LB_PosdispIns::MoveCursor(int step)
{
    const auto& items = m_window.GetItems();
    const int place = m_window.GetPosIndex() + step, size = static_cast<int>(items.size());
    if (place < 0 || place > size || HasJobs(Job_t::Cursor))
        return;
    JobAdd(Job_t::Cursor, {}, nullptr, Str(place < size ? items[place] : std::string()));
}

void Pf_LB_PosdispIns::ShowStates(const mrcrd& states)
{
    for (int row = 0; !m_LockStateProp.empty() && row < states.count(); ++row) {
        bool isLocked = false;
        mrcrdrep_getvalue(&states, row, class_dbBool, "Locked", &isLocked);
        const std::string item = ReadString(states, row, "ItemName");
        if (PfSocketIf* const widget = m_selector->GetChildSocket(item))
            widget->SetValue(m_LockStateProp,
                             GetShown(item, m_LockStateProp, isLocked ? m_LockStateVal : m_UnlockStateVal));
    }
    Pf_LB_PosdispBase::ShowStates(states);
}
