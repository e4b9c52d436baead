#pragma once

#include <string>

#include "forms/paging/pf_LB_PosdispBase.h"

// "pf_LB_PosdispIns": a queue of printed sheets. The view follows the machine's cursor, the place where the
// next sheet is put in; the page keys move it.
class Pf_LB_PosdispIns : public Pf_LB_PosdispBase
{
public:
    static constexpr char ClassName[] = "pf_LB_PosdispIns";

    Pf_LB_PosdispIns(RuntimeIf* runtime, NamedObj* owner, const std::string& name);

private:
    bool SetOwnAttr(const std::string& key, const std::string& value) override;
    void OnCreateTables() override;
    bool IsPageWidget(const std::string&) const override { return true; }
    void OnCountsRead(const ItemWindow::Counts& counts) override;
    void OnListChanged() override;
    void CursorChg() override;
    void ProcessUpEvent() override { MoveCursor(-1); }
    void ProcessDownEvent() override { MoveCursor(1); }
    void ShowStates(const mrcrd& states) override;
    void MoveCursor(int step);

    std::string m_LockStateProp, m_LockStateVal, m_UnlockStateVal;
    std::string m_OffsetProp; // of the selector: how many items it shows before the cursor
};
