#include "forms/pointers/pf_PointerObject.h"

#include "foundation/data_typ.h"
#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "pf/key_table.h"
#include "zeq/value.h"

namespace {

// The far side of a rectangle, which may lie beyond the range.
int FarSide(int side, int length)
{
    return ToInt(static_cast<double>(side) + length);
}

} // namespace

PfPointerObject::PfPointerObject(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : PfPointer("PfPointerObject", runtime, owner, name)
{
    AddProp(nValue, [this](auto& value) { Send(value); }); // each time, also the same one
}

void PfPointerObject::SetAttr(const std::string& key, const std::string& value)
{
    SetKey({}, key, value,
           {{"object_name", m_object},
            {"event_val_chg", m_eventName},
            {"val_prop_name", m_attribute},
            {"tool_data_type", m_type},
            SmControlKey(m_connection),
            {"iact_name", m_connection}});
}

void PfPointerObject::UserEvent(PfSocketIf*, const std::string& event)
{
    Trace(&m_connection) << "UserEvent val=" << event << endl;
    if (!GetEnabled(&m_connection))
        return;
    std::string value;
    m_object->GetValue(m_attribute, value);
    SendNew(value);
}

void PfPointerObject::EnableObjects(bool on)
{
    Enable(m_object, on);
}

std::string PfPointerObject::GetDelivered(const std::string& value) const
{
    Str text;
    if (m_type == "rect") {
        int x = 0, y = 0, w = 0, h = 0;
        Dt4Ints::StrToValue(value, x, y, w, h);
        const lrect rect{x, y, FarSide(x, w), FarSide(y, h)};
        lrect_to_str(&text, &rect);
    } else if (m_type == "point") {
        lpnt point{};
        Dt2Ints::StrToValue(value, point.x, point.y);
        lpnt_to_str(&text, &point);
    } else {
        return value;
    }
    return text;
}
