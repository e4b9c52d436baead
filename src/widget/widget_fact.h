#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "widget/widget_base.h"
#include "zeq/kernel.h"

class RealWidgetBase;

// A widget class as the factory knows it: its description, the class that behaves so, and its platform half.
struct WidgetClass
{
    using Creator = WidgetBase* (*)(const WidgetDscr& dscr, NamedObj* owner, const std::string& name);
    using RealCreator = RealWidgetBase* (*)(WidgetBase* widget);

    const WidgetDscr* dscr = nullptr;
    Creator create = nullptr;   // null: never made by name
    RealCreator real = nullptr; // null: a widget without platform half
};

template <class Widget>
WidgetBase* CreateWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name)
{
    return new Widget(dscr, owner, name);
}

// Makes widgets by class name, and deletes them when nothing that runs can still need them.
class WidgetFact
{
public:
    static void ClassInit();
    static void ClassDeinit();

    void Register(const WidgetClass& widgetClass); // the first of a name stays
    void Unregister(const std::string& className);
    WidgetBase* Create(const std::string& className, NamedObj* owner, const std::string& name);
    // The platform half of a widget that is being built; null when its class has none.
    std::unique_ptr<RealWidgetBase> CreateReal(const WidgetDscr& dscr, WidgetBase* widget) const;
    // Deletes the widget from a kernel event. It must be out of its container by then, or leave it.
    void Destroy(WidgetBase* widget);

private:
    WidgetFact();
    ~WidgetFact();
    void DeletePending();

    std::map<std::string, WidgetClass, std::less<>> m_classes;
    std::vector<WidgetBase*> m_pending;
    kernel_event m_delEvent;
    bool m_delEventPending = false;
};

extern WidgetFact* pTheWidgetFactory; // null before ClassInit and after ClassDeinit
