#pragma once

#include <optional>
#include <string>

#include "forms/values/number_format.h"
#include "foundation/values.h"
#include "pf/access_area.h"
#include "pf/connection.h"
#include "pf/pf_base.h"
#include "pf/socket_holder.h"
#include "pf/unit_descriptor.h"

// "pf_SD_Num": shows a number of the machine on a widget, in the unit that the host has defined or as a share
// of the machine's own range. The unit's label can stand on a second widget.
class Pf_SD_Num : public PfBase, private ConnectionOwner
{
public:
    static constexpr char ClassName[] = "pf_SD_Num";

    Pf_SD_Num(RuntimeIf* runtime, NamedObj* owner, const std::string& name);

    void SetAttr(const std::string& key, const std::string& value) override;
    void ConfigEnd() override;
    void Activate(PfSocket* socket) override;
    void Deactivate(PfSocket* socket) override;
    void UserEvent(PfSocketIf*, const std::string&) override {}
    void Update(unsigned reason) override;

private:
    void DoClose(IactRep* rep) override;
    void RequestInitData(IactRep* rep, bool newInit) override;

    void SetRange(const std::string& range);
    void FindUnit();
    void UpdateDisplay();
    bool ShowDefault(); // false while the machine has a say
    std::string CalcValue() const;
    double Convert(double value) const;
    std::string Mark(const std::string& number) const;

    Connection<adaptStrDisplay> m_connection{this};
    SocketHolder m_object{this};
    SocketHolder m_unitObject{this};
    AccessArea m_access;
    NumberFormat m_format;
    std::optional<UnitDescriptor> m_unit;
    Str m_value, m_info; // the machine's, as read last
    bool m_isValid = false;

    std::string m_attribute;
    std::string m_errorText;
    std::string m_defaultText; // with its mark: empty when there is none
    std::string m_unitType;
    double m_displayMin = 0; // onto this range the machine's is mapped
    double m_displayMax = 0;
    bool m_isInverse = false;
    bool m_isLiteral = true;
};
