#pragma once

#include <string>

#include "foundation/registry.h"

class HwBase;
class RuntimeIf;

// Makes hardware objects by the class names of the hardware list.
class HwFactory
{
public:
    using Creator = HwBase* (*)(const std::string& name, RuntimeIf* runtime);

    static void ClassInit();
    static void ClassDeinit();

    void Register(const std::string& className, Creator creator); // the first of a name stays
    void Unregister(const std::string& className);
    HwBase* Create(const std::string& className, const std::string& name, RuntimeIf* runtime);

private:
    Registry<Creator> m_classes;
};

extern HwFactory* pTheHwFactory; // null before ClassInit and after ClassDeinit
