/*
 * Shows a machine value as formatted text. RequestInitData() reads the value and its range
 * together, UpdateDisplay() chooses between default text, error text and number, and CalcValue()
 * scales or converts the number, formats it and marks it. The last reading stays in m_value,
 * m_info and m_isValid, so a change of units can redraw the widget without asking the machine
 * again. Unit and read access may change while the form runs, and both come in through Update().
 */
#include "forms/values/pf_SD_Num.h"

#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "pf/key_table.h"
#include "zeq/value.h"

#include <vector>

Pf_SD_Num::Pf_SD_Num(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : PfBase(runtime, owner, name), ConnectionOwner("Pf_SD_Num", runtime->GetContext()), m_access(runtime)
{
}

void Pf_SD_Num::SetAttr(const std::string& key, const std::string& value)
{
    Trace(&m_connection) << "SetAttr()" << endl;
    // These two texts get their mark here, once, and are later written to the widget as they
    // stand, whatever string_type says.
    const auto marked = [](std::string& text) {
        return [&text](const std::string& value) { text = Literal(value); };
    };
    SetKey({}, key, value,
           {{"object_name", m_object},
            {"unit_obj_name", m_unitObject},
            {"val_prop_name", m_attribute},
            {"error_text", marked(m_errorText)},
            {"default_text", marked(m_defaultText)},
            {"invalid_char", [this](auto& text) { m_format.SetFill(text); }},
            {"unit_type", m_unitType},
            {"field_mask", [this](auto& mask) { m_format.SetMask(mask); }},
            {"relative_output_range", [this](auto& range) { SetRange(range); }},
            {"invers", m_isInverse},
            {"string_type", [this](auto& type) { m_isLiteral = type != "interpreted_string"; }},
            {"acc_area", m_access.name},
            {"iact_name", m_connection}});
}

// Two limits such as 0 and 100 switch the scaling on. An empty limit leaves the range as it was
// without a message, another count of values is logged. The initial 0 and 0 mean no scaling,
// because Convert() asks for a maximum above the minimum.
void Pf_SD_Num::SetRange(const std::string& range)
{
    std::vector<std::string> limits;
    GetValueFromList(range, limits, cValListSep);
    if (limits.size() != 2) {
        ErrLog() << "relative_output_rangeneeds 2 values" << endl;
    } else if (!limits[0].empty() && !limits[1].empty()) {
        m_displayMin = ReadDouble(limits[0]);
        m_displayMax = ReadDouble(limits[1]);
    }
}

void Pf_SD_Num::ConfigEnd()
{
    Trace(&m_connection) << "ConfigEnd()" << endl;
    m_connection.Attach();
    m_access.Ask();
}

void Pf_SD_Num::Activate(PfSocket*)
{
    ShowDefault();
    // A number without its unit says nothing.
    if ((m_object && !m_object->IsActivated()) || (m_unitObject && !m_unitObject->IsActivated()))
        return;
    // The unit has to be known before the connection starts, or the first number could be shown
    // unconverted.
    FindUnit();
    m_connection.EvActivate(true);
}

void Pf_SD_Num::Deactivate(PfSocket* socket)
{
    m_connection.EvDeactivate(socket->IsDestroyed());
}

void Pf_SD_Num::Update(unsigned reason)
{
    // The stored reading is converted again with the new unit.
    if (reason & kUpdateUnits) {
        FindUnit();
        UpdateDisplay();
    }
    if (!m_access.Update(reason).read)
        return;
    // A number that is already on the widget must go as soon as the right to read it is lost. When
    // the right comes back, the value is read afresh rather than taken from the store.
    if (!m_access.CanRead())
        m_object->SetValue(m_attribute, Mark({}));
    else if (m_connection.IsActivated())
        RequestInitData(&m_connection, true);
}

void Pf_SD_Num::DoClose(IactRep* rep)
{
    Trace(rep) << "DoClose()" << endl;
    ShowDefault();
}

void Pf_SD_Num::RequestInitData(IactRep* rep, bool)
{
    Trace(rep) << "RequestInitData()" << endl;
    // Both calls return 0 on success. If the value can't be read the range isn't asked for, and a
    // failure of either leads to the error text.
    m_isValid = adaptStrDisplay_getValue(&m_connection.client, &m_value) == 0 &&
                adaptStrDisplay_getInfo(&m_connection.client, &m_info) == 0;
    UpdateDisplay();
}

void Pf_SD_Num::FindUnit()
{
    if (m_unitType.empty())
        return;
    // Cleared before the search, so that a type that is no longer found doesn't leave the old unit
    // in force. The number then goes out unconverted and without a new label.
    m_unit.reset();
    if (const UnitDescriptor* unit = GetUnitDescriptor(m_unitType)) {
        m_unit = *unit;
        // The unit's own format replaces the configured field_mask.
        m_format.SetMask(unit->GetFormat());
    } else {
        DbgLog() << "Pf_SD_Num::GetUnitDscr failed - Unit Descriptor for Type " << m_unitType << " not found"
                 << endl;
    }
}

void Pf_SD_Num::UpdateDisplay()
{
    if (!ShowDefault())
        m_object->SetValue(m_attribute, m_isValid ? CalcValue() : m_errorText);
    if (m_unit)
        m_unitObject->SetValue(nAutoText, m_unit->GetLabel());
}

bool Pf_SD_Num::ShowDefault()
{
    // Nothing is written when this returns false, so the caller has to fill the widget itself.
    if (m_defaultText.empty() || !m_connection.IsIdle())
        return false;
    m_object->SetValue(m_attribute, m_defaultText);
    return true;
}

std::string Pf_SD_Num::CalcValue() const
{
    double value = 0;
    // Empty or unreadable text ends here with the format's empty text, so it can't be mistaken for
    // a measured 0.
    if (!ReadDouble(std::string(m_value), value)) // the machine has not given a 0
        return Literal(m_format.GetEmpty());
    const std::string number = Mark(m_access.CanRead() ? m_format.Format(Convert(value)) : "");
    TraceData(&m_connection, "Data", Str(number));
    return number;
}

double Pf_SD_Num::Convert(double value) const
{
    dpnt limits{}; // the machine's lowest and highest value
    str_to_dpnt(&m_info, &limits);
    Trace(&m_connection) << "CalcValue data=" << m_value << " info=" << m_info << " dspmin=" << m_displayMin
                         << " dspmax=" << m_displayMax << " min=" << limits.x << " max=" << limits.y
                         << " fieldlen=" << m_format.width << " postpoint=" << m_format.decimals << endl;
    // Scaling goes before the unit, and the test also keeps the division from a zero range. With 0
    // to 200 on the machine and 0 to 100 on the display, 50 becomes 25, or 75 when inverted. If
    // either range is empty, the unit converts the value, and without a unit it stays as it is.
    if (limits.y > limits.x && m_displayMax > m_displayMin) {
        value = (value - limits.x) * (m_displayMax - m_displayMin) / (limits.y - limits.x);
        if (m_isInverse)
            value = m_displayMax - value;
    } else if (m_unit) {
        value = m_unit->convertFromBaseUnit(value);
    }
    return m_format.decimals == 0 ? HalfUp(value) : value;
}

std::string Pf_SD_Num::Mark(const std::string& number) const
{
    return m_isLiteral ? Literal(number) : number;
}
