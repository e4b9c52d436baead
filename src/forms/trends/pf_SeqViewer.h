#pragma once

#include <cstdint>
#include <list>
#include <optional>
#include <string>
#include <vector>

#include "forms/trends/pf_SeqField.h"
#include "forms/trends/seq_fields.h"

// "pfSeqViewer": shows one of the quantities that a sequence viewer records, as a curve with its newest
// value. The operator chooses it with a key for each.
class PfSeqViewer : public PfSeqField
{
public:
    static constexpr char ClassName[] = "pfSeqViewer";

    PfSeqViewer(RuntimeIf* runtime, NamedObj* owner, const std::string& name);

    void SetAttr(const std::string& key, const std::string& value) override;
    void ConfigEnd() override;
    void Activate(PfSocket* socket) override;
    void UserEvent(PfSocketIf* socket, const std::string& event) override;

private:
    struct Quantity
    {
        std::string mode; // the field's name
        double min = 0, max = 0;
        std::string colour;
    };
    struct SockRep_t
    {
        explicit SockRep_t(PfBase* form) : socket(form) {}

        SocketHolder socket;
        std::string itemName;
        Quantity quantity;
    };

    void IfData(IactRep* rep, IactData what) override;
    void DoEnable(IactRep* rep) override;
    void DoDisable(IactRep* rep) override;
    int Measure() override;
    void Clear() override;
    void ValueReceived(const mrcrd& rows) override;

    void AddItem(const std::vector<std::string>& values);
    void Choose(const Quantity& quantity);
    void SetItemState() const;
    std::int16_t transformToTrendRange(double value) const;

    std::list<SockRep_t> m_items;
    SeqFields m_offered;
    Quantity m_quantity; // that is shown
    std::string m_selEvent, m_selAction, m_deselAction;
    double m_maxDst = 0;           // the height of the curve's widget
    std::optional<double> m_value; // the newest one that could be read
};
