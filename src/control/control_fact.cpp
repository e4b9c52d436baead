#include "control/control_fact.h"

#include "foundation/logger.h"

#include <utility>

ControlFact* pTheControlFactory = nullptr;

void ControlFact::ClassInit()
{
    DbgLog() << "ControlFact init" << endl;
    pTheControlFactory = new ControlFact;
}

void ControlFact::ClassDeinit()
{
    DbgLog() << "ControlFact deinit" << endl;
    delete std::exchange(pTheControlFactory, nullptr);
}

void ControlFact::Register(const std::string& classText, Creator creator)
{
    m_classes.Register(classText, creator);
}

void ControlFact::Unregister(const std::string& classText)
{
    m_classes.Unregister(classText);
}

CtrlBase* ControlFact::Create(const std::string& classText, CtrlRuntimeIf* runtime, NamedObj* owner,
                              const std::string& name)
{
    if (const Creator create = m_classes.Find(classText))
        return create(runtime, owner, name);
    ErrLog() << "ControlFact: can't create Control ->" << name << "<- from class " << classText << endl;
    return nullptr;
}

void ControlFact::QueryControlClasses(ListRdr<std::string>& list)
{
    m_classes.QueryNames(list);
}
