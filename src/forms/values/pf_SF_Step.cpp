/*
 * Lets the operator step through a row of values and exchanges the chosen one with the machine.
 * The items are either the configured list or a series made from start, step and count. A step
 * travels from UserEvent() into m_choice, and ProcessAction() takes it out and writes it. In the
 * other direction RequestInitData() fills the widget if it is new and then selects the item that
 * fits the machine's value, so the items must be there before the selection.
 */
#include "forms/values/pf_SF_Step.h"

#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "pf/key_table.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <iterator>

namespace {

// Six digits, with an exponent where they don't reach.
std::string ShortText(double number)
{
    // The longest result, such as -1.23457e-308, has 13 characters and fits. to_chars() writes no
    // terminating zero, hence the string is built from begin and end. 1500 stays 1500, while
    // 1234567 becomes 1.23457e+06.
    char digits[16];
    const auto end =
        std::to_chars(std::begin(digits), std::end(digits), number, std::chars_format::general, 6).ptr;
    return {digits, end};
}

} // namespace

Pf_SF_Step::Pf_SF_Step(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : PfBase(runtime, owner, name), ConnectionOwner("Pf_SF_Step", runtime->GetContext()),
      m_labelMode(nLmTextOnly)
{
}

void Pf_SF_Step::SetAttr(const std::string& key, const std::string& value)
{
    Trace(&m_connection) << "SetAttr()" << endl;
    // Once set, the flag stays set, so a list whose entries are all faulty gives an empty widget
    // and not a series that nobody configured.
    m_hasList |= key == "item_def"; // a faulty one, too
    SetKey("Pf_SF_Step::SetAttr", key, value,
           {{"object_name", [this](auto& name) { m_object.Find(name); }},
            {"tool_data_type",
             [this](auto& type) {
                 // Whatever is neither double nor long counts as text.
                 m_type = type == "double" ? Type::Double : type == "long" ? Type::Long : Type::Text;
             }},
            {"sel_event_name", m_eventName},
            {"sel_prop_name", m_attribute},
            {"start_val", m_start},
            {"inc_cnt", m_count},
            {"inc_val", m_step},
            {"pre_val_text", m_prefix},
            {"post_val_text", m_suffix},
            {"invalid_char", [this](auto& text) { m_format.SetFill(text); }},
            {"offs_val", m_labelOffset},
            {"field_mask", [this](auto& mask) { m_format.SetMask(mask); }},
            {"icon_name", m_icon},
            {"label_mode", m_labelMode},
            {"item_def", 4,
             [&](auto& values) {
                 // The first field is what findItem() compares with the machine's value. The whole
                 // entry, with its mark, is what the widget gets.
                 m_items.push_back({values[0], Literal(value)});
             }},
            {"iact_name", m_connection}});
}

void Pf_SF_Step::ConfigEnd()
{
    Trace(&m_connection) << "ConfigEnd()" << endl;
    // The widget stays disabled until the machine allows input. This comes before Attach(), so
    // that it can't undo an enable that the connection brings.
    DoDisable(&m_connection);
    m_connection.Attach();
    m_object.AttachCb(m_eventName);
}

// The widget loses its items with its window only, not whenever it is hidden.
void Pf_SF_Step::Activate(PfSocket* socket)
{
    m_connection.EvActivate(socket->IsUninitialized());
}

void Pf_SF_Step::Deactivate(PfSocket* socket)
{
    m_connection.EvDeactivate(socket->IsDestroyed(), socket->IsPageClosed());
}

void Pf_SF_Step::UserEvent(PfSocketIf*, const std::string& event)
{
    Trace(&m_connection) << "UserEvent Val=" << event << endl;
    // Reading the machine's value again puts the widget back on it. The items are still right and
    // aren't rebuilt.
    if (!m_connection.IsActivated()) // a control holds it: the widget has stepped for nothing
        return RequestInitData(&m_connection, false);
    std::string item;
    // The widget's text carries a mark that the machine doesn't know, so it is taken off before
    // sending.
    if (m_object->GetValue(m_attribute, item) && !item.empty())
        m_choice.Send(WithoutMark(item), WhenHidden::Send);
}

// While a choice is under way the widget stays on it, so that the next step counts from there. The machine
// reports once more after the last answer.
void Pf_SF_Step::IfData(IactRep* rep, IactData)
{
    // Say the operator steps from 1 to 3 and the machine reports 2 in between. Selecting 2 would
    // make the next step lead to 3 again instead of 4.
    if (!m_isOut)
        RequestInitData(rep, false);
}

bool Pf_SF_Step::ProcessAction(IactRep* rep)
{
    const auto choice = m_choice.Take();
    Trace(rep) << "ProcessAction() Val=" << choice.value_or("") << endl;
    if (!choice)
        return false;
    const Str value(*choice);
    // If the call fails nothing is under way, and IfData() goes on showing the machine's reports.
    m_isOut = adaptStrFillin_setValue(&m_connection.client, &value) == 0;
    return true;
}

void Pf_SF_Step::DoEnable(IactRep* rep)
{
    Trace(rep) << "DoEnable()" << endl;
    m_object.Enable();
}

void Pf_SF_Step::DoDisable(IactRep* rep)
{
    Trace(rep) << "DoDisable()" << endl;
    m_object.Disable();
    // A choice that still waits is given up, or it could reach the machine at a later enable, when
    // the operator no longer expects it.
    m_choice.Drop();
}

void Pf_SF_Step::RequestInitData(IactRep* rep, bool newInit)
{
    Trace(rep) << "RequestInitData() new_init=" << newInit << endl;
    if (!m_object)
        return;
    if (newInit) {
        // Without this the new items would be added behind the old ones.
        Tell(m_object, nRemoveAll, {});
        CreateItems();
    }
    Str text;
    const bool isRead = adaptStrFillin_getValue(&m_connection.client, &text) == 0;
    TraceData(rep, "Data", text);
    // After a failed read the widget keeps its selection.
    if (!isRead)
        return;
    const std::string value = text;
    // A series is searched by the value itself, since its item names are written the way the
    // machine writes them. A configured list may lack the value, so findItem() looks for the entry
    // to show.
    const std::string item = value.empty() ? m_format.GetEmpty() : m_hasList ? findItem(value) : value;
    Tell(m_object, nSelectItem, Literal(item));
}

void Pf_SF_Step::CreateItems()
{
    if (m_hasList) {
        for (const ListDef_t& item : m_items)
            Tell(m_object, nAddItem, item.command);
        return;
    }
    // Added up step by step: the machine's values are the same sums.
    double value = m_start;
    // Start 10, step 5 and count 3 give 10, 15 and 20; a count of 0 or less gives none. Computing
    // start + i * step instead could differ in the last digits and so change a name: 0.1 added ten
    // times to 0 is just below 1.
    for (int i = 0; i < m_count; ++i, value += m_step)
        Tell(m_object, nAddItem, GetSeriesItem(value));
}

// The name is what the machine gets and gives, to the letter.
std::string Pf_SF_Step::GetSeriesItem(double value) const
{
    std::string name, label;
    switch (m_type) {
    case Type::Double:
        // The offset goes into the label alone. With an offset of 1 the operator reads 6 where the
        // machine gets 5.
        name = DtDouble::ValueToStr(value);
        label = m_format.Format(value + m_labelOffset);
        break;
    case Type::Long:
        // The name keeps the digits of the whole number, while the label is cut to six significant
        // ones.
        name = DtInt::ValueToStr(ToInt(value));
        label = m_format.Align(ShortText(value + m_labelOffset));
        break;
    case Type::Text:
        break;
    }
    Paramlist item;
    // The widget expects the fields in this order: name, label mode, icon, label.
    for (const std::string& field :
         {Literal(name), m_labelMode, m_icon, Literal(m_prefix + label + m_suffix)})
        item.Insert(field);
    return item.GetString();
}

// The configured value that is shown for the machine's.
std::string Pf_SF_Step::findItem(const std::string& value) const
{
    double number = 0;
    // For the numeric types unreadable text selects no entry, as a distance to it would mean
    // nothing.
    if (m_type != Type::Text && !ReadDouble(value, number)) // nothing is near to it
        return {};
    switch (m_type) {
    case Type::Double:
        return FindNearest([number](const std::string& item) { return std::abs(ReadDouble(item) - number); });
    case Type::Long:
        return FindNearest([number = ReadInt(value)](const std::string& item) {
            // Widened before the subtraction, because the difference of two distant int values can
            // overflow an int.
            return std::abs(static_cast<long long>(ReadInt(item)) - number);
        });
    case Type::Text:
        break;
    }
    // Text has no distance, so it must match exactly; otherwise the result is empty.
    const auto found = std::ranges::find(m_items, value, &ListDef_t::value);
    return found == m_items.end() ? std::string() : found->value;
}

// The first of equally near ones.
template <class Distance>
std::string Pf_SF_Step::FindNearest(Distance distance) const
{
    // With 10, 20 and 30 configured, 14 finds 10, and so does 15, because min_element() keeps the
    // earlier of two equals. An empty list yields end(), which mustn't be dereferenced.
    const auto nearest =
        std::ranges::min_element(m_items, {}, [&](const ListDef_t& item) { return distance(item.value); });
    return nearest == m_items.end() ? std::string() : nearest->value;
}
