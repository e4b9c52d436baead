/*
 * Keeps the widgets of a dialog as a tree below one base widget, with a map that finds each by its
 * name. Paths for properties, commands and events are split into a widget's name and a rest, which
 * goes to that widget. The base has to be set before the dialog is shown, hidden or activated.
 * Parents own their children; the dialog owns the base and those widgets that no parent took.
 */
#include "shell/dlg_base.h"

#include "foundation/logger.h"
#include "foundation/utils.h"
#include "shell/component.h"
#include "widget/real_widget_base.h"
#include "widget/widget_base.h"
#include "widget/widget_container.h"

#include <utility>

namespace {

// True when there is such a widget, whatever it answers itself.
template <class Use>
bool AtWidget(DlgBase& dialog, const std::string& path, Use use)
{
    // The widget's own answer is dropped here, so the property and command methods below return
    // false only for a name that is not found.
    const auto useIt = [&](PropContainer& widget, const std::string& name) {
        use(widget, name);
        return true;
    };
    return AtComponent(dialog, path, useIt).value_or(false);
}

} // namespace

DlgBase::DlgBase(NamedObj* owner, const std::string& name) : NamedObj(owner, name) {}

DlgBase::~DlgBase()
{
    DeleteWidgets();
}

void DlgBase::DeleteWidgets()
{
    m_widgets.clear(); // nobody finds a widget that is being deleted
    m_workspace = nullptr;
    m_unplaced.clear();
    m_base.reset();
}

void DlgBase::SetBaseWidget(std::unique_ptr<WidgetBase> widget)
{
    // Entered before the move, which leaves the pointer empty.
    m_widgets[widget->GetName()] = widget.get();
    m_base = std::move(widget);
}

// False for a name already in use or an unknown parent; the widget is then deleted on return,
// since this function owns it.
bool DlgBase::AddWidget(std::unique_ptr<WidgetBase> widget, const std::string& parent)
{
    if (m_widgets.contains(widget->GetName()))
        return false;
    DbgLog() << "AddWidget 2 parentname=" << parent << endl;
    WidgetBase* const container = FindWidget(parent);
    if (!container)
        return false;
    container->AddChild(widget.get());
    m_widgets.emplace(widget->GetName(), widget.get());
    // AddChild may decline, and only the parent pointer tells. With a parent the widget belongs to
    // that and is released; without one the dialog keeps it, so that it is deleted with the
    // others.
    if (widget->GetParent())
        widget.release();
    else
        m_unplaced.push_back(std::move(widget));
    return true;
}

WidgetBase* DlgBase::FindWidget(const std::string& name) const
{
    const auto found = m_widgets.find(name);
    return found == m_widgets.end() ? nullptr : found->second;
}

Rect DlgBase::GetWorkspace()
{
    // While its window is hidden or being moved there is none to measure.
    RealWidgetBase* const real = m_workspace->GetReal();
    // Only the size is known then, so the origin is left at the default point. If the base is
    // itself the workspace, the dialog's area gives the size.
    if (real && !real->IsCreated())
        return {Point(), (m_workspace == m_base.get() ? GetArea() : m_workspace->GetArea()).dim};
    return m_workspace->GetCanvas();
}

void DlgBase::Connect(DlgBase* other)
{
    if (!m_base || !other->m_base)
        return;
    // What a workspace shows comes and goes with it, also when that is hidden alone.
    if (WidgetBase* const host = other->GetHost())
        host->AddChild(other->m_base.get());
    if (!other->m_base->GetParent()) // the workspace is no container
        m_base->AddChild(other->m_base.get());
}

// Asks the widget for its parent, so it works for both places where Connect may have put it.
void DlgBase::Disconnect(DlgBase* other)
{
    if (m_base && other->m_base && other->m_base->GetParent())
        other->m_base->GetParent()->RemoveChild(other->m_base.get());
}

void DlgBase::Activate()
{
    m_base->Activate();
}

void DlgBase::Unactivate()
{
    m_base->Unactivate();
}

void DlgBase::Show()
{
    m_base->Show(false);
}

void DlgBase::Hide()
{
    m_base->Hide(false);
}

// The path is a widget's name and a callback's; false if there is no such widget or it refuses.
bool DlgBase::AttachEvent(const std::string& path, StdCbBase* client)
{
    std::string name, callback;
    SplitComponents(path, name, callback, cComponentSep);
    WidgetBase* const widget = FindWidget(name);
    return widget && widget->AttachCbClient(client, callback, false);
}

void DlgBase::DetachEvent(const std::string& path, StdCbBase* client)
{
    std::string name, callback;
    SplitComponents(path, name, callback, cComponentSep);
    if (WidgetBase* const widget = FindWidget(name))
        widget->DetachCbClient(client);
}

PropContainer* DlgBase::FindSubContainer(const std::string& path, std::string& first, std::string& rest)
{
    SplitComponents(path, first, rest, cComponentSep);
    // A path without a leading name means no widget, so the map is not asked.
    return first.empty() ? nullptr : FindWidget(first);
}

bool DlgBase::PropSet(const std::string& path, const std::string& value)
{
    return AtWidget(*this, path, [&](auto& widget, auto& name) { widget.PropSet(name, value); });
}

bool DlgBase::PropGet(const std::string& path, std::string& value)
{
    return AtWidget(*this, path, [&](auto& widget, auto& name) { widget.PropGet(name, value); });
}

bool DlgBase::PropSet(const std::string& path, const datacont* value)
{
    return AtWidget(*this, path, [&](auto& widget, auto& name) { widget.PropSet(name, value); });
}

bool DlgBase::PropGet(const std::string& path, datacont* value)
{
    return AtWidget(*this, path, [&](auto& widget, auto& name) { widget.PropGet(name, value); });
}

bool DlgBase::DoCommand(const std::string& path, const std::string& param)
{
    return AtWidget(*this, path, [&](auto& widget, auto& name) { widget.DoCommand(name, param); });
}
