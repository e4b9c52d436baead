#pragma once

#include <string>
#include <vector>

#include "forms/values/number_format.h"
#include "pf/connection.h"
#include "pf/pending_value.h"
#include "pf/pf_base.h"
#include "pf/socket_holder.h"

// "pf_SF_Step": the operator steps through the values that the machine can have. They are a series of
// numbers, or configured one by one. The widget always shows the one that the machine holds.
class Pf_SF_Step : public PfBase, private ConnectionOwner
{
public:
    static constexpr char ClassName[] = "pf_SF_Step";

    Pf_SF_Step(RuntimeIf* runtime, NamedObj* owner, const std::string& name);

    void SetAttr(const std::string& key, const std::string& value) override;
    void ConfigEnd() override;
    void Activate(PfSocket* socket) override;
    void Deactivate(PfSocket* socket) override;
    void UserEvent(PfSocketIf* socket, const std::string& event) override;

private:
    enum class Type { Double, Long, Text };
    struct ListDef_t
    {
        std::string value;
        std::string command; // that adds the item
    };

    void IfData(IactRep* rep, IactData what) override;
    bool ProcessAction(IactRep* rep) override;
    void DoEnable(IactRep* rep) override;
    void DoDisable(IactRep* rep) override;
    void DoClose(IactRep*) override { m_isOut = false; }
    void DoActionComplete(IactRep*, int) override { m_isOut = false; }
    void RequestInitData(IactRep* rep, bool newInit) override;

    void CreateItems();
    std::string GetSeriesItem(double value) const;
    std::string findItem(const std::string& value) const;
    template <class Distance>
    std::string FindNearest(Distance distance) const;

    Connection<adaptStrFillin> m_connection{this};
    SocketHolder m_object{this};
    PendingValue m_choice{m_connection};
    bool m_isOut = false; // a choice that the machine has not answered
    std::string m_eventName;
    std::string m_attribute; // of the widget: names the chosen item
    Type m_type = Type::Double;

    std::vector<ListDef_t> m_items;
    bool m_hasList = false; // and no series
    double m_start = 0;
    double m_step = 10;
    int m_count = 10;

    // The look of a series
    NumberFormat m_format;
    double m_labelOffset = 0;
    std::string m_prefix;
    std::string m_suffix;
    std::string m_icon;
    std::string m_labelMode;
};
