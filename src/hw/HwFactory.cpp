#include "hw/HwFactory.h"

#include "foundation/logger.h"
#include "hw/hw_anain.h"
#include "hw/hw_digin.h"
#include "hw/hw_digout.h"
#include "hw/touchframe.h"

#include <algorithm>
#include <iterator>
#include <utility>

namespace {

template <class Hw>
HwBase* CreateHw(const std::string& name, RuntimeIf* runtime)
{
    return new Hw(name, runtime);
}

struct HwClass
{
    const char* name;
    HwFactory::Creator create;
};

constexpr HwClass kClasses[] = {
    {"HwDigin", CreateHw<HwDigin>},
    {"HwDigout", CreateHw<HwDigout>},
    {"HwAnain", CreateHw<HwAnain>},
    {"TouchFrame", CreateHw<TouchFrame>},
};

} // namespace

HwFactory* pTheHwFactory = nullptr;

void HwFactory::ClassInit()
{
    DbgLog() << "HwFactory init" << endl;
    pTheHwFactory = new HwFactory;
    for (const auto& [name, create] : kClasses) {
        DbgLog() << name << " init" << endl;
        pTheHwFactory->Register(name, create);
    }
}

void HwFactory::ClassDeinit()
{
    std::for_each(std::rbegin(kClasses), std::rend(kClasses),
                  [](const HwClass& entry) { DbgLog() << entry.name << " deinit" << endl; });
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
