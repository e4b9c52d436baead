#pragma once

#include <string>

#include "foundation/registry.h"

class CtrlBase;
class CtrlRuntimeIf;
class NamedObj;

// Makes controls by the class names of the control list.
class ControlFact
{
public:
    using Creator = CtrlBase* (*)(CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name);

    static void ClassInit();
    static void ClassDeinit();

    void Register(const std::string& classText, Creator creator); // the first of a name stays
    void Unregister(const std::string& classText);
    CtrlBase* Create(const std::string& classText, CtrlRuntimeIf* runtime, NamedObj* owner,
                     const std::string& name);
    void QueryControlClasses(ListRdr<std::string>& list);

private:
    Registry<Creator> m_classes;
};

extern ControlFact* pTheControlFactory; // null before ClassInit and after ClassDeinit
