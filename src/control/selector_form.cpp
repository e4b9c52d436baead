/*
 * Shows records as items of a selector and turns the press on an item into the choice of its
 * record. SetAttr gathers the configured names, ConfigEnd looks up the selector, and Activate
 * fills it when it comes up. UserEvent then finds the record by its socket and leaves the choice
 * itself to the derived class.
 */
#include "control/selector_form.h"

#include "foundation/logger.h"
#include "foundation/names.h"
#include "pf/key_table.h"

#include <algorithm>

// The class name is kept as a pointer, so the text must outlive the form, as a literal does.
SelectorForm::SelectorForm(const char* className, RuntimeIf* runtime, NamedObj* owner,
                           const std::string& name)
    : PfBase(runtime, owner, name), m_className(className)
{
}

void SelectorForm::SetAttr(const std::string& key, const std::string& value)
{
    SetKey({}, key, value,
           {{"selector_obj", m_selectorName},
            {"keyb_obj", m_keyboardName},
            {"sel_event_name", m_eventName},
            {"sel_state_prop", m_stateAttribute},
            {"sel_state_val", m_chosenState},
            {"desel_state_val", m_otherState}});
}

void SelectorForm::ConfigEnd()
{
    FindSocket(m_selector, m_selectorName);
}

void SelectorForm::FindSocket(SocketHolder& socket, const std::string& name)
{
    if (!name.empty())
        socket.Find(name, true, std::string(m_className) + "::SetAttr");
}

// The selector loses its items with its window.
void SelectorForm::Activate(PfSocket* socket)
{
    DbgLog() << m_className << "[" << name << "]::Activate" << endl;
    if (m_selector != socket)
        return;
    for (const auto& record : m_records) {
        // The item is added first, since its child socket is then fetched under the same name.
        m_selector->SetValue(nAddItem, record->name);
        record->item.Take(m_selector->GetChildSocket(record->name), false);
        record->item.AttachCb(m_eventName);
        record->item->SetValue(nAutoText, record->text);
    }
    m_selector->SetValue(nViewItemFirst, m_records.empty() ? std::string() : m_records.front()->name);
    ShowChoice();
}

void SelectorForm::UserEvent(PfSocketIf* socket, const std::string& event)
{
    if (event != m_eventName)
        return;
    // The items share one event name, so only the socket tells them apart.
    const auto found =
        std::ranges::find_if(m_records, [=](const auto& record) { return record->item == socket; });
    Choose(found == m_records.end() ? nullptr : found->get());
}

void SelectorForm::PfSocketClosing(PfSocketIf* socket)
{
    DbgLog() << m_className << "[" << name << "]::PfSocketClosing p=" << socket << endl;
    PfBase::PfSocketClosing(socket);
}

void SelectorForm::Mark(Record* record, bool isChosen)
{
    // Null is let through, so a result of FindRecord can be passed unchecked.
    if (record && !m_stateAttribute.empty())
        record->item->SetValue(m_stateAttribute, isChosen ? m_chosenState : m_otherState);
}

SelectorForm::Record* SelectorForm::FindRecord(const std::string& name) const
{
    // The first of equal names wins. The pointer survives growth of the list, which moves only the
    // owners.
    const auto found = std::ranges::find(m_records, name, [](const auto& record) { return record->name; });
    return found == m_records.end() ? nullptr : found->get();
}
