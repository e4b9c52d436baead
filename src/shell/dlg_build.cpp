/*
 * Stores dialog plans as they are read and turns a stored plan into a live dialog. Filling follows
 * a strict order, since a section goes to the plan begun last and an entry to the section added
 * last. CreateDlg looks the plan up and runs Build, which makes one widget for each section
 * through AddWidget. The first fault ends the build as a text, which CreateDlg logs before it
 * deletes the unfinished dialog.
 */
#include "shell/dlg_build.h"

#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "pf/runtime_if.h"
#include "shell/local_dlg.h"
#include "shell/virtual_dlg.h"
#include "widget/widget_base.h"
#include "widget/widget_fact.h"
#include "widget/widget_socket.h"

#include <utility>

bool DynBuild::BeginObjConstruct(const std::string& plan)
{
    // m_object points into the map, so the map has to keep its entries in place as it grows. A
    // taken name leaves both that plan and m_object as they were.
    const auto [entry, isNew] = m_objects.try_emplace(plan);
    if (isNew)
        m_object = &entry->second;
    return isNew;
}

bool DynBuild::AddSection(const std::string& name, const std::string& value)
{
    if (m_object)
        m_object->sections.push_back({name, value, {}});
    return m_object;
}

bool DynBuild::AddValue(const std::string& key, const std::string& value)
{
    if (!m_object || m_object->sections.empty())
        return false;
    m_object->sections.back().values.push_back({key, value});
    return true;
}

bool DynBuild::EndObjConstruct()
{
    return m_object && CheckObj(*m_object);
}

const DynBuild::Object* DynBuild::FindObj(const std::string& plan) const
{
    const auto found = m_objects.find(plan);
    return found == m_objects.end() ? nullptr : &found->second;
}

namespace {

constexpr char kDialogSection[] = "DIALOG";

constexpr std::pair<const char*, DlgType> kTypes[] = {
    {"S_VIRTUAL", DlgType::Virtual},
    {"S_KEYBOARD", DlgType::Keyboard},
    {"S_ASCII_KEYBOARD", DlgType::AsciiKeyboard},
    {"S_SEL_KEYBOARD", DlgType::SelKeyboard},
};

DlgType TypeOf(const std::vector<std::string>& specification)
{
    // "keys,S_KEYBOARD" gives two items and so Keyboard; a name alone, a third item or an unknown
    // word gives Plain.
    if (specification.size() == 2)
        for (const auto& [word, type] : kTypes)
            if (specification[1] == word)
                return type;
    return DlgType::Plain;
}

// The functions below answer with what went wrong, or nothing.

std::string AddWidget(DlgBase& dialog, const DynBuild::Section& section, PfSocketReg* sockets)
{
    const bool isBase = section.name == kDialogSection;
    const std::string name = isBase ? nBase : section.value;
    if (isBase && dialog.GetBaseWidget())
        return "second section " + section.name;

    // release() turns both branches into plain pointers, and the unique_ptr owns the widget at
    // once: a return before it is placed deletes it.
    std::unique_ptr<WidgetBase> created(isBase ? dialog.CreateBaseWidget().release()
                                               : pTheWidgetFactory->Create(section.name, &dialog, name));
    WidgetBase* const widget = created.get();
    if (!widget)
        return "unable to create widget " + name;
    if (!isBase || dialog.GetType() != DlgType::Virtual) {
        auto socket = std::make_unique<WidgetPfSocket>(widget);
        socket->Register(sockets, widget->GetFullName());
        widget->SetSocket(std::move(socket));
    }

    std::string parent;
    bool isWorkspace = false;
    // The parent may stand anywhere among the entries, because placing waits for the end of the
    // loop. What the widget answers to PropSet is not looked at, so a refused attribute does not
    // stop the build.
    for (const auto& [key, value] : section.values) {
        if (key == "parent")
            parent = value;
        else if (key != nWorkspace)
            widget->PropSet(key, value);
        else if (value == nYes)
            isWorkspace = true;
    }

    // The parent must be in the dialog already, so a plan has to list it before its children.
    if (isBase)
        dialog.SetBaseWidget(std::move(created));
    else if (parent.empty())
        return "parent missing for widget " + name;
    else if (!dialog.AddWidget(std::move(created), parent))
        return "parent " + parent + "not found for widget " + name;
    // Set only after the widget is placed: a widget that AddWidget turns down is gone, and the
    // dialog would keep a dangling pointer.
    if (isWorkspace)
        dialog.SetWorkspaceWidget(widget);
    return {};
}

// Fills the caller's pointer, so that a half-built dialog is still in the caller's hands when a
// fault comes back. It stays null when the fault is found before a dialog is made.
std::string Build(std::unique_ptr<DlgBase>& dialog, const std::string& plan, const DynBuild::Object* object,
                  NamedObj* owner, const std::string& specification, PfSocketReg* sockets)
{
    std::vector<std::string> items;
    GetValueFromList(specification, items, cValListSep);
    if (!object)
        return "dlgclass " + plan + " not found ";
    if (items.empty() || items[0].empty())
        return "dialog name missing for dlgclass " + plan;
    if (object->sections.empty())
        return "dlgclass " + plan + " is empty";
    DbgLog() << "DlgBuilder::CreateDlg(" << items[0] << ")" << endl;

    const DlgType type = TypeOf(items);
    if (type == DlgType::Virtual)
        dialog = std::make_unique<VirtualDlg>(owner, items[0]);
    else
        dialog = std::make_unique<LocalDlg>(owner, items[0]);
    // Has to come before the sections: AddWidget asks for the type, because the base of a virtual
    // dialog gets no socket.
    dialog->SetType(type);
    for (const DynBuild::Section& section : object->sections)
        if (const std::string fault = AddWidget(*dialog, section, sockets); !fault.empty())
            return fault;
    if (!dialog->GetWorkspaceWidget())
        dialog->SetWorkspaceWidget(dialog->GetBaseWidget());
    return {};
}

} // namespace

std::unique_ptr<DlgBase> DlgBuilder::CreateDlg(RuntimeIf* runtime, const std::string& plan, NamedObj* owner,
                                               const std::string& specification) const
{
    std::unique_ptr<DlgBase> dialog;
    const std::string fault =
        Build(dialog, plan, FindObj(plan), owner, specification, runtime->GetSocketreg());
    if (!fault.empty()) {
        ErrLog() << "DlgBuilder::CreateDlg - " << fault << endl;
        DbgLog() << "vor delete pD" << endl;
        dialog.reset();
        DbgLog() << "nach delete pD" << endl;
    }
    return dialog;
}
