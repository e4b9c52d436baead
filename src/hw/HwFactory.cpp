#include "hw/HwFactory.h"

#include "foundation/logger.h"

#include <utility>

HwFactory* pTheHwFactory = nullptr;

void HwFactory::ClassInit()
{
    DbgLog() << "HwFactory init" << endl;
    pTheHwFactory = new HwFactory;
}

void HwFactory::ClassDeinit()
{
    DbgLog() << "HwFactory deinit" << endl;
    delete std::exchange(pTheHwFactory, nullptr);
}

void HwFactory::Register(const std::string& className, Creator creator)
{
    m_classes.Register(className, creator);
}

void HwFactory::Unregister(const std::string& className)
{
    m_classes.Unregister(className);
}

HwBase* HwFactory::Create(const std::string& className, const std::string& name, RuntimeIf* runtime)
{
    if (const Creator create = m_classes.Find(className))
        return create(name, runtime);
    ErrLog() << "HwFactory: failure - can't create HardwareObject class ->" << className << "<-" << endl;
    return nullptr;
}
