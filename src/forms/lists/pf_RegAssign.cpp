#include "forms/lists/pf_RegAssign.h"

#include "forms/lists/reg_layout.h"
#include "foundation/names.h"

PfRegAssign::PfRegAssign(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : PfListBrowser("PfRegAssign", ValuesAndStates, runtime, owner, name), m_buttons(this, nCBPressed)
{
    SetRegMarksLayout(m_values);
}

void PfRegAssign::SetAttr(const std::string& key, const std::string& value)
{
    SetEntry(key, value,
             {{"selector_obj", m_field},
              {"sel_all_obj", m_buttons.all},
              {"desel_all_obj", m_buttons.none},
              {"sel_event_name", m_field.event},
              {"sel_prop_name", m_field.attribute},
              {"iact_name", m_connection}});
}

void PfRegAssign::AttachCallbacks()
{
    m_buttons.AttachCbs();
    m_field.AttachCb();
}

void PfRegAssign::WidgetEvent(PfSocketIf* socket, const std::string& event)
{
    if (const auto job = m_buttons.JobFor(socket, event)) {
        Select(*job);
    } else if (const auto mark = m_field.GetPicked(socket, event); mark && event != nCBPressed) {
        TracePick(m_field.attribute, *mark);
        Select(*mark);
    }
}

void PfRegAssign::EnableWidgets(bool enabled)
{
    Enable(m_field, enabled);
    m_buttons.Enable(enabled);
}

// Selections that wait go out when the list is enabled again.
void PfRegAssign::DoDisable(IactRep*)
{
    TraceForm() << "DoDisable()" << endl;
    EnableWidgets(false);
}

void PfRegAssign::ValueReceived(const mrcrd& values, const std::vector<std::string>&)
{
    RegMarks marks = ReadRegMarks(values);
    if (marks.kind == RegMarks::Whole) {
        PlaceRegMarks(marks);
        Tell(m_field, nAddRegister, GetRegisterText(marks));
    }
    for (const RegMarks::Mark& mark : marks.marks) {
        if (marks.kind != RegMarks::Update || !mark.isSelected)
            continue;
        const std::string name = mark.id + cValListSep;
        Tell(m_field, nSetColor, name + mark.color);
        Tell(m_field, nSetLabel, name + Literal(mark.label) + (mark.isCompare ? ",1" : ",0"));
    }
}
