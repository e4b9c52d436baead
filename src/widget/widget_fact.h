#pragma once

#include <memory>
#include <string>
#include <vector>

#include "foundation/registry.h"
#include "widget/widget_base.h"
#include "zeq/kernel.h"

class RealWidgetBase;

// A widget class as the factory knows it: its description and what makes its platform half.
struct WidgetClass
{
    using RealCreator = RealWidgetBase* (*)(WidgetBase* widget);

    const WidgetDscr* dscr = nullptr;
    RealCreator real = nullptr; // null: a widget without platform half
};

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
    // Deletes the widget, and takes it out of its container, from a kernel event.
    void Destroy(WidgetBase* widget);

private:
    friend class WidgetBase;

    WidgetFact();
    ~WidgetFact();
    void DeletePending();
    void Forget(const WidgetBase* widget); // somebody else deletes it

    Registry<WidgetClass> m_classes;
    std::vector<WidgetBase*> m_pending;
    kernel_event m_delEvent;
    bool m_delEventPending = false;
};

extern WidgetFact* pTheWidgetFactory; // null before ClassInit and after ClassDeinit
