#include "widget/widget_fact.h"

#include "foundation/logger.h"
#include "foundation/names.h"
#include "widget/real_widget_base.h"

#include <algorithm>
#include <string_view>
#include <utility>

WidgetFact* pTheWidgetFactory = nullptr;

void WidgetFact::ClassInit()
{
    DbgLog() << "WidgetFact init" << endl;
    pTheWidgetFactory = new WidgetFact;
}

void WidgetFact::ClassDeinit()
{
    DbgLog() << "WidgetFact deinit" << endl;
    delete pTheWidgetFactory; // the widgets that it deletes still use it
    pTheWidgetFactory = nullptr;
}

WidgetFact::WidgetFact()
    : m_delEvent{this, [](void* factory, void*) { static_cast<WidgetFact*>(factory)->DeletePending(); }}
{
}

WidgetFact::~WidgetFact()
{
    if (m_delEventPending)
        kernel_event_kill(this, &m_delEvent);
    m_delEventPending = true; // no event for what comes now
    DeletePending();
}

void WidgetFact::Register(const WidgetClass& widgetClass)
{
    const WidgetDscr& dscr = *widgetClass.dscr;
    if (*dscr.logName)
        DbgLog() << dscr.logName << " init" << endl;
    m_classes.Register(dscr.className, widgetClass);
}

void WidgetFact::Unregister(const std::string& className)
{
    const WidgetDscr* const dscr = m_classes.Find(className).dscr;
    if (dscr && *dscr->logName)
        DbgLog() << dscr->logName << " deinit" << endl;
    m_classes.Unregister(className);
}

WidgetBase* WidgetFact::Create(const std::string& className, NamedObj* owner, const std::string& name)
{
    for (const std::string_view candidate : {std::string_view(className), std::string_view(nCButton)})
        if (const WidgetDscr* dscr = m_classes.Find(candidate).dscr; dscr && dscr->create)
            return dscr->create(*dscr, owner, name);
    ErrLog() << "WidgetFact: failure - can't create Widget ->" << name << "<- from class " << className
             << endl;
    return nullptr;
}

std::unique_ptr<RealWidgetBase> WidgetFact::CreateReal(const WidgetDscr& dscr, WidgetBase* widget) const
{
    const WidgetClass::RealCreator create = m_classes.Find(dscr.className).real;
    return std::unique_ptr<RealWidgetBase>(create ? create(widget) : nullptr);
}

void WidgetFact::Destroy(WidgetBase* widget)
{
    if (!widget || std::exchange(widget->m_awaitsDeletion, true))
        return;
    m_pending.push_back(widget);
    if (!std::exchange(m_delEventPending, true))
        kernel_event_trigger(this, &m_delEvent, nullptr);
}

void WidgetFact::DeletePending()
{
    // Destructors may add more.
    for (std::size_t i = 0; i < m_pending.size(); ++i)
        if (WidgetBase* widget = std::exchange(m_pending[i], nullptr)) {
            widget->m_awaitsDeletion = false;
            delete widget;
        }
    m_pending.clear();
    m_delEventPending = false;
}

void WidgetFact::Forget(const WidgetBase* widget)
{
    std::ranges::replace(m_pending, widget, nullptr);
}
