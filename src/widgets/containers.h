#pragma once

#include "foundation/trv_widget.h"
#include "widget/widget_container.h"

// The general container of dialog plans, and the base widget of most dialogs.
extern const WidgetDscr ContainerWidget;

// A window of its own on the screen, with adjustable opacity.
extern const WidgetDscr WindowWidget;

// The base of composite widgets. From outside it looks like a widget without children. A derived class adds
// its parts with WidgetContainer::AddChild, and they are shown, activated and deleted with it.
class OpaqueContainerWidget : public WidgetContainer
{
public:
    using WidgetContainer::WidgetContainer;

    bool IsContainer() const override { return false; }
    bool HasChildren() const override { return false; }
    void AddChild(WidgetBase*) override {}
    bool RemoveChild(WidgetBase*) override { return false; }
    bool DestroyChild(WidgetBase*) override { return false; }
    void GetChildren(bool recursive, std::list<WidgetBase*>& list) override;
    void GetChildrenReverse(bool recursive, std::list<WidgetBase*>& list) override;
    using WidgetContainer::FindWidget;
    WidgetBase* FindWidget(const std::string& name) override;
    WidgetBase* FindTopWidget(const void* window) override;
    void ChildToFront(WidgetBase*) override {}
    void ChildToBack(WidgetBase*) override {}
};

// The top of a widget tree, over a window that belongs to somebody else. Without a window it is the base
// widget of a virtual dialog and gets one lent while the dialog is open.
class RootWidget : public WidgetContainer
{
public:
    static const WidgetDscr Dscr; // the class name is empty: only its platform half is made by name

    explicit RootWidget(NamedObj* owner, const std::string& name, TRV_Widget_t* base = nullptr);
};
