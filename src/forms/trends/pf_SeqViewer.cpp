#include "forms/trends/pf_SeqViewer.h"

#include "foundation/action.h"
#include "foundation/data_typ.h"
#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "foundation/values.h"
#include "pf/key_table.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace {

constexpr char kCaller[] = "PfSeqViewer::SetAttr";
constexpr char kCurve[] = "T1";

} // namespace

PfSeqViewer::PfSeqViewer(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : PfSeqField("PfSeqViewer", runtime, owner, name), m_selEvent(nCBPressed)
{
    m_field.type = class_dbDouble.type;
}

void PfSeqViewer::SetAttr(const std::string& key, const std::string& value)
{
    Trace(&m_connection) << "SetAttr()" << endl;
    SetKey(kCaller, key, value,
           {{"object_name", m_widget},
            {"default_trend", 4,
             [this](auto& values) {
                 // Limits of whole numbers, other than those of the keys.
                 Choose({values[0], static_cast<double>(ReadInt(values[1])),
                         static_cast<double>(ReadInt(values[2])), values[3]});
             }},
            {"mode_obj_ass", 6, [this](auto& values) { AddItem(values); }},
            {"sel_event_name", m_selEvent},
            {"sel_action", m_selAction},
            {"desel_action", m_deselAction},
            {"iact_name", m_connection}});
}

void PfSeqViewer::AddItem(const std::vector<std::string>& values)
{
    SockRep_t& item = m_items.emplace_back(this);
    if (!item.socket.Find(values[5])) {
        ErrLog() << kCaller << " failed - Socket" << values[5] << " not found" << endl;
        m_items.pop_back();
        return;
    }
    item.itemName = values[0];
    item.quantity = {values[1], ReadDouble(values[2]), ReadDouble(values[3]), values[4]};
}

void PfSeqViewer::ConfigEnd()
{
    PfSeqField::ConfigEnd();
    for (SockRep_t& item : m_items)
        item.socket.AttachCb(m_selEvent);
}

void PfSeqViewer::Activate(PfSocket* socket)
{
    SetItemState();
    PfSeqField::Activate(socket);
}

void PfSeqViewer::UserEvent(PfSocketIf* socket, const std::string& event)
{
    PfSeqField::UserEvent(socket, event);
    const auto item =
        std::ranges::find_if(m_items, [socket](const SockRep_t& item) { return item.socket == socket; });
    if (event != m_selEvent || item == m_items.end() || item->itemName.empty())
        return;
    Trace(&m_connection) << "UserEvent " << item->itemName << endl;
    const Quantity before = m_quantity;
    Choose(item->quantity);
    if (before.mode != m_quantity.mode || before.min != m_quantity.min || before.max != m_quantity.max)
        FetchAll();
    SetItemState();
}

void PfSeqViewer::Choose(const Quantity& quantity)
{
    m_quantity = quantity;
    m_field.name = quantity.mode;
}

void PfSeqViewer::IfData(IactRep* rep, IactData what)
{
    if (what != IactData::SeqInfo && m_offered.Read(m_connection.client))
        DoEnable(rep);
    PfSeqField::IfData(rep, what);
}

void PfSeqViewer::DoEnable(IactRep*)
{
    m_offered.Read(m_connection.client);
    for (SockRep_t& item : m_items)
        Enable(item.socket, m_offered.Has(item.quantity.mode));
}

void PfSeqViewer::DoDisable(IactRep*)
{
    for (SockRep_t& item : m_items)
        item.socket.Disable();
}

int PfSeqViewer::Measure()
{
    int width = 0, height = 0;
    Dt2Ints::StrToValue(m_widget.GetIfPresent(nCanvas), width, height);
    m_maxDst = height;
    return std::max(width, 1);
}

void PfSeqViewer::Clear()
{
    m_value.reset();
    m_widget->SetValue(nSequenceRemoveAll, "");
    m_widget->SetValue(nNumDisplayValue, "");
}

void PfSeqViewer::ValueReceived(const mrcrd& rows)
{
    std::vector<std::int16_t> points;
    for (int row = 0; row < rows.count(); ++row) {
        double value = 0;
        if (mrcrdrep_getvalue(&rows, row, class_dbDouble, m_field.name.c_str(), &value) >= 0 &&
            !std::isnan(value))
            m_value = value;
        if (m_value)
            points.push_back(transformToTrendRange(*m_value));
    }
    if (points.empty())
        return;

    // One decimal, cut off.
    const std::string number = DtDouble::ValueToStr(*m_value);
    m_widget->SetValue(nNumDisplayValue, number.substr(0, number.find('.') + 2));

    const int count = static_cast<int>(points.size());
    const BufferLoan loan(points.data(), count);
    m_widget->SetValue(nAddSequence,
                       JoinList({kCurve, DtBuffer::ValueToStr(points.data(), count), m_quantity.colour}));
}

// A row of the widget, counted from below.
std::int16_t PfSeqViewer::transformToTrendRange(double value) const
{
    double range = m_quantity.max - m_quantity.min;
    if (range == 0) {
        ErrLog() << "PfSeqViewer::transformToTrendRange failed - (max-min==0) !" << endl;
        range = 1;
    }
    const int row = ToInt(m_maxDst / range * (value - m_quantity.min));
    using Limits = std::numeric_limits<std::int16_t>;
    return static_cast<std::int16_t>(
        std::clamp<int>(row == m_maxDst ? row - 1 : row, Limits::min(), Limits::max()));
}

void PfSeqViewer::SetItemState() const
{
    for (const SockRep_t& item : m_items) {
        std::string target, attribute, value;
        ParseAction(item.quantity.mode == m_quantity.mode ? m_selAction : m_deselAction, target, attribute,
                    value);
        if (!attribute.empty())
            item.socket->SetValue(attribute, value);
    }
}
