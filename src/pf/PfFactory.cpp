#include "pf/PfFactory.h"

#include "foundation/logger.h"

#include <utility>

PfFactory* pThePfFactory = nullptr;

void PfFactory::ClassInit()
{
    DbgLog() << "PfFactory init" << endl;
    pThePfFactory = new PfFactory;
}

void PfFactory::ClassDeinit()
{
    DbgLog() << "PfFactory deinit" << endl;
    delete std::exchange(pThePfFactory, nullptr);
}

void PfFactory::Register(const std::string& name, Creator creator)
{
    if (!m_classes.Register(name, creator))
        ErrLog() << "PfFactory: failure - ambigous PresentationForm class ->" << name << "<-" << endl;
}

void PfFactory::Unregister(const std::string& name)
{
    m_classes.Unregister(name);
}

PfBase* PfFactory::Create(const std::string& className, RuntimeIf* runtime, NamedObj* owner,
                          const std::string& name)
{
    if (const Creator create = m_classes.Find(className))
        return create(runtime, owner, name);
    ErrLog() << "PfFactory: failure - can't create PresentationForm class ->" << className << "<-" << endl;
    return nullptr;
}
