#pragma once

#include <memory>
#include <string>
#include <vector>

#include "foundation/name_map.h"

class DlgBase;
class NamedObj;
class RuntimeIf;

// Named plans, each a list of sections with entries, filled in the order in which they are read.
class DynBuild
{
public:
    struct Value
    {
        std::string key, value;
    };
    struct Section
    {
        std::string name, value;
        std::vector<Value> values;
    };
    struct Object
    {
        std::vector<Section> sections;
    };

    virtual ~DynBuild() = default;

    bool BeginObjConstruct(const std::string& plan); // false when there is one of that name
    // To the plan begun last; false without one.
    bool AddSection(const std::string& name, const std::string& value);
    // To the section added last; false without one.
    bool AddValue(const std::string& key, const std::string& value);
    bool EndObjConstruct();

    const Object* FindObj(const std::string& plan) const; // null when there is none

protected:
    virtual bool CheckObj(const Object& object) const = 0;

private:
    NameMap<Object> m_objects;
    Object* m_object = nullptr; // under construction
};

// Makes dialogs out of plans. One plan serves any number of dialogs.
class DlgBuilder : public DynBuild
{
public:
    // specification: the dialog's name, or its name, "," and the word for its type. Null after an error
    // line. The widgets' sockets are in the run-time's registry from the start.
    std::unique_ptr<DlgBase> CreateDlg(RuntimeIf* runtime, const std::string& plan, NamedObj* owner,
                                       const std::string& specification) const;

protected:
    bool CheckObj(const Object&) const override { return true; }
};
