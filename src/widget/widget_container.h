#pragma once

#include "widget/widget_base.h"

// A widget with children, the first at the back, the last in front. It deletes the children that it still
// has when it goes; whoever keeps a child for himself takes it out before. A child that is deleted by
// somebody else leaves its container by itself.
class WidgetContainer : public WidgetBase
{
public:
    using WidgetBase::WidgetBase;
    ~WidgetContainer() override;

    bool IsContainer() const override { return true; }
    bool HasChildren() const override { return !m_children.empty(); }
    void AddChild(WidgetBase* child) override;
    bool RemoveChild(WidgetBase* child) override;
    bool DestroyChild(WidgetBase* child) override;
    void GetChildren(bool recursive, std::list<WidgetBase*>& list) override;
    void GetChildrenReverse(bool recursive, std::list<WidgetBase*>& list) override;
    using WidgetBase::FindWidget;
    WidgetBase* FindWidget(const std::string& name) override;
    WidgetBase* FindTopWidget(const void* window) override;
    virtual void ChildToFront(WidgetBase* child);
    virtual void ChildToBack(WidgetBase* child);
    WidgetBase* GetFirstChild() const { return m_children.empty() ? nullptr : m_children.front(); }

    void Activate() override;
    void Unactivate() override;
    void Show(bool recursive) override;
    void Hide(bool recursive) override;
    void ActivateHidden() override;
    void UpdateProperties() override;
    void GetProperties() override;

protected:
    virtual void OnPostActivate() {}
    virtual void OnPreUnactivate() {}
    virtual void OnContainerRefreshChange(bool) {}
    const std::list<WidgetBase*>& Children() const { return m_children; }

private:
    friend class WidgetBase;
    enum class Order { BackFirst, FrontFirst };

    // False when a call has deleted this container.
    template <class Call>
    bool ForEachChild(Order order, Call call);
    void Adopt(WidgetBase* child, bool inFront);
    bool Unlink(WidgetBase* child);

    std::list<WidgetBase*> m_children;
    unsigned m_losses = 0; // children that have left so far
};
