#pragma once

#include <string>
#include <utility>

// An object with a name and an owner, which it names itself after.
class NamedObj
{
public:
    NamedObj(NamedObj* owner, std::string name) : name(std::move(name)), owner(owner) {}
    virtual ~NamedObj() = default;

    // "a.b.c" for c, owned by b, which is owned by a.
    virtual std::string GetFullName() const { return owner ? owner->GetFullName() + '.' + name : name; }

    std::string name;
    NamedObj* owner; // may be null
};
