/*
 * Runs a dialog in which one entry of a list is chosen, and shows the choice by colour. Init reads
 * a list of commands; for an entry, AddItem has the selector widget create a child and sets a
 * PfDummy to listen to it. A press goes from there to Select, which stores the name and repaints,
 * and GetValue hands the name out. The selection is kept as a name, so it can exist without a
 * matching entry.
 */
#include "pf/sel_keybd_socket.h"

#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "pf/app_if.h"
#include "pf/pf_base.h"
#include "pf/socket_holder.h"

#include <algorithm>
#include <utility>

namespace {

constexpr char nKbdSelCol[] = "AN_KBD_SEL_COL";
constexpr char nKbdDeselCol[] = "AN_KBD_DESEL_COL";

// The count includes the command itself, so 5 fields are "4 Values". The list must not be empty,
// because the error line reads its first field; Init skips empty commands beforehand.
bool HasFields(const std::vector<std::string>& fields, std::size_t count, const char* needed)
{
    if (fields.size() == count)
        return true;
    ErrLog() << "SelectKeybdPfSocket::SetValue() failure - " << fields.front() << " needs " << needed << endl;
    return false;
}

} // namespace

// Sockets tell the events of their widgets to forms only: this one hears the press of an entry.
class SelectKeybdPfSocket::PfDummy : public PfBase
{
public:
    PfDummy(RuntimeIf* runtime, const std::string& name, PfSocketIf* item, SelectKeybdPfSocket* parent)
        : PfBase(runtime, nullptr, name), m_parent(parent)
    {
        // The holder needs the socket before a callback can be attached to it.
        socket.Take(item);
        socket.AttachCb(nCBActivated);
    }

    void SetAttr(const std::string&, const std::string&) override {}
    void ConfigEnd() override {}
    void Activate(PfSocket*) override {}
    void Deactivate(PfSocket*) override {}
    // The event's own text isn't needed: the object bears the name of its entry.
    void UserEvent(PfSocketIf*, const std::string&) override { m_parent->Select(name); }

    SocketHolder socket{this};

private:
    // The parent owns this object through m_items, so the pointer is valid for as long as the
    // object exists.
    SelectKeybdPfSocket* const m_parent;
};

SelectKeybdPfSocket::SelectKeybdPfSocket(AppIf* app, const std::string& dialog)
    : KeybdBase("SelectKeybdPfSocket", app, dialog)
{
}

// Defined here, where PfDummy is complete: deleting the entries needs its full definition.
SelectKeybdPfSocket::~SelectKeybdPfSocket() = default;

bool SelectKeybdPfSocket::GetValue(const std::string& key, std::string& value)
{
    if (key != nKbdInputVal)
        return KeybdBase::GetValue(key, value);
    value = Literal(m_selection);
    return true;
}

bool SelectKeybdPfSocket::Open()
{
    HideHeadline();
    return KeybdBase::Open();
}

// Drops entries and choice, so that the next opening doesn't begin with an old selection. The two
// colours aren't reset here.
void SelectKeybdPfSocket::DialogClosing()
{
    RemoveItems();
    m_selection.clear();
    KeybdBase::DialogClosing();
}

// Commands with a ";" between them, whose fields have a "," between them.
bool SelectKeybdPfSocket::Init(const std::string& list)
{
    // Tested up front, since AddItem returns without a word when there is no selector.
    if (!GetSelector()) {
        ErrLog() << "SelectKeybdPfSocket::SetValue() failure - Socket" << WidgetPath(nValueWidget)
                 << " not found" << endl;
        return false;
    }
    std::vector<std::string> commands;
    GetValueFromList(list, commands, cStringListSep);
    for (const std::string& command : commands) {
        std::vector<std::string> fields;
        GetValueFromList(command, fields, cValListSep);
        if (fields.empty())
            continue;
        // The commands work in their order. The colour for unselected entries must stand before
        // the entries that shall have it, because AddItem uses the colour known at that moment and
        // a later change repaints nothing.
        if (fields[0] == nAddItem) {
            if (HasFields(fields, 5, "4 Values"))
                AddItem(fields);
        } else if (fields[0] == nKbdSelCol) {
            if (HasFields(fields, 2, "1 Value"))
                m_selColor = fields[1];
        } else if (fields[0] == nKbdDeselCol) {
            if (HasFields(fields, 2, "1 Value"))
                m_deselColor = fields[1];
        } else if (fields.size() == 2) {
            // Any other pair is passed on as key and value. Unknown commands with another number
            // of fields are ignored.
            SetValue(fields[0], fields[1]);
        }
    }

    // Some selectors show nothing until they are told where to begin.
    const auto first = std::ranges::find_if(m_items, [](const auto& item) { return bool(item->socket); });
    if (PfSocketIf* selector = GetSelector(); selector && first != m_items.end())
        selector->SetValue(nViewItemFirst, (*first)->name);
    return true;
}

void SelectKeybdPfSocket::Set(const std::string& key, const std::string& value)
{
    // The same key that GetValue answers, so a choice can be set from outside as if its entry had
    // been pressed.
    if (key == nKbdInputVal)
        Select(value);
}

PfSocketIf* SelectKeybdPfSocket::GetSelector()
{
    return GetApp()->GetRuntime()->GetSocket(WidgetPath(nValueWidget));
}

// The fields: command, name, icon, text, label mode.
void SelectKeybdPfSocket::AddItem(const std::vector<std::string>& fields)
{
    PfSocketIf* const selector = GetSelector();
    if (!selector)
        return;
    // The selector has to be told of the new entry first; then its socket can be asked for by the
    // same name.
    selector->SetValue(nAddItem, fields[1]);
    PfSocketIf* const item = selector->GetChildSocket(fields[1]);
    if (!item)
        return;
    m_items.push_back(std::make_unique<PfDummy>(GetApp()->GetRuntime(), fields[1], item, this));
    item->SetValue(nIcon, fields[2]);
    item->SetValue(nAutoText, fields[3]);
    item->SetValue(nLabelMode, fields[4]);
    // A new entry starts as unselected, whatever m_selection holds; Select paints the other
    // colour.
    item->SetValue(nFillColor, m_deselColor);
}

void SelectKeybdPfSocket::RemoveItems()
{
    if (PfSocketIf* selector = GetSelector())
        selector->SetValue(nRemoveAll, "");
    // The listeners are dropped even when the selector can't be found.
    m_items.clear();
}

void SelectKeybdPfSocket::Select(const std::string& name)
{
    // The old entry is painted before the new one. When the selected entry is pressed again, both
    // names are the same, and the reverse order would leave it looking unselected.
    const std::string before = std::exchange(m_selection, name);
    Paint(before, m_deselColor);
    Paint(m_selection, m_selColor);
}

void SelectKeybdPfSocket::Paint(const std::string& name, const std::string& color)
{
    // A name that no entry has is passed over, so Select needs no special case for the first
    // choice.
    if (PfDummy* item = FindItem(name))
        item->socket->SetValue(nFillColor, color);
}

SelectKeybdPfSocket::PfDummy* SelectKeybdPfSocket::FindItem(const std::string& name) const
{
    // An entry whose socket is gone counts as not found, because Paint goes through that socket
    // without a test of its own.
    const auto found =
        std::ranges::find_if(m_items, [&](const auto& item) { return item->socket && item->name == name; });
    return found == m_items.end() ? nullptr : found->get();
}
