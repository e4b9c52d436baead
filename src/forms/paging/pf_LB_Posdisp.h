#pragma once

#include <array>
#include <string>

#include "forms/paging/pf_LB_PosdispBase.h"

// "pf_LB_Posdisp": a list of printed sheets, paged by rows. In the extended mode they are faulty sheets with
// up to three pictures each, of which one can be chosen.
class Pf_LB_Posdisp : public Pf_LB_PosdispBase
{
public:
    static constexpr char ClassName[] = "pf_LB_Posdisp";

    Pf_LB_Posdisp(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
        : Pf_LB_PosdispBase("Pf_LB_Posdisp", 20, runtime, owner, name)
    {
    }

private:
    bool SetOwnAttr(const std::string& key, const std::string& value) override;
    std::string GetItemOf(const std::string& changed) const override;
    void ShowState(PfSocketIf& widget, const std::string& item, int state) override;

    std::array<std::string, 3> m_SelStateProps; // of the pictures, from the left
};
