#pragma once

#include <string>

#include "foundation/registry.h"

class NamedObj;
class PfBase;
class RuntimeIf;

// Makes presentation forms by the class names of "dialog/pf.stg".
class PfFactory
{
public:
    using Creator = PfBase* (*)(RuntimeIf* runtime, NamedObj* owner, const std::string& name);

    static void ClassInit();
    static void ClassDeinit();

    void Register(const std::string& name, Creator creator);
    void Unregister(const std::string& name);
    PfBase* Create(const std::string& className, RuntimeIf* runtime, NamedObj* owner,
                   const std::string& name);

private:
    Registry<Creator> m_classes;
};

extern PfFactory* pThePfFactory; // null before ClassInit and after ClassDeinit

template <class Form>
PfBase* CreatePf(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
{
    return new Form(runtime, owner, name);
}
