#include "forms/pointers/pf_PointerListRect.h"

#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "pf/key_table.h"

namespace {

// The values of an entry: the rectangle's first
enum { Released = 4, Socket, Count };

} // namespace

PfPointerListRect::PfPointerListRect(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : PfPointer("PfPointerListRect", runtime, owner, name)
{
}

void PfPointerListRect::SetAttr(const std::string& key, const std::string& value)
{
    constexpr char nSetAttr[] = "PfPointerListRect::SetAttr";
    SetKey(nSetAttr, key, value,
           {{"object_name", [this](auto& name) { m_object.Find(name); }},
            {"val_obj_ass", Count, [&](auto& values) { m_widgets.Add(values[Socket], values, nSetAttr); }},
            {"use_dspl_dir", m_followsDsplDir},
            {"iact_name", m_connection}});
}

void PfPointerListRect::AttachCallbacks()
{
    m_events = {nCBPressed, nCBReleased};
    m_widgets.ForEach([this](SocketHolder& widget) { ListenTo(widget); });
}

void PfPointerListRect::UserEvent(PfSocketIf* socket, const std::string& event)
{
    Trace(&m_connection) << "UserEvent val=" << event << endl;
    const SockReps::Values* const values = m_widgets.Find(socket);
    if (!values)
        return;
    const Heard heard = Hear(socket, event);
    if (heard.event == nCBReleased)
        SendNew((*values)[Released], heard.endsPress);
    if (heard.event != nCBPressed)
        return;
    Paramlist rectangle(':');
    for (int side = 0; side < Released; ++side)
        rectangle.Insert(Direct((*values)[side]));
    SendNew(rectangle.GetString());
}
