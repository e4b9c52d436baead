#include "widget/widget_container.h"

#include "foundation/logger.h"

#include <algorithm>
#include <vector>

WidgetContainer::~WidgetContainer()
{
    while (!m_children.empty()) {
        WidgetBase* child = m_children.front();
        m_children.pop_front();
        child->SetParentWidget(nullptr); // it need not look for itself among thousands
        delete child;
    }
}

void WidgetContainer::AddChild(WidgetBase* child)
{
    if (child)
        Adopt(child, true);
}

bool WidgetContainer::RemoveChild(WidgetBase* child)
{
    return Unlink(child);
}

bool WidgetContainer::DestroyChild(WidgetBase* child)
{
    if (!Unlink(child))
        return false;
    delete child;
    return true;
}

void WidgetContainer::GetChildren(bool recursive, std::list<WidgetBase*>& list)
{
    list.push_back(this);
    for (WidgetBase* child : m_children) {
        if (recursive)
            child->GetChildren(true, list);
        else
            list.push_back(child);
    }
}

void WidgetContainer::GetChildrenReverse(bool recursive, std::list<WidgetBase*>& list)
{
    for (auto child = m_children.rbegin(); child != m_children.rend(); ++child) {
        if (recursive)
            (*child)->GetChildrenReverse(true, list);
        else
            list.push_back(*child);
    }
    list.push_back(this);
}

WidgetBase* WidgetContainer::FindWidget(const std::string& name)
{
    if (WidgetBase* found = WidgetBase::FindWidget(name))
        return found;
    for (WidgetBase* child : m_children)
        if (WidgetBase* found = child->FindWidget(name))
            return found;
    return nullptr;
}

WidgetBase* WidgetContainer::FindTopWidget(const void* window)
{
    for (auto child = m_children.rbegin(); child != m_children.rend(); ++child)
        if (WidgetBase* found = (*child)->FindTopWidget(window))
            return found;
    return WidgetBase::FindTopWidget(window);
}

void WidgetContainer::ChildToFront(WidgetBase* child)
{
    if (child)
        Adopt(child, true);
}

void WidgetContainer::ChildToBack(WidgetBase* child)
{
    if (child)
        Adopt(child, false);
}

void WidgetContainer::Activate()
{
    DbgLog() << "Cont::Activate ->" << GetName() << "<-" << endl;
    const Turn turn(*this, true);
    OnContainerRefreshChange(false);
    if (!turn.IsOver())
        WidgetBase::Activate(turn);
    if (turn.IsOver())
        return;
    if (!IsCreated()) {
        DbgLog() << "!!! Cont::Activate ->" << GetName() << "<- not visible / childs not created" << endl;
        return;
    }
    DbgLog() << "Cont::Activate1 ->" << GetName() << "<-" << endl;
    ForEachChild(Order::BackFirst, [&turn](WidgetBase& child) {
        if (!turn.IsOver())
            child.Activate();
    });
    if (!turn.IsOver())
        OnPostActivate();
    if (!turn.IsOver())
        OnContainerRefreshChange(true);
}

void WidgetContainer::Unactivate()
{
    const Turn turn(*this, false);
    OnPreUnactivate();
    if (turn.IsOver())
        return;
    ForEachChild(Order::FrontFirst, [&turn](WidgetBase& child) {
        if (!turn.IsOver())
            child.Unactivate();
    });
    if (!turn.IsOver())
        WidgetBase::Unactivate(turn);
}

void WidgetContainer::Show(bool recursive)
{
    DbgLog() << "WidgetContainer::Show(" << int(recursive) << ") " << GetName() << endl;
    if (!recursive || ForEachChild(Order::FrontFirst, [](WidgetBase& child) { child.Show(true); }))
        WidgetBase::Show(recursive);
}

void WidgetContainer::Hide(bool recursive)
{
    if (!recursive || ForEachChild(Order::FrontFirst, [](WidgetBase& child) { child.Hide(true); }))
        WidgetBase::Hide(recursive);
}

void WidgetContainer::ActivateHidden()
{
    Activate();
    Hide(false);
}

void WidgetContainer::UpdateProperties()
{
    if (ForEachChild(Order::FrontFirst, [](WidgetBase& child) { child.UpdateProperties(); }))
        WidgetBase::UpdateProperties();
}

void WidgetContainer::GetProperties()
{
    if (ForEachChild(Order::FrontFirst, [](WidgetBase& child) { child.GetProperties(); }))
        WidgetBase::GetProperties();
}

template <class Call>
bool WidgetContainer::ForEachChild(Order order, Call call)
{
    const auto alive = Alive();
    std::vector<WidgetBase*> children(m_children.begin(), m_children.end());
    if (order == Order::FrontFirst)
        std::ranges::reverse(children);
    const unsigned losses = m_losses;
    for (WidgetBase* child : children) {
        if (m_losses != losses && std::ranges::find(m_children, child) == m_children.end())
            continue;
        call(*child);
        if (alive.expired())
            return false;
    }
    return true;
}

// A widget has one container: the one that deletes it.
void WidgetContainer::Adopt(WidgetBase* child, bool inFront)
{
    if (child->m_parent)
        child->m_parent->Unlink(child);
    m_children.insert(inFront ? m_children.end() : m_children.begin(), child);
    child->SetParentWidget(this);
}

bool WidgetContainer::Unlink(WidgetBase* child)
{
    const auto found = std::ranges::find(m_children, child);
    if (found == m_children.end())
        return false;
    m_children.erase(found);
    ++m_losses;
    child->SetParentWidget(nullptr);
    return true;
}
